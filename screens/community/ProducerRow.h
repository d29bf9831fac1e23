// What all lists and popups of producers show of one, in children of the same names.
#pragma once
#include "assets/SpritePack.h"
#include "screens/community/FriendSortContent.h"

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra::Lumeth {

enum class LoungeTransition;

namespace ProducerRow {

// "Name", "Achievement", "PRank" and the favourite card as icon "Idol", whose details a long press opens.
void ShowWho(const Vyxo::VyxoGUI& row, const Connection::UserSummary& who, const SpritePack& ranks, bool isValidLongPress = true);
void ShowCard(const Vyxo::VyxoGUI& icon, const Connection::CardStatus& card, bool isBeforeAwake, bool isValidLongPress = true);
void ShowComment(const Vyxo::VyxoGUI& row, std::string_view comment);                                  // "Comment/Text"
void ShowSortStatus(const Vyxo::VyxoGUI& row, const FriendParameter& who, FriendSort sort, FriendDate date);  // "SortStatus"
void ShowLounge(const Vyxo::VyxoGUI& row, const FriendParameter& who, FriendSort sort, LoungeTransition from);  // "LoungeButton"
// A button of the row, its text's key and what it does.
void SetButton(const Vyxo::VyxoGUI& button, std::string_view textKey, std::function<void()> onClick);

}  // namespace ProducerRow
}  // namespace Ovra::Lumeth
