// How the last live went. The server learns of it first; then the panels show one after the other, each until the player
// says OK, and at last what the live has released.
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
    Routine APIRequestController(Setting liveData, Result resultData);  // finishReplay_ is there if there is something to show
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
    bool isHomeJump_ = false, isEventStoryJump_ = false;  // the player has chosen a story that the live has released
    Asset<SceneObject> rankUpBlueprint_;
};

}  // namespace Ovra::Lumeth::LiveResult
