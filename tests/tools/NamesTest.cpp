#include "tools/names/Names.h"

#include <gtest/gtest.h>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/names/Alike.h"

struct NamesTest : ::testing::Test {
    std::string folder = Files::Join(Files::TemporaryFolder(), "names");

    void SetUp() override { Files::Delete(folder); }
    void Write(const std::string& path, std::string_view text) {
        const std::string file = Files::Join(folder, path);
        Files::CreateFolder(file.substr(0, file.rfind('/')));
        ASSERT_TRUE(Files::Replace(file, text));
    }
    // The faults, one a line, without the folder.
    std::string Faults() {
        Names names({Files::Join(folder, "content"), Files::Join(folder, "made")});
        for (const char* bundle : {"item_0005", "song3_x.cue", "special_001_title", "special_001_01", "special_001_02"}) names.Know("bundle", bundle);
        std::string all;
        for (const std::string& fault : names.Faults()) all += Strings::Replace(fault, folder + "/", "") + "\n";
        return all;
    }
    std::string Lacks() {
        std::string all;
        for (const std::string& fault : Alike(Files::Join(folder, "content")).Faults()) all += fault.substr(folder.size() + 9) + "\n";
        return all;
    }
};

TEST_F(NamesTest, RefusesEachKindOfWrongNameWithItsPlace) {
    Write("content/texts/BI/a.txt", "common_popup_title = Hello\ncount_title = {1} of {0:00}\npanel_one_01_btn = Go\nld_item_name_5 = Key\nld_item_desc_5 = Opens doors\nld_idol_fullname_3 = Ann\nld_special_name_1 = Tea\nld_topics_title_1 = Tip");
    Write("made/texts/md/made.txt", "common_popup_made = By a tool\\nwith a \\star\\");
    Write("content/UI/PictgraphText/Pictgraphs.json", "{\"sprites\": [{\"name\": \"star\"}]}");
    Write("content/server/items.json", "{\"item_list\": [{\"mst_item_id\": 5}]}");
    Write("content/server/idols.json", "{\"idol_list\": [{\"mst_idol_id\": 3, \"cards\": [\"N\", \"R\"]}]}");
    Write("content/server/presents.json", "{\"list\": [{\"mst_item_id\": 5}, {\"mst_card_id\": 32},\n{\"mst_item_id\": 0}]}");
    Write("content/server/songs.json", "{\"song_list\": [{\"resource_id\": \"x\",\n\"kind\": 4}]}");
    Write("content/localdata/md/downloads.txt", "# ahead\nPreDownload += song3_x.cue");
    Write("content/UI/A.blueprint.json", "{\"Label\": {\"TextKey\": \"common_popup_title(5)\", \"text\": \"common_popup_none\"}}");
    Write("frame/A.cpp", "// \"common_popup_none\"\nShow(\"common_popup_title\", \"common_popup_made\", \"panel_one_01\", \"other_name_here\", \"ld_item_name_\");");
    Write("content/figures/posters.txt", "poster sale/sale_0 1280x720 set=hall\nidol 003ann ss001 hello\nposter new/new_0 1280x720");
    Write("content/Bundles/sale.engine3d/sale_1.svg", "<svg>\n<text>Ann sings</text></svg>");
    Write("content/Bundles/new.engine3d/new_1.svg", "<svg>\n<text>Annual sale</text></svg>");
    // What the fixture leaves out: the texts and pictures of its idol.
    const std::string before = Faults();
    EXPECT_EQ(before.find("items.json"), before.npos);
    Names names({Files::Join(folder, "content"), Files::Join(folder, "made")});
    names.Faults();
    EXPECT_EQ(names.Unmet("text"), (std::set<std::string>{"count_title", "ld_idol_fullname_3", "ld_item_desc_5", "ld_special_name_1", "ld_topics_title_1", "panel_one_01_btn"}));

    Write("content/server/presents.json", "{\"list\": [{\"mst_item_id\": 6}, {\"mst_card_id\": 32},\n{\"mst_card_id\": 33}, {\"mst_item_id\": 6}]}");
    Write("content/server/songs.json", "{\"song_list\": [{\"resource_id\": \"x\",\n\"kind\": 3}]}");
    Write("content/stories/special_001_tea_01.story", "");
    Write("made/texts/md/made.txt", "common_popup_made = By a tool\\nwith a \\satr\\");
    Write("content/server/stories.json", "{\"special_story_list\": [{\"cue_name\": \"tea\", \"mst_special_id\": 1, \"number\": 1},\n{\"cue_name\": \"tea\", \"mst_special_id\": 1, \"number\": 2}]}");
    Write("content/server/topics.json", "{\"topics_status_list\": [{\"mst_topics_id\": 1},\n{\"mst_topics_id\": 2}]}");
    Write("content/sound/speech.txt", "sheet system_loginbonus {label}\n  hello hello_001@003ann");
    Write("content/localdata/md/downloads.txt", "# ahead\nPreDownload += song3_y.cue");
    Write("content/figures/posters.txt", "poster sale/sale_0 1280x720 set=hall\nidol 004bea ss001 hello");
    Write("content/rooms/acts.txt", "act rest sit sitdown\n  face 3\nact sit stand read\n  walk slowly bxo\n  tip cpu at 1\n  sound se_room/pgae");
    Write("content/UI/A.blueprint.json", "{\"Label\":\n{\"TextKey\": \"common_popup_titel\"}}");
    Write("frame/A.cpp", "\nShow(\"common_popup_titel\");\nShow(TextOf(\"titel_popup\"));\nUse(\"panel_one_01_bnt\");\n"
                       "KeyPopup::Show(isNew ? \"new_01\" : \"\", \"old_01\", {KeyPopup::Red(No, \"no_01\")}, \"other_01\");\n"
                       "Show(TextOf(\"count_title\", Max(1, 2)), TextOf(\"count_title\", 1, 2));");
    std::string after = Faults();
    for (const char* fault : {"content/UI/A.blueprint.json:2: there is no text \"common_popup_titel\"\n", "content/Bundles/sale.engine3d/sale_1.svg:2: Ann isn't in the picture\n",
                              "content/localdata/md/downloads.txt:2: there is no bundle \"song3_y.cue\"\n",
                              "content/rooms/acts.txt:1: there is no bundle \"chr_anim_zoq_sitchr_sitdown_ver01\"\n",
                              "content/rooms/acts.txt:3: there is no bundle \"chr_anim_zoq_standd_read_ver01\"\n",
                              "content/rooms/acts.txt:4: there is no thing \"bxo\"\n", "content/rooms/acts.txt:5: there is no thing \"cpu\"\n",
                              "content/rooms/acts.txt:6: there is no bundle \"se_room.cue\"\n", "content/rooms/acts.txt:6: there is no cue \"pgae\"\n",
                              "content/server/presents.json:1: there is no item \"6\", like \"5\" in content/server/items.json:1\n", "content/server/presents.json:2: there is no card \"33\", like \"32\" in content/server/idols.json:1\n",
                              "content/server/songs.json:2: there is no bundle \"song3_x_bgm.cue\"\n",
                              "content/server/stories.json:2: there is no story \"special_001_tea_02\", like \"special_001_tea_01\" in content/stories/special_001_tea_01.story\n",
                              "content/server/topics.json:2: there is no text \"ld_topics_title_2\", like \"ld_topics_title_1\" in content/texts/BI/a.txt:8\n",
                              "content/sound/speech.txt:2: there is no text \"hello_001\"\n",
                              "made/texts/md/made.txt:1: there is no sign \"satr\", like \"star\" in content/UI/PictgraphText/Pictgraphs.json:1\n",
                              "frame/A.cpp:2: there is no text \"common_popup_titel\"\n", "frame/A.cpp:3: there is no text \"titel_popup\"\n",
                              "frame/A.cpp:4: there is no text \"panel_one_01_bnt\"\n", "frame/A.cpp:5: there is no text \"new_01\"\n",
                              "frame/A.cpp:5: there is no text \"old_01\"\n", "frame/A.cpp:5: there is no text \"no_01\"\n",
                              "frame/A.cpp:6: the text \"count_title\" takes 2 values\n"}) {
        const size_t at = after.find(fault);
        EXPECT_NE(at, after.npos) << fault << after;
        if (at != after.npos) after.erase(at, std::string_view(fault).size());
    }
    EXPECT_EQ(after, before);

    Write("content/server/songs.json", "{\"song_list\": [\n{\"kind\": 3}\n{\"kind\": 4}]}");
    try {
        Faults();
        ADD_FAILURE() << "a comma is missing";
    } catch (const std::exception& error) {
        EXPECT_EQ(std::string(error.what()), folder + "/content/server/songs.json:3: Missing a comma or ']' after an array element.");
    }
}

