/*
 * Loads the game's master data from a folder and completes it. World::Load first lays the JSON
 * files over an empty World, with times in their strings worked out by the calendar, and then adds
 * the card titles, the copies of song data and the dates of events. These later steps go through
 * lists that the files fill, so they must run after ReadOver. The descriptions at the end tell
 * which members of each type take part in reading and writing.
 */
#include "standin/World.h"

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/core/WholeRecord.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace StandIn {

namespace {

// Tries the text between each quotation mark and the next one as a time, and replaces it if the
// calendar can read it. It doesn't track which marks open a string: the text between two strings
// is tried as well, and stays as it is when it isn't a time.
std::string WithTimes(const std::string& text, const Calendar& calendar) {
    std::string filled;
    size_t done = 0;
    for (size_t at = text.find('"'); at != text.npos; at = text.find('"', at + 1)) {
        const size_t end = text.find('"', at + 1);
        // The last mark has no partner, so there is nothing to read after it.
        const auto time = end == text.npos ? std::nullopt : calendar.Read(std::string_view(text).substr(at + 1, end - at - 1));
        if (!time) continue;
        // Copies everything since the last replacement up to and including the opening mark, then
        // the time. In {"a": "X"}, with X a time, these are the characters 0 to 6, and done
        // becomes 8, the closing mark, which is copied with the rest.
        filled += text.substr(done, at + 1 - done) + Time(*time);
        done = end;
    }
    return filled + text.substr(done);
}

// Derives all dates of an event from the day on which its turn begins, so the data only needs the
// turn.
void SetDates(EventMaster& master, const Calendar& calendar) {
    const DateTime begin = calendar.Turn(master.turn);
    // Gives the last second before the given day, counted from 0 at the beginning. If the event
    // begins on June 1 at 0:00, untilDay(1) is June 1, 23:59:59, so a period ends just before the
    // next one begins.
    const auto untilDay = [&](int day) { return Time(begin.AddDays(day).AddSeconds(-1)); };
    EventStatus& event = master.event;
    event.begin_date = event.page_begin_date = Time(begin);
    event.end_date = untilDay(EventMaster::DaysOfPlay);
    event.page_end_date = untilDay(EventMaster::DaysOfPages);
    // From the third day on, players can pay a multiple of the price of the event's song, or of a tour's live or job, for more points.
    if (master.mst_song_id) {
        event.boost_begin_date = Time(begin.AddDays(2));
        // This copies end_date, so it must come after that is set.
        event.boost_end_date = event.end_date;
    }
    for (int day = 0; day < int(master.schedule_list.size()); ++day) {
        EventScheduleStatus& schedule = master.schedule_list[size_t(day)];
        schedule.mst_event_id = event.mst_event_id;
        // Event 12 gets the IDs 1201, 1202 and so on. They stay distinct from those of event 13 as
        // long as a schedule has at most 100 days.
        schedule.mst_event_schedule_id = event.mst_event_id * 100 + day + 1;
        schedule.resource_id = Format("board_{0}", day + 1);
        schedule.begin_date = Time(begin.AddDays(day));
        schedule.end_date = untilDay(day + 1);
        // This is worked out once, for the calendar's moment: a World that is kept while time goes
        // on doesn't update it.
        schedule.is_finished = calendar.now >= begin.AddDays(day + 1);
    }
}

// Gives the events their dates, and then hands these on to the missions and stories that belong to
// them. It appends to the mission schedules, so a second run on the same World would add them
// twice.
void SetDates(World& world, const Calendar& calendar) {
    constexpr int FirstOfEvents = 100;  // mission schedules with smaller ids don't belong to events
    for (EventMaster& master : world.event_master_list) {
        // This must come first, as the rest of the loop copies the dates that it sets.
        SetDates(master, calendar);
        const EventStatus& event = master.event;
        if (!master.mission_list.empty())
            world.missions.schedule_list.push_back(
                {FirstOfEvents + event.mst_event_id, event.begin_date, event.end_date, master.mission_list, MissionType::Limited});
        for (EventStoryStatus& story : world.event_story_list) {
            if (story.mst_event_id != event.mst_event_id) continue;
            // The last story of an event opens when play ends, the others when the event begins.
            story.begin_date = IsEpilogue(world, story) ? event.end_date : event.begin_date;
            story.end_date = event.end_date;
            story.page_begin_date = event.page_begin_date;
            story.page_end_date = event.page_end_date;
        }
    }
}

// Copies each song's master data into its member mst_song and into the chapters that give the song, and a part of it into the shop's offer.
void FillSongs(World& world) {
    for (SongStatus& song : world.song_list) {
        // The values are matched by position, so their order must follow the order of the members
        // in the type of mst_song.
        song.mst_song = {song.mst_song_id, song.sort_id,  song.resource_id, song.idol_type, song.song_type,
                         song.kind,        song.stage_id, song.stage_ts_id, song.bpm};
        // The chapters copy mst_song, so it has to be filled in before this loop.
        for (MainStoryStatus& story : world.main_story_list)
            if (story.reward_song_id == song.mst_song_id) story.reward_song = song.mst_song;
        // The comma joins both assignments into one statement, so both depend on the condition.
        for (SalesSongStatus& offer : world.sales_song_list)
            if (offer.mst_song_id == song.mst_song_id) offer.resource_id = song.resource_id, offer.idol_type = song.idol_type;
    }
}

// Reads titles from lines like "ld_card_name_12 = Goodnight, Spotlight - Mirea".
void ReadCardTitles(const std::string& texts, World& world) {
    // The example above gives card 12 the title "Goodnight, Spotlight": the part after the last "
    // - " is dropped.
    constexpr std::string_view key = "ld_card_name_", is = " = ", of = " - ";
    for (const std::string& line : Strings::Split(texts, "\n")) {
        const size_t value = line.find(is);
        // The key contains no " = ", so in a line that passes, the separator lies behind the key,
        // and the length in the next statement can't become negative.
        if (!line.starts_with(key) || value == line.npos) continue;
        const auto card = Numbers::ParseInt(std::string_view(line).substr(key.size(), value - key.size()));
        const std::string name = line.substr(value + is.size());
        // The search runs from the end, so "Day - Night - Mirea" keeps "Day - Night". Without any
        // " - ", rfind gives npos and the whole name stays. If a card occurs twice, the later line
        // wins.
        if (card) world.card_title_list[*card] = name.substr(0, name.rfind(of));
    }
}

}  // namespace

// True for the story with the highest number in its event, so an event's only story counts as an
// epilogue, too. The story is compared with itself as well, which does no harm because the numbers
// must differ.
bool IsEpilogue(const World& world, const EventStoryStatus& story) {
    return std::ranges::none_of(world.event_story_list, [&](const EventStoryStatus& other) {
        return other.mst_event_id == story.mst_event_id && other.number > story.number;
    });
}

// Reads the JSON files one after the other into the same World, in the order in which Files::List
// gives them, so the data can be spread over several files.
void World::ReadOver(const std::string& folder, const Calendar& calendar) {
    for (const std::string& path : Files::List(folder)) {
        // Other files, such as cards.txt, lie in the same folder and are read elsewhere.
        if (!path.ends_with(".json")) continue;
        try {
            // A file that can't be read counts as an empty object and changes nothing, whereas
            // wrong JSON stops the loading.
            Json::ReadOver(WithTimes(Files::Read(path).value_or("{}"), calendar), *this);
        } catch (const JsonError& error) {
            // The new error names the file, which the parser doesn't know.
            throw std::runtime_error(error.In(path));
        }
    }
}

World World::Load(const std::string& folder, const Calendar& calendar) {
    World world;
    world.day = calendar.Today();
    world.ReadOver(folder, calendar);
    // Without cards.txt, the list of titles stays empty, and loading goes on.
    ReadCardTitles(Files::Read(Files::Join(folder, "cards.txt")).value_or(""), world);
    FillSongs(world);
    SetDates(world, calendar);
    return world;
}

}  // namespace StandIn

