// The album's costumes, in two tabs: the player's own, and all.
#pragma once
#include <set>
#include <span>

#include "screens/cards/CostumeListDisplay.h"
#include "screens/cards/CostumeSortFilterContent.h"
#include "ui/controls/VyxoSwipe.h"

namespace Ovra::Lumeth {

class IdolCardListCostumeGroup : public SceneBehaviour {
    COMPONENT(IdolCardListCostumeGroup, SceneBehaviour)
public:
    Ref<CostumeListDisplay> mDisplay;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> _tab;
    Ref<SceneObject> label, text;  // text: the number of costumes; label: what it counts

    void Initialize(std::span<const Connection::CostumeStatus> iCostumeStatuses);
    void SavePlayerPrefs();  // stores that the new costumes have been seen
    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);
    void OnClickSearch();
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);

private:
    enum TabKind { Owned, All };
    TabKind Tab() const;
    void _Reset();

    CostumeIconParamList params_, allParams_;
    std::set<int> newIconIDs_;
    std::vector<std::string> registPrefKeys_;  // preference keys that mark the new costumes as seen; SavePlayerPrefs stores them
    int costumeVal_ = 0;                       // how many of the listed costumes the player has
    std::shared_ptr<CostumeSortFilterContent::FilterInfo> filterInfos_[2];
    int memoryPageIndexes_[2] = {};
};

}  // namespace Ovra::Lumeth
