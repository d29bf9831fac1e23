// The part of GashaEffect that opens one card.
#include "catalog/IdolUtility.h"
#include "screens/gasha/GashaCharacter.h"
#include "screens/gasha/GashaEffect.h"
#include "screens/gasha/GashaLotteryView.h"
#include "shell/views/UIManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

using Connection::IdolType;
using Connection::Rarity;

namespace {

// The costume test comes first, so a costume gets card_dress whatever its rarity.
// RunReleaseOpenCardResource finds the instance to clear by the same name.
const char* NameOf(const GashaEffectCardInfo& card) {
    return card.is_costume ? "card_dress" : card.IsSSR() ? "card_ssr" : card.gasha_card.rarity == Rarity::SR ? "card_sr" : "card_r";
}

}  // namespace

// Loads the card while the player still sees the opening or the last card.
void GashaEffect::BeginLoading(int cardIndex) {
    playCardIndex_ = cardIndex;
    loading_.Stop();  // the last card may still be loading if it was skipped
    loading_ = GashaLotteryView->StartRoutine(LoadCard(cardIndex));
}

// Frees the previous card before loading the next, so the opened pictures and idols of two cards
// aren't held at once.
Routine GashaEffect::LoadCard(int cardIndex) {
    co_await RunReleaseOpenCardResource();
    if (Card(cardIndex).IsSSR()) co_await LoadCardSSR(cardIndex);
    else co_await LoadCardAny(cardIndex);
    // Lets RunCacheCardResources download further cards ahead. If this routine is stopped before
    // it gets here, the flag keeps its value.
    GashaLotteryView->IsCacheFree = true;
}

// Covers the screen if the card isn't loaded yet.
Routine GashaEffect::WaitForCard() {
    // A card that is ready opens without the cover flashing up.
    if (loading_.IsDone()) co_return;
    ShowLoading();
    co_await Until([this] { return loading_.IsDone(); });
    HideLoading();
}

// Opens an R or SR card or a costume: shows its picture until a touch.
Routine GashaEffect::PlayOpenCardAny(int cardIndex) {
    const GashaEffectCardInfo& card = Card(cardIndex);
    activeCardGroup_ = card.is_costume ? Group::Dress : card.gasha_card.rarity == Rarity::SR ? Group::SR : Group::R;
    SetGroupActive(activeCardGroup_, true);
    co_await NextFrame();
    cardInstance_ = GetChild(NameOf(card));
    // In skip mode the card is not shown at all; only its group is switched on.
    if (cardInstance_ && !isSkipMode_) {
        FillCard(card);
        SetGroupActive(Group::Main, false);
        // Cleared before the animation starts, so a skip_ok left over from the previous card can't
        // count for this one.
        isEnableSkipCard_ = false;
        SystemSounds::Play("gacha_card_01");
        cardInstance_->Play("start1");
        // TouchOr gives true if the player touched before the condition held. Such a touch jumps
        // to skip1, and touches are then ignored for a moment so that the same tap doesn't also
        // pass the wait below.
        if (co_await TouchOr([this] { return isEnableSkipCard_ || isSkipMode_; })) {
            cardInstance_->Play("skip1");
            SetDisableTouchTime(DisableTouchSecond, 0);
        }
        co_await WaitTouch(0, true);
        // Skip mode may have begun during the waits above; the closing animation is then left out.
        if (!isSkipMode_) {
            cardInstance_->Play("start2");
            co_await cardInstance_->WaitAnimation();
        }
    }
    co_await WaitLoading();
}

// Loads the pictures one after another and looks at isSkipMode_ between them, so a skip ends the
// work after the current picture. Pictures not reached stay empty, which FillCard tolerates.
Routine GashaEffect::LoadCardAny(int cardIndex) {
    GashaEffectCardInfo& card = Card(cardIndex);
    const auto view = GashaLotteryView;
    const std::string idol = IdolUtility::GetResourceId(card.is_costume ? card.gasha_card.costume.mst_idol_id : card.IdolId());
    co_await view->WaitCacheCardResources(cardIndex, true);
    if (isSkipMode_) co_return;
    // Set before the first picture is loaded, so RunReleaseOpenCardResource also frees a card
    // whose loading was cut short.
    loadCardIndex_ = cardIndex;
    if (card.is_costume) {
        co_await view->SetCostumeCardTexture(card);
        // Both slots share one texture. Releasing slot 0 later leaves slot 1 for the list, and
        // SetCardListTexture does nothing for costumes.
        card.card_textures[0] = card.card_textures[1];
    } else co_await view->SetCardTexture(card, 0, 1);
    if (!isSkipMode_) co_await view->SetIdolNameTexture(card, idol);
    if (!isSkipMode_ && card.is_costume) co_await view->SetCostumeNameTexture(card);
    if (!isSkipMode_ && !card.is_costume && card.gasha_card.rarity == Rarity::SR) co_await view->SetIdolAutographTexture(card, idol, false);
    if (!isSkipMode_) co_await view->SetCardListTexture(card);
}

