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

constexpr int EntranceRoom = 2, OfficeRoom = 4;  // whose things change
constexpr int RandomBoards = 3;
constexpr const char* SettingsName = "lumeth_room_settings";

std::string BundleOf(const std::string& scene) { return scene + ".engine3d"; }

}  // namespace

// ---- what is drawn for a day ----

bool RoomManager::RoomSettingData::Renew(DateTime now, const std::vector<std::string>& objects) {
    if (savedTime && savedTime->day == now.Day()) return false;
    todaysWhiteBoardId = Random::Int(0, RandomBoards);
    todaysDesktopObjectId.clear();
    if (!objects.empty()) {
        std::vector<std::string> fresh;
        for (const std::string& id : objects)
            if (!std::ranges::count(usedDeskObjects, id)) fresh.push_back(id);
        if (fresh.empty()) {  // all have had their day
            usedDeskObjects.clear();
            fresh = objects;
        }
        todaysDesktopObjectId = fresh[Random::Int(0, int(fresh.size()))];
        usedDeskObjects.push_back(todaysDesktopObjectId);
    }
    savedTime.emplace().Set(now);
    return true;
}

std::vector<std::string> RoomManager::RoomObjectsOf(int room_id) const {
    std::vector<std::string> ids;
    const auto game = GameData::Instance();
    if (room_id == OfficeRoom && !roomSettingData.todaysDesktopObjectId.empty()) ids.push_back(roomSettingData.todaysDesktopObjectId);
    if (room_id != EntranceRoom || !game) return ids;
    switch (game->flowerStandType) {
        case GameData::FlowerStandType::S: ids.push_back("room002_obj01_03"); break;
        case GameData::FlowerStandType::M: ids.push_back("room002_obj01_02"); break;
        case GameData::FlowerStandType::L: ids.push_back("room002_obj01_01"); break;
        case GameData::FlowerStandType::None: break;
    }
    ids.push_back("room002_obj02_0" + std::to_string(int(game->season) + 1));
    return ids;
}

// ---- life ----

void RoomManager::OnWake() { GeneralUtility::onReturnTitle.Add(this, [] { Reset(); }); }
void RoomManager::OnDestroyed() { ExitImpl(); }

Routine RoomManager::Init() {
    if (const auto manager = Instance(); manager && !manager->isInitialized) co_await manager->StartRoutine(manager->InitRoomSettings());
}

Routine RoomManager::InitRoomSettings() {
    if (isInitialized) co_return;
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    const auto handle = LumethLoadUtil::CreateHandle(BundleOf(SettingsName));
    co_await handle->LoadAssetAsync(std::string("Lumeth/RoomSettings/") + SettingsName);
    settings = handle->Get<RoomSettings>();
    if (!settings) co_return;

    roomList.clear();
    roomList.resize(settings->list.size() + 1);
    for (size_t id = 0; id < roomList.size(); ++id) {
        roomList[id].room_id = int(id);
        const auto found = std::ranges::find(settings->list, Room::GetRoomName(int(id)), &RoomSettings::Param::roomId);
        if (found != settings->list.end()) roomList[id].settingParam = &*found;
    }

    roomSettingData = {};
    try {
        Json::ReadOver(Preferences::GetString(PlayerPrefsKey::RoomSettingData, "{}"), roomSettingData);
    } catch (const JsonError&) {
        roomSettingData = {};  // damaged: today begins anew
    }
    if (roomSettingData.Renew(TimeUtility::GetNowTime(true), RoomObjManager::GetRoomObjList(OfficeRoom))) {
        Preferences::SetString(PlayerPrefsKey::RoomSettingData, Json::Write(roomSettingData));
        Preferences::Save();
    }
    isInitialized = true;
    co_await NextFrame();
}

void RoomManager::Exit() {
    if (const auto manager = Instance(); manager && manager->isInitialized) manager->ExitImpl();
}

void RoomManager::ExitImpl() {
    isInitialized = false;
    roomList.clear();
    settings = nullptr;
}

// ---- questions ----

bool RoomManager::IsInitialized() {
    const auto manager = Instance();
    return manager && manager->isInitialized;
}

int RoomManager::GetRoomCount() {
    const auto manager = Instance();
    return manager && !manager->roomList.empty() ? int(manager->roomList.size()) - 1 : 0;
}

const RoomSettings::Common* RoomManager::GetRoomSettingCommonParam() {
    const auto manager = Instance();
    return manager && manager->settings ? &manager->settings->commonParam : nullptr;
}

