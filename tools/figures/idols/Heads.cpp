#include "tools/figures/idols/IdolModels.h"

#include <map>
#include <stdexcept>

namespace tools::figures {

namespace {

// Small idols have larger heads for their height than tall ones.
float HeadSize(const Idol& idol) { return 1.05f / std::pow(idol.scale, 0.85f); }

// An idol's face. It is the same for all costumes.
struct KnownFace {
    Part part;
    std::map<std::string_view, std::vector<Vector3>> shifts;
    std::vector<Color> bare;
    std::string iris;
};

KnownFace& FaceOf(const Idol& idol) {
    static std::map<std::string, KnownFace> known;
    const auto [face, isNew] = known.try_emplace(idol.id);
    if (isNew) {
        face->second.part = {"face", MakeFace(idol.face), {"figures/mat_face_head", "figures/mat_line"}};
        Part& part = face->second.part;
        part.FindNormals();
        for (size_t i = 0; i < part.smooth.size(); ++i)
            if (const Vector3 across = part.solid.vertices[i].across; across != Vector3())
                part.smooth[i] = across;  // `smooth` becomes the mesh's tangents; short ones tell shaders that this is a drawn line
    }
    return face->second;
}

}  // namespace

const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view name) {
    KnownFace& face = FaceOf(idol);
    const auto move = std::ranges::find(FaceMoves(), name, &FaceMove::name);
    if (move == FaceMoves().end()) throw std::runtime_error("there is no face movement " + std::string(name));
    const auto [known, isNew] = face.shifts.try_emplace(move->name);
    if (isNew) {
        const Solid moved = MakeFace(idol.face, move->expression, true);
        for (size_t i = 0; i < moved.vertices.size(); ++i) {
            const Vector3 by = moved.vertices[i].at - face.part.solid.vertices[i].at;
            known->second.push_back(Maths::Dot(by, by) > 2e-8f ? by * HeadSize(idol) : Vector3());  // offsets too small to be seen are left out
        }
    }
    return known->second;
}

const std::vector<Color>& BareFace(const Idol& idol) {
    KnownFace& face = FaceOf(idol);
    if (face.bare.empty()) {
        FaceCut cut = idol.face;
        cut.hairShadow.fill(HeadShape::Top);
        for (const Vertex& vertex : MakeFace(cut).vertices) face.bare.push_back(vertex.color);
    }
    return face.bare;
}

// The crown lies lower than it is modelled: else eyes would be too far below the middle of the head.
static float Lowered(float y) {
    const float above = std::max(0.0f, y - HeadShape::Chin - 0.105f);
    return y - 0.27f * above * above / (above + 0.02f);
}

static Model MakeHead(const Idol& idol, const std::string& costume, float coarse) {
    Model model;
    model.name = "ch_" + costume + "_" + idol.id;
    model.isHead = true;
    HairStyle style = idol.hair;
    style.coarse = coarse;
    style.hasRose = costume.starts_with("sr");
    style.hasCrown = costume.starts_with("ss");
    const Hair hair = MakeHair(style, idol.face, model.skeleton);

    // The hair comes first: in the program, only what is drawn after it can show through it.
    model.parts.push_back({"hair", hair.solid, {"figures/mat_hair", "figures/mat_ornament"}});
    if (costume.starts_with("ss")) model.parts.back().materials.emplace_back("figures/mat_cloth_gloss");
    model.parts.push_back(FaceOf(idol).part);
    model.parts.push_back({"eyes", MakeEyes(idol.face), {"own/mat_eye_r", "own/mat_eye_l"}});
    constexpr Vector3 modelled{0, 1.338f, -0.004f};  // the neck's upper end in the head's own space
    const Vector3 neck{0, Heights::Head - 0.012f, -0.004f};
    const auto grow = [&](Vector3& at) { at.y = Lowered(at.y), at = neck + (at - modelled) * HeadSize(idol); };
    for (Part& part : model.parts) {
        for (Vertex& vertex : part.solid.vertices) grow(vertex.at);
        if (part.normals.empty()) part.FindNormals();
    }
    for (size_t i = Skeleton::Standard().bones.size(); i < model.skeleton.bones.size(); ++i) grow(model.skeleton.bones[i].at);  // those of the hair
    model.swaying = {.hair = hair.chains, .cheeks = HeadShape(idol.face).Plain(Maths::Pi / 2, 0.042f).x};
    return model;
}

const Model& HeadOf(const Idol& idol, std::string_view costume) {
    static std::map<std::string, Model> known;
    const std::string kind(costume.starts_with("sr") || costume.starts_with("ss") ? costume.substr(0, 2) : "pr");
    const auto [head, isNew] = known.try_emplace(kind + idol.id);
    if (isNew) head->second = MakeHead(idol, kind + "001", 0.00015f);
    return head->second;
}

static void WriteHead(const Idol& idol, const std::string& costume, const std::string& folder) {
    Model head = MakeHead(idol, costume, 0.00065f);
    Part& face = *std::ranges::find(head.parts, "face", &Part::name);
    for (const FaceMove& move : FaceMoves()) face.blends.push_back({move.name, FaceShift(idol, move.name)});
    std::string& iris = FaceOf(idol).iris;
    if (iris.empty()) iris = PaintIris(idol.iris, 128).Png();
    head.files.emplace_back("iris.png", iris);
    for (const char* side : {"r", "l"})
        head.files.emplace_back(std::string("mat_eye_") + side + ".material.json",
                                JsonPart{{"shader", "Custom/CharEye"}, {"values", {{"_MainTex", "Chara/head/" + head.name + "/iris"}}}});
    WriteModel(head, folder);
}

void WriteHeads(const Idol& idol, const std::string& folder) {
    for (const std::string costume : {"pr001", "sr001", "ss001"})
        if (idol.IsOnStage() || costume == "pr001") WriteHead(idol, costume, folder);
}

}  // namespace tools::figures
