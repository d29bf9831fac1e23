// Makes the heads of idols. IdolModels.h declares these functions.
#include "tools/figures/idols/IdolModels.h"

#include <map>
#include <stdexcept>

#include "tools/figures/hair/HairShape.h"
#include "tools/shared/BuildRecord.h"

namespace tools::figures {

namespace {

// Small idols have larger heads for their height than tall ones.
float HeadSize(const Idol& idol) { return 1.05f / std::pow(idol.scale, 0.85f); }

// An idol's face. It is the same for all costumes, so its parts are made only once: `part` at first, the others when they are needed.
struct KnownFace {
    Part part;
    std::map<std::string_view, std::vector<Vector3>> shifts;  // by the names of FaceMoves
    std::vector<Color> bare;                                  // the colours without the fringe's shadow
};

KnownFace& FaceOf(const Idol& idol) {
    static std::map<std::string, KnownFace> faces;
    const auto [entry, isNew] = faces.try_emplace(idol.id);
    KnownFace& face = entry->second;
    if (!isNew) return face;
    BuildRecord::AddUsed(idol.entry);
    face.part = {"face", MakeFace(idol.face), {"figures/mat_face_head", "figures/mat_line"}};
    face.part.FindNormals();
    for (size_t i = 0; i < face.part.smooth.size(); ++i)
        if (const Vector3 across = face.part.solid.vertices[i].across; across != Vector3())
            face.part.smooth[i] = across;  // `smooth` becomes the mesh's tangents; short ones tell shaders that this is a drawn line
    return face;
}

// The crown is lowered, because it is modelled too high: eyes would be too far below the middle of the head.
float Lowered(float y) {
    const float above = std::max(0.0f, y - HeadShape::Chin - 0.105f);
    return y - 0.27f * above * above / (above + 0.02f);
}

// Moves the parts of a head from the space in which they are modelled to the figure's own.
void PlaceOnNeck(Model& head, float size) {
    constexpr Vector3 modelled{0, 1.338f, -0.004f};  // the neck's upper end
    const Vector3 neck{0, Heights::Head - 0.012f, -0.004f};
    const auto place = [&](Vector3& at) { at = neck + (Vector3(at.x, Lowered(at.y), at.z) - modelled) * size; };
    for (Part& part : head.parts) {
        for (Vertex& vertex : part.solid.vertices) place(vertex.at);
        if (part.normals.empty()) part.FindNormals();
    }
    for (size_t i = Skeleton::Standard().bones.size(); i < head.skeleton.bones.size(); ++i) place(head.skeleton.bones[i].at);  // those of the hair
}

// coarse: how far locks of hair may miss their curves, in metres
Model MakeHead(const Idol& idol, const std::string& costume, float coarse) {
    Model head;
    head.name = "ch_" + costume + "_" + idol.id;
    head.isHead = true;
    HairStyle style = idol.hair;
    style.coarse = coarse;
    style.hasRose = costume.starts_with("sr");
    style.hasCrown = costume.starts_with("ss");
    const Hair hair = MakeHair(style, idol.face, head.skeleton);

    // The hair comes first: in the program, only what is drawn after it can show through it.
    head.parts.push_back({"hair", hair.solid, {"own/mat_hair", "figures/mat_ornament"}});
    if (std::ranges::count(hair.solid.polygons, int(Metal), &Polygon::material)) head.parts.back().materials.emplace_back("figures/mat_cloth_gloss");
    head.parts.push_back(FaceOf(idol).part);
    head.parts.push_back({"eyes", MakeEyes(idol.face), {"own/mat_eye_r", "own/mat_eye_l"}});
    PlaceOnNeck(head, HeadSize(idol));
    head.swaying = {.hair = hair.chains, .cheeks = HeadShape(idol.face).Plain(Maths::Pi / 2, 0.042f).x};
    return head;
}

// iris: a PNG file
void WriteHead(const Idol& idol, const std::string& costume, const std::string& iris, const std::string& folder) {
    Model head = MakeHead(idol, costume, 0.0010f);
    Part& face = *std::ranges::find(head.parts, "face", &Part::name);
    for (const FaceMove& move : FaceMoves()) face.blends.push_back({move.name, FaceShift(idol, move.name)});
    const Color& shine = idol.hair.shineColor;
    head.files.emplace_back("mat_hair.material.json",
                            JsonPart{{"shader", "Custom/Chr_Hair"},
                                     {"values", {{"_MainTex", "figures/strands"}, {"_BandColor", JsonList{shine.r, shine.g, shine.b, shine.a}}}}});
    head.files.emplace_back("iris.png", iris);
    for (const char* side : {"r", "l"})
        head.files.emplace_back(std::string("mat_eye_") + side + ".material.json",
                                JsonPart{{"shader", "Custom/CharEye"}, {"values", {{"_MainTex", "Chara/head/" + head.name + "/iris"}}}});
    WriteModel(head, folder);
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

const Model& HeadOf(const Idol& idol, std::string_view costume) {
    static std::map<std::string, Model> heads;
    const std::string kind(IsFestive(costume) ? costume.substr(0, 2) : "pr");
    const auto [head, isNew] = heads.try_emplace(kind + idol.id);
    if (isNew) head->second = MakeHead(idol, kind + "001", 0.0002f);  // finer than in the game, as pictures show it large
    return head->second;
}

void WriteHeads(const Idol& idol, const std::string& folder) {
    const std::string iris = PaintIris(idol.iris, 128).Png();
    for (const std::string costume : {"pr001", "sr001", "ss001"})
        if (idol.IsOnStage() || costume == "pr001") WriteHead(idol, costume, iris, folder);
}

}  // namespace tools::figures
