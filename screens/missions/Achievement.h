// The badge of a producer's achievement. Once earned, it has a bronze, silver or gold frame.
#pragma once
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

class Achievement : public NestBlueprintSceneBehaviour {
    COMPONENT(Achievement, NestBlueprintSceneBehaviour)
public:
    Ref<Image> AchievementImage, UnknownImage;
    Ref<SceneObject> Shadow;               // covers a badge that the player hasn't earned yet
    std::vector<Ref<SceneObject>> Frames;  // indexed by frame type - 1

    void SetAchievementID(int iAchievementID, bool isEarned = true);  // negative: shows UnknownImage
};

}  // namespace Ovra
