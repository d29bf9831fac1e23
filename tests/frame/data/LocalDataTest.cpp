/*
 * Checks how LocalData reads lists and values from a built-in table and joins a downloaded one to
 * them. In a table, <ssp> parts the lists from the values, <sp> parts entries, <cn> parts a key
 * from its content, and <cm> parts the items of a list. Each test builds a table in and calls
 * Initialize; those about downloads then serve md.mld and run LoadData on the same object. IsError
 * tells of the latest reading, while what was read before stays available.
 */
#include "frame/data/LocalData.h"

#include "engine/link/Codecs.h"
#include "tests/frame/Tables.h"

using Ovra::LocalData;
using List = std::vector<std::string>;

struct LocalDataTest : TableTest {
    static LocalData* MakeData(std::string_view plain) {
        BuildIn("LocalData/BMD.mld", plain);
        auto* data = Make<LocalData>();
        data->Initialize();
        return data;
    }
};

TEST_F(LocalDataTest, ReadsWhatOtherToolsEncrypted) {
    // Made with "openssl enc -aes-192-cbc". Key and vector come from the settings TablePassword and TableSalt, through PBKDF2.
    UseContent({{"LocalData/BMD.mld", *Codecs::FromBase64("35NXefcU8EeVCzTzQsy1VI3YXR/zWp46yZhgbS1vGCc=")}});
    auto* data = Make<LocalData>();
    data->Initialize();
    EXPECT_FALSE(data->IsError);
    EXPECT_EQ(data->GetDataList("L"), (List{"x", "y"}));
    EXPECT_EQ(data->GetInt("k", 0), 5);
}

TEST_F(LocalDataTest, DamagedTablesKeepWhatCameBefore) {
    // An entry without <cn> makes a table damaged and ends the reading: in
    // "L<cn>a<sp>M<ssp>k<cn>1", list L is kept but k is never reached. The <ssp> is required too,
    // so an empty table is damaged while a lone <ssp> is whole. Content after a second <cn> is
    // dropped, and a later k doesn't replace the first, which leaves "1".
    const struct {
        std::string_view table;
        bool isWhole;
        List list;
        std::optional<std::string> value;
    } cases[] = {
        {"<ssp>", true, {}, {}},
        {"L<cn><ssp>k<cn>", true, {""}, ""},
        {"L<cn>a<cn>b<sp>M<cn>c<ssp>k<cn>1<cn>2<sp>m<cn>3<ssp>k<cn>4", true, {"a"}, "1"},
        {"L<cn>a", false, {"a"}, {}},
        {"L<cn>a<sp>M<ssp>k<cn>1", false, {"a"}, {}},
        {"L<cn>a<ssp>k<cn>1<sp>", false, {"a"}, "1"},
        {"", false, {}, {}},
    };
    for (const auto& [table, isWhole, list, value] : cases) {
        LocalData* data = MakeData(table);
        EXPECT_EQ(data->IsError, !isWhole) << table;
        EXPECT_EQ(data->GetDataList("L"), list) << table;
        EXPECT_EQ(data->GetString("k"), value) << table;
    }
}

TEST_F(LocalDataTest, ValuesOfAnotherKindGiveTheDefault) {
    LocalData* data = MakeData("<ssp>five<cn>5<sp>half<cn>0.5<sp>yes<cn>TRUE<sp>one<cn>1<sp>empty<cn><sp>word<cn>word");
    // The default of the flag is true, so a false shows that the value was read: "1" and "word"
    // count as false, while an empty or missing value gives the default.
    const struct {
        const char* key;
        int integer;
        float number;
        bool flag;
    } cases[] = {
        {"five", 5, 5, false},   {"half", -7, 0.5f, false}, {"yes", -7, -7, true},     {"one", 1, 1, false},
        {"empty", -7, -7, true}, {"word", -7, -7, false},   {"missing", -7, -7, true},
    };
    for (const auto& [key, integer, number, flag] : cases) {
        EXPECT_EQ(data->GetInt(key, -7), integer) << key;
        EXPECT_EQ(data->GetFloat(key, -7), number) << key;
        EXPECT_EQ(data->GetBool(key, true), flag) << key;
    }
    // An empty value gives defaults above, yet its key exists.
    EXPECT_TRUE(data->ContainsKey("empty"));
    EXPECT_FALSE(data->ContainsKey("missing"));
}

TEST_F(LocalDataTest, BuiltInValuesWinAndTheirListsGoOnBehind) {
    LocalData* data = MakeData("L<cn>built<cm>in<ssp>k<cn>7<sp>own<cn>1");
    Serve("md.mld", "L<cn>new<sp>M<cn>m<ssp>k<cn>5<sp>more<cn>2");
    for (int i = 0; i < 2; ++i) {  // the second load adds nothing
        Run(data->LoadData());
        // Another Initialize neither drops the downloaded entries nor adds the built-in items a
        // second time.
        data->Initialize();
        EXPECT_FALSE(data->IsError);
        EXPECT_EQ(data->GetDataList("L"), (List{"new", "built", "in"}));
        EXPECT_EQ(data->GetDataList("M"), (List{"m"}));
        // Three values in one number: k stays at the built-in 7 and not the downloaded 5, own is 1
        // and more is 2.
        EXPECT_EQ(data->GetInt("k", 0) * 100 + data->GetInt("own", 0) * 10 + data->GetInt("more", 0), 712);
    }
}

TEST_F(LocalDataTest, AFailedDownloadChangesNothing) {
    LocalData* data = MakeData("<ssp>k<cn>7");
    Serve("md.mld", "<ssp>more<cn>2");
    // This load succeeds and leaves k = 7 and more = 2, so the sum must still be 9 after each
    // failure below.
    Run(data->LoadData());
    const auto check = [&](const char* what) {
        Run(data->LoadData());
        EXPECT_TRUE(data->IsError) << what;
        EXPECT_EQ(data->GetInt("k", 0) + data->GetInt("more", 0), 9) << what;
    };
    Serve("md.mld", "L<cn>x<ssp>other<cn>1<sp>broken");
    check("broken entry");
    // Passing Texts goes round the encryption that the other overload of Serve applies.
    Serve("md.mld", Texts{{"md.mld", "not encrypted"}});
    check("not encrypted");
    // A bundle must hold exactly one asset; a valid table beside a second one isn't accepted.
    Serve("md.mld", Texts{{"one", Ovra::TableCipher::Encrypt("<ssp>")}, {"two", "x"}});
    check("two assets");
    server.Withdraw("md.mld");
    check("no bundle");
}
