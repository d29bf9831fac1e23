// How screens reach the objects of their templates.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "ui/anim/AnimationKinds.h"
#include "ui/anim/VyxoEase.h"

class Button;
class Image;
class Sprite;
class Text;

namespace Vyxo {

namespace CustomGUI {
class VyxoButton;
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace CustomGUI
namespace Components {
class VyxoGUIAnimationController;
}

enum class HorizontalAnchorType { Left, Center, Right, Stretch, Other };
enum class VerticalAnchorType { Top, Center, Bottom, Stretch, Other };

// A small value that refers to one object without owning it; screens keep it in their fields. If the object wasn't found,
// the value is empty: test it with `if (gui)`, since using an empty one raises an error.
//
//   VyxoGUI title = GetGUI(this, "Window/Title");
//   title.SetText("{0} pt", 300);
//   title.AnimFade(0, 1, 0.3f);
//
// Paths to children are "A/B"; inactive ones are found, too. If arguments follow, a path or text is a format.
class VyxoGUI {
public:
    using Ease = Easing::VyxoEaseBase;
    using Controller = Components::VyxoGUIAnimationController;
    using Action = std::function<void()>;

    VyxoGUI() = default;
    VyxoGUI(SceneObject* object) : VyxoGUI(Ref(object)) {}
    VyxoGUI(const Ref<SceneObject>& object);
    template <class... Arguments>
    VyxoGUI(SceneObject* parent, const SearchPath& path, const Arguments&... arguments)
        : VyxoGUI(parent ? parent->Find({Filled(path.text, arguments...), path.line}) : nullptr) {}

    explicit operator bool() const { return bool(GO); }
    bool operator==(const VyxoGUI& other) const { return GO == other.GO; }

    Ref<SceneObject> GO;
    Placement& TF() const { return GO->place; }
    Rectangle* RTF() const { return GO->place.Rect(); }

    // The components that the object had when this value was made. The first three are only set if it has a rectangle.
    Ref<::Text> Text;
    Ref<::Button> Button;
    Ref<::Image> Image;
    Ref<CustomGUI::VyxoButton> VyxoButton;
    Ref<CustomGUI::VyxoToggle> VyxoToggle;
    Ref<CustomGUI::VyxoToggleGroup> VyxoToggleGroup;

    // ---- finding ----

    template <class... Arguments> Ref<SceneObject> FindObject(const SearchPath& path, const Arguments&... arguments) const {
        return GO->Find({Filled(path.text, arguments...), path.line});
    }
    template <class... Arguments> VyxoGUI GetGUI(const SearchPath& path, const Arguments&... arguments) const {
        return FindObject(path, arguments...);
    }
    // Search at any depth, by exact name.
    template <class... Arguments> Ref<SceneObject> FindObjectDeep(std::string_view name, const Arguments&... arguments) const {
        return FindDeep(Filled(name, arguments...));
    }
    template <class... Arguments> VyxoGUI GetGUIDeep(std::string_view name, const Arguments&... arguments) const {
        return FindDeep(Filled(name, arguments...));
    }

    // ---- components ----

    template <class T> Ref<T> GetComponent(std::source_location line = std::source_location::current()) const { return GO->Get<T>(line); }
    template <class T> std::vector<T*> GetComponents() const { return GO->GetAll<T>(); }
    template <class T> bool HasComponent() const { return GO->Part<T>(); }
    template <class T> Ref<T> AddComponent() const { return GO->Add<T>(); }
    template <class T> Ref<T> GetSafeComponent() const { return GO->GetOrAdd<T>(); }
    template <class T> void RemoveComponent() const { Destroy(GO->Part<T>()); }
    template <class T> void RemoveComponentImmediate() const { DestroyNow(GO->Part<T>()); }
    // With inLeafChild, searches the object and all below it. Otherwise searches only its direct children, always including inactive ones.
    template <class T> std::vector<T*> GetComponentsInChildren(bool inLeafChild, bool includeInactive) const {
        if (inLeafChild) {
            if (!includeInactive && !GO->IsActiveInTree()) return {};
            return GO->GetAllBelow<T>(includeInactive ? Search::All : Search::ActiveOnly);
        }
        std::vector<T*> found;
        for (SceneObject* child : GO->Children())
            if (T* component = child->Part<T>()) found.push_back(component);
        return found;
    }
    template <class T> Ref<T> FindInParents() const { return GO ? GO->GetAbove<T>() : nullptr; }

