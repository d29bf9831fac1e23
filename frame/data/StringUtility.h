// Takes file paths apart, and derives names of assets from them.
#pragma once
#include <string>
#include <string_view>

namespace StringUtility {

std::string RemovePath(std::string_view fullPathName);   // the part after the last slash or backslash
std::string RemoveExtension(std::string_view fileName);  // the part before the last dot, even if that dot is in a folder's name
std::string OnlyPath(std::string_view fileName);         // the part before the last /

std::string FileNameToResourceName(std::string_view filename);     // the part after the last "Resources/", without the extension
std::string FileNameToAssetImportName(std::string_view filename);  // the part that begins with the last "Assets/"

constexpr bool starts_with(std::string_view main, std::string_view sub) { return main.starts_with(sub); }
constexpr bool ends_with(std::string_view main, std::string_view sub) { return main.ends_with(sub); }

}  // namespace StringUtility
