/*
 * Runs the window as a small state machine. SetAppear and SetDisappear set the direction, Update
 * moves windowAnime_ between 0 and 1, and UpdateAnimation turns that share into both alpha and
 * height. Initialize must come first, as it records the resting height from which the slide is
 * measured. A fade that is reversed half way goes on from its current share, so the window turns
 * back without a jump.
 */
#include "screens/gasha/GashaTextWindow.h"

#include <algorithm>

#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::Gasha {

namespace {

constexpr int Plates = 5;

// A length of 5 gives plate 2, and 9 or more gives plate 4, the last one. Plate 0 is kept for an
// empty name.
int PlateFor(std::string_view name) {
    const int length = Strings::Length(name);
    return length == 0 ? 0 : length <= 3 ? 1 : length <= 6 ? 2 : length <= 8 ? 3 : 4;
}

}  // namespace

Routine GashaTextWindow::Initialize(Ref<SceneObject> iSceneObject) {
    goTextWindow_ = iSceneObject;
    if (!goTextWindow_) co_return;
    textWindowBaseY_ = goTextWindow_->place.LocalPosition().y;
    SetActive(false);
}

void GashaTextWindow::SetActive(bool isActive) {
    if (goTextWindow_) goTextWindow_->SetActive(isActive);
    isActive_ = isActive;
}

void GashaTextWindow::Update(float iDeltaTime) {
    if (windowState_ == WindowState::Appear) {
        // A frame of 0.05 s adds 0.2, so a fade takes about five frames. The clamp returns exactly
        // 1, which makes the comparison below reliable.
        windowAnime_ = std::min(windowAnime_ + iDeltaTime / windowAnimeTime_, 1.0f);
        if (windowAnime_ == 1) windowState_ = WindowState::Display;
    } else if (windowState_ == WindowState::Disappear) {
        windowAnime_ = std::max(windowAnime_ - iDeltaTime / windowAnimeTime_, 0.0f);
        if (windowAnime_ == 0) {
            windowState_ = WindowState::Idle;
            SetActive(false);
        }
    } else return;
    UpdateAnimation();
}

void GashaTextWindow::SetAppear() {
    if (windowState_ == WindowState::Idle) {
        SetActive(true);
        // Without this, the window could flash at its old alpha before the first Update.
        SetAlpha(0);
        windowAnime_ = 0;
    }
    // A window that is already fully shown stays so; a repeated call doesn't restart the fade.
    if (windowState_ != WindowState::Display) windowState_ = WindowState::Appear;
}

void GashaTextWindow::SetDisappear() {
    if (windowState_ == WindowState::Display) windowAnime_ = 1;
    if (windowState_ != WindowState::Idle) windowState_ = WindowState::Disappear;
}

void GashaTextWindow::SetDisplay() {
    SetActive(true);
    windowState_ = WindowState::Display;
    windowAnime_ = 1;
    UpdateAnimation();
}

void GashaTextWindow::UpdateAnimation() const {
    SetAlpha(windowAnime_);
    if (!goTextWindow_) return;
    Vector3 position = goTextWindow_->place.LocalPosition();
    // At a share of 0.25 the window is 16 * 0.75 = 12 below its resting height.
    position.y = textWindowBaseY_ - windowAnimeDistance_ * (1 - windowAnime_);
    goTextWindow_->place.SetLocalPosition(position);
}

void GashaTextWindow::SetSetting(int iIdolMstId, std::string_view iText) {
    if (!goTextWindow_) return;
    const auto window = Vyxo::GetGUI(goTextWindow_.Get());
    window.GetGUI("Text/Text").SetText(ProfileUtility::ReplaceProducerName(std::string(iText), iIdolMstId));
    const auto plate = window.GetGUI("Name");
    if (!plate) return;
    const std::string name = IdolUtility::GetFullName(iIdolMstId);
    for (int i = 0; i < Plates; ++i) plate.GetGUI("Name{0}", i).SetActive(i == PlateFor(name));
    plate.GetGUI("Text").SetText(name);
}

void GashaTextWindow::SetAlpha(float iAlpha) const {
    if (!goTextWindow_) return;
    const auto window = Vyxo::GetGUI(goTextWindow_.Get());
    const auto fade = [&](const Vyxo::VyxoGUI& part) {
        if (part.Image) part.Image->color.a = iAlpha;
        if (part.Text) part.Text->color.a = iAlpha;
    };
    if (const auto plate = window.GetGUI("Name")) {
        for (int i = 0; i < Plates; ++i) fade(plate.GetGUI("Name{0}", i));
        fade(plate.GetGUI("Text"));
    }
    if (window.GetGUI("Text")) {
        fade(window.GetGUI("Text"));
        fade(window.GetGUI("Text/Text"));
    }
}

}  // namespace Ovra::Lumeth::Gasha
