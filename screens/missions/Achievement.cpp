/*
 * Shows or hides the parts of a badge according to its id and whether it has been earned, then
 * attaches the picture for a known id.
 */
#include "screens/missions/Achievement.h"

#include "assets/SpriteAssetManager.h"
#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "frame/data/LocalData.h"

namespace Ovra {

void Achievement::SetAchievementID(int iAchievementID, bool isEarned) {
    const bool isKnown = iAchievementID >= 0;
    AchievementImage->Host()->SetActive(isKnown);
    UnknownImage->Host()->SetActive(!isKnown);
    Shadow->SetActive(isKnown && !isEarned);
    // Type 2 shows Frames[1]. Both 0, for a badge that is unknown or not earned, and -1, for a
    // missing entry, match no frame.
    const int frame = isKnown && isEarned ? LocalData::Instance()->GetInt(Format("frame_type_{0}", iAchievementID), -1) : 0;
    for (int i = 0; i < int(Frames.size()); ++i) Frames[size_t(i)]->SetActive(i + 1 == frame);
    if (!isKnown) return;
    const std::string name = Format("achievement_{0:D3}", iAchievementID);
    SpriteAssetManager::Instance()->AttachSprite(name, name, AchievementImage);
}

}  // namespace Ovra

DESCRIBE(Ovra::Achievement, FIELDS(AchievementImage, UnknownImage, Shadow, Frames))
