// The judgement of the rhythm game: knows the notes in view, and turns touches into hits, holds and misses.
//
// Times are the live's time minus the player's delay, positions are in the game's own units. If a tap fits several notes, it
// counts for the one that came into view first.
#pragma once
#include <functional>
#include <vector>

#include "live/core/GameDisplays.h"
#include "live/core/JudgeWindows.h"
#include "live/core/LaneGeometry.h"
#include "live/core/LiveNote.h"
#include "live/core/LiveSounds.h"
#include "live/core/TimingLines.h"

namespace Ovra::Live {

class LifeMgr;
class LiveSceneParameterData;
class NoteField;
class NoteMgr;
class ScoreMgr;
class SkillMgr;
enum class BoundCourse;

class RhythmGameNoteMgr {
public:
    struct Parts {
        const LaneGeometry& lanes;
        ScoreMgr& score;
        LifeMgr& life;
        SkillMgr& skills;
        NoteField& field;
        GameDisplays& displays;
        LiveSounds& sounds;
    };
    explicit RhythmGameNoteMgr(const Parts& parts);

    void SetParameter(const LiveSceneParameterData& param);
    void OnReset(const NoteMgr& noteMgr, double time);
    void Clear();
    void OnSeek(double curTime, bool isDebug);

    void OnNewNote(const EventNoteData& note);  // call it when a note comes into view
    void OnUpdate(double time);
    void Draw(double time);
    void UpdateSkills(double time);
    void UpdateTimingLine(double time);
    void CheckMiss(double time);

    // `dir`: the finger's latest movement. `nearTouchId`: another touch at nearly the same place and time, or -1.
    void OnTouchDown(double time, Vector2 pos, int touchId, int nearTouchId);
    void OnTouchMove(double time, Vector2 pos, int touchId, Vector2 dir);
    void OnTouchUp(double time, Vector2 pos, int touchId, Vector2 dir);
    // A hold check: ResetHoldCheck, OnTouchHold for each finger that is down, then DetectHoldBreak.
    void ResetHoldCheck();
    void OnTouchHold(double time, Vector2 pos, int touchId);
    bool DetectHoldBreak(double time);  // whether a hold was let go

    bool HasHoldNote(double time) const;
    bool IsAnyHoldTouching(bool& isVariable) const;
    const LaneGeometry& Lanes() const { return lanes_; }
    const JudgeWindows& Windows() const { return windows_; }
    const std::vector<LiveNote>& Notes() const { return notes_; }

    std::function<void()> onSpecialAppeal;  // called when the special note is hit
    bool dispBoundEffect = true;

    // ---- measuring the player's delay: notes aren't drawn; a flash marks the time of each ----

    bool calibrationMeasuringMode = false;
    double deviceNoteDelay = 0;  // seconds
    void StartCalibrationMeasuring();
    float GetCalibrationResult() const;  // milliseconds; NaN after too few taps
    void UpdateAutoFlash(double time);

private:
    enum class TapConsume { None, Press, FrickLeft, FrickRight, FrickUp, Hold };
    // What a finger's latest touch was used for. After a tap or flick, the finger does nothing else until it moves on.
    struct TapConsumeInfo {
        int touchId;
        TapConsume consume;
        int lane;
        double lastEventTime;
        bool IsBusy() const { return consume != TapConsume::None && consume != TapConsume::Hold; }
    };
    struct CalibrationTap {
        int noteNo;
        double diffTime;
    };
    struct Target {  // where a note must be touched
        double lane;
        Vector2 pos;
    };

    Target TargetOf(const LiveNote& note, double time) const;
    Evaluation Evaluate(double time, double tgtTime, bool isFlickOrHoldEnd) const;  // skills may raise it
    // Seconds by which the times for hits are later while the player's delay is measured. With wireless headphones, whose sound may come 0.25 s
    // late, a touch would otherwise count for the next note.
    double CalibrationAdjust() const { return calibrationMeasuringMode ? deviceNoteDelay + 0.1 : 0; }
    bool IsResuming() const;
    bool IsQuiet() const { return IsResuming() || calibrationMeasuringMode; }
    int LaneIndex(double lane) const;

    void TakeTouch(LiveNote& note, Evaluation eva, double time, Vector2 pos, int touchId, bool isNear);
    void TakeFlick(LiveNote& note, Evaluation eva, double time, const Target& target, int touchId, Vector2 dir);
    void LetGo(LiveNote& note, double time, Vector2 dir);
    void Judge(const LiveNote& note, Evaluation eva, double time, bool hasSound);
    void PayHold(LiveNote& note, double time);
    void ShowResult(Evaluation eva, Vector2 at, BoundCourse course, Vector2 dir);
    // False if another note due at the same time has already played this sound. Otherwise keeps the others from playing it again.
    bool TakeSound(LiveNote& note, bool isEnd);
    void DeleteNote(LiveNote& note);

    TapConsumeInfo* FindConsumed(int touchId);
    void FreeIfMovedOn(TapConsumeInfo& consumed, Vector2 pos, Vector2 dir) const;

    const LaneGeometry& lanes_;
    ScoreMgr& scoreMgr_;
    LifeMgr& lifeMgr_;
    SkillMgr& skillMgr_;
    NoteField& field_;
    GameDisplays& displays_;
    LiveSounds& sounds_;
    const LiveSceneParameterData* param_ = nullptr;
    const NoteMgr* noteMgr_ = nullptr;

    JudgeWindows windows_;
    std::vector<LiveNote> notes_;  // in the order in which they came into view
    int noteSerialNo_ = 1;
    TimingLines lines_;
    std::vector<TapConsumeInfo> consumed_;
    std::vector<CalibrationTap> calibrationTaps_;
    double nextCheckMissTime_ = 0, prevAutoFlashTime_ = 0;
};

}  // namespace Ovra::Live
