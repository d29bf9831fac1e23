/*
 * Describes the scenario types and the ticket's fields by name.
 */
#include "story/engine/CommuSettings.h"

namespace Ovra {
DESCRIBE_ENUM(CommuScenarioType, MainStory, Event)
}

DESCRIBE(Ovra::LumethADVScenario, FIELDS(scenarioFileName, ScenarioType, ProducerNameWithoutP, maimStoryId, JobMstId))
