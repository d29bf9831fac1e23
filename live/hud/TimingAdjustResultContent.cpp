/*
 * Edits a delay whose only store is the slider. The buttons play a sound and go through
 * SetSlicerValue, which writes the slider and then refreshes the text from it. The slider's own
 * handler refreshes the text too and passes the value on to the caller.
 */
#include "live/hud/TimingAdjustResultContent.h"

#include "engine/toolkit/Slider.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/VyxoText.h"

namespace Ovra {

Ref<TimingAdjustResultContent> TimingAdjustResultContent::ShowPopup(int iSliderValue, HiddenCallback iOnHiddenCallback,
                                                                    DestroyCallback iOnDestroyCallback, ValueCallback iOnValueChanged) {
    const auto content =
        PopupManager::Instance()->ShowContent<TimingAdjustResultContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // The first value is set before the callback is stored, which is why the caller isn't told of
    // it.
    content->SetSlicerValue(float(iSliderValue));
    content->OnSliderValueChangedCallback = std::move(iOnValueChanged);
    return content;
}

void TimingAdjustResultContent::OnTestLiveBtn() {
    PlayDecideSE();
    Hidden(TestLive);
}

void TimingAdjustResultContent::OnAddSlicerValue(float iStep) {
    PlayDecideSE();
    SetSlicerValue(sliderTiming->Value() + iStep);
}

void TimingAdjustResultContent::OnSetSlicerValue(float iValue) {
    PlayDecideSE();
    SetSlicerValue(iValue);
}

void TimingAdjustResultContent::OnSliderValueChanged(float iValue) {
    ShowValue();
    // The callback is optional, and calling an empty std::function would throw.
    if (OnSliderValueChangedCallback) OnSliderValueChangedCallback(iValue);
}

void TimingAdjustResultContent::SetSlicerValue(float iValue) {
    sliderTiming->SetValue(iValue);
    // The text is read back from the slider, so it shows what the slider holds even if that
    // differs from iValue.
    ShowValue();
}

// The cast drops the fraction towards zero: 2.9 gives 2, and -2.9 gives -2.
int TimingAdjustResultContent::GetSlicerValue() const { return int(sliderTiming->Value()); }

void TimingAdjustResultContent::ShowValue() { Vyxo::GetGUI(goTiming).SetText("{0}", sliderTiming->Value()); }

}  // namespace Ovra

DESCRIBE(Ovra::TimingAdjustResultContent, FIELDS(message, goTiming, sliderTiming),
         HANDLERS(OnTestLiveBtn, OnAddSlicerValue, OnSetSlicerValue, OnSliderValueChanged))
