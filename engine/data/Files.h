// The program's folders, and functions for files. Any thread may use these.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class DateTime;

namespace Files {

// Only the user can read these folders, except BuiltInFolder.
const std::string& PersistentFolder();  // one for each server, so that their data never mixes
const std::string& SharedFolder();      // the same for all servers; for the game's own server, PersistentFolder is this one, too
const std::string& TemporaryFolder();
const std::string& SettingsFolder();
const std::string& BuiltInFolder();  // what ships with the program; read only

std::string Join(std::string_view folder, std::string_view name);
std::string_view NameOf(std::string_view path);  // the part after the last slash; also for paths of assets and objects
bool IsFileName(std::string_view name);          // false for paths, ".", ".." and what no file can be called
// Join for a name that came from outside (a catalogue, a reply). None unless it is a plain file name: a path might lead elsewhere.
std::optional<std::string> JoinUntrusted(std::string_view folder, std::string_view name);

// The whole content of a text or binary file. None when the file can't be read.
std::optional<std::string> Read(const std::string& path);
// The old content stays until the new one is complete on the disk. False when it couldn't be written.
bool Replace(const std::string& path, std::string_view content);
bool ReplaceSecret(const std::string& path, std::string_view content);   // other users of the machine can't read it
bool ReplaceQuickly(const std::string& path, std::string_view content);  // a power cut may damage it: for files that are easy to replace

bool Exists(const std::string& path);  // true only for a file
bool FolderExists(const std::string& path);
bool CreateFolder(const std::string& path);                 // creates missing folders above it, too; also true if it exists already
bool Delete(const std::string& path);                       // a file, or a folder with all its content; also true if it doesn't exist
bool Move(const std::string& from, const std::string& to);  // replaces an existing file

std::vector<std::string> List(const std::string& folder);         // paths of its files, sorted, without hidden ones
std::vector<std::string> ListFolders(const std::string& folder);  // paths of its folders, in the same way
int64_t Size(const std::string& path);                            // -1 when it is missing
DateTime LastWrite(const std::string& path);                      // UTC; the zero date when it is missing
bool SetLastWrite(const std::string& path, DateTime time);
int64_t FreeBytes(const std::string& folder);  // free space on the disk that holds the folder

}  // namespace Files
