// Asks whether to skip a story, or the live that follows it.
#pragma once
#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class AdvSkipContent : public ViewPopupContentBase {
    COMPONENT(AdvSkipContent, ViewPopupContentBase)
public:
    // The callbacks get the player's answer: PopupAnswer::Ok skips the story. Without `warning`, a standard text is shown.
    static Ref<AdvSkipContent> ShowPopup(std::string_view title, std::string_view message, HiddenCallback onHidden, DestroyCallback onDestroyed,
                                         std::string_view warning = {});
    static Ref<AdvSkipContent> ShowPopupTutorial(std::string_view title, std::string_view message, HiddenCallback onHidden,
                                                 DestroyCallback onDestroyed, std::string_view warning = {});
    // About the live that follows the story: Cancel skips it, Ok plays it.
    static Ref<AdvSkipContent> ShowPopupLive(std::string_view title, std::string_view message, HiddenCallback onHidden, DestroyCallback onDestroyed,
                                             std::string_view warning = {});
    void Initialize() override;

private:
    struct Texts;
    static Ref<AdvSkipContent> Show(const Texts& texts, HiddenCallback onHidden, DestroyCallback onDestroyed);
    Ref<Text> irTitle, irMessage, irWarning;
};

}  // namespace Ovra
