/*
 * Compares entries of the game's data with server/needs.txt and reports the members, files, lines
 * and pictures that they still lack. Run first reads the JSON of the bundles and of the server's
 * folders into things_, by list, and adds cards and costumes worked out from the idols. Only then
 * can CheckTable go through the table, since Choose picks from what was learned. CheckMember and
 * CheckNeed test the chosen things, with Fill putting their values into a need and PlaceOf looking
 * up the result. Faults gather in one set, where equal ones merge.
 */
#include <algorithm>
#include <filesystem>
#include <iterator>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "tools/names/Entries.h"
#include "tools/names/Names.h"
#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"
#include "wire/CardNames.h"

namespace tools::names {

// Fills in the members' values: for event 6, "{mst_event_id:4}" becomes "0006". `missing` gets the name of a member that isn't there.
static std::string Fill(std::string_view form, const std::map<std::string, std::string>& values, std::string& missing) {
    // If a value is missing, the result is just that member's name, so the caller must look at
    // `missing` before using it. Later members are then not looked at.
    std::string filled;
    for (size_t open; (open = form.find('{')) != form.npos;) {
        const size_t end = std::min(form.find('}', open), form.size() - 1), colon = std::min(form.find(':', open), end);
        const std::string member(form.substr(open + 1, colon - open - 1));
        const auto value = values.find(member);
        if (value == values.end()) return missing = member;
        // The width is one digit and only pads: with 4, "6" gets three zeros, while "12345" stays
        // whole because of the max. Without a colon the width is the value's own length, so
        // nothing is added.
        const size_t length = value->second.size(), digits = colon == end ? length : size_t(form[colon + 1] - '0');
        filled += std::string(form.substr(0, open)) + std::string(std::max(digits, length) - length, '0') + value->second;
        form.remove_prefix(end + 1);
    }
    return filled + std::string(form);
}

// Calls `use` for all names of a member: "episode_list.mst_card_id" is also called "mst_card_id".
static void EachName(std::string_view member, const auto& use) {
    use(std::string(member));
    if (const size_t dot = member.find('.'); dot != member.npos) EachName(member.substr(dot + 1), use);
}

// Members of inner objects are stored beside the entry's own, under their bare keys. Where two
// keys are equal, emplace keeps the one met first.
static void ReadValues(const JsonValue& entry, auto& values) {
    for (const JsonValue& member : entry) {
        // An empty list isn't stored, so CheckMember reports it as if the member weren't there.
        if (!member.IsList() || member.Size()) values.emplace(member.Key(), member.Text());
        if (member.IsObject()) ReadValues(member, values);
    }
}

namespace {

struct Thing {
    std::string place;  // "file:line" of its entry
    std::map<std::string, std::string> values;
};
using Things = std::vector<Thing>;
using Lines = std::map<std::string, std::string>;  // where each line is, by its first words or, in JSON, by member and value

class NeedsChecker {
public:
    explicit NeedsChecker(const std::string& content) : content_(content) {}

    std::set<std::string> Run() {
        // No file needs to have these two lists, as LearnIdols fills them. Naming them here keeps
        // Choose from calling them unknown when there are no idols.
        things_ = {{"card", {}}, {"costume", {}}};
        std::vector<std::string> folders = Files::ListFolders(Files::Join(content_, "Bundles"));
        for (const char* folder : {"server", "server/practised"}) folders.push_back(Files::Join(content_, folder));
        for (const std::string& folder : folders)
            for (const std::string& file : Files::List(folder)) {
                const std::filesystem::path name = std::filesystem::path(file).stem();
                // Takes "a.json" and "a.record.json", but leaves out names with another second
                // extension, such as "a.blueprint.json".
                if (!file.ends_with(".json") || (name.has_extension() && name.extension() != ".record")) continue;
                const JsonValue value = ReadJson(file);
                // In a bundle the list's name begins with the file's, so "a.record.json" gives
                // "a". In the server's folders it begins with a member's key, such as "idol_list".
                Learn(file, folder.ends_with(Bundle::Extension) ? name.stem().string() : "", value);
                CheckRows(file, value);
            }
        LearnIdols();
        CheckTable();
        // Moves the faults out, so a checker is good for one run.
        return std::move(faults_);
    }

private:
    // ---- what there is ----

    void Learn(const std::string& file, const std::string& list, const JsonValue& value) {
        if (value.IsList()) things_[list];  // a list exists even if it is empty
        for (const JsonValue& inner : value) {
            // A key extends the list's name and an element of a list keeps it: a list "b" in the
            // entries of list "a" is called "a.b".
            Learn(file, !value.IsObject() ? list : (list.empty() ? "" : list + ".") + std::string(inner.Key()), inner);
            if (!value.IsList() || !inner.IsObject()) continue;
            // The namespace must be written out, because the class's own PlaceOf would hide this
            // one.
            things_[list].push_back({names::PlaceOf(file, inner), {}});
            ReadValues(inner, things_[list].back().values);
        }
    }

