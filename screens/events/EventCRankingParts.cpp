#include "screens/events/EventCRankingParts.h"

#include <algorithm>
#include <cmath>

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/ItemPickerContent.h"
#include "screens/community/ProfileUtility.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using Connection::RankingStatus;
using Vyxo::GetGUI;
using Vyxo::VyxoGUI;

namespace {

constexpr float PullForPrevious = -60;
constexpr int RowsAhead = 20;

std::string Number(double number) { return Format(number == std::floor(number) ? "{0:0}" : "{0}", number); }
std::string RankLabel(const std::string& rank) { return TextManager::Instance()->GetText("eventview_event_c_rank_rank_label", rank); }
std::string RankLabel(int rank) { return RankLabel(std::to_string(rank)); }
bool IsBusy() { return Connection::Connection::Instance()->IsConnection(); }

void SetEnable(OvraButton& button, bool isEnabled) {
    button.SetEnable(isEnabled);
    button.Refresh();
}

}  // namespace

// ---- the list ----

void EventCRankingScroll::Initialize(std::shared_ptr<EventCRankingData> data, Marks marks) {
    _data = std::move(data);
    marks_ = std::move(marks);
    Scroll->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElement(item, page, element); });
    Scroll->SetScrollItemVal(0);
    ScrollGroupGUI = GetGUI(Scroll.Get(), "MaskGroup/ScrollGroup");
}

void EventCRankingScroll::Show(std::vector<RankingStatus> statuses) {
    _rankStatuses = std::move(statuses);
    Scroll->SetScrollItemVal(int(_rankStatuses.size()));
}

void EventCRankingScroll::RefreshPosition() {
    const int row = Scroll->GetGroupIndex();
    const bool isShown = _data->RecordVal != 0 && row >= 0 && row < int(_rankStatuses.size());
    displayMinRank_ = isShown ? _rankStatuses[size_t(row)].rank : -1;
}

void EventCRankingScroll::ScrollUpdate() {
    RefreshPosition();
    if (_data->RecordVal == 0 || !_isActive || IsBusy()) return;
    if (ScrollGroupGUI.GetPositionY() < PullForPrevious) {
        if (Scroll->Scroll()->IsDragging()) return;
        _LoadPrevRanking();
    }
    if (Scroll->GetGroupIndex() + RowsAhead > int(_rankStatuses.size())) _LoadNextRanking();
}

void EventCRankingScroll::_LoadPrevRanking() {
    if (_rankStatuses.empty() || _rankStatuses.front().rank <= 1) return;
    const float length = Scroll->MaxScrollPosition();
    LoadRanking(std::max(1, _rankStatuses.front().rank - EventCRankingData::LimitGetValue), [this, length](bool isLoaded) {
        // The new rows come above those in view, which stay where they are.
        if (isLoaded) Scroll->SetScrollPosition(Scroll->MaxScrollPosition() - length + Scroll->GetScrollPosition());
    });
}

void EventCRankingScroll::_LoadNextRanking() {
    if (!_rankStatuses.empty() && _rankStatuses.back().rank < _data->RecordVal) LoadRanking(_rankStatuses.back().rank + 1, [](bool) {});
}

void EventCRankingScroll::LoadRanking(int rank, std::function<void(bool)> callback) {
    if (!_isActive || IsBusy()) callback(false);
    else StartRoutine(Load(rank, std::move(callback)));
}

Routine EventCRankingScroll::Load(int rank, std::function<void(bool)> callback) {
    co_await _data->LoadRanking(rank, [&](bool isLoaded) {
        if (isLoaded) Show(_data->GetRankingStatuses(rank));
        callback(isLoaded);
    });
}

bool EventCRankingScroll::IsLoadRank(int rank) const { return !_data->GetRankingStatuses(rank).empty(); }

void EventCRankingScroll::JumpRank(int rank) {
    const auto isLoaded = [&] { return std::ranges::count(_rankStatuses, rank, &RankingStatus::rank) > 0; };
    if (!isLoaded()) {
        auto others = _data->GetRankingStatuses(rank);
        if (others.empty()) return;
        Show(std::move(others));
    }
    Scroll->SetFittingPosition(rank - _rankStatuses.front().rank, 0, 0);
}

void EventCRankingScroll::SetActive(bool isActive) {
    Scroll->StopMoveScroll();
    Scroll->Host()->SetActive(isActive);
    _isActive = isActive;
}

