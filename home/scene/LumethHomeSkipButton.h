// The button that ends a talk with an idol of the home.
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
    void SetListener(std::function<void()> action);  // null: removes the listener

    void OnWake() override;

private:
    Ref<Vyxo::CustomGUI::VyxoButton> button_;
};

}  // namespace Ovra::Lumeth::Home
