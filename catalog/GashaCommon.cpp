#include "catalog/GashaCommon.h"

#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

namespace {

using Category = GashaStatusDisplayCategory;
using Stamp = TimeUtility::NewIconTimeStampType;

// Each stamp is the beginning of the newest gasha that the player has seen.
constexpr std::pair<Category, Stamp> Marked[] = {{Category::Platinum, Stamp::PlatinumGasha},
                                                 {Category::Medal, Stamp::MedalGasha},
                                                 {Category::Type, Stamp::TypeGasha},
                                                 {Category::Ticket, Stamp::TicketGasha}};

DateTime NewestBegin(std::span<const Connection::GashaStatus> gashas, Category category) {
    DateTime newest;
    for (const Connection::GashaStatus& gasha : gashas)
        if (gasha.display_category == int(category)) newest = std::max(newest, TimeUtility::GetDateTime(gasha.begin_date));
    return newest;
}

}  // namespace

bool IsNew(std::span<const Connection::GashaStatus> gashas, Category category) {
    const auto marked = std::ranges::find(Marked, category, &std::pair<Category, Stamp>::first);
    return marked != std::end(Marked) && TimeUtility::GetNewIconTimeStamp(marked->second) < NewestBegin(gashas, category);
}

void MarkAsSeen(std::span<const Connection::GashaStatus> gashas, Category category) {
    if (!IsNew(gashas, category)) return;
    const auto marked = std::ranges::find(Marked, category, &std::pair<Category, Stamp>::first);
    TimeUtility::SetNewIconTimeStamp(marked->second, NewestBegin(gashas, category));
}

bool IsNewGasha() {
    const auto kept = Connection::Kept(&Connection::Cache::getGashaListReply);
    return kept && std::ranges::any_of(Marked, [&](const auto& marked) { return IsNew(kept->gasha_list, marked.first); });
}

}  // namespace Ovra::GashaUtility