    // The idols' cards and costumes. A costume has a different number for each idol who wears it.
    void LearnIdols() {
        const std::string file = Files::Join(content_, "server/idols.json");
        const JsonValue idols = ReadJson(file)["idol_list"], costumes = ReadJson(Files::Join(content_, "server/costumes.json"))["costume_list"];
        const auto add = [&](const char* list, const JsonValue& idol, const std::map<std::string, std::string>& values) {
            // A card or costume has no entry of its own here, so its faults point at the idol's.
            // Idols without a number or a resource_id are passed over.
            if (idol["mst_idol_id"].Int() && idol["resource_id"].Exists()) things_[list].push_back({names::PlaceOf(file, idol), values});
        };
        for (const JsonValue& idol : idols) {
            const std::string code(idol["resource_id"].Text());
            for (size_t which = 0; which < idol["cards"].Size(); ++which) {
                // For idol 12 the first card is 121 and the second 122. Ten cards fit before the
                // numbers reach those of idol 13.
                const std::string rarity(idol["cards"][which].Text()), number = std::to_string(idol["mst_idol_id"].Int() * 10 + int64_t(which) + 1);
                add("card", idol,
                    {{"card", number}, {"name", Ovra::Connection::CardResourceId(code, which, rarity)}, {"idol", code}, {"rarity", rarity}});
            }
        }
        for (const JsonValue& costume : costumes)
            for (const JsonValue& idol : idols) {
                bool isWorn = !costume["idols"].Size();  // without a list, all idols wear it
                for (const JsonValue& wearer : costume["idols"]) isWorn |= wearer.Int() == idol["mst_idol_id"].Int();
                // A first_id of 500 gives idol 12 the costume 512.
                if (isWorn) add("costume", idol, {{"costume", std::to_string(costume["first_id"].Int() + idol["mst_idol_id"].Int())}});
            }
    }

    const Lines& LinesOf(const std::string& path) {
        // Each path is read once. References into a std::map stay valid when others are added, so
        // the result may be kept while more paths are read.
        const auto [known, isNew] = lines_.try_emplace(path);
        Lines& lines = known->second;
        if (!isNew) return lines;
        const std::string whole = Files::Join(content_, path);
        std::vector<std::string> files{whole};
        // If the path is a folder, the files in its direct subfolders are read, but not those that
        // lie in the folder itself.
        for (const std::string& folder : Files::ListFolders(whole)) std::ranges::copy(Files::List(folder), std::back_inserter(files));
        for (const std::string& file : files) {
            if (file.ends_with(".json") && Files::Exists(file))
                for (const NamedEntry& entry : ReadNamedEntries(file))
                    EachName(entry.member, [&](const std::string& member) { lines.emplace(member + " " + entry.value, entry.place); });
            if (!file.ends_with(".txt") || !Files::Exists(file)) continue;
            for (const TextLine& line : ReadLines(file)) {
                for (const std::string& key : KeysOf(line.words[0])) lines.emplace(key, line.Place());
                std::string begin;
                for (size_t i = 0; i < line.words.size() && begin.size() < 100; ++i) {
                    // Stores each beginning of the line: "a b c" can be found as "a", "a b" and "a
                    // b c". The first line with a given beginning keeps it. No more words are
                    // added once the beginning has 100 characters, so longer needs may not be
                    // found.
                    lines.emplace(begin += (i ? " " : "") + line.words[i], line.Place());
                    // Without a slash this stores "", which does no harm, as PlaceOf never looks
                    // up empty words.
                    lines.emplace(begin.substr(0, begin.rfind('/') + 1), line.Place());  // "photo blog0001/" stands for any photo of that blog
                }
            }
        }
        return lines;
    }

    // Where the file, picture or line is, or "" if it is missing.
    std::string PlaceOf(const std::string& path, const std::string& words) {
        if (path == "picture") {
            // The picture "a/b" is sought as the file Bundles/a.engine3d/b.svg first, then as the
            // line "poster a/b".
            const std::string drawn = PlaceOf("Bundles/" + Strings::Replace(words, "/", ".engine3d/") + ".svg", "");
            return drawn.empty() ? PlaceOf("figures/posters/posters.txt", "poster " + words) : drawn;
        }
        const std::string file = Files::Join(content_, path);
        if (words.empty()) return Files::Exists(file) ? file : "";
        const auto& lines = LinesOf(path);
        const auto line = lines.find(words);
        return line == lines.end() ? "" : line->second;
    }

    // ---- what is missing ----

    void Add(const std::string& place, const std::string& what, const std::string& like = "") {
        faults_.insert(place + ": " + what + (like.empty() ? "" : ", like " + like));
    }

