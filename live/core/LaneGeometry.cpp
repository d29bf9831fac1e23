/*
 * Turns a note's lane and time into a point between its appear and target positions, and tests
 * touches around the targets. SetPosInfo supplies the positions and margins, while maxLane is set
 * apart from it and must match the lanes given. Positions are computed in unscaled units; only
 * ToDisplay and the Scaled variants stretch x by expandW_.
 */
#include "live/core/LaneGeometry.h"

#include <algorithm>

#include "engine/core/Maths.h"

namespace Ovra::Live {

namespace {
constexpr float Margin = 200, CalibrationMargin = 1024;
constexpr float SpecialMarginX = 300, SpecialMarginY = 200;

// How much of its way a note has gone after the share `u` of its visible time. It gets faster until u is 0.5, then keeps its speed.
double Approach(double u) { return u < 0.5 ? u * (u * (u * (0.12 * u - 0.99) + 2.01) - 0.14) : u - 0.3675 * (1 - u); }
}  // namespace

void LaneGeometry::SetPosInfo(std::span<const LanePoints> lanes, float expandW, bool isCalibration) {
    lanes_ = {};
    std::copy_n(lanes.begin(), std::min(lanes.size(), lanes_.size()), lanes_.begin());
    expandW_ = expandW;
    // Half the distance between the first two targets lets neighbouring touch areas meet without
    // overlapping: 300 apart gives 150, while 500 apart is capped at 200.
    marginX_ = isCalibration ? CalibrationMargin : std::min(0.5f * Maths::Distance(lanes_[0].target, lanes_[1].target), Margin);
    marginY_ = isCalibration ? CalibrationMargin : Margin;
}

void LaneGeometry::GetPosFromLane(double lane, double t, double start, double target, PointInfo& pi) const {
    // At least 1, so that a single lane doesn't make `half` zero, by which the lines below divide.
    const int last = std::max(maxLane - 1, 1);
    const LanePoints &left = lanes_[0], &right = lanes_[last];
    const double half = last / 2.0, u = t + 1, b = 1 - u, c = Approach(u);
    const double d = (start - target) / half, e = lane / half - 1;
    // Halfway from lane 0 to lane 3 of four, at lane 1.5, e is 0 and d is -2: the ends become -1
    // and 1, the outermost lanes, and x lies midway between them.
    pi.pos.x = float(0.5 * (b * ((1 - e - u * d) * left.appear.x + (1 + e + u * d) * right.appear.x) +
                            u * ((1 - e + b * d) * left.target.x + (1 + e - b * d) * right.target.x)));
    pi.pos.y = float((1 - c) * left.appear.y + c * left.target.y);
    pi.pos.z = float(800 - 700 * std::clamp(u / 1.5, 0.0, 1.0));
    pi.scale = float(0.5 * u + 0.5);
}

void LaneGeometry::GetPosFromLaneScaled(double lane, double t, double start, double target, PointInfo& pi) const {
    GetPosFromLane(lane, t, start, target, pi);
    pi.pos.x *= expandW_;
}

Vector2 LaneGeometry::GetTouchPosFromLane(double lane) const {
    PointInfo pi;
    GetPosFromLane(lane, 0, 0, 0, pi);
    return Vector2(pi.pos);
}

bool LaneGeometry::CheckTouchPoint(Vector2 pos, Vector2 target, double lane, bool isSpecial) const {
    const auto within = [](float value, float middle, float margin) { return middle - margin <= value && value <= middle + margin; };
    if (isSpecial) return within(pos.x, target.x, SpecialMarginX) && within(pos.y, target.y, SpecialMarginY);
    if (!within(pos.y, target.y, marginY_)) return false;
    // The outermost lanes reach to the edge of the screen.
    if (lane <= 0 && pos.x <= target.x + marginX_) return true;
    // With one lane, lane 0 gets both edge tests, so a touch at any x counts.
    if (lane >= maxLane - 1) return pos.x >= target.x - marginX_;
    return within(pos.x, target.x, marginX_);
}

}  // namespace Ovra::Live
