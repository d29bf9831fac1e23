// The part of a card list's sort and filter popup that sets the idol type and the order, ascending or descending.
#pragma once
#include "screens/cards/CardIconParamList.h"
#include "ui/core/NestBlueprint.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra::CardSortFilterContentDef {

struct StatusInfo {
    Ovra::FilterType FilterType = Ovra::FilterType::None;
    Ovra::SortType SortType = Ovra::SortType::None;
    bool EnableDefault = true;  // offers SortType::Default
    bool EnableAskDesc = true;  // offers the choice between ascending and descending
    bool DescFlg = false;

    void SetToCardParamList(CardIconParamList& list) const;
};

class CSFCStatus : public SceneBehaviour {
    COMPONENT(CSFCStatus, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;  // toggle IDs: 0 for all, 1 to 3 for the idol types
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> SortToggleGroup;  // toggle IDs: SortType values
    Ref<Vyxo::CustomGUI::VyxoToggle> AskDescToggle;
    Ref<SceneObject> DefaultSort;  // the toggle for SortType::Default

    bool SetStatusInfo(StatusInfo* info);  // null or SortType::None: hides this part and returns false
    void Apply();

private:
    void ShowOrder();

    StatusInfo* statusInfo_ = nullptr;  // kept alive by the popup
};

}  // namespace Ovra::CardSortFilterContentDef
