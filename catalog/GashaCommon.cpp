#include "catalog/GashaCommon.h"

#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

DateTime NewestBegin(GashaStatusDisplayCategory category) {
    DateTime newest;
    if (const auto reply = Connection::Kept(&Connection::Cache::getGashaListReply))
        for (const Connection::GashaStatus& gasha : reply->gasha_list)
            if (gasha.display_category == int(category)) newest = std::max(newest, TimeUtility::GetDateTime(gasha.begin_date));
    return newest;
}

bool IsNewGasha() {
    using enum TimeUtility::NewIconTimeStampType;
    static constexpr std::pair<TimeUtility::NewIconTimeStampType, GashaStatusDisplayCategory> seen[] = {
        {PlatinumGasha, GashaStatusDisplayCategory::Platinum},
        {MedalGasha, GashaStatusDisplayCategory::Medal},
        {TypeGasha, GashaStatusDisplayCategory::Type},
        {TicketGasha, GashaStatusDisplayCategory::Ticket}};
    return std::ranges::any_of(seen, [](const auto& kind) { return TimeUtility::GetNewIconTimeStamp(kind.first) < NewestBegin(kind.second); });
}

}  // namespace Ovra::GashaUtility
