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

// Types, categories, orders and the direction.
class CSFCType : public SceneBehaviour {
    COMPONENT(CSFCType, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;      // 0 all; the idol types
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> CategoryToggleGroup;  // 0 all; CostumeIconParamList::Categories
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> SortToggleGroup;      // 1 by release, 0 by category
    Ref<Vyxo::CustomGUI::VyxoToggle> AskDescToggle;

    bool SetTypeInfo(TypeInfo* info);  // false when there is nothing to choose
    void Apply();

private:
    TypeInfo* typeInfo_ = nullptr;  // owned by the popup
};

}  // namespace CostumeFilterContentDef

class CostumeSortFilterContent : public ViewPopupContentBase {
    COMPONENT(CostumeSortFilterContent, ViewPopupContentBase)
public:
    enum Tab { IdolTab, TypeTab };

    // The choices of one list. Only those of the tab that was last confirmed apply.
    struct FilterInfo {
        int SelectTabIndex = TypeTab;
        std::optional<CostumeFilterContentDef::TypeInfo> Type;
        std::optional<CostumeFilterContentDef::IdolInfo> Idol;

        FilterInfo(bool iType, bool iIdol);
        void SetToCostumeParamList(CostumeIconParamList& list) const;
    };

    Ref<CostumeFilterContentDef::CSFCIdol> Idol;
    Ref<CostumeFilterContentDef::CSFCType> Type;

    // The record changes in place; the callback tells whether the player has confirmed.
    static Ref<CostumeSortFilterContent> Show(std::shared_ptr<FilterInfo> iFilterInfo, std::function<void(bool)> iFinishCallback);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    std::shared_ptr<FilterInfo> filterInfo_;
};

}  // namespace Ovra
