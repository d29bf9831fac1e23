// Shows the player's delay in steps. The player can change it, try it out or keep it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Slider;

namespace Ovra {

class VyxoText;

class TimingAdjustResultContent : public ViewPopupContentBase {
    COMPONENT(TimingAdjustResultContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Navi/TimingAdjust/TimingAdjustResultContent";
    static constexpr PopupAnswer TestLive{2};
    using ValueCallback = std::function<void(float)>;

    Ref<VyxoText> message;
    Ref<SceneObject> goTiming;  // its text shows the value
    Ref<Slider> sliderTiming;
    ValueCallback OnSliderValueChangedCallback;

    // Closes with Cancel to measure again, Ok to keep the value, or TestLive. iOnValueChanged isn't called for the first value.
    static Ref<TimingAdjustResultContent> ShowPopup(int iSliderValue, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {},
                                                    ValueCallback iOnValueChanged = {});

    void OnTestLiveBtn();
    void OnAddSlicerValue(float iStep);
    void OnSetSlicerValue(float iValue);
    void OnSliderValueChanged(float iValue);
    void SetSlicerValue(float iValue);
    int GetSlicerValue() const;

private:
    void ShowValue();
};

}  // namespace Ovra
