// Starts the stories that idols of the home tell.
#pragma once
#include "engine/core/Routine.h"

namespace Ovra::Lumeth::Home {

enum class AdvKind { MainIntro, MainLiveBefore, MainBlog, Event, SsrCostumeBlog };

namespace LumethADVSetting {
// The one that the game data's contact names.
Routine StartAdvRoutine(AdvKind adv_kind, bool is_voice);
}

}  // namespace Ovra::Lumeth::Home
