// Plays an idol's motions in stories and gashas: held poses, actions, switches from an action to a pose, nods, and walking in and out of
// the picture. Poses are requested by name; between two of them she returns to the idle pose, unless loopDirect is set.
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

    // False for an unknown pose, or while she changes her pose (unless Skip was called). loopDirect skips the transition into the pose.
    bool SetPose(std::string_view poseName, bool loopDirect = false);
    bool PlayYes() { return PlayNod(true); }
    bool PlayNo() { return PlayNod(false); }
    void PlayComeIn(InOutDirection direction, float start_time = 0) { ComeIn(direction, start_time, false); }
    void PlayRunComeIn(InOutDirection direction, float start_time = 0) { ComeIn(direction, start_time, true); }
    // is_direct: she disappears at once.
    void PlayGoOut(InOutDirection direction, float end_time = 0, bool is_direct = false);
    void PlayRunGoOut(InOutDirection direction, float end_time = 0);
    void Break();  // takes the idle pose at once
    void Skip();   // in the next frame, completes a pose change, a nod or a walk
    void ForceIdlePose();

    std::string GetCurrentPose() const;  // the name of a pose, or "in", "out", "wait"; empty during a nod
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
    void CheckEnd(STEP now);
    void Enter(STEP next);
    bool Act(STEP now);
    void BackToIdle();
    bool TakeNextPose();
    bool ChangePose(const CommuPose& now, const CommuPose& next, bool isDirect);
    void FinishPose();
    void UpdatePoseChanging(const CommuPose& pose);
    void CheckHeld(const std::string& state);
    bool JumpToEnd(const std::string& state);  // false if the state has no clip
    void MoveByMotion(Vector3 axes);
    void TakeOverPosture();

    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra
