// Plays lives automatically, with one finger for each note, for demonstrations and tests.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

namespace Ovra::Live {

struct EventNoteData;
class RhythmGameMgr;

class AutoPlayer : public SceneBehaviour {
    COMPONENT(AutoPlayer, SceneBehaviour)
public:
    static constexpr int StepOrder = -9000;

    // Continues through changes of scenes until End. `rate` is the share of the notes that are played.
    static void Begin(float rate = 1);
    static void End();

    void OnStep() override;

private:
    struct Finger {
        int id;
        const EventNoteData* note;
        double end;
        Vector2 pos;
        int lift = 0;  // frames that the flick at the end has taken so far
    };
    bool Follow(const RhythmGameMgr& game, Finger& finger, double time);
    int FreeId() const;

    float rate_ = 1, due_ = 0;
    std::vector<Finger> fingers_;
    int last_ = 0;  // serial number of the last handled note
};

}  // namespace Ovra::Live
