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
    Ref<SceneObject> label, text;  // text: the number of cards; label: what it counts

    void Initialize(std::span<const Connection::AlbumStatus> iAlbumStatuses);
    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);
    void OnClickSearch();

private:
    enum TabKind { Owned, All };
    TabKind Tab() const;
    void _RefreshCardList();
    void _RefreshRegistCardDisplay();

    CardIconParamList paramList_, allParamList_;
    std::set<std::string> newIconList_;  // names of the card pictures that the player sees for the first time
    int cardVal_ = 0;                    // number of album entries that the player has unlocked
    std::shared_ptr<CardSortFilterContent::SortFilterInfo> sortFilterInfoList_[2];
    int memoryPageIndexes_[2] = {};
};

}  // namespace Ovra::Lumeth
