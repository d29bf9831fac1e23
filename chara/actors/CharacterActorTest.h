// Plays any clip.
#pragma once
#include "chara/actors/CharacterActorBase.h"

namespace Ovra {

// Keeps the current clip and the settings for looping, sway and external time. PlayAnimation
// stores the clip so that ReplayAnimation can start it again, and the frame methods read the
// settings anew, so a change needs no restart.
class CharacterActorTest : public CharacterActorBase {
public:
    explicit CharacterActorTest(Character& chr) : CharacterActorBase(chr) {}

    void PlayAnimation(Asset<Clip> clip);
    void ReplayAnimation();
    // Null until a clip has been played.
    const Asset<Clip>& GetAnimation() const { return currentClip_; }
    void SetAnimationLoop(bool is_loop) { isAnimLoop_ = is_loop; }
    void SetResetSwayWhenLooped(bool is_reset) { resetSwayWhenLoop_ = is_reset; }
    bool IsResetSwayWhenLooped() const { return resetSwayWhenLoop_; }
    // Shows the clip's pose at `time` (in seconds) until DisableExternalAnimationTime is called.
    void SetExternalAnimationTime(float time) { externalTime_ = time; }
    void DisableExternalAnimationTime() { externalTime_ = -1; }

    void OnAnimatorAttached() override;

protected:
    void on_create_entity() override;
    void execute_entity(float delta_time) override;
    void late_execute_entity(float delta_time) override;

private:
    // The key under which every new clip is put into the controller.
    std::string initialClipName_;
    bool isAnimLoop_ = true, resetSwayWhenLoop_ = false;
    Asset<Clip> currentClip_;
    // In seconds; negative while the clip runs by itself.
    float externalTime_ = -1;
};

}  // namespace Ovra
