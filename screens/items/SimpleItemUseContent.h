// Asks before a payment, and shows how much the player has before and after it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class SimpleItemUseContent : public ViewPopupContentBase {
    COMPONENT(SimpleItemUseContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/SimpleItemUseContent";

    Ref<Text> irMessage_, irAmountTitle_, irPrev_, irAfter_, irAmountNG_, irWarningText_;
    Ref<SceneObject> irAmountFrame_, irOK_, irNG_;  // irOK_ is shown if the player can pay, else irNG_
    Ref<SceneObject> irWarning_, irSCTL_;
    Ref<SceneObject> irCard_;  // the card that the player pays for; visible only after ShowCard

    // Without iButtonInfoList, the popup has only a cancel button. iIsSCTL_ adds a link to the seller's legal notice.
    static Ref<SimpleItemUseContent> ShowPopup(std::string_view iTitleKey, std::string_view iMsg, std::string_view iName, std::string_view iUnit,
                                               int iAmount, int iUseNum, std::string_view iWarningText, bool iIsSCTL_,
                                               std::vector<PopupButtonInfo> iButtonInfoList = {}, HiddenCallback iOnHiddenCallback = {},
                                               DestroyCallback iOnDestroyCallback = {});

    void ShowCard(const Connection::CardStatus& card);
    void Initialize() override;
    void OnShowSpecifiedCommercialTransactionLaw();
};

}  // namespace Ovra
