// A list of cards, under a bar with the buttons that sort it.
#pragma once
#include "screens/cards/CardListDisplay.h"
#include "screens/cards/CardSortFilterContent.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth {

// The bar: the parent of SortButton and AskDescToggle.
class CardSelectorButtonLayout : public NestBlueprintSceneBehaviour {
    COMPONENT(CardSelectorButtonLayout, NestBlueprintSceneBehaviour)
};

// Children: CardSelectorButtonLayout and CardListDisplay.
class CardSelectDisplay : public NestBlueprintSceneBehaviour {
    COMPONENT(CardSelectDisplay, NestBlueprintSceneBehaviour)
public:
    static std::string_view SortTypeName(Ovra::SortType type);  // a text key

    Ovra::SortType SortType() const { return sortFilterInfo_->Status->SortType; }
    Ovra::FilterType FilterType() const { return sortFilterInfo_->Status->FilterType; }
    bool DescFlg() const { return sortFilterInfo_->Status->DescFlg; }

    // Call it once, after OnStart.
    void Initialize(std::vector<CardParam> iCardParamList, Ovra::FilterType iFilterType, Ovra::SortType iSortType, bool iDescFlg,
                    std::string_view iInitDisplayCardResourceID, std::function<void(const CardParam&)> iSelectCardCallback,
                    std::function<void(CardIconM&, const CardParam&)> iRefreshCardIconCallback, int iPageIndex = 0);
    int PageIndex() const { return display_->GetSelectPageIndex(); }

    void OnClickSort();
    void OnChangeAscDesc(int iToggleID, bool iIsOn);

    void OnStart() override;

private:
    void ShowChoice();
    void _RefreshCardList(std::string_view cardId = {}, int page = 0);

    CardIconParamList paramList_;
    std::shared_ptr<CardSortFilterContent::SortFilterInfo> sortFilterInfo_ =
        std::make_shared<CardSortFilterContent::SortFilterInfo>(true, false, false);
    Ref<Vyxo::CustomGUI::VyxoButton> sortButton_;
    Ref<Vyxo::CustomGUI::VyxoToggle> askDeskToggle_;  // on: the highest first
    Ref<CardListDisplay> display_;
};

}  // namespace Ovra::Lumeth
