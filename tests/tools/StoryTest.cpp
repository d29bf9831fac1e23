/*
 * Turns short story texts into scenarios and looks for the rows that the game would play. A Story
 * parses its text in the constructor and either throws an error that names the line or fills two
 * tables: Scenario with the order of cuts, choices and jumps, and CutRecord with what happens
 * within each cut. Rows() makes text of these tables, so that most tests can search for whole
 * rows. Cuts are numbered from 1 in the order of the story, after a cut "open" that prepares the
 * stage, and a change of scene takes a cut of its own.
 */
#include "tests/support/Failures.h"
#include "tools/stories/Lists.h"
#include "tools/stories/Story.h"

#include <gtest/gtest.h>

#include "engine/core/Strings.h"

using namespace tools::stories;

static const Idols idols = {{"Mirea", "001mir"}, {"Tovane", "002tov"}};

// Writes one line for each row: the command and its arguments up to number last. Empty arguments
// are skipped without leaving a gap, so a value's place in the text isn't always its argument
// number. A smaller last cuts off the end of long rows, which is why the same command can look
// shorter in another test.
static std::string Rows(const std::vector<Ovra::Sequences>& rows, int last) {
    std::string text;
    for (const Ovra::Sequences& row : rows) {
        text += row.command;
        for (int i = 1; i <= last; ++i)
            if (!row.Text(i).empty()) text += " " + row.Text(i);
        text += "\n";
    }
    return text;
}

TEST(Stories, BecomeScenarios) {
    const Story story("main_intro_001", R"(title Rain
others Old Lady

music commu_day
Mirea: Hello, {P}!   # not a remark
  face curious
  Tovane pose p05 @30-90
Old Lady: Good day.
choose shuffled
  Yes. -> a 10 right
  No. -> b
  Hm? -> b 5 wrong
label a
jump b
label b
)",
                      idols);
    // The answers keep their written order: they jump to *a, *b and *b and bring 10, 0 and 5
    // points. The second answer names no points, which counts as 0.
    EXPECT_EQ(
        Rows(story.scenario.datas.Scenario, 15),
        "play_cut open\nplay_bgm_sonex bgm_commu commu_day\nplay_cut 1\nplay_cut 2\n"
        "select3 main_intro_001_choice1_1 main_intro_001_choice1_2 main_intro_001_choice1_3 *a *b *b 100 1,10 5,0 0,5 0\n*a\njump *b\n*b\nend\n");
    // An action without a name belongs to the speaker, so the face is Mirea's, while the pose goes
    // to Tovane, who is named. "@30-90" becomes the frames 30 and 90; an action without a time
    // gets 0 and 1. Old Lady has no id in the story, so one is made from her name: old_lady.
    EXPECT_EQ(Rows(story.scenario.datas.CutRecord, 6),
              "create_cut open 60 l\ncreate_cut 1 60 n\nactor_text 1 0 60 001mir 001mir main_intro_001_2\nactor_facial 1 0 1 001mir 3\n"
              "actor_pose 1 30 90 002tov p05 0\ncreate_cut 2 60 n\nactor_text 2 0 60 old_lady main_intro_001_3\n");
    // A "#" behind spoken words is part of the line and must not be cut off.
    EXPECT_EQ(story.lines[2].second, "Hello, {$P$}!   # not a remark");
    EXPECT_EQ(story.titles[0], std::pair(std::string("main_intro_001_title"), std::string("Rain")));
}

