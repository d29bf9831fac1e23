/*
 * Turns the ids of stamps into sprite names and gets the sprites from SpriteAssetManager.
 * LoadStampSprites should be awaited before GetStampSprite, which looks only in the cache.
 */
#include "screens/lounges/LoungeUtility.h"

#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"

namespace Ovra::LoungeUtility {
namespace {

constexpr char Bundle[] = "chat_stamp";
// Id 7 gives "chat_stamp_007".
std::string SpriteName(int id) { return Format("chat_stamp_{0:D3}", id); }

}  // namespace

Asset<Sprite> GetStampSprite(int iTopicId) { return SpriteAssetManager::Instance()->GetSpriteFromCache(SpriteName(iTopicId)); }
void AttachStampSprite(int iTopicId, Image* iTarget) { SpriteAssetManager::Instance()->AttachSprite(Bundle, SpriteName(iTopicId), iTarget); }

// The list is taken by value, so the routine doesn't depend on the caller's vector while it waits.
Routine LoadStampSprites(std::vector<int> iList) {
    std::vector<SpriteAssetManager::SharedData> stamps;
    for (const int id : iList) stamps.push_back(SpriteAssetManager::Instance()->GetFromCacheOrLoad(Bundle, SpriteName(id)));
    co_await SpriteAssetManager::WaitFor(std::move(stamps));
}

}  // namespace Ovra::LoungeUtility
