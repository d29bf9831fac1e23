// The steps of a draw: list of open gashas, price, confirmation popup, call to the server, hint at the cards.
//
//   sequence_ = std::make_shared<GashaUtility::SequenceArgs>();
//   co_await GashaUtility::ExecuteGetGashaList(sequence_);
//   co_await GashaUtility::UpdateCastGasha(sequence_, gasha.mst_gasha_id, 10);
//   if (sequence_->IsSuccess()) JumpView(GashaUtility::GetGashaLotteryViewType(), sequence_);
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/core/DateTime.h"
#include "engine/core/Routine.h"
#include "frame/data/ViewType.h"
#include "frame/popups/PopupBase.h"
#include "screens/gasha/GashaNoticeType.h"
#include "wire/Names.h"

namespace Ovra {

class SimpleItemUseContent;

namespace GashaUtility {

using Connection::GashaCardStatus;
using Connection::GashaStatus;
using Ovra::GashaStatusDisplayCategory;

constexpr int ErrorCodeSchedule = -42302;  // the gasha has ended, or not begun yet
constexpr int ErrorCodeMaintenance = -42303;
constexpr int ErrorCodeMedal = -42304;  // not enough tickets, or one has expired

enum class GashaType {
    Invalid,
    Daily,  // a single draw for paid jewels, limited per day
    PlatinumOne,
    PlatinumTen,
    Medal,     // paid with gasha tickets
    Campaign,  // paid with a special item
    PlatinumGift,
    Wrapup1st,
    Wrapup,
    Selection,  // the player picks the card
    End,
    Begin = Invalid,
};

enum class GashaResult { Unexecuted, Success, Error };

// The draw that the player has requested.
struct ExecuteArgument {
    int gashaMstId = 0, count = 0;
    GashaType gashaType = GashaType::Invalid;
    int itemTakeAmount = 0, itemNeedAmount = 0;  // what the player has, and the price
    int useTicketItemId = 0;
    bool isOK = false;  // the player can pay the price
    GashaStatusDisplayCategory displayCategory = GashaStatusDisplayCategory::Invalid;
};
struct ExecuteResult {
    std::shared_ptr<const Connection::CastGashaReply> gashaReply;
    GashaResult result = GashaResult::Unexecuted;
    int errorCode = 0;
};
struct ExecuteList {
    std::shared_ptr<Connection::GetGashaListReply> listReply;
    bool isMaintenance = false, isSuccess = true;
    int errorCode = 0;
};

// The data of a draw, passed from the screen that sells it to the one that shows the result. `argument` and `result` are replaced
// for each draw; `list` is kept for the next ones. Each may be null.
struct SequenceArgs {
    std::shared_ptr<ExecuteArgument> argument;
    std::shared_ptr<ExecuteResult> result;
    std::shared_ptr<ExecuteList> list;

    bool IsSuccess() const { return result && result->result == GashaResult::Success; }
    bool IsError() const { return result && result->result == GashaResult::Error; }
    const Connection::CastGashaReply* Reply() const { return result ? result->gashaReply.get() : nullptr; }
};
using Sequence = std::shared_ptr<SequenceArgs>;  // the argument of JumpView for GashaLottery and GashaResult

// ---- the list ----

Routine ExecuteGetGashaList(Sequence args);
std::span<const GashaStatus> GetStatusList(const SequenceArgs& args);  // empty if the list couldn't be fetched
const GashaStatus* GetGashaByMstId(const SequenceArgs& args, int gashaMstId);

inline DateTime InvalidDateTime() { return DateTime(2017, 1, 1); }              // stands for "no date"
bool CheckDate(const GashaStatus* status, bool isCheckEnd, bool isCheckBegin);  // true unless status is null, since the server lists only open gashas
DateTime GetLocalEndTime(const GashaStatus* status);

// ---- one draw ----

// Null if the gasha isn't in the list, or is sold in another way: for special items or selection tickets.
std::shared_ptr<ExecuteArgument> CreateExecuteArgument(const SequenceArgs& args, int gashaMstId, int count);
// If the popup closes with Ok, the caller must run the draw or, if the player can't pay, open the shop.
Ref<SimpleItemUseContent> ShowPopupExecConfirm(const ExecuteArgument& argument, HiddenCallback onHidden = {}, DestroyCallback onDestroyed = {});

// Runs a draw: asks the player, opens the shop if jewels are missing, calls the server, and hints at the cards.
Routine UpdateCastGasha(Sequence args, int gashaMstId, int count);
// Runs a draw, without a question, for a ticket that the player has just agreed to use.
Routine UpdateCastGashaByTicket(Sequence args, int gashaMstId, int ticketItemId);

Routine ExecuteCastGasha(Sequence args);  // sends the call for args->argument and sets args->result; no question, no hint
Routine ExecuteCastGashaByTicket(Sequence args);
Routine ExecuteUseSelectionTicket(Sequence args, Connection::UseSelectionTicketArgs call);
// Stores the server's reply in args.result, and adds the new cards to the cached list.
void Accept(SequenceArgs& args, const Connection::CastGashaReply& reply);

Routine UpdateGashaTicket();  // fetches the player's gasha tickets again
bool IsExpiredGashaTicket();  // whether one of the cached tickets has expired

// ---- error popups; each routine ends when the popup is closed ----

Routine ShowPopupErrorCastGasha(ExecuteResult result);
Routine ShowPopupErrorExpiredTicket();
Routine ShowPopupErrorExpiredDateTime();

// ---- hints: they may understate the best card, but never overstate it ----

struct GashaNoticeLottery {
    int ratioValue;
    GashaNoticeType notice;
};
GashaNoticeType GetGashaNoticeType(const ExecuteResult* result);
GashaNoticeType LotteryGashaNotice(std::span<const GashaNoticeLottery> table);

// ---- others ----

bool IsCostumeGashaCard(const GashaCardStatus& card);  // whether the draw gave a costume instead of a card
std::string GetName(int gashaMstId);
constexpr ViewType GetGashaLotteryViewType() { return ViewType::GashaLottery; }

}  // namespace GashaUtility
}  // namespace Ovra
