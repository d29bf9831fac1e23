#include "net/ConnectionManager.h"

#include "engine/core/FrameTime.h"
#include "engine/link/HttpRequest.h"
#include "frame/data/GeneralUtility.h"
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
constexpr double Patience = 5;  // seconds that a player waits for what has been lost

std::string_view MethodOf(const HttpRequest& request) { return std::string_view(request.Url()).substr(request.Url().rfind('/') + 1); }

// Of something that is over: it costs nothing, and the player is to hear what it has brought.
bool IsReport(std::string_view method) {
    using namespace Connection::Method;
    return method.find(".Finish") != method.npos || method.find(".Execute") != method.npos || method == MailService::ReadMail.name ||
           method == PresentService::ReceivePresent.name || method == OfferService::UpdateMapLevel.name ||
           method == PaymentService::VerifyReceipt.name;
}

}  // namespace

void ConnectionManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [this] { behind_ = 0; });  // the login fetches all
}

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
    const std::string method(MethodOf(*request));
    if (onAwaited && !Connection::Method::IsQuestion(method) && !Connection::RequestWriter::IsAside(method)) onAwaited(method);
    bool isLastTry = false;
    for (int tries = 0;; ++tries) {
        co_await connection->StartConnectionCoroutine(request);
        const int errorCode = answer->Read(request);

        if (errorCode == 0) {
            answer->HandOver();  // at once: nothing that follows may keep it from the player
            co_await FetchInTime(call.refreshes, call.label);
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
        const bool isShown = !(isLost && isLastTry) && (!call.onError || call.onError(errorCode));
        if (isShown) co_await Error(errorCode, call.ignoresRetry ? -1 : tries, choice);
        if (*choice == ErrorButton::Retry) {
            request = isLost ? Connection::RequestWriter::SendAgain(*request) : call.send(*connection);
            continue;
        }
        if (!isLost || Connection::Method::IsQuestion(method)) co_return;
        Connection::RequestWriter::GiveUp(*request);
        const bool isInGame = !method.starts_with("AuthService.");
        if (!isShown || *choice != ErrorButton::Close || !isInGame) co_return;
        behind_ = Flag::All;
        StartRoutine(Fetch(0));
        for (const double begin = FrameTime::RealTime(); IsBehind() && FrameTime::RealTime() < begin + Patience;) co_await NextFrame();
        if (IsBehind() || !IsReport(method)) co_return;
        request = Connection::RequestWriter::SendAgain(*request);  // now that the server answers again
        isLastTry = true;
    }
}

Routine ConnectionManager::Refresh(uint32_t flags, std::string label) {
    if (onAwaited) onAwaited("a refresh");
    return FetchInTime(flags, std::move(label));
}

// What takes longer goes on by itself.
Routine ConnectionManager::FetchInTime(uint32_t flags, std::string label) {
    const RoutineHandle fetching = StartRoutine(Fetch(flags, std::move(label)));
    for (const double begin = FrameTime::RealTime(); fetching.IsRunning() && FrameTime::RealTime() < begin + Patience;) co_await NextFrame();
}

Routine ConnectionManager::Fetch(uint32_t flags, std::string label) {
    const bool wasBehind = IsBehind();
    const uint32_t asked = behind_ |= flags;  // also when whoever waits for it goes away
    if (!asked) co_return;
    int errorCode = 0;
    co_await Connection::Connection::Instance()->MakeCache(asked, std::move(label), &errorCode);
    if (Connection::IsConnectionError(errorCode)) {
        behind_ |= asked;  // what was asked for before may have come meanwhile
        if (!catchingUp_.IsRunning()) catchingUp_ = StartRoutine(CatchUp());
        co_return;
    }
    behind_ &= ~asked;
    if (const auto user = UserData::Instance()) user->Refresh();
    if (wasBehind) onCaughtUp();
}

Routine ConnectionManager::CatchUp() {
    // Mostly it works the next time: no screen should open with what is out of date.
    for (double pause = 0.5; IsBehind(); pause = 5) {
        co_await RealSeconds(pause);
        co_await Fetch(0);
    }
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
