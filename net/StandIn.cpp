// The least of the request runner that the screen frame needs, until the runner itself is there: errors are only logged.
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "net/UserData.h"

namespace Ovra {

void ConnectionManager::Initialize() {}

Routine ConnectionManager::Run(Call call) {
    const auto connection = Connection::Connection::Instance();
    const auto request = call.send(*connection);
    co_await connection->StartConnectionCoroutine(request);
    const Answer answer = call.read(request);
    if (answer.errorCode == 0) answer.handOver();
    else if (!call.onError || call.onError(answer.errorCode)) Log::Warning(Format("A call failed: {0}", answer.errorCode));
}

Routine ConnectionUtility::MakeCache(uint32_t flag, bool isRefresh, bool, int, std::string label) {
    int errorCode = 0;
    co_await Connection::Connection::Instance()->MakeCache(flag, std::move(label), &errorCode);
    if (const auto user = UserData::Instance(); user && isRefresh) user->Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionManager)
