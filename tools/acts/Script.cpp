// The script from which the home plays acts: declared in Acts.h.
#include "tools/acts/Acts.h"

#include <algorithm>

#include "chara/actors/ActorTypes.h"
#include "chara/acts/ScriptData.h"
#include "engine/data/Json.h"
#include "tools/shared/FaceNames.h"

namespace tools::acts {
namespace {

using namespace Ovra::CharaLumethActScript;
using namespace Ovra::CharaLumethActScript::Internal;

enum : size_t { Start, Loop, End };                                 // indices of the first three tracks of an act or a reaction
constexpr size_t MostLoops = 6;                                     // the figures' controller has no more states for them
const std::string ThemeSection = "bgm_system/lumeth_main_day_sw_";  // the game replaces "day" with the time of day

std::string Capital(std::string word) {
    if (!word.empty()) word[0] = char(std::toupper(word[0]));
    return word;
}

// ---- rows of the script's tables: their values are in the order of the columns, which ScriptData.h lists ----

void AddCommand(DataAct& act, ActCommand what, const std::string& first, const std::string& second = "", const std::string& third = "") {
    act.cmds.cmds.emplace_back().vals = {NameOf(what), first, second, third};
}
struct TrackCommand {
    TrackCommandType type;
    std::string first, second = "", third = "";
};
void AddCommand(DataTrack& track, const std::string& frame, const TrackCommand& command) {
    track.cmds.cmds.emplace_back().vals = {frame, std::string(ShortNameOf(command.type)), command.first, command.second, command.third};
}
DataAct NewAct(const std::string& name) {
    DataAct act;
    act.vals = {name};
    return act;
}
DataTrack Track(const std::string& name, const std::string& clip) {
    DataTrack track;
    track.vals = {name, clip};
    return track;
}

std::string ClipName(const Act& text, const std::string& clip, const char* part) {
    return (text.Pose() == "sit" ? "zoq_sitchr_" : "zoq_standd_") + clip + "_" + part + "_ver01";
}
std::vector<DataTrack> TracksOf(const Act& text, const std::string& name) {
    std::vector<DataTrack> tracks;
    for (const char* part : {"str", "lop", "end"}) tracks.push_back(Track(name + "_" + part, ClipName(text, text.Clip(), part)));
    return tracks;
}

void AddPhases(DataAct& act, const std::string& name, const std::vector<std::string>& loops) {
    AddCommand(act, ActCommand::st, name + "_str");
    for (const std::string& loop : loops) AddCommand(act, ActCommand::lp, loop);
    AddCommand(act, ActCommand::ed, name + "_end");
}

bool Holds(const Act& text) {
    const auto holds = [](const TextLine& line) { return line.words[0] == "hold" || (line.words[0] == "walk" && line.words.size() > 2); };
    return std::ranges::any_of(text.lines, holds);
}

class ScriptMaker {
public:
    ScriptMaker(const Acts& acts, const std::vector<Idol>& idols, const std::set<std::string>& lines, const std::string& music)
        : acts_(acts), idols_(idols), lines_(lines), music_(music) {
        data_.kind = "acts";
        data_.tracks.means = CreateMeans<TrackColumn>();
        data_.tracks.command_means = CreateMeans<TrackCommandColumn>();
        data_.acts.means = CreateMeans<ActColumn>();
        data_.acts.command_means = CreateMeans<ActCommandColumn>();
        data_.touch_reactions = data_.acts;
        for (const auto& [name, text] : acts.acts) AddAct(name, text);
    }

    std::string Written() const { return Json::Write(data_) + "\n"; }

private:
    struct NewScript {  // of one act, while its lines are read
        const Act& text;
        DataAct act;
        std::vector<DataTrack> tracks;
        std::vector<std::string> loops;  // names of tracks
        size_t loop = Loop;              // the latest one: lines with a time belong to it, all others to the start
    };

    void AddAct(const std::string& name, const Act& text) {
        NewScript script{text, NewAct(name), TracksOf(text, name), {name + "_lop"}};
        AddCommand(script.act, ActCommand::pose, Capital(text.Pose()));
        for (const TextLine& line : text.lines) AddLine(script, name, line);
        AddPhases(script.act, name, script.loops);
        data_.acts.acts.push_back(std::move(script.act));
        std::ranges::move(script.tracks, std::back_inserter(data_.tracks.tracks));
    }

