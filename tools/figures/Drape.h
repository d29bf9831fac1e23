// The cloth of a skirt in pictures: a net around the hips that hangs over the legs. Running games have only the swaying bones.
#pragma once
#include <vector>

#include "tools/figures/Skeleton.h"

namespace Figures {

class Drape {
public:
    explicit Drape(const Skeleton& skeleton);
    // Begins where the swaying bones are, and lets the cloth fall. worlds, binds: of the skeleton's bones
    void Fall(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds);
    bool IsHung() const { return !moves_.empty(); }
    Matrix MoveOf(Vector3 at) const;  // how the cloth at this place of the resting figure has moved

private:
    struct Leg {
        Vector3 from, to, out;
        float first, last;  // its radius at both ends
    };
    Vector3 RestAt(float turn, float down) const;
    Vector3& At(int column, int row) { return net_[(column + Columns) % Columns * Rows + row]; }
    std::vector<Matrix> Frames(const std::vector<Vector3>& net) const;

    static constexpr int Columns = 48, Rows = 12;
    std::vector<std::vector<int>> chains_;
    std::vector<std::vector<Vector3>> places_;  // of the chains' bones at rest
    std::vector<Vector3> rest_, net_;
    std::vector<Matrix> moves_;
};

}  // namespace Figures
