/*
 * Builds the costume half of the album, again with one list, filter and remembered page per tab.
 * Initialize compares the server's costumes with those the player has, fills both lists and
 * collects the new ones. Each change of tab or filter ends in _Reset, which rebuilds the display
 * and the count. That a costume has been seen is stored separately, when the owner calls
 * SavePlayerPrefs.
 */
#include "screens/cards/IdolCardListCostumeGroup.h"

#include "catalog/CostumeUtility.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CostumeDetailContent.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

IdolCardListCostumeGroup::TabKind IdolCardListCostumeGroup::Tab() const { return _tab->SelectToggleID == All ? All : Owned; }

void IdolCardListCostumeGroup::Initialize(std::span<const Connection::CostumeStatus> iCostumeStatuses) {
    std::set<int> owned;
    for (const auto& costume : CostumeUtility::GetStatusList()) owned.insert(costume.mst_costume_id);
    for (const Connection::CostumeStatus& costume : iCostumeStatuses) {
        // Costumes with sort id 0 are left out of both lists and so out of the counts too.
        if (costume.sort_id == 0) continue;
        CostumeParam param(costume);
        if (owned.contains(costume.mst_costume_id)) {
            ++costumeVal_;
            params_.CostumeParams.push_back(param);
            std::string seen(PlayerPrefsKey::OfPlayer{Format("new_costume_{0}", costume.mst_costume_id)});
            if (!Preferences::HasKey(seen)) {
                newIconIDs_.insert(costume.mst_costume_id);
                // The key is just collected here. The costumes may still be hidden behind the
                // cards, and storing it now would lose the new mark before the player sees it.
                registPrefKeys_.push_back(std::move(seen));
            }
        } else {
            // Marks the costume as not owned: its icon shows no costume, and the callbacks below
            // ignore it. CostumeID stays set, so test the resource id for this, not the id.
            param.CostumeResouceID.clear();
        }
        allParams_.CostumeParams.push_back(std::move(param));
    }
    for (auto& info : filterInfos_) info = std::make_shared<CostumeSortFilterContent::FilterInfo>(true, true);
    // Both parts were created with true above, so Type can be dereferenced. The full list starts
    // ascending, the player's own keeps the descending default.
    filterInfos_[All]->Type->IsDesc = false;

    mDisplay->ValidLongPress = false;
    mDisplay->OnRefreshCostumeIcon = [this](CostumeIconM& icon, const CostumeParam& costume) {
        icon.Option->NewIcon = !costume.CostumeResouceID.empty() && newIconIDs_.contains(costume.CostumeID);
    };
    mDisplay->OnSelectCostumeCallback = [](const CostumeParam& costume) {
        const auto* status = costume.CostumeResouceID.empty() ? nullptr : CostumeUtility::GetStatus(costume.CostumeID);
        if (!status) return;
        SystemSounds::Play(SEType::Decide);
        CostumeDetailContent::Show(*status);
    };
    _Reset();
}

void IdolCardListCostumeGroup::_Reset() {
    const TabKind tab = Tab();
    CostumeIconParamList& list = tab == All ? allParams_ : params_;
    // SetToCostumeParamList writes the settings of just one filter tab. Without the reset, a
    // filter from the other tab could stay in force.
    list.Reset();
    filterInfos_[tab]->SetToCostumeParamList(list);
    mDisplay->SetCostumeParamList(list.GetParams(), memoryPageIndexes_[tab]);
    Vyxo::GetGUI(label).SetText(TextOf(tab == All ? "idol_card_list_regist_label_2" : "idol_card_list_regist_label_3"));
    // With 3 of 10 listed costumes owned, the full tab gets 3 and 10, the other tab 3. Filters
    // don't change these numbers.
    Vyxo::GetGUI(text).SetText(tab == All ? TextOf("idol_card_list_regist_text_0", costumeVal_, allParams_.CostumeParams.size())
                                          : TextOf("idol_card_list_regist_text_1", params_.CostumeParams.size()));
}

// Clearing the keys makes further calls do nothing. newIconIDs_ is kept, so the marks stay until
// this object is gone.
void IdolCardListCostumeGroup::SavePlayerPrefs() {
    for (const std::string& key : registPrefKeys_) Preferences::SetInt(key, 1);
    registPrefKeys_.clear();
}

void IdolCardListCostumeGroup::OnChangeTab(int, int iPrevToggleID) {
    // Must come before _Reset, which replaces the page of the tab being left.
    if (iPrevToggleID != -1) memoryPageIndexes_[iPrevToggleID] = mDisplay->Pages().SelectPageIndex;
    _Reset();
}

void IdolCardListCostumeGroup::OnClickSearch() {
    CostumeSortFilterContent::Show(filterInfos_[Tab()], [self = Ref(this)](bool isApplied) {
        if (!self || !isApplied) return;
        // Page 0, because the page remembered for the old filter may not exist in the new result.
        self->memoryPageIndexes_[self->Tab()] = 0;
        self->_Reset();
    });
}

void IdolCardListCostumeGroup::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    SystemSounds::Play(SEType::Decide);
    // Swiping right pulls in the previous page and swiping left the next, as when turning sheets.
    if (iDirection == VyxoSwipe::SwipeDirection::Right) mDisplay->Pages().MovePrevPage();
    else if (iDirection == VyxoSwipe::SwipeDirection::Left) mDisplay->Pages().MoveNextPage();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCardListCostumeGroup, FIELDS(mDisplay, _tab, label, text), HANDLERS(OnChangeTab, OnClickSearch, OnSwipe))
