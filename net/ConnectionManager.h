// Runs one call to the server: sends it, refreshes what it has changed, and hands over the reply.
#pragma once
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "net/Connection.h"
#include "net/ConnectionUtility.h"

namespace Ovra {

//   co_await ConnectionManager::Instance()->Request<GetLumethReply>(
//       [](auto& connection) { return connection.GetLumeth(); }, 0, [this](auto& reply) { Show(reply.lumeth); });
class ConnectionManager : public Vyxo::SceneBehaviourSingleton<ConnectionManager> {
    COMPONENT(ConnectionManager, SceneBehaviour)
public:
    using RequestFunc = std::function<Connection::RequestHandle(Connection::Connection&)>;
    using ErrorFunc = std::function<bool(int errorCode)>;  // false: the caller deals with it

    void Initialize() {}

    // The response function is called only when all went well.
    template <class ResultType>
    Routine Request(RequestFunc iRequestFunc, uint32_t iUpdateCacheField = 0, std::function<void(const ResultType&)> iResponseFunc = {},
                    ErrorFunc iErrroFunc = {}, bool iIgnoreRetry = false, std::string makeCacheLabel = {}) {
        const Connection::RequestHandle request = iRequestFunc(*Connection::Connection::Instance());
        co_await NextFrame();
        if (request->errorCode != 0) {
            Log::Warning(Format("The call {0} failed: {1}", request->method, request->errorCode));
            if (iErrroFunc) iErrroFunc(request->errorCode);
            co_return;
        }
        if (iUpdateCacheField) co_await ConnectionUtility::MakeCache(iUpdateCacheField, true, true, 3, makeCacheLabel);
        const ResultType* reply = std::any_cast<ResultType>(&request->reply);
        if (iResponseFunc) iResponseFunc(reply ? *reply : ResultType());
    }
};

}  // namespace Ovra
