/*
 * Decides what is new by comparing, per display category, the latest begin date in a gasha list
 * with a stored date. MarkAsSeen stores that latest date, after which IsNew stays false until a
 * gasha with a later one appears. IsNewGasha asks the same of the categories present in the kept
 * reply.
 */
#include "catalog/GashaCommon.h"

#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "wire/Items.h"

namespace Ovra::GashaUtility {

namespace {

using Category = GashaStatusDisplayCategory;
using Stamp = TimeUtility::NewIconTimeStampType;

// The stored date at which the newest gasha began that the player has seen. None for categories that are never marked as new.
std::optional<Stamp> StampOf(Category category) {
    switch (category) {
        case Category::Platinum: return Stamp::PlatinumGasha;
        case Category::Medal: return Stamp::MedalGasha;
        case Category::Type: return Stamp::TypeGasha;
        case Category::Ticket: return Stamp::TicketGasha;
        default: return std::nullopt;
    }
}

DateTime NewestBegin(std::span<const Connection::GashaStatus> gashas, Category category) {
    DateTime newest;
    for (const Connection::GashaStatus& gasha : gashas)
        if (gasha.display_category == int(category)) newest = std::max(newest, TimeUtility::GetDateTime(gasha.begin_date));
    return newest;
}

}  // namespace

bool IsNew(std::span<const Connection::GashaStatus> gashas, Category category) {
    const auto seen = StampOf(category);
    // The comparison is strict: a gasha that began exactly at the stored date counts as seen.
    return seen && TimeUtility::GetNewIconTimeStamp(*seen) < NewestBegin(gashas, category);
}

void MarkAsSeen(std::span<const Connection::GashaStatus> gashas, Category category) {
    // IsNew is true only for categories with a stamp, so StampOf can be dereferenced here. The
    // check also keeps the stored date from moving back when the newest gasha has left the list.
    if (IsNew(gashas, category)) TimeUtility::SetNewIconTimeStamp(*StampOf(category), NewestBegin(gashas, category));
}

bool IsNewGasha() {
    const auto kept = Connection::Kept(&Connection::Cache::getGashaListReply);
    if (!kept) return false;
    const auto& gashas = kept->gasha_list;
    return std::ranges::any_of(gashas, [&](const auto& gasha) { return IsNew(gashas, Category(gasha.display_category)); });
}

}  // namespace Ovra::GashaUtility
