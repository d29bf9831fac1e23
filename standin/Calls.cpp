/*
 * Collects the answer functions of the families of calls in one table, and runs the one that a
 * call names.
 */
#include "standin/EventRules.h"
#include "standin/Missions.h"

namespace StandIn {

Player& Session::You() const {
    if (!player) throw CallError{Error::AuthInvalidSecret};
    return *player;
}

Calls::Calls() {
    for (const auto add : {AddAccountCalls, AddCardCalls,  AddCoinGashaCalls, AddEventCalls,  AddGashaCalls,   AddGrowthCalls, AddHomeCalls,
                           AddItemCalls,    AddJobCalls,   AddLiveCalls,      AddLoungeCalls, AddMissionCalls, AddNoticeCalls, AddOfferCalls,
                           AddPaymentCalls, AddPhoneCalls, AddPresentCalls,   AddSocialCalls, AddSongCalls,    AddStoryCalls})
        add(*this);
}

std::string Calls::Answer(const std::string& method, Session& session, const JsonValue& arguments) const {
    // Events come first, so that the function finds the player's event record, stories and songs
    // up to date. Missions count last, with the finished reply; a CallError from the function
    // skips them.
    if (session.player) FollowEvents(session);
    const auto found = answers_.find(method);
    return CountForMissions(session, method, found == answers_.end() ? "{}" : found->second.run(found->second.call, session, arguments));
}

}  // namespace StandIn
