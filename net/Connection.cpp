/*
 * Waits for requests on behalf of their callers and mends an expired login on the way. Status 401
 * leads to one login that the waiting calls share; then each call is sent again as a copy, and the
 * copy's reply is put into the original request. Callers therefore just keep the request they
 * sent.
 */
#include "net/Connection.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/link/HttpRequest.h"
#include "frame/data/GeneralUtility.h"
#include "net/API.h"
#include "net/ConnectionUtility.h"
#include "net/RequestWriter.h"
#include "wire/Account.h"

namespace Ovra::Connection {
namespace {
constexpr double ConnectionIconHiddenSec = 60;
constexpr int Unauthorized = 401;
}  // namespace

// Exists while a routine waits for a call that shows the waiting sign.
class Connection::BusyMark {
public:
    explicit BusyMark(std::vector<const BusyMark*>& all) : all_(all) { all_.push_back(this); }
    BusyMark(const BusyMark&) = delete;
    // The list holds plain addresses, so the mark must leave it even when the waiting routine is
    // destroyed early.
    ~BusyMark() { std::erase(all_, this); }

    // A mark made at second 100 counts up to second 160.
    bool Counts() const { return FrameTime::RealTime() - since_ <= ConnectionIconHiddenSec; }

private:
    std::vector<const BusyMark*>& all_;
    double since_ = FrameTime::RealTime();
};

void Connection::OnWake() {
    ConnectionUtility::SelectPlayerPrefs();
    GeneralUtility::onReturnTitle.Add(this, [this] { ClearFreeCache(); });
}

bool Connection::IsConnection() const { return std::ranges::any_of(busy_, &BusyMark::Counts); }

void Connection::SetNextLoginDate(std::string_view next_login_date) {
    // An unreadable date leaves the previous one in force.
    if (const auto date = DateTime::Parse(next_login_date)) nextLoginDate_ = date->ToUtc();
}

Routine Connection::StartConnectionCoroutine(RequestHandle request, bool enableConnectionIcon, bool relogin) {
    {
        std::optional<BusyMark> mark;
        if (enableConnectionIcon) mark.emplace(busy_);
        co_await request;
    }
    if (relogin || !request->Response() || request->Response()->status != Unauthorized) co_return;

    // Another call may have logged in since this one was sent.
    const std::string sentWith = request->Headers().Get("Authorization");
    RequestHandle copy = RequestWriter::CreateRequest(request->Url());
    // A new request carries the present login. If it equals the one that was refused, nobody has
    // logged in since, and a login is needed.
    if (copy->Headers().Get("Authorization") == sentWith) {
        const int before = logins_;
        if (!login_.IsRunning()) login_ = StartRoutine(Relogin());
        co_await login_;
        // The login failed, so the caller finds the original 401 reply in its request.
        if (logins_ == before) co_return;
        copy = RequestWriter::CreateRequest(request->Url());
    }
    copy->SetBody(request->Body());
    copy->Send();
    // The last argument ends the recursion: a second 401 is handed to the caller.
    co_await StartConnectionCoroutine(copy, enableConnectionIcon, true);
    request->SetResponse(copy->Response());
}

Routine Connection::Relogin() {
    const auto login = Login();
    // Without the last argument, a 401 for the login itself would make this routine wait for
    // login_, which is this routine.
    co_await StartConnectionCoroutine(login, true, true);
    const auto reply = API::GetResult(login);
    if (!reply.IsSuccess()) co_return;
    if (ConnectionUtility::StoreLogin(reply.result)) ++logins_;
    else Log::Error("The login can't be stored.");
}

}  // namespace Ovra::Connection

DESCRIBE(Ovra::Connection::Connection)
