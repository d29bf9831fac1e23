// Shows a text character by character. With Loop, starts again after a pause.
#pragma once
#include "ui/core/VyxoGUI.h"

namespace Vyxo::Components {

class VyxoScrollText : public SceneBehaviour {
    COMPONENT(VyxoScrollText, SceneBehaviour)
public:
    bool IsPlay = true;
    std::string DisplayText;       // a new text starts from the beginning
    float CharScrollSpeed = 0.2f;  // seconds for each character
    bool Loop = false;
    float LoopWaitTime = 1;

    void Reset();

    void OnStart() override;
    void OnStep() override;

private:
    void Begin();

    VyxoGUI text_;
    float currentTime_ = 0, currentTotalTime_ = 0;
    std::string currentText_;
    int length_ = 0, shown_ = 0;  // in UTF-16 units
};

}  // namespace Vyxo::Components
