#include "chara/model/OutlineCtrl.h"

#include "chara/model/CharacterDrawer.h"
#include "engine/core/Scenes.h"
#include "engine/toolkit/Toggle.h"

namespace Ovra {

void OutlineCtrl::OnStart() {
    Host()->Get<Toggle>()->onChanged.Add(this, [](bool on) {
        for (ModelLib::CharacterDrawer* drawer : Scenes::FindAll<ModelLib::CharacterDrawer>()) drawer->SetDrawOutline(on);
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::OutlineCtrl)
