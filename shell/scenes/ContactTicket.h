// Makes the ticket of the story that an idol tells, from GameData::contactInfo.
#pragma once
#include "session/CommuTypes.h"

namespace Ovra {

void SetContactTicket(CommuScenarioType type, CommuType from, bool isVoice);

}  // namespace Ovra
