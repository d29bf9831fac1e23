// Answers the calls for accounts, versions, settings, the login and its bonus, the tutorial, jewels and items.
#include <algorithm>
#include <array>

#include "engine/core/Format.h"
#include "engine/device/DeviceInfo.h"
#include "standin/EventRules.h"
#include "standin/LiveRules.h"
#include "standin/Missions.h"

namespace StandIn {
namespace {

using namespace Method;

Player NewPlayer(const World& world, DateTime now) {
    Player player = world.start;
    // The exchange empties the player's list first, so the loop walks the old list while Give
    // fills the new one. The start list holds just an id and an amount for an item, and Give makes
    // the full entry from them.
    for (const ItemStatus& item : std::exchange(player.item_list, {})) Give(world, player, item.mst_item_id, item.amount);
    GiveStart(world, player);
    // The copied presents are dropped and sent anew with the present time. The loop reads them
    // from world.start, since SendPresent changes the player's own list.
    player.present_list.clear();
    for (const PresentStatus& present : world.start.present_list) SendPresent(world, player, present, now);
    return player;
}

GetVersionReply GetVersion(Session& session, const GetVersionArgs&) {
    GetVersionReply reply = session.world.version;
    // The folder name is appended directly, so session.root must end with a slash.
    const std::string web = session.root + "web/";
    reply.game_url = session.root;
    reply.webview_url = web;
    reply.store_url = web + "store";
    reply.terms_url = web + "terms";
    reply.policy_url = web + "policy";
    if (const EventMaster* event = EventNow(session); event && !event->title_image.empty()) {
        reply.title_image_url = session.root + "pictures/" + event->title_image;
        reply.title_cue_name = event->title_cue;
    }
    return reply;
}

// Creates the account and returns the two values that Login asks for later: the id finds the
// account, the secret proves that the caller owns it.
RegisterReply Register(Session& session, const RegisterArgs&) {
    session.player = &session.accounts.Create(NewPlayer(session.world, session.now));
    return {session.player->self.user_id, session.player->secret};
}

// Proposes a picture quality that the device can show smoothly. Called at each login, since an account may have moved to another device.
void ProposeQuality(const World& world, GetSelfReply& self, const std::string& device) {
    const GetSelfReply& usual = world.start.self;
    const bool isWeak = device == DeviceInfo::DesktopWithoutCard;
    // The usual value is written back too, so an account that moves from a weak device to a
    // stronger one gets the better quality again.
    self.default_live_quality = isWeak ? LiveQuality::Light3D : usual.default_live_quality;
    self.tutorial_live_quality = isWeak ? LiveQuality::Light3D : usual.tutorial_live_quality;
    self.default_lumeth_quality = isWeak ? LumethQuality::Standard : usual.default_lumeth_quality;
    self.default_mv_quality = isWeak ? MvQuality::Standard : usual.default_mv_quality;
}

LoginReply Login(Session& session, const LoginArgs& args) {
    Player* player = session.accounts.Find(args.user_id);
    // An empty secret must not count as a move: transfer_secret is empty again after a move, and
    // the two would match. moving_secret covers a lost reply: if the new device calls again with
    // the same transfer secret, it is still recognized and gets another new secret.
    const bool isMoving = player && !args.secret.empty() && (player->transfer_secret == args.secret || player->moving_secret == args.secret);
    if (!player || (player->secret != args.secret && !isMoving)) throw CallError{Error::AuthInvalidSecret};
    session.player = player;
    if (isMoving) {  // with a new secret, the former device can't log in again
        player->secret = NewSecret();
        player->moving_secret = args.secret;
        player->transfer_secret.clear();
    }
    player->token = NewSecret();
    player->self.last_login_date = Time(session.now);
    // Corrects dates that are too late. They were written while the machine's clock was ahead.
    if (const DateTime full = DateTime::Parse(player->self.full_recover_date).value_or(session.now);
        full > session.now.AddSeconds(player->self.max_vitality * player->self.auto_recover_interval))
        SetVitality(*player, session.now, player->self.max_vitality);
    if (DateTime::Parse(player->self.first_time_date).value_or(session.now) > session.now) player->self.first_time_date = Time(session.now);
    ProposeQuality(session.world, player->self, args.device_name);
    RenewIdols(session.world, *player);
    RenewGoods(session.world, *player);
    RenewSongs(session.world, *player, session.now);
    RenewMissions(session.world.missions, player->progress);
    GiveStories(session.world, *player, session.now);
    // The secret is sent only after a move. Otherwise the field is empty, because the secret that
    // the client used stays valid.
    return {player->token, isMoving ? player->secret : ""};
}

GetAssetVersionReply GetAssetVersion(Session& session, const GetAssetVersionArgs&) {
    return {session.root + "assets/", std::string(ContentFiles::CatalogueName), session.content.Version()};
}

// The poster in the rooms: that of the event whose pages are open, if any.
LumethPosterStatus PosterOf(const Session& session) {
    const EventMaster* master = EventOpen(session);
    if (!master) return {};
    const EventStatus& event = master->event;
    // The number is padded to four digits: event 7 gives "lumeth_poster_event_0007". The poster's
    // dates are those of the event's pages, not those of play.
    return {event.mst_event_id, Format("lumeth_poster_event_{0:D4}", event.mst_event_id), event.page_begin_date, event.page_end_date};
}

// Gives the bonuses once a day. A further call on the same day gets just the date and the poster.
// login_days counts the days with a bonus, not the calls, and the place in each bonus list follows
// from it.
ExecuteLoginBonusReply ExecuteLoginBonus(Session& session, const ExecuteLoginBonusArgs&) {
    Player& player = session.You();
    ExecuteLoginBonusReply reply;
    reply.next_login_date = Time(Calendar{session.now}.Tomorrow());
    reply.lumeth_poster = PosterOf(session);
    // The old date must be read before the next line overwrites it. If it can't be parsed, `due`
    // is empty and the bonus is given at once. The new date is stored even when no bonus is due,
    // so a date too far ahead comes back to tomorrow.
    const auto due = DateTime::Parse(player.self.next_login_date);
    player.self.next_login_date = reply.next_login_date;
    if (due && session.now < *due) return reply;

    GiveStories(session.world, player, session.now);
    // `logins` is the count before this login, so it is 0 on the first day.
    const int logins = player.login_days++;
    // The loop works on copies, because the states and cues written below are for this player,
    // while the world's list is shared.
    for (LoginBonusStatus bonus : session.world.login_bonus_list) {
        // The first login bonus never ends. The others are for new players, from their second day on.
        const bool isEndless = bonus.mst_login_bonus_schedule_id == 1;
        // The endless bonus starts over after its last item: with 7 items and logins = 9, day %
        // days is 2, so two items are marked as received and the third is today's. Another bonus
        // with 7 items begins at logins = 1 with day 0, ends at logins = 7 with day 6, and is left
        // out from then on.
        const int days = int(bonus.login_bonus_item_list.size()), day = isEndless ? logins : logins - 1;
        if (!isEndless && (day < 0 || day >= days)) continue;
        for (int i = 0; i < days; ++i) {
            LoginBonusItemStatus& item = bonus.login_bonus_item_list[size_t(i)];
            item.day = i + 1;
            item.reward_item_state = i < day % days    ? RewardItemState::Achieved
                                     : i == day % days ? RewardItemState::Achieve
                                                       : RewardItemState::NotAchieved;
            // The other items are just marked for display; today's alone goes to the present box.
            if (i != day % days) continue;
            PresentStatus present{.comment = "Login bonus", .amount = item.amount, .present_type = PresentType::Item};
            present.item.mst_item_id = item.mst_item_id;
            SendPresent(session.world, player, std::move(present), session.now);
        }
        bonus.is_last_day = !isEndless && day == days - 1;
        if (isEndless) {
            const bool isFull = day % days == days - 1;
            // The remainders pick the voice lines in turn. On day 5 they give
            // "loginbonus_hello_002" and "loginbonus_tomorrow_003". The last item of a round has
            // lines of its own.
            bonus.cue_name1 = isFull ? "loginbonus_last_001" : Format("loginbonus_hello_00{0}", 1 + day % 4);
            bonus.cue_name2 = isFull ? "loginbonus_next_001" : Format("loginbonus_tomorrow_00{0}", 1 + day % 3);
        } else {
            bonus.cue_name1 = bonus.is_last_day ? "loginbonus_welcome_003" : "loginbonus_welcome_001";
            bonus.cue_name2 = "loginbonus_welcome_002";
        }
        reply.login_bonus_list.push_back(std::move(bonus));
    }
    return reply;
}

// The first live was played without the server, which counts it now. Of the first three in `unit`, the one of type `first` danced in the middle.
void RewardFirstLive(Session& session, IdolType first) {
    constexpr int Exp = 50, Money = 2000, Fans = 60, LessonTicket = 200, PrincessCrystal = 31, LiveCost = 15;
    // These lists go by place in the unit, not by idol. The first entry is for the idol in the
    // middle, so `unit` must have its final order before they are used.
    constexpr int FansOfIdols[] = {37, 19, 19, 18, 18}, Awakening[] = {8, 4, 4, 4, 4}, Affection[] = {50, 30, 30, 30, 30};
    std::array unit{14, 15, 16, 51, 52};
    Player& player = session.You();
    // What the player has now is computed from the time, since the stored vitality may be out of
    // date.
    SetVitality(player, session.now, VitalityNow(player, session.now) - LiveCost);
    Earn(session, Exp, Money, Fans);
    Give(session.world, player, LessonTicket, 1);
    Give(session.world, player, PrincessCrystal, 1);
    if (!player.song_list.empty()) player.song_list.front().is_played = true;
    const auto idolOf = [&](int id) { return std::ranges::find(player.idol_list, id, &IdolStatus::mst_idol_id); };
    // The search covers the first three places. If none of these idols is of type `first`,
    // `middle` stays at the fourth place and the order isn't changed.
    const auto middle =
        std::find_if(unit.begin(), unit.begin() + 3, [&](int id) { return idolOf(id) != player.idol_list.end() && idolOf(id)->idol_type == first; });
    // Moves the chosen idol to the front and keeps the order of the others: if 16 is chosen, 14,
    // 15, 16, 51, 52 becomes 16, 14, 15, 51, 52.
    if (middle != unit.begin() + 3) std::rotate(unit.begin(), middle, middle + 1);
    std::vector<UnitIdolStatus> members;
    for (size_t i = 0; i < unit.size(); ++i) {
        const auto idol = idolOf(unit[i]);
        const auto card = std::ranges::find(player.card_list, unit[i], &CardStatus::mst_idol_id);
        if (idol == player.idol_list.end() || card == player.card_list.end()) throw CallError{Error::InvalidMasterdata};
        idol->fan += FansOfIdols[i];
        // Affection is raised to this value, not by it, so a higher one stays. The awakening gauge
        // below works the same way, while fans are added.
        idol->affection = std::max(idol->affection, Affection[i]);
        // Comes after fans and affection have been raised, so that it sees the new values.
        ReleaseMemorial(player, *idol, session.now);
        card->awakening_gauge = std::max(card->awakening_gauge, Awakening[i]);
        // A card without a costume id gets the idol's own number as its costume.
        members.push_back({card->card_id, card->mst_costume_id ? card->mst_costume_id : unit[i]});
    }
    // The unit is replaced only when all five members have been found.
    if (!player.unit_list.empty()) player.unit_list[0].idol_list = std::move(members);
}

FinishTutorialReply FinishTutorial(Session& session, const FinishTutorialArgs& args) {
    Player& player = session.You();
    // The flag keeps the rewards from being given twice: a repeated call just changes the name and
    // comment. It must therefore be set after this check.
    if (!player.self.is_tutorial_finished) RewardFirstLive(session, args.idol_type);
    player.self.name = player.profile.name = args.name;
    player.profile.comment = args.comment;
    player.self.is_tutorial_finished = true;
    return {player.card_list, player.unit_list, player.item_list};
}

SetTutorialProgressReply SetTutorialProgress(Session& session, const SetTutorialProgressArgs& args) {
    // The flag is set here but never taken back. Once it is set, FinishTutorial gives no rewards
    // for the first live. The phase isn't stored, just returned.
    if (args.is_finished) session.You().self.is_tutorial_finished = true;
    return {args.phase_id, args.is_finished, args.type_name};
}

}  // namespace

// Connects each method with its handler. Handlers that work on an account get it from
// session.You(); those that a client needs before its login, such as GetVersion and Register, do
// without it.
void AddAccountCalls(Calls& calls) {
    calls.On(GameService::GetVersion, GetVersion);
    calls.On(AuthService::Register, Register);
    calls.On(AuthService::Login, Login);
    calls.On(AuthService::GetTransferURL,
             [](Session& session, const GetTransferURLArgs&) { return GetTransferURLReply{session.root + "web/transfer"}; });
    calls.On(UserService::GetConnectURL, [](Session& session, const GetConnectURLArgs&) {
        const Player& player = session.You();
        // Login replaces the token, so an address from before the latest login carries an old one.
        return GetConnectURLReply{player.self.is_connected_zelqid, session.root + "web/connect?" + player.token};
    });
    calls.On(AssetService::GetAssetVersion, GetAssetVersion);
    calls.On(LoginBonusService::ExecuteLoginBonus, ExecuteLoginBonus);
    calls.On(TutorialService::FinishTutorial, FinishTutorial);
    calls.On(TutorialService::SetTutorialProgress, SetTutorialProgress);

    calls.On(UserService::GetSelf, [](Session& session, const GetSelfArgs&) {
        Player& player = session.You();
        player.self.vitality = VitalityNow(player, session.now);
        player.self.user_recognition = RecognitionOf(player);
        // A copy, because the player's own record must keep the total exp, from which later calls
        // compute again.
        GetSelfReply self = player.self;  // the client gets only the exp of the current level
        const GameSetting& rule = session.world.game_setting;
        const int begin = ExperienceFor(rule, self.level);
        // If level 3 begins at 200 exp and level 4 at 350, a player with 260 gets exp 60 and
        // next_exp 150. next_exp is thus the length of the whole level, not what is left of it.
        self.exp -= begin;
        self.next_exp = ExperienceFor(rule, self.level + 1) - begin;
        return self;
    });
    calls.On(GameSettingService::GetSetting,
             [](Session& session, const GetSettingArgs&) { return GetSettingReply{session.world.game_setting, PosterOf(session)}; });
    calls.On(GameSettingService::GetItemDays, [](Session& session, const GetItemDaysArgs&) {
        GetItemDaysReply reply;
        for (int day = 0; day < 7; ++day) {  // some days in advance, for clients that stay open
            const Calendar then{session.now.AddDays(day)};
            reply.item_day_list.push_back({TypeOfDay(then), Time(then.Today()), Time(then.Tomorrow())});
        }
        return reply;
    });
    calls.On(JewelService::GetJewel, [](Session& session, const GetJewelArgs&) { return GetJewelReply{session.You().jewel}; });
    calls.On(ItemService::GetItemList, [](Session& session, const GetItemListArgs&) { return GetItemListReply{ListItems(session)}; });

    calls.On(UserService::GetRecordTimeList,
             [](Session& session, const GetRecordTimeListArgs&) { return GetRecordTimeListReply{session.You().record_time_list}; });
    calls.On(UserService::RecordTime, [](Session& session, const RecordTimeArgs& args) {
        // Must be a reference, so that the new entry and time end up in the player's list.
        auto& list = session.You().record_time_list;
        auto found = std::ranges::find(list, args.kind, &RecordTimeStatus::kind);
        // insert may move the list in memory, so `found` has to take the iterator that it returns.
        // Each kind has one entry, whose time is overwritten by later calls.
        if (found == list.end()) found = list.insert(found, {args.kind, ""});
        found->time = Time(session.now);
        return RecordTimeReply{*found};
    });
}

}  // namespace StandIn
