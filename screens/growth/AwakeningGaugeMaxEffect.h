// Tells the player that a card can now be awakened: the card appears, and its idol speaks. The caller's callbacks show her lines.
//
//   effect->CardTexture = ...; effect->IsSRorSSR = ...; effect->CardPosition = its place on the screen;
//   effect->StartMessageCallback = [this](int number) { ... };   show line `number`; SR and SSR have three, others one
//   effect->touchedCallback = [this] { ... };                    hide the line: the player has read it
//   co_await effect->Run();
//   effect->Rewind();                                            now it can run for the next card
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class AwakeningGaugeMaxEffect : public FlipstageEffectBase {
public:
    static std::string GetBlueprintPathName() { return "awakening_max2/root_Control"; }  // in the bundle sse_awakening_max2

    Asset<Texture> CardTexture;
    bool IsSRorSSR = false;
    int CardPosition = 0;  // 0 to 4, from the left
    std::function<void(int)> StartMessageCallback;
    std::function<void()> touchedCallback;

    void Rewind();

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    Routine Message(int number);  // shows line 1 or 2 of an SR or SSR card; LastMessage shows its third line, or the only line of other cards
    Routine LastMessage();
    void ReceiveMessage(const std::vector<std::string>& arguments);
    void OnTouch();
    void JumpToLast() const;
    void StartMessage(int number);
    void FinishMessage();
    void Forget(bool alsoSkip);
    void Act(std::string_view part, std::string_view label, bool plays) const;  // does nothing if the part doesn't exist

    std::shared_ptr<FlipstageInstance> main_;
    Listener effectListener_;
    int activeMessage_ = -1;
    // isTouch...: a touch that hides the idol's line; isSkip...: a touch that shows the line at once. Enable: allowed; Action: has happened.
    bool isTouchEnable_ = false, isTouchAction_ = false, isSkipEnable_ = false, isSkipAction_ = false;
    bool isBalloon_ = false;
};

}  // namespace Ovra
