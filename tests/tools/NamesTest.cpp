/*
 * Tries two tools on small made-up content: CheckNames, which reports names that lead nowhere, and
 * FindNeeds, which reports what an entry still lacks. Both read files from disk, so a test first
 * writes a scene below one temporary folder and then compares the faults as text. The first test
 * notes the faults of a nearly right scene, breaks many things at once and expects just the new
 * faults on top. The second writes rules together with entries that meet them in part.
 */
#include "tools/names/Names.h"

#include <gtest/gtest.h>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tests/support/Failures.h"

using namespace tools::names;

struct NamesTest : ::testing::Test {
    std::string folder = Files::Join(Files::TemporaryFolder(), "names");

    void SetUp() override { Files::Delete(folder); }
    void Write(const std::string& path, std::string_view text) {
        const std::string file = Files::Join(folder, path);
        Files::CreateFolder(file.substr(0, file.rfind('/')));
        ASSERT_TRUE(Files::Replace(file, text));
    }
    NamesFound Check() {
        // The names in the map count as existing bundles, though no file here makes them:
        // downloads.txt may ask for song3_x.cue, while song3_y.cue is a fault. The frame folder
        // isn't passed, yet faults in frame/A.cpp are expected too.
        return CheckNames({Files::Join(folder, "content"), Files::Join(folder, "made")}, {{"bundle", {"item_0005", "song3_x.cue"}}});
    }
    // Returns the faults, one per line, without the path of the folder.
    std::string Faults() {
        std::string all;
        // Replaces the folder everywhere in the fault, because one that ends in an example, such
        // as like "5" in content/server/items.json:1, holds a second path.
        for (const std::string& fault : Check().faults) all += Strings::Replace(fault, folder + "/", "") + "\n";
        return all;
    }
};

