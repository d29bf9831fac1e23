// Runs calls to the server: sends them, shows their errors, returns the reply and refreshes what a call has changed.
//
// If the reply to a state-changing call or to a refresh is lost, the player can only retry, as often as she likes, or go to the title, where the
// login fetches everything. Going there ends the routines that wait here.
#pragma once
#include <functional>
#include <map>

#include "net/API.h"
#include "net/Connection.h"

namespace Ovra {

//   const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.GetLounge({id}); });
//   if (reply) Show(reply->lounge);
//
// A call without arguments can be passed by name: Request(&Connection::ServerCalls::GetLumeth).
class ConnectionManager : public Vyxo::SceneBehaviourSingleton<ConnectionManager> {
    COMPONENT(ConnectionManager, SceneBehaviour)
public:
    template <class F>
    using Reply = typename std::invoke_result_t<F&, Connection::Connection&>::Reply;  // the reply type of the call that F sends
    using ErrorFunc = std::function<bool(int errorCode)>;  // returns false if the caller handles the error; no message is then shown

    // How an error is shown: its text, how often the player can retry, and whether she can go to the title.
    struct ErrorInfo {
        std::string ErrorMessageKey;
        int RetryCount = -1;
        bool TitleJumpFlg = false;
    };

    // For test scripts: called when the player begins to wait for a state-changing call or for Refresh. Touches should then be locked.
    static inline std::function<void(std::string_view call)> onAwaited;

    void OnWake() override;
    void Initialize();  // reads the table of errors from the local data

    // Sends the call, refreshes the cached replies that it has changed (CallEffects.h), and returns its reply, or null after an error.
    // onReply gets the reply before the refresh, during which the player may still go to the title. A retry may run `call` again.
    template <class F>
    RoutineOf<std::shared_ptr<Reply<F>>> Request(F call, ErrorFunc onError = {},
                                                 std::type_identity_t<std::function<void(const Reply<F>&)>> onReply = {}) {
        std::shared_ptr<Reply<F>> reply;
        co_await Run(Into(reply, std::move(call), std::move(onError), std::move(onReply)));
        co_return reply;
    }

    // For screens and popups that can't be shown without the reply. After an error, which the player has been shown, it throws GiveUp:
    // a screen that is being opened leads home (ViewBase), a popup that is being filled closes (PopupContentBase::FillOrClose). It
    // returns null only after an error that onError has handled.
    template <class F>
    RoutineOf<std::shared_ptr<Reply<F>>> Require(F call, ErrorFunc onError = {}) {
        bool isAnswered = false;
        auto reply = co_await Request(std::move(call), [&](int errorCode) {
            isAnswered = onError && !onError(errorCode);
            return !isAnswered;
        });
        if (!reply && !isAnswered) throw GiveUp();
        co_return reply;
    }

    // For a screen that shows a cached reply: fetches it if the server has refused it so far.
    template <class T>
    Routine RequireKept(std::shared_ptr<T> Connection::Cache::* reply, Connection::Sent<T> (Connection::ServerCalls::*call)()) {
        auto& kept = Connection::Connection::Instance()->cache.*reply;
        if (!kept) kept = co_await Require(call);
    }

    // For optional data: shows no error, and waits five seconds at most.
    template <class F>
    RoutineOf<std::shared_ptr<Reply<F>>> Try(F call) {
        std::shared_ptr<Reply<F>> reply;
        Call quiet = Into(reply, std::move(call));
        quiet.isQuiet = true;
        co_await InTime(Run(std::move(quiet)));
        co_return reply;
    }

    // While it is true, calls don't refresh the cached replies that they change. Refresh or the first call afterwards refreshes them.
    bool delaysRefresh = false;

    // Refreshes the cached replies with these bits of Connection::MakeCacheFlag, and waits for the server's answer.
    Routine Refresh(uint32_t flags, std::string label = {});
    Routine TryRefresh(uint32_t flags, std::string label = {});  // for optional replies: shows no error; the next call fetches again what failed

    std::string GetErrorMessage(int iErrorCode) const;  // "" if the table has no entry

private:
    struct Call {
        std::function<Connection::RequestHandle(Connection::Connection&)> send;
        std::function<int(const Connection::RequestHandle&)> read;  // returns the error code, or 0
        std::function<void()> onReply;
        ErrorFunc onError;
        bool isQuiet = false;  // set by Try: no error message, no waiting sign, no refresh afterwards
    };
    template <class F>
    static Call Into(std::shared_ptr<Reply<F>>& reply, F call, ErrorFunc onError = {}, std::function<void(const Reply<F>&)> onReply = {}) {
        return {
            .send = std::move(call),
            .read =
                [&reply](const Connection::RequestHandle& request) {
                    auto response = Connection::API::GetResult(Connection::Sent<Reply<F>>(request));
                    if (response.IsSuccess()) reply = std::make_shared<Reply<F>>(std::move(response.result));
                    return response.GetErrorCode();
                },
            .onReply =
                [&reply, onReply = std::move(onReply)] {
                    if constexpr (requires { reply->mission_list; }) Connection::Connection::Instance()->UpdateMissionListCache(reply->mission_list);
                    if (onReply) onReply(*reply);
                },
            .onError = std::move(onError),
        };
    }

    Routine Run(Call call);
    // Shows the error. Returns true for a retry, and throws GiveUp if the player goes to the title. isUncertain: there is no other choice.
    RoutineOf<bool> Error(int iErrorCode, bool isUncertain, int iRetryCount);
    Routine FetchOutdated(std::string label);
    Routine Fetch(uint32_t flags, std::string label, std::shared_ptr<int> errorCode);
    Routine InTime(Routine call);

    uint32_t outdated_ = 0;  // flags of outdated cached replies; fetched after the next successful call that isn't quiet
    std::map<int, ErrorInfo> errorInfoList_;
};

}  // namespace Ovra
