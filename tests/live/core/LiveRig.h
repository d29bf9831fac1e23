// The rules of the rhythm game without picture and sound, for tests.
#pragma once
#include <deque>
#include <memory>
#include <stdexcept>
#include <vector>

#include "live/core/ChartText.h"
#include "live/core/HoldCourse.h"
#include "live/core/LifeMgr.h"
#include "live/core/NoteField.h"
#include "live/core/NoteMgr.h"
#include "live/core/RhythmGameInput.h"
#include "live/core/RhythmGameNoteMgr.h"
#include "live/core/ScoreMgr.h"
#include "live/core/SkillMgr.h"
#include "session/LiveSceneParameter.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

// Seconds per frame at 60 frames a second. Inside LiveRig the same name means the method Frame.
constexpr double Frame = 1 / 60.0;

// Gives the judge pieces that have times and lanes but no picture. Notes and lines are pooled: a
// piece is free once its isUsed is false, and the Create methods reuse free pieces before adding
// new ones. Deques are used because growth at the end leaves pointers to earlier pieces valid.
class PlainField : public NoteField {
public:
    struct Note final : HoldPiece {
        // Set by CreateHold alone. In a reused note it may still be that of an earlier hold, so
        // GetTargetLane reads it only while isHold is true.
        HoldCourse course;
        float lane = 0;
        bool isHold = false, isUsed = false;

        double UpdateFromGame(double t) override { return t; }
        double GetTargetLane(double t) override { return isHold ? course.GetTargetLane(t) : lane; }
        // The height is simply the time, not a place on the screen.
        Vector2 GetHeadPos(double t) override { return {float(GetTargetLane(t)), float(t)}; }
        void Destroy() override { isUsed = false; }
        double GetEndAbsTime() override { return course.endAbsTime; }
        NotePiece* GetChildNote(bool) override { return this; }
        bool EnableHoldParticle() override { return false; }
    };
    struct Line final : TimingLinePiece {
        // Starts as true because a new line is handed out at once, without passing through the
        // search for a free one.
        bool isUsed = true;
        void UpdateFromGame(double, double) override {}
        bool IsActive() override { return isUsed; }
        void Disappear() override { isUsed = false; }
    };
    std::deque<Note> notes;
    std::deque<Line> lines;
    int hits = 0, misHits = 0;

    // Creates the notes up front, each with room for four course nodes, so that taking one needs
    // no new memory while a free note is left. A test counts the allocations during frames.
    PlainField() : notes(256) {
        for (Note& note : notes) note.course.nodes.reserve(4);
    }
    Note& Take(const EventNoteData& data) {
        for (Note& note : notes)
            if (!note.isUsed) return Begin(note, data);
        return Begin(notes.emplace_back(), data);
    }
    // Resets what a previous use left behind, except the course, which CreateHold sets afterwards.
    Note& Begin(Note& note, const EventNoteData& data) {
        note.isUsed = true;
        note.isTouching = false;
        note.isHold = data.IsHold();
        note.lane = data.endPosx;
        return note;
    }
    NotePiece* CreateNote(const EventNoteData& note, bool) override { return &Take(note); }
    HoldPiece* CreateHold(const EventNoteData& data, const NoteMgr& noteMgr, bool) override {
        Note& note = Take(data);
        note.course.Set(data, noteMgr);
        return &note;
    }
    // The comma operator marks a free line as used before its address is returned.
    TimingLinePiece* CreateTimingLine(NotePiece&, NotePiece&) override {
        for (Line& line : lines)
            if (!line.isUsed) return line.isUsed = true, &line;
        return &lines.emplace_back();
    }
    // Lines that have disappeared stay in the pool, so its size would count too many.
    int LineCount() const {
        return int(std::count_if(lines.begin(), lines.end(), [](auto& line) { return line.isUsed; }));
    }
    void ShowHit(Vector2, HitEffectType type) override { ++(type == HitEffectType::None ? misHits : hits); }
    void ShowBound(Vector2, BoundCourse, Vector2) override {}
    void ShowSparks(Vector2, int) override {}
    void Begin() override {}
    void RequestDrawAll() override {}
};

// Keeps sounds in the order in which they were requested. With listens off the vectors don't grow,
// which matters where allocations are counted.
struct HeardSounds : LiveSounds {
    std::vector<LiveSE> played;
    std::vector<Evaluation> evals;
    bool listens = true;
    void PlaySE(LiveSE se) override {
        if (listens) played.push_back(se);
    }
    void PlayEvalSE(Evaluation eva) override {
        if (listens) evals.push_back(eva);
    }
};

// A whole game without a scene. The judge and the input are built from members declared above
// them, and the input's initializer dereferences playLog, so the order of declaration matters.
struct LiveRig {
    Asset<LiveSceneParameterData> param = MakeAsset<LiveSceneParameterData>();
    NoteMgr noteMgr;
    LaneGeometry lanes;
    PlainField field;
    GameDisplays displays;
    HeardSounds sounds;
    ScoreMgr score;
    LifeMgr life;
    SkillMgr skills;
    RhythmGameNoteMgr judge{{lanes, score, life, skills, field, displays, sounds}};
    std::unique_ptr<PlayLog> playLog = std::make_unique<PlayLog>();
    RhythmGameInput input{*playLog, judge, skills, life};

