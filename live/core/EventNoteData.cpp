/*
 * Builds a note from its values and keeps the points of the course just for a VARIABLE_HOLD; for
 * other types they are dropped.
 */
#include "live/core/EventNoteData.h"

namespace Ovra::Live {

EventNoteData::EventNoteData(int itsTrack, int type, int duration, float startPosx, float endPosx, float speed, std::vector<PolyPoint> poly,
                             int endType)
    : type(type), startPosx(startPosx), endPosx(endPosx), speed(speed), duration(duration), endType(endType) {
    track = itsTrack;
    if (type == VARIABLE_HOLD) this->poly = std::move(poly);
}

}  // namespace Ovra::Live
