#include "story/actors/ADVDofCtrl.h"

#include <algorithm>

#include "frame/data/PerformanceController.h"
#include "live/stage/DofLx.h"
#include "session/CommuSettings.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

bool ADVDofCtrl::FindDof() {
    DofLx = ADVManager::Instance()->mainCamera->Host()->GetBelow<Live::DofLx>();
    return DofLx;
}

bool ADVDofCtrl::IsEnable() const { return DofLx && DofLx->IsEnabled() && DofLx->IsDofEnabled(); }

void ADVDofCtrl::EnableDof() {
    PerformanceController::Instance()->SetForcePostEffectDisable(false);
    if (!FindDof()) return;
    DofLx->enablePostEff = true;
    DofLx->SetEnabled(true);
    DofLx->SetDofEnable(true);
    SetDepths(CommuSettings::DOF_ALL_A);
}

void ADVDofCtrl::DisableDof() {
    PerformanceController::Instance()->SetForcePostEffectDisable(true);
    if (FindDof()) DofLx->enablePostEff = false;
}

void ADVDofCtrl::SetDepths(std::span<const float> depths) {
    if (!DofLx) return;
    std::ranges::copy(depths.first(std::min(depths.size(), DofLx->depths.size())), DofLx->depths.begin());
    Live::DofLx::OnValidateStatic();
}

void ADVDofCtrl::SetSoft(bool isSoft) {
    if (DofLx) DofLx->softDof = isSoft;
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVDofCtrl)
