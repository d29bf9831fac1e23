/*
 * Shows the fame popup once its data is there. ShowPopupRoutine first requests the level and loads
 * the matching map, then opens the popup through ShowPopup, fills it in and waits for the answer.
 * Unused resources are freed after that.
 */
#include "screens/missions/OfferContent.h"

#include "assets/SpriteAssetManager.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "shell/popups/PopupUtility.h"
#include "wire/Stories.h"

namespace Ovra {

Ref<OfferContent> OfferContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowContent<OfferContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

Routine OfferContent::ShowPopupRoutine(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto reply = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetMapLevel);
    Asset<Sprite> map;
    // The level is padded to two digits: level 3 loads "offer_map_03". The callback may write to
    // the local map, as the coroutine waits here for the load.
    co_await SpriteAssetManager::LoadSpriteAsset("offer", Format("offer_map_{0:D2}", reply->actual_map_level),
                                                 [&](const Asset<Sprite>& sprite) { map = sprite; });
    const auto popup = ShowPopup(std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Without a popup there is nothing to fill in or wait for.
    if (!popup) co_return;
    popup->irMap_->sprite = map;
    popup->irValue_->text = ProfileUtility::ToRecognitionString(reply->actual_recognition, 3);
    co_await AnswerTo(popup);
    Resources::FreeUnused();
    co_await NextFrame();
}

void OfferContent::Run() { StartRoutine(PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Offer)); }

}  // namespace Ovra

DESCRIBE(Ovra::OfferContent, FIELDS(irMap_, irValue_))
