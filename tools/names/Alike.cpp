/*
 * Finds what a thing lacks though others like it have it, such as a picture, a text or an entry in
 * a table. First the Learn methods gather things into groups and kinds, in the order of their
 * lists. Then the Follow methods go through file names, tables and texts, and put a slot in place
 * of each thing's name or number; Leave keeps who was seen with the form that results, and where.
 * At last Compare fills each form for the things that weren't seen with it, and notes a fault if
 * nearly all the others were. Faults runs these steps and needs this order, as Follow knows only
 * what has been learned, and Compare needs every trace.
 */
#include "tools/names/Alike.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <functional>
#include <tuple>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/ReadText.h"
#include "tools/names/Entries.h"
#include "tools/names/Records.h"

static constexpr const char* Digits = "0123456789";

// An underscore isn't part of a word, so "idol_54" has two. The cast is needed because isalnum is
// undefined for negative values.
static bool IsOfWord(char c) { return std::isalnum(static_cast<unsigned char>(c)); }

// Where the number stands in a name that has it behind what it numbers: 54 in "ld_idol_fullname_54", 12 in "gasha00012".
static std::pair<size_t, size_t> NumberBehind(const std::string& numbered, const std::string& name) {
    // Tries each place where the word stands, until a number behind it fits. Equal ends mean that
    // there is none. In "ld_idol_fullname_54", "idol" ends at 7 and the digits go from 17 to 19.
    for (size_t at = name.find(numbered); at != name.npos; at = name.find(numbered, at + 1)) {
        const size_t behind = at + numbered.size(), begin = std::min(name.find_first_of(Digits, behind), name.size());
        const size_t end = std::min(name.find_first_not_of(Digits, begin), name.size());
        const std::string between = name.substr(behind, begin - behind);
        const bool isNear = between.find_first_of("/.") == between.npos && std::ranges::count(between, '_') < 5;
        // Right behind the word, a number needs two digits or more. Otherwise what lies between
        // must begin and end with a sign such as "_", so "idols_5" doesn't number an "idol".
        const bool isWhole = between.empty() ? end > begin + 1 : !IsOfWord(between.front()) && !IsOfWord(between.back());  // the 3 of "song3_comets" is no song's
        // Fewer than ten digits, so that the number fits an int when Follow reads it. A letter
        // right behind the digits rules them out.
        if (begin < end && end - begin < 10 && isNear && isWhole && (end == name.size() || !IsOfWord(name[end]))) return {begin, end};
    }
    return {};
}

static std::string ReplaceWord(std::string text, const std::string& word, const std::string& by) {
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at)) {
        const size_t end = at + word.size();
        const bool isWhole = (at == 0 || !IsOfWord(text[at - 1])) && (end == text.size() || !IsOfWord(text[end]));
        if (isWhole) text.replace(at, word.size(), by);
        // Goes on behind what was put in, so a replacement that contains the word isn't replaced
        // again.
        at += isWhole ? by.size() : 1;
    }
    return text;
}

// "mst_idol_id" numbers an "idol". A chapter is called "main" in all names, and an idol's mission has her number.
static std::string NumberedBy(std::string_view member) {
    // At least 8 letters leave one for the name between "mst_" and "_id". In "mst_id" the two
    // would overlap, and the length below would wrap around.
    if (!member.starts_with("mst_") || !member.ends_with("_id") || member.size() < 8) return "";
    member = member.substr(4, member.size() - 7);
    if (member.starts_with("lumeth_")) member.remove_prefix(7);
    return std::string(member == "main_story" ? "main" : member == "idol_mission" ? "idol" : member);
}

// Several entries may tell of one thing: of an event's story 2, the "Live" of a chapter, an idol's mail "0001".
static std::string PartOf(const std::vector<NamedEntry>& entries, size_t i) {
    // The member's path up to its last dot; the members beside it share it. Without a dot it is
    // empty, and all paths begin with it.
    const std::string list = entries[i].member.substr(0, entries[i].member.rfind('.') + 1);
    for (const char* part : {"chapter", "number", "mail_label"})
        for (size_t at = i + 1; at < entries.size() && entries[at].member != entries[i].member && entries[at].member.starts_with(list); ++at)
            if (entries[at].member == list + part) return ", " + Strings::Quoted(part) + ": " + (part == std::string_view("number") ? entries[at].value : Strings::Quoted(entries[at].value));
    return "";
}

