// The lounges that a player can meet. Each player has them in her own state.
#pragma once
#include "net/Records.h"

namespace StandIn {

using namespace Ovra::Connection;

struct LoungeMember {
    RECORD(LoungeMember)
    std::string user_id;
    LoungeUserState state = LoungeUserState::Accepted;
    std::string date;  // since when
};

struct LoungeLine {
    RECORD(LoungeLine)
    int number = 0;  // grows with each line
    std::string user_id, message, date;
    bool is_history = false;
    int mst_stamp_id = 0;
};

// Members of the status that can be computed are filled in when it is sent.
struct Lounge : LoungeStatus {
    RECORD_OF(Lounge, LoungeStatus)
    std::string master_id;
    int lasting_days = 0;  // days from the player's joining until the lounge closes; 0: it never does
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
    std::string lived_until;  // the actions of other members are simulated up to this time
    std::string answer_date;  // when a member answers the player; empty: nobody will
    std::string answer;       // and what
    int steps = 0;            // how many actions have been simulated so far
    int talk = 0, talk_line = 0;  // the next line of their conversation in the player's lounge
};

// How others answer the player. "/" separates lines; "#7" is the stamp of that number.
struct LoungeAnswer {
    RECORD(LoungeAnswer)
    std::string about;  // words separated by "/", one of which the player must say; "*": any
    std::string answers;
};

}  // namespace StandIn
