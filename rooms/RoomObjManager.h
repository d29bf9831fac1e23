// Decorations in the rooms. They change with the season, the flowers that the player gets, and daily. Each is a template in a
// bundle of its own, loaded once and put into the room as often as it is shown.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "rooms/LumethLoadUtil.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class Room;

// The table of them, a sheet for each room.
class RoomObjData : public Object {
    OBJECT(RoomObjData, void)
public:
    struct Param {
        RECORD(Param)
        std::string name;
        std::string strId;      // by which it is asked for
        std::string assetName;  // begins with the name of the room, which is also its folder
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // of the room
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
    SceneObject* AttachToRoom(Room& room) const;  // a copy of it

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

    static Routine LoadRoomObjAsync(std::string room_obj_id);  // does nothing if the table lacks it
    static const RoomObj* GetRoomObj(std::string_view room_obj_id);  // none before it is loaded
    static void UnloadRoomObj(std::string_view room_obj_id);
    static void UnloadRoomObjAll();  // their bundles stay open
    static void ReleaseBundleDataAll();
    static std::vector<std::string> GetRoomObjList(int room_id);

    void OnWake() override;

private:
    Routine InitImpl();
    Routine LoadRoomObjAsyncImpl(std::string room_obj_id);
    void ReleaseUnusedBundles();

    Asset<RoomObjData> roomObjData_;
    std::map<std::string, RoomObj, std::less<>> roomObjs_;
    std::map<std::string, Lumeth::Home::LumethLoadUtil::HandlePtr, std::less<>> loadHandles_;  // by asset, which several may share
};

}  // namespace Ovra
