// Simple forms that furniture is built from. Those with a size stand on the floor, centred, with their fronts toward -z.
#pragma once
#include <functional>
#include <vector>

#include "tools/shapes/Surface.h"

namespace tools::rooms {

// Random numbers that are the same in every build.
class Chance {
public:
    explicit Chance(uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float operator()(float from = 0, float to = 1) {
        state_ = state_ * 1664525u + 1013904223u;
        return from + (to - from) * float(state_ >> 8) / float(1 << 24);
    }

private:
    uint32_t state_;
};

using Ring = std::vector<Corner>;
void Bridge(Form& form, const Paint& paint, const Ring& low, const Ring& high, bool isClosed);

void AddBox(Form& form, const Paint& paint, Vector3 size, float round);
// rings: radius and height of each, from one end to the other. Bends of more than 45 degrees stay sharp.
void AddTurned(Form& form, const Paint& paint, const std::vector<Vector2>& rings, int sides);
void AddPipe(Form& form, const Paint& paint, const std::vector<Vector3>& points, float radius, int sides, bool isSmooth);
void AddSheet(Form& form, const Paint& paint, const std::vector<Vector3>& low, const std::vector<Vector3>& high, float vault);  // bulges between two smooth lines, each given from left to right
void AddPillow(Form& form, const Paint& paint, Vector3 size, float puff);  // puff: from 0 (flat) to 1 (round)
void AddCloth(Form& form, const Paint& paint, Vector2 size, float folds, float depth);  // hangs in folds
void AddCard(Form& form, const Paint& paint, Vector2 size, const std::array<float, 4>& part);  // part of a picture: left, bottom, right, top, from 0 to 1
void AddDisc(Form& form, const Paint& paint, float radius, const std::array<float, 4>& part);  // like AddCard, but round, with its middle at the origin
void AddPlate(Form& form, const Paint& paint, float width, float depth);  // lies flat; a texture holds its light, with exact shadows
void AddPrism(Form& form, const Paint& paint, const std::vector<Vector2>& outline, float depth);  // an upright outline, `depth` thick
void AddBlob(Form& form, const Paint& paint, Vector3 size, int sides);  // an ellipsoid
// A row of books. `room` is the space that they may take; they fill its width.
void AddBooks(Form& form, const std::function<const Paint&(float)>& paintOf, Vector3 room, Chance& chance);

struct Leaf {
    Vector3 from, along, face;  // face: the direction of its upper side
    float length = 0.2f, width = 0.1f, droop = 0.4f, fold = 0.15f;
    int steps = 4;
    float widest = 0.4f;        // where it is widest, as a share of its length
};
void AddLeaf(Form& form, const Paint& paint, const Leaf& leaf);
// kind: broad, fern, palm, bush, tree, flowers, ivy, grass. size: width and height.
bool AddPlant(Form& form, const std::string& kind, const Paint& leaves, const Paint& other, Vector2 size, int count, Chance& chance);

}  // namespace tools::rooms
