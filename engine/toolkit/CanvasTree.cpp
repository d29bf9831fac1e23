/*
 * Turns the objects below a canvas into parts, each a flat list of nodes that is drawn as one
 * group, and finds the elements under a touch. Follow collects the nodes again when the scene
 * tree's version has changed, and starts a further part at each camera below the canvas. Update
 * then refreshes the elements and raises content_ when something visible changes; Draw fills a
 * batch again only if its stored number differs from content_. So Update must come before Draw,
 * and a new kind of visible change must raise content_ too.
 */
#include "engine/toolkit/CanvasTree.h"

#include <limits>
#include <utility>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shape.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ClipBox.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Mask.h"

namespace {

// What a component is to a canvas. RoleOf stores it for each class, since trees are searched often.
enum class Role : uint8_t { None, Element, Group, Mask, ClipBox, Shape, Camera, TouchFilter };

Role RoleOf(SceneBehaviour& component) {
    struct Known {
        const ClassInfo* info = nullptr;
        Role role = Role::None;
    };
    // A table indexed by the address of the class. Two classes that share an entry overwrite each
    // other, which the comparison of info notices; it costs a new search but gives no wrong role.
    static Known known[256];
    const ClassInfo& info = component.Class();
    Known& entry = known[(reinterpret_cast<uintptr_t>(&info) >> 5) & 255];
    if (entry.info != &info) {
        entry.info = &info;
        entry.role = info.Is(Element::Info())                 ? Role::Element
                     : info.Is(Group::Info())                 ? Role::Group
                     : info.Is(Mask::Info())                  ? Role::Mask
                     : info.Is(ClipBox::Info())               ? Role::ClipBox
                     : info.Is(Shape::Info())                 ? Role::Shape
                     : info.Is(Camera::Info())                ? Role::Camera
                     : dynamic_cast<TouchFilter*>(&component) ? Role::TouchFilter
                                                              : Role::None;
    }
    return entry.role;
}

// The list only grows and is shared by all callers; a span holds until a call asks for more quads.
// Quad 2 gets the corners 8, 9, 10 and 8, 10, 11. Indexes of 16 bits reach 65536 vertices, that is
// 16384 quads.
std::span<const uint16_t> QuadTriangles(size_t quads) {
    static auto* triangles = new std::vector<uint16_t>;
    for (size_t quad = triangles->size() / 6; quad < quads; ++quad)
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles->push_back(uint16_t(quad * 4 + corner));
    return {triangles->data(), quads * 6};
}

}  // namespace

// ---- the parts and their nodes ----

void CanvasTree::Follow() {
    if (seen_ == SceneObject::TreeVersion()) return;
    seen_ = SceneObject::TreeVersion();
    used_ = 0;
    Collect(*canvas_.Host(), PartOf(nullptr), -1);
    // Parts beyond used_ belong to cameras that are no longer found below the canvas. They go
    // before TakeNodes runs, so they release their shapes before the remaining parts claim them.
    parts_.resize(used_);
    for (auto& part : parts_) part->TakeNodes();
}

// Returns the next part, in the order of the tree. If the previous Follow made a part for this camera, it is reused.
CanvasPart& CanvasTree::PartOf(Camera* camera) {
    for (size_t i = used_; i < parts_.size(); ++i) {
        if (parts_[i]->OwnCamera() != camera) continue;
        // Reusing a part keeps its batches. The swap moves it to its place in the new order and
        // leaves the other one to be found later.
        std::swap(parts_[i], parts_[used_]);
        return *parts_[used_++];
    }
    // Collect holds references to parts while more are inserted. They stay valid because the
    // vector stores pointers.
    parts_.insert(parts_.begin() + ptrdiff_t(used_), std::make_unique<CanvasPart>(canvas_, camera));
    return *parts_[used_++];
}

