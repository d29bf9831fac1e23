/*
 * Keeps the list of enabled canvases, fits root canvases to the screen or to a camera's view, and
 * turns screen points into points on objects. Before each drawing, Prepare fits the canvases, runs
 * the layouts and then updates canvases and texts, in that order. Touches visit the root canvases
 * from front to back. A root canvas leaves its drawing and touches to a CanvasTree, which it makes
 * when first needed and drops when disabled.
 */
#include "engine/toolkit/Canvas.h"

#include <algorithm>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/CanvasTree.h"
#include "engine/toolkit/GlyphStore.h"
#include "engine/toolkit/LayoutGroup.h"
#include "engine/toolkit/TextShape.h"

DESCRIBE_ENUM(CanvasMode, Screen, Camera, World)
DESCRIBE(Canvas, FIELD_AS(mode_, "mode"), FIELD_AS(camera_, "camera"), FIELD_AS(planeDistance_, "planeDistance"),
         LAYER_FIELD(sortingLayer, SortingField), FIELDS(sortingOrder))

namespace {

// The list is never freed, so a canvas that is disabled while static objects are being destroyed
// still finds it.
std::vector<Canvas*>& RunningCanvases() {
    static auto* running = new std::vector<Canvas*>;
    return *running;
}

// The initialiser runs once at program start and registers both hooks, so no other code has to
// start the canvases.
const bool isListening = [] {
    Drawing::BeforeAll([] { Canvases::Prepare(); });
    Screen::Changed().Add([] {
        for (Canvas* canvas : RunningCanvases()) canvas->Fit();
    });
    return true;
}();

}  // namespace

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::OnWake() { Fit(); }
void Canvas::OnEnabled() {
    RunningCanvases().push_back(this);
    Fit();
}
void Canvas::OnDisabled() {
    std::erase(RunningCanvases(), this);
    // Destroying the tree also takes its shapes out of their draw groups and resets their tint.
    tree_.reset();
}

void Canvas::SetMode(CanvasMode mode) {
    mode_ = mode;
    Fit();
}
::Camera* Canvas::Camera() const { return camera_.Get(); }
void Canvas::SetCamera(::Camera* camera) {
    camera_ = camera;
    Fit();
}
void Canvas::SetPlaneDistance(float distance) {
    planeDistance_ = distance;
    Fit();
}

Canvas* Canvas::Of(const SceneObject& object) { return const_cast<SceneObject&>(object).GetAbove<Canvas>(); }
// Of also finds a canvas on the object itself, so the search has to start at the parent.
bool Canvas::IsRoot() const { return !Host()->Parent() || !Of(*Host()->Parent()); }
Canvas& Canvas::Root() {
    Canvas* root = this;
    // This condition looks at the first canvas's host and doesn't change during the loop; the
    // break ends it once no canvas lies above root.
    while (Host()->Parent()) {
        Canvas* above = root->Host()->Parent() ? Of(*root->Host()->Parent()) : nullptr;
        if (!above) break;
        root = above;
    }
    return *root;
}

bool Canvas::IsOverCameras() const { return mode_ == CanvasMode::Screen || (mode_ == CanvasMode::Camera && !camera_); }

::Camera* Canvas::TouchCamera() const {
    if (IsOverCameras()) return nullptr;
    return camera_ ? camera_.Get() : ::Camera::Main();
}

