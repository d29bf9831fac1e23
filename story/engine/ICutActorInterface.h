// Base of actors: what happens in a cut between two of its frames, such as a line, a pose or a camera movement.
//
//   // FacialActor.h
//   class FacialActor : public ICutActorInterface {
//   public:
//       explicit FacialActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), facialId_(row.Int(5)) {}
//       void onEnter() override;
//   // FacialActor.cpp
//   static const CutRow rows({"actor_facial", "add_facial"}, AddActor<FacialActor>);
//
// Don't derive an actor from another one. Lasting effects must also be there after a skip (onBreak, onSkip).
#pragma once
#include "story/engine/CutRow.h"

namespace Ovra {

class ICutActorInterface {
public:
    std::string cutId;
    int seqId = 0;
    int from_cut = 0, to = 0;  // frames of the cut, at the rate at which cuts are played
    bool isEnter = false, isExit = false;

    ICutActorInterface() = default;
    explicit ICutActorInterface(const Sequences& row) : cutId(row.arg1), seqId(row.seq_id), from_cut(row.Int(2)), to(row.Int(3)) {}
    ICutActorInterface(const ICutActorInterface&) = delete;
    virtual ~ICutActorInterface() = default;

    virtual void onEnter() {}  // on its first frame
    virtual void update() {}   // on those between
    virtual void onExit() {}   // on its last
    virtual void onBreak() {}  // skipped while it runs: go to the end at once
    virtual void onSkip() {}   // skipped before it began: leave everything as if it had run
    virtual void OnPause() {}  // these two only while it runs
    virtual void OnResume() {}
};

}  // namespace Ovra
