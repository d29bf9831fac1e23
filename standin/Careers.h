// How far other producers have come. Only their level is written down; all else follows from it, by the rules that hold for the player, too.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

Player CareerOf(const World& world, const UserSummary& user);   // with her fans, her rank, and her songs and their records
void FillByLevel(const World& world, UserSummary& user);  // her rank, live points, and cards, of which only mst_card_id is given

}  // namespace StandIn
