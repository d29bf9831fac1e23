// Gives the player stamina back, for jewels or by an item.
#pragma once
#include "engine/core/Routine.h"
#include "net/wire/Common.h"

namespace Ovra::RecoverStamina {

Routine Run();                                                       // until the player has closed all of it
Routine _UseStaminaItem(Connection::ItemStatus iRecoverItemStatus);  // this one, and again while the player likes

}  // namespace Ovra::RecoverStamina
