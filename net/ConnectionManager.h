// Runs one call to the server: sends it, shows its errors, hands over the reply and refreshes what it has changed.
//
// Nobody plays on without knowing what is hers: where the server may have done something that the player hasn't heard of, she is
// asked, without end, to try again or to go back to the title, where the login fetches all. Nobody who waits here goes on then.
#pragma once
#include <functional>
#include <map>

#include "net/API.h"
#include "net/Connection.h"

namespace Ovra {

//   const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.GetLounge({id}); });
//   if (reply) Show(reply->lounge);
//
// What takes nothing is named alone: Request(&Connection::ServerCalls::GetLumeth).
class ConnectionManager : public Vyxo::SceneBehaviourSingleton<ConnectionManager> {
    COMPONENT(ConnectionManager, SceneBehaviour)
public:
    template <class F>
    using Reply = typename std::invoke_result_t<F&, Connection::Connection&>::Reply;  // of the call that F sends
    using ErrorFunc = std::function<bool(int errorCode)>;  // false: the caller deals with it, nothing is shown

    // How the player learns of an error.
    struct ErrorInfo {
        std::string ErrorMessageKey;
        int RetryCount = -1;
        bool TitleJumpFlg = false;
    };

    // Told of what the player waits for, as it begins: no touch should count until she has been told what came of it.
    static inline std::function<void(std::string_view call)> onAwaited;

    void OnWake() override;
    void Initialize();  // reads the table of errors from the local data

    // Gives back the reply, once the lists that the call has changed are there (Deeds.h), or none after an error, of which the player
    // has been told. What must be known of it even if she goes to the title meanwhile is for onReply. The call is made anew for each try.
    template <class F>
    RoutineOf<std::shared_ptr<Reply<F>>> Request(F call, ErrorFunc onError = {}, std::type_identity_t<std::function<void(const Reply<F>&)>> onReply = {}) {
        std::shared_ptr<Reply<F>> reply;
        co_await Run(Into(reply, std::move(call), std::move(onError), std::move(onReply)));
        co_return reply;
    }

    // For what can't be shown without its reply: who goes on has it. Without one the player has been told why, and the routine gives
    // up: a screen that is being opened leads home (ViewBase), a popup that is being filled closes (PopupContentBase::FillOrClose). An
    // error that the function answers with false is an answer, too: only then there may be none.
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

    // For a screen that shows a kept reply which the server may have refused so far.
    template <class T>
    Routine RequireKept(std::shared_ptr<T> Connection::Cache::*reply, Connection::Sent<T> (Connection::ServerCalls::*call)()) {
        auto& kept = Connection::Connection::Instance()->cache.*reply;
        if (!kept) kept = co_await Require(call);
    }

    // For what can be done without: no error is shown, and nobody waits for it long.
    template <class F>
    RoutineOf<std::shared_ptr<Reply<F>>> Try(F call) {
        std::shared_ptr<Reply<F>> reply;
        Call quiet = Into(reply, std::move(call));
        quiet.isQuiet = true;
        co_await InTime(Run(std::move(quiet)));
        co_return reply;
    }

    // While it is set, deeds follow each other: what they change comes with the next call after them.
    bool isInRow = false;

    // Fetches kept replies, by the bits of Connection::MakeCacheFlag. It ends when they are there.
    Routine Refresh(uint32_t flags, std::string label = {});
    Routine TryRefresh(uint32_t flags, std::string label = {});  // likewise for what can be done without: what doesn't come stays owed

    std::string GetErrorMessage(int iErrorCode) const;  // empty without an entry

private:
    struct Call {
        std::function<Connection::RequestHandle(Connection::Connection&)> send;
        std::function<int(const Connection::RequestHandle&)> read;  // its error
        std::function<void()> onReply;
        ErrorFunc onError;
        bool isQuiet = false;  // beside the game: it neither asks nor shows that it is waited for, nor fetches what is owed
    };
    template <class F>
    static Call Into(std::shared_ptr<Reply<F>>& reply, F call, ErrorFunc onError = {}, std::function<void(const Reply<F>&)> onReply = {}) {
        return {
            .send = std::move(call),
            .read = [&reply](const Connection::RequestHandle& request) {
                auto response = Connection::API::GetResult(Connection::Sent<Reply<F>>(request));
                if (response.IsSuccess()) reply = std::make_shared<Reply<F>>(std::move(response.result));
                return response.GetErrorCode();
            },
            .onReply = [&reply, onReply = std::move(onReply)] {
                if constexpr (requires { reply->mission_list; }) Connection::Connection::Instance()->UpdateMissionListCache(reply->mission_list);
                if (onReply) onReply(*reply);
            },
            .onError = std::move(onError),
        };
    }

    Routine Run(Call call);
    // Whether the player wants another try.
    RoutineOf<bool> Error(int iErrorCode, bool isUncertain, int iRetryCount);
    Routine FetchOwed(std::string label);
    Routine Fetch(uint32_t flags, std::string label, std::shared_ptr<int> errorCode);
    Routine InTime(Routine call);

    uint32_t owed_ = 0;  // kept replies that are out of date: they come with the next call that isn't quiet and has an answer
    std::map<int, ErrorInfo> errorInfoList_;
};

}  // namespace Ovra