// Adds nodes depth first, each before its descendants, so a node's branch is the range from its
// index up to `end`. A root with two children gets the ends 3, 2 and 3. An inactive object leaves
// out its whole branch.
void CanvasTree::Collect(SceneObject& object, CanvasPart& part, int parent) {
    if (!object.IsActiveInTree() || object.IsDoomed()) return;
    CanvasPart* below = &part;
    CanvasPart::Node node{};
    bool isNeeded = false;
    for (SceneBehaviour* component : object.Components()) {
        const Role role = RoleOf(*component);
        // Only the children go to the camera's part; the object's own components stay in the
        // present one. A camera on the canvas's own object starts no part.
        if (role == Role::Camera && &object != canvas_.Host()) below = &PartOf(static_cast<Camera*>(component));  // also if disabled
        if (!component->IsRunning() || component->IsDoomed()) continue;
        isNeeded = isNeeded || (role != Role::None && role != Role::Camera);
        switch (role) {
            case Role::Element: node.element = static_cast<Element*>(component); break;
            case Role::Group: node.group = static_cast<Group*>(component); break;
            case Role::Mask: node.mask = static_cast<Mask*>(component); break;
            case Role::ClipBox: node.clip = static_cast<ClipBox*>(component); break;
            case Role::Shape: node.shape = static_cast<Shape*>(component); break;
            case Role::TouchFilter: node.filtersTouches = true; break;
            default: break;
        }
    }
    // RoleOf gives one role per component, so masks and clip boxes, which have roles of their own,
    // are marked here.
    node.filtersTouches = node.filtersTouches || node.mask || node.clip;
    // An object without a node passes on its parent's index, so its children hang from the nearest
    // ancestor that has one.
    int index = parent;
    if (isNeeded) {
        node.object = &object;
        node.serial = Ref<SceneObject>(&object).Serial();
        node.parent = parent;
        index = int(part.next_.size());
        part.next_.push_back(node);
    }
    // In a new part the children start without a parent, so the alpha, groups and cuts of the
    // outer part don't reach them.
    for (SceneObject* child : object.Children()) Collect(*child, *below, below == &part ? index : -1);
    // The node was copied into next_, which may have moved in memory since, so it is reached by
    // its index.
    if (isNeeded) part.next_[index].end = int(part.next_.size());
}

CanvasPart::CanvasPart(Canvas& canvas, Camera* camera) : canvas_(canvas), camera_(camera) {}

CanvasPart::~CanvasPart() { ReleaseShapes(); }

// Leaves out shapes that another CanvasPart has taken over.
void CanvasPart::ReleaseShapes() {
    for (const Node& node : nodes_) {
        if (!node.shape || node.shape->InDrawGroup() != this) continue;
        node.shape->SetDrawGroup(nullptr);
        node.shape->tint = {1, 1, 1, 1};
    }
}

void CanvasPart::TakeNodes() {
    // If the nodes are the same, the old ones stay with the state that Update has noted in them,
    // and the batches needn't be filled again.
    const bool isSame = std::ranges::equal(nodes_, next_, [](const Node& a, const Node& b) { return a.IsSame(b); });
    if (!isSame) {
        // Must come before the swap, since it goes through the old nodes.
        ReleaseShapes();
        nodes_.swap(next_);
        for (const Node& node : nodes_)
            if (node.shape) node.shape->SetDrawGroup(this);
        ++content_;
    }
    next_.clear();
}

// ---- what it looks like ----

