#include "tools/figures/form/Sway.h"

#include "engine/core/Format.h"

namespace tools::figures {

namespace {

using namespace Bones;

std::string Place(const Model& model, int bone) { return model.skeleton.PathOf(bone); }

std::string Swaying(const std::string& place, float radius, float stiff, float drag, float follow, float gravity) {
    return Format("SwayBone:{0}\n  radius:{1}\n  refParam:Self\n  stiffnessForce:{2}\n  dragForce:{3}\n  followForce:{4}\n  gravity:0,-{5},0\n",
                  place, radius, stiff, drag, follow, gravity);
}

std::string Colliders(const std::vector<std::string>& places) {
    std::string text = Format("  colliders:{0}\n", places.size());
    for (size_t i = 0; i < places.size(); ++i) text += Format("  {0}:{1}\n", i, places[i]);
    return text;
}

}  // namespace

// The colliders of a body, in the order in which BodySway writes them. HairSway refers to them by bone and number.
//   MUNE2: chest   MUNE1: waist, then a bow behind if there is one   KATA: upper arms   MOMO: thighs   HIZA: knees
std::string HairSway(const Model& head, const std::vector<SwayChain>& hair, float cheeks) {
    if (hair.empty()) return "";
    std::string text = "Top:" + head.name + "\n";
    const std::string atama = Place(head, Atama);
    text += "SwayManager:" + atama + "\n  gravity:0,-0.0012,0\n  stiffnessForce:0.0028\n  dragForce:0.16\n  followForce:0.78\n";
    // The skull, the lower half of the face, and the neck.
    text += "SwayCollider:" + atama + "\n  type:Sphere\n  radius:0.088\n  offset:0.008,0,0.1\n";
    text += "SwayCollider:" + atama + Format("\n  type:Sphere\n  radius:{0}\n  offset:-0.02,0,0.032\n", cheeks - 0.013f);
    text += "SwayCollider:" + atama + "\n  type:Capsule\n  axis:Z\n  radius:0.052\n  distance:0.06\n  offset:0,0,-0.035\n";
    std::vector<std::string> met{atama + "#0", atama + "#1", atama + "#2"};
    const std::string ofHead = Colliders(met);
    for (const auto& [bone, number] : {std::pair(Mune2, "#0"), {Mune1, "#0"}, {Mune1, "#1"}, {KataL, "#0"}, {KataR, "#0"}}) met.push_back(Place(head, bone) + number);
    const std::string all = Colliders(met);
    for (const SwayChain& chain : hair)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += Swaying(Place(head, chain.bones[i]), chain.radius, chain.stiff * (1 - 0.15f * i), chain.drag, 0.78f, 0.0014f) + (chain.isShort ? ofHead : all);
    return text;
}

std::string BodySway(const Model& body, const std::vector<SwayChain>& skirt, const std::vector<SwayChain>& ribbons, const std::vector<SwayChain>& drops) {
    std::string text = "Top:" + body.name + "\n";
    if (!skirt.empty() || !ribbons.empty())
        text += "SwayManager:" + Place(body, Koshi) + "\n  gravity:0,-0.0006,0\n  stiffnessForce:0.004\n  dragForce:0.22\n  followForce:0.6\n";
    if (!drops.empty()) text += "SwayManager:" + Place(body, Mune2) + "\n  gravity:0,-0.002,0\n  stiffnessForce:0.0007\n  dragForce:0.2\n  followForce:0.6\n";
    const auto collider = [&](int bone, const char* settings) { text += "SwayCollider:" + Place(body, bone) + settings; };
    collider(Mune2, "\n  type:Capsule\n  axis:Z\n  radius:0.079\n  distance:0.11\n  offset:0.022,0.010,0\n");
    collider(Mune1, "\n  type:Capsule\n  axis:Z\n  radius:0.074\n  distance:0.08\n  offset:0.048,0.004,0\n");
    if (body.bow) {
        const Bone& waist = body.skeleton.bones[Mune1];
        const Vector3 at = Maths::Inverse(waist.turn) * (body.bow->at - waist.at);
        text += "SwayCollider:" + Place(body, Mune1);
        text += Format("\n  type:Capsule\n  axis:Z\n  radius:{0}\n  distance:{1}\n  offset:{2},{3},{4}\n",
                       body.bow->radius, body.bow->wide * 2, at.x, at.y, at.z);
    }
    collider(KataL, "\n  type:Capsule\n  axis:X\n  radius:0.040\n  distance:0.20\n  offset:0.10,0,0\n");
    collider(KataR, "\n  type:Capsule\n  axis:X\n  radius:0.040\n  distance:0.20\n  offset:0.10,0,0\n");
    collider(MomoL, "\n  type:Capsule\n  axis:X\n  radius:0.074\n  distance:0.34\n  offset:0.17,0,0\n");
    collider(MomoR, "\n  type:Capsule\n  axis:X\n  radius:0.074\n  distance:0.34\n  offset:0.17,0,0\n");
    collider(HizaL, "\n  type:Capsule\n  axis:X\n  radius:0.058\n  distance:0.16\n  offset:0.08,0,0\n");
    collider(HizaR, "\n  type:Capsule\n  axis:X\n  radius:0.058\n  distance:0.16\n  offset:0.08,0,0\n");
    for (size_t panel = 0; panel < skirt.size(); ++panel) {
        const SwayChain& chain = skirt[panel];
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i) {
            text += Swaying(Place(body, chain.bones[i]), chain.radius, chain.stiff, chain.drag, 0.6f, 0.0005f);
            // The limits keep panels from turning far inward, and let a kick lift them high.
            text += Format("  limitAngle:True\n  minYAngle:-20\n  maxYAngle:20\n  minZAngle:{0}\n  maxZAngle:{1}\n", i ? -25 : -12, i ? 40 : 95);
            text += "  isSkirt:True\n  useLinkHit:True\n  HitMuteForce:True\n  sideSpringForce:0.15\n  sideSpringTorelance:1.15\n";
            text += "  sideLink:" + Place(body, skirt[(panel + 1) % skirt.size()].bones[i]) + "\n";
            text += Colliders({Place(body, MomoL) + "#0", Place(body, MomoR) + "#0", Place(body, HizaL) + "#0", Place(body, HizaR) + "#0"});
        }
    }
    // Ribbons lie on the cloth: they lift off it, but don't sink in.
    for (const SwayChain& chain : ribbons)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += Swaying(Place(body, chain.bones[i]), 0.01f, 0.0016f, 0.14f, 0.6f, 0.0006f) +
                    "  limitAngle:True\n  minYAngle:-28\n  maxYAngle:28\n  minZAngle:-3\n  maxZAngle:70\n";
    for (const SwayChain& chain : drops)
        for (size_t i = 0; i + 1 < chain.bones.size(); ++i)
            text += Swaying(Place(body, chain.bones[i]), chain.radius, chain.stiff, chain.drag, 0.6f, 0.002f) +
                    Colliders({Place(body, Mune2) + "#0", Place(body, Mune1) + "#0", Place(body, MomoL) + "#0", Place(body, MomoR) + "#0"});
    return text;
}

}  // namespace tools::figures
