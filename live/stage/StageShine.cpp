/*
 * Mixes the main colours of a few lamps and the LED screen into four global shader values in every
 * late step, and sets these to zero when the component is destroyed. The values are global, so
 * without that reset they would outlive the stage. A missing manager, lamp or screen material
 * yields a default Color, and the step goes on.
 */
#include "live/stage/StageShine.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/draw/Shape.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/DofLx.h"
#include "live/stage/StageMgr.h"

DESCRIBE(Ovra::Live::StageShine, FIELDS(screen, back, sides, floor, marks))

namespace Ovra::Live {

namespace {

const NameId id_Screen("_StageScreen"), id_Back("_StageBack"), id_Sides("_StageSides"), id_Floor("_StageFloor");

Color ColorOf(StageTarget target) {
    const StageMgr::Lamps* lamps = StageMgr::stageMgr ? StageMgr::stageMgr->LampsOf(target) : nullptr;
    // The first lamp stands for all lamps of its target, so differing colours within one target
    // don't show.
    return lamps && !lamps->empty() ? lamps->front().mat->MainColor() : Color();
}

}  // namespace

void StageShine::OnLateStep() {
    using enum StageTarget;
    if (marks) marks->SetEnabled(DofLx::isBloomEnabled());
    const auto gcol = GlobalColorCtrl::gcol;
    Shader::SetGlobal(id_Screen, (gcol && gcol->LED_Screen_mat ? gcol->LED_Screen_mat->MainColor() : Color()) * screen);
    Shader::SetGlobal(id_Back, (ColorOf(LT_SPOT_01) + ColorOf(LT_SPOT_03) * 0.6f) * back);
    Shader::SetGlobal(id_Sides, (ColorOf(LT_SPOT_02) + ColorOf(LT_SEARCH) * 0.5f) * sides);
    Shader::SetGlobal(id_Floor, (ColorOf(LTMAP_CENTER) + ColorOf(LTMAP_FLOOR) * 0.5f + ColorOf(LT_GOBO) * 0.4f) * floor);
}

void StageShine::OnDestroyed() {
    for (const NameId id : {id_Screen, id_Back, id_Sides, id_Floor}) Shader::SetGlobal(id, Vector4{});
}

}  // namespace Ovra::Live