// A bundle's picture is drawn, or posed by a line "poster event_0003/bg_a_0": one of both is enough.
static std::string PictureOf(const std::string& name) {
    if (name.starts_with("poster ")) return name.substr(7);
    // Cuts off "Bundles/" and ".svg", 12 letters together:
    // "Bundles/event_0003.engine3d/bg_a_0.svg" becomes "event_0003/bg_a_0", just like the poster's
    // line. Empty for what is no picture.
    return name.starts_with("Bundles/") && name.ends_with(".svg") ? Strings::Replace(name.substr(8, name.size() - 12), ".engine3d/", "/") : "";
}

// They needn't have all that there is.
static bool IsOfPlayers(const std::string& file) { return file.ends_with("/player.json") || file.ends_with("/users.json") || file.find("/practised/") != file.npos; }

// A group keeps the order in which its things were first added, and Compare takes the last ones
// for the newest. A thing can be in several groups, but its words and number stay those of the
// first call.
void Alike::Add(const std::string& group, const std::string& name, Thing thing) {
    std::vector<std::string>& things = groups_[group];
    if (std::ranges::find(things, name) == things.end()) things.push_back(name);
    things_.emplace(name, std::move(thing));
}

void Alike::AddNumber(const std::string& group, const std::string& numbered, int64_t number) {
    numbered_.insert(numbered);
    // Such a thing is called "idol 54" and has no words, by which Compare knows to fill its form
    // with the number.
    Add(group, numbered + " " + std::to_string(number), {{}, number});
}

// The cards of a rarity are alike, and who has one; so are all who wear a costume, and the costumes of an idol.
void Alike::LearnIdols() {
    const auto list = [&](const std::string& name) {
        const std::string file = Files::Join(content_, "server/" + name + "s.json");
        return Files::Exists(file) ? ReadJson(file)[name + "_list"] : JsonValue();
    };
    const JsonValue costumes = list("costume");
    for (const JsonValue& idol : list("idol")) {
        const std::string code(idol["resource_id"].Text());
        const int64_t number = idol["mst_idol_id"].Int();
        if (code.empty()) continue;
        for (const JsonValue& costume : costumes) {
            // A costume has a number for each idol, counted from its first: 100 and idol 5 give
            // 105.
            const int64_t own = costume["first_id"].Int() + number;
            // A costume that lists no idols is worn by all.
            bool isWorn = !costume["idols"].Exists();
            for (const JsonValue& wearer : costume["idols"]) isWorn |= wearer.Int() == number;
            AddNumber(isWorn ? "costumes of " + code : "costumes that others wear", "costume", own);
            if (isWorn) AddNumber("who wears " + std::string(costume["resource_id"].Text()), "costume", own);
        }
        int place = 0;
        for (const JsonValue& card : idol["cards"]) {
            constexpr std::string_view rarities[] = {"N", "R", "SR", "SSR"};
            // The idol's code, the card's place in three digits and its rarity from 1 to 4: the
            // second card of "mir", an SR, is "mir0023".
            const std::string rarity(card.Text()), name = Format("{0}{1:D3}{2}", code, ++place, std::ranges::find(rarities, rarity) - rarities + 1);
            Add("cards " + rarity, name, {{name, code}, 0});
            // The last digit is the place: card 3 of idol 12 is 123. This holds for up to nine
            // cards an idol.
            AddNumber("numbers of cards " + rarity, "card", number * 10 + place);
            Add("who has " + rarity, code, {{code}, 0});
            if (rarity == "SSR") Add("what draws show", code + "1", {{code + "1"}, 0});  // the act "SSR_001mir1"
        }
        for (const auto& [rarity, word] : {std::pair("N", "N"), std::pair("R", "R"), std::pair("SR", "sr"), std::pair("SSR", "ssr")})
            if (const auto& having = groups_[std::string("who has ") + rarity]; having.empty() || having.back() != code) foreign_[code].insert({rarity, word});
    }
}

