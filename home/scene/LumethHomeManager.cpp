/*
 * Follows the current view and unloads the home's scene when certain views open. Each step
 * compares the view with the last one seen, and a change goes through ChangeView, which starts the
 * unloading as a routine. Nothing happens while the home manager is disabled in the game data.
 */
#include "home/scene/LumethHomeManager.h"

#include "engine/core/Scenes.h"
#include "home/scene/LumethManager.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"

namespace Ovra::Lumeth::Home {

void LumethHomeManager::OnStep() {
    const auto views = ViewManager::Instance();
    if (!GameData::Instance()->enableHomeManager || !views || !views->CurrentView()) return;
    const ViewType view = views->CurrentView()->ViewType;
    // Stores the new view while comparing, so a change is reported once. As currentView_ starts as
    // Initialize, that view causes no call if it comes first.
    if (std::exchange(currentView_, view) != view) ChangeView(view);
}

void LumethHomeManager::ChangeView(ViewType view_type) {
    if (view_type == ViewType::Initialize || view_type == ViewType::Title || view_type == ViewType::GashaLottery) StartRoutine(UnloadLumethHome());
}

Routine LumethHomeManager::UnloadLumethHome() {
    if (!GameData::Instance()->enableHomeManager) co_return;
    // Exit must have finished before the scene it belongs to is unloaded.
    if (const auto manager = LumethManager::Instance()) co_await manager->StartRoutine(manager->Exit(true));
    if (Scenes::IsLoaded(SceneName)) co_await Scenes::Unload(SceneName);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethHomeManager)
