// Starts the stories that idols of the home tell.
#pragma once
#include "engine/core/Routine.h"

namespace Ovra::Lumeth::Home {

enum class AdvKind { MainIntro, MainLiveBefore, MainLiveAfter, MainBlog, Event, SsrCostumeBlog };

namespace LumethADVSetting {
// The one that the game data's contact names. After a live it is only prepared; the caller changes the scene.
Routine StartAdvRoutine(AdvKind adv_kind, bool is_voice);
}

}  // namespace Ovra::Lumeth::Home
