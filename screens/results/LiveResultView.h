// Reports a live to the server. If it was played to its end and was no rehearsal, panels then show the result, one by one; the player
// presses OK to go on. On the last panel, popups show what the live has unlocked.
#pragma once
#include "assets/SpritePack.h"
#include "screens/results/LiveReport.h"
#include "screens/results/ResultViewBase.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth::LiveResult {

class LiveResultSongReward;

class LiveResultView : public ResultViewBase {
    COMPONENT(LiveResultView, ResultViewBase)
public:
    Ref<LiveResultSongReward> irLiveResultSongReared_;

protected:
    Routine OnInitialize() override;
    Routine Play() override;

private:
    // ---- the report ----
    Routine APIRequestController(Setting liveData, Result resultData);  // sets finishReply_ if there is something to show
    Routine LiveFinish(Setting liveData, Result resultData);
    Routine RehearsalFinish(Result resultData);
    Routine Break(Result resultData, bool isRehearsal);
    void JumpController();
    void OfferAgain();

    // ---- the panels ----
    Routine PlaySongReward();
    Routine PlayReward();
    Routine PlayFan();

    // ---- what the live has unlocked ----
    Routine PlayRankUp();
    Routine PlayReleaseSong();
    Routine PlayMission();
    Routine PlayReleaseEventStory();
    Routine PlayReleaseStory();

    int songId_ = 0, centerIdolId_ = 0;
    Releases releases_;
    bool isEventTour_ = false;
    bool isGashaPopUpDisplayed_ = false;
    bool isHomeJump_ = false, isEventStoryJump_ = false;  // the player goes to read the unlocked main story (isHomeJump_) or event story
    Asset<SceneObject> rankUpBlueprint_;
};

}  // namespace Ovra::Lumeth::LiveResult
