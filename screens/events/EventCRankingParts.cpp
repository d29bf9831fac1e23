/*
 * Turns one EventCRankingData into scrolling rows, picker labels and panel texts. The list shows
 * one unbroken run of loaded ranks: shown_ tells which rank the first row stands for, and rows
 * read their content from the shared data_ when they are refreshed. ScrollUpdate watches the
 * scroll position and starts a load near either end; Load then replaces the run and reports
 * through a callback. Initialize has to come first, because loading and drawing rely on data_ and
 * marks_. The picker and the panel keep no link to the data and must be given it again when it
 * changes.
 */
#include "screens/events/EventCRankingParts.h"

#include <algorithm>
#include <cmath>

#include "catalog/ProfileUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "net/Connection.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/ItemPickerContent.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using Connection::RankingStatus;
using Vyxo::GetGUI;
using Vyxo::VyxoGUI;

namespace {

constexpr float PullForPrevious = -60;
// With 100 rows listed, the next ranks are requested once the top row's index reaches 81, since 81
// + 20 > 100.
constexpr int RowsAhead = 20;

// Whole numbers get thousands separators; a number such as 12345.5 takes the plain format, which
// keeps its fraction.
std::string Number(double number) { return Format(number == std::floor(number) ? "{0:#,0}" : "{0}", number); }
bool IsBusy() { return Connection::Connection::Instance()->IsConnection(); }

void SetEnable(OvraButton& button, bool isEnabled) {
    button.SetEnable(isEnabled);
    button.Refresh();
}

}  // namespace

// ---- the list ----

void EventCRankingScroll::Initialize(std::shared_ptr<EventCRankingData> data, Marks marks) {
    data_ = std::move(data);
    marks_ = std::move(marks);
    Scroll->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElement(item, page, element); });
    Scroll->SetScrollItemVal(0);
    scrollGroupGUI_ = GetGUI(Scroll.Get(), "MaskGroup/ScrollGroup");
}

void EventCRankingScroll::Show(EventRankingStatusChain::Run run) {
    // Set before the row count, because RefreshElement translates row indices into ranks through
    // shown_.
    shown_ = run;
    Scroll->SetScrollItemVal(run.Count());
}

void EventCRankingScroll::RefreshPosition() {
    // In a run that starts at rank 101, top row 4 means rank 105. An index outside the run gives
    // -1.
    const int row = Scroll->GetGroupIndex();
    displayMinRank_ = data_->RecordVal != 0 && row >= 0 && row < shown_.Count() ? shown_.first + row : -1;
}

void EventCRankingScroll::ScrollUpdate() {
    RefreshPosition();
    // Dragging clears the flag before it is tested below, so a drag permits a new attempt in the
    // same frame.
    hasFailed_ &= !Scroll->Scroll()->IsDragging();
    if (data_->RecordVal == 0 || !isActive_ || hasFailed_ || IsBusy()) return;
    if (scrollGroupGUI_.GetPositionY() < PullForPrevious) {
        // Earlier ranks wait until the player lets go. Returning here also skips the check for
        // later ranks.
        if (Scroll->Scroll()->IsDragging()) return;
        _LoadPrevRanking();
    } else if (Scroll->MaxScrollPosition() == 0) {  // the list is too short to scroll
        _LoadPrevRanking();
    }
    if (Scroll->GetGroupIndex() + RowsAhead > shown_.Count()) _LoadNextRanking();
}

void EventCRankingScroll::_LoadPrevRanking() {
    // If the limit were 50, a run starting at rank 31 would request from rank 1, not from -19.
    const int rank = std::max(1, shown_.first - EventCRankingData::LimitGetValue);
    if (shown_.Count() == 0 || shown_.first <= 1 || unavailableRanks_.contains(rank)) return;
    // Measured before loading, so that the growth can be added to the position: if the maximum
    // goes from 500 to 1500, position 20 becomes 1020.
    const float length = Scroll->MaxScrollPosition();
    LoadRanking(rank, [this, length](bool isLoaded) {
        // The new rows come above those in view, which stay where they are.
        if (isLoaded) Scroll->SetScrollPosition(Scroll->MaxScrollPosition() - length + Scroll->GetScrollPosition());
    });
}

