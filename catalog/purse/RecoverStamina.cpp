/*
 * Lets the player refill vitality with jewels or items. Run picks the way: it stops if vitality is
 * full, goes straight to jewels if she has no recovery item, and otherwise asks. Both ways show a
 * question, send the request and show the server's reply; if the request fails, they fetch the
 * player's belongings again. Preview works out beforehand what a gain would do.
 */
#include "catalog/purse/RecoverStamina.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/RecoverStaminaContents.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::RecoverStamina {

using Connection::ItemStatus;
using Flag = Connection::Connection::MakeCacheFlag;

namespace {

std::string Path(std::string_view name) { return "Common/RecoverStamina/" + std::string(name); }

// Fetches what the player really owns, after a call has failed.
Routine RefreshWallet() { return ConnectionManager::Instance()->TryRefresh(Flag::Jewel | Flag::ItemList | Flag::Self); }

Routine _UseJewel() {
    const PopupAnswer answer = co_await AnswerTo(PopupManager::Instance()->ShowCommonPopup(Path("UseJewelPopupContent")));
    if (answer == UseJewelPopupContent::BuyJewels) co_await BuyJewel::Run();
    // Only Ok goes on to the request. Other answers end here, after a visit to the shop if the
    // player chose that, so buying jewels never spends them at once.
    if (answer != PopupAnswer::Ok) co_return;

    const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::RecoverVitalityByJewel);
    if (reply) {
        const auto result = PopupManager::Instance()->ShowContent<UseJewelResultPopupContent>(Path("UseJewelResultPopupContent"));
        if (result) result->UseJewelReply = *reply;
        co_await AnswerTo(result);
    } else co_await RefreshWallet();
}

// The item is taken by value, since the callback gets it only by reference and this routine
// outlives that call. The lock keeps a second item from being chosen meanwhile, and the refresh
// runs after a cancel or failure too.
Routine UseFrom(UseStaminaItemSelectPopupContent& list, ItemStatus item) {
    const WindowLock lock(list.Window);
    co_await _UseStaminaItem(item);
    list.RefreshScroll();
}

// The list stays open: several items can be used in a row.
Routine _UseStaminaItems() {
    const auto list = PopupManager::Instance()->ShowContent<UseStaminaItemSelectPopupContent>(Path("UseStaminaItemSelectPopupContent"));
    if (!list) co_return;
    // Starts UseFrom without waiting for it; this routine itself only waits for the list to close.
    list->OnSelectItemCallback = [list](const ItemStatus& item) { list->StartRoutine(UseFrom(*list, item)); };
    co_await AnswerTo(list);
}

}  // namespace

// Fills vitality first, then tickets one for one, and the rest is lost. A gain of 50 at vitality
// 80 of 100 with 3 of 20 tickets gives 20 taken, 50 - 20 = 30 left over, 17 kept and 13 lost.
// Vitality above its maximum takes nothing. The inner max keeps the upper bound of clamp from
// falling below 0 when there are more tickets than the maximum, which clamp doesn't allow.
Preview Preview::Of(int gain, int vitality, int maxVitality, int tickets, int maxTickets) {
    const int taken = std::max(std::min(gain, maxVitality - vitality), 0);
    const int kept = std::clamp(gain - taken, 0, std::max(maxTickets - tickets, 0));
    return {vitality, taken, tickets, kept, gain - taken - kept};
}
Preview Preview::Of(int gain) {
    const auto user = UserData::Instance();
    return Of(gain, user->Vitality(), user->MaxVitality(), ItemUtility::GetLiveTicketAmount(), ItemUtility::GetLiveTicketMaxAmount());
}

int StaminaOf(const ItemStatus& item, int maxVitality) {
    // A value1 other than 0 is the amount itself, and maxVitality plays no part then.
    if (item.value1 != 0) return item.value1;
    return item.value2 != 0 ? int(float(maxVitality) / (float(item.value2) / 100)) : 0;
}

Routine Run() {
    if (UserData::Instance()->IsMaxVitality()) {
        co_await AnswerTo(KeyPopup::Show("navi_rcvy_select_title_00", "navi_rcvy_select_msg_01", MessagePopupButtonType::Close));
        co_return;
    }
    // Lives as long as the routine, so it holds until the last popup of the chosen way has been
    // answered.
    const TouchLock lock;
    if (std::ranges::none_of(ItemUtility::GetStatusList(), IsRecoverItem)) {
        co_await _UseJewel();
        co_return;
    }
    // Answers of this popup alone. They must differ from Cancel, so that cancelling starts neither
    // way.
    constexpr PopupAnswer Jewels{1}, Items{2};
    const std::vector<PopupButtonInfo> buttons{
        KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"),
        KeyPopup::Red(Jewels, "navi_rcvy_select_btn_00"),
        KeyPopup::Red(Items, "navi_rcvy_select_btn_01"),
    };
    const PopupAnswer choice = co_await AnswerTo(KeyPopup::Show("navi_rcvy_select_title_00", "navi_rcvy_select_msg_00", buttons));
    if (choice == Jewels) co_await _UseJewel();
    if (choice == Items) co_await _UseStaminaItems();
}

Routine _UseStaminaItem(ItemStatus iRecoverItemStatus) {
    // Each round uses one item. Ok in the result popup starts another round; a different answer or
    // a failed request ends the loop.
    for (ItemStatus item = iRecoverItemStatus;;) {
        const auto content = PopupManager::Instance()->ShowContent<UseStaminaItemPopupContent>(Path("UseStaminaItemPopupContent"));
        if (content) content->ItemStatus = item;
        if (co_await AnswerTo(content) != PopupAnswer::Ok) co_return;

        const auto reply = co_await ConnectionManager::Instance()->Request(
            [&](auto& connection) { return connection.RecoverVitalityByItem({.item_id = item.item_id}); });
        if (!reply) {
            co_await RefreshWallet();
            co_return;
        }
        const auto result = PopupManager::Instance()->ShowContent<UseStaminaItemResultPopupContent>(Path("UseStaminaItemResultPopupContent"));
        if (result) result->UseItemReply = *reply;
        if (co_await AnswerTo(result) != PopupAnswer::Ok) co_return;
        // Takes the amount from the server's reply, so the next question shows what is left
        // without fetching the item list.
        item.amount = reply->after_item_amount;
    }
}

}  // namespace Ovra::RecoverStamina
