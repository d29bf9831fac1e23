// Offers to continue a live for jewels.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class LiveContinueContent : public ViewPopupContentBase {
    COMPONENT(LiveContinueContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Live/LiveContinueContent";

    Ref<Text> irText;  // tells the price and how many jewels the player has

    // Closes with Ok if the player agrees.
    static Ref<CommonPopupWindow> ShowPopup(int iJewel, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void OnShowSpecifiedCommercialTransactionLaw();
};

}  // namespace Ovra
