// The popup for one achievement: its badge, and how it is earned.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class Achievement;

namespace Lumeth {

class AchivementContent : public ViewPopupContentBase {
    COMPONENT(AchivementContent, ViewPopupContentBase)
public:
    Ref<Achievement> AchivementImage;
    Ref<SceneObject> AchivementName, AchivementText;

    void SetInfo(int iAchievementId, bool unlock);
    void Initialize() override;

private:
    int achievementId_ = 0;
    bool unLock_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
