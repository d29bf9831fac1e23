/*
 * Chooses the day's decorations, loads the table of room settings, and brings rooms in and out as
 * pairs of additive scenes. LoadRoomScene runs FetchRoom, which runs Init and collects bundle
 * handles in the room's RoomInfo; then it loads the scenes from these handles, finds the root
 * object and starts its Room. roomList_ is the shared state: ExitImpl may clear it during a wait,
 * so the routines look the entry up again with FindInfo after a co_await instead of keeping a
 * pointer. Without RoomObjManager's table, Init makes no new choices.
 */
#include "rooms/RoomManager.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/Random.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "rooms/Room.h"
#include "rooms/RoomObjManager.h"
#include "session/GameData.h"

namespace Ovra {

using namespace Lumeth::Home;
using LumethLoadUtil::Target;

namespace {

constexpr int EntranceRoom = 2, OfficeRoom = 4;  // the rooms whose decorations change
constexpr int RandomBoards = 3;
constexpr const char* SettingsName = "lumeth_room_settings";

std::string BundleOf(const std::string& scene) { return scene + ".engine3d"; }

}  // namespace

// ---- what is chosen for a day ----

bool RoomManager::RoomSettingData::Renew(DateTime now, const std::vector<std::string>& objects) {
    // Only the calendar date counts: a choice made at 23:59 is renewed by a call at 00:00. With no
    // desk objects to choose from, the old choices stay, the white board's included.
    if (objects.empty() || (savedTime && savedTime->GetDateTime().Date() == now.Date())) return false;
    // The upper bound is exclusive, as the index into fresh below needs, so the id is 0, 1 or 2.
    todaysWhiteBoardId = Random::Int(0, RandomBoards);
    // With objects a, b and c, of which a and b are used, only c is left. On the next day all
    // three are used, so the list starts anew and any of them can come, even c again.
    std::vector<std::string> fresh;
    for (const std::string& id : objects)
        if (!std::ranges::count(usedDeskObjects, id)) fresh.push_back(id);
    if (fresh.empty()) {  // all have been used
        usedDeskObjects.clear();
        fresh = objects;
    }
    todaysDesktopObjectId = fresh[Random::Int(0, int(fresh.size()))];
    usedDeskObjects.push_back(todaysDesktopObjectId);
    savedTime.emplace().Set(now);
    return true;
}

std::vector<std::string> RoomManager::RoomObjectsOf(int room_id) const {
    std::vector<std::string> ids;
    if (room_id == OfficeRoom && !roomSettingData_.todaysDesktopObjectId.empty()) ids.push_back(roomSettingData_.todaysDesktopObjectId);
    if (room_id != EntranceRoom) return ids;
    const auto game = GameData::Instance();
    switch (game->flowerStandType) {
        case GameData::FlowerStandType::S: ids.push_back("room002_obj01_03"); break;
        case GameData::FlowerStandType::M: ids.push_back("room002_obj01_02"); break;
        case GameData::FlowerStandType::L: ids.push_back("room002_obj01_01"); break;
        case GameData::FlowerStandType::None: break;
    }
    ids.push_back("room002_obj02_0" + std::to_string(int(game->season) + 1));
    return ids;
}

// ---- start and end ----

void RoomManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [] { Reset(); });
}
void RoomManager::OnDestroyed() { ExitImpl(); }

Routine RoomManager::Init() {
    if (const auto manager = Instance(); manager && !manager->isInitialized_) co_await manager->StartRoutine(manager->InitRoomSettings());
}

