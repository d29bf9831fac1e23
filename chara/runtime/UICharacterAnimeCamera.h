// Moves a camera by a clip, which animates its position, the point that it looks at, and its lens.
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
    void SetEnded();  // jumps to the clip's end
    bool IsNowAnimationEnded() const;
    void Release();  // puts the controller's own clip back

    void OnWake() override;
    void OnStart() override { Stop(); }
    void OnLateStep() override;

private:
    Ref<SceneObject> tgtS, baseS, tgt, camBase;  // tgtS: camera's target; baseS: camera's position; tgt: unused; camBase: has the lens
    Ref<StateController> anim_;
    Asset<Overrides> animOverCtrl_;
    std::string initialClipName_;
    float animationClipLength_ = 0;
    bool isPlaying_ = false;
};

}  // namespace Ovra
