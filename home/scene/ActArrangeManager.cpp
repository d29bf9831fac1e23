/*
 * Loads two tables of acts by room, one for single acts and one for sets, and picks out the
 * entries that an idol can play now. Init loads both and SetTables blanks the entries outside
 * their dates; until then the lists are empty. The two GetAvailable methods start from the plain
 * list of a room and drop what is ruled out by rate, reservations, acts or costume. The results
 * point into the stored tables, so they must not be used after SetTables has replaced these.
 */
#include "home/scene/ActArrangeManager.h"

#include <algorithm>

#include "catalog/IdolUtility.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/Script.h"
#include "engine/data/Template.h"
#include "frame/data/TimeUtility.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethRoom.h"
#include "rooms/LumethLoadUtil.h"
#include "rooms/LumethUtil.h"
#include "rooms/Room.h"

namespace Ovra::Lumeth::Home {

using Connection::IdolStatus;
using PointType = LumethActPointData::PointType;

namespace {

// Whether `now` lies between the two dates, to the minute; both ends are included. Also true if a date is missing.
bool IsOf(DateTime now, const std::string& begin, const std::string& end) {
    if (begin.empty() || end.empty()) return true;
    // Whole minutes are compared: if the end is 10:05, the entry still holds at 10:05:59 but not
    // at 10:06:00.
    const auto minute = [](DateTime time) { return time.Ticks() / TimeSpan::Minute; };
    return minute(TimeUtility::GetDateTime(begin)) <= minute(now) && minute(now) <= minute(TimeUtility::GetEndTime(end));
}

// Gives null if the table can't be loaded. Otherwise a copy is returned, because SetTables writes
// into the tables.
template <class Table>
RoutineOf<Asset<Table>> Load(const char* name) {
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, std::string(name) + ".engine3d");
    co_await handle->LoadAssetAsync(std::string("Lumeth/ActArrangeTable/") + name);
    const auto loaded = handle->template Get<Table>();
    co_return loaded ? CopyRecord(loaded) : nullptr;
}

// Null for a room without a sheet, which the callers treat as an empty list.
template <class Table>
const auto* SheetOf(const Asset<Table>& table, int room_id) {
    const auto found = std::ranges::find(table->sheets, Room::GetRoomName(room_id), &Table::Sheet::name);
    return found == table->sheets.end() ? nullptr : &found->list;
}

// What stays the same for one idol while a list is filtered, looked up once. The manager and the
// room must exist.
struct IdolInRoom {
    IdolInRoom(int room_id, int idol_id)
        : room(*LumethManager::Instance()->GetLumethRoom(room_id)), status(IdolUtility::GetStatus(idol_id)),
          acts(room.GetActScript()->GetPlayableActs(LumethUtil::GetResourceId(idol_id))) {}
    bool CanPlay(const std::string& act) const {
        return std::ranges::any_of(acts, [&](const auto& one) { return one->name == act; });
    }

    // Must stay declared before acts, whose initializer uses it.
    const LumethRoom& room;
    const IdolStatus* status;
    std::vector<CharaLumethActScript::ActPtr> acts;
};

}  // namespace

Routine ActArrangeManager::Init() {
    const auto acts = co_await Load<ActArrangeTable>("lumeth_act_arrange_table");
    const auto sets = co_await Load<ActSetArrangeTable>("lumeth_act_set_arrange_table");
    // One table alone is not used; the manager then stays uninitialized.
    if (acts && sets) SetTables(acts, sets);
    co_await NextFrame();
}

void ActArrangeManager::SetTables(Asset<ActArrangeTable> acts, Asset<ActSetArrangeTable> sets) {
    const DateTime now = TimeUtility::GetNowTime();
    // The tables write "def" or "null" for nothing. Made empty, a costume passes IsOwnCostume at
    // once, and an actPoint is skipped in the test for reservations.
    const auto clear = [](std::string& text, std::string_view nothing) {
        if (text == nothing) text.clear();
    };
    for (auto& sheet : acts->sheets)
        for (auto& param : sheet.list) {
            clear(param.costume, "def");
            // Blanked rather than erased: its rate becomes 0, which GetAvailableActList rejects,
            // while GetActList without an act_point still returns it. Dates are checked only in
            // SetTables, so an entry that runs out later stays until the tables are set again.
            if (!IsOf(now, param.beginDate, param.endDate)) param = {};
        }
    for (auto& sheet : sets->sheets)
        for (auto& param : sheet.list) {
            for (auto& data : param.data) {
                clear(data.actId, "null");
                clear(data.actPoint, "null");
                clear(data.costume, "def");
                if (data.costume.empty()) data.costumeNumber = 1;
            }
            if (!IsOf(now, param.beginDate, param.endDate)) param = {};
        }
    actArrangeTable_ = std::move(acts);
    actSetArrangeTable_ = std::move(sets);
    isInitialized_ = true;
}

bool ActArrangeManager::IsInitialized() {
    const auto manager = Instance();
    return manager && manager->isInitialized_;
}

