#include "tools/names/Names.h"

#include <glob.h>

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <filesystem>
#include <optional>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/JsonValue.h"
#include "tools/shared/ReadText.h"

namespace {

constexpr const char* CodeFolders[] = {"ui", "assets", "sound", "frame", "net", "session", "catalog", "shell", "chara",
                                       "live", "rooms", "story", "screens", "home", "title", "debug"};

// The pattern "mst_song_id" also matches the member "song_list.mst_song_id".
bool IsMember(std::string_view pattern, std::string_view member) {
    if (pattern.ends_with('*')) return !member.empty() && member.starts_with(pattern.substr(0, pattern.size() - 1));
    return member == pattern || (!pattern.empty() && member.ends_with(pattern) && member[member.size() - pattern.size() - 1] == '.');
}

// Whether the name has at least three words of lower-case letters and digits, as "home_room_name" has.
bool LooksLikeText(std::string_view name) {
    const auto isPart = [](char c) { return c == '_' || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9'); };
    return std::ranges::count(name, '_') >= 2 && std::ranges::all_of(name, isPart);
}

// Whether the string after this code is a text's key: a TextKey's value, the first argument of a call listed here, or any argument of KeyPopup.
bool AsksForText(std::string_view before) {
    constexpr std::string_view calls[] = {" TextOf(", "(TextOf(", "{TextOf(", "TextOfTime(", "->GetText(", ".GetText(", "->GetGUIText(", "TextKey = ", "WebViewContent::ShowPopup(",
                                          "KeyPopup::Show(", "KeyPopup::White(", "KeyPopup::Red("};
    return std::ranges::any_of(calls, [&](std::string_view call) {
        const size_t at = before.rfind(call);
        const std::string_view between = at == before.npos ? ")" : before.substr(at + call.size());
        return between.find_first_of(call.starts_with("KeyPopup") ? "()+=;" : "()+=;,") == between.npos;
    });
}

// Whether two names differ by one wrong, missing or extra letter, or by two swapped ones.
bool IsSlipOf(std::string_view text, std::string_view name) {
    const size_t shorter = std::min(text.size(), name.size());
    if (std::max(text.size(), name.size()) > shorter + 1) return false;
    size_t same = 0, sameEnd = 0;
    while (same < shorter && text[same] == name[same]) ++same;
    while (sameEnd < shorter - same && text[text.size() - 1 - sameEnd] == name[name.size() - 1 - sameEnd]) ++sameEnd;
    const std::string_view wanted = text.substr(same, text.size() - same - sameEnd), written = name.substr(same, name.size() - same - sameEnd);
    const auto isLetter = [](char c) { return c < '0' || c > '9'; };  // another digit means another text
    if (!std::ranges::all_of(wanted, isLetter) || !std::ranges::all_of(written, isLetter)) return false;
    return std::max(wanted.size(), written.size()) == 1 || (wanted.size() == 2 && written.size() == 2 && wanted[0] == written[1] && wanted[1] == written[0]);
}

// How many values a text takes: "{0}/{1:00}" takes two.
int ValuesIn(std::string_view text) {
    int count = 0;
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
        if (const size_t end = text.find_first_not_of("0123456789", at + 1); end != text.npos && end > at + 1) count = std::max(count, std::atoi(text.data() + at + 1) + 1);
    return count;
}

// How many arguments follow the text's key in a call; no result if the call ends on a later line.
std::optional<int> ValuesBehind(std::string_view rest) {
    int count = 0, depth = 0;
    bool isQuoted = false;
    for (const char c : rest) {
        if (c == '"') isQuoted = !isQuoted;
        if (isQuoted) continue;
        if (c == ')' && depth == 0) return count;
        depth += (c == '(' || c == '[' || c == '{') - (c == ')' || c == ']' || c == '}');
        count += c == ',' && depth == 0;
    }
    return {};
}

bool HasWord(std::string_view text, std::string_view word) {
    const auto isLetter = [&](size_t at) { return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at])); };
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (!isLetter(at - 1) && !isLetter(at + word.size())) return true;
    return false;
}

