#include "app/TouchTargets.h"

#include <algorithm>

#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"

namespace TouchTargets {
namespace {

// Returns the canvas's touch camera, or null if the canvas is in front of all cameras. Without a canvas, or if its touch camera is
// missing, returns the last camera that draws to the screen; if none does, the last camera of all.
Camera* CameraFor(Canvas* canvas) {
    if (canvas && (canvas->TouchCamera() || canvas->Root().IsOverCameras())) return canvas->TouchCamera();
    Camera *last = nullptr, *onScreen = nullptr;
    for (Camera* camera : Camera::All()) {
        last = camera;
        if (!camera->Target()) onScreen = camera;
    }
    return onScreen ? onScreen : last;
}

// Returns the object if it handles touches, or else its nearest ancestor that does.
const SceneObject* HandlerOf(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (object->Part<IPointerClick>() || object->Part<IPointerDown>()) return object;
    return nullptr;
}

// What covers a clickable object, though a part of it can still be touched. Looks at nine points that are spread over the object.
std::string CoverOf(SceneObject& button, Canvas& canvas) {
    const Rect area = button.place.Rect()->Local();
    const ScrollView* list = button.GetAbove<ScrollView>();
    const bool isLarge = area.width * area.height > Screen::Width() * Screen::Height() / 2;
    const auto mayCover = [&](const SceneObject& other) {  // the exceptions that CoveredButtons names
        if (&Canvas::Of(other)->Root() != &canvas.Root()) return true;
        return (isLarge && HandlerOf(&other)) || (list && !other.IsBelow(list->Host()));
    };
    std::string cover;
    bool isFreeSomewhere = false;
    std::vector<Element*> hit;
    for (const float x : {0.125f, 0.5f, 0.875f}) {
        for (const float y : {0.125f, 0.5f, 0.875f}) {
            const Vector3 point(area.x + area.width * x, area.y + area.height * y, 0);
            const Vector2 place = Canvases::ToScreen(button.place.PointToWorld(point), CameraFor(&canvas));
            hit.clear();
            Canvases::ElementsAt(place, hit);
            if (hit.empty()) continue;
            const SceneObject& top = *hit[0]->Host();
            if (top.IsBelow(&button)) isFreeSomewhere = true;
            else if (!mayCover(top)) cover = PathOf(top) + " at " + TextOf(place);
        }
    }
    return isFreeSomewhere ? cover : "";
}

}  // namespace

SceneObject* FindNamed(std::string_view path, const Filter& filter) {
    SceneObject* found = Scenes::FindObject(path, filter);
    return found && !found->IsDoomed() ? found : nullptr;
}

SceneObject* FindText(std::string_view part, const Filter& filter) {
    for (Text* text : Scenes::FindAll<Text>())
        if (text->text.find(part) != std::string::npos && (!filter || filter(*text->Host()))) return text->Host();
    return nullptr;
}

Vector2 MiddleOf(SceneObject& object) {
    const Rectangle* rect = object.place.Rect();
    return Canvases::ToScreen(object.place.PointToWorld(rect ? Vector3(rect->Local().Centre()) : Vector3()), CameraFor(Canvas::Of(object)));
}

void ScrollTo(SceneObject& object) {
    for (SceneObject* above = object.Parent(); above; above = above->Parent()) {
        ScrollView* view = above->Part<ScrollView>();
        if (!view || !view->content || !object.IsBelow(view->content)) continue;
        const Rect content = view->content->place.Rect()->Local(), window = view->content->Parent()->place.Rect()->Local();
        const Vector2 windowSize = window.Max() - window.Min();
        const Vector2 hidden = content.Max() - content.Min() - windowSize;  // how far the content can be scrolled
        const Vector3 middle = view->content->place.PointToLocal(object.place.PointToWorld(Vector3(object.place.Rect()->Local().Centre())));
        const Vector2 offset = Vector2(middle) - content.Min() - windowSize * 0.5f;
        view->Stop();
        if (view->isHorizontal && hidden.x > 0) view->SetPosition(0, std::clamp(offset.x / hidden.x, 0.0f, 1.0f));
        if (view->isVertical && hidden.y > 0) view->SetPosition(1, std::clamp(offset.y / hidden.y, 0.0f, 1.0f));
    }
}

std::string PathOf(const SceneObject& object) { return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.Name(); }

std::string TextOf(Vector2 place) { return std::to_string(place.x) + " " + std::to_string(place.y); }

std::string Obstacle(SceneObject& object, Vector2 place) {
    // Labels take no touches. Here the object takes them for a moment, so that the topmost element is the object or one that covers it.
    Element* own = object.Part<Element>();
    const bool tookTouches = own && std::exchange(own->takesTouches, true);
    const SceneObject *top = Pointer::Topmost(place), *handler = HandlerOf(&object);
    if (own) own->takesTouches = tookTouches;
    if (top) return top->IsBelow(handler ? handler : &object) ? "" : PathOf(*top) + " covers it";
    return handler || object.GetBelow<IPointerClick>() ? "it can't be touched" : "";  // without handlers, the game reads the touches itself
}

std::string CoveredButtons() {
    std::string list;
    for (SceneBehaviour* part : Scenes::FindAll<SceneBehaviour>()) {
        SceneObject& object = *part->Host();
        Canvas* canvas = Canvas::Of(object);
        if (!dynamic_cast<IPointerClick*>(part) || !object.place.Rect() || !canvas) continue;
        const std::string cover = CoverOf(object, *canvas);
        if (!cover.empty()) list += PathOf(object) + " is covered by " + cover + "\n";
    }
    return list;
}

}  // namespace TouchTargets