// A member that is missing from its type's list takes no part in reading or writing, so a new
// member must be added here as well. World leaves out day and card_title_list on purpose of its
// loading order: Load sets them itself. In Progress, the member counters goes by the name "deeds",
// so data must use that name.
DESCRIBE_WHOLE(StandIn::IdolMaster, FIELDS(mst_idol_id, resource_id, name, idol_type, area, offer_type, cards))
DESCRIBE_WHOLE(StandIn::CostumeMaster,
               FIELDS(first_id, resource_id, costume_name, costume_number, sort_id, release_date, idols, comes_with, is_given))
DESCRIBE_WHOLE(StandIn::SongCombos, FIELDS(resource_id, combo_list))
DESCRIBE_WHOLE(StandIn::Receipt, FIELDS(receipt_id, product_id, create_date, price, amount, is_credited))
DESCRIBE_WHOLE(StandIn::JobStory, FIELDS(mst_job_id, mst_idol_id, text_scenario_id, adv_scenario_id, answer_count_list))
DESCRIBE_WHOLE(StandIn::MailMaster,
               FIELDS(mst_mail_id, mst_idol_id, mst_character_id, mail_label, reply_count,
                      unlock, value, hours, clock,
                      affection))
DESCRIBE_WHOLE(StandIn::BlogMaster, FIELDS(mst_blog_id, mst_idol_id, mst_card_id, blog_type, blog_label, unlock, value))
DESCRIBE_WHOLE(StandIn::FinishedTalks, FIELDS(day, contact_list, told))
DESCRIBE(StandIn::GashaMaster,
         FIELDS(ssr_rate, sr_rate, idol_type, pickup_list, limited_list, ticket_list, costume_list, bonus_list, is_double, about))
