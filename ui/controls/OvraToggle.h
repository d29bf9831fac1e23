// A toggle with a click sound.
#pragma once
#include "ui/controls/VyxoToggle.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

class OvraToggle : public Vyxo::CustomGUI::VyxoToggle {
    COMPONENT(OvraToggle, VyxoToggle)
public:
    SEType ClickSEType = SEType::Decide;

protected:
    void OnAcceptedClick() override;
};

}  // namespace Ovra
