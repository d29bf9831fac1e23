/*
 * Shows one achievement in a popup: SetInfo writes the texts at once but just stores the id and
 * the lock state, and Initialize hands those to the badge, so SetInfo has to come first.
 */
#include "screens/missions/AchivementContent.h"

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "screens/missions/Achievement.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void AchivementContent::SetInfo(int iAchievementId, bool unlock) {
    achievementId_ = iAchievementId;
    unLock_ = unlock;
    Vyxo::GetGUI(AchivementName).SetText(ProfileUtility::GetAchivementNameText(iAchievementId));
    Vyxo::GetGUI(AchivementText).SetText(TextOf(Format("ld_achievement_desc_{0}", iAchievementId)));
}

void AchivementContent::Initialize() {
    ViewPopupContentBase::Initialize();
    AchivementImage->SetAchievementID(achievementId_, unLock_);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::AchivementContent, FIELDS(AchivementImage, AchivementName, AchivementText))
