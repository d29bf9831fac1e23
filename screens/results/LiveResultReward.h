// The third panel: what the producer has earned, and who has helped.
#pragma once
#include "screens/results/LiveResultPanel.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class Achievement;

namespace Lumeth {

class DropReward;

namespace LiveResult {

class LiveResultReward : public LiveResultPanel {
    COMPONENT(LiveResultReward, LiveResultPanel)
public:
    Ref<Text> irLv_, irExp_, irAddExp_, irMoney_, irAddMoney_, irGuestName_;
    Ref<SceneObject> levelMax, expAdd, moneyAdd, moneyOverText;
    Ref<SceneObject> warningText;  // for lives paid with tickets, which give none of this
    Ref<Image> irRank_, irGuestRank_;
    Ref<Achievement> irGuestAchievement_;
    Ref<Vyxo::CustomGUI::VyxoButton> irGuestButton_;
    Ref<Lumeth::DropReward> irDropReward_;
    Ref<SceneObject> irExpBarRect_;

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReplay);
    Routine Play(bool iIsTutorial);
    void OnFriendApply();

    // A producer's experience as the bar shows it.
    struct Exp {
        int level, exp, need;
    };
    static Exp ExpAt(int total, int level);  // rises with the total

private:
    void ShowExp(const Exp& exp);
    Routine ExpUp(int iBeginExp, int iEndExp, int iBeginLv, int iEndLv, double iInterval);
    void ShowGuest();

    Reply finishReplay_;
};

}  // namespace LiveResult
}  // namespace Lumeth
}  // namespace Ovra