    void AddLine(NewScript& script, const std::string& name, const TextLine& line) {
        const std::string& what = line.words[0];
        DataAct& act = script.act;
        CheckLength(line, {{"kind", 2}, {"walk", 3}, {"loop", 2}, {"come", 2}});
        if (what == "kind" && Named<ActType>(line.Word(1, "its kind"))) AddCommand(act, ActCommand::type, line.words[1]);
        else if (what == "who") AddTarget(act, line);
        else if (what == "also") AddCommand(act, ActCommand::ok, AddTable(Tables().enable_charas, name, line));
        else if (what == "never") AddCommand(act, ActCommand::ng, AddTable(Tables().disable_charas, name, line));
        else if (what == "touch") AddTouch(act, script.text, line);
        else if (what == "walk") AddWalk(script, name, line);
        else if (what == "loop") AddLoop(script, name, line);
        else if (what == "come") {
            script.tracks.push_back(Track(name + "_come", ClipName(script.text, line.Word(1, "its clip"), "act")));
            AddCommand(act, ActCommand::ci, name + "_come");
        } else AddTrackCommands(line, script.tracks, script.loop);
    }

    // walk MOTION [ITEM]: how she comes and goes, and what she brings and takes away again.
    static void AddWalk(NewScript& script, const std::string& name, const TextLine& line) {
        DataTrack& track = script.tracks.emplace_back(Track(name + "_in", ""));
        AddCommand(track, "0", {TrackCommandType::WalkMotion, line.Word(1, "how she walks")});
        if (line.words.size() > 2) AddCommand(track, "0", {TrackCommandType::SetItem, line.words[2], line.words[2]});
        AddCommand(script.act, ActCommand::rin, name + "_in");
    }

    // loop CLIP: another motion that she may go on with.
    static void AddLoop(NewScript& script, const std::string& name, const TextLine& line) {
        const std::string& clip = line.Word(1, "its clip");
        if (script.loops.size() == MostLoops) line.Fail("an act can have at most " + std::to_string(MostLoops) + " loops");
        if (Holds(script.text) && clip != script.text.Clip()) line.Fail("she holds something, so each loop must use the same clip");
        script.loops.push_back(name + "_lop" + std::to_string(script.loops.size() + 1));
        script.loop = script.tracks.size();
        script.tracks.push_back(Track(script.loops.back(), ClipName(script.text, clip, "lop")));
    }

    void AddTarget(DataAct& act, const TextLine& line) const {
        const std::string& who = line.Word(1, "who");
        if (line.words.size() > 2) line.Fail("name one idol or category here, and others in a line \"also\"");
        if (std::ranges::count(Tempers, who)) return AddCommand(act, ActCommand::target, NameOf(ActTarget::Category), Capital(who));
        if (who == "any") return AddCommand(act, ActCommand::target, NameOf(ActTarget::Any));
        MustBeIdol(line, who, idols_);
        AddCommand(act, ActCommand::target, NameOf(ActTarget::Chara), who);
    }

    DataTables& Tables() { return data_.tables ? *data_.tables : data_.tables.emplace(); }

    // Adds a table of the idols that the line names. The table has the act's name, which this returns.
    const std::string& AddTable(DataCharaTables& tables, const std::string& name, const TextLine& line) {
        DataCharaTable& table = tables.tables.emplace_back();
        table.name = name;
        Texts& codes = Tables().means;
        for (size_t i = 1; i < line.words.size(); ++i) {
            MustBeIdol(line, line.words[i], idols_);
            const auto known = std::ranges::find(codes, line.words[i]);
            table.vals.push_back(int(known - codes.begin()));
            if (known == codes.end()) codes.push_back(line.words[i]);
        }
        return name;
    }

