#include "tools/acts/Acts.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <vector>

#include "chara/actors/ActorTypes.h"
#include "chara/acts/ScriptData.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {
namespace {

using namespace Ovra::CharaLumethActScript;
using namespace Ovra::CharaLumethActScript::Internal;
using Line = tools::TextLine;

constexpr const char* Tempers[] = {"cute", "cool", "passion"};

struct Block {  // an act or a reaction, with the lines below it
    Line head;
    std::vector<Line> lines;
};

struct Idol {
    std::string code, temper;
};
void MustBeIdol(const Line& line, const std::string& code, const std::vector<Idol>& idols) {
    if (!std::ranges::count(idols, code, &Idol::code)) line.Fail("there is no idol \"" + code + "\"");
}

std::string Capital(std::string word) {
    if (!word.empty()) word[0] = char(std::toupper(word[0]));
    return word;
}

// "LABEL_xxx" stands for several lines that are said in turn. This returns the first, "LABEL_1".
std::string FirstLine(const std::string& name) {
    constexpr std::string_view several = "_xxx";
    return name.ends_with(several) ? name.substr(0, name.size() - several.size()) + "_1" : name;
}

bool CanDo(const Idol& idol, const Block& act) {
    bool can = true;
    for (const Line& line : act.lines) {
        const bool isNamed = std::ranges::count(line.words, idol.code) > 0;
        if (line.words[0] == "who") can = isNamed || std::ranges::count(line.words, idol.temper) || std::ranges::count(line.words, "any");
        else if (line.words[0] == "also") can |= isNamed;
        else if (line.words[0] == "never") can &= !isNamed;
    }
    return can;
}

// An idol says a line if she can do one of the acts that have it. Lines without an act are for all.
bool CanSay(const Idol& idol, const std::string& name, const std::map<std::string, Block>& acts) {
    bool isOfActs = false;
    for (const auto& [key, act] : acts)
        for (const Line& line : act.lines) {
            if (line.words.size() < 2 || line.words[0] != "say" || FirstLine(line.words[1]) != name) continue;
            if (CanDo(idol, act)) return true;
            isOfActs = true;
        }
    return !isOfActs;
}

// Makes a table's row from values and the columns to which they belong.
template <class Column>
Row Make(const std::vector<std::pair<Column, std::string>>& values) {
    static const Texts means = CreateMeans<Column>();
    Row row;
    row.vals.resize(means.size());
    for (const auto& [column, value] : values) row.Set(means, column, value);
    return row;
}

// Builds a script: acts, and reactions to touches.
class Maker {
public:
    Maker(const std::set<std::string>& lines, const std::vector<Idol>& idols, std::string music) : written_(lines), idols_(idols), music_(std::move(music)) {
        data_.kind = "acts";
        data_.tracks.means = CreateMeans<TrackColumn>();
        data_.tracks.command_means = CreateMeans<TrackCommandColumn>();
        data_.acts.means = CreateMeans<ActColumn>();
        data_.acts.command_means = CreateMeans<ActCommandColumn>();
        data_.touch_reactions = data_.acts;
    }

