// The part of the card list's settings that orders by a value: type, value, direction.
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
    bool EnableDefault = true;  // the order by kind may be chosen
    bool EnableAskDesc = true;  // the direction, too
    bool DescFlg = false;

    void SetToCardParamList(CardIconParamList& list) const;
};

class CSFCStatus : public SceneBehaviour {
    COMPONENT(CSFCStatus, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;  // 0 all; the idol types
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> SortToggleGroup;  // by SortType
    Ref<Vyxo::CustomGUI::VyxoToggle> AskDescToggle;
    Ref<SceneObject> DefaultSort;  // the toggle that EnableDefault hides

    bool SetStatusInfo(StatusInfo* info);  // false when there is nothing to choose
    void Apply();

private:
    StatusInfo* statusInfo_ = nullptr;  // owned by the popup
};

}  // namespace Ovra::CardSortFilterContentDef
