// Base of actors. An actor is something that happens between two frames of a cut, such as a line, a pose or a camera movement.
//
//   // FaceActors.h
//   class FacialActor : public ICutActorInterface {
//   public:
//       explicit FacialActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), facialId_(row.Int(5)) {}
//       void onEnter() override;
//   // FaceActors.cpp
//   static const CutRow facial({"actor_facial", "add_facial"}, AddActor<FacialActor>);
//
// Don't use an actor as the base of another one: ADVActorList::All finds only exact classes. A skip (onBreak, onSkip) must have the
// same lasting effects as playing.
#pragma once
#include "story/engine/CutRow.h"

namespace Ovra {

class ICutActorInterface {
public:
    std::string cutId;
    int seqId = 0;
    int from_cut = 0, to = 0;  // the cut's frames in which it begins and ends
    bool isEnter = false, isExit = false;
    int skipPlace = -1;  // in SkipOrder; -1: a skip ignores it

    ICutActorInterface() = default;
    explicit ICutActorInterface(const Sequences& row) : cutId(row.arg1), seqId(row.seq_id), from_cut(row.Int(2)), to(row.Int(3)) {}
    ICutActorInterface(const ICutActorInterface&) = delete;
    virtual ~ICutActorInterface() = default;

    virtual void onEnter() {}  // on its first frame
    virtual void update() {}   // on the frames between
    virtual void onExit() {}   // on its last frame
    virtual void onBreak() {}  // skipped while it runs: go to the end at once
    virtual void onSkip() {}   // skipped before it began: leave everything as if it had run
    virtual void OnPause() {}  // OnPause and OnResume are only called while it runs
    virtual void OnResume() {}
};

}  // namespace Ovra
