/*
 * Builds small folders of texts, runs MakeTables over them and compares the faults it returns and
 * the decrypted tables it leaves behind. A test first calls Write for its texts, then Make, and
 * only then Made, which reads what Make has put into the output folder. An empty string from Make
 * means that no fault was found. All tests share one temporary folder, which is deleted before
 * each of them.
 */
#include "tools/tables/Tables.h"

#include <gtest/gtest.h>

#include "engine/data/Files.h"
#include "frame/data/TableCipher.h"

using namespace tools::tables;

struct TablesTest : ::testing::Test {
    std::string folder = Files::Join(Files::TemporaryFolder(), "tables"), output = Files::Join(folder, "output");

    // The output lies inside this folder, so one deletion clears the texts and the tables of an
    // earlier test.
    void SetUp() override { Files::Delete(folder); }
    void Write(const std::string& path, std::string_view text) {
        const std::string file = Files::Join(folder, path);
        Files::CreateFolder(file.substr(0, file.rfind('/')));
        ASSERT_TRUE(Files::Replace(file, text));
    }
    // Returns the faults, one per line, without the path of the folder.
    std::string Make() {
        std::string all;
        // Cuts the folder and the slash behind it, so each fault must begin with that path; substr
        // throws if one is shorter.
        for (const std::string& fault : MakeTables(folder, output)) all += fault.substr(folder.size() + 1) + "\n";
        return all;
    }
    std::optional<std::string> Made(const std::string& path) {
        // The optional must hold a value to equal a text, so even an expected "" needs a file that
        // could be decrypted.
        return Ovra::TableCipher::Decrypt(Files::Read(Files::Join(output, path)).value_or(""));
    }
};

TEST_F(TablesTest, FilesOfAFolderMakeOneTable) {
    // Only the first "=" of a line divides key and value, so the value of sum keeps its second
    // one. The file holds a backslash and an n, which become a line break, while ^ and | turn into
    // <c> and <s> because the table itself uses them as dividers.
    Write("texts/BI/a.txt", "# a remark\n\n  ok = OK  \nsum = 1 + 1 = 2\\nor ^ | so");
    Write("texts/BI/deep/b.txt", "empty =\r\nday_1-2 = Sun");
    Write("texts/README.md", "no table");
    Write("texts/gasha/a.txt", "ok = Draw");
    // Values of "+=" gather under one key, across files and past the k in between; the comma in
    // "two, three" doesn't split it.
    Write("localdata/BMD/a.txt", "Error += one\nk = 5\nError += two, three");
    Write("localdata/BMD/b.txt", "Error += four");
    EXPECT_EQ(Make(), "");
    EXPECT_EQ(Made("TextAsset/jp/BI_jp.gtx"), "ok^OK|sum^1 + 1 = 2\nor <c> <s> so|empty^|day_1^Sun|day_2^Sun");
    EXPECT_EQ(Made("Bundles/gasha_jp.gtx.engine3d/gasha_jp.gtx"), "ok^Draw");
    EXPECT_EQ(Made("Bundles/cm_jp.gtx.engine3d/cm_jp.gtx"), "");  // always made, even without texts
    EXPECT_EQ(Made("LocalData/BMD.mld"), "Error<cn>one<cm>two, three<cm>four<ssp>k<cn>5");
    EXPECT_EQ(Made("Bundles/md.mld.engine3d/md.mld"), "<ssp>");
}

TEST_F(TablesTest, NamesEveryBadLine) {
    Write("texts/cm/a.txt", "ok = 1\nno mark\n= 2\na|b = 3\nlist += 4\ntag = <s>\nnames = {0:00} {1} of {$P$}\nname = {$p$}\nago = {0 h ago");
    Write("texts/cm/b.txt", "ok = 2");
    Write("localdata/md/a.txt", "k = a<cn>b\nk = 1");
    EXPECT_EQ(Make(),
              "texts/cm/a.txt:2: is neither \"key = value\" nor a comment\n"
              "texts/cm/a.txt:3: is neither \"key = value\" nor a comment\n"
              "texts/cm/b.txt:1: ok is already defined\n"
              "texts/cm/a.txt:4: a key can't hold ^ or |\n"
              "texts/cm/a.txt:5: \"+=\" can only be used in localdata\n"
              "texts/cm/a.txt:6: a text can't hold <c> or <s>\n"
              "texts/cm/a.txt:8: braces can only hold the number of a value, or $P$ for the producer's name\n"
              "texts/cm/a.txt:9: braces can only hold the number of a value, or $P$ for the producer's name\n"
              "localdata/md/a.txt:2: k is already defined\n"
              "localdata/md/a.txt:1: can't hold <ssp>, <sp>, <cn> or <cm>\n");
    // A single fault keeps everything from being written.
    EXPECT_FALSE(Files::FolderExists(output));
}
