/*
 * Turns a hold's course into a textured triangle mesh. Widths and bends are worked out on a flat
 * plane, where x counts lanes and y is time scaled to the same unit; the results are then
 * projected onto the curved note layer. Build sets the scale, FindPoints collects the corners of
 * the visible course, and FindBands makes a band of each straight piece between them. The Add
 * methods then write the vertices from one end to the other. The steps share hold_, points_ and
 * bands_, so their order matters.
 */
#include "live/hud/HoldRibbon.h"

#include "engine/core/Maths.h"
#include "live/core/LaneGeometry.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {

constexpr float SlicesPerUnit = 40;  // slices per lane width; straight pieces are cut into slices because they are curved on the note layer
constexpr float ShortestLength = 0.01f;
constexpr float CapV = 0.25f;  // the texture has a round end at the top and at the bottom; each takes a quarter of its length

// Rounds up: a length of 0.51 gives 20.4 and so 21 slices.
int SliceCount(float length) { return int(std::ceil(length * SlicesPerUnit)); }

// The point between begin0 and end0 that lies on the other line, or nearest to it.
Vector2 GetCrossPoint(Vector2 begin0, Vector2 end0, Vector2 begin1, Vector2 end1) {
    const auto cross = [](Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; };
    const Vector2 way0 = end0 - begin0, way1 = end1 - begin1;
    const float d = cross(way0, way1);
    // Parallel lines have no single crossing, so end0 is used. Otherwise the quotient is the
    // fraction of the way: from (0, 0) to (2, 0), crossed by (1, -1) to (1, 1), it is 2 / 4, which
    // gives (1, 0).
    return d == 0 ? end0 : begin0 + way0 * Maths::Clamp01(cross(begin1 - begin0, way1) / d);
}

}  // namespace

// Each point moves to its own lane. All points appear in lane `start`; with isWide, they appear as far apart as their lanes are.
Vector2 HoldRibbon::PlanePoint(double lane, double time) const {
    // The shift per unit of time. For lane 4 and start 2 it is 2, so the point is in lane 2 at
    // time -1 and in lane 4 at time 0. With isWide and target 3 it is 1, and the point begins in
    // lane 3.
    const double aside = (hold_->isWide ? hold_->target : lane) - hold_->start;
    return {float(lane + aside * time), float(coordinateModifyFactor_ * time)};
}

Vector2 HoldRibbon::LayerPoint(Vector2 planePoint) const {
    PointInfo point;
    // The division turns y back into the time that PlanePoint scaled.
    lanes_.GetPosFromLaneScaled(planePoint.x, planePoint.y / coordinateModifyFactor_, hold_->start, hold_->target, point);
    return Vector2(point.pos);
}

float HoldRibbon::WidthAt(Vector2 point, Vector2 across) const {
    if (hold_->headRadius <= 0) return halfWidth_;
    // Half the width that the full ribbon would have on the layer at this point.
    const float shown = Maths::Distance(LayerPoint(point + across * halfWidth_), LayerPoint(point - across * halfWidth_)) / 2;
    PointInfo middle;
    lanes_.GetPosFromLane(point.x, point.y / coordinateModifyFactor_, hold_->start, hold_->target, middle);
    // With a shown half width of 60, a head radius of 50 and a scale of 0.9, the ribbon shrinks to
    // 45 / 60 = 0.75 of its width. It never grows.
    return halfWidth_ * std::min(1.0f, hold_->headRadius * middle.scale / shown);
}