    // ---- tree ----

    bool Active() const { return GO->IsActive(); }  // whether it is switched on itself, whatever its parents are
    void SetActive(bool active) const { GO->SetActive(active); }
    void AddChild(const VyxoGUI& child) const;
    void SetParent(const VyxoGUI& parent, bool worldPositionStays) const;
    Ref<SceneObject> GetParent() const { return GO->Parent(); }
    VyxoGUI GetParentGUI() const { return GO->Parent(); }
    Ref<SceneObject> GetRoot() const { return GO->Top(); }
    std::string GetHierarcyPath() const;
    int GetChildVal() const { return int(GO->Children().size()); }
    // With inLeafChild, returns all objects below this one, depth first. Otherwise only its direct children, always including inactive ones.
    std::vector<Ref<SceneObject>> GetChildren(bool inLeafChild = false, bool includeInactive = true) const;
    std::vector<VyxoGUI> GetChildrenGUI(bool inLeafChild = false, bool includeInactive = true) const;
    void RemoveChildren() const;
    void SetAsFirstSibling() const { GO->SetFirst(); }
    void SetAsLastSibling() const { GO->SetLast(); }
    int GetSiblingIndex() const { return GO->SiblingIndex(); }
    void DestroySceneObject() const { Destroy(GO.Get()); }

    // ---- place ----
    // Positions are those of the pivot, relative to the anchor; x grows to the right, y upwards. With ignorePivot and the like,
    // the given value is that of the left or lower edge.

    void SetPositionX(float x, bool ignorePivot = false) const;
    void SetPositionY(float y, bool ignorePivot = false) const;
    void SetPosition(Vector2 position, bool ignoreXPivot = false, bool ignoreYPivot = false) const;
    void SetPosition(float x, float y, bool ignoreXPivot = false, bool ignoreYPivot = false) const {
        SetPosition({x, y}, ignoreXPivot, ignoreYPivot);
    }
    Vector2 GetPosition() const { return Rectangle().AnchoredPosition(); }
    float GetPositionX() const { return GetPosition().x; }
    float GetPositionY() const { return GetPosition().y; }
    void AddPosition(Vector2 by) const { SetPosition(GetPosition() + by); }
    void AddPosition(float x, float y) const { AddPosition({x, y}); }
    void AddPositionX(float x) const { AddPosition({x, 0}); }
    void AddPositionY(float y) const { AddPosition({0, y}); }

    // Positions in the world. For screens, these are positions on the whole screen.
    void SetRootPosition(Vector2 position) const;
    void SetRootPosition(float x, float y) const { SetRootPosition({x, y}); }
    void SetRootPositionX(float x) const { SetRootPosition({x, GetRootPositionY()}); }
    void SetRootPositionY(float y) const { SetRootPosition({GetRootPositionX(), y}); }
    Vector2 GetRootPosition() const { return Vector2(TF().Position()); }
    float GetRootPositionX() const { return GetRootPosition().x; }
    float GetRootPositionY() const { return GetRootPosition().y; }

    Rect GetRect() const;                      // in the coordinates of GetPosition
    Rect GetRootRect() const;                  // in the coordinates of GetRootPosition
    bool HitTest(Vector2 rootPosition) const;  // edges included
    bool HitTest(const VyxoGUI& other) const;
    HorizontalAnchorType GetHorizontalAnchorType() const;
    VerticalAnchorType GetVerticalAnchorType() const;

    // World angles in degrees.
    void SetRotate(Vector3 degrees) const { TF().SetEuler(degrees); }
    void SetRotateX(float degrees) const;
    void SetRotateY(float degrees) const;
    void SetRotateZ(float degrees) const;
    Vector3 GetRotate() const { return TF().Euler(); }
    float GetRotateX() const { return GetRotate().x; }
    float GetRotateY() const { return GetRotate().y; }
    float GetRotateZ() const { return GetRotate().z; }

    void SetScale(Vector2 scale) const { TF().SetLocalScale({scale.x, scale.y, 1}); }
    void SetScaleX(float scale) const { SetScale({scale, GetScaleY()}); }
    void SetScaleY(float scale) const { SetScale({GetScaleX(), scale}); }
    Vector2 GetScale() const { return Vector2(TF().LocalScale()); }
    float GetScaleX() const { return TF().LocalScale().x; }
    float GetScaleY() const { return TF().LocalScale().y; }