    void AddAct(const Block& block, const std::map<std::string, Block>& reactions) {
        const std::string& name = block.head.words[1];
        if (!known_.insert(name).second) return;
        const Line& head = block.head;
        const std::string &pose = head.words[2], &clip = head.Word(3, "its clip");

        DataAct act;
        const auto command = [&](const char* word, const std::string& first, const std::string& second = "", const std::string& third = "") {
            using enum ActCommandColumn;
            act.cmds.cmds.push_back(Make<ActCommandColumn>({{Command, word}, {Param0, first}, {Param1, second}, {Param2, third}}));
        };
        act.vals = Make<ActColumn>({{ActColumn::ActName, name}}).vals;
        command("pose", Capital(pose));

        const bool holds = std::ranges::any_of(block.lines, [](const Line& line) { return line.words[0] == "hold" || (line.words[0] == "walk" && line.words.size() > 2); });

        // The tracks for the act's start, loop and end. Lines without a time belong to the start.
        std::vector<DataTrack> tracks = Tracks(name, pose, {clip});
        std::vector<std::string> loops{name + "_lop"};
        size_t loop = Loop;
        for (const Line& line : block.lines) {
            const std::string& what = line.words[0];
            if (what == "kind" && Named<ActType>(line.Word(1, "its kind"))) command("type", line.words[1]);
            else if (what == "who") {
                const std::string& who = line.Word(1, "who");
                if (std::ranges::count(Tempers, who)) command("target", "Category", Capital(who));
                else if (who == "any") command("target", "Any");
                else MustBeIdol(line, who, idols_), command("target", "Chara", who);
            } else if (what == "also" || what == "never") {
                const bool isAlso = what == "also";
                AddTable(isAlso ? Tables().enable_charas : Tables().disable_charas, name, line);
                command(isAlso ? "ok" : "ng", name);
            } else if (what == "touch") {
                std::array<std::string, 3> names;
                line.Word(1, "a reaction");
                for (size_t i = 1; i < std::min(line.words.size(), names.size() + 1); ++i) {
                    const auto found = reactions.find(line.words[i]);
                    if (found == reactions.end()) line.Fail("there is no reaction \"" + line.words[i] + "\"");
                    names[i - 1] = holds ? AddHoldingReaction(found->second, name, Clip(pose, clip, "lop")) : AddReaction(found->second);
                }
                command("touch", names[0], names[1], names[2]);
            } else if (what == "walk") {
                tracks.push_back(Track(name + "_in", ""));
                Command(tracks.back(), "0", TrackCommandType::WalkMotion, line.Word(1, "how she walks"));
                if (line.words.size() > 2) Command(tracks.back(), "0", TrackCommandType::SetItem, line.words[2], line.words[2]);  // the item that she brings, and takes away again
                command("rin", name + "_in");
            } else if (what == "come") {
                tracks.push_back(Track(name + "_come", Clip(pose, line.Word(1, "its clip"), "act")));
                command("ci", name + "_come");
            } else if (what == "loop") {  // a further loop, played now and then
                if (loops.size() == MostLoops) line.Fail("an act can have at most " + std::to_string(MostLoops) + " loops");
                if (holds && line.Word(1, "its clip") != clip) line.Fail("she holds something, so each loop must use the same clip");
                const std::string own = name + "_lop" + std::to_string(loops.size() + 1);
                loop = tracks.size();
                tracks.push_back(Track(own, Clip(pose, line.Word(1, "its clip"), "lop")));
                loops.push_back(own);
            } else AddCommands(line, tracks, loop);
        }
        command("st", name + "_str");
        for (const std::string& loop : loops) command("lp", loop);
        command("ed", name + "_end");
        data_.acts.acts.push_back(std::move(act));
        data_.tracks.tracks.insert(data_.tracks.tracks.end(), tracks.begin(), tracks.end());
    }

    std::string Written() const { return Json::Write(data_) + "\n"; }

private:
    enum : size_t { Start, Loop, End };  // indices of the first three tracks of an act or a reaction
    static constexpr size_t MostLoops = 6;  // the figures' controller has no more states for them

    static std::string Clip(const std::string& pose, const std::string& clip, const char* part) {
        return std::string(pose == "sit" ? "zoq_sitchr_" : "zoq_standd_") + clip + "_" + part + "_ver01";
    }
    static DataTrack Track(const std::string& name, const std::string& clip) {
        DataTrack track;
        track.vals = Make<TrackColumn>({{TrackColumn::TrackName, name}, {TrackColumn::MotionName, clip}}).vals;
        return track;
    }
    static std::vector<DataTrack> Tracks(const std::string& name, const std::string& pose, const std::string& clip) {
        std::vector<DataTrack> tracks;
        for (const char* part : {"str", "lop", "end"}) tracks.push_back(Track(name + "_" + part, Clip(pose, clip, part)));
        return tracks;
    }
    static void Command(DataTrack& track, const std::string& frame, TrackCommandType type, const std::string& first, const std::string& second = "", const std::string& third = "") {
        using enum TrackCommandColumn;
        track.cmds.cmds.push_back(Make<TrackCommandColumn>({{Frame, frame}, {TrackCommandColumn::Command, std::string(ShortNameOf(type))}, {Param0, first}, {Param1, second}, {Param2, third}}));
    }

