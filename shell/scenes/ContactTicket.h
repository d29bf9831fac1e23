// Makes the ticket (LumethADVScenario) of the story that GameData::contactInfo names, and passes it to CommuSettings.
#pragma once
#include "session/CommuTypes.h"

namespace Ovra {

void SetContactTicket(CommuScenarioType type, CommuType from, bool isVoice);

}  // namespace Ovra
