// Other players ("producers") as replies describe them, and their lounges.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

UserSummary OtherProducer(Session& session, const std::string& user_id);  // raises an error for an unknown id
UserSummary OwnSummary(Session& session);                                 // the player herself, as others see her
int FriendCount(const Player& player);
bool IsAway(const Session& session, const std::string& user_id);  // hasn't logged in for a week or more
bool HasBadWord(const World& world, std::string text);

void TellLounge(const Session& session, UserSummary& user);  // adds the lounge that she is in, if any
void AddLoungeNews(Session& session, std::vector<LastUpdateDateStatus>& news);

}  // namespace StandIn
