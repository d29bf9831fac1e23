#include "tools/figures/form/Sway.h"

#include "engine/core/Format.h"

namespace tools::figures {

namespace {

// A part of the body that hair and clothes stay out of: its middle in the bone's space, and how far they stay away from there.
struct Shape {
    Vector3 at;
    float radius;
};
// The game tests capsules, pictures test rows of balls. These are wider, or hair would sink in between two of them.
struct BodyPart {
    Shape inGame, inPictures;
};
constexpr BodyPart Skull{{{0.008f, 0, 0.1f}, 0.088f}, {{0.008f, 0, 0.1f}, 0.093f}};
constexpr Vector3 Cheeks(-0.02f, 0, 0.032f);  // they are as wide as her own face
constexpr BodyPart Neck{{{0, 0, -0.035f}, 0.052f}, {{0, 0, -0.035f}, 0.055f}};
constexpr BodyPart Chest{{{0.022f, 0.010f, 0}, 0.079f}, {{0.010f, 0.010f, 0}, 0.088f}};
constexpr BodyPart Waist{{{0.048f, 0.004f, 0}, 0.074f}, {{0.050f, 0.004f, 0}, 0.078f}};
constexpr BodyPart UpperArm{{{0.09f, 0, 0}, 0.040f}, {{}, 0.042f}};
constexpr Shape Forearm{{0.08f, 0, 0}, 0.036f};  // only in the game: in pictures, it becomes thinner toward the hand
constexpr BodyPart Thigh{{{0.17f, 0, 0}, 0.074f}, {{}, 0.078f}};
constexpr Shape Shoulders{{0.079f, -0.005f, 0}, 0.062f};  // only in pictures
constexpr Shape Knee{{0.08f, 0, 0}, 0.058f};              // only in the game: in pictures, skirts lie on the legs that Drape knows

// share: from -1 to 1 along its axis
Vector3 PositionOf(const Bump& bow, const Skeleton& skeleton, float share = 0) {
    const Bone& waist = skeleton.bones[Bones::Waist];
    return Maths::Inverse(waist.turn) * (bow.at + Vector3(bow.half * share, 0, 0) - waist.at);
}

std::string SwayBone(const std::string& path, float radius, float stiff, float drag, float follow, float gravity) {
    return Format("SwayBone:{0}\n  radius:{1}\n  refParam:Self\n  stiffnessForce:{2}\n  dragForce:{3}\n  followForce:{4}\n  gravity:0,-{5},0\n", path,
                  radius, stiff, drag, follow, gravity);
}

std::string Colliders(const std::vector<std::string>& paths) {
    std::string text = Format("  colliders:{0}\n", paths.size());
    for (size_t i = 0; i < paths.size(); ++i) text += Format("  {0}:{1}\n", i, paths[i]);
    return text;
}

// The colliders of a body. Other texts refer to them by their bones, and by their numbers there: "#0" is the first one.
std::string BodyColliders(const Skeleton& skeleton, const std::optional<Bump>& bow) {
    std::string text;
    for (const auto& [bone, part, length] : {std::tuple(Bones::Chest, Chest.inGame, 0.11f), {Bones::Waist, Waist.inGame, 0.08f}})
        text += Format("SwayCollider:{0}\n  type:Capsule\n  axis:Z\n  radius:{1:F3}\n  distance:{2:F2}\n  offset:{3:F3},{4:F3},0\n",
                       skeleton.PathOf(bone), part.radius, length, part.at.x, part.at.y);
    if (bow) {
        const Vector3 at = PositionOf(*bow, skeleton);
        text += Format("SwayCollider:{0}\n  type:Capsule\n  axis:Z\n  radius:{1}\n  distance:{2}\n  offset:{3},{4},{5}\n",
                       skeleton.PathOf(Bones::Waist), bow->radius, bow->half * 2, at.x, at.y, at.z);
    }
    for (const auto& [left, part] :
         {std::pair(Bones::UpperArmL, UpperArm.inGame), {Bones::ForearmL, Forearm}, {Bones::ThighL, Thigh.inGame}, {Bones::ShinL, Knee}})
        for (const int side : {0, 1})  // a capsule from the joint on
            text += Format("SwayCollider:{0}\n  type:Capsule\n  axis:X\n  radius:{1:F3}\n  distance:{2:F2}\n  offset:{3:F2},0,0\n",
                           skeleton.PathOf(Bones::Side(left, side)), part.radius, 2 * part.at.x, part.at.x);
    return text;
}

// panels: in a ring; each keeps its distance from the next one
std::string SkirtSway(const Skeleton& skeleton, const std::vector<SwayChain>& panels) {
    std::vector<std::string> legs;
    for (const int bone : {Bones::ThighL, Bones::ThighR, Bones::ShinL, Bones::ShinR}) legs.push_back(skeleton.PathOf(bone) + "#0");
    std::string text;
    for (size_t panel = 0; panel < panels.size(); ++panel) {
        const SwayChain& chain = panels[panel];
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i) {
            text += SwayBone(skeleton.PathOf(chain.bones[i]), chain.radius, chain.stiff, chain.drag, 0.6f, 0.0005f);
            // The limits keep panels from turning far inward, and let a kick lift them high.
            text += Format("  limitAngle:True\n  minYAngle:-20\n  maxYAngle:20\n  minZAngle:{0}\n  maxZAngle:{1}\n", i ? -25 : -12, i ? 40 : 95);
            text += "  isSkirt:True\n  useLinkHit:True\n  HitMuteForce:True\n  sideSpringForce:0.15\n  sideSpringTorelance:1.15\n";
            text += "  sideLink:" + skeleton.PathOf(panels[(panel + 1) % panels.size()].bones[i]) + "\n" + Colliders(legs);
        }
    }
    return text;
}

}  // namespace

