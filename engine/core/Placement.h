// Position, rotation and scale of an object, relative to its parent and in the world. On a screen, it also has a rectangle.
#pragma once
#include <memory>

#include "engine/core/Vector.h"

class SceneObject;
class Rectangle;

enum class RectAspect : uint8_t { Free, WidthSetsHeight, HeightSetsWidth };

class Placement {
public:
    Vector3 LocalPosition() const;
    Quaternion LocalRotation() const { return rotation_; }
    Vector3 LocalEuler() const;
    Vector3 LocalScale() const { return scale_; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalEuler(Vector3 degrees);
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const;
    Quaternion Rotation() const;
    Vector3 Euler() const;
    Vector3 Scale() const;  // the product of its own scale and those of all objects above
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetEuler(Vector3 degrees);

    const Matrix& ToWorld() const;
    Vector3 PointToWorld(Vector3 local) const;
    Vector3 PointToLocal(Vector3 world) const;
    Vector3 DirectionToWorld(Vector3 local) const;  // turned, not scaled
    Vector3 DirectionToLocal(Vector3 world) const;
    Vector3 Right() const { return DirectionToWorld({1, 0, 0}); }
    Vector3 Up() const { return DirectionToWorld({0, 1, 0}); }
    Vector3 Forward() const { return DirectionToWorld({0, 0, 1}); }

    void Move(Vector3 byLocal);  // along its own axes
    void Turn(Vector3 degrees);  // about its own axes
    void LookAt(Vector3 point, Vector3 up = {0, 1, 0});

    // This number is larger than at the previous call if the place in the world or the rectangle has changed since then.
    uint32_t Version() const;

    Rectangle* Rect() const { return rect_.get(); }  // null for things of the 3D world
    Rectangle& MakeRect();

private:
    friend class SceneObject;
    friend class Rectangle;
    friend class World;
    explicit Placement(SceneObject& object);
    ~Placement();

    const Placement* Parent() const;
    void MarkOutdated();  // the world values of this object and of all below it
    void Update() const;
    void CopyFrom(const Placement& other);

    SceneObject& object_;
    Vector3 position_;  // if there is a rectangle, only z is used: x and y come from the rectangle
    Quaternion rotation_;
    Vector3 scale_{1, 1, 1};
    std::unique_ptr<Rectangle> rect_;

    // World values, computed when needed. If those of an object are stale (outdated), so are those of all objects below it.
    mutable bool isStale_ = true;
    mutable uint32_t version_ = 0;
    mutable Matrix toWorld_;
    mutable Quaternion worldRotation_;
};

// An object's place in its parent's rectangle. Stored: anchors, pivot, anchored position, size relative to the anchors,
// and aspect; setting one never changes another. All else is computed when it is read.
class Rectangle {
public:
    Vector2 AnchorMin() const { return anchorMin_; }
    Vector2 AnchorMax() const { return anchorMax_; }
    Vector2 Pivot() const { return pivot_; }
    Vector2 AnchoredPosition() const { return anchoredPosition_; }
    Vector2 SizeDelta() const { return sizeDelta_; }  // the size minus the distance between the anchors
    void SetAnchorMin(Vector2 anchor);
    void SetAnchorMax(Vector2 anchor);
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 pivot);
    void SetAnchoredPosition(Vector2 position);
    void SetSizeDelta(Vector2 size);

    Vector2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vector2 size);  // keeps the anchors
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }
    void SetAspect(RectAspect aspect, float ratio);  // `ratio` is width / height; the size set for the dependent side is ignored

    Vector2 OffsetMin() const;  // from AnchorMin to the lower left corner
    Vector2 OffsetMax() const;  // from AnchorMax to the upper right corner
    void SetOffsetMin(Vector2 offset);
    void SetOffsetMax(Vector2 offset);

    ::Rect Local() const;                         // relative to the pivot, in the object's own units
    void WorldCorners(Vector3 corners[4]) const;  // lower left, upper left, upper right, lower right

private:
    friend class Placement;
    explicit Rectangle(Placement& place) : place_(place) {}
    Vector2 ParentSize() const;
    Vector2 LocalPosition() const;  // measured from the parent's pivot
    void SetLocalPosition(Vector2 position);

    Placement& place_;
    Vector2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
    Vector2 anchoredPosition_, sizeDelta_{100, 100};
    RectAspect aspect_ = RectAspect::Free;
    float ratio_ = 1;
};
