// Into the story of a job.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::JobUtility {

Routine PlayStory(Connection::StartJobReply begun);  // keeps the record, covers the screen and loads the story

}  // namespace Ovra::Lumeth::JobUtility