// Opens an SSR card: shows a silhouette and parts of the picture, then the whole picture, then the 3D idol.
Routine GashaEffect::PlayOpenCardSSR(int cardIndex) {
    const GashaEffectCardInfo& card = Card(cardIndex);
    activeCardGroup_ = Group::SSR;
    SetGroupActive(activeCardGroup_, true);
    co_await NextFrame();
    cardInstance_ = GetChild(NameOf(card));
    // There is no test of isSkipMode_ here, unlike in PlayOpenCardAny: an SSR card is shown even
    // while the others are skipped.
    if (cardInstance_) {
        FillCard(card);
        SetGroupActive(Group::Main, false);
        // ReceiveMessage sets these during the animation. They must be cleared before start1, or
        // messages of an earlier SSR card would end the waits at once.
        isEnableSkipCard_ = isStartGashaCharacter_ = isSSRSkip2_ = false;
        SystemSounds::Play("gacha_card_ssr_01");
        cardInstance_->Play("start1");
        if (co_await TouchOr([this] { return isEnableSkipCard_; })) {
            cardInstance_->Play("loop1");
            SetDisableTouchTime(DisableTouchSecondSSR, 0);
        }
        co_await WaitTouch(0, false);

        SystemSounds::Play("gacha_card_ssr_02");
        cardInstance_->Play("start2");
        // Without an idol, because none was created or creation failed, the finished picture
        // simply waits for a touch.
        if (GashaCharacter && GashaCharacter->IsCreateSuccess()) co_await ShowIdol();
        else co_await WaitTouch(0, false);
        cardInstance_->Play("start3");
        co_await cardInstance_->WaitAnimation();
    }
    co_await WaitLoading();
}

Routine GashaEffect::LoadCardSSR(int cardIndex) {
    GashaEffectCardInfo& card = Card(cardIndex);
    const auto view = GashaLotteryView;
    const std::string idol = IdolUtility::GetResourceId(card.IdolId());
    const auto& costume = card.gasha_card.costume;
    // The idol of the first SSR card was already made by GashaLotteryView, which is_created_chara
    // tells. Cards without a costume id get no idol.
    if (GashaCharacter && costume.mst_costume_id && !card.is_created_chara) {
        GashaCharacter->RunCreateCharacter(card.IdolId(), costume.costume_name, costume.costume_number, "SSR");
        // GashaCharacter is tested again at each check, so the wait also ends if it goes away
        // meanwhile.
        co_await While([this] { return GashaCharacter && GashaCharacter->IsCreating(); });
    }
    // Passes false: an SSR card waits for its download even in skip mode, because it will be
    // shown.
    co_await view->WaitCacheCardResources(cardIndex, false);
    co_await view->SetCardBgTextures(card);
    co_await view->SetIdolNameTexture(card, idol);
    co_await view->SetIdolAutographTexture(card, idol, true);
    co_await view->SetCardSilhouetteTexture(card);
    // This also hands the card's setting texture to GashaCharacter, so it has to be done before
    // ShowIdol plays her.
    co_await view->SetCardCutTextures(card);
    co_await view->SetCardListTexture(card);
    // From here on RunReleaseOpenCardResource treats this card as the one to free.
    loadCardIndex_ = cardIndex;
}

// Goes through three stages: the lead-in, the entrance and the speech. A touch cuts the current
// stage short, and the next one begins from there.
Routine GashaEffect::ShowIdol() {
    const auto idol = GashaCharacter;
    idol->SetActiveUICharacter(true);
    if (co_await TouchOr([this] { return isSSRSkip2_; })) {
        // Holds the animation at skip2 until another touch, then plays on from the same label.
        cardInstance_->Stop("skip2");
        SetDisableTouchTime(DisableTouchSecondSSR, 0);
        co_await WaitTouch(0, false);
        cardInstance_->Play("skip2");
    }

    // The idol enters. This part ends at a touch, or when she begins to speak.
    bool isPlaying = false;
    const bool isForced = co_await TouchOr([&] {
        // The condition is checked again and again, so isPlaying makes sure that the idol is
        // started once, when the 3d_play message has come.
        if (isStartGashaCharacter_ && !isPlaying) {
            isPlaying = true;
            idol->SetActiveCharacter(true);
            idol->SetActiveRawImage(true);
            idol->Play();
        }
        return idol->IsStartVoice();
    });
    // A touch came before her voice began: the animation and the idol both jump ahead, to stay in
    // step.
    if (isForced) {
        cardInstance_->Stop("end2");
        idol->Skip();
        SetDisableTouchTime(DisableTouchSecondSSR, 0);
    }

    // She speaks.
    if (co_await TouchOr([&] { return idol->IsEndLoop(); })) {
        idol->CancelVoice();
        idol->Skip();
        // Skip may take a while to reach the end loop. The wait also ends if the idol no longer
        // exists.
        co_await Until([idol] { return !idol || idol->IsEndLoop(); });
    } else co_await WaitTouch(0, false);
    idol->Stop();
}

