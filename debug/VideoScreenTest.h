// Shows the cameras' picture on the stage's LED screen, optionally in changing colours. The panel "BackScrDebugPanel" has toggles for this.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"

class Target;

namespace Ovra::Live {

class VideoScreenTest : public SceneBehaviour {
    COMPONENT(VideoScreenTest, SceneBehaviour)
public:
    bool showVideo = false;
    float colorPeriod = 3;  // seconds

    void SetScreenRT(Target* picture);
    void OnBSRndColorTgl(bool on);

    void OnWake() override;
    void OnStart() override { StartRoutine(Play()); }
    void OnDestroyed() override;

private:
    struct HSV {
        float hue = 0, saturation = 1, value = 1;
    };
    Routine Play();
    void initUI();
    void setTexture();
    void restartRndColor();
    void rndColor();

    Asset<Material> mat2_;
    Ref<SceneObject> screen2_, backScrDebugPanel_;
    Ref<Target> rt_;
    float screenRatio_ = 1, colTimer_ = 0;
    bool showBSPanel_ = false, rndColOn_ = false;
    HSV hsv0_, hsv1_;
    uint64_t listener_ = 0;
};

}  // namespace Ovra::Live
