// How far other producers have come. Only their level is written down. All else follows from it, by the rules that hold for the player.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

Player CareerOf(const World& world, const UserSummary& user);  // with fans, rank, live points, and songs with their records
void FillByLevel(const World& world, UserSummary& user);       // rank, live points, and cards, of which only mst_card_id is given

}  // namespace StandIn
