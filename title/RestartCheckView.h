// The last screen before the home. It leaves a dissolved lounge, reports stories and a purchase that the server doesn't know yet,
// and offers to resume an interrupted live or job. It is visible only when there is something to tell or ask.
#pragma once
#include <functional>

#include "session/LiveSceneParameter.h"
#include "shell/views/ViewBase.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {

class RestartCheckView : public ViewBase {
    COMPONENT(RestartCheckView, ViewBase)
public:
    static constexpr Ovra::ViewType defaultNextView_ = Ovra::ViewType::SceneTransition;  // leads to the home

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    void OnJumpViewing(Ovra::ViewType to) override;

private:
    void RestoreLastLiveSetting();
    std::optional<Ovra::ViewType> PrepareResult();
    Live::LiveSceneParameterData& ApplyRecord();  // sets the live's parameters from the record
    Routine CheckLounge();
    Routine CheckLive();
    bool HasRecord() const;  // whether this device has the record of the pending live
    Routine CheckJob();

    Routine Tell(const char* titleKey, const char* messageKey);
    Routine AskToResume(const char* titleKey, const char* resumeKey, const char* cancelKey, void (RestartCheckView::*resume)());
    Routine AskForLive();
    Routine AskForJob();

    Routine CancelLive();
    void ResumeLive();
    void ResumeJob();
    Routine CancelJob();

    std::vector<std::function<Routine()>> questions_;  // messages and questions for the player, in order
    Ovra::ViewType next_ = defaultNextView_;           // the screen that opens after these
    Connection::PendingSong pending_;
};

}  // namespace Ovra::Lumeth
