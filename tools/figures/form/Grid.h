// A mesh that is built row by row.
#pragma once
#include <utility>

#include "tools/figures/form/Solid.h"

namespace tools::figures {

struct Grid {
    bool areRings = false;
    Solid solid{};
    std::vector<int> row{}, last{};  // the vertices of the row that is being made, and of the one before

    void Add(const Vertex& vertex) { row.push_back(solid.Add(vertex)); }
    void End() { last = std::exchange(row, {}); }
    // Ends the row, and connects it with the one before, if there is one.
    void Connect(int material) {
        if (!last.empty()) solid.Bridge(last, row, areRings, material);
        End();
    }
};

}  // namespace tools::figures