void Canvas::Fit() {
    if (!Host() || !IsRoot() || mode_ == CanvasMode::World) return;
    Vector3 position;
    Quaternion rotation;
    Vector2 size{Screen::Width(), Screen::Height()};
    float scale = 1;
    if (IsOverCameras()) {
        // With the pivot in the middle, this puts the lowest corner at the world's origin, so that
        // world points equal screen points. A screen of 800 by 600 gives 400, 300.
        position = size * 0.5f;
    } else {
        // The canvas fills the camera's view at the distance planeDistance_.
        const ::Camera& camera = *camera_;
        const Placement& eye = camera.Place();
        size = camera.PictureSize();
        // The height of the view at that distance. A field of view of 60 degrees at distance 100
        // shows 115.5 units, so a picture 1080 high gets the scale 0.107. An orthographic camera
        // without halfHeight shows its picture's own height, which gives scale 1.
        const float high = !camera.isOrthographic  ? 2 * planeDistance_ * std::tan(camera.fieldOfView * Maths::ToRadians / 2)
                           : camera.halfHeight > 0 ? 2 * camera.halfHeight
                                                   : size.y;
        scale = high / std::max(size.y, 1.0f);
        position = eye.Position() + eye.Forward() * planeDistance_;
        rotation = eye.Rotation();
    }

    Placement& place = Place();
    Rectangle& rect = place.MakeRect();
    // Values are set only if they differ, since Fit runs before each drawing and a set could count
    // as a change.
    if (rect.AnchorMin() != Vector2() || rect.AnchorMax() != Vector2()) rect.SetAnchors({}, {});
    if (rect.Pivot() != Vector2(0.5f, 0.5f)) rect.SetPivot({0.5f, 0.5f});
    if (rect.SizeDelta() != size) rect.SetSizeDelta(size);
    const SceneObject* parent = Host()->Parent();
    const Vector3 outer = parent ? parent->place.Scale() : Vector3(1, 1, 1);
    // Dividing by the parent's scale makes the canvas's scale in the world come out as `scale`. A
    // parent scaled to 0 can't be evened out, so the division is left out.
    const auto divided = [&](float by) { return by == 0 ? scale : scale / by; };
    if (const Vector3 own{divided(outer.x), divided(outer.y), divided(outer.z)}; place.LocalScale() != own) place.SetLocalScale(own);
    if (place.Rotation() != rotation) place.SetRotation(rotation);
    if (place.Position() != position) place.SetPosition(position);
}

// ---- all canvases ----

namespace Canvases {

namespace {
// The root canvases, from back to front. Those that are drawn in front of all cameras come last.
std::vector<Canvas*>& InOrder() {
    // One list is reused, so the result holds only until the next call.
    static auto* order = new std::vector<Canvas*>;
    const auto isBehind = [](const Canvas* a, const Canvas* b) {
        if (a->IsOverCameras() != b->IsOverCameras()) return b->IsOverCameras();
        const Camera *first = a->TouchCamera(), *second = b->TouchCamera();
        if (first != second && first && second && first->order != second->order) return first->order < second->order;
        if (a->sortingLayer != b->sortingLayer) return a->sortingLayer < b->sortingLayer;
        if (a->sortingOrder != b->sortingOrder) return a->sortingOrder < b->sortingOrder;
        // Distances compare only along the same camera. Otherwise the two count as equal and keep
        // the order in which they were enabled.
        if (!first || first != second) return false;
        const auto ahead = [&](const Canvas* canvas) {
            return Maths::Dot(canvas->Place().Position() - first->Place().Position(), first->Place().Forward());
        };
        // The farther canvas is drawn first.
        return ahead(a) > ahead(b);
    };
    order->clear();
    // upper_bound puts a canvas behind its equals in the list, so of two equal ones the one
    // enabled later is in front.
    for (Canvas* canvas : RunningCanvases())
        if (canvas->IsRoot() && !canvas->IsDoomed()) order->insert(std::upper_bound(order->begin(), order->end(), canvas, isBehind), canvas);
    return *order;
}
}  // namespace

void Prepare() {
    // Sizes must be settled before the layouts divide them up.
    for (Canvas* canvas : RunningCanvases()) canvas->Fit();
    Layouts::Run();
    // A new character can cause the glyph texture to be rearranged. All texts must then be built again.
    for (int round = 0; round < 3; ++round) {
        // If the number is unchanged after a round, the texts built in it still match the texture.
        // The limit of three rounds keeps a texture that is rearranged again and again from
        // holding up the drawing.
        const uint32_t glyphs = GlyphStore::Number();
        for (Canvas* canvas : RunningCanvases()) canvas->Update();
        TextShape::PrepareAll();
        if (glyphs == GlyphStore::Number()) break;
    }
    GlyphStore::Apply();
}

void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit) {
    hit.clear();
    const std::vector<Canvas*>& order = InOrder();
    // Runs from the last canvas to the first, as the order is from back to front.
    for (size_t i = order.size(); i-- > 0;) order[i]->ElementsAt(screenPoint, hit);
}

