// The 28 expressions that the game knows by numbers, and how each idol shows them.
#pragma once
#include "tools/figures/idols/Idol.h"

namespace tools::figures {

// What an idol of this temper makes of a movement of the face. Weights are in percent.
struct Felt {
    float weight = 0;
    float smirk = 0;         // this part of a smile is shown on one side only
};
Felt FeltWith(const Temper& temper, std::string_view move, float weight);

// One of the 28 expressions, numbered from 0: the weights of FaceMoves in percent. isOpen: with open eyes and mouth
std::map<std::string, float> Shown(size_t number, bool isOpen);
size_t CountFaces();
// Writes the table from which the program reads how each idol shows the expressions.
void WriteFaces(const std::vector<Idol>& idols, const std::string& folder);

}  // namespace tools::figures
