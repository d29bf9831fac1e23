// Keeps the dancers of earlier lives loaded, so that the next live with the same dancers begins sooner.
#pragma once
#include <memory>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra {

namespace Live {
struct DanceIdolInfo;
}

namespace InstanceCacheManager {

constexpr size_t MAX_CACHE_NUM = 10;  // exceeded when all are in use and another is added

// Adds a newly built dancer, who then outlives the scene. `eyeTarget` is the object that her eyes follow.
void RegisterDanceIdolInfo(std::string_view bodyName, std::string_view headName, std::shared_ptr<Live::DanceIdolInfo> info, SceneObject* body,
                           SceneObject* eyeTarget);
// Takes an idle dancer with that body and head into use; null if there is none.
std::shared_ptr<Live::DanceIdolInfo> FindDanceIdolInfo(std::string_view bodyName, std::string_view headName);
// Marks the dancer as idle and hides her.
void ReleaseDanceIdolInfo(std::string_view bodyName, std::string_view headName);
void ClearAll();

}  // namespace InstanceCacheManager
}  // namespace Ovra
