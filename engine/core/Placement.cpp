/*
 * Computes where objects are in the world from values stored relative to their parents. Setters
 * store a local value and call MarkOutdated, which marks the object and everything below it;
 * Update recomputes the world matrix and rotation when a getter next needs them. World setters
 * convert to local values first. With a rectangle, local x and y are derived from its anchors,
 * pivot and anchored position and from the parent's size, so a change to a rectangle also marks
 * the children.
 */
#include "engine/core/Placement.h"

#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"

namespace {
// A scale of 0 can't be inverted: the result is 0.
float Unscaled(float value, float scale) { return scale == 0 ? 0 : value / scale; }
Vector3 Unscaled(Vector3 v, Vector3 scale) { return {Unscaled(v.x, scale.x), Unscaled(v.y, scale.y), Unscaled(v.z, scale.z)}; }
}  // namespace

Placement::Placement(SceneObject& object) : object_(object) {}
Placement::~Placement() = default;

const Placement* Placement::Parent() const {
    const SceneObject* parent = object_.Parent();
    return parent ? &parent->place : nullptr;
}

// If an object is outdated, so are all objects below it: Update always updates the parents first.
void Placement::MarkOutdated() {
    if (isStale_) return;
    isStale_ = true;
    ++version_;
    for (SceneObject* child : object_.Children()) child->place.MarkOutdated();
}

// Getters are const but fill the cached values here, so threads must not read the same stale
// object at once.
void Placement::Update() const {
    if (!isStale_) return;
    const Matrix local = Maths::Transform(LocalPosition(), rotation_, scale_);
    if (const Placement* parent = Parent()) {
        parent->Update();
        toWorld_ = parent->toWorld_ * local;
        worldRotation_ = parent->worldRotation_ * rotation_;
    } else {
        toWorld_ = local;
        worldRotation_ = rotation_;
    }
    isStale_ = false;
}

void Placement::CopyFrom(const Placement& other) {
    position_ = other.position_;
    rotation_ = other.rotation_;
    scale_ = other.scale_;
    if (const Rectangle* from = other.rect_.get()) {
        // Copied field by field, since a rectangle is bound to its own Placement by reference.
        Rectangle& rect = MakeRect();
        rect.anchorMin_ = from->anchorMin_;
        rect.anchorMax_ = from->anchorMax_;
        rect.pivot_ = from->pivot_;
        rect.anchoredPosition_ = from->anchoredPosition_;
        rect.sizeDelta_ = from->sizeDelta_;
        rect.aspect_ = from->aspect_;
        rect.ratio_ = from->ratio_;
    }
    MarkOutdated();
}

Vector3 Placement::LocalPosition() const {
    if (!rect_) return position_;
    return {rect_->LocalPosition(), position_.z};
}
Vector3 Placement::LocalEuler() const { return Maths::EulerAngles(rotation_); }

void Placement::SetLocalPosition(Vector3 position) {
    if (rect_) rect_->SetLocalPosition({position.x, position.y});
    position_ = position;
    MarkOutdated();
}
void Placement::SetLocalRotation(Quaternion rotation) {
    if (rotation == rotation_) return;
    rotation_ = rotation;
    MarkOutdated();
}
void Placement::SetLocalEuler(Vector3 degrees) { SetLocalRotation(Maths::Euler(degrees)); }
void Placement::SetLocalScale(Vector3 scale) {
    if (scale == scale_) return;
    scale_ = scale;
    MarkOutdated();
}

const Matrix& Placement::ToWorld() const {
    Update();
    return toWorld_;
}
Vector3 Placement::Position() const {
    const Matrix& m = ToWorld();
    return {m.m[12], m.m[13], m.m[14]};
}
Quaternion Placement::Rotation() const {
    Update();
    return worldRotation_;
}
Vector3 Placement::Euler() const { return Maths::EulerAngles(Rotation()); }
Vector3 Placement::Scale() const {
    Vector3 scale = scale_;
    for (const Placement* parent = Parent(); parent; parent = parent->Parent()) scale = scale * parent->scale_;
    return scale;
}
void Placement::SetPosition(Vector3 position) {
    const Placement* parent = Parent();
    SetLocalPosition(parent ? parent->PointToLocal(position) : position);
}
void Placement::SetRotation(Quaternion rotation) {
    const Placement* parent = Parent();
    // The world rotation is parent times local, so the parent's inverse goes on the left.
    SetLocalRotation(parent ? Maths::Inverse(parent->Rotation()) * rotation : rotation);
}
void Placement::SetEuler(Vector3 degrees) { SetRotation(Maths::Euler(degrees)); }

Vector3 Placement::PointToWorld(Vector3 local) const { return Maths::Point(ToWorld(), local); }
// Goes up to the root first, then undoes position, rotation and scale at each level on the way
// back. No matrix is inverted, so a scale of 0 gives 0 on that axis. Without parent or rotation,
// at x 10 with scale 2, world x 14 becomes (14 - 10) / 2 = 2.
Vector3 Placement::PointToLocal(Vector3 world) const {
    if (const Placement* parent = Parent()) world = parent->PointToLocal(world);
    return Unscaled(Maths::Inverse(rotation_) * (world - LocalPosition()), scale_);
}
Vector3 Placement::DirectionToWorld(Vector3 local) const { return Rotation() * local; }
Vector3 Placement::DirectionToLocal(Vector3 world) const { return Maths::Inverse(Rotation()) * world; }

void Placement::Move(Vector3 byLocal) { SetPosition(Position() + DirectionToWorld(byLocal)); }
void Placement::Turn(Vector3 degrees) { SetLocalRotation(rotation_ * Maths::Euler(degrees)); }
void Placement::LookAt(Vector3 point, Vector3 up) {
    Vector3 ahead = point - Position();
    // A point at the object's own position gives no direction, so the rotation stays.
    if (ahead != Vector3()) SetRotation(Maths::LookRotation(ahead, up));
}

