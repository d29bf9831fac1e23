// One idol on the last panel of a live's result: her card's awakening gauge, her affection and her fans.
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
    Ref<Image> filterUpper, filterLower;  // pale covers for idols who weren't on stage in a solo live; the centre has none

    Routine Initialize(Connection::ResultIdol iResult, Connection::CardStatus iCard, EffectCreator setAwakeAnimCreator,
                       Gasha::GashaTextWindow* setTextWindow, std::shared_ptr<FlipstageEffectLayer> animationLayer, int Index, bool isSolo);
    Routine Play();
    bool IsSpeaking() const { return isStanzaVoice_; }  // true while the panel waits for her comment on the gauge
    void OnSkip();                                      // ends her comment or, if there is none, the counting

    // The highest quarter that the gauge passes from begin to end, in percent: 25, 50 or 75; 0 if none.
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
    // isStanzaVoice_: see IsSpeaking; isForceStanzaVoiceEnd_: a tap has ended her comment
    bool isStanzaVoice_ = false, isForceStanzaVoiceEnd_ = false;
    int animationCallbackIndex_ = 0;  // the number of the message that was spoken last
    EffectCreator awakeAnimationCreator_;
    std::shared_ptr<AwakeningGaugeMaxEffect> awakeAnimation_;
    Gasha::GashaTextWindow* textWindow_ = nullptr;
    std::shared_ptr<FlipstageEffectLayer> awakeAnimationLayer_;
};

}  // namespace LiveResult
}  // namespace Lumeth
}  // namespace Ovra
