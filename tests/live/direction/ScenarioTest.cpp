// A live's direction: reading its orders from JSON, passing them on at their times, and writing them as JSON.
#include <gtest/gtest.h>

#include "live/core/NoteMgr.h"
#include "live/direction/ScenarioMgr.h"
#include "live/direction/VisualManager3d.h"

using namespace Ovra::Live;
using Ev = EventScenarioData;

namespace {

// Feeds short order lists to a ScenarioMgr and reads back what it made of them, either as stored
// events through At or as the names passed on by OnUpdate through Due. The score in SetUp provides
// the tempo that turns ticks into seconds, so 960 ticks are one second in these tests.
struct Scenario : testing::Test {
    void SetUp() override {  // 120 beats a minute: a beat is 480 ticks and half a second
        notes.loadScore(
            R"({"id": "Vantor", "speed2A": 1, "timeline": [{"track": 0, "tick": 0, "tempo": 120, "numerator": 4, "denominator": 4}, {"track": 1, "tick": 0}]})",
            nullptr);
    }
    // A test may point the instance at a stage on its own stack, so the pointer must be cleared
    // before the next test runs.
    void TearDown() override { VisualManager3d::instance = nullptr; }

    void Load(std::string_view orders) { scenario.LoadScenario("{\"scenario\": [" + std::string(orders) + "]}", Ev::EVENT_TRACK); }
    void Append(std::string_view orders, int idol, int track) {
        scenario.AppendScenario("{\"scenario\": [" + std::string(orders) + "]}", idol, track);
    }
    // Moves the scenario on to the given time and joins the names of the orders it passes on, with
    // a param other than 0 written behind the name. CAMERA_CHANGE with param 2 becomes
    // "CAMERA_CHANGE2". Since this advances the scenario, a second call reports just what has
    // become due since, unless Seek went back.
    std::string Due(double now) {
        std::string names;
        scenario.OnUpdate(now, [&](const Ev& ev) {
            names += std::string(names.empty() ? "" : " ") + std::string(Ev::names[size_t(ev.type)]) + (ev.param ? std::to_string(ev.param) : "");
        });
        return names;
    }
    const Ev& At(size_t place) const { return *scenario.Events().at(place); }

    // Declared before the scenario, which holds a pointer to it, so that it is built first and
    // destroyed last.
    NoteMgr notes;
    ScenarioMgr scenario{&notes};
};

}  // namespace

TEST_F(Scenario, OrdersAreReadAsTextsWriteThem) {
    // The text is deliberately loose: numbers come as strings, commas trail, and the key "triger"
    // is spelled as the reader expects it.
    Load(
        R"({"type": "STAGE_CONTROL", "target": "ltmap_floor", "tick": "960", "triger": "rot", "color": "0.5,0.25,1", "cols": ["1,1,1"], "duration": 240,},
            {"type": "IDOL_COLOR2", "frame": 90, "switch": 1}, {"type": "STAGE_COLOR4", "absTime": 2, "frame": 1, "tick": 5},
            {"type": "LYRIC_IN", "str": "|~30C6|~30B9|~30C6", "absTime": 3}, {"type": "clight", "absTime": 4},)");
    EXPECT_EQ(At(0).absTime, 1);
    EXPECT_EQ(At(0).target, StageTarget::LTMAP_FLOOR);
    EXPECT_EQ(At(0).trig, 1);
    EXPECT_EQ(At(0).col, Color(0.5f, 0.25f, 1, 1));
    // One colour was given, yet the fourth place can be read and is white too.
    EXPECT_EQ(At(0).cols->at(3), Color(1, 1, 1, 1));
    EXPECT_EQ(At(0).duration, 240);
    EXPECT_EQ(At(0).on, 0);
    EXPECT_EQ(At(0).texInx, -1);
    EXPECT_EQ(At(1).type, Ev::STAGE_CONTROL);
    // Frames count sixty to the second: 90 frames are 1.5 seconds, or three beats of 480 ticks.
    EXPECT_EQ(At(1).tick, 1440);
    EXPECT_EQ(At(2).type, Ev::NONE);
    // A given absTime is kept even when frame and tick name other moments.
    EXPECT_EQ(At(2).absTime, 2);
    EXPECT_EQ(At(2).tick, 5);
    // Each "|~" with four hex digits stands for one character code: 30C6 is テ and 30B9 is ス.
    EXPECT_EQ(At(3).str, "テステ");
    EXPECT_EQ(At(4).type, Ev::NONE);  // case matters

    Append(
        R"({"type": "FACE_CHANGE", "str": "微笑み", "cheek": true}, {"type": "FACE_CHANGE", "idol": 0, "str": "?", "cheek": "True", "cheeklv": 1}, {"type": "LIP_CHANGE", "str": "?"})",
        2, Ev::FACE_TRACK);
    // The appended orders have no time and so stand at 0, ahead of those loaded above, the
    // earliest of which is at 1 second. The first one names no idol and gets the 2 passed to
    // Append.
    EXPECT_EQ(At(0).idol, 2);
    EXPECT_EQ(At(0).param, 5);
    EXPECT_EQ(At(0).cheeklv, 2);
    // An unknown text gives 0 for a face, but 50 for a lip order.
    EXPECT_EQ(At(1).param, 0);
    EXPECT_EQ(At(1).cheeklv, 1);
    EXPECT_EQ(At(2).idol, 0);  // the previous order's idol still applies
    EXPECT_EQ(At(2).param, 50);
}

