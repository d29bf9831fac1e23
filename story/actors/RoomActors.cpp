/*
 * Changes the one room that stories use: its render layer, and its doors. Each actor looks the
 * room up when it starts, and does nothing if there is none.
 */
#include "story/actors/RoomActors.h"

#include "engine/draw/Layers.h"
#include "engine/motion/StateController.h"
#include "rooms/Room.h"

namespace Ovra {

static const CutRow roomLayer({"actor_3dbg_layer"}, AddActor<ThreeDBGActor>);
static const CutRow room({"actor_3d_bg"}, AddActor<Set3dBGActor>);
static const CutRow doorOpen({"actor_door_open"}, AddActor<ADVDoorOpenActor>);

void ThreeDBGActor::onEnter() {
    if (const Room* room = RoomManager::GetRoom(RoomOfStories))
        Layers::Set(*room->GetSceneObject(), layerName_, Layers::Reach::WithActiveDescendants);
}

void ADVDoorOpenActor::onEnter() {
    const Room* room = RoomManager::GetRoom(RoomOfStories);
    // The room also needs a StateController on its own object. Without one, the doors stay as they
    // are.
    const auto animator = room ? room->GetSceneObject()->Get<StateController>() : nullptr;
    if (!animator) return;
    animator->SetEnabled(true);
    animator->Play("Start");
}

}  // namespace Ovra
