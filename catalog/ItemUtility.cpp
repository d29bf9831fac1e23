/*
 * Reads amounts, limits and item stacks from several kept server replies, and builds the texts and
 * pictures of items from their ids and types. Each number function fetches its reply anew and
 * falls back to a fixed value without one, so the functions can be called in any order and before
 * login data has come. Texts combine a name with a unit chosen by item type. Icons go through the
 * sprite cache, with one name per item id serving as both bundle and sprite.
 */
#include "catalog/ItemUtility.h"

#include <algorithm>
#include <array>

#include "assets/SpritePack.h"
#include "catalog/CardUtility.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Items.h"

namespace Ovra::ItemUtility {

using Connection::IdolType;
using Connection::Kept;
using Connection::Rarity;
using Connection::RewardType;

namespace {

constexpr int DefaultRecoverPrice = 50;

// Pads the id to four digits: item 7 is "item_0007". Loading, attaching and the cache check must
// share this name to find the same entry.
std::string IconName(int itemId) { return Format("item_{0:D4}", itemId); }

std::string_view UnitKey(ItemType type) {
    // Indexed by the numeric value of ItemType, so a new type needs its key at exactly that
    // position. An empty key marks a type without a unit.
    static constexpr std::array<std::string_view, 14> keys{
        "",
        "common_unit_005",
        "common_unit_011",
        "common_unit_006",
        "common_unit_012",
        "common_unit_006",
        "common_unit_005",
        "common_unit_005",
        "common_unit_005",
        "common_unit_005",
        "common_value_0",
        "common_value_0",
        "common_value_0",
        "common_unit_006",
    };
    // As an unsigned number, a negative type becomes a huge index, so the one comparison below
    // rejects values on both sides of the table.
    const auto index = size_t(type);
    return index < keys.size() ? keys[index] : "";
}

auto Self() { return Kept(&Connection::Cache::getSelfReply); }
auto Jewels() { return Kept(&Connection::Cache::getJewelReply); }
auto Medals() { return Kept(&Connection::Cache::getGashaMedalReply); }

}  // namespace

// ---- what the player owns ----

std::span<const ItemStatus> GetStatusList() {
    // The span outlives this local pointer and relies on the cache to keep the reply.
    const auto reply = Kept(&Connection::Cache::getItemListReply);
    return reply ? std::span<const ItemStatus>(reply->item_list) : std::span<const ItemStatus>();
}
const ItemStatus* GetStatus(int iMstItemId) {
    const auto list = GetStatusList();
    const auto found = std::ranges::find(list, iMstItemId, &ItemStatus::mst_item_id);
    return found == list.end() ? nullptr : &*found;
}

int GetPaymentQuilvarJewelAmount() {
    const auto reply = Jewels();
    return reply ? reply->jewel.paid_jewel_amount : 0;
}
int GetFreeQuilvarJewelAmount() {
    const auto reply = Jewels();
    return reply ? reply->jewel.free_jewel_amount : 0;
}
int GetRecoverStaminaUseJewel() {
    const auto reply = Kept(&Connection::Cache::getSettingReply);
    // Only the first price in the list is used. The default covers both a missing reply and an
    // empty list.
    return reply && !reply->game_setting.recover_jewel.empty() ? reply->game_setting.recover_jewel.front().amount : DefaultRecoverPrice;
}
int GetMonnyAmount() {
    const auto self = Self();
    return self ? self->money : 0;
}
int GetMonnyMaxAmount() {
    const auto self = Self();
    return self ? self->max_money : 0;
}
int GetLiveTicketAmount() {
    const auto self = Self();
    return self ? self->live_ticket : 0;
}
int GetLiveTicketMaxAmount() {
    const auto self = Self();
    return self ? self->max_live_ticket : 0;
}
int GetGashaTicketAmount() {
    const auto reply = Medals();
    return reply ? int(reply->gasha_medal.expire_date_list.size()) : 0;
}
int GetGashaTicketMaxAmount() {
    const auto reply = Medals();
    return reply ? reply->gasha_medal_max : 0;
}

IdolType GetItemDay() {
    const auto reply = Kept(&Connection::Cache::getItemDaysReply);
    if (!reply) return IdolType::Princess;
    const DateTime now = TimeUtility::GetNowTime();
    const auto today = std::ranges::find_if(reply->item_day_list, [&](const Connection::ItemDay& day) {
        // The begin is excluded and the end included, so a moment equal to begin_date doesn't
        // belong to that day yet. GetEndTime turns end_date into the last moment that counts.
        return TimeUtility::GetDateTime(day.begin_date) < now && now <= TimeUtility::GetEndTime(day.end_date);
    });
    return today == reply->item_day_list.end() ? IdolType::Princess : today->idol_type;
}

// ---- texts ----

std::string GetNameKey(int mst_item_id) { return Format("ld_item_name_{0}", mst_item_id); }
std::string GetName(int mst_item_id) { return TextOf(GetNameKey(mst_item_id)); }
std::string GetName(int mst_item_id, ItemType item_type, int amount) {
    // Money loses its name only if its unit text really exists; otherwise the name stays, so that
    // the number isn't left without any label.
    const bool isToldByUnit = item_type == ItemType::Money && !GetUnitByTypeId(item_type).empty();
    return (isToldByUnit ? "" : GetName(mst_item_id) + " ") + GetUnitByTypeId(item_type, amount);
}
std::string GetName(int mst_item_id, int amount) {
    const ItemStatus* owned = GetStatus(mst_item_id);
    // For an item without a stack the type is unknown and Jewel stands in, so the text gets the
    // unit of jewels.
    return GetName(mst_item_id, owned ? owned->item_type : ItemType::Jewel, amount);
}
std::string GetDesc(int mst_item_id) { return TextOf(Format("ld_item_desc_{0}", mst_item_id)); }

// Fills the number's place in the unit text with nothing, which leaves the unit alone.
std::string GetUnitByTypeId(ItemType typeId) { return UnitKey(typeId).empty() ? "" : TextOf(UnitKey(typeId), ""); }
// A type without a unit still shows its amount, as a plain formatted number.
std::string GetUnitByTypeId(ItemType typeId, int iNum) { return UnitKey(typeId).empty() ? Vyxo::NumberFormat(iNum) : TextOf(UnitKey(typeId), iNum); }
std::string GetAmountStringWithUnit(int iMstId) {
    const ItemStatus* owned = GetStatus(iMstId);
    return owned && !UnitKey(owned->item_type).empty() ? GetUnitByTypeId(owned->item_type, owned->amount) : "0";
}

// ---- pictures ----

void AttachIconSprite(int iItemId, Image* iTarget) { SpriteAssetManager::Instance()->AttachSprite(IconName(iItemId), IconName(iItemId), iTarget); }
SpriteAssetManager::SharedData GetIconSpriteData(int iItemId) {
    return SpriteAssetManager::Instance()->GetFromCacheOrLoad(IconName(iItemId), IconName(iItemId));
}
bool IsExistJacketSprite(int itemId) { return SpriteAssetManager::Instance()->IsExistCache(IconName(itemId)); }

Routine LoadIconSprite(std::vector<int> iList) {
    std::vector<SpriteAssetManager::SharedData> icons;
    // Requests each icon before the wait below, so that they can load together. The list is a
    // parameter by value because the caller's own may be gone when the routine resumes.
    std::ranges::transform(iList, std::back_inserter(icons), GetIconSpriteData);
    co_await SpriteAssetManager::WaitFor(std::move(icons));
}

// Narrows down in three steps: the drop's group, then the type of reward, then the card's rarity
// and idol type. A value without a picture ends the search with null at its step.
Asset<Sprite> GetSpriteEmpty(const Connection::DropRewardBoxStatus& drop, const SpritePack& dropIcon) {
    const auto picture = [&](DropRewardEmptyType type) { return dropIcon.Get(int(type)); };
    // Event and Chance boxes are settled by the group alone; their reward isn't looked at. Only
    // Normal goes on to the reward.
    switch (drop.drop_reward_group_type) {
        case Connection::DropRewardGroupType::Event: return picture(DropRewardEmptyType::Event);
        case Connection::DropRewardGroupType::Chance: return picture(DropRewardEmptyType::Chance);
        case Connection::DropRewardGroupType::Normal: break;
        default: return nullptr;
    }
    switch (drop.drop_reward_item.reward_type) {
        case RewardType::Jewel:
        case RewardType::FreeJewel:
        case RewardType::Item: return picture(DropRewardEmptyType::Item);
        case RewardType::Costume: return picture(DropRewardEmptyType::Costume);
        case RewardType::Card: break;
        default: return nullptr;
    }
    const Connection::CardStatus* card = CardUtility::GetStatus(drop.drop_reward_item.mst_card_id);
    // The card comes from the player's own list, so it can be missing. The range check keeps other
    // idol types, such as All, out of the index below, where they would pick a wrong picture.
    if (!card || card->idol_type < IdolType::Princess || card->idol_type > IdolType::Angel) return nullptr;
    // Rarities above R share the third row, so SSR cards get the SR pictures.
    const int rarity = card->rarity == Rarity::N ? 0 : card->rarity == Rarity::R ? 1 : 2;
    // Each rarity has a row of three pictures, one per idol type counted from 1. An R card of type
    // 2 gives 1 * 3 + 2 - 1 = 4, which is FairyR.
    return dropIcon.Get(rarity * 3 + int(card->idol_type) - 1);
}

}  // namespace Ovra::ItemUtility
