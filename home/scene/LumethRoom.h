// A room of the home, as its idols use it: where they can stand and sit, how they walk, and which acts are played there.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "assets/Wanted.h"
#include "chara/acts/LumethActPointData.h"
#include "engine/core/OrderedMap.h"

class Camera;

namespace Ovra {

class Room;
namespace CharaLumethActScript {
struct Script;
}
namespace Lumeth {
class LumethPath;
}

namespace Lumeth::Home {

class LumethCamera;

class LumethRoom : public SceneBehaviour {
    COMPONENT(LumethRoom, SceneBehaviour)
public:
    int roomId = 0;  // 0: the place of idols who are in no room

    void Init(int room_id) { roomId = room_id, isInitialized_ = true; }
    bool IsInitialized() const { return isInitialized_; }
    bool IsRoomObjectInitialized() const { return isRoomObjectInitialized_; }
    SceneObject* GetRootTrans() const { return rootTransform_; }

    RoutineOf<bool> Fetch(Wanted wanted);  // downloads its files; call it before CreateRoomSceneImpl
    Routine CreateRoomSceneImpl();
    Routine DestroyRoomSceneImpl();
    void DestroyRoomSceneImplSync();

    // ---- places and ways, in the order of the scene ----

    LumethActPointData* GetActPoint(std::string_view point_name) const;
    std::vector<LumethActPointData*> GetActPointsWithType(LumethActPointData::PointType type) const;
    std::vector<LumethActPointData*> GetFreeActPoints() const;
    int NumberOfReservedActPoint(int group_id) const;
    bool EnableSpawnIdol() const;
    bool IsInPicture(std::string_view point_name) const;  // whether the camera would see an idol there now
    static constexpr int MaxAttachableNumber() { return 4; }

    LumethPath* GetLumethPath(std::string_view path_name) const;
    LumethPath* GetLumethPath(LumethActPointData* actpoint, bool is_end_actpoint) const;  // a path that ends there (true) or starts there
    LumethPath* GetAttractPath(bool reverse) const;  // the path to the place where idols call the player; reverse: the path away from there

    // ---- what belongs to it ----

    Camera* GetCamera() const;
    LumethCamera* GetLumethCamera() const;
    const std::shared_ptr<const CharaLumethActScript::Script>& GetActScript() const { return actScript_; }
    SceneObject* FindSceneObjectInRoomWithTag(std::string_view tag) const;
    std::vector<SceneObject*> FindSceneObjectsInRoomWithTag(std::string_view tag) const;

    void PlayAmbience() const;
    void CurtainClose();
    void CurtainOpen();

private:
    void CollectActPoints();
    void CollectPaths();
    Routine LoadActScript(Wanted wanted);
    void TurnCurtain(const char* from);

    Ref<Room> roomScene_;
    Ref<SceneObject> rootTransform_;
    mutable Ref<SceneObject> cameraObject_;
    std::shared_ptr<const CharaLumethActScript::Script> actScript_;
    OrderedMap<std::string, Ref<LumethPath>> paths_;
    OrderedMap<std::string, Ref<LumethActPointData>> actpoints_;
    bool isInitialized_ = false, isRoomObjectInitialized_ = false;
};

}  // namespace Lumeth::Home
}  // namespace Ovra
