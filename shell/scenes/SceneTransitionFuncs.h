// The steps between screens, stories and lives.
#pragma once
#include "shell/scenes/SceneTransitionManager.h"

namespace Ovra::SceneTransition {

std::map<SceneTransitionTable::TID, std::unique_ptr<SceneTransitionFuncBase>> MakeFuncs();

}  // namespace Ovra::SceneTransition
