// Whether jobs are open to the player, and the ticket of one that was begun.
#pragma once
#include <memory>

#include "frame/data/LocalData.h"
#include "net/Connection.h"
#include "net/wire/Account.h"
#include "story/engine/CommuSettings.h"

namespace Ovra::Lumeth::JobUtility {

inline bool IsOpen() {
    const auto connection = Connection::Connection::Instance();
    const auto self = connection ? connection->GetSelfFromCache() : nullptr;
    const auto data = LocalData::Instance();
    return self && data && self->level >= data->GetInt("job_open_p_level_thr", 5);
}
constexpr bool IsNewSpecial() { return false; }

std::shared_ptr<LumethADVScenario> GetJobStartData();  // none when no job was left off
void DeleteJobSetting();

}  // namespace Ovra::Lumeth::JobUtility
