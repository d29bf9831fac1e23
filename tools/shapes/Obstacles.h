// Finds triangles that block a ray of light. They are sorted into a tree of boxes, so that a ray is tested against few of them.
#pragma once
#include <span>
#include <vector>

#include "engine/core/Maths.h"

namespace tools::shapes {

struct Triangle {
    Vector3 a, ab, ac;
};

// One of `count` directions in which a surface that lies flat sees its surroundings. Most are steep, as light from there counts more.
Vector3 DirectionAbove(int number, int count);

class Obstacles {
public:
    struct Hit {
        float distance;
        int triangle = -1;  // -1: nothing is hit up to `distance`
    };
    explicit Obstacles(std::span<const Triangle> triangles = {});

    // direction: unit length. longest: how far the ray goes
    Hit First(Vector3 from, Vector3 direction, float longest) const;
    bool Any(Vector3 from, Vector3 direction, float longest) const;
    bool AnyBetween(Vector3 from, Vector3 to, float margin) const;  // margin: what is so close to `to` doesn't count

private:
    static constexpr int AtOnce = 8;  // how many boxes or triangles are tested at once
    static constexpr float Endless = 1e30f;
    using Lanes = float __attribute__((vector_size(AtOnce * sizeof(float))));
    struct Boxes {
        Lanes low[3], high[3];
        int inside[AtOnce];  // what each box contains: an index into boxes_, or an index into leaves_, stored as -1 - index
    };
    struct Leaf {
        Lanes a[3], ab[3], ac[3];
        int triangle[AtOnce];
    };
    struct Box {
        Vector3 low{Endless, Endless, Endless}, high{-Endless, -Endless, -Endless};  // it is empty

        void Add(const Box& other);
        float Surface() const;  // half of it: proportional to the number of rays that hit the box
    };
    struct Range {  // of items_
        Box box;
        int first = 0, count = 0;
    };
    struct Item {
        Box box;
        Vector3 middle;
        Triangle triangle;
        int number;
    };
    Range RangeOf(int first, int count) const;
    int Split(const Range& range);
    int Build(const Range& range);
    static void Test(const Leaf& leaf, Vector3 from, Vector3 direction, Hit& hit);
    template <bool AnyWillDo>
    Hit Cast(Vector3 from, Vector3 direction, float longest) const;

    std::vector<Item> items_;  // used only to build the tree
    std::vector<Boxes> boxes_;
    std::vector<Leaf> leaves_;
    int root_ = 0;
};

}  // namespace tools::shapes