    // Writing sets the size relative to the anchors, reading returns the real one. They differ only if the anchors stretch.
    void SetSize(Vector2 size) const { Rectangle().SetSizeDelta(size); }
    void SetWidth(float width) const { SetSize({width, Rectangle().SizeDelta().y}); }
    void SetHeight(float height) const { SetSize({Rectangle().SizeDelta().x, height}); }
    Vector2 GetSize() const { return Rectangle().Size(); }
    float GetWidth() const { return GetSize().x; }
    float GetHeight() const { return GetSize().y; }

    // ---- looks ----

    void SetAlpha(float alpha) const;  // also applies to all objects below it
    float GetAlpha() const;
    void SetEnableCollision(bool enable) const;  // whether it and all below it take touches
    bool IsEnableCollision() const;
    void SetSprite(const Asset<::Sprite>& sprite) const;
    Asset<::Sprite> GetSprite() const;
    void SetImageColor(Color color) const;
    Color GetImageColor() const;
    void SetShare(float share) const;  // of the image's width: fills a gauge

    // Shows this text itself, not the text of a key. Without arguments, braces are kept.
    template <class... Arguments> void SetText(std::string_view format, const Arguments&... arguments) const {
        ShowText(Filled(format, arguments...));
    }
    void SetPlainText(std::string_view text) const;  // for texts that players write: tags have no effect
    std::string GetText() const;
    void ClearText() const { ShowText({}); }
    void SetFontSize(int size) const;
    void SetFontColor(Color color) const;
    Color GetFontColor() const;
    // Breaks the text into lines at the object's width, by the rules of Japanese typesetting.
    void WrapHorizontalText() const;

    // ---- clicks on the engine's button; see VyxoButton for the library's own ----

    void ClearOnClickEvent() const;
    void SetOnClickEvent(Action callback) const;
    template <class Call, class... Arguments>
        requires(sizeof...(Arguments) > 0)
    void SetOnClickEvent(Call callback, Arguments... arguments) const {
        SetOnClickEvent(Action([=] { std::invoke(callback, arguments...); }));
    }

    // ---- animation ----

    Ref<Controller> CreateAnimationController(std::string_view name) const;  // null if the name is empty or taken
    Ref<Controller> GetAnimationController(std::string_view name) const;
    void DestroyAnimationController(std::string_view name) const;
    void DestroyAllOneshotAnimationController() const;
    void DestroyAllAnimationController() const;
    bool IsAnimation() const;
    Routine WaitAnimation() const;  // until all controllers have ended or are paused

    // Start one animation: AnimFade(begin, end, seconds, delay, curve, onEnd). AnimFadeTo(end, ...) begins at the value that
    // the object then has, AnimFadeFrom(begin, ...) ends at that value. The same for all kinds in AnimationKinds.h: AnimMoveX and so on.
#define ONE_SHOTS(Kind, Value, Property)                                                                                        \
    Ref<Controller> Anim##Kind(Value begin, Value end, float time, float delay = 0, Ease easing = {}, Action onEnd = {}) const; \
    Ref<Controller> Anim##Kind##To(Value end, float time, float delay = 0, Ease easing = {}, Action onEnd = {}) const;          \
    Ref<Controller> Anim##Kind##From(Value begin, float time, float delay = 0, Ease easing = {}, Action onEnd = {}) const;
    VYXO_ANIMATION_KINDS(ONE_SHOTS)
#undef ONE_SHOTS
    // Fades out and in `count` times. Each pair of fades takes `factor` times as long as the one before.
    Ref<Controller> AnimBlink(float time, float delay, int count, float factor, bool endsFadedOut, Ease fadeOut = {}, Ease fadeIn = {},
                              Action onEnd = {}) const;

private:
    template <class... Arguments> static std::string Filled(std::string_view format, const Arguments&... arguments) {
        if constexpr (sizeof...(Arguments) == 0) return std::string(format);
        else return Format(format, arguments...);
    }
    SceneObject* FindDeep(std::string_view name) const;
    ::Rectangle& Rectangle() const;  // raises an error if it has none
    void ShowText(std::string text) const;
    Ref<Controller> CreateOneShot(Action onEnd) const;
};

}  // namespace Vyxo
