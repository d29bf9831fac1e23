// The chairs of one floor of the audience: blocks with aisles between them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class SeatPlan : public SceneBehaviour {
    COMPONENT(SeatPlan, SceneBehaviour)
public:
    float isleXScale = 1, isleZScale = 1;       // aisles and steps, by the distance of chairs and rows
    std::string nYokos = "3 5 3", nTates = "6 6";  // chairs of each block across, rows of each block

    std::vector<int> n_yokos, n_tates;
    int nYokoTotal = 0, nTateTotal = 0, nTotal = 0;

    static std::vector<int> split2int(std::string_view text, int& total);  // what is no number is left out

    void OnWake() override;
};

}  // namespace Ovra::Live
