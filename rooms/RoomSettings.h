// Settings of the home's rooms: common ones, and those of each room.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "session/RoomTimes.h"

namespace Ovra {

class RoomSettings : public Object {
    OBJECT(RoomSettings, void)
public:
    struct AttractOffset {
        RECORD(AttractOffset)
        Vector3 cute, cool, passion, velisa;  // from the place where idols present themselves
    };
    struct Common {
        RECORD(Common)
        float roomEntryDisableTime = 0;  // seconds after which idols no longer come or go
        float roomEntryInterval = 0;     // seconds between two idols who come by themselves
        float initialLeaveRoomTime = 0;  // seconds an idol stays: at the beginning,
        float maxLeaveRoomTime = 0;      // and at the longest; 0: the same
        RoomSettings::AttractOffset attractOffset;
    };
    struct Costume {
        RECORD(Costume)
        std::string name;
        int number = 0;
    };
    struct Sound {
        RECORD(Sound)
        std::string sheetName, cueName;
        bool IsSet() const { return !sheetName.empty() && !cueName.empty(); }
    };
    struct EnvSound {
        RECORD(EnvSound)
        Sound normal, evening, night;
    };
    struct Param {
        RECORD(Param)
        std::string roomId;  // its name
        bool enableTimeOfDay = false;
        float cameraPanRange = 30, minFieldOfView = 15;
        RoomSettings::EnvSound envSound;
        Sound doorSound;
        std::vector<Costume> costumes;
        Vector3 naviCameraOffset;

        const Sound& GetEnvSound(TimeOfDay time_of_day) const;  // the daytime sound if that time has none
    };

    Common commonParam;
    std::vector<Param> list;
};

}  // namespace Ovra
