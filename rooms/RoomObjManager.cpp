/*
 * Loads the table of decorations, fetches their templates on demand and copies them into rooms.
 * LoadRoomObjAsync looks an id up in roomObjData_, loads its asset through a handle in
 * loadHandles_, and files the template in roomObjs_, where GetRoomObj finds it for AttachToRoom. A
 * missing table is loaded on the way, but GetRoomObjList doesn't wait for it and returns an empty
 * list.
 */
#include "rooms/RoomObjManager.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "chara/model/GlobalColorCtrl.h"
#include "frame/data/GeneralUtility.h"
#include "rooms/Room.h"

namespace Ovra {

using namespace Lumeth::Home;

namespace {
constexpr const char* TableName = "lumeth_room_obj_data";
}

std::vector<std::string> RoomObjData::IdsOf(std::string_view room_name) const {
    std::vector<std::string> ids;
    for (const Sheet& sheet : sheets)
        if (sheet.name == room_name)
            for (const Param& param : sheet.list) ids.push_back(param.strId);
    return ids;
}

const RoomObjData::Param* RoomObjData::Find(std::string_view room_obj_id) const {
    // Searches all sheets, since an id comes without its room; the first match wins. The pointer
    // leads into the table and dies with it.
    for (const Sheet& sheet : sheets)
        for (const Param& param : sheet.list)
            if (param.strId == room_obj_id) return &param;
    return nullptr;
}

SceneObject* RoomObj::AttachToRoom(Room& room) const {
    SceneObject* copy = Clone(blueprint_.Get(), room.GetSceneObject());
    copy->SetName(RoomObjId());
    if (const auto colors = Live::GlobalColorCtrl::gcol) {
        colors->SetupObj(copy, Live::GlobalColorCtrl::PlainObject, {}, true);
        colors->ApplyColor();
    }
    return copy;
}

void RoomObjManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [] { Reset(); });
}

Routine RoomObjManager::Init() {
    if (const auto manager = Instance()) co_await manager->StartRoutine(manager->InitImpl());
}

Routine RoomObjManager::InitImpl() {
    if (roomObjData_) co_return;
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, std::string(TableName) + ".engine3d");
    co_await handle->LoadAssetAsync(std::string("Lumeth/RoomSettings/") + TableName);
    roomObjData_ = handle->Get<RoomObjData>();
    co_await NextFrame();
}

void RoomObjManager::Exit() {
    const auto manager = Instance();
    if (!manager || !manager->roomObjData_) return;
    UnloadRoomObjAll();
    // roomObjs_ is empty now, so no handle counts as used and all are dropped.
    manager->ReleaseUnusedBundles();
    manager->roomObjData_ = nullptr;
}

bool RoomObjManager::IsInitialized() {
    const auto manager = Instance();
    return manager && manager->roomObjData_;
}

Routine RoomObjManager::LoadRoomObjAsync(std::string room_obj_id) {
    if (const auto manager = Instance()) co_await manager->StartRoutine(manager->LoadRoomObjAsyncImpl(std::move(room_obj_id)));
}

Routine RoomObjManager::LoadRoomObjAsyncImpl(std::string room_obj_id) {
    if (!roomObjData_) co_await InitImpl();
    // An id that is already loaded gives null here too, so it isn't loaded twice.
    const RoomObjData::Param* param = roomObjData_ && !roomObjs_.contains(room_obj_id) ? roomObjData_->Find(room_obj_id) : nullptr;
    if (!param) co_return;
    const RoomObjData::Param data = *param;  // the table may be released meanwhile
    auto& known = loadHandles_[data.assetName];
    if (!known) known = LumethLoadUtil::CreateHandle(Wanted::Optional, data.assetName + ".engine3d");
    // A copy of the pointer, since ReleaseUnusedBundles can erase the map entry during the wait:
    // this decoration isn't in roomObjs_ yet.
    const auto handle = known;
    // The folder comes from the first seven characters of the asset name: an asset
    // room002_obj01_03 is loaded from 3dbg/room/room002_obj/. This needs room names of equal
    // length.
    co_await handle->LoadAssetAsync("3dbg/room/" + data.assetName.substr(0, Room::GetRoomName(0).size()) + "_obj/" + data.assetName);
    // If two calls have loaded the same id at once, the first entry stays, and pointers from
    // GetRoomObj remain valid.
    if (auto blueprint = handle->Get<SceneObject>()) roomObjs_.try_emplace(room_obj_id, data, std::move(blueprint));
    co_await NextFrame();
}

const RoomObj* RoomObjManager::GetRoomObj(std::string_view room_obj_id) {
    const auto manager = Instance();
    if (!manager) return nullptr;
    const auto found = manager->roomObjs_.find(room_obj_id);
    return found == manager->roomObjs_.end() ? nullptr : &found->second;
}

void RoomObjManager::UnloadRoomObj(std::string_view room_obj_id) {
    const auto manager = Instance();
    if (!manager) return;
    if (const auto found = manager->roomObjs_.find(room_obj_id); found != manager->roomObjs_.end()) manager->roomObjs_.erase(found);
    // The bundle's handle stays if another loaded decoration has the same asset name.
    manager->ReleaseUnusedBundles();
}

void RoomObjManager::UnloadRoomObjAll() {
    if (const auto manager = Instance()) manager->roomObjs_.clear();
}

void RoomObjManager::ReleaseBundleDataAll() {
    // The templates in roomObjs_ stay; only the handles go, and a later load makes new ones.
    if (const auto manager = Instance()) manager->loadHandles_.clear();
}

void RoomObjManager::ReleaseUnusedBundles() {
    std::erase_if(loadHandles_, [this](const auto& handle) {
        return !std::ranges::any_of(roomObjs_, [&](const auto& object) { return object.second.AssetName() == handle.first; });
    });
}

std::vector<std::string> RoomObjManager::GetRoomObjList(int room_id) {
    const auto manager = Instance();
    return manager && manager->roomObjData_ ? manager->roomObjData_->IdsOf(Room::GetRoomName(room_id)) : std::vector<std::string>();
}

}  // namespace Ovra

DESCRIBE(Ovra::RoomObjData::Param, FIELDS(name, strId, assetName))
DESCRIBE(Ovra::RoomObjData::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::RoomObjData, FIELDS(sheets))
DESCRIBE(Ovra::RoomObjManager)
