// Gives every test program its own data folders and the build's settings, before anything can access the player's.
#include <filesystem>

#include <stdlib.h>

#include "engine/data/Settings.h"

namespace {
struct OwnFolders {
    char folder[64] = "/tmp/lumeth-test-XXXXXX";
    OwnFolders() {
        Settings::Set("Folder", mkdtemp(folder));
        Settings::Read(0, nullptr);
    }
    ~OwnFolders() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
} ownFolders;
}  // namespace
