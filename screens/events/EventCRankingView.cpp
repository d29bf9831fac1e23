/*
 * Opens the ranking screen and keeps the list, the picker and the panel in step for the selected
 * tab. Opening attaches the sprites, loads the data of both tabs and fills the lists before a tab
 * is chosen, because Data() and List() index data_ and Scrolls by selectTabIndex_. In each update
 * without an open dialog, the list's top rank drives the picker and decides whether the marked
 * jump button still applies. Jumps by button or picker share _JumpRank, which loads a missing rank
 * first and reports through a callback.
 */
#include "screens/events/EventCRankingView.h"

#include <algorithm>

#include "catalog/EventCommon.h"
#include "engine/toolkit/Text.h"
#include "net/Connection.h"
#include "shell/views/UIManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using Connection::RankingType;
using Border = EventCRankingData::Border;

// ---- preparing ----

Routine EventCRankingView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    const auto* args = Given<JumpArgs>();
    if (!args) throw GiveUp();
    co_await _InitializeUI(args->EventID);
    co_await _InitializeRankingData(*args);
    ShowLists();
    _ChangeTabIndex(0);
    // Must follow _ChangeTabIndex, which clears the target. ShowLists has already jumped to this
    // rank, so the mark lasts while it stays in the top row.
    pressJumpDisplayRank_ = Data().FirstRank();
    Infomation->SetClickTarget(Data().IsJoinRanking() ? 0 : 1);
    BorderSelector->SetRank(pressJumpDisplayRank_);
}

Routine EventCRankingView::_InitializeUI(int event) {
    co_await BindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common, EventCommon::GetAssetBundleName(event)});
    Infomation->Initialize(BindingUI->SpriteList["rank_jump_btn"]);
    if (const auto sprite = BindingUI->SpriteList["rank_btn_2"]) BorderSelectorButton->SetImage(sprite);
    BorderSelectorButton->Refresh();
}

// Keeps the order of first appearance and drops repeats: two rewards with the same range and
// pick-up flag give one border.
template <class Reward>
static std::vector<Border> BordersOf(const std::vector<Reward>& rewards) {
    std::vector<Border> borders;
    for (const Reward& reward : rewards)
        if (const Border border{reward.upper_rank, reward.lower_rank, reward.pick_up != 0}; !std::ranges::count(borders, border))
            borders.push_back(border);
    return borders;
}

Routine EventCRankingView::_InitializeRankingData(JumpArgs args) {
    const struct {
        std::string label;
        RankingType type;
        std::vector<Border> borders;
    } tabs[] = {{std::string(TextPrefix()) + "rank_main_item_01", RankingType::Point, BordersOf(args.EventPtRankingRewardList)},
                {std::string(TextPrefix()) + "rank_main_item_02", RankingType::Score, BordersOf(args.HighScoreRankingRewardList)}};
    // Loaded one after the other. An entry joins data_ only after its Initialize has finished, and
    // its index is the tab's.
    for (const auto& tab : tabs) {
        const auto data = std::make_shared<EventCRankingData>();
        co_await data->Initialize({args.EventID, TextPrefix(), tab.label, tab.label, tab.type, tab.borders});
        data_.push_back(data);
    }
}

void EventCRankingView::ShowLists() {
    auto& sprites = BindingUI->SpriteList;
    const EventCRankingScroll::Marks marks{{sprites["eventpic_rankmark_1"], sprites["eventpic_rankmark_2"], sprites["eventpic_rankmark_3"]},
                                           sprites["rank_iconmark_you"],
                                           SpritePack::Load("PRankSpritePack")};
    for (size_t i = 0; i < data_.size(); ++i) {
        Scrolls[i]->Initialize(data_[i], marks);
        // A ranking without records still needs Initialize, since ScrollUpdate reads its data, but
        // has no rank to jump to.
        if (data_[i]->RecordVal <= 0) continue;
        Scrolls[i]->JumpRank(data_[i]->FirstRank());
        Scrolls[i]->RefreshPosition();
    }
}

