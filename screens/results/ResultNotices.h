// Other results of lives and jobs: a new rank, completed missions, unlocked stories. Each routine ends when the player has seen it.
#pragma once
#include <functional>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "wire/Common.h"

namespace Ovra::Lumeth::ResultNotices {

using Connection::MissionStatus;
using Connection::ResultUser;

// By the effect "sse_prankup", and an idol whose live voices are loaded. Behind the effect the screen can show the new rank.
Routine PlayRankUp(Asset<SceneObject> control, int idol, ResultUser result, std::function<void()> showRank = {});
Routine PlayMission(std::vector<MissionStatus> missions);
// Asks whether to go to the story at once.
Routine PlayReleaseEventStory(int story, std::function<void()> go);
Routine PlayReleaseStory(int story, std::function<void()> go);

}  // namespace Ovra::Lumeth::ResultNotices