// Whoever adds something begins with its entry, and reads what it needs besides, where, and like what.
TEST_F(NamesTest, TellsWhatANewThingLacks) {
    std::string idols, items, chapters, mails, texts, pictures, lines = "line hello\n";
    for (int i = 1; i <= 10; ++i) {
        const bool isNew = i == 10;
        idols += Format("{0}{\"mst_idol_id\": {1}, \"resource_id\": \"{1:D3}ann\", \"cards\": [\"N\"{2}]{3}}", i == 1 ? "" : ",\n", i, isNew ? "" : ", \"R\", \"SR\"", i == 7 ? "" : ", \"area\": 1");
        if (!isNew) texts += Format("ld_idol_liking_{0} = Tea\nld_card_name_{0}1 = Dawn\nld_card_name_{0}2 = Noon\nld_card_gown_{0}2 = Silk\nlive_{0:D3}ann_sr = Ah\n", i);
        mails += Format("{0}{\"mst_mail_id\": {1}{2}}", i == 1 ? "" : ",\n", i, i == 3 ? "" : i == 5 ? ", \"mst_character_id\": 1" : ", \"mst_idol_id\": 1");
        if (i < 6) texts += Format("ld_idol_secret_{0} = None\n", i);
        if (!isNew) pictures += Format("card {0:D3}ann N set=hall\n", i);
        if (!isNew) lines += Format("  {0:D3}ann Hello\n", i);
        if (i < 7) items += Format("{0}{\"mst_item_id\": {1}}", i == 1 ? "" : ", ", i < 5 ? i : i + 65);
        if (i > 5) continue;
        for (const char* chapter : {"Live", "Blog"})
            if (chapter[0] == 'L' || i < 5) chapters += Format("{0}{\"mst_main_story_id\": {1}, \"chapter\": \"{2}\"}", chapters.empty() ? "" : ", ", i, chapter);
        if (i < 5) Write(Format("content/Bundles/item_{0:D4}.engine3d/item_{0:D4}.svg", i), "<svg/>");
        if (i < 5) Write(Format("content/stories/main_intro_{0:D3}.story", i), "");
        Write(Format("content/Bundles/main_{0:D3}.engine3d/{1}_{0:D3}.svg", i, i == 5 ? "after" : "before"), "<svg/>");
    }
    Write("content/server/idols.json", "{\"idol_list\": [" + idols + "]}");
    Write("content/server/items.json", "{\"item_list\": [" + items + "]}");
    Write("content/server/stories.json", "{\"main_story_list\": [" + chapters + "]}");
    Write("content/server/events.json", R"({"event_master_list": [
{"event": {"mst_event_id": 1, "event_type": "Fair"}, "turn": 0, "mst_card_id": 11, "coin": 2},
{"event": {"mst_event_id": 2, "event_type": "Tour"}, "turn": 1, "places": [{"mst_event_place_id": 1}, {"mst_event_place_id": 2}, {"mst_event_place_id": 3}]},
{"event": {"mst_event_id": 3, "event_type": "Show"}, "mst_card_id": 12},
{"event": {"mst_event_id": 4, "event_type": "Tour"}, "turn": 3},
{"event": {"mst_event_id": 5, "event_type": "Song"}, "turn": 4}]})");
    Write("content/server/home.json", R"({"balloon_list": [{"idol_list": [{"act": "event_0002"}, {"act": "sit"}]}, {"idol_list": [{"act": "event_0004"}, {"act": "sit"}]}]})");
    Write("content/Bundles/event_0001.engine3d/coin.svg", "<svg/>");
    Write("content/Bundles/event_0002.engine3d/map.svg", "<svg/>");
    Write("content/server/mails.json", "{\"mail_list\": [" + mails + "]}");
    Write("content/texts/md/a.txt", texts);
    Write("content/rooms/lines.txt", lines);
    Write("content/figures/cards/cards.txt", pictures);
    Write("content/Bundles/souls.engine3d/souls.json", "{\"means\": [\"who\", \"size\"], \"rows\": [{\"values\": [\"001ann\", \"2\"]},\n{\"values\": [\"002ann\"]}]}");
    EXPECT_EQ(Lacks(), R"(Bundles/event_0004.engine3d/map.svg: make this file, like Bundles/event_0002.engine3d/map.svg
Bundles/item_0070.engine3d/item_0070.svg: make this file, like Bundles/item_0004.engine3d/item_0004.svg
Bundles/item_0071.engine3d/item_0071.svg: make this file, like Bundles/item_0004.engine3d/item_0004.svg
Bundles/main_005.engine3d/before_005.svg: make this file, like Bundles/main_004.engine3d/before_004.svg
Bundles/souls.engine3d/souls.json:2: the row needs 2 values
figures/cards/cards.txt:9: write card 010ann N, like card 009ann N
rooms/lines.txt:10: write 010ann, like 009ann
server/events.json:4: write "turn", as in line 6
server/events.json:5: write "places", as in line 3
server/idols.json:7: write "area", as in line 6
server/mails.json:3: write what this is about, as in line 10
server/stories.json:1: write "mst_main_story_id": 5, "chapter": "Blog", like "mst_main_story_id": 4, "chapter": "Blog"
stories/main_intro_005.story: make this file, like stories/main_intro_004.story
texts/md/a.txt:46: write ld_idol_liking_10, like ld_idol_liking_9
texts/md/a.txt:47: write ld_card_name_101, like ld_card_name_91
)");
}

