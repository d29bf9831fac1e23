// Builds the ribbon of a hold, from its end or the far edge of the view to its head or the point where it is cut off.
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
        std::span<const HoldCourse::Node> nodes;  // the head's node is the first
        float start, target;                      // lanes
        float radius;                             // half its width on the target line
        float headRadius = 0;                     // if set, the ribbon is nowhere wider than a head of this radius would be there
        bool isWide = false;                      // for AppearMode::Wide
    };

    explicit HoldRibbon(const LaneGeometry& lanes) : lanes_(lanes) {}

    // `t` as in NotePiece. `cut`: how far beyond the target line the ribbon may reach, in the same unit. The result is empty if no
    // part of it is in view.
    void Build(const Hold& hold, double t, double cut);

    // For NoteDrawMgr::PutMesh.
    const std::vector<BatchVertex>& Vertices() const { return vertices_; }
    const std::vector<uint32_t>& Triangles() const { return triangles_; }

private:
    using Sides = std::array<Vector2, 2>;  // left and right
    // A straight piece of the ribbon.
    struct Band {
        Sides begin, end;
        float beginV, endV;  // texture coordinates along the ribbon
        float beginWidth, endWidth;
        int outer = -1;  // the outer side of the bend between the previous band and this one; -1: no bend
    };

    Vector2 PlanePoint(double lane, double time) const;
    Vector2 LayerPoint(Vector2 planePoint) const;
    float WidthAt(Vector2 point, Vector2 across) const;

    void FindPoints(double t, double cut);
    void FindBands();
    void AddRow(const Sides& row, float v, bool isJoined);
    void AddBand(const Band& band);
    void AddFan(const Band& before, const Band& band, Vector2 centre);
    Sides Beyond(const Sides& row, float way) const;  // the row, moved along the ribbon by half its width

    const LaneGeometry& lanes_;
    const Hold* hold_ = nullptr;
    double coordinateModifyFactor_ = 1;  // length of a note's whole course, in lane widths, if it always moved as fast as at the target
    float halfWidth_ = 0;                // on the plane
    std::vector<Vector2> points_;        // on the plane, from the hold's end to its head
    std::vector<Band> bands_;
    std::vector<BatchVertex> vertices_;
    std::vector<uint32_t> triangles_;
};

}  // namespace Ovra::Live
