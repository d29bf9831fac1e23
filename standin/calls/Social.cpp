// The player's profile and the other producers, who are simulated: they answer, write and send flowers.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Careers.h"
#include "standin/LiveRules.h"
#include "standin/Missions.h"
#include "standin/Pages.h"
#include "standin/Producers.h"

namespace StandIn {
namespace {

using namespace Method;

// Answers the calls about profiles, friends, comments and flowers, and plays the part of the other
// producers. They don't act in the background: SimulateOtherPlayers() catches up on what they did
// since lived_until, and calls that show their actions run it first. Their fixed data is in the
// world's user_list, while all that happened between them and the player is kept in her Community.
// Complete() joins the two into the UserSummary that the replies contain. Answers to the player
// wait in answer_list until their date and then move to comment_list.
constexpr size_t MostListed = 20;

// ---- other producers ----

std::string SearchIdOf(const std::string& user_id) { return Format("{0:D8}", 20'000'000 + NumberOf(user_id) * 1'618'033 % 10'000'000); }

// The pointer leads into the acquaintance_list and becomes invalid when an entry is added or
// removed. It is null for a producer who has no friendship or open request with the player.
Acquaintance* Find(Player& player, const std::string& user_id) {
    const auto found = std::ranges::find(player.community.acquaintance_list, user_id, &Acquaintance::user_id);
    return found == player.community.acquaintance_list.end() ? nullptr : &*found;
}

bool AreFriends(Player& player, const std::string& user_id) {
    const Acquaintance* known = Find(player, user_id);
    return known && known->state == FriendState::Accepted;
}

// When the producer was last online: at her last login, or later, when the player heard of her.
std::string LastSeen(const Player& player, const UserSummary& user) {
    // Dates are compared as text, so the latest one is simply the greatest.
    std::string last = user.last_login_date;
    const auto hear = [&](const std::string& user_id, const std::string& date) {
        if (user_id == user.user_id) last = std::max(last, date);
    };
    for (const CommentNote& comment : player.community.comment_list) hear(comment.user_id, comment.create_date);
    // Flowers that the player sent say nothing about the other producer, so they are left out.
    for (const FlowerStand& stand : player.community.flower_list)
        if (stand.is_recv) hear(stand.user_id, stand.sent_date);
    // Only for a received request is apply_date a moment when the other producer acted; for a sent
    // one, it is the player's own.
    for (const Acquaintance& known : player.community.acquaintance_list)
        if (known.state == FriendState::Received) hear(known.user_id, known.apply_date);
    for (const Lounge& lounge : player.lounges.lounge_list) {
        for (const LoungeLine& line : lounge.line_list)
            if (!line.is_history) hear(line.user_id, line.date);
        for (const LoungeMember& member : lounge.member_list)
            if (member.state == LoungeUserState::Applying) hear(member.user_id, member.date);
        // An invitation counts as a sign of life from the master of the lounge.
        for (const LoungeInvitation& invitation : player.lounges.invitation_list)
            if (invitation.lounge_id == lounge.lounge_id) hear(lounge.master_id, invitation.date);
    }
    return last;
}

// Adds what content/server leaves out, the lounge, and whether the player is a friend.
UserSummary Complete(Session& session, UserSummary user) {
    FillByLevel(session.world, user);
    user.helper_card_list.push_back({IdolType::All, user.favorite_card});  // for songs of type All
    // The list has at least the entry added above, so there is a first one. If there were others
    // before, the first of them is taken.
    user.helper_card = user.helper_card_list[0].card;
    // The user was passed by value, so these additions don't reach the world's list, which is the
    // same for all players.
    user.is_friend = AreFriends(session.You(), user.user_id);
    TellLounge(session, user);
    // A producer without a login date in the world counts as online right now.
    user.last_login_date = user.last_login_date.empty() ? Time(session.now) : LastSeen(session.You(), user);
    return user;
}

std::vector<UserSummary> Others(Session& session) {
    std::vector<UserSummary> users;
    for (const UserSummary& user : session.world.user_list) users.push_back(Complete(session, user));
    return users;
}

// Throws an error for an id that isn't in the user_list, so some calls use it just to check an id
// before they change anything.
UserSummary Other(Session& session, const std::string& user_id) {
    const auto found = std::ranges::find(session.world.user_list, user_id, &UserSummary::user_id);
    if (found == session.world.user_list.end()) throw CallError{Error::UserNotFound};
    return Complete(session, *found);
}

// ---- simulated actions ----

void Receive(Community& community, FlowerStand stand) { community.flower_list.insert(community.flower_list.begin(), std::move(stand)); }
void Receive(Community& community, CommentNote comment) {
    auto& list = community.comment_list;
    // The list runs from the newest to the oldest, and a new comment goes before those of the same
    // date. With 12:00, 10:00 and 08:00 in the list, one of 11:00 becomes the second. The place
    // must be searched because simulated comments may arrive with dates in the past.
    list.insert(std::ranges::lower_bound(list, comment.create_date, std::greater(), &CommentNote::create_date), std::move(comment));
    // Drops the oldest comments beyond the limit. The minimum keeps resize from filling a shorter
    // list with empty comments.
    list.resize(std::min(list.size(), MostListed));
}

// Lets a producer answer a comment or flowers, unless she is away or another answer of hers is still on its way.
void Answer(Session& session, const std::string& user_id, const std::vector<std::string>& words) {
    constexpr double AnswerSeconds = 90;
    Community& community = session.You().community;
    if (words.empty() || IsAway(session, user_id) || std::ranges::count(community.answer_list, user_id, &CommentNote::user_id)) return;
    // The number of the producer and a running count choose the words, so that answers vary. With
    // number 7, a count of 4 and 5 texts, 11 % 5 chooses the text at index 1.
    const size_t turn = size_t(NumberOf(user_id)) + size_t(community.answers++);
    // The date lies ahead. SimulateOtherPlayers() delivers the answer at the first call after that
    // moment.
    community.answer_list.push_back({user_id, Time(session.now.AddSeconds(AnswerSeconds)), words[turn % words.size()]});
}

// Another producer visits the player: to write, bring flowers, or ask for friendship.
void Visit(Session& session, const std::string& date) {
    Player& player = session.You();
    const auto& users = session.world.user_list;
    const auto& words = session.world.greeting_list;
    // The count rises even if the producer turns out to be away, so the next visit chooses someone
    // else and the simulation doesn't get stuck.
    const int visit = player.community.visits++;
    // Steps of 7 spread the visits over the list: with 20 producers, the first visits come from
    // the indexes 3, 10, 17 and 4. The list must not be empty, which the loop in
    // SimulateOtherPlayers() makes sure of.
    const std::string& who = users[size_t(visit * 7 + 3) % users.size()].user_id;
    if (IsAway(session, who)) return;
    // The kinds of visit take turns: visits 0, 3, 6 write a comment, 1, 4, 7 bring flowers, and 2,
    // 5, 8 ask for friendship.
    switch (visit % 3) {
        case 0:
            if (!words.empty()) Receive(player.community, CommentNote{who, date, words[size_t(visit) % words.size()]});
            break;
        case 1: {
            constexpr size_t Turns = 5;  // each friend brings flowers, too, at every fifth of these visits
            Receive(player.community, FlowerStand{who, true, date});
            const auto& known = player.community.acquaintance_list;
            // Visits with flowers have the numbers 1, 4, 7 and so on, so visit / 3 counts them. At
            // visit 4, the start is index 1, and the acquaintances at 1, 6, 11 have their turn if
            // they are friends. The visitor herself is skipped, since her flowers were added
            // above.
            for (size_t i = size_t(visit / 3) % Turns; i < known.size(); i += Turns)
                if (known[i].state == FriendState::Accepted && known[i].user_id != who)
                    Receive(player.community, FlowerStand{known[i].user_id, true, date});
            break;
        }
        default:
            // A producer who is already a friend, or has an open request in either direction,
            // doesn't ask again.
            if (!Find(player, who)) player.community.acquaintance_list.push_back({who, FriendState::Received, date});
    }
}

// Sets dates in the future to now. They were written while the machine's clock was ahead.
void CorrectDates(Community& community, const std::string& now) {
    // The simulation ends at now or before, so a later lived_until shows that the clock was set
    // back.
    if (community.lived_until <= now) return;
    community.lived_until = now;
    // An empty date stays empty, as it sorts before any other. The order of the lists is kept,
    // too, since all later dates become the same.
    const auto correct = [&](std::string& date) { date = std::min(date, now); };
    for (FlowerStand& stand : community.flower_list) correct(stand.sent_date);
    // Answers on their way are then due at once and arrive in the same call.
    for (auto* list : {&community.comment_list, &community.answer_list})
        for (CommentNote& note : *list) correct(note.create_date);
    for (Acquaintance& known : community.acquaintance_list) {
        correct(known.apply_date);
        correct(known.accept_date);
    }
}

// Simulates what the other producers have done since the previous call.
void SimulateOtherPlayers(Session& session) {
    constexpr double AnswerSeconds = 20, ShyAnswerSeconds = 1800, VisitSeconds = 600;
    constexpr int MostVisits = 6;
    Community& community = session.You().community;
    // This must come first, because the steps below compare the stored dates with the present
    // time.
    CorrectDates(community, Time(session.now));
    for (Acquaintance& known : community.acquaintance_list) {
        const bool isShy = NumberOf(known.user_id) % 5 == 0;  // some producers answer late
        // A request sent at 10:00:00 is accepted at 10:00:20, or at 10:30:00 if the producer's
        // number can be divided by 5.
        const DateTime answer = DateTime::Parse(known.apply_date).value_or(session.now).AddSeconds(isShy ? ShyAnswerSeconds : AnswerSeconds);
        if (known.state != FriendState::Sent || answer > session.now || IsAway(session, known.user_id)) continue;
        known.state = FriendState::Accepted;
        // The date is when she would have answered, not when the player looks, so the comment
        // below also finds its place among older ones.
        known.accept_date = Time(answer);
        const auto& words = session.world.friend_answer_list;
        if (!words.empty()) Receive(community, CommentNote{known.user_id, known.accept_date, words[size_t(community.answers++) % words.size()]});
    }
    std::erase_if(community.answer_list, [&](const CommentNote& answer) {
        const bool isHere = answer.create_date <= Time(session.now);
        // The predicate runs once for each answer, so each is delivered once. Receive() changes
        // the comment_list, not the list being filtered here.
        if (isHere) Receive(community, answer);
        return isHere;
    });
    // On the very first call there is no date to parse, so time begins now and nobody has visited
    // yet.
    DateTime next = DateTime::Parse(community.lived_until).value_or(session.now);
    // After a long absence, only the last hour is simulated: 6 visits at 600 seconds each.
    next = std::max(next, session.now.AddSeconds(-VisitSeconds * MostVisits));
    // If the player was last here at 10:00 and it is 10:25, there are visits at 10:10 and 10:20.
    // Then lived_until becomes 10:20, so the other 5 minutes count towards the next visit.
    for (; next.AddSeconds(VisitSeconds) <= session.now && !session.world.user_list.empty(); next = next.AddSeconds(VisitSeconds))
        Visit(session, Time(next.AddSeconds(VisitSeconds)));
    community.lived_until = Time(next);
}

// ---- profiles ----

const CardStatus* BestCard(const Player& player, IdolType type) {
    // Stays null if the player has no card of this type. Among equal cards, the first in the list
    // wins.
    const CardStatus* best = nullptr;
    const auto appeal = [](const CardStatus& card) { return card.vocal + card.dance + card.visual; };
    for (const CardStatus& card : player.card_list)
        if ((type == IdolType::All || card.idol_type == type) && (!best || appeal(card) > appeal(*best))) best = &card;
    return best;
}

// Chooses the player's best cards where none are chosen yet. They stay when she gets better ones.
void ChooseCards(Player& player) {
    GetSelfProfileReply& profile = player.profile;
    // Looks for the card itself instead of testing for an empty id, so a choice that names a card
    // she doesn't have is replaced as well.
    const auto has = [&](const std::string& id) { return std::ranges::count(player.card_list, id, &CardStatus::card_id) > 0; };
    if (const auto* best = BestCard(player, IdolType::All); best && !has(profile.favorite_card_id)) profile.favorite_card_id = best->card_id;
    for (const IdolType type : {IdolType::All, IdolType::Princess, IdolType::Fairy, IdolType::Angel}) {
        auto chosen = std::ranges::find(profile.helper_card_id_list, type, &HelperCardID::idol_type);
        // Each type needs its entry even when the player has no card for it; the id then stays
        // empty. The iterator that insert returns points to the new entry.
        if (chosen == profile.helper_card_id_list.end()) chosen = profile.helper_card_id_list.insert(chosen, {type, ""});
        if (const auto* best = BestCard(player, type); best && !has(chosen->card_id)) chosen->card_id = best->card_id;
    }
}

// Fills in her live points and, for each course, how many songs she has cleared and how many of them with a full combo.
void TellSongs(const World& world, const Player& player, auto& profile) {
    // The counts below are appended, so the profile must come with empty lists. It is a template
    // parameter because the player's own profile and those of others have different types.
    profile.lp = player.self.lp;
    for (int course = 1; course < int(LiveCourse::Num); ++course) {
        int cleared = 0, full = 0;
        for (const SongStatus& song : player.song_list) {
            const auto played = std::ranges::find(song.course_list, course, &CourseStatus::course_id);
            // A course that was played but not cleared counts neither as cleared nor as a full
            // combo.
            if (played == song.course_list.end() || played->clear == 0) continue;
            ++cleared;
            // The comparison adds 1 if the best combo reaches the longest one possible on this
            // course, otherwise 0.
            full += played->combo >= LongestCombo(world, song, *played);
        }
        profile.clear_song_count_list.push_back({LiveCourse(course), cleared});
        profile.full_combo_song_count_list.push_back({LiveCourse(course), full});
    }
}

GetSelfProfileReply GetSelfProfile(Session& session, const GetSelfProfileArgs&) {
    Player& player = session.You();
    // The choice is made in the stored profile before it is copied, so the cards in the reply
    // match the ids and stay the same next time.
    ChooseCards(player);
    // A copy, so that the lists filled below don't grow in the stored profile with each call.
    GetSelfProfileReply reply = player.profile;
    const auto card = [&](const std::string& id) {
        const auto found = std::ranges::find(player.card_list, id, &CardStatus::card_id);
        // An id without a card, such as the empty one for a type she lacks, gives an empty card
        // instead of an error.
        return found == player.card_list.end() ? CardStatus() : *found;
    };
    reply.name = player.self.name;
    reply.favorite_card = card(reply.favorite_card_id);
    for (const HelperCardID& helper : reply.helper_card_id_list) reply.helper_card_list.push_back({helper.idol_type, card(helper.card_id)});
    reply.album_count = AlbumCount(player);
    reply.story_count = StoriesRead(player);
    TellSongs(session.world, player, reply);
    return reply;
}

SetSelfProfileReply SetSelfProfile(Session& session, const SetSelfProfileArgs& args) {
    // Both texts are checked before anything is changed, so a refused profile leaves the old one
    // untouched.
    if (HasBadWord(session.world, args.name) || HasBadWord(session.world, args.comment)) throw CallError{Error::CommonNGWord};
    Player& player = session.You();
    GetSelfProfileReply& profile = player.profile;
    // The name is kept in two places, which must agree.
    player.self.name = profile.name = args.name;
    profile.birthday = args.birthday;
    profile.is_birthday_public = args.is_birthday_public;
    profile.comment = args.comment;
    profile.favorite_card_id = args.favorite_card_id;
    profile.favorite_card_before_awake = args.favorite_card_before_awake;
    // This must be compared before the new list is stored. The ids are compared place by place, so
    // the same cards in another order count as a change, too.
    if (!std::ranges::equal(profile.helper_card_id_list, args.helper_card_id_list, {}, &HelperCardID::card_id, &HelperCardID::card_id))
        ++player.progress.counters["other cards to lend"];
    profile.helper_card_id_list = args.helper_card_id_list;
    profile.mst_achievement_id = args.mst_achievement_id;
    return {};
}

bool IsSendable(Session& session, const std::string& user_id) {  // one flower stand a day for each producer
    const Calendar calendar{session.now};
    return std::ranges::none_of(session.You().community.flower_list, [&](const FlowerStand& stand) {
        return !stand.is_recv && stand.user_id == user_id && calendar.IsToday(stand.sent_date);
    });
}

GetProfileReply GetProfile(Session& session, const GetProfileArgs& args) {
    SimulateOtherPlayers(session);
    for (const UserSummary& listed : session.world.user_list) {
        // The player may look for a user_id or for the number shown in the profile. That number is
        // worked out from the id each time and not stored: for 7, 7 * 1,618,033 % 10,000,000 is
        // 1,326,231, which gives 21326231.
        if (listed.user_id != args.user_id && SearchIdOf(listed.user_id) != args.search_user_id) continue;
        const UserSummary user = Complete(session, listed);
        const int number = NumberOf(user.user_id);
        const Acquaintance* known = Find(session.You(), user.user_id);
        // A whole Player is made up for her, so that the functions for the player's own songs and
        // recognition work for her as well.
        const Player career = CareerOf(session.world, user);
        // Details that the world doesn't list are derived from her number or level, so they are
        // the same at each visit. Number 15 gives month 15 % 12 + 1 = 4 and day 105 % 28 + 1 = 22,
        // so "0422". The day is at most 28, which exists in every month.
        GetProfileReply reply{.user_id = user.user_id,
                              .search_id = SearchIdOf(user.user_id),
                              .name = user.name,
                              .birthday = Format("{0:D2}{1:D2}", number % 12 + 1, number * 7 % 28 + 1),
                              .is_birthday_public = number % 3 != 0,
                              .comment = user.comment,
                              .mst_achievement_id = user.mst_achievement_id,
                              .album_count = int(session.world.idol_list.size()) + user.level * 2,  // everybody has a card of each idol
                              .story_count = user.level / 2,
                              .helper_card = user.helper_card,
                              .helper_card_list = user.helper_card_list,
                              .favorite_card = user.favorite_card,
                              .friend_state = known ? known->state : FriendState::None,
                              .lounge_id = user.lounge_id,
                              .lounge_name = user.lounge_name,
                              .lounge_user_state = user.lounge_user_state,
                              .producer_rank = user.producer_rank,
                              .plv = user.level,
                              .lumeth_fan = career.self.lumeth_fan,
                              .sendable = IsSendable(session, user.user_id),
                              .user_recognition = RecognitionOf(career)};
        // Appends to the lists of the reply, so the reply must exist before this step.
        TellSongs(session.world, career, reply);
        return reply;
    }
    throw CallError{Error::UserNotFound};
}

// ---- friends ----

FriendStatus StatusOf(Session& session, const Acquaintance& known) {
    return {session.You().self.user_id, Other(session, known.user_id),     known.state, known.accept_date,
            known.apply_date,           IsSendable(session, known.user_id)};
}

std::vector<FriendStatus> FriendsOf(Session& session, FriendState state) {
    std::vector<FriendStatus> list;
    for (const Acquaintance& known : session.You().community.acquaintance_list)
        if (known.state == state) list.push_back(StatusOf(session, known));
    return list;
}

GetFriendListReply GetFriendList(Session& session, const GetFriendListArgs& args) {
    SimulateOtherPlayers(session);
    GetFriendListReply reply;
    // Chooses by reference which list of the reply is filled; the other two stay empty.
    auto& list = args.friend_state == FriendState::Sent       ? reply.sent_request_list
                 : args.friend_state == FriendState::Received ? reply.received_request_list
                                                              : reply.friend_list;
    list = FriendsOf(session, args.friend_state);
    // Counted after the simulation, so a request accepted just now is included, whichever list was
    // asked for.
    reply.current_friend_count = FriendCount(session.You());
    return reply;
}

RequestFriendReply RequestFriend(Session& session, const RequestFriendArgs& args) {
    Player& player = session.You();
    Other(session, args.target_user_id);  // raises an error for an unknown id
    // There is at most one entry for each producer, so an existing one refuses the request, and
    // its state tells which error fits.
    if (const Acquaintance* known = Find(player, args.target_user_id))
        throw CallError{known->state == FriendState::Accepted ? Error::FriendAlreadyAccepted
                        : known->state == FriendState::Sent   ? Error::FriendAlreadySendRequest
                                                              : Error::FriendAlreadyReceivedRequest};
    // Only accepted friends count towards the limit, not open requests.
    if (FriendCount(player) >= player.self.max_friend) throw CallError{Error::FriendLimitOurFriends};
    player.community.acquaintance_list.push_back({args.target_user_id, FriendState::Sent, Time(session.now)});
    player.community.keeps_recommended = true;
    return {StatusOf(session, player.community.acquaintance_list.back())};
}

AcceptFriendReply AcceptFriend(Session& session, const AcceptFriendArgs& args) {
    Player& player = session.You();
    Acquaintance* known = Find(player, args.target_user_id);
    // A request that the player sent herself can't be accepted by her.
    if (!known || known->state != FriendState::Received) throw CallError{Error::FriendRequestNotFound};
    // The limit is checked again here, because the number of friends may have grown since the
    // request came.
    if (FriendCount(player) >= player.self.max_friend) throw CallError{Error::FriendLimitOurFriends};
    known->state = FriendState::Accepted;
    known->accept_date = Time(session.now);
    return {StatusOf(session, *known)};
}

RemoveFriendReply RemoveFriend(Session& session, const RemoveFriendArgs& args) {
    Community& community = session.You().community;
    // Removes the entry in any state, so this also withdraws a sent request or declines a received
    // one.
    if (std::erase_if(community.acquaintance_list, [&](const Acquaintance& known) { return known.user_id == args.target_user_id; }) == 0)
        throw CallError{Error::FriendAlreadyDeleted};
    community.keeps_recommended = true;
    return {true};
}

// Recommends producers at random, but the same ones again after the player has invited one, sent a friend request or removed a friend.
GetRecommendUserListReply GetRecommendUserList(Session& session, const GetRecommendUserListArgs&) {
    constexpr size_t Recommended = 10;
    Community& community = session.You().community;
    auto& told = community.recommended_list;
    // The flag holds for one call only: it is read and cleared at once. Without it, the former
    // list is forgotten, and the order is purely random.
    if (!std::exchange(community.keeps_recommended, false)) told.clear();
    std::vector<UserSummary> users;
    // Leaves out friends and producers with an open request. One who was just asked thus
    // disappears from the list.
    for (UserSummary& user : Others(session))
        if (!Find(session.You(), user.user_id)) users.push_back(std::move(user));
    std::ranges::shuffle(users, session.chance);
    // Sorts by the place in the former list; producers who weren't in it all get its size as their
    // place and come last, still shuffled because the sort is stable. If the list was A, B, C and
    // A is now a friend, B and C come first, and chance fills the places behind them.
    std::ranges::stable_sort(users, {}, [&](const UserSummary& user) { return std::ranges::find(told, user.user_id) - told.begin(); });
    users.resize(std::min(users.size(), Recommended));
    told.clear();
    for (const UserSummary& user : users) told.push_back(user.user_id);
    return {std::move(users)};
}

// ---- comments and flowers ----

GetCommentListReply GetCommentList(Session& session, const GetCommentListArgs&) {
    // Delivers answers that are due before the list is read.
    SimulateOtherPlayers(session);
    GetCommentListReply reply;
    for (const CommentNote& note : session.You().community.comment_list)
        reply.comment_list.push_back({Other(session, note.user_id), note.create_date, note.text});
    return reply;
}

SendCommentReply SendComment(Session& session, const SendCommentArgs& args) {
    Other(session, args.target_user_id);
    if (HasBadWord(session.world, args.text)) throw CallError{Error::CommonNGWord};
    // The text itself isn't stored; what remains of it is the answer, which arrives later.
    Answer(session, args.target_user_id, session.world.answer_list);
    return {};
}

// Counts the stands of today in both directions, and those received on any day.
FlowerStandCountStatus CountStands(Session& session) {
    FlowerStandCountStatus count;
    for (const FlowerStand& stand : session.You().community.flower_list) {
        const bool isToday = Calendar{session.now}.IsToday(stand.sent_date);
        if (stand.is_recv) ++count.all_recv_count;
        if (isToday) ++(stand.is_recv ? count.recv_count : count.send_count);
    }
    return count;
}

FlowerStandStatus StandOf(Session& session, const FlowerStand& stand) {
    // The stand is described by the other producer in both directions; is_recv and target_user_id
    // tell who sent it to whom.
    const UserSummary user = Other(session, stand.user_id);
    return {.user_id = user.user_id,
            .name = user.name,
            .mst_achievement_id = user.mst_achievement_id,
            .comment = user.comment,
            .level = user.level,
            .lp = user.lp,
            .helper_card_list = user.helper_card_list,
            .favorite_card = user.favorite_card,
            .producer_rank = user.producer_rank,
            .is_friend = user.is_friend,
            .lounge_id = user.lounge_id,
            .lounge_user_state = user.lounge_user_state,
            .lounge_name = user.lounge_name,
            .create_date = user.create_date,
            .last_login_date = user.last_login_date,
            .target_user_id = stand.is_recv ? session.You().self.user_id : user.user_id,
            .is_recv = stand.is_recv,
            .sendable = IsSendable(session, user.user_id),
            .sent_date = stand.sent_date};
}

GetFlowerStandListReply GetFlowerStandList(Session& session, const GetFlowerStandListArgs&) {
    SimulateOtherPlayers(session);
    GetFlowerStandListReply reply{.flower_stand_count = CountStands(session), .friend_list = FriendsOf(session, FriendState::Accepted)};
    for (const FlowerStand& stand : session.You().community.flower_list) {
        auto& list = stand.is_recv ? reply.received_flower_stand_list : reply.sent_flower_stand_list;
        // The newest stands are at the front of the flower_list, so these are shown and the older
        // ones only counted. Of 25 received, 20 are listed and other_received_count is 5.
        if (list.size() < MostListed) list.push_back(StandOf(session, stand));
        else ++(stand.is_recv ? reply.other_received_count : reply.other_sent_count);
    }
    return reply;
}

SendFlowerStandReply SendFlowerStand(Session& session, const SendFlowerStandArgs& args) {
    if (!IsSendable(session, args.target_user_id)) throw CallError{Error::FriendSendFlowerStand};
    const FlowerStand stand{args.target_user_id, false, Time(session.now)};
    // Throws for an unknown producer, so it must come before the stand is stored.
    const FlowerStandStatus status = StandOf(session, stand);
    Receive(session.You().community, stand);
    Answer(session, args.target_user_id, session.world.thanks_list);
    // Counted after the stand was added, so the new one is included.
    return {CountStands(session), status};
}

}  // namespace

int FriendCount(const Player& player) {
    return int(std::ranges::count(player.community.acquaintance_list, FriendState::Accepted, &Acquaintance::state));
}

bool IsAway(const Session& session, const std::string& user_id) {
    const auto user = std::ranges::find(session.world.user_list, user_id, &UserSummary::user_id);
    // A producer who isn't in the list, or has no date that can be parsed, is never away.
    const auto last = user == session.world.user_list.end() ? std::nullopt : DateTime::Parse(user->last_login_date);
    return last && (session.now - *last).Days() >= 7;
}

UserSummary OtherProducer(Session& session, const std::string& user_id) { return Other(session, user_id); }

UserSummary OwnSummary(Session& session) {
    Player& player = session.You();
    // Makes sure that a favorite card is chosen, if she has any card, before it is looked up
    // below.
    ChooseCards(player);
    UserSummary user;
    user.user_id = player.self.user_id;
    user.name = player.self.name;
    user.level = player.self.level;
    user.lp = player.self.lp;
    user.comment = player.profile.comment;
    user.producer_rank = player.self.producer_rank;
    user.mst_achievement_id = player.profile.mst_achievement_id;
    user.create_date = player.self.first_time_date.empty() ? Time(session.now) : player.self.first_time_date;
    user.last_login_date = Time(session.now);
    const auto card = std::ranges::find(player.card_list, player.profile.favorite_card_id, &CardStatus::card_id);
    // A player without cards keeps the empty card of the new summary.
    if (card != player.card_list.end()) user.favorite_card = *card;
    user.favorite_card_before_awake = player.profile.favorite_card_before_awake;
    TellLounge(session, user);
    return user;
}

bool HasBadWord(const World& world, std::string text) {
    // The text is the function's own copy, so the caller's stays as it was. Without unsigned char,
    // bytes of letters beyond ASCII could be negative, for which tolower is undefined.
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    // The words in the list must be in lower case to be found. They also match inside longer
    // words, and an empty entry would match every text.
    return std::ranges::any_of(world.bad_word_list, [&](const std::string& word) { return text.find(word) != text.npos; });
}

void AddCommunityNews(Session& session, std::vector<LastUpdateDateStatus>& news) {
    SimulateOtherPlayers(session);
    const Community& community = session.You().community;
    std::string accepted, asked;
    for (const Acquaintance& known : community.acquaintance_list) {
        // The accept_date is empty until a friendship begins, and empty text doesn't win against a
        // date.
        accepted = std::max(accepted, known.accept_date);
        if (known.state == FriendState::Received) asked = std::max(asked, known.apply_date);
    }
    // New stands are put at the front, so the first one received is also the newest.
    const auto received = std::ranges::find(community.flower_list, true, &FlowerStand::is_recv);
    const auto add = [&](LastUpdateDateType type, const std::string& date) {
        // Without a date there is no news of this kind, so no entry is sent.
        if (!date.empty()) news.push_back({type, date});
    };
    add(LastUpdateDateType::Friend, accepted);
    add(LastUpdateDateType::FriendRequest, asked);
    // The comments are sorted from the newest on, so the first has the latest date.
    add(LastUpdateDateType::FriendComment, community.comment_list.empty() ? "" : community.comment_list[0].create_date);
    add(LastUpdateDateType::FlowerStand, received == community.flower_list.end() ? "" : received->sent_date);
}

// Connects the calls with their functions. The short ones are written here directly.
void AddSocialCalls(Calls& calls) {
    calls.On(UserService::GetSelfProfile, GetSelfProfile);
    calls.On(UserService::SetSelfProfile, SetSelfProfile);
    calls.On(UserService::GetProfile, GetProfile);
    calls.On(LiveService::GetRandomGuestList, [](Session& session, const GetRandomGuestListArgs&) {
        std::vector<UserSummary> guests = Others(session);
        std::ranges::shuffle(guests, session.chance);
        // The partition is stable, so the order within both groups stays random. With 3 friends,
        // the 12 guests are these and 9 others; with more than 12, chance decides which friends
        // appear.
        std::ranges::stable_partition(guests, &UserSummary::is_friend);  // friends come first
        guests.resize(std::min<size_t>(guests.size(), 12));
        return GetRandomGuestListReply{std::move(guests)};
    });
    calls.On(FriendService::GetFriendList, GetFriendList);
    calls.On(FriendService::RequestFriend, RequestFriend);
    calls.On(FriendService::AcceptFriend, AcceptFriend);
    calls.On(FriendService::RemoveFriend, RemoveFriend);
    calls.On(FriendService::GetRecommendUserList, GetRecommendUserList);
    calls.On(FriendService::GetCommentList, GetCommentList);
    calls.On(FriendService::SendComment, SendComment);
    calls.On(FriendService::GetFlowerStandList, GetFlowerStandList);
    calls.On(FriendService::GetFlowerStandCount,
             [](Session& session, const GetFlowerStandCountArgs&) { return GetFlowerStandCountReply{CountStands(session)}; });
    calls.On(FriendService::SendFlowerStand, SendFlowerStand);
    // The same check as for names and comments, so a text that passes here isn't refused there.
    calls.On(InspectService::CheckNGWord,
             [](Session& session, const CheckNGWordArgs& args) { return CheckNGWordReply{HasBadWord(session.world, args.text)}; });
}

}  // namespace StandIn
