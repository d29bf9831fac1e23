/*
 * Each round of the loop in Run reads the price anew and shows the offer, then pays, or buys
 * jewels and starts over, or asks whether to give up. The callback tells the outcome: after a
 * payment attempt, success or an error; otherwise neither, because the player gave up or there was
 * no price. The retry count kept in PlayLog connects a payment that was cut off with the next call
 * of Run.
 */
#include "live/hud/ContinueSong.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AnswerTo.h"
#include "live/core/PlayLog.h"
#include "live/hud/LiveContinueContent.h"
#include "live/hud/LivePopups.h"
#include "live/hud/UprightScreen.h"
#include "net/ConnectionManager.h"
#include "wire/Account.h"
#include "wire/Lives.h"

namespace Ovra::ContinueSong {

namespace {

using Live::UprightScreen;

Ref<CommonPopupWindow> Ask(std::string_view message) {
    return Live::LivePopups::Ask(MessagePopupButtonType::YesNo, "live_play_popup_title_20", message, {});
}

Routine BuyJewels() {
    if (co_await AnswerTo(Ask(UprightScreen::IsNeeded() ? "live_play_popup_msg_12" : "live_play_popup_msg_11")) != PopupAnswer::Ok) co_return;
    // Lives until the coroutine ends, so it covers the whole purchase.
    const UprightScreen upright;
    co_await BuyJewel::Run();
}

RoutineOf<bool> Pay(int retryCount) {
    // Set before the request and cleared after any reply, good or bad. A count that is still set
    // therefore means that no reply arrived.
    Live::PlayLog::SetRecovery(retryCount);
    const auto reply =
        co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.ContinueSong({.retry_count = retryCount}); });
    Live::PlayLog::SetRecovery(0);
    co_return bool(reply);
}

}  // namespace

std::optional<int> PriceAt(std::span<const Connection::RequireJewel> prices, DateTime now) {
    if (prices.empty()) return {};
    // If several periods contain `now`, the first in the list wins.
    const auto valid = std::ranges::find_if(prices, [&](auto& price) { return TimeUtility::BetweenA2B(now, price.begin_date, price.end_date); });
    return (valid == prices.end() ? prices.front() : *valid).amount;
}

Routine Run(int iRetryCount, std::function<void(bool, bool)> iCallback) {
    // Captures by reference. That works because Run awaits it, which keeps the parameters alive.
    const auto pay = [&]() -> Routine {
        const bool isPaid = co_await Pay(iRetryCount);
        iCallback(isPaid, !isPaid);
    };
    if (Live::PlayLog::GetRecovery() == iRetryCount) co_return co_await pay();  // an interrupted payment is repeated, but charged only once
    while (true) {
        const auto settings = Connection::Connection::Instance()->GetSettingFromCache();
        const auto price = settings ? PriceAt(settings->game_setting.continue_jewel, TimeUtility::GetNowTime()) : std::nullopt;
        if (!price) break;
        if (co_await AnswerTo(LiveContinueContent::ShowPopup(*price)) == PopupAnswer::Ok) {
            // After the purchase dialogue the offer is shown again with a fresh price, even if
            // nothing was bought.
            if (ItemUtility::GetQuilvarJewelAmount() < *price) {
                co_await BuyJewels();
                continue;
            }
            co_return co_await pay();
        }
        // Ok means giving up here; any other answer leads back to the offer.
        if (co_await AnswerTo(Ask("live_play_popup_msg_00")) == PopupAnswer::Ok) break;
    }
    iCallback(false, false);
}

}  // namespace Ovra::ContinueSong
