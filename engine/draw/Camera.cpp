/*
 * Turns a camera's settings and place into a View, converts points between the world and the
 * picture, and keeps the lists of enabled cameras and of hooks. Each conversion makes a new View,
 * so it follows changes at once. CameraPass does the drawing, and while it runs for a camera it
 * also determines that camera's picture size.
 */
#include "engine/draw/Camera.h"

#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/CameraPass.h"
#include "engine/draw/Commands.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"

DESCRIBE(Camera, LAYER_FIELD(layers, MaskField), FIELDS(order, clear, background, fieldOfView, isOrthographic, halfHeight, nearDistance, farDistance))
DESCRIBE_ENUM(CameraClear, Color, DepthOnly, Nothing)

namespace {
// A static inside a function exists from its first use, even if that comes from another static's
// constructor. The list doesn't own the cameras; OnDisabled takes them out.
std::vector<Camera*>& RunningCameras() {
    static std::vector<Camera*> cameras;
    return cameras;
}
std::vector<DrawnHook*>& Hooks() {
    static std::vector<DrawnHook*> hooks;
    return hooks;
}
}  // namespace

// A hook is listed from construction to destruction, whether or not its component is enabled.
DrawnHook::DrawnHook() { Hooks().push_back(this); }
DrawnHook::~DrawnHook() { std::erase(Hooks(), this); }
const std::vector<DrawnHook*>& DrawnHook::All() { return Hooks(); }

Camera::Camera() {
    static int identities = 0;
    identity_ = ++identities;
}

void Camera::OnEnabled() { RunningCameras().push_back(this); }
void Camera::OnDisabled() { std::erase(RunningCameras(), this); }

void Camera::SetTargets(::Target* color, ::Target* depth) {
    target_ = color;
    depthTarget_ = depth;
}

// A destroyed target leaves its reference null but with a serial number, which tells it from a
// target that was never set.
bool Camera::HasLostTarget() const { return (target_.Serial() && !target_) || (depthTarget_.Serial() && !depthTarget_); }

Vector2 Camera::PictureSize() const {
    if (const CameraPass* pass = CameraPass::Current(); pass && &pass->GetCamera() == this) return pass->Size();
    if (target_) return target_->Size();
    if (depthTarget_) return depthTarget_->Size();
    return {Screen::Width(), Screen::Height()};
}

View Camera::MakeView() const {
    View view;
    view.size = PictureSize();
    const ::Target* target = target_ ? target_.Get() : depthTarget_.Get();
    // With 1200 device pixels for a Size() of 600, a unit has 2 pixels.
    view.pixelsPerUnit = target ? float(target->DeviceHeight()) / target->Size().y : Screen::PixelsPerUnit();
    view.near = nearDistance;
    view.far = farDistance;
    view.isOrthographic = isOrthographic;
    const Placement& place = Place();
    view.position = place.Position();
    view.ahead = place.Forward();
    const Quaternion back = Maths::Inverse(place.Rotation());
    // The right factor applies first: the world is moved until the camera is at the origin, then
    // turned against the camera's rotation.
    view.toView = Maths::Rotation(back) * Maths::Translation(-view.position);
    // The lower limit avoids a division by zero for a picture without height.
    const float aspect = view.size.x / std::max(view.size.y, 1.0f);
    if (isOrthographic) {
        const float half = halfHeight > 0 ? halfHeight : view.size.y / 2;
        view.projection = Maths::Orthographic(-half * aspect, half * aspect, -half, half, nearDistance, farDistance);
    } else view.projection = Maths::Perspective(fieldOfView, aspect, nearDistance, farDistance);
    return view;
}

