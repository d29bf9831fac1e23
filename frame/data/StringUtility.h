// Names of assets from the paths of their files. Texts are compared byte by byte.
#pragma once
#include <string>
#include <string_view>

namespace StringUtility {

std::string RemovePath(std::string_view fullPathName);   // what stands behind the last / and the last backslash
std::string RemoveExtension(std::string_view fileName);  // up to the last dot, wherever it is
std::string OnlyPath(std::string_view fileName);         // up to the last /

std::string FileNameToResourceName(std::string_view filename);     // behind the last "Resources/", without extension
std::string FileNameToAssetImportName(std::string_view filename);  // from the last "Assets/" on

constexpr bool starts_with(std::string_view main, std::string_view sub) { return main.starts_with(sub); }
constexpr bool ends_with(std::string_view main, std::string_view sub) { return main.ends_with(sub); }

}  // namespace StringUtility
