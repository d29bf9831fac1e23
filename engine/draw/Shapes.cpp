/*
 * Keeps the list of enabled shapes and finds which of them a view shows. Measure must run before
 * MarkSeen, which tests the stored bounds against the view's Frustum. The frame number it leaves
 * in a shape answers IsSeen later.
 */
#include "engine/draw/Shapes.h"

#include "engine/core/Maths.h"
#include "engine/draw/View.h"

std::vector<Shape*> Shapes::all_;

void Shapes::Add(Shape& shape) {
    static uint64_t activations = 0;
    if (shape.place_ >= 0) return;
    shape.activationOrder_ = ++activations;
    shape.place_ = int32_t(all_.size());
    all_.push_back(&shape);
}

// Fills the gap with the last shape, so removal needs no search but changes the order. place_ is
// cleared last, because the shape may itself be the last one.
void Shapes::Remove(Shape& shape) {
    if (shape.place_ < 0) return;
    all_.back()->place_ = shape.place_;
    all_[shape.place_] = all_.back();
    all_.pop_back();
    shape.place_ = -1;
    shape.seenInFrame_ = 0;
}

void Shapes::Measure() {
    for (Shape* shape : all_) shape->bounds_ = shape->WorldBounds();
}

void Shapes::MarkSeen(const View& view, uint64_t frame) {
    const Frustum frustum(view);
    for (Shape* shape : all_)
        if (shape->seenInFrame_ != frame && frustum.Meets(shape->bounds_)) shape->seenInFrame_ = frame;
}

Frustum::Frustum(const View& view) {
    const Matrix m = view.projection * view.toView;
    for (int i = 0; i < 6; ++i) {
        const int row = i / 2;
        const float sign = i % 2 ? -1.0f : 1.0f;
        // A point is inside if -w <= x, y, z <= w; each side is the last row plus or minus
        // another.
        const auto part = [&](int column) { return m.At(3, column) + sign * m.At(row, column); };
        sides_[i] = {{part(0), part(1), part(2)}, part(3)};
    }
}

bool Frustum::Meets(const Box& box) const {
    for (const auto& side : sides_) {
        // The box's half size along the normal. Normals needn't have length 1, since both sides of
        // the comparison scale alike.
        const float reach =
            std::abs(side.normal.x) * box.extents.x + std::abs(side.normal.y) * box.extents.y + std::abs(side.normal.z) * box.extents.z;
        if (Maths::Dot(side.normal, box.centre) + side.distance < -reach) return false;
    }
    return true;
}

Box Moved(const Box& box, const Matrix& by) {
    const float* m = by.m;
    const Vector3& e = box.extents;
    const auto reach = [&](int row) { return std::abs(m[row]) * e.x + std::abs(m[4 + row]) * e.y + std::abs(m[8 + row]) * e.z; };
    return {Maths::Point(by, box.centre), {reach(0), reach(1), reach(2)}};
}
