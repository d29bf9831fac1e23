#include "title/Reseter.h"

#include "engine/core/Scenes.h"
#include "frame/boot/ViewConnecter.h"
#include "frame/scenes/GameData.h"
#include "frame/scenes/SceneTransitionManager.h"

namespace Ovra {

Routine Reseter::Reset() {
    while (Scenes::Count() > 1) co_await NextFrame();
    SceneTransitionManager::Reset();
    if (const auto data = GameData::Instance()) data->Reset();
    if (const auto connecter = Lumeth::ViewConnecter::Instance()) connecter->InitView = ViewType::Title;
    Scenes::LoadInBackground("Lumeth");
}

}  // namespace Ovra

DESCRIBE(Ovra::Reseter)