TEST(Stories, AreListedWithTheirPlaces) {
    Lists lists(idols);
    const auto add = [&](const char* name, bool isForDevelopers = false) {
        lists.Add(Story(name, "title Rain\nTovane: Ah.\nMirea: Oh.\n- Drip.", idols), std::string(name) + ".story", isForDevelopers);
    };
    // The story for developers is added first on purpose, since Sort() must move it to the end.
    add("adv_light", true);
    for (const char* name : {"job_text_001mir_2", "main_after_001", "main_intro_001", "main_intro_002", "memory_002tov_12"}) add(name);
    lists.Sort();
    std::string all;
    for (const auto& script : lists.scripts.List) all += script.id + " " + script.script_id + " " + script.voice_from + "\n";
    // The main stories follow their numbers, and within a number the intro comes before the after
    // part. Sorting by name would put main_after_001 first. The memory isn't among the scripts, as
    // it has a list of its own.
    EXPECT_EQ(all,
              "1 main_intro_001 main_intro_001\n2 main_after_001 main_after_001\n3 main_intro_002 main_intro_002\n"
              "4 job_text_001mir_2 job_text_001mir\n5 adv_light \n");
    // The line without a speaker counts too, which makes three. Mirea is named first although
    // Tovane speaks first.
    EXPECT_EQ(lists.scripts.List[0].comment + ", " + lists.scripts.List[0].spec, "Rain, 3 lines: Mirea, Tovane");
    ASSERT_EQ(lists.memories.List.size(), 1u);
    EXPECT_EQ(lists.memories.List[0].idle6id + " " + lists.memories.List[0].script_num, "002tov 12");

    // The row for dusk stands before the plain one. A search that only compared the beginning of
    // the key would find "dusk" instead of "day".
    const char* localData = "light_bg2d_park_dusk = dusk\nlight_bg2d_park = day\namb_cue_bg2d_park = sea\n";
    lists.AddPlace("park", "<!-- A bench. -->\n<svg/>", localData);
    lists.AddPlace("shared", "<!-- What all may use. -->\n<svg/>", localData);
    // "shared" must not become a place. The data above has no rows for it.
    ASSERT_EQ(lists.places.List.size(), 1u);
    const auto& park = lists.places.List[0];
    EXPECT_EQ(park.id + ": " + park.name + " " + park.chara_light + " " + park.ambient_cuename, "bg2d_park: A bench. day sea");
}

