/*
 * Carries a draw from its price to its outcome. The steps share one Sequence: ExecuteGetGashaList
 * fills its list, CreateExecuteArgument works out from that list what a draw costs, and the
 * Execute routines send the call and leave the outcome in result. UpdateCastGasha and
 * UpdateCastGashaByTicket join these steps for a screen, which must have fetched the list before.
 * Failures are kept as a result and an error code, and the ShowPopupError routines tell the player
 * about them separately.
 */
#include "screens/gasha/GashaUtility.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/gasha/GashaNoticePopup.h"
#include "screens/items/SimpleItemUseContent.h"
#include "ui/core/TouchLock.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

using Server = Connection::Connection;
using Connection::CastGashaArgs, Connection::CastGashaReply, Connection::CastGashaTicketArgs, Connection::CurrencyType, Connection::Rarity,
    Connection::UseSelectionTicketArgs;

// ---- the list ----

Routine ExecuteGetGashaList(Sequence args) {
    if (!args) co_return;
    // The new list replaces the old one before the request, so GetStatusList finds nothing until
    // the reply is there. Pointers to a GashaStatus of the old list are valid only as long as
    // something else holds the old reply.
    const auto list = args->list = std::make_shared<ExecuteList>();
    // The handler shares ownership of the list, so it can still write to it if args gets another
    // one meanwhile. Maintenance is the one error for which it returns false.
    const auto reply = co_await ConnectionManager::Instance()->Require(&Server::GetGashaList, [list](int code) {
        list->errorCode = code;
        list->isMaintenance = code == ErrorCodeMaintenance;
        return !list->isMaintenance;
    });
    if (reply) *list = {.listReply = reply};  // also clears the error of an earlier try
}

// The span points into the reply, so it must not outlive args.list. It is empty until a list has
// been fetched with success.
std::span<const GashaStatus> GetStatusList(const SequenceArgs& args) {
    if (!args.list || !args.list->isSuccess || !args.list->listReply) return {};
    return args.list->listReply->gasha_list;
}

// Returns null for an id that isn't in the list. The pointer is valid no longer than the reply it
// points into.
const GashaStatus* GetGashaByMstId(const SequenceArgs& args, int gashaMstId) {
    const auto list = GetStatusList(args);
    const auto found = std::ranges::find(list, gashaMstId, &GashaStatus::mst_gasha_id);
    return found == list.end() ? nullptr : &*found;
}

bool CheckDate(const GashaStatus* status, bool, bool) { return status; }

// Without a gasha, the result is InvalidDateTime, which callers must expect.
DateTime GetLocalEndTime(const GashaStatus* status) { return status ? TimeUtility::LocalTime(status->end_date) : InvalidDateTime(); }

// ---- prices ----

std::shared_ptr<ExecuteArgument> CreateExecuteArgument(const SequenceArgs& args, int gashaMstId, int count) {
    const GashaStatus* gasha = GetGashaByMstId(args, gashaMstId);
    if (!gasha) return nullptr;
    ExecuteArgument made{.gashaMstId = gashaMstId, .count = count, .displayCategory = GashaStatusDisplayCategory(gasha->display_category)};
    // Records which kind of draw it is, what the player holds and what it costs. The holdings must
    // be of the currency that the category accepts, since isOK is worked out from them.
    const auto sell = [&](GashaType type, int holdings, int price) {
        made.gashaType = type;
        made.itemTakeAmount = holdings;
        made.itemNeedAmount = price;
    };
    using enum GashaStatusDisplayCategory;
    switch (made.displayCategory) {
        // These categories count paid jewels only, and use the price of a single draw whatever the
        // count is.
        case Platinum1L:
        case Type1L:
        case Ticket1L:
        case Ex1L: sell(GashaType::Daily, ItemUtility::GetPaymentQuilvarJewelAmount(), gasha->draw1_jewel_value); break;
        case Platinum:
        case Type:
        case Ticket:
        case Ex:
            // Free and paid jewels both count here. Any count other than 1 gets the price of ten
            // draws.
            if (count == 1) sell(GashaType::PlatinumOne, ItemUtility::GetQuilvarJewelAmount(), gasha->draw1_jewel_value);
            else sell(GashaType::PlatinumTen, ItemUtility::GetQuilvarJewelAmount(), gasha->draw10_jewel_value);
            break;
        // One medal pays for one draw, so the count is also the price.
        case Medal: sell(GashaType::Medal, ItemUtility::GetGashaMedalAmount(), count); break;
        case PlatinumLGift: sell(GashaType::PlatinumGift, ItemUtility::GetPaymentQuilvarJewelAmount(), gasha->draw10_jewel_value); break;
        case Wrapup1stL:
        case Wrapup: sell(GashaType::Wrapup, ItemUtility::GetPaymentQuilvarJewelAmount(), gasha->draw10_jewel_value); break;
        // Invalid, Selection and Campaign have no price here. The null makes UpdateCastGasha end
        // without a question.
        default: return nullptr;
    }
    // An argument that the player can't afford is still returned, with isOK false: holding 250
    // jewels for a price of 300 must lead to the offer to buy more, not to silence.
    made.isOK = made.itemTakeAmount >= made.itemNeedAmount;
    return std::make_shared<ExecuteArgument>(made);
}