Element::Sight CanvasPart::MakeSight() {
    Element::Sight sight{FrameTime::Count(), Screen::PixelsPerUnit()};
    // The device pixels per unit, separately for width and height.
    sight.grid = {float(Screen::Pixels().x) / Screen::Width(), sight.pixels};
    Camera* camera = camera_ ? camera_.Get() : canvas_.TouchCamera();
    if (IsOverAll()) return sight;

    // Elements are drawn in the canvas's plane; those below a camera, in the parallel plane through this part's first node.
    const Placement& place = canvas_.Place();
    const Vector3 middle = camera_.Serial() && !nodes_.empty() ? nodes_[0].object->place.Position() : place.Position();
    const Matrix& world = place.ToWorld();
    // The lower limit keeps the division by scale possible for a canvas scaled to nothing.
    const float scale = std::max(Maths::Length(Vector3(world.m[0], world.m[1], world.m[2])), 1e-6f);
    toWorld_ = Maths::Transform(middle, place.Rotation(), {scale, scale, scale});
    sight.isWorld = false;
    // The inverse of toWorld_: its steps are undone in reverse order. At scale 0.5, a point 2
    // units to the right of `middle` gets x = 4.
    sight.fromWorld = Maths::Scaling(Vector3(1, 1, 1) / scale) * Maths::Rotation(Maths::Inverse(place.Rotation())) * Maths::Translation(-middle);
    if (!camera) return sight;

    if (const Target* target = camera->Target())
        sight.grid = Vector2(float(target->DeviceWidth()) / target->Size().x, float(target->DeviceHeight()) / target->Size().y);
    const float density = sight.grid.y;
    // Fit has matched such a canvas to the camera's picture, so one unit of it is one unit of the
    // picture at any distance.
    if (!camera_ && canvas_.Mode() == CanvasMode::Camera) {
        sight.pixels = density;
        sight.corner = place.Rect()->Local().Min();
        return sight;
    }
    // In a 3D scene, texts get the resolution needed at `middle`. In perspective it is rounded up, so camera moves rarely cause a rebuild.
    const View view = camera->MakeView();
    // The limit `near` prevents a zero or negative divisor when `middle` lies beside or behind the
    // camera.
    const float ahead = view.isOrthographic ? 1 : std::max(Maths::Dot(middle - view.position, view.ahead), view.near);
    // The pixels that one canvas unit covers on the device. With view height 1000, m[5] = 2,
    // distance 10, density 1 and scale 0.1 this is 500 * 2 / 10 * 0.1 = 10.
    const float pixels = view.size.y / 2 * std::abs(view.projection.m[5]) / ahead * density * scale;
    sight.isFixed = false;
    // Rounds up to the next half power of two: log2(10) is 3.32, which becomes 3.5, so 10 gives
    // 11.3.
    sight.pixels = view.isOrthographic ? pixels : std::exp2(std::ceil(std::log2(pixels) * 2) / 2);
    return sight;
}

void CanvasPart::Update() {
    sight_ = MakeSight();
    // Stores a value that affects the batches, and raises content_ if it differs from the last
    // one.
    const auto note = [&](auto& seen, auto now) {
        if (seen == now) return;
        seen = now;
        ++content_;
    };
    layers_ = 0;
    for (size_t i = 0; i < nodes_.size();) {
        Node& node = nodes_[i];
        // Parents come before their children, so the parent's alpha is already that of this pass.
        float alpha = node.parent < 0 ? 1 : nodes_[node.parent].alpha;
        if (node.group) alpha *= Maths::Clamp01(node.group->alpha);
        if ((alpha > 0) != (node.alpha > 0)) ++content_;
        // exchange returns the previous alpha. If a hidden branch had the same alpha before, its
        // shapes are already transparent and the loop below can be skipped.
        const bool isKnown = std::exchange(node.alpha, alpha) == alpha;
        if (alpha <= 0) {
            // Shapes with a sorting layer are drawn separately, so they are made transparent here.
            for (size_t below = i; !isKnown && below < size_t(node.end); ++below)
                if (nodes_[below].shape) nodes_[below].shape->tint = {1, 1, 1, 0};
            i = size_t(node.end);
            continue;
        }
        note(node.layer, node.object->Layer());
        // Only visible nodes count, so Draw can leave out a part that has nothing in the camera's
        // layers.
        layers_ |= 1u << (node.layer & 31);
        // The corners of a clip box or mask are stored in the batch, so moving one must cause a
        // refill.
        if (node.clip || node.mask) note(node.version, node.object->place.Version());
        if (Element* element = node.element) {
            // An element with isModified_ counts as visible even if its colour is transparent, so
            // that Refresh gets called.
            const bool isVisible = (element->color.a > 0 && element->tint.a > 0) || element->isModified_;
            note(node.isSeen, isVisible && !(node.mask && !node.mask->showsShape));
            // The element of a mask is refreshed even if it is invisible itself, since PushCut
            // takes the mask's shape from its vertices.
            if ((isVisible || node.mask) && element->Refresh(sight_, alpha)) ++content_;
        }
        if (node.shape) {
            node.shape->tint = {1, 1, 1, alpha};
            // Shapes in another sorting layer are drawn separately, so Fill must leave them out.
            note(node.isInPlace, node.shape->sortingLayer == 0);
        }
        ++i;
    }
}

