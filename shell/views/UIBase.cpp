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
    SlideIn(iAnimationTime, iReverseFlg, [this] { GetGUI(this).SetEnableCollision(true); });
}

void UIDisplayGroupBase::Hidden(float iAnimationTime, bool iReverseFlg) {
    GetGUI(this).SetEnableCollision(false);
    SlideOut(iAnimationTime, iReverseFlg, [this] { UIObject->SetActive(false); });
}

Routine UIDisplayGroupBase::WaitAnimation() { co_await GetGUI(this).WaitAnimation(); }

// A group fills its parent while it rests. On its way it keeps the size that it has.
static void AttachToEdges(Rectangle& place) {
    place.SetAnchors({0, 0}, {1, 1});
    place.SetOffsetMin({});
    place.SetOffsetMax({});
}
static void DetachFromEdges(Rectangle& place) {
    const Vector2 size = place.Size();
    const float y = place.AnchoredPosition().y;
    place.SetPivot({0, 0.5f});
    place.SetAnchors({0, 0.5f}, {0, 0.5f});
    place.SetSize(size);
    place.SetAnchoredPosition({0, y});
}

void UIDisplayGroupBase::SlideIn(float time, bool isReversed, std::function<void()> onEnd) {
    const auto gui = GetGUI(this);
    Rectangle& place = *Place().Rect();
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    const auto rest = [&place, onEnd = std::move(onEnd)] {
        AttachToEdges(place);
        onEnd();
    };
    if (time <= 0) return rest();
    DetachFromEdges(place);
    const float from = isReversed ? -place.Width() : place.Width();
    gui.SetPositionX(from);
    gui.AnimMoveX(from, 0, time, 0, Vyxo::Easing::VyxoEaseOutQuad(), rest);
}

void UIDisplayGroupBase::SlideOut(float time, bool isReversed, std::function<void()> onEnd) {
    const auto gui = GetGUI(this);
    Rectangle& place = *Place().Rect();
    DetachFromEdges(place);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    const float to = isReversed ? place.Width() : -place.Width();
    if (time <= 0) {
        gui.SetPositionX(to);
        return onEnd();
    }
    gui.AnimMoveX(0, to, time, 0, Vyxo::Easing::VyxoEaseOutQuad(), std::move(onEnd));
}

// ---- view area: it stays active, slid out of sight ----

void UIView::Show(float iAnimationTime, bool iReverseFlg) {
    GetGUI(UIObject).SetEnableCollision(false);
    SlideIn(iAnimationTime, iReverseFlg, [this] { GetGUI(UIObject).SetEnableCollision(true); });
}

void UIView::Hidden(float iAnimationTime, bool iReverseFlg) {
    GetGUI(UIObject).SetEnableCollision(false);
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
DESCRIBE(Ovra::UIFilter)
