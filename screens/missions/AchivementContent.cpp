#include "screens/missions/AchivementContent.h"

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "screens/missions/Achievement.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void AchivementContent::SetInfo(int achiId, bool unlock) {
    achivementId = achiId;
    unLock = unlock;
    Vyxo::GetGUI(AchivementName).SetText(ProfileUtility::GetAchivementNameText(achiId));
    Vyxo::GetGUI(AchivementText).SetText(TextOf(Format("ld_achievement_desc_{0}", achiId)));
}

void AchivementContent::Initialize() {
    ViewPopupContentBase::Initialize();
    AchivementImage->SetAchievementID(achivementId, unLock);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::AchivementContent, FIELDS(AchivementImage, AchivementName, AchivementText))
