/*
 * Chooses the background sound of a room for a time of day, and lists the fields of the settings
 * types.
 */
#include "rooms/RoomSettings.h"

namespace Ovra {

const RoomSettings::Sound& RoomSettings::Param::GetEnvSound(TimeOfDay time_of_day) const {
    // A sound with only one of its two names isn't set, so it gives way to normal. normal itself
    // is returned unchecked and may be unset.
    if (time_of_day == TimeOfDay::Evening && envSound.evening.IsSet()) return envSound.evening;
    if (time_of_day == TimeOfDay::Night && envSound.night.IsSet()) return envSound.night;
    return envSound.normal;
}

}  // namespace Ovra

DESCRIBE(Ovra::RoomSettings::AttractOffset, FIELDS(cute, cool, passion, velisa))
DESCRIBE(Ovra::RoomSettings::Common, FIELDS(roomEntryDisableTime, roomEntryInterval, initialLeaveRoomTime, maxLeaveRoomTime, attractOffset))
DESCRIBE(Ovra::RoomSettings::Costume, FIELDS(name, number))
DESCRIBE(Ovra::RoomSettings::Sound, FIELDS(sheetName, cueName))
DESCRIBE(Ovra::RoomSettings::EnvSound, FIELDS(normal, evening, night))
DESCRIBE(Ovra::RoomSettings::Param, FIELDS(roomId, enableTimeOfDay, cameraPanRange, minFieldOfView, envSound, doorSound, costumes, naviCameraOffset))
DESCRIBE(Ovra::RoomSettings, FIELDS(commonParam, list))