size_t SecondWordEnd(std::string_view name) { return name.find('_', name.find('_') + 1); }

// Calls the function for each quoted string, with its line number and the code before and after it. Skips lines that begin with // or #.
template <class F>
void EachQuoted(std::string_view text, F&& use) {
    for (int line = 1; !text.empty(); ++line) {
        const size_t length = std::min(text.find('\n'), text.size());
        const std::string_view whole = text.substr(0, length);
        text.remove_prefix(std::min(length + 1, text.size()));
        const size_t remark = whole.find_first_not_of(" ");
        if (remark != whole.npos && (whole.substr(remark, 2) == "//" || whole[remark] == '#')) continue;
        for (size_t from = whole.find('"'); from != whole.npos;) {
            const size_t end = std::min(whole.find('"', from + 1), whole.size());
            use(line, whole.substr(0, from), whole.substr(from + 1, end - from - 1), whole.substr(std::min(end + 1, whole.size())));
            from = whole.find('"', end + 1);
        }
    }
}

}  // namespace

const std::vector<NamedEntry>& Names::EntriesOf(const std::string& file) {
    const auto [known, isNew] = entries_.try_emplace(file);
    if (isNew) known->second = ReadEntries(file);
    return known->second;
}

std::vector<std::string> Names::FilesOf(std::string_view pattern) const {
    std::vector<std::string> files;
    for (const std::string& root : roots_) {
        glob_t found{};
        if (glob(Files::Join(root, pattern).c_str(), GLOB_BRACE, nullptr, &found) == 0) files.insert(files.end(), found.gl_pathv, found.gl_pathv + found.gl_pathc);
        globfree(&found);
    }
    return files;
}

void Names::Learn() {
    for (const std::string place : {"entrance", "anywhere", "outdoors", "onstage"}) {  // the first is a 3D room; for the others the game chooses a place at random
        Know("place", place);
        for (const char* told : {"light_bg2d_", "amb_cuesheet_bg2d_", "amb_cue_bg2d_"}) Know("value", told + place);
    }
    Know("cue", "off");
    Know("bundle", "film_live");  // "film live" shows the camera's picture and needs no bundle
    for (const char* sheet : {"room", "navi"}) Know("story", sheet);  // "say" in content/rooms/acts.txt names a story or one of these cue sheets
    for (const NameSource& source : NameSources)
        for (const std::string& file : FilesOf(source.files)) {
            if (source.member == std::string_view("file")) Know(source.kind, std::filesystem::path(file).stem(), file);
            else
                for (const NamedEntry& entry : EntriesOf(file))
                    if (IsMember(source.member, entry.member)) Know(source.kind, entry.value, file + ":" + std::to_string(entry.line));
        }
    // A card's number is the idol's number followed by the card's place in her list.
    for (const std::string& file : FilesOf("server/idols.json"))
        for (const JsonValue& idol : ReadJson(file)["idol_list"])
            for (size_t i = 1; i <= idol["cards"].Size(); ++i) Know("card", std::string(idol["mst_idol_id"].Text()) + std::to_string(i), file + ":" + std::to_string(idol.Line()));
    // MoveRoomPopup shows room N with the Nth picture of this list.
    for (const std::string& file : FilesOf("UI/SpritePack/RoomSpritePack.record.json"))
        for (size_t i = 1; i <= ReadJson(file)["list_"].Size(); ++i) Know("view", std::to_string(i), file);
    for (const std::string& word : Strings::Split(Strings::Replace(Files::Read(Files::Join(roots_[0], "sound/speech.txt")).value_or(""), "\n", " "), " "))
        Know("voice", word);
    for (const std::string& file : FilesOf("texts/*/*.txt"))
        for (const NamedEntry& entry : EntriesOf(file))
            if (const int count = ValuesIn(entry.value)) values_[entry.member] = count;
    for (const auto& [text, place] : known_["text"])
        for (size_t end = SecondWordEnd(text); end != text.npos; end = text.find('_', end + 1)) textBeginnings_.emplace(text.substr(0, end));
}

