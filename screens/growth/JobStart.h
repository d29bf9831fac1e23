// Into the story of a job.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::JobUtility {

// When some of the live tickets that a job brings find no room: asks whether to take it all the same. May lead to the songs.
Routine CheckTickets(int brought, bool* goesOn);
Routine PlayStory(Connection::StartJobReply begun);  // keeps the record, covers the screen and loads the story

}  // namespace Ovra::Lumeth::JobUtility