void EventCRankingView::OnClickViewReturn() {
    UIManager::Instance()->Filter->Show(0.4f);
    ViewBase::OnClickViewReturn();
}

// ---- after opening ----

void EventCRankingView::OnUpdate() {
    // An open dialog pauses loading as well as the matching of the picker to the list.
    if (Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0) return;
    for (const auto& list : Scrolls) list->ScrollUpdate();
    BorderSelector->SetRank(List().DisplayMinRank());
    if (pressJumpDisplayRank_ != List().DisplayMinRank()) ClearTarget();
}

void EventCRankingView::ClearTarget() {
    // The exchange makes repeated calls harmless: the buttons are reset only if a target was set.
    if (std::exchange(pressJumpDisplayRank_, -1) != -1) Infomation->ClearTarget();
}

void EventCRankingView::OnChangeTab(int iSelectedId, int) {
    // Before the first ranking has loaded there is nothing to select, and the clamp below needs an
    // upper bound of at least 0.
    if (data_.empty()) return;
    PlaySystemSE(SEType::Decide);
    _ChangeTabIndex(iSelectedId);
}

void EventCRankingView::_ChangeTabIndex(int tab) {
    selectTabIndex_ = std::clamp(tab, 0, int(data_.size()) - 1);
    Infomation->SetRankingData(Data());
    BorderSelector->SetRankingData(Data());
    // SetRankingData has just dropped the selection, so the range is found again from the new
    // tab's top rank.
    BorderSelector->SetRank(List().DisplayMinRank());
    for (size_t i = 0; i < Scrolls.size(); ++i) Scrolls[i]->SetActive(int(i) == selectTabIndex_);
    NothingText->Host()->SetActive(Data().RecordVal == 0);
    ClearTarget();
}

void EventCRankingView::_JumpRank(int rank, std::function<void(bool)> callback) {
    if (List().IsLoadRank(rank)) {
        List().JumpRank(rank);
        return callback(true);
    }
    // Blocks further jumps while loading. SetRankingData in the callback enables the buttons
    // again, even if the load failed.
    Infomation->SetAllInvalidButton();
    const auto list = Vyxo::GetGUI(&List());
    list.SetEnableCollision(false);
    List().LoadRanking(rank, [this, list, rank, callback, asked = &List()](bool isLoaded) {
        list.SetEnableCollision(true);
        // The old list accepts input again by now; the panel already shows the other tab and must
        // not be touched.
        if (asked != &List()) return;  // the player has gone to the other tab
        Infomation->SetRankingData(Data());
        if (isLoaded) List().JumpRank(rank);
        callback(isLoaded);
    });
}

void EventCRankingView::OnClickJumpRank(int row) {
    if (row >= int(Data().PickUpBorders.size())) return;
    const int rank = row < 0 ? Data().FirstRank() : Data().PickUpBorders[size_t(row)].Rank;
    _JumpRank(rank, [this, row, rank](bool isThere) {
        if (!isThere) return;
        BorderSelector->SetRank(rank);
        // Removes the old mark before the new one is set. It also resets pressJumpDisplayRank_,
        // which is therefore assigned last.
        ClearTarget();
        Infomation->SetClickTarget(row + 1);
        pressJumpDisplayRank_ = rank;
    });
}

void EventCRankingView::OnClickBorderSelect() {
    BorderSelector->Click([this] {
        // Upper is the range's first rank, so choosing 101 to 200 jumps to 101. Click calls back
        // only after a choice, so SelectBorder() isn't null here.
        _JumpRank(BorderSelector->SelectBorder()->Upper, [this](bool isThere) {
            if (isThere) BorderSelector->Refresh();
        });
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventCRankingView, FIELDS(BindingUI, Infomation, BorderSelector, Scrolls, BorderSelectorButton, NothingText),
         HANDLERS(OnChangeTab, OnClickJumpRank, OnClickBorderSelect))
