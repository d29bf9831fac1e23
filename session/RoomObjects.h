// What hangs and stands in the rooms of the home besides idols.
#pragma once
#include <string>

#include "engine/core/DateTime.h"

namespace Ovra::Lumeth::Home {

struct PosterData {
    DateTime startTime, endTime;
    std::string resourceId;
};

struct ProduceGaugeParam {
    int producePoint = 0;
};

}  // namespace Ovra::Lumeth::Home
