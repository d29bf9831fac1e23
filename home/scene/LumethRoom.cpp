/*
 * Loads one room and answers where its idols can be and how they walk. Fetch gets the files and
 * the act script; CreateRoomSceneImpl then builds the scene and fills actpoints_ and paths_ with
 * copies of tagged scene objects, which the queries search. Reservations and the number of
 * attached idols are kept by LumethManager, so queries about free places ask it.
 * DestroyRoomSceneImplSync empties both maps and drops the script, so Fetch has to run again
 * before the room is rebuilt.
 */
#include "home/scene/LumethRoom.h"

#include "chara/acts/Importer.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/LumethPathData.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/AssetKinds.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethManager.h"
#include "rooms/Room.h"
#include "session/GameData.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth::Home {

using PointType = LumethActPointData::PointType;

// ---- life ----

static RoomManager::CreateParamPtr Wish(int room) {
    // The time of day is read at each call, so Fetch and CreateRoomSceneImpl pass the same wish
    // only if it has not changed between them.
    return std::make_shared<RoomManager::CreateParam>(room, RoomManager::CreateMode::Lumeth, GameData::Instance()->timeOfDay);
}

// Also fetches the script of the room's acts: without it, idols would stand inside the furniture.
RoutineOf<bool> LumethRoom::Fetch(Wanted wanted) {
    if (!co_await RoomManager::FetchRoom(wanted, Wish(roomId))) co_return false;
    co_await LoadActScript(wanted);
    co_return bool(actScript_);
}

Routine LumethRoom::CreateRoomSceneImpl() {
    co_await RoomManager::LoadRoomScene(Wanted::Optional, Wish(roomId));
    // Has to be set before the search by tag below, which finds nothing without it.
    roomScene_ = RoomManager::GetRoom(roomId);
    rootTransform_ = roomScene_->GetSceneObject();

    const RoomSettings::Param& settings = *RoomManager::GetRoomSettingParam(roomId);
    if (SceneObject* object = FindSceneObjectInRoomWithTag("LumethCamera")) {
        auto* camera = object->GetOrAdd<LumethCamera>();
        camera->parameter.panRange = settings.cameraPanRange;
        // Control stays off until the act points and paths are in place; the end of this method
        // switches it on.
        camera->enableControl = false;
        camera->engineCamera->SetEnabled(false);  // LumethBgMask covers the screen; LumethManager::ChangeRoom switches the camera on
        CharacterManager::Instance()->RegisterCamera(camera->engineCamera);
    }
    // The paths are given the act points collected here, so this order is fixed.
    CollectActPoints();
    CollectPaths();
    isRoomObjectInitialized_ = true;
    if (LumethCamera* camera = GetLumethCamera()) camera->enableControl = true;
}

Routine LumethRoom::DestroyRoomSceneImpl() {
    DestroyRoomSceneImplSync();
    co_await NextFrame();
}

void LumethRoom::DestroyRoomSceneImplSync() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopEnv();
    // The references to objects of the scene are dropped before the scene itself is unloaded.
    paths_.clear();
    actpoints_.clear();
    actScript_ = nullptr;
    RoomManager::UnloadRoomScene(roomId);
    roomScene_ = nullptr;
}

// Idols use copies of the scene's act points; the copy of a seat is the parent of its entry point's copy.
void LumethRoom::CollectActPoints() {
    const std::vector<SceneObject*> sources = Scenes::FindByTag("LumethActPointData");
    actpoints_.clear();
    SceneObject* holder = SceneObject::Create("actpoints", rootTransform_);
    for (SceneObject* source : sources) {
        const auto data = source->Get<LumethActPointData>();
        if (!data) continue;
        auto* point = SceneObject::Create(data->actPointName, holder)->Add<LumethActPointData>();
        point->Init(*data);
        // If two sources share a name, the later copy takes the entry and the earlier one can no
        // longer be found by name.
        actpoints_[data->actPointName] = point;
    }
    // Linking needs a second pass, because a seat may come before its entry point in the scene. A
    // seat whose linked name is unknown stays without an entry.
    for (const auto& [name, point] : actpoints_)
        if (point->pointType == PointType::Sit)
            if (LumethActPointData* entry = GetActPoint(point->linkedActPointName)) {
                entry->Host()->SetParent(point->Host(), false);
                entry->SnapToSitPoint();
            }
}

void LumethRoom::CollectPaths() {
    const std::vector<SceneObject*> sources = Scenes::FindByTag("LumethPathData");
    paths_.clear();
    const LumethPath::ActPoints points(actpoints_.begin(), actpoints_.end());
    SceneObject* holder = SceneObject::Create("paths", rootTransform_);
    for (SceneObject* source : sources)
        if (const auto data = source->Get<LumethPathData>())
            for (const bool reverse : {false, true}) {
                auto* path = SceneObject::Create(data->pathName, holder)->Add<LumethPath>();
                path->Init(*data, points, reverse);
                // Both directions are created with the same pathName, so the key is the name the
                // path itself reports after Init.
                paths_[path->GetPathName()] = path;
            }
}

Routine LumethRoom::LoadActScript(Wanted wanted) {
    // Room 3, for example, loads "zoq_act_room03".
    const std::string name = Format("zoq_act_room{0:D2}", roomId);
    const auto handle = LumethLoadUtil::CreateHandle(wanted, name + ".engine3d");
    co_await handle->LoadAssetAsync("Lumeth/" + name);
    // Without a text actScript_ keeps its value, which is null for a room not fetched before, and
    // Fetch then reports failure.
    if (const auto text = handle->Get<TextAsset>()) actScript_ = CharaLumethActScript::Internal::Importer::Import(text->Text());
}