void EventCRankingScroll::_LoadNextRanking() {
    if (shown_.Count() > 0 && shown_.last < data_->RecordVal && !unavailableRanks_.contains(shown_.last + 1))
        LoadRanking(shown_.last + 1, [](bool) {});
}

void EventCRankingScroll::LoadRanking(int rank, std::function<void(bool)> callback) {
    // The callback may run before this method returns: an inactive list or a busy connection
    // answers false at once, without counting as a failure.
    if (!isActive_ || IsBusy()) callback(false);
    else StartRoutine(Load(rank, std::move(callback)));
}

Routine EventCRankingScroll::Load(int rank, std::function<void(bool)> callback) {
    hasFailed_ = !co_await data_->LoadRanking(rank);
    // Success depends on the rank now being present. A request that succeeds without delivering it
    // marks the rank as unavailable, while a failed request leaves it open for another try.
    const bool isLoaded = IsLoadRank(rank);
    if (isLoaded) Show(data_->Loaded().RunAround(rank));
    else if (!hasFailed_) unavailableRanks_.insert(rank);
    // Comes after Show, because _LoadPrevRanking's callback measures the list with its new rows.
    callback(isLoaded);
}

bool EventCRankingScroll::IsLoadRank(int rank) const { return data_->Loaded().RunAround(rank).Count() > 0; }

void EventCRankingScroll::JumpRank(int rank) {
    if (!IsLoadRank(rank)) return;
    if (!shown_.Contains(rank)) Show(data_->Loaded().RunAround(rank));
    Scroll->SetFittingPosition(rank - shown_.first, 0, 0);
}

void EventCRankingScroll::SetActive(bool isActive) {
    Scroll->StopMoveScroll();
    Scroll->Host()->SetActive(isActive);
    isActive_ = isActive;
}

void EventCRankingScroll::RefreshElement(int iItemIndex, int, Ref<SceneObject> iElementObject) {
    if (iItemIndex >= shown_.Count()) return;
    const RankingStatus& status = data_->Loaded().At(shown_.first + iItemIndex);
    const auto& who = status.user_summary;
    const VyxoGUI row(iElementObject.Get()), window = row.GetGUI("Window"), icon = row.GetGUI("Ranking/SpecialIcon");
    // Decided by the rank in the status, not by the row index; rank 2 takes places[1]. Special
    // rows show the mark in place of the rank's text.
    const bool isSpecial = status.rank >= 1 && status.rank <= int(marks_.places.size());
    icon.SetActive(isSpecial);
    if (isSpecial) icon.SetSprite(marks_.places[size_t(status.rank - 1)]);
    row.GetGUI("Ranking/Text").SetText(isSpecial ? "" : data_->RankLabel(status.rank));
    window.GetGUI("ProducerGroup/Name").SetPlainText(who.name);
    window.GetGUI("ProducerGroup/Lv").SetText(std::to_string(who.level));
    marks_.producerRanks->Paste(int(who.producer_rank), window.GetGUI("ProducerGroup/Rank").Image);
    const bool isOwn = status.rank == data_->MyRanking.Rank;
    window.GetGUI("MyRankIcon").SetActive(isOwn);
    if (isOwn) window.GetGUI("MyRankIcon/Icon").SetSprite(marks_.own);
    window.GetGUI("PointGroup/Score").SetText(Number(status.score));
    window.GetGUI("PointGroup/Label").SetText(data_->ScrollLabel);

    const auto card = window.GetGUI("CardIcon/CardIcon").GetComponent<CardIconM>();
    card->Initialize();
    CardParam param(who.favorite_card, true);
    if (who.favorite_card_before_awake) param.Awakening = false;
    card->SetCardParam(param);
}

// ---- the picker ----