void HoldRibbon::Build(const Hold& hold, double t, double cut) {
    hold_ = &hold;
    vertices_.clear();
    triangles_.clear();

    PointInfo lane0, lane1, before;
    lanes_.GetPosFromLaneScaled(0, 0, 0, 0, lane0);
    lanes_.GetPosFromLaneScaled(1, 0, 0, 0, lane1);
    lanes_.GetPosFromLaneScaled(0, -0.1, 0, 0, before);
    const float laneWidth = Maths::Distance(Vector2(lane0.pos), Vector2(lane1.pos));
    // Measures how far a note moves in the last 0.1 before the target line. If that is 60 and
    // lanes are 150 apart, one unit of time is 60 * 10 / 150 = 4 lane widths.
    coordinateModifyFactor_ = Maths::Distance(Vector2(before.pos), Vector2(lane0.pos)) * 10 / laneWidth;
    halfWidth_ = hold.radius / laneWidth;

    FindPoints(t, cut);
    // Leaves the mesh empty, as both lists were cleared above.
    if (points_.size() < 2 || points_.back().y - points_.front().y < ShortestLength) return;
    FindBands();
    const auto toLayer = [this](const Sides& row) { return Sides{LayerPoint(row[0]), LayerPoint(row[1])}; };
    const Sides top = toLayer(bands_.front().begin);
    // The outer edge of the first round end. It has no row before it to join.
    AddRow(Beyond(top, 1), 0, false);
    AddRow(top, CapV, true);
    for (size_t i = 0; i < bands_.size(); ++i) {
        // points_[i] is the corner between bands i - 1 and i. The fan must come before the band
        // because it builds on the row that was added last.
        if (bands_[i].outer >= 0) AddFan(bands_[i - 1], bands_[i], points_[i]);
        AddBand(bands_[i]);
    }
    AddRow(Beyond(toLayer(bands_.back().end), -1), 1, true);
}

void HoldRibbon::FindPoints(double t, double cut) {
    points_.clear();
    const auto add = [this](double lane, double time) {
        const Vector2 point = PlanePoint(lane, time);
        // Neighbouring pieces share a node, which is added only once. This also keeps out pieces
        // without length, which have no direction.
        if (points_.empty() || Maths::Distance(points_.back(), point) > 1e-4f) points_.push_back(point);
    };
    // Goes from the hold's end to its head. Leaves out what lies beyond the far edge of the view (-1) or beyond `cut`.
    for (size_t i = hold_->nodes.size(); i-- > 1;) {
        const HoldCourse::Node &later = hold_->nodes[i], &earlier = hold_->nodes[i - 1];
        const double from = later.time + t, to = earlier.time + t;
        if (to < -1 || from > cut) continue;
        const auto laneAt = [&](double time) {
            // A piece that runs straight sideways has equal times, and the division would fail.
            return from == to ? later.lane : later.lane + (time - from) / (to - from) * (earlier.lane - later.lane);
        };
        // Shortens a piece at the edge: from -1.5 in lane 2 to -0.5 in lane 4, it begins at -1 in
        // lane 3.
        if (from < -1) add(laneAt(-1), -1);
        else add(later.lane, from);
        if (to > cut) add(laneAt(cut), cut);
        else add(earlier.lane, to);
    }
}

void HoldRibbon::FindBands() {
    float length = 0, passed = 0;
    // The whole length must be known before the loop below can spread the texture over it.
    for (size_t i = 1; i < points_.size(); ++i) length += Maths::Distance(points_[i - 1], points_[i]);
    bands_.clear();
    Vector2 wayBefore;
    for (size_t i = 1; i < points_.size(); ++i) {
        // `across` is the direction turned by 90 degrees; side 0 of each row lies that way, side 1
        // opposite.
        const Vector2 from = points_[i - 1], to = points_[i], way = Maths::Normalize(to - from), across(-way.y, way.x);
        Band band;
        band.beginWidth = WidthAt(from, across);
        band.endWidth = WidthAt(to, across);
        band.begin = {from + across * band.beginWidth, from - across * band.beginWidth};
        band.end = {to + across * band.endWidth, to - across * band.endWidth};
        // Leaves a quarter at each end for the caps: 2 of 8 along the course gives 0.25 + 0.5 * 2
        // / 8 = 0.375.
        const auto vAt = [&](float at) { return CapV + (1 - 2 * CapV) * at / length; };
        band.beginV = vAt(passed);
        band.endV = vAt(passed += Maths::Distance(from, to));
        // The sign of the cross product tells to which side the course turns; positive means side
        // 0.
        if (const float bend = wayBefore.x * way.y - wayBefore.y * way.x; bend != 0) {
            const int inner = bend > 0 ? 0 : 1;
            Band& before = bands_.back();
            // Both bands now meet in one point on the inner side and do not overlap. The gap on
            // the outer side is left for AddFan.
            before.end[inner] = band.begin[inner] = GetCrossPoint(before.begin[inner], before.end[inner], band.begin[inner], band.end[inner]);
            band.outer = 1 - inner;
        }
        wayBefore = way;
        bands_.push_back(band);
    }
}