    DataTables& Tables() { return data_.tables ? *data_.tables : data_.tables.emplace(); }

    // Adds a table of the idols that the line names. The table has the act's name.
    void AddTable(DataCharaTables& tables, const std::string& name, const Line& line) {
        DataCharaTable& table = tables.tables.emplace_back();
        table.name = name;
        Texts& codes = Tables().means;
        for (size_t i = 1; i < line.words.size(); ++i) {
            MustBeIdol(line, line.words[i], idols_);
            const auto known = std::ranges::find(codes, line.words[i]);
            table.vals.push_back(int(known - codes.begin()));
            if (known == codes.end()) codes.push_back(line.words[i]);
        }
    }

    // Adds the commands for a line such as "face 6" or "hold book". With "at SECONDS", they go into a loop, which repeats all but `say` and `hold`.
    void AddCommands(const Line& line, std::vector<DataTrack>& tracks, size_t loop = Loop) const {
        using enum TrackCommandType;
        const std::string& what = line.words[0];
        const size_t time = std::ranges::find(line.words, "at") - line.words.begin();
        const bool isTimed = time < line.words.size();
        DataTrack &track = tracks[isTimed ? loop : Start], &end = tracks[End];
        const std::string inPass = isTimed ? Numbers::ToText(float(std::lround(line.Number(time + 1, "the time") * 60))) : "0";
        const std::string frame = (isTimed ? "a" : "") + inPass;
        const std::string& value = line.Word(1, "what");
        if (line.words.size() > 2 && time != 2) line.Fail("\"" + line.words[2] + "\" is unknown here");
        if (what == "face") Command(track, inPass, Expression, std::to_string(line.Whole(1, "an expression", 1, int(Ovra::CharacterExpressionID::Max)))), Command(end, "20", Expression, "1");
        else if (what == "blush") Command(track, inPass, Cheek, std::to_string(line.Whole(1, "how red she gets", 0, 2))), Command(end, "20", Cheek, "0");
        else if (what == "eyes" && Named<EyeMode>(Capital(value))) Command(track, inPass, Eye, Capital(value)), Command(end, "1", Eye, "Blink");
        else if (what == "look" && value == "player") Command(track, inPass, LookAt, "on"), Command(end, "1", LookAt, "off");
        else if (what == "say") CheckLine(line, value), Command(track, isTimed ? frame : "40", PlayVoice, "AsIs", value, "Once");
        else if (what == "sound") Command(track, inPass, PlaySound, "AsIs", value, "Every"), Command(end, "1", StopSound, "AsIs", value);
        else if (what == "music") {
            if (!music_.empty()) Command(track, inPass, ChangeBGM, "AsIs", Section + value), Command(end, "1", ChangeBGM, "AsIs", Section + music_);
        }
        else if (what == "hold") Command(track, isTimed ? frame : "12", SetItem, value, value), Command(end, "14", HideItem, value);
        else if (what == "tip") Command(track, inPass, PlayItemAnim, value, what);
        else line.Fail("\"" + what + " " + value + "\" is unknown here");
    }

    // Lines of stories and of the navigator are written elsewhere, so they aren't checked here.
    void CheckLine(const Line& line, const std::string& name) const {
        const std::string first = FirstLine(name);
        if (name.find("_chat") == name.npos && !name.starts_with("navi/") && !written_.contains(first)) line.Fail("there is no line \"" + first + "\"");
    }

    std::string AddReaction(const Block& block) {
        const std::string& name = block.head.words[1];
        if (known_.insert("touched " + name).second) AddReaction(name, {{"st", name + "_str"}, {"lp", name + "_lop"}, {"ed", name + "_end"}}, ReactionTracks(block, name));
        return name;
    }

