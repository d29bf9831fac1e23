#include "assets/InstanceCacheManager.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/device/DeviceInfo.h"

namespace Ovra::InstanceCacheManager {
namespace {

struct DanceIdolInfoData {
    std::string key;
    std::shared_ptr<Live::DanceIdolInfo> info;
    Ref<SceneObject> body, eyeTarget;
    int useCounter = 1;
    bool inUse = true;

    void ForObjects(const auto& what) const {
        for (const Ref<SceneObject>& object : {body, eyeTarget})
            if (object) what(*object);
    }
};

std::vector<DanceIdolInfoData> danceIdolInfoMap;  // in the order of registration

// Devices with too little memory for the cache.
constexpr std::string_view nouseTarget[] = {
    "iPhone6,1", "iPhone6,2", "iPhone7,1", "iPhone7,2", "iPad4,1", "iPad4,2", "iPad4,3",
    "iPad4,4",   "iPad4,5",   "iPad4,6",   "iPad4,7",   "iPad4,8", "iPad4,9", "iPod7,1",
};

std::string CreateKey(std::string_view headName, std::string_view bodyName) { return std::string(headName) + ":" + std::string(bodyName); }

DanceIdolInfoData* Find(std::string_view headName, std::string_view bodyName) {
    std::erase_if(danceIdolInfoMap, [](const DanceIdolInfoData& data) { return !data.body; });  // the object was destroyed
    const auto found = std::ranges::find(danceIdolInfoMap, CreateKey(headName, bodyName), &DanceIdolInfoData::key);
    return found == danceIdolInfoMap.end() ? nullptr : &*found;
}

void DestroyObjects(const DanceIdolInfoData& data) {
    data.ForObjects([](SceneObject& object) { Destroy(&object); });
}

// If the cache is full, removes the idle entry that was used least; of several, the oldest.
void CheckAndSweepDanceIdolInfo() {
    if (danceIdolInfoMap.size() < MAX_CACHE_NUM) return;
    auto least = danceIdolInfoMap.end();
    for (auto data = danceIdolInfoMap.begin(); data != danceIdolInfoMap.end(); ++data)
        if (!data->inUse && (least == danceIdolInfoMap.end() || data->useCounter < least->useCounter)) least = data;
    if (least == danceIdolInfoMap.end()) return;
    DestroyObjects(*least);
    danceIdolInfoMap.erase(least);
}

}  // namespace

void RegisterDanceIdolInfo(std::string_view bodyName, std::string_view headName, std::shared_ptr<Live::DanceIdolInfo> info, SceneObject* body,
                           SceneObject* eyeTarget) {
    if (std::ranges::find(nouseTarget, DeviceInfo::Get().model) != std::end(nouseTarget) || Find(headName, bodyName)) return;
    CheckAndSweepDanceIdolInfo();
    const DanceIdolInfoData& data = danceIdolInfoMap.emplace_back(CreateKey(headName, bodyName), std::move(info), body, eyeTarget);
    data.ForObjects([](SceneObject& object) { object.Keep(); });
}

std::shared_ptr<Live::DanceIdolInfo> FindDanceIdolInfo(std::string_view bodyName, std::string_view headName) {
    DanceIdolInfoData* data = Find(headName, bodyName);
    if (!data || data->inUse) return nullptr;
    ++data->useCounter;
    data->inUse = true;
    return data->info;
}

void ReleaseDanceIdolInfo(std::string_view bodyName, std::string_view headName) {
    DanceIdolInfoData* data = Find(headName, bodyName);
    if (!data) return;
    data->inUse = false;
    data->body->SetName(data->key);
    if (const std::string ending = "_" + data->key; data->eyeTarget && !data->eyeTarget->Name().ends_with(ending))
        data->eyeTarget->SetName(data->eyeTarget->Name() + ending);
    data->ForObjects([](SceneObject& object) { object.SetActive(false); });
}

void ClearAll() {
    for (const DanceIdolInfoData& data : danceIdolInfoMap) DestroyObjects(data);
    danceIdolInfoMap.clear();
}

}  // namespace Ovra::InstanceCacheManager
