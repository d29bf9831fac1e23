// The stores that survive a restart, and what happens when a write is cut off.
#include <cmath>
#include <csignal>

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/Application.h"
#include "engine/core/FrameLoop.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"

using State = ProtectedStore::State;

namespace {
// Set only inside EXPECT_EXIT, whose statement runs in a child process. It therefore stays false
// in the test program itself.
bool dieBeforeRename = false;
}

// Replaces the system's function, so that a test can kill the process just before a new file takes the old one's place.
extern "C" int rename(const char* from, const char* to) noexcept {
    // SIGKILL can't be caught, so no handler or destructor gets a chance to finish the write.
    if (dieBeforeRename) raise(SIGKILL);
    // A call of rename here would call this function again without end.
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

TEST(Preferences, KindsKeysAndFallbacks) {
    // Quotes, braces, a line break and a character outside ASCII, all of which have to survive as
    // part of a key in the file.
    std::string odd = "new_\"12\"_{0}\n\xE2\x98\x85";
    Preferences::SetInt(odd, -5);
    Preferences::SetFloat("float", 1);
    Preferences::SetFloat("small", 0.1f);
    // JSON has no number for infinity, so the file needs another way to store it.
    Preferences::SetFloat("endless", INFINITY);
    Preferences::SetString("text", std::string("a\0b", 3));
    Preferences::SetString("number as text", "12");
    Preferences::SetInt("gone", 1);
    Preferences::DeleteKey("gone");
    // The first round reads the values from memory. Then they are saved and loaded again, and the
    // second round must find the same.
    for (bool restarted : {false, true}) {
        EXPECT_EQ(Preferences::GetInt(odd), -5);
        EXPECT_EQ(Preferences::GetFloat("float"), 1);
        // A value of another kind counts as missing: the fallback is returned, without any
        // conversion.
        EXPECT_EQ(Preferences::GetInt("float", 7), 7) << "of another kind";
        EXPECT_EQ(Preferences::GetFloat("small"), 0.1f);
        EXPECT_EQ(Preferences::GetFloat("endless"), INFINITY);
        EXPECT_EQ(Preferences::GetString("text"), std::string("a\0b", 3));
        EXPECT_EQ(Preferences::GetInt("number as text", -1), -1);
        EXPECT_FALSE(Preferences::HasKey("gone"));
        EXPECT_EQ(Preferences::GetString("gone", "fallback"), "fallback");
        if (!restarted) {
            EXPECT_TRUE(Preferences::SaveNow());
            Preferences::Reload();
        }
    }
}

TEST(Preferences, AreWrittenWhenTheProgramIsPaused) {
    Preferences::SetInt("before the pause", 1);
    Application::SetPaused(true);
    // The pause takes effect in this frame, which also writes the preferences. The next frame is
    // paused already and writes nothing, so the second value exists only in memory and is lost
    // with Reload.
    FrameLoop::Frame();
    Preferences::SetInt("during the pause", 1);
    FrameLoop::Frame();
    Preferences::Reload();
    EXPECT_TRUE(Preferences::HasKey("before the pause"));
    EXPECT_FALSE(Preferences::HasKey("during the pause"));
    // Ends the pause, so that later tests in the same process don't start paused.
    Application::SetPaused(false);
    FrameLoop::Frame();
}

TEST(Preferences, ACopyTakesThePlaceOfADamagedFile) {
    const std::string path = Files::Join(Files::SettingsFolder(), "preferences.json");
    Preferences::SetInt("kept", 1);
    Preferences::SaveNow();
    const std::string whole = Files::Read(path).value();
    // The file without its first character, a file of the same length with only zeros, and an
    // empty file.
    for (const std::string& damaged : {whole.substr(1), std::string(whole.size(), '\0'), std::string()}) {
        Files::Replace(path, damaged);
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("kept"), 1);
        // The damaged file is kept under another name instead of being thrown away.
        EXPECT_TRUE(Files::Exists(path + ".damaged"));
        EXPECT_TRUE(Preferences::SaveNow());
        EXPECT_EQ(Files::Read(path), whole);
    }
    // A missing file is replaced from the copy as well, not just a damaged one.
    Files::Delete(path);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("kept"), 1);
}