// Nobody has to write what isn't so.
TEST_F(NamesTest, LetsThingsDifferForGoodReason) {
    std::string idols, rooms, draws, pictures, texts;
    for (int i = 1; i <= 10; ++i) {
        const bool isLast = i == 10;
        idols += Format("{0}{\"mst_idol_id\": {1}, \"resource_id\": \"{1:D3}ann\", \"cards\": [\"N\"{2}]}", i == 1 ? "" : ", ", i, isLast ? "" : ", \"R\"");
        if (!isLast) pictures += Format("card {0:D3}ann R set=hall\n", i);
        if (!isLast) texts += Format("mail_{0:D3}ann_0001_reply1 = Yes\n", i);
        if (i > 6) continue;
        draws += Format("{0}{\"mst_gasha_id\": {1}, \"display_category\": {1}}", i == 1 ? "" : ", ", i);
        if (i < 6) texts += Format("gasha_notice_{0:D2} = In this month\n", i);
        rooms += Format("{0}{\"mst_room_id\": {1}}", i == 1 ? "" : ", ", i);
    }
    Write("content/server/idols.json", "{\"idol_list\": [" + idols + "]}");
    Write("content/server/gasha.json", "{\"gasha_list\": [" + draws + "]}");
    Write("content/figures/cards/cards.txt", pictures);
    Write("content/texts/md/a.txt", texts);
    Write("content/server/home.json", "{\"room_list\": [" + rooms + R"(], "caller_list": [{"mst_room_id": 1}, {"mst_room_id": 1}, {"mst_room_id": 2}, {"mst_room_id": 3}, {"mst_room_id": 4}, {"mst_room_id": 5}]})");
    Write("content/server/events.json", R"({"event_master_list": [{"event": {"mst_event_id": 1, "event_type": "Fair"}}, {"event": {"mst_event_id": 2, "event_type": "Tour"}},
{"event": {"mst_event_id": 3, "event_type": "Show"}}, {"event": {"mst_event_id": 4, "event_type": "Song"}}],
"prize_list": [{"id": 1, "stock": 1}, {"id": 2, "stock": 1}, {"id": 3, "stock": 1}, {"id": 4, "is_endless": true}],
"past_list": [{"event_type": "Fair", "coin": 1}, {"event_type": "Fair", "coin": 2}, {"event_type": "Tour", "coin": 3}, {"event_type": "Show"}],
"story_list": [{"chapter": "Live", "is_open": true}, {"chapter": "Live"},
{"chapter": "Live"}]})");
    Write("content/server/practised/collection.json", R"({"card_list": [{"mst_card_id": 11}, {"mst_card_id": 21, "level": 9}, {"mst_card_id": 31, "level": 4}]})");
    for (int i = 1; i <= 3; ++i) Write(Format("content/stories/event_{0:D4}_story_03.story", i), "");
    EXPECT_EQ(Lacks(), "");
}

TEST_F(NamesTest, AsksForAnIdolsCode) {
    Write("content/texts/md/a.txt", "name_001ann = Ann\nname_002bea = Bea\nname_003cat = Cat");
    Write("content/server/idols.json", R"({"idol_list": [{"mst_idol_id": 1, "resource_id": "001ann"}, {"mst_idol_id": 2, "resource_id": "002bea"}, {"mst_idol_id": 3, "resource_id": "003cat", "cards": ["N"]},
{"mst_idol_id": 4, "cards": ["N"]}]})");
    EXPECT_EQ(Lacks(), "server/idols.json:2: write \"resource_id\", as in line 1\n");
}
