#include "standin/check/WorldCheck.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "standin/Missions.h"

namespace StandIn {
namespace {

// What tells the entries of a list apart; of chapters of stories it is two members.
constexpr std::pair<std::string_view, std::string_view> Identities[] = {
    {"idol_list", "mst_idol_id"}, {"costume_list", "first_id"}, {"song_list", "mst_song_id"}, {"sales_song_list", "id"}, {"course_list", "course_id"},
    {"item_list", "mst_item_id"}, {"job_list", "mst_job_id"}, {"job_special_list", "mst_job_id"}, {"gasha_list", "mst_gasha_id"},
    {"main_story_list", "mst_main_story_id chapter"}, {"memorial_list", "mst_memorial_id"}, {"episode_list", "mst_episode_id"},
    {"event_story_list", "mst_event_story_id"}, {"special_story_list", "mst_special_story_id"}, {"topics_status_list", "mst_topics_id"},
    {"banner_list", "banner_id"}, {"mail_list", "mst_mail_id"}, {"blog_list", "mst_blog_id"}, {"shop_item_list", "mst_shop_item_id"},
    {"user_list", "user_id"}, {"lounge_list", "lounge_id"}, {"class_list", "mst_mission_class_id"}, {"schedule_list", "mst_mission_schedule_id"},
    {"panel_sheet_list", "mst_panel_mission_sheet_id"}, {"mission_list", "mst_mission_id mst_panel_mission_id"}, {"idol_mission_list", "mst_idol_mission_id"},
    {"achievement_list", "mst_achievement_id"}, {"producer_rank_list", "mst_producer_rank_id"}, {"reward_list", "mst_coin_gasha_reward_id"},
    {"consumption_list", "mst_coin_consumption_reward_id"}, {"point_reward_list", "mst_event_ranking_point_reward_id"}};

// Before the player's first day; to the last rank.
constexpr std::string_view BelowZero[] = {"value", "lower_rank"};

// "a b" of {"a": 1, "b": 2} is "1 2"; "" if it has neither.
std::string ValuesOf(const JsonValue& record, std::string_view members) {
    std::string values;
    bool isNamed = false;
    for (const std::string& member : Strings::Split(std::string(members), " ")) {
        isNamed |= record[member].Exists();
        values += (values.empty() ? "" : " ") + std::string(record[member].Text());
    }
    return isNamed ? values : "";
}

}  // namespace

void WorldCheck::Add(const JsonValue& value, const std::string& what) { faults_.insert(file_ + ":" + std::to_string(value.Line()) + ": " + what); }

void WorldCheck::CheckText(const JsonValue& value, std::string_view member) {
    const std::string text(value.Text());
    if (!value.IsText()) return Add(value, std::string(member) + " takes a text");
    if (member.ends_with("date") && !text.empty() && !calendar_.Read(text) && !DateTime::Parse(text)) Add(value, "there is no time \"" + text + "\"");
    if (member == "measure" && !IsMeasure(text)) Add(value, "nothing counts \"" + text + "\"");
}

void WorldCheck::CheckNumber(const JsonValue& value, std::string_view member) {
    if (!value.IsNumber()) return Add(value, std::string(member) + " takes a number");
    if (value.Number() < 0 && !std::ranges::count(BelowZero, member)) Add(value, std::string(member) + " is below 0");
    if (member == "mst_mission_class_id") asked_[std::string(value.Text())].insert(file_ + ":" + std::to_string(value.Line()));
}

void WorldCheck::CheckTwins(const JsonValue& list, std::string_view member) {
    const auto numbered = std::ranges::find(Identities, member, &std::pair<std::string_view, std::string_view>::first);
    if (numbered == std::end(Identities)) return;
    std::set<std::string> known;
    for (const JsonValue& entry : list)
        if (const std::string number = ValuesOf(entry, numbered->second); !number.empty() && !known.insert(number).second)
            Add(entry, std::string(numbered->second) + " " + number + " is there already");
}

void WorldCheck::CheckTimes(const JsonValue& record) {
    for (const auto& [begin, end] : {std::pair("begin_date", "end_date"), std::pair("open_date", "close_date")}) {
        const auto read = [&](const char* member) {
            const std::string text(record[member].Text());
            const auto time = calendar_.Read(text);
            return time ? time : DateTime::Parse(text);
        };
        const auto from = read(begin), until = read(end);
        if (from && until && *until <= *from) Add(record[end], "it ends before it begins");
    }
}

void WorldCheck::CheckRecord(const JsonValue& value, const ClassInfo& info) {
    if (!value.IsObject()) return Add(value, "here stands a " + std::string(info.ShortName()));
    for (const JsonValue& inner : value) {
        const auto* entry = info.stored->Find(inner.Key());
        if (entry) Check(inner, *entry->field->type, inner.Key());
        else Add(inner, "a " + std::string(info.ShortName()) + " has no \"" + std::string(inner.Key()) + "\"");
    }
    CheckTimes(value);
    if (&info == &MissionClass::Info()) classes_.insert(std::string(value["mst_mission_class_id"].Text()));
}

void WorldCheck::Check(const JsonValue& value, const TypeInfo& type, std::string_view member) {
    switch (type.kind) {
        case Kind::Record: case Kind::Shared: return CheckRecord(value, type.record());
        case Kind::Optional: return Check(value, *type.element, member);
        case Kind::Map:
            for (const JsonValue& inner : value) Check(inner, *type.element, inner.Key());
            return;
        case Kind::List: case Kind::Array:
            if (!value.IsList()) return Add(value, std::string(member) + " takes a list");
            for (const JsonValue& inner : value) Check(inner, *type.element, member);
            return CheckTwins(value, member);
        case Kind::Enum:
            if (type.names && !type.names().NumberOf(value.Text())) Add(value, "there is no " + std::string(type.names().name) + " \"" + std::string(value.Text()) + "\"");
            return;
        case Kind::Int: case Kind::Unsigned: case Kind::Float: return CheckNumber(value, member);
        case Kind::Text: return CheckText(value, member);
        case Kind::Flag:
            if (value.Type() != JsonValue::Kind::Flag) Add(value, std::string(member) + " takes true or false");
            return;
        default: return;
    }
}

// Who isn't an idol has a code that none of them has.
void WorldCheck::CheckMails(const JsonValue& world) {
    for (const JsonValue& mail : world["mail_list"]) {
        const std::string label(mail["mail_label"].Text());
        const auto idol = idols_.find(std::string(mail["mst_idol_id"].Text()));
        const auto isWritten = [&](const std::string& part) {
            const std::string end = "_" + label + "_" + part;
            if (idol != idols_.end()) return texts_.contains("mail_" + idol->second + end);
            return std::ranges::any_of(texts_, [&](const std::string& text) { return text.starts_with("mail_9") && text.ends_with(end); });
        };
        std::vector<std::string> parts{"title", "text"};
        for (int i = 1; i <= mail["reply_count"].Int(); ++i) parts.push_back("reply" + std::to_string(i));
        for (const std::string& part : parts)
            if (!isWritten(part)) Add(mail, "nobody has written the mail's " + part);
    }
}

void WorldCheck::Read(const std::string& folder) {
    for (const std::string& file : Files::List(folder)) {
        if (!file.ends_with(".json")) continue;
        try {
            worlds_[file] = JsonValue::Parse(Files::Read(file).value_or(""));
        } catch (const JsonError& error) {
            faults_.insert(file + ":" + std::to_string(error.line) + ": " + error.what());
        }
    }
}

std::set<std::string> WorldCheck::Faults() {
    for (const std::string& file : Files::List(Files::Join(content_, "texts/mb")))
        for (const std::string& line : Strings::Split(Files::Read(file).value_or(""), "\n")) texts_.insert(line.substr(0, line.find(' ')));
    for (const char* folder : {"server", "server/practised"}) Read(Files::Join(content_, folder));
    for (const auto& [file, world] : worlds_)
        for (const JsonValue& idol : world["idol_list"]) idols_[std::string(idol["mst_idol_id"].Text())] = idol["resource_id"].Text();
    for (const auto& [file, world] : worlds_) {
        file_ = file;
        CheckRecord(world, World::Info());
        CheckMails(world);
    }
    for (const auto& [number, places] : asked_)
        for (const std::string& place : places)
            if (!classes_.contains(number)) faults_.insert(place + ": there is no class of missions " + number);
    return std::move(faults_);
}

}  // namespace StandIn
