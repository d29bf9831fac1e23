// The ticket of the story that an idol tells: the one that the game data's contact names.
#pragma once
#include "session/CommuTypes.h"

namespace Ovra {

void SetContactTicket(CommuScenarioType type, CommuType from, bool isVoice);

}  // namespace Ovra
