// Plants, made of leaves: declared in Shapes.h.
#include "tools/shapes/Shapes.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "tools/shared/Lines.h"

namespace tools::shapes {

namespace {

// Many callers fill this by position, so a new order of the fields would change what their numbers
// mean. direction and face needn't have unit length or be at right angles, but they must not be
// parallel: their cross product gives the leaf's side.
struct Leaf {
    Vector3 from, direction, face;  // face: the direction of its upper side
    float length = 0.2f, width = 0.1f;
    // Both may be negative, as for petals: then the leaf bends up, and its edges lie below its
    // middle.
    float droop = 0.4f, fold = 0.15f;  // how much it bends down toward its tip, and how far its edges are above its middle
    int steps = 4;
    float widest = 0.4f;  // where it is widest, as a share of its length
};
// Two triangles on each side of the leaf's middle; only one if it is small.
void AddCoarseLeaf(Form& form, int paint, const Leaf& leaf) {
    // up is face made perpendicular to the leaf, so a rough face is enough.
    const Vector3 ahead = Maths::Normalize(leaf.direction), side = Maths::Normalize(Maths::Cross(ahead, leaf.face)), up = Maths::Cross(side, ahead);
    // A coarse leaf is straight, so it points down by half the droop, about the average of the
    // curved one.
    const Vector3 tip = leaf.from + Maths::Normalize(ahead - Vector3(0, leaf.droop / 2, 0)) * leaf.length;
    const auto edge = [&](float along, float width) {
        return Maths::Lerp(leaf.from, tip, along) + up * (leaf.width * leaf.fold / 2) + side * (leaf.width / 2 * width);
    };
    for (const float sign : {-1.0f, 1.0f}) {
        // The normal leans toward the middle, as the two halves of the leaf form a shallow V.
        const Vector3 normal = Maths::Normalize(up - side * (sign * leaf.fold * 2));
        const Corner from{leaf.from, normal}, end{tip, normal, {0, leaf.length}};
        if (leaf.length < 0.12f) {
            form.Triangle(paint, from, {edge(leaf.widest, 1.1f * sign), normal}, end);
            continue;
        }
        // These two corners stand for the whole curved edge. With widest at 0.4 they are at 0.24
        // and 0.64 of the length.
        const Corner low{edge(leaf.widest * 0.6f, 0.9f * sign), normal}, high{edge(leaf.widest * 0.6f + 0.4f, 0.85f * sign), normal};
        form.Quad(paint, from, low, high, end);
    }
}

// Walks from the base to the tip. Each step makes a row of three corners, edge, middle and edge,
// and joins it to the row before with two quads.
void AddLeaf(Form& form, int paint, const Leaf& leaf) {
    if (form.isCoarse) return AddCoarseLeaf(form, paint, leaf);
    Vector3 at = leaf.from, ahead = Maths::Normalize(leaf.direction);
    const Vector3 side = Maths::Normalize(Maths::Cross(ahead, leaf.face));
    std::array<Corner, 3> last{};
    for (int i = 0; i <= leaf.steps; ++i) {
        const float share = float(i) / float(leaf.steps);
        // Grows as a sine up to the widest place and falls as a cosine to 0 at the tip. With
        // widest at 0.4, the width is 0.71 of the full one both at 0.2 and at 0.7. widest must be
        // below 1, or the tip divides 0 by 0.
        const float width =
            share < leaf.widest ? std::sin(share / leaf.widest * Maths::Pi / 2) : std::cos((share - leaf.widest) / (1 - leaf.widest) * Maths::Pi / 2);
        const Vector3 up = Maths::Normalize(Maths::Cross(side, ahead));
        // The sine is 0 at the base, so the leaf starts with 8% of its width there instead of a
        // point.
        const float half = leaf.width / 2 * std::max(width, i == 0 ? 0.08f : 0.0f);
        std::array<Corner, 3> row;
        for (size_t k = 0; k < 3; ++k) {
            const float sign = float(k) - 1;
            const Vector3 normal = Maths::Normalize(up + side * (-sign * leaf.fold * 2));
            row[k] = {at + side * (half * sign) + up * (std::abs(sign) * half * leaf.fold), normal, {sign * half, share * leaf.length}};
        }
        // The first row has none before it to be joined to.
        for (size_t k = 0; i > 0 && k < 2; ++k) form.Quad(paint, last[k], row[k], row[k + 1], last[k + 1]);
        last = row;
        // The droop is shared among the steps, so more steps make the bend smoother but hardly
        // stronger: 0.4 in 4 steps is 0.1 each. side stays as it is, and up is worked out anew for
        // each row.
        ahead = Maths::Normalize(ahead + Vector3(0, -leaf.droop / float(leaf.steps), 0));
        at += ahead * (leaf.length / float(leaf.steps));
    }
}

// What the functions below share. They draw from the same chance, so one more or one fewer draw
// changes all that follows it. Except for ivy, which hangs from its height, plants stand on y = 0
// around the origin.
struct Plant {
    Form& form;
    int leaves, other;  // their paints
    float radius, height;
    int count;
    Chance& chance;

