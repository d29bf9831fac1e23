// The 3D set of a story: the home's entrance.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

constexpr int RoomOfStories = 2;

class ThreeDBGActor : public ICutActorInterface {  // on another render layer
public:
    explicit ThreeDBGActor(const Sequences& row) : ICutActorInterface(row), layerName_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string layerName_;
};

struct Set3dBGActor : ICutActorInterface {  // a story with such a row has the set from the beginning
    using ICutActorInterface::ICutActorInterface;
};

// Opens the doors at the start of its cut.
struct ADVDoorOpenActor : ICutActorInterface {
    explicit ADVDoorOpenActor(const Sequences&) {}
    void onEnter() override;
};

}  // namespace Ovra
