// The logic of all draws: which gashas are open, their prices, the question before a draw, the call, and the hint after it.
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

using Ovra::GashaStatusDisplayCategory;
using Connection::GashaCardStatus;
using Connection::GashaStatus;

constexpr int ErrorCodeSchedule = -42302;     // it has ended, or not begun
constexpr int ErrorCodeMaintenance = -42303;
constexpr int ErrorCodeMedal = -42304;        // not enough tickets, or one has expired

enum class GashaType {
    Invalid,
    Daily,        // one a day, for paid jewels
    PlatinumOne,
    PlatinumTen,
    Medal,        // paid with gasha tickets
    Campaign,     // with an item of its own
    PlatinumGift,
    Wrapup1st, Wrapup,
    Selection,    // the player picks the card
    End,
    Begin = Invalid,
};

enum class GashaResult { Unexecuted, Success, Error };

// One draw that is asked for.
struct ExecuteArgument {
    int gashaMstId = 0, count = 0;
    GashaType gashaType = GashaType::Invalid;
    int itemTakeAmount = 0, itemNeedAmount = 0;  // what the player has, and the price
    int useTicketItemId = 0;
    bool isOK = false;  // there is enough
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

// The data of a draw, passed from the screen that sells it to the one that shows the result. The three members are created anew for
// each attempt, and null before.
struct SequenceArgs {
    std::shared_ptr<ExecuteArgument> argument;
    std::shared_ptr<ExecuteResult> result;
    std::shared_ptr<ExecuteList> list;

    bool IsSuccess() const { return result && result->result == GashaResult::Success; }
    bool IsError() const { return result && result->result == GashaResult::Error; }
    const Connection::CastGashaReply* Reply() const { return result ? result->gashaReply.get() : nullptr; }
};
using Sequence = std::shared_ptr<SequenceArgs>;  // JumpParam of the screens

// ---- the list ----

Routine ExecuteGetGashaList(Sequence args);
std::span<const GashaStatus> GetStatusList(const SequenceArgs& args);  // empty when it couldn't be fetched
const GashaStatus* GetGashaByMstId(const SequenceArgs& args, int gashaMstId);

inline DateTime InvalidDateTime() { return DateTime(2017, 1, 1); }  // the server's value for "no date"
bool CheckDate(const GashaStatus* status, bool isCheckEnd, bool isCheckBegin);  // the server lists only those that are open
DateTime GetLocalEndTime(const GashaStatus* status);

// ---- one draw ----

// Null for gashas that aren't sold here.
std::shared_ptr<ExecuteArgument> CreateExecuteArgument(const SequenceArgs& args, int gashaMstId, int count);
// Button 1 goes on: to the draw, or to the shop when there isn't enough.
Ref<SimpleItemUseContent> ShowPopupExecConfirm(const ExecuteArgument& argument, HiddenCallback onHidden = {}, DestroyCallback onDestroyed = {});

// Asks the player, opens the shop if jewels are missing, draws, and shows a hint.
Routine UpdateCastGasha(Sequence args, int gashaMstId, int count);
// With a ticket that the player has just agreed to use.
Routine UpdateCastGashaByTicket(Sequence args, int gashaMstId, int ticketItemId);

Routine ExecuteCastGasha(Sequence args);  // only sends the calls for this argument
Routine ExecuteCastGashaByTicket(Sequence args);
Routine ExecuteUseSelectionTicket(Sequence args, Connection::UseSelectionTicketArgs call);
// Stores the server's reply, and adds what was gained to the cached lists.
void Accept(SequenceArgs& args, const Connection::CastGashaReply& reply);

Routine UpdateGashaTicket();  // the tickets that the player has, from the server
bool IsExpiredGashaTicket();  // whether one of them has run out

// ---- error popups; each routine ends when the popup is closed ----

Routine ShowPopupErrorCastGasha(ExecuteResult result);
Routine ShowPopupErrorExpiredTicket();
Routine ShowPopupErrorExpiredDateTime();

// ---- hints: a rumour may understate the best card, never overstate it ----

struct GashaNoticeLottery {
    int ratioValue;
    GashaNoticeType notice;
};
GashaNoticeType GetGashaNoticeType(const ExecuteResult* result);
GashaNoticeType LotteryGashaNotice(std::span<const GashaNoticeLottery> table);

// ---- others ----

bool IsCostumeGashaCard(const GashaCardStatus& card);  // the draw brought a costume, no card
std::string GetName(int gashaMstId);
constexpr ViewType GetGashaLotteryViewType() { return ViewType::GashaLottery; }

}  // namespace GashaUtility
}  // namespace Ovra