RoomManager::RoomInfo* RoomManager::Find(int room_id) { return room_id >= 0 && size_t(room_id) < roomList.size() ? &roomList[room_id] : nullptr; }

const RoomSettings::Param* RoomManager::GetRoomSettingParam(int room_id) {
    const auto manager = Instance();
    const RoomInfo* info = manager ? manager->Find(room_id) : nullptr;
    return info ? info->settingParam : nullptr;
}

bool RoomManager::IsRoomInitialized(int room_id) {
    const auto manager = Instance();
    const RoomInfo* info = manager && manager->isInitialized ? manager->Find(room_id) : nullptr;
    return info && info->isInitialized;
}

Room* RoomManager::GetRoom(int room_id) { return IsRoomInitialized(room_id) ? Instance()->Find(room_id)->room.Get() : nullptr; }

// ---- scenes ----

std::string RoomManager::GetRoomSceneName(CreateParam& param, bool enable_time_of_day) {
    if (!enable_time_of_day) param.time_of_day = Ovra::TimeOfDay::Daytime;
    const char* suffix = param.time_of_day == Ovra::TimeOfDay::Night ? "_night" : param.time_of_day == Ovra::TimeOfDay::Evening ? "_evening" : "";
    return Room::GetRoomName(param.room_id) + suffix;
}

void RoomManager::LoadRoomSceneAsync(CreateParamPtr param) {
    if (const auto manager = Instance()) manager->StartRoutine(manager->LoadRoomSceneImpl(std::move(param)));
}

Routine RoomManager::LoadRoomSceneImpl(CreateParamPtr param) {
    if (!isInitialized) co_await InitRoomSettings();
    const int id = param->room_id;
    if (!isInitialized || !Find(id) || !Find(id)->settingParam) co_return;
    Find(id)->isInitialized = false;
    Find(id)->createParam = param;
    if (GameData::Instance()) param->roomObjIdList = RoomObjectsOf(id);
    if (param->time_of_day == Ovra::TimeOfDay::None) param->time_of_day = Ovra::TimeOfDay::Daytime;

    const std::string scene = GetRoomSceneName(*param, Find(id)->settingParam->enableTimeOfDay), data = Room::GetRoomName(id) + "_data";
    // The list of rooms may go while one is loading.
    const auto open = [](HandlePtr& handle, const std::string& name) {
        if (!handle) handle = LumethLoadUtil::CreateHandle(BundleOf(name), Target::AssetBundle);
        return handle;
    };
    for (const std::string& name : {scene, data}) {
        if (!Find(id)) co_return;
        BundleHandle& handles = Find(id)->handles;
        const HandlePtr handle = open(name == data ? handles.data_scene : handles.scene[size_t(param->time_of_day)], name);
        co_await handle->LoadSceneAsync(name, LoadMode::Additive);
        if (handle->IsError()) co_return;
    }

    SceneObject* root = Scenes::FindObject("/" + Room::GetRoomName(id));
    if (!root || !Find(id)) co_return;
    if (const auto colors = Live::GlobalColorCtrl::gcol) {
        colors->SetupObj(root, Live::GlobalColorCtrl::PlainObject, {}, true);
        colors->ApplyColor();
    }
    const Ref<Room> room = root->GetOrAdd<Room>();
    Find(id)->room = room;
    co_await StartRoutine(room->Init(param));
    if (RoomInfo* info = Find(id)) info->isInitialized = bool(room);
}

void RoomManager::UnloadRoomScene(int room_id) {
    const auto manager = Instance();
    if (RoomInfo* info = manager ? manager->Find(room_id) : nullptr; info && info->isInitialized) manager->UnloadRoomSceneImpl(*info);
}

void RoomManager::UnloadRoomSceneImpl(RoomInfo& info) {
    info.isInitialized = false;
    for (const std::string& scene : {GetRoomSceneName(*info.createParam, info.settingParam->enableTimeOfDay), Room::GetRoomName(info.room_id) + "_data"})
        if (Scenes::IsLoaded(scene)) Scenes::Unload(scene);
}

void RoomManager::ReleaseBundleDataAll() {
    if (const auto manager = Instance())
        for (RoomInfo& info : manager->roomList) info.handles = {};
}

}  // namespace Ovra

DESCRIBE(Ovra::RoomManager::RoomSettingData, FIELDS(savedTime, todaysWhiteBoardId, todaysDesktopObjectId, usedDeskObjects))
DESCRIBE(Ovra::RoomManager)
