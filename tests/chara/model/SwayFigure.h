// A small figure that sways: two strands of hair on a head, and a skirt of panels around two legs.
#pragma once
#include <string>

#include "chara/model/SwayBone.h"
#include "chara/model/SwayFileIO.h"
#include "chara/model/SwayManager.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"

// Builds a small figure out of scene objects and gives it sway physics by way of the same text
// format that the program reads. The constructor makes the whole tree of nodes first, because the
// text from Text() refers to nodes by their paths. Install() then hands that text to SwayFileIO,
// initialises the managers and bones that were created, and gathers them in two lists. Tests move
// the nodes and let frames run. DeepestHit() afterwards measures, from the gathered bones, how far
// a tip has sunk into the body.
struct SwayFigure {
    static constexpr int Panels = 12;

    explicit SwayFigure(const std::string& name = "figure", bool isInstalled = true) {
        root = SceneObject::Create(name);
        base = Node("BASE", Node("BODY_SCALE", Node("MODEL_00", root)), {0, 0.9f, 0});
        head = Node("ATAMA", Node("KUBI", Node("MUNE2", Node("MUNE1", base, {0, 0.1f, 0}), {0, 0.2f, 0}), {0, 0.2f, 0}), {0, 0.05f, 0});
        hips = Node("KOSHI", base);
        for (int side : {0, 1}) {
            const float x = side ? 0.08f : -0.08f;
            // A leg's x axis points down.
            legs[side] = Node(side ? "MOMO_R" : "MOMO_L", hips, {x, -0.05f, 0}, Maths::AngleAxis(-90, {0, 0, 1}));
            // A count of 4 makes five nodes, KAMI_L0 to KAMI_L4. The last one is merely the tip of
            // the fourth bone, so Text() describes four bones for each strand.
            Chain(head, side ? "KAMI_R" : "KAMI_L", {x, 0.05f, -0.09f}, Maths::AngleAxis(-90, {0, 0, 1}), 4, 0.08f);
        }
        for (int i = 0; i < Panels; ++i) {
            // Each panel's x axis points down, its y axis outward.
            const float angle = 360.0f * i / Panels;
            // Panel 0 faces +z. Panel 3 has an angle of 360 * 3 / 12 = 90 degrees and faces +x.
            const Quaternion out = Maths::AngleAxis(angle, {0, 1, 0});
            const Vector3 outward = out * Vector3(0, 0, 1);
            // The share of 0.35 outward lets the skirt flare by about 19 degrees from the
            // vertical.
            const Vector3 down = Maths::Normalize(outward * 0.35f + Vector3(0, -1, 0));
            // Down and outward aren't perpendicular because of the flare, but FrameOf needs axes
            // that are. Crossing twice keeps just the part of outward that is perpendicular to
            // down.
            const Vector3 side = Maths::Cross(down, outward);
            Chain(hips, "SKIRT_" + std::to_string(i), outward * 0.14f, FrameOf(down, Maths::Cross(Maths::Normalize(side), down)), 2, 0.14f);
        }
        if (isInstalled) Install();
    }

    void Install() {
        // A figure made with isInstalled = false skips all this, so that a test can install a text
        // of its own. Its two lists then stay empty.
        SwayFileIO::Install(Text(), *root, "figure_sway");
        // Managers are initialised before bones. Tests use the list by position: 0 is the manager
        // of the head, 1 that of the hips.
        for (auto* manager : root->GetAllBelow<SwayManager>()) manager->Init(*root), managers.push_back(manager);
        for (auto* bone : root->GetAllBelow<SwayBone>()) bone->Init(), bones.push_back(bone);
    }

