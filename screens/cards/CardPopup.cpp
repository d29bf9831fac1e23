#include "screens/cards/CardPopup.h"

#include "frame/scenes/GeneralUtility.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {
constexpr float FadeTime = 0.4f;
}

using Vyxo::GetGUI;

void CardPopup::Initialize() {
    GetGUI(this, "CardGroup/Card").SetActive(!SSR);
    GetGUI(this, "CardGroup/SSRCard").SetActive(SSR);
    Refresh();
}

void CardPopup::Refresh() {
    const auto card = GetGUI(this, SSR ? "CardGroup/SSRCard" : "CardGroup/Card");
    const size_t parts = SSR ? 2 : 6, first = SSR || mEnableFrame ? 0 : parts;
    for (size_t i = 0; i < parts && first + i < ImageList.size(); ++i) card.GetGUI("Parts{0}", i).SetSprite(ImageList[first + i]);
}

void CardPopup::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection) {
    mEnableFrame = !mEnableFrame;
    Refresh();
}

Routine CardPopup::Appear() {
    GetGUI(this).SetAlpha(1);
    const auto group = GetGUI(this, "CardGroup");
    group.SetEnableCollision(false);
    const auto card = group.GetGUI(SSR ? "SSRCard" : "Card");
    card.SetEnableCollision(true);
    if (SSR) {
        card.AnimFade(0, 1, FadeTime);
        co_await card.WaitAnimation();
    } else {
        card.SetAlpha(1);
        const auto appear = card.GetAnimationController("Appear");
        appear->ResetTime();
        appear->Pause = false;
        co_await appear->WaitAnimation();
    }
    co_await PopupBase::Appear();
    group.SetEnableCollision(true);
}

void CardPopup::OnActiveStep() {
    if (GeneralUtility::IsPressBackKey()) Hidden(-1);
}

Routine CardPopup::Disappear() {
    if (SSR) {
        const auto card = GetGUI(this, "CardGroup/SSRCard");
        card.AnimFade(1, 0, FadeTime);
        co_await card.WaitAnimation();
    }
    co_await PopupBase::Disappear();
}

}  // namespace Ovra

DESCRIBE(Ovra::CardPopup, FIELDS(SSR), HANDLERS(OnClick, OnSwipe))
