#include "home/scene/LumethCharacterScheduler.h"

#include <algorithm>

#include "chara/runtime/CharacterID.h"

namespace Ovra {
namespace {

// Second models and the theatre's own people don't take turns.
bool IsIdol(CharacterID id) {
    return id > CharacterID(0) && id < CharacterID::C902saw && id != CharacterID::C024elo_v2 && id != CharacterID::C028suz_v2 && id != CharacterID::C052per_v2;
}

}  // namespace

void LumethCharacterScheduler::DispatchQueue::Clear() {
    charas.clear();
    for (int id = 0; id < int(CharacterID::Num); ++id)
        if (IsIdol(CharacterID(id))) charas.push_back({CharacterIdToString(CharacterID(id))});
    active_start = next = haunt_start;
    active_end = haunt_start + haunt_max;
}

void LumethCharacterScheduler::DispatchQueue::Start() {
    const auto residents = std::ranges::stable_partition(charas, [](const Chara& chara) { return chara.regident_room > 0; });
    std::stable_sort(charas.begin(), residents.begin(), [](const Chara& a, const Chara& b) { return a.regident_room < b.regident_room; });
    active_end = haunt_start = int(residents.begin() - charas.begin());
    current_room_index = -1;
}

void LumethCharacterScheduler::DispatchQueue::ChangeRoom(int room_index) {
    current_room_index = room_index;
    resident_start = resident_end = -1;
    for (int i = 0; i < GetCharaCount(); ++i)
        if (charas[i].regident_room == room_index) {
            if (resident_start < 0) resident_start = i;
            resident_end = i + 1;
        }
    active_start = active_end < GetCharaCount() ? active_end : haunt_start;
    active_end = active_start + haunt_max - GetRegidentCount();
    if (active_end >= GetCharaCount()) active_end = haunt_start + active_end - GetCharaCount();
    next = active_start;
}

void LumethCharacterScheduler::DispatchQueue::Progress() {
    if (++next >= GetCharaCount()) next = haunt_start;
    const bool isInside = active_end < active_start ? next >= active_start || next < active_end : next < active_end;
    if (!isInside) next = active_start;
}

LumethCharacterScheduler::DispatchQueue::Chara* LumethCharacterScheduler::DispatchQueue::FindChara(std::string_view chr_id) {
    const auto found = std::ranges::find(charas, chr_id, &Chara::id);
    return found == charas.end() ? nullptr : &*found;
}

}  // namespace Ovra

DESCRIBE(Ovra::LumethCharacterScheduler)
