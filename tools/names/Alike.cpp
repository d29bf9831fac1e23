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

static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
static bool IsOfWord(char c) { return std::isalnum(static_cast<unsigned char>(c)); }

// The words between what is numbered and the number, as in "event_ranking_reward_id": 5.
static bool IsNear(const std::string& between) { return between.find_first_of("/.") == between.npos && std::ranges::count(between, '_') < 5; }

static std::string ReplaceWord(std::string text, const std::string& word, const std::string& by) {
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at)) {
        const size_t end = at + word.size();
        const bool isWhole = (at == 0 || !IsOfWord(text[at - 1])) && (end == text.size() || !IsOfWord(text[end]));
        if (isWhole) text.replace(at, word.size(), by);
        at += isWhole ? by.size() : 1;
    }
    return text;
}

// "mst_idol_id" numbers an "idol", "mst_main_story_id" what is called "main".
static std::string NumberedBy(std::string_view member) {
    if (!member.starts_with("mst_") || !member.ends_with("_id") || member.size() < 8) return "";
    const std::string_view kind = member.substr(4, member.size() - 7);
    return std::string(kind.substr(0, kind.ends_with("_story") ? kind.size() - 6 : kind.npos));
}

// They needn't have all that there is.
static bool IsOfPlayers(const std::string& file) { return file.ends_with("/player.json") || file.ends_with("/users.json") || file.find("/practised/") != file.npos; }

// So many may lack what all others have: they are the new ones.
static size_t NewOnesOf(size_t count) { return std::max<size_t>(1, count / 10); }

void Alike::Add(const std::string& group, const std::string& name, Thing thing) {
    groups_[group].insert(name);
    things_.emplace(name, std::move(thing));
}

void Alike::AddNumber(const std::string& group, const std::string& kind, int64_t number) {
    kinds_.insert(kind);
    Add(group, kind + " " + std::to_string(number), {{}, number});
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
        for (const JsonValue& costume : costumes) {
            const int64_t own = costume["first_id"].Int() + number;
            bool isWorn = !costume["idols"].Exists();
            for (const JsonValue& wearer : costume["idols"]) isWorn |= wearer.Int() == number;
            AddNumber(isWorn ? "costumes of " + code : "costumes that others wear", "costume", own);
            if (isWorn) AddNumber("who wears " + std::string(costume["resource_id"].Text()), "costume", own);
        }
        int place = 0;
        for (const JsonValue& card : idol["cards"]) {
            constexpr std::string_view rarities[] = {"N", "R", "SR", "SSR"};
            const std::string rarity(card.Text()), name = Format("{0}{1:D3}{2}", code, ++place, std::ranges::find(rarities, rarity) - rarities + 1);
            Add("cards " + rarity, name, {{name, code}, 0});
            AddNumber("numbers of cards " + rarity, "card", number * 10 + place);
            Add("who has " + rarity, code, {{code}, 0});
        }
    }
}

// A list is named after what it numbers; others only mention it.
void Alike::LearnList(const std::string& name, const JsonValue& list) {
    const std::string stem = name.substr(name.rfind('.') + 1, name.ends_with("_list") ? name.size() - name.rfind('.') - 6 : name.npos);
    const std::function<bool(const JsonValue&)> takeNumber = [&](const JsonValue& record) {
        for (const JsonValue& member : record) {
            const std::string kind = NumberedBy(member.Key());
            if (!kind.empty() && (stem.starts_with(kind) || kind.ends_with(stem))) AddNumber(name, kind, member.Int());
            if (!kind.empty() || (member.IsObject() && takeNumber(member))) return true;
        }
        return false;
    };
    for (const JsonValue& entry : list) {
        takeNumber(entry);
        const std::string code(entry["resource_id"].Text());
        if (std::ranges::all_of(code, IsOfWord) && !std::ranges::all_of(code, IsDigit)) Add(name + " by name", code, {{code}, 0});
        if (entry["stage_id"].Exists()) AddNumber("stages", "stage", entry["stage_id"].Int());
    }
}

void Alike::Learn(const std::string& name, const JsonValue& value) {
    if (value.IsList() && value[0].IsObject()) LearnList(name, value);
    for (const JsonValue& inner : value)
        if (inner.IsObject() || inner.IsList()) Learn(value.IsObject() ? name + "." + std::string(inner.Key()) : name, inner);
}

void Alike::Follow(const std::string& place, const Trace& trace) {
    const std::string& name = trace.name;
    if (name.size() > 120 || name.find('{') != name.npos) return;
    names_[place].insert(name);
    const auto leave = [&](const std::string& thing, const std::string& rest) {
        Trace& last = traces_[{place, rest}][thing];
        const int count = last.count + 1;
        if (std::tie(trace.file, trace.line) >= std::tie(last.file, last.line)) last = trace;
        last.count = count;
    };
    for (size_t at = 0, end; at < name.size(); at = end + 1) {
        for (end = at; end < name.size() && IsOfWord(name[end]);) ++end;
        const auto thing = things_.find(name.substr(at, end - at));
        if (thing == things_.end()) continue;
        std::string rest = name;
        for (size_t i = 0; i < thing->second.words.size(); ++i) rest = ReplaceWord(rest, thing->second.words[i], "{" + std::to_string(i) + "}");
        leave(thing->first, rest);
    }
    for (const std::string& kind : kinds_)
        for (size_t at = name.find(kind); at != name.npos; at = name.find(kind, at + 1)) {
            const size_t behind = at + kind.size(), begin = std::min(name.find_first_of("0123456789", behind), name.size());
            const size_t end = std::min(name.find_first_not_of("0123456789", begin), name.size());
            if (end == begin || end - begin > 9 || !IsNear(name.substr(behind, begin - behind)) || (begin != behind && IsOfWord(name[begin - 1])) || (end < name.size() && IsOfWord(name[end]))) continue;
            const std::string digits = name.substr(begin, end - begin);
            const std::string thing = kind + " " + std::to_string(std::atoi(digits.c_str()));
            const std::string shown = digits[0] == '0' ? Format("{{0:D{0}}}", digits.size()) : "{0}";
            const std::string rest = name.substr(0, begin) + shown + name.substr(end);
            leave(things_.contains(thing) ? thing : "", digits[0] == '0' ? ReplaceWord(rest, digits, shown) : rest);  // "main_003/before_003"
            break;
        }
}

