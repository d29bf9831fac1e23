// Basic forms from which things are built, such as boxes, ropes and petals. Lengths are metres.
#pragma once
#include "tools/figures/form/Solid.h"

namespace tools::figures {

class Forms {
protected:
    enum { Plain, Glossy };  // materials
    static constexpr Color White{0.99f, 0.98f, 0.97f};

    struct Ring {
        float high, radius;
        Color color;
    };
    void Turned(const std::vector<Ring>& rings, int material, int around = 18);  // like on a lathe, around the y axis
    void Stick(float from, float to, float width, const Color& color);
    void Disc(Vector3 at, Vector3 radii, const Color& color, int material);
    void Round(Vector3 at, float radius, const Color& color, int material);
    void Box(Vector3 middle, Vector3 half, const Color& color, int material = Plain);
    void Hoop(Vector3 middle, float radius, float width, const Color& color);  // around the x axis
    void Spike(Vector3 foot, Vector3 tip, float width, const Color& color, int material);
    // A round rope or horn whose width changes. `flat`: how deep it is, as a share of its height.
    void Rope(const std::vector<Vector3>& path, const std::vector<float>& widths, const Color& color, float flat, int material);
    void Fold(const std::vector<Vector3>& corners, const Color& color);  // paper, folded between the second and the fourth corner

    // A petal around the upright axis through `at`: narrow at its foot, with a lip that bends outward.
    void Petal(Vector3 at, float around, float half, float radius, float high, float lip, const Color& color);
    void Rose(Vector3 at, float size, const Color& color = {0.90f, 0.16f, 0.30f});
    void Leaf(Vector3 at, float around, float length, const Color& color);  // points outward and hangs a little

    void Append(const Solid& other) { solid_.Append(other); }
    static void Outward(Solid& piece, Vector3 middle);  // flips a piece whose surface faces inward

    Solid solid_;
};

}  // namespace tools::figures