// A list is named after what it numbers; others only mention it.
void Alike::LearnList(const std::string& name, const JsonValue& list) {
    // The last part of the path without "_list": "idol" for a name that ends in ".idol_list".
    const std::string stem = name.substr(name.rfind('.') + 1, name.ends_with("_list") ? name.size() - name.rfind('.') - 6 : name.npos);
    for (const JsonValue& entry : list) {
        const std::function<void(const JsonValue&)> takeNumbers = [&](const JsonValue& record) {
            for (const JsonValue& member : record) {
                if (member.IsObject()) takeNumbers(member);
                const std::string numbered = NumberedBy(member.Key());
                // In "idol_list", "mst_idol_id" counts and "mst_costume_id" doesn't. The list's
                // name may also be longer than what it numbers, or be only its end, as "story" is
                // of "event_story".
                if (numbered.empty() || (!stem.starts_with(numbered) && !numbered.ends_with(stem))) continue;
                AddNumber(name, numbered, member.Int());
                // Kept apart for each kind of entry, in the list's order, so that Compare can look
                // at the newest of each.
                if (!KindOf(entry).empty()) kinds_[name + KindOf(entry)].push_back(numbered + " " + std::to_string(member.Int()));
            }
        };
        takeNumbers(entry);
        const std::string code(entry["resource_id"].Text());
        // Codes of digits alone are left out, and so are empty ones. Follow looks up whole words,
        // so a code with "_" in it could not be found.
        if (std::ranges::all_of(code, IsOfWord) && code.find_first_not_of(Digits) != code.npos) Add(name + " by name", code, {{code}, 0});
        if (entry["stage_id"].Exists()) AddNumber("stages", "stage", entry["stage_id"].Int());
    }
}

void Alike::Learn(const std::string& name, const JsonValue& value) {
    if (value.IsList() && value[0].IsObject()) LearnList(name, value);
    // The entries of a list pass on its name unchanged, so the inner lists of all of them come
    // together in one group.
    for (const JsonValue& inner : value)
        if (inner.IsObject() || inner.IsList()) Learn(value.IsObject() ? name + "." + std::string(inner.Key()) : name, inner);
}

void Alike::Leave(const std::string& place, const std::string& form, const std::string& thing, const Trace& trace) {
    names_[place].insert(trace.name);
    // What no Learn method knows is filed under an empty name. Compare takes that as a sign that a
    // small group may not be what the form is about.
    Trace& last = traces_[{place, form}][things_.contains(thing) ? thing : ""];
    // Of several traces of one thing, the last is kept, as new lines are best written behind it.
    if (!trace.IsBefore(last)) last = trace;
}

void Alike::Follow(const std::string& place, const Trace& trace) {
    const std::string& name = trace.name;
    // The form is later filled by Format, which would take a brace in the name for a slot.
    if (name.size() > 120 || name.find('{') != name.npos) return;
    pictures_.insert(PictureOf(name));
    for (size_t at = 0, end; at < name.size(); at = end + 1) {
        for (end = at; end < name.size() && IsOfWord(name[end]);) ++end;
        const auto thing = things_.find(name.substr(at, end - at));
        if (thing == things_.end()) continue;
        std::string form = name;
        // A card has two words, its name and its idol's code: "mir0023/mir_a" becomes "{0}/{1}_a".
        // A name with several things in it leaves a form for each.
        for (size_t i = 0; i < thing->second.words.size(); ++i) form = ReplaceWord(form, thing->second.words[i], "{" + std::to_string(i) + "}");
        Leave(place, form, thing->first, trace);
    }
    for (const std::string& numbered : numbered_) {
        const auto [begin, end] = NumberBehind(numbered, name);
        if (begin == end) continue;
        // Reading the digits as a number drops the zeros, so "003" and "3" both lead to "main 3".
        const std::string digits = name.substr(begin, end - begin), thing = numbered + " " + std::to_string(std::atoi(digits.c_str()));
        const bool isPadded = digits[0] == '0';
        const std::string number = isPadded ? Format("{{0:D{0}}}", digits.size()) : "{0}", form = name.substr(0, begin) + number + name.substr(end);
        // Padded digits are replaced wherever they stand, each with its width:
        // "main_{0:D3}/before_{0:D3}". Digits without zeros may stand elsewhere by chance, so only
        // those behind the word are replaced.
        Leave(place, isPadded ? ReplaceWord(form, digits, number) : form, thing, trace);  // "main_003/before_003"
    }
}