Routine RoomManager::InitRoomSettings() {
    if (isInitialized_) co_return;
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Needed, BundleOf(SettingsName));
    co_await handle->LoadAssetAsync(std::string("Lumeth/RoomSettings/") + SettingsName);
    if (isInitialized_) co_return;  // another call has finished meanwhile
    // No co_await follows until isInitialized_ is set, so callers that wait at the same time can't
    // interleave while the list is built. If the settings are missing, the flag stays false and
    // the next Init tries again.
    settings_ = handle->Get<RoomSettings>();
    if (!settings_) co_return;

    roomList_.clear();
    // Four settings give ids 0 to 4. The names must run on from room001 without gaps: an id with
    // no setting keeps a null settingParam, and FetchRoom refuses it.
    roomList_.resize(settings_->list.size() + 1);
    for (size_t id = 0; id < roomList_.size(); ++id) {
        roomList_[id].room_id = int(id);
        const auto found = std::ranges::find(settings_->list, Room::GetRoomName(int(id)), &RoomSettings::Param::roomId);
        if (found != settings_->list.end()) roomList_[id].settingParam = &*found;
    }

    roomSettingData_ = {};
    try {
        Json::ReadOver(Preferences::GetString(PlayerPrefsKey::RoomSettingData, "{}"), roomSettingData_);
    } catch (const JsonError&) {
        roomSettingData_ = {};  // the stored choices are damaged; Renew makes new ones
    }
    if (roomSettingData_.Renew(TimeUtility::GetNowTime().ToLocal(), RoomObjManager::GetRoomObjList(OfficeRoom))) {
        Preferences::SetString(PlayerPrefsKey::RoomSettingData, Json::Write(roomSettingData_));
        Preferences::Save();
    }
    isInitialized_ = true;
    co_await NextFrame();
}

void RoomManager::Exit() {
    if (const auto manager = Instance(); manager && manager->isInitialized_) manager->ExitImpl();
}

void RoomManager::ExitImpl() {
    isInitialized_ = false;
    // The entries hold pointers into settings_, so they go first.
    roomList_.clear();
    settings_ = nullptr;
}

// ---- settings and state ----

bool RoomManager::IsInitialized() {
    const auto manager = Instance();
    return manager && manager->isInitialized_;
}

int RoomManager::GetRoomCount() {
    const auto manager = Instance();
    return manager && !manager->roomList_.empty() ? int(manager->roomList_.size()) - 1 : 0;
}

const RoomSettings::Common* RoomManager::GetRoomSettingCommonParam() {
    const auto manager = Instance();
    return manager && manager->settings_ ? &manager->settings_->commonParam : nullptr;
}

// The pointer is good only until roomList_ is cleared or rebuilt, so don't keep it across a
// co_await.
RoomManager::RoomInfo* RoomManager::Find(int room_id) { return room_id >= 0 && size_t(room_id) < roomList_.size() ? &roomList_[room_id] : nullptr; }

const RoomSettings::Param* RoomManager::GetRoomSettingParam(int room_id) {
    const auto manager = Instance();
    const RoomInfo* info = manager ? manager->Find(room_id) : nullptr;
    return info ? info->settingParam : nullptr;
}

bool RoomManager::IsRoomInitialized(int room_id) {
    const auto manager = Instance();
    const RoomInfo* info = manager && manager->isInitialized_ ? manager->Find(room_id) : nullptr;
    return info && info->isInitialized;
}

Room* RoomManager::GetRoom(int room_id) { return IsRoomInitialized(room_id) ? Instance()->Find(room_id)->room.Get() : nullptr; }

// ---- scenes ----

std::string RoomManager::GetRoomSceneName(const CreateParam& param, bool enable_time_of_day) {
    return Room::GetRoomName(param.room_id) + EndingOf(enable_time_of_day ? param.time_of_day : Ovra::TimeOfDay::Daytime);
}

RoomManager::RoomInfo* RoomManager::FindInfo(int room_id) {
    const auto manager = Instance();
    return manager ? manager->Find(room_id) : nullptr;
}

// The scene of the room itself, and the one with the places and paths of its idols.
std::array<std::string, 2> RoomManager::ScenesOf(const CreateParam& param) {
    // The second name has no ending for the time of day, so all versions of a room share it: for
    // room 2 it is room002_data.
    return {GetRoomSceneName(param, true), Room::GetRoomName(param.room_id) + "_data"};
}