Vector3 Camera::WorldToView(Vector3 world) const {
    const View view = MakeView();
    const Vector3 seen = Maths::Point(view.toView, world);
    const Matrix& p = view.projection;
    const float w = p.m[3] * seen.x + p.m[7] * seen.y + p.m[11] * seen.z + p.m[15];
    // Keeps points in the camera's own plane, where w is 0 in perspective, from causing a division
    // by zero. The result from -1 to 1 is then mapped to 0 to 1, so 0.5 becomes 0.75.
    const float divisor = std::abs(w) > 1e-6f ? w : 1e-6f;
    return {(Maths::Point(p, seen).x / divisor + 1) / 2, (Maths::Point(p, seen).y / divisor + 1) / 2, seen.z};
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
    const Vector3 part = WorldToView(world);
    const Vector2 size = PictureSize();
    return {part.x * size.x, part.y * size.y, part.z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    const View view = MakeView();
    const float x = point.x / view.size.x * 2 - 1, y = point.y / view.size.y * 2 - 1;
    // In perspective, the visible width grows with the distance, so x and y are scaled by it; an
    // orthographic view is equally wide everywhere. Dividing by m[0] and m[5] undoes the
    // projection's scales.
    const float reach = isOrthographic ? 1 : point.z;
    const Vector3 seen(x * reach / view.projection.m[0], y * reach / view.projection.m[5], point.z);
    return view.position + Place().Rotation() * seen;
}

// The ray starts at the near distance. Orthographic rays are parallel, while those in perspective
// spread from the camera's position, so nearDistance must not be 0 there or the direction has no
// length.
Ray Camera::RayThrough(Vector2 screenPoint) const {
    const Vector3 from = ScreenToWorld({screenPoint.x, screenPoint.y, nearDistance});
    if (isOrthographic) return {from, Place().Forward()};
    return {from, Maths::Normalize(from - Place().Position())};
}

void Camera::Render() {
    if (IsDoomed()) return;
    Drawing::Prepare();
    // The span needs the address of a pointer, which `this` doesn't have.
    Camera* const self = this;
    Drawing::Look({&self, 1});
    CameraPass(*this).Run();
}

void Camera::SetReplacement(Shader* shader, std::string tag) {
    replacement_ = shader;
    replacementTag_ = std::move(tag);
}

void Camera::Attach(Commands& commands, CameraMoment moment) { attached_.push_back({&commands, moment}); }

void Camera::Detach(Commands& commands) {
    // Removes the commands for every moment, along with entries whose commands no longer exist.
    std::erase_if(attached_, [&](const Attached& attached) { return !attached.commands || attached.commands == &commands; });
}

Camera* Camera::Main() {
    Camera* first = nullptr;
    // Keeps the earliest match in one walk through the unsorted list; the result is null if no
    // camera has the tag.
    for (Camera* camera : RunningCameras())
        if (!camera->IsDoomed() && camera->Host()->Tag() == "MainCamera" && (!first || IsEarlier(*camera, *first))) first = camera;
    return first;
}

Camera* Camera::Current() { return CameraPass::Current() ? &CameraPass::Current()->GetCamera() : nullptr; }

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras;
    ListAll(cameras);
    return cameras;
}

void Camera::ListAll(std::vector<Camera*>& into) {
    into.clear();
    for (Camera* camera : RunningCameras())
        if (!camera->IsDoomed()) into.push_back(camera);
    std::ranges::sort(into, [](const Camera* a, const Camera* b) { return IsEarlier(*a, *b); });
}

// Compares `order`, then the places of the cameras' objects in the scene's tree.
bool Camera::IsEarlier(const Camera& a, const Camera& b) {
    if (a.order != b.order) return a.order < b.order;
    const SceneObject *x = a.Host(), *y = b.Host();
    // Two cameras on one object have the same place in the tree, so their identities decide. These
    // are never equal, which keeps the sorting unambiguous.
    if (x == y) return a.identity_ < b.identity_;
    const auto depth = [](const SceneObject* object) {
        int levels = 0;
        while ((object = object->Parent())) ++levels;
        return levels;
    };
    int dx = depth(x), dy = depth(y);
    const int difference = dx - dy;
    // Lifts the deeper object to the level of the other, so that both can climb in step: with
    // depths 4 and 2, x goes up twice.
    for (; dx > dy; --dx) x = x->Parent();
    for (; dy > dx; --dy) y = y->Parent();
    // The difference is negative if `a` was higher up, so an ancestor draws before its
    // descendants.
    if (x == y) return difference < 0;  // one is the other's ancestor
    // Ends at two siblings below the nearest common ancestor, or at two roots, whose parents are
    // both null.
    while (x->Parent() != y->Parent()) {
        x = x->Parent();
        y = y->Parent();
    }
    // Sibling indices can't be compared between roots of different scenes.
    if (x->InScene() != y->InScene()) return a.identity_ < b.identity_;
    return x->SiblingIndex() < y->SiblingIndex();
}