// include_fix adds the fixed acts to the others; it doesn't select them alone.
ActArrangeManager::Acts ActArrangeManager::GetActList(int room_id, const std::string* act_point, bool include_fix) const {
    Acts acts;
    if (const auto* list = isInitialized_ ? SheetOf(actArrangeTable_, room_id) : nullptr)
        for (const auto& param : *list)
            if ((include_fix || !param.fix) && (!act_point || *act_point == param.actPoint)) acts.push_back(&param);
    return acts;
}

ActArrangeManager::ActSets ActArrangeManager::GetActSetList(int room_id) const {
    ActSets sets;
    if (const auto* list = isInitialized_ ? SheetOf(actSetArrangeTable_, room_id) : nullptr)
        for (const auto& param : *list) sets.push_back(&param);
    return sets;
}

ActArrangeManager::Acts ActArrangeManager::GetAvailableActList(int room_id, int idol_id, const std::string* act_point, bool is_fix) const {
    const LumethManager& manager = *LumethManager::Instance();
    const IdolInRoom idol(room_id, idol_id);
    Acts acts = GetActList(room_id, act_point, is_fix);
    std::erase_if(acts, [&](const ActArrangeTable::Param* param) {
        // The rate also removes entries that SetTables has blanked.
        if (param->rate == 0 || param->actId.starts_with("ALL_info")) return true;
        // Without a status, neither affection nor costume is tested.
        if (idol.status && idol.status->affection < param->affectionLock) return true;
        LumethActPointData* point = idol.room.GetActPoint(param->actPoint);
        if (!point || manager.IsActPointReserved(room_id, param->actPoint)) return true;
        const PointType type = point->GetPointType();
        // With is_fix no path is needed, but three kinds of points are left out; otherwise there
        // must be a path to the point, whatever its kind.
        if (is_fix ? type == PointType::Attract || type == PointType::CostumeChange || type == PointType::GoThrough
                   : !idol.room.GetLumethPath(point, false))
            return true;
        // Group 0 means no group. In any other, one reservation blocks all of its points.
        if (point->groupId != 0 && manager.NumberOfReservedActPointGroup(room_id, point->groupId) > 0) return true;
        return !idol.CanPlay(param->actId) || (idol.status && !IsOwnCostume(idol_id, param->costume, param->costumeNumber, idol.status));
    });
    return acts;
}

// Only the first entry is tested for this idol's act and costume, but the points of all entries
// must be free.
ActArrangeManager::ActSets ActArrangeManager::GetAvailableActSetList(int room_id, int idol_id) const {
    const LumethManager& manager = *LumethManager::Instance();
    const IdolInRoom idol(room_id, idol_id);
    ActSets sets = GetActSetList(room_id);
    std::erase_if(sets, [&](const ActSetArrangeTable::Param* param) {
        const auto& first = param->data[0];
        const bool isTaken = std::ranges::any_of(param->data, [&](const auto& data) {
            // One reservation within a point's group is tolerated here, two are not; a single act
            // is already ruled out by one.
            return !data.actPoint.empty() &&
                   (manager.IsActPointReserved(room_id, data.actPoint) || manager.NumberOfReservedSameActPointGroup(room_id, data.actPoint) > 1);
        });
        return param->rate == 0 || isTaken || !idol.CanPlay(first.actId) || !IsOwnCostume(idol_id, first.costume, first.costumeNumber, idol.status);
    });
    return sets;
}

// An empty name fits every idol. The names pr, tr and ex with number 1 pass without a look at the
// status; pr with number 2 must be in the costume list, with idol, name and number all matching.
// If no status is found, such a costume is refused.
bool ActArrangeManager::IsOwnCostume(int mst_idol_id, std::string_view cos_name, int cos_number, const IdolStatus* idol_status) {
    if (cos_name.empty()) return true;
    if (cos_number == 1 && (cos_name == "pr" || cos_name == "tr" || cos_name == "ex")) return true;
    if (!idol_status) idol_status = IdolUtility::GetStatus(mst_idol_id);
    return idol_status && std::ranges::any_of(idol_status->costume_list, [&](const Connection::CostumeStatus& costume) {
               return costume.mst_idol_id == mst_idol_id && costume.costume_name == cos_name && costume.costume_number == cos_number;
           });
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::ActArrangeTable::Param, FIELDS(rate, actPoint, actId, fix, affectionLock, costume, costumeNumber, beginDate, endDate))
DESCRIBE(Ovra::Lumeth::Home::ActArrangeTable::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Home::ActArrangeTable, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Home::ActSetArrangeTable::Data, FIELDS(actPoint, actId, costume, costumeNumber))
DESCRIBE(Ovra::Lumeth::Home::ActSetArrangeTable::Param, FIELDS(rate, data, beginDate, endDate))
DESCRIBE(Ovra::Lumeth::Home::ActSetArrangeTable::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Home::ActSetArrangeTable, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Home::ActArrangeManager)
