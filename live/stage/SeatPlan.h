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
    float isleXScale = 1, isleZScale = 1;          // X: width of aisles, relative to a chair's; Z: factor for the distance between rows
    std::string nYokos = "3 5 3", nTates = "6 6";  // nYokos: chairs in a row, block by block; nTates: rows, block by block from the back

    std::vector<int> n_yokos, n_tates;
    int nYokoTotal = 0, nTateTotal = 0, nTotal = 0;

    static std::vector<int> split2int(std::string_view text, int& total);  // parts that aren't numbers are left out

    void OnWake() override;
};

}  // namespace Ovra::Live
