// Runs one call to the server: sends it, shows its errors, refreshes what it has changed and hands over the reply.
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

    // The response function is called only when all went well, and before the replies of iUpdateCacheField are refreshed.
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

    // For what can be done without: no error is shown.
    template <class T>
    Routine Try(RequestFunc<T> iRequestFunc, std::function<void(const T&)> iResponseFunc = {}) {
        return Request<T>(std::move(iRequestFunc), 0, std::move(iResponseFunc), [](int) { return false; });
    }

    // The kept replies that a deed has changed, by the bits of Connection::MakeCacheFlag. Without an answer nothing is shown, and they
    // are fetched with the next call that has one, or after a while.
    Routine Refresh(uint32_t flags, std::string label = {});

    std::string GetErrorMessage(int iErrorCode) const;  // empty without an entry

    // Something has changed that couldn't be looked up yet.
    bool IsBehind() const { return behind_ != 0; }
    Event<> onCaughtUp;

private:
    struct Call {
        std::function<Connection::RequestHandle(Connection::Connection&)> send;
        ErrorFunc onError;
        uint32_t refreshes;
        bool ignoresRetry;
        std::string label;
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
    Routine Error(int iErrorCode, int iRetryCount, std::shared_ptr<int> choice);
    Routine Fetch(uint32_t flags, std::string label = {});
    Routine FetchInTime(uint32_t flags, std::string label);
    Routine CatchUp();

    uint32_t behind_ = 0;  // the kept replies that are out of date
    RoutineHandle catchingUp_;
    std::map<int, ErrorInfo> mErrorInfoList;
};

}  // namespace Ovra
