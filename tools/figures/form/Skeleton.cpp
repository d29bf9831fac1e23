#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

using namespace Bones;

Quaternion Frame(Vector3 x, Vector3 y) {
    const Vector3 z = Maths::Cross(x, y);
    return Maths::LookRotation(z, Maths::Cross(z, x));
}

namespace {

constexpr Vector3 Up{0, 1, 0}, Ahead{0, 0, 1};

Skeleton Make() {
    Skeleton s;
    const auto plain = [&](const char* name, int parent, Vector3 at) { s.bones.push_back({name, parent, at, {}}); };
    const auto bone = [&](const std::string& name, int parent, Vector3 at, Vector3 x, Vector3 y) { s.bones.push_back({name, parent, at, Frame(x, y)}); };
    plain("POSITION", -1, {});
    plain("SCALE_POINT", Position, {});
    plain("MODEL_00", -1, {});
    plain("BASE", Root, {0, 0.9f, 0});
    bone("MUNE1", Base, {0, 0.985f, -0.005f}, Up, Ahead);
    bone("MUNE2", Mune1, {0, 1.115f, -0.012f}, Up, Ahead);
    bone("KUBI", Mune2, {0, Heights::Neck, -0.018f}, Up, Ahead);
    bone("ATAMA", Kubi, {0, Heights::Head, -0.004f}, {0, 0, -1}, {-1, 0, 0});
    plain("KOSHI", Base, {0, 0.9f, 0});

    const float slant = 42 * Maths::ToRadians, c = std::cos(slant), d = std::sin(slant);
    const char* ends[] = {"_L", "_R"};
    const Vector3 shoulder{0.099f, 1.223f, -0.016f};
    for (int side = 0; side < 2; ++side) {
        const float out = side ? 1.0f : -1.0f;
        const std::string end = ends[side];
        const Vector3 along{out * c, -d, 0}, palm{-out * d, -c, 0};
        const auto mirrored = [&](Vector3 v) { return Vector3(v.x * out, v.y, v.z); };
        const int first = int(s.bones.size());
        const Vector3 collar{0.018f, 1.226f, -0.004f};
        bone("SAKOTSU" + end, Mune2, mirrored(collar), Maths::Normalize(mirrored(shoulder - collar)), Ahead);
        bone("KATA" + end, first, mirrored(shoulder), along, Ahead);
        bone("UDE" + end, first + 1, mirrored(shoulder) + along * 0.232f, along, Ahead);
        bone("TE" + end, first + 2, mirrored(shoulder) + along * 0.432f, along, palm);
    }
    for (int side = 0; side < 2; ++side) {
        const float out = side ? 1.0f : -1.0f;
        const std::string end = ends[side];
        const int first = int(s.bones.size());
        const Vector3 hip{out * 0.067f, 0.862f, 0}, knee{out * 0.063f, 0.47f, 0.006f}, ankle{out * 0.061f, 0.085f, -0.014f}, ball{out * 0.062f, 0.022f, 0.068f};
        bone("MOMO" + end, Koshi, hip, Maths::Normalize(knee - hip), Ahead);
        bone("HIZA" + end, first, knee, Maths::Normalize(ankle - knee), Ahead);
        bone("ASHI" + end, first + 1, ankle, Maths::Normalize(ball - ankle), Up);
        bone("TSUMASAKI" + end, first + 2, ball, Ahead, Up);
    }
    // The fingers. At rest, the thumb's side of the hand is in front.
    for (int side = 0; side < 2; ++side) {
        const std::string end = ends[side];
        const int hand = Bones::Side(TeL, side);
        const Quaternion turn = s.bones[hand].turn;
        const Vector3 wrist = s.bones[hand].at, x = turn * Vector3(1, 0, 0), palm = turn * Vector3(0, 1, 0), ahead = Ahead;
        const auto at = [&](float along, float toThumb, float down) { return wrist + x * along + ahead * toThumb + palm * down; };
        // Relaxed fingers are softly bent, the outer ones most. curl: by how many degrees each joint bends.
        const auto finger = [&](const char* name, int parent, Vector3 root, Vector3 way, Vector3 bend, float a, float b, float curl) {
            const int first = int(s.bones.size());
            const Vector3 hinge = Maths::Cross(way, bend);
            const auto bent = [&](Vector3 v, float joints) { return Maths::AngleAxis(curl * joints, hinge) * v; };
            const Vector3 second = root + way * a, third = second + bent(way, 1) * b;
            bone(std::string(name) + "3" + end, parent, root, way, bend);
            bone(std::string(name) + "2" + end, first, second, bent(way, 1), bent(bend, 1));
            bone(std::string(name) + "1" + end, first + 1, third, bent(way, 2), bent(bend, 2));
        };
        const Vector3 thumb = Maths::Normalize(x * 0.80f + ahead * 0.50f + palm * 0.32f);
        finger("OYA", hand, at(0.0130f, 0.0120f, 0.0050f), thumb, Maths::Normalize(palm * 0.7f - ahead * 0.7f + x * 0.1f), 0.0300f, 0.0215f, 4);
        finger("HITO", hand, at(0.0590f, 0.0148f, 0), Maths::Normalize(x + ahead * 0.04f), palm, 0.0285f, 0.0185f, 5);
        finger("NAKA", hand, at(0.0615f, 0.0050f, -0.0009f), Maths::Normalize(x + ahead * 0.01f), palm, 0.0320f, 0.0205f, 6);
        const int outer = int(s.bones.size());
        bone("KUKO" + end, hand, at(0.0184f, -0.0085f, 0), x, palm);
        finger("KUSU", outer, at(0.0595f, -0.0050f, 0), Maths::Normalize(x - ahead * 0.02f), palm, 0.0295f, 0.0190f, 7);
        finger("KO", outer, at(0.0525f, -0.0143f, 0.0009f), Maths::Normalize(x - ahead * 0.06f), palm, 0.0225f, 0.0150f, 9);
    }

    // Helpers start with the turns that Follow gives them at rest.
    const auto slerp = [&](const std::string& name, int parent, Vector3 at, int like) { s.bones.push_back({name, parent, at, s.bones[like].turn}); };
    for (int side = 0; side < 2; ++side) {
        const std::string e = ends[side];
        const float out = side ? 1.0f : -1.0f;
        const int momo = Bones::Side(MomoL, side), hiza = Bones::Side(HizaL, side), ashi = Bones::Side(AshiL, side);
        const int sakotsu = Bones::Side(SakotsuL, side), kata = Bones::Side(KataL, side), ude = Bones::Side(UdeL, side), te = Bones::Side(TeL, side);
        const auto between = [&](int a, int b, float t) { return Maths::Lerp(s.bones[a].at, s.bones[b].at, t); };
        slerp("HIPCREASE" + e + "__slerp_MOMO" + e + "__i70_x0", Koshi, s.bones[momo].at, momo);
        // The outer side of an elbow or a knee becomes a soft corner when it bends. There, each ring of skin turns by its own share of the
        // joint's angle and around a place of its own, which is given from the joint: along the limb and toward the side where it folds.
        struct Turn {
            const char* percent;
            float along, inner;
        };
        const auto hinge = [&](const std::string& name, int parent, int joint, const std::string& joined, Vector3 fold, std::initializer_list<Turn> turns) {
            const Vector3 along = s.bones[joint].turn * Vector3(1, 0, 0);
            int ring = 0;
            for (const Turn& turn : turns)
                slerp(name + (ring++ ? std::to_string(ring - 1) : "") + e + "__rot_" + joined + e + "__z" + turn.percent, parent,
                      s.bones[joint].at + along * turn.along + fold * turn.inner, joint);
        };
        hinge("HIZAKOZO", momo, hiza, "HIZA", -Ahead, {{"50", 0, 0.004f}, {"11", -0.022f, 0.060f}, {"16", -0.004f, 0.060f}, {"30", -0.002f, 0.025f},
                                                       {"38", -0.007f, 0.017f}, {"42", -0.018f, 0.011f}, {"76", -0.003f, -0.006f}});
        slerp("SHIRI" + e + "__slerp_MOMO" + e + "__i50_x0", Koshi, s.bones[momo].at, momo);
        hinge("HIJI", kata, ude, "UDE", Ahead, {{"50", 0, 0.003f}, {"7", -0.012f, 0.060f}, {"13", -0.004f, 0.044f}, {"33", -0.001f, 0.0095f},
                                                {"40", -0.003f, 0.007f}, {"42", -0.0085f, 0.005f}, {"75", -0.002f, -0.0035f}});
        slerp("WAKI" + e + "__slerp_KATA" + e + "__i30_x0", sakotsu, s.bones[kata].at, kata);
        slerp("MOMO_MD" + e + "__twist_x50", momo, between(momo, hiza, 0.5f), momo);
        slerp("MOMO_RT" + e + "__twist_x0", momo, s.bones[momo].at, momo);
        slerp("KATA_MD" + e + "__twist_x50", kata, between(kata, ude, 0.5f), kata);
        slerp("KATA_RT" + e + "__twist_x0", kata, s.bones[kata].at, kata);
        slerp("ASHIKUBI" + e + "__rot_ASHI" + e + "__x100", hiza, s.bones[ashi].at, hiza);
        slerp("TEKUBI" + e + "__rot_TE" + e + "__x100", ude, s.bones[te].at, ude);
        slerp("UDE_MD" + e + "__rot_TE" + e + "__x50", ude, between(ude, te, 0.5f), ude);
        const Vector3 chest{out * 0.045f, 1.11f, 0.05f};
        bone("MUNE" + e + "__const_KATA" + e + "__rot_SAKOTSU" + e + "__x0", Mune2, chest, Maths::Normalize(chest - s.bones[kata].at), Ahead);
        const Vector3 collar = s.bones[sakotsu].at;
        bone("SAKOTSU_RT" + e + "__const_KATA" + e + "__rot_SAKOTSU" + e + "__x0", Mune2, collar, Maths::Normalize(collar - s.bones[kata].at), Ahead);
    }
    slerp("KUBI_RT__twist_x0", Kubi, s.bones[Kubi].at, Kubi);
    return s;
}

}  // namespace

