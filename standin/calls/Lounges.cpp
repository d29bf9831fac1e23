// Lounges. The other producers are simulated: they chat, apply and invite.
#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "standin/Pages.h"
#include "standin/Producers.h"

namespace StandIn {
namespace {

using namespace Method;

// Stamps are numbered from 1 to MostStamps. Applicants don't count towards MostMembers.
constexpr int MostMembers = 20, MostStamps = 12;
constexpr size_t PageSize = 20;
constexpr size_t MostLines = 500;  // older lines of a chat are dropped

// ---- finding ----

LoungeMember* FindMember(Lounge& lounge, const std::string& user_id) {
    const auto found = std::ranges::find(lounge.member_list, user_id, &LoungeMember::user_id);
    return found == lounge.member_list.end() ? nullptr : &*found;
}

// Finds the lounge by its member list, whatever the state: an application or a closed lounge
// counts, too. This relies on a user being in one lounge at a time, which Enter and Arrive ensure
// by removing her from the others. The pointer leads into lounge_list and is void once lounges are
// added, erased or shuffled.
Lounge* LoungeOf(Player& player, const std::string& user_id) {
    for (Lounge& lounge : player.lounges.lounge_list)
        if (FindMember(lounge, user_id)) return &lounge;
    return nullptr;
}

Lounge& FindLounge(Player& player, const std::string& lounge_id) {
    const auto found = std::ranges::find(player.lounges.lounge_list, lounge_id, &Lounge::lounge_id);
    // A closed lounge is still in the list, but nobody can look it up or join it any more.
    if (found == player.lounges.lounge_list.end() || found->is_deleted) throw CallError{Error::LoungeNotFound};
    return *found;
}

// The player's lounge: she is a member, or has applied. A closed lounge stays hers until she leaves it.
Lounge& OwnLounge(Player& player) {
    Lounge* own = LoungeOf(player, player.self.user_id);
    if (!own) throw CallError{Error::LoungeUnattached};
    return *own;
}

// Stricter than OwnLounge: an applicant or a member of a closed lounge gets the same error as
// someone without a lounge. FindMember can't return null here, because OwnLounge found the lounge
// through this very entry.
Lounge& JoinedLounge(Player& player) {
    Lounge& own = OwnLounge(player);
    if (own.is_deleted || FindMember(own, player.self.user_id)->state != LoungeUserState::Accepted) throw CallError{Error::LoungeUnattached};
    return own;
}

// The strictest of the three: the player must be the master of an open lounge. Calls that change a
// lounge's settings or members by right of the master start with it.
Lounge& RuledLounge(Player& player) {
    Lounge& own = JoinedLounge(player);
    if (own.master_id != player.self.user_id) throw CallError{Error::LoungePermissionDenied};
    return own;
}

// Counts accepted members only, so that open applications don't fill up the lounge.
int MemberCount(const Lounge& lounge) { return int(std::ranges::count(lounge.member_list, LoungeUserState::Accepted, &LoungeMember::state)); }

// ---- data for the client ----

UserSummary Summary(Session& session, const std::string& user_id) {
    // The player isn't among the simulated producers, so her own summary comes from another
    // source.
    return user_id == session.You().self.user_id ? OwnSummary(session) : OtherProducer(session, user_id);
}

LoungeStatus StatusOf(Session& session, const Lounge& lounge) {
    // The stored fields are copied; those set below are worked out anew for each reply, since the
    // master and the members can change.
    LoungeStatus status = lounge;
    status.master_user_summary = Summary(session, lounge.master_id);
    status.last_login_date = status.master_user_summary.last_login_date;
    status.lounge_user_count = MemberCount(lounge);
    status.lounge_user_limit_count = MostMembers;
    status.is_open = true;
    for (int stamp = 1; stamp <= MostStamps; ++stamp) status.mst_stamp_id_list.push_back(stamp);
    return status;
}

LoungeUserStatus StatusOf(Session& session, const Lounge& lounge, const LoungeMember& member) {
    // Lounge and user id together name the membership, as in "lounge-own-7/" followed by the
    // user's id. NamedMember takes this apart again, so both must use the same form.
    return {.lounge_user_id = lounge.lounge_id + "/" + member.user_id,
            .lounge_id = lounge.lounge_id,
            .user_id = member.user_id,
            .user_summary = Summary(session, member.user_id),
            .lounge_user_state = member.state,
            .is_master = member.user_id == lounge.master_id,
            .create_date = member.date};
}

LoungeChatStatus StatusOf(Session& session, const Lounge& lounge, const LoungeLine& line) {
    const UserSummary user = Summary(session, line.user_id);
    return {.lounge_chat_id = Format("{0:D8}", line.number),
            .lounge_id = lounge.lounge_id,
            .user_id = line.user_id,
            .user_name = user.name,
            .message = line.message,
            .is_history = line.is_history,
            .is_stamp = line.mst_stamp_id != 0,
            .mst_stamp_id = line.mst_stamp_id,
            .user_summary = user,
            .create_date = line.date};
}

// Copies the id, name and membership state of the player's lounge into player.self.
void UpdateSelf(Player& player) {
    // Has to be called after each change of the player's membership or of her lounge's name,
    // because player.self holds copies. Without a lounge, they are emptied.
    Lounge* own = LoungeOf(player, player.self.user_id);
    player.self.lounge_id = own ? own->lounge_id : "";
    player.self.lounge_name = own ? own->name : "";
    player.self.lounge_user_state = own ? FindMember(*own, player.self.user_id)->state : LoungeUserState::None;
}

// ---- what happens in a lounge ----

LoungeLine& WriteLine(Lounge& lounge, const std::string& user_id, const std::string& date, std::string message, int stamp = 0) {
    // The newest line is at the front, so the one dropped from the back is the oldest.
    if (lounge.line_list.size() >= MostLines) lounge.line_list.pop_back();
    // Numbers go on from the newest line, even when old ones have been dropped. Therefore they can
    // serve as ids and as places for paging.
    const int number = lounge.line_list.empty() ? 1 : lounge.line_list[0].number + 1;
    // The reference is valid until the next line is written, since the vector moves its elements.
    // Whoever needs the line for longer must copy it.
    return *lounge.line_list.insert(lounge.line_list.begin(), {number, user_id, std::move(message), date, false, stamp});
}

void Say(Lounge& lounge, const std::string& user_id, const std::string& date, const std::string& words) {
    // A text such as "#5" stands for stamp 5, and "#99" is cut to stamp 12. If no number follows
    // the "#", it is written as normal text.
    const auto stamp = words.starts_with('#') ? Numbers::ParseInt(std::string_view(words).substr(1)) : std::nullopt;
    if (stamp) WriteLine(lounge, user_id, date, "", std::clamp(*stamp, 1, MostStamps));
    else WriteLine(lounge, user_id, date, words);
}

// One entry of the world's texts can hold several lines: "Hi / Hello" gives two.
std::vector<std::string> LinesOf(const std::string& talk) { return Strings::Split(talk, " / "); }
// Goes round the list, so a turn may grow without limit: with 3 entries, turn 7 gives the second
// one. An empty list gives an empty text. The result refers into the list; if that is a temporary,
// the text must be copied in the same statement.
const std::string& OneOf(const std::vector<std::string>& list, int turn) {
    static const std::string nothing;
    return list.empty() ? nothing : list[size_t(turn) % list.size()];
}

void Note(Lounge& lounge, LoungeHistoryControlType kind, const std::string& user_id, const std::string& date, std::string message) {
    // A kind that isn't in the list counts as switched on; only an entry that is switched off
    // suppresses the note.
    const auto control = std::ranges::find(lounge.lounge_history_control_list, kind, &LoungeHistoryControlStatus::lounge_history_control_type);
    if (control != lounge.lounge_history_control_list.end() && !control->is_enable) return;
    // The mark makes the client show the line as history rather than as something the user said.
    WriteLine(lounge, user_id, date, std::move(message)).is_history = true;
}

void RemoveMember(Lounge& lounge, const std::string& user_id) {
    // Does nothing if the user isn't there, so it can be called for a lounge without a check.
    std::erase_if(lounge.member_list, [&](const LoungeMember& member) { return member.user_id == user_id; });
}

void AnswerSoon(LoungeLife& life, DateTime now, std::string words) {
    constexpr double AnswerSeconds = 6;
    // There is room for one answer. A new one replaces another that is still waiting and starts
    // the time again.
    life.answer_date = Time(now.AddSeconds(AnswerSeconds));
    life.answer = std::move(words);
    // Moving on to the next conversation keeps the members from starting the interrupted one again
    // from its first line.
    if (std::exchange(life.talk_line, 0) > 0) ++life.talk;  // drops the conversation that the members had begun
}

void Enter(Session& session, Lounge& lounge, const std::string& user_id, const std::string& date) {
    Player& player = session.You();
    // Also removes her from this lounge, where she may be listed as an applicant. So the entry
    // added next is her only one. Since entries are erased here, user_id must not refer to a text
    // inside a member list.
    for (Lounge& other : player.lounges.lounge_list) RemoveMember(other, user_id);
    lounge.member_list.push_back({user_id, LoungeUserState::Accepted, date});
    Note(lounge, LoungeHistoryControlType::User, user_id, date, Summary(session, user_id).name + " has joined the lounge.");
    LoungeLife& life = player.lounges;
    if (user_id == player.self.user_id) {
        // The invitation has been used. Those to other lounges stay.
        std::erase_if(life.invitation_list, [&](const LoungeInvitation& invitation) { return invitation.lounge_id == lounge.lounge_id; });
        // The members welcome the player a few seconds after she joined. The time counts from the
        // date of joining, which may lie before this call.
        AnswerSoon(life, DateTime::Parse(date).value_or(session.now), Format(OneOf(session.world.lounge_welcome_list, life.steps), player.self.name));
    } else if (&lounge == LoungeOf(player, player.self.user_id)) {
        // The newcomer greets only in the player's lounge; nobody would read it in the others. The
        // counter varies the words.
        Say(lounge, user_id, date, OneOf(session.world.lounge_newcomer_list, life.greetings++));
    }
    UpdateSelf(player);
}

// Gives those who can write in the chat: accepted members who are neither away nor the player
// herself, for whom nobody else may speak.
std::vector<std::string> Speakers(Session& session, const Lounge& lounge) {
    std::vector<std::string> speakers;
    for (const LoungeMember& member : lounge.member_list)
        if (member.state == LoungeUserState::Accepted && member.user_id != session.You().self.user_id && !IsAway(session, member.user_id))
            speakers.push_back(member.user_id);
    return speakers;
}

// Says the next line of a conversation. Two members speak in turn; if there is only one, she says just the first line. After the last line,
// nobody speaks for some steps. Returns false when this pause is over. Then another member begins the next conversation.
bool SayNext(Session& session, Lounge& lounge, const std::vector<std::string>& speakers, int talk, int line, const std::string& date) {
    // The pause is counted in steps. A conversation of 3 lines is spoken in steps 0 to 2, steps 3
    // to 6 are silent, and step 6 returns false.
    constexpr size_t Pause = 4;
    const auto lines = LinesOf(OneOf(session.world.lounge_talk_list, talk));
    const size_t step = size_t(line), count = speakers.size() > 1 ? lines.size() : 1;
    // The first speaker has the index talk + 1, the second has talk, both taken round the list.
    // With 3 speakers, talk 4 alternates between 2 and 1, and talk 5 begins with 0. The list must
    // not be empty; both callers see to that.
    if (step < count) Say(lounge, speakers[size_t(talk + 1 - line % 2) % speakers.size()], date, lines[step]);
    return step + 1 < count + Pause;
}

// Creates the conversations of the days before the player joined.
void TalkOfOldDays(Session& session, Lounge& lounge, DateTime until) {
    constexpr int Talks = 15;
    constexpr double SecondsBetweenTalks = 4.7 * 3600, SecondsBetweenLines = 80;
    const auto speakers = Speakers(session, lounge);
    // Fills only a chat that has no lines yet, so nothing is invented a second time when the
    // player comes back to a lounge.
    if (!lounge.line_list.empty() || speakers.empty()) return;
    // The same counter as for the current conversations, so those go on with the next one instead
    // of repeating an old one.
    int& talk = session.You().lounges.talk;
    // Runs from the oldest to the newest, because WriteLine puts each line on top. The first
    // conversation begins 15 * 4.7 = 70.5 hours before the given time, the last one 4.7 hours
    // before it.
    for (int left = Talks; left > 0; --left, ++talk) {
        DateTime date = until.AddSeconds(-SecondsBetweenTalks * left);
        // The loop also runs through the silent steps of the pause, which write nothing, and ends
        // when SayNext returns false.
        for (int line = 0; SayNext(session, lounge, speakers, talk, line, Time(date)); ++line) date = date.AddSeconds(SecondsBetweenLines);
    }
}

// A producer who leads no lounge applies or joins.
void Arrive(Session& session, Lounge& lounge, int turn, const std::string& date) {
    Player& player = session.You();
    const auto& users = session.world.user_list;
    // Begins at a place that depends on the turn and goes round once. With 10 users, turn 4 begins
    // at 12 % 10 = 2. If nobody is suitable, nothing happens.
    for (size_t i = 0; i < users.size(); ++i) {
        const std::string& who = users[(size_t(turn) * 3 + i) % users.size()].user_id;
        const Lounge* present = LoungeOf(player, who);
        // Passes over those who are away, who already belong to this lounge or have applied, and
        // who lead another one.
        if (IsAway(session, who) || (present && (present == &lounge || present->master_id == who))) continue;
        if (lounge.approval_type == LoungeApprovalType::Approval) {
            // An applicant leaves her old lounge at once, because LoungeOf expects a user in a
            // single lounge.
            for (Lounge& other : player.lounges.lounge_list) RemoveMember(other, who);
            lounge.member_list.push_back({who, LoungeUserState::Applying, date});
        } else {
            Enter(session, lounge, who, date);
        }
        // One producer per call is enough.
        return;
    }
}

void Invite(Session& session, int turn, const std::string& date) {
    Player& player = session.You();
    LoungeLife& life = player.lounges;
    // At most 5 invitations are open at a time.
    if (life.lounge_list.empty() || life.invitation_list.size() >= 5) return;
    // Takes one candidate by the turn: with 12 lounges, turn 10 gives 50 % 12 = 2. If that one
    // isn't suitable, this turn brings no invitation.
    const Lounge& lounge = life.lounge_list[size_t(turn) * 5 % life.lounge_list.size()];
    const bool isKnown = std::ranges::count(life.invitation_list, lounge.lounge_id, &LoungeInvitation::lounge_id) > 0;
    const bool isLed = !lounge.is_deleted && lounge.master_id != player.self.user_id && !IsAway(session, lounge.master_id);
    // New ones go to the front, where AddLoungeNews looks for the date to report.
    if (!isKnown && isLed) life.invitation_list.insert(life.invitation_list.begin(), {lounge.lounge_id, date});
}

// Simulates one step of time. Depending on the player's state, it brings an invitation, a
// newcomer, or a line of a conversation.
void Step(Session& session, const std::string& date) {
    Player& player = session.You();
    const int turn = player.lounges.steps++;
    const std::string& you = player.self.user_id;
    Lounge* own = LoungeOf(player, you);
    // In a closed lounge, nobody is left to talk.
    if (own && own->is_deleted) return;
    // Without a membership there is no chat to continue. Instead, each tenth step may bring an
    // invitation, also while an application is waiting.
    if (!own || FindMember(*own, you)->state != LoungeUserState::Accepted) {
        if (turn % 10 == 0) Invite(session, turn, date);
        return;
    }
    const auto speakers = Speakers(session, *own);
    LoungeLife& life = player.lounges;
    // When nobody can speak, someone has to come first; this test also protects SayNext from an
    // empty list. Otherwise, newcomers appear in each fourth step, provided that the player leads
    // the lounge and there is room. The conversation waits for that step.
    if (speakers.empty() || (turn % 4 == 0 && own->master_id == you && MemberCount(*own) < MostMembers)) Arrive(session, *own, turn, date);
    else if (SayNext(session, *own, speakers, life.talk, life.talk_line, date)) ++life.talk_line;
    else {
        // The pause is over, so the next step begins a new conversation.
        life.talk_line = 0;
        ++life.talk;
    }
}

// Writes into the lounge's chat when events begin and end. Closes it lasting_days (0: never) after the player joined, unless she leads it.
void FollowDays(Session& session) {
    Player& player = session.You();
    Lounge* own = LoungeOf(player, player.self.user_id);
    if (!own || own->is_deleted || FindMember(*own, player.self.user_id)->state != LoungeUserState::Accepted) return;
    const DateTime joined = DateTime::Parse(FindMember(*own, player.self.user_id)->date).value_or(session.now);
    // The chat doesn't tell of events that began or ended before the player joined.
    const DateTime seen = std::max(DateTime::Parse(player.lounges.lived_until).value_or(session.now), joined);
    for (const EventMaster& master : session.world.event_master_list) {
        const auto begin = DateTime::Parse(master.event.begin_date);
        // An event whose date can't be read is left out.
        if (!begin) continue;
        for (const auto& [date, what] : {std::pair(*begin, " has begun!"), std::pair(begin->AddDays(EventMaster::DaysOfPlay), " is over.")})
            if (seen < date && date <= session.now) Note(*own, LoungeHistoryControlType::Event, own->master_id, Time(date), master.name + what);
    }
    // A lounge with 7 lasting_days closes 7 days after the player joined, not after it was
    // founded.
    if (own->lasting_days == 0 || own->master_id == player.self.user_id || session.now < joined.AddDays(own->lasting_days)) return;
    // The lounge is only marked. The player's own entry stays, so OwnLounge still finds it and she
    // can see that it is closed, until LeaveLounge removes her.
    own->is_deleted = true;
    std::erase_if(own->member_list, [&](const LoungeMember& member) { return member.user_id != player.self.user_id; });
}

// Sets dates in the future to now. They were written while the machine's clock was ahead.
void CorrectDates(LoungeLife& life, const std::string& now) {
    // Dates are compared as text, which works because Time writes them in an order that sorts like
    // the time itself. When the last simulated moment isn't in the future, there is nothing to
    // correct.
    if (life.lived_until <= now) return;
    life.lived_until = now;
    // An empty date means that no answer is waiting. It is smaller than the present one and so
    // stays empty.
    life.answer_date = std::min(life.answer_date, now);
    // Written generically, as invitations, members and lines are different types that all have a
    // date.
    const auto correct = [&](auto& list) {
        for (auto& one : list) one.date = std::min(one.date, now);
    };
    correct(life.invitation_list);
    for (Lounge& lounge : life.lounge_list) {
        correct(lounge.member_list);
        correct(lounge.line_list);
    }
}

// Simulates what the other producers have done since the previous call.
void SimulateLounges(Session& session) {
    constexpr double StepSeconds = 60, AnswerSeconds = 10;
    constexpr int MostSteps = 8;
    Player& player = session.You();
    LoungeLife& life = player.lounges;
    // Comes first, because the steps below compare stored dates with the present.
    CorrectDates(life, Time(session.now));
    if (life.lounge_list.empty()) {
        // On the first call, the player gets her own copy of the world's lounges. What happens in
        // them later doesn't touch those of other players.
        life.lounge_list = session.world.lounge_list;
        // Two invitations may be waiting from the start, dated one and two hours back.
        for (const int turn : {1, 2}) Invite(session, turn, Time(session.now.AddSeconds(-3600 * turn)));
    }
    for (Lounge& lounge : life.lounge_list) {
        const LoungeMember* you = FindMember(lounge, player.self.user_id);
        if (!you || you->state != LoungeUserState::Applying) continue;
        // An application is accepted 10 seconds after it was made. The time is computed before
        // Enter, which changes the list that you points into.
        const DateTime answer = DateTime::Parse(you->date).value_or(session.now).AddSeconds(AnswerSeconds);
        // It is too early. The search can end here, as the player has at most one application.
        if (answer > session.now) break;
        // The old conversations are written before she enters, so that they lie below the note of
        // her joining.
        TalkOfOldDays(session, lounge, answer);
        Enter(session, lounge, player.self.user_id, Time(answer));
        break;
    }
    FollowDays(session);
    if (!life.answer_date.empty() && DateTime::Parse(life.answer_date).value_or(session.now) <= session.now) {
        Lounge* own = LoungeOf(player, player.self.user_id);
        // If nobody is able to speak, the list stays empty and the waiting answer is dropped.
        const auto speakers = own && !own->is_deleted ? Speakers(session, *own) : std::vector<std::string>();
        // The line is dated to when the answer was due, even if this call comes much later.
        if (!speakers.empty()) Say(*own, OneOf(speakers, life.steps++), life.answer_date, life.answer);
        life.answer_date.clear();
    }
    // Without an earlier date, the time starts now and no step is simulated.
    DateTime next = DateTime::Parse(life.lived_until).value_or(session.now);
    // After a long absence, only the last 8 minutes are simulated, which limits the work and the
    // length of the chat.
    next = std::max(next, session.now.AddSeconds(-StepSeconds * MostSteps));
    // Only full minutes are simulated, and the remainder is kept for the next call. From 12:00:00
    // to 12:02:30, the steps are dated 12:01 and 12:02, and lived_until becomes 12:02:00.
    for (; next.AddSeconds(StepSeconds) <= session.now; next = next.AddSeconds(StepSeconds)) Step(session, Time(next.AddSeconds(StepSeconds)));
    life.lived_until = Time(next);
}

// ---- membership ----

GetSelfLoungeReply GetSelfLounge(Session& session, const GetSelfLoungeArgs&) {
    // The simulation has to run before the lounge is looked up, since it may accept the
    // application or close the lounge. This also answers applicants and members of a closed
    // lounge, which is why OwnLounge is used.
    SimulateLounges(session);
    Player& player = session.You();
    Lounge& own = OwnLounge(player);
    return {StatusOf(session, own), StatusOf(session, own, *FindMember(own, player.self.user_id))};
}

void CheckInfo(const World& world, const std::string& name, const std::string& comment) {
    if (HasBadWord(world, name) || HasBadWord(world, comment)) throw CallError{Error::CommonNGWord};
}

CreateLoungeReply CreateLounge(Session& session, const CreateLoungeArgs& args) {
    SimulateLounges(session);
    CheckInfo(session.world, args.name, args.comment);
    Player& player = session.You();
    const std::string& you = player.self.user_id;
    // An open application counts here as well; it must be withdrawn with LeaveLounge first.
    if (LoungeOf(player, you)) throw CallError{Error::LoungeAlreadyJoinOtherLounge};
    const int number = ++player.last_id;
    Lounge lounge;
    // The counter is raised for each id, so the number is unique for this player. The search id
    // keeps just its last five digits: 123456 becomes "OWN23456".
    lounge.lounge_id = Format("lounge-own-{0}", number);
    lounge.search_id = Format("OWN{0:D5}", number % 100'000);
    lounge.name = args.name;
    lounge.play_style_type = args.play_style_type;
    lounge.mood_type = args.mood_type;
    lounge.approval_type = args.approval_type;
    lounge.comment = args.comment;
    lounge.create_date = Time(session.now);
    lounge.master_id = you;
    for (const auto kind :
         {LoungeHistoryControlType::Basic, LoungeHistoryControlType::User, LoungeHistoryControlType::Event, LoungeHistoryControlType::LoungeRank})
        lounge.lounge_history_control_list.push_back({kind, true});
    lounge.member_list = {{you, LoungeUserState::Accepted, Time(session.now)}};
    Note(lounge, LoungeHistoryControlType::Basic, you, Time(session.now), player.self.name + " has founded the lounge.");
    // Adding may move all lounges in memory, so a reference to the new one is fetched afterwards.
    player.lounges.lounge_list.push_back(std::move(lounge));
    UpdateSelf(player);
    // Example: 11 becomes 8, which is divisible by 4, as Step demands for a newcomer.
    player.lounges.steps = player.lounges.steps / 4 * 4;             // in the next step, a producer joins or applies
    player.lounges.lived_until = Time(session.now.AddSeconds(-60));  // the next call simulates that step
    Lounge& own = player.lounges.lounge_list.back();
    // The founder is the only member at this point, so hers is the first entry.
    return {StatusOf(session, own), StatusOf(session, own, own.member_list[0])};
}

JoinLoungeReply JoinLounge(Session& session, const JoinLoungeArgs& args) {
    SimulateLounges(session);
    Player& player = session.You();
    const std::string& you = player.self.user_id;
    Lounge& lounge = FindLounge(player, args.lounge_id);
    if (Lounge* own = LoungeOf(player, you)) {
        // A member must leave before she can join another lounge, but an application can simply be
        // replaced.
        if (FindMember(*own, you)->state == LoungeUserState::Accepted) throw CallError{Error::LoungeAlreadyJoinOtherLounge};
        RemoveMember(*own, you);  // the old application
    }
    if (MemberCount(lounge) >= MostMembers) throw CallError{Error::LoungeLimitOfLoungeUser};
    // Here the player only applies. A later call of SimulateLounges accepts her after some
    // seconds.
    if (lounge.approval_type == LoungeApprovalType::Approval) {
        lounge.member_list.push_back({you, LoungeUserState::Applying, Time(session.now)});
        UpdateSelf(player);
    } else {
        // As with an accepted application, the old conversations have to be written before the
        // note of her joining.
        TalkOfOldDays(session, lounge, session.now);
        Enter(session, lounge, you, Time(session.now));
    }
    return {StatusOf(session, lounge), StatusOf(session, lounge, *FindMember(lounge, you))};
}

LeaveLoungeReply LeaveLounge(Session& session, const LeaveLoungeArgs&) {
    Player& player = session.You();
    const std::string& you = player.self.user_id;
    Lounge& own = OwnLounge(player);
    // The master has to pass on her role or delete the lounge instead.
    if (own.master_id == you) throw CallError{Error::LoungeCanNotLeave};
    // Must be read before the entry is removed.
    const bool wasMember = FindMember(own, you)->state == LoungeUserState::Accepted;
    RemoveMember(own, you);
    // A withdrawn application leaves no trace in the chat, and a closed lounge gets no more notes.
    if (wasMember && !own.is_deleted) Note(own, LoungeHistoryControlType::User, you, Time(session.now), player.self.name + " has left the lounge.");
    UpdateSelf(player);
    return {};
}

DeleteLoungeReply DeleteLounge(Session& session, const DeleteLoungeArgs&) {
    Player& player = session.You();
    Lounge& own = RuledLounge(player);
    // The id and the status are copied, because own is no longer valid once the lounge has been
    // erased.
    const std::string id = own.lounge_id;
    const LoungeStatus status = StatusOf(session, own);
    // Unlike a lounge that closes by itself, this one is removed completely, together with its
    // members and its chat.
    std::erase_if(player.lounges.lounge_list, [&](const Lounge& lounge) { return lounge.lounge_id == id; });
    UpdateSelf(player);
    return {status};
}

// ---- functions of the lounge's master ----

SetLoungeInfoReply SetLoungeInfo(Session& session, const SetLoungeInfoArgs& args) {
    CheckInfo(session.world, args.name, args.comment);
    Player& player = session.You();
    Lounge& own = RuledLounge(player);
    own.name = args.name;
    own.play_style_type = args.play_style_type;
    own.mood_type = args.mood_type;
    own.approval_type = args.approval_type;
    own.comment = args.comment;
    // An empty list means that the client sent no switches, so the present ones are kept.
    if (!args.lounge_history_control_list.empty()) own.lounge_history_control_list = args.lounge_history_control_list;
    // Written after the switches are set, so the new ones decide whether this note appears.
    Note(own, LoungeHistoryControlType::Basic, player.self.user_id, Time(session.now), "The lounge's settings have changed.");
    // The name may have changed, and player.self holds a copy of it.
    UpdateSelf(player);
    return {StatusOf(session, own)};
}

LoungeMember& NamedMember(Lounge& own, const std::string& lounge_user_id) {
    const std::string prefix = own.lounge_id + "/";
    // The reverse of the id made in StatusOf. An id that belongs to another lounge has a different
    // prefix and is refused.
    LoungeMember* member = lounge_user_id.starts_with(prefix) ? FindMember(own, lounge_user_id.substr(prefix.size())) : nullptr;
    if (!member) throw CallError{Error::LoungeUserNotFound};
    return *member;
}

AcceptJoinLoungeReply AcceptJoinLounge(Session& session, const AcceptJoinLoungeArgs& args) {
    Lounge& own = RuledLounge(session.You());
    if (MemberCount(own) >= MostMembers) throw CallError{Error::LoungeLimitOfLoungeUser};
    // The user id is copied on purpose: Enter erases the application from the member list, and a
    // reference into it would no longer hold the right text.
    Enter(session, own, std::string(NamedMember(own, args.lounge_user_id).user_id), Time(session.now));
    return {};
}

KickLoungeUserReply KickLoungeUser(Session& session, const KickLoungeUserArgs& args) {
    Lounge& own = RuledLounge(session.You());
    // A copy, since id and state are still needed after the entry has been removed.
    const LoungeMember member = NamedMember(own, args.lounge_user_id);
    if (member.user_id == own.master_id) throw CallError{Error::LoungePermissionDenied};
    RemoveMember(own, member.user_id);
    // This call also turns down applicants. They were no members, so the chat doesn't mention
    // them.
    if (member.state == LoungeUserState::Accepted)
        Note(own, LoungeHistoryControlType::User, own.master_id, Time(session.now), Summary(session, member.user_id).name + " has left the lounge.");
    return {};
}

// Used both when the role is handed over and when it is claimed. Callers make sure that the user
// is an accepted member; the old master stays as a normal one.
void Crown(Session& session, Lounge& lounge, const std::string& user_id) {
    lounge.master_id = user_id;
    Note(lounge, LoungeHistoryControlType::Basic, user_id, Time(session.now), Summary(session, user_id).name + " is the master now.");
}

AssignLoungeMasterReply AssignLoungeMaster(Session& session, const AssignLoungeMasterArgs& args) {
    Lounge& own = RuledLounge(session.You());
    const LoungeMember* heir = FindMember(own, args.user_id);
    // An applicant can't become master.
    if (!heir || heir->state != LoungeUserState::Accepted) throw CallError{Error::LoungeUserNotFound};
    Crown(session, own, args.user_id);
    return {StatusOf(session, own)};
}

InheritLoungeMasterReply InheritLoungeMaster(Session& session, const InheritLoungeMasterArgs&) {
    Player& player = session.You();
    Lounge& own = JoinedLounge(player);
    // A date that can't be read counts as now, so the role can't be claimed then.
    const DateTime last = DateTime::Parse(Summary(session, own.master_id).last_login_date).value_or(session.now);
    // A member may take over the role when the master hasn't logged in for seven days.
    if ((session.now - last).Days() < 7) throw CallError{Error::LoungeNotEnoughPeriod};
    Crown(session, own, player.self.user_id);
    return {StatusOf(session, own), StatusOf(session, own, *FindMember(own, player.self.user_id))};
}

// ---- lists ----

GetLoungeReply GetLounge(Session& session, const GetLoungeArgs& args) {
    SimulateLounges(session);
    for (const Lounge& lounge : session.You().lounges.lounge_list)
        if (args.lounge_id.empty() ? !lounge.is_deleted && lounge.search_id == args.search_lounge_id : lounge.lounge_id == args.lounge_id)
            return {StatusOf(session, lounge)};
    throw CallError{Error::LoungeNotFound};
}

// The style or mood "Freedom" matches all lounges; a given approval type must be equal. Without conditions, the first page shuffles them.
GetLoungeListReply GetLoungeList(Session& session, const GetLoungeListArgs& args) {
    constexpr size_t Listed = 8;
    SimulateLounges(session);
    // The values 0 and 1 of the enumerations match everything; from 2 on, both sides must be
    // equal.
    const auto fits = [](auto wanted, auto given) { return int(wanted) <= 1 || wanted == given; };
    const bool isRecommended = int(args.play_style_type) == 0 && int(args.mood_type) == 0 && args.approval_type == LoungeApprovalType::None;
    // Shuffles the stored list itself, not a copy. Later pages come with a cursor and skip this,
    // so they continue in the same order.
    if (isRecommended && args.cursor.empty()) std::ranges::shuffle(session.You().lounges.lounge_list, session.chance);
    const auto& lounges = session.You().lounges.lounge_list;
    std::vector<const Lounge*> found;
    for (const Lounge& lounge : lounges)
        if (!lounge.is_deleted && fits(args.play_style_type, lounge.play_style_type) && fits(args.mood_type, lounge.mood_type) &&
            (args.approval_type == LoungeApprovalType::None || args.approval_type == lounge.approval_type))
            found.push_back(&lounge);
    GetLoungeListReply reply;
    // The place of a lounge is its index in the stored list, computed from its address. This works
    // because found holds pointers into that list, which isn't changed in between.
    const auto place = [&](const Lounge* lounge) { return Place{"", int(lounge - lounges.data())}; };
    for (const Lounge* lounge : Page(std::move(found), {args.cursor, Listed, true}, reply.cursor, place))
        reply.lounge_list.push_back(StatusOf(session, *lounge));
    return reply;
}

GetLoungeUserListReply GetLoungeUserList(Session& session, const GetLoungeUserListArgs& args) {
    SimulateLounges(session);
    // Any open lounge can be asked for, not just the player's own. The requested state decides
    // whether members or applicants are listed.
    const Lounge& lounge = FindLounge(session.You(), args.lounge_id);
    GetLoungeUserListReply reply;
    for (const LoungeMember& member : lounge.member_list)
        if (member.state == args.lounge_user_state_state) reply.lounge_user_list.push_back(StatusOf(session, lounge, member));
    return reply;
}

// ---- chat ----

GetLoungeChatListReply GetLoungeChatList(Session& session, const GetLoungeChatListArgs& args) {
    SimulateLounges(session);
    // Applicants can't read the chat.
    const Lounge& own = JoinedLounge(session.You());
    GetLoungeChatListReply reply{.lounge_master_user_id = own.master_id};
    // Pages are marked by the number of a line and not by its index, because new lines at the
    // front shift the index between two calls.
    for (const LoungeLine& line :
         Page(own.line_list, {args.cursor, PageSize}, reply.cursor, [](const LoungeLine& said) { return Place{"", said.number}; }))
        reply.lounge_chat_list.push_back(StatusOf(session, own, line));
    return reply;
}

bool IsAbout(const std::string& message, const LoungeAnswer& answer) {
    // Spaces around the text and the question marks let the search below find whole words, also at
    // the beginning and the end. "Hello, you?" matches "you" and "?", but not "yo".
    std::string words = " " + Strings::Replace(Strings::Lower(message), "?", " ? ") + " ";
    // Other punctuation becomes a space. "#" is kept, because AnswerTo describes a stamp as "#5".
    // The cast is needed since std::ispunct isn't defined for negative values.
    std::ranges::replace_if(
        words, [](char letter) { return letter != '?' && letter != '#' && std::ispunct(static_cast<unsigned char>(letter)); }, ' ');
    // One match is enough, and "*" matches whatever was said. The message is in lower case by now,
    // so the words in the list must be, too.
    return std::ranges::any_of(LinesOf(answer.about),
                               [&](const std::string& word) { return word == "*" || words.find(" " + word + " ") != words.npos; });
}

std::string AnswerTo(const Session& session, const LoungeLine& line, int turn) {
    const auto& answers = session.world.lounge_answer_list;
    const std::string said = line.mst_stamp_id ? Format("#{0}", line.mst_stamp_id) : line.message;
    // The first match wins, so the order of the list matters: an entry with "*" hides those after
    // it.
    const auto answer = std::ranges::find_if(answers, [&](const LoungeAnswer& one) { return IsAbout(said, one); });
    // If nothing fits, "#1" is returned, which Say turns into the first stamp.
    return answer == answers.end() ? "#1" : OneOf(LinesOf(answer->answers), turn);
}

SendLoungeChatReply SendLoungeChat(Session& session, const SendLoungeChatArgs& args) {
    if (HasBadWord(session.world, args.message)) throw CallError{Error::CommonNGWord};
    // Runs before the player's line is written, so that what the others said earlier lies below
    // it.
    SimulateLounges(session);
    Player& player = session.You();
    Lounge& own = JoinedLounge(player);
    // A copy and not a reference, as the line has to last beyond later changes to the chat. Stamp
    // numbers from the client are cut to the valid range.
    const LoungeLine line = args.is_stamp ? WriteLine(own, player.self.user_id, Time(session.now), "", std::clamp(args.mst_stamp_id, 1, MostStamps))
                                          : WriteLine(own, player.self.user_id, Time(session.now), args.message);
    // The answer is only planned here. SimulateLounges writes it during a later call, once its
    // time has come.
    AnswerSoon(player.lounges, session.now, AnswerTo(session, line, player.lounges.steps));
    return {.lounge_chat = StatusOf(session, own, line)};
}

// ---- invitations ----

InviteLoungeReply InviteLounge(Session& session, const InviteLoungeArgs& args) {
    Player& player = session.You();
    Lounge& own = JoinedLounge(player);
    OtherProducer(session, args.user_id);  // raises an error for an unknown id
    player.community.keeps_recommended = true;
    const Lounge* present = LoungeOf(player, args.user_id);
    if (present == &own) throw CallError{Error::LoungeAlreadyInvited};
    if (MemberCount(own) >= MostMembers) throw CallError{Error::LoungeLimitOfLoungeUser};
    const bool stays = IsAway(session, args.user_id) || (present && present->master_id == args.user_id);  // a master keeps her lounge
    // Whoever is invited joins at once, without applying, and leaves her old lounge. If she stays
    // where she is, the client gets the same reply.
    if (!stays) Enter(session, own, args.user_id, Time(session.now));
    return {};
}

GetLoungeInvitationListReply GetLoungeInvitationList(Session& session, const GetLoungeInvitationListArgs&) {
    SimulateLounges(session);
    GetLoungeInvitationListReply reply;
    Player& player = session.You();
    // Keeps the order of the invitations. One whose lounge is no longer in the list is passed
    // over.
    for (const LoungeInvitation& invitation : player.lounges.invitation_list)
        for (const Lounge& lounge : player.lounges.lounge_list)
            if (lounge.lounge_id == invitation.lounge_id) reply.lounge_list.push_back(StatusOf(session, lounge));
    return reply;
}

RemoveLoungeInvitationReply RemoveLoungeInvitation(Session& session, const RemoveLoungeInvitationArgs& args) {
    const auto removed = std::erase_if(session.You().lounges.invitation_list,
                                       [&](const LoungeInvitation& invitation) { return invitation.lounge_id == args.lounge_id; });
    // Nothing was erased, so there was no invitation from this lounge.
    if (removed == 0) throw CallError{Error::LoungeNotInvited};
    return {};
}

}  // namespace

void TellLounge(const Session& session, UserSummary& user) {
    const LoungeLife& life = session.You().lounges;
    // The player's own copy of the lounges is empty until SimulateLounges has run for the first
    // time. Until then, the world's lounges are used.
    for (const Lounge& lounge : life.lounge_list.empty() ? session.world.lounge_list : life.lounge_list) {
        const auto member = std::ranges::find(lounge.member_list, user.user_id, &LoungeMember::user_id);
        // An application isn't shown to others. Without a membership, the user's fields stay as
        // they were.
        if (member == lounge.member_list.end() || member->state != LoungeUserState::Accepted) continue;
        user.lounge_id = lounge.lounge_id;
        user.lounge_name = lounge.name;
        user.lounge_user_state = member->state;
    }
}

void AddLoungeNews(Session& session, std::vector<LastUpdateDateStatus>& news) {
    // Brings the state up to date first, since it may add invitations and applications or let the
    // player join.
    SimulateLounges(session);
    Player& player = session.You();
    Lounge* own = LoungeOf(player, player.self.user_id);
    const bool isMember = own && FindMember(*own, player.self.user_id)->state == LoungeUserState::Accepted;
    // Members can't reach their invitations, so they couldn't get rid of the mark.
    if (!isMember && !player.lounges.invitation_list.empty())
        news.push_back({LastUpdateDateType::LoungeInvitation, player.lounges.invitation_list[0].date});
    // Only the master can accept applications, so only she is told of them.
    if (!own || own->master_id != player.self.user_id) return;
    std::string applied;
    for (const LoungeMember& member : own->member_list)
        if (member.state == LoungeUserState::Applying) applied = std::max(applied, member.date);
    // Reports the date of the latest application, found by comparing the dates as text. An empty
    // one means that nobody has applied.
    if (!applied.empty()) news.push_back({LastUpdateDateType::LoungeApply, applied});
}

// The two calls for invitations belong to the user service, but they work on the same lounge data
// and are therefore answered here.
void AddLoungeCalls(Calls& calls) {
    calls.On(LoungeService::GetSelfLounge, GetSelfLounge);
    calls.On(LoungeService::CreateLounge, CreateLounge);
    calls.On(LoungeService::JoinLounge, JoinLounge);
    calls.On(LoungeService::LeaveLounge, LeaveLounge);
    calls.On(LoungeService::DeleteLounge, DeleteLounge);
    calls.On(LoungeService::SetLoungeInfo, SetLoungeInfo);
    calls.On(LoungeService::AcceptJoinLounge, AcceptJoinLounge);
    calls.On(LoungeService::KickLoungeUser, KickLoungeUser);
    calls.On(LoungeService::AssignLoungeMaster, AssignLoungeMaster);
    calls.On(LoungeService::InheritLoungeMaster, InheritLoungeMaster);
    calls.On(LoungeService::GetLounge, GetLounge);
    calls.On(LoungeService::GetLoungeList, GetLoungeList);
    calls.On(LoungeService::GetLoungeUserList, GetLoungeUserList);
    calls.On(LoungeService::GetLoungeChatList, GetLoungeChatList);
    calls.On(LoungeService::SendLoungeChat, SendLoungeChat);
    calls.On(LoungeService::InviteLounge, InviteLounge);
    calls.On(UserService::GetLoungeInvitationList, GetLoungeInvitationList);
    calls.On(UserService::RemoveLoungeInvitation, RemoveLoungeInvitation);
}

}  // namespace StandIn
