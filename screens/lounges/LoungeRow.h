// Shows a lounge in a row of a list. All these rows have children of the same names.
#pragma once
#include "wire/Social.h"

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra::Lumeth::LoungeRow {

void Show(const Vyxo::VyxoGUI& row, const Connection::LoungeStatus& lounge, const std::string& lastLogin);

}  // namespace Ovra::Lumeth::LoungeRow