const Skeleton& Skeleton::Standard() {
    static const Skeleton standard = Make();
    return standard;
}

int Skeleton::Find(std::string_view name) const {
    for (size_t i = 0; i < bones.size(); ++i)
        if (bones[i].name == name || (bones[i].name.starts_with(name) && bones[i].name.compare(name.size(), 2, "__") == 0)) return int(i);
    return -1;
}

int Skeleton::Add(std::string name, int parent, Vector3 at, Vector3 ahead, Vector3 hint) {
    if (std::abs(Maths::Dot(ahead, hint)) > 0.95f) hint = {hint.z, hint.x, hint.y};
    bones.push_back({std::move(name), parent, at, Frame(ahead, hint)});
    return int(bones.size()) - 1;
}

std::string Skeleton::PathOf(int bone, int below) const {
    std::string path;
    for (; bone >= 0 && bone != below; bone = bones[bone].parent) path = path.empty() ? bones[bone].name : bones[bone].name + "/" + path;
    return path;
}

Quaternion Skeleton::LocalTurn(int bone) const {
    const int parent = bones[bone].parent;
    return parent < 0 ? bones[bone].turn : Maths::Normalize(Maths::Inverse(bones[parent].turn) * bones[bone].turn);
}

Vector3 Skeleton::LocalAt(int bone) const {
    const int parent = bones[bone].parent;
    const Vector3 at = parent < 0 ? bones[bone].at : Maths::Inverse(bones[parent].turn) * (bones[bone].at - bones[parent].at);
    return bone == Atama ? at - Vector3(Heights::Sunk, 0, 0) : at;  // along the neck
}

