// Asks whether to measure the player's delay.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class TimingAdjustContent : public ViewPopupContentBase {
    COMPONENT(TimingAdjustContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Navi/TimingAdjust/TimingAdjustContent";

    // Closes with Ok to measure, Cancel to set the delay without measuring.
    static Ref<TimingAdjustContent> ShowPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