// Starts a clip or mask for the rest of the node's branch. It also notes the limits in the drawing
// plane, by which Fill skips elements. The node needs a rectangle, and for a mask an element with
// vertices.
void CanvasPart::PushCut(Batch& batch, const Node& node, bool isMask) {
    Vector3 corners[4];
    node.object->place.Rect()->WorldCorners(corners);
    if (!sight_.isWorld)
        for (Vector3& corner : corners) corner = Maths::Point(sight_.fromWorld, corner);
    Cut cut{node.end, isMask, Vector2(corners[0]), Vector2(corners[0])};
    for (const Vector3& corner : corners) {
        cut.lowest = {std::min(cut.lowest.x, corner.x), std::min(cut.lowest.y, corner.y)};
        cut.highest = {std::max(cut.highest.x, corner.x), std::max(cut.highest.y, corner.y)};
        if (std::abs(corner.z - corners[0].z) > 0.01f) {  // the rectangle is tilted out of the drawing plane, so it sets no limits
            cut.lowest = Vector2(-1, -1) * std::numeric_limits<float>::max();
            cut.highest = -cut.lowest;
            break;
        }
    }
    if (!cuts_.empty()) {
        // Inner limits never exceed the outer ones: 0 to 10 around 5 to 20 leaves 5 to 10. A
        // tilted rectangle thus takes over the outer limits.
        const Cut& outer = cuts_.back();
        cut.lowest = {std::max(cut.lowest.x, outer.lowest.x), std::max(cut.lowest.y, outer.lowest.y)};
        cut.highest = {std::min(cut.highest.x, outer.highest.x), std::min(cut.highest.y, outer.highest.y)};
    }
    if (isMask) {
        // Only the element's shape counts, not its colour.
        maskVertices_ = node.element->drawn_;
        for (BatchVertex& vertex : maskVertices_) vertex.color = {255, 255, 255, 255};
        batch.PushMask(maskVertices_, QuadTriangles(maskVertices_.size() / 4), node.element->texture_.Get());
    } else {
        batch.PushClip({{corners[0], corners[1], corners[2], corners[3]}});
    }
    cuts_.push_back(cut);
}

void CanvasPart::Fill(Batch& batch, uint32_t layers) {
    batch.Clear();
    // Ends the cuts whose branch is finished, innermost first, as the batch must pop in reverse
    // order of pushing. A cut with end 7 covers the nodes up to 6 and is popped at 7.
    const auto popUntil = [&](int index) {
        for (; !cuts_.empty() && cuts_.back().end <= index; cuts_.pop_back())
            if (cuts_.back().isMask) batch.PopMask();
            else batch.PopClip();
    };
    for (int i = 0; i < int(nodes_.size());) {
        popUntil(i);
        const Node& node = nodes_[i];
        if (node.alpha <= 0) {
            i = node.end;
            continue;
        }
        const bool hasPlace = node.object->place.Rect();
        // The layer decides only about drawing. Cuts are pushed regardless, since descendants may
        // be in other layers.
        const bool isInLayers = layers >> (node.layer & 31) & 1;
        // A clip box is pushed before the element of its own node and so clips it too; a mask is
        // pushed after it and applies only to what follows.
        if (node.clip && hasPlace) PushCut(batch, node, false);
        if (const Element* element = node.element; element && node.isSeen && isInLayers && element->texture_ && !element->drawn_.empty()) {
            const Cut* cut = cuts_.empty() ? nullptr : &cuts_.back();
            if (!cut || (element->highest_.x > cut->lowest.x && element->lowest_.x < cut->highest.x && element->highest_.y > cut->lowest.y &&
                         element->lowest_.y < cut->highest.y))
                batch.AddQuads(element->drawn_, element->texture_.Get(), element->material.Get());
        }
        if (node.mask && hasPlace) {
            // Clipping by a plain rectangle is cheaper than a mask.
            const Element* element = node.element;
            // Without a usable shape the mask clips by its rectangle, and PushCut doesn't read the
            // element.
            const bool hasShape = element && element->texture_ && element->texture_ != &Texture::White() && !element->drawn_.empty();
            PushCut(batch, node, hasShape);
        }
        if (node.shape && node.isInPlace && isInLayers) batch.AddShape(*node.shape);
        ++i;
    }
    // Ends the cuts that reach to the end of the list, so that each push has its pop.
    popUntil(std::numeric_limits<int>::max());
}

