/*
 * Chooses which idol comes into a room, either from the scheduler's queue or by a weighted draw
 * among the free idols. Init loads the table of rates, SetTable sorts it by sheet and idol, and
 * ExecLot asks GetRate for the weight of each candidate. An idol who already has a place in the
 * arrangement is passed over both ways. The result is an idol's id, or 0 for nobody.
 */
#include "home/scene/LumethIdolLot.h"

#include <algorithm>

#include "chara/acts/Script.h"
#include "engine/core/Numbers.h"
#include "home/scene/ActArrangeManager.h"
#include "home/scene/Lottery.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethCharacterScheduler.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethRoom.h"
#include "rooms/LumethLoadUtil.h"
#include "rooms/Room.h"

namespace Ovra::Lumeth::Home {
namespace {

// A booking counts like a place. Without an arrangement nobody is placed.
bool IsPlaced(int idol) {
    const LumethIdolArrangement* arrangement = LumethManager::Instance()->IdolArrangement();
    return arrangement && (arrangement->GetData(idol) || arrangement->IsBooking(idol));
}

// Returns the idol at the front of the queue, or 0 if she can't come. Advances the queue.
int TakeNext() {
    const auto scheduler = LumethCharacterScheduler::Instance();
    const auto* chara = scheduler ? scheduler->GetDispatchQueue().GetFront() : nullptr;
    if (!chara) return 0;
    // The id begins with three digits for the idol. If they are no number, the result is 0. This
    // is read before Progress, since chara points into the queue.
    const int idol = Numbers::ParseInt(chara->id.substr(0, 3)).value_or(0);
    // Moves on even if she can't come, so she doesn't block those behind her.
    scheduler->GetDispatchQueue().Progress();
    return LumethManager::Instance()->GetCharacter(idol) && !IsPlaced(idol) ? idol : 0;
}

}  // namespace

Routine LumethIdolLot::Init() {
    constexpr const char* Name = "lumeth_idol_lot_rate_table";
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, std::string(Name) + ".engine3d");
    co_await handle->LoadAssetAsync(std::string("Lumeth/IdolLotRateTable/") + Name);
    // The table is optional: without it each rate is 1 and all candidates weigh the same.
    if (const auto table = handle->Get<LumethIdolLotRateTable>()) SetTable(*table);
    co_await NextFrame();
}

void LumethIdolLot::SetTable(const LumethIdolLotRateTable& table) {
    // Rates missing from the new table must not survive from the old one. If a sheet names an idol
    // twice, the last rate counts.
    rateTables_.clear();
    for (const auto& sheet : table.sheets)
        for (const auto& param : sheet.list) rateTables_[sheet.name][param.idolId] = param.rate;
}

float LumethIdolLot::GetRate(int room_id, int idol_id) const {
    const auto rate = [&](const std::string& sheet) {
        const auto table = rateTables_.find(sheet);
        if (table == rateTables_.end()) return 1.0f;
        const auto found = table->second.find(idol_id);
        return found == table->second.end() ? 1.0f : found->second;
    };
    // The rates multiply: 2 in the common sheet and 0.5 in the sheet of the room give 1. A missing
    // sheet or idol counts as 1 and changes nothing.
    return rate("common") * rate(Room::GetRoomName(room_id));
}

int LumethIdolLot::ExecLot(int room_id, std::string_view act_id, std::string_view cos_name, int cos_number) {
    const auto lot = Instance();
    const auto manager = LumethManager::Instance();
    if (!lot || !manager) return 0;
    // The queue alone decides here; room, act and costume are not looked at.
    if (manager->useCharacterScheduler) return TakeNext();

    Lottery<int> lottery;
    for (const LumethCharacter* character : manager->GetFreeCharacterList()) {
        const int idol = character->mstIdolId;
        if (idol == StaffIdolId || IsPlaced(idol)) continue;
        // With an act given, only idols who can play it in this room remain. An empty name lets
        // everyone through.
        if (!act_id.empty()) {
            const auto acts = manager->GetLumethRoom(room_id)->GetActScript()->GetPlayableActs(character->resourceId);
            if (!std::ranges::any_of(acts, [&](const auto& act) { return act->name == act_id; })) continue;
        }
        if (ActArrangeManager::IsOwnCostume(idol, cos_name, cos_number)) lottery.Add(idol, lot->GetRate(room_id, idol));
    }
    // Nobody may be left after the conditions above, so the draw is made only if there is a
    // candidate.
    return lottery.IsEmpty() ? 0 : lottery.Draw(0);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethIdolLotRateTable::Param, FIELDS(idolId, rate))
DESCRIBE(Ovra::Lumeth::Home::LumethIdolLotRateTable::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Home::LumethIdolLotRateTable, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Home::LumethIdolLot)
