// Checks before a job, and the start of its story.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::JobUtility {

bool CheckOpen();  // if jobs aren't available yet, tells the player and returns false
// If the job gives more live tickets than the player can hold, asks whether to start it all the same. False: don't start it.
RoutineOf<bool> CheckTickets(int brought);
Routine PlayStory(Connection::StartJobReply begun);  // stores the job, covers the screen and loads the story

}  // namespace Ovra::Lumeth::JobUtility