void HoldRibbon::AddRow(const Sides& row, float v, bool isJoined) {
    constexpr Color32 White{255, 255, 255, 255};
    const uint32_t left = uint32_t(vertices_.size());
    vertices_.push_back({row[0], White, {0, v}});
    vertices_.push_back({row[1], White, {1, v}});
    if (!isJoined) return;
    // Two triangles connect this row with the two vertices before it, so those must be the
    // previous row.
    for (const uint32_t corner : {left - 2, left - 1, left, left - 1, left + 1, left}) triangles_.push_back(corner);
}

HoldRibbon::Sides HoldRibbon::Beyond(const Sides& row, float way) const {
    // Half the row turned by 90 degrees, so the cap is as long as half the ribbon's width; the
    // sign of `way` chooses the end.
    const Vector2 half = (row[1] - row[0]) / 2, out = Vector2(-half.y, half.x) * way;
    return {row[0] + out, row[1] + out};
}

void HoldRibbon::AddBand(const Band& band) {
    // The longer side decides, since a bend shortens the inner one.
    const int slices = SliceCount(std::max(Maths::Distance(band.begin[0], band.end[0]), Maths::Distance(band.begin[1], band.end[1])));
    // Without a bend, the row that was added last is also this band's first one.
    for (int i = band.outer >= 0 ? 0 : 1; i <= slices; ++i) {
        const float at = float(i) / float(slices);
        AddRow({LayerPoint(Maths::Lerp(band.begin[0], band.end[0], at)), LayerPoint(Maths::Lerp(band.begin[1], band.end[1], at))},
               band.beginV + (band.endV - band.beginV) * at, i > 0);
    }
}

// Fills the outer side of a bend with triangles around the corner on its inner side.
void HoldRibbon::AddFan(const Band& before, const Band& band, Vector2 centre) {
    // The last two vertices are the end of the band before. The inner one is the corner that all
    // triangles share, the outer one is where the arc begins.
    const uint32_t row = uint32_t(vertices_.size()) - 2, corner = row + uint32_t(1 - band.outer);
    uint32_t last = row + uint32_t(band.outer);
    const Vector2 from = before.end[band.outer] - centre, to = band.begin[band.outer] - centre;
    const float angle = std::atan2(from.y, from.x), turn = UtilTervel::RegulateAngle(std::atan2(to.y, to.x) - angle);
    const int slices = SliceCount(Maths::Distance(from, to));
    for (int i = 1; i <= slices; ++i) {
        // The radius changes gradually from the old width to the new one, so the arc meets both
        // outer edges.
        const float at = float(i) / float(slices), width = before.endWidth + (band.beginWidth - before.endWidth) * at;
        const Vector2 point = centre + UtilTervel::CreateVector2(angle + turn * at, width);
        triangles_.insert(triangles_.end(), {last, corner, uint32_t(vertices_.size())});
        last = uint32_t(vertices_.size());
        // v stays the same all through the bend, because a corner takes up no length of the
        // course.
        vertices_.push_back({LayerPoint(point), {255, 255, 255, 255}, {float(band.outer), band.beginV}});
    }
}

}  // namespace Ovra::Live
