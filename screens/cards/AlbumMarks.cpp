/*
 * Writes a seen mark into the preferences for each card picture and costume the player owns, then
 * a per-player key that turns later calls into no-ops.
 */
#include "screens/cards/AlbumMarks.h"

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"

namespace Ovra::AlbumMarks {

void MarkOwnedAsSeen() {
    using PlayerPrefsKey::OfPlayer;
    constexpr OfPlayer Begun{"album_begun"};
    // With an empty card list nothing is stored, not even Begun, so a later call tries again.
    if (Preferences::HasKey(Begun) || CardUtility::GetStatusList().empty()) return;
    for (const auto& card : CardUtility::GetStatusList())
        for (int picture = 0; picture <= int(card.is_awakened); ++picture)
            Preferences::SetInt(OfPlayer{Format("new_{0}_{1}", card.mst_card_id, picture)}, 1);
    for (const auto& costume : CostumeUtility::GetStatusList()) Preferences::SetInt(OfPlayer{Format("new_costume_{0}", costume.mst_costume_id)}, 1);
    Preferences::SetInt(Begun, 1);
}

}  // namespace Ovra::AlbumMarks
