// The surface on which hair lies, and the light on it. A place is given by its direction from the middle of the head.
#pragma once
#include <optional>

#include "tools/figures/body/FaceMaker.h"
#include "tools/figures/hair/Hair.h"

namespace tools::figures {

constexpr Vector3 SkullMiddle = HeadShape::Middle;
constexpr float Chin = HeadShape::Chin;

enum HairMaterial { Strands, Ornaments, Metal };  // of polygons

class HairShape {
public:
    HairShape(const HairStyle& style, const FaceCut& cut) : style(style), head(cut), flip(style.isMirrored ? -1.0f : 1.0f), eye(OfEye(cut, 1, {})) {}

    const HairStyle style;
    const HeadShape head;
    const float flip;   // -1 if her hair is mirrored, else 1
    const Vector2 eye;  // the middle of an eye: its distance from the middle of the face, and its height above the chin

    // A point of the surface, moved outward by `lift` metres. The surface is rounder than the skull, but close to it at the neck.
    Vector3 Out(Vector3 direction, float lift) const;
    Vector3 On(float around, float up, float lift = 0) const;
    // The same, with the furrow of the parting, but never inside the skull.
    Vector3 Parted(Vector3 direction, float lift) const;
    // Adds points between two directions to a path over the head. lift0, lift1: its height above the surface at both ends; rise: how much
    // higher it is halfway.
    void Over(std::vector<Vector3>& path, Vector3 from, Vector3 to, float lift0, float lift1, int steps, float rise = 0) const;
    Vector3 OnLocks(Vector3 direction, float lift) const;  // for hats and bands; around their edges, locks rise up to 0.02 above it

    std::optional<float> Parting() const;  // its direction, in degrees to her right
    // The height of the hairline behind the ears, in degrees above the middle of the head. `from`: degrees from the front.
    static float Edge(float from);
    // How far a place lies above the band of light that surrounds the head, in halves of the band's width.
    float AboveBand(Vector3 at) const;
    // How much higher or lower the light lies from lock to lock.
    float Tousled() const;
    // The uv's x of a strand in the picture of all strands (see Strands.h). Strands are numbered across a surface; fractions lie between two.
    float StrandU(float number) const;

private:
    float Furrow(Vector3 direction) const;  // how deep hair lies in the parting; below 0 where it rises on both sides
};

}  // namespace tools::figures