    static std::string Text() {
        // These paths leave out BODY_SCALE, which stands between MODEL_00 and BASE in the tree.
        // The nodes are found all the same, while SwayFileIO::Write gives the full path.
        const std::string hips = "MODEL_00/BASE/KOSHI", head = "MODEL_00/BASE/MUNE1/MUNE2/KUBI/ATAMA";
        std::string text =
            "Top: figure\n"
            "SwayManager: " +
            head +
            "\n  gravity: 0,-0.0012,0\n  stiffnessForce: 0.002\n  dragForce: 0.2\n  followForce: 0.3\n"
            "SwayManager: " +
            hips +
            "\n  gravity: 0,-0.0015,0\n  stiffnessForce: 0.004\n  dragForce: 0.3\n  followForce: 0.5\n"
            "SwayCollider: " +
            head +
            "\n  type: Sphere\n  radius: 0.1\n  offset: 0,0.05,0\n"
            "SwayCollider: MODEL_00/BASE/MUNE1/MUNE2\n  type: Capsule\n  axis: Y\n  radius: 0.1\n  distance: 0.2\n  offset: 0,0,0.02\n";
        // The offset is half the distance, so the capsule's middle line starts at the hip joint
        // and ends 0.4 down the leg.
        for (const char* leg : {"/MOMO_L", "/MOMO_R"})
            text += "SwayCollider: " + hips + leg + "\n  type: Capsule\n  axis: X\n  radius: 0.075\n  distance: 0.4\n  offset: 0.2,0,0\n";
        for (const char* side : {"L", "R"}) {
            std::string path = head;
            for (int i = 0; i < 4; ++i) {
                // The path grows with each link, since each node of a strand is the child of the
                // one before.
                path += std::string("/KAMI_") + side + std::to_string(i);
                // The number after # chooses among the colliders of that node, counted from 0.
                text += "SwayBone: " + path + "\n  radius: 0.02\n  colliders: 2\n  0: " + head + "#0\n  1: MODEL_00/BASE/MUNE1/MUNE2#0\n";
            }
        }
        for (int i = 0; i < Panels; ++i) {
            std::string path, neighbour;
            for (int row = 0; row < 2; ++row) {
                path += "/SKIRT_" + std::to_string(i) + std::to_string(row);
                // The modulo closes the ring: panel 11 is linked to panel 0.
                neighbour += "/SKIRT_" + std::to_string((i + 1) % Panels) + std::to_string(row);
                text += "SwayBone: " + hips + path +
                        "\n  radius: 0.02\n  isSkirt: True\n  HitMuteForce: True\n  useLinkHit: True\n  hitTwice: True\n  limitAngle: True\n  "
                        "sideSpringForce: 0.1\n"
                        "  sideSpringTorelance: 1.2\n  sideLink: " +
                        hips + neighbour + "\n  colliders: 2\n  0: " + hips + "/MOMO_L#0\n  1: " + hips + "/MOMO_R#0\n";
            }
        }
        return text;
    }

    // The greatest depth of a tip inside a leg, the chest or the head.
    float DeepestHit() const {
        // Starting from 0 means that tips outside the bodies don't count; the result is never
        // negative.
        float deepest = 0;
        for (SwayBone* bone : bones)
            for (const Ovra::BoneLib::SwayColliderSet& entry : bone->colliders) {
                // Each entry must have found its collider. That holds for the text above, but a
                // text with wrong paths leaves null here.
                Ovra::BoneLib::SwayCollider& body = *entry.c;
                // In the collider's own space its axis needs no turning. The radius of the bone is
                // left out, so this measures the bare point of the tip: 0.05 from a leg's middle
                // line gives a depth of 0.075 - 0.05 = 0.025.
                const Vector3 tip = body.Place().PointToLocal(bone->tipTrs->place.Position()) - body.offset;
                // A sphere gets a zero axis, which reduces the capsule formula below to the
                // distance from the centre.
                const Vector3 axis = body.type == Ovra::BoneLib::SwayCollider::types::Sphere  ? Vector3()
                                     : body.axis == Ovra::BoneLib::SwayCollider::typeaxis1::X ? Vector3(1, 0, 0)
                                                                                              : Vector3(0, 1, 0);
                const float along = std::clamp(Maths::Dot(tip, axis), -body.distance / 2, body.distance / 2);
                deepest = std::max(deepest, body.n_radius - Maths::Length(tip - axis * along));
            }
        return deepest;
    }

    using SwayBone = Ovra::BoneLib::SwayBone;
    using SwayManager = Ovra::BoneLib::SwayManager;
    using SwayFileIO = Ovra::BoneLib::SwayFileIO;

    // The figure has no destructor that removes these objects. A test that needs them gone
    // destroys root itself.
    SceneObject *root, *base, *head, *hips, *legs[2];
    std::vector<SwayManager*> managers;
    std::vector<SwayBone*> bones;

private:
    // Returning the node lets calls be nested, with the innermost making the topmost parent.
    static SceneObject* Node(const std::string& name, SceneObject* parent, Vector3 at = {}, Quaternion turn = {}) {
        SceneObject* node = SceneObject::Create(name, parent);
        node->place.SetLocalPosition(at);
        node->place.SetLocalRotation(turn);
        return node;
    }
    // The rotation whose own x and y axes are the given ones. They must be perpendicular and of
    // length 1.
    static Quaternion FrameOf(Vector3 x, Vector3 y) { return Maths::LookRotation(Maths::Cross(x, y), y); }
    static void Chain(SceneObject* parent, const std::string& name, Vector3 at, Quaternion turn, int count, float length) {
        // Only the first node takes the place and turn. The others lie straight ahead on their
        // parent's x axis, and <= adds the node for the last tip.
        for (int i = 0; i <= count; ++i) parent = Node(name + std::to_string(i), parent, i ? Vector3(length, 0, 0) : at, i ? Quaternion() : turn);
    }
};
