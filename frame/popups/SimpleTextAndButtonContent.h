// A text with up to two buttons below it, in addition to the buttons of the window.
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

    // iWindowBtnInfo: the buttons below the text; iFooterBtnInfo: those in the window's footer. The callbacks get the clicked button's id.
    static Ref<SimpleTextAndButtonContent> ShowPopup(std::string_view iTitleKey, std::string_view iText,
                                                     const std::vector<PopupButtonInfo>& iWindowBtnInfo, std::vector<PopupButtonInfo> iFooterBtnInfo,
                                                     HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                                                     std::string_view iWarning = {});

    void Initialize() override;
};

}  // namespace Ovra
