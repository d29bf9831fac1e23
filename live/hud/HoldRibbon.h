// Builds the band that a hold is shown as, from its end or the far edge of the view down to where it is cut off.
//
// It is computed on a plane with equal units across and along the lanes, so that bends and widths are right; then its points are
// converted to the note layer.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/draw/Batch.h"
#include "live/core/HoldCourse.h"

namespace Ovra::Live {

class LaneGeometry;

class HoldRibbon {
public:
    struct Hold {
        std::span<const HoldCourse::Node> nodes;  // from the head on
        float start, target;                      // lanes
        float radius;                             // half its width on the target line
        float headRadius = 0;                     // if set, the ribbon is nowhere wider than a head of this radius would be there
        bool isWide = false;                      // it has its full width from the start
    };

    explicit HoldRibbon(const LaneGeometry& lanes) : lanes_(lanes) {}

    // At the hold's clock `t`; `cut` tells how far beyond the target line it reaches, in the same measure. Empty when no part
    // of it is in view.
    void Build(const Hold& hold, double t, double cut);

    // As NoteDrawMgr::PutMesh takes them.
    const std::vector<BatchVertex>& Vertices() const { return vertices_; }
    const std::vector<uint32_t>& Triangles() const { return triangles_; }

private:
    using Sides = std::array<Vector2, 2>;  // left and right
    struct Band {                          // a straight piece
        Sides begin, end;
        float beginV, endV;  // of the texture
        float beginWidth, endWidth;
        int outer = -1;  // the side on the outside of the bend from the band before; -1: straight on
    };

    Vector2 PlanePoint(double lane, double time) const;
    Vector2 LayerPoint(Vector2 planePoint) const;
    float WidthAt(Vector2 point, Vector2 across) const;

    void FindPoints(double t, double cut);
    void FindBands();
    void AddRow(const Sides& row, float v, bool isJoined);
    void AddBand(const Band& band);
    void AddFan(const Band& before, const Band& band, Vector2 centre);
    Sides Beyond(const Sides& row, float way) const;  // as far as the row is wide to each side

    const LaneGeometry& lanes_;
    const Hold* hold_ = nullptr;
    double coordinateModifyFactor_ = 1;  // lane widths that a note travels in its whole course at the speed it has at the target
    float halfWidth_ = 0;                // on the plane
    std::vector<Vector2> points_;        // on the plane, the latest part of the hold first
    std::vector<Band> bands_;
    std::vector<BatchVertex> vertices_;
    std::vector<uint32_t> triangles_;
};

}  // namespace Ovra::Live
