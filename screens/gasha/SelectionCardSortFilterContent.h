// Lets the player choose how the cards of a selection ticket are listed.
#pragma once
#include <memory>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/gasha/SelectionCardSortFilterInfo.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class SelectionCardSortFilterContent : public ViewPopupContentBase {
    COMPONENT(SelectionCardSortFilterContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SelectionTicket/SelectionCardSortFilterContent";

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irIdolTypeGroup_, irIdolStatusGroup_;  // toggle ids are the numbers of IdolType and Status
    Ref<Vyxo::CustomGUI::VyxoToggle> irExclusionToggle_;

    // If the popup closes with Ok, iInfo has the new settings.
    static Ref<SelectionCardSortFilterContent> ShowPopup(std::shared_ptr<SelectionCardSortFilterInfo> iInfo, HiddenCallback iOnHiddenCallback = {},
                                                         DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

private:
    std::shared_ptr<SelectionCardSortFilterInfo> selectionCardSortFilterInfo_;
};

}  // namespace Ovra