void Alike::FollowTable(const std::string& file) {
    const std::vector<NamedEntry> entries = ReadEntries(file);
    for (size_t i = 0; i < entries.size(); ++i) {
        const auto& [member, value, line, below] = entries[i];
        // With the file and the member in the place, entries are compared only with those of the
        // same member there.
        const std::string place = file + "\n" + below + "\n" + member, key = member.substr(member.rfind('.') + 1), numbered = NumberedBy(key);
        const std::string begin = Strings::Quoted(key) + ": ";
        if (!numbered.empty()) {
            const std::string part = PartOf(entries, i), form = begin + "{0}" + part, thing = numbered + " " + value;
            // Asked before Leave files this trace, or each thing would seem to be there already. A
            // thing that comes twice is filed under the empty name.
            const bool isAgain = traces_[{place, form}].contains(thing);  // the list is about something else
            Leave(place, form, isAgain ? "" : thing, {begin + value + part, file, line});
        } else if (value.find(' ') == value.npos && value.find_first_not_of(Digits) != value.npos) {
            const bool isOfList = i + 1 < entries.size() && entries[i + 1].member == member;  // it has no name of its own there
            Follow(place, {(isOfList ? "" : begin) + Strings::Quoted(value), file, line});
        }
    }
}

void Alike::FollowText(const std::string& file, const std::string& name) {
    const bool isKeyed = name.starts_with("texts/") || name.starts_with("localdata/");
    const std::vector<NamedEntry> entries = ReadEntries(file);
    for (size_t i = 0; i < entries.size(); ++i) {
        const auto& [member, value, line, below] = entries[i];
        // Keys are compared across all files of their folder, so one may stand in any of them.
        // Compare knows such a place by its lack of line breaks.
        const std::string place = isKeyed ? name.substr(0, name.find('/')) : file + "\n" + below + "\n" + member;
        // Moves but an idol's own one, what is said in rooms, places on posters and the like are free.
        const bool isOwnMove = member == "motion" && value.starts_with("own_");
        const bool isFree = (member == "motion" && !isOwnMove) || member == "line" || member == "idol" || member.find(' ') != member.npos || !below.empty();
        if (member.empty()) {
            if (!value.starts_with("mail_")) Follow(place, {value, file, line});  // the server's list tells which a mail needs
        } else if (!isKeyed && !isFree) {
            const bool isCard = member == "card" && i + 1 < entries.size();  // its rarity belongs to its name
            // Of an idol's own move, the last part is cut off: "own_mir_wave" is followed as
            // "motion own_mir", so idols needn't have the same moves.
            Follow(place, {member + " " + (isOwnMove ? value.substr(0, value.rfind('_')) : value) + (isCard ? " " + entries[i + 1].value : ""), file, line});
        }
    }
}

