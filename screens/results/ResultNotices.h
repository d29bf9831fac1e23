// Notices for several result screens: a new producer rank, completed missions, unlocked stories. Each routine ends when its popups are closed.
#pragma once
#include <functional>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "wire/Common.h"

namespace Ovra::Lumeth::ResultNotices {

using Connection::MissionStatus;
using Connection::ResultUser;

// `control` is the effect "sse_prankup"; the idol's voices of type Live must be loaded. showRank is called after the effect.
Routine PlayRankUp(Asset<SceneObject> control, int idol, ResultUser result, std::function<void()> showRank = {});
Routine PlayMission(std::vector<MissionStatus> missions);
// These two ask whether to read the story now, and call `go` if the player agrees.
Routine PlayReleaseEventStory(int story, std::function<void()> go);
Routine PlayReleaseStory(int story, std::function<void()> go);

}  // namespace Ovra::Lumeth::ResultNotices
