#include "tools/figures/idols/IdolModels.h"

#include <stdexcept>

namespace tools::figures {

namespace {

// One expression: weights of FaceMoves. `open` is for an open mouth, `closed` for a closed mouth and for closed eyes; `both` always counts.
struct ShownFace {
    std::vector<std::pair<const char*, float>> both, open, closed;
    float eyes = 100;  // the size of the irises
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

// As the program reads them: the weights of all FaceMoves, then the size of the irises.
std::vector<int> StoredWeights(size_t number, bool isOpen, const Temper& temper) {
    std::vector<float> values(FaceMoves().size() + 1);
    for (const auto& [name, weight] : Felt(temper, NumberedFace(number, isOpen))) {
        const auto move = std::ranges::find(FaceMoves(), name, &FaceMove::name);
        if (move == FaceMoves().end()) throw std::runtime_error("there is no face movement " + name);
        values[size_t(move - FaceMoves().begin())] = weight;
    }
    values.back() = ShownFaces()[number].eyes;
    return {values.begin(), values.end()};
}

}  // namespace

size_t CountFaces() { return ShownFaces().size(); }

FaceWeights NumberedFace(size_t number, bool isOpen) {
    const ShownFace& shown = ShownFaces()[number];
    FaceWeights weights;
    for (const auto* list : {&shown.both, isOpen ? &shown.open : &shown.closed})
        for (const auto& [name, weight] : *list)
            if (isOpen || !std::string_view(name).starts_with("eye_") || ClosesLids(name)) weights[name] += weight;  // closed lids would be pulled too far down
    return weights;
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
    return felt;
}

void WriteFaceTable(const std::vector<Idol>& idols, const std::string& folder) {
    JsonList table;
    for (const Idol& idol : idols) {
        JsonList faces;
        for (size_t i = 0; i < CountFaces(); ++i)
            faces.Add({{"index", int(i) + 1}, {"open", StoredWeights(i, true, idol.temper)}, {"close", StoredWeights(i, false, idol.temper)}});
        table.Add({{"id", idol.id}, {"face", faces}});
    }
    WriteFile(folder + "/facial_chara.engine3d/facial_chara_sobj.json", JsonPart(table));
}

}  // namespace tools::figures
