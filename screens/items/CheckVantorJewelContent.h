// How many jewels the player has: in total, paid and free ones.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class CheckVantorJewelContent : public ViewPopupContentBase {
    COMPONENT(CheckVantorJewelContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Shop/CheckVantorJewelContent";

    Ref<Text> irTotal_, irPayment_, irFree_;

    static Ref<CheckVantorJewelContent> ShowPopup(int iPayment, int iFree, HiddenCallback iOnHiddenCallback = {},
                                                  DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
