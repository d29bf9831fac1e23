/*
 * Lights the story's idols to suit a background. The background's ID leads through LocalData to a
 * light record, whose values go partly to the main camera's GlobalColorCtrl and partly to each
 * listed character.
 */
#include "story/actors/ADVLightLogic.h"

#include <algorithm>
#include <stdexcept>

#include "chara/model/GlobalColorCtrl.h"
#include "chara/runtime/Character.h"
#include "engine/draw/Camera.h"
#include "frame/data/LocalData.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/CommuParams.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

void ADVLightLogic::ApplyLight(const std::string& bgid) {
    // For the background "x" the key is "light_x"; its value is the ID of a record in
    // CommuLightList.
    const std::string key = "light_" + bgid;
    const auto light = LocalData::Instance()->GetString(key);
    if (!light) throw std::runtime_error("not found Localdata:" + key);
    ApplyLightFromCommuLight(*light);
}

void ADVLightLogic::ApplyLightFromCommuLight(const std::string& id) {
    const auto& lights = CommuLightList::Instance()->List;
    const auto light = std::ranges::find(lights, id, &CommuLightRecord::id);
    // Thrown before any value is set, so an unknown ID leaves the previous light whole.
    if (light == lights.end()) throw std::runtime_error("not found Light Data:" + id);

    Live::GlobalColorCtrl& colors = *ADVManager::Instance()->mainCamera->Host()->Get<Live::GlobalColorCtrl>();
    // Only exactly "left" gives true; any other text counts as the other direction.
    colors.SetIdolLightVector(light->IdoleLightVec, light->LightDirection == "left");
    // Inactive models are lit too, so a costume that becomes current later already matches.
    // Characters added afterwards need another call.
    for (const ADVCharacter& one : ADVCharaManager::GetCharacterAll()) {
        if (!one.Character) continue;
        one.Character->SetRimLight(light->bRimUse, light->RimColor);
        one.Character->SetIdolColor(false, {1, 1, 1, 1});
    }
    colors.SetIdolOverrideColor(light->bOverrideLight, light->DiffuseColor);
    colors.SetLumethColor(light->LumethColor);
    colors._Outline = float(light->outline);
    colors.ApplyColor();
}

}  // namespace Ovra
