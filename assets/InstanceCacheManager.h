// Keeps the figures of the last lives, so that the next live with the same dancers begins sooner.
#pragma once
#include <memory>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra {

namespace Live {
struct DanceIdolInfo;
}

namespace InstanceCacheManager {

constexpr size_t MAX_CACHE_NUM = 10;  // more only while all are on stage

// Offers a newly built dancer, who then outlives the scene: the joined body, and what its eyes follow.
void RegisterDanceIdolInfo(std::string_view bodyName, std::string_view headName, std::shared_ptr<Live::DanceIdolInfo> info, SceneObject* body,
                           SceneObject* eyeTarget);
// An idle dancer of that body and head, now in use; none when there is none.
std::shared_ptr<Live::DanceIdolInfo> FindDanceIdolInfo(std::string_view bodyName, std::string_view headName);
// Hides the dancer until the next live.
void ReleaseDanceIdolInfo(std::string_view bodyName, std::string_view headName);
void ClearAll();

}  // namespace InstanceCacheManager
}  // namespace Ovra
