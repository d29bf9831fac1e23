// The result of the last live. First it is reported to the server. Then the panels follow one by one, each until the player presses
// OK, and finally what the live has unlocked.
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
    Routine APIRequestController(Setting liveData, Result resultData);  // sets finishReplay_ if there is something to show
    Routine LiveFinish(Setting liveData, Result resultData);
    Routine RehearsalFinish(Result resultData);
    Routine Break(Result resultData, bool isRehearsal);
    void JumpController();
    void OfferAgain();

    // ---- the panels ----
    Routine PlaySongReward();
    Routine PlayReward();
    Routine PlayFan();

    // ---- what has come of it ----
    Routine PlayRankUp();
    Routine PlayReleaseSong();
    Routine PlayMission();
    Routine PlayReleaseEventStory();
    Routine PlayReleaseStory();

    int songId_ = 0, centerIdolId_ = 0;
    Releases releases_;
    bool isEventTour_ = false;
    bool isGashaPopUpDisplayed_ = false;
    bool isHomeJump_ = false, isEventStoryJump_ = false;  // the player has chosen to read an unlocked story
    Asset<SceneObject> rankUpBlueprint_;
};

}  // namespace Ovra::Lumeth::LiveResult
