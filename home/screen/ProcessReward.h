// Shows the rewards of stories, talks, mails and the login in the home, one after the other.
#pragma once
#include "session/GameData.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Lives.h"

namespace Ovra {
class CommonPopupWindow;
class GashaTicketGaugeContent;
}  // namespace Ovra

namespace Ovra::Lumeth::Home {

class NotificationNode;

class ProcessReward : public Vyxo::SceneBehaviourSingleton<ProcessReward> {
    COMPONENT(ProcessReward, SceneBehaviour)
public:
    void StartUpdate() { startUpdate_ = true; }  // call it when the home is ready
    void Cancel();                               // call it when the home closes; the remaining rewards are shown at the next visit
    static bool IsExistRewardData();
    bool IsExecuting() const { return executeRoutine_.IsRunning(); }

    // ---- notifications of items ----

    static Routine ItemRewardSub(std::vector<Connection::RewardItemStatus> reward_list, std::string title_text_key);
    static Routine ItemAndGashaRewardSub(std::string title, Connection::LiveResultDropReward drop_reward, Connection::ResultGashaMedal result_gasha);
    static std::string GetRewardItemText(const Connection::RewardItemStatus& reward);
    static Routine WaitPopup();  // until the player can see the next reward

    void OnStep() override;
    void OnDestroyed() override { Cancel(); }

private:
    Routine Execute();
    static Routine TellContact(Connection::FinishContactReply& contact);
    Routine ShowMissions(std::vector<Connection::MissionStatus>& missions);
    static Routine ShowThanks();
    static Routine ShowAffection(Connection::ResultIdol idol, const char* title_text_key);
    static Routine ShowGashaPoints();
    static Routine Tell(std::string title, std::string text);
    static Routine WaitEnd(Ref<NotificationNode> node);
    static Routine WaitIsOut(Ref<NotificationNode> node);

    bool startUpdate_ = false;
    RoutineHandle executeRoutine_;
    Ref<CommonPopupWindow> missionCompletePopup_, gashaTicketPopup_;
};

}  // namespace Ovra::Lumeth::Home
