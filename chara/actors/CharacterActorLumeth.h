// Lives in the 3D home: stands, sits, turns, walks along paths, plays the acts of its room and reacts to touches.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

namespace CharaLumethActScript {
class Act;
class ActSequence;
class Script;
class TouchReaction;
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

    // ---- standing, sitting, going; where a request can't be followed now, it answers false ----

    void PlayIdlePose();  // an act plays its end first
    void PlayIdleSitPose();
    void ForceIdlePose();  // at once
    void ForceIdleSitPose();
    bool StartMove(Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options = {});  // with standing up, turns and sitting down
    void StartTurn(float angle);  // to that angle of the character
    void SitDown(ActDirection direction);
    void StandUp(ActDirection direction);
    void PlayComeIn();
    bool IsNowIdlePose() const;  // with nothing to follow
    STEP GetStep() const;

    // ---- acts ----

    bool PlayAct(std::string_view actId, const CharaLumethActScript::ActSequence& sequence);
    bool PlayAct(std::string_view actId, int loopVariation);
    bool PlayWalkThroughAct(std::string_view actId, Ref<Lumeth::LumethPath> path, const CharacterMoveOptions& options = {});
    bool RePlayCurrentAct();
    std::string GetCurrentAct() const;  // empty outside acts
    int GetCurrentActLoopVariation() const;
    bool IsNowActLooped() const;  // in the frame in which a loop has come round

    void AttachActScript(std::shared_ptr<const CharaLumethActScript::Script> script);
    void DetachActScript();
    const CharaLumethActScript::Script* GetActScript() const;
    void AttachAct(const std::vector<std::string>& act_names);  // loads what they need
    void DetachActs();
    bool IsActRegistered(std::string_view act_name) const;
    const std::array<const CharaLumethActScript::Act*, ACT_NUM_MAX>& GetRegisteredAct() const;
    const std::array<const CharaLumethActScript::TouchReaction*, T_REACT_NUM_MAX>& GetRegisteredTouchReaction() const;

    // ---- touches ----

    bool PlayTouchReaction(std::string_view id);
    bool PlayTouchReaction();  // the last one again
    bool SetTouchReactionEndTrigger();
    bool IsTouchReactionEndTrigger() const;
    bool IsNowTouchReaction() const;
    bool IsNowTouchReactionEnable() const;  // while the loop of an act plays
    std::string GetCurrentTouchReaction() const;

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;
    void on_finish_reload_anim_bundle_entity() override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Ovra
