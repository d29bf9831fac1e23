// What happens in a cut from one of its frames to another: a line, a pose, a move of the camera.
//
//   // FacialActor.h
//   class FacialActor : public ICutActorInterface {
//   public:
//       explicit FacialActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), facialId_(row.Int(5)) {}
//       void onEnter() override;
//   // FacialActor.cpp
//   static const CutRow rows({"actor_facial", "add_facial"}, AddActor<FacialActor>);
//
// None derives from another. What lasts beyond a cut must be so after a skip, too.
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
    virtual void onBreak() {}  // has begun, and shall be at its end at once
    virtual void onSkip() {}   // hasn't begun, and shall leave all as if it had run
    virtual void OnPause() {}  // these two only while it runs
    virtual void OnResume() {}
};

}  // namespace Ovra
