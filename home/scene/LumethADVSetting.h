// Starts the stories that idols tell in the home.
#pragma once
#include "engine/core/Routine.h"

namespace Ovra::Lumeth::Home {

enum class AdvKind { MainIntro, MainLiveBefore, MainBlog, Event, SsrCostumeBlog };

namespace LumethADVSetting {
// Starts the story that GameData::contactInfo describes.
Routine StartAdvRoutine(AdvKind adv_kind, bool is_voice);
}  // namespace LumethADVSetting

}  // namespace Ovra::Lumeth::Home
