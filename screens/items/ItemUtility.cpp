/*
 * Turns item ids and item types into what the player sees, and reads the live ticket counts from
 * the player's own profile. Names, unit words and icons are found through keys built here, so
 * neither ids nor types reach the text or sprite managers as they are. Without a profile or a text
 * manager the look-ups give zero, an empty text or the bare number.
 */
#include "screens/items/ItemUtility.h"

#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "screens/community/ProfileUtility.h"

namespace Ovra::ItemUtility {

using Connection::ItemType;

namespace {

// Pads the id with zeros to four digits, so item 7 becomes "item_0007". The result serves as both
// names the sprite manager is given.
std::string IconName(int itemId) { return Format("item_{0:D4}", itemId); }

std::string_view UnitKey(ItemType type) {
    switch (type) {
        case ItemType::Money: return "common_unit_011";
        case ItemType::LiveTicket:
        case ItemType::GashaTicket:
        case ItemType::SelectionTicket: return "common_unit_006";
        case ItemType::GashaMedalPoint: return "common_unit_012";
        case ItemType::Jewel:
        case ItemType::Recover:
        case ItemType::Awaking:
        case ItemType::Lesson:
        case ItemType::MasterLesson: return "common_unit_005";
        case ItemType::Points:
        case ItemType::Coin:
        case ItemType::Macaroon: return "common_value_0";
        default: return "";
    }
}

}  // namespace

int GetLiveTicketAmount() {
    const auto self = ProfileUtility::GetSelf();
    return self ? self->live_ticket : 0;
}
int GetLiveTicketMaxAmount() {
    const auto self = ProfileUtility::GetSelf();
    return self ? self->max_live_ticket : 0;
}

std::string GetName(int mst_item_id) {
    const auto texts = TextManager::Instance();
    return texts ? texts->GetText(Format("ld_item_name_{0}", mst_item_id)) : "";
}
std::string GetUnitByTypeId(ItemType typeId) {
    const auto texts = TextManager::Instance();
    return texts && !UnitKey(typeId).empty() ? texts->GetText(UnitKey(typeId), "") : "";
}
// A type without a unit word still shows its number here, while the version without a number
// returns an empty text.
std::string GetUnitByTypeId(ItemType typeId, int iNum) {
    const auto texts = TextManager::Instance();
    return texts && !UnitKey(typeId).empty() ? texts->GetText(UnitKey(typeId), iNum) : std::to_string(iNum);
}

void AttachIconSprite(int iItemId, Image* iTarget) { SpriteAssetManager::Instance()->AttachSprite(IconName(iItemId), IconName(iItemId), iTarget); }
SpriteAssetManager::SharedData GetIconSpriteData(int iItemId) {
    return SpriteAssetManager::Instance()->GetFromCacheOrLoadoad(IconName(iItemId), IconName(iItemId));
}

// Requests each picture first, so that they load side by side, then waits at least one frame
// before asking whether loading goes on. The wait covers whatever else the manager is loading too.
Routine LoadIconSprite(std::vector<int> iList) {
    for (const int item : iList) GetIconSpriteData(item);
    co_await EndOfFrame();
    while (SpriteAssetManager::Instance()->IsLoading()) co_await EndOfFrame();
}

}  // namespace Ovra::ItemUtility
