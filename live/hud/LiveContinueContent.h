// Offers to go on with a live for jewels.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class LiveContinueContent : public ViewPopupContentBase {
    COMPONENT(LiveContinueContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Live/LiveContinueContent";

    Ref<Text> irText;  // names the price

    // Closes with 1 to pay; all else declines.
    static Ref<CommonPopupWindow> ShowPopup(int iJewel, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void OnShowSpecifiedCommercialTransactionLaw();
};

}  // namespace Ovra
