/*
 * Builds the card half of the album from the server's entries and shows it in two tabs. Initialize
 * sorts the entries into an owned and a full list, notes which pictures are new and sets each
 * tab's first filter. From then on a change of tab or filter runs _RefreshCardList, which applies
 * the current tab's settings to its list and passes the result to the display. Lists, filters and
 * remembered pages are kept per tab, so each tab returns as the player left it.
 */
#include "screens/cards/IdolCardListCardGroup.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardDetailContent.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {
namespace {
// Identifies one picture, not one card: card "x" gives "x_0" before and "x_1" after awakening, so
// each can be new on its own.
std::string PictureOf(const CardParam& card) { return Format("{0}_{1}", card.CardID, int(card.Awakening)); }
}  // namespace

// Maps any toggle id but All to Owned, so the result is a valid index into the two-element arrays
// even if no toggle is selected.
IdolCardListCardGroup::TabKind IdolCardListCardGroup::Tab() const { return mTab->SelectToggleID == All ? All : Owned; }

// Appends to the lists and the counter without clearing them, so it is meant to run once per
// instance.
void IdolCardListCardGroup::Initialize(std::span<const Connection::AlbumStatus> iAlbumStatuses) {
    for (const Connection::AlbumStatus& entry : iAlbumStatuses) {
        const auto* card = entry.is_released ? CardUtility::GetStatus(entry.mst_card_id) : nullptr;
        CardParam param = card ? CardParam(*card, false) : CardParam();
        // An entry that isn't unlocked keeps an empty CardID, which the callbacks below test. Idol
        // and type are still filled in, so that the entry carries them for the filters.
        if (!card) {
            param.IdolMstID = entry.mst_idol_id;
            if (const auto* idol = IdolUtility::GetStatus(entry.mst_idol_id)) param.IdolType = idol->idol_type;
        }
        param.Awakening = entry.is_awakened;
        param.DefaultSortID = entry.sort_id;
        allParamList_.CardParamList.push_back(param);
        if (!card) continue;
        // Counts entries, not cards: an awakened card with both entries unlocked adds two here but
        // one to paramList_.
        ++cardVal_;
        if (!card->is_awakened || entry.is_awakened) paramList_.CardParamList.push_back(param);  // an awakened card is listed once, as awakened
        const std::string seen(PlayerPrefsKey::OfPlayer{Format("new_{0}_{1}", card->mst_card_id, int(entry.is_awakened))});
        // The key is stored at once, so the picture is new just for this instance; newIconList_
        // keeps the mark while the screen is open.
        if (Preferences::HasKey(seen)) continue;
        newIconList_.insert(PictureOf(param));
        Preferences::SetInt(seen, 1);
    }

    sortFilterInfoList_[Owned] = std::make_shared<CardSortFilterContent::SortFilterInfo>(true, true, true);
    sortFilterInfoList_[Owned]->SelectTabIndex = CardSortFilterContent::StatusTab;
    sortFilterInfoList_[Owned]->Status->SortType = SortType::Default;
    sortFilterInfoList_[Owned]->Status->DescFlg = true;
    sortFilterInfoList_[All] = std::make_shared<CardSortFilterContent::SortFilterInfo>(false, true, true);
    sortFilterInfoList_[All]->SelectTabIndex = CardSortFilterContent::ProfileTab;

    mDisplay->OnSelectCardCallback = [](const CardParam& card) {
        const auto* status = card.CardID.empty() ? nullptr : CardUtility::GetStatusFromResourceID(card.CardID);
        if (status) CardDetailContent::Show(*status, card.Awakening);
    };
    mDisplay->OnRefreshCardIcon = [this](CardIconM& icon, const CardParam& card) {
        icon.Option->NewIcon = !card.CardID.empty() && newIconList_.contains(PictureOf(card));
    };
    mDisplay->SetEnableLongPress(false);
    // The callbacks are set before this first fill, so that the first icons already get their new
    // marks.
    _RefreshCardList();
    _RefreshRegistCardDisplay();
}

void IdolCardListCardGroup::_RefreshCardList() {
    const TabKind tab = Tab();
    CardIconParamList& list = tab == All ? allParamList_ : paramList_;
    list.Reset();
    sortFilterInfoList_[tab]->SetToCardParamList(list);
    // A filter tab that sets no order leaves None. The player's own cards then fall back to
    // Default, while the full list keeps None.
    if (tab == Owned && list.SortType == SortType::None) list.SortType = SortType::Default;
    CardIconM::DisplayOption option;
    option.SetSortType(list.SortType);
    mDisplay->SetCardParamList(list.GetParamList(), option, {}, memoryPageIndexes_[tab]);
}

// The numbers come from the stored lists, not from GetParamList, which is why OnClickSearch
// doesn't need to call this.
void IdolCardListCardGroup::_RefreshRegistCardDisplay() {
    const bool isAll = Tab() == All;
    Vyxo::GetGUI(label).SetText(TextOf(isAll ? "idol_card_list_regist_label_0" : "idol_card_list_regist_label_1"));
    Vyxo::GetGUI(text).SetText(isAll ? TextOf("idol_card_list_regist_text_0", cardVal_, allParamList_.CardParamList.size())
                                     : TextOf("idol_card_list_regist_text_1", paramList_.CardParamList.size()));
}

void IdolCardListCardGroup::OnChangeTab(int, int iPrevToggleID) {
    // The toggle has already changed, but the display still holds the old tab's page, so it is
    // read before the refresh. An id of -1 means there was no earlier tab and would be no valid
    // index.
    if (iPrevToggleID != -1) memoryPageIndexes_[iPrevToggleID] = mDisplay->GetSelectPageIndex();
    _RefreshCardList();
    _RefreshRegistCardDisplay();
}

void IdolCardListCardGroup::OnClickSearch() {
    // The popup can outlast this object, hence the checked Ref. After a new filter the old page
    // number no longer fits the list, so the tab starts at page 0.
    CardSortFilterContent::Show(sortFilterInfoList_[Tab()], [self = Ref(this)](bool isApplied) {
        if (!self || !isApplied) return;
        self->memoryPageIndexes_[self->Tab()] = 0;
        self->_RefreshCardList();
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCardListCardGroup, FIELDS(mDisplay, mTab, label, text), HANDLERS(OnChangeTab, OnClickSearch))
