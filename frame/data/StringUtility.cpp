/*
 * Cuts paths and file names apart by searching the text, without looking at the disk; a text
 * without the separator comes back whole.
 */
#include "frame/data/StringUtility.h"

namespace StringUtility {
namespace {
// The text after the last separator; the whole text if there is no separator.
std::string_view Behind(std::string_view text, std::string_view separator) {
    const size_t last = text.rfind(separator);
    return last == text.npos ? text : text.substr(last + separator.size());
}
}  // namespace

// Handles mixed separators: "a/b\c.png" becomes "b\c.png", then "c.png".
std::string RemovePath(std::string_view fullPathName) { return std::string(Behind(Behind(fullPathName, "/"), "\\")); }
std::string RemoveExtension(std::string_view fileName) { return std::string(fileName.substr(0, fileName.rfind('.'))); }
std::string OnlyPath(std::string_view fileName) { return std::string(fileName.substr(0, fileName.rfind('/'))); }
// "Assets/Resources/ui/icon.png" becomes "ui/icon".
std::string FileNameToResourceName(std::string_view filename) { return RemoveExtension(Behind(filename, "Resources/")); }

std::string FileNameToAssetImportName(std::string_view filename) {
    // The last "Assets/" counts and stays in the result: "C:/x/Assets/a.png" gives "Assets/a.png".
    const size_t last = filename.rfind("Assets/");
    return std::string(last == filename.npos ? filename : filename.substr(last));
}

}  // namespace StringUtility