// Where an existing thing is made: the line that defines a picture, or the folder or cue sheet of a bundle. Otherwise `place`.
std::string Names::PlaceOf(const std::string& kind, const std::string& name, const std::string& place) const {
    const std::string stem = name.substr(0, name.rfind('.'));
    if (const auto made = known_.find("made picture"); kind == "picture" && made != known_.end())
        if (const auto line = made->second.find(stem); line != made->second.end()) return line->second;
    if (kind == "bundle")
        for (const std::string& file : {"Bundles/" + name + ".engine3d", "sound/sheets/" + stem + ".sheet"})
            if (const std::string whole = Files::Join(roots_[0], file); std::filesystem::exists(whole)) return whole;
    return place;
}

// An example to copy: a name that differs only in its numbers, else one that fits `form`, else (except for texts and bundles) any
// of the same kind. Of several, the most similar one.
std::string Names::ModelOf(const std::string& kind, std::string_view form, const std::string& name) const {
    const std::string_view begin = form.substr(0, form.find('{')), end = form.substr(std::min(form.find('}'), form.size() - 1) + 1);
    const auto withoutNumbers = [](std::string text) {
        std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
        return text;
    };
    std::string model;
    std::pair<int, size_t> best{1, 0};
    if (const auto known = known_.find(kind); known != known_.end())
        for (const auto& [other, written] : known->second) {
            const bool isMade = begin.size() + end.size() > 0 && other.starts_with(begin) && other.ends_with(end);
            const size_t same = size_t(std::ranges::mismatch(other, name).in1 - other.begin());
            const std::pair likeness(withoutNumbers(other) == withoutNumbers(name) ? 3 : isMade ? 2 : int(kind != "text" && kind != "bundle"), same);
            if (likeness < best) continue;
            const std::string place = PlaceOf(kind, other, written);
            if (place.empty()) continue;
            best = likeness;
            model = Format(", like \"{0}\" in {1}", other, place);
        }
    return model;
}

// A missing thing is reported once, however often it is named; a missing number, such as an item's, at each place.
void Names::Check(const std::string& file, const NamedEntry& entry, std::string_view wanted) {
    const auto number = Numbers::ParseInt(entry.value);
    const FormatValue value = number && std::to_string(*number) == entry.value ? FormatValue(*number) : FormatValue(entry.value);
    const std::vector<std::string> parts = Strings::Split(entry.value + "/", "/");
    for (const std::string& each : Strings::Split(wanted, ", ")) {
        const size_t space = each.find(' ');
        const std::string kind = each.substr(0, space), name = Format(each.substr(space + 1), value, parts[0], parts[1]);
        if (!known_[kind].contains(name) && (missing_.insert(kind + " " + name).second || name == std::to_string(number.value_or(-1))))
            faults_.insert(Format("{0}:{1}: there is no {2} \"{3}\": remove this, or add one{4}", file, entry.line, kind, name, ModelOf(kind, each.substr(space + 1), name)));
    }
}

// Small pictures stand in a text as "\star\"; "\n" is a line break.
void Names::CheckSigns(const std::string& file, const NamedEntry& entry) {
    const std::vector<std::string> parts = Strings::Split(Strings::Replace(entry.value, "\\n", "\n"), "\\");
    for (size_t i = 1; i < parts.size(); i += 2) Check(file, {"", parts[i], entry.line}, "sign {0}");
}

