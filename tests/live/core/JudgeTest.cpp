/*
 * Plays charts with made-up fingers and checks the judgements, score, sounds and lines that
 * result, along with the time windows and lane positions they rest on. Play steps through a song
 * frame by frame, feeding touches to the input at their exact times and all fingers to the hold
 * check once a frame; Judged then turns the counts of the score into a short string. Notes have to
 * be given to the judge before a touch can hit them, so GiveNotes comes ahead of the touches
 * throughout. Other cases call the judge directly where sounds, lines or calibration matter.
 */
#include <cmath>

#include "tests/live/core/LiveRig.h"

namespace Ovra::Live {

namespace {

constexpr double Beat = 3;  // the time of the note in most cases, in seconds

// What a finger does, when and where.
struct Act {
    enum Kind { Down, Move, Up } kind;
    double time;
    double lane;
    Vector2 by;  // offset from the lane's target
    int id = 1;
};

// Returns one letter for each judgement, in this order: Miss, Slow, Fast, gOod, Great, Perfect.
std::string Judged(const ScoreMgr& score) {
    // The letters are sorted by grade, not by time: a hold with a perfect head and a missed end
    // gives "MP", just like one with a missed head and a perfect end.
    std::string all;
    for (int eva = 0; eva < 6; ++eva) all += std::string(score.count(Evaluation(eva)), "MSFOGP"[eva]);
    return all;
}

// `acts` must be sorted by time, because `next` moves forward and does not look back. An act later
// than the last of the 480 frames is not performed.
std::string Play(LiveRig& rig, std::vector<EventNoteData> notes, const std::vector<Act>& acts) {
    rig.param->rhythmGameData.timingLine = true;
    rig.Start(MakeChart(std::move(notes)));
    if (rig.playLog->mode() == PlayLog::Mode::Stop) rig.playLog->SetMode(PlayLog::Mode::Through);
    std::vector<RhythmGameInput::Finger> fingers;
    size_t next = 0;
    for (int frame = 0; frame < 8 * 60; ++frame) {
        const double time = frame * Frame;
        // A lifted finger stays in the list for the frame in which it ended, so that the hold
        // check sees the lift, and goes at the start of the next one. The others fall back to
        // Stationary, or their Began or Moved would be reported twice.
        std::erase_if(fingers, [](auto& finger) { return finger.phase == TouchPhase::Ended; });
        for (auto& finger : fingers) finger.phase = TouchPhase::Stationary;
        // Performs touches at their own times, between frames; then the frame reads all fingers.
        for (; next < acts.size() && acts[next].time <= time; ++next) {
            const Act& act = acts[next];
            const Vector2 pos = rig.At(act.lane) + act.by;
            const auto finger = std::find_if(fingers.begin(), fingers.end(), [&](auto& one) { return one.id == act.id; });
            // A Move for an id that is not in the list adds a finger that was never reported as
            // Began. That is how a case can have a finger already on the screen when the song goes
            // on.
            const TouchPhase phase = act.kind == Act::Down ? TouchPhase::Began : act.kind == Act::Up ? TouchPhase::Ended : TouchPhase::Moved;
            if (finger == fingers.end()) fingers.push_back({act.id, phase, pos});
            else *finger = {act.id, phase, pos};
            // Just the finger that changed is passed on, with the time of the act instead of the
            // frame's. Otherwise a touch could be judged up to a frame late. The notes come first,
            // so one that has just come into view can be hit.
            const RhythmGameInput::Finger moved[] = {{act.id, phase, pos}};
            rig.GiveNotes(act.time);
            rig.input.UpdateTouches(act.time, moved, false);
            rig.playLog->OnUpdate(act.time);
        }
        rig.judge.UpdateTimingLine(time);
        rig.input.UpdateHoldCheck(time, fingers, {});
        rig.playLog->OnUpdate(time);
        rig.GiveNotes(time);
        rig.judge.OnUpdate(time);
    }
    return Judged(rig.score);
}

}  // namespace

TEST(Judge, WindowsEndWhereTheyShould) {
    // A tap exactly 10 frames off is no longer perfect, and one 20 frames off no longer good;
    // flicks have wider bands. The outer end differs by side: beyond 25 frames an early touch gets
    // no judgement and leaves the note alone, while a late one is a miss.
    const JudgeWindows windows;
    const struct {
        double frames;
        const char* tap;
        const char* flick;
    } cases[] = {
        // frames: how early the touch is, in frames
        {25.01, "-", "-"}, {24.9, "F", "F"}, {23.01, "F", "F"}, {22.9, "F", "O"},   {20, "F", "O"}, {19.9, "O", "O"},
        {15, "O", "G"},    {12.9, "G", "P"}, {10, "G", "P"},    {9.9, "P", "P"},    {0, "P", "P"},  {-9.9, "P", "P"},
        {-10, "G", "P"},   {-20, "S", "O"},  {-24.9, "S", "S"}, {-25.01, "M", "M"},
    };
    for (const auto& c : cases)
        for (const bool isFlick : {false, true}) {
            const Evaluation eva = windows.GetEvaluate(0, c.frames / 60, isFlick);
            // No judgement has the value -1, hence the shift by one: -1 picks "-" and 0 picks "M".
            EXPECT_EQ("-MSFOGP"[int(eva) + 1], (isFlick ? c.flick : c.tap)[0]) << c.frames << (isFlick ? " flick" : " tap");
        }
    // Whether a touch is fast or slow depends on the real times, not on `adjust`.
    EXPECT_EQ(windows.GetEvaluate(Beat, Beat + 0.01, false, -0.4), Evaluation::FAST);
}

TEST(Judge, TouchesBecomeJudgements) {
    using enum EventNoteData::Type;
    using enum EventNoteData::EndType;
    constexpr auto Down = Act::Down, Move = Act::Move, Up = Act::Up;
    // A swipe of 40 is long enough for a flick; one of the cases shows that 25 is not.
    const Vector2 left{-40, 0}, right{40, 0}, up{0, 40}, none{};
    // Lanes count from 0, and the length of a hold is in seconds. Its bends are in ticks from its
    // start: at 120 beats a minute, 960 ticks are the full second of the winding holds, and posx
    // is a lane.
    const auto note = [](int type, int lane = 1, double time = Beat, double length = 0, int endType = END_NORMAL, std::vector<PolyPoint> poly = {}) {
        return MakeNote(9, time, lane, type, length, endType, std::move(poly));
    };
    // A touch 0.5 seconds early is 30 frames off, outside the window of 25, so the note can still
    // be hit; 0.2 seconds late are 12 frames, a great. A hold is judged twice, at its head and at
    // its end. The end needs a lift or its flick at the right time, so a finger that just stays
    // down misses it, but a gap of 0.2 seconds in the middle is forgiven.
    const struct {
        const char* what;
        std::vector<EventNoteData> notes;
        std::vector<Act> acts;
        const char* judged;
    } cases[] = {
        {"nobody plays", {note(SMALL), note(HOLD, 2, Beat, 1)}, {}, "MMM"},
        {"a tap", {note(SMALL)}, {{Down, Beat, 1, none}}, "P"},
        {"one too early leaves the note", {note(SMALL)}, {{Down, Beat - 0.5, 1, none}, {Up, Beat - 0.4, 1, none}, {Down, Beat + 0.2, 1, none}}, "G"},
        {"another lane", {note(SMALL)}, {{Down, Beat, 2, none}}, "M"},
        {"the outer lane reaches to the edge", {note(SMALL, 3)}, {{Down, Beat, 3, {900, 0}}}, "P"},
        {"too high", {note(SMALL)}, {{Down, Beat, 1, {0, 201}}}, "M"},
        {"the first of two comes first", {note(SMALL, 1, Beat), note(SMALL, 1, Beat + 0.1)}, {{Down, Beat + 0.1, 1, none}}, "MP"},
        {"a second finger at the same place takes nothing",
         {note(SMALL), note(SMALL, 1, Beat + 0.1)},
         {{Down, Beat, 1, none}, {Down, Beat + 0.005, 1, {5, 0}, 2}},
         "MP"},
        {"the special note takes any lane", {note(SPECIAL)}, {{Down, Beat, 2, none}}, "P"},
        {"a flick", {note(FLICK_LEFT)}, {{Down, Beat - 0.05, 1, none}, {Move, Beat, 1, left}}, "P"},
        {"a flick the wrong way", {note(FLICK_LEFT)}, {{Down, Beat - 0.05, 1, none}, {Move, Beat, 1, up}}, "M"},
        {"touched, never flicked", {note(FLICK_UP)}, {{Down, Beat, 1, none}, {Up, Beat + 0.1, 1, none}}, "M"},
        {"a move of 25 is no flick", {note(FLICK_RIGHT)}, {{Down, Beat - 0.05, 1, none}, {Move, Beat, 1, {25, 0}}}, "M"},
        {"after a tap the finger must get free before it flicks",
         {note(SMALL), note(FLICK_RIGHT, 1, Beat + 0.2)},
         {{Down, Beat, 1, none}, {Move, Beat + 0.2, 1, right}},
         "MP"},
        {"a hold, held and let go", {note(HOLD, 1, Beat, 1)}, {{Down, Beat, 1, none}, {Up, Beat + 1, 1, none}}, "PP"},
        {"let go too early", {note(HOLD, 1, Beat, 1)}, {{Down, Beat, 1, none}, {Up, Beat + 0.5, 1, none}}, "MP"},
        {"taken up again",
         {note(HOLD, 1, Beat, 1)},
         {{Down, Beat, 1, none}, {Up, Beat + 0.3, 1, none}, {Down, Beat + 0.5, 1, none}, {Up, Beat + 1, 1, none}},
         "PP"},
        {"never let go", {note(HOLD, 1, Beat, 1)}, {{Down, Beat, 1, none}}, "MP"},
        {"its head missed", {note(HOLD, 1, Beat, 1)}, {{Down, Beat + 0.5, 1, none}, {Up, Beat + 1, 1, none}}, "MP"},
        {"a hold that ends with a flick", {note(HOLD, 1, Beat, 1, END_FLICK_UP)}, {{Down, Beat, 1, none}, {Move, Beat + 1, 1, up}}, "PP"},
        {"the same with a finger that was already there when the song went on",
         {note(HOLD, 1, Beat, 1, END_FLICK_UP)},
         {{Down, Beat, 1, none}, {Move, Beat + 0.4, 1, none, 2}, {Up, Beat + 0.5, 1, none}, {Move, Beat + 1, 1, up, 2}},
         "PP"},
        {"the same, only let go", {note(HOLD, 1, Beat, 1, END_FLICK_UP)}, {{Down, Beat, 1, none}, {Up, Beat + 1, 1, none}}, "MP"},
        {"the finger follows a winding hold",
         {note(VARIABLE_HOLD, 0, Beat, 1, END_NORMAL, {{0, 0}, {480, 2}, {960, 2}})},
         {{Down, Beat, 0, none}, {Move, Beat + 0.25, 1, none}, {Move, Beat + 0.5, 2, none}, {Up, Beat + 1, 2, none}},
         "PP"},
        {"and loses it when it stays",
         {note(VARIABLE_HOLD, 0, Beat, 1, END_NORMAL, {{0, 0}, {480, 2}, {960, 2}})},
         {{Down, Beat, 0, none}, {Up, Beat + 1, 0, none}},
         "MP"},
        {"one without bends is a plain one", {note(VARIABLE_HOLD, 1, Beat, 1)}, {{Down, Beat, 1, none}, {Up, Beat + 1, 1, none}}, "PP"},
    };
    for (const auto& c : cases) {
        // A new rig for each case, since the score adds up its judgements.
        LiveRig rig(4);
        EXPECT_EQ(Play(rig, c.notes, c.acts), c.judged) << c.what;
    }
}

TEST(Judge, AHoldPaysOnlyWhileAFreeFingerRestsThere) {
    // Both times are relative to Beat, where a single note lies; the hold in the same lane starts
    // 0.25 seconds later. The finger rests from `down` until `lifted`.
    const auto score = [](double down, double lifted) {
        LiveRig rig(4);
        rig.Start(MakeChart({MakeNote(9, Beat, 1), MakeNote(9, Beat + 0.25, 1, EventNoteData::HOLD, 1)}));
        rig.playLog->SetMode(PlayLog::Mode::Through);
        bool isDown = false;
        for (double time = 0; time < 8; time += Frame) {
            // Keeps the state of the last frame, so that the first frame of the touch sends Began
            // and the first one after it sends Ended.
            const bool wasDown = std::exchange(isDown, time >= Beat + down && time < Beat + lifted);
            const RhythmGameInput::Finger finger[] = {{1,
                                                       !wasDown ? TouchPhase::Began
                                                       : isDown ? TouchPhase::Stationary
                                                                : TouchPhase::Ended,
                                                       rig.At(1)}};
            // The span holds one finger, or none if it is neither down nor just lifted. It has to
            // include the frame after the lift, or Ended would not arrive.
            rig.Frame(time, std::span(finger, isDown || wasDown));
        }
        return rig.score.score();
    };
    EXPECT_EQ(score(0, 0.1), score(0, 0.05));        // the finger has hit the first note, so the hold earns nothing
    // Half a second early is 30 frames, too far off to hit the note at Beat. Both lifts come
    // before the hold begins, by three and by six frames.
    EXPECT_GT(score(-0.5, 0.2), score(-0.5, 0.15));  // the finger came too early to hit a note: the longer it rests, the more the hold earns
}

TEST(Judge, OneSoundForAChordAndLinesBetweenItsNotes) {
    LiveRig rig(6);
    std::vector<EventNoteData> chord;
    // The lanes are out of order on purpose of the check below: three notes at one time need two
    // lines, whatever order they come in.
    for (int lane : {4, 0, 2}) chord.push_back(MakeNote(25, Beat, lane));
    rig.Start(MakeChart(chord));
    rig.GiveNotes(Beat - 1);
    rig.judge.UpdateTimingLine(Beat - 1);
    EXPECT_EQ(rig.field.LineCount(), 2);
    // All three touches have the same time. Each is judged, but the tap sound is played once, and
    // no line is left when the notes are gone.
    for (int lane : {2, 0, 4}) rig.judge.OnTouchDown(Beat, rig.At(lane), lane, -1);
    EXPECT_EQ(rig.sounds.played, std::vector{LiveSE::Tap});
    EXPECT_EQ(rig.sounds.evals.size(), 3u);
    EXPECT_EQ(rig.field.LineCount(), 0);
    // Lane 1 has no note, so the touch makes the sound of an empty tap.
    rig.judge.OnTouchDown(Beat, rig.At(1), 9, -1);
    EXPECT_EQ(rig.sounds.played.back(), LiveSE::AirTap);
}

TEST(Judge, CalibrationMeasuresTheMeanOfLaterTaps) {
    LiveRig rig(2);
    std::vector<EventNoteData> notes;
    for (int i = 0; i < 10; ++i) notes.push_back(MakeNote(1, 3 + i, 0));
    rig.Start(MakeChart(notes));
    rig.judge.calibrationMeasuringMode = true;
    rig.judge.StartCalibrationMeasuring();
    for (int i = 0; i < 10; ++i) {
        // Seven taps have been judged by now, and the result is still NaN.
        if (i == 7) EXPECT_TRUE(std::isnan(rig.judge.GetCalibrationResult()));
        rig.GiveNotes(3 + i);
        // The first three taps are 200 ms late, the other seven 50 ms. A mean of all ten would be
        // 95 ms, so the expected 50 shows that the early ones are left out.
        rig.judge.OnTouchDown(3 + i + (i < 3 ? 0.2 : 0.05), rig.At(0), i, -1);
        rig.judge.OnUpdate(3.6 + i);
    }
    EXPECT_NEAR(rig.judge.GetCalibrationResult(), 50, 0.01);
}

TEST(Judge, LanesLieWhereTheyAreTouched) {
    for (const int laneCount : {2, 4, 6}) {
        LaneGeometry lanes;
        lanes.maxLane = laneCount;
        std::vector<LaneGeometry::LanePoints> points;
        // Targets are 160 apart and centred on 0: four lanes lie at -240, -80, 80 and 240. The far
        // ends have half that x, so the lanes spread towards the player.
        const auto target = [&](int lane) { return Vector2((float(lane) - float(laneCount - 1) / 2) * 160, -200); };
        for (int i = 0; i < laneCount; ++i) points.push_back({{target(i).x / 2, 200, 1}, target(i)});
        lanes.SetPosInfo(points, 1.25f, false);
        for (int lane = 0; lane < laneCount; ++lane) {
            const Vector2 touch = lanes.GetTouchPosFromLane(lane);
            EXPECT_LT(Maths::Distance(touch, target(lane)), 0.01f) << laneCount << " lanes";
            // The factor 1.25 stretches x alone: 240 is shown at 300, and FromDisplay takes it
            // back.
            EXPECT_LT(Maths::Distance(lanes.ToDisplay(touch), Vector2(touch.x * 1.25f, touch.y)), 0.01f);
            EXPECT_LT(Maths::Distance(lanes.FromDisplay(lanes.ToDisplay(touch)), touch), 0.01f);
            // A touch 10 beside and 30 above a target still belongs to that lane and to no other.
            for (int other = 0; other < laneCount; ++other)
                EXPECT_EQ(lanes.CheckTouchPoint(target(other) + Vector2(10, 30), touch, lane, false), lane == other);
            // A note starts at its first lane's far end and ends on its target.
            PointInfo from, to;
            // The second argument is the way along the lane, from -1 at the far end to 0 on the
            // target.
            lanes.GetPosFromLane(lane, -1, lane, lane, from);
            lanes.GetPosFromLane(lane, 0, lane, lane, to);
            EXPECT_LT(Maths::Distance(Vector2(from.pos), Vector2(points[lane].appear)), 0.01f);
            EXPECT_LT(Maths::Distance(Vector2(to.pos), target(lane)), 0.01f);
        }
    }
}

}  // namespace Ovra::Live
