// Base of the result screens of lives and of the tutorial. They show one panel after the other, each until the player presses OK.
#pragma once
#include "screens/results/LiveResultPanel.h"
#include "shell/views/ViewBase.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth::LiveResult {

class LiveResultFan;
class LiveResultPlayScore;
class LiveResultReward;

class ResultViewBase : public ViewBase {
    COMPONENT(ResultViewBase, ViewBase)
public:
    using Setting = LiveResultPanel::Setting;
    using Result = LiveResultPanel::Result;

    Ref<SceneObject> irOKBtn_;
    Ref<Vyxo::CustomGUI::VyxoButton> skipFilterButton;  // covers the panels, but not the OK button
    Ref<LiveResultPlayScore> irLiveResultPlayScore_;
    Ref<LiveResultReward> irLiveResultReward_;
    Ref<LiveResultFan> irLiveResultFan_;

    std::string PlaceFor(const std::any& jumpParam) const override;  // the live's stage
    void OnClickOK();
    void OnClickViewReturn() override {}  // the player can't go back
    void OnWake() override;

protected:
    ResultViewBase() = default;
    Routine OnBeginView() override;
    Routine OnEndView() override;
    virtual Routine Play() = 0;

    Routine PlayScore();
    Routine Enter(LiveResultPanel* panel);  // the panel slides in
    Routine Leave(LiveResultPanel* panel);
    void SkipWith(LiveResultPanel* panel);  // from now on, taps to skip also reach this panel
    Routine WaitOK();

    LiveResultPanel::Reply finishReply_;
    bool isPushOK_ = false;  // true while the screen waits for OK
};

}  // namespace Ovra::Lumeth::LiveResult
