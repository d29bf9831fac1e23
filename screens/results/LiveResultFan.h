// The last panel of the result: the fans that the live has won, and for each idol her awakening gauge, affection and fans.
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
    std::vector<Ref<LiveResultIdolStatus>> irIdolStatus;  // in the order of the unit's members
    Ref<SceneObject> textWindow;                          // shows what the idols say about a full gauge
    Ref<SceneObject> awakeAnimationLayer;                 // active during the animation of a full gauge
    Ref<SceneObject> skipFilter;                          // takes taps to skip; inactive during the animation of a full gauge

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReply);
    Routine Play();
    void OnSkip() override;
    void OnStep() override;

private:
    std::shared_ptr<AwakeningGaugeMaxEffect> CreateAwakeAnimation();

    Reply finishReply_;
    Gasha::GashaTextWindow textWindowController_;
    std::shared_ptr<FlipstageEffectLayer> animationLayer_;
    Asset<SceneObject> awakeAnimationBlueprint_;
    std::shared_ptr<AwakeningGaugeMaxEffect> animationEffect_;  // shared by all idols
};

}  // namespace Lumeth::LiveResult
}  // namespace Ovra
