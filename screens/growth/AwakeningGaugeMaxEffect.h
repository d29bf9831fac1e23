// Tells that a card can now be awakened: the card appears, and its idol speaks. The caller shows her lines when the callback asks
// for them.
//
//   effect->CardTexture = ...; effect->IsSRorSSR = ...; effect->CardPosition = place in the unit;
//   effect->StartMessageCallback = [this](int number) { ... };   a balloon has opened: 1, and for SR and SSR 2 and 3
//   effect->touchedCallback = [this] { ... };                    it closes
//   co_await effect->Run();
//   effect->Rewind();                                            and it can run for the next card
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class AwakeningGaugeMaxEffect : public FlipstageEffectBase {
public:
    static std::string GetBlueprintPathName() { return "awakening_max2/root_Control"; }  // of the bundle sse_awakening_max2

    Asset<Texture> CardTexture;
    bool IsSRorSSR = false;
    int CardPosition = 0;  // 0 to 4
    std::function<void(int)> StartMessageCallback;
    std::function<void()> touchedCallback;

    void Rewind();

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    Routine Message(int number);  // those before the last one
    Routine LastMessage();
    void ReceiveMessage(const std::vector<std::string>& arguments);
    void OnTouch();
    void JumpToLast() const;
    void StartMessage(int number);
    void FinishMessage();
    void Forget(bool alsoSkip);
    void Act(std::string_view part, std::string_view label, bool plays) const;  // ignored if the part doesn't exist

    std::shared_ptr<FlipstageInstance> main_;
    Listener effectListener_;
    int activeMessage_ = -1;
    // Whether the animation accepts touches and skips, and whether one has happened.
    bool isTouchEnable_ = false, isTouchAction_ = false, isSkipEnable_ = false, isSkipAction_ = false;
    bool isBalloon_ = false;
};

}  // namespace Ovra