TEST(Stories, TellWhoStandsWhere) {
    // The two positions lie on either side of the middle, at 0.3 and -0.3, so the idols have a
    // direction in which to look at each other.
    const Staging staging(JsonValue::Parse(R"({"List": [{"id": "duo_1", "position_x": 0.3}, {"id": "duo_2", "position_x": -0.3}]})"), {});
    const Story story("x", R"(scene park Mirea Tovane
Mirea: Look!
  pose greet
scene roof Tovane
- Alone.
)",
                      idols, staging);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 5);
    // Both idols are loaded in the cut "open", before anything is seen. The change of scene takes
    // cut 2, where the screen goes black, so "Alone." is cut 3. There the new background appears
    // and Mirea, who isn't named in the second scene, is switched off.
    for (const char* row :
         {"actor_load_character open 0 1 001mir 1\n", "actor_load_character open 0 1 002tov 1\n", "actor_2d_bg open 0 1 bg2d_park\n",
          "actor_visible_character open 0 1 002tov on\n", "actor_eye_direction 1 0 10 002tov 45\n", "actor_pose 1 0 1 001mir p04\n",
          "actor_fade_screen 2 14 58 black_fadeout_in_ui\n", "actor_2d_bg 3 0 1 bg2d_roof\n", "actor_visible_character 3 0 1 001mir off\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
    // Only the idol's line needs a voice. The narration "Alone." brings none.
    ASSERT_EQ(story.voices.size(), 1u);
    EXPECT_EQ(story.voices[0].idol + story.voices[0].text, "001mirLook!");
}

TEST(Stories, ATallIdolsEyesAreWhereTheOthersAre) {
    // The names under "means" tell what each position in "values" holds, so 0.5 is her BodySize
    // and 1.1 her BodyScale. As she is scaled up, the correction is negative.
    const Staging staging(
        {}, JsonValue::Parse(R"({"means": ["CharacterId", "BodySize", "BodyScale"], "characters": [{"values": ["002tov", "0.5", "1.1"]}]})"));
    EXPECT_EQ(JsonValue::Parse(staging.Heights())["List"].Write(), R"([{"idle6id":"002tov","height":1.716,"correction_value":-0.142}])");
}

TEST(Stories, EyesThatLookAsideComeBack) {
    const Story story("x", "scene park Mirea\n- A bird!\n  Mirea look 40 60\n- It's gone.\nMirea: Ah.", idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    std::vector<std::string> eyes;
    // The prefix "actor_eye_direction " has 20 characters, so only the arguments are kept.
    for (const std::string& row : Strings::Split(rows, "\n"))
        if (row.starts_with("actor_eye_direction")) eyes.push_back(row.substr(20));
    // The second angle changes its sign on the way into the row: 60 becomes -60. The story says
    // nothing about her eyes in the next cut, so the row with 0 0 must come by itself, and only
    // once.
    EXPECT_EQ(eyes, (std::vector<std::string>{"1 0 10 001mir 40 -60", "2 0 10 001mir 0 0"}));
}

TEST(Stories, AfterAChoiceAllAreAsTheyWere) {
    // Looks for the row in the last cut only, the one below the label. A label can be reached by a
    // jump that skipped the actions above it, so the state has to be set again there.
    const auto hasAfter = [](const std::string& actions, const char* row) {
        const Story story("x", "scene park Mirea\n- Well.\nMirea: Ah.\n" + actions + "label on\n- And?", idols);
        const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
        return rows.substr(rows.rfind("create_cut")).find(row) != rows.npos;
    };
    EXPECT_FALSE(hasAfter("  sit relax\n", "actor_character_set_position_preset"));
    // She sat down and got up again, so her position has to be restored at the label. In the check
    // before, she only sits down, and no such row may appear.
    EXPECT_TRUE(hasAfter("  sit relax\nMirea: Up!\n  stand solo 1\n", "actor_character_set_position_preset"));
    EXPECT_TRUE(hasAfter("  hide\n", "001mir off"));
    EXPECT_TRUE(hasAfter("  hide\nMirea: Here!\n  show\n", "001mir on"));
    // Putting on a costume after "hide" makes her visible as well, so the label must repeat "on"
    // and not "off".
    EXPECT_TRUE(hasAfter("  hide\nMirea: Here!\n  wears 1\n", "001mir on"));
}

TEST(Stories, AnswersAreNotBeforeAFaceSeenFromNear) {
    // Tells whether the cut played just before the question moves the camera back to "solo". One
    // answer makes the command select1, and the row before it is a play_cut whose first argument
    // is the cut's number.
    const auto cutBefore = [](const std::string& shot) {
        const Story story("x", "scene park Mirea\n" + shot + "Mirea: Well?\nchoose\n  Yes. -> on\nlabel on\nMirea: Ah.\n", idols);
        const auto& rows = story.scenario.datas.Scenario;
        const auto choice = std::ranges::find(rows, "select1", &Ovra::Sequences::command);
        return Rows(story.scenario.datas.CutRecord, 5).find("actor_camera_set_position_preset " + std::prev(choice)->arg1 + " 0 1 solo") !=
               std::string::npos;
    };
    EXPECT_TRUE(cutBefore("shot Mirea\n"));
    EXPECT_FALSE(cutBefore(""));
}

TEST(Stories, TenderLinesAreSeenFromNearIfSheIsThere) {
    // The text in before is put below the fifth narration, so an indented action happens in that
    // cut, before she speaks. It must end with a line break, because her line follows directly.
    const auto isNear = [](const std::string& before) {
        const std::string text =
            "scene park Mirea\n- 1\n- 2\n- 3\n- 4\n- 5\n" + before + "Mirea: Nobody has ever waited for me at a station before.\n  face moved";
        return Rows(Story("x", text, idols).scenario.datas.CutRecord, 1).find("actor_camera_set_position_lookat") != std::string::npos;
    };
    EXPECT_TRUE(isNear(""));
    // An idol who has walked out or is hidden can still speak, but the camera must not go near the
    // place where she no longer stands.
    EXPECT_FALSE(isNear("  Mirea walk OUT_LEFT\n"));
    EXPECT_FALSE(isNear("  Mirea hide\n"));
}

TEST(Stories, MovementsFollowOneAnother) {
    const Story story("x", "Mirea: Well.\n  pose think\n  nod\nMirea: Yes!\n  pose cheer glad\nMirea: Ah.\nMirea: So.\n  nod", idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    // The nod waits for the movement before it: until frame 54 after the pose "think", and until
    // frame 60 after the return to p01. "cheer glad" is a gesture and the pose it ends in, joined
    // as a10_p11. Nobody ends that pose in the story, yet two cuts later, in cut 4, she goes back
    // to p01.
    for (const char* row : {"actor_pose 1 0 1 001mir p05 0\n", "actor_yes_no 1 54 55 001mir yes\n", "actor_pose 2 0 1 001mir a10_p11 0\n",
                            "actor_pose 4 0 1 001mir p01 0\n", "actor_yes_no 4 60 61 001mir yes\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
}

TEST(Stories, FacesBringGesturesThatDiffer) {
    const Story story("x", R"(scene park Mirea Tovane
Mirea: Somebody has been here before us.
  face surprised
  Tovane face surprised
Tovane: No.
  face smile
)",
                      idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    // Both idols have the same face in the same cut, but must not make the same gesture at the
    // same time. The speaker starts at frame 0 with p15, the listener at frame 14 with p09.
    for (const char* row : {"actor_pose 1 0 1 001mir p15 0\n", "actor_pose 1 14 15 002tov p09 0\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
    EXPECT_EQ(rows.find("actor_yes_no"), rows.npos) << "She still holds her pose.";

    const auto answer = [](const std::string& line) {
        return Rows(Story("x", "scene park Mirea\nMirea: " + line + "\n  face smile", idols).scenario.datas.CutRecord, 6);
    };
    EXPECT_NE(answer("Yes, we were here too.").find("actor_yes_no 1 0 1 001mir yes\n"), std::string::npos);
    // "Yes" must be a word of its own to bring a nod. The beginning of "Yesterday" doesn't count.
    EXPECT_EQ(answer("Yesterday we were here.").find("actor_yes_no"), std::string::npos);
    EXPECT_THROW(Story("x", "scene park Mirea\nMirea: Oh.\n  face smlie", idols), std::runtime_error);
}

TEST(Stories, ASadSurpriseEndsGladGesturesAndBlushes) {
    const Story story("x", R"(scene park Mirea Tovane
Tovane: Look, they've all come.
  Mirea face moved
  Mirea blush 1
Tovane: And now the lights go out.
  Mirea face shocked
Tovane: There they are again.
  Mirea face smile
)",
                      idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    // The shock in cut 2 replaces the glad pose p11 with p15, again at frame 14, as Mirea only
    // listens. The story never takes the blush back, so the row that sets it to 0 in cut 3 must be
    // added.
    for (const char* row : {"actor_pose 1 14 15 001mir p11 0\n", "actor_pose 2 14 15 001mir p15 0\n", "actor_cheek 3 0 1 001mir 0\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
}

TEST(Stories, HandsComeUpWithWhatTheyHold) {
    const Story story("x", R"(scene park Mirea
Mirea: Tea?
  hold cup on
- One.
- Two.
Mirea: Thanks.
  hold cup off
  pose think
  hold phone on @120
scene roof Mirea
)",
                      idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    // Both things are loaded in the cut "open", even the phone, which is first needed in cut 4.
    // There the new pose starts at frame 0, but the cup vanishes only at frame 32, while her hands
    // are moving. The phone's time "@120" becomes the frames 120 and 121. The change of scene
    // takes the phone away in cut 6 without being told.
    for (const char* row :
         {"actor_load_item open 0 1 cup\n", "actor_load_item open 0 1 phone\n", "actor_pose 1 0 1 001mir hold_cup 0\n",
          "actor_visible_item 1 0 1 001mir cup on\n", "actor_visible_item 4 32 33 001mir cup off\n", "actor_pose 4 0 1 001mir p05 0\n",
          "actor_pose 4 120 121 001mir hold_phone 0\n", "actor_visible_item 6 0 1 001mir phone off\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
    // A plain pose from cut 1 would end in cut 3. While she holds a cup, no such row may come.
    EXPECT_EQ(rows.find("actor_pose 3"), rows.npos) << "she lets it hang";
}

// The story can reach a label from different cuts. On each way, the closed eyes must open again, and the pose must end.
TEST(Stories, FeelingsEndOnEveryWay) {
    const Story story("x", R"(Mirea: Ha!
  face laugh
  pose think
choose
  A -> a
  B -> b
label a
- One.
jump c
label b
- Two.
label c
- Three.
- Four.
)",
                      idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 5);
    // The cuts are 1, 2, 4, 5 by answer A and 1, 3, 4, 5 by answer B. The eyes open in the first
    // cut of each way, so both 2 and 3 need the row. The pose ends in cut 3 on the way of B, and
    // in cut 5 on the way of A, which never plays cut 3.
    for (const char* row : {"actor_eye_blink 2 0 1 001mir blink\n", "actor_eye_blink 3 0 1 001mir blink\n", "actor_pose 3 0 1 001mir p01\n",
                            "actor_pose 5 0 1 001mir p01\n"})
        EXPECT_NE(rows.find(row), rows.npos) << row << "is not in\n" << rows;
}

TEST(Stories, FaultsNameTheirLine) {
    // Each pair holds a story and its whole message; the story is named "x", so messages begin
    // with "x.story". The number is the line that has to be changed: a choice without answers is
    // reported at "choose", not at the text after it. A single frame such as @120 ends one frame
    // later, so @2147483647 is refused: its end wouldn't fit into a 32-bit int.
    const std::pair<const char*, const char*> cases[] = {
        {"\nMira: Hello", "x.story:2: there is no idol \"Mira\"; did you mean \"Mirea\"? (other speakers are listed in a line \"others\")"},
        {"Mirea: Hello\n  fly", "x.story:2: there is no action \"fly\""},
        {"face smile", "x.story:1: \"face\" needs an idol's name before it"},
        {"jump away", "x.story:1: there is no label \"away\""},
        {"choose\n  Yes.", "x.story:2: an answer needs a label to jump to: \"Yes! -> happy\""},
        {"choose\n  Yes. -> on 5 agree 10\nlabel on", "x.story:2: \"10\" is unknown here"},
        {"choose\n  Yes. -> on maybe\nlabel on\n- So.", "x.story:2: an answer can't be \"maybe\""},
        {"choose\n  Yes, {P}. -> on\n  No, {P}. -> on\nlabel on\n- So.", "x.story:2: with two answers, none can hold {P}"},
        {"choose\n  Yes, {p}. -> on\nlabel on\n- So.", "x.story:2: braces can only hold {P}, the idol's word for the producer"},
        {"choose\n\n- So.", "x.story:1: a choice needs one to three answers"},
        {"others Porter = odo", "x.story:1: write speakers like this: \"others Porter = odo_001, Old Lady\""},
        {"Mirea: Hello\n  look 50", "x.story:2: \"look\" ends with 2 numbers"},
        {"Mirea: Hello\n  particles snow 0 2 high", "x.story:2: \"particles\" ends with 3 numbers"},
        {"Mirea: Hello\n  blush 1 2", "x.story:2: after \"blush\", \"2\" is too much"},
        {"wait @3-3", "x.story:1: \"@3-3\" isn't a range of frames like @30-90"},
        {"wait @2147483647", "x.story:1: \"@2147483647\" isn't a range of frames like @30-90"},
        {"scene park Mirea\nshot Tovane", "x.story:2: the idol to show isn't on the stage"},
        {"Mirea: Hello\n  pose think\n  nod @30", "x.story:3: she is still moving then: start at frame 54 or later"},
        {"Mirea: Hello\n  pose cheer think", "x.story:2: \"cheer\" can't end in the pose \"think\""},
        {"Mirea: Hello\n  hold cup on\nMirea: So.\n  pose think", "x.story:4: her hands are full: add \"hold cup off\" before this"},
        {"Mirea: Hello\n  walk LEFT",
         "x.story:2: after \"walk\" comes one of these: IN_LEFT IN_RIGHT OUT_LEFT OUT_RIGHT RUN_IN_LEFT RUN_IN_RIGHT RUN_OUT_LEFT RUN_OUT_RIGHT"},
        {"scene park Mirea Tovane\nMirea: Bye\n  walk OUT_RIGHT", "x.story:3: she would walk through other idols"},
        {"scene park Mirea\nMirea: Hello\n  sit relax",
         "x.story:3: players would see her standing there first: name her in \"scene\", and put this directly below"},
        {"scene park Mirea\ncast Mirea Tovane\nTovane: Hello\n- Well.",
         "x.story:2: an idol who joins while the screen is bright must enter by \"walk\", \"come\" or \"show\""},
        {"Mirea: Hello\n  push\nMirea: So.\n  push", "x.story:4: the camera is already close: add \"shot all\" before this"},
        {"Mirea: Hello\n  hold mask on\n  wears 2", "x.story:3: she must take off or put down her things before she changes the costume"},
        {"Mirea: Hello\n  wears 2", "x.story:2: she has no costume 2: list each one in a line \"wears\" at the story's beginning"},
        {"scene park Mirea\n- So.\ncast Mirea Tovane\nTovane: Hello",
         "x.story:3: an idol who joins while the screen is bright must enter by \"walk\", \"come\" or \"show\""},
        {"Mirea: Hello\n  eyes clsoed", "x.story:2: after \"eyes\" comes one of these: close open blink"},
        {"Mirea: Hello\n  pose thikn", "x.story:2: there is no pose \"thikn\"; did you mean \"think\"?"},
        {"label a\nlabel a\n- So.", "x.story:2: the label \"a\" is there twice"},
        {"scene park Mirea Mirea", "x.story:1: Mirea is named twice"},
        {"Mirea: Hello\n  face happy", "x.story:2: there is no face \"happy\""},
        {"actor_domove_2dbg 0 0 InOutSine", "x.story:1: there is no ease \"InOutSine\""},
        {"- {p} is late", "x.story:1: braces can only hold {P}, the idol's word for the producer"},
        {"- Well.\nlabel watch\n- Look!\njump watch", "x.story:4: endless loop: nothing leads from here to the story's end"},
        {"- Well.\njump end\n- Hm.\nlabel end", "x.story:3: this is never reached: what stands above jumps elsewhere"},
        {"hello", "x.story:1: \"hello\" is neither a command nor a speaker"},
        {"sound se_storm thunder", "x.story:1: \"se_storm\" would be silent here: the name of a story's own cue sheet must begin with bgm_inst"},
        {"Tovane: Hello\n  pose gesture", "x.story:2: she has no gesture of her own, only a pose: \"pose own\""},
    };
    // Gives the message of the error, or "" if the story is accepted. The name is a parameter
    // because the rules for points below are tested with the name of a job's story.
    const auto faultOf = [](const char* name, const std::string& text) { return ErrorOf([&] { Story(name, text, idols); }); };
    for (const auto& [text, fault] : cases) EXPECT_EQ(faultOf("x", text), fault) << text;

    // A cue sheet whose name begins with bgm_inst is accepted, and it is loaded in the cut "open"
    // so that the sound is ready when the story needs it.
    const Story own("x", "sound bgm_inst_storm thunder\nlabel on\n- Oh.", idols);
    EXPECT_EQ(Rows(own.scenario.datas.CutRecord, 5),
              "create_cut open 60\nactor_load_cuesheet_bgm open 0 1 bgm_inst_storm\ncreate_cut 1 60\nactor_text 1 0 60 null\n");

    // These stories come close to the faults above but must be accepted. An idol who is hidden or
    // gone blocks nobody's way, one who is cast and removed again before the next line needs no
    // entrance, and an entrance may also follow after a choice.
    const char* const sound[] = {
        "scene park Mirea Tovane\nTovane: Bye\n  walk OUT_RIGHT\nMirea: Bye\n  walk OUT_RIGHT",  // Tovane has already left, so the way is free
        "scene park Mirea Tovane\n  Tovane hide\nMirea: Bye\n  walk OUT_RIGHT",
        "scene park Mirea Tovane\n  Tovane hide\nMirea: Hello\n  Tovane walk IN_RIGHT",
        "scene park Mirea\n- So.\ncast Mirea Tovane\ncast Mirea\n- So.\n- So.",
        "scene park Mirea\n- So.\ncast Mirea Tovane\nchoose\n  Yes. -> on\nlabel on\nMirea: So.\n  Tovane walk IN_RIGHT\n- So.",
    };
    for (const char* text : sound) EXPECT_EQ(faultOf("x", text), "") << text;

    // An answer may bring 0 points if the next question always brings enough for a result.
    const auto job = [](const char* worst) {
        return "choose\n  A -> a 20\n  B -> b 0\n  C -> a 10\nlabel b\n- Hm.\nlabel a\nchoose\n  A -> c 10\n  B -> c " + std::string(worst) +
               "\n  C -> c 15\nlabel c\nresult auto";
    };
    EXPECT_EQ(faultOf("job_story_001mir_1", job("5")), "");
    // The answer with 0 points leads here, where the result is fixed, so the points don't matter.
    // The other answers reach "result auto" with 20 or 10 and then jump over this part.
    const std::string bad = "\nlabel d\n- Oh.\nresult bad\njump e\nlabel e";
    EXPECT_EQ(faultOf("job_story_001mir_1", "choose\n  A -> a 20\n  B -> d 0\n  C -> a 10\nlabel a\nresult auto\njump e" + bad), "")
        << "it is bad whatever the points";
    EXPECT_EQ(faultOf("job_story_001mir_1", job("0")),
              "job_story_001mir_1.story:10: the worst answers must bring at least 5 points, or the story has no result");
    const char* const generous =
        "choose\n  A -> a 10 right\n  B -> a 10 wrong\n  C -> a 5\nlabel a\n"
        "choose\n  A -> b 10\n  B -> b 5\n  C -> b 5\nlabel b\nresult auto";
    EXPECT_EQ(faultOf("job_story_001mir_1", generous),
              "job_story_001mir_1.story:7: the result would be perfect after a wrong answer: give fewer points");
}

TEST(Stories, WhoHasGoneComesBackByWalkingOnly) {
    const Story story("x", R"(scene park Mirea Tovane
  Tovane hide
- Well.
Mirea: Ah.
  Tovane walk IN_RIGHT
Mirea: So.
  pose think
Mirea: Bye.
  walk OUT_LEFT
label on
- One.
- Two.
)",
                      idols);
    const std::string rows = Rows(story.scenario.datas.CutRecord, 6);
    // She is switched on in the same frame in which she starts to walk, and directly before it.
    // Otherwise she would walk in unseen.
    EXPECT_NE(rows.find("actor_visible_character 2 0 1 002tov on\nactor_in_out 2 0 1 002tov IN_RIGHT 0\n"), rows.npos) << rows;
    // The pose from cut 3 would normally end in cut 5, but she leaves in cut 4, so no p01 may
    // follow her exit.
    EXPECT_EQ(rows.find("001mir p01", rows.find("OUT_LEFT")), rows.npos) << "the end of her pose would show her again\n" << rows;
}

TEST(Stories, WhoSitsIsSeenLower) {
    const Staging staging(JsonValue::Parse(R"({"List": [{"id": "solo"}]})"), {});
    // Collects the sixth argument, a height, from the rows that move an idol or aim the camera.
    // The values are compared as text, so all three decimals have to match.
    const auto heights = [&](const char* text) {
        std::vector<std::string> all;
        for (const Ovra::Sequences& row : Story("x", text, idols, staging).scenario.datas.CutRecord)
            if (row.command == "actor_set_position" || row.command == "actor_camera_set_position_lookat") all.push_back(row.arg6);
        return all;
    };
    // Directly below "scene" the screen is still dark, so a single row puts her down at once.
    EXPECT_EQ(heights("scene park Mirea\n  Mirea sit relax\n- So."), std::vector<std::string>{"-0.090"}) << "before anybody sees it";
    // Here players watch her sit down, so the way down is spread over many rows, more than 20 in
    // all. Standing up again has to end exactly at 0.000.
    const auto slowly = heights("scene park Mirea\n- So.\n- She sits down.\n  Mirea sit relax\nshot Mirea\nMirea: Ah.\n  stand solo 1");
    ASSERT_GT(slowly.size(), 20u);
    EXPECT_EQ(slowly.back(), "0.000");
    EXPECT_NE(std::ranges::find(slowly, "-0.090"), slowly.end());
    // The camera sinks as far as she does: 1.38 - 0.09 = 1.29. At the usual height it would look
    // over her head.
    EXPECT_NE(std::ranges::find(slowly, "1.290"), slowly.end()) << "the near camera: 1.38 for who stands";
}
