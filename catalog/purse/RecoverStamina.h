// Gives the player stamina back, for jewels or by an item.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Common.h"

namespace Ovra::RecoverStamina {

Routine Run();  // ends when the player has closed all its popups
// Uses this item, as often as the player wants.
Routine _UseStaminaItem(Connection::ItemStatus iRecoverItemStatus);

// A gain fills up the stamina first. The rest becomes live tickets, and is lost when these are full.
struct Preview {
    int vitality, vitalityGain, tickets, ticketGain, lost;
    static Preview Of(int gain, int vitality, int maxVitality, int tickets, int maxTickets);
    static Preview Of(int gain);  // uses the player's present stamina and tickets
};
int StaminaOf(const Connection::ItemStatus& item, int maxVitality);

}  // namespace Ovra::RecoverStamina
