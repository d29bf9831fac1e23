/*
 * Fits a prop to the figure's hands and a seat below its hips, each as one more part of a model.
 * Holding works on a copy of the body: it reads how the thing is held, lets Grip bend the pose's
 * hands, and places a copy of the solid for each hand that holds one. SetOn changes the body it is
 * given, only reads the pose, and tells MakeThing where the hands are. Both end in AddTo, which
 * binds the solid to a single bone.
 */
#include "tools/figures/things/Props.h"

namespace tools::figures {

static void AddTo(Model& model, Solid thing, int bone) {
    for (Vertex& vertex : thing.vertices) {
        vertex.weights = bone;
        vertex.color.a = 0.8f;
    }
    model.parts.emplace_back(Part{"prop", std::move(thing), {"figures/mat_cloth", "figures/mat_cloth_gloss"}}).FindNormals();
}

Model Holding(const ThingTexts& texts, const Model& body, PoseValues& pose, std::string_view prop, const Color& own, bool isLeft) {
    Model model = body;
    // Returns before Grip, so the pose keeps its hands as they were.
    if (prop == "none") return model;
    const ThingTexts::Thing& thing = texts.Of("prop", prop).Used();
    const TextLine& head = thing.head;
    Grasp grasp;
    std::optional<Vector3> glass, lamp;
    ReadOptions(head, 2,
                {{"closed", &grasp.closed},
                 {"pinched", &grasp.pinched},
                 {"hanging", &grasp.hanging},
                 {"standing", &grasp.standing},
                 {"high", &grasp.height},
                 {"wide", &grasp.apart},
                 {"glass", &glass},
                 {"lamp", &lamp},
                 {"pair", &grasp.isPair}});
    // Each comparison counts as 0 or 1: closed 0.02 together with hanging 0.01 gives 2 and fails.
    if ((grasp.closed > 0) + (grasp.pinched > 0) + (grasp.hanging > 0) + (grasp.standing > 0) != 1)
        head.Fail("write how she holds it: closed, pinched, hanging or standing, and a radius");
    const Solid solid = MakeThing(texts, thing, own);
    for (const bool left : {isLeft, !isLeft}) {
        if (left != isLeft && !grasp.isPair) break;
        const Held held = Grip(body, pose, grasp, left);
        // With a height of 0.1, a vertex at (0, 0.1, 0) comes to held.at itself.
        const auto placed = [&](Vector3 at) { return held.at + held.side * at.x + held.up * (at.y - grasp.height) + held.ahead * at.z; };
        for (const auto& [bone, at] : {std::pair(GlassBone, glass), {LampBone, lamp}})
            if (at) model.skeleton.Add(bone, held.hand, placed(*at), held.up);
        Solid copy = solid;
        for (Vertex& vertex : copy.vertices) vertex.at = placed(vertex.at);
        AddTo(model, std::move(copy), held.hand);
    }
    return model;
}

void SetOn(const ThingTexts& texts, Model& body, std::string_view seat, const PoseValues& pose, const Color& own) {
    if (seat == "none") return;
    const Vector3 hips = body.skeleton.bones[Bones::Base].at + Vector3(pose[Dials::HipX], pose[Dials::HipY], pose[Dials::HipZ]) * 0.01f;
    const Vector3 at = hips - Vector3(0, 0.09f, 0);
    const std::vector<Matrix> worlds = body.skeleton.ToWorld(MakePose(body.skeleton, pose));
    const auto within = [&](int hand) { return Maths::Point(worlds[hand], {0.059f, 0.020f, 0}) - at; };
    Hands hands{within(Bones::HandL), within(Bones::HandR)};
    // MakeThing gets the hand with the smaller x first, even if the arms are crossed.
    if (hands[0].x > hands[1].x) std::swap(hands[0], hands[1]);
    Solid solid = MakeThing(texts, texts.Of("seat", seat).Used(), own, hands);
    for (Vertex& vertex : solid.vertices) vertex.at += at;
    AddTo(body, std::move(solid), Bones::Root);
}

}  // namespace tools::figures