// ---- places ----

LumethActPointData* LumethRoom::GetActPoint(std::string_view point_name) const {
    const Ref<LumethActPointData>* found = actpoints_.Find(std::string(point_name));
    return found ? found->Get() : nullptr;
}

std::vector<LumethActPointData*> LumethRoom::GetActPointsWithType(PointType type) const {
    std::vector<LumethActPointData*> found;
    for (const auto& [name, point] : actpoints_)
        if (point && point->pointType == type) found.push_back(point);
    return found;
}

// Points of all types are returned, seats and their entry points included, so a caller who needs
// one type must filter.
std::vector<LumethActPointData*> LumethRoom::GetFreeActPoints() const {
    const auto manager = LumethManager::Instance();
    std::vector<LumethActPointData*> found;
    for (const auto& [name, point] : actpoints_)
        if (point && !manager->IsActPointReserved(roomId, name)) found.push_back(point);
    return found;
}

int LumethRoom::NumberOfReservedActPoint(int group_id) const {
    const auto manager = LumethManager::Instance();
    int count = 0;
    // Each match adds 1: a group of three points with two reserved gives 2.
    for (const auto& [name, point] : actpoints_) count += point && point->groupId == group_id && manager->IsActPointReserved(roomId, name);
    return count;
}

// With 3 idols attached another may enter, with 4 none.
bool LumethRoom::EnableSpawnIdol() const { return LumethManager::Instance()->GetAttachedIdolCount(roomId) < MaxAttachableNumber(); }

bool LumethRoom::IsInPicture(std::string_view point_name) const {
    constexpr float Border = 0.08f;  // nearer to the edge, she would be cut off
    const LumethActPointData* point = GetActPoint(point_name);
    const Camera* camera = GetCamera();
    if (!point || !camera) return false;
    // Only the position across the picture counts, from 0 at one edge to 1 at the other: 0.05 and
    // 0.95 are refused, 0.5 is accepted.
    const float x = camera->WorldToView(point->Place().Position()).x;
    return x > Border && x < 1 - Border;
}

// ---- ways ----

LumethPath* LumethRoom::GetLumethPath(std::string_view path_name) const {
    const Ref<LumethPath>* found = paths_.Find(std::string(path_name));
    return found ? found->Get() : nullptr;
}

LumethPath* LumethRoom::GetLumethPath(LumethActPointData* actpoint, bool is_end_actpoint) const {
    if (!actpoint) return nullptr;
    // Paths lead to the entry point of a seat, not to the seat, so a search with the seat itself
    // would find nothing.
    if (LumethActPointData* entry = actpoint->GetSitEntryActPoint()) actpoint = entry;
    for (const auto& [name, path] : paths_)
        if (path && (is_end_actpoint ? path->GetEndActPoint() : path->GetStartActPoint()) == actpoint) return path;
    return nullptr;
}

LumethPath* LumethRoom::GetAttractPath(bool reverse) const {
    // If several paths qualify, the first in the order of the map is taken.
    for (const auto& [name, path] : paths_) {
        const LumethActPointData* point = !path ? nullptr : reverse ? path->GetStartActPoint() : path->GetEndActPoint();
        if (point && point->pointType == PointType::Attract) return path;
    }
    return nullptr;
}

// ---- what belongs to it ----

Camera* LumethRoom::GetCamera() const {
    // The search is repeated at each call until it succeeds, so calling this before the scene is
    // loaded does no lasting harm.
    if (!cameraObject_) cameraObject_ = FindSceneObjectInRoomWithTag("LumethCamera");
    return cameraObject_ ? cameraObject_->Get<Camera>() : nullptr;
}

// GetCamera must run first, since it fills cameraObject_.
LumethCamera* LumethRoom::GetLumethCamera() const { return GetCamera() ? cameraObject_->Get<LumethCamera>() : nullptr; }

SceneObject* LumethRoom::FindSceneObjectInRoomWithTag(std::string_view tag) const {
    const auto found = FindSceneObjectsInRoomWithTag(tag);
    return found.empty() ? nullptr : found[0];
}

std::vector<SceneObject*> LumethRoom::FindSceneObjectsInRoomWithTag(std::string_view tag) const {
    return roomScene_ ? roomScene_->FindSceneObjectsInRoomWithTag(tag) : std::vector<SceneObject*>();
}

void LumethRoom::PlayAmbience() const {
    const RoomSettings::Param* settings = RoomManager::GetRoomSettingParam(roomId);
    const auto sounds = Sonex::SoundManager::Instance();
    if (!settings || !sounds) return;
    // A room with no sound for this time of day starts none. A sound already playing is not
    // stopped here; LumethManager::EmptyRoom does that before a change.
    if (const auto& sound = settings->GetEnvSound(GameData::Instance()->timeOfDay); sound.IsSet())
        sounds->playEnv(sound.sheetName, sound.cueName, 0, true);
}

void LumethRoom::CurtainClose() { TurnCurtain("open"); }
void LumethRoom::CurtainOpen() { TurnCurtain("close"); }

// `from` is the state the curtain must be resting in, which is why CurtainClose passes "open". For
// room 3 that state is "room003_open_keep". In any other state, such as while the curtain is
// moving, the call is ignored, so repeated calls neither restart it nor repeat the sound.
void LumethRoom::TurnCurtain(const char* from) {
    const auto animator = rootTransform_ ? rootTransform_->Get<StateController>() : nullptr;
    if (!animator || !animator->Current().Is(NameId(Format("room{0:D3}_{1}_keep", roomId, from)))) return;
    animator->SetTrigger("trigger");
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->playDirectSE("se_lumeth", "curtain");
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethRoom)
