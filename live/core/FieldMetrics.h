// The sizes that everything drawn on the note field goes by, in units of its layer. A live in portrait has its whole field
// turned by the panel around it: nothing on the field needs to know.
#pragma once

namespace Ovra::Live {

struct FieldMetrics {
    int maxLane = 4;
    float expandW = 1;         // the target row is so much wider than usual
    float laneWidth = 0;       // from one target to the next
    float laneTimeAspect = 0;  // way of a note in a whole course / lane width, by its pace at the target
};

}  // namespace Ovra::Live
