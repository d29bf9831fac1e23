// Computes where notes are on their way, and whether a touch hits a target. Positions are in the game's own units. ToDisplay and the
// functions that end in Scaled return positions on the note layer, where the distance between lanes is adapted to the screen.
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

    // The place of a note, or a point of a hold, on its way from lane `start` to lane `target`. `lane`: where it is now; t as in NotePiece.
    void GetPosFromLane(double lane, double t, double start, double target, PointInfo& pi) const;
    void GetPosFromLaneScaled(double lane, double t, double start, double target, PointInfo& pi) const;
    // The middle of a lane's target.
    Vector2 GetTouchPosFromLane(double lane) const;
    Vector2 GetTouchPosFromLaneScaled(double lane) const { return ToDisplay(GetTouchPosFromLane(lane)); }

    Vector2 ToDisplay(Vector2 pos) const { return {pos.x * expandW_, pos.y}; }
    Vector2 FromDisplay(Vector2 pos) const { return {pos.x / expandW_, pos.y}; }

    // Whether a touch at `pos` hits the target of `lane`. `target`: the middle of that target.
    bool CheckTouchPoint(Vector2 pos, Vector2 target, double lane, bool isSpecial) const;

private:
    std::array<LanePoints, 6> lanes_{};
    float expandW_ = 1;
    float marginX_ = 200, marginY_ = 200;
};

}  // namespace Ovra::Live
