// The last stop before the home: takes the player out of a lounge that is gone, and offers to take up a live or a job that
// was cut short. It is seen only when there is something to ask.
#pragma once
#include "session/LiveSceneParameter.h"
#include "shell/views/ViewBase.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {

class RestartCheckView : public ViewBase {
    COMPONENT(RestartCheckView, ViewBase)
public:
    static constexpr Ovra::ViewType defaultNextView_ = Ovra::ViewType::SceneTransition;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnJumpViewing(Ovra::ViewType to) override;

private:
    // What a live that was cut short can come to.
    enum class LiveState { None, Resumable, Failed, Expired, Kept };  // kept: the server can't be asked about it

    void RestoreLastLiveSetting();
    Routine CheckLounge();
    Routine CheckLive();
    LiveState Compare();  // the pending live with its record on this device
    Routine CheckJob();

    void ShowLivePopup();
    void ShowLiveResumePopup();
    void ShowLiveGiveUpPopup();
    void ShowJobPopup();
    void ShowJobResumePopup();
    void ShowJobGiveUpPopup();

    Routine GiveUpLive(bool jumps);
    void ResumeLive();
    void ResumeJob();
    Routine CancelJob();

    LiveState live_ = LiveState::None;
    bool isJob_ = false;
    bool isJobFailure_ = false;  // it is offered no longer
    bool isLoungeClose = false;
    Connection::PendingSong pending_;
    Asset<Live::LiveSceneParameterData> liveParam_;  // of the record
    bool isLivePlayLog_ = false;                     // there is a record
    bool isAnswered_ = false;                        // the server has told what is pending
};

}  // namespace Ovra::Lumeth
