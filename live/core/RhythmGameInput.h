// Turns fingers and keys into events of the play record, and the events that it hands back into touches of the judgement. So
// play, replay and resume come to the same result. Positions are the game's own units.
#pragma once
#include <array>
#include <functional>
#include <span>
#include <vector>

#include "engine/toolkit/Touches.h"
#include "live/core/PlayLog.h"

namespace Ovra::Live {

class LifeMgr;
class RhythmGameNoteMgr;
class SkillMgr;

class RhythmGameInput {
public:
    struct Finger {
        int id;
        TouchPhase phase;
        Vector2 pos;
    };
    struct KeyState {
        bool isDown = false, isUp = false, isHeld = false;  // pressed or released in this frame
    };
    using KeyColumn = std::array<KeyState, 4>;  // tap, flick to the left, to the right, up
    using KeyColumns = std::array<KeyColumn, 6>;  // one a lane

    RhythmGameInput(PlayLog& playLog, RhythmGameNoteMgr& judge, SkillMgr& skills, LifeMgr& life);

    // Calls of one frame, in this order. Downs only while the player's delay is measured.
    void UpdateTouches(double t, std::span<const Finger> fingers, bool downsOnly);
    void UpdateKeys(double t, const KeyColumns& keys);
    void UpdateHoldCheck(double t, std::span<const Finger> fingers, const KeyColumns& keys);

    static KeyColumns ReadKeys(int laneCount);
    static std::string NamesOfKeys(int laneCount);  // that tap, from the left

    // Plays the stored record up to its end, each event among the notes that were in view then. `giveNotes` brings them into
    // view up to a time of the judging clock. New touches are numbered on from there.
    void Resume(const std::function<void(double)>& giveNotes);

    void ForgetTouches() { touches_.clear(); }  // when the song begins anew or goes on: fingers have come and gone since
    int numContinue = 1;                        // one more with each recovery

    void OnReplayEvent(const PlayLog::EventData& evt);

private:
    // A finger that the judgement follows, with where it has been in the last moments.
    class TouchInfo {
    public:
        explicit TouchInfo(int touchId) : touchId(touchId) {}
        void AppendPos(double time, Vector2 pos);
        Vector2 GetMoveDir(Vector2 pos) const;  // from the farthest of these places
        Vector2 GetLastPos() const { return count_ ? places_[count_ - 1].pos : Vector2(); }
        double GetLastTime() const;

        int touchId;

    private:
        struct Place {
            double time;
            Vector2 pos;
        };
        std::array<Place, 64> places_;
        int count_ = 0;
    };
    struct FingerTouch {  // what a finger is called in events
        int touchId = -1;
        Vector2 lastPos;
    };

    TouchInfo* FindTouch(int touchId);
    void Move(double t, FingerTouch& finger, Vector2 pos);

    PlayLog& playLog_;
    RhythmGameNoteMgr& judge_;
    SkillMgr& skills_;
    LifeMgr& life_;
    std::vector<TouchInfo> touches_;
    int lastTouchId_ = 0;
    std::array<FingerTouch, Touches::Most> fingers_;
    std::array<std::array<int, 4>, 6> keyTouches_{};
    int touchHash_ = 0, touchHashPrev_ = 0;  // grows with each touch that was handled
};

}  // namespace Ovra::Live