    // When an idol who holds something is touched, she keeps her motion: she looks at the player, and only her face and words are those of the reaction.
    std::string AddHoldingReaction(const Block& block, const std::string& act, const std::string& clip) {
        const std::string name = block.head.words[1] + "_" + act;
        if (!known_.insert("touched " + name).second) return name;
        std::vector<DataTrack> told = ReactionTracks(block, name);
        DataTrack loop = Track(name, clip);
        Command(loop, "0", TrackCommandType::LookAt, "on");
        for (const size_t part : {Start, Loop}) std::ranges::move(told[part].cmds.cmds, std::back_inserter(loop.cmds.cmds));
        AddReaction(name, {{"lp", name}}, {std::move(loop)});
        return name;
    }

    std::vector<DataTrack> ReactionTracks(const Block& block, const std::string& name) const {
        std::vector<DataTrack> tracks = Tracks(name, block.head.words[2], block.head.Word(3, "its clip"));
        for (const Line& line : block.lines) AddCommands(line, tracks);
        return tracks;
    }

    void AddReaction(const std::string& name, const std::vector<std::pair<std::string, std::string>>& parts, std::vector<DataTrack> tracks) {
        DataAct reaction;
        reaction.vals = Make<ActColumn>({{ActColumn::ActName, name}}).vals;
        const auto command = [&](const std::string& word, const std::string& first) {
            reaction.cmds.cmds.push_back(Make<ActCommandColumn>({{ActCommandColumn::Command, word}, {ActCommandColumn::Param0, first}}));
        };
        command("purpose", "Act");
        for (const auto& [word, track] : parts) command(word, track);
        data_.touch_reactions->acts.push_back(std::move(reaction));
        std::ranges::move(tracks, std::back_inserter(data_.tracks.tracks));
    }

    static inline const std::string Section = "bgm_system/lumeth_main_day_sw_";  // the game replaces "day" with the time of day

