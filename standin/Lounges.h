// The lounges that a player can find. Each player's state has its own copy of them.
#pragma once
#include "net/Records.h"

namespace StandIn {

using namespace Ovra::Connection;

struct LoungeMember {
    RECORD(LoungeMember)
    std::string user_id;
    LoungeUserState state = LoungeUserState::Accepted;
    std::string date;  // when the user joined or applied
};

struct LoungeLine {
    RECORD(LoungeLine)
    int number = 0;  // grows with each line
    std::string user_id, message, date;
    bool is_history = false;
    int mst_stamp_id = 0;
};

// Fields of LoungeStatus that can be computed are only filled in when it is sent.
struct Lounge : LoungeStatus {
    RECORD_OF(Lounge, LoungeStatus)
    std::string master_id;
    int lasting_days = 0;  // days from the player's joining until the lounge closes, unless she leads it; 0: it never does
    std::vector<LoungeMember> member_list;
    std::vector<LoungeLine> line_list;  // the newest first
};

struct LoungeInvitation {
    RECORD(LoungeInvitation)
    std::string lounge_id, date;
};

struct LoungeLife {
    RECORD(LoungeLife)
    std::vector<Lounge> lounge_list;
    std::vector<LoungeInvitation> invitation_list;
    std::string lived_until;      // the actions of other players are simulated up to this time
    std::string answer_date;      // when a member answers the player; empty: nobody will
    std::string answer;           // what the member will say
    int steps = 0;                // number of the next simulated step; what happens in the step depends on it
    int talk = 0, talk_line = 0;  // numbers of the conversation that runs in the player's lounge, and of its next line
    int greetings = 0;            // how many newcomers have greeted the player's lounge
};

// How others answer the player. " / " separates the possible answers, of which one is given; "#7" is the stamp with that number.
struct LoungeAnswer {
    RECORD(LoungeAnswer)
    std::string about;  // words separated by " / ", one of which the player must say; "*": any message
    std::string answers;
};

}  // namespace StandIn
