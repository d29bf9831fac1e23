// To add a piece, write a function for it, in one of the files named here or in a new one, and add its name to both lists.
// A piece that lies close to the body is a call of Outfit::Cover, such as AddSocks. Others are modelled at points that the outfit finds, such as
// AddBelt.
//
// Cloth moves with the bones in its weights. What Outfit::Cover cuts from the body has the body's weights: on a raised arm, it goes up, too. Cloth
// that hangs free of the arms gets weights of the trunk and the skirts, as in AddCape. Cloth that hangs from an arm gets chains of bones, as in
// AddDrop.
//
// The options of a piece are listed above its function: name, unit, usual value, meaning. Shares go from 0 to 1, heights are measured from the floor.
// All pieces have a "color"; if it isn't listed, it is usually "main". Those with a "trimWidth" can have a "trim": the colour of a band along the
// edge.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

namespace tools::figures {

using PieceMaker = void(Outfit& outfit, const Details& piece);
PieceMaker AddTop, AddSleeves, AddGloves, AddDrop, AddLegs, AddSocks, AddShoes, AddSkirt, AddCape, AddCollar, AddLine, AddPatch, AddFrill, AddBelt,
    AddBow, AddKnot, AddButtons, AddStar, AddFlower;

// clang-format off
static constexpr std::pair<std::string_view, PieceMaker*> PieceMakers[] = {
    {"top", AddTop},                                                    // Tops.cpp
    {"sleeves", AddSleeves}, {"gloves", AddGloves}, {"drop", AddDrop},  // Sleeves.cpp
    {"legs", AddLegs}, {"socks", AddSocks}, {"shoes", AddShoes},        // Legwear.cpp
    {"skirt", AddSkirt},                                                // Skirts.cpp
    {"cape", AddCape},                                                  // Capes.cpp
    {"collar", AddCollar},                                              // Collars.cpp
    {"line", AddLine}, {"patch", AddPatch}, {"frill", AddFrill},        // Trimmings.cpp
    {"belt", AddBelt}, {"bow", AddBow}, {"knot", AddKnot},              // Fastenings.cpp
    {"buttons", AddButtons}, {"star", AddStar}, {"flower", AddFlower},  // Fastenings.cpp
};
// clang-format on

void AddPiece(Outfit& outfit, const JsonValue& text) {
    const Details piece(text);
    const std::string_view name = piece["piece"].Text();
    const auto* const known = std::ranges::find(PieceMakers, name, [](const auto& each) { return each.first; });
    if (known == std::end(PieceMakers)) throw std::runtime_error(NoSuch("piece", name, PieceMakers));
    ++outfit.pieces;
    known->second(outfit, piece);
    piece.CheckAsked();
}

}  // namespace tools::figures