    const std::set<std::string>& written_;
    const std::vector<Idol>& idols_;
    const std::string music_;  // the room's own section of the theme; the greeting after the login has none
    Data data_;
    std::set<std::string> known_;
};

std::vector<Idol> ReadIdols(const std::string& path) {
    std::vector<Idol> idols;
    for (const JsonValue& idol : ReadJson(path)["idols"])
        if (const std::string code(idol["id"].Text()); !code.ends_with("_v2")) idols.push_back({code, std::string(idol["manner"].Text())});
    return idols;
}

// Converts each "line SHEET/LABEL" and the words below it (for one idol, a category or all idols) to texts. Returns the names of all lines.
// Every idol who can say a line needs words for it, except the staff. Of lines that are said in turn, only the first is needed.
std::set<std::string> WriteLines(const std::string& file, const std::vector<Idol>& idols, const std::map<std::string, Block>& acts, const std::string& output) {
    std::set<std::string> names;
    std::string texts, name, missing;
    Line head;
    std::map<std::string, std::string> said;  // by code, category or "all"
    const auto finish = [&] {
        if (name.empty()) return;
        const bool isFurther = !name.ends_with("_1") && names.contains(name.substr(0, name.rfind('_')) + "_1");
        for (const Idol& idol : idols) {
            const std::string* words = nullptr;
            for (const std::string& who : {std::string("all"), idol.temper, idol.code})
                if (const auto own = said.find(who); own != said.end()) words = &own->second;
            const auto parts = Strings::Split(name, "/");
            if (words) texts += "system_" + parts[0] + "_" + idol.code + "_" + parts[1] + "_" + idol.code + " = " + *words + "\n";
            else if (!isFurther && !idol.code.starts_with('9') && CanSay(idol, name, acts)) missing += (missing.empty() ? "" : "\n") + Format("{0}:{1}: write what {2} says here", head.file, head.number, idol.code);
        }
        said.clear();
    };
    for (const Line& line : ReadLines(file)) {
        if (!line.isIndented) {
            finish();
            head = line;
            name = line.Word(1, "SHEET/LABEL");
            if (Strings::Split(name, "/").size() != 2) line.Fail("a line's name must be SHEET/LABEL");
            names.insert(name);
            continue;
        }
        const std::string& who = line.words[0];
        if (who != "all" && !std::ranges::count(Tempers, who)) MustBeIdol(line, who, idols);
        std::string& text = said[who];
        for (size_t i = 1; i < line.words.size(); ++i) text += (i > 1 ? " " : "") + line.words[i];
        if (HasOddBraces(text)) line.Fail("braces can only hold {$P$}, the idol's word for the producer");
    }
    finish();
    if (!missing.empty()) throw Misread(missing);
    WriteFile(output + "/texts/md/homelines.txt", texts);
    return names;
}

// An act, and the place where an idol does it.
struct Placed {
    std::string act, place;
};

// line: ACT POINT RATE [fix] [love N] [costume NAME,NUMBER] [from DATE] [to DATE]
JsonPart ArrangeRow(const Line& line) {
    const auto date = [&](size_t word) {
        const std::string& text = line.Word(word, "the date");
        if (!DateTime::Parse(text)) line.Fail("\"" + text + "\" is not a date; write it like 2026-12-31");
        return text;
    };
    JsonPart row{{"actId", line.words[0]}, {"actPoint", line.Word(1, "the place")}, {"rate", Rounded(float(line.Number(2, "how often")))}};
    for (size_t i = 3; i < line.words.size(); ++i) {
        const std::string& what = line.words[i];
        if (what == "fix") row.Add("fix", true);
        else if (what == "love") row.Add("affectionLock", line.Whole(++i, "how much she loves", 0, 1'000'000));
        else if (what == "from") row.Add("beginDate", date(++i));
        else if (what == "to") row.Add("endDate", date(++i));
        else if (what == "costume") {
            const auto parts = Strings::Split(line.Word(++i, "the costume"), ",");
            row.Add("costume", parts[0]).Add("costumeNumber", parts.size() > 1 ? int(ParseNumber(line, parts[1])) : 1);
        } else line.Fail("\"" + what + "\" is unknown here");
    }
    return row;
}

// line: together RATE ACT:POINT ..., for at most four idols
JsonPart TogetherRow(const Line& line, std::vector<Placed>& acts) {
    JsonList all;
    for (size_t i = 2; i < 6; ++i) {
        std::vector<std::string> parts{"null", "null"};
        if (i < line.words.size()) parts = Strings::Split(line.words[i], ":");
        if (parts.size() != 2) line.Fail("each idol needs an ACT:POINT");
        if (parts[0] != "null") acts.push_back({parts[0], parts[1]});
        all.Add({{"actId", parts[0]}, {"actPoint", parts[1]}, {"costume", "def"}});
    }
    return {{"rate", Rounded(float(line.Number(1, "how often")))}, {"data", all}};
}

// The places of a room that idols can walk to, with their kinds: at "sit" an idol sits, at all others she stands.
std::map<std::string, std::string> PlacesOf(const std::string& room) {
    std::map<std::string, std::string> places;
    std::set<std::string> ways;
    for (const Line& line : ReadLines(room)) {
        if (line.words[0] == "point") places[line.Word(1, "its name")] = line.Word(2, "its kind");
        if (line.words[0] == "way") ways.insert(line.Word(2, "its end"));
    }
    std::erase_if(places, [&](const auto& place) { return !ways.contains(place.first); });
    return places;
}

// The acts that each idol does more often, or less often, than other idols. Lines are CODE ACT RATE [ACT RATE...].
using Likes = std::map<std::string, std::vector<std::pair<std::string, float>>>;
Likes ReadLikes(const std::string& file, const std::vector<Idol>& idols, const std::map<std::string, Block>& acts) {
    Likes likes;
    for (const Line& line : ReadLines(file)) {
        MustBeIdol(line, line.words[0], idols);
        for (size_t i = 1; i < line.words.size(); i += 2) {
            if (!acts.contains(line.words[i])) line.Fail("there is no act \"" + line.words[i] + "\"");
            likes[line.words[0]].emplace_back(line.words[i], float(line.Number(i + 1, "how often")));
        }
    }
    return likes;
}

// The likes for the acts that are played in one room.
JsonList LikesIn(const std::set<std::string>& played, const Likes& likes) {
    JsonList sheets;
    for (const auto& [code, rates] : likes) {
        JsonList rows;
        for (const auto& [act, rate] : rates)
            if (played.contains(act)) rows.Add({{"actId", act}, {"rate", Rounded(rate)}});
        if (!rows.IsEmpty()) sheets.Add({{"name", code}, {"list", rows}});
    }
    return sheets;
}

void WriteTable(const std::string& output, const std::string& name, const std::string& type, const JsonList& sheets) {
    WriteFile(output + "/Bundles/" + name + ".engine3d/" + name + ".record.json", JsonPart{{"type", type}, {"sheets", sheets}});
}

}  // namespace