std::string HairSway(const Skeleton& skeleton, const Swaying& swaying) {
    const std::string head = skeleton.PathOf(Bones::Head);
    std::string text = "SwayManager:" + head + "\n  gravity:0,-0.0012,0\n  stiffnessForce:0.0028\n  dragForce:0.16\n  followForce:0.78\n";
    for (const auto& [at, radius] : {Skull.inGame, Shape{Cheeks, swaying.cheeks - 0.013f}})
        text += Format("SwayCollider:{0}\n  type:Sphere\n  radius:{1}\n  offset:{2},{3},{4}\n", head, radius, at.x, at.y, at.z);
    text += Format("SwayCollider:{0}\n  type:Capsule\n  axis:Z\n  radius:{1}\n  distance:0.06\n  offset:0,0,{2}\n", head, Neck.inGame.radius,
                   Neck.inGame.at.z);
    // Short hair meets only the head. All other hair also meets the body, and a bow on its back ("#1" of the waist).
    std::vector<std::string> met{head + "#0", head + "#1", head + "#2"};
    const std::string ofHead = Colliders(met);
    for (const auto& [bone, number] : {std::pair(Bones::Chest, "#0"),
                                       {Bones::Waist, "#0"},
                                       {Bones::Waist, "#1"},
                                       {Bones::UpperArmL, "#0"},
                                       {Bones::UpperArmR, "#0"},
                                       {Bones::ForearmL, "#0"},
                                       {Bones::ForearmR, "#0"}})
        met.push_back(skeleton.PathOf(bone) + number);
    const std::string all = Colliders(met);
    for (const SwayChain& chain : swaying.hair)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += SwayBone(skeleton.PathOf(chain.bones[i]), chain.radius, chain.stiff * (1 - 0.15f * i), chain.drag, 0.78f, 0.0014f) +
                    (chain.isShort ? ofHead : all);
    return text;
}

std::string BodySway(const Skeleton& skeleton, const Swaying& swaying) {
    const auto& [hair, cheeks, skirt, ribbons, drops, bow] = swaying;
    std::string text;
    const auto path = [&](int bone) { return skeleton.PathOf(bone); };
    if (!skirt.empty() || !ribbons.empty())
        text += "SwayManager:" + path(Bones::Hips) + "\n  gravity:0,-0.0006,0\n  stiffnessForce:0.004\n  dragForce:0.22\n  followForce:0.6\n";
    if (!drops.empty())
        text += "SwayManager:" + path(Bones::Chest) + "\n  gravity:0,-0.002,0\n  stiffnessForce:0.0007\n  dragForce:0.2\n  followForce:0.6\n";
    text += BodyColliders(skeleton, bow);
    text += SkirtSway(skeleton, skirt);
    // Ribbons lie on the cloth: they lift off it, but don't sink in.
    for (const SwayChain& chain : ribbons)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += SwayBone(path(chain.bones[i]), 0.01f, 0.0016f, 0.14f, 0.6f, 0.0006f) +
                    "  limitAngle:True\n  minYAngle:-28\n  maxYAngle:28\n  minZAngle:-3\n  maxZAngle:70\n";
    for (const SwayChain& chain : drops)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += SwayBone(path(chain.bones[i]), chain.radius, chain.stiff, chain.drag, 0.6f, 0.002f) +
                    Colliders({path(Bones::Chest) + "#0", path(Bones::Waist) + "#0", path(Bones::ThighL) + "#0", path(Bones::ThighR) + "#0"});
    return text;
}

std::vector<BodyBall> BodyBalls(const Skeleton& skeleton, float cheeks, const std::optional<Bump>& bow) {
    std::vector<BodyBall> balls;
    const auto add = [&](int bone, const Shape& part, float offset = 0) { balls.push_back({bone, part.at + Vector3(0, 0, offset), part.radius}); };
    for (const Shape& part : {Skull.inPictures, Shape{Cheeks, cheeks - 0.009f}, Neck.inPictures}) add(Bones::Head, part);
    for (const float offset : {-0.06f, 0.0f, 0.06f})
        for (const Shape& part : {Chest.inPictures, Shoulders}) add(Bones::Chest, part, offset);
    for (const float offset : {-0.04f, 0.04f}) add(Bones::Waist, Waist.inPictures, offset);
    struct Row {  // from a joint on
        int left, count;
        float apart, radius, thinner;  // thinner: how much smaller each ball is than the one before
    };
    // Sleeves are widest at the elbow. The forearm's balls don't reach the hand, which may hold hair.
    constexpr float arm = UpperArm.inPictures.radius;
    constexpr Row rows[] = {{Bones::UpperArmL, 5, 0.052f, arm, -0.003f},
                            {Bones::ForearmL, 4, 0.042f, arm + 0.012f, 0.006f},
                            {Bones::ThighL, 5, 0.080f, Thigh.inPictures.radius, 0.006f}};
    for (const int side : {0, 1})
        for (const auto& [left, count, apart, radius, thinner] : rows)
            for (int i = 0; i < count; ++i) balls.push_back({Bones::Side(left, side), {apart * i, 0, 0}, radius - thinner * i});
    if (bow)
        for (const float offset : {-0.8f, 0.0f, 0.8f}) balls.push_back({Bones::Waist, PositionOf(*bow, skeleton, offset), bow->radius});
    return balls;
}

}  // namespace tools::figures
