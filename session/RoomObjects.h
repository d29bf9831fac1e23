// Data of the home: the posters in its rooms, and the points of the produce gauge.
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