TEST_F(NamesTest, RefusesEachKindOfWrongNameWithItsPlace) {
    Write("content/texts/BI/a.txt",
          "common_popup_title = Hello\ncount_title = {1} of {0:00}\npanel_one_01_btn = Go\nld_item_name_5 = Key\n"
          "ld_item_desc_5 = Opens doors\nld_idol_fullname_3 = Ann\nld_special_name_1 = Tea\nld_topics_title_1 = Tip");
    Write("made/texts/md/made.txt", "common_popup_made = By a tool\\nwith a \\star\\");
    Write("content/UI/PictgraphText/Pictgraphs.json", "{\"sprites\": [{\"name\": \"star\"}]}");
    Write("content/server/items.json", "{\"item_list\": [{\"mst_item_id\": 5}]}");
    Write("content/server/idols.json", "{\"idol_list\": [{\"mst_idol_id\": 3, \"cards\": [\"N\", \"R\"]}]}");
    // Card 32 is the second card of idol 3, ten times the idol's number plus the place in its
    // list. The item 0 must bring no fault.
    Write("content/server/presents.json", "{\"list\": [{\"mst_item_id\": 5}, {\"mst_card_id\": 32},\n{\"mst_item_id\": 0}]}");
    Write("content/server/songs.json", "{\"song_list\": [{\"resource_id\": \"x\",\n\"kind\": 4}]}");
    Write("content/localdata/md/downloads.txt", "# ahead\nPreDownload += song3_x.cue");
    Write("content/UI/A.blueprint.json", "{\"Label\": {\"TextKey\": \"common_popup_title(5)\", \"text\": \"common_popup_none\"}}");
    // The name in the comment doesn't exist and must be passed over. The last name ends in _ and
    // counts as a use of ld_item_name_5, which is therefore absent from the unused texts below,
    // while panel_one_01 is no use of panel_one_01_btn.
    Write("frame/A.cpp",
          "// \"common_popup_none\"\nShow(\"common_popup_title\", \"common_popup_made\", \"panel_one_01\", \"other_name_here\", \"ld_item_name_\");");
    Write("content/figures/posters/posters.txt", "poster sale/sale_0 1280x720 set=hall\nidol 003ann ss001 hello\nposter new/new_0 1280x720");
    Write("content/Bundles/sale.engine3d/sale_1.svg", "<svg>\n<text>Ann sings</text></svg>");
    Write("content/Bundles/new.engine3d/new_1.svg", "<svg>\n<text>Annual sale</text></svg>");
    // The fixture lacks the texts and pictures of its idol, so there are some faults from the start.
    const std::string before = Faults();
    EXPECT_EQ(before.find("items.json"), before.npos);
    EXPECT_EQ(Check().unused["text"], (std::set<std::string>{"count_title", "ld_idol_fullname_3", "ld_item_desc_5", "ld_special_name_1",
                                                             "ld_topics_title_1", "panel_one_01_btn"}));

    // Idol 3 has two cards, so 33 is one too many. Item 6 must be reported for both lines.
    Write("content/server/presents.json", "{\"list\": [{\"mst_item_id\": 6}, {\"mst_card_id\": 32},\n{\"mst_card_id\": 33}, {\"mst_item_id\": 6}]}");
    Write("made/texts/md/made.txt", "common_popup_made = By a tool\\nwith a \\satr\\");
    Write("content/server/costumes.json", "{\"costume_list\": [{\"resource_id\": \"ex001\"}]}");
    // The number is filled up to three digits, so ex 2 is looked up as ex002.
    Write("content/stories/tea.story", "wears Ann ex 2\n- Hm.");
    Write("content/FlipstageEffect/Proj/wave/wave.motion.json", R"({"text": "stop();\nplaySE(\"bnog\");"})");
    Write("content/sound/speech.txt", "sheet system_loginbonus {label}\n  hello hello_001@003ann");
    Write("content/localdata/md/downloads.txt", "# ahead\nPreDownload += song3_y.cue");
    Write("content/figures/posters/posters.txt", "poster sale/sale_0 1280x720 set=hall\nidol 004bea ss001 hello");
    // An act's last two words make the names: sit sitdown asks for the bundle
    // chr_anim_zoq_sitchr_sitdown_ver01 and the motion act_sitdown_lop. In a sound, a bundle
    // stands before the slash and a cue after it.
    Write("content/rooms/acts.txt",
          "act rest sit sitdown\n  face curious\nact sit stand read\n  walk slowly bxo\n  tip cpu at 1\n  sound se_room/pgae");
    Write("content/UI/A.blueprint.json", "{\"Label\":\n{\"TextKey\": \"common_popup_titel\"}}");
    Write("frame/A.cpp",
          "\nShow(\"common_popup_titel\");\nShow(TextOf(\"titel_popup\"), {TextOf(\"titel_list\")});\nUse(\"panel_one_01_bnt\");\n"
          "KeyPopup::Show(isNew ? \"new_01\" : \"\", \"old_01\", {KeyPopup::Red(No, \"no_01\")}, \"other_01\");\n"
          "Show(TextOf(\"count_title\", Max(1, 2)), TextOf(\"count_title\", 1, 2));");
    std::string after = Faults();
    for (const char* fault :
         {"content/UI/A.blueprint.json:2: there is no text \"common_popup_titel\"\n",
          "content/Bundles/sale.engine3d/sale_1.svg:2: Ann isn't in the picture\n",
          "content/localdata/md/downloads.txt:2: there is no bundle \"song3_y.cue\": remove this, or add one\n",
          "content/FlipstageEffect/Proj/wave/wave.motion.json:1: there is no cue \"bnog\": remove this, or add one\n",
          "content/rooms/acts.txt:1: there is no bundle \"chr_anim_zoq_sitchr_sitdown_ver01\": remove this, or add one\n",
          "content/rooms/acts.txt:3: there is no bundle \"chr_anim_zoq_standd_read_ver01\": remove this, or add one\n",
          "content/rooms/acts.txt:1: there is no motion \"act_sitdown_lop\": remove this, or add one\n",
          "content/rooms/acts.txt:3: there is no motion \"act_read_lop\": remove this, or add one\n",
          "content/rooms/acts.txt:4: there is no thing \"bxo\": remove this, or add one\n",
          "content/rooms/acts.txt:5: there is no thing \"cpu\": remove this, or add one\n",
          "content/rooms/acts.txt:6: there is no bundle \"se_room.cue\": remove this, or add one\n",
          "content/rooms/acts.txt:6: there is no cue \"pgae\": remove this, or add one\n",
          "content/server/presents.json:1: there is no item \"6\": remove this, or add one, like \"5\" in content/server/items.json:1\n",
          "content/server/presents.json:2: there is no item \"6\": remove this, or add one, like \"5\" in content/server/items.json:1\n",
          "content/server/presents.json:2: there is no card \"33\": remove this, or add one, like \"32\" in content/server/idols.json:1\n",
          "content/stories/tea.story:1: there is no costume \"ex002\": remove this, or add one, like \"ex001\" in content/server/costumes.json:1\n",
          "content/sound/speech.txt:2: there is no text \"hello_001\": remove this, or add one\n",
          "made/texts/md/made.txt:1: there is no sign \"satr\": remove this, or add one, like \"star\" in "
          "content/UI/PictgraphText/Pictgraphs.json:1\n",
          "frame/A.cpp:2: there is no text \"common_popup_titel\"\n",
          "frame/A.cpp:3: there is no text \"titel_popup\"\n",
          "frame/A.cpp:3: there is no text \"titel_list\"\n",
          "frame/A.cpp:4: there is no text \"panel_one_01_bnt\"\n",
          "frame/A.cpp:5: there is no text \"new_01\"\n",
          "frame/A.cpp:5: there is no text \"old_01\"\n",
          "frame/A.cpp:5: there is no text \"no_01\"\n",
          "frame/A.cpp:6: the text \"count_title\" takes 2 values\n"}) {
        // Each expected fault is cut out once, so exactly the old faults must be left: an
        // unexpected, doubled or lost one makes the comparison fail.
        const size_t at = after.find(fault);
        EXPECT_NE(at, after.npos) << fault << after;
        if (at != after.npos) after.erase(at, std::string_view(fault).size());
    }
    EXPECT_EQ(after, before);

    Write("content/server/songs.json", "{\"song_list\": [\n{\"kind\": 3}\n{\"kind\": 4}]}");
    EXPECT_EQ(ErrorOf([&] { Faults(); }), folder + "/content/server/songs.json:3: Missing a comma or ']' after an array element.");
}

