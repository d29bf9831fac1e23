// Shows a producer in a row of a list or popup. The row's children have the same names everywhere.
#pragma once
#include "assets/SpritePack.h"
#include "screens/community/FriendSortContent.h"

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra::Lumeth {

enum class LoungeTransition;

namespace ProducerRow {

// Fills the children "Name", "Achievement", "PRank" and, with the favourite card, "Idol". A long press on the card opens its details.
void ShowWho(const Vyxo::VyxoGUI& row, const Connection::UserSummary& who, const SpritePack& ranks, bool isValidLongPress = true);
void ShowCard(const Vyxo::VyxoGUI& icon, const Connection::CardStatus& card, bool isBeforeAwake, bool isValidLongPress = true);
void ShowComment(const Vyxo::VyxoGUI& row, std::string_view comment);                                         // fills "Comment/Text"
void ShowSortStatus(const Vyxo::VyxoGUI& row, const FriendParameter& who, FriendSort sort, FriendDate date);  // fills "SortStatus"
// Fills "LoungeButton". onInvited is called after the producer was invited to the player's lounge, which she may have joined at once.
void ShowLounge(const Vyxo::VyxoGUI& row, const FriendParameter& who, FriendSort sort, LoungeTransition from, std::function<void()> onInvited);
void SetButton(const Vyxo::VyxoGUI& button, std::string_view textKey, std::function<void()> onClick);

}  // namespace ProducerRow
}  // namespace Ovra::Lumeth
