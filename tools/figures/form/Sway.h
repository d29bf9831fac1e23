// How hair and clothes sway: chains of bones, and the shapes that keep them out of the body.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

// A chain of swaying bones; the last one only marks its end.
struct SwayChain {
    std::vector<int> bones;
    float stiff = 0.002f, drag = 0.16f, radius = 0.018f;
    bool isShort = false;  // raised arms don't push it: it would go through the face
};

// A capsule around something that stands out from the body. half: half the length of its axis, in metres.
struct Bump {
    Vector3 at;
    float half = 0, radius = 0;
};

// What sways on a model.
struct Swaying {
    std::vector<SwayChain> hair;
    float cheeks = 0;                              // half the width of a head's face there, in metres
    std::vector<SwayChain> skirt, ribbons, drops;  // skirt: panels in a ring; drops: of sleeves
    std::optional<Bump> bow;                       // on her back; hair lies on it
};

// The texts from which the game reads how a head's hair or a body's clothes sway.
std::string HairSway(const Skeleton& skeleton, const Swaying& swaying);
std::string BodySway(const Skeleton& skeleton, const Swaying& swaying);

// For pictures, the body as balls that hair and clothes don't enter. at: in the bone's space
struct BodyBall {
    int bone;
    Vector3 at;
    float radius;
};
std::vector<BodyBall> BodyBalls(const Skeleton& skeleton, float cheeks, const std::optional<Bump>& bow);  // cheeks: as in Swaying

}  // namespace tools::figures