void EventCRankingBorderSelector::SetRankingData(const EventCRankingData& data) {
    SetEnable(*Button, data.RecordVal > 0);
    borders_ = data.EnableBorders;
    pickerLabelTexts_.clear();
    firstLabels_.clear();
    for (const Border& border : borders_) {
        firstLabels_.push_back(Format("{0} ～", data.RankLabel(border.Upper)));
        // Both label lists keep the order of borders_, so one index serves all three. A range
        // without a lower end, such as 1001 with -1, ends at the "～".
        pickerLabelTexts_.push_back(firstLabels_.back() + (border.Lower >= 1 ? Format(" {0}", data.RankLabel(border.Lower)) : ""));
    }
    selectBorderIndex_ = -1;
    Refresh();
}

void EventCRankingBorderSelector::SetRank(int rank) {
    // The range 101 to 200 holds rank 150, and one from 1001 with -1 holds everything from 1001
    // on. If no range fits, the selection stays.
    const auto holds = [rank](const Border& border) { return border.Upper <= rank && (border.Lower == -1 || border.Lower >= rank); };
    const auto found = std::ranges::find_if(borders_, holds);
    if (found == borders_.end() || found - borders_.begin() == selectBorderIndex_) return;
    selectBorderIndex_ = int(found - borders_.begin());
    Refresh();
}

void EventCRankingBorderSelector::Refresh() { RankLabelText->text = SelectBorder() ? firstLabels_[size_t(selectBorderIndex_)] : "---"; }

void EventCRankingBorderSelector::Click(std::function<void()> callback) {
    ItemPickerContent::Show(pickerLabelTexts_, std::max(0, selectBorderIndex_), [this, callback](int chosen) {
        if (chosen < 0) return;
        // The label keeps its old text here; the callback's owner calls Refresh once the jump has
        // worked.
        selectBorderIndex_ = chosen;
        callback();
    });
}

// ---- the panel ----

void EventCRankingInfomation::Initialize(const Asset<Sprite>& buttonSprite) {
    for (const auto& button : JumpButtons) {
        if (buttonSprite) {
            button->SetImage(buttonSprite);
            button->Refresh();
            GetGUI(button.Get(), "Invalid").SetSprite(buttonSprite);
        }
    }
    SettingTexts[0]->text = ProfileUtility::GetProducerName() + "P";
}

void EventCRankingInfomation::SetRankingData(const EventCRankingData& data) {
    // Row i uses texts 2 + 2i and 3 + 2i, so five rows fill 2 to 11. A sixth button would
    // overwrite this one.
    constexpr size_t time = 12;
    SettingTexts[1]->text = data.InfomationLabel;
    SettingTexts[time]->text = data.LastUpdate;
    SettingTexts[time]->Host()->SetActive(data.RecordVal != 0);
    for (size_t i = 0; i < JumpButtons.size(); ++i) {
        std::string rank = "---", score = "---";
        const bool hasRow = i <= data.PickUpBorders.size();
        // Row 0 is the player's and row i takes border i - 1. With two borders, rows 3 and 4 show
        // "---" and their buttons are disabled.
        const auto place = !hasRow ? EventCRankingData::Place() : i ? data.PickUpBorders[i - 1] : data.MyRanking;
        if (place.Rank >= 1) rank = Vyxo::NumberFormat(place.Rank);
        if (place.Score > 0) score = Number(place.Score);
        SetEnable(*JumpButtons[i], place.Score > 0);
        SettingTexts[2 + 2 * i]->text = data.RankLabel(rank);
        SettingTexts[3 + 2 * i]->text = score;
    }
}

void EventCRankingInfomation::SetAllInvalidButton() {
    for (const auto& button : JumpButtons) SetEnable(*button, false);
}

void EventCRankingInfomation::SetClickTarget(int buttonIndex) {
    const auto& button = JumpButtons[size_t(buttonIndex)];
    button->SetEnabled(false);
    GetGUI(button.Get(), "Invalid").SetActive(true);
}

void EventCRankingInfomation::ClearTarget() {
    for (const auto& button : JumpButtons) {
        button->SetEnabled(true);
        GetGUI(button.Get(), "Invalid").SetActive(false);
    }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventCRankingScroll, FIELDS(Scroll))
DESCRIBE(Ovra::Lumeth::EventCRankingBorderSelector, FIELDS(Button, RankLabelText))
DESCRIBE(Ovra::Lumeth::EventCRankingInfomation, FIELDS(SettingTexts, JumpButtons))
