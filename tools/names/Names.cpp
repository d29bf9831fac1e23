#include "tools/names/Names.h"

#include <glob.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <functional>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/names/Entries.h"
#include "tools/names/Rules.h"
#include "tools/names/UsedTexts.h"
#include "tools/shared/ReadText.h"

namespace tools::names {

namespace {

constexpr const char* CodeFolders[] = {"ui",    "assets", "sound", "frame", "net",     "session", "catalog", "shell",
                                       "chara", "live",   "rooms", "story", "screens", "home",    "title",   "debug"};

// The pattern "mst_song_id" also matches the member "song_list.mst_song_id".
bool IsMember(std::string_view pattern, std::string_view member) {
    if (pattern.ends_with('*')) return !member.empty() && member.starts_with(pattern.substr(0, pattern.size() - 1));
    return member == pattern || (!pattern.empty() && member.ends_with(pattern) && member[member.size() - pattern.size() - 1] == '.');
}

bool HasWord(std::string_view text, std::string_view word) {
    const auto isLetter = [&](size_t at) { return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at])); };
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (!isLetter(at - 1) && !isLetter(at + word.size())) return true;
    return false;
}

std::string WithoutDigits(std::string text) {
    std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
    return text;
}

class Checker {
public:
    Checker(const std::vector<std::string>& roots, const std::map<std::string, std::set<std::string>>& packed) : roots_(roots) {
        for (const auto& [kind, names] : packed)
            for (const std::string& name : names) Know(kind, name);
        Learn();
        LearnNumbers();
    }

    NamesFound Run() {
        UsedTexts::Names texts;
        EachEntry("texts/*/*.txt", [&](const NamedEntry& entry) {
            if (!entry.member.empty()) texts[entry.member] = entry.value;
            CheckSigns(entry);
        });
        std::set<std::string> others;
        for (const char* kind : {"part", "voice"})
            for (const auto& [name, place] : known_[kind]) others.insert(name);
        UsedTexts used(std::move(texts), std::move(others));
        for (const NameRule& rule : NameRules)
            EachEntry(rule.files, [&](const NamedEntry& entry) {
                if (IsMember(rule.member, entry.member) && !entry.value.empty() && entry.value != "0") Check(entry.place, entry.value, rule.wanted);
            });
        CheckSpeech();
        CheckClothes();
        CheckEffects();
        CheckServer();
        CheckPosters();
        CheckFolders(used);
        return {std::move(faults_), {{"text", used.Unused(known_["text"])}, {"value", used.Unused(known_["value"])}}};
    }

private:
    // ---- reading ----

    std::vector<std::string> FilesOf(std::string_view pattern) const {
        std::vector<std::string> files;
        for (const std::string& root : roots_) {
            glob_t found{};
            if (glob(Files::Join(root, pattern).c_str(), GLOB_BRACE, nullptr, &found) == 0)
                files.insert(files.end(), found.gl_pathv, found.gl_pathv + found.gl_pathc);
            globfree(&found);
        }
        return files;
    }

    const std::vector<NamedEntry>& EntriesOf(const std::string& file) {
        const auto [known, isNew] = entries_.try_emplace(file);
        if (isNew) known->second = ReadNamedEntries(file);
        return known->second;
    }

    void EachEntry(std::string_view files, const std::function<void(const NamedEntry&)>& use) {
        for (const std::string& file : FilesOf(files))
            for (const NamedEntry& entry : EntriesOf(file)) use(entry);
    }

    // Calls `use` for each item of a list in a JSON file of the server's data.
    void EachItem(const char* name, const char* list, const std::function<void(const JsonValue& item, const std::string& place)>& use) const {
        for (const std::string& file : FilesOf(name))
            for (const JsonValue& item : ReadJson(file)[list]) use(item, PlaceOf(file, item));
    }

    // ---- what there is ----

    void Know(std::string_view kind, std::string name, std::string place = "") {
        known_[std::string(kind)].emplace(std::move(name), std::move(place));
    }

    void Learn() {
        // The first is a 3D room; for the others the game chooses a place at random.
        for (const std::string place : {"entrance", "anywhere", "outdoors", "onstage"}) {
            Know("background", place);
            for (const char* key : {"light_bg2d_", "amb_cuesheet_bg2d_", "amb_cue_bg2d_"}) Know("value", key + place);
        }
        Know("cue", "off");
        Know("costume", "pr001");                                         // for practice; all idols have it
        Know("bundle", "film_live");                                      // "film live" shows the camera's picture and needs no bundle
        for (const char* sheet : {"room", "navi"}) Know("story", sheet);  // "say" in content/rooms/acts.txt names a story or one of these cue sheets
        for (const NameSource& source : NameSources) {
            if (source.member == std::string_view("file"))
                for (const std::string& file : FilesOf(source.files)) Know(source.kind, std::filesystem::path(file).stem(), file);
            else
                EachEntry(source.files, [&](const NamedEntry& entry) {
                    if (IsMember(source.member, entry.member)) Know(source.kind, entry.value, entry.place);
                });
        }
        for (const std::string& word :
             Strings::Split(Strings::Replace(Files::Read(Files::Join(roots_[0], "sound/speech.txt")).value_or(""), "\n", " "), " "))
            Know("voice", word);
    }

