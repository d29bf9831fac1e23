// What kinds of stories there are, how they are entered, and how they can end.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class CommuType { debug, from_lumeth, from_live, archive_story, jobselect, jobexec, jobstory, from_tutorial_live, tutorial, from_greeting };
enum class CommuScenarioType { MemorialStory, JobText, JobStory, CardEpisode, CardBlst, MainStory, Others, Event, Special, Season, DebugStory, None };
ENUM_NAMES(CommuScenarioType)
enum class MainScenarioType { INTRO, BEFORE, AFTER, BLGST, NOTFOUND };  // parts of a main story
enum class CommuAttrSelectResult { None, Princess, Fairy, Angel };

namespace CommuUtility {
enum class CommuResultType { FORCE_BAD, FORCE_NORMAL, FORCE_GOOD, FORCE_PERFECT, AUTO, NONE };
enum class TutorialType { BEFORE, MIDDLE, AFTER_FAIRY, AFTER_ANGEL, AFTER_PRINCESS, NONE };
}  // namespace CommuUtility

namespace CommuSelectUtility {
enum class SelectedEffect { CORRECT, INCORRECT, SELECT1_DECIDE, SELECT1_APPROVE, NOTHING, NOTDEFINED };
}

}  // namespace Ovra
