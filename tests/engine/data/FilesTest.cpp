/*
 * Checks the file functions on real files: joining names from outside to a folder, creating,
 * reading, listing and deleting, safe replacement, and write times. Most failures come back as a
 * value, such as false, -1 or an empty optional, and the tests fix which one.
 */
#include "engine/data/Files.h"

#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/core/DateTime.h"

TEST(Files, NamesFromOutsideStayInTheirFolder) {
    EXPECT_EQ(Files::JoinUntrusted("/cache", "song_01.engine3d.0af3"), "/cache/song_01.engine3d.0af3");
    // Two dots are refused only as the whole name. At the start of a longer name they lead nowhere
    // else.
    EXPECT_EQ(Files::JoinUntrusted("/cache/", "..name"), "/cache/..name");
    for (std::string name : {"", ".", "..", "../x", "a/b", "/etc/passwd", "a\\b"})
        EXPECT_EQ(Files::JoinUntrusted("/cache", name), std::nullopt) << name;
    // System calls end a path at the first zero byte, so this name would otherwise reach the file
    // "a".
    EXPECT_EQ(Files::JoinUntrusted("/cache", std::string("a\0b", 3)), std::nullopt);
    // Common file systems allow 255 bytes for a name.
    EXPECT_EQ(Files::JoinUntrusted("/cache", std::string(300, 'a')), std::nullopt);
}

TEST(Files, TreesAndContents) {
    std::string folder = Files::Join(Files::PersistentFolder(), "tree/deep");
    EXPECT_TRUE(Files::CreateFolder(folder));
    EXPECT_TRUE(Files::CreateFolder(folder));
    std::string bytes("a\0b", 3);
    EXPECT_TRUE(Files::Replace(folder + "/b", bytes));
    EXPECT_TRUE(Files::Replace(folder + "/a", "old"));
    // Empty content is valid, and Read tells it apart from a missing file: "" here, but nullopt
    // for the absent c and for a folder.
    EXPECT_TRUE(Files::Replace(folder + "/a", ""));
    EXPECT_EQ(Files::Read(folder + "/b"), bytes);
    EXPECT_EQ(Files::Read(folder + "/a"), "");
    EXPECT_EQ(Files::Read(folder + "/c"), std::nullopt);
    EXPECT_EQ(Files::Read(folder), std::nullopt);
    // The list is sorted by name, although b was written first.
    EXPECT_EQ(Files::List(folder), (std::vector{folder + "/a", folder + "/b"}));
    EXPECT_EQ(Files::Size(folder + "/b"), 3);
    EXPECT_EQ(Files::Size(folder + "/c"), -1);
    EXPECT_GT(Files::FreeBytes(folder), 0);

    std::string top = Files::Join(Files::PersistentFolder(), "tree");
    EXPECT_EQ(Files::ListFolders(top), std::vector{folder});
    EXPECT_TRUE(Files::Delete(top));
    EXPECT_FALSE(Files::FolderExists(top));
    // Deleting what isn't there counts as success, just like creating a folder that exists.
    EXPECT_TRUE(Files::Delete(top));
    // Replace doesn't create missing folders.
    EXPECT_FALSE(Files::Replace(folder + "/a", "no folder"));
}

// Replace first writes "address.new". In a shared folder, somebody may have made a link of that name to one of the player's files.
TEST(Files, ReplaceFollowsNoLink) {
    const std::string file = Files::Join(Files::TemporaryFolder(), "address"), other = Files::Join(Files::TemporaryFolder(), "letter");
    ASSERT_TRUE(Files::Replace(other, "private"));
    ASSERT_EQ(symlink(other.c_str(), (file + ".new").c_str()), 0);
    EXPECT_TRUE(Files::Replace(file, "text"));
    EXPECT_EQ(Files::Read(file), "text");
    // Had Replace written through the link, this file would now hold "text".
    EXPECT_EQ(Files::Read(other), "private");
}

TEST(Files, LastWriteTimes) {
    std::string path = Files::Join(Files::TemporaryFolder(), "dated");
    EXPECT_EQ(Files::LastWrite(path), DateTime());
    EXPECT_FALSE(Files::SetLastWrite(path, DateTime::UtcNow()));
    Files::Replace(path, "x");
    DateTime time = DateTime(2018, 6, 27, 10, 15, 30) + TimeSpan(1234567);
    // Both values are the same moment, once in UTC and once by the local clock, so the file must
    // get the same time in both rounds.
    for (DateTime set : {time, time.ToLocal()}) {
        EXPECT_TRUE(Files::SetLastWrite(path, set));
        EXPECT_EQ(Files::LastWrite(path), time);
    }
    Files::Replace(path, "y");
    EXPECT_GT(Files::LastWrite(path), time);
}

TEST(Files, ReadsSystemFilesThatReportNoLength) {
    // Files under /proc report a size of 0 although they have content, so Read can't rely on the
    // size and has to read until the end.
    auto text = Files::Read("/proc/self/status");
    ASSERT_TRUE(text);
    EXPECT_NE(text->find("VmRSS"), text->npos);
}