    // Things that are numbered by their places in lists.
    void LearnNumbers() {
        EachItem("server/idols.json", "idol_list", [&](const JsonValue& idol, const std::string& place) {
            for (size_t i = 1; i <= idol["cards"].Size(); ++i) Know("card", std::string(idol["mst_idol_id"].Text()) + std::to_string(i), place);
        });
        for (const std::string time : {"", "_evening", "_night"}) {  // MoveRoomPopup shows room N with the Nth picture of these lists
            int number = 0;
            EachItem(("UI/SpritePack/RoomSpritePack" + time + ".record.json").c_str(), "list_",
                     [&](const JsonValue&, const std::string& place) { Know("view" + time, std::to_string(++number), place); });
        }
    }

    // ---- what is wrong ----

    // Where an existing thing is made: the line that defines a picture, or the folder or cue sheet of a bundle. Otherwise `place`.
    std::string MakerOf(const std::string& kind, const std::string& name, const std::string& place) const {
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
    std::string ModelOf(const std::string& kind, std::string_view form, const std::string& name) const {
        const std::string_view begin = form.substr(0, form.find('{')), end = form.substr(std::min(form.find('}'), form.size() - 1) + 1);
        std::string model;
        std::pair<int, size_t> best{1, 0};
        if (const auto known = known_.find(kind); known != known_.end())
            for (const auto& [other, written] : known->second) {
                const bool isMade = begin.size() + end.size() > 0 && other.starts_with(begin) && other.ends_with(end);
                const size_t same = size_t(std::ranges::mismatch(other, name).in1 - other.begin());
                const std::pair likeness(WithoutDigits(other) == WithoutDigits(name) ? 3
                                         : isMade                                    ? 2
                                                                                     : int(kind != "text" && kind != "bundle"),
                                         same);
                if (likeness < best) continue;
                const std::string place = MakerOf(kind, other, written);
                if (place.empty()) continue;
                best = likeness;
                model = Format(", like \"{0}\" in {1}", other, place);
            }
        return model;
    }

    // `place` names a value for which `wanted` must exist: see NameRule. A missing thing is reported once, however often it is named; a missing
    // number, such as an item's, at each place.
    void Check(const std::string& place, const std::string& named, std::string_view wanted) {
        const auto number = Numbers::ParseInt(named);
        const FormatValue value = number && std::to_string(*number) == named ? FormatValue(*number) : FormatValue(named);
        const std::vector<std::string> parts = Strings::Split(named + "/", "/");
        for (const std::string& each : Strings::Split(wanted, ", ")) {
            const size_t space = each.find(' ');
            const std::string kind = each.substr(0, space), form = each.substr(space + 1), name = Format(form, value, parts[0], parts[1]);
            if (known_[kind].contains(name)) continue;
            if (missing_.insert(kind + " " + name).second || name == std::to_string(number.value_or(-1)))
                faults_.insert(Format("{0}: there is no {1} \"{2}\": remove this, or add one{3}", place, kind, name, ModelOf(kind, form, name)));
        }
    }

    // Small pictures stand in a text as "\star\"; "\n" is a line break.
    void CheckSigns(const NamedEntry& entry) {
        const std::vector<std::string> parts = Strings::Split(Strings::Replace(entry.value, "\\n", "\n"), "\\");
        for (size_t i = 1; i < parts.size(); i += 2) Check(entry.place, parts[i], "sign {0}");
    }

    // A poster's words are in a picture of their own: NAME_1 for the poster NAME_0. Every idol named there must be on the poster.
    void CheckPosters() {
        std::map<std::string, std::string> idols;  // by poster: the codes of its idols
        std::string poster;
        EachEntry("figures/posters/posters.txt", [&](const NamedEntry& entry) {
            if (entry.member == "poster") poster = entry.value;
            if (entry.member == "idol") idols[poster] += entry.value + " ";
        });
        constexpr std::string_view nameKey = "ld_idol_fullname_";
        std::map<std::string, std::string> numbers;  // by an idol's name: the number in her code
        EachEntry("texts/*/*.txt", [&](const NamedEntry& entry) {
            const auto number = entry.member.starts_with(nameKey) ? Numbers::ParseInt(entry.member.substr(nameKey.size())) : std::nullopt;
            if (number) numbers[entry.value] = Format("{0:D3}", *number);
        });
        for (const auto& [picture, codes] : idols) {
            if (!picture.ends_with("_0")) continue;
            for (const std::string& file :
                 FilesOf("Bundles/" + Strings::Replace(picture.substr(0, picture.size() - 1), "/", ".engine3d/") + "1.svg")) {
                int line = 0;
                for (const std::string& text : Strings::Split(Files::Read(file).value_or(""), "\n")) {
                    ++line;
                    for (const auto& [name, number] : numbers)
                        if (HasWord(text, name) && codes.find(number) == codes.npos)
                            faults_.insert(Format("{0}:{1}: {2} isn't in the picture", file, line, name));
                }
            }
        }
    }

    // What the navigator and the givers of the login bonus say is also shown as text. Names without "_" are only sounds.
    void CheckSpeech() {
        EachEntry("sound/speech.txt", [&](const NamedEntry& entry) {
            const bool isNavigator = entry.below.starts_with("sheet system_navi_");
            if (entry.value.find('_') == entry.value.npos || (!isNavigator && !entry.below.starts_with("sheet system_loginbonus "))) return;
            Check(entry.place, entry.value.substr(0, entry.value.find('@')), isNavigator ? "text system_navi_908rit_{0}_908rit" : "text {0}");
        });
    }

    // What idols wear in stories: "wears Mirea ex 2".
    void CheckClothes() {
        std::string kind;  // the number follows it
        EachEntry("stories/*.story", [&](const NamedEntry& entry) {
            if (!kind.empty()) Check(entry.place, Format("{0}{1:D3}", kind, Numbers::ParseInt(entry.value).value_or(0)), "costume {0}");
            kind = entry.member == "wears 2" ? entry.value : "";
        });
    }

    // The sounds of 2D effects. Each line of a text is a command, such as playSE("get_item");
    void CheckEffects() {
        constexpr std::string_view play = "playSE(\"";
        EachEntry("FlipstageEffect/Proj/*/*.motion.json", [&](const NamedEntry& entry) {
            for (const std::string& command : Strings::Split(entry.value, "\n"))
                if (command.starts_with(play)) Check(entry.place, Strings::Split(command, "\"")[1], "cue {0}");
        });
    }

    // Names that the server's data tells in two members, or only in some entries; and the members that a new player's data needs.
    void CheckServer() {
        EachItem("server/songs.json", "song_list", [&](const JsonValue& song, const std::string& place) {
            if (song["stage_id"].Exists())
                Check(place, Format("stage{0:D3}_ts{1:D2}", song["stage_id"].Int(), song["stage_ts_id"].Int()), "bundle {0}");
        });
        EachItem("server/topics.json", "topics_status_list", [&](const JsonValue& topic, const std::string& place) {
            if (topic["topics_type"].Text() == "NonIdol") Check(place, std::string(topic["mst_topics_icon_id"].Text()), "text story_topics_name_{0}");
        });
        for (const std::string& file : FilesOf("server/player.json")) {
            const JsonValue self = ReadJson(file)["start"]["self"];
            for (const char* needed :
                 {"name", "level", "max_level", "producer_rank", "vitality", "max_vitality", "full_recover_date", "auto_recover_interval",
                  "max_money", "max_live_ticket", "max_friend", "first_time_date", "default_live_quality", "default_lumeth_quality",
                  "default_mv_quality", "mv_quality_limit", "tutorial_live_quality"})
                if (self && !self[needed].Exists()) faults_.insert(Format("{0}: add \"{1}\" here", PlaceOf(file, self), needed));
        }
    }

    // Templates, code, and lists of sprites whose picture is missing.
    void CheckFolders(UsedTexts& texts) {
        std::vector<std::filesystem::path> folders{roots_[0]};
        for (const char* name : CodeFolders) folders.push_back(std::filesystem::path(roots_[0]).parent_path() / name);
        for (const std::filesystem::path& folder : folders) {
            std::error_code error;  // set if the folder is missing, which is no fault
            for (std::filesystem::recursive_directory_iterator it(folder, error), end; it != end; it.increment(error)) {
                if (it->path().filename().string().starts_with('.')) continue;  // hidden files of editors
                const std::string file = it->path().string();
                const auto endsWith = [&](const char* ending) { return file.ends_with(ending); };
                if (endsWith(".json") && it->path().stem().extension().empty()) CheckSprites(file);
                if (endsWith(".cpp") || endsWith(".h") || endsWith(".blueprint.json") || endsWith(".scene.json")) texts.Check(file, faults_);
            }
        }
    }

    // A JSON file beside a picture describes its sprites.
    void CheckSprites(const std::string& file) {
        const std::string picture = file.substr(0, file.rfind('.')) + ".svg";
        if (Files::Exists(picture)) return;
        const JsonValue text = ReadJson(file);
        if (text["sprites"] || text["cell"] || text["scale"])
            faults_.insert(file + ": there is no picture \"" + picture.substr(picture.rfind('/') + 1) + "\" beside it");
    }

    const std::vector<std::string>& roots_;
    std::map<std::string, std::vector<NamedEntry>> entries_;                        // by file
    std::map<std::string, std::map<std::string, std::string>, std::less<>> known_;  // by kind and name: where it is defined, if known
    std::set<std::string> missing_, faults_;
};

}  // namespace

NamesFound CheckNames(const std::vector<std::string>& roots, const std::map<std::string, std::set<std::string>>& packed) {
    return Checker(roots, packed).Run();
}

}  // namespace tools::names
