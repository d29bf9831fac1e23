/*
 * Looks up the player's cards, derives text keys and bundle names from them, and loads their
 * pictures. The look-ups go through GetStatusList, which reads the kept reply anew each time, so
 * no copy of the cards is held here. Pictures are found by resource id and awakened state; the
 * routines that load ahead turn their arguments into a list of Pictures and hand it to Load.
 * GetCardSprite and GetCardBgSprite look in the cache alone, so the matching load has to be
 * finished before they are called.
 */
#include "catalog/CardUtility.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetBundleDownloader.h"
#include "assets/SpriteAssetManager.h"
#include "catalog/IdolUtility.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "net/Kept.h"
#include "wire/Cards.h"

namespace Ovra::CardUtility {
namespace {

using Connection::Rarity;
using IdolUtility::GetText_;

constexpr std::string_view None = "---";

// Searches from the front by whichever field is given; the first match wins. The pointer leads
// into the kept reply, so it must not be held beyond the life of that reply.
template <class Key>
const CardStatus* Find(const Key& key, Key CardStatus::* field) {
    const auto cards = GetStatusList();
    const auto found = std::ranges::find(cards, key, field);
    return found == cards.end() ? nullptr : &*found;
}

// The flag becomes a digit: "001mir0013_1" is the awakened art, "001mir0013_0" the other, and the
// background adds "_bg" to either.
std::string ArtBundle(std::string_view resourceId, bool isAwakened) { return Format("{0}_{1}", resourceId, int(isAwakened)); }
std::string BackgroundBundle(std::string_view resourceId, bool isAwakened) { return ArtBundle(resourceId, isAwakened) + "_bg"; }

struct Picture {
    std::string bundle, sprite = {};  // an empty sprite name means all sprites of the bundle
};

// Loads the pictures in parallel. After Patience seconds, AssetBundleDownloader takes over: it can show a progress bar.
Routine Load(std::vector<Picture> pictures) {
    constexpr float Patience = 0.5f;
    AssetBundleDownloader late(Wanted::Optional);
    std::vector<SpriteAssetManager::SharedData> data;
    // Each picture is requested at once and also noted for the downloader, which starts only if
    // the requests take too long.
    for (const Picture& picture : pictures) {
        data.push_back(SpriteAssetManager::Instance()->GetFromCacheOrLoad(picture.bundle, picture.sprite));
        late.AddFile({picture.bundle});
    }
    // True for an empty list, so a call without pictures neither waits nor downloads.
    const auto areThere = [&] { return std::ranges::all_of(data, &SpriteAssetManager::Data::loaded); };
    // Unscaled time keeps the limit at half a second of real time, even if the game's time is
    // slowed or stopped.
    for (float waited = 0; !areThere() && waited < Patience; waited += FrameTime::UnscaledDelta()) co_await EndOfFrame();
    // If all files are cached, only their loading is outstanding, and a download with a progress
    // bar would be pointless.
    if (!areThere() && !late.IsCacheAll()) {
        late.UseDefaultProgress();
        co_await late.Run();
        for (const auto& file : late.Result.DownloadList) file.Unload();
    }
    // Both paths end here, with the requests made at the start. The downloader's own files can be
    // unloaded above because the sprites come through data.
    co_await SpriteAssetManager::WaitFor(std::move(data));
}

}  // namespace

// ---- look-ups ----

std::span<const CardStatus> GetStatusList() {
    // Without a reply the span is empty, so the look-ups return null. The span owns nothing: once
    // this function returns, the cards live on through the cache's share of the reply.
    const auto reply = Connection::Kept(&Connection::Cache::getCardListReply);
    return reply ? std::span<const CardStatus>(reply->card_list) : std::span<const CardStatus>();
}

const CardStatus* GetStatus(int iMstCardID) { return iMstCardID < 0 ? nullptr : Find(iMstCardID, &CardStatus::mst_card_id); }
// Find needs a key of exactly the field's type, hence the conversion to std::string.
const CardStatus* GetStatusFromID(std::string_view iID) { return Find(std::string(iID), &CardStatus::card_id); }
const CardStatus* GetStatusFromResourceID(std::string_view iID) { return Find(std::string(iID), &CardStatus::resource_id); }

// Level n ends at a total of 10 * n * n - 1. A total of 9 gives sqrt(1600) / 40 = 1, so level 1;
// 10 gives about 1.05, rounded up to 2, which lasts until 39. Negative totals give 0. The product
// fits an int for totals up to 13,421,771.
int GetLv(int iTotalExp) { return int(std::ceil(std::sqrt(float(160 * std::max(iTotalExp + 1, 0))) / 40)); }

// ---- texts ----

std::string GetName(int iMstCardId) { return GetText_(Format("ld_card_name_{0}", iMstCardId)); }

// Rarity N shows the dashes, as in the three functions below. An unknown idol gives an empty
// string instead, because the text's key needs the idol's resource id.
std::string GetSkillName(const CardStatus& iStatus) {
    if (iStatus.rarity == Rarity::N) return std::string(None);
    const auto* idol = IdolUtility::GetStatus(iStatus.mst_idol_id);
    return idol ? GetText_(Format("card_list_{0}_skillname_{1}", iStatus.resource_id, idol->resource_id)) : "";
}

std::string GetSkillDescription(const CardStatus& iStatus) {
    if (iStatus.rarity == Rarity::N || iStatus.card_skill_list.empty()) return std::string(None);
    // Only the first skill is described, so the check for an empty list above has to come before
    // this line.
    const Connection::CardSkill& skill = iStatus.card_skill_list[0];
    return GetText_(Format("ld_card_skill_description_{0}", skill.mst_card_skill_id), skill.probability);
}

std::string GetCenterEffectName(const CardStatus& iStatus) {
    return iStatus.rarity == Rarity::N ? std::string(None) : GetText_(Format("ld_card_leader_skill_name_{0}", iStatus.mst_card_id));
}

// The description is keyed by the effect and the name above by the card, so cards with the same
// effect share a description but not a name.
std::string GetCenterEffectDescription(const CardStatus& iStatus) {
    return iStatus.rarity == Rarity::N ? std::string(None)
                                       : GetText_(Format("ld_card_leader_skill_description_{0}", iStatus.center_effect.mst_center_effect_id));
}

std::string GetUnit(int iNum) {
    const std::string text = GetText_("common_unit_card", iNum);
    // A missing text falls back to the bare count: 5 becomes "5枚".
    return text.empty() ? std::to_string(iNum) + "枚" : text;
}

// ---- icons ----

std::string GetCardIconBundleName(std::string_view iResourceId) { return Format("icon_{0}", iResourceId); }
std::string GetCardIconSpritePath(std::string_view iResourceId, bool isAwakened, std::string_view iSize) {
    return Format("{0}_{1}_{2}", iResourceId, int(isAwakened), iSize);
}
void AttachCardIconSprite(std::string_view iResourceId, bool isAwakened, Image* iTarget, std::string_view iSize) {
    SpriteAssetManager::Instance()->AttachSprite(GetCardIconBundleName(iResourceId), GetCardIconSpritePath(iResourceId, isAwakened, iSize), iTarget);
}

// ---- art ----

namespace {
// An art bundle holds two sets of this many sprites: first those without a frame, then those with
// one.
constexpr size_t ArtParts = 6;
}

void AttachCardSprite(std::string_view iResourceId, bool isAwakened, bool iFrame, const std::vector<Image*>& iTargets) {
    if (iTargets.empty()) return;
    std::vector<int> indexes;
    // With a frame, the first target gets sprite 6 and the second sprite 7. There should be at
    // most six targets: without a frame, a seventh would get the first sprite of the framed set.
    for (size_t i = 0; i < iTargets.size(); ++i) indexes.push_back(int(i + (iFrame ? ArtParts : 0)));
    SpriteAssetManager::Instance()->AttachSprites(ArtBundle(iResourceId, isAwakened), iTargets, std::move(indexes));
}

std::vector<Asset<Sprite>> GetCardSprite(std::string_view iResourceId, bool isAwakened, bool iFrame) {
    const auto all = SpriteAssetManager::Instance()->GetSpritesFromCache(ArtBundle(iResourceId, isAwakened));
    // Anything but the full twelve sprites, such as art that is not loaded, gives an empty list,
    // so callers receive six parts or none.
    if (all.size() != ArtParts * 2) return {};
    const auto first = all.begin() + (iFrame ? ArtParts : 0);
    return {first, first + ArtParts};
}

std::vector<Asset<Sprite>> GetCardBgSprite(std::string_view iResourceId, bool isAwakened) {
    return SpriteAssetManager::Instance()->GetSpritesFromCache(BackgroundBundle(iResourceId, isAwakened));
}
void RemoveCardSpriteFromCache(std::string_view iResourceId, bool isAwakened) {
    // Drops the whole bundle, so the sprites with and without a frame go together.
    SpriteAssetManager::Instance()->RemoveFromCache(ArtBundle(iResourceId, isAwakened));
}
void RemoveCardBgSpriteFromCache(std::string_view iResourceId, bool isAwakened) {
    SpriteAssetManager::Instance()->RemoveFromCache(BackgroundBundle(iResourceId, isAwakened));
}

// ---- loading ahead ----

Routine LoadCardIconSprite(std::vector<int> iList, std::string iSize) {
    // This is an ordinary function and not a coroutine: the cards are looked up during the call,
    // and their pointers are no longer needed when Load waits. Ids that the player has no card for
    // are skipped.
    std::vector<Picture> icons;
    for (const int kind : iList)
        if (const CardStatus* card = GetStatus(kind)) icons.push_back({GetCardIconBundleName(*card), GetCardIconSpritePath(*card, iSize)});
    return Load(std::move(icons));
}
Routine LoadCardIconSprite(std::vector<std::string> iResourceIdList, std::string iSize) {
    std::vector<Picture> icons;
    // A resource id alone does not tell whether a card is awakened, so the icon of the plain state
    // is loaded.
    for (const std::string& id : iResourceIdList) icons.push_back({GetCardIconBundleName(id), GetCardIconSpritePath(id, false, iSize)});
    return Load(std::move(icons));
}
Routine LoadCardSprite(std::vector<int> iList) {
    std::vector<Picture> art;
    for (const int kind : iList)
        if (const CardStatus* card = GetStatus(kind)) art.push_back({ArtBundle(card->resource_id, card->is_awakened)});
    return Load(std::move(art));
}
Routine LoadCardSprite(std::vector<CardStatus> iList) {
    std::vector<Picture> art;
    // Uses the cards as given, without a look-up, so they need not be in the player's list.
    for (const CardStatus& card : iList) art.push_back({ArtBundle(card.resource_id, card.is_awakened)});
    return Load(std::move(art));
}
// The inner braces make a Picture without a sprite name, so the whole bundle is loaded, as
// GetCardSprite requires.
Routine LoadCardSprite(std::string iResourceId, bool iIsAwakened) { return Load({{ArtBundle(iResourceId, iIsAwakened)}}); }
Routine LoadCardBgSprite(std::string iResourceId, bool isAwakened) { return Load({{BackgroundBundle(iResourceId, isAwakened)}}); }

}  // namespace Ovra::CardUtility