    // The member may be a choice: with "a|b", a thing that has either is complete. The first
    // complete thing serves as the example for the others.
    void CheckMember(const Things& things, const std::string& member) {
        const auto has = [&](const Thing& thing) {
            return std::ranges::any_of(Strings::Split(member, "|"), [&](const std::string& one) { return thing.values.contains(one); });
        };
        const auto like = std::ranges::find_if(things, has);
        for (const Thing& thing : things)
            if (!has(thing)) Add(thing.place, "add " + Strings::Quoted(member), like == things.end() ? "" : like->place);
    }

    void CheckNeed(const Things& things, const std::string& need) {
        struct Found {
            std::string name, place;
        } last;
        std::map<std::string, Found> missing;  // each with the thing that was found before it, as an example
        for (const Thing& thing : things) {
            std::string lacks;
            const std::string filled = Fill(need, thing.values, lacks);
            if (!lacks.empty()) {
                Add(thing.place, "add " + Strings::Quoted(lacks));
                continue;
            }
            // A need without a space is a path alone. The two min calls then leave `words` empty
            // instead of letting substr start beyond the end.
            const size_t space = std::min(filled.find(' '), filled.size());
            const std::string path = filled.substr(0, space), words = filled.substr(std::min(space + 1, filled.size()));
            const std::string name = words.empty() ? path : words, place = PlaceOf(path, words);
            // emplace keeps the first example for a name, so a name that several things need is
            // reported once.
            if (place.empty()) missing.emplace(name, last);
            else last = {name, place};
        }
        const std::string path = need.substr(0, need.find(' '));
        for (const auto& [name, before] : missing) {
            // What was missing before anything was found takes the last find of all as its
            // example. If nothing was found, both are empty and the fault names no example.
            const auto& [like, place] = before.name.empty() ? last : before;
            // A need without a space names a whole file, so the fault stands at the file to
            // create. Otherwise it stands where the example was found, or at the file if there is
            // none.
            if (path == need) Add(Files::Join(content_, name), "create this file", like);
            else Add(place.empty() ? Files::Join(content_, path) : place, (path == "picture" ? "create the picture " : "add ") + name, like);
        }
    }

    // The entries that a line of needs.txt chooses: LIST [MEMBER VALUE...]
    Things Choose(const TextLine& line) {
        const std::vector<std::string>& words = line.words;
        const std::string& list = words[0];
        // "LIST.INNER" is accepted even if no entry has such a list now.
        const bool isKnown = std::ranges::any_of(things_, [&](const auto& known) { return (list + ".").starts_with(known.first + "."); });
        if (!isKnown) Add(line.Place(), "there is no list " + Strings::Quoted(list));
        // This is a copy, so the erasing below leaves things_ whole for later lines of the table.
        Things things = things_[list];
        if (words.size() == 1) return things;
        // Must come before the erasing, which would silently drop the things that lack the member.
        CheckMember(things, words[1]);
        std::erase_if(things, [&](const Thing& thing) {
            const auto value = thing.values.find(words[1]);
            return value == thing.values.end() || std::find(words.begin() + 2, words.end(), value->second) == words.end();
        });
        return things;
    }

    void CheckTable() {
        Things things;
        bool wasBelow = false;
        for (const TextLine& line : ReadLines(Files::Join(content_, "server/needs.txt"))) {
            // Unindented lines in a row add up, and the indented lines below them apply to all
            // their things. The first unindented line after those starts a new group.
            if (wasBelow && !line.isIndented) things.clear();
            wasBelow = line.isIndented;
            if (!line.isIndented) std::ranges::copy(Choose(line), std::back_inserter(things));
            else if (line.words[0] != "with") CheckNeed(things, line.Text());
            else
                for (size_t i = 1; i < line.words.size(); ++i) CheckMember(things, line.words[i]);
        }
    }

    // "means" names the columns of a table, so each row must have as many values.
    void CheckRows(const std::string& file, const JsonValue& value) {
        // Goes down first, so a table is found at any depth.
        for (const JsonValue& inner : value) CheckRows(file, inner);
        if (const JsonValue means = value.IsObject() ? value["means"] : JsonValue())
            for (const JsonValue& rows : value)
                for (const JsonValue& row : rows)
                    for (const JsonValue& cells : row)
                        if (row.IsObject() && cells.IsList() && cells.Size() != means.Size())
                            Add(names::PlaceOf(file, row), Format("the row needs {0} values", means.Size()));
    }

    // Only a reference: the string must outlive the checker, as it does in FindNeeds, where the
    // checker lasts for one expression.
    const std::string& content_;
    std::map<std::string, Things> things_;  // by list
    std::map<std::string, Lines> lines_;    // by path
    std::set<std::string> faults_;
};

}  // namespace

std::set<std::string> FindNeeds(const std::string& content) { return NeedsChecker(content).Run(); }

}  // namespace tools::names