TEST(StoresDeathTest, KilledBetweenWriteAndRenameTheOldValuesStay) {
    Preferences::SetInt("value", 1);
    ASSERT_TRUE(Preferences::SaveNow());
    ASSERT_TRUE(ProtectedStore::Set("secret", "old"));
    // The child dies after writing the new file but before renaming it, so the old file must still
    // be in place.
    EXPECT_EXIT(
        {
            dieBeforeRename = true;
            Preferences::SetInt("value", 2);
            Preferences::SaveNow();
        },
        testing::KilledBySignal(SIGKILL), "");
    EXPECT_EXIT(
        {
            dieBeforeRename = true;
            ProtectedStore::Set("secret", "new");
        },
        testing::KilledBySignal(SIGKILL), "");
    // This process never set the value to 2. Reload is needed to see what the child left on disk.
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("value"), 1);
    EXPECT_EQ(ProtectedStore::Get("secret").value, "old");
    // The unfinished file of the killed child must not get in the way of the next write.
    EXPECT_TRUE(ProtectedStore::Set("secret", "new"));
    EXPECT_EQ(ProtectedStore::Get("secret").value, "new");
}

TEST(ProtectedStore, UnreadableIsNeitherAbsentNorForgotten) {
    std::string key = Files::Join(Files::SettingsFolder(), "key");
    std::string folder = Files::Join(Files::PersistentFolder(), "protected");
    EXPECT_EQ(ProtectedStore::Get("none").state, State::Absent);
    ASSERT_TRUE(ProtectedStore::Set("secret", "s3cret"));
    // An empty value is still a value: its state is Present, not Absent.
    ASSERT_TRUE(ProtectedStore::Set("loginToken", ""));
    EXPECT_EQ(ProtectedStore::Get("secret").state, State::Present);
    EXPECT_EQ(ProtectedStore::Get("loginToken").state, State::Present);

    struct stat file, keyFile;
    stat((folder + "/secret").c_str(), &file);
    stat(key.c_str(), &keyFile);
    // Only the owner may read or write the secret and the key.
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    EXPECT_EQ(keyFile.st_mode & 0777, 0600u);
    std::string stored = *Files::Read(folder + "/secret");
    EXPECT_EQ(stored.find("s3cret"), stored.npos);

    // If one file is damaged or lost, the values stay readable and the file is restored. Leftovers of an interrupted write don't matter.
    ASSERT_TRUE(Files::Replace(folder + "/loginToken.new", "cut off"));
    std::string altered = stored;
    altered.back() ^= 1;
    // One flipped bit, a file cut after 5 bytes, an empty file, and the intact file of another
    // secret. The last one shows that a stored value is accepted only under its own name.
    for (const std::string& content : {altered, stored.substr(0, 5), std::string(), *Files::Read(folder + "/loginToken")}) {
        for (const std::string& file : {folder + "/secret", key, folder + "/secret.copy", key + ".copy"}) {
            // The path of the key's copy also starts with the key's path, so both key files get at
            // most 32 bytes, while the secret's files get the whole content.
            Files::Replace(file, content.substr(0, file.starts_with(key) ? 32 : content.npos));
            // Reading also repairs: Get takes the value from the undamaged twin and restores the
            // bad file. Each pass relies on this, because the next one damages another file of the
            // four.
            EXPECT_EQ(ProtectedStore::Get("secret").value, "s3cret");
            EXPECT_EQ(ProtectedStore::Get("loginToken").state, State::Present);
            Files::Delete(file);
            EXPECT_EQ(ProtectedStore::Get("loginToken").state, State::Present);
            EXPECT_EQ(ProtectedStore::Get("secret").value, "s3cret");
        }
        // With both files damaged, there is nothing left to restore from. The state must say so
        // and not claim that the secret was never stored.
        for (const char* file : {"/secret", "/secret.copy"}) Files::Replace(folder + file, content);
        EXPECT_EQ(ProtectedStore::Get("secret").state, State::Unreadable);
        EXPECT_EQ(ProtectedStore::Get("secret").value, "");
        // Writes both files anew, so that the next content starts from a good state.
        ASSERT_TRUE(ProtectedStore::Set("secret", "s3cret"));
    }

    // If the key is lost, the old secret stays Unreadable, even after a new login. Absent would mean that there is no account.
    Files::Delete(key);
    // The copy has to go too, or the key would be restored from it.
    Files::Delete(key + ".copy");
    EXPECT_EQ(ProtectedStore::Get("secret").state, State::Unreadable);
    EXPECT_TRUE(ProtectedStore::Set("loginToken", "new"));
    EXPECT_EQ(ProtectedStore::Get("loginToken").value, "new");
    EXPECT_EQ(ProtectedStore::Get("secret").state, State::Unreadable);

    // Only an explicit Delete turns Unreadable into Absent.
    EXPECT_TRUE(ProtectedStore::Delete("secret"));
    EXPECT_EQ(ProtectedStore::Get("secret").state, State::Absent);
}