void WriteActs(const std::string& folder, const std::string& idols, const std::string& output) {
    std::map<std::string, Block> acts, reactions;
    Block* block = nullptr;
    for (const Line& line : ReadLines(folder + "/acts.txt")) {
        if (line.isIndented && block) {
            block->lines.push_back(line);
            continue;
        }
        const std::string& what = line.words[0];
        if (what != "act" && what != "touched") line.Fail("\"" + what + "\" is unknown here");
        block = &(what == "act" ? acts : reactions)[line.Word(1, "its name")];
        const std::string& pose = line.Word(2, "stand or sit");
        if (pose != "stand" && pose != "sit") line.Fail("the pose must be \"stand\" or \"sit\"");
        *block = {line, {}};
    }
    const std::vector<Idol> known = ReadIdols(idols);
    const std::set<std::string> lines = WriteLines(folder + "/lines.txt", known, acts, output);
    const Likes likes = ReadLikes(folder + "/likes.txt", known, acts);

    // Each script has all acts: the server may place anybody anywhere.
    const auto writeScript = [&](const std::string& place, const std::string& music) {
        Maker maker(lines, known, music);
        for (const auto& [name, act] : acts) maker.AddAct(act, reactions);
        WriteFile(output + "/Bundles/zoq_act_" + place + ".engine3d/zoq_act_" + place + ".json", maker.Written());
    };
    writeScript("login", "");

    std::vector<std::filesystem::path> files;
    for (const std::string& file : Files::List(folder))
        if (file.ends_with(".acts")) files.emplace_back(file);
    JsonList single, together;
    for (const auto& file : files) {
        const std::string name = file.stem().string();
        const std::map<std::string, std::string> places = PlacesOf(folder + "/" + name + ".room");
        JsonList rows, sets;
        std::set<std::string> played;
        std::map<std::string, Line> opening;  // by place: the line that puts an idol there when the room opens
        std::set<std::string> visited;        // places where somebody comes later
        for (const Line& line : ReadLines(file.string())) {
            std::vector<Placed> used;
            if (line.words[0] == "together") sets.Add(TogetherRow(line, used));
            else {
                rows.Add(ArrangeRow(line));
                used.push_back({line.words[0], line.words[1]});
            }
            for (const auto& [act, place] : used) {
                const auto found = acts.find(act);
                if (found == acts.end()) line.Fail("there is no act \"" + act + "\"");
                played.insert(act);
                if (std::ranges::count(line.words, "fix")) opening.emplace(place, line);
                else visited.insert(place);
                const auto kind = places.find(place);
                if (kind == places.end()) line.Fail("no way leads to \"" + place + "\"");
                if ((found->second.head.words[2] == "sit") != (kind->second == "sit")) line.Fail("the place \"" + place + "\" is for idols who " + kind->second + ", and \"" + act + "\" isn't");
            }
        }
        for (const auto& [place, line] : opening)
            if (!visited.contains(place)) line.Fail("after the room has opened, nobody would walk to \"" + place + "\": add an act there without \"fix\"");
        writeScript("room" + name.substr(name.size() - 2), "room" + std::to_string(std::stoi(name.substr(4))));  // room001 has the script zoq_act_room01
        WriteTable(output, "lumeth_" + name + "_act_lot_rate_table", "LumethActLotRateTable", LikesIn(played, likes));
        single.Add({{"name", name}, {"list", rows}});
        together.Add({{"name", name}, {"list", sets}});
    }
    WriteTable(output, "lumeth_act_arrange_table", "ActArrangeTable", single);
    WriteTable(output, "lumeth_act_set_arrange_table", "ActSetArrangeTable", together);
}

}  // namespace tools::rooms
