#include "catalog/GashaCommon.h"

#include <algorithm>

#include "catalog/GashaStatusDisplayCategory.h"
#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

bool IsNewGasha() {
    const auto reply = Connection::Kept(&Connection::Cache::getGashaListReply);
    if (!reply) return false;
    using enum TimeUtility::NewIconTimeStampType;
    static constexpr std::pair<TimeUtility::NewIconTimeStampType, GashaStatusDisplayCategory> seen[] = {
        {PlatinumGasha, GashaStatusDisplayCategory::Platinum},
        {MedalGasha, GashaStatusDisplayCategory::Medal},
        {TypeGasha, GashaStatusDisplayCategory::Type},
        {TicketGasha, GashaStatusDisplayCategory::Ticket}};
    return std::ranges::any_of(seen, [&](const auto& kind) {
        std::string latest;
        for (const Connection::GashaStatus& gasha : reply->gasha_list)
            if (gasha.display_category == int(kind.second)) latest = std::max(latest, gasha.begin_date);
        return !latest.empty() && TimeUtility::GetNewIconTimeStamp(kind.first) < TimeUtility::GetDateTime(latest);
    });
}

}  // namespace Ovra::GashaUtility
