// Collects the lines and surfaces of a face. Eyes.cpp, Mouth.cpp and Face.cpp have functions that each add a part.
#pragma once
#include "tools/figures/body/Face.h"

namespace tools::figures {

// The edges of an eye's opening, in metres from its middle. `s` goes from the inner corner (-1) to the outer one (1).
struct Lids {
    const FaceCut& cut;
    const EyeMove& move;
    Vector2 Upper(float s) const;
    Vector2 Lower(float s) const;
};

// The edges of the lips, in metres from the mouth's middle. `s` goes from one corner (-1) to the other (1).
struct Mouth {
    const FaceCut& cut;
    const MouthMove move;
    Vector2 Upper(float s) const;
    Vector2 Lower(float s) const;
    float Open() const { return move.open + move.top; }
};

class FaceMaker {
public:
    // isShape: for a blend shape, which needs only positions
    FaceMaker(const FaceCut& cut, const Expression& expression, bool isShape)
        : cut(cut), head(cut), eyes{{cut, expression.eyes[0]}, {cut, expression.eyes[1]}}, mouth{cut, expression.mouth.value_or(cut.rest)},
          isShape(isShape) {}

    const FaceCut& cut;
    const HeadShape head;
    const Lids eyes[2];  // left, right
    const Mouth mouth;
    const bool isShape;
    Solid solid;

    // Adds a vertex `lift` metres before the skin. Places are measured from the middle of the face and above the chin.
    int Put(Vector2 at, float lift, const Color& color);
    // A band between two rows of vertices. isMirrored: the rows run toward -x.
    void Band(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored = false, int material = FaceSkin);
    // A band that is drawn wider where it would be thinner than a pixel.
    void Line(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored, int material = FaceLines);
    // A flat piece of colour: a convex outline, counterclockwise.
    void Patch(const std::vector<Vector2>& outline, float lift, const Color& color, int material = FaceSkin);
    // An oval that is darkest in its middle and has the skin's own colour at its edge. size: half its width and height
    void Shade(Vector2 at, Vector2 size, const Color& color);
    Vector3 Shading(float angle, float height) const;  // the normal from which light on the skin is computed
};

// Places that are measured from the middle of an eye, whose x goes outward, and from that of the mouth.
Vector2 OfEye(const FaceCut& cut, int side, Vector2 at);
Vector2 OfMouth(const FaceCut& cut, Vector2 at);

void AddLids(FaceMaker& face, int side);
void AddBrow(FaceMaker& face, int side);
void AddMouth(FaceMaker& face);
void DropJaw(FaceMaker& face);

}  // namespace tools::figures
