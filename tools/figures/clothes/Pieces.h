// The pieces of clothes that content/figures/costumes.json lists. Pieces.cpp tells where each is made, and how to add one.
#pragma once
#include "tools/figures/clothes/Outfit.h"

namespace tools::figures {

void AddPiece(Outfit& outfit, const JsonValue& piece);  // raises an error for an unknown piece or setting

}  // namespace tools::figures
