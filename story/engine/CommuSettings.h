// What the story scene is to play, and who goes on when it ends.
#pragma once
#include <memory>
#include <string>

#include "engine/core/Fields.h"

namespace Ovra {

enum class CommuType { debug, from_lumeth, from_live, archive_story, jobselect, jobexec, jobstory, from_tutorial_live, tutorial, from_greeting };
enum class CommuScenarioType { MainStory = 5, Event = 7 };
ENUM_NAMES(CommuScenarioType)

// A ticket into a story. Those of jobs are stored, so that the job can be taken up again.
struct LumethADVScenario {
    RECORD(LumethADVScenario)
    std::string scenarioFileName;
    CommuScenarioType ScenarioType = CommuScenarioType::MainStory;
    std::string ProducerNameWithoutP;
    int maimStoryId = 0, JobMstId = 0;
};

struct CommuSettings {
    static inline std::shared_ptr<LumethADVScenario> lumethAdvScenario;
    static inline bool isVoice = false;
    static inline CommuType commuType = CommuType::debug;
};

}  // namespace Ovra
