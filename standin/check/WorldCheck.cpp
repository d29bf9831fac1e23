/*
 * Checks the JSON files of a content folder before the server uses them, and collects messages
 * with file and line. Faults() drives it: it reads the files, indexes idols, jobs and events of
 * all of them, then checks each file against the type descriptions and against rules for single
 * lists. On the way, records leave the numbers they define in numbers_ and those they mention in
 * named_, which are compared at the end. The checks share file_, the file being checked, so it
 * must be set before a message is added.
 */
#include "standin/check/WorldCheck.h"

#include <algorithm>
#include <cmath>

#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/RecordReader.h"
#include "sound/IdolCodes.h"
#include "standin/Careers.h"
#include "standin/Missions.h"

namespace StandIn {
namespace {

// The members that identify the entries of a list; for chapters of stories there are two.
constexpr std::pair<std::string_view, std::string_view> Identities[] = {
    {"idol_list", "mst_idol_id"},
    {"costume_list", "first_id"},
    {"song_list", "mst_song_id"},
    {"sales_song_list", "id"},
    {"course_list", "course_id"},
    {"item_list", "mst_item_id"},
    {"job_list", "mst_job_id"},
    {"job_special_list", "mst_job_id"},
    {"gasha_list", "mst_gasha_id"},
    {"main_story_list", "mst_main_story_id chapter"},
    {"memorial_list", "mst_memorial_id"},
    {"episode_list", "mst_episode_id"},
    {"costume_adv_list", "mst_lumeth_costume_blog_id"},
    {"event_story_list", "mst_event_story_id"},
    {"special_story_list", "mst_special_story_id"},
    {"topics_status_list", "mst_topics_id"},
    {"banner_list", "banner_id"},
    {"mail_list", "mst_mail_id"},
    {"blog_list", "mst_blog_id"},
    {"shop_item_list", "mst_shop_item_id"},
    {"event_master_list.event", "mst_event_id"},
    {"event_master_list", "banner"},
    {"event_master_list", "title_image"},
    {"room_list.balloon", "mst_lumeth_contact_id"},
    {"user_list", "user_id"},
    {"lounge_list", "lounge_id"},
    {"class_list", "mst_mission_class_id"},
    {"schedule_list", "mst_mission_schedule_id"},
    {"panel_sheet_list", "mst_panel_mission_sheet_id"},
    {"schedule_list.mission_list", "mst_mission_id"},
    {"event_master_list.mission_list", "mst_mission_id"},
    {"panel_sheet_list.mission_list", "mst_panel_mission_id"},
    {"idol_mission_list", "mst_idol_mission_id"},
    {"achievement_list", "mst_achievement_id"},
    {"producer_rank_list", "mst_producer_rank_id"},
    {"reward_list", "mst_coin_gasha_reward_id"},
    {"consumption_list", "mst_coin_consumption_reward_id"},
    {"point_reward_list", "mst_event_ranking_point_reward_id"},
};

// Members that may refer to things that content/server doesn't define: items of events, and past events.
constexpr std::string_view AlsoElsewhere[] = {"mst_item_id", "mst_event_id"};

// Members that may be negative: hours before the player's start, and -1 for "down to the last rank".
constexpr std::string_view BelowZero[] = {"value", "lower_rank"};

constexpr int ForIdols = 100;  // how many numbers a costume takes: one for each idol, after first_id

// "a b" of {"a": 1, "b": 2} is "1 2"; "" if it has neither.
std::string ValuesOf(const JsonValue& record, std::string_view members) {
    // The second value is put after a space even if it is empty, so {"a": 1} gives "1 " for "a b".
    // Such an entry still can't be mistaken for a complete one.
    std::string values;
    for (const std::string& member : Strings::Split(members, " ")) values += (values.empty() ? "" : " ") + std::string(record[member].Text());
    return values;
}

// Tries the calendar's own forms first, which depend on its day, then a fixed date. The result is
// empty if neither can read the text, so callers must allow for that.
std::optional<DateTime> TimeOf(const JsonValue& text, const Calendar& calendar) {
    const auto time = calendar.Read(text.Text());
    return time ? time : DateTime::Parse(text.Text());
}

// Calls the function for each day of a season, since dates in the files depend on the day.
void EachDay(DateTime first, const auto& use) {
    // Events take turns of a week each, so after 7 * Turns days each turn has come up once. The
    // function gets a calendar whose "now" is that day.
    for (int day = 0; day < 7 * Calendar::Turns; ++day) use(Calendar{first.AddDays(day)});
}

// "A, B, C"
std::string ListOf(const std::vector<std::string>& words) {
    std::string list;
    for (const std::string& word : words) list += (list.empty() ? "" : ", ") + word;
    return list;
}

// The allowed values, for the error message.
std::string ChoicesOf(const EnumInfo& info) {
    // Leaves out "None" and "Num", so an enum with None, A, B and Num offers "A, B".
    std::vector<std::string> choices;
    for (const EnumInfo::Value& value : info.values)
        if (const std::string name = value.name; name != "None" && name != "Num") choices.push_back(name);
    return ListOf(choices);
}

// The numbers from first to last that no entry has.
std::string FreeOf(const JsonValue& entries, std::string_view member, int first, int last) {
    // With the turns 0 and 2 taken, the range 0 to 3 gives "1, 3". The result is "" if the whole
    // range is taken, which callers use to choose another message.
    std::set<int64_t> taken;
    for (const JsonValue& entry : entries) taken.insert(entry[member].Int());
    std::vector<std::string> free;
    for (int number = first; number <= last; ++number)
        if (!taken.contains(number)) free.push_back(std::to_string(number));
    return ListOf(free);
}

// Calls the function for all values at a path of members, also inside lists.
void Each(const JsonValue& value, std::string_view path, const auto& use) {
    // Lists are opened before the path is followed and also at its end, so "idol_list" yields the
    // single idols rather than the list, and an empty list yields nothing.
    if (value.IsList()) {
        for (const JsonValue& entry : value) Each(entry, path, use);
    } else if (path.empty()) {
        // A member that is absent arrives here as well, as a value that doesn't exist; the
        // function must ask Exists() if that matters.
        use(value);
    } else {
        // Takes one step: for "job_list.vitality_cost" it goes on with the value of "job_list" and
        // the path "vitality_cost". Without a dot, the whole path is the last member.
        const size_t end = path.find('.');
        Each(value[path.substr(0, end)], end == path.npos ? "" : path.substr(end + 1), use);
    }
}

}  // namespace

// The place ends with ": ", two characters that other methods cut off again when they mention a
// place inside a sentence. Change both together.
std::string WorldCheck::PlaceOf(const JsonValue& value) const { return file_ + ":" + std::to_string(value.Line()) + ": "; }
// A set keeps the messages, so a fault that is found again on another day of the season is listed
// once.
void WorldCheck::Add(const JsonValue& value, const std::string& what) { faults_.insert(PlaceOf(value) + what); }

// ---- rules for each value and record ----

void WorldCheck::CheckText(const JsonValue& value, std::string_view member) {
    // The member's name decides which rules a text must follow, so a new member whose name ends
    // with "date" or begins with "jump" gets these checks without further code.
    const std::string text(value.Text());
    if (!value.IsText()) return Add(value, std::string(member) + " takes a text");
    // An empty date is allowed and means that there is none; CheckTimes and Overlap cope with
    // that.
    if (member.ends_with("date") && !text.empty() && !TimeOf(value, calendar_)) Add(value, "there is no time \"" + text + "\"");
    if (member == "clock" && !DateTime::Parse(text, MailMaster::ClockForm)) Add(value, "write the time of day like \"07:30\"");
    if (member == "measure") CheckMeasure(value, text);
    // Only the member named exactly "jump" is treated as a banner's, which must name a tab of the
    // shop; longer names that begin with "jump" may leave it out.
    if (member.starts_with("jump")) CheckJump(value, text, member == "jump");
}

// What follows the prefix AffectionOf is an idol's number. It goes into named_ rather than being
// looked up now, because the file that defines her may not have been checked yet.
void WorldCheck::CheckMeasure(const JsonValue& value, const std::string& measure) {
    if (!IsMeasure(measure)) Add(value, "there is no measure \"" + measure + "\"");
    if (measure.starts_with(AffectionOf)) named_.emplace(PlaceOf(value), "mst_idol_id " + measure.substr(AffectionOf.size()));
}

// A jump leads to a screen. For the shop of gashas, a banner must name the tab, too.
void WorldCheck::CheckJump(const JsonValue& value, const std::string& jump, bool isOfBanner) {
    // "Gasha,X" gives the screen "Gasha" and the tab "X". An empty jump leads nowhere and is
    // allowed.
    const auto words = Strings::Split(jump, ",");
    if (words.empty() || words[0].empty()) return;
    // A screen exists if its blueprint lies in Views, so a new screen needs no change here.
    if (!Files::Exists(Files::Join(content_, "Views/" + words[0] + ".blueprint.json"))) Add(value, "there is no screen \"" + words[0] + "\"");
    const auto& tabs = Ovra::Lumeth::GashaTypes;
    if (isOfBanner && words[0] == "Gasha" && (words.size() < 2 || !std::ranges::count(tabs, words[1])))
        Add(value, "write \"Gasha,\" and a tab of the shop: " + ListOf({tabs.begin(), tabs.end()}));
}

// One number can break several rules and gets a message for each; only a value that isn't a number
// ends the check at once.
void WorldCheck::CheckNumber(const JsonValue& value, const TypeInfo& type, std::string_view member) {
    if (!value.IsNumber()) return Add(value, std::string(member) + " takes a number");
    if (type.kind != Kind::Float && value.Number() != std::floor(value.Number())) Add(value, std::string(member) + " takes a whole number");
    // SetReal writes into a scratch variable that has room for the widest integer; what counts is
    // whether it accepts the number for this type, not what it stored.
    if (int64_t room; !Scalars::SetReal(type, &room, value.Number())) Add(value, std::string(member) + " is too large");
    if (value.Number() < 0 && !std::ranges::count(BelowZero, member)) Add(value, std::string(member) + " is below 0");
    if (member.ends_with("_rate") && value.Number() > 1000) Add(value, std::string(member) + " is above 1000");
    // The number 0 stands for "none" and is not looked up. An entry's own number is collected as
    // well, which does no harm because its list defines it.
    for (const auto& [list, number] : Identities)  // "premise_mst_mission_id_list" contains "mst_mission_id", so it refers to missions
        if (number.starts_with("mst_") && member.find(number) != member.npos && value.Number() != 0 && !std::ranges::count(AlsoElsewhere, number))
            named_.emplace(PlaceOf(value), Format("{0} {1}", number, value.Text()));
}

// Finds entries of this record's lists that share an identity, and returns the identities with
// their places. The keys are made of the members and their values, like "mst_job_id 5", without
// the list's name. So job_list and job_special_list share their numbers: 5 may occur in only one
// of them.
std::map<std::string, std::string> WorldCheck::CheckDuplicates(const JsonValue& record) {
    std::map<std::string, std::string> known;
    std::map<std::string_view, int64_t> last;
    std::vector<std::pair<JsonValue, std::string_view>> duplicates;
    // The first entry with an identity keeps its place in the map; later ones are only remembered,
    // since the highest number in use isn't known until the walk is over.
    for (const auto& [list, members] : Identities)
        Each(record, list, [&](const JsonValue& entry) {
            const std::string values = ValuesOf(entry, members);
            if (!values.empty() && !known.emplace(Format("{0} {1}", members, values), PlaceOf(entry)).second) duplicates.emplace_back(entry, members);
            last[members] = std::max(last[members], entry[members].Int());
        });
    // With the songs 4, 9 and 4, the message suggests 10. For costumes it adds 100 instead,
    // because the numbers after first_id belong to the idols. Chapters have two members and so no
    // highest number, and get no suggestion.
    for (const auto& [entry, members] : duplicates)
        Add(entry, Format("{0} {1} is already defined", members, ValuesOf(entry, members)) +
                       (last[members] ? Format("; {0} is free", last[members] + (members == "first_id" ? ForIdols : 1)) : ""));
    return known;
}

void WorldCheck::CheckTimes(const JsonValue& record) {
    // Goes through a whole season, as a pair of relative dates may be in order on one day and not
    // on another.
    for (const auto& [begin, end] : {std::pair("begin_date", "end_date"), std::pair("open_date", "close_date")})
        EachDay(calendar_.now, [&](const Calendar& day) {
            // If a date is missing or can't be read, there is nothing to compare; CheckText
            // reports the unreadable ones.
            const auto from = TimeOf(record[begin], day), until = TimeOf(record[end], day);
            // A fixed date and a relative one can't be compared.
            const bool isAlike = day.Read(record[begin].Text()).has_value() == day.Read(record[end].Text()).has_value();
            // An end equal to the beginning is refused too, as the thing would last no time at
            // all.
            if (from && until && isAlike && *until <= *from) Add(record[end], "it ends before it begins");
        });
}

// The names of an idol's stories contain her code, and the numbers of her cards begin with hers.
void WorldCheck::CheckIdol(const JsonValue& record) {
    // Runs for each record, whatever its type; one without these members passes. It needs idols_,
    // so Index must have seen all files before.
    const JsonValue number = record["mst_idol_id"];
    if (const auto idol = idols_.find(std::string(number.Text())); idol != idols_.end()) {
        const std::string_view code = idol->second["resource_id"].Text();
        for (const JsonValue& member : record)
            if (member.Key().ends_with("scenario_id") && member.Text().find(code) == code.npos)
                Add(member, Format("the name of a story of mst_idol_id {0} must contain {1}", idol->first, code));
    }
    // The last digit counts an idol's cards: card 123 belongs to idol 12, because 123 / 10 is 12
    // in whole numbers. Records that lack either number are skipped.
    if (const int64_t card = record["mst_card_id"].Int(); card && number.Int() && card / 10 != number.Int())
        Add(record, Format("card {0} belongs to \"mst_idol_id\": {1}", card, card / 10));
}

// Calls Check for each member, which calls this again for inner records. So the checks at the end
// run at each level, with paths that start at the record in hand.
void WorldCheck::CheckRecord(const JsonValue& value, const ClassInfo& info) {
    if (!value.IsObject()) return Add(value, "this must be an object of the type " + std::string(info.ShortName()));
    std::set<std::string_view> members;
    for (const JsonValue& inner : value) {
        // Finds a name that is written twice in the same object.
        if (!members.insert(inner.Key()).second) Add(inner, std::string(inner.Key()) + " is already defined");
        // The type's stored members decide which names are known, so a misspelt name is reported
        // here rather than passing unnoticed.
        const auto* entry = info.stored->Find(inner.Key());
        if (entry) Check(inner, *entry->field->type, inner.Key());
        else Add(inner, "a " + std::string(info.ShortName()) + " has no \"" + std::string(inner.Key()) + "\"");
    }
    if (&info == &GameSetting::Info())  // there is only one GameSetting, and missing values would be 0
        for (const auto& entry : info.stored->All())
            if (!members.contains(entry.name)) Add(value, "add \"" + std::string(entry.name) + "\" here");
    CheckIdol(value);
    CheckTimes(value);
    // Not const, because merge() below takes the new entries out of it and leaves those that were
    // known.
    auto numbers = CheckDuplicates(value);
    // Repeated entries within the player's own lists have been reported by now; only the
    // collecting of numbers is skipped.
    if (&info == &Player::Info()) return;  // numbers in a player's lists must be defined in the lists for all players
    numbers_.merge(numbers);
    // merge() left the numbers that were known already. Events have their own lists of missions, but the numbers are common to all.
    for (const auto& [number, place] : numbers)
        if (number.starts_with("mst_mission_id ") && file_.find("/practised/") == file_.npos)  // practised/ may replace some
            faults_.insert(place + number + " is already defined, in " + numbers_[number].substr(0, numbers_[number].size() - 2));
}

// Picks the rule for a value by the type of the field that will hold it. The member's name travels
// along, since CheckText and CheckNumber choose their rules by it.
void WorldCheck::Check(const JsonValue& value, const TypeInfo& type, std::string_view member) {
    switch (type.kind) {
        case Kind::Record:
        case Kind::Shared: return CheckRecord(value, type.record());
        case Kind::Optional: return Check(value, *type.element, member);
        case Kind::Map:
            // The keys of a map are free, so none is refused, but each one serves as the member's
            // name for its value.
            for (const JsonValue& inner : value) Check(inner, *type.element, inner.Key());
            return;
        case Kind::List:
        case Kind::Array:
            if (!value.IsList()) return Add(value, std::string(member) + " takes a list");
            // Entries are checked under the list's name. That is how the numbers in
            // "mst_idol_id_list" are recognised as idols.
            for (const JsonValue& inner : value) Check(inner, *type.element, member);
            return;
        case Kind::Enum:
            // An unknown name is turned into -1, for which there should be no name, and so ends up
            // in the message. An enum without a table of names isn't checked.
            if (type.names && !type.names().NameOf(type.names().NumberOf(value.Text()).value_or(-1)))
                Add(value, Format("there is no {0} \"{1}\"; there are {2}", type.names().name, value.Text(), ChoicesOf(type.names())));
            return;
        case Kind::Int:
        case Kind::Unsigned:
        case Kind::Float: return CheckNumber(value, type, member);
        case Kind::Text: return CheckText(value, member);
        case Kind::Flag:
            if (value.Type() != JsonValue::Kind::Flag) Add(value, std::string(member) + " takes true or false");
            return;
        // Values of other kinds are accepted as they are.
        default: return;
    }
}

// ---- rules for single lists ----

// Checks what the tools for figures and voices rely on.
void WorldCheck::CheckFigures(const JsonValue& world) {
    for (const JsonValue& idol : world["idol_list"]) {
        // Idol 1 gets the number "001", so her code must begin with these three digits.
        const std::string code(idol["resource_id"].Text()), number = Format("{0:D3}", idol["mst_idol_id"].Int());
        // The length is tested first, so substr(3) is reached only if there are letters to look
        // at.
        const bool isCode = code.size() == 6 && code.starts_with(number) &&
                            std::ranges::all_of(code.substr(3), [](char letter) { return letter >= 'a' && letter <= 'z'; });
        // A missing code gets no message here, but a wrong one does.
        if (!code.empty() && !isCode) Add(idol, Format("her \"resource_id\" must be {0} and three small letters, like \"001mir\"", number));
        if (isCode && !std::ranges::count(Ovra::IdolCodes, code))
            Add(idol, Format("add \"{0}\" to sound/IdolCodes.h, too: it lists the idols who say the game's title", code));
    }
    // Looks in figures/costumes.json for a figure with each costume's category and number.
    // Costumes without a category need none.
    for (const JsonValue& costume : world["costume_list"]) {
        const auto category = costume["costume_name"].Text();
        // Costume 212 is looked up as figure 12.
        const int64_t number = costume["costume_number"].Int() % 100;  // the hundreds stand for other colours of it
        // Starts at the line of the list and moves on to the last figure of the same category, so
        // that the message shows where the new entry fits.
        int line = figures_["costumes"].Line();
        bool isThere = category.empty();
        for (const JsonValue& figure : figures_["costumes"]) {
            if (figure["category"].Text() != category) continue;
            line = figure.Line();
            isThere |= figure["number"].Int() == number;
        }
        // Written without Add(), because the place lies in the file of figures and not in file_.
        if (!isThere)
            faults_.insert(
                Format("{0}/figures/costumes.json:{1}: add \"category\": \"{2}\", \"number\": {3} after this", content_, line, category, number));
    }
}

// The keys of a mail's texts contain the sender's code, which begins with 9 if she isn't an idol.
void WorldCheck::CheckMails(const JsonValue& world) {
    for (const JsonValue& mail : world["mail_list"]) {
        // A mail that is unlocked by a reply names another mail in "value". The member's name
        // doesn't show that, so CheckNumber can't see it, and the reference is collected here.
        if (mail["unlock"].Text() == "Reply") named_.emplace(PlaceOf(mail), Format("mst_mail_id {0}", mail["value"].Text()));
        const std::string label(mail["mail_label"].Text());
        const auto idol = idols_.find(std::string(mail["mst_idol_id"].Text()));
        if (idol == idols_.end() && mail["mst_idol_id"].Int()) continue;  // reported as an unknown number
        // For idol 001mir with the label "hello", the title's key is "mail_001mir_hello_title".
        // For other senders the code isn't known here, and "mail_9.." only serves the message.
        const std::string key = idol != idols_.end() ? "mail_" + std::string(idol->second["resource_id"].Text()) : "mail_9..";
        // An idol's key can be looked up exactly. For other senders, any key will do that begins
        // with "mail_9" and has the right end.
        const auto isWritten = [&](const std::string& part) {
            const std::string end = "_" + label + "_" + part;
            if (idol != idols_.end()) return texts_.contains(key + end);
            return std::ranges::any_of(texts_, [&](const std::string& text) { return text.starts_with("mail_9") && text.ends_with(end); });
        };
        std::vector<std::string> parts{"title", "text"};
        // A reply_count of 2 asks for the parts title, text, reply1 and reply2.
        for (int i = 1; i <= mail["reply_count"].Int(); ++i) parts.push_back("reply" + std::to_string(i));
        for (const std::string& part : parts)
            if (!isWritten(part)) Add(mail, Format("add {0}_{1}_{2} to texts/mb/mails.txt", key, label, part));
    }
}

// The first five idols of a chapter dance in its live. The first idol of a blog's list must be in the first scene of its story.
void WorldCheck::CheckChapters(const JsonValue& world) {
    std::set<std::string> there;
    // Collects the chapters of this file first, so that their order in the list doesn't matter.
    for (const JsonValue& chapter : world["main_story_list"]) there.insert(ValuesOf(chapter, "mst_main_story_id chapter"));
    const bool isTrial = file_.find("/practised/") != file_.npos;  // practised/ may have only one part of a chapter
    for (const JsonValue& chapter : world["main_story_list"]) {
        // Adding the missing part to the set keeps the message single: if story 3 has only a
        // Prologue and a Blog, the first of them reports the Live, and the second finds "3 Live"
        // there.
        for (const char* part : {"Prologue", "Live", "Blog"})
            if (const std::string id(chapter["mst_main_story_id"].Text()); !isTrial && there.insert(id + " " + part).second)
                Add(chapter, Format("add an entry with \"mst_main_story_id\": {0}, \"chapter\": \"{1}\", too", id, part));
        // These two rules are for the Prologue alone, so the other parts may leave out the
        // members.
        if (chapter["chapter"].Text() == "Prologue" && chapter["mst_idol_id_list"].Size() < 5)
            Add(chapter, "add five idols to its \"mst_idol_id_list\": they dance in the chapter's show");
        if (chapter["chapter"].Text() == "Prologue" && !chapter["is_released"].Flag() && !chapter["release_song_id"].Int())
            Add(chapter, "add a \"release_song_id\": clearing this song unlocks the chapter");
        if (chapter["chapter"].Text() != "Blog") continue;
        // Story 7 has its blog in "main_blst_007".
        const std::string story = Format("main_blst_{0:D3}", chapter["mst_main_story_id"].Int());
        // A story that can't be read counts as empty; it then has no scene, and the check is
        // skipped.
        const std::string text = Files::Read(Files::Join(content_, "stories/" + story + ".story")).value_or("");
        const size_t scene = text.find("\nscene ");
        if (scene == text.npos) continue;
        // The words of the line "scene PLACE IDOLS".
        const auto words = Strings::Split(text.substr(scene + 1, text.find('\n', scene + 1) - scene - 1), " ");
        const auto caller = idols_.find(std::string(chapter["mst_idol_id_list"][0].Text()));
        // The words from the third on are idols. It is enough that the caller is among them,
        // though the message suggests the one who is named first.
        if (words.size() > 2 && caller != idols_.end() && !std::ranges::count(words, caller->second["name"].Text()))
            Add(chapter, Format("{0} begins with {1}: put her first in the \"mst_idol_id_list\"", story, words[2]));
    }
}

void WorldCheck::CheckPanels(const JsonValue& panels) {
    // No panels at all is fine, since most files have no such list and are checked one by one.
    if (panels.Size() && panels.Size() != 3) Add(panels, "the game needs exactly three panels");
    for (const JsonValue& panel : panels)
        if (panel["mission_list"].Size() != 9) Add(panel, "a panel needs nine missions");
}

void WorldCheck::CheckSongs(const JsonValue& songs) {
    for (const JsonValue& song : songs) {
        const JsonValue courses = song["course_list"];
        bool hasSix = courses.Size() == 6;
        // Repeated numbers are found by CheckDuplicates, so here the count and the upper limit are
        // enough.
        for (const JsonValue& course : courses) hasSix &= course["course_id"].Int() <= 6;
        if (courses.Exists() && !hasSix) Add(song, "a song needs six courses: \"course_id\" 1 to 6");
        // The songs of events were collected from all files, so the event may stand in another
        // file than its song.
        if (song["song_type"].Text() == "Event" && !eventSongs_.contains(song["mst_song_id"].Int()))
            Add(song, "no event has this song, so nobody can choose it: change its \"song_type\", or remove the song");
    }
}

// Refuses goods that the game can't show or use.
void WorldCheck::CheckGoods(const JsonValue& world) {
    for (const JsonValue& bonus : world["login_bonus_list"])
        if (bonus["login_bonus_item_list"].Size() > 7) Add(bonus, "a login bonus has at most seven days");
    for (const JsonValue& pack : world["shop_item_list"])
        if (pack["mst_item_id"].Int() != 1) Add(pack, "the shop sells only jewels: \"mst_item_id\": 1");
    // One of the two values is enough; only an item with neither is refused.
    for (const JsonValue& item : world["item_list"])
        if (const auto type = item["item_type"].Text(); (type == "Recover" || type == "Lesson") && !item["value1"].Int() && !item["value2"].Int())
            Add(item, "add how much it gives, like \"value1\": 10");
}

// The server or the game divides by these values.
void WorldCheck::CheckDivisors(const JsonValue& world) {
    for (const char* path : {"job_list.vitality_cost", "job_special_list.vitality_cost", "start.self.auto_recover_interval",
                             "game_setting.master_lesson_config_list.required_item_list.amount"})
        Each(world, path, [&](const JsonValue& value) {
            // An absent value is left alone; only one that is written as 0 is refused.
            if (value.Exists() && !value.Int()) Add(value, "it can't be 0");
        });
}

// Refuses members that the server sets itself.
void WorldCheck::CheckOwnMembers(const JsonValue& world) {
    // The mere presence of a member is a fault, whatever its value, because the server would
    // replace it.
    const auto refuse = [&](const JsonValue& record, std::initializer_list<const char*> members) {
        for (const char* member : members)
            if (const JsonValue value = record[member]; value.Exists()) Add(value, Format("remove \"{0}\": the server sets it itself", member));
    };
    for (const JsonValue& event : world["event_master_list"]) {
        refuse(event["event"], {"begin_date", "end_date", "page_begin_date", "page_end_date", "boost_begin_date", "boost_end_date"});
        for (const JsonValue& schedule : event["schedule_list"])
            refuse(schedule, {"mst_event_id", "mst_event_schedule_id", "resource_id", "begin_date", "end_date", "is_finished"});
    }
    for (const JsonValue& story : world["event_story_list"])  // those of past events keep their dates
        if (events_.contains(story["mst_event_id"].Int())) refuse(story, {"begin_date", "end_date", "page_begin_date", "page_end_date"});
    for (const JsonValue& offer : world["sales_song_list"]) refuse(offer, {"resource_id", "idol_type"});
    for (const JsonValue& user : world["user_list"]) refuse(user, {"lp", "producer_rank", "helper_card"});
}

// Events take turns, a week each.
void WorldCheck::CheckTurns(const JsonValue& events) {
    // The turns run from 0 to Turns - 1, and an event without a "turn" counts as 0.
    const std::string free = FreeOf(events, "turn", 0, Calendar::Turns - 1);
    constexpr const char* allTaken = "there are {0} events, each with a \"turn\" of its own: remove one of them, and use its \"turn\" here";
    std::set<int64_t> turns;
    // With the turns 0, 1 and 1, the last event can't be inserted and gets the message. A turn
    // that is too high is refused before it reaches the set.
    for (const JsonValue& event : events)
        if (const int64_t turn = event["turn"].Int(); turn >= Calendar::Turns || !turns.insert(turn).second)
            Add(event, free.empty() ? Format(allTaken, Calendar::Turns) : "use a \"turn\" that no other event has: " + free);
}

// An idol wins fans of the job's type, so she must have this type.
void WorldCheck::CheckJobs(const JsonValue& stories) {
    for (const JsonValue& story : stories) {
        const auto job = jobs_.find(story["mst_job_id"].Int());
        const auto idol = idols_.find(std::string(story["mst_idol_id"].Text()));
        if (job == jobs_.end() || idol == idols_.end()) continue;  // reported as an unknown number
        // Jobs of the type All suit each idol; otherwise the two types must be equal.
        const auto type = job->second["idol_type"].Text(), own = idol->second["idol_type"].Text();
        if (type == "All" || type == own) continue;
        constexpr const char* fault = "{0} has the type {1}, but the job is for {2}: choose another idol, or give the job the type All";
        Add(story, Format(fault, idol->second["name"].Text(), own, type));
    }
}

// An empty time sorts before any other, so a member whose date is missing is reported as well if
// the lounge has a date.
void WorldCheck::CheckLounges(const JsonValue& lounges) {
    for (const JsonValue& lounge : lounges)
        for (const JsonValue& member : lounge["member_list"])
            if (TimeOf(member["date"], calendar_) < TimeOf(lounge["create_date"], calendar_))
                Add(member, Format("{0} came before the lounge was founded: change one of the dates", member["user_id"].Text()));
}

// A producer can only show and lend cards that exist, and show a title that somebody of her level may have earned.
void WorldCheck::CheckProducers(const JsonValue& producers, const World& world) {
    constexpr std::string_view byLevel[] = {"level", "fans", "lives", "songs"};  // for other measures, nothing is known of producers
    // Missions refer to their measure by the number of a class, so this map leads from the class
    // to the measure.
    std::map<int, std::string> measures;
    for (const MissionClass& counted : world.missions.class_list) measures[counted.mst_mission_class_id] = counted.measure;
    // Holds pointers into the world that the caller owns, which must stay unchanged meanwhile. If
    // several missions bring the same title, the last one counts.
    std::map<int, const MissionStatus*> missions;  // by the title that they bring
    for (const MissionScheduleStatus& schedule : world.missions.schedule_list)
        for (const MissionStatus& mission : schedule.mission_list)
            for (const MissionRewardStatus& reward : mission.mission_reward_list) missions[reward.mst_achievement_id] = &mission;
    for (const JsonValue& producer : producers) {
        // Reads the producer as the server's own type, which is possible only because Faults()
        // calls this after the other checks found nothing.
        const auto user = producer.Read<UserSummary>();
        const auto checkCard = [&](const char* member, int card) {
            if (CardResource(world, card).empty()) Add(producer, Format("her \"{0}\" names card {1}, which doesn't exist", member, card));
        };
        checkCard("favorite_card", user.favorite_card.mst_card_id);
        for (const HelperCardStatus& helper : user.helper_card_list) checkCard("helper_card_list", helper.card.mst_card_id);
        const auto mission = missions.find(user.mst_achievement_id);
        // Without a title, or with one that no scheduled mission brings, there is no goal to
        // compare.
        if (!user.mst_achievement_id || mission == missions.end()) continue;
        // An unknown class gives an empty measure, which isn't in byLevel and so ends the check
        // below.
        const std::string& measure = measures[mission->second->mst_mission_class_id];
        const double goal = mission->second->goal;
        if (!std::ranges::count(byLevel, measure)) continue;
        // The career is worked out from the producer's summary and the world; reaching the goal
        // exactly is enough.
        if (const double has = MeasureOf(CareerOf(world, user), measure); has < goal)
            Add(producer, Format("with level {0} she has {1} {2}, but her title needs {3}", user.level, has, measure, goal));
    }
}

// An idol's mission has her number, and counts her affection.
void WorldCheck::CheckMissions(const JsonValue& missions) {
    std::map<std::string_view, std::string_view> measures;
    for (const JsonValue& counted : missions["class_list"]) measures[counted["mst_mission_class_id"].Text()] = counted["measure"].Text();
    for (const JsonValue& mission : missions["idol_mission_list"]) {
        // The mission with the number 5 must use the class whose measure is AffectionOf followed
        // by 5.
        const std::string wanted = std::string(AffectionOf) + std::string(mission["mst_idol_mission_id"].Text());
        const auto counted = measures.find(mission["mst_mission_class_id"].Text());
        // A class that isn't in this list can't be compared; CheckNumber has collected its number
        // for CheckReferences.
        if (!mission["mst_idol_mission_id"].Exists() || counted == measures.end() || counted->second == wanted) continue;
        Add(mission, Format("it counts \"{0}\": use the \"mst_mission_class_id\" of \"{1}\"", counted->second, wanted));
    }
}

// A gasha for jewels has single draws and draws of ten. One with a daily limit has only single draws, one with a total limit only tens.
void WorldCheck::CheckPrices(const JsonValue& gashas) {
    for (const JsonValue& gasha : gashas) {
        if (gasha["currency_type_list"][0].Text() != "Jewel") continue;
        // Each price is paired with the limit that makes it needless: a gasha with a total_limit
        // may lack the price of a single draw, but still needs that of ten unless it has a
        // daily_limit, too.
        for (const auto& [price, otherwise] : {std::pair("draw1_jewel_value", "total_limit"), std::pair("draw10_jewel_value", "daily_limit")})
            if (!gasha[price].Int() && !gasha[otherwise].Int()) Add(gasha, Format("add \"{0}\", its price", price));
    }
}

// The category is a gasha's place in the shop. Gashas that take an item of their own share one category.
void WorldCheck::CheckPlaces(const JsonValue& gashas) {
    constexpr int last = 12, byItem = 10000;
    constexpr const char* unknown = "its \"display_category\" is its place in the shop, 1 to {0}, or {1} if it takes an item of its own; {2}";
    constexpr const char* taken = "\"{0}\" has the \"display_category\" {1} at the same time; {2}";
    // Counts a place as taken if any gasha in the list has it, whatever its dates, so the places
    // suggested are free all the time.
    const std::string free = FreeOf(gashas, "display_category", 1, last);
    const std::string way = free.empty() ? "all are taken: let another gasha end before this one begins, or remove it" : "free is " + free;
    std::map<int64_t, std::vector<JsonValue>> places;
    for (const JsonValue& gasha : gashas) {
        const int64_t category = gasha["display_category"].Int();
        // Gashas with this category may share it, so they are never compared.
        if (category == byItem) continue;
        if (category < 1 || category > last) Add(gasha, Format(unknown, last, byItem, way));
        // Compares with the earlier gashas in the same place only. Thus each pair is looked at
        // once, and the message stands at the later one.
        for (const JsonValue& other : places[category])
            if (Overlap(gasha, other)) Add(gasha, Format(taken, other["name"].Text(), category, way));
        places[category].push_back(gasha);
    }
}

// Whether there is a day on which both are offered.
bool WorldCheck::Overlap(const JsonValue& gasha, const JsonValue& other) const {
    // Without an end a gasha lasts for ever, and without a beginning it has been there from the
    // start. If one ends at the very moment the next begins, they don't overlap.
    const auto endsBefore = [](const JsonValue& one, const JsonValue& next, const Calendar& day) {
        return TimeOf(one["end_date"], day).value_or(DateTime::Max()) <= TimeOf(next["begin_date"], day).value_or(DateTime());
    };
    // Reads fixed dates only, since a relative one has no meaning before a day is chosen.
    const auto begin = [](const JsonValue& one) { return DateTime::Parse(one["begin_date"].Text()); };
    bool overlap = false;
    // The days to try start at a fixed beginning if either gasha has one, and otherwise today. A
    // relative date is thus tried on days near the fixed one, even if that is far from now.
    EachDay(begin(gasha).value_or(begin(other).value_or(calendar_.now)),
            [&](const Calendar& day) { overlap |= !endsBefore(gasha, other, day) && !endsBefore(other, gasha, day); });
    return overlap;
}

// ---- all files ----

// Refuses a list that is defined twice: the server would use only the last one.
void WorldCheck::CheckLists(const JsonValue& record, const std::string& around, std::set<std::string>& known) {
    // The name holds the path, so "mission_list" in two different objects are two lists. Entries
    // of lists are not entered, as each may have lists of its own.
    for (const JsonValue& inner : record) {
        const std::string name = around + std::string(inner.Key());
        if (inner.IsObject()) CheckLists(inner, name + ".", known);
        if (inner.IsList() && !known.insert(name).second) Add(inner, std::string(inner.Key()) + " is already defined");
    }
}

JsonValue WorldCheck::ReadFile(const std::string& file) {
    try {
        // A missing file counts as an empty object and is no fault.
        return JsonValue::Parse(Files::Read(file).value_or("{}"));
    } catch (const JsonError& error) {
        faults_.insert(error.In(file));
        // The empty value isn't an object, by which MissingMembers() recognises a file that
        // couldn't be read.
        return {};
    }
}

void WorldCheck::Read(const std::string& folder) {
    // Belongs to one call, and so to one folder: practised/ may define a list that server/ has,
    // too.
    std::set<std::string> lists;  // names of the lists found so far, in all files
    for (const std::string& file : Files::List(folder)) {
        if (!file.ends_with(".json")) continue;
        // Must come before CheckLists, which uses it for the places in its messages.
        file_ = file;
        CheckLists(worlds_[file] = ReadFile(file), "", lists);
    }
}

// Collects what other files can refer to.
void WorldCheck::Index(const JsonValue& world) {
    // Keyed by the number's text, as it stands in the records that refer to her. Both lists of
    // jobs go into one map, since they share their numbers.
    for (const JsonValue& idol : world["idol_list"]) idols_[std::string(idol["mst_idol_id"].Text())] = idol;
    for (const char* list : {"job_list", "job_special_list"})
        for (const JsonValue& job : world[list]) jobs_[job["mst_job_id"].Int()] = job;
    for (const JsonValue& event : world["event_master_list"]) {
        events_.insert(event["event"]["mst_event_id"].Int());
        eventSongs_.insert(event["mst_song_id"].Int());
    }
}

// Works on one file, in which most lists may be absent; an absent list has no entries, so its
// rules pass. The order of the calls is free, as each adds to the same set.
void WorldCheck::CheckWorld(const JsonValue& world) {
    CheckRecord(world, World::Info());
    CheckMails(world);
    CheckChapters(world);
    CheckFigures(world);
    CheckPanels(world["missions"]["panel_sheet_list"]);
    CheckSongs(world["song_list"]);
    CheckGoods(world);
    CheckDivisors(world);
    CheckOwnMembers(world);
    CheckTurns(world["event_master_list"]);
    CheckPrices(world["gasha_list"]);
    CheckPlaces(world["gasha_list"]);
    CheckMissions(world["missions"]);
    CheckJobs(world["job_story_list"]);
    CheckLounges(world["lounge_list"]);
}

// Refuses references to numbers that no file defines.
void WorldCheck::CheckReferences() {
    for (const auto& [place, number] : named_) {
        if (numbers_.contains(number)) continue;
        // Keeps the space: "mst_idol_id 99" gives "mst_idol_id ", and lower_bound finds the first
        // key that begins so, if there is one. The message then names that entry's place as an
        // example.
        const std::string kind = number.substr(0, number.find(' ') + 1);
        const auto other = numbers_.lower_bound(kind);
        const bool isLike = other != numbers_.end() && other->first.starts_with(kind);
        faults_.insert(place + "there is no " + number + ": remove this, or add one" +
                       (isLike ? ", like that of " + other->second.substr(0, other->second.size() - 2) : ""));
    }
}

std::set<std::string> WorldCheck::Faults() {
    // Each line of the texts begins with its key, up to the first space; only the keys are kept,
    // for CheckMails.
    for (const std::string& file : Files::List(Files::Join(content_, "texts/mb")))
        for (const std::string& line : Strings::Split(Files::Read(file).value_or(""), "\n")) texts_.insert(line.substr(0, line.find(' ')));
    for (const char* folder : {"server", "server/practised"}) Read(Files::Join(content_, folder));
    figures_ = ReadFile(Files::Join(content_, "figures/costumes.json"));
    // The set is moved out, so the result can be fetched only once.
    if (!faults_.empty()) return std::move(faults_);  // unreadable files can't be checked further

    // Sets file_ before each check, because a JsonValue knows its line but not its file.
    const auto checkEach = [this](const auto& check) {
        for (const auto& [file, world] : worlds_) {
            file_ = file;
            check(world);
        }
    };
    // All files must be indexed before the first is checked, since a file may refer to idols, jobs
    // or events of a later one.
    checkEach([&](const JsonValue& world) { Index(world); });
    checkEach([&](const JsonValue& world) { CheckWorld(world); });
    if (faults_.empty()) {  // the server can read the files
        // References are compared only below, so this world may still name numbers that don't
        // exist; CheckProducers must cope with them.
        const World whole = World::Load(Files::Join(content_, "server"), calendar_);
        checkEach([&](const JsonValue& world) { CheckProducers(world["user_list"], whole); });
    }
    // Must come last, when the records of all files have added their numbers.
    CheckReferences();
    return std::move(faults_);
}

// Uses the files that Faults() has read, so it must be called after that; before, it would list
// nearly all members as missing.
std::set<std::string> WorldCheck::MissingMembers() const {
    constexpr std::string_view found[] = {"day", "card_title_list", "song_combo_list"};  // set by the server and the build
    std::set<std::string> missing;
    for (const auto& entry : World::Info().stored->All())
        if (!std::ranges::count(found, entry.name)) missing.emplace(entry.name);
    for (const auto& [file, world] : worlds_) {
        // One unreadable file makes the answer empty, since the members it holds would wrongly be
        // named as missing.
        if (!world.IsObject()) return {};  // it can't be read
        for (const JsonValue& member : world) missing.erase(std::string(member.Key()));
    }
    return missing;
}

}  // namespace StandIn
