// Loads the scenes of the home's rooms and holds their settings, for every screen that shows a room.
//
//   const auto evening = std::make_shared<RoomManager::CreateParam>(2, RoomManager::CreateMode::Greeting, TimeOfDay::Evening);
//   co_await RoomManager::LoadRoomScene(Wanted::Optional, evening);
//   Room* room = RoomManager::GetRoom(2);
#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "rooms/LumethLoadUtil.h"
#include "rooms/LumethUtil.h"
#include "rooms/RoomSettings.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class Room;

class RoomManager : public Vyxo::SceneBehaviourSingleton<RoomManager> {
    COMPONENT(RoomManager, SceneBehaviour)
public:
    enum class CreateMode { Lumeth, ADV, Greeting };  // the home, a story, the greeting
    using TimeOfDay = Ovra::TimeOfDay;
    using Season = Ovra::Season;

    struct CreateParam {
        int room_id = 0;
        CreateMode mode = CreateMode::Lumeth;
        Ovra::TimeOfDay time_of_day = Ovra::TimeOfDay::Daytime;  // rooms without enableTimeOfDay always use Daytime
        std::vector<std::string> roomObjIdList;                  // the ids of the decorations; set by LoadRoomScene
    };
    using CreateParamPtr = std::shared_ptr<CreateParam>;

    // Today's random choices, and the desk objects used so far. Kept in the preferences.
    struct RoomSettingData {
        RECORD(RoomSettingData)
        std::optional<Lumeth::Home::LumethUtil::LumethDateTime> savedTime;
        int todaysWhiteBoardId = 0;
        std::string todaysDesktopObjectId;
        std::vector<std::string> usedDeskObjects;

        // Chooses again if a new day has begun. `objects` are the ids of all desk objects. Returns false if nothing has changed.
        bool Renew(DateTime now, const std::vector<std::string>& objects);
    };

    static Routine Init();
    static void Exit();
    static void Reset() { Exit(); }
    static bool IsInitialized();

    static int GetRoomCount();
    static const RoomSettings::Common* GetRoomSettingCommonParam();  // null before Init
    static const RoomSettings::Param* GetRoomSettingParam(int room_id);
    static constexpr Ovra::TimeOfDay Hour2TimeOfDay(int hour) { return Ovra::Hour2TimeOfDay(hour); }

    static RoutineOf<bool> FetchRoom(Wanted wanted, CreateParamPtr param);  // downloads the room's bundles, but doesn't load its scenes
    // Ends when the room is loaded, or when an error has occurred. If the caller's routine ends earlier, the room's scenes are unloaded.
    static Routine LoadRoomScene(Wanted wanted, CreateParamPtr param);
    static bool IsRoomInitialized(int room_id);
    static void UnloadRoomScene(int room_id);
    static Room* GetRoom(int room_id);  // null unless the room is loaded
    static void ReleaseBundleDataAll();

    int GetTodaysWhiteBoardId() const { return roomSettingData_.todaysWhiteBoardId; }
    const std::string& GetTodaysDesktopObjectId() const { return roomSettingData_.todaysDesktopObjectId; }

    // The ids of the decorations that a room gets if it is loaded now.
    std::vector<std::string> RoomObjectsOf(int room_id) const;
    static std::string GetRoomSceneName(const CreateParam& param, bool enable_time_of_day);

    void OnWake() override;
    void OnDestroyed() override;

private:
    using HandlePtr = Lumeth::Home::LumethLoadUtil::HandlePtr;
    struct RoomInfo {
        int room_id = 0;
        std::map<std::string, HandlePtr> handles;  // the keys are names of scenes
        bool isInitialized = false;
        Ref<Room> room;
        CreateParamPtr createParam;
        const RoomSettings::Param* settingParam = nullptr;
    };

    Routine InitRoomSettings();
    static std::array<std::string, 2> ScenesOf(const CreateParam& param);
    static RoomInfo* FindInfo(int room_id);  // null if the room is unknown or no RoomManager exists
    void UnloadRoomSceneImpl(RoomInfo& info);
    void ExitImpl();
    RoomInfo* Find(int room_id);

    bool isInitialized_ = false;
    Asset<RoomSettings> settings_;
    RoomSettingData roomSettingData_;
    std::vector<RoomInfo> roomList_;  // the index is the room's id; 0 is unused
};

}  // namespace Ovra
