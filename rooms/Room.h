// The component at the root of a loaded room's scene.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "rooms/RoomManager.h"

class Camera;

namespace Ovra {

class Room : public SceneBehaviour {
    COMPONENT(Room, SceneBehaviour)
public:
    static std::string GetRoomName(int room_id);  // "room002"

    SceneObject* GetSceneObject() const { return Host(); }
    Camera* GetRoomCamera() const { return roomCamera_; }
    Routine Init(RoomManager::CreateParamPtr param);
    std::vector<SceneObject*> FindSceneObjectsInRoomWithTag(std::string_view tag) const;  // returns only active objects

private:
    Routine Furnish(std::vector<std::string> objects);

    Ref<Camera> roomCamera_;
};

}  // namespace Ovra