// Reading stops at the first order that can't be understood, but keeps what came before it in the
// same text and in earlier ones. Each of the five broken texts therefore adds its UI_OUT and loses
// its FINE_START.
TEST_F(Scenario, WhatCannotBeReadEndsItsTextAlone) {
    Load(R"({"type": "TITLE_IN"}, {"type": "UI_IN", "absTime": 1})");
    for (const char* broken : {R"({"type": "CLIGHT", "param": "three"})", R"({"target": "moon"})", R"({"color": "1,2"})", R"({"mute": [true]})", "7"})
        Append(std::string(R"({"type": "UI_OUT", "absTime": 2}, )") + broken + R"(, {"type": "FINE_START", "absTime": 3})", 0, Ev::EVENT_TRACK);
    scenario.AppendScenario("no text at all", Ev::EVENT_TRACK);
    EXPECT_EQ(Due(9), "TITLE_IN UI_IN UI_OUT UI_OUT UI_OUT UI_OUT UI_OUT");
    EXPECT_EQ(scenario.sobj->fine_ev->absTime, 200);  // no FINE_START was read, so the preset end holds
}

TEST_F(Scenario, DueOrdersComeInTheirOrderOnce) {
    Load(R"({"type": "UI_IN", "absTime": 10}, {"type": "UI_OUT", "absTime": 9.99}, {"type": "TITLE_IN", "absTime": -3})");
    Append(R"({"type": "LAG_CHANGE", "absTime": 10, "param": 1})", 0, Ev::EVENT_TRACK);
    // TITLE_IN is written for -3 but isn't passed on at -2.5, and is by -2.
    EXPECT_EQ(Due(-2.5), "");
    EXPECT_EQ(Due(-2), "TITLE_IN");
    // An order due exactly now is included, and orders with equal times keep the sequence in which
    // they were added.
    EXPECT_EQ(Due(10), "UI_OUT UI_IN LAG_CHANGE1");
    EXPECT_EQ(Due(11), "");
    // Seeking makes the orders at that very time due again, while UI_OUT at 9.99 counts as past.
    scenario.Seek(10);
    EXPECT_EQ(Due(10), "UI_IN LAG_CHANGE1");
}

