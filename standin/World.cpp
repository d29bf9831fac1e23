#include "standin/World.h"

#include <regex>

#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace StandIn {

std::string Time(DateTime time) { return time.Text("yyyy-MM-ddTHH:mm:ss") + "+0000"; }

std::optional<TimeSpan> ReadTimeSpan(std::string_view text) {
    static const std::regex form("now(?:([+-][0-9]+)([smhd]))?");
    std::cmatch parts;
    if (!std::regex_match(text.data(), text.data() + text.size(), parts, form)) return std::nullopt;
    if (!parts[1].matched) return TimeSpan();
    const std::string unit = parts[2];
    const int64_t length = unit == "s" ? TimeSpan::Second : unit == "m" ? TimeSpan::Minute : unit == "h" ? TimeSpan::Hour : TimeSpan::Day;
    return TimeSpan(std::stoll(parts[1]) * length);
}

namespace {

std::string WithTimes(const std::string& text, DateTime now) {
    std::string filled;
    size_t done = 0;
    for (size_t at = text.find("\"now"); at != text.npos; at = text.find("\"now", at + 1)) {
        const size_t end = text.find('"', at + 1);
        const auto span = end == text.npos ? std::nullopt : ReadTimeSpan(std::string_view(text).substr(at + 1, end - at - 1));
        if (!span) continue;
        filled += text.substr(done, at + 1 - done) + Time(now + *span);
        done = end;
    }
    return filled + text.substr(done);
}

}  // namespace

World World::Load(const std::string& folder) {
    World world;
    const DateTime now = DateTime::UtcNow();
    for (const std::string& path : Files::List(folder)) {
        if (!path.ends_with(".json")) continue;
        try {
            Json::ReadOver(WithTimes(Files::Read(path).value_or("{}"), now), world);
        } catch (const JsonError& error) {
            throw std::runtime_error(path + ": " + error.what());
        }
    }
    return world;
}

}  // namespace StandIn

DESCRIBE(StandIn::IdolMaster, FIELDS(mst_idol_id, resource_id, name, idol_type, area, offer_type, cards))
DESCRIBE(StandIn::CostumeMaster,
         FIELDS(first_id, resource_id, costume_name, costume_number, sort_id, release_date, idols, comes_with, is_given))
DESCRIBE(StandIn::SongNotes, FIELDS(mst_song_id, note_list))
DESCRIBE(StandIn::Receipt, FIELDS(receipt_id, product_id, create_date, price, is_credited))
DESCRIBE(StandIn::JobStory, FIELDS(mst_job_id, mst_idol_id, text_scenario_id, adv_scenario_id))
DESCRIBE(StandIn::MailMaster, FIELDS(mst_mail_id, mst_idol_id, mst_character_id, mail_label, reply_count, unlock, value, affection))
DESCRIBE(StandIn::BlogMaster, FIELDS(mst_blog_id, mst_idol_id, blog_type, blog_label, unlock, value))
DESCRIBE(StandIn::FinishedTalks, FIELDS(day, contact_list))
DESCRIBE(StandIn::GashaMaster,
         FIELDS(ssr_rate, sr_rate, idol_type, pickup_list, ticket_list, costume_list, bonus_list, is_double, about))
DESCRIBE(StandIn::SelectionTicketMaster, FIELDS(mst_selection_ticket_id, mst_item_id, rarity_list))
DESCRIBE(StandIn::EventMaster,
         FIELDS(event, mst_song_id, mst_item_id, mst_card_id, login_bonus_item_list, point_reward_list, ranking_reward_list, high_score_reward_list,
                rival_count, best_point, best_score))
DESCRIBE(StandIn::EventRecord, FIELDS(mst_event_id, macaroon, point, high_score, login_days, received_count, next_login_date, event_tour))
DESCRIBE(StandIn::Count, FIELDS(what, day, today, total))
DESCRIBE(StandIn::MissionClass, FIELDS(mst_mission_class_id, measure))
DESCRIBE(StandIn::MissionWorld, FIELDS(class_list, schedule_list, idol_mission_list, panel_sheet_list, achievement_list, producer_rank_list))
DESCRIBE(StandIn::Progress, FIELDS(deeds, measured, schedule_list, idol_mission_list, panel_sheet_list, achievement_list, untold_list,
                                   live_course, last_result))
DESCRIBE(StandIn::Acquaintance, FIELDS(user_id, state, apply_date, accept_date))
DESCRIBE(StandIn::FlowerStand, FIELDS(user_id, is_recv, sent_date))
DESCRIBE(StandIn::CommentNote, FIELDS(user_id, create_date, text))
DESCRIBE(StandIn::Community, FIELDS(acquaintance_list, flower_list, comment_list, lived_until, visits))
DESCRIBE(StandIn::LoungeMember, FIELDS(user_id, state, date))
DESCRIBE(StandIn::LoungeLine, FIELDS(number, user_id, message, date, is_history, mst_stamp_id))
DESCRIBE(StandIn::Lounge, FIELDS(master_id, member_list, line_list))
DESCRIBE(StandIn::LoungeInvitation, FIELDS(lounge_id, date))
DESCRIBE(StandIn::LoungeLife, FIELDS(lounge_list, invitation_list, lived_until, answer_date, steps))
DESCRIBE(StandIn::Player,
         FIELDS(secret, token, progress, community, lounges, self, jewel, gasha_medal, gasha_medal_history, count_list, card_list, item_list, idol_list, song_list, unit_list, main_story_list,
                memorial_list, episode_list, costume_adv_list, event_story_list, special_story_list, record_time_list, present_list, present_history,
                gasha_card_history, receipt_list, mail_list, blog_list, map_level, profile, pending_song, live_ticket_count, last_live, last_live_reply, running_job,
                running_job_story, job_token, job_reply, login_days, finished_talks, event_record_list, macaroon_count, tour_count, shown_event_id, last_id))
DESCRIBE(StandIn::World,
         FIELDS(version, game_setting, missions, greeting_list, lounge_list, lounge_talk_list, lumeth_poster, idol_list, costume_list, song_list, song_note_list, course_reward, live_drop_list,
                sales_song_list, item_list, main_story_list, memorial_list, episode_list, costume_adv_list, event_story_list, special_story_list,
                job_list, job_special_list, job_story_list, gasha_list, sales_ticket_price_list, selection_ticket_list, topics_status_list, campaign_list, banner_list, fixed_banner, announce, mail_list, blog_list, event_master_list, login_bonus_list, shop_item_list,
                user_list, room_list, navi_list, start))