// ---- what a card shows ----

void GashaEffect::FillCard(const GashaEffectCardInfo& card) {
    // A missing texture leaves the key untouched, so one list of keys serves every kind of card.
    const auto put = [this](const std::string& key, const Asset<Texture>& texture) {
        if (texture) cardInstance_->ReplaceMaterialTextures(key, texture);
    };
    put("rep_name", card.idol_name_texture);
    put("rep_sign", card.idol_autograph_texture);
    put("rep_dressname", card.costume_name_texture);
    put("rep_card1", card.card_textures[0]);
    put("rep_silhouette", card.ssr_silhouette_texture);
    // Keys count from 1: the backgrounds go to rep_card11 and rep_card12, the cuts to rep_cutin1,
    // rep_cutin2 and rep_cutin3.
    for (size_t i = 0; i < card.ssr_bg_textures.size(); ++i) put(Format("rep_card1{0}", i + 1), card.ssr_bg_textures[i]);
    for (size_t i = 0; i < card.ssr_cut_textures.size(); ++i) put(Format("rep_cutin{0}", i + 1), card.ssr_cut_textures[i]);
    if (card.IsSSR()) SetCardInstanceIdolType(card, {"rarity_ssr", "frame_ssr", "3dbg"});
    else if (card.gasha_card.rarity == Rarity::SR) SetCardInstanceIdolType(card, {"rarity_sr", "frame_sr"});
    else SetCardInstanceIdolType(card, {"rarity_r", "frame_r"});
}

void GashaEffect::SetCardInstanceIdolType(const GashaEffectCardInfo& card, std::initializer_list<std::string_view> children) const {
    // The index is the numeric idol type, so the order must follow that enum: 2 gives fairy.
    // Values outside 1 to 3 give an empty label, and children the instance lacks are passed over.
    static constexpr const char* labels[] = {"", "princess", "fairy", "angel"};
    const int type = int(card.gasha_card.idol_type);
    for (const std::string_view name : children)
        if (const Instance child = cardInstance_->Item(name)) child->Stop(type > 0 && type < int(std::size(labels)) ? labels[type] : "");
}

// Only sets flags; the open-card routines notice them at the next check of their TouchOr
// conditions. Unknown messages have no effect.
void GashaEffect::ReceiveMessage(const std::vector<std::string>& arguments) {
    if (arguments.empty()) return;
    if (arguments[0] == "skip_ok") isEnableSkipCard_ = true;
    if (arguments[0] == "skip2") isSSRSkip2_ = true;
    if (arguments[0] == "3d_play") isStartGashaCharacter_ = true;
}

// Frees the previous card's idol and pictures, but not its picture for the list.
Routine GashaEffect::RunReleaseOpenCardResource() {
    // Negative means that no card is loaded. The reset at the end makes a second call harmless.
    if (loadCardIndex_ < 0) co_return;
    const GashaEffectCardInfo& card = Card(loadCardIndex_);
    if (card.IsSSR() && GashaCharacter) {
        // Waits until the idol is no longer active, so she isn't deleted while still on view.
        co_await While([this] { return GashaCharacter && GashaCharacter->IsCreateSuccess() && GashaCharacter->IsActive(); });
        GashaCharacter->DeleteCharacter();
        GashaCharacter->SetActiveUICharacter(false);
    }
    if (const Instance shown = GetChild(NameOf(card))) {
        // The instance lets go of the textures first, then the card drops its own references to
        // them.
        shown->ReleaseMaterialTexturesAll();
        GashaLotteryView->ReleaseCardTextureReference(loadCardIndex_, false);
    }
    loadCardIndex_ = -1;
}

void GashaEffect::ReleaseAllCardResource() const {
    // Holds the four names NameOf can return, and main. A new name there has to be added here too.
    for (const char* name : {"card_dress", "card_ssr", "card_sr", "card_r", "main"})
        if (const Instance shown = GetChild(name)) shown->ReleaseMaterialTexturesAll();
}

// ---- the cover while pictures are loaded ----

void GashaEffect::ShowLoading() {
    const auto cover = UIManager::Instance()->NowLoading;
    cover->DisplayLoadingType = LoadingType::Gasha;
    cover->Show(0.4f);
}

void GashaEffect::HideLoading() {
    const auto cover = UIManager::Instance()->NowLoading;
    cover->Hidden(0.2f);
    cover->DisplayLoadingType = LoadingType::None;
}

Routine GashaEffect::WaitLoading() {
    // The wait also ends if the cover itself is gone.
    co_await While([cover = UIManager::Instance()->NowLoading] { return cover && cover->IsShow(); });
}

}  // namespace Ovra
