// The last panel: the fans that the live has won, and how close each idol has come to her producer.
#pragma once
#include "screens/gasha/GashaTextWindow.h"
#include "screens/results/LiveResultPanel.h"

class Text;

namespace Ovra {

class AwakeningGaugeMaxEffect;
class FlipstageEffectLayer;

namespace Lumeth::LiveResult {

class LiveResultIdolStatus;

class LiveResultFan : public LiveResultPanel {
    COMPONENT(LiveResultFan, LiveResultPanel)
public:
    Ref<Text> irAwakeGauge_, irFan_, irAddFan_;
    std::vector<Ref<LiveResultIdolStatus>> irIdolStatus;  // as the unit stands
    Ref<SceneObject> textWindow;                          // for the idols' lines about a full gauge
    Ref<SceneObject> awakeAnimationLayer;                 // active while they do
    Ref<SceneObject> skipFilter;                          // takes taps to skip, except then

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReplay);
    Routine Play();
    void OnSkip() override;
    void OnStep() override;

private:
    std::shared_ptr<AwakeningGaugeMaxEffect> CreateAwakeAnimation();

    Reply finishReplay_;
    Gasha::GashaTextWindow textWindowController_;
    std::shared_ptr<FlipstageEffectLayer> animationLayer_;
    Asset<SceneObject> awakeAnimationBlueprint_;
    std::shared_ptr<AwakeningGaugeMaxEffect> animationEffect_;  // one for all of them
};

}  // namespace Lumeth::LiveResult
}  // namespace Ovra
