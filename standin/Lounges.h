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

// Of the status, what follows from the members is filled in when it is told.
struct Lounge : LoungeStatus {
    RECORD_OF(Lounge, LoungeStatus)
    std::string master_id;
    int lasting_days = 0;  // after which it is given up, counted from the player's joining; 0: it stays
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
    std::string lived_until;  // what others have done since is still to happen
    std::string answer_date;  // when somebody answers the player; empty: nobody will
    std::string answer;       // and what
    int steps = 0;            // that others have taken so far
    int talk = 0, talk_line = 0;  // what they say next in the player's lounge
};

// What is said there is a line, or the number of a stamp, "#7"; lines of one talk stand between slashes.
struct LoungeAnswer {
    RECORD(LoungeAnswer)
    std::string about;  // one of these words; "*": anything
    std::string answers;
};

}  // namespace StandIn
