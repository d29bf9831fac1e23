// The last stop before the home: takes the player out of a lounge that is gone, finishes stories and a purchase that the server
// hasn't heard of, and offers to take up a live or a job that was cut short. It is seen only when there is something to ask.
#pragma once
#include <functional>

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
    Routine OnUpdateCoroutine() override;
    void OnJumpViewing(Ovra::ViewType to) override;

private:
    void RestoreLastLiveSetting();
    std::optional<Ovra::ViewType> UntoldResult();
    Live::LiveSceneParameterData& TakeRecord();  // of the last live
    Routine CheckLounge();
    Routine CheckLive();
    bool HasRecord() const;  // of the pending live, on this device
    Routine CheckJob();

    Routine Tell(const char* titleKey, const char* messageKey);
    Routine AskToGoOn(const char* titleKey, const char* messageKey, const char* giveUpKey, void (RestartCheckView::*goOn)());
    Routine AskForLive();
    Routine AskForJob();

    Routine GiveUpLive();
    void ResumeLive();
    void ResumeJob();
    Routine GiveUpJob();

    std::vector<std::function<Routine()>> asks_;  // one after the other, what there is to tell or to ask
    Ovra::ViewType next_ = defaultNextView_;      // after these
    Connection::PendingSong pending_;
};

}  // namespace Ovra::Lumeth
