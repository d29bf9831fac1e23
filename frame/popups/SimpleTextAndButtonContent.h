// A text with up to two buttons below it, apart from those of the window.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class OvraButton;

class SimpleTextAndButtonContent : public ViewPopupContentBase {
    COMPONENT(SimpleTextAndButtonContent, ViewPopupContentBase)
public:
    static constexpr int ButtonMax = 2;

    Ref<Text> irText;
    std::vector<Ref<OvraButton>> irButtons;

    // All buttons close it with their ids. None when it can't be opened; the warning isn't shown.
    static Ref<SimpleTextAndButtonContent> ShowPopup(std::string_view iTitleKey, std::string_view iText,
                                                     const std::vector<PopupButtonInfo>& iWindowBtnInfo,
                                                     std::vector<PopupButtonInfo> iFooterBtnInfo, HiddenCallback iOnHiddenCallback = {},
                                                     DestroyCallback iOnDestroyCallback = {}, std::string_view iWarning = {});

    void Initialize() override;
};

}  // namespace Ovra