std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint, Camera* camera) {
    Vector3 from = screenPoint, ahead{0, 0, 1};
    if (camera) {
        const Ray ray = camera->RayThrough(screenPoint);
        from = ray.origin;
        ahead = ray.direction;
    }
    // from + t * ahead = origin + x * right + y * up
    const Matrix& m = object.place.ToWorld();
    // These columns of the matrix still hold the object's scale, so x and y come out in its own
    // units.
    const Vector3 right{m.m[0], m.m[1], m.m[2]}, up{m.m[4], m.m[5], m.m[6]};
    const Vector3 normal = Maths::Cross(right, up);
    const float facing = Maths::Dot(normal, ahead);
    const float area = Maths::Dot(normal, normal);
    // area is the squared length of normal. It is 0 if the object is scaled to nothing; the second
    // test is relative to that length, so small objects aren't taken for ones seen from the edge.
    if (area <= 0 || std::abs(facing) <= 1e-6f * std::sqrt(area)) return {};
    const Vector3 origin{m.m[12], m.m[13], m.m[14]};
    const float t = Maths::Dot(normal, origin - from) / facing;
    if (camera && t < 0) return {};  // behind the camera
    const Vector3 offset = from + ahead * t - origin;
    // Crossing offset with up removes the y part and leaves x * normal. With right (2, 0, 0), up
    // (0, 2, 0) and offset (6, 2, 0), x is 12 * 4 / 16 = 3 and y is 4 * 4 / 16 = 1. This also
    // holds if right and up aren't perpendicular.
    return Vector2(Maths::Dot(Maths::Cross(offset, up), normal) / area, Maths::Dot(Maths::Cross(right, offset), normal) / area);
}

std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint) {
    Canvas* canvas = Canvas::Of(object);
    // The root's camera is used because the mode of an inner canvas doesn't count.
    return ToLocal(object, screenPoint, canvas ? canvas->Root().TouchCamera() : nullptr);
}

bool Covers(const SceneObject& object, Vector2 screenPoint, Camera* camera) {
    const Rectangle* rect = object.place.Rect();
    if (!rect) return false;
    const std::optional<Vector2> point = ToLocal(object, screenPoint, camera);
    if (!point) return false;
    const Rect area = rect->Local();
    const Vector2 low = area.Min(), high = area.Max();
    return point->x >= low.x && point->y >= low.y && point->x <= high.x && point->y <= high.y;
}

Vector2 ToScreen(Vector3 world, Camera* camera) { return Vector2(camera ? camera->WorldToScreen(world) : world); }

}  // namespace Canvases

void Canvas::Update() {
    if (!IsRoot()) {
        // A canvas that has been moved into another one gives up its tree, as the outer canvas now
        // collects its elements.
        tree_.reset();
        return;
    }
    if (!tree_) tree_ = std::make_unique<CanvasTree>(*this);
    tree_->Follow();
    for (const auto& part : tree_->Parts()) part->Update();
}

void Canvas::ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit) {
    // A touch can arrive before the first Update, so the tree is made and brought up to date here
    // too.
    if (!tree_) tree_ = std::make_unique<CanvasTree>(*this);
    tree_->Follow();
    for (size_t i = tree_->Parts().size(); i-- > 0;) tree_->Parts()[i]->ElementsAt(screenPoint, hit);
}
