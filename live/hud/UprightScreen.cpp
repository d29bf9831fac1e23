/*
 * Turns a rotated screen upright while an object of this class needs it, and back again in End.
 * The constructor remembers the former mode, and fitter_ tells End whether there is anything to
 * undo.
 */
#include "live/hud/UprightScreen.h"

#include <cmath>

#include "live/core/MainLoop.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra::Live {

using Vyxo::Dialog::VyxoDialogSystem;
using RotateMode = RotatedCanvasFitter::RotateMode;

bool UprightScreen::IsNeeded() {
    const auto dialogs = VyxoDialogSystem::Instance();
    return dialogs && dialogs->DialogParentObject && std::abs(dialogs->DialogParentObject->place.Euler().z) > 1;
}

UprightScreen::UprightScreen() {
    if (!IsNeeded()) return;
    fitter_ = VyxoDialogSystem::Instance()->DialogParentObject->GetAbove<RotatedCanvasFitter>();
    if (!fitter_) return;
    // Must be saved before Turn overwrites it.
    former_ = fitter_->rotateMode;
    if (MainLoop::instance) MainLoop::SetDisplayRotation(MainLoop::RotationState::Finish, MainLoop::instance->param());
    Turn(*fitter_, RotateMode::None);
}

void UprightScreen::End() {
    // Null if the constructor changed nothing or End has already run, so a second call does
    // nothing.
    if (!fitter_) return;
    if (MainLoop::instance) MainLoop::SetDisplayRotation(MainLoop::RotationState::Playing, MainLoop::instance->param());
    Turn(*fitter_, former_);
    fitter_ = nullptr;
}

void UprightScreen::Turn(RotatedCanvasFitter& fitter, RotateMode mode) {
    fitter.rotateMode = mode;
    // Applies the new mode at once.
    fitter.UpdateRect();
}

}  // namespace Ovra::Live
