#include "tools/names/Names.h"

#include <gtest/gtest.h>

#include "engine/core/Format.h"
#include "engine/data/Files.h"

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
        for (const std::string& fault : names.Faults()) all += fault.substr(folder.size() + 1) + "\n";
        return all;
    }
};

TEST_F(NamesTest, RefusesEachKindOfWrongNameWithItsPlace) {
    Write("content/texts/BI/a.txt", "common_popup_title = Hello\ncount_title = {1} of {0:00}\npanel_one_01_btn = Go\nld_item_name_5 = Key\nld_item_desc_5 = Opens doors\nld_idol_fullname_3 = Ann\nld_special_name_1 = Tea");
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
    EXPECT_EQ(names.Unmet("text"), (std::set<std::string>{"count_title", "ld_idol_fullname_3", "ld_item_desc_5", "ld_special_name_1", "panel_one_01_btn"}));

    Write("content/server/presents.json", "{\"list\": [{\"mst_item_id\": 6}, {\"mst_card_id\": 32},\n{\"mst_card_id\": 33}]}");
    Write("content/server/songs.json", "{\"song_list\": [{\"resource_id\": \"x\",\n\"kind\": 3}]}");
    Write("content/stories/special_001_tea_01.story", "");
    Write("made/texts/md/made.txt", "common_popup_made = By a tool\\nwith a \\satr\\");
    Write("content/server/stories.json", "{\"special_story_list\": [{\"cue_name\": \"tea\", \"mst_special_id\": 1, \"number\": 1},\n{\"cue_name\": \"tea\", \"mst_special_id\": 1, \"number\": 2}]}");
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
                              "content/server/presents.json:1: there is no item \"6\"\n", "content/server/presents.json:2: there is no card \"33\"\n",
                              "content/server/songs.json:2: there is no bundle \"song3_x_bgm.cue\"\n",
                              "content/server/stories.json:2: there is no story \"special_001_tea_02\"\n",
                              "made/texts/md/made.txt:1: there is no sign \"satr\"\n",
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

// Whoever adds an idol, a chapter or a row learns what the others of its kind have.
TEST_F(NamesTest, RefusesWhatLacksWhatAllOthersHave) {
    std::string idols, texts;
    for (int i = 1; i <= 10; ++i) {
        idols += Format("{0}{\"mst_idol_id\": {1}, \"resource_id\": \"{1:D3}ann\"{2}}", i == 1 ? "" : ",\n", i, i == 7 ? "" : ", \"area\": 1");
        if (i != 4) texts += Format("ld_idol_liking_{0} = Tea\n", i);
        if (i < 8) texts += Format("ld_idol_secret_{0} = None\n", i);
    }
    Write("content/server/idols.json", "{\"idol_list\": [" + idols + "]}");
    Write("content/texts/md/a.txt", texts);
    for (const char* file : {"main_001.engine3d/before_001.svg", "main_002.engine3d/before_002.svg", "main_003.engine3d/after_003.svg"}) Write(Files::Join("content/Bundles", file), "<svg/>");
    Write("content/UI/Stars.json", "{\"cell\": [8, 8]}");
    const std::string faults = Faults();
    for (const char* fault : {"content: there is no text \"ld_idol_liking_*\" for idol_4, as for all others\n", "content/server/idols.json:7: here is no \"area\", as in all others\n",
                              "content/Bundles/main_003.engine3d: here is no \"before_*.svg\", as in the others of its kind\n", "content/UI/Stars.json: there is no picture \"Stars.svg\" beside it\n"})
        EXPECT_NE(faults.find(fault), faults.npos) << fault << faults;
    EXPECT_EQ(faults.find("secret"), faults.npos);
}
