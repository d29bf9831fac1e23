/*
 * Prepares a room that has just been created: its camera and animator according to the mode, then
 * its furniture, white boards, posters and clocks. Scene objects are found by tag and get their
 * components here, so a room needs only the right tags. The furniture loads in a routine of its
 * own, and Init can end before it is complete.
 */
#include "rooms/Room.h"

#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "rooms/RoomObjManager.h"
#include "rooms/RoomPictures.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"

namespace Ovra {

// Padded to three digits: 7 gives "room007".
std::string Room::GetRoomName(int room_id) { return Format("room{0:D3}", room_id); }

Routine Room::Init(RoomManager::CreateParamPtr param) {
    using namespace Lumeth::Home;
    if (SceneObject* camera = Host()->Find("LumethCamera")) roomCamera_ = camera->Get<Camera>();
    if (param->mode == RoomManager::CreateMode::ADV && roomCamera_) roomCamera_->Host()->SetActive(false);
    if (const auto animator = Host()->Get<StateController>(); animator && param->mode == RoomManager::CreateMode::Greeting)
        animator->SetEnabled(true);

    // Not awaited, so boards and clocks don't wait for downloads. Furnish takes its list by value,
    // since it can outlive this call and its param.
    StartRoutine(Furnish(param->roomObjIdList));
    const auto game = GameData::Instance();
    for (SceneObject* object : FindSceneObjectsInRoomWithTag("LumethWhiteBoard")) {
        auto* board = object->Add<WhiteBoard>();
        board->SetRoomId(param->room_id);
        board->SetDate(game->month, game->day);
    }
    for (SceneObject* object : FindSceneObjectsInRoomWithTag("LumethPoster")) {
        auto* poster = object->Add<PosterObject>();
        for (const PosterData& data : game->posterDataList) poster->AddPosterData(data);
    }
    // Turns in a day: the hour hand goes round twice, the minute hand 24 times.
    for (const auto& [tag, turns] : {std::pair("HourHand", 2), {"MinuteHand", 24}})
        for (SceneObject* hand : FindSceneObjectsInRoomWithTag(tag)) hand->Add<ClockHand>()->turns = turns;
    co_await NextFrame();
}

Routine Room::Furnish(std::vector<std::string> objects) {
    // Lives in the routine's frame, so it is held across all the awaits until the last object is
    // done.
    const Lumeth::Home::WaitMonitor::Hold waiting(this);
    for (const std::string& id : objects) {
        co_await RoomObjManager::LoadRoomObjAsync(id);
        // An id that yields no object is skipped, and the rest still load.
        if (const RoomObj* object = RoomObjManager::GetRoomObj(id)) object->AttachToRoom(*this);
    }
}

std::vector<SceneObject*> Room::FindSceneObjectsInRoomWithTag(std::string_view tag) const {
    std::vector<SceneObject*> found = Scenes::FindByTag(tag);
    // The tag search isn't limited to this room. An object belongs to it if its topmost parent is
    // the room's own object, so the room must itself be at the top of its scene.
    std::erase_if(found, [this](SceneObject* object) { return object->Top() != Host(); });
    return found;
}

}  // namespace Ovra

DESCRIBE(Ovra::Room)