uint32_t Placement::Version() const {
    // Clears the mark, so the next change counts version_ up again; while an object is stale,
    // MarkOutdated returns before counting.
    Update();
    return version_;
}

Rectangle& Placement::MakeRect() {
    if (!rect_) {
        rect_.reset(new Rectangle(*this));
        // Keeps the object where it was: the anchored position is chosen to give the same local x
        // and y.
        rect_->SetLocalPosition({position_.x, position_.y});
        MarkOutdated();
    }
    return *rect_;
}

// ---- Rectangle ----

Vector2 Rectangle::ParentSize() const {
    const Placement* parent = place_.Parent();
    return parent && parent->rect_ ? parent->rect_->Size() : Vector2();
}

Vector2 Rectangle::Size() const {
    Vector2 size = sizeDelta_;
    // Anchors that coincide make the size independent of the parent and end the walk up the tree.
    // With a parent 800 wide, anchors at 0 and 1 and a size delta of -20, the width is 780.
    if (anchorMin_ != anchorMax_) size += ParentSize() * (anchorMax_ - anchorMin_);
    if (aspect_ == RectAspect::WidthSetsHeight) size.y = size.x / ratio_;
    else if (aspect_ == RectAspect::HeightSetsWidth) size.x = size.y * ratio_;
    return size;
}

// The point from which the anchored position is measured: AnchorMin if `rect` has pivot 0, AnchorMax for 1. Relative to the parent's pivot.
static Vector2 Reference(const Rectangle& rect, const Rectangle* parent, Vector2 parentSize) {
    if (!parent) return {};
    // In a parent 800 wide with pivot 0.5, anchors 0 and 1 and an own pivot of 0 give (0 - 0.5) *
    // 800 = -400, the parent's left edge.
    const Vector2 fraction = rect.AnchorMin() + (rect.AnchorMax() - rect.AnchorMin()) * rect.Pivot();
    return (fraction - parent->Pivot()) * parentSize;
}

Vector2 Rectangle::LocalPosition() const {
    const Placement* parent = place_.Parent();
    return Reference(*this, parent ? parent->Rect() : nullptr, ParentSize()) + anchoredPosition_;
}
void Rectangle::SetLocalPosition(Vector2 position) {
    const Placement* parent = place_.Parent();
    anchoredPosition_ = position - Reference(*this, parent ? parent->Rect() : nullptr, ParentSize());
}

void Rectangle::SetAnchors(Vector2 min, Vector2 max) {
    if (min == anchorMin_ && max == anchorMax_) return;
    anchorMin_ = min;
    anchorMax_ = max;
    place_.MarkOutdated();
}
void Rectangle::SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, anchorMax_); }
void Rectangle::SetAnchorMax(Vector2 anchor) { SetAnchors(anchorMin_, anchor); }
void Rectangle::SetPivot(Vector2 pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    place_.MarkOutdated();
}
void Rectangle::SetAnchoredPosition(Vector2 position) {
    if (position == anchoredPosition_) return;
    anchoredPosition_ = position;
    place_.MarkOutdated();
}
void Rectangle::SetSizeDelta(Vector2 size) {
    if (size == sizeDelta_) return;
    sizeDelta_ = size;
    place_.MarkOutdated();
}
void Rectangle::SetAspect(RectAspect aspect, float ratio) {
    if (aspect_ == aspect && ratio_ == ratio) return;
    // A ratio of 0 or less turns the aspect off, so Size never divides by 0.
    aspect_ = ratio > 0 ? aspect : RectAspect::Free;
    ratio_ = ratio;
    place_.MarkOutdated();
}
void Rectangle::SetSize(Vector2 size) { SetSizeDelta(size - ParentSize() * (anchorMax_ - anchorMin_)); }

// While the aspect is Free, the distance between the anchors cancels out of size and reference
// point, so the size delta is enough. Anchored x 10, size delta -20 and pivot 0.5 give 10 + 10 =
// 20 here and 10 - 10 = 0 for OffsetMax.
Vector2 Rectangle::OffsetMin() const { return anchoredPosition_ - sizeDelta_ * pivot_; }
Vector2 Rectangle::OffsetMax() const { return anchoredPosition_ + sizeDelta_ * (Vector2(1, 1) - pivot_); }
void Rectangle::SetOffsetMin(Vector2 offset) {
    // Read before the fields change, so that the opposite offset stays. With offsets 20 and 0 and
    // pivot 0.5, a new minimum of 40 gives size delta -40 and anchored position 40 - 20 = 20.
    const Vector2 max = OffsetMax();
    sizeDelta_ = max - offset;
    anchoredPosition_ = offset + sizeDelta_ * pivot_;
    place_.MarkOutdated();
}
void Rectangle::SetOffsetMax(Vector2 offset) {
    const Vector2 min = OffsetMin();
    sizeDelta_ = offset - min;
    anchoredPosition_ = min + sizeDelta_ * pivot_;
    place_.MarkOutdated();
}

Rect Rectangle::Local() const {
    const Vector2 size = Size();
    // The pivot is the origin: a width of 100 with pivot 0.5 starts at x -50.
    return {-pivot_.x * size.x, -pivot_.y * size.y, size.x, size.y};
}
void Rectangle::WorldCorners(Vector3 corners[4]) const {
    const ::Rect r = Local();
    corners[0] = place_.PointToWorld({r.x, r.y});
    corners[1] = place_.PointToWorld({r.x, r.y + r.height});
    corners[2] = place_.PointToWorld({r.x + r.width, r.y + r.height});
    corners[3] = place_.PointToWorld({r.x + r.width, r.y});
}