    // Adds the commands for a line such as "face smile". With "at SECONDS", they go into a loop, which repeats all but `say` and `hold`.
    void AddTrackCommands(const TextLine& line, std::vector<DataTrack>& tracks, size_t loop = Loop) const {
        using enum TrackCommandType;
        const char* const AsIs = NameOf(SoundNaming::AsIs);
        const std::string &what = line.words[0], &value = line.Word(1, "what");
        const bool isTimed = line.words.size() > 2 && line.words[2] == "at";
        line.MustEnd(isTimed ? 4 : 2);
        DataTrack& track = tracks[isTimed ? loop : Start];
        // In frames.
        const std::string eachTime = isTimed ? std::to_string(std::lround(line.Number(3, "the time", 0) * 60)) : "0", once = "a" + eachTime;
        // Adds a command, and the one that undoes it when the act ends.
        const auto add = [&](const std::string& frame, const TrackCommand& command, const std::string& endFrame, const TrackCommand& undo) {
            AddCommand(track, frame, command);
            AddCommand(tracks[End], endFrame, undo);
        };
        if (what == "face") {
            const int face = FaceNumber(value);
            if (!face) line.Fail(NoSuch("face", value, FaceNames, std::identity()));
            add(eachTime, {Expression, std::to_string(face)}, "20", {Expression, "1"});
        } else if (what == "blush") add(eachTime, {Cheek, std::to_string(line.Whole(1, "how red she gets", 0, 2))}, "20", {Cheek, "0"});
        else if (what == "eyes" && Named<EyeMode>(Capital(value))) add(eachTime, {Eye, Capital(value)}, "1", {Eye, "Blink"});
        else if (what == "look" && value == "player") add(eachTime, {LookAt, "on"}, "1", {LookAt, "off"});
        else if (what == "say") AddCommand(track, isTimed ? once : "40", {PlayVoice, AsIs, SpokenLine(line), NameOf(PlayChance::Once)});
        else if (what == "sound") add(eachTime, {PlaySound, AsIs, value, NameOf(PlayChance::Every)}, "1", {StopSound, AsIs, value});
        else if (what == "music") {
            if (!music_.empty()) add(eachTime, {ChangeBGM, AsIs, ThemeSection + value}, "1", {ChangeBGM, AsIs, ThemeSection + music_});
        } else if (what == "hold") add(isTimed ? once : "12", {SetItem, value, value}, "14", {HideItem, value});
        else if (what == "tip") AddCommand(track, eachTime, {PlayItemAnim, value, what});
        else line.Fail("\"" + what + " " + value + "\" is unknown here");
    }

    // Raises an error if lines.txt lacks it. Lines of stories and of the navigator are written elsewhere, so they aren't checked.
    const std::string& SpokenLine(const TextLine& line) const {
        const std::string &name = line.words[1], first = FirstLine(name);
        if (name.find("_chat") == name.npos && !name.starts_with("navi/") && !lines_.contains(first))
            line.Fail(NoSuch("line", first, lines_, std::identity()));
        return name;
    }

    // touch A [B C]: the reactions of all idols, or of each category.
    void AddTouch(DataAct& act, const Act& text, const TextLine& line) {
        std::array<std::string, 3> names;
        if (line.words.size() != 2 && line.words.size() != 4) line.Fail("write one reaction, or one for each category");
        for (size_t i = 1; i < line.words.size(); ++i) {
            const auto found = acts_.reactions.find(line.words[i]);
            if (found == acts_.reactions.end()) line.Fail(NoSuch("reaction", line.words[i], acts_.reactions));
            names[i - 1] = AddReaction(found->second, text);
        }
        AddCommand(act, ActCommand::touch, names[0], names[1], names[2]);
    }

    // Returns the name of the reaction in this act. Usually all acts share it. But an idol who holds something keeps her motion: she looks at
    // the player, and only her face and words are those of the reaction.
    std::string AddReaction(const Act& text, const Act& act) {
        const bool keepsMotion = Holds(act);
        const std::string name = text.Name() + (keepsMotion ? "_" + act.Name() : "");
        if (!touched_.insert(name).second) return name;
        DataAct reaction = NewAct(name);
        AddCommand(reaction, ActCommand::purpose, NameOf(TouchReactionPurpose::Act));
        std::vector<DataTrack> tracks = TracksOf(text, name);
        for (const TextLine& line : text.lines) AddTrackCommands(line, tracks);
        if (keepsMotion) {
            DataTrack loop = Track(name, ClipName(act, act.Clip(), "lop"));
            AddCommand(loop, "0", {TrackCommandType::LookAt, "on"});
            for (const size_t part : {Start, Loop}) std::ranges::move(tracks[part].cmds.cmds, std::back_inserter(loop.cmds.cmds));
            tracks = {std::move(loop)};
            AddCommand(reaction, ActCommand::lp, name);
        } else AddPhases(reaction, name, {name + "_lop"});
        data_.touch_reactions->acts.push_back(std::move(reaction));
        std::ranges::move(tracks, std::back_inserter(data_.tracks.tracks));
        return name;
    }

    const Acts& acts_;
    const std::vector<Idol>& idols_;
    const std::set<std::string>& lines_;
    const std::string& music_;
    Data data_;
    std::set<std::string> touched_;  // reactions that the script already has
};

}  // namespace

std::string Script(const Acts& acts, const std::vector<Idol>& idols, const std::set<std::string>& lines, const std::string& music) {
    return ScriptMaker(acts, idols, lines, music).Written();
}

}  // namespace tools::acts