void Alike::FollowText(const std::string& file, const std::string& name) {
    const bool isTable = name.ends_with(".json"), isKeyed = name.starts_with("texts/") || name.starts_with("localdata/");
    const std::vector<NamedEntry> entries = ReadEntries(file);
    for (size_t i = 0; i < entries.size(); ++i) {
        const NamedEntry& entry = entries[i];
        const std::string place = isKeyed ? name.substr(0, name.find('/')) : file + "\n" + entry.below + "\n" + entry.member;  // in which file a key stands doesn't matter
        if (isTable) {
            const std::string member = Strings::Quoted(entry.member.substr(entry.member.rfind('.') + 1)) + ": ";
            if (std::ranges::all_of(entry.value, IsDigit)) Follow(place, {member + entry.value, file, entry.line});
            else if (entry.value.find(' ') == entry.value.npos) Follow(place, {Strings::Quoted(entry.value), file, entry.line});
        } else if (entry.member.empty()) {
            Follow(place, {entry.value, file, entry.line});
        } else if (entry.below.empty() && entry.member.find(' ') == entry.member.npos && entry.member != "motion" && entry.member != "idol" && !isKeyed) {  // own moves and places on posters are free
            const bool isCard = entry.member == "card" && i + 1 < entries.size();  // its rarity belongs to its name
            Follow(place, {entry.member + " " + entry.value + (isCard ? " " + entries[i + 1].value : ""), file, entry.line});
        }
    }
}

void Alike::Compare(const std::string& place, const std::string& rest, const std::map<std::string, Trace>& traces) {
    const bool isText = !traces.begin()->second.file.ends_with(".json") && !place.empty();
    const std::string list = place.substr(0, place.find('\n')) + "." + place.substr(place.rfind('\n') + 1);
    for (const auto& [group, things] : groups_) {
        const size_t count = things.size(), newOnes = NewOnesOf(count);
        if (count < (isText ? 5 : 4) || traces.size() * 4 < count * 3 || (count < 20 && traces.contains(""))) continue;
        std::map<int, size_t> counts;
        for (const std::string& name : things)
            if (const auto trace = traces.find(name); trace != traces.end()) ++counts[trace->second.count];
        int often = 1;  // but a chapter has three entries in its own list, as all others
        for (const auto& [times, having] : counts)
            if (list.starts_with(group + ".") && having + newOnes >= count) often = times;
        std::map<std::string, const Trace*> missing;  // and what is like it
        const Trace* last = nullptr;
        for (const std::string& name : things) {
            const Thing& thing = things_.at(name);
            const auto trace = traces.find(name);
            if (trace != traces.end() && trace->second.count >= often) {
                if (!last || std::tie(trace->second.file, trace->second.line) >= std::tie(last->file, last->line)) last = &trace->second;
                continue;
            }
            const std::string wanted = thing.words.empty() ? Format(rest, thing.number) : Format(rest, thing.words[0], thing.words.back());
            if (often > 1 || !names_.at(place).contains(wanted)) missing[wanted] = last;
            if (missing.size() > newOnes) break;
        }
        if (missing.size() > newOnes || !last) continue;
        for (const auto& [wanted, before] : missing) {
            if (!last->line && count < 5 && !std::filesystem::exists(std::filesystem::path(Files::Join(content_, wanted)).parent_path())) continue;
            if (last->line) faults_[{last->file, last->line}].insert(Format("write {0}{1}, like {2}", often > 1 ? std::to_string(often) + " entries with " : "", wanted, last->name));
            else faults_[{Files::Join(content_, wanted), 0}].insert("make this file, like " + (before ? before : last)->name);
        }
    }
}

std::vector<std::string> Alike::Faults() {
    LearnIdols();
    for (const std::string& file : Files::List(Files::Join(content_, "server")))
        if (file.ends_with(".json") && !IsOfPlayers(file)) Learn(file, ReadJson(file));
    for (const auto& each : std::filesystem::recursive_directory_iterator(content_)) {
        const std::string file = each.path().string(), name = file.substr(content_.size() + 1), ending = each.path().extension();
        if (!each.is_regular_file() || name.find("README") != name.npos) continue;
        Follow("", {name, "", 0});
        const std::string kind = each.path().stem().extension();
        const bool isTable = ending == ".json" && (kind.empty() || kind == ".record") && (name.starts_with("server/") || name.starts_with("Bundles/"));
        if (isTable) CompareRecords(file, faults_);
        if ((isTable && !IsOfPlayers(file)) || ending == ".txt" || (ending == ".json" && name.starts_with("figures/"))) FollowText(file, name);
    }
    for (const auto& [where, traces] : traces_) Compare(where.first, where.second, traces);
    std::vector<std::string> faults;
    for (const auto& [place, whats] : faults_)
        for (const std::string& what : whats) faults.push_back(place.first + (place.second ? ":" + std::to_string(place.second) : "") + ": " + what);
    return faults;
}
