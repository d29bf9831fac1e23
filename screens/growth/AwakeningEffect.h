// The animation of a card's awakening: the items used, the card's new picture, then the idol's line.
#pragma once
#include "screens/growth/TouchedEffect.h"

namespace Ovra {

class AwakeningEffect : public TouchedEffect {
public:
    static std::string GetBlueprintPathName() { return "awakening/root_Control"; }  // in the bundle sse_awakening

    std::function<void()> StartMessageCallback;  // called when the idol's line should appear
    bool IsSSR = false;
    Asset<Texture> BeforeCardTexture, AfterCardTexture;
    Asset<Texture> AfterCardBgTexture;             // for SSR cards, in place of AfterCardTexture
    std::vector<Asset<Texture>> ItemIconTextures;  // three at most

    bool IsStartMessage() const { return isStartMessage_; }

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    void ReceiveMessage(const std::vector<std::string>& arguments);
    void SetDisplaySetting() const;
    void Act(std::string_view part, std::string_view label, bool plays) const;

    std::shared_ptr<FlipstageInstance> main_, items_;
    bool isStartMessage_ = false, isSkipOK_ = false;
};

}  // namespace Ovra
