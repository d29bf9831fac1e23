// The cards of one draw, as its presentation shows them.
#pragma once
#include <array>
#include <vector>

#include "engine/draw/Texture.h"
#include "wire/Items.h"

namespace Ovra {

enum class GashaCardResourceCacheState { Idle, Busy, Finish };  // Finish: fetched, or there is nothing to fetch

struct GashaEffectCardInfo {
    Connection::GashaCardStatus gasha_card;
    bool is_costume = false;       // a costume instead of a card
    bool is_need_ssr = false;      // an SSR card is still to come after it
    bool is_created_chara = false; // its idol was created before the presentation began
    GashaCardResourceCacheState cache_state = GashaCardResourceCacheState::Idle;

    std::array<Asset<Texture>, 2> card_textures;    // large for opening, small for the list
    std::array<Asset<Texture>, 2> ssr_bg_textures;  // before and after awakening
    std::array<Asset<Texture>, 3> ssr_cut_textures;
    Asset<Texture> ssr_silhouette_texture, idol_name_texture, idol_autograph_texture, costume_name_texture;

    int IdolId() const { return gasha_card.mst_idol_id; }
    bool IsSSR() const { return gasha_card.rarity == Connection::Rarity::SSR; }
};

struct GashaEffectCard {
    std::vector<GashaEffectCardInfo> CardInfoArray;  // as the server has drawn them

    GashaEffectCard() = default;
    explicit GashaEffectCard(const Connection::CastGashaReply& reply);

    int Count() const { return int(CardInfoArray.size()); }
    int FirstSSR() const;  // -1 without one
};

}  // namespace Ovra
