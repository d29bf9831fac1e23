// Puts what idols hold, sit on or lean on into their pictures.
#pragma once
#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"
#include "tools/figures/things/Things.h"

namespace tools::figures {

constexpr const char* GlassBone = "glass";  // a bone in the middle of a magnifying glass
constexpr float GlassRadius = 0.046f;
constexpr const char* LampBone = "lamp";  // a bone in something that gives light

// Her body with the prop; without one if the name is empty or "none". Bends the pose's hands around it. own: her colour
Model Holding(const ThingTexts& texts, const Model& body, PoseValues& pose, std::string_view prop, const Color& own, bool isLeft);

// Puts a seat, or what stands before her, where she sits or stands in this pose.
void SetOn(const ThingTexts& texts, Model& body, std::string_view seat, const PoseValues& pose, const Color& own);

// ---- Grip.cpp: how hands hold a thing ----

struct Grasp {
    // One of these is above 0: the thing's radius there.
    float closed = 0;     // fingers close around it
    float pinched = 0;    // thumb and index finger hold it
    float hanging = 0;    // fingers close around it, and it hangs down
    float standing = 0;   // it stands on the palm
    float height = 0;     // where fingers close around it, above its foot
    float apart = 0;      // the distance of two hands that hold it; if it is 0, one holds it above the other
    bool isPair = false;  // the other hand holds another one
};

// A thing's position and axes in the figure at rest. It follows the bone of the hand.
struct Held {
    Vector3 at, side, up, ahead;
    int hand;
};

// Bends the hands of a pose around a thing, and returns where it is. body: shows how thick a palm is
Held Grip(const Model& body, PoseValues& pose, const Grasp& grasp, bool isLeft);

}  // namespace tools::figures
