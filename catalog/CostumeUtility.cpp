/*
 * Finds costumes in the lists nested inside the cached idol list, and builds the names under which
 * their icons are loaded, attached and dropped. Look-ups by id or resource id go through Find and
 * return pointers into that list, while GetStatusList hands out copies. The choice of a card's
 * costume ends in a look-up by id, so it gives null for a costume that the list lacks. The icon
 * functions take their names from Picture, which keeps loading, cache look-up and removal on the
 * same sprite name.
 */
#include "catalog/CostumeUtility.h"

#include "assets/SpriteAssetManager.h"
#include "catalog/IdolUtility.h"
#include "engine/core/Format.h"

namespace Ovra::CostumeUtility {
namespace {

template <class Test>
const CostumeStatus* Find(Test test) {
    for (const Connection::IdolStatus& idol : IdolUtility::GetStatusList())
        for (const CostumeStatus& costume : idol.costume_list)
            if (test(costume)) return &costume;
    return nullptr;
}

// A picture of size "ll" has its own bundle, and its sprite has the bundle's name.
struct Picture {
    std::string bundle, sprite;
    Picture(std::string_view resourceId, std::string_view size) : bundle(Format("costume_icon_{0}", resourceId)) {
        // For resource id "abc", size "m" gives bundle "costume_icon_abc" and sprite "abc_m". Size
        // "ll" extends the bundle first and then copies it, so both are "costume_icon_abc_ll".
        if (size == "ll") sprite = bundle += "_ll";
        else sprite = Format("{0}_{1}", resourceId, size);
    }
};

}  // namespace

std::vector<CostumeStatus> GetStatusList() {
    std::vector<CostumeStatus> all;
    for (const Connection::IdolStatus& idol : IdolUtility::GetStatusList()) all.insert(all.end(), idol.costume_list.begin(), idol.costume_list.end());
    return all;
}

const CostumeStatus* GetStatus(int iMstCostumeID) {
    return iMstCostumeID < 0 ? nullptr : Find([&](auto& costume) { return costume.mst_costume_id == iMstCostumeID; });
}
const CostumeStatus* GetStatusFromResourceID(std::string_view iResourceID, int iMstIdolID) {
    // Both ids must match: a costume of another idol with the same resource id is passed over.
    return Find([&](auto& costume) { return costume.resource_id == iResourceID && costume.mst_idol_id == iMstIdolID; });
}

const CostumeStatus* GetCardDefaultStatus(const Connection::CardStatus& iCardStatus) {
    int costume = iCardStatus.mst_costume_id;
    // The bonus is tested first, so it wins over the card's own costume. At rank 4 of 4 with bonus
    // 310 the result is 310; at rank 3 of 4 with costume 0 and idol 12 it is 12.
    if (iCardStatus.master_rank == iCardStatus.master_rank_max && iCardStatus.bonus_costume_id >= 1) costume = iCardStatus.bonus_costume_id;
    else if (costume <= 0) costume = iCardStatus.mst_idol_id;  // the id of an idol's default costume is her own id
    return GetStatus(costume);
}
const CostumeStatus* GetSlotStatus(const Connection::CardStatus& iCardStatus) {
    // A card without its own costume skips the bonus rule and gets the idol's default. The default
    // also steps in when the chosen costume isn't in the list.
    const CostumeStatus* own = iCardStatus.mst_costume_id >= 1 ? GetCardDefaultStatus(iCardStatus) : nullptr;
    return own ? own : GetStatus(iCardStatus.mst_idol_id);
}

std::string GetText_(std::string_view iKey) { return IdolUtility::GetText_(iKey); }
std::string GetName(int iId) { return GetText_(Format("ld_costume_name_{0}", iId)); }
std::string GetDesc(int iId) { return GetText_(Format("ld_costume_desc_{0}", iId)); }

Routine LoadCostumeIconSprite(std::vector<int> iList, std::string iSize) {
    std::vector<SpriteAssetManager::SharedData> icons;
    // Ids that the list lacks are skipped. The icons are all requested before the one wait, so
    // they needn't load one after another.
    for (const int id : iList)
        if (const CostumeStatus* costume = GetStatus(id)) {
            const Picture picture(costume->resource_id, iSize);
            icons.push_back(SpriteAssetManager::Instance()->GetFromCacheOrLoad(picture.bundle, picture.sprite));
        }
    co_await SpriteAssetManager::WaitFor(std::move(icons));
}

void AttachCostumeIconSprite(std::string_view iResourceId, Image* iTarget, std::string_view iSize) {
    const Picture picture(iResourceId, iSize);
    SpriteAssetManager::Instance()->AttachSprite(picture.bundle, picture.sprite, iTarget);
}
Asset<Sprite> GetSpriteFromCache(std::string_view iResourceId, std::string_view iSize) {
    return SpriteAssetManager::Instance()->GetSpriteFromCache(Picture(iResourceId, iSize).sprite);
}
void RemoveCostumeSpriteFromCache(std::string_view iResourceId, std::string_view iSize) {
    SpriteAssetManager::Instance()->RemoveFromCache(Picture(iResourceId, iSize).sprite);
}

}  // namespace Ovra::CostumeUtility
