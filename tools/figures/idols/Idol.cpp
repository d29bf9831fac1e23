#include "tools/figures/idols/Idol.h"

#include <map>
#include <stdexcept>

#include "tools/figures/body/Body.h"
#include "tools/figures/body/Iris.h"
#include "tools/shared/Details.h"

namespace tools::figures {

namespace {

void ReadEyes(const Details& eyes, Idol& idol) {
    idol.iris.color = eyes.ColorOf("color", idol.hair.color);
    idol.iris.light = eyes.ColorOf("light", Maths::Lerp(idol.iris.color, Color(1, 1, 1), 0.6f));
    idol.iris.pattern = int(eyes.Number("pattern", 0));
    idol.iris.size = eyes.Number("iris", 1);
    idol.iris.isSharp = idol.manner == "cool";
    idol.iris.pupil = eyes.Number("pupil", 1);
    FaceCut& face = idol.face;
    face.eyeWidth = eyes.Number("width", 1);
    face.eyeHeight = eyes.Number("height", 1);
    face.eyeTilt = eyes.Number("tilt", 0);
    face.eyeApart = eyes.Number("apart", 1);
    face.lid = eyes.Number("lid", 0);
    face.under = eyes.Number("under", 0);
    face.lash = eyes.Number("lash", 1);
    face.lashColor = eyes.ColorOf("lashColor", Maths::Lerp(idol.hair.color * 0.30f, FromHex("#2A1A20"), 0.6f));
    face.brow = eyes.Number("brow", 1);
    face.browWide = eyes.Number("browWide", 1);
    face.browTilt = eyes.Number("browTilt", 0);
    face.browUp = eyes.Number("browUp", 0);
    face.browArch = eyes.Number("browArch", 1);
    eyes.CheckAsked();
}

void ReadFace(const Details& text, FaceCut& face) {
    face.round = text.Number("round", 0.5f);
    face.jaw = text.Number("jaw", 0);
    face.grown = text.Number("grown", 0);
    face.nose = text.Number("nose", 1);
    face.ears = text.Number("ears", 1);
    face.blush = text.Number("blush", 1);
    face.mouth = text.Number("mouth", 1);
    face.lips = text.Number("lips", 0);
    face.rest = RestingMouth(text["rest"].Text("soft"));
    face.fang = text.Flag("fang");
    face.freckles = text.Flag("freckles");
    face.plaster = text.Flag("plaster");
    const JsonValue mole = text["mole"];
    if (mole.Size() == 2) face.mole = {float(mole[0].Number()), float(mole[1].Number())};
    text.CheckAsked();
}

Temper ReadTemper(const Details& temper, std::string_view manner) {
    const Temper usual = manner == "cool" ? Temper{0.72f, 0.75f, 1.1f, 0.25f} : manner == "passion" ? Temper{1.2f, 1.2f, 0.9f, 0} : Temper{0.95f, 1, 1, 0};
    const Temper told{temper.Number("mouth", usual.mouth), temper.Number("brows", usual.brows), temper.Number("lids", usual.lids),
                      temper.Number("lopsided", usual.lopsided)};
    temper.CheckAsked();
    return told;
}

// `own`: her values in chara_soul.json, which the program reads, too.
Idol ReadIdol(const Details& text, const std::map<std::string, std::string>& own) {
    Idol idol;
    idol.id = text["id"].Text();
    idol.manner = text.Choice("manner", {"cute", "cool", "passion"});
    idol.habit = text["habit"].Text("08d");
    idol.temper = ReadTemper(Details(text["temper"]), idol.manner);
    const auto number = [&](const std::string& name, float usual) { return own.contains(name) ? std::strtof(own.at(name).c_str(), nullptr) : usual; };
    idol.scale = number("BodyScale", 1);
    idol.size = number("BodySize", 0.5f);
    idol.skin = Color(number("SkinColorR", 255), number("SkinColorG", 231), number("SkinColorB", 223), 255) * (1 / 255.0f);
    idol.color = Color(number("InherentColorR", 242), number("InherentColorG", 124), number("InherentColorB", 160), 255) * (1 / 255.0f);

    idol.wear = text["wear"].Text("blouse");
    idol.gown = text["gown"].Text("princess");
    idol.hair = ReadHairStyle(Details(text["hair"]), std::atoi(idol.id.c_str()) * 17, idol.color);
    ReadEyes(Details(text["eyes"]), idol);
    FaceCut& face = idol.face;
    ReadFace(Details(text["face"]), face);
    face.hairShadow = FringeShadow(idol.hair);
    face.skin = UsualSkin;
    face.browColor = Maths::Lerp(idol.hair.color * 0.5f, FromHex("#5A3A34"), 0.3f);
    face.browColor.a = face.lashColor.a = 1;
    return idol;
}

}  // namespace

std::vector<Idol> ReadIdols(const std::string& file) {
    // Size, skin and personal colour are in a table that the program reads, too.
    std::map<std::string, std::map<std::string, std::string>> numbers;
    const JsonValue table = ReadJson(file.substr(0, file.rfind('/')) + "/../Bundles/chara_soul.engine3d/chara_soul.json");
    for (const JsonValue& row : table["characters"]) {
        std::map<std::string, std::string> values;
        for (size_t i = 0; i < table["means"].Size(); ++i) values[std::string(table["means"][i].Text())] = row["values"][i].Text();
        numbers[values["CharacterId"]] = values;
    }
    std::vector<Idol> idols;
    for (const JsonValue& each : ReadJson(file)["idols"]) try {
            const Details text(each);
            const std::string id(text["id"].Text());
            if (const JsonValue as = text["as"]) {  // a second model of an idol listed above
                const auto first = std::ranges::find(idols, as.Text(), &Idol::id);
                if (first == idols.end()) throw std::runtime_error("there is no idol " + std::string(as.Text()) + " above");
                Idol second = *first;
                second.id = id;
                idols.push_back(std::move(second));
            } else {
                if (!numbers.contains(id)) throw std::runtime_error("chara_soul.json has no " + id + ", so her size and colours are unknown");
                idols.push_back(ReadIdol(text, numbers[id]));
            }
            text.CheckAsked();
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(file + ":" + std::to_string(each.Line()) + ": " + error.what());
        }
    return idols;
}

const Idol& FigureOf(const JsonValue& told, const std::vector<Idol>& idols) {
    const std::string id(told["resource_id"].Text());
    if (const auto idol = std::ranges::find(idols, id, &Idol::id); idol != idols.end()) return *idol;
    std::string last;
    for (const Idol& idol : idols)
        if (idol.IsOnStage()) last = idol.id;
    throw std::runtime_error("content/figures/idols.json: add " + id + ", like " + last);
}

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
    style.festiveColor = idol.color;
    style.coarse = coarse;
    style.hasRose = costume.starts_with("sr");
    if (costume.starts_with("ss")) style.crown = idol.gown;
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
        part.solid.Each([&](Vertex& vertex) { grow(vertex.at); });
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

namespace {

// One expression: weights of FaceMoves. `open` is for an open mouth, `closed` for a closed mouth and for closed eyes; `both` always counts.
struct ShownFace {
    std::vector<std::pair<const char*, float>> both, open, closed;
    float eyes = 100;
};

bool ClosesLids(std::string_view move) { return move.starts_with("eye_shut") || move.starts_with("eye_happy") || move == "eye_pain"; }

// In the order of the expressions' numbers, from 1.
const std::vector<ShownFace>& ShownFaces() {
    const std::vector<std::pair<const char*, float>> shut{{"eye_shut_r", 100}, {"eye_shut_l", 100}}, happy{{"eye_happy_r", 100}, {"eye_happy_l", 100}};
    const auto face = [&](std::vector<std::pair<const char*, float>> both, std::vector<std::pair<const char*, float>> open,
                          std::vector<std::pair<const char*, float>> closed, const std::vector<std::pair<const char*, float>>& lids, float eyes = 100) {
        ShownFace shown{std::move(both), std::move(open), std::move(closed), eyes};
        shown.closed.insert(shown.closed.end(), lids.begin(), lids.end());
        return shown;
    };
    static const std::vector<ShownFace> expressions{
        face({}, {{"mouth_a", 70}}, {}, shut),                                                                                                  // plain
        face({{"brow_up", 45}}, {{"mouth_laugh", 95}, {"eye_squint", 25}}, {{"mouth_laugh", 58}, {"mouth_smile", 30}}, happy),                  // bright
        face({{"brow_up", 60}, {"eye_wide", 60}}, {{"mouth_o", 75}}, {{"mouth_smile", 30}}, shut, 104),                                         // interested
        face({{"brow_arch", 70}, {"eye_half", 14}, {"eye_squint", 60}}, {{"mouth_laugh", 40}, {"mouth_i", 55}}, {{"mouth_smile", 65}}, happy),  // relieved
        face({{"brow_sad", 70}, {"eye_half", 35}}, {{"mouth_o", 75}}, {{"mouth_wave", 60}, {"mouth_smile", 20}}, shut),                         // bashful
        face({{"brow_arch", 50}, {"eye_squint", 40}}, {{"mouth_laugh", 34}, {"mouth_smile", 40}}, {{"mouth_smile", 100}}, happy),               // smiling
        face({{"brow_sad", 100}, {"eye_squint", 75}, {"eye_half", 25}}, {{"mouth_laugh", 80}}, {{"mouth_smile", 80}, {"mouth_wave", 30}},
             happy),  // smiling through tears
        face({{"brow_sad", 90}, {"eye_half", 25}, {"eye_squint", 30}}, {{"mouth_i", 50}, {"mouth_laugh", 55}}, {{"mouth_smile", 60}, {"mouth_wave", 20}},
             happy),                                                                                                                         // troubled smile
        face({{"brow_angry", 60}, {"eye_narrow", 45}}, {{"mouth_a", 75}, {"mouth_down", 25}}, {{"mouth_n", 80}, {"mouth_down", 20}}, shut),  // serious
        face({{"brow_angry", 70}, {"eye_narrow", 55}}, {{"mouth_laugh", 45}}, {{"mouth_smirk", 100}}, shut),                                 // bold grin
        face({{"brow_angry", 45}, {"eye_half", 45}, {"eye_squint", 50}}, {{"mouth_laugh", 55}}, {{"mouth_cat", 90}}, happy),                 // scheming
        face({{"brow_up_r", 60}, {"brow_down", 20}, {"eye_half", 15}}, {{"mouth_o", 75}}, {{"mouth_pout", 70}}, shut),                       // thinking
        face({{"brow_up", 55}, {"eye_wide", 40}}, {{"mouth_o", 80}}, {{"mouth_pout", 30}}, shut, 94),                                        // puzzled
        face({{"brow_up", 90}, {"eye_wide", 90}}, {{"mouth_o", 80}}, {{"mouth_o", 30}}, shut, 90),                                           // surprised
        face({{"brow_up", 100}, {"eye_wide", 120}}, {{"mouth_a", 120}}, {{"mouth_o", 60}}, shut, 78),                                        // great surprise
        face({{"brow_down", 40}, {"eye_half", 70}}, {{"mouth_a", 75}, {"mouth_down", 40}}, {{"mouth_down", 40}}, shut),                      // exasperated
        face({{"brow_angry", 70}, {"eye_half", 50}}, {{"mouth_a", 70}, {"mouth_down", 60}}, {{"mouth_down", 80}}, shut),                     // sullen
        face({{"brow_angry", 100}, {"eye_angry", 70}}, {{"mouth_teeth", 60}, {"mouth_a", 40}}, {{"mouth_down", 100}}, shut),                 // angry
        face({{"brow_sad", 80}, {"eye_sad", 40}}, {{"mouth_o", 80}, {"mouth_down", 35}}, {{"mouth_wave", 60}, {"mouth_down", 30}}, shut),    // uneasy
        face({{"brow_sad", 100}, {"eye_sad", 80}, {"eye_half", 25}}, {{"mouth_o", 80}, {"mouth_down", 50}}, {{"mouth_down", 85}}, shut),     // sad
        face({{"brow_sad", 110}, {"eye_sad", 90}, {"eye_half", 45}}, {{"mouth_e", 70}, {"mouth_down", 60}}, {{"mouth_wave", 100}, {"mouth_down", 60}},
             shut),                                                                                                                            // crying
        face({{"brow_sad", 80}, {"eye_narrow", 70}}, {{"mouth_teeth", 90}}, {{"mouth_wave", 100}}, {{"eye_pain", 100}}),                       // in pain
        face({{"brow_angry", 40}, {"eye_half", 30}}, {{"mouth_o", 85}}, {{"mouth_pout", 100}}, shut),                                          // sulking
        face({{"brow_sad", 40}, {"brow_down", 40}, {"eye_half", 45}}, {{"mouth_teeth", 60}}, {{"mouth_wave", 80}, {"mouth_down", 40}}, shut),  // reluctant
        face({{"eye_half", 60}}, {{"mouth_o", 85}}, {{"mouth_down", 30}}, shut),                                                               // bored
        face({{"brow_sad", 90}, {"eye_half", 50}, {"eye_sad", 40}}, {{"mouth_o", 75}, {"mouth_down", 50}}, {{"mouth_down", 70}}, shut),        // disappointed
        face({{"brow_arch", 40}, {"eye_happy_r", 100}}, {{"mouth_laugh", 70}}, {{"mouth_smile", 90}}, {{"eye_happy_l", 100}}),                 // right wink
        face({{"brow_arch", 40}, {"eye_happy_l", 100}}, {{"mouth_laugh", 70}}, {{"mouth_smile", 90}}, {{"eye_happy_r", 100}}),                 // left wink
    };
    return expressions;
}

std::vector<int> Weights33(size_t number, bool isOpen, const Temper& temper) {
    float values[33] = {};
    const auto add = [&](std::string_view name, float weight) {
        size_t i = 0;
        while (i < FaceMoves().size() && FaceMoves()[i].name != name) ++i;
        if (i == FaceMoves().size()) throw std::runtime_error("there is no face movement " + std::string(name));
        values[i] += weight;
    };
    for (const auto& [name, weight] : Shown(number, isOpen)) {
        const Felt felt = FeltWith(temper, name, weight);
        add(name, felt.weight);
        if (felt.smirk > 0) add("mouth_smirk", felt.smirk);
    }
    values[32] = ShownFaces()[number].eyes;
    return {std::begin(values), std::end(values)};
}

}  // namespace

size_t CountFaces() { return ShownFaces().size(); }

std::map<std::string, float> Shown(size_t number, bool isOpen) {
    const ShownFace& shown = ShownFaces()[number];
    std::map<std::string, float> weights;
    for (const auto* list : {&shown.both, isOpen ? &shown.open : &shown.closed})
        for (const auto& [name, weight] : *list)
            if (isOpen || !std::string_view(name).starts_with("eye_") || ClosesLids(name)) weights[name] += weight;  // closed lids would be pulled too far down
    return weights;
}

Felt FeltWith(const Temper& temper, std::string_view move, float weight) {
    const bool isSpoken = move.starts_with("mouth_") && move.size() == 7;  // her temper changes the shapes of vowels only half as much
    const float share = ClosesLids(move)           ? 1
                        : move.starts_with("brow") ? temper.brows
                        : move.starts_with("eye")  ? temper.lids
                        : isSpoken                 ? (1 + temper.mouth) / 2
                                                   : temper.mouth;
    const float felt = std::min(weight * share, std::max(weight, 125.0f)), aside = move == "mouth_smile" ? temper.lopsided : 0;
    return {felt * (1 - aside), felt * aside};
}

JsonPart FaceTable(const std::vector<Idol>& idols) {
    JsonList table;
    for (const Idol& idol : idols) {
        JsonList faces;
        for (size_t i = 0; i < CountFaces(); ++i)
            faces.Add({{"index", int(i) + 1}, {"open", Weights33(i, true, idol.temper)}, {"close", Weights33(i, false, idol.temper)}});
        table.Add({{"id", idol.id}, {"face", faces}});
    }
    return table;
}

}  // namespace tools::figures
