/*
 * Shows a card's art full screen, with the idol's words if they are set. Show opens the popup only
 * when all pictures are there and hands them over in ImageList; Initialize then chooses between
 * the SSR layout and the normal one, and Refresh puts the pictures on its parts. Appear and
 * Disappear are routines that finish when the main fade or animation has ended.
 */
#include "screens/cards/CardPopup.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {
constexpr float FadeTime = 0.4f, VeilTime = 0.2f;
constexpr float ArtAside = -290;  // the art's x position if the idol's words are shown beside it
}  // namespace

using Vyxo::GetGUI;

// For cards other than SSR, the sprites requested with true come first and those requested with
// false are appended. Refresh relies on this order.
Ref<CardPopup> CardPopup::Show(const Connection::CardStatus& iCard, bool iAwaking) {
    const bool isSSR = iCard.rarity == Connection::Rarity::SSR;
    auto sprites = isSSR ? CardUtility::GetCardBgSprite(iCard.resource_id, iAwaking) : CardUtility::GetCardSprite(iCard.resource_id, iAwaking, true);
    if (!isSSR)
        for (auto& sprite : CardUtility::GetCardSprite(iCard.resource_id, iAwaking, false)) sprites.push_back(std::move(sprite));
    // Checked before the popup is opened, so a picture that isn't ready leaves nothing on the
    // screen.
    if (sprites.empty() || std::ranges::any_of(sprites, [](const Asset<Sprite>& sprite) { return !sprite; })) return nullptr;
    const auto popup = PopupManager::Instance()->ShowPopup(Resources::Get<SceneObject>("Popup/CardPopup/CardPopup").Get());
    auto* art = Cast<CardPopup>(popup);
    if (!art) return nullptr;
    art->ImageList = std::move(sprites);
    art->SSR = isSSR;
    return art;
}

// The awakened state picks the number in the text key: 2 if awakened, else 1. Without a status for
// the idol the result is empty, which Initialize treats as no words.
std::string CardPopup::WordsOf(const Connection::CardStatus& iCard, bool iAwaking) {
    const auto* idol = IdolUtility::GetStatus(iCard.mst_idol_id);
    if (!idol) return "";
    const std::string key = Format("card_list_{0}_flavor_{1}_{2}", iCard.resource_id, iAwaking ? "2" : "1", idol->resource_id);
    return ProfileUtility::ReplaceProducerName(TextOf(key), iCard.mst_idol_id);
}

void CardPopup::Initialize() {
    const auto words = GetGUI(this, "CardGroup/Words");
    words.SetActive(!Words.empty());
    words.GetGUI("Name").SetText(Name);
    words.GetGUI("Text").SetText(Words);
    // Only the normal art moves aside, and only if there are words to make room for.
    if (!Words.empty() && !SSR) GetGUI(this, "CardGroup/Card").SetPositionX(ArtAside);
    GetGUI(this, "CardGroup/Card").SetActive(!SSR);
    GetGUI(this, "CardGroup/SSRCard").SetActive(SSR);
    Refresh();
}

void CardPopup::Refresh() {
    const auto card = GetGUI(this, SSR ? "CardGroup/SSRCard" : "CardGroup/Card");
    // Without the frame, first is 6 and the parts take pictures 6 to 11; with it, they take 0 to
    // 5. SSR cards start at 0 in either state and use two parts.
    const size_t parts = SSR ? 2 : 6, first = SSR || enableFrame_ ? 0 : parts;
    for (size_t i = 0; i < parts && first + i < ImageList.size(); ++i) card.GetGUI("Parts{0}", i).SetSprite(ImageList[first + i]);
}

// Either direction toggles the frame. For SSR cards the flag changes too, but Refresh sets the
// same pictures again.
void CardPopup::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection) {
    enableFrame_ = !enableFrame_;
    Refresh();
}

// The veil, words and card start together, but only the card is awaited. The veil takes half as
// long as the fades of the words and the SSR art.
Routine CardPopup::Appear() {
    GetGUI(this).SetAlpha(1);
    const auto veil = GetGUI(this, "Veil");
    veil.SetAlpha(0);
    veil.AnimFade(0, 1, VeilTime);
    const auto group = GetGUI(this, "CardGroup");
    group.GetGUI("Words").AnimFade(0, 1, FadeTime);
    const auto card = group.GetGUI(SSR ? "SSRCard" : "Card");
    if (SSR) {
        card.AnimFade(0, 1, FadeTime);
        co_await card.WaitAnimation();
    } else {
        card.SetAlpha(1);
        const auto appear = card.GetAnimationController("Appear");
        appear->Play();
        co_await appear->WaitAnimation();
    }
}

void CardPopup::OnActiveStep() {
    // The back key counts only while LetsTouch accepts the popup's host.
    if (GeneralUtility::IsPressBackKey() && Group::LetsTouch(*Host())) Hidden();
}

Routine CardPopup::Disappear() {
    GetGUI(this, "Veil").AnimFade(1, 0, FadeTime);
    const auto group = GetGUI(this, "CardGroup");
    group.AnimFade(1, 0, FadeTime);
    // The group holds both the words and the art, so one wait covers them. The veil fades for the
    // same time.
    co_await group.WaitAnimation();
}

}  // namespace Ovra

DESCRIBE(Ovra::CardPopup, FIELDS(SSR), HANDLERS(OnClick, OnSwipe))
