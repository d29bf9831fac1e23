// The cloth of a skirt in pictures: a net around the hips that hangs over the legs. Running games have only the swaying bones.
#pragma once
#include <vector>

#include "tools/figures/form/Sway.h"

namespace tools::figures {

class Drape {
public:
    Drape(const Skeleton& skeleton, const std::vector<SwayChain>& skirt);
    // Lets the cloth fall, or lays it over the lap of who sits. worlds, binds: of the skeleton's bones
    void Fall(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds);
    bool IsHung() const { return !moves_.empty(); }
    Matrix MoveOf(Vector3 at) const;  // how the cloth at this place of the resting figure has moved

private:
    class Lap;
    std::vector<Vector3> LaidOver(const Lap& lap, const Matrix& hips) const;
    void Hang(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds);

    struct Pull {
        Vector3 aim, force;  // aim: where the swaying bones carry a point
    };
    std::vector<Pull> Pulls(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds) const;
    // A thigh or a lower leg. The cloth of one column stays on the side `out` of it.
    struct Leg {
        Vector3 from, along, out, across;
        float length, first = 0, last = 0, narrows = 1;  // first, last: its radius, which becomes the last one after 1 / narrows of its length
        bool isBentBack = false;                         // the cloth may be far above such a shin
    };
    static std::vector<Leg> LegsBelow(int column, const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds);
    void HoldTogether();
    void KeepOutside(int column, const Leg& leg);

    Vector3 RestAt(float turn, float down) const;
    static int Index(int column, int row) { return (column + Columns) % Columns * Rows + row; }
    std::vector<Matrix> Frames(const std::vector<Vector3>& net) const;

    static constexpr int Columns = 48, Rows = 12;
    std::vector<std::vector<int>> chains_;
    std::vector<std::vector<Vector3>> places_;  // of the chains' bones at rest
    std::vector<Vector3> rest_, net_;
    std::vector<Matrix> moves_;
};

}  // namespace tools::figures
