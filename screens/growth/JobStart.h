// Starts a job: checks whether it can be taken and what would be lost, then plays its story.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::JobUtility {

bool CheckOpen();  // if jobs aren't available yet, tells the player so
// If the player would lose live tickets because she has too many, asks whether to start all the same. May open the song select.
RoutineOf<bool> CheckTickets(int brought);
Routine PlayStory(Connection::StartJobReply begun);  // stores the job, covers the screen and loads the story

}  // namespace Ovra::Lumeth::JobUtility
