// The dialogs of a live. Each tells what the player chose by one DialogResult, and none lets a live go on while something
// outside holds it.
#pragma once
#include <functional>
#include <string>

#include "frame/popups/CommonPopupWindow.h"
#include "live/core/GameModes.h"

namespace Ovra::Live {

using DialogCallback = std::function<void(DialogResult)>;

// Go on, or retire after another question.
class PausePopup {
public:
    PausePopup(std::string songName, DialogCallback callback);
    ~PausePopup() { Close(); }
    PausePopup(const PausePopup&) = delete;

    bool IsClosing() const { return !popup_ && !confirm_; }
    void Close();

private:
    void Open();
    void Confirm();

    std::string songName_;
    DialogCallback callback_;
    Ref<CommonPopupWindow> popup_, confirm_;
};

namespace LivePopups {

void ShowSkip(bool isMV, DialogCallback callback);
void ShowShortOfLife(int numContinue, DialogCallback callback);
void ShowTutorial(int part, DialogCallback callback);  // 0 to 3
void ShowTutorialRetry(DialogCallback callback);
void ShowCalibrationStart(DialogCallback callback);
void ShowCalibrationStop(DialogCallback callback);
// With the delay in milliseconds, which may be no number; the player's choice comes back in steps.
void ShowCalibrationResult(float noteDelay, DialogCallback callback, std::function<void(int)> onValueChanged);
void ShowCalibrationEnd(DialogCallback callback);

}  // namespace LivePopups
}  // namespace Ovra::Live
