// The badge of a producer's achievement, in a frame of its kind.
#pragma once
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

class Achievement : public NestBlueprintSceneBehaviour {
    COMPONENT(Achievement, NestBlueprintSceneBehaviour)
public:
    Ref<Image> AchievementImage, UnknownImage;
    std::vector<Ref<SceneObject>> Frames;  // by frame type, counted from 1

    void SetAchievementID(int iAchievementID);  // negative: none
};

}  // namespace Ovra
