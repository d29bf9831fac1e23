// The sizes that everything drawn on the note field goes by. They change with the window; RhythmGameMgr passes each change on.
#pragma once

namespace Ovra::Live {

struct FieldMetrics {
    float scale = 1;           // the game panel's short side / 720
    float zrot = 0;            // degrees by which the field is turned: 0, 90, 180 or 270
    int maxLane = 4;
    float expandW = 1;         // the target row is so much wider than usual
    float laneWidth = 0;       // from one target to the next, on the note layer
    float laneTimeAspect = 0;  // way of a note in a whole course / lane width, by its pace at the target

    bool operator==(const FieldMetrics&) const = default;
};

}  // namespace Ovra::Live
