#include "net/ConnectionManager.h"

#include "engine/link/HttpRequest.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionUtility.h"
#include "net/ErrorPopup.h"
#include "net/RequestWriter.h"
#include "net/UserData.h"
#include "wire/ErrorCodes.h"
#include "wire/Methods.h"

namespace Ovra {
namespace {

using Flag = Connection::Connection::MakeCacheFlag;
constexpr int QuietTries = 2;
constexpr uint32_t WalletFlags = Flag::Self | Flag::GashaMedal | Flag::Jewel;

bool IsQuestion(const HttpRequest& request) {
    return Connection::Method::IsQuestion(std::string_view(request.Url()).substr(request.Url().rfind('/') + 1));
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

Routine ConnectionManager::Run(Call call, std::unique_ptr<Answer> answer) {
    const auto connection = Connection::Connection::Instance();
    Connection::RequestHandle request = call.send(*connection);
    for (int tries = 0;; ++tries) {
        co_await connection->StartConnectionCoroutine(request);
        const int errorCode = answer->Read(request);

        if (errorCode == 0) {
            if (call.refreshes) co_await ConnectionUtility::MakeCache(call.refreshes, false, true, 3, call.label);
            if (const auto user = UserData::Instance(); user && call.refreshes & WalletFlags) user->Refresh();
            answer->HandOver();
            if (isBehind_) co_await CatchUp();  // a login's token counts by now
            co_return;
        }

        if (errorCode == Connection::Error::AuthInvalidSecret) ConnectionUtility::NoteUnknownAccount();
        // The server may have done what was asked, though its answer is lost.
        const bool isLost = Connection::IsConnectionError(errorCode);
        // Where the player isn't offered another try, one is made without asking: the same bytes are done once.
        if (isLost && call.ignoresRetry && tries < QuietTries) {
            request = Connection::RequestWriter::SendAgain(*request);
            continue;
        }
        const auto choice = std::make_shared<int>(ErrorButton::Close);
        const bool isShown = !call.onError || call.onError(errorCode);
        if (isShown) co_await Error(errorCode, call.ignoresRetry ? -1 : tries, choice);
        if (*choice == ErrorButton::Retry) {
            request = isLost ? Connection::RequestWriter::SendAgain(*request) : call.send(*connection);
            continue;
        }
        if (isLost && !IsQuestion(*request)) {
            Connection::RequestWriter::GiveUp(*request);
            if (isShown && *choice == ErrorButton::Close) co_await CatchUp();
        }
        co_return;
    }
}

// Without an answer, the next call that has one tries again.
Routine ConnectionManager::CatchUp() {
    isBehind_ = true;
    int errorCode = 0;
    co_await Connection::Connection::Instance()->MakeCache(Flag::All, "", &errorCode);
    isBehind_ = Connection::IsConnectionError(errorCode);
    if (const auto user = UserData::Instance()) user->Refresh();
    if (!isBehind_) onCaughtUp();
}

Routine ConnectionManager::Error(int iErrorCode, int iRetryCount, std::shared_ptr<int> choice) {
    const auto found = mErrorInfoList.find(iErrorCode);
    const bool isKnown = found != mErrorInfoList.end();
    const bool leadsToTitle = !isKnown || found->second.TitleJumpFlg;
    const bool offersRetry = isKnown && iRetryCount >= 0 && iRetryCount < found->second.RetryCount;

    std::vector<PopupButtonInfo> buttons;
    if (leadsToTitle) buttons.push_back({.ID = ErrorButton::Title, .TextKey = "common_popup_btn_title"});
    if (offersRetry) buttons.push_back({.ID = ErrorButton::Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"});
    if (buttons.empty()) buttons.push_back({.ID = ErrorButton::Close, .TextKey = "common_popup_btn_close"});

    *choice = leadsToTitle ? ErrorButton::Title : ErrorButton::Close;  // also when no popup can be opened
    return AskAfterError(isKnown ? GetErrorMessage(iErrorCode) : TextManager::Instance()->GetText("common_popup_error_msg_0", iErrorCode),
                         std::move(buttons), std::move(choice));
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionManager)