void EventCRankingScroll::RefreshElement(int iItemIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iItemIndex) >= _rankStatuses.size()) return;
    const RankingStatus& status = _rankStatuses[size_t(iItemIndex)];
    const auto& who = status.user_summary;
    const VyxoGUI row(iElementObject.Get()), window = row.GetGUI("Window"), icon = row.GetGUI("Ranking/SpecialIcon");
    const bool isSpecial = status.rank >= 1 && status.rank <= int(marks_.places.size());
    icon.SetActive(isSpecial);
    if (isSpecial) icon.SetSprite(marks_.places[size_t(status.rank - 1)]);
    row.GetGUI("Ranking/Text").SetText(isSpecial ? "" : RankLabel(status.rank));
    window.GetGUI("ProducerGroup/Name").SetText(who.name);
    window.GetGUI("ProducerGroup/Lv").SetText(std::to_string(who.level));
    marks_.producerRanks->Paste(int(who.producer_rank), window.GetGUI("ProducerGroup/Rank").Image);
    const bool isOwn = status.rank == _data->MyRanking.Rank;
    window.GetGUI("MyRankIcon").SetActive(isOwn);
    if (isOwn) window.GetGUI("MyRankIcon/Icon").SetSprite(marks_.own);
    window.GetGUI("PointGroup/Score").SetText(Number(status.score));
    window.GetGUI("PointGroup/Label").SetText(_data->ScrollLabel);

    const auto card = window.GetGUI("CardIcon/CardIcon").GetComponent<CardIconM>();
    card->Initialize();
    CardParam param(who.favorite_card, true);
    if (who.favorite_card_before_awake) param.Awakening = false;
    card->SetCardParam(param);
}

// ---- the picker ----

void EventCRankingBorderSelector::SetRankingData(const EventCRankingData& data) {
    SetEnable(*Button, data.RecordVal > 0);
    _borders = data.EnableBorders;
    _pickerLabelTexts.clear();
    for (const Border& border : _borders)
        _pickerLabelTexts.push_back(Format("{0} ～", RankLabel(border.Upper)) + (border.Lower >= 1 ? Format(" {0}", RankLabel(border.Lower)) : ""));
    _selectBorderIndex = -1;
    Refresh();
}

void EventCRankingBorderSelector::SetRank(int rank) {
    const auto holds = [rank](const Border& border) { return border.Upper <= rank && (border.Lower == -1 || border.Lower >= rank); };
    const auto found = std::ranges::find_if(_borders, holds);
    if (found == _borders.end() || found - _borders.begin() == _selectBorderIndex) return;
    _selectBorderIndex = int(found - _borders.begin());
    Refresh();
}

void EventCRankingBorderSelector::Refresh() { RankLabelText->text = SelectBorder() ? Format("{0} ～", RankLabel(SelectBorder()->Upper)) : "---"; }

void EventCRankingBorderSelector::Click(std::function<void()> callback) {
    ItemPickerContent::Show(_pickerLabelTexts, std::max(0, _selectBorderIndex), [this, callback](int chosen) {
        if (chosen < 0) return;
        _selectBorderIndex = chosen;
        callback();
    });
}

// ---- the panel ----

void EventCRankingInfomation::Initialize(const Asset<Sprite>& buttonSprite) {
    for (const auto& button : JumpButtons) {
        if (buttonSprite) {
            button->SetImage(buttonSprite, 0);
            button->Refresh();
            GetGUI(button.Get(), "Invalid").SetSprite(buttonSprite);
        }
    }
    SettingTexts[0]->text = ProfileUtility::GetProducerName() + "P";
}

void EventCRankingInfomation::SetRankingData(const EventCRankingData& data) {
    constexpr size_t time = 12;
    SettingTexts[1]->text = data.InfomationLabel;
    SettingTexts[time]->text = data.LastUpdate;
    SettingTexts[time]->Host()->SetActive(data.RecordVal != 0);
    for (size_t i = 0; i < JumpButtons.size(); ++i) {
        std::string rank = "---", score = "---";
        const bool hasRow = i <= data.PickUpBorders.size();
        const auto place = !hasRow ? EventCRankingData::Place() : i ? data.PickUpBorders[i - 1] : data.MyRanking;
        if (place.Rank >= 1) rank = std::to_string(place.Rank);
        if (place.Score > 0) score = Number(place.Score);
        SetEnable(*JumpButtons[i], place.Score > 0);
        SettingTexts[2 + 2 * i]->text = RankLabel(rank);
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
