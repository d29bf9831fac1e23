// What lists of lounges show of one, in children of the same names.
#pragma once
#include "wire/Social.h"

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra::Lumeth::LoungeRow {

void Show(const Vyxo::VyxoGUI& row, const Connection::LoungeStatus& lounge, const std::string& lastLogin);

}  // namespace Ovra::Lumeth::LoungeRow
