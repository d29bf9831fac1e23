// The direction of one song: as it is stored, and as a running live holds it.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "live/direction/EventScenarioData.h"

namespace Ovra::Live {

// A texture that the stage shows, and where.
struct TexTargetName {
    StageTarget target = StageTarget::GLOBAL_COLOR;
    std::string name;
};

// Stored as JSON: {"texs": [["LED_SCREEN", name], ...], "scenario": [...]}. An event has the members that ScenarioText.h
// describes, with both absTime and tick, counted from the song's start.
class ScenarioScrObj : public Object {
    OBJECT(ScenarioScrObj, void)
public:
    std::vector<ScenarioEvent> scenario;  // in order of time
    std::vector<TexTargetName> texs;
    ScenarioEvent ap_st, ap_pose, ap_end, fine_ev;  // the last APPEAL_START, APPEAL_POSE, APPEAL_END and FINE_START that were read

    void Mark(const ScenarioEvent& ev);  // stores the event in the member above for its type, if there is one
};

}  // namespace Ovra::Live
