// The rooms of the home, for every screen that shows one: what is set for each, and their scenes.
//
//   co_await RoomManager::LoadRoomScene(Wanted::Optional, std::make_shared<RoomManager::CreateParam>(2, RoomManager::CreateMode::Greeting, TimeOfDay::Evening));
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
        Ovra::TimeOfDay time_of_day = Ovra::TimeOfDay::Daytime;  // rooms without times of day use Daytime
        std::vector<std::string> roomObjIdList;  // filled from the game data where there is one
    };
    using CreateParamPtr = std::shared_ptr<CreateParam>;

    // What was chosen at random for today; kept in the preferences.
    struct RoomSettingData {
        RECORD(RoomSettingData)
        std::optional<Lumeth::Home::LumethUtil::LumethDateTime> savedTime;
        int todaysWhiteBoardId = 0;
        std::string todaysDesktopObjectId;
        std::vector<std::string> usedDeskObjects;

        // Chooses anew when the day has changed. `objects` are those that can stand on the desk. False if nothing has changed.
        bool Renew(DateTime now, const std::vector<std::string>& objects);
    };

    static Routine Init();
    static void Exit();
    static void Reset() { Exit(); }
    static bool IsInitialized();

    static int GetRoomCount();
    static const RoomSettings::Common* GetRoomSettingCommonParam();  // none before Init
    static const RoomSettings::Param* GetRoomSettingParam(int room_id);
    static constexpr Ovra::TimeOfDay Hour2TimeOfDay(int hour) { return Ovra::Hour2TimeOfDay(hour); }

    static RoutineOf<bool> FetchRoom(Wanted wanted, CreateParamPtr param);  // downloads its files, without its scene
    // Runs until the room is there or has failed. If the waiting routine ends earlier, loading stops and nothing of the room is left.
    static Routine LoadRoomScene(Wanted wanted, CreateParamPtr param);
    static bool IsRoomInitialized(int room_id);
    static void UnloadRoomScene(int room_id);
    static Room* GetRoom(int room_id);  // none before it is there
    static void ReleaseBundleDataAll();

    int GetTodaysWhiteBoardId() const { return roomSettingData_.todaysWhiteBoardId; }
    const std::string& GetTodaysDesktopObjectId() const { return roomSettingData_.todaysDesktopObjectId; }

    // Which things stand in a room now.
    std::vector<std::string> RoomObjectsOf(int room_id) const;
    static std::string GetRoomSceneName(const CreateParam& param, bool enable_time_of_day);

    void OnWake() override;
    void OnDestroyed() override;

private:
    using HandlePtr = Lumeth::Home::LumethLoadUtil::HandlePtr;
    struct RoomInfo {
        int room_id = 0;
        std::map<std::string, HandlePtr> handles;  // by scene
        bool isInitialized = false;
        Ref<Room> room;
        CreateParamPtr createParam;
        const RoomSettings::Param* settingParam = nullptr;
    };

    Routine InitRoomSettings();
    static std::array<std::string, 2> ScenesOf(const CreateParam& param);
    static RoomInfo* FindInfo(int room_id);  // also null without a manager
    void UnloadRoomSceneImpl(RoomInfo& info);
    void ExitImpl();
    RoomInfo* Find(int room_id);

    bool isInitialized_ = false;
    Asset<RoomSettings> settings_;
    RoomSettingData roomSettingData_;
    std::vector<RoomInfo> roomList_;  // by room number; 0 is unused
};

}  // namespace Ovra
