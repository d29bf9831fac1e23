#include "ui/core/VyxoGUI.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/LineBreaks.h"

namespace Vyxo {

using Components::VyxoGUIAnimationController;

VyxoGUI::VyxoGUI(const Ref<SceneObject>& object) : GO(object) {
    if (!object) return;
    const bool hasRectangle = object->place.Rect();
    const auto take = [](auto& ref, SceneBehaviour* component) {
        using T = typename fields::IsRef<std::decay_t<decltype(ref)>>::Target;
        if (!ref) ref = Cast<T>(component);
    };
    for (SceneBehaviour* component : object->Components()) {
        if (hasRectangle) {
            take(Text, component);
            take(Button, component);
            take(Image, component);
        }
        take(VyxoButton, component);
        take(VyxoToggle, component);
        take(VyxoToggleGroup, component);
    }
}

SceneObject* VyxoGUI::FindDeep(std::string_view name) const {
    for (SceneObject* child : GO->Children()) {
        if (child->Name() == name) return child;
        if (SceneObject* found = child->FindBelow(name)) return found;
    }
    return nullptr;
}

// ---- tree ----

void VyxoGUI::AddChild(const VyxoGUI& child) const { child.GO->SetParent(&*GO, false); }
void VyxoGUI::SetParent(const VyxoGUI& parent, bool worldPositionStays) const { GO->SetParent(&*parent.GO, worldPositionStays); }

std::string VyxoGUI::GetHierarcyPath() const {
    std::string path = GO->Name();
    for (SceneObject* parent = GO->Parent(); parent; parent = parent->Parent()) path = parent->Name() + "/" + path;
    return path;
}

std::vector<Ref<SceneObject>> VyxoGUI::GetChildren(bool inLeafChild, bool includeInactive) const {
    const auto children = GO->Children();
    std::vector<Ref<SceneObject>> found;
    if (!inLeafChild) {
        found.assign(children.begin(), children.end());
    } else if (includeInactive || GO->IsActiveInTree()) {
        GO->Walk(includeInactive ? Search::All : Search::ActiveOnly, [&](SceneObject& object) {
            if (&object != GO) found.emplace_back(&object);
            return false;
        });
    }
    return found;
}

std::vector<VyxoGUI> VyxoGUI::GetChildrenGUI(bool inLeafChild, bool includeInactive) const {
    const auto children = GetChildren(inLeafChild, includeInactive);
    return {children.begin(), children.end()};
}

void VyxoGUI::RemoveChildren() const {
    for (SceneObject* child : GO->Children()) Destroy(child);
}

// ---- place ----

Rectangle& VyxoGUI::Rectangle() const {
    ::Rectangle* rectangle = GO->place.Rect();
    if (!rectangle) RaiseNone(typeid(::Rectangle).name());
    return *rectangle;
}

void VyxoGUI::SetPositionX(float x, bool ignorePivot) const { SetPosition({x, GetPositionY()}, ignorePivot, false); }
void VyxoGUI::SetPositionY(float y, bool ignorePivot) const { SetPosition({GetPositionX(), y}, false, ignorePivot); }

void VyxoGUI::SetPosition(Vector2 position, bool ignoreXPivot, bool ignoreYPivot) const {
    ::Rectangle& rectangle = Rectangle();
    if (ignoreXPivot) position.x += rectangle.Pivot().x * rectangle.Width();
    if (ignoreYPivot) position.y += rectangle.Pivot().y * rectangle.Height();
    rectangle.SetAnchoredPosition(position);
}

void VyxoGUI::SetRootPosition(Vector2 position) const { TF().SetPosition({position.x, position.y, TF().Position().z}); }

Rect VyxoGUI::GetRect() const {
    const ::Rectangle& rectangle = Rectangle();
    const Vector2 size = rectangle.Size(), corner = rectangle.AnchoredPosition() - rectangle.Pivot() * size;
    return {corner.x, corner.y, size.x, size.y};
}

// Position and size are both in world units: the scales of the parents are included.
Rect VyxoGUI::GetRootRect() const {
    const Vector2 size = GetSize() * Vector2(TF().Scale()), corner = GetRootPosition() - Rectangle().Pivot() * size;
    return {corner.x, corner.y, size.x, size.y};
}

bool VyxoGUI::HitTest(Vector2 p) const {
    const Rect rect = GetRootRect();
    return p.x >= rect.x && p.y >= rect.y && p.x <= rect.Max().x && p.y <= rect.Max().y;
}

bool VyxoGUI::HitTest(const VyxoGUI& other) const {
    const Rect a = GetRootRect(), b = other.GetRootRect();
    return a.x <= b.Max().x && b.x <= a.Max().x && a.y <= b.Max().y && b.y <= a.Max().y;
}

HorizontalAnchorType VyxoGUI::GetHorizontalAnchorType() const {
    const float min = Rectangle().AnchorMin().x, max = Rectangle().AnchorMax().x;
    if (min != max) return HorizontalAnchorType::Stretch;
    return min == 0      ? HorizontalAnchorType::Left
           : min == 1    ? HorizontalAnchorType::Right
           : min == 0.5f ? HorizontalAnchorType::Center
                         : HorizontalAnchorType::Other;
}

// The lower edge is called Top here; callers only ask for Stretch.
VerticalAnchorType VyxoGUI::GetVerticalAnchorType() const {
    const float min = Rectangle().AnchorMin().y, max = Rectangle().AnchorMax().y;
    if (min != max) return VerticalAnchorType::Stretch;
    return min == 0      ? VerticalAnchorType::Top
           : min == 1    ? VerticalAnchorType::Bottom
           : min == 0.5f ? VerticalAnchorType::Center
                         : VerticalAnchorType::Other;
}

void VyxoGUI::SetRotateX(float degrees) const {
    const Vector3 now = GetRotate();
    SetRotate({degrees, now.y, now.z});
}
void VyxoGUI::SetRotateY(float degrees) const {
    const Vector3 now = GetRotate();
    SetRotate({now.x, degrees, now.z});
}
void VyxoGUI::SetRotateZ(float degrees) const {
    const Vector3 now = GetRotate();
    SetRotate({now.x, now.y, degrees});
}

// ---- looks ----

void VyxoGUI::SetAlpha(float alpha) const { GO->GetOrAdd<Group>()->alpha = std::clamp(alpha, 0.0f, 1.0f); }
float VyxoGUI::GetAlpha() const {
    const Group* group = GO->Part<Group>();
    return group ? group->alpha : 1;
}
void VyxoGUI::SetEnableCollision(bool enable) const { GO->GetOrAdd<Group>()->takesTouches = enable; }
bool VyxoGUI::IsEnableCollision() const { return GO->GetOrAdd<Group>()->TakesTouches(); }

void VyxoGUI::SetSprite(const Asset<::Sprite>& sprite) const { Image->sprite = sprite; }
Asset<::Sprite> VyxoGUI::GetSprite() const { return Image->sprite; }
void VyxoGUI::SetImageColor(Color color) const { Image->color = color; }
void VyxoGUI::SetShare(float share) const { Image->share = share; }
Color VyxoGUI::GetImageColor() const { return Image->color; }

void VyxoGUI::SetPlainText(std::string_view text) const {
    Text->hasMarkup = false;
    Text->text = text;
}
std::string VyxoGUI::GetText() const { return Text->text; }
void VyxoGUI::ShowText(std::string text) const { Text->text = std::move(text); }
void VyxoGUI::SetFontSize(int size) const { Text->size = float(size); }
void VyxoGUI::SetFontColor(Color color) const { Text->color = color; }
Color VyxoGUI::GetFontColor() const { return Text->color; }

void VyxoGUI::WrapHorizontalText() const {
    if (Text->text.empty() || GetWidth() >= Text->PreferredWidth()) return;
    Text->wraps = false;
    std::string all;
    const TextFormat format{Text->font.Get(), Text->size, Text->style, Text->lineFactor, Text->hasMarkup};
    for (const std::string& line : LineBreaks::Wrap(Text->text, format, GetWidth())) all += line + "\n";
    Text->text = Strings::Trim(all);
}

// ---- clicks ----

void VyxoGUI::ClearOnClickEvent() const { Button->onClick = {}; }
void VyxoGUI::SetOnClickEvent(Action callback) const {
    ClearOnClickEvent();
    Button->onClick.Add(std::move(callback));
}

// ---- animation ----

Ref<VyxoGUIAnimationController> VyxoGUI::CreateAnimationController(std::string_view name) const {
    if (name.empty() || GetAnimationController(name)) return nullptr;
    auto* controller = GO->Add<VyxoGUIAnimationController>();
    controller->ControllerName = name;
    controller->Pause = false;
    return controller;
}

Ref<VyxoGUIAnimationController> VyxoGUI::GetAnimationController(std::string_view name) const {
    if (name.empty()) return nullptr;
    for (auto* controller : GO->GetAll<VyxoGUIAnimationController>())
        if (controller->ControllerName == name) return controller;
    return nullptr;
}

namespace {
// The controller is destroyed later in the frame. Until then it must neither move anything nor report its end.
void End(VyxoGUIAnimationController* controller) {
    if (controller) controller->Pause = true;
    Destroy(controller);
}
}  // namespace

void VyxoGUI::DestroyAnimationController(std::string_view name) const { End(GetAnimationController(name)); }
void VyxoGUI::DestroyAllOneshotAnimationController() const {
    for (auto* controller : GO->GetAll<VyxoGUIAnimationController>())
        if (controller->OneShotFlg) End(controller);
}
void VyxoGUI::DestroyAllAnimationController() const {
    for (auto* controller : GO->GetAll<VyxoGUIAnimationController>()) End(controller);
}

bool VyxoGUI::IsAnimation() const {
    for (SceneBehaviour* component : GO->Components())
        if (auto* controller = Cast<VyxoGUIAnimationController>(component))
            if (!controller->Pause && !controller->IsEndAllTimeline()) return true;
    return false;
}

Routine VyxoGUI::WaitAnimation() const {
    const auto wait = [](VyxoGUI gui) -> Routine {
        while (gui && gui.IsAnimation()) co_await EndOfFrame();
    };
    return wait(*this);
}

Ref<VyxoGUIAnimationController> VyxoGUI::CreateOneShot(Action onEnd) const {
    auto* controller = GO->Add<VyxoGUIAnimationController>();
    controller->Pause = false;
    controller->OneShotFlg = true;
    if (onEnd) controller->AnimationEndCallback.Add(std::move(onEnd));
    return controller;
}

#define ONE_SHOTS(Kind, Value, Property)                                                                                                    \
    Ref<VyxoGUIAnimationController> VyxoGUI::Anim##Kind(Value begin, Value end, float time, float delay, Ease easing, Action onEnd) const { \
        const auto controller = CreateOneShot(std::move(onEnd));                                                                            \
        controller->CreateTimeline().Add##Kind(begin, end, time, delay, easing);                                                            \
        return controller;                                                                                                                  \
    }                                                                                                                                       \
    Ref<VyxoGUIAnimationController> VyxoGUI::Anim##Kind##To(Value end, float time, float delay, Ease easing, Action onEnd) const {          \
        const auto controller = CreateOneShot(std::move(onEnd));                                                                            \
        controller->CreateTimeline().Add##Kind##To(end, time, delay, easing);                                                               \
        return controller;                                                                                                                  \
    }                                                                                                                                       \
    Ref<VyxoGUIAnimationController> VyxoGUI::Anim##Kind##From(Value begin, float time, float delay, Ease easing, Action onEnd) const {      \
        const auto controller = CreateOneShot(std::move(onEnd));                                                                            \
        controller->CreateTimeline().Add##Kind##From(begin, time, delay, easing);                                                           \
        return controller;                                                                                                                  \
    }
VYXO_ANIMATION_KINDS(ONE_SHOTS)

Ref<VyxoGUIAnimationController> VyxoGUI::AnimBlink(float time, float delay, int count, float factor, bool endsFadedOut, Ease fadeOut, Ease fadeIn,
                                                   Action onEnd) const {
    const auto controller = CreateOneShot(std::move(onEnd));
    controller->CreateTimeline().AddBlink(time, delay, count, factor, endsFadedOut, fadeOut, fadeIn);
    return controller;
}

}  // namespace Vyxo
