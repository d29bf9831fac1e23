// One idol of the unit on the last panel: her card's awakening gauge, her affection and her fans.
#pragma once
#include <functional>
#include <memory>

#include "engine/core/SceneObject.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Ovra {

class AwakeningGaugeMaxEffect;
class FlipstageEffectLayer;

namespace Lumeth {

namespace Gasha {
class GashaTextWindow;
}

namespace LiveResult {

class LiveResultIdolStatus : public SceneBehaviour {
    COMPONENT(LiveResultIdolStatus, SceneBehaviour)
public:
    using EffectCreator = std::function<std::shared_ptr<AwakeningGaugeMaxEffect>()>;

    Ref<Text> irName_, irAwakeGauge_, irAddAwakeGauge_, irAffection_, irAddAffection_, irFan_, irAddFan_, irFukidashiText_;
    Ref<SceneObject> irAwakeGaugeBarRect_, irMemorial_, irFukidashi_;
    Ref<Image> filterUpper, filterLower;  // darken idols who weren't on stage; may be missing

    Routine Initialize(Connection::ResultIdol iResult, Connection::CardStatus iCard, EffectCreator setAwakeAnimCreator,
                       Gasha::GashaTextWindow* setTextWindow, std::shared_ptr<FlipstageEffectLayer> animationLayer, int Index, bool isSolo);
    Routine Play();
    bool IsSpeaking() const { return isStanzaVoice_; }  // the screen waits for her
    void OnSkip();  // ends her line, or else the counting

    // The highest quarter of the gauge that has been passed: 25, 50, 75, or 0.
    static int PassedQuarter(int begin, int end, int max);

    void OnStep() override;

private:
    Routine GaugeUp();
    Routine CheerAt(int percent);
    Routine WaitVoice();
    Routine AwakeGaugeMaxAnimation();
    void AnimationCallBack(int number);
    void ShowGauge(int value) const;

    Connection::ResultIdol idolResult_;
    Connection::CardStatus targetCardStatus_;
    int positionIndex_ = 0;
    bool isSkip_ = false;
    bool isStanzaVoice_ = false, isForceStanzaVoiceEnd_ = false;  // IsSpeaking; a tap has ended that
    int animationCallbackIndex_ = 0;                              // the last message that was spoken
    EffectCreator awakeAnimationCreator_;
    std::shared_ptr<AwakeningGaugeMaxEffect> awakeAnimation_;
    Gasha::GashaTextWindow* textWindow_ = nullptr;
    std::shared_ptr<FlipstageEffectLayer> awakeAnimationLayer_;
};

}  // namespace LiveResult
}  // namespace Lumeth
}  // namespace Ovra
