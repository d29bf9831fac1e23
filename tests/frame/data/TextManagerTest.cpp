/*
 * Checks how TextManager reads tables, fills arguments into texts and lays loaded texts over
 * built-in ones. In a table, | parts the entries and ^ parts a key from its text; inside a text,
 * <c> gives ^ and <s> gives |. MakeTexts builds the main table in and calls Initialize, after
 * which the loading tests serve bundles and run routines on the same manager. A key that isn't
 * found gives an empty text, and IsError tells whether the latest reading failed.
 */
#include "engine/link/Codecs.h"
#include "tests/frame/Tables.h"

using Ovra::TextManager;

struct TextManagerTest : TableTest {};

TEST_F(TextManagerTest, ReadsWhatOtherToolsEncrypted) {
    // Made with "openssl enc -aes-192-cbc". Key and vector come from the settings TablePassword and TableSalt, through PBKDF2.
    const std::string file = *Codecs::FromBase64("iQ8zlnvSpjtlRmoFSB2jJZDTBas4sYAcil/0MnUzD68=");
    UseContent({{"TextAsset/jp/BI_jp.gtx", file}});
    auto* texts = Make<TextManager>();
    texts->Initialize();
    EXPECT_FALSE(texts->IsError);
    EXPECT_EQ(texts->GetText("a"), "アイ^|");
    // {1,4} pads 12 to four characters, which follow the space after the colon.
    EXPECT_EQ(texts->GetText("b", "x", 12), "x:   12");
    // The same text gives the same bytes each time, so whole files can be compared.
    EXPECT_EQ(Ovra::TableCipher::Encrypt("a^アイ<c><s>|b^{0}: {1,4}"), file);
}

TEST_F(TextManagerTest, EntriesAreSplitAtTheFirstMarks) {
    // A second ^ ends the text, so "a^1^2^3" gives "1", and the later of two equal keys wins. The
    // codes are replaced in texts but not in keys, and spaces are kept. An entry without ^ is an
    // error, even the empty one after a last |, and ends the reading: c is never reached behind b.
    // An empty table is whole.
    const struct {
        std::string_view table, key, text;
        bool isWhole;
    } cases[] = {
        {"a^1^2^3|b^4", "a", "1", true},
        {"a^1|a^2", "a", "2", true},
        {"<c>^<c>", "<c>", "^", true},
        {"a^x<c<c>>y<s", "a", "x<c^>y<s", true},
        {"a^|b^1", "a", "", true},
        {" a ^ 1 ", " a ", " 1 ", true},
        {"a^1|", "a", "1", false},
        {"a^1|b|c^2", "c", "", false},
        {"", "a", "", true},
    };
    for (const auto& [table, key, text, isWhole] : cases) {
        TextManager* texts = MakeTexts(table);
        EXPECT_EQ(texts->GetText(key), text) << table;
        EXPECT_EQ(texts->IsError, !isWhole) << table;
    }
}

TEST_F(TextManagerTest, DamagedAndMissingFilesAreErrors) {
    // No file, an empty one, and one that is exactly one AES block long, so that its length alone
    // doesn't give it away.
    for (const Texts& content : {Texts{}, Texts{{"TextAsset/jp/BI_jp.gtx", ""}}, Texts{{"TextAsset/jp/BI_jp.gtx", "0123456789abcdef"}}}) {
        UseContent(content);
        auto* texts = Make<TextManager>();
        texts->Initialize();
        EXPECT_TRUE(texts->IsError);
        EXPECT_EQ(texts->GetText("a"), "");
    }
}

TEST_F(TextManagerTest, KeysOfLayoutsCarryArguments) {
    TextManager* texts = MakeTexts("two^{0:D3}/{1}|none^<{0}>|plain(1^found|empty^");
    // Arguments are split at commas and trimmed, then formatted: 7 becomes 007 through D3.
    EXPECT_EQ(texts->GetGUIText("two(7, x )"), "007/x");
    EXPECT_EQ(texts->GetGUIText("none()"), "<>");
    // Without a closing parenthesis the whole text is the key.
    EXPECT_EQ(texts->GetGUIText("plain(1"), "found");
    EXPECT_EQ(texts->GetGUIText("other(1)"), "");
    EXPECT_EQ(texts->GetGUIText(""), "");
    // JoinKey keeps the commas and parentheses of an argument from being taken for marks, so it
    // arrives in one piece.
    EXPECT_EQ(texts->GetGUIText(Vyxo::JoinKey("two", 5, "1,234 (A, B)")), "005/1,234 (A, B)");
    // An empty text still counts as registered, unlike a missing key.
    EXPECT_TRUE(texts->IsRegistTextKey("empty"));
    EXPECT_EQ(texts->GetText("empty", 1), "");
}

TEST_F(TextManagerTest, TextsOfAScreenGoFirstUntilTheNextStart) {
    TextManager* texts = MakeTexts("a^main {0}|b^main");
    Serve("story_jp.gtx", "a^story {0}|c^{0}");
    Serve("more_jp.gtx", "d^more");
    Run(texts->LoadAssetBundleText(Ovra::Wanted::Needed, {"story", "more"}));
    EXPECT_FALSE(texts->IsError);
    EXPECT_EQ(texts->GetGUIText("a(1)"), "story 1");
    EXPECT_EQ(texts->GetGUIText("c(1)"), "");  // only keys of the main table take arguments
    EXPECT_EQ(texts->GetText("d"), "more");
    // Drops the texts of story and more, so the main table answers again.
    texts->Initialize();
    EXPECT_EQ(texts->GetGUIText("a(1)"), "main 1");
    EXPECT_FALSE(texts->IsRegistTextKey("d"));
}

TEST_F(TextManagerTest, SystemTextsReplaceBuiltInOnes) {
    TextManager* texts = MakeTexts("a^old|b^kept");
    Run(texts->LoadSystemText());
    EXPECT_TRUE(texts->IsError);  // the server has no texts yet
    // Each file sets a to its own name, so a shows which was read last: cd. The built-in b stays,
    // as no file has it.
    for (const char* name : {"cm", "md", "mb", "cd"}) Serve(std::string(name) + "_jp.gtx", std::string(name) + "^1|a^" + name);
    Run(texts->LoadSystemText());
    EXPECT_FALSE(texts->IsError);
    EXPECT_EQ(texts->GetText("a") + texts->GetText("b") + texts->GetText("cm"), "cdkept1");

    // A bundle with more than one file is skipped, a damaged table ends the loading. Both are errors.
    Serve("md_jp.gtx", Texts{{"one", "x"}, {"two", "y"}});
    Serve("mb_jp.gtx", "a^new");
    Serve("cd_jp.gtx", "a^newest|broken");
    Run(texts->LoadSystemText());
    EXPECT_TRUE(texts->IsError);
    // The entry before the broken one still counts.
    EXPECT_EQ(texts->GetText("a"), "newest");
    Serve("mb_jp.gtx", Texts{{"mb_jp.gtx", "not encrypted"}});
    Serve("cd_jp.gtx", "a^unread");
    Run(texts->LoadSystemText());
    EXPECT_TRUE(texts->IsError);
    // md is skipped for its two files, and the damaged mb ends the loading before cd, so the last
    // a read is the one from cm.
    EXPECT_EQ(texts->GetText("a"), "cm");
}