TEST_F(Scenario, DuringAGorgeousAppealItsOwnOrdersPlay) {
    constexpr const char* orders = R"({"type": "APPEAL_START", "absTime": 4}, {"type": "APPEAL_END", "absTime": 8},
        {"type": "STAGE_CONTROL", "track": 12, "absTime": 4, "appeal": true, "duration": 7},
        {"type": "CAMERA_CHANGE", "track": 10, "absTime": 5, "param": 1}, {"type": "CAMERA_CHANGE", "track": 10, "absTime": 5, "param": 2, "appeal": true},
        {"type": "LIP_CHANGE", "absTime": 6, "appeal": true})";
    Load(orders);
    scenario.ScenarioLoadFinish();
    ASSERT_EQ(scenario.appealInEvts.size(), 1u);
    // The duration of 7 identifies the STAGE_CONTROL order: appeal orders of this kind are set
    // aside in their own list instead of being passed on by OnUpdate.
    EXPECT_EQ(scenario.appealInEvts[0]->duration, 7);
    // The start takes its length from the distance to APPEAL_END: 4 seconds are 8 beats of 480
    // ticks.
    EXPECT_EQ(scenario.sobj->ap_st->duration, 8 * 480);
    EXPECT_EQ(Due(7), "APPEAL_START CAMERA_CHANGE1 CAMERA_CHANGE2 LIP_CHANGE");  // in 2D, all orders come except those in appealInEvts

    VisualManager3d stage;
    VisualManager3d::instance = &stage;
    scenario.Seek(4);
    // With a stage present, the camera change that fits its onAppeal state is chosen, and the
    // other one is dropped. The lip order comes in both states although it is marked as an appeal
    // order.
    EXPECT_EQ(Due(7), "APPEAL_START CAMERA_CHANGE1 LIP_CHANGE");
    stage.onAppeal = true;
    scenario.Seek(4);
    EXPECT_EQ(Due(7), "APPEAL_START CAMERA_CHANGE2 LIP_CHANGE");
}

TEST_F(Scenario, CutsGetTheirRangesFormationsAndIdols) {
    Load(
        R"({"type": "APPEAL_START", "absTime": 10}, {"type": "APPEAL_END", "absTime": 14}, {"type": "FACE_CHANGE", "idol": 2, "str": "怒り", "absTime": 1})");
    Append(
        R"({"type": "CAMERA_RANGE", "tick": 0, "idol": 1}, {"type": "SET_FORMATION", "tick": 0, "idol": 0, "param": 5, "formation": ["1,0,2", "-1,0,2,90"]},
              {"type": "CAMERA_RANGE", "tick": 960, "param": 2}, {"type": "MAYA_LOOK_IDOL", "tick": 960, "param": 3}, {"type": "CAMERA_RANGE", "tick": 15360},
              {"type": "CAMERA_RANGE", "absTime": 2, "appeal": true}, {"type": "SET_FORMATION", "absTime": 2, "appeal": true, "formation": ["0,0,0"]})",
        0, Ev::CAMERA_TRACK);
    scenario.ScenarioLoadFinish();
    const auto& cuts = scenario.cameraCutNo;
    // The ranges at ticks 0, 960 and 15360 make the three cuts. The range marked as appeal goes to
    // a list of its own.
    ASSERT_EQ(cuts.size(), 3u);
    EXPECT_EQ(cuts[0].formation->formation[1], (Vector4{-1, 0, 2, 90}));
    EXPECT_EQ(cuts[0].formation->camCut, 0);
    EXPECT_EQ(cuts[1].range->camCut, 1);
    // The idol comes from the param of the MAYA_LOOK_IDOL order at the same tick.
    EXPECT_EQ(cuts[1].range->idol, 3);
    EXPECT_EQ(cuts[2].formation, cuts[0].formation);  // the formation from before the appeal applies again after it
    ASSERT_EQ(scenario.cameraCutNoAP.size(), 1u);
    // Times of appeal cuts count from APPEAL_START: 10 + 2 = 12.
    EXPECT_EQ(scenario.cameraCutNoAP[0].range->absTime, 12);
    EXPECT_TRUE(scenario.cameraCutNoAP[0].formation);
    // Idol numbers start at 1 here, so idol 2 is found at index 1. Idol 1 has no face order, and
    // its place stays empty.
    EXPECT_EQ(scenario.face_back[1]->param, 17);
    EXPECT_FALSE(scenario.face_back[0]);
    EXPECT_EQ(Due(99), "FACE_CHANGE17 APPEAL_START APPEAL_END");  // cuts aren't passed on as orders
}

