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

//   co_await ConnectionManager::Instance()->Request<GetLumethReply>(
//       [](auto& connection) { return connection.GetLumeth(); }, 0, [this](auto& reply) { Show(reply.lumeth); });
class ConnectionManager : public Vyxo::SceneBehaviourSingleton<ConnectionManager> {
    COMPONENT(ConnectionManager, SceneBehaviour)
public:
    template <class T>
    using RequestFunc = std::function<Connection::Sent<T>(Connection::Connection&)>;  // called anew for each try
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

    // The response function is called only when all went well, and before the replies of iUpdateCacheField are refreshed. A deed whose
    // answer is lost offers another try also with iIgnoreRetry: in the same bytes it is done once.
    template <class T>
    Routine Request(RequestFunc<T> iRequestFunc, uint32_t iUpdateCacheField = 0, std::function<void(const T&)> iResponseFunc = {},
                    ErrorFunc iErrroFunc = {}, bool iIgnoreRetry = false, std::string makeCacheLabel = {}) {
        return Run({std::move(iRequestFunc), std::move(iErrroFunc), iUpdateCacheField, iIgnoreRetry, std::move(makeCacheLabel)},
                   std::unique_ptr<Answer>(new AnswerWith<T>(std::move(iResponseFunc))));
    }

    // For what can't be shown without its reply: who goes on has it. Without one the player has been told why, and the routine gives
    // up: a screen that is being opened leads home (ViewBase), a popup that is being filled closes (PopupContentBase::FillOrClose). An error
    // that the function answers with false is an answer, too.
    template <class T>
    Routine Require(RequestFunc<T> iRequestFunc, uint32_t iUpdateCacheField, std::function<void(const T&)> iResponseFunc, ErrorFunc iErrroFunc = {}) {
        bool hasAnswer = false;
        co_await Request<T>(
            std::move(iRequestFunc), iUpdateCacheField,
            [&](const T& reply) {
                hasAnswer = true;
                iResponseFunc(reply);
            },
            [&](int errorCode) {
                hasAnswer = iErrroFunc && !iErrroFunc(errorCode);
                return !hasAnswer;
            });
        if (!hasAnswer) throw GiveUp();
    }

    // For a screen that shows a kept reply which the server may have refused so far.
    template <class T>
    Routine RequireKept(std::shared_ptr<T> Connection::Cache::*reply, Connection::Sent<T> (Connection::ServerCalls::*call)()) {
        auto& kept = Connection::Connection::Instance()->cache.*reply;
        if (!kept) co_await Require<T>(call, 0, [&kept](const T& answer) { kept = std::make_shared<T>(answer); });
    }

    // For what can be done without: no error is shown, and nobody waits for it long.
    template <class T>
    Routine Try(RequestFunc<T> iRequestFunc, std::function<void(const T&)> iResponseFunc = {}) {
        return InTime(Run({.send = std::move(iRequestFunc), .isQuiet = true}, std::unique_ptr<Answer>(new AnswerWith<T>(std::move(iResponseFunc)))));
    }

    // Fetches kept replies, by the bits of Connection::MakeCacheFlag. It ends when they are there.
    Routine Refresh(uint32_t flags, std::string label = {});
    Routine TryRefresh(uint32_t flags, std::string label = {});  // likewise for what can be done without: what doesn't come stays owed

    std::string GetErrorMessage(int iErrorCode) const;  // empty without an entry

private:
    struct Call {
        std::function<Connection::RequestHandle(Connection::Connection&)> send;
        ErrorFunc onError;
        uint32_t refreshes = 0;
        bool ignoresRetry = false;
        std::string label;
        bool isQuiet = false;  // beside the game: it neither asks nor shows that it is waited for
    };
    struct Answer {
        virtual ~Answer() = default;
        virtual int Read(const Connection::RequestHandle& request) = 0;  // its error
        virtual void HandOver() const = 0;
    };
    template <class T>
    struct AnswerWith final : Answer {
        std::function<void(const T&)> receiver;
        std::unique_ptr<Connection::JsonResponse<T>> response;  // of the last try

        explicit AnswerWith(std::function<void(const T&)> r) : receiver(std::move(r)) {}
        int Read(const Connection::RequestHandle& request) override {
            response.reset(new Connection::JsonResponse<T>(Connection::API::GetResult(Connection::Sent<T>(request))));
            return response->GetErrorCode();
        }
        void HandOver() const override {
            if constexpr (requires { response->result.mission_list; }) Connection::Connection::Instance()->UpdateMissionListCache(response->result.mission_list);
            if (receiver) receiver(response->result);
        }
    };

    Routine Run(Call call, std::unique_ptr<Answer> answer);
    // Whether the player wants another try.
    Routine Error(int iErrorCode, bool isUncertain, int iRetryCount, bool* triesAgain);
    Routine FetchOwed(std::string label, bool isQuiet);
    Routine Fetch(std::string label, std::shared_ptr<int> errorCode);
    Routine InTime(Routine call);

    uint32_t owed_ = 0;  // kept replies that are out of date: they come with the next call that has an answer
    std::map<int, ErrorInfo> mErrorInfoList;
};

}  // namespace Ovra
