/*
 * Turns what the player does into mission progress and gives the rewards. CountForMissions raises
 * a counter named after the call. UpdateMissions then measures the player's state and counters,
 * and compares them with the values that progress.measured kept from the previous count.
 * BeginPeriods runs before that, so that growth goes to the new day or week. Completed missions
 * wait in untold_list until a reply can carry them. RenewMissions exchanges the player's missions
 * for those of the world, but keeps her progress.
 */
#include "standin/Missions.h"

#include <fnmatch.h>

#include <algorithm>
#include <array>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "standin/Producers.h"

namespace StandIn {
namespace {

using namespace Method;

// Types other than Daily get the week, so callers check IsPeriodic first.
std::pair<DateTime, DateTime> PeriodOf(DateTime now, MissionType type) {
    const Calendar calendar{now};
    if (type == MissionType::Daily) return {calendar.Today(), calendar.Tomorrow()};
    return {calendar.Week(), calendar.Week().AddDays(7)};
}

bool IsPeriodic(MissionType type) { return type == MissionType::Daily || type == MissionType::Weekly; }

int SumOf(const std::vector<SongStatus>& songs, auto valueOf) {
    int sum = 0;
    for (const SongStatus& song : songs)
        for (const CourseStatus& course : song.course_list) sum += valueOf(course);
    return sum;
}

// Copies the progress from the player's own missions.
void CopyProgress(std::vector<MissionStatus>& missions, const std::vector<MissionStatus>& own) {
    const auto idOf = [](const MissionStatus& mission) {
        return std::array{mission.mst_mission_id, mission.mst_panel_mission_id, mission.mst_idol_mission_id};
    };
    for (MissionStatus& mission : missions) {
        const auto before = std::ranges::find(own, idOf(mission), idOf);
        if (before == own.end()) continue;
        // Goal, class and rewards stay as the world has them. The kept create_date tells
        // BeginPeriods that a period is still the same, so a login doesn't reset progress.
        mission.progress = before->progress;
        mission.mission_state = before->mission_state;
        mission.create_date = before->create_date;
        mission.update_date = before->update_date;
        mission.finish_date = before->finish_date;
    }
}

// Limited missions start again when their schedule has a new begin date.
bool IsHeldAgain(const MissionScheduleStatus& own, const MissionScheduleStatus& written) {
    return written.mission_type == MissionType::Limited && written.begin_date != own.begin_date;
}

// The song stays the same all day, since update_date holds the day of the last choice. The day
// number picks it: with 7 songs, day 100 gives index 100 % 7 = 2. Without songs nothing is stored,
// and the next count tries again.
void ChooseSongOfDay(Session& session) {
    Player& player = session.You();
    const Calendar calendar{session.now};
    const std::string today = Time(calendar.Today());
    if (player.self.challenge_song.update_date == today) return;
    std::vector<int> songs;
    for (const SongStatus& song : player.song_list)
        if (song.song_type != SongType::Event) songs.push_back(song.mst_song_id);
    if (!songs.empty()) player.self.challenge_song = {songs[size_t(calendar.DayNumber()) % songs.size()], today};
}

void BeginPeriods(Session& session) {
    Progress& progress = session.You().progress;
    const MissionWorld& world = session.world.missions;
    for (MissionScheduleStatus& schedule : progress.schedule_list) {
        const auto held = std::ranges::find(world.schedule_list, schedule.mst_mission_schedule_id, &MissionScheduleStatus::mst_mission_schedule_id);
        // Replaces the missions too, so the progress of the last time is gone.
        if (held != world.schedule_list.end() && IsHeldAgain(schedule, *held)) schedule = *held;
        for (MissionStatus& mission : schedule.mission_list) {
            if (!IsPeriodic(mission.mission_type)) continue;
            const std::string begin = Time(PeriodOf(session.now, mission.mission_type).first);
            // create_date marks the period to which the progress belongs. The exchange stores the
            // new begin and returns the old one; if they are equal, the period still runs and the
            // progress stays.
            if (std::exchange(mission.create_date, begin) == begin) continue;
            mission.progress = 0;
            mission.mission_state = MissionState::Progress;
        }
        if (!IsPeriodic(schedule.mission_type)) continue;
        const auto [begin, end] = PeriodOf(session.now, schedule.mission_type);
        schedule.begin_date = Time(begin);
        schedule.end_date = Time(end);
    }
    ChooseSongOfDay(session);
    MissionSummaryStatus& summary = session.You().self.mission_summary;
    if (summary.current_mst_panel_mission_sheet_id == 0 && !progress.panel_sheet_list.empty())
        summary.current_mst_panel_mission_sheet_id = progress.panel_sheet_list[0].mst_panel_mission_sheet_id;
}

}  // namespace

// Missions that the world no longer has vanish with the old lists. Counters and measured values
// stay, so no growth is lost.
void RenewMissions(const MissionWorld& world, Progress& progress) {
    MissionWorld now = world;
    // Each new schedule is compared with all of the player's, whatever their ids. A Limited one
    // takes progress just from those with the same begin date.
    for (MissionScheduleStatus& schedule : now.schedule_list)  // a mission may have moved here from another schedule
        for (const MissionScheduleStatus& own : progress.schedule_list)
            if (!IsHeldAgain(own, schedule)) CopyProgress(schedule.mission_list, own.mission_list);
    for (PanelMissionSheetStatus& sheet : now.panel_sheet_list) {
        const auto own =
            std::ranges::find(progress.panel_sheet_list, sheet.mst_panel_mission_sheet_id, &PanelMissionSheetStatus::mst_panel_mission_sheet_id);
        if (own != progress.panel_sheet_list.end()) CopyProgress(sheet.mission_list, own->mission_list);
    }
    CopyProgress(now.idol_mission_list, progress.idol_mission_list);
    progress.schedule_list = std::move(now.schedule_list);
    progress.panel_sheet_list = std::move(now.panel_sheet_list);
    progress.idol_mission_list = std::move(now.idol_mission_list);
}

// These measures and "affection/IDOL" are computed from the player's state. All others are names of counters; "A+B" is the sum of several.
static constexpr std::pair<std::string_view, double (*)(const Player&)> Attainments[] = {
    {"level", [](const Player& player) { return double(player.self.level); }},
    {"fans", [](const Player& player) { return double(player.self.lumeth_fan); }},
    {"recognition", [](const Player& player) { return RecognitionOf(player); }},
    {"awakened", [](const Player& player) { return double(std::ranges::count(player.card_list, true, &CardStatus::is_awakened)); }},
    {"lives", [](const Player& player) { return double(SumOf(player.song_list, [](const CourseStatus& course) { return course.clear; })); }},
    {"stories", [](const Player& player) { return double(StoriesRead(player)); }},
    {"songs", [](const Player& player) { return double(std::ranges::count(player.song_list, true, &SongStatus::is_cleared)); }},
    {"friends", [](const Player& player) { return double(FriendCount(player)); }}};

static const auto* Attained(std::string_view measure) {
    const auto found = std::ranges::find(Attainments, measure, &std::pair<std::string_view, double (*)(const Player&)>::first);
    return found == std::end(Attainments) ? nullptr : found;
}

// Tries the table, then the affection prefix, then counters. A counter that doesn't exist yet adds
// nothing: if A is 3 and B is missing, "A+B" gives 3.
double MeasureOf(const Player& player, const std::string& measure) {
    if (const auto* attained = Attained(measure)) return attained->second(player);
    if (measure.starts_with(AffectionOf)) {
        const auto idol =
            std::ranges::find(player.idol_list, Numbers::ParseInt(measure.substr(AffectionOf.size())).value_or(0), &IdolStatus::mst_idol_id);
        return idol == player.idol_list.end() ? 0 : idol->affection;
    }
    double sum = 0;
    for (const std::string& counter : Strings::Split(measure, "+"))
        if (const double* count = player.progress.counters.Find(counter)) sum += *count;
    return sum;
}

// Each part of a sum must be a call that is counted or fit a form in `besides`: "job/3" does,
// "job/5" doesn't. Read-only calls are refused because CountForMissions returns before counting
// them. Names from the table can't be parts, since MeasureOf looks parts up among the counters.
bool IsMeasure(const std::string& measure) {
    static const Calls calls;
    const auto isCounted = [](const std::string& counter) {
        static constexpr const char* besides[] = {"song of the day", "other cards to lend", "bond", "job/[1-4]", "full/[1-6]"};
        return (calls.Knows(counter) && !Method::IsReadOnly(counter)) ||
               std::ranges::any_of(besides, [&](const char* form) { return fnmatch(form, counter.c_str(), 0) == 0; });
    };
    return Attained(measure) || measure.starts_with(AffectionOf) || std::ranges::all_of(Strings::Split(measure, "+"), isCounted);
}

std::vector<MissionRewardStatus> Reward(Session& session, std::vector<MissionRewardStatus> rewards) {
    Player& player = session.You();
    for (MissionRewardStatus& reward : rewards) {
        const bool hasSong = std::ranges::count(player.song_list, reward.mst_song_id, &SongStatus::mst_song_id) > 0;
        // The reward becomes an item, so the first branch below sends it as a present, and the
        // returned list shows the jewels. If the price is 0, it stays a song and gives nothing.
        if (const int price = hasSong ? PriceOf(session.world, reward.mst_song_id) : 0)
            reward = {.mst_item_id = JewelItem, .item_type_id = int(ItemType::Jewel), .amount = price};
        PresentStatus present{.comment = "Mission", .amount = reward.amount};
        if (reward.mst_item_id != 0) {
            present.present_type = PresentType::Item;
            present.item.mst_item_id = reward.mst_item_id;
            SendPresent(session.world, player, present, session.now);
        } else if (reward.mst_card_id != 0) {
            present.present_type = PresentType::Card;
            present.card.mst_card_id = reward.mst_card_id;
            SendPresent(session.world, player, present, session.now);
        } else if (reward.mst_song_id != 0) {
            if (!hasSong) GiveSong(session.world, player, reward.mst_song_id);
        } else if (reward.mst_achievement_id != 0) {
            GiveTitle(player, reward.mst_achievement_id);
        }
    }
    return rewards;
}

// Periods must begin before the count, or growth would be added to old progress and then erased.
// Measures are taken before rewards are given, so what rewards change shows at the next count.
void UpdateMissions(Session& session) {
    Player& player = session.You();
    Progress& progress = player.progress;
    BeginPeriods(session);
    OrderedMap<int, std::pair<double, double>> values;  // key: the mission class; value: its total, and the growth since the previous count
    for (const MissionClass& kind : session.world.missions.class_list) {
        const double value = MeasureOf(player, kind.measure);
        const double* before = progress.measured.Find(kind.measure);
        // A fall counts as no growth: from 12 friends to 10 adds 0, and back to 12 adds 2. A
        // measure without an earlier value grows by its whole value.
        values[kind.mst_mission_class_id] = {value, std::max(value - (before ? *before : 0), 0.0)};
    }
    // This needs its own loop, because classes may share a measure: if the first stored the new
    // value at once, the next would find no growth.
    for (const MissionClass& kind : session.world.missions.class_list) progress.measured[kind.measure] = values[kind.mst_mission_class_id].first;

    // A mission counts either everything ever done, or only what was done since it began.
    const auto count = [&](MissionStatus& mission, bool isFromNow) {
        if (mission.mission_state >= MissionState::Goal) return false;
        const auto [value, added] = values[mission.mst_mission_class_id];
        // With progress 3, growth 2 and goal 5, a mission that counts from its beginning reaches
        // its goal. One that counts everything takes the total, whatever its progress was.
        mission.progress = isFromNow ? mission.progress + added : value;
        mission.mission_state = MissionState::Progress;
        if (mission.progress < mission.goal) return false;
        mission.mission_state = MissionState::Goal;
        mission.finish_date = Time(session.now);
        return true;
    };
    // `count` returns true just when the goal is reached, so the reward isn't repeated at later
    // counts. The copy for the client is made after the state has changed.
    const auto complete = [&](MissionStatus& mission, bool isFromNow) {
        if (!count(mission, isFromNow)) return;
        mission.mission_state = MissionState::Completed;
        Reward(session, mission.mission_reward_list);
        progress.untold_list.push_back(mission);
    };
    for (MissionScheduleStatus& schedule : progress.schedule_list) {
        // Growth outside these dates is lost to missions that count from their beginning, since
        // `measured` moves on regardless.
        if (!Calendar{session.now}.IsWithin(schedule.begin_date, schedule.end_date)) continue;
        for (MissionStatus& mission : schedule.mission_list) complete(mission, schedule.mission_type != MissionType::None);
    }
    for (MissionStatus& mission : progress.idol_mission_list) complete(mission, false);
    // Panel missions stop at Goal: here they are neither rewarded nor put on untold_list.
    for (PanelMissionSheetStatus& sheet : progress.panel_sheet_list)
        for (MissionStatus& mission : sheet.mission_list) count(mission, false);
}

std::string CountForMissions(Session& session, const std::string& method, std::string reply) {
    if (!session.player || Method::IsReadOnly(method)) return reply;
    Progress& progress = session.You().progress;
    // The counter has the call's name, so a mission class can use that name as its measure.
    progress.counters[method] += session.actionCount;
    UpdateMissions(session);

    // After these calls the client doesn't show completed missions, so a later reply reports them.
    static constexpr std::string_view silent[] = {
        FriendService::RequestFriend,  FriendService::SendComment,   UserService::SetSelfProfile,   UnitService::SetUnit,
        StoryService::FinishMainStory, StoryService::FinishMemorial, LoungeService::SendLoungeChat,
    };
    const bool isSilent = std::ranges::count(silent, method);
    constexpr std::string_view none = "\"mission_list\":[]";
    // The reply must contain the empty list in exactly this spelling. If it doesn't, or the call
    // is silent, untold_list is kept for a later reply.
    const size_t place = isSilent || progress.untold_list.empty() ? reply.npos : reply.find(none);
    if (place == reply.npos) return reply;
    reply.replace(place, none.size(), "\"mission_list\":" + Json::Write(progress.untold_list));
    progress.untold_list.clear();
    return reply;
}

}  // namespace StandIn
