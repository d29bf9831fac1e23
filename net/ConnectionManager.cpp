/*
 * Takes server calls from sending to the refresh of the cache, and asks the player what to do when
 * one fails. Run repeats a call as long as Error returns true; on success it adds the stale
 * replies to outdated_, which FetchOutdated empties into one batch. Fetch puts back the bits it
 * couldn't satisfy, so that a later refresh makes up for them. If the player chooses the title,
 * GiveUp is thrown through the waiting routines.
 */
#include "net/ConnectionManager.h"

#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/data/Files.h"
#include "engine/link/HttpRequest.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "net/CallEffects.h"
#include "net/ConnectionUtility.h"
#include "net/ErrorPopup.h"
#include "net/RequestWriter.h"
#include "net/UserData.h"
#include "wire/ErrorCodes.h"
#include "wire/Methods.h"

namespace Ovra {
namespace {

constexpr PopupAnswer Title{100}, Retry{200};
constexpr double Patience = 5;  // seconds to wait for optional data

std::string_view MethodOf(const HttpRequest& request) { return Files::NameOf(request.Url()); }

}  // namespace

void ConnectionManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [this] {
        StopAllRoutines();
        // Must follow the stop: a fetch that is cut off puts its bits back into outdated_ as it
        // ends.
        outdated_ = 0;
    });
}

void ConnectionManager::Initialize() {
    errorInfoList_.clear();
    const auto data = LocalData::Instance();
    for (const std::string& name : data->GetDataList("Error"))
        errorInfoList_[data->GetInt("connection_error_code_" + name, -1)] = {
            .ErrorMessageKey = "ld_connection_error_message_" + name,
            .RetryCount = data->GetInt("connection_retry_count_" + name, -1),
            .TitleJumpFlg = data->GetBool("connection_title_jump_" + name, false),
        };
}

std::string ConnectionManager::GetErrorMessage(int iErrorCode) const {
    const auto info = errorInfoList_.find(iErrorCode);
    return info == errorInfoList_.end() ? "" : TextOf(info->second.ErrorMessageKey);
}

Routine ConnectionManager::Run(Call call) {
    const auto connection = Connection::Connection::Instance();
    Connection::RequestHandle request = call.send(*connection);
    const std::string method(MethodOf(*request));
    const bool changesState = !Connection::Method::IsReadOnly(method);
    if (onAwaited && changesState && !call.isQuiet) onAwaited(method);
    for (int tries = 0;; ++tries) {
        co_await connection->StartConnectionCoroutine(request, !call.isQuiet);
        const int errorCode = call.read(request);
        if (errorCode == 0) break;
        if (errorCode == Connection::Error::AuthInvalidSecret) ConnectionUtility::NoteUnknownAccount();
        // A quiet call fails without a popup. For others, onError can return false to suppress the
        // popup and end the call.
        if (call.isQuiet || (call.onError && !call.onError(errorCode))) co_return;
        const bool isLost = Connection::IsConnectionError(errorCode);
        // Only a lost call that changes state is uncertain: the server may have carried it out
        // although no reply came.
        if (!co_await Error(errorCode, changesState && isLost, tries)) co_return;
        // A lost call is repeated from the old request, while a call that the server answered with
        // an error is built anew.
        request = isLost ? Connection::RequestWriter::SendAgain(*request) : call.send(*connection);
    }
    // Comes before the refresh, so that batches already under way notice the change and repeat
    // themselves.
    if (changesState) connection->NoteStateChange();
    outdated_ |= Connection::ChangedBy(method);
    call.onReply();  // before the refresh, which may fail
    // The label is the part after the dot: "A.B" gives "B". Without a dot, find returns npos, npos
    // + 1 is 0, and the whole name remains. If the refresh is skipped, the bits wait in outdated_
    // for the next one.
    if (!delaysRefresh && !call.isQuiet) co_await FetchOutdated(method.substr(method.find('.') + 1));
}

// This is a plain function, not a coroutine, so the flags are noted at once, even before the
// returned routine runs.
Routine ConnectionManager::Refresh(uint32_t flags, std::string label) {
    if (onAwaited && flags) onAwaited("a refresh");
    outdated_ |= flags;
    return FetchOutdated(std::move(label));
}

