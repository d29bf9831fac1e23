/*
 * Loads the prize pictures and the animation, plays it over the view and hands the same shared
 * parameter on to the result screen. OnInitialize fills the sprite caches that RunEffect later
 * reads, so loading has to come first. The effect runs in a routine of its own, which reports its
 * end through isEffectFinished_; OnUpdate sees the flag and makes the jump.
 */
#include "screens/events/coins/CoinGashaEffectView.h"

#include <algorithm>

#include "assets/FlipstageEffectUtility.h"
#include "assets/SpriteAssetManager.h"
#include "catalog/ItemUtility.h"
#include "engine/draw/Sprite.h"
#include "screens/events/coins/CoinGashaEffect.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth {

using namespace FlipstageEffectUtility;

static std::string CardPicture(const std::string& resourceId) { return "coin_gasha_icon_" + resourceId; }

Routine CoinGashaEffectView::OnInitialize() {
    param_ = TakeCoinGashaParam(*this);
    // TakeCoinGashaParam has already asked for the jump to CoinGasha, so there is nothing to load.
    if (!param_) co_return;
    std::vector<int> items;
    // Cards have item id 0 and are left out here, as are repeats: ids 5, 0, 5 load just 5.
    for (const auto& item : Drawn())
        if (item.mst_item_id && !std::ranges::count(items, item.mst_item_id)) items.push_back(item.mst_item_id);
    co_await ItemUtility::LoadIconSprite(items);
    for (const auto& item : Drawn())
        if (!item.resource_id.empty())
            co_await SpriteAssetManager::Instance()->LoadSpriteAsset(CardPicture(item.resource_id), CardPicture(item.resource_id));
    co_await LoadRootControl("sse_coin_gasha", [this](const Asset<SceneObject>& control) { effectBlueprint_ = control; });
}

std::vector<Connection::EventRewardItemStatus> CoinGashaEffectView::Drawn() const {
    std::vector<Connection::EventRewardItemStatus> drawn;
    // A result without items is skipped, so there can be fewer entries than results.
    for (const auto& result : param_->CastGashaReply.coin_gasha_result_list)
        if (!result.event_coin_gasha_reward_item_list.empty()) drawn.push_back(result.event_coin_gasha_reward_item_list.front());
    return drawn;
}

Routine CoinGashaEffectView::OnBeginView() {
    if (const auto home = LumethBGMPlayer::Instance()) {
        home->StopMainBGM();
        home->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM("bgm_system", "gacha_lottery", 0, true);
    StartRoutine(RunEffect());
    co_return;
}

Routine CoinGashaEffectView::RunEffect() {
    SetLayerActive(OverView, true);
    co_await NextFrame();
    effect_ = effectBlueprint_ ? CreateEffect<CoinGashaEffect>(effectBlueprint_.Get(), OverView, false) : nullptr;
    if (effect_) {
        for (const auto& item : Drawn()) {
            // An item id takes precedence over a card's resource id. A picture that can't be found
            // is still pushed as null, which keeps the later prizes in their places.
            const Asset<Sprite> picture = item.mst_item_id ? ItemUtility::GetIconSpriteData(item.mst_item_id)->sprite
                                          : !item.resource_id.empty()
                                              ? SpriteAssetManager::Instance()->GetSpriteFromCache(CardPicture(item.resource_id))
                                              : nullptr;
            if (item.mst_item_id || !item.resource_id.empty()) effect_->ItemTextures.push_back(picture ? picture->TextureAsset() : nullptr);
        }
        effect_->Grade = CoinGashaEffect::GradeOf(param_->CastGashaReply.box_grade);
        presenting_ = StartRoutine(effect_->Run());
        co_await presenting_;
    }
    // Set even if no effect could be created, so that the player still gets to the result.
    isEffectFinished_ = true;
}

void CoinGashaEffectView::OnUpdate() {
    // The exchange clears the flag as it reads it, so one finished run makes one jump.
    if (!std::exchange(isEffectFinished_, false)) return;
    UIManager::Instance()->Filter->Show(0.4f);
    JumpView(Ovra::ViewType::CoinGashaResult, param_);
}

Routine CoinGashaEffectView::OnTerminate() {
    presenting_.Stop();  // needed if another screen was opened while the effect was running
    SetLayerActive(OverView, false);
    // Comes after the Stop above, because the stopped routine works on this effect's members.
    DestroyEffect(effect_);
    effect_ = nullptr;
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CoinGashaEffectView)
