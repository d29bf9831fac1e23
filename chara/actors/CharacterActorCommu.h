// Plays the poses of a story: held ones, actions, switches from one into the other, nods, and walking in and out of the
// picture. Poses are asked for by name and wait in a queue; between two, she passes through the idle pose.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/CharacterActorBase.h"
#include "chara/actors/CommuPoseSet.h"

namespace Ovra {

struct CommuPose;

class CharacterActorCommu : public CharacterActorBase {
public:
    using PoseSet = CommuPoseSet;
    enum class STEP { None = -1, Pose, YesNo, ComeIn, GoOut, Private, Waiting, Num };
    enum class InOutDirection { None = -1, Right, Left, Num };

    explicit CharacterActorCommu(Character& chr);
    ~CharacterActorCommu() override;

    // False when she can't: an unknown pose, or a change under way. Direct: without the way into it.
    bool SetPose(std::string_view poseName, bool loopDirect = false);
    bool PlayYes() { return PlayNod(true); }
    bool PlayNo() { return PlayNod(false); }
    void PlayComeIn(InOutDirection direction, float start_time = 0) { ComeIn(direction, start_time, false); }
    void PlayRunComeIn(InOutDirection direction, float start_time = 0) { ComeIn(direction, start_time, true); }
    // Direct: she is gone at once.
    void PlayGoOut(InOutDirection direction, float end_time = 0, bool is_direct = false);
    void PlayRunGoOut(InOutDirection direction, float end_time = 0);
    void Break();          // idle at once
    void Skip();           // whatever is under way or queued has happened by the next frame
    void ForceIdlePose();

    std::string GetCurrentPose() const;  // or "in", "out", "wait"; empty during a nod
    bool IsNowPoseChanging() const;
    const std::string& GetPoseSetName() const;
    const std::shared_ptr<PoseSet>& GetPoseSet() const;

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;

private:
    bool PlayNod(bool isYes);
    void ComeIn(InOutDirection direction, float start_time, bool is_run);

    bool RunStep(float delta_time);
    void Leave(STEP now);
    void Enter(STEP next);
    bool Act(STEP now);
    void BackToIdle();
    bool TakeNextPose();
    void FinishPose();
    void UpdatePoseChanging(const CommuPose& pose);
    void CheckHeld(const std::string& state);
    bool JumpToEnd(const std::string& state);  // false when nothing plays there
    void MoveByMotion(Vector3 axes);
    void TakeOverPosture();

    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra
