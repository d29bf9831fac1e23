// How the faces of stories, lives and the home look. IdolModels.h declares the functions.
#include "tools/figures/idols/IdolModels.h"

#include <optional>
#include <stdexcept>

#include "tools/shared/FaceNames.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

namespace {

using Moves = std::vector<std::pair<const char*, float>>;  // names of FaceMoves, and their weights in percent

// One face. `open` is for an open mouth, `closed` and `lids` for a closed mouth and closed eyes; `both` always counts.
struct ShownFace {
    Moves both, open, closed, lids;
    float eyes = 100;              // the size of the irises in percent
    std::optional<float> corners;  // if she isn't glad: how high the corners of her mouth may be, from 0 (the lower lip) to 100 (the upper one)
};

bool ClosesLids(std::string_view move) { return move.starts_with("eye_shut") || move.starts_with("eye_happy") || move == "eye_pain"; }

const ShownFace& FaceNamed(std::string_view name) {
    static const Moves shut{{"eye_shut_r", 100}, {"eye_shut_l", 100}}, happy{{"eye_happy_r", 100}, {"eye_happy_l", 100}};
    static const std::map<std::string_view, ShownFace> faces{
        {"normal", {{}, {{"mouth_a", 70}}, {}, shut}},
        {"bright", {{{"brow_up", 45}}, {{"mouth_laugh", 95}, {"eye_squint", 25}}, {{"mouth_laugh", 58}, {"mouth_smile", 30}}, happy}},
        {"curious", {{{"brow_up", 60}, {"eye_wide", 60}}, {{"mouth_o", 75}}, {{"mouth_smile", 30}}, shut, 104}},
        {"relieved",
         {{{"brow_arch", 70}, {"eye_half", 14}, {"eye_squint", 60}}, {{"mouth_laugh", 40}, {"mouth_i", 55}}, {{"mouth_smile", 65}}, happy}},
        {"shy", {{{"brow_sad", 70}, {"eye_half", 35}}, {{"mouth_o", 75}}, {{"mouth_wave", 60}, {"mouth_smile", 20}}, shut}},
        {"smile", {{{"brow_arch", 50}, {"eye_squint", 40}}, {{"mouth_laugh", 34}, {"mouth_smile", 40}}, {{"mouth_smile", 100}}, happy}},
        {"moved",
         {{{"brow_sad", 100}, {"eye_squint", 75}, {"eye_half", 25}}, {{"mouth_laugh", 80}}, {{"mouth_smile", 80}, {"mouth_wave", 30}}, happy}},
        {"troubled_smile",
         {{{"brow_sad", 90}, {"eye_half", 25}, {"eye_squint", 30}},
          {{"mouth_i", 50}, {"mouth_laugh", 55}},
          {{"mouth_smile", 60}, {"mouth_wave", 20}},
          happy}},
        {"serious", {{{"brow_angry", 60}, {"eye_narrow", 45}}, {{"mouth_a", 75}}, {{"mouth_n", 80}, {"mouth_down", 20}}, shut, 100, 60}},
        {"bold", {{{"brow_angry", 70}, {"eye_narrow", 55}}, {{"mouth_laugh", 45}}, {{"mouth_smirk", 100}}, shut}},
        {"scheming", {{{"brow_angry", 45}, {"eye_half", 45}, {"eye_squint", 50}}, {{"mouth_laugh", 55}}, {{"mouth_cat", 90}}, happy}},
        {"thinking", {{{"brow_up_r", 60}, {"brow_down", 20}, {"eye_half", 15}}, {{"mouth_o", 75}}, {{"mouth_pout", 70}}, shut, 100, 65}},
        {"puzzled", {{{"brow_up", 55}, {"eye_wide", 40}}, {{"mouth_o", 80}}, {{"mouth_pout", 30}}, shut, 94, 60}},
        {"surprised", {{{"brow_up", 90}, {"eye_wide", 90}}, {{"mouth_o", 90}}, {{"mouth_o", 30}}, shut, 90, 60}},
        {"shocked", {{{"brow_up", 100}, {"eye_wide", 120}}, {{"mouth_o", 105}}, {{"mouth_o", 60}}, shut, 78, 55}},
        {"exasperated", {{{"brow_down", 40}, {"eye_half", 70}}, {{"mouth_a", 75}}, {{"mouth_down", 40}}, shut, 100, 50}},
        {"displeased", {{{"brow_angry", 70}, {"eye_half", 50}}, {{"mouth_a", 70}}, {{"mouth_down", 80}}, shut, 100, 40}},
        {"angry", {{{"brow_angry", 100}, {"eye_angry", 70}}, {{"mouth_teeth", 60}, {"mouth_a", 40}}, {{"mouth_down", 100}}, shut, 100, 45}},
        {"anxious", {{{"brow_sad", 80}, {"eye_sad", 40}}, {{"mouth_o", 80}}, {{"mouth_wave", 60}, {"mouth_down", 30}}, shut, 100, 50}},
        {"sad", {{{"brow_sad", 100}, {"eye_sad", 80}, {"eye_half", 25}}, {{"mouth_o", 80}}, {{"mouth_down", 85}}, shut, 100, 40}},
        {"crying",
         {{{"brow_sad", 110}, {"eye_sad", 90}, {"eye_half", 45}}, {{"mouth_e", 70}}, {{"mouth_wave", 100}, {"mouth_down", 60}}, shut, 100, 40}},
        {"in_pain", {{{"brow_sad", 80}, {"eye_narrow", 70}}, {{"mouth_teeth", 90}}, {{"mouth_wave", 100}}, {{"eye_pain", 100}}, 100, 50}},
        {"sulking", {{{"brow_angry", 40}, {"eye_half", 30}}, {{"mouth_o", 85}}, {{"mouth_pout", 100}}, shut, 100, 50}},
        {"reluctant",
         {{{"brow_sad", 40}, {"brow_down", 40}, {"eye_half", 45}}, {{"mouth_teeth", 60}}, {{"mouth_wave", 80}, {"mouth_down", 40}}, shut, 100, 50}},
        {"bored", {{{"eye_half", 60}}, {{"mouth_o", 85}}, {{"mouth_down", 30}}, shut, 100, 55}},
        {"disappointed", {{{"brow_sad", 90}, {"eye_half", 50}, {"eye_sad", 40}}, {{"mouth_o", 75}}, {{"mouth_down", 70}}, shut, 100, 40}},
        {"wink_right", {{{"brow_arch", 40}, {"eye_happy_r", 100}}, {{"mouth_laugh", 70}}, {{"mouth_smile", 90}}, {{"eye_happy_l", 100}}}},
        {"wink_left", {{{"brow_arch", 40}, {"eye_happy_l", 100}}, {{"mouth_laugh", 70}}, {{"mouth_smile", 90}}, {{"eye_happy_r", 100}}}},
    };
    return FindNamed(faces, "face", name);
}

const FaceMove& MoveNamed(const std::string& name) {
    const auto move = std::ranges::find(FaceMoves(), name, &FaceMove::name);
    if (move == FaceMoves().end()) throw std::runtime_error("there is no face movement " + name);
    return *move;
}

// As the program reads them: the weights of all FaceMoves, then the size of the irises.
std::vector<int> StoredWeights(const Idol& idol, std::string_view face, bool isOpen) {
    std::vector<float> values(FaceMoves().size() + 1);
    for (const auto& [name, weight] : ShownBy(idol, face, isOpen)) values[size_t(&MoveNamed(name) - FaceMoves().data())] = weight;
    values.back() = FaceNamed(face).eyes;
    return {values.begin(), values.end()};
}

FaceWeights WeightsOf(const ShownFace& shown, bool isOpen) {
    FaceWeights weights;
    // Closed lids would be pulled too far down.
    for (const Moves& moves : isOpen ? std::vector{shown.both, shown.open} : std::vector{shown.both, shown.closed, shown.lids})
        for (const auto& [name, weight] : moves)
            if (isOpen || !std::string_view(name).starts_with("eye_") || ClosesLids(name)) weights[name] += weight;
    return weights;
}

// Vowels raise the corners of the mouth, and many idols smile a little whenever they rest. This pulls the corners down to `most`, which is 0 at
// the lower lip and 1 at the upper one. rest: her mouth without any movement
void LowerCorners(FaceWeights& face, const MouthMove& rest, float most) {
    // excess: how far the corners are above `most`
    const auto excess = [&](const MouthMove& mouth) { return mouth.corners + mouth.open - most * (mouth.top + mouth.open); };
    float above = excess(rest);
    for (const auto& [name, weight] : face)
        if (const auto& mouth = MoveNamed(name).expression.mouth) above += weight / 100 * (excess(*mouth) - excess(rest));
    const float lowered = excess(rest) - excess(*MoveNamed("mouth_down").expression.mouth);  // by the whole of this movement
    face["mouth_down"] += std::clamp(100 * above / lowered, 0.0f, 90.0f);
}

}  // namespace

// Shapes that shut an open mouth count 100 percent together at most: more would turn its lips inside out.
static void KeepLipsApart(FaceWeights& face) {
    std::vector<float*> weights;
    float sum = 0;
    for (const FaceMove& move : FaceMoves())
        if (const auto shape = face.find(move.name); shape != face.end() && move.expression.mouth && move.expression.mouth->open == 0) {
            weights.push_back(&shape->second);
            sum += shape->second;
        }
    if (sum > 100)
        for (float* weight : weights) *weight *= 100 / sum;
}

FaceWeights Felt(const Temper& temper, const FaceWeights& face) {
    FaceWeights felt;
    for (const auto& [move, weight] : face) {
        const bool isSpoken = move.starts_with("mouth_") && move.size() == 7;  // her temper changes the shapes of vowels only half as much
        const float share = ClosesLids(move)           ? 1
                            : move.starts_with("brow") ? temper.brows
                            : move.starts_with("eye")  ? temper.lids
                            : isSpoken                 ? (1 + temper.mouth) / 2
                                                       : temper.mouth;
        const float shown = std::min(weight * share, std::max(weight, 125.0f)), aside = move == "mouth_smile" ? temper.lopsided : 0;
        felt[move] += shown * (1 - aside);
        if (aside > 0) felt["mouth_smirk"] += shown * aside;  // this part of a smile is on one side only
    }
    if (temper.restsOpen) KeepLipsApart(felt);
    return felt;
}

FaceWeights ShownBy(const Idol& idol, std::string_view name, bool isOpen) {
    const ShownFace& shown = FaceNamed(name);
    FaceWeights face = Felt(idol.temper, WeightsOf(shown, isOpen));
    if (shown.corners) LowerCorners(face, idol.face.rest, *shown.corners / 100);
    if (idol.temper.restsOpen) KeepLipsApart(face);
    return face;
}

void WriteFaceTable(const std::vector<Idol>& idols, const std::string& folder) {
    JsonList table;
    for (const Idol& idol : idols) {
        JsonList faces;
        for (const std::string_view face : FaceNames)
            faces.Add({{"index", FaceNumber(face)}, {"open", StoredWeights(idol, face, true)}, {"close", StoredWeights(idol, face, false)}});
        table.Add({{"id", idol.id}, {"face", faces}});
    }
    WriteFile(folder + "/facial_chara.engine3d/facial_chara_sobj.json", JsonPart(table));
}

}  // namespace tools::figures