    explicit LiveRig(int laneCount, int difficulty = 0) {
        param->gameMode = GameMode::RhythmGame;
        RhythmGameParameterData& game = param->rhythmGameData;
        game.lane = laneCount;
        game.difficulty = difficulty;
        game.appeal = 10000;
        game.life = 300;
        lanes.maxLane = laneCount;
        std::vector<LaneGeometry::LanePoints> points;
        // Makes at least two lanes of points, even for one lane. LaneX reads maxLane, which
        // therefore has to be set before this loop. Each lane runs from half its x at height 300
        // to its full x at -200, the height that At returns.
        for (int i = 0; i < std::max(laneCount, 2); ++i) points.push_back({{LaneX(i) / 2, 300, 1}, {LaneX(i), -200, 0}});
        lanes.SetPosInfo(points, 1, false);
    }
    // Centres the lanes around zero, 180 apart. With four lanes, lane 0 lies at (0 - 1.5) * 180 =
    // -270 and lane 3 at 270.
    float LaneX(double lane) const { return float((lane - (lanes.maxLane - 1) / 2.0) * 180); }
    Vector2 At(double lane) const { return {LaneX(lane), -200}; }

    // Connects the parts for one chart. Changes to param must be made before this call, and modes
    // of the log and the skills are set after it. The chart comes first because the score factor
    // is worked out from noteMgr's notes. A refused chart throws, which fails the test.
    void Start(Asset<NoteScrObj> chart, std::vector<std::optional<SkillMgr::Card>> cards = {}, int songLevel = 10) {
        if (!noteMgr.SetNoteObj(std::move(chart), *param)) throw std::logic_error("a chart that can't be played");
        noteMgr.SetSpeedMultipleAndDelay(param->rhythmGameData.speedMul, 0);
        score.Init(displays);
        life.Init(displays);
        skills.Init(displays, sounds);
        skills.SetParameter(*param, std::move(cards));
        // The first window is empty and the second lasts from 0 to 1e9 seconds, so skills may fire
        // at any time unless a test sets other windows.
        skills.SetEnableSchedule(0, 0, 0, 1e9);
        skills.SetPlayLog(playLog.get());
        life.SetParameter(*param, skills);
        score.SetParameter(*param, skills);
        score.SetScoreFactor(songLevel, noteMgr);
        judge.SetParameter(*param);
        judge.OnReset(noteMgr, -1);
    }
    // Passes the notes that have become due to the judge. Tests also call it alone, to make a note
    // touchable before the first frame or while a record is resumed.
    void GiveNotes(double time) {
        noteMgr.OnUpdate(time, [&](const EventNoteData& note) { judge.OnNewNote(note); });
    }
    // Runs one frame, with the calls in the game's order.
    void Frame(double time, std::span<const RhythmGameInput::Finger> fingers = {}) {
        // Touches are judged before GiveNotes, so a note that appears in this frame can't be hit
        // before the next one.
        input.UpdateTouches(time, fingers, false);
        judge.UpdateTimingLine(time);
        input.UpdateHoldCheck(time, fingers, {});
        playLog->OnUpdate(time);
        GiveNotes(time);
        judge.OnUpdate(time);
    }
};

// A chart with two beats a second, judgement windows of 10, 15, 20 and 25 frames, and notes that are visible for a bar.
inline Asset<NoteScrObj> MakeChart(std::vector<EventNoteData> notes) {
    // At 120 beats a minute, 480 ticks a beat make 960 ticks a second, the factor in MakeNote. The
    // judgement ranges repeat in groups of four: 10, 15, 20, 25, then 10 again.
    auto chart = MakeAsset<NoteScrObj>();
    chart->ct.emplace_back(120, 4, 4);
    chart->scoreSpeed.fill(1);
    for (size_t i = 0; i < chart->judgeRange.size(); ++i) chart->judgeRange[i] = 10 + float(i % 4) * 5;
    chart->evts = std::move(notes);
    return chart;
}
// A note with its time and length in seconds. Its track is the course's first track plus the lane.
inline EventNoteData MakeNote(int firstTrack, double time, int lane, int type = EventNoteData::SMALL, double length = 0,
                              int endType = EventNoteData::END_NORMAL, std::vector<PolyPoint> poly = {}) {
    // For example, first track 9, time 1.5, lane 3 and length 0.75 give track 12, tick 1440 and a
    // length of 720 ticks. Fractions of a tick are dropped.
    EventNoteData note(firstTrack + lane, type, int(length * 960), float(lane), float(lane), 1, std::move(poly), endType);
    note.tick = int64_t(time * 960);
    return note;
}

}  // namespace Ovra::Live
