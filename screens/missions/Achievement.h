// The badge of a producer's achievement, in a frame of its kind.
#pragma once
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

class Achievement : public NestBlueprintSceneBehaviour {
    COMPONENT(Achievement, NestBlueprintSceneBehaviour)
public:
    Ref<Image> AchievementImage, UnknownImage;
    Ref<SceneObject> Shadow;              // lies over a badge that is still to be earned
    std::vector<Ref<SceneObject>> Frames;  // by frame type, counted from 1

    void SetAchievementID(int iAchievementID, bool isEarned = true);  // negative: none
};

}  // namespace Ovra
