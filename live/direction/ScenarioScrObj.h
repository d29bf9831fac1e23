// The direction of one song as it is stored.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"
#include "live/direction/EventScenarioData.h"

namespace Ovra::Live {

constexpr int LED_SCREEN = 20;  // of the stage's targets

// A texture that the stage shows, and where.
struct TexTargetName {
    int target = 0;
    std::string name;
};

class ScenarioScrObj : public Object {
    OBJECT(ScenarioScrObj, void)
public:
    std::vector<EventScenarioData> scenario;  // in order of time
    std::vector<TexTargetName> texs;
};

}  // namespace Ovra::Live