RoutineOf<bool> RoomManager::FetchRoom(Wanted wanted, CreateParamPtr param) {
    co_await Init();
    const RoomInfo* info = FindInfo(param->room_id);
    if (!info || !info->settingParam) co_return false;
    // Changes the caller's param. This must happen before ScenesOf builds the names, and
    // LoadRoomScene and the later unloading rely on the same value.
    if (param->time_of_day == Ovra::TimeOfDay::None || !info->settingParam->enableTimeOfDay) param->time_of_day = Ovra::TimeOfDay::Daytime;
    for (const std::string& scene : ScenesOf(*param)) {
        if (FindInfo(param->room_id)->handles.contains(scene)) continue;
        const HandlePtr handle = LumethLoadUtil::CreateHandle(wanted, BundleOf(scene), Target::AssetBundle);
        co_await handle->LoadBundleAsync();
        if (!FindInfo(param->room_id) || handle->IsError()) co_return false;  // FindInfo returns null if the list of rooms was cleared meanwhile
        FindInfo(param->room_id)->handles.emplace(scene, handle);
    }
    co_return true;
}

Routine RoomManager::LoadRoomScene(Wanted wanted, CreateParamPtr param) {
    if (!co_await FetchRoom(wanted, param)) co_return;
    const int id = param->room_id;
    FindInfo(id)->isInitialized = false;
    // UnloadRoomSceneImpl builds the scene names from createParam, so it has to describe the
    // scenes that are loaded.
    FindInfo(id)->createParam = param;
    param->roomObjIdList = Instance()->RoomObjectsOf(id);

    struct Arrivals {  // unloads the scenes unless the room is complete
        std::vector<std::string> scenes;
        ~Arrivals() {
            for (const std::string& name : scenes)
                if (Scenes::IsLoaded(name)) Scenes::Unload(name);
        }
    } arrivals;
    const auto scenes = ScenesOf(*param);
    // A copy, because ReleaseBundleDataAll can empty the map in RoomInfo while the loop waits.
    const auto handles = FindInfo(id)->handles;
    for (const std::string& name : scenes) {
        const HandlePtr handle = handles.at(name);
        arrivals.scenes.push_back(name);
        co_await handle->LoadSceneAsync(name, LoadMode::Additive);
        if (!FindInfo(id) || handle->IsError() || !Scenes::IsLoaded(name)) co_return;
    }

    const auto roots = Scenes::Find(scenes[0])->Roots();
    // The root carries the plain room name, such as room002, whatever the scene's ending for the
    // time of day.
    const auto root = std::ranges::find(roots, Room::GetRoomName(id), &SceneObject::Name);
    if (root == roots.end() || !FindInfo(id)) co_return;
    if (const auto colors = Live::GlobalColorCtrl::gcol) {
        colors->SetupObj(*root, Live::GlobalColorCtrl::PlainObject, {}, true);
        colors->ApplyColor();
    }
    const Ref<Room> room = (*root)->GetOrAdd<Room>();
    FindInfo(id)->room = room;
    co_await room->StartRoutine(room->Init(param));
    // During the wait for Init the list can be cleared or the room destroyed; both are checked
    // before the room counts as loaded. Clearing arrivals then keeps its scenes.
    RoomInfo* info = FindInfo(id);
    if (!info || !room) co_return;
    info->isInitialized = true;
    arrivals.scenes.clear();
}

void RoomManager::UnloadRoomScene(int room_id) {
    const auto manager = Instance();
    // While a room is still loading, isInitialized is false and this does nothing; a load in
    // progress isn't stopped by this call.
    if (RoomInfo* info = manager ? manager->Find(room_id) : nullptr; info && info->isInitialized) manager->UnloadRoomSceneImpl(*info);
}

void RoomManager::UnloadRoomSceneImpl(RoomInfo& info) {
    // Cleared first, so GetRoom returns null from here on. The bundle handles stay, and a later
    // load of the same scenes needs no new ones.
    info.isInitialized = false;
    for (const std::string& scene : ScenesOf(*info.createParam))
        if (Scenes::IsLoaded(scene)) Scenes::Unload(scene);
}

void RoomManager::ReleaseBundleDataAll() {
    if (const auto manager = Instance())
        for (RoomInfo& info : manager->roomList_) info.handles = {};
}

}  // namespace Ovra

DESCRIBE(Ovra::RoomManager::RoomSettingData, FIELDS(savedTime, todaysWhiteBoardId, todaysDesktopObjectId, usedDeskObjects))
DESCRIBE(Ovra::RoomManager)
