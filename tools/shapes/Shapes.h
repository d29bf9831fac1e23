// All shapes. Those with a size stand on the floor, centred, with their fronts toward -z. ShapeReader.cpp tells how texts name them.
// paint: the number that their faces get.
#pragma once
#include <string>
#include <vector>

#include "tools/shapes/Form.h"

namespace tools::shapes {

class Chance {  // random numbers that are the same in every build
public:
    explicit Chance(uint32_t seed) : state_(seed) {}
    float operator()(float from = 0, float to = 1) {
        state_ = state_ * 1664525u + 1013904223u;
        return from + (to - from) * float(state_ >> 8) / float(1 << 24);
    }

private:
    uint32_t state_;
};

// ---- SmoothShapes.cpp: for furniture, with coordinates for patterns ----

void AddBox(Form& form, int paint, Vector3 size, float radius);  // radius: of its edges; 0: they are sharp
// rings: radius and height of each, from one end to the other. Bends of more than 45 degrees stay sharp.
void AddTurned(Form& form, int paint, const std::vector<Vector2>& rings);
void AddPipe(Form& form, int paint, const std::vector<Vector3>& path, float radius, int sides = 0);  // 0: as many as the radius needs
constexpr int SmoothSteps = 5;
std::vector<Vector3> Smoothed(const std::vector<Vector3>& points, int steps = SmoothSteps);  // a curve through these points
// Between two smooth lines, each given from left to right. vault: how far it bulges, as a share of its height
void AddSheet(Form& form, int paint, const std::vector<Vector3>& low, const std::vector<Vector3>& high, float vault);
void AddPillow(Form& form, int paint, Vector3 size, float puff);                         // puff: from 0 (flat) to 1 (round)
void AddCloth(Form& form, int paint, Vector2 size, float folds, float depth);            // hangs in folds
void AddPicture(Form& form, int paint, Vector2 size, const Area& part);                  // part: what it shows of the paint's picture
void AddRoundPicture(Form& form, int paint, float radius, const Area& part);             // its middle is at the origin
void AddPlate(Form& form, int paint, float width, float depth);                          // lies flat; a texture holds its light, with exact shadows
void AddPrism(Form& form, int paint, const std::vector<Vector2>& outline, float depth);  // an upright outline, `depth` thick
void AddBlob(Form& form, int paint, Vector3 size);                                       // an ellipsoid
// A row of books, each with one of the paints. They fill the width of `space`.
void AddBooks(Form& form, const std::vector<int>& paints, Vector3 space, Chance& chance);

// kind: see Plants.cpp; raises an error if there is no such plant. leaves, other: paints. size: width and height
void AddPlant(Form& form, const std::string& kind, int leaves, int other, Vector2 size, int count, Chance& chance);

// ---- SharpShapes.cpp: few triangles, for stages and halls ----

void AddBlock(Form& form, int paint, Vector3 size);
struct Arc {  // a part of a circle around the origin, in degrees; 0 is at -z
    float from = 0, to = 360;
    int steps = 40;
};
void AddDisc(Form& form, int paint, float radius, float inner, const Arc& arc);  // lies flat, visible from above
enum class Side { Inside, Outside };
void AddWall(Form& form, int paint, float radius, float height, const Arc& arc, Side visible);
void AddTube(Form& form, int paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides);
void AddTruss(Form& form, int paint, Vector3 from, Vector3 to, float size);  // four rods with braces
// Like AddTurned, but each ring is an edge, and if the paint glows, the middle rings are the brightest, as on lanterns.
void AddEdged(Form& form, int paint, const std::vector<Vector2>& rings, int sides);

}  // namespace tools::shapes
