/*
 * Runs the reveal of a draw, from the first downloads to the jump to the result screen.
 * OnInitialize turns the reply into a GashaEffectCard and prepares the effect. Then two routines
 * run side by side: RunCacheCardResources downloads bundles into the disk cache, and RunEffect
 * plays GashaEffect, which calls back into the Set functions to make textures of them. They meet
 * in each card's cache_state, which leaves Idle once and ends at Finish. When the effect is over,
 * isFinish_ tells OnUpdate to leave.
 */
#include "screens/gasha/GashaLotteryView.h"

#include "assets/AssetBundleDownloader.h"
#include "assets/FlipstageEffectUtility.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Afterimage.h"
#include "screens/gasha/GashaCharacter.h"
#include "screens/gasha/GashaEffect.h"
#include "screens/gasha/GashaTextWindow.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"

namespace Ovra::Lumeth::Gasha {

using State = GashaCardResourceCacheState;

namespace {

constexpr Vector2 PlateSize{512, 256}, CutSize{640, 360};
constexpr float ListScale = 0.25f;

Asset<Texture> Blank(Vector2 size) { return Texture::Blank("Blank", int(size.x), int(size.y)); }

}  // namespace

// ---- the screen ----

Routine GashaLotteryView::OnInitialize() {
    if (const auto home = LumethBGMPlayer::Instance()) {
        home->StopMainBGM();
        home->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM("bgm_system", "gacha_lottery", 0, true);
    const auto* given = Given<GashaUtility::Sequence>();
    // sequenceArgs_ is never null after this, so the later steps use it without a test.
    sequenceArgs_ = given && *given ? *given : std::make_shared<GashaUtility::SequenceArgs>();
    if (EffectLayerObject_) effectLayer_ = FlipstageEffectUtility::CreateLayer(EffectLayerObject_);
    if (effectLayer_) FitNarrow(*effectLayer_->ViewGUI.GO);
    gashaCharacter_ = Host()->Get<GashaCharacter>();
    if (gashaCharacter_) {
        textWindow_ = std::make_shared<GashaTextWindow>();
        co_await textWindow_->Initialize(goTextWindow_);
        co_await gashaCharacter_->Initialize(textWindow_);
    }
    // Has to come before _InitializeEffectResource, which may create an idol.
    if (const auto characters = CharacterManager::Instance())
        co_await Until([characters] { return !characters || characters->IsInitialSetupDone(); });
    co_await _InitializeEffectResource();
}

// Prepares the effect, the first card, and the first SSR card with its idol.
Routine GashaLotteryView::_InitializeEffectResource() {
    const auto* reply = sequenceArgs_->Reply();
    // Without cards, gashaEffectCard_ and effectBlueprint_ stay null; RunEffect then shows nothing
    // and goes straight on to the result screen.
    if (!reply || reply->card_list.empty()) co_return;
    gashaEffectCard_ = std::make_shared<GashaEffectCard>(*reply);
    co_await FlipstageEffectUtility::LoadRootControl("sse_gasha2", [this](const Asset<SceneObject>& control) { effectBlueprint_ = control; });
    const int first = gashaEffectCard_->FirstSSR();
    if (first >= 0) {
        co_await CacheCardResources(first);
        GashaEffectCardInfo& card = gashaEffectCard_->CardInfoArray[size_t(first)];
        const auto& costume = card.gasha_card.costume;
        if (gashaCharacter_ && costume.mst_costume_id) {
            co_await gashaCharacter_->CreateCharacter(card.IdolId(), costume.costume_name, costume.costume_number, "SSR");
            // Set even if creation failed, so LoadCardSSR doesn't try again. PlayOpenCardSSR asks
            // IsCreateSuccess before it shows her.
            card.is_created_chara = true;
        }
    }
    // If first is 3, or -1 for no SSR, card 0 still has to be fetched; if it is 0, that has just
    // been done.
    if (first != 0) co_await CacheCardResources(0);
}

Routine GashaLotteryView::OnBeginView() {
    // Set before the routine starts: there is no effect yet whose GetPlayCardIndex could permit a
    // download.
    IsCacheFree = true;
    caching_ = StartRoutine(RunCacheCardResources());
    Afterimage::Keep(3, 0.3f);  // the latest frame fades out over the effect
    FlipstageEffectUtility::SetLayerActive(effectLayer_, true);
    co_await NextFrame();
    StartRoutine(RunEffect());
}

Routine GashaLotteryView::RunEffect() {
    if (gashaEffectCard_ && effectBlueprint_)
        gashaEffect_ = FlipstageEffectUtility::CreateEffect<GashaEffect>(effectBlueprint_.Get(), effectLayer_, false);
    // The blueprint is needed only to create the effect, so its reference is dropped at once.
    effectBlueprint_ = nullptr;
    if (gashaEffect_) {
        // All of these must be set before Run starts, since the effect's routines use them.
        gashaEffect_->GashaCard = gashaEffectCard_;
        gashaEffect_->GashaCharacter = gashaCharacter_;
        gashaEffect_->GashaLotteryView = this;
        gashaEffect_->SkipButtonObject = SkipButtonObject_;
        presenting_ = StartRoutine(gashaEffect_->Run());
        try {
            co_await presenting_;
        } catch (...) {
            LogFailure("reveal of the gasha", this);  // the result screen opens nevertheless
        }
    }
    // Reached after success, after a failure and without any effect, so the screen can't get stuck
    // here. Downloads ahead serve no purpose any more.
    caching_.Stop();
    isFinish_ = true;
}

void GashaLotteryView::OnUpdate() {
    if (textWindow_) textWindow_->Update(FrameTime::Delta());
    if (!isFinish_) return;
    // Cleared before the jump, so that it is requested only once.
    isFinish_ = false;
    JumpView(Ovra::ViewType::GashaResult, sequenceArgs_);
}

// The order matters. The routines stop first because they use the effect and the cards; the idol
// is terminated while the text window she was given still exists; the cards go last.
Routine GashaLotteryView::OnTerminate() {
    caching_.Stop();
    presenting_.Stop();  // needed if another screen was opened while the effect was running
    FlipstageEffectUtility::SetLayerActive(effectLayer_, false);
    FlipstageEffectUtility::DestroyEffect(gashaEffect_);  // before its idol, since it may be about to create the next one
    FlipstageEffectUtility::TerminateLayer(effectLayer_);
    gashaEffect_ = nullptr;
    if (gashaCharacter_) co_await gashaCharacter_->Terminate();
    textWindow_ = nullptr;
    gashaEffectCard_ = nullptr;
}

// ---- fetching ahead ----

std::vector<std::string> GashaLotteryView::BundlesOf(const GashaEffectCardInfo& card) {
    // Lists the bundles that the Set functions will ask for, so names here and there must agree; a
    // bundle left out would be downloaded only when its card is loaded. An SR card with resource
    // id cardA and idol idolB gives idolB_name, cardA_0 and idolB_sign_sr.
    const auto& drawn = card.gasha_card;
    const std::string &id = drawn.resource_id, idol = IdolUtility::GetResourceId(drawn.mst_idol_id);
    if (card.is_costume) {
        // A costume brings its own idol id, which is used for the name instead of the drawn
        // card's.
        const auto& costume = drawn.costume;
        return {IdolUtility::GetResourceId(costume.mst_idol_id) + "_name", costume.resource_id + "_name", "gasha_" + costume.resource_id};
    }
    std::vector<std::string> names{idol + "_name"};
    if (card.IsSSR()) {
        if (!id.empty()) names.insert(names.end(), {id + "_0_bg", id + "_1_bg"});
        names.insert(names.end(), {idol + "_sign_ssr", id + "_silhouette", id + "_cut"});
        // Adds what the 3D idol needs, so creating her later can work from the disk cache.
        GashaCharacter::AddCacheCardCharecter(names, drawn.mst_idol_id, drawn.costume.costume_name, drawn.costume.costume_number);
        return names;
    }
    if (!id.empty()) names.push_back(id + "_0");
    if (drawn.rarity == Connection::Rarity::SR) names.push_back(idol + "_sign_sr");
    return names;
}

Routine GashaLotteryView::CacheCardResources(int iCardIndex) {
    // This copy of the shared pointer keeps the cards alive across the waits below, even if the
    // screen drops its own.
    const auto cards = gashaEffectCard_;
    if (!cards || iCardIndex >= cards->Count()) co_return;
    GashaEffectCardInfo& card = cards->CardInfoArray[size_t(iCardIndex)];
    // Only an Idle card is taken, and it turns Busy before the first wait, so a second call can't
    // download the same card again.
    if (card.cache_state != State::Idle) co_return;
    card.cache_state = State::Busy;
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile(BundlesOf(card));
    co_await downloader.Run();
    for (const auto& loaded : downloader.Result.DownloadList) loaded.Unload();  // the disk cache keeps them
    if (const auto sounds = LumethSoundManager::Instance(); sounds && card.IsSSR())
        co_await sounds->LoadCardVoice(card.gasha_card.resource_id, false);
    // Set whether or not the download worked. Otherwise WaitCacheCardResources would wait forever
    // for a missing bundle.
    card.cache_state = State::Finish;
}

// Goes through the cards in order and moves on only when the current one is Finish. In skip mode
// an Idle R, SR or costume card is marked Finish without a download, while an SSR card is still
// fetched. A Busy card, or one that may not be fetched yet, is looked at again in the next frame.
Routine GashaLotteryView::RunCacheCardResources() {
    const auto cards = gashaEffectCard_;
    const auto isSkipped = [this] { return gashaEffect_ && gashaEffect_->IsSkipMode(); };
    for (int i = 0; cards && i < cards->Count();) {
        GashaEffectCardInfo& card = cards->CardInfoArray[size_t(i)];
        // While IsCacheFree is false, the card being played may still be fetched, or the effect
        // would wait for it in vain.
        const bool mayFetch = IsCacheFree || (gashaEffect_ && gashaEffect_->GetPlayCardIndex() == i);
        if (card.cache_state == State::Finish) ++i;
        else if (card.cache_state == State::Idle && !card.IsSSR() && isSkipped()) card.cache_state = State::Finish;
        else if (card.cache_state == State::Idle && mayFetch) co_await CacheCardResources(i);
        else co_await NextFrame();
    }
}

// With isEnableSkip the wait also ends in skip mode, so the caller must check for that itself. An
// index out of range returns at once.
Routine GashaLotteryView::WaitCacheCardResources(int iCardIndex, bool isEnableSkip) {
    const auto cards = gashaEffectCard_;
    if (!cards || iCardIndex < 0 || iCardIndex >= cards->Count()) co_return;
    while (cards->CardInfoArray[size_t(iCardIndex)].cache_state != State::Finish && !(isEnableSkip && gashaEffect_ && gashaEffect_->IsSkipMode()))
        co_await NextFrame();
}

// ---- pictures out of bundles ----

RoutineOf<std::vector<Asset<Texture>>> GashaLotteryView::_LoadTextureAsset(std::string iName) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile({iName});
    co_await downloader.Run();
    if (downloader.Result.IsError() || downloader.Result.DownloadList.empty()) co_return {};
    const auto& loaded = downloader.Result.DownloadList.front();
    // Loads the textures without blocking first; GetAll then collects them, and the bundle is
    // unloaded only after that.
    co_await loaded.Asset->GetAllInBackground<Texture>();
    std::vector<Asset<Texture>> textures = loaded.Asset->GetAll<Texture>();
    loaded.Unload();
    co_return textures;
}

// Never gives an empty texture: a failed download or an empty bundle yields a blank of the given
// size.
RoutineOf<Asset<Texture>> GashaLotteryView::LoadFirst(std::string iName, Vector2 iBlankSize) {
    const std::vector<Asset<Texture>> textures = co_await _LoadTextureAsset(iName);
    co_return textures.empty() ? Blank(iBlankSize) : textures.front();
}

Routine GashaLotteryView::SetIdolNameTexture(GashaEffectCardInfo& iCard, std::string iIdol) {
    iCard.idol_name_texture = co_await LoadFirst(iIdol + "_name", PlateSize);
}
Routine GashaLotteryView::SetIdolAutographTexture(GashaEffectCardInfo& iCard, std::string iIdol, bool isSSR) {
    iCard.idol_autograph_texture = co_await LoadFirst(iIdol + (isSSR ? "_sign_ssr" : "_sign_sr"), PlateSize);
}
Routine GashaLotteryView::SetCostumeNameTexture(GashaEffectCardInfo& iCard) {
    iCard.costume_name_texture = co_await LoadFirst(iCard.gasha_card.costume.resource_id + "_name", PlateSize);
}
Routine GashaLotteryView::SetCostumeCardTexture(GashaEffectCardInfo& iCard) {
    // Goes into slot 1, the list's; LoadCardAny copies it into slot 0.
    iCard.card_textures[1] = co_await LoadFirst("gasha_" + iCard.gasha_card.costume.resource_id, FlipstageEffectUtility::GetCardTextureSize());
}
Routine GashaLotteryView::SetCardSilhouetteTexture(GashaEffectCardInfo& iCard) {
    iCard.ssr_silhouette_texture = co_await LoadFirst(iCard.gasha_card.resource_id + "_silhouette", CutSize);
}

Routine GashaLotteryView::SetCardCutTextures(GashaEffectCardInfo& iCard) {
    const std::vector<Asset<Texture>> textures = co_await _LoadTextureAsset(iCard.gasha_card.resource_id + "_cut");
    // Cuts are matched by name, since their order in the bundle isn't relied on: slot 1 takes the
    // texture ending in _cut2. A missing cut becomes blank.
    for (size_t i = 0; i < iCard.ssr_cut_textures.size(); ++i) {
        const auto found = std::ranges::find(textures, Format("{0}_cut{1}", iCard.gasha_card.resource_id, i + 1),
                                             [](const auto& texture) { return texture->Name(); });
        iCard.ssr_cut_textures[i] = found == textures.end() ? Blank(CutSize) : *found;
    }
    const auto setting = std::ranges::find(textures, iCard.gasha_card.resource_id + "_setting", [](const auto& texture) { return texture->Name(); });
    // Called with null if the bundle has no setting, so the previous card's setting isn't left in
    // place.
    if (gashaCharacter_) gashaCharacter_->SetSetting(setting == textures.end() ? nullptr : *setting);
}

// ---- the cards' own pictures, put together out of their pieces ----

Routine GashaLotteryView::SetCardTexture(GashaEffectCardInfo& iCard, int iSlot, float iScale) {
    Asset<Texture>& texture = iCard.card_textures[size_t(iSlot)];
    const std::string id = iCard.gasha_card.resource_id;
    // Without a resource id the slot stays empty instead of becoming blank.
    if (id.empty()) co_return;
    co_await CardUtility::LoadCardSprite(id, false);
    const auto sprites = CardUtility::GetCardSprite(id, false, iSlot == 1);
    texture = sprites.empty() ? Blank(FlipstageEffectUtility::GetCardTextureSize()) : FlipstageEffectUtility::CreateCardTexture(sprites, 0, iScale);
    // The pieces are no longer needed once they are joined into one texture, so they leave the
    // cache.
    CardUtility::RemoveCardSpriteFromCache(id, false);
}

Routine GashaLotteryView::SetCardListTexture(GashaEffectCardInfo& iCard) {
    // A draw of ten cards gets list pictures at a quarter of the size, a single card at full size.
    // A costume's slot 1 was already filled by SetCostumeCardTexture.
    if (!iCard.is_costume) co_await SetCardTexture(iCard, 1, gashaEffectCard_->Count() > 1 ? ListScale : 1);
}

Routine GashaLotteryView::SetCardBgTextures(GashaEffectCardInfo& iCard) {
    const std::string id = iCard.gasha_card.resource_id;
    if (id.empty()) co_return;
    for (const bool isAwakened : {false, true}) {
        co_await CardUtility::LoadCardBgSprite(id, isAwakened);
        const auto sprites = CardUtility::GetCardBgSprite(id, isAwakened);
        // The flag serves as the index: false fills slot 0, true fills slot 1.
        iCard.ssr_bg_textures[isAwakened] =
            sprites.empty() ? Blank(FlipstageEffectUtility::GetCardBgTextureSize()) : FlipstageEffectUtility::CreateCardBgTexture(sprites, 1);
        CardUtility::RemoveCardBgSpriteFromCache(id, isAwakened);
    }
}

// Drops only this card's references. A costume's picture sits in both slots, so it lives on in
// slot 1 unless isAllClear.
void GashaLotteryView::ReleaseCardTextureReference(int iCardIndex, bool isAllClear) {
    if (!gashaEffectCard_ || iCardIndex < 0 || iCardIndex >= gashaEffectCard_->Count()) return;
    GashaEffectCardInfo& card = gashaEffectCard_->CardInfoArray[size_t(iCardIndex)];
    card.card_textures[0] = nullptr;
    if (isAllClear) card.card_textures[1] = nullptr;
    card.ssr_bg_textures = {};
    card.ssr_cut_textures = {};
    card.ssr_silhouette_texture = card.idol_name_texture = card.idol_autograph_texture = card.costume_name_texture = nullptr;
}

}  // namespace Ovra::Lumeth::Gasha

DESCRIBE(Ovra::Lumeth::Gasha::GashaLotteryView, FIELDS(EffectLayerObject_, SkipButtonObject_, goTextWindow_))