// Reports texts that don't exist, and calls that pass a text too few values. In templates, members whose names end in "Key" contain the
// keys of texts; in code, AsksForText finds them. Other strings in code are reported if they differ from a key by a typing error, or begin
// with the same two words as a key (except names of pictures and voices, and beginnings of keys).
void Names::CheckTexts(const std::string& file) {
    const auto& texts = known_["text"];
    const std::string content = Files::Read(file).value_or("");
    const bool isTemplate = file.ends_with(".json");
    const auto isSlip = [&](const std::string& name) { return std::ranges::any_of(texts, [&](const auto& text) { return IsSlipOf(text.first, name); }); };
    bool isKey = false;
    EachQuoted(content, [&](int line, std::string_view before, std::string_view quoted, std::string_view rest) {
        const std::string name(quoted.substr(0, isTemplate ? quoted.find('(') : quoted.npos));
        quoted_.insert(name);
        bool isMissing;
        if (isTemplate) {
            isMissing = isKey && !name.empty() && name[0] != '$' && !texts.contains(name);
            isKey = name.ends_with("Key") && rest.starts_with(':');
        } else if (AsksForText(before) && !name.empty() && !rest.starts_with(" +")) {
            isMissing = !texts.contains(name);
        } else {
            isMissing = LooksLikeText(name) && textBeginnings_.contains(quoted.substr(0, SecondWordEnd(quoted))) && !texts.contains(name) &&
                        !textBeginnings_.contains(quoted.substr(0, name.size() - name.ends_with('_'))) && !known_["part"].contains(name) && !known_["voice"].contains(name);
        }
        isMissing |= !isTemplate && name.find('_') != name.npos && !texts.contains(name) && isSlip(name);
        const std::string place = file + ":" + std::to_string(line) + ": ";
        if (isMissing) faults_.insert(place + "there is no text \"" + name + "\"");
        const auto wanted = before.ends_with("TextOf(") || before.ends_with("GetText(") ? values_.find(name) : values_.end();
        if (const auto given = wanted == values_.end() ? std::nullopt : ValuesBehind(rest); given && *given < wanted->second)
            faults_.insert(place + "the text \"" + name + "\" takes " + std::to_string(wanted->second) + " values");
    });
}

// A poster's words are in a picture of their own: NAME_1 for the poster NAME_0. Every idol named there must be on the poster.
void Names::CheckPosters() {
    std::map<std::string, std::string> idols, codes;  // idols: by poster, the codes of its idols; codes: by name, the number in an idol's code
    std::string poster;
    for (const std::string& file : FilesOf("figures/posters.txt"))
        for (const NamedEntry& entry : EntriesOf(file)) {
            if (entry.member == "poster") poster = entry.value;
            if (entry.member == "idol") idols[poster] += entry.value + " ";
        }
    constexpr std::string_view nameKey = "ld_idol_fullname_";
    for (const std::string& file : FilesOf("texts/*/*.txt"))
        for (const NamedEntry& entry : EntriesOf(file))
            if (const auto number = entry.member.starts_with(nameKey) ? Numbers::ParseInt(entry.member.substr(nameKey.size())) : std::nullopt) codes[entry.value] = Format("{0:D3}", *number);
    for (const auto& [picture, standing] : idols) {
        if (!picture.ends_with("_0")) continue;
        for (const std::string& file : FilesOf("Bundles/" + Strings::Replace(picture.substr(0, picture.size() - 1), "/", ".engine3d/") + "1.svg")) {
            int line = 0;
            for (const std::string& text : Strings::Split(Files::Read(file).value_or(""), "\n")) {
                ++line;
                for (const auto& [name, code] : codes)
                    if (HasWord(text, name) && standing.find(code) == standing.npos) faults_.insert(file + ":" + std::to_string(line) + ": " + name + " isn't in the picture");
            }
        }
    }
}

// A quoted string uses the key that it equals. One that code completes, such as "home_{0}" or "home_", uses all keys that begin with "home_".
std::set<std::string> Names::Unused(std::string_view kind) const {
    const auto known = known_.find(kind);
    if (known == known_.end()) return {};
    std::set<std::string> unmet;
    for (const auto& [name, place] : known->second) unmet.insert(name);
    const auto meet = [&](std::string_view begin) {
        for (auto text = unmet.lower_bound(std::string(begin)); text != unmet.end() && text->starts_with(begin);) text = unmet.erase(text);
    };
    for (const char* begin : {"loginbonus_", "panelmission_", "amb_cue_"}) meet(begin);  // keys that the server sends, code computes or another tool reads
    for (const std::string& name : quoted_) {
        const std::string_view begin = std::string_view(name).substr(0, name.find('{'));
        if (begin.size() == name.size() && !name.ends_with('_')) unmet.erase(name);
        else if (begin.find('_') != begin.npos) meet(begin);
    }
    return unmet;
}

