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
        Vector3 cute, cool, passion, velisa;  // an idol's offset from the place where idols call the player; her act decides which one is used
    };
    struct Common {
        RECORD(Common)
        float roomEntryDisableTime = 0;  // seconds from the player's arrival until idols stop coming and leaving by themselves
        float roomEntryInterval = 0;     // seconds between two idols who come by themselves
        float initialLeaveRoomTime = 0;  // seconds that an idol stays if she comes when the player enters
        float maxLeaveRoomTime = 0;      // seconds of stay if she comes at roomEntryDisableTime; interpolated in between. 0: initialLeaveRoomTime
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
        std::string roomId;  // "room002"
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
