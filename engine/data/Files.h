// Folders of the program, and files that are never left half written. Any thread may use these.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class DateTime;

namespace Files {

// These are open to the user alone.
const std::string& PersistentFolder();  // each server has its own, so that their files never mix
const std::string& SharedFolder();      // of all servers; the game's own one has only this
const std::string& TemporaryFolder();
const std::string& SettingsFolder();
const std::string& BuiltInFolder();  // what ships with the program; read only

std::string Join(std::string_view folder, std::string_view name);
// For a name that came from outside (a catalogue, a reply): none when it would lead out of the folder.
std::optional<std::string> JoinOutside(std::string_view folder, std::string_view name);

// Bytes and text alike. None when the file can't be read.
std::optional<std::string> Read(const std::string& path);
// The old content stays until the new one is whole on the disk. False when it could not be written.
bool Replace(const std::string& path, std::string_view content, bool ownerOnly = false);
bool ReplaceQuickly(const std::string& path, std::string_view content);  // a power cut may damage it: for what can be fetched anew

bool Exists(const std::string& path);        // a file
bool FolderExists(const std::string& path);
bool CreateFolder(const std::string& path);  // with those above it; fine when it is there
bool Delete(const std::string& path);        // a file or a whole tree; fine when it is missing
bool Move(const std::string& from, const std::string& to);  // takes the place of a file that is there

std::vector<std::string> List(const std::string& folder);         // paths of its files, by name; hidden ones are passed over
std::vector<std::string> ListFolders(const std::string& folder);  // paths of its folders, by name
int64_t Size(const std::string& path);                            // -1 when it is missing
DateTime LastWrite(const std::string& path);                      // UTC; the zero date when it is missing
bool SetLastWrite(const std::string& path, DateTime time);
int64_t FreeBytes(const std::string& folder);                     // of the volume that holds it

}  // namespace Files