void Alike::Compare(const std::string& place, const std::string& form, const std::map<std::string, Trace>& traces) {
    // An empty place stands for file names. The traces must not be empty; Leave puts in at least
    // one for each form.
    const bool isFile = place.empty(), isKey = !isFile && place.find('\n') == place.npos, isText = !isFile && !traces.begin()->second.file.ends_with(".json");
    const auto nameOf = [&](const std::string& thing) {
        const auto& [words, number] = things_.at(thing);
        // Fills the form in the way Follow made it: a number, or the first and the last word,
        // which are the same if there is only one.
        return words.empty() ? Format(form, number) : Format(form, words[0], words.back());
    };
    const auto has = [&](const std::string& thing) {
        const std::string name = traces.contains(thing) ? "" : nameOf(thing), picture = PictureOf(name);
        // The name may have been seen here under another form, or its picture may be there in the
        // other of its two ways.
        return name.empty() || names_.at(place).contains(name) || (!picture.empty() && pictures_.contains(picture));
    };
    const auto needs = [&](const std::string& thing) {
        // A thing that is the only one of its kind has no others to be like. Its texts that begin
        // with "ld_" are still asked for.
        if (alone_.contains(thing) && !form.starts_with("ld_")) return false;
        const auto words = foreign_.find(thing);
        // True if the form has none of the rarities that this idol lacks: taking them out leaves
        // it unchanged.
        return words == foreign_.end() || std::ranges::none_of(words->second, [&](const std::string& word) { return ReplaceWord(form, word, "") != form; });
    };
    std::set<std::string> asked;
    const auto ask = [&](const std::string& thing, const Trace& like) {
        const std::string name = nameOf(thing);
        // A thing can be in several groups and kinds, but its name is asked for once.
        if (!asked.insert(name).second) return;
        // From now on the picture counts as there, so that it isn't asked for both as a file and
        // as a poster.
        pictures_.insert(PictureOf(name));
        if (isFile) faults_[{Files::Join(content_, name), 0}].insert("make this file, like " + like.name);
        else faults_[{like.file, like.line}].insert("write " + name + ", like " + like.name);
    };

    // Where an entry has a list for one thing, the next thing's list stands in another entry.
    const auto isInOtherList = [&](const std::string& thing) {
        return std::ranges::any_of(traces_, [&](const auto& other) {
            const auto trace = other.first.second == form ? other.second.find(thing) : other.second.end();
            return trace != other.second.end() && trace->second.file == traces.begin()->second.file;
        });
    };

    // The newest of a kind, if those before have it. Texts and ids in tables may have their numbers by chance.
    for (const auto& [kind, things] : kinds_) {
        // Keys and bare ids count no new ones, which leaves the loop below with nothing to do.
        const size_t newOnes = isKey || form.ends_with(": {0}") ? 0 : NewestWithout(things, has), old = things.size() - newOnes;
        for (size_t i = old; i < things.size(); ++i)
            if (const auto like = traces.find(things[old - 1]); like != traces.end() && !isInOtherList(things[i])) ask(things[i], like->second);
    }

    // One of a group, one in ten, or the two newest, if all others have it.
    for (const auto& [group, things] : groups_) {
        const size_t count = things.size(), few = std::max<size_t>(1, count / 10);
        // Small groups prove nothing. Larger ones are passed over if fewer than three in four have
        // the form and more than two lack it: of 8 things, 5 are too few and 6 are enough. A group
        // under 20 is also left if the form was seen with something unknown.
        if (count < (isText ? 5 : 4) || (traces.size() * 4 < count * 3 && traces.size() + 2 < count) || (count < 20 && traces.contains(""))) continue;
        std::vector<std::pair<std::string, const Trace*>> missing;  // and who stands before it
        const Trace *before = nullptr, *last = nullptr;
        for (const std::string& thing : things) {
            if (const auto trace = traces.find(thing); trace != traces.end()) {
                before = &trace->second;
                if (!last || !before->IsBefore(*last)) last = before;
            } else if (!has(thing) && needs(thing)) {
                missing.emplace_back(thing, before);
                // With this many, neither of the two cases below can hold any more, so the rest
                // needn't be looked at.
                if (missing.size() > few + 1) break;
            }
        }
        // If the first of two is the last but one in the group, the second must be the last. This
        // allows both in groups of 6 to 19, where otherwise one is the limit.
        const bool areNewest = count > 5 && missing.size() == 2 && missing[0].first == things[count - 2];
        // Without a last trace, none of this group has the form: it came from other things.
        if (!last || (missing.size() > few && !areNewest)) continue;
        // A file is shown the one before it in the group as its example. A line is to be written
        // where the group's last trace stands.
        for (const auto& [thing, previous] : missing) ask(thing, isFile && previous ? *previous : *last);
    }
}

std::vector<std::string> Alike::Faults() {
    LearnIdols();
    for (const std::string& file : Files::List(Files::Join(content_, "server")))
        if (file.ends_with(".json") && !IsOfPlayers(file)) Learn(file, ReadJson(file));
    // Can be told only after all tables are learned, as one kind may be filled bit by bit.
    for (const auto& [kind, things] : kinds_)
        if (things.size() == 1) alone_.insert(things[0]);
    for (const auto& each : std::filesystem::recursive_directory_iterator(content_)) {
        // The folder must be given without a slash at its end, or the first letter of each name
        // would be cut off.
        const std::string file = each.path().string(), name = file.substr(content_.size() + 1), ending = each.path().extension();
        if (!each.is_regular_file() || name.find("README") != name.npos) continue;
        Follow("", {name, "", 0});
        const std::string kind = each.path().stem().extension();
        // The inner ending must be absent or ".record": "a.json" and "a.record.json" are tables,
        // any other "a.x.json" is not.
        const bool isTable = ending == ".json" && (kind.empty() || kind == ".record") && (name.starts_with("server/") || name.starts_with("Bundles/"));
        if (isTable && name.find("/practised/") == name.npos) CompareRecords(file, faults_);  // there one thing to try may stand alone
        if ((isTable && !IsOfPlayers(file)) || (ending == ".json" && name.starts_with("figures/"))) FollowTable(file);
        if (ending == ".txt") FollowText(file, name);
    }
    // Stands behind the loop, since a name or picture from the last file can still settle what an
    // earlier one seems to lack.
    for (const auto& [where, traces] : traces_) Compare(where.first, where.second, traces);
    std::vector<std::string> faults;
    for (const auto& [place, whats] : faults_)
        for (const std::string& what : whats) faults.push_back(place.first + (place.second ? ":" + std::to_string(place.second) : "") + ": " + what);
    return faults;
}
