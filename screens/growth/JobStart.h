// The way into a job: whether it can be taken, what would be lost, and its story.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::JobUtility {

bool CheckOpen();  // tells from when on, if they aren't yet
// When some of the live tickets that a job brings find no room: asks whether to take it all the same. May lead to the songs.
RoutineOf<bool> CheckTickets(int brought);
Routine PlayStory(Connection::StartJobReply begun);  // keeps the record, covers the screen and loads the story

}  // namespace Ovra::Lumeth::JobUtility