    // The direction in which a leaf or stem grows; rise: degrees
    Vector3 Direction(int number, float rise) const {
        // 137.5 degrees is the golden angle: leaves that follow each other never line up, whatever
        // their count. rise must stay below 90, where the tangent grows without limit; callers ask
        // for at most 86.
        return Maths::Normalize(Around(float(number) * 137.5f + chance(-14, 14)) + Vector3(0, std::tan(rise * Maths::ToRadians), 0));
    }
};
const Vector3 Up(0, 1, 0);

// Each function adds one leaf, frond or flower; i counts them.

void AddBroad(const Plant& p, int i) {
    // The first leaves are low and flat, the last high and steep: the rise goes from about 20
    // toward 78 degrees, and the stem from 0.35 toward 0.75 of the height.
    const float share = float(i) / float(p.count);
    const Vector3 direction = p.Direction(i, Maths::Lerp(20, 78, share) + p.chance(-6, 6));
    const float stem = p.height * Maths::Lerp(0.35f, 0.75f, share);
    const Vector3 outward = UnitVector(Vector3(direction.x, 0, direction.z));
    const Vector3 tip = direction * stem + outward * (p.radius * 0.12f);
    // The middle point is lifted by 6% of the stem's length, so the stem arches.
    AddPipe(p.form, p.other, Smoothed({{}, direction * (stem * 0.55f) + Up * (stem * 0.06f), tip}), 0.005f + p.height * 0.003f, 4);
    AddLeaf(p.form, p.leaves,
            {.from = tip,
             .direction = outward + Up * p.chance(0.05f, 0.5f),
             .face = Up,
             .length = p.radius * p.chance(0.7f, 0.95f),
             .width = p.radius * p.chance(0.5f, 0.68f),
             .droop = p.chance(0.7f, 1.3f),
             .fold = 0.2f,
             .steps = 5,
             .widest = 0.38f});
}

// A long leaf that bends down. rise: from how many degrees on it grows upwards
void AddBlade(const Plant& p, int i, float rise, float width, float widthOfLength, float droop) {
    // At most 82 degrees, as a direction equal to Up would leave no side.
    const Vector3 direction = p.Direction(i, p.chance(rise, 82)), side = Maths::Normalize(Maths::Cross(direction, Up));
    const float length = (p.height + p.radius) * p.chance(0.6f, 0.9f);
    // The width has a fixed part and one that grows with the length. A fern uses only the second:
    // 0.07 for a length of 0.5. Grass uses only the first: 0.02 for a height of 0.3.
    AddLeaf(p.form, p.leaves, {side * p.chance(-0.02f, 0.02f), direction, Up, length, width + length * widthOfLength, droop, 0.3f, 6, 0.3f});
}
void AddFern(const Plant& p, int i) { AddBlade(p, i, 35, 0, 0.14f, 1.7f); }
void AddGrass(const Plant& p, int i) { AddBlade(p, i, 62, 0.014f + p.height * 0.02f, 0, 0.7f); }

// A curved rib with leaflets on both sides.
void AddPalm(const Plant& p, int i) {
    const Vector3 direction = p.Direction(i, p.chance(35, 82)), side = Maths::Normalize(Maths::Cross(direction, Up));
    const float length = (p.height + p.radius) * p.chance(0.6f, 0.9f);
    std::vector<Vector3> rib;
    Vector3 at, ahead = direction;
    // Nine points, each piece bending down a little more than the last. The pipe needs only every
    // second one, but the leaflets use them all from the third on.
    for (int k = 0; k <= 8; ++k) {
        rib.push_back(at);
        at += ahead * (length / 8);
        ahead = Maths::Normalize(ahead - Up * 0.17f);
    }
    AddPipe(p.form, p.other, {rib[0], rib[2], rib[4], rib[6], rib[8]}, 0.005f);
    // Starting at 2 leaves the lowest quarter of the rib bare. Leaflets get shorter toward the
    // tip: their factor falls from 0.99 at 2 to 0.51 at 8.
    for (size_t k = 2; k < rib.size(); ++k)
        for (const float sign : {-1.0f, 1.0f}) {
            const Vector3 outward = side * sign + Maths::Normalize(rib[k] - rib[k - 1]) * 0.9f;
            AddLeaf(p.form, p.leaves, {rib[k], outward, Up, length * 0.3f * (1.15f - float(k) * 0.08f), length * 0.05f, 0.7f, 0.1f, 2, 0.35f});
        }
}

// A leaf of a bush or a tree. size: 1 is usual
void AddLeafAround(const Plant& p, int i, float size) {
    // Equal steps in height cover equal areas of a sphere, so leaves are spread evenly. With four
    // of them, y is 0.75, 0.25, -0.25 and -0.75, and radius is that of the circle at this height.
    const float share = (float(i) + 0.5f) / float(p.count), y = 1 - 2 * share, radius = std::sqrt(std::max(0.0f, 1 - y * y));
    const Vector3 offset(p.chance(-0.2f, 0.2f), p.chance(-0.2f, 0.2f), p.chance(-0.2f, 0.2f));
    const Vector3 outward = Maths::Normalize(Around(float(i) * 137.5f) * radius + Up * y + offset);
    const float distance = p.chance(0.72f, 1);
    // Stretches the sphere to the plant's size and lifts it by half the height, so that it stands
    // on the ground. Leaves stay in the outer 28%, as those further in would hardly be seen.
    const Vector3 at(outward.x * p.radius * distance, p.height / 2 + outward.y * p.height / 2 * distance, outward.z * p.radius * distance);
    const Vector3 side = Maths::Normalize(Maths::Cross(outward, Vector3(p.chance(-1, 1), p.chance(0.2f, 1), p.chance(-1, 1))));
    const float length = std::min(p.radius, p.height) * p.chance(0.3f, 0.44f) * size;
    // Starts half a length back, so that the middle of the leaf is near its place.
    AddLeaf(p.form, p.leaves, {at - side * (length / 2), side + outward * 0.35f, outward, length, length * 0.6f, 0.3f, 0.1f, 2, 0.45f});
}
void AddBush(const Plant& p, int i) { AddLeafAround(p, i, 1); }
void AddTree(const Plant& p, int i) { AddLeafAround(p, i, 0.6f); }

void AddBloom(const Plant& p, Vector3 at, Vector3 face, float size) {
    // Two directions across the flower. The fixed vector only has to differ in direction from
    // face.
    const Vector3 x = Maths::Normalize(Maths::Cross(face, Vector3(0.3f, 0.2f, 1))), y = Maths::Cross(face, x);
    for (const bool isInner : {false, true})
        for (int k = 0; k < 6; ++k) {
            // Six petals, 60 degrees apart, in each of two rings. The inner ring is turned by 30
            // degrees to fill the gaps, and is steeper and shorter.
            const float angle = (float(k) + (isInner ? 0.5f : 0)) * Maths::Pi / 3, rise = isInner ? 1.3f : 0.45f,
                        length = size * (isInner ? 0.75f : 1);
            const Vector3 outward = x * std::cos(angle) + y * std::sin(angle);
            AddLeaf(p.form, p.other, {at, outward + face * rise, face, length, size * 0.72f, -0.1f, -0.2f, 2, 0.6f});
        }
}

void AddFlowers(const Plant& p, int i) {
    const Vector3 direction = p.Direction(i, Maths::Lerp(45, 86, float(i) / float(p.count)));
    const Vector3 tip = direction * (p.height * p.chance(0.72f, 1));
    // Stems have the paint of the leaves here, because the other paint is for the petals.
    AddPipe(p.form, p.leaves, {{}, tip * 0.5f + Up * 0.01f, tip}, 0.0035f);
    if (i % 2)
        AddLeaf(p.form, p.leaves, {tip * 0.55f, {direction.x, 0.3f, direction.z}, Up, p.height * 0.22f, p.height * 0.07f, 0.6f, 0.2f, 3, 0.4f});
    AddBloom(p, tip, Maths::Normalize(direction + Up * 0.6f + Vector3(0, 0, -0.5f)), p.radius * p.chance(0.2f, 0.3f));
}

void AddIvy(const Plant& p, int i) {
    const float x = p.chance(-p.radius, p.radius), length = p.height * p.chance(0.5f, 1);
    Vector3 at(x, p.height, p.chance(-0.03f, 0.03f));
    // One leaf for each 0.07 of length, but at least three: a length of 0.5 gives 7.
    const int steps = std::max(3, int(length / 0.07f));
    for (int k = 0; k < steps; ++k) {
        const Vector3 next = at + Vector3(p.chance(-0.018f, 0.018f), -length / float(steps), p.chance(-0.012f, 0.008f));
        const Vector3 direction(k % 2 ? 1.0f : -1.0f, -0.45f, -0.35f);
        AddLeaf(p.form, p.leaves, {at, direction, {0, 0.35f, -1}, p.chance(0.05f, 0.075f), 0.05f, 0.4f, 0.15f, 2, 0.35f});
        at = next;
    }
    // The stem goes straight from the top to where the last step ended, while the leaves sit on a
    // path that strays a little from it.
    AddPipe(p.form, p.other, {{x, p.height, 0}, at}, 0.003f);
}

// A new plant needs a function with these parameters and an entry here.
const std::map<std::string_view, void (*)(const Plant&, int i)> Plants{
    {"broad", AddBroad}, {"fern", AddFern},       {"palm", AddPalm}, {"bush", AddBush},
    {"tree", AddTree},   {"flowers", AddFlowers}, {"ivy", AddIvy},   {"grass", AddGrass},
};

}  // namespace

// size.x is the whole width, so it is halved to a radius. Each call of add gets the same count, as
// the functions use i / count to know how far along the plant they are. With a count of 0 nothing
// is added.
void AddPlant(Form& form, const std::string& kind, int leaves, int other, Vector2 size, int count, Chance& chance) {
    const auto add = FindNamed(Plants, "plant", kind);
    for (int i = 0; i < count; ++i) add({form, leaves, other, size.x / 2, size.y, count, chance}, i);
}

}  // namespace tools::shapes
