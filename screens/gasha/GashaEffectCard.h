// The cards of one draw, with what GashaEffect needs to show them.
#pragma once
#include <array>
#include <vector>

#include "engine/draw/Texture.h"
#include "wire/Items.h"

namespace Ovra {

enum class GashaCardResourceCacheState { Idle, Busy, Finish };  // Finish: fetched, failed or skipped

struct GashaEffectCardInfo {
    Connection::GashaCardStatus gasha_card;
    bool is_costume = false;        // a costume instead of a card
    bool is_need_ssr = false;       // an SSR card follows later
    bool is_created_chara = false;  // GashaLotteryView has created its idol, or failed to
    GashaCardResourceCacheState cache_state = GashaCardResourceCacheState::Idle;

    std::array<Asset<Texture>, 2> card_textures;    // 0: shown when the card is opened; 1: shown in the list
    std::array<Asset<Texture>, 2> ssr_bg_textures;  // 0: before awakening, 1: after it
    std::array<Asset<Texture>, 3> ssr_cut_textures;
    Asset<Texture> ssr_silhouette_texture, idol_name_texture, idol_autograph_texture, costume_name_texture;

    int IdolId() const { return gasha_card.mst_idol_id; }
    bool IsSSR() const { return gasha_card.rarity == Connection::Rarity::SSR; }
};

struct GashaEffectCard {
    std::vector<GashaEffectCardInfo> CardInfoArray;  // in the order of the server's reply

    GashaEffectCard() = default;
    explicit GashaEffectCard(const Connection::CastGashaReply& reply);

    int Count() const { return int(CardInfoArray.size()); }
    int FirstSSR() const;  // index of the first SSR card; -1: none
};

}  // namespace Ovra
