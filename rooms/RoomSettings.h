// What holds for the home's rooms, and for each of them.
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
        float roomEntryDisableTime = 0;  // seconds after which nobody comes or goes any more
        float roomEntryInterval = 0;     // between two who come by themselves
        float initialLeaveRoomTime = 0;  // how long they stay at first,
        float maxLeaveRoomTime = 0;      // and at last; 0: as at first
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

        const Sound& GetEnvSound(TimeOfDay time_of_day) const;  // the day's where there is no other
    };

    Common commonParam;
    std::vector<Param> list;
};

}  // namespace Ovra
