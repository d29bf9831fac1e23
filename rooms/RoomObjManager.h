// Decorations in the rooms. They depend on the season, the day, and the number of flower stands that the player has received today.
// Each is a template from a bundle. Whenever a room is loaded, it gets copies of its decorations.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "rooms/LumethLoadUtil.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class Room;

// The table of decorations. Each sheet is for one room.
class RoomObjData : public Object {
    OBJECT(RoomObjData, void)
public:
    struct Param {
        RECORD(Param)
        std::string name;
        std::string strId;      // the id that callers use
        std::string assetName;  // begins with the name of its room
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // the room's name
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;

    std::vector<std::string> IdsOf(std::string_view room_name) const;
    const Param* Find(std::string_view room_obj_id) const;
};

class RoomObj {
public:
    RoomObj(RoomObjData::Param data, Asset<SceneObject> blueprint) : data_(std::move(data)), blueprint_(std::move(blueprint)) {}

    const std::string& RoomObjId() const { return data_.strId; }
    const std::string& AssetName() const { return data_.assetName; }
    SceneObject* AttachToRoom(Room& room) const;  // adds a copy of this decoration to the room

private:
    RoomObjData::Param data_;
    Asset<SceneObject> blueprint_;
};

class RoomObjManager : public Vyxo::SceneBehaviourSingleton<RoomObjManager> {
    COMPONENT(RoomObjManager, SceneBehaviour)
public:
    static Routine Init();  // loads the table
    static void Exit();
    static void Reset() { Exit(); }
    static bool IsInitialized();

    static Routine LoadRoomObjAsync(std::string room_obj_id);        // does nothing if the table doesn't contain this id
    static const RoomObj* GetRoomObj(std::string_view room_obj_id);  // null unless the decoration is loaded
    static void UnloadRoomObj(std::string_view room_obj_id);
    static void UnloadRoomObjAll();  // their bundles stay loaded
    static void ReleaseBundleDataAll();
    static std::vector<std::string> GetRoomObjList(int room_id);

    void OnWake() override;

private:
    Routine InitImpl();
    Routine LoadRoomObjAsyncImpl(std::string room_obj_id);
    void ReleaseUnusedBundles();

    Asset<RoomObjData> roomObjData_;
    std::map<std::string, RoomObj, std::less<>> roomObjs_;
    // The keys are asset names, which decorations can share.
    std::map<std::string, Lumeth::Home::LumethLoadUtil::HandlePtr, std::less<>> loadHandles_;
};

}  // namespace Ovra
