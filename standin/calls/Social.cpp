// The player's profile and the other players, all of them made up.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

// Others are given in the texts with the kinds of their helpers' cards alone.
std::vector<UserSummary> Others(Session& session) {
    std::vector<UserSummary> users = session.world.user_list;
    Player owner;  // their cards are numbered apart from the player's
    for (UserSummary& user : users) {
        const auto fill = [&](CardStatus& card) {
            if (!card.mst_card_id) return;
            card = NewCard(session.world, owner, card.mst_card_id);
            card.is_awakened = user.level >= 60;
            Grow(session.world, card);
            card.level = std::clamp(user.level, 5, card.level_max);
            card.skill_level = std::min(1 + user.level / 10, card.skill_level_max);
            Grow(session.world, card);
        };
        for (HelperCardStatus& helper : user.helper_card_list) fill(helper.card);
        fill(user.favorite_card);
        user.helper_card_list.push_back({IdolType::All, user.favorite_card});  // for songs of all types
        if (!user.helper_card_list.empty()) user.helper_card = user.helper_card_list[0].card;
        user.last_login_date = Time(session.now);
    }
    return users;
}

GetSelfProfileReply GetSelfProfile(Session& session, const GetSelfProfileArgs&) {
    const Player& player = session.You();
    GetSelfProfileReply reply = player.profile;
    const auto card = [&](const std::string& id) {
        const auto found = std::ranges::find(player.card_list, id, &CardStatus::card_id);
        return found == player.card_list.end() ? CardStatus() : *found;
    };
    reply.favorite_card = card(reply.favorite_card_id);
    reply.helper_card = card(reply.helper_card_id);
    reply.helper_card_list.clear();
    for (const HelperCardID& helper : reply.helper_card_id_list) reply.helper_card_list.push_back({helper.idol_type, card(helper.card_id)});
    reply.album_count = int(player.card_list.size());
    return reply;
}

SetSelfProfileReply SetSelfProfile(Session& session, const SetSelfProfileArgs& args) {
    Player& player = session.You();
    GetSelfProfileReply& profile = player.profile;
    player.self.name = profile.name = args.name;
    profile.birthday = args.birthday;
    profile.is_birthday_public = args.is_birthday_public;
    profile.comment = args.comment;
    profile.favorite_card_id = args.favorite_card_id;
    profile.favorite_card_before_awake = args.favorite_card_before_awake;
    profile.helper_card_id = args.helper_card_id;
    profile.helper_card_id_list = args.helper_card_id_list;
    profile.mst_achievement_id = args.mst_achievement_id;
    return {};
}

GetProfileReply GetProfile(Session& session, const GetProfileArgs& args) {
    for (const UserSummary& user : Others(session)) {
        if (user.user_id != args.user_id && user.user_id != args.search_user_id) continue;
        return {.user_id = user.user_id,
                .search_id = user.user_id,
                .name = user.name,
                .comment = user.comment,
                .mst_achievement_id = user.mst_achievement_id,
                .lp = user.lp,
                .helper_card = user.helper_card,
                .helper_card_list = user.helper_card_list,
                .favorite_card = user.favorite_card,
                .producer_rank = user.producer_rank,
                .plv = user.level};
    }
    throw CallError{Error::UserNotFound};
}

}  // namespace

void AddSocialCalls(Calls& calls) {
    calls.On(UserService::GetSelfProfile, GetSelfProfile);
    calls.On(UserService::SetSelfProfile, SetSelfProfile);
    calls.On(UserService::GetProfile, GetProfile);
    calls.On(LiveService::GetRandomGuestList, +[](Session& session, const GetRandomGuestListArgs&) {
        std::vector<UserSummary> guests = Others(session);
        std::ranges::shuffle(guests, session.chance);
        guests.resize(std::min<size_t>(guests.size(), 12));
        return GetRandomGuestListReply{std::move(guests)};
    });
    calls.On(FriendService::GetRecommendUserList, +[](Session& session, const GetRecommendUserListArgs&) {
        return GetRecommendUserListReply{Others(session)};
    });
    calls.On(InspectService::CheckNGWord, +[](Session&, const CheckNGWordArgs& args) {
        return CheckNGWordReply{args.text.find("badword") != args.text.npos};
    });
}

}  // namespace StandIn
