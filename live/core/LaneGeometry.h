// Where the courses of notes lie on the screen, and what a touch reaches. Positions are in the game's own units; the Scaled
// ones are the note layer's, where the lanes may lie further apart.
#pragma once
#include <array>
#include <span>

#include "live/core/NotePiece.h"

namespace Ovra::Live {

class LaneGeometry {
public:
    struct LanePoints {
        Vector3 appear, target;
    };

    int maxLane = 4;

    void SetPosInfo(std::span<const LanePoints> lanes, float expandW, bool isCalibration);

    // A point at a lane, or between lanes, on the course from lane `start` to lane `target`; t as in NotePiece.
    void GetPosFromLane(double lane, double t, double start, double target, PointInfo& pi) const;
    void GetPosFromLaneScaled(double lane, double t, double start, double target, PointInfo& pi) const;
    // Where a finger belongs.
    Vector2 GetTouchPosFromLane(double lane) const;
    Vector2 GetTouchPosFromLaneScaled(double lane) const { return ToDisplay(GetTouchPosFromLane(lane)); }

    Vector2 ToDisplay(Vector2 pos) const { return {pos.x * expandW_, pos.y}; }
    Vector2 FromDisplay(Vector2 pos) const { return {pos.x / expandW_, pos.y}; }

    // Whether a touch at `pos` is near enough to a target of that lane at `target`.
    bool CheckTouchPoint(Vector2 pos, Vector2 target, double lane, bool isSpecial) const;

private:
    std::array<LanePoints, 6> lanes_{};
    float expandW_ = 1;
    float marginX_ = 200, marginY_ = 200;
};

}  // namespace Ovra::Live
