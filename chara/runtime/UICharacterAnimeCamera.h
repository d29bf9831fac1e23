// Moves a camera along a clip: where it stands, what it looks at, and its lens.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

class Camera;
class Overrides;
class StateController;

namespace Ovra {

class UICharacterAnimeCamera : public SceneBehaviour {
    COMPONENT(UICharacterAnimeCamera, SceneBehaviour)
public:
    Ref<Camera> target_camera;

    void PlayAnimation(Asset<Clip> clip, float in_speed = 1);
    void Play(float in_speed = 1);  // restarts the clip
    void Stop();
    void SetEnded();                // rests in the last pose
    bool IsNowAnimationEnded() const;
    void Release();                 // lets the clip go

    void OnWake() override;
    void OnStart() override { Stop(); }
    void OnLateStep() override;

private:
    Ref<SceneObject> tgtS, baseS, tgt, camBase;  // the target, the base, unused, and the camera itself
    Ref<StateController> anim_;
    Asset<Overrides> animOverCtrl_;
    std::string initialClipName_;
    float animationClipLength_ = 0;
    bool isPlaying_ = false;
};

}  // namespace Ovra
