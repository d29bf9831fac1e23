/*
 * Turns the depth of field of the story's main camera on and off and sets its depths. EnableDof
 * and DisableDof look up the DofLx below the camera each time and keep it; the other methods use
 * the kept one and have no effect, or return false, without it.
 */
#include "story/actors/ADVDofCtrl.h"

#include <algorithm>

#include "frame/data/PerformanceController.h"
#include "live/stage/DofLx.h"
#include "session/CommuSettings.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

bool ADVDofCtrl::FindDof() {
    dofLx_ = ADVManager::Instance()->mainCamera->Host()->GetBelow<Live::DofLx>();
    return dofLx_;
}

bool ADVDofCtrl::IsEnable() const { return dofLx_ && dofLx_->IsEnabled() && dofLx_->IsDofEnabled(); }

void ADVDofCtrl::EnableDof() {
    PerformanceController::Instance()->SetForcePostEffectDisable(false);
    if (!FindDof()) return;
    dofLx_->enablePostEff = true;
    dofLx_->SetEnabled(true);
    dofLx_->SetDofEnable(true);
    // Each call puts these depths back, so a caller's own depths must be set after EnableDof.
    SetDepths(CommuSettings::DOF_ALL_A);
}

void ADVDofCtrl::DisableDof() {
    PerformanceController::Instance()->SetForcePostEffectDisable(true);
    if (FindDof()) dofLx_->enablePostEff = false;
}

void ADVDofCtrl::SetDepths(std::span<const float> depths) {
    if (!dofLx_) return;
    // The smaller size limits the copy: two given values change the first two depths, and surplus
    // values are dropped.
    std::ranges::copy(depths.first(std::min(depths.size(), dofLx_->depths.size())), dofLx_->depths.begin());
    Live::DofLx::OnValidateStatic();
}

void ADVDofCtrl::SetSoft(bool isSoft) {
    if (dofLx_) dofLx_->softDof = isSoft;
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVDofCtrl)
