// One title: its badge, and how it is earned.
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

    void SetInfo(int achiId, bool unlock);
    void Initialize() override;

private:
    int achivementId = 0;
    bool unLock = false;
};

}  // namespace Lumeth
}  // namespace Ovra