Pose Skeleton::Rest() const {
    Pose pose;
    for (size_t i = 0; i < bones.size(); ++i) {
        pose.turns.push_back(LocalTurn(int(i)));
        pose.moves.push_back(LocalAt(int(i)));
    }
    return pose;
}

void Skeleton::Follow(Pose& pose) const {
    const auto number = [](const std::string& text, size_t at) { return std::atoi(text.c_str() + at) / 100.0f; };
    for (size_t i = Helpers; i < bones.size(); ++i) {
        const std::string& name = bones[i].name;
        const size_t mark = name.find("__");
        if (mark == name.npos) continue;
        const bool isTwist = name.compare(mark, 8, "__twist_") == 0, isConst = name.compare(mark, 8, "__const_") == 0;
        const bool isSlerp = name.compare(mark, 8, "__slerp_") == 0, isRot = name.compare(mark, 6, "__rot_") == 0;
        if (!isTwist && !isConst && !isSlerp && !isRot) continue;
        int reference = bones[i].parent;
        size_t parameters = mark + 8;
        if (!isTwist) {
            const size_t from = name.find('_', mark + 2) + 1, to = name.find("__", from);
            reference = Find(name.substr(from, to - from));
            parameters = to + 2;
        }
        const Quaternion initial = LocalTurn(reference), current = pose.turns[reference];
        const Quaternion swing = Maths::Arc(initial * Vector3(1, 0, 0), current * Vector3(1, 0, 0)) * initial;
        Quaternion& turn = pose.turns[i];
        if (isTwist) turn = Maths::Inverse(current) * Maths::Slerp(swing, current, number(name, parameters + 1));
        else if (isSlerp) {
            const size_t second = name.find('_', parameters);
            turn = Maths::Slerp(initial, Maths::Slerp(swing, current, number(name, second + 2)), number(name, parameters + 1));
        } else if (isRot && name[parameters] == 'z') turn = Maths::Slerp(initial, current, number(name, parameters + 1));
        else if (isRot) turn = LocalTurn(int(i)) * Maths::Slerp({}, Maths::Inverse(swing) * current, number(name, parameters + 1));
        else turn = LocalTurn(int(i));  // `const` helpers move with their parent: the bone that they follow hardly moves relative to it
        turn = Maths::Normalize(turn);
    }
}

std::vector<Matrix> Skeleton::ToWorld(const Pose& pose, const Matrix& root) const {
    std::vector<Matrix> worlds;
    for (size_t i = 0; i < bones.size(); ++i) {
        const Matrix local = Maths::Transform(pose.moves[i], pose.turns[i], {1, 1, 1});
        worlds.push_back((bones[i].parent < 0 ? root : worlds[bones[i].parent]) * local);
    }
    return worlds;
}

std::vector<Matrix> Skeleton::Binds() const {
    std::vector<Matrix> binds;
    for (const Bone& bone : bones) binds.push_back(Maths::Inverse(Maths::Transform(bone.at, bone.turn, {1, 1, 1})));
    return binds;
}

}  // namespace tools::figures
