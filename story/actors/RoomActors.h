// Actors for the 3D room in which a story takes place. The only such room is the home's entrance.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

constexpr int RoomOfStories = 2;

class ThreeDBGActor : public ICutActorInterface {  // puts the room on another render layer
public:
    explicit ThreeDBGActor(const Sequences& row) : ICutActorInterface(row), layerName_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string layerName_;
};

struct Set3dBGActor : ICutActorInterface {  // does nothing: if a story has this row, the room is there from the beginning
    using ICutActorInterface::ICutActorInterface;
};

// Opens the room's doors at the start of its cut.
struct ADVDoorOpenActor : ICutActorInterface {
    explicit ADVDoorOpenActor(const Sequences&) {}
    void onEnter() override;
};

}  // namespace Ovra
