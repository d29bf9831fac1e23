// Moves an idol in the 3D home or on the greeting screen: she stands, sits, turns, walks along paths, plays acts and reacts to touches.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

namespace CharaLumethActScript {
struct Act;
struct ActSequence;
struct Script;
struct TouchReaction;
}  // namespace CharaLumethActScript
namespace Lumeth {
class LumethPath;
}

class CharacterActorLumeth : public CharacterActorBase {
public:
    enum class STEP { None = -1, Idle, Move, Turn, Act, TouchReaction, Idle_sit, SitDown, StandUp, ComeIn, Greeting, Num };
    enum class ActDirection { None = -1, Right, Left, Num };
    static constexpr int ACT_NUM_MAX = 4, T_REACT_NUM_MAX = 4;

    explicit CharacterActorLumeth(Character& chr);
    ~CharacterActorLumeth() override;

    // ---- standing, sitting, walking ----

    void PlayIdlePose();  // if an act plays, its end comes first
    void PlayIdleSitPose();
    void ForceIdlePose();  // at once
    void ForceIdleSitPose();
    // Includes standing up, turns and sitting down. False unless she is idle or plays an act.
    bool StartMove(Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options = {});
    void StartTurn(float angle);  // to this angle, not by it; degrees about the up axis
    void SitDown(ActDirection direction);
    void StandUp(ActDirection direction);
    void PlayComeIn();
    bool IsNowIdlePose() const;  // true if she stands or sits idle and nothing else is requested
    STEP GetStep() const;

    // ---- acts ----

    bool PlayAct(std::string_view actId, std::shared_ptr<const CharaLumethActScript::ActSequence> sequence);
    bool PlayAct(std::string_view actId, int loopVariation);
    bool PlayWalkThroughAct(std::string_view actId, Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options = {});
    bool RePlayCurrentAct();
    std::string GetCurrentAct() const;  // empty outside acts
    int GetCurrentActLoopVariation() const;
    bool IsNowActLooped() const;  // true for one frame after each end of a loop, and always outside acts

    void AttachActScript(std::shared_ptr<const CharaLumethActScript::Script> script);
    void DetachActScript();
    const CharaLumethActScript::Script* GetActScript() const;
    void AttachAct(const std::vector<std::string>& act_names);  // adds the acts and starts to load their clips
    void DetachActs();
    bool IsActRegistered(std::string_view act_name) const;
    const std::array<std::shared_ptr<const CharaLumethActScript::Act>, ACT_NUM_MAX>& GetRegisteredAct() const;
    const std::array<std::shared_ptr<const CharaLumethActScript::TouchReaction>, T_REACT_NUM_MAX>& GetRegisteredTouchReaction() const;

    // ---- touches ----

    bool PlayTouchReaction(std::string_view id);
    bool PlayTouchReaction();  // repeats the latest reaction, or plays the state "reac" if there was none; false unless she stands idle
    bool SetTouchReactionEndTrigger();
    bool IsNowTouchReaction() const;
    bool IsNowTouchReactionEnable() const;  // true only during the loop of an act
    std::string GetCurrentTouchReaction() const;

    // Moves and turns the character to where the clip has taken her model, so that the next clip begins there.
    void TakeOverPosture();

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;
    void on_finish_reload_anim_bundle_entity() override;

private:
    class StepAct;
    class StepTouchReac;
    struct State;
    using Pairs = std::vector<std::pair<std::string, std::string>>;  // names of a placeholder clip (without "dmy_zoq_") and its replacement

    void CheckEnd(STEP now);
    void Enter(STEP next);
    void Act(STEP now, float delta_time);
    void TakeCommand();
    void StartMove(Lumeth::LumethPath& path, const CharacterMoveOptions& options, STEP now);
    void ForceIdle(STEP next);
    void MoveByMotion();
    void RegisterActs(const std::vector<std::string>& act_names);
    Pairs BasicClips() const;
    void OverrideAnimations(const Pairs& pairs);
    void OverrideActs();
    void ResetActOverrides();
    int FindAct(std::string_view name) const;  // index of its slot, or -1
    int FindTouchReaction(std::string_view name) const;

    std::unique_ptr<State> state_;
};

}  // namespace Ovra
