// Base of the result screens of normal lives and of the tutorial's: shows panels one after the other, each until the player presses
// OK.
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
    Ref<Vyxo::CustomGUI::VyxoButton> skipFilterButton;  // all of the screen, behind the OK button
    Ref<LiveResultPlayScore> irLiveResultPlayScore_;
    Ref<LiveResultReward> irLiveResultReward_;
    Ref<LiveResultFan> irLiveResultFan_;

    void OnClickOK();
    void OnClickViewReturn() override {}  // no way back
    void OnWake() override;

protected:
    ResultViewBase() = default;
    Routine OnBeginView() override;
    Routine OnEndView() override;
    virtual Routine Play() = 0;

    Routine PlayScore();
    Routine Enter(LiveResultPanel* panel);  // it slides in
    Routine Leave(LiveResultPanel* panel);
    void SkipWith(LiveResultPanel* panel);  // from now on taps go to this panel, too
    Routine WaitOK();

    LiveResultPanel::Reply finishReplay_;
    bool isPushOK_ = false;  // waits for it
};

}  // namespace Ovra::Lumeth::LiveResult
