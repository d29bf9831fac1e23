// The album's cards, in two tabs: the player's own, and all.
#pragma once
#include <set>
#include <span>

#include "screens/cards/CardListDisplay.h"
#include "screens/cards/CardSortFilterContent.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

class IdolCardListCardGroup : public SceneBehaviour {
    COMPONENT(IdolCardListCardGroup, SceneBehaviour)
public:
    Ref<CardListDisplay> mDisplay;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> mTab;
    Ref<SceneObject> label, text;  // how many there are

    void Initialize(std::span<const Connection::AlbumStatus> iAlbumStatuses);
    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);
    void OnClickSearch();

private:
    enum TabKind { Owned, All };
    TabKind Tab() const;
    void _RefreshCardList();
    void _RefreshRegistCardDisplay();

    CardIconParamList paramList_, allParamList_;
    std::set<std::string> newIconList_;  // of cards seen for the first time: their pictures' names
    int cardVal_ = 0;                    // the number of entries that the player has
    std::shared_ptr<CardSortFilterContent::SortFilterInfo> sortFilterInfoList_[2];
    int memoryPageIndexes_[2] = {};
};

}  // namespace Ovra::Lumeth
