// Ends a talk at the home.
#pragma once
#include <functional>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth::Home {

class LumethHomeSkipButton : public Vyxo::SceneBehaviourSingleton<LumethHomeSkipButton> {
    COMPONENT(LumethHomeSkipButton, SceneBehaviour)
public:
    void SetButtonActive(bool active);
    void SetListener(std::function<void()> action);  // none: nobody listens

    void OnWake() override;

private:
    Ref<Vyxo::CustomGUI::VyxoButton> button_;
};

}  // namespace Ovra::Lumeth::Home
