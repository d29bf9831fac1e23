/*
 * Keeps a ring of idols and hands out a small window of it for each room. Clear fills the list,
 * the caller sets the rooms, and Start must sort it before ChangeRoom can place a window; Progress
 * then steps through that window. All positions are indices into one list, so a new order makes
 * them stale.
 */
#include "home/scene/LumethCharacterScheduler.h"

#include <algorithm>

#include "chara/runtime/CharacterID.h"

namespace Ovra {
namespace {

// Excludes second models, and the theatre's staff, who have the ids from C902saw on.
bool IsIdol(CharacterID id) {
    return id > CharacterID(0) && id < CharacterID::C902saw && id != CharacterID::C024elo_v2 && id != CharacterID::C028suz_v2 &&
           id != CharacterID::C052per_v2;
}

}  // namespace

void LumethCharacterScheduler::DispatchQueue::Clear() {
    charas_.clear();
    for (int id = 0; id < int(CharacterID::Num); ++id)
        if (IsIdol(CharacterID(id))) charas_.push_back({CharacterIdToString(CharacterID(id))});
    activeStart_ = next_ = hauntStart_;
    activeEnd_ = hauntStart_ + haunt_max;
}

void LumethCharacterScheduler::DispatchQueue::Start() {
    // The returned range is the second group, those without a room, so its begin marks where the
    // residents stop.
    const auto residents = std::ranges::stable_partition(charas_, [](const Chara& chara) { return chara.regident_room > 0; });
    std::stable_sort(charas_.begin(), residents.begin(), [](const Chara& a, const Chara& b) { return a.regident_room < b.regident_room; });
    // An end at the first roaming idol makes the first ChangeRoom start with her.
    activeEnd_ = hauntStart_ = int(residents.begin() - charas_.begin());
    currentRoomIndex_ = -1;
}

void LumethCharacterScheduler::DispatchQueue::ChangeRoom(int room_index) {
    currentRoomIndex_ = room_index;
    residentStart_ = residentEnd_ = -1;
    for (int i = 0; i < GetCharaCount(); ++i)
        if (charas_[i].regident_room == room_index) {
            if (residentStart_ < 0) residentStart_ = i;
            residentEnd_ = i + 1;
        }
    activeStart_ = activeEnd_ < GetCharaCount() ? activeEnd_ : hauntStart_;
    activeEnd_ = activeStart_ + haunt_max - GetRegidentCount();
    // Wraps to the first roaming idol, not to index 0: with 50 idols, 5 of them residents
    // elsewhere, and a start of 45, the end 55 becomes 5 + 55 - 50 = 10, so 45 to 49 and 5 to 9
    // are active.
    if (activeEnd_ >= GetCharaCount()) activeEnd_ = hauntStart_ + activeEnd_ - GetCharaCount();
    next_ = activeStart_;
}

void LumethCharacterScheduler::DispatchQueue::Progress() {
    if (++next_ >= GetCharaCount()) next_ = hauntStart_;
    const bool isInside = activeEnd_ < activeStart_ ? next_ >= activeStart_ || next_ < activeEnd_ : next_ < activeEnd_;
    if (!isInside) next_ = activeStart_;
}

LumethCharacterScheduler::DispatchQueue::Chara* LumethCharacterScheduler::DispatchQueue::FindChara(std::string_view chr_id) {
    const auto found = std::ranges::find(charas_, chr_id, &Chara::id);
    return found == charas_.end() ? nullptr : &*found;
}

}  // namespace Ovra

DESCRIBE(Ovra::LumethCharacterScheduler)
