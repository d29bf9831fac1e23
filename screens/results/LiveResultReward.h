// The panel that shows what the producer has earned, and the guest.
#pragma once
#include "catalog/ProfileUtility.h"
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
    Ref<SceneObject> warningText;  // shown for lives paid with tickets: they give no experience, no money, and no reward boxes except an event's
    Ref<Image> irRank_, irGuestRank_;
    Ref<Achievement> irGuestAchievement_;
    Ref<Vyxo::CustomGUI::VyxoButton> irGuestButton_;
    Ref<Lumeth::DropReward> irDropReward_;
    Ref<SceneObject> irExpBarRect_;

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReply);
    Routine Play(bool iIsTutorial);
    void OnFriendApply();

private:
    void ShowExp(const ProfileUtility::Exp& exp);
    Routine ExpUp(int iBeginExp, int iEndExp, int iBeginLv, double iInterval);
    void ShowGuest();

    Reply finishReply_;
};

}  // namespace LiveResult
}  // namespace Lumeth
}  // namespace Ovra
