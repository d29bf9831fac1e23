// Gives the player stamina back, for jewels or by an item.
#pragma once
#include "engine/core/Routine.h"
#include "wire/Common.h"

namespace Ovra::RecoverStamina {

Routine Run();                                                       // until the player has closed all of it
Routine _UseStaminaItem(Connection::ItemStatus iRecoverItemStatus);  // this one, and again while the player likes

// What is gained goes into the stamina first; what finds no room there becomes live tickets, and is lost once these are full.
struct Preview {
    int vitality, vitalityGain, tickets, ticketGain, lost;
    static Preview Of(int gain, int vitality, int maxVitality, int tickets, int maxTickets);
    static Preview Of(int gain);  // for the player as she is
};
int StaminaOf(const Connection::ItemStatus& item, int maxVitality);

}  // namespace Ovra::RecoverStamina
