/*
 * Builds the standard skeleton and turns its poses into matrices. Bones are stored with places and
 * turns in the model's space; poses hold them relative to the parent. The order of the bones
 * matters: parents are indices, the constants in Bones name fixed positions, and ToWorld needs
 * each parent before its children. Helper bones carry their rule in their names, which Follow
 * reads each time it runs. A caller that poses a figure sets the leading bones' turns, then calls
 * Follow and then ToWorld.
 */
#include "tools/figures/form/Skeleton.h"

#include <optional>
#include <stdexcept>

namespace tools::figures {

// The result's x axis is `x` itself, which should have length one; `y` only tells roughly where
// the y axis goes, as its part along x is dropped. The two must not be parallel, or their cross
// product is zero.
Quaternion Frame(Vector3 x, Vector3 y) {
    const Vector3 z = Maths::Cross(x, y);
    return Maths::LookRotation(z, Maths::Cross(z, x));
}

namespace {

constexpr Vector3 Up{0, 1, 0}, Ahead{0, 0, 1};

// The bones here use Bones' constants as parents while the list is still growing, so their order
// must agree with those constants. Plain bones have no turn of their own; the others have their x
// axis along the bone.
void AddMiddle(Skeleton& s) {
    const auto plain = [&](const char* name, int parent, Vector3 at) { s.bones.push_back({name, parent, at, {}}); };
    plain("POSITION", -1, {});
    plain("SCALE_POINT", Bones::Position, {});
    plain("MODEL_00", -1, {});
    plain("BASE", Bones::Root, {0, 0.9f, 0});
    s.Add("MUNE1", Bones::Base, {0, 0.985f, -0.005f}, Up, Ahead);
    s.Add("MUNE2", Bones::Waist, {0, 1.115f, -0.012f}, Up, Ahead);
    s.Add("KUBI", Bones::Chest, {0, Heights::Neck, -0.018f}, Up, Ahead);
    // The head's x axis points backward and its y axis to -x, which makes z point up: (0, 0, -1) x
    // (-1, 0, 0) = (0, 1, 0).
    s.Add("ATAMA", Bones::Neck, {0, Heights::Head, -0.004f}, {0, 0, -1}, {-1, 0, 0});
    plain("KOSHI", Bones::Base, {0, 0.9f, 0});
}

// The following add the bones of one side.

void AddArm(Skeleton& s, int side) {
    // At rest, the arms hang 42 degrees below level. `palm` is perpendicular to the arm, facing
    // down and inward.
    const float slant = 42 * Maths::ToRadians, c = std::cos(slant), d = std::sin(slant), sign = Bones::SignOf(side);
    const Vector3 arm{sign * c, -d, 0}, palm{-sign * d, -c, 0}, collar{sign * 0.018f, 1.226f, -0.004f}, shoulder{sign * 0.098f, 1.223f, -0.016f};
    // The bones that follow are found as first + 1 and first + 2, so nothing may be added between
    // them.
    const int first = s.Add("SAKOTSU" + Bones::SuffixOf(side), Bones::Chest, collar, Maths::Normalize(shoulder - collar), Ahead);
    s.Add("KATA" + Bones::SuffixOf(side), first, shoulder, arm, Ahead);
    s.Add("UDE" + Bones::SuffixOf(side), first + 1, shoulder + arm * ArmJoints::Elbow, arm, Ahead);
    s.Add("TE" + Bones::SuffixOf(side), first + 2, shoulder + arm * ArmJoints::Wrist, arm, palm);
}

void AddLeg(Skeleton& s, int side) {
    const float sign = Bones::SignOf(side);
    const Vector3 hip{sign * 0.067f, Heights::Hip, 0}, knee{sign * 0.063f, Heights::Knee, 0.006f};
    const Vector3 ankle{sign * 0.061f, 0.085f, -0.014f}, ball{sign * 0.062f, 0.022f, 0.068f};
    const int first = s.Add("MOMO" + Bones::SuffixOf(side), Bones::Hips, hip, Maths::Normalize(knee - hip), Ahead);
    s.Add("HIZA" + Bones::SuffixOf(side), first, knee, Maths::Normalize(ankle - knee), Ahead);
    // The foot and the toes point ahead themselves, so their y axis is guided by Up instead.
    s.Add("ASHI" + Bones::SuffixOf(side), first + 1, ankle, Maths::Normalize(ball - ankle), Up);
    s.Add("TSUMASAKI" + Bones::SuffixOf(side), first + 2, ball, Ahead, Up);
}

// Places and directions are in the model's space. The last part needs no length, because no bone
// begins at its end.
struct Finger {
    std::string name;
    Vector3 root, direction, bend;  // bend: the direction to which it bends
    float first, second;            // the lengths of its first two parts
    float curl;                     // by how many degrees each joint is bent at rest
};

// Adds a chain of three bones, numbered from 3 at the root to 1 at the tip; each becomes the
// parent of the next.
void AddFinger(Skeleton& s, int side, int parent, const Finger& finger) {
    const auto& [name, root, direction, bend, first, second, curl] = finger;
    // A positive turn about this axis moves the finger toward `bend`.
    const Vector3 hinge = Maths::Cross(direction, bend);
    Vector3 at = root;
    for (int joint = 0; joint < 3; ++joint) {
        // The bend adds up along the finger: with a curl of 5, its parts are turned by 0, 5 and 10
        // degrees from the given direction.
        const Quaternion bent = Maths::AngleAxis(curl * joint, hinge);
        parent = s.Add(name + std::to_string(3 - joint) + Bones::SuffixOf(side), parent, at, bent * direction, bent * bend);
        at += bent * direction * (joint == 0 ? first : second);
    }
}

// At rest, the thumb's side of the hand is in front. Relaxed fingers are softly bent, the outer ones most.
void AddFingers(Skeleton& s, int side) {
    // The arm must exist already, as all places are measured from its hand.
    const int hand = Bones::Side(Bones::HandL, side);
    const Quaternion turn = s.bones[hand].turn;
    const Vector3 wrist = s.bones[hand].at, x = turn * Vector3(1, 0, 0), palm = turn * Vector3(0, 1, 0);
    // Metres from the wrist: along the hand, toward the thumb and out of the palm.
    const auto at = [&](float along, float toThumb, float down) { return wrist + x * along + Ahead * toThumb + palm * down; };
    const auto pointing = [&](float toThumb) { return Maths::Normalize(x + Ahead * toThumb); };
    const Vector3 thumb = Maths::Normalize(x * 0.80f + Ahead * 0.50f + palm * 0.32f),
                  thumbBend = Maths::Normalize(palm * 0.7f - Ahead * 0.7f + x * 0.1f);
    AddFinger(s, side, hand, {"OYA", at(0.0130f, 0.0120f, 0.0050f), thumb, thumbBend, 0.0300f, 0.0215f, 4});
    AddFinger(s, side, hand, {"HITO", at(0.0580f, 0.0157f, 0), pointing(0.06f), palm, 0.0262f, 0.0172f, 5});
    AddFinger(s, side, hand, {"NAKA", at(0.0605f, 0.0053f, -0.0009f), pointing(0.015f), palm, 0.0300f, 0.0192f, 6});
    // The two outer fingers hang on a bone of their own, so that they can be moved together within
    // the hand.
    const int outer = s.Add("KUKO" + Bones::SuffixOf(side), hand, at(0.0184f, -0.0085f, 0), x, palm);
    AddFinger(s, side, outer, {"KUSU", at(0.0585f, -0.0053f, 0), pointing(-0.03f), palm, 0.0275f, 0.0178f, 7});
    AddFinger(s, side, outer, {"KO", at(0.0515f, -0.0152f, 0.0009f), pointing(-0.09f), palm, 0.0205f, 0.0140f, 9});
}

// The outer side of an elbow or a knee becomes a soft corner when it bends. There, each ring of skin turns by its own share of the joint's
// angle and around a place of its own, which is measured from the joint: along the limb and toward the side where it folds.
struct JointRing {
    // Becomes a part of the bone's name, where FollowingOf reads it as the share of the joint's
    // turn.
    const char* percent;
    float along, inner;
};
void AddJointHelpers(Skeleton& s, const std::string& name, int joint, Vector3 fold, const std::vector<JointRing>& rings) {
    // A copy, because push_back may move the bones and leave a reference dangling.
    const Bone bone = s.bones[joint];
    for (size_t i = 0; i < rings.size(); ++i) {
        const auto& [percent, along, inner] = rings[i];
        // The first ring has no number. The second one of a knee is
        // "HIZAKOZO1_L__rot_HIZA_L__z11", with the last two characters of the joint's name as its
        // side.
        const std::string own = name + (i ? std::to_string(i) : "") + bone.name.substr(bone.name.size() - 2);  // with its side
        // Its parent is the joint's parent, not the joint, so it turns only by the share that
        // Follow gives it.
        s.bones.push_back(
            {own + "__rot_" + bone.name + "__z" + percent, bone.parent, bone.at + bone.turn * Vector3(1, 0, 0) * along + fold * inner, bone.turn});
    }
}

// The bones that follow others. They start with the turns that Skeleton::Follow gives them at rest.
void AddHelpers(Skeleton& s, int side) {
    const std::string e = Bones::SuffixOf(side);
    const int thigh = Bones::Side(Bones::ThighL, side), shin = Bones::Side(Bones::ShinL, side), foot = Bones::Side(Bones::FootL, side);
    const int collar = Bones::Side(Bones::CollarL, side), upperArm = Bones::Side(Bones::UpperArmL, side);
    const int forearm = Bones::Side(Bones::ForearmL, side), hand = Bones::Side(Bones::HandL, side);
    const auto between = [&](int a, int b) { return Maths::Lerp(s.bones[a].at, s.bones[b].at, 0.5f); };
    // `like` is the bone whose turn the helper has at rest.
    const auto add = [&](const std::string& name, int parent, Vector3 at, int like) { s.bones.push_back({name, parent, at, s.bones[like].turn}); };
    add("HIPCREASE" + e + "__slerp_MOMO" + e + "__i70_x0", Bones::Hips, s.bones[thigh].at, thigh);
    AddJointHelpers(s, "HIZAKOZO", shin, -Ahead,
                    {{"50", 0, 0.004f},
                     {"11", -0.022f, 0.060f},
                     {"16", -0.004f, 0.060f},
                     {"30", -0.002f, 0.025f},
                     {"38", -0.007f, 0.017f},
                     {"42", -0.018f, 0.011f},
                     {"76", -0.003f, -0.006f}});
    add("SHIRI" + e + "__slerp_MOMO" + e + "__i50_x0", Bones::Hips, s.bones[thigh].at, thigh);
    AddJointHelpers(s, "HIJI", forearm, Ahead,
                    {{"50", 0, 0.003f}, {"2", 0, 0}, {"15", 0, 0.001f}, {"38", 0, 0.002f}, {"62", 0, 0.002f}, {"85", 0, 0.001f}, {"98", 0, 0}});
    add("WAKI" + e + "__slerp_KATA" + e + "__i30_x0", collar, s.bones[upperArm].at, upperArm);
    // Twist helpers are children of the bone whose twist they reduce: x50 leaves half of it at the
    // middle of the limb, x0 none at its root.
    add("MOMO_MD" + e + "__twist_x50", thigh, between(thigh, shin), thigh);
    add("MOMO_RT" + e + "__twist_x0", thigh, s.bones[thigh].at, thigh);
    add("KATA_MD" + e + "__twist_x50", upperArm, between(upperArm, forearm), upperArm);
    add("KATA_RT" + e + "__twist_x0", upperArm, s.bones[upperArm].at, upperArm);
    add("ASHIKUBI" + e + "__rot_ASHI" + e + "__x100", shin, s.bones[foot].at, shin);
    add("TEKUBI" + e + "__rot_TE" + e + "__x100", forearm, s.bones[hand].at, forearm);
    add("UDE_MD" + e + "__rot_TE" + e + "__x50", forearm, between(forearm, hand), forearm);
    // These names list two bones, but FollowingOf stops at "const": the helpers just keep their
    // turn at rest.
    const std::string like = e + "__const_KATA" + e + "__rot_SAKOTSU" + e + "__x0";
    const Vector3 chest{Bones::SignOf(side) * 0.045f, 1.11f, 0.05f}, inner = s.bones[collar].at, shoulder = s.bones[upperArm].at;
    s.Add("MUNE" + like, Bones::Chest, chest, Maths::Normalize(chest - shoulder), Ahead);
    s.Add("SAKOTSU_RT" + like, Bones::Chest, inner, Maths::Normalize(inner - shoulder), Ahead);
}

Skeleton Make() {
    Skeleton s;
    AddMiddle(s);
    // Each step does both sides before the next begins, which Bones::Side relies on. Fingers need
    // the hands, and helpers copy places and turns from the limbs, so they come last.
    for (const auto add : {AddArm, AddLeg, AddFingers, AddHelpers})
        for (const int side : {0, 1}) add(s, side);
    s.bones.push_back({"KUBI_RT__twist_x0", Bones::Neck, s.bones[Bones::Neck].at, s.bones[Bones::Neck].turn});
    return s;
}

}  // namespace

// Made at the first call and then shared. A Model takes a copy, which can get further bones.
const Skeleton& Skeleton::Standard() {
    static const Skeleton standard = Make();
    return standard;
}

// Finds a helper without the rule in its name: "KATA_RT_L" finds "KATA_RT_L__twist_x0". "HIZA"
// doesn't find "HIZA_L", as one underscore isn't enough. Gives -1 if there is none.
int Skeleton::Find(std::string_view name) const {
    for (size_t i = 0; i < bones.size(); ++i)
        if (bones[i].name == name || (bones[i].name.starts_with(name) && bones[i].name.compare(name.size(), 2, "__") == 0)) return int(i);
    return -1;
}

int Skeleton::Add(std::string name, int parent, Vector3 at, Vector3 ahead, Vector3 hint) {
    // With 256 bones, the last index is 255, the highest that fits in a byte.
    if (bones.size() > UINT8_MAX) throw std::runtime_error("a figure has 256 bones at most: leave out something that sways");  // see Weights
    // A hint almost along the bone would leave Frame without a y axis. Its coordinates change
    // places instead: (0, 1, 0) becomes (0, 0, 1).
    if (std::abs(Maths::Dot(ahead, hint)) > 0.95f) hint = {hint.z, hint.x, hint.y};
    bones.push_back({std::move(name), parent, at, Frame(ahead, hint)});
    return int(bones.size()) - 1;
}

// Names from the bone under `below` down to this one, joined with slashes. It is empty if both are
// the same; if `below` isn't above the bone, the path starts at the topmost parent.
std::string Skeleton::PathOf(int bone, int below) const {
    std::string path;
    for (; bone >= 0 && bone != below; bone = bones[bone].parent) path = path.empty() ? bones[bone].name : bones[bone].name + "/" + path;
    return path;
}

// The inverse takes the parent's turn away, so that the parent's turn times this one gives the
// bone's own again.
Quaternion Skeleton::LocalTurn(int bone) const {
    const int parent = bones[bone].parent;
    return parent < 0 ? bones[bone].turn : Maths::Normalize(Maths::Inverse(bones[parent].turn) * bones[bone].turn);
}

Vector3 Skeleton::LocalAt(int bone) const {
    const int parent = bones[bone].parent;
    const Vector3 at = parent < 0 ? bones[bone].at : Maths::Inverse(bones[parent].turn) * (bones[bone].at - bones[parent].at);
    // Only the pose has this shift. Binds() uses the head's full place, so the head sits this far
    // from where it was modelled.
    return bone == Bones::Head ? at - Vector3(Heights::Sunk, 0, 0) : at;  // along the neck
}

// One entry for each bone, in the skeleton's order, which Follow and ToWorld expect.
Pose Skeleton::Rest() const {
    Pose pose;
    for (size_t i = 0; i < bones.size(); ++i) {
        pose.turns.push_back(LocalTurn(int(i)));
        pose.moves.push_back(LocalAt(int(i)));
    }
    return pose;
}

// How a helper bone follows another bone, as the part of its name after "__" tells.
struct Following {
    enum Kind { Twists, Turns, TurnsAboutX, TurnsAboutZ, Stays } kind;
    int leader = -1;         // the bone that it follows
    float share = 1;         // of the leader's turn
    float shareOfTwist = 1;  // if it Turns: of the part of that turn which is about the leader's own x axis
};
// Gives nothing for a name without a rule or with one of another kind; Follow leaves such bones
// alone.
static std::optional<Following> FollowingOf(const Skeleton& skeleton, size_t bone) {
    const std::string& name = skeleton.bones[bone].name;
    const size_t mark = name.find("__");
    if (mark == name.npos) return {};
    const auto is = [&](std::string_view kind) { return name.compare(mark + 2, kind.size(), kind) == 0; };
    // Reading stops at the first character that isn't a digit, so "70_x0" gives 0.7.
    const auto percent = [&](size_t at) { return std::atoi(name.c_str() + at) / 100.0f; };
    // The number starts 9 characters after the mark: 2 underscores, "twist_" and the x.
    if (is("twist_")) return Following{Following::Twists, skeleton.bones[bone].parent, percent(mark + 9)};  // "__twist_x50"
    if (is("const_")) return Following{Following::Stays};  // the bone that it names hardly moves relative to its parent
    if (!is("slerp_") && !is("rot_")) return {};
    // In "__slerp_MOMO_L__i70_x0", `from` is at the M, `to` at the underscores after the L, and
    // `numbers` at the i.
    const size_t from = name.find('_', mark + 2) + 1, to = name.find("__", from), numbers = to + 2;
    // The leader must be in the skeleton, as Follow uses its index directly.
    const int leader = skeleton.Find(name.substr(from, to - from));
    const float share = percent(numbers + 1);
    if (is("slerp_")) return Following{Following::Turns, leader, share, percent(name.find('_', numbers) + 2)};  // "__slerp_MOMO_L__i70_x0"
    return Following{name[numbers] == 'z' ? Following::TurnsAboutZ : Following::TurnsAboutX, leader, share};    // "__rot_UDE_L__z50"
}

// Sets the turns of the helpers from those of their leaders, which must be final by then. The
// moves remain as they are.
void Skeleton::Follow(Pose& pose) const {
    for (size_t i = Bones::Helpers; i < bones.size(); ++i) {
        const std::optional<Following> following = FollowingOf(*this, i);
        if (!following) continue;
        const auto& [kind, leader, share, shareOfTwist] = *following;
        if (kind == Following::Stays) {
            pose.turns[i] = Maths::Normalize(LocalTurn(int(i)));
            continue;
        }
        const Quaternion initial = LocalTurn(leader), current = pose.turns[leader];
        // The leader's turn at rest, swung the shortest way until its x axis points where it does
        // now. What still differs from the current turn is the twist about that axis.
        const Quaternion untwisted = Maths::Arc(initial * Vector3(1, 0, 0), current * Vector3(1, 0, 0)) * initial;
        Quaternion turn;
        switch (kind) {
            // Relative to the leader, which is its parent. If that one is twisted by 60 degrees, a
            // share of 0.5 turns the helper back by 30.
            case Following::Twists: turn = Maths::Inverse(current) * Maths::Slerp(untwisted, current, share); break;
            // First reduces the twist, then the whole turn: for a thigh swung by 90 degrees,
            // i70_x0 swings 63 and ignores the twist.
            case Following::Turns: turn = Maths::Slerp(initial, Maths::Slerp(untwisted, current, shareOfTwist), share); break;
            // Takes its share of the whole turn, twist included: a knee bent by 80 degrees bends
            // the 50% ring by 40.
            case Following::TurnsAboutZ: turn = Maths::Slerp(initial, current, share); break;
            // Keeps its own turn at rest and adds only a share of the leader's twist, so bending
            // the wrist doesn't bend the forearm's helper.
            case Following::TurnsAboutX: turn = LocalTurn(int(i)) * Maths::Slerp({}, Maths::Inverse(untwisted) * current, share); break;
            case Following::Stays: break;
        }
        pose.turns[i] = Maths::Normalize(turn);
    }
}

// A parent's matrix is read from the list that is being filled, so it must come earlier. `root`
// places the bones without a parent, and with them the whole figure.
std::vector<Matrix> Skeleton::ToWorld(const Pose& pose, const Matrix& root) const {
    std::vector<Matrix> worlds;
    for (size_t i = 0; i < bones.size(); ++i) {
        const Matrix local = Maths::Transform(pose.moves[i], pose.turns[i], {1, 1, 1});
        worlds.push_back((bones[i].parent < 0 ? root : worlds[bones[i].parent]) * local);
    }
    return worlds;
}

// Each takes a vertex from the model's space to that of its bone at rest; ToWorld's matrices lead
// back from there.
std::vector<Matrix> Skeleton::Binds() const {
    std::vector<Matrix> binds;
    for (const Bone& bone : bones) binds.push_back(Maths::Inverse(Maths::Transform(bone.at, bone.turn, {1, 1, 1})));
    return binds;
}

}  // namespace tools::figures