TEST_F(Scenario, WhatEditorsWriteReadsTheSame) {
    Load(
        R"({"type": "FACE_CHANGE", "idol": 2, "tick": 480, "str": "驚き", "cheeklv": 1, "eyeclose": true, "appeal": true}, {"type": "LIP_CHANGE", "tick": 960, "str": "シ", "info": "a \"b\""},
            {"type": "EYE_DIR_CHANGE", "idol": 2, "tick": 5, "str": "Fixed", "eye_x": 1.5, "eye_y": -2}, {"type": "LAG_CHANGE", "tick": 7, "param": 3},
            {"type": "SONG_SWITCH", "tick": 9, "mute": [true, false, true, false, true]}, {"type": "CAMERA_CHANGE", "absTime": 1, "param": 1},
            {"type": "CAMERA_RANGE", "tick": 11, "param": 2, "idol": 4, "switch": 1, "camCut": 6}, {"type": "SET_FORMATION", "tick": 12, "param": 1, "formation": ["0.5,0,1,-30"]})");
    // Both scenarios share one score, so that ticks mean the same times in each.
    ScenarioMgr again(&notes);
    again.LoadScenario(scenario.MakeFacialJson(2), Ev::FACE_TRACK);
    // The texts are appended with idol 2 as the default. The camera range belongs to idol 4, so
    // the check further down shows that its idol was really written out and didn't come from this
    // default.
    for (const std::string& text : {scenario.MakeLipJson(), scenario.MakeEyeDirJson(2), scenario.MakeLagJson(), scenario.MakeSongMuteJson(),
                                    scenario.MakeCameraJson(1, false), scenario.MakeCameraJson(0, true)})
        again.AppendScenario(text, 2, Ev::EVENT_TRACK);
    // No stage order was loaded, so nothing is written, not even an empty list.
    EXPECT_EQ(scenario.MakeStageJson(), "");
    EXPECT_EQ(scenario.MakeFacialJson(1).find("FACE_CHANGE"), std::string::npos);

    const auto find = [](const ScenarioMgr& from, int type) { return *from.GetEventByType(type); };
    // CAMERA_CHANGE is left out of this comparison because the one added at the start would be
    // found before the one loaded for second 1.
    for (const int type :
         {Ev::FACE_CHANGE, Ev::LIP_CHANGE, Ev::EYE_DIR_CHANGE, Ev::LAG_CHANGE, Ev::SONG_SWITCH, Ev::CAMERA_RANGE, Ev::SET_FORMATION}) {
        const Ev before = find(scenario, type), after = find(again, type);
        EXPECT_EQ(before.tick, after.tick) << Ev::names[size_t(type)];
        EXPECT_EQ(
            std::tie(before.param, before.info, before.cheeklv, before.eyeclose, before.appeal, before.eye_x, before.eye_y, before.mute,
                     before.formation),
            std::tie(after.param, after.info, after.cheeklv, after.eyeclose, after.appeal, after.eye_x, after.eye_y, after.mute, after.formation))
            << Ev::names[size_t(type)];
    }
    EXPECT_EQ(find(again, Ev::CAMERA_RANGE).idol, 4);
    EXPECT_EQ(find(again, Ev::CAMERA_RANGE).on, 1);
    EXPECT_EQ(find(again, Ev::CAMERA_CHANGE).absTime, 0);  // for portrait, MakeCameraJson adds a camera change at the song's start
}

TEST(ScenarioEvents, APastedOrderStaysWhereItIs) {
    Ev from, to;
    from.type = Ev::STAGE_CONTROL, from.idol = 3, from.absTime = 5, from.cols.emplace(), from.vjparam.emplace().speed = 9, from.cheeklv = 2;
    to.idol = 1, to.absTime = 7, to.target = StageTarget::DOF;
    // Pasting takes over the type and contents such as vjparam, but the receiving order keeps its
    // own time, idol and target.
    to.CopyForPaste(from);
    EXPECT_EQ(to.type, Ev::STAGE_CONTROL);
    EXPECT_EQ(to.vjparam->speed, 9);
    EXPECT_EQ(to.absTime, 7);
    EXPECT_EQ(to.idol, 1);
    EXPECT_EQ(to.target, StageTarget::DOF);
    // A duplicate starts without the cheek level and without a track, although the source has a
    // level of 2.
    EXPECT_EQ(from.Duplicate().cheeklv, 0);
    EXPECT_EQ(from.Duplicate().track, -1);
}
