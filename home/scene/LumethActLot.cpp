/*
 * Draws what an idol does next. The weight of an act is its rate in the arrangement times its rate
 * in the idol's sheet for that room. Init loads one table for each room; where a table, sheet or
 * entry is absent the second factor is 1, so the arrangement's rate decides alone.
 */
#include "home/scene/LumethActLot.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "home/scene/Lottery.h"
#include "home/scene/LumethManager.h"
#include "rooms/LumethLoadUtil.h"
#include "rooms/RoomManager.h"

namespace Ovra::Lumeth::Home {

Routine LumethActLot::Init() {
    co_await Until([] { return RoomManager::IsInitialized(); });
    // Sized before the loads start, because each Load writes to its own index and they may end in
    // a different order.
    actLotRateTables_.assign(size_t(RoomManager::GetRoomCount()), nullptr);
    std::vector<RoutineHandle> loads;
    for (int room = 1; room <= RoomManager::GetRoomCount(); ++room) loads.push_back(StartRoutine(Load(room)));
    // All loads are already running here, so they overlap instead of waiting for one another.
    for (const RoutineHandle& load : loads) co_await load;
}

Routine LumethActLot::Load(int room) {
    const std::string name = Format("lumeth_room{0:D3}_act_lot_rate_table", room);
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, name + ".engine3d");
    co_await handle->LoadAssetAsync("Lumeth/ActLotRateTable/" + name);
    actLotRateTables_[size_t(room) - 1] = handle->Get<LumethActLotRateTable>();
}

const LumethActLotRateTable::Sheet* LumethActLot::GetActLotRateTable(int room_id, int idol_id) const {
    // Room ids start at 1 and the vector at 0. Room 0, an id past the end and a room without a
    // table give null.
    if (room_id < 1 || size_t(room_id) > actLotRateTables_.size() || !actLotRateTables_[room_id - 1]) return nullptr;
    const auto& sheets = actLotRateTables_[room_id - 1]->sheets;
    const auto found = std::ranges::find_if(sheets, [start = Format("{0:D3}", idol_id)](const auto& sheet) { return sheet.name.starts_with(start); });
    return found == sheets.end() ? nullptr : &*found;
}

float LumethActLot::GetActLotRate(const LumethActLotRateTable::Sheet* sheet, std::string_view act_id) {
    if (!sheet) return 1;
    const auto found = std::ranges::find(sheet->list, act_id, &LumethActLotRateTable::Param::actId);
    return found == sheet->list.end() ? 1 : found->rate;
}

LumethActLot::LotResult LumethActLot::ExecLot(int room_id, int idol_id, const std::string* act_point, bool is_fix, bool include_act_set) {
    const auto arrangement = ActArrangeManager::Instance();
    const auto lot = Instance();
    if (!arrangement || !lot) return {};
    const auto* sheet = lot->GetActLotRateTable(room_id, idol_id);
    Lottery<LotResult> lottery;
    for (const auto* act : arrangement->GetAvailableActList(room_id, idol_id, act_point, is_fix))
        lottery.Add({.act = act}, GetActLotRate(sheet, act->actId) * act->rate);
    // Sets take part only while at most one idol is attached to the room. A set is weighted by the
    // sheet's rate for its first act, so its data must not be empty.
    if (include_act_set && LumethManager::Instance()->GetAttachedIdolCount(room_id) <= 1)
        for (const auto* set : arrangement->GetAvailableActSetList(room_id, idol_id))
            lottery.Add({.act_set = set}, GetActLotRate(sheet, set->data[0].actId) * set->rate);
    // Lottery drops weights of 0 or less, so a rate of 0 bars an act. Weights 1 and 3 give the
    // ranges 1 and 4: a drawn 2.5 picks the second.
    return lottery.IsEmpty() ? LotResult() : lottery.Draw({});
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethActLotRateTable::Param, FIELDS(actId, rate))
DESCRIBE(Ovra::Lumeth::Home::LumethActLotRateTable::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Home::LumethActLotRateTable, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Home::LumethActLot)
