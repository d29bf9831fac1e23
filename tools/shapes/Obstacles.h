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
        float way;
        int triangle = -1;  // -1: nothing is hit up to `way`
    };
    explicit Obstacles(std::span<const Triangle> triangles = {});

    Hit First(Vector3 from, Vector3 along, float longest) const;  // along: unit length
    bool Any(Vector3 from, Vector3 along, float longest) const;
    bool AnyBetween(Vector3 from, Vector3 to, float margin) const;  // margin: what is so close to `to` doesn't count

private:
    static constexpr int AtOnce = 8;  // how many boxes or triangles are tested at once
    using Lanes = float __attribute__((vector_size(AtOnce * sizeof(float))));
    struct Boxes {
        Lanes low[3], high[3];
        int inside[AtOnce];  // what each box contains: an index into boxes_, or an index into leaves_, stored as -1 - index
    };
    struct Leaf {
        Lanes a[3], ab[3], ac[3];
        int triangle[AtOnce];
    };
    struct Range {
        Vector3 low, high;
        int first = 0, count = 0;
    };
    struct Item {
        Vector3 low, high, middle;
        Triangle triangle;
        int number;
    };
    Range RangeOf(int first, int count) const;
    int Split(const Range& range);
    int Build(const Range& range);
    static void Test(const Leaf& leaf, Vector3 from, Vector3 along, Hit& hit);
    template <bool AnyWillDo>
    Hit Cast(Vector3 from, Vector3 along, float longest) const;

    std::vector<Item> items_;  // used only to build the tree
    std::vector<Boxes> boxes_;
    std::vector<Leaf> leaves_;
    int root_ = 0;
};

}  // namespace tools::shapes
