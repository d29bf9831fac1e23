#include "catalog/GashaCommon.h"

#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

DateTime NewestBegin(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category) {
    DateTime newest;
    for (const Connection::GashaStatus& gasha : gashas)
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
    const auto kept = Connection::Kept(&Connection::Cache::getGashaListReply);
    return kept && std::ranges::any_of(seen, [&](const auto& kind) {
               return TimeUtility::GetNewIconTimeStamp(kind.first) < NewestBegin(kept->gasha_list, kind.second);
           });
}

}  // namespace Ovra::GashaUtility
