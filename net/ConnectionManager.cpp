#include "net/ConnectionManager.h"

#include <algorithm>

#include "engine/link/HttpRequest.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/scenes/GeneralUtility.h"
#include "net/ConnectionUtility.h"
#include "net/ErrorPopup.h"
#include "net/UserData.h"
#include "net/wire/Methods.h"

namespace Ovra {
namespace {

using namespace Connection::Method;
using Flag = Connection::Connection::MakeCacheFlag;
constexpr uint32_t WalletFlags = Flag::Self | Flag::GashaMedal | Flag::Jewel;

// Sent twice, these take the player's money, items or tickets twice.
constexpr const char* SpendingCalls[] = {
    EventService::CastCoinGasha, GashaService::CastGasha, GashaService::CastGashaTicket, ItemService::UseItem, JobService::StartJob,
    LessonService::AwakeLesson, LessonService::NormalLesson, LessonService::MasterLesson, LiveService::ContinueSong,
    LiveService::StartRehearsal, LiveService::StartSong, SelectionTicketService::BuyTicket, SelectionTicketService::UseSelectionTicket,
    SongService::BuySong, UserService::RecoverVitalityByItem, UserService::RecoverVitalityByJewel,
};

// Whether the server may have done what was asked, though its answer is lost.
bool MayHaveSpent(const HttpRequest& request, int errorCode) {
    const bool isLost = errorCode <= Connection::ErrorClient::ConnectionTimeout && Connection::IsConnectionError(errorCode);
    return isLost && std::ranges::any_of(SpendingCalls, [&](const char* method) { return request.Url().ends_with(method); });
}

}  // namespace

void ConnectionManager::Initialize() {
    mErrorInfoList.clear();
    const auto data = LocalData::Instance();
    for (const std::string& name : data->GetDataList("Error"))
        mErrorInfoList[data->GetInt("connection_error_code_" + name, -1)] = {
            .ErrorMessageKey = "ld_connection_error_message_" + name,
            .RetryCount = data->GetInt("connection_retry_count_" + name, -1),
            .TitleJumpFlg = data->GetBool("connection_title_jump_" + name, false),
        };
}

std::string ConnectionManager::GetErrorMessage(int iErrorCode) const {
    const auto info = mErrorInfoList.find(iErrorCode);
    return info == mErrorInfoList.end() ? "" : TextManager::Instance()->GetText(info->second.ErrorMessageKey);
}

Routine ConnectionManager::Run(Call call) {
    for (int retryCount = call.ignoresRetry ? -1 : 0;; ++retryCount) {
        const auto connection = Connection::Connection::Instance();
        const Connection::RequestHandle request = call.send(*connection);
        co_await connection->StartConnectionCoroutine(request);
        const Answer answer = call.read(request);

        if (answer.errorCode == 0) {
            if (call.refreshes) co_await ConnectionUtility::MakeCache(call.refreshes, false, true, 3, call.label);
            if (const auto user = UserData::Instance(); user && call.refreshes & WalletFlags) user->Refresh();
            answer.handOver();
            co_return;
        }

        const bool mayHaveSpent = MayHaveSpent(*request, answer.errorCode);
        int chosen = Close;
        co_await Error(answer.errorCode, mayHaveSpent ? -1 : retryCount, &call.onError, &chosen);
        if (chosen == Title) GeneralUtility::JumpTitle();
        else if (mayHaveSpent) co_await ConnectionUtility::MakeCache(Flag::All, true, true, 3);
        if (chosen != Retry) co_return;
    }
}

Routine ConnectionManager::Error(int iErrorCode, int iRetryCount, const ErrorFunc* iErrroFunc, int* chosen) {
    if (*iErrroFunc && !(*iErrroFunc)(iErrorCode)) co_return;

    const auto found = mErrorInfoList.find(iErrorCode);
    const bool isKnown = found != mErrorInfoList.end();
    const bool leadsToTitle = !isKnown || found->second.TitleJumpFlg;
    const bool offersRetry = isKnown && iRetryCount >= 0 && iRetryCount < found->second.RetryCount;

    std::vector<PopupButtonInfo> buttons;
    if (leadsToTitle) buttons.push_back({.ID = Title, .TextKey = "common_popup_btn_title"});
    if (offersRetry) buttons.push_back({.ID = Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"});
    if (buttons.empty()) buttons.push_back({.ID = Close, .TextKey = "common_popup_btn_close"});

    *chosen = leadsToTitle ? Title : Close;  // also when no popup can be opened
    const std::string message =
        isKnown ? GetErrorMessage(iErrorCode) : TextManager::Instance()->GetText("common_popup_error_msg_0", iErrorCode);
    co_await ShowMessagePopupWaitDestroy(ErrorPopupParam(message, std::move(buttons)), {}, [chosen](int id) { *chosen = id; });
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionManager)
