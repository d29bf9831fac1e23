// All shapes that can be drawn at present. Code outside engine/draw uses only Moved.
#pragma once
#include <vector>

#include "engine/draw/Shape.h"

struct View;

class Shapes {
public:
    static const std::vector<Shape*>& All() { return all_; }
    static void Add(Shape& shape);
    static void Remove(Shape& shape);

    static void Measure();  // computes the bounds of all shapes, for the next draws
    static void MarkSeen(const View& view, uint64_t frame);

    static const Box& Bounds(const Shape& shape) { return shape.bounds_; }
    static uint64_t ActivationOrder(const Shape& shape) { return shape.activationOrder_; }
    static bool IsSeenNow(const Shape& shape, uint64_t frame) { return shape.seenInFrame_ == frame; }
    static bool IsSeen(const Shape& shape, uint64_t frame) { return shape.seenInFrame_ && shape.seenInFrame_ + 1 >= frame; }

private:
    static std::vector<Shape*> all_;
};

// The six sides of what a view shows.
class Frustum {
public:
    explicit Frustum(const View& view);
    bool Meets(const Box& box) const;

private:
    struct {
        Vector3 normal;
        float distance;
    } sides_[6];
};

Box Moved(const Box& box, const Matrix& by);  // the box with sides along the axes that encloses the transformed box
