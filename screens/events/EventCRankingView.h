// An event's two rankings: one by points, one by best score.
#pragma once
#include "assets/BindingAssetBundleUI.h"
#include "screens/events/EventCRankingParts.h"
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class EventCRankingView : public ViewBase {
    COMPONENT(EventCRankingView, ViewBase)
public:
    // The argument with which the event's top screen opens this one.
    struct JumpArgs {
        int EventID = 0;
        std::vector<Connection::MstEventRankingRewardStatus> EventPtRankingRewardList;
        std::vector<Connection::MstEventHighScoreRankingRewardStatus> HighScoreRankingRewardList;
    };

    Ref<BindingAssetBundleUI> BindingUI;
    Ref<EventCRankingInfomation> Infomation;
    Ref<EventCRankingBorderSelector> BorderSelector;
    std::vector<Ref<EventCRankingScroll>> Scrolls;  // by tab
    Ref<OvraButton> BorderSelectorButton;
    Ref<Text> NothingText;

    void OnClickViewReturn() override;
    void OnChangeTab(int iSelectedId, int iPrevId);
    void OnClickJumpRank(int row);  // index in PickUpBorders; -1: the player's rank
    void OnClickBorderSelect();

protected:
    Routine OnInitialize() override;
    void OnUpdate() override;
    virtual const char* TextPrefix() const { return "eventview_event_c_"; }

private:
    Routine _InitializeUI(int event);
    Routine _InitializeRankingData(JumpArgs args);
    void ShowLists();
    void _ChangeTabIndex(int tab);
    void _JumpRank(int rank, std::function<void(bool)> callback);
    void ClearTarget();
    EventCRankingData& Data() const { return *data_[size_t(selectTabIndex_)]; }
    EventCRankingScroll& List() const { return *Scrolls[size_t(selectTabIndex_)]; }

    int selectTabIndex_ = 0;
    int pressJumpDisplayRank_ = -1;                         // the rank that the latest jump has put into the top row; -1 once the list has moved
    std::vector<std::shared_ptr<EventCRankingData>> data_;  // by tab
};

}  // namespace Ovra::Lumeth