// To add something, one writes its entry first; the tool then lists what else is needed, where, and an example.
TEST_F(NamesTest, TellsWhatANewThingLacks) {
    // A line without indent picks the entries, if need be by a field and its accepted values; the
    // indented lines say what each of them needs. With | one of the two fields is enough, :4 fills
    // a number up to four digits, as in event_0001, and # starts a comment.
    Write("content/server/needs.txt", R"(# What belongs to each.
idol_list
  with name cards|card
  texts  ld_idol_liking_{mst_idol_id}
	sound/voices.txt voice {resource_id}  # hers
  server/mails.json mail_list.mst_idol_id {mst_idol_id}
card rarity R SR
  texts ld_card_name_{card}
  figures/cards.txt card {idol} {rarity}+
costume
  texts ld_costume_name_{costume}
event_list event_type Fair Tour
  stories/event_{mst_event_id:4}.story
  picture event_{mst_event_id:4}/coin
  figures/posters/posters.txt poster event_{mst_event_id:4}/
event_list event_type Show Fair
  stages/{stage}.stage
evnet_list
)");
    // Cards 12 and 22 are R and SR and need a name; the N cards 11 and 21 don't. The empty list
    // given as a name counts as lacking.
    Write("content/server/idols.json", R"({"idol_list": [{"mst_idol_id": 1, "resource_id": "001ann", "name": "Ann", "cards": ["N", "R"]},
{"mst_idol_id": 2, "resource_id": "002bea", "name": [], "cards": ["N", "SR"]}]})");
    // A costume's number is first_id plus the idol's: 100 gives 101 and 102, while 200 is limited
    // to idol 1 and gives just 201.
    Write("content/server/costumes.json", R"({"costume_list": [{"first_id": 100}, {"first_id": 200, "idols": [1]}]})");
    // Fields are found both in the inner event and beside it. Event 1 is a Fair and lacks a stage,
    // while event 3 names hall but lacks its file.
    Write(
        "content/server/events.json",
        R"({"event_list": [{"event": {"mst_event_id": 1, "event_type": "Fair"}}, {"event": {"mst_event_id": 2, "event_type": "Tour"}}, {"event": {"mst_event_id": 3, "event_type": "Show"}, "stage": "hall"}]})");
    // Idol 2 is in another list, so its mail is still missing.
    Write("content/server/mails.json", R"({"mail_list": [{"mst_idol_id": 1}], "other_list": [{"mst_idol_id": 2}]})");
    Write("content/texts/md/a.txt", "ld_idol_liking_1 = Tea\nld_card_name_12 = Dawn\nld_costume_name_101 = Silk\nld_costume_name_201 = Wool");
    // Words are compared whole, so 002beatrice doesn't serve for 002bea; extra spaces don't
    // matter.
    Write("content/sound/voices.txt", "voice  001ann  pitch 4\nvoice 002beatrice");
    Write("content/figures/cards.txt", "card 001ann R+ set=hall");
    Write("content/figures/posters/posters.txt", "poster event_0001/coin 20x20");
    Write("content/Bundles/event_0003.engine3d/coin.svg", "<svg/>");
    Write("content/stories/event_0001.story", "");
    Write("content/Bundles/souls.engine3d/souls.json", R"({"means": ["who", "size"], "rows": [{"values": ["001ann", "2"]},
{"values": ["002bea"]}]})");
    std::string all;
    for (const std::string& fault : FindNeeds(Files::Join(folder, "content"))) all += Strings::Replace(fault, folder + "/content/", "") + "\n";
    EXPECT_EQ(all, R"(Bundles/souls.engine3d/souls.json:2: the row needs 2 values
figures/cards.txt:1: add card 002bea SR+, like card 001ann R+
figures/posters/posters.txt:1: add poster event_0002/, like poster event_0001/
figures/posters/posters.txt:1: create the picture event_0002/coin, like event_0001/coin
server/events.json:1: add "stage"
server/idols.json:2: add "name", like server/idols.json:1
server/mails.json:1: add mail_list.mst_idol_id 2, like mail_list.mst_idol_id 1
server/needs.txt:18: there is no list "evnet_list"
sound/voices.txt:1: add voice 002bea, like voice 001ann
stages/hall.stage: create this file
stories/event_0002.story: create this file, like stories/event_0001.story
texts/md/a.txt:1: add ld_idol_liking_2, like ld_idol_liking_1
texts/md/a.txt:2: add ld_card_name_22, like ld_card_name_12
texts/md/a.txt:3: add ld_costume_name_102, like ld_costume_name_101
)");
}
