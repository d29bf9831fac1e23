/*
 * Makes the parts of the frame appear and vanish: display groups slide sideways, the filter fades.
 * Slide and the filter's methods destroy older animations before they start one, so that two don't
 * move the same object. A group takes no touches while it slides; Show allows them again at the
 * end, and Hidden leaves them off.
 */
#include "shell/views/UIBase.h"

#include "shell/views/UIDisplayGroupBase.h"
#include "shell/views/UIFilter.h"
#include "shell/views/UIView.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Vyxo::GetGUI;

bool UIBase::IsAnimation() const { return GetGUI(UIObject).IsAnimation(); }

// ---- sliding ----

void UIDisplayGroupBase::Show(float iAnimationTime, bool iReverseFlg) {
    UIObject->SetActive(true);
    GetGUI(this).SetEnableCollision(false);
    // With a time of 0, Slide calls this at once.
    SlideIn(iAnimationTime, iReverseFlg, [this] { GetGUI(this).SetEnableCollision(true); });
}

void UIDisplayGroupBase::Hidden(float iAnimationTime, bool iReverseFlg) {
    GetGUI(this).SetEnableCollision(false);
    // The object stays active until the slide ends, else nothing would be seen of it.
    SlideOut(iAnimationTime, iReverseFlg, [this] { UIObject->SetActive(false); });
}

Routine UIDisplayGroupBase::WaitAnimation() { co_await GetGUI(this).WaitAnimation(); }

// Moves the group without resizing it, so objects that are created in it meanwhile get the right size.
void UIDisplayGroupBase::SlideIn(float time, bool isReversed, std::function<void()> onEnd) {
    const float width = GetGUI(this).GetWidth();
    // A group 1000 wide comes from 1000 and moves left to 0, or from -1000 if reversed.
    Slide(isReversed ? -width : width, 0, time, std::move(onEnd));
}

void UIDisplayGroupBase::SlideOut(float time, bool isReversed, std::function<void()> onEnd) {
    const float width = GetGUI(this).GetWidth();
    // Continues in the direction of SlideIn: the same group leaves to -1000, or to 1000 if
    // reversed.
    Slide(0, isReversed ? width : -width, time, std::move(onEnd));
}

void UIDisplayGroupBase::Slide(float from, float to, float time, std::function<void()> onEnd) {
    const auto gui = GetGUI(this);
    gui.DestroyAllAnimationController();
    // A fade that was cut short may have left the group partly transparent.
    gui.SetAlpha(1);
    gui.SetPositionX(time > 0 ? from : to);
    if (time > 0) gui.AnimMoveX(from, to, time, 0, Vyxo::Easing::VyxoEaseOutQuad(), std::move(onEnd));
    else onEnd();
}

// ---- view area: Hidden leaves it active, outside the screen ----

void UIView::Show(float iAnimationTime, bool iReverseFlg) {
    GetGUI(UIObject).SetEnableCollision(false);
    SlideIn(iAnimationTime, iReverseFlg, [this] { GetGUI(UIObject).SetEnableCollision(true); });
}

void UIView::Hidden(float iAnimationTime, bool iReverseFlg) {
    GetGUI(UIObject).SetEnableCollision(false);
    // The callback is empty but needed: Slide calls it unchecked when the time is 0.
    SlideOut(iAnimationTime, iReverseFlg, [] {});
}

void UIView::Reset() {
    const auto gui = GetGUI(UIObject);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    gui.SetEnableCollision(true);
    gui.SetActive(false);
}

// ---- filter ----

void UIFilter::Show(float iAnimationTime, bool) {
    if (IsShow()) return;
    // A caller that wants the black area has to switch it on after Show.
    if (DarkObject) DarkObject->SetActive(false);
    const auto gui = GetGUI(UIObject);
    gui.SetActive(true);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(iAnimationTime > 0 ? 0 : 1);
    if (iAnimationTime > 0) gui.AnimFade(0, 1, iAnimationTime);
}

void UIFilter::Hidden(float iAnimationTime, bool) {
    if (!IsShow()) return;
    const auto gui = GetGUI(UIObject);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(iAnimationTime > 0 ? 1 : 0);
    // IsShow stays true until the fade has ended. gui is captured by value, since the local
    // variable is gone by then.
    if (iAnimationTime > 0) gui.AnimFade(1, 0, iAnimationTime, 0, {}, [gui] { gui.SetActive(false); });
    else gui.SetActive(false);
}

void UIFilter::Reset() {
    const auto gui = GetGUI(UIObject);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    gui.SetEnableCollision(true);
    gui.SetActive(false);
}

Routine UIFilter::WaitAnimation() { co_await GetGUI(UIObject).WaitAnimation(); }

}  // namespace Ovra

DESCRIBE(Ovra::UIBase, FIELDS(UIObject))
DESCRIBE(Ovra::UIDisplayGroupBase)
DESCRIBE(Ovra::UIView)
DESCRIBE(Ovra::UIFilter, FIELDS(DarkObject))
