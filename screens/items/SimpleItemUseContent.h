// Asks before a payment: shows the price, and what the player has before and after.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class SimpleItemUseContent : public ViewPopupContentBase {
    COMPONENT(SimpleItemUseContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/SimpleItemUseContent";

    Ref<Text> irMessage_, irAmountTitle_, irPrev_, irAfter_, irAmountNG_, irWarningText_;
    Ref<SceneObject> irAmountFrame_, irOK_, irNG_;  // the last two: when there is enough, and when there isn't
    Ref<SceneObject> irWarning_, irSCTL_;
    Ref<SceneObject> irCard_;                       // the card that is paid for, if any

    // Without buttons it has one that cancels. The warning is a line of its own; `iIsSCTL_` adds the notice about things
    // that are paid for.
    static Ref<SimpleItemUseContent> ShowPopup(std::string_view iTitleKey, std::string_view iMsg, std::string_view iName, std::string_view iUnit,
                                               int iAmount, int iUseNum, std::string_view iWarningText, bool iIsSCTL_,
                                               std::vector<PopupButtonInfo> iButtonInfoList = {}, HiddenCallback iOnHiddenCallback = {},
                                               DestroyCallback iOnDestroyCallback = {});

    void ShowCard(const Connection::CardStatus& card);
    void Initialize() override;
    void OnShowSpecifiedCommercialTransactionLaw();
};

}  // namespace Ovra
