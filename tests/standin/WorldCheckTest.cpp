/*
 * Writes a tiny world into a temporary folder, lets StandIn::WorldCheck read it and compares the
 * faults it reports. A lambda builds the world afresh for each text, with that text as
 * server/a.json, and returns the faults as one string. First a world full of borderline but valid
 * entries must give no fault at all. Then each slip from a table is tried alone, and the answer
 * must name the file and line and contain the expected advice.
 */
#include "standin/check/WorldCheck.h"

#include <gtest/gtest.h>

#include "engine/data/Files.h"

// The server itself would ignore most of these mistakes.
TEST(WorldCheck, RefusesSlipsWithTheirPlace) {
    // Every call of the lambda below uses this same folder, so calls have to run one after
    // another.
    const std::string folder = Files::Join(Files::TemporaryFolder(), "worldcheck");
    // Takes the whole content of server/a.json and returns one fault per line, or an empty string
    // for a good world. The files around it are the same each time, and several slips depend on
    // what they hold.
    const auto faults = [&](const std::string& text) {
        // Starts from nothing, so that a file from the previous text can't hide or cause a fault.
        Files::Delete(folder);
        // The parent folders, such as server and texts, come into being along with these.
        for (const char* part : {"server/practised", "texts/mb", "stories", "Views"}) Files::CreateFolder(Files::Join(folder, part));
        // The key is made of the idol's resource_id and the mail_label: 001mir and 0001. There is
        // a title and a text but no reply, so a mail with "reply_count": 1 is told to add
        // mail_001mir_0001_reply1.
        Files::Replace(Files::Join(folder, "texts/mb/mails.txt"), "mail_001mir_0001_title = Hello\nmail_001mir_0001_text = You");
        // Mirea is the first in the scene. The slip that lists idol 2 before idol 1 for this story
        // relies on that, and is told to put her first.
        Files::Replace(Files::Join(folder, "stories/main_blst_001.story"), "title Hello\nscene studio Mirea\n");
        // Gives the jump "Gasha,Platinum" a screen to lead to. The misspelt "Gahsa" has no such
        // file.
        Files::Replace(Files::Join(folder, "Views/Gasha.blueprint.json"), "{}");
        Files::Replace(Files::Join(folder, "server/a.json"), text);
        // Defines two empty lists ahead of a.json. The slips that define thanks_list or
        // achievement_list once more are therefore duplicates, and the fault is expected in
        // a.json, not here.
        Files::Replace(Files::Join(folder, "server/0.json"), R"({"thanks_list": [], "missions": {"achievement_list": []}})");
        Files::Replace(Files::Join(folder, "server/practised/a.json"), R"({"thanks_list": []})");  // may define lists again, as it is loaded last
        std::string all;
        // Each fault begins with the path of its file. Cutting off the folder and the separator
        // after it leaves "server/a.json:2: " and the message, which is the same on every machine.
        for (const std::string& fault : StandIn::WorldCheck(folder).Faults()) all += fault.substr(folder.size() + 1) + "\n";
        return all;
    };
    // Valid entries that sit close to a slip: a course that costs 0, a mail with a negative value,
    // a measure joined from two with "+", and dates written relative to today or season as well as
    // in full. The two gashas share display_category 2 but don't overlap, as the first ends at
    // season+7d-1s and the second begins at season+7d. A check that becomes too strict shows up
    // here as a non-empty string.
    EXPECT_EQ(
        faults(
            R"({"idol_list": [{"mst_idol_id": 1, "resource_id": "001mir", "idol_type": "Angel"}], "song_list": [{"mst_song_id": 1, "course_list": [{"cost": 0}, {}, {}, {}, {}, {}]}],
        "banner_list": [{"jump": "Gasha,Platinum", "open_date": "today-1d", "close_date": "season+28d"}, {"open_date": "season-400d", "close_date": "season-395d"}, {"open_date": "2030-01-01T15:00:00Z", "close_date": "today+30d"}], "mail_list": [{"mst_mail_id": 1, "mst_idol_id": 1, "mail_label": "0001", "value": -3}],
        "gasha_list": [{"display_category": 2, "begin_date": "season", "end_date": "season+7d-1s"}, {"display_category": 2, "begin_date": "season+7d", "end_date": "season+14d"}],
        "missions": {"class_list": [{"mst_mission_class_id": 1, "measure": "full/1+JobService.FinishJob"}], "idol_mission_list": [{"mst_mission_class_id": 1}]}})"),
        "");
    const std::pair<const char*, const char*> slips[] = {
        {R"("song_list": [{"sortid": 1}])", "a SongStatus has no \"sortid\""},
        {R"("banner_list": [{"open_date": "saeson"}])", "there is no time \"saeson\""},
        {R"("banner_list": [{"jump": "Gahsa,Platinum"}])", "there is no screen \"Gahsa\""},
        {R"("banner_list": [{"jump": "Gasha,Special"}])", "write \"Gasha,\" and a tab of the shop: Platinum, Medal, Type, Ticket, Ex"},
        {R"("item_list": [{"item_type": "Recover"}])", "add how much it gives"},
        {R"("idol_list": [{"idol_type": "Angle"}])", "there is no IdolType \"Angle\"; there are Princess, Fairy, Angel"},
        {R"("idol_list": [{"mst_idol_id": 55, "resource_id": "nova"}])", "her \"resource_id\" must be 055 and three small letters"},
        {R"("idol_list": [{"mst_idol_id": 55, "resource_id": "055nov"}])", "add \"055nov\" to sound/IdolCodes.h"},
        {R"("idol_list": [{"idol_type": 9}])", "there is no IdolType \"9\""},
        {R"("gasha_list": [{"ssr_rate": 2000}])", "ssr_rate is above 1000"},
        {R"("song_list": [{"course_list": [{"cost": -10}]}])", "cost is below 0"},
        {R"("song_list": [{"mst_song_id": "1"}])", "mst_song_id takes a number"},
        {R"("song_list": [{"mst_song_id": 1500.7}])", "mst_song_id takes a whole number"},
        {R"("song_list": [{"mst_song_id": 99999999999}])", "mst_song_id is too large"},
        {R"("item_list": [{"mst_item_id": 5}, {"mst_item_id": 5}, {"mst_item_id": 7}])", "mst_item_id 5 is already defined; 8 is free"},
        {R"("costume_list": [{"first_id": 300}, {"first_id": 300}])", "first_id 300 is already defined; 400 is free"},
        {R"("event_master_list": [{"event": {"mst_event_id": 5}}, {"event": {"mst_event_id": 5}}])", "mst_event_id 5 is already defined"},
        {R"("missions": {"schedule_list": [{"mission_list": [{"mst_mission_id": 5}]}, {"mission_list": [{"mst_mission_id": 5}]}]})",
         "mst_mission_id 5 is already defined"},
        {R"("idol_list": [{"name": "Mirea", "name": "Tovane"}])", "name is already defined"},
        {R"("thanks_list": [])", "thanks_list is already defined"},
        {R"("missions": {"achievement_list": []})", "achievement_list is already defined"},
        {R"("gasha_list": [{"begin_date": "week+7d", "end_date": "week"}])", "it ends before it begins"},
        {R"("gasha_list": [{"name": "A", "display_category": 2, "begin_date": "season", "end_date": "season+7d"}, {"display_category": 2, "begin_date": "week", "end_date": "week+2d"}])",
         "\"A\" has the \"display_category\" 2 at the same time; free is 1, 3, "},
        {R"("gasha_list": [{"display_category": 2, "begin_date": "season", "end_date": "season+7d"}, {"display_category": 2, "begin_date": "2030-01-01T15:00:00Z"}])",
         "at the same time"},
        {R"("gasha_list": [{"display_category": 2, "currency_type_list": ["Jewel"], "draw1_jewel_value": 250}])",
         "add \"draw10_jewel_value\", its price"},
        {R"("gasha_list": [{"display_category": 13}])", "its \"display_category\" is its place in the shop"},
        {R"("event_master_list": [{"name": "Fair", "turn": 1}, {"turn": 1}])", "use a \"turn\" that no other event has: 0, 2, 3"},
        {R"("event_master_list": [{}, {"turn": 1}, {"turn": 2}, {"turn": 3}, {"turn": 4}])",
         "there are 4 events, each with a \"turn\" of its own: remove one of them"},
        {R"("main_story_list": [{"mst_main_story_id": 1, "chapter": "Live"}])",
         "add an entry with \"mst_main_story_id\": 1, \"chapter\": \"Prologue\", too"},
        {R"("job_list": [{"mst_job_id": 1, "vitality_cost": 0}])", "it can't be 0"},
        {R"("game_setting": {"master_lesson_config_list": [{"required_item_list": [{"amount": 0}]}]})", "it can't be 0"},
        {R"("start": {"self": {"auto_recover_interval": 0}})", "it can't be 0"},
        {R"("event_master_list": [{"schedule_list": [{"resource_id": "board_7"}]}])", "remove \"resource_id\": the server sets it itself"},
        {R"("event_master_list": [{"event": {"mst_event_id": 5}}], "event_story_list": [{"mst_event_id": 5, "end_date": "season"}])",
         "remove \"end_date\": the server sets it itself"},
        {R"("sales_song_list": [{"resource_id": "harbour"}])", "remove \"resource_id\": the server sets it itself"},
        {R"("event_master_list": [{"mission_list": [{"mst_mission_id": 5}]}], "missions": {"schedule_list": [{"mission_list": [{"mst_mission_id": 5}]}]})",
         "mst_mission_id 5 is already defined"},
        {R"("missions": {"panel_sheet_list": [{"mission_list": []}]})", "the game needs exactly three panels"},
        {R"("missions": {"panel_sheet_list": [{"mission_list": []}]})", "a panel needs nine missions"},
        {R"("song_list": [{"course_list": [{"course_id": 1}]}])", "a song needs six courses"},
        {R"("song_list": [{"course_list": [{"course_id": 7}, {}, {}, {}, {}, {}]}])", "a song needs six courses"},
        {R"("song_list": [{"mst_song_id": 1, "song_type": "Event"}], "event_master_list": [{"mst_song_id": 0}])", "no event has this song"},
        {R"("login_bonus_list": [{"login_bonus_item_list": [{}, {}, {}, {}, {}, {}, {}, {}]}])", "a login bonus has at most seven days"},
        {R"("game_setting": {})", "add \""},
        {R"("missions": {"class_list": [{"measure": "sogns"}]})", "there is no measure \"sogns\""},
        {R"("missions": {"class_list": [{"measure": "full/11"}]})", "there is no measure \"full/11\""},
        {R"("missions": {"class_list": [{"measure": "LumethService.GetLumeth"}]})", "there is no measure \"LumethService.GetLumeth\""},
        {R"("missions": {"class_list": [{"measure": "affection/999"}]})", "there is no mst_idol_id 999"},
        {R"("missions": {"idol_mission_list": [{"mst_mission_class_id": 7}]})", "there is no mst_mission_class_id 7"},
        {R"("missions": {"class_list": [{"mst_mission_class_id": 104, "measure": "affection/4"}], "idol_mission_list": [{"mst_idol_mission_id": 5, "mst_mission_class_id": 104}]})",
         "of \"affection/5\""},
        {R"("missions": {"idol_mission_list": [{"premise_mst_mission_id_list": [8]}]})", "there is no mst_mission_id 8"},
        {R"("job_list": [{"mst_job_id": 1}], "job_story_list": [{"mst_job_id": 1}, {"mst_job_id": 2}])",
         "there is no mst_job_id 2: remove this, or add one, like that of "},
        {R"("idol_list": [{"mst_idol_id": 1, "resource_id": "001mir"}], "memorial_list": [{"mst_idol_id": 1, "scenario_id": "memory_002tov_1"}])",
         "the name of a story of mst_idol_id 1 must contain 001mir"},
        {R"("idol_list": [{"mst_idol_id": 1, "name": "Mirea"}, {"mst_idol_id": 2, "name": "Tovane"}], "main_story_list": [{"mst_main_story_id": 1, "chapter": "Blog", "mst_idol_id_list": [2, 1]}])",
         "main_blst_001 begins with Mirea: put her first"},
        {R"("main_story_list": [{"mst_main_story_id": 1, "chapter": "Prologue", "mst_idol_id_list": [1, 2, 3, 4]}])",
         "add five idols to its \"mst_idol_id_list\""},
        {R"("main_story_list": [{"mst_main_story_id": 2, "chapter": "Prologue"}])", "add a \"release_song_id\""},
        {R"("mail_list": [{"mst_mail_id": 1, "unlock": "Reply", "value": 2}])", "there is no mst_mail_id 2"},
        {R"("mail_list": [{"mst_mail_id": 1, "clock": "7"}])", "write the time of day like \"07:30\""},
        {R"("idol_list": [{"mst_idol_id": 1, "name": "Mirea", "idol_type": "Princess"}], "job_list": [{"mst_job_id": 1, "idol_type": "Fairy"}], "job_story_list": [{"mst_job_id": 1, "mst_idol_id": 1}])",
         "Mirea has the type Princess, but the job is for Fairy"},
        {R"("lounge_list": [{"create_date": "today-5d", "member_list": [{"user_id": "other-01", "date": "today-6d"}]}])",
         "other-01 came before the lounge was founded"},
        {R"("user_list": [{"user_id": "other-01", "lp": 84}])", "remove \"lp\": the server sets it itself"},
        {R"("user_list": [{"mst_achievement_id": 12}], "missions": {"class_list": [{"mst_mission_class_id": 1, "measure": "fans"}], "schedule_list": [{"mission_list": [{"mst_mission_class_id": 1, "goal": 9, "mission_reward_list": [{"mst_achievement_id": 12}]}]}]})",
         "with level 0 she has 0 fans, but her title needs 9"},
        {R"("idol_list": [{"mst_idol_id": 1, "resource_id": "001mir"}], "mail_list": [{"mst_idol_id": 1, "mail_label": "0001", "reply_count": 1}])",
         "add mail_001mir_0001_reply1 to texts/mb/mails.txt"},
        {R"("user_list": [{"user_id": "other-01"}])", "her \"favorite_card\" names card 0, which doesn't exist"},
        {R"("greeting_list": ["a" "b"])", "Missing a comma"}};
    // Every slip gets a world of its own, so one can't mask another. The expectations don't stop
    // the loop, and each prints its text and the faults found, so a single run shows all the slips
    // that fail.
    for (const auto& [text, fault] : slips) {
        const std::string found = faults(std::string("{\n") + text + "}");
        // Only the first fault has its place checked. An empty result fails here too, so a slip
        // that goes unnoticed is caught.
        EXPECT_TRUE(found.starts_with("server/a.json:2: ")) << text << "\n" << found;
        // Searches all the faults, since a slip may cause others besides the one meant, for
        // instance when an entry is left incomplete to keep it short. Only a part of the message
        // is compared, so the wording around it may change freely.
        EXPECT_NE(found.find(fault), found.npos) << text << "\n" << found;
    }
}
