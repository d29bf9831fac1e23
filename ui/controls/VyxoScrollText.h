// Reveals a text on its label character by character, and again after a pause when asked to.
#pragma once
#include "ui/core/VyxoGUI.h"

namespace Vyxo::Components {

class VyxoScrollText : public SceneBehaviour {
    COMPONENT(VyxoScrollText, SceneBehaviour)
public:
    bool IsPlay = true;
    std::string DisplayText;  // a change starts anew
    float CharScrollSpeed = 0.2f;  // seconds a character
    bool Loop = false;
    float LoopWaitTime = 1;

    void Reset();

    void OnStart() override;
    void OnStep() override;

private:
    void Begin();

    VyxoGUI mText;
    float mCurrentTime = 0, mCurrentTotalTime = 0;
    std::string mCurrentText;
    int mLength = 0, mShown = 0;  // in UTF-16 units
};

}  // namespace Vyxo::Components
