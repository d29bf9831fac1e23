// Other producers, as all calls tell of them, and the lounges they are in.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

UserSummary OtherProducer(Session& session, const std::string& user_id);  // raises an error for nobody
UserSummary OwnSummary(Session& session);  // the player, as the others see her
bool IsAway(const Session& session, const std::string& user_id);  // for a week or more
bool HasBadWord(const World& world, std::string text);

void TellLounge(const Session& session, UserSummary& user);  // where she is, if anywhere
void AddLoungeNews(Session& session, std::vector<LastUpdateDateStatus>& news);

}  // namespace StandIn
