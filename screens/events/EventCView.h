// The top screen of an event in which lives give points and special items. Playing the event's song costs such items.
#pragma once
#include <array>

#include "assets/BindingAssetBundleUI.h"
#include "shell/views/ViewBase.h"
#include "wire/Events.h"

class Text;

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class EventCView : public ViewBase {
    COMPONENT(EventCView, ViewBase)
public:
    enum class ButtonId { RewardCard, Mission, RewardList, Ranking, Rule, Help, Close, Num };
    enum class RankingStateButtonId { Ranking, RewardDetail, EventLive, EXCardDetail };

    std::vector<Ref<OvraButton>> buttonsArray;  // by ButtonId
    // By RankingStateButtonId; disabled after the event (Ranking: only while ranks are counted).
    std::vector<Ref<OvraButton>> rankingStateTargetButtons;
    Ref<Text> periodText, accumulationPoint, eventPointRank, highScoreRank, nextRewardPoint, itemCount, itemCountTitle;
    Ref<Text> comuTitle, nextComuPoint, exCardName, exCardMasterRank;
    Ref<SceneObject> missionNewIcon, newIcon, displayEventUI, upperButtonsUI;
    Ref<BindingAssetBundleUI> bindingUI;
    std::vector<Ref<Image>> bgImages;

    // ---- buttons ----
    void OnLiveButton();
    void OnEventComuButton();
    void OnMissionButton();
    void OnRewardButton();
    void OnRewardListButton();
    void OnRankingButton();
    void OnRuleButton();
    void OnHelpButton();
    void OnUIHiddenButton();
    void OnClickViewReturn() override;  // if the controls are hidden, shows them again; else goes back
    void OnBackGroundImageClick();
    void OnAchievementDetail();
    void OnExCardDetail();

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

    // ---- overridden by the tour ----
    virtual Connection::EventType Kind() const { return Connection::EventType::Macaroon; }
    virtual Ovra::ViewType RewardView() const { return Ovra::ViewType::EventCReward; }
    virtual Ovra::ViewType RankingView() const { return Ovra::ViewType::EventCRanking; }
    virtual Routine FetchEvent();  // fills eventType3Reply_
    virtual void ShowItemCount();  // how many items (tour: tickets) the player has for the event's song
    virtual void ShowRewardDetail(const std::vector<Connection::EventRewardItemStatus>& items, int pointsLeft);
    virtual void ShowCardDetail(const Connection::EventRewardCardStatus& card);

    bool IsOver() const { return State() >= Connection::RankingReleaseState::Aggregate; }

    std::optional<Connection::EventStatus> eventStatus_;
    std::shared_ptr<Connection::GetEventType3Reply> eventType3Reply_;

private:
    using EventStoryStatus = Connection::EventStoryStatus;

    Routine FindEvent();
    bool NeedsNewLogin();  // true after new data or a new day: the player must log in again
    Routine LoadState();
    bool AreRanksFresh() const;
    Routine GetMyRankingParam();
    RoutineOf<std::shared_ptr<Connection::RankingStatus>> FetchRank(Connection::RankingType type);
    Routine PlayMusic();

    void ShowState();
    void ShowPeriod();
    void ShowRanks();
    void ShowNextReward();
    void ShowStories();
    void ShowCard();
    void ShowUI(bool isShown);
    void FitPicture() const;
    Routine PlayStory(int number);
    template <class... Values> std::string EventText(std::string_view name, const Values&... values) const;  // the text for this kind of event

    Connection::RankingReleaseState State() const { return eventType3Reply_->ranking_release_state; }
    int Points() const { return eventType3Reply_->event_point.point; }

    std::vector<EventStoryStatus> localEventStoryList_;
    std::optional<EventStoryStatus> currentCommu_;
    std::optional<Connection::MstEventRankingPointRewardStatus> nextReward_;
    bool isUIHidden_ = false, isShowRulePopup_ = false, isShowBoostRulePopup_ = false;
    bool isFromIntro_ = false;  // the event's opening story has just ended
};

}  // namespace Ovra::Lumeth