// Nobody reads the error code here, so a failure shows no popup.
Routine ConnectionManager::TryRefresh(uint32_t flags, std::string label) { return InTime(Fetch(flags, std::move(label), std::make_shared<int>(0))); }

// The fetch goes on when the caller ends, unless the player goes to the title. Only callers that still wait show the error. A retry
// requests all replies that its caller lacks, even if another caller is fetching some of them, since that request may hang.
Routine ConnectionManager::FetchOutdated(std::string label) {
    if (!outdated_) co_return;
    // Shared with the fetch, which may still write to it after this routine has ended.
    const auto errorCode = std::make_shared<int>(0);
    uint32_t missing = 0;
    do {
        // Taking the bits keeps other callers from fetching them too. A retry adds what has become
        // stale since: 0x8 and then 0x1 make 0x9.
        missing |= std::exchange(outdated_, 0);
        if (!co_await StartRoutine(Fetch(missing, label, errorCode))) throw GiveUp();
    } while (*errorCode && co_await Error(*errorCode, true, 0));
}

Routine ConnectionManager::Fetch(uint32_t flags, std::string label, std::shared_ptr<int> errorCode) {
    uint32_t missing = flags, refused = 0;
    // Runs however the routine ends. Until the batch succeeds, missing holds all flags, so a
    // stopped or failed fetch gives them all back.
    const AtEnd noted([&] { outdated_ |= missing; });
    co_await Connection::Connection::Instance()->MakeCache(missing, std::move(label), errorCode.get(), &refused);
    // If 0x9 was requested and the item list was refused while an old copy exists, only 0x8 goes
    // back to outdated_.
    if (*errorCode == 0) missing = refused;
    // Needed even after an error, since the batch may have stored other replies.
    UserData::Instance()->Refresh();
}

// The call writes into variables of the caller, so it is stopped when the caller ends.
Routine ConnectionManager::InTime(Routine call) {
    RoutineHandle run = StartRoutine(std::move(call));
    const AtEnd stopped([&run] { run.Stop(); });
    for (const double begin = FrameTime::RealTime(); run.IsRunning() && FrameTime::RealTime() < begin + Patience;) co_await NextFrame();
}

// Returns true if the caller should try again.
RoutineOf<bool> ConnectionManager::Error(int iErrorCode, bool isUncertain, int iRetryCount) {
    const auto found = errorInfoList_.find(iErrorCode);
    const bool isKnown = found != errorInfoList_.end();
    const bool leadsToTitle = isUncertain || !isKnown || found->second.TitleJumpFlg;
    // A RetryCount of 2 offers the button after the first and second failure, with iRetryCount 0
    // and 1; the default of -1 never does. Uncertain calls can be retried without limit.
    const bool offersRetry = isUncertain || (isKnown && iRetryCount >= 0 && iRetryCount < found->second.RetryCount);

    std::vector<PopupButtonInfo> buttons;
    if (leadsToTitle) buttons.push_back({.ID = Title, .TextKey = "common_popup_btn_title"});
    if (offersRetry) buttons.push_back({.ID = Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"});
    // Reached by known errors that neither lead to the title nor have retries left; without this
    // the popup would have no button.
    if (buttons.empty()) buttons.push_back({.ID = PopupAnswer::Cancel, .TextKey = "common_popup_btn_close"});

    const std::string message =
        isKnown ? GetErrorMessage(iErrorCode) : TextOf(isUncertain ? "common_popup_error_msg_2" : "common_popup_error_msg_0", iErrorCode);

    co_await Until([] { return bool(PopupManager::Instance()); });  // between two scenes there is no PopupManager
    const PopupAnswer answer =
        co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(ErrorPopupParam(message, std::move(buttons)), {}, [](PopupAnswer given) {
            if (given == Title) GeneralUtility::JumpTitle();  // here, since the waiting routine may have ended
        }));
    if (answer == Title) throw GiveUp();
    // A popup closed without an answer repeats an uncertain call, so that its outcome gets
    // settled; other calls end there.
    co_return answer == Retry || (answer == PopupAnswer::None && isUncertain);  // none if a change of screens has closed the popup
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionManager)