void CanvasPart::Draw(const Camera* camera, const View&) {
    // For a part over all cameras, the camera isn't read.
    const uint32_t layers = IsOverAll() ? layers_ : layers_ & camera->layers;
    if (!layers) return;
    auto variant = std::ranges::find_if(variants_, [&](const Variant& v) { return v.layers == layers; });
    if (variant == variants_.end()) {
        // Each set of layers has its own batch, so cameras that show different layers don't make
        // each other refill. At most four are kept; the oldest one goes first.
        if (variants_.size() == 4) variants_.erase(variants_.begin());
        variants_.push_back({layers, 0, std::make_unique<Batch>()});
        variant = variants_.end() - 1;
    }
    if (variant->content != content_) {
        variant->content = content_;
        Fill(*variant->batch, layers);
    }
    variant->batch->Draw(toWorld_, !IsOverAll());
}

// The serial tells whether the part was made for a camera, even when that camera is gone. Testing
// the pointer would turn such a part into one over all cameras.
bool CanvasPart::IsOverAll() const { return !camera_.Serial() && canvas_.IsOverCameras(); }
bool CanvasPart::IsSeenBy(const Camera& camera) const { return camera_.Serial() ? camera_ == &camera : (layers_ & camera.layers) != 0; }
int CanvasPart::SortingLayer() const { return canvas_.sortingLayer; }
int CanvasPart::SortingOrder() const { return canvas_.sortingOrder; }
Vector3 CanvasPart::Middle() const { return canvas_.Place().Position(); }

// ---- touches ----

void CanvasPart::ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit) const {
    Camera* camera = canvas_.TouchCamera();
    if (camera_.Serial()) {
        camera = camera_.Get();
        if (!camera || !camera->IsRunning()) return;
    }
    if (camera && camera->Target()) return;  // it doesn't draw to the screen
    // Walks from the node up to the part's first level. One group or running filter that refuses
    // the touch is enough to block it.
    const auto isOpen = [&](int i) {
        for (; i >= 0; i = nodes_[i].parent) {
            const Node& node = nodes_[i];
            if (node.group && !node.group->TakesTouches()) return false;
            if (!node.filtersTouches) continue;
            for (SceneBehaviour* component : node.object->Components())
                if (auto* filter = dynamic_cast<TouchFilter*>(component); filter && component->IsRunning())
                    if (!filter->TakesPoint(screenPoint, camera)) return false;
        }
        return true;
    };
    // Later nodes are drawn in front, so going backwards lists the front elements first.
    for (int i = int(nodes_.size()) - 1; i >= 0; --i) {
        const Node& node = nodes_[i];
        // isOpen comes last, as it searches the components of the ancestors and is needed only for
        // elements under the point.
        if (node.element && node.element->takesTouches && Canvases::Covers(*node.object, screenPoint, camera) && isOpen(i))
            hit.push_back(node.element);
    }
}
