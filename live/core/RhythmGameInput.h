// Turns fingers and keys into events for the play record, and passes the events that come back from it to the judgement. So play,
// replay and resume have the same result. Positions are in the game's own units.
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
        bool isDown = false, isUp = false, isHeld = false;  // isDown: pressed in this frame; isUp: released in this frame; isHeld: down now
    };
    using KeyColumn = std::array<KeyState, 4>;    // tap, flick to the left, to the right, up
    using KeyColumns = std::array<KeyColumn, 6>;  // one for each lane

    RhythmGameInput(PlayLog& playLog, RhythmGameNoteMgr& judge, SkillMgr& skills, LifeMgr& life);

    // Called in this order in each frame that the player plays. `downsOnly`: ignores all but taps; set while the delay is measured or tested.
    void UpdateTouches(double t, std::span<const Finger> fingers, bool downsOnly);
    void UpdateKeys(double t, const KeyColumns& keys);
    void UpdateHoldCheck(double t, std::span<const Finger> fingers, const KeyColumns& keys);

    static KeyColumns ReadKeys(int laneCount);
    static std::string NamesOfKeys(int laneCount);  // the names of the keys that tap, from left to right

    // Passes all events of the stored record to the judgement. Before each event, `giveNotes` is called with its time and must bring
    // into view the notes that were visible then. New touches get higher ids than the recorded ones.
    void Resume(const std::function<void(double)>& giveNotes);

    void ForgetTouches() { touches_.clear(); }  // call it when the song restarts or goes on: fingers may have been lifted
    int numContinue = 1;                        // 1 until the player has paid to go on after losing all life, then 2, and so on

    void OnReplayEvent(const PlayLog::EventData& evt);

private:
    // A finger that the judgement follows, with its latest positions.
    class TouchInfo {
    public:
        explicit TouchInfo(int touchId) : touchId(touchId) {}
        void AppendPos(double time, Vector2 pos);
        Vector2 GetMoveDir(Vector2 pos) const;  // from the farthest of its latest positions to `pos`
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
    struct FingerTouch {  // the id of a finger's touch in the events, and the position reported last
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
    int touchHash_ = 0, touchHashPrev_ = 0;  // number of touch events handled so far; touchHashPrev_: the same at the latest hold check
};

}  // namespace Ovra::Live