DESCRIBE(StandIn::DrawnCard, FIELDS(number))
DESCRIBE_WHOLE(StandIn::SelectionTicketMaster, FIELDS(mst_selection_ticket_id, mst_item_id, rarity_list))
DESCRIBE_WHOLE(StandIn::CoinGashaMaster, FIELDS(mst_coin_gasha_id, draw1_coin_value, reward_list, consumption_list))
DESCRIBE_WHOLE(StandIn::EventMaster,
               FIELDS(event, turn, name, about, banner, title_image, title_cue,
                      schedule_list, mission_list, coin_gasha,
                      mst_song_id, mst_item_id, mst_card_id,
                      login_bonus_item_list, point_reward_list, ranking_reward_list, high_score_reward_list,
                      rival_count, best_point, best_score))
DESCRIBE(StandIn::SpecialStoryMaster, FIELDS(day))
DESCRIBE(StandIn::TopicsMaster, FIELDS(day))
DESCRIBE_WHOLE(StandIn::Payment,
               FIELDS(date, price, times,
                      stamina, live_ticket, money, jewel,
                      is_tour, macaroon, tour_ticket,
                      continue_count))
DESCRIBE(StandIn::BannerMaster, FIELDS(mst_item_id))
DESCRIBE_WHOLE(StandIn::DrawnCount, FIELDS(mst_coin_gasha_reward_id, count))
DESCRIBE_WHOLE(StandIn::EventRecord,
               FIELDS(mst_event_id, begin_date, earlier_copies,
                      macaroon, point, high_score, login_days, received_count,
                      coin, coin_consumption, consumption_received_count, drawn_list,
                      next_login_date, point_tally_date, score_tally_date, event_tour,
                      is_paid, has_news, point_rank, score_rank))
DESCRIBE_WHOLE(StandIn::Count, FIELDS(what, since, day, today, total))
DESCRIBE_WHOLE(StandIn::MissionClass, FIELDS(mst_mission_class_id, measure))
DESCRIBE_WHOLE(StandIn::MissionWorld,
               FIELDS(class_list, schedule_list, idol_mission_list, panel_sheet_list, achievement_list, producer_rank_list))
DESCRIBE_WHOLE(StandIn::Progress,
               FIELD_AS(counters, "deeds"),
               FIELDS(measured, schedule_list, idol_mission_list, panel_sheet_list, achievement_list, untold_list))
DESCRIBE_WHOLE(StandIn::Acquaintance, FIELDS(user_id, state, apply_date, accept_date))
DESCRIBE_WHOLE(StandIn::FlowerStand, FIELDS(user_id, is_recv, sent_date))
DESCRIBE_WHOLE(StandIn::CommentNote, FIELDS(user_id, create_date, text))
DESCRIBE_WHOLE(StandIn::Community,
               FIELDS(acquaintance_list, flower_list, comment_list, answer_list,
                      lived_until, visits, answers,
                      recommended_list, keeps_recommended))
DESCRIBE_WHOLE(StandIn::LoungeMember, FIELDS(user_id, state, date))
DESCRIBE_WHOLE(StandIn::LoungeLine, FIELDS(number, user_id, message, date, is_history, mst_stamp_id))
DESCRIBE(StandIn::Lounge, FIELDS(master_id, lasting_days, member_list, line_list))
DESCRIBE_WHOLE(StandIn::LoungeInvitation, FIELDS(lounge_id, date))
DESCRIBE_WHOLE(StandIn::LoungeLife,
               FIELDS(lounge_list, invitation_list, lived_until, answer_date, answer, steps, talk, talk_line, greetings))
DESCRIBE_WHOLE(StandIn::LoungeAnswer, FIELDS(about, answers))
DESCRIBE_WHOLE(StandIn::AnsweredCall, FIELDS(call, body, reply))
DESCRIBE_WHOLE(StandIn::Player,
               FIELDS(secret, token, transfer_secret, moving_secret, answered_list,
                      progress, community, lounges, self,
                      jewel, gasha_medal, gasha_medal_history, count_list,
                      card_list, item_list, idol_list, song_list, unit_list,
                      main_story_list, memorial_list, episode_list, costume_adv_list, event_story_list, special_story_list,
                      record_time_list, present_list, present_history, gasha_card_history, receipt_list,
                      mail_list, blog_list, map_level, profile,
                      pending_song, live_payment, job_payment, job_token, running_job_story, job_answer_list,
                      login_days, finished_talks, event_record_list, event_result_list,
                      last_id))
DESCRIBE(StandIn::World,
         FIELDS(version, game_setting, missions,
                greeting_list, answer_list, friend_answer_list, thanks_list, bad_word_list,
                lounge_list, lounge_talk_list, lounge_answer_list, lounge_welcome_list, lounge_newcomer_list,
                idol_list, costume_list, song_list, song_combo_list, course_reward, live_drop_list, sales_song_list, item_list,
                main_story_list, memorial_list, episode_list, costume_adv_list, event_story_list, special_story_list,
                job_list, job_special_list, job_story_list,
                gasha_list, sales_ticket_price_list, selection_ticket_list,
                topics_status_list, campaign_list, banner_list, fixed_banner, announce, mail_list, blog_list,
                event_master_list, login_bonus_list, shop_item_list, monthly_limit,
                user_list, rival_name_list, room_list, story_room_list, navi_list,
                start))
