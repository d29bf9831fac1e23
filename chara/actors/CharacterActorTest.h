// Plays any clip.
#pragma once
#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

class CharacterActorTest : public CharacterActorBase {
public:
    explicit CharacterActorTest(Character& chr) : CharacterActorBase(chr) {}

    void PlayAnimation(Asset<Clip> clip);
    void ReplayAnimation();
    const Asset<Clip>& GetAnimation() const { return current_clip; }
    void SetAnimationLoop(bool is_loop) { is_anim_loop = is_loop; }
    void SetResetSwayWhenLooped(bool is_reset) { reset_sway_when_loop = is_reset; }
    bool IsResetSwayWhenLooped() const { return reset_sway_when_loop; }
    // Holds the pose of that second.
    void SetExternalAnimationTime(float time) { external_time = time; }
    void DisableExternalAnimationTime() { external_time = -1; }

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;
    void late_execute_entity(float delta_time) override;

private:
    std::string initial_clip_name;
    bool is_anim_loop = true, reset_sway_when_loop = false;
    Asset<Clip> current_clip;
    float external_time = -1;
};

}  // namespace Ovra
