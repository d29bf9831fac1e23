/*
 * Works out which milestones the player has reached, reports them to the game service and to the
 * game's own server, and opens the service's list. A tap starts one routine that signs in, then
 * checks and reports, and shows the list only if both steps succeed; otherwise it shows an error
 * popup. The service answers through callbacks, so the routines poll shared state until the answer
 * is there or the time is up.
 */
#include "screens/missions/Performance.h"

#include <algorithm>
#include <numeric>

#include "catalog/CardUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/device/GameService.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"
#include "wire/Missions.h"

namespace Ovra::Lumeth {

using Achievements::Item;

namespace {

constexpr double AnswerSeconds = 3;  // longest time to wait for the game service

// Returns nothing about the outcome: after the wait, the caller must look for itself whether the
// answer came or the time ran out. It goes by real time.
Routine WaitFor(std::function<bool()> isDone) {
    const double end = FrameTime::RealTime() + AnswerSeconds;
    co_await Until([=] { return isDone() || FrameTime::RealTime() >= end; });
}

}  // namespace

// Without self, rank and lp count as 0. An awakened card counts as two productions: 8 cards, 2 of
// them awakened, make 10, which passes the limit of 9 for MinorProductions.
std::vector<int> Performance::Reached(const Connection::GetSelfReply* self, int liveSuccesses, std::span<const Connection::CardStatus> cards) {
    const int rank = self ? int(self->producer_rank) : 0, lp = self ? self->lp : 0;
    const int productions = std::accumulate(cards.begin(), cards.end(), 0, [](int sum, auto& card) { return sum + (card.is_awakened ? 2 : 1); });
    // The result keeps the order of this table, so a new row must go where its Item number keeps
    // the list ascending.
    const std::pair<Item, bool> milestones[] = {
        {Item::NoviceProducer, rank > 1},           {Item::LiveClear10, liveSuccesses > 9},    {Item::LiveClear_50, liveSuccesses > 49},
        {Item::LiveClear_100, liveSuccesses > 99},  {Item::MinorProductions, productions > 9}, {Item::MiddleProductions, productions > 24},
        {Item::MajorProductions, productions > 49}, {Item::LivePerformance100, lp > 99},       {Item::LivePerformance200, lp > 199},
        {Item::LivePerformance300, lp > 299},       {Item::IntermediateProducer, rank > 3},    {Item::ExpertProducer, rank > 5}};
    std::vector<int> reached;
    for (const auto& [item, isReached] : milestones)
        if (isReached) reached.push_back(int(item));
    return reached;
}

void Performance::OnStart() {
    Host()->SetActive(GameService::Instance().IsAvailable());
    if (const auto button = Host()->Get<Vyxo::CustomGUI::VyxoButton>())
        button->SetOnClickEvent([this] {
            // Ignores taps while an earlier run is still going on.
            if (!isOpen_) StartRoutine(_OpenPerformance());
        });
}

Routine Performance::_OpenPerformance() {
    const FlagLock open(isOpen_);
    const TouchLock lock;
    if (co_await SignIn() && co_await _CheckPerformance()) GameService::Instance().ShowAchievements();
    else co_await _ShowErrorPopup();
}

RoutineOf<bool> Performance::SignIn() {
    Achievements::Activate();
    // Shared with the callback, which may still come after the wait has ended and this routine is
    // gone. No answer in time counts as a failed sign-in.
    const auto answer = std::make_shared<std::optional<bool>>();
    GameService::Instance().SignIn([answer](bool success) { *answer = success; });
    co_await WaitFor([answer] { return answer->has_value(); });
    co_return answer->value_or(false);
}

RoutineOf<bool> Performance::_CheckPerformance() {
    const auto manager = ConnectionManager::Instance();
    const auto reply = co_await manager->Request(&Connection::ServerCalls::GetGallery);
    // If the request fails, the lives count as 0, but the milestones for rank, lp and cards are
    // still checked.
    const std::vector<int> lives = reply ? reply->gallery.total_live_success_list : std::vector<int>();
    const int successes = std::accumulate(lives.begin(), lives.end(), 0);
    const std::vector<int> reached = Reached(ProfileUtility::GetSelf().get(), successes, CardUtility::GetStatusList());
    // Having nothing to report is a success, so the list still opens.
    if (reached.empty()) co_return true;
    struct Reports {
        size_t answered = 0;
        bool haveFailed = false;
    };
    // Shared for the same reason as in SignIn: late callbacks must still find the counters.
    const auto reports = std::make_shared<Reports>();
    for (const int item : reached)
        GameService::Instance().ReportProgress(Achievements::ids().at(size_t(item)), 100, [reports](bool success) {
            ++reports->answered;
            reports->haveFailed |= !success;
        });
    co_await WaitFor([reports, count = reached.size()] { return reports->answered == count; });
    // With 5 reports, 4 good answers and one missing at the time limit are a failure, just as one
    // bad answer is.
    const bool isFine = !reports->haveFailed && reports->answered == reached.size();
    // The server is told of all reached milestones whatever the service answered; the outcome of
    // this call does not change the result.
    co_await manager->Try([&](auto& connection) { return connection.CompletePerformance({reached}); });
    co_return isFine;
}

Routine Performance::_ShowErrorPopup() {
    co_await AnswerTo(KeyPopup::Show("navi_achievemant_popup_error_title", "navi_achievemant_popup_error_msg_android", MessagePopupButtonType::Ok));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::Performance)
