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
    using RequestFunc = std::function<Connection::RequestHandle(Connection::Connection&)>;  // called anew for each try
    using ErrorFunc = std::function<bool(int errorCode)>;  // false: the caller deals with it, nothing is shown

    // How the player learns of an error.
    struct ErrorInfo {
        std::string ErrorMessageKey;
        int RetryCount = -1;
        bool TitleJumpFlg = false;
    };

    void Initialize();  // reads the table of errors from the local data

    // The response function is called only when all went well.
    template <class T>
    Routine Request(RequestFunc iRequestFunc, uint32_t iUpdateCacheField = 0, std::function<void(const T&)> iResponseFunc = {},
                    ErrorFunc iErrroFunc = {}, bool iIgnoreRetry = false, std::string makeCacheLabel = {}) {
        return Run({std::move(iRequestFunc), std::move(iErrroFunc), iUpdateCacheField, iIgnoreRetry, std::move(makeCacheLabel),
                    [response = std::move(iResponseFunc)](const Connection::RequestHandle& request) -> Answer {
                        auto reply = std::make_shared<Connection::JsonResponse<T>>(Connection::API::GetResult<T>(request));
                        return {reply->GetErrorCode(), [reply, response] { if (response) response(reply->result); }};
                    }});
    }

    std::string GetErrorMessage(int iErrorCode) const;  // empty without an entry

private:
    struct Answer {
        int errorCode;
        std::function<void()> handOver;
    };
    struct Call {
        RequestFunc send;
        ErrorFunc onError;
        uint32_t refreshes;
        bool ignoresRetry;
        std::string label;
        std::function<Answer(const Connection::RequestHandle&)> read;
    };

    Routine Run(Call call);
    Routine Error(int iErrorCode, int iRetryCount, std::shared_ptr<int> choice);

    std::map<int, ErrorInfo> mErrorInfoList;
};

}  // namespace Ovra
