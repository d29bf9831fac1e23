// Finds what is wrong with the hands of a posed figure: on its real surfaces, and as a picture shows it.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/painting/PosedFigure.h"

namespace tools::figures {

struct HandFault {
    float weight;      // 1: a viewer probably sees it
    std::string what;  // "left hand 12 mm inside the thing (20% of it)"
};

// What a picture shows of a figure. Only what lies between `left` and `right` is sure to be seen; lengths are in pixels.
struct ShownFigure {
    const PosedFigure& figure;
    const Raster& raster;
    Vector3 eye;
    float left, right, bottom;
};

std::vector<HandFault> FindHandFaults(const ShownFigure& shown);  // the worst first

}  // namespace tools::figures
