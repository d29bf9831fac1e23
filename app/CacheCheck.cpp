/*
 * Fetches the server's replies a second time and reports where the game's cached ones differ.
 * Passes() spreads this over several frames and keeps its state in static variables between calls.
 * Once the request has ended, it writes both caches as JSON, and Compare() walks the two trees
 * together, adding a line with the path for each difference.
 */
#include "app/CacheCheck.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/data/Json.h"
#include "net/ConnectionManager.h"
#include "screens/units/UnitSettingInfo.h"
#include "session/GameData.h"

namespace CacheCheck {
namespace {

using Ovra::Connection::Connection;

// Ends of JSON paths that aren't compared: there, outdated values do no harm.
constexpr std::string_view PassedOver[] = {
    "/vitality",
    "/recent_release_date",
    "/getRecordTimeListReply",
    "/today_count",
    "/total_count",
    "/ticket_item_list",
    "/getMapLevelReply",
    "/getStoryListReply/memorial_list",
    "/getStoryListReply/episode_list",
    "/getStoryListReply/costume_adv_list",
    "/progress",
    "/finish_date",
    "/mission_schedule_list/1",
    "/mission_schedule_list/2",
    "/mission_schedule_list/3",
    "/panel_mission_sheet_list",
    "/idol_mission_list",
    "/mission_summary",
    "/refused",
};

std::string TextOf(const JsonValue& value) { return value.Exists() ? value.Write() : "nothing"; }

// Sorted because std::ranges::set_difference needs sorted input; the order of the entries thus
// doesn't count.
std::vector<std::string> EntriesOf(const JsonValue& list) {
    std::vector<std::string> entries;
    for (const JsonValue& entry : list) entries.push_back(entry.Write());
    std::ranges::sort(entries);
    return entries;
}

void Compare(const JsonValue& kept, const JsonValue& now, const std::string& path, std::string& told) {
    // Returning here skips everything below that path, too.
    if (std::ranges::any_of(PassedOver, [&](std::string_view end) { return path.ends_with(end); })) return;
    if (kept.IsObject() && now.IsObject()) {
        // Follows the server's members, so one that only the kept object has isn't visited. One
        // that only the server has is told as "nothing" before.
        for (const JsonValue& member : now) Compare(kept[member.Key()], member, path + "/" + std::string(member.Key()), told);
    } else if (kept.IsList() && now.IsList() && kept.Size() == now.Size()) {
        for (size_t i = 0; i < now.Size(); ++i) Compare(kept[i], now[i], path + "/" + std::to_string(i), told);
    } else if (kept.IsList() && now.IsList()) {
        // With different lengths, comparing by index would blame every entry after a missing one.
        // For [1,2,3] and [2,3], this tells only that 1 is gone.
        std::vector<std::string> gone, come;
        std::ranges::set_difference(EntriesOf(kept), EntriesOf(now), std::back_inserter(gone));
        std::ranges::set_difference(EntriesOf(now), EntriesOf(kept), std::back_inserter(come));
        for (const std::string& entry : gone) told += "\n" + path + ": the server hasn't " + entry;
        for (const std::string& entry : come) told += "\n" + path + ": the server also has " + entry;
    } else if (const std::string before = TextOf(kept), after = TextOf(now); before != after) {
        told += "\n" + path + ": " + before + ", but the server says " + after;
    }
}

}  // namespace

bool Passes() {
    static std::optional<Ovra::Connection::Cache> kept;
    static RoutineHandle question;
    static int errorCode;
    auto& connection = *Connection::Instance();
    // An empty `kept` means that no check is under way.
    if (!kept) {
        const auto units = Ovra::GameData::Instance()->units;
        // Passes() puts the old cache back in the end. It would lack what a running call changes.
        if (connection.IsConnection() || (units && units->IsSending)) return false;
        kept = connection.cache;
        // `errorCode` is static since the routine outlives this call.
        question = connection.StartRoutine(connection.MakeCache(Connection::MakeCacheFlag::All, "", &errorCode));
    }
    if (question.IsRunning()) return false;
    // Empties `kept`, so the next call starts a new check, and swaps the old cache back in. This
    // comes before the throws, so the game keeps its old cache after an error as well.
    const auto now = std::exchange(connection.cache, *std::exchange(kept, std::nullopt));
    if (errorCode) throw std::runtime_error("the server answers with error " + std::to_string(errorCode));
    std::string told;
    Compare(JsonValue::Parse(Json::Write(connection.cache)), JsonValue::Parse(Json::Write(now)), "", told);
    if (!told.empty()) throw std::runtime_error("the game's cached replies differ from the server's:" + told);
    return true;
}

}  // namespace CacheCheck
