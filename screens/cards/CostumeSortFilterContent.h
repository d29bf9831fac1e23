// The popup for the order and the filter of a costume list.
#pragma once
#include <optional>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/cards/CSFCIdol.h"
#include "screens/cards/CostumeIconParamList.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

namespace CostumeFilterContentDef {

using IdolInfo = CardSortFilterContentDef::IdolInfo;
using CSFCIdol = CardSortFilterContentDef::CSFCIdol;

struct TypeInfo {
    Ovra::FilterType FilterType = Ovra::FilterType::None;
    int CategoryType = 0;  // 0: all
    bool IsSortDefault = true, IsDesc = true;

    void SetToCostumeParamList(CostumeIconParamList& list) const;
};

// The tab on which the player chooses the idol type, the category and the order.
class CSFCType : public SceneBehaviour {
    COMPONENT(CSFCType, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;      // 0: all; 1 to 3: the idol types
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> CategoryToggleGroup;  // 0: all; see CostumeIconParamList::Categories
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> SortToggleGroup;      // 1: by release date, 0: by category
    Ref<Vyxo::CustomGUI::VyxoToggle> AskDescToggle;

    bool SetTypeInfo(TypeInfo* info);  // null: hides this part and returns false
    void Apply();

private:
    TypeInfo* typeInfo_ = nullptr;  // kept alive by the popup
};

}  // namespace CostumeFilterContentDef

class CostumeSortFilterContent : public ViewPopupContentBase {
    COMPONENT(CostumeSortFilterContent, ViewPopupContentBase)
public:
    enum Tab { IdolTab, TypeTab };

    // The player's choices for one list. Only the tab on which the player last confirmed has an effect.
    struct FilterInfo {
        int SelectTabIndex = TypeTab;
        std::optional<CostumeFilterContentDef::TypeInfo> Type;
        std::optional<CostumeFilterContentDef::IdolInfo> Idol;

        FilterInfo(bool iType, bool iIdol);
        void SetToCostumeParamList(CostumeIconParamList& list) const;
    };

    Ref<CostumeFilterContentDef::CSFCIdol> Idol;
    Ref<CostumeFilterContentDef::CSFCType> Type;

    // Writes the choices into iFilterInfo. Calls iFinishCallback with true if the player has confirmed, else with false.
    static Ref<CostumeSortFilterContent> Show(std::shared_ptr<FilterInfo> iFilterInfo, std::function<void(bool)> iFinishCallback);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    std::shared_ptr<FilterInfo> filterInfo_;
};

}  // namespace Ovra
