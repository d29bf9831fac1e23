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

// Stored as JSON: {"texs": [["LED_SCREEN", name], ...], "scenario": [...]}. An order has the members that ScenarioText.h
// tells, with both its times, counted from the song's start.
class ScenarioScrObj : public Object {
    OBJECT(ScenarioScrObj, void)
public:
    std::vector<ScenarioEvent> scenario;  // in order of time
    std::vector<TexTargetName> texs;
    ScenarioEvent ap_st, ap_pose, ap_end, fine_ev;  // the last ones read of their types

    void Mark(const ScenarioEvent& ev);  // as one of these, if it is of such a type
};

}  // namespace Ovra::Live
