// Furniture for rooms, built from simple forms. All stand on the floor, centred, with their fronts toward -z.
#pragma once
#include <functional>
#include <vector>

#include "tools/rooms/Surface.h"

namespace rooms {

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
// Radius and height of each ring; bends of more than 45 degrees stay sharp.
void AddTurned(Form& form, const Paint& paint, const std::vector<Vector2>& rings, int sides);
void AddPipe(Form& form, const Paint& paint, const std::vector<Vector3>& points, float radius, int sides, bool isSmooth);
void AddSheet(Form& form, const Paint& paint, const std::vector<Vector3>& low, const std::vector<Vector3>& high);  // vaulted a little, between two smooth lines from left to right
void AddPillow(Form& form, const Paint& paint, Vector3 size, float puff);  // puff: 0 flat to 1 round
void AddCloth(Form& form, const Paint& paint, Vector2 size, float folds, float depth);  // hangs
void AddCard(Form& form, const Paint& paint, Vector2 size, const std::array<float, 4>& part);  // a picture; part: left, bottom, right, top
void AddDisc(Form& form, const Paint& paint, float radius, const std::array<float, 4>& part);  // a round one, about its middle
void AddPlate(Form& form, const Paint& paint, float width, float depth);  // lies, with exact shadows
void AddPrism(Form& form, const Paint& paint, const std::vector<Vector2>& outline, float depth);  // an outline that stands; its front is its own plane
void AddBlob(Form& form, const Paint& paint, Vector3 size, int sides);  // an egg
// A row of them, as wide as there is room for.
void AddBooks(Form& form, const std::function<const Paint&(float)>& paintOf, Vector3 room, Chance& chance);

struct Leaf {
    Vector3 from, along, face;  // face: toward which its upper side looks
    float length = 0.2f, width = 0.1f, droop = 0.4f, fold = 0.15f;
    int steps = 4;
    float widest = 0.4f;        // part of its length
};
void AddLeaf(Form& form, const Paint& paint, const Leaf& leaf);
// kind: broad, fern, palm, bush, flowers, ivy, grass. Size: across and high.
bool AddPlant(Form& form, const std::string& kind, const Paint& leaves, const Paint& other, Vector2 size, int count, Chance& chance);

}  // namespace rooms