Ref<SimpleItemUseContent> ShowPopupExecConfirm(const ExecuteArgument& argument, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const int category = int(argument.displayCategory);
    std::string title, currency = "gasha_popup_word_00", message = "gasha_popup_msg_00", unit = "common_unit_005";
    switch (argument.gashaType) {
        // The number in the key is that of the category: Platinum1L is 1 and gives
        // "gasha_popup_title_cast_01".
        case GashaType::Daily:
        case GashaType::PlatinumGift: title = Format("gasha_popup_title_cast_{0:D2}", category); break;
        case GashaType::PlatinumOne:
        case GashaType::PlatinumTen:
            // Category Platinum is 2, so ten draws give "gasha_popup_title_cast_02_10".
            title = Format("gasha_popup_title_cast_{0:D2}_{1:D2}", category, argument.gashaType == GashaType::PlatinumOne ? 1 : 10);
            currency = "gasha_popup_word_01";
            message = "gasha_popup_msg_03";
            break;
        case GashaType::Wrapup1st:
        case GashaType::Wrapup: title = Format("gasha_popup_title_cast_{0:D2}_10", category); break;
        case GashaType::Medal:
            title = Format("gasha_popup_title_{0:00}", argument.count + 3);
            currency = "gasha_11";
            message = "gasha_popup_msg_04";
            unit = "common_unit_006";
            break;
        default: return nullptr;
    }
    const bool isMedal = argument.gashaType == GashaType::Medal;
    const std::string name = TextOf(currency);
    std::string asked = TextOf(message, argument.itemNeedAmount, argument.count), warning;
    std::vector<PopupButtonInfo> buttons;
    // With too few medals there is only a close button, so the player can't answer Ok. With too
    // few jewels the red button stays under another label, because Ok then leads UpdateCastGasha
    // to BuyJewel.
    if (isMedal && !argument.isOK) {
        asked = TextOf("gasha_popup_msg_06", name);
        buttons = {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_close")};
    } else {
        buttons = {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"),
                   KeyPopup::Red(PopupAnswer::Ok, argument.isOK ? "gasha_popup_btn_00" : "gasha_popup_btn_01")};
        const int paid = argument.itemNeedAmount - ItemUtility::GetFreeQuilvarJewelAmount();  // free jewels are spent first
        if (!argument.isOK) warning = TextOf("gasha_popup_msg_05", name);
        else if (paid > 0 && message == "gasha_popup_msg_03") warning = TextOf("gasha_popup_msg_paid", paid);
    }
    return SimpleItemUseContent::ShowPopup(title, asked, name, TextOf(unit, ""), argument.itemTakeAmount, argument.itemNeedAmount, warning, !isMedal,
                                           std::move(buttons), std::move(onHidden), std::move(onDestroyed));
}

// ---- the calls ----

void Accept(SequenceArgs& args, const CastGashaReply& reply) {
    // args.result must exist already; the Execute routines create it before they call Cast.
    args.result->gashaReply = std::make_shared<CastGashaReply>(reply);
    args.result->result = GashaResult::Success;
    args.result->errorCode = 0;
    // The reply brings the new cards with it, so the cached card list is updated from it at once.
    Server::Instance()->UpdateCardListCache(reply.new_card_list);
}

// Sends a call and turns its outcome into args->result, which must not be null. An error is
// written by the handler as it occurs; if a reply still comes, Accept replaces the error with
// success. The handler owns a share of the result, so it stays valid however long the request
// takes.
template <class F>
static Routine Cast(Sequence args, F call) {
    const auto reply = co_await ConnectionManager::Instance()->Request(call, [result = args->result](int code) {
        result->result = GashaResult::Error;
        result->errorCode = code;
        return true;
    });
    if (reply) Accept(*args, *reply);
}

Routine ExecuteCastGasha(Sequence args) {
    if (!args) co_return;
    // Made before the argument is checked, so that a routine that returns early doesn't leave the
    // outcome of an earlier draw behind.
    args->result = std::make_shared<ExecuteResult>();
    if (!args->argument || args->argument->gashaType == GashaType::Invalid) co_return;
    const ExecuteArgument& argument = *args->argument;
    CastGashaArgs call{.currency_type = CurrencyType::Jewel, .times = argument.count, .mst_gasha_id = argument.gashaMstId};
    switch (argument.gashaType) {
        // These types are always sent as a single draw, whatever count the argument has.
        case GashaType::Daily:
        case GashaType::PlatinumOne: call.times = 1; break;
        case GashaType::PlatinumTen:
        case GashaType::PlatinumGift:
        case GashaType::Wrapup1st:
        case GashaType::Wrapup: break;
        // Medals keep the requested count and change only the currency.
        case GashaType::Medal: call.currency_type = CurrencyType::PointTicket; break;
        default: call.times = 0, call.currency_type = CurrencyType::None;
    }
    // The lambda refers to the local call, which stays alive because this routine waits for Cast
    // to finish.
    co_await Cast(args, [&](auto& server) { return server.CastGasha(call); });
}

Routine ExecuteCastGashaByTicket(Sequence args) {
    if (!args) co_return;
    args->result = std::make_shared<ExecuteResult>();
    if (!args->argument || args->argument->gashaType == GashaType::Invalid) co_return;
    // A ticket pays for exactly one draw. The item id says which of the player's kinds of ticket
    // is used up.
    const CastGashaTicketArgs call{.mst_gasha_id = args->argument->gashaMstId, .ticket_item_id = args->argument->useTicketItemId, .times = 1};
    co_await Cast(args, [&](auto& server) { return server.CastGashaTicket(call); });
}

// The caller supplies the whole call, so args needs no argument, but it must not be null.
Routine ExecuteUseSelectionTicket(Sequence args, UseSelectionTicketArgs call) {
    args->result = std::make_shared<ExecuteResult>();
    co_await Cast(args, [&](auto& server) { return server.UseSelectionTicket(call); });
}

// Refreshes the cached medals, which IsExpiredGashaTicket reads.
Routine UpdateGashaTicket() { return ConnectionManager::Instance()->Refresh(Server::MakeCacheFlag::GashaMedal); }

// One expired medal is enough for true. Without cached medals the answer is false, and the draw is
// left for the server to decide.
bool IsExpiredGashaTicket() {
    const auto medals = Server::Instance()->GetGashaMedalFromCache();
    if (!medals) return false;
    const DateTime now = TimeUtility::GetNowTime();
    return std::ranges::any_of(medals->gasha_medal.expire_date_list, [&](const std::string& date) { return TimeUtility::GetEndTime(date) < now; });
}

// ---- a draw from the question to the hint ----

static Routine ShowNotice(Sequence args) {
    constexpr float ReadSeconds = 1.5f;
    const GashaNoticeType type = GetGashaNoticeType(args->result.get());
    if (type == GashaNoticeType::None) co_return;
    // Reads the reply without a check, so this routine must run only after a successful draw.
    const Ref<GashaNoticePopup> popup = GashaNoticePopup::ShowPopup(type, args->Reply()->notify_num);
    if (!popup) co_return;
    co_await popup->WaitAppear();
    co_await Seconds(ReadSeconds);
    // The popup may have been closed during the two waits, so it is tested again.
    if (popup) popup->Hidden();
}

Routine UpdateCastGasha(Sequence args, int gashaMstId, int count) {
    for (;;) {
        // Made anew in each round, because the holdings change when the player buys jewels. With
        // 200 jewels and a price of 300, Ok opens BuyJewel; if the player then has 700, the next
        // question has isOK true and its Ok leaves the loop.
        args->argument = CreateExecuteArgument(*args, gashaMstId, count);
        if (!args->argument) co_return;
        if (co_await AnswerTo(ShowPopupExecConfirm(*args->argument)) != PopupAnswer::Ok) co_return;
        if (args->argument->isOK) break;
        co_await BuyJewel::Run();
    }
    // Expired medals are caught before the call. The result is then filled in as if the server had
    // refused the draw, so that the last step of this routine treats both cases alike.
    if (args->argument->gashaType == GashaType::Medal && IsExpiredGashaTicket()) {
        co_await ShowPopupErrorExpiredTicket();
        args->result = std::make_shared<ExecuteResult>(ExecuteResult{nullptr, GashaResult::Error, ErrorCodeMedal});
    } else {
        // Held only during the call and released at the end of the block, before the notice
        // appears.
        const TouchLock lock;
        co_await ExecuteCastGasha(args);
    }
    if (args->IsSuccess()) co_await ShowNotice(args);
    // This error means that the cached medals no longer match, so they are fetched again before
    // the caller shows them.
    if (args->IsError() && args->result->errorCode == ErrorCodeMedal) co_await UpdateGashaTicket();
}

Routine UpdateCastGashaByTicket(Sequence args, int gashaMstId, int ticketItemId) {
    const GashaStatus* gasha = GetGashaByMstId(*args, gashaMstId);
    if (!gasha) co_return;
    // No question is asked and no price is worked out here: GashaTicketListContent has already had
    // the use confirmed. The type must be other than Invalid, or ExecuteCastGashaByTicket would
    // return without a call.
    args->argument = std::make_shared<ExecuteArgument>(ExecuteArgument{
        .gashaMstId = gashaMstId,
        .count = 1,
        .gashaType = GashaType::PlatinumOne,
        .useTicketItemId = ticketItemId,
        .displayCategory = GashaStatusDisplayCategory(gasha->display_category),
    });
    {
        const TouchLock lock;
        co_await ExecuteCastGashaByTicket(args);
    }
    if (args->IsSuccess()) co_await ShowNotice(args);
}

// ---- errors ----

static Routine Tell(std::string message, int fontSize, TextAnchor anchor) {
    // The routine ends when the player has closed the message, so callers can wait for that.
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Close;
    param.Title = TextOf("gasha_popup_title_14");
    param.Message = std::move(message);
    param.MessageFontSize = fontSize;
    param.MessageTextAnchor = anchor;
    co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(std::move(param)));
}

// Takes the result by value, so the routine has its own copy while the message is open. For a
// result other than Error it ends at once without a message.
Routine ShowPopupErrorCastGasha(ExecuteResult result) {
    if (result.result != GashaResult::Error) co_return;
    co_await Tell(TextOf("gasha_popup_error", result.errorCode), MessagePopupParam().MessageFontSize, TextAnchor::MiddleLeft);
}
Routine ShowPopupErrorExpiredTicket() { return Tell(TextOf("gasha_popup_msg_07"), 26, TextAnchor::MiddleCentre); }
Routine ShowPopupErrorExpiredDateTime() { return Tell(TextOf("gasha_popup_msg_08"), 26, TextAnchor::MiddleCentre); }

// ---- others ----

bool IsCostumeGashaCard(const GashaCardStatus& card) { return card.rarity != Rarity::SSR && card.costume.mst_costume_id != 0; }

// For example, id 12 gives the text with the key "ld_gasha_name_12".
std::string GetName(int gashaMstId) { return TextOf(Format("ld_gasha_name_{0}", gashaMstId)); }

}  // namespace Ovra::GashaUtility