std::set<std::string> Names::Faults() {
    Learn();
    for (const NameRule& rule : NameRules)
        for (const std::string& file : FilesOf(rule.files))
            for (const NamedEntry& entry : EntriesOf(file))
                if (IsMember(rule.member, entry.member) && !entry.value.empty() && entry.value != "0") Check(file, entry, rule.wanted);
    for (const std::string& file : FilesOf("texts/*/*.txt"))
        for (const NamedEntry& entry : EntriesOf(file)) CheckSigns(file, entry);
    // What the navigator and the givers of the login bonus say is also shown as text. Names without "_" are only sounds.
    for (const std::string& file : FilesOf("sound/speech.txt"))
        for (const NamedEntry& entry : EntriesOf(file)) {
            const bool isNavigator = entry.below.starts_with("sheet system_navi_");
            if (entry.value.find('_') == entry.value.npos || (!isNavigator && !entry.below.starts_with("sheet system_loginbonus "))) continue;
            Check(file, {"", entry.value.substr(0, entry.value.find('@')), entry.line}, isNavigator ? "text system_navi_908rit_{0}_908rit" : "text {0}");
        }
    for (const std::string& file : FilesOf("server/songs.json"))
        for (const JsonValue& song : ReadJson(file)["song_list"])
            if (song["stage_id"].Exists()) Check(file, {"", Format("stage{0:D3}_ts{1:D2}", song["stage_id"].Int(), song["stage_ts_id"].Int()), song["stage_id"].Line()}, "bundle {0}");
    for (const std::string& file : FilesOf("server/topics.json"))
        for (const JsonValue& topic : ReadJson(file)["topics_status_list"]) {
            if (topic["topics_type"].Text() == "NonIdol") Check(file, {"", std::string(topic["mst_topics_icon_id"].Text()), topic.Line()}, "text story_topics_name_{0}");
        }
    // A new player's data needs these members.
    for (const std::string& file : FilesOf("server/player.json")) {
        const JsonValue self = ReadJson(file)["start"]["self"];
        for (const char* needed : {"name", "level", "max_level", "producer_rank", "vitality", "max_vitality", "full_recover_date", "auto_recover_interval", "max_money", "max_live_ticket", "max_friend",
                                   "first_time_date", "default_live_quality", "default_lumeth_quality", "default_mv_quality", "mv_quality_limit", "tutorial_live_quality"})
            if (self && !self[needed].Exists()) faults_.insert(Format("{0}:{1}: add \"{2}\" here", file, self.Line(), needed));
    }
    CheckPosters();
    std::vector<std::filesystem::path> folders{roots_[0]};
    for (const char* name : CodeFolders) folders.push_back(std::filesystem::path(roots_[0]).parent_path() / name);
    for (const std::filesystem::path& folder : folders) {
        std::error_code error;  // set if the folder is missing, which is no fault
        for (std::filesystem::recursive_directory_iterator it(folder, error), end; it != end; it.increment(error)) {
            if (it->path().filename().string().starts_with('.')) continue;  // hidden files of editors
            const std::string file = it->path().string();
            const std::string picture = file.substr(0, file.rfind('.')) + ".svg";  // a JSON file beside a picture describes its sprites
            if (file.ends_with(".json") && it->path().stem().extension().empty() && !Files::Exists(picture))
                for (const char* note : {"sprites", "cell", "scale"})
                    if (ReadJson(file)[note].Exists()) faults_.insert(file + ": there is no picture \"" + picture.substr(picture.rfind('/') + 1) + "\" beside it");
            if (file.ends_with(".cpp") || file.ends_with(".h") || file.ends_with(".blueprint.json") || file.ends_with(".scene.json")) CheckTexts(file);
        }
    }
    return std::move(faults_);
}
