// The rows of a story, its cuts, and its scenes.
#include <algorithm>
#include <utility>

#include "engine/motion/Ease.h"
#include "tools/stories/Story.h"

namespace tools::stories {
namespace {

// Commands that take the name of an ease, and the name's place among the words after the command, from 0 on.
constexpr std::pair<std::string_view, size_t> EasedCommands[] = {
    {"actor_domove_2dbg", 2},        {"actor_domove_p2dbg", 2},    {"actor_domove_vp2dbg", 2},    {"actor_doscale_2dbg", 2},
    {"actor_doscale_p2dbg", 2},      {"actor_doscale_vp2dbg", 2},  {"actor_chara_dorotate", 3},   {"actor_camera_domove", 3},
    {"actor_camera_dorotate_v2", 3}, {"actor_domove_particle", 4}, {"actor_dorotate_particle", 4}};

}  // namespace

// ---- rows ----

void Story::Add(const std::string& command, const Words& arguments) {
    if (command.empty() || arguments.size() > 15) Fail("a row needs a command, and has at most 15 arguments");
    auto& rows = scenario.datas.Scenario;
    Ovra::Sequences& row = rows.emplace_back();
    row.seq_id = int(rows.size());
    row.command = command;
    flow_.lines.push_back(line_);
    for (size_t i = 0; i < arguments.size(); ++i) row.Text(int(i) + 1) = arguments[i];
    cut_.isOpen = false;
}

const Story::Actor* Story::Newcomer() const {
    const auto newcomer = std::ranges::find_if(actors_, [](const auto& each) { return each.second.joined > 0; });
    return newcomer == actors_.end() ? nullptr : &newcomer->second;
}

void Story::CheckNewcomers() const {
    if (const Actor* late = Newcomer(); late && cuts_ >= scene_.castCut)
        Fail("an idol who joins while the screen is bright must enter by \"walk\", \"come\" or \"show\"", late->joined);
}

void Story::BeginCut(const char* type, const char* name) {
    CheckNewcomers();
    cut_ = {.name = name ? name : std::to_string(++cuts_)};
    Add("play_cut", {cut_.name});
    Ovra::Sequences& row = scenario.datas.CutRecord.emplace_back();
    row.command = "create_cut";
    row.arg1 = cut_.name;
    row.arg5 = "60";
    row.arg6 = type;
    AddToCut(std::exchange(waiting_, {}));
    AddToCut(std::exchange(nextResets_, {}));
}

void Story::Arrange(const StageRows& rows) { waiting_.insert(waiting_.end(), rows.begin(), rows.end()); }

void Story::AddToCut(const StageRows& rows, int from) {
    for (const StageRow& row : rows) AddToCut(row, from);
}

void Story::AddToCut(const StageRow& added, int from) {
    const auto& [command, who, arguments, begin, end] = added;
    if (arguments.size() > 11) Fail("\"" + command + "\" takes at most 11 words");
    for (const auto& [eased, place] : EasedCommands) {
        const bool hasEase = command == eased && place < arguments.size();
        if (hasEase && arguments[place] != "linear" && EaseNamed(arguments[place]) == EaseType::Linear)
            Fail("there is no ease \"" + arguments[place] + "\"");
    }
    Ovra::Sequences& row = scenario.datas.CutRecord.emplace_back();
    row.seq_id = int(scenario.datas.CutRecord.size());
    row.command = command;
    row.arg1 = cut_.name;
    row.arg2 = std::to_string(from + begin);
    row.arg3 = std::to_string(from + end);
    row.arg4 = who;
    for (size_t i = 0; i < arguments.size(); ++i) row.Text(int(i) + 5) = arguments[i];
}

// Adds a row that ends something when the next cut begins.
void Story::ResetAfterCut(const StageRow& ending) {
    nextResets_.push_back(ending);
    const auto isSame = [&](const StageRow& row) { return row.command == ending.command && row.who == ending.who; };
    if (std::ranges::none_of(allResets_, isSame)) allResets_.push_back(ending);
}

// Adds rows for the idols and items that have to be loaded before the story begins.
void Story::LoadCast() {
    auto& cuts = scenario.datas.CutRecord;
    std::set<std::string> idols;
    for (const Ovra::Sequences& row : cuts)
        if (row.command == "actor_visible_character") idols.insert(row.arg4);
    std::vector<Ovra::Sequences> rows;
    const auto load = [&](const char* command, const std::string& what) -> Ovra::Sequences& {
        Ovra::Sequences& row = rows.emplace_back();
        row.command = command;
        row.arg1 = "open";
        row.arg2 = "0";
        row.arg3 = "1";
        row.arg5 = what;
        return row;
    };
    for (const std::string& idol : idols) {
        auto costumes = actors_[idol].costumes;
        if (costumes.empty()) costumes = {{"pr", "1"}};
        for (size_t i = 0; i < costumes.size(); ++i) {
            Ovra::Sequences& row = load("actor_load_character", std::to_string(i + 1));
            row.arg4 = row.arg6 = idol;
            row.arg7 = costumes[i].first;
            row.arg8 = costumes[i].second;
        }
    }
    for (const std::string& item : items_) load("actor_load_item", item);
    cuts.insert(cuts.begin() + 1, rows.begin(), rows.end());
    for (size_t i = 0; i < cuts.size(); ++i) cuts[i].seq_id = int(i) + 1;
}

// ---- scenes ----

// A cue sheet that isn't always loaded needs a name that starts with `begin`. One with music or sounds also needs a row that loads it.
void Story::BringSheet(const std::string& sheet, std::string_view begin) {
    static constexpr std::string_view there[] = {
        "se_system", "se_rhythm", "se_result", "se_lumeth", "bgm_system", "bgm_commu", "bgm_event", "ambi_lumeth",
    };
    if (std::ranges::count(there, sheet)) return;
    if (!sheet.starts_with(begin))
        Fail("\"" + sheet + "\" would be silent here: the name of a story's own cue sheet must begin with " + std::string(begin));
    if (begin == "bgm_inst") AddToCut({"actor_load_cuesheet_bgm", "", {sheet}});
}

void Story::Shoot(const Words& names) {
    scene_.isNear = false;
    if (names.empty() || names[0] == "all") return Arrange(staging_.ShowAll());
    const auto idols = IdolsOf(names);
    for (const std::string& idol : idols)
        if (!std::ranges::count(staging_.Cast(), idol)) Fail("the idol to show isn't on the stage");
    Arrange(staging_.Show(idols));
}

// "scene street Mirea Tovane": changes place and cast behind a dark screen or a curtain.
void Story::SetScene(const Words& words, bool isWiped) {
    if (words.empty()) Fail("a scene needs a place: \"scene street Mirea\"");
    const int at = cut_.name == "open" ? 0 : HideStage(isWiped);
    ClearStage(at);
    scene_ = {.cut = cuts_, .castCut = cuts_, .nearCut = cuts_};
    cut_.isOpen = true;
    cut_.from = at;
    ShowPlace(words[0], at);
    const auto idols = IdolsOf({words.begin() + 1, words.end()});
    AddToCut(staging_.SetCast(idols), at);
    for (const std::string& idol : idols) {  // back to normal
        AddToCut({"actor_pose", idol, {"p01", "1"}}, at);
        AddToCut({"actor_facial", idol, {"1"}}, at);
        AddToCut({"actor_cheek", idol, {"0"}}, at);
        AddToCut({"actor_eye_blink", idol, {"blink"}}, at);
        actors_[idol].posed.reset();
        actors_[idol].mayPose = false;
        actors_[idol].facesSinceBlush.reset();
    }
    for (auto& [idol, actor] : actors_) actor.isOut = false;
}

// Begins a cut in which the stage is hidden for a moment. Returns the frame at which it can change.
int Story::HideStage(bool isWiped) {
    if (isWiped) {
        constexpr int curtain = 28;
        BeginCut(HiddenCut);
        if (!scene_.particles.empty()) Fail("particles can only be removed while the screen is dark: use \"scene\" instead");
        AddToCut({"actor_exec_scene_change", "", {"1"}, 0, 90});
        return curtain;
    }
    // Waiting rows, such as a label's, come when it is dark: until then, the old picture must stay visible. Particles come and go as their cut
    // begins, so it has to be dark by then.
    StageRows arranged = std::exchange(waiting_, {});
    BeginCut(HiddenCut);
    AddToCut({"actor_fade_screen", "", {"black_fadeout_in_ui"}, 14, 58});
    waiting_ = std::move(arranged);
    BeginCut(HiddenCut);
    AddToCut({"actor_fade_screen", "", {"black_fadein_in_ui"}, 4, 40});
    return 0;
}

// Takes away what belongs to the scene before.
void Story::ClearStage(int at) {
    if (scene_.isPanned) AddToCut({"actor_visible_p2dbg", "", {"off"}}, at);
    for (auto& [idol, actor] : actors_) {
        if (actor.holds.empty()) continue;
        AddToCut({"actor_visible_item", idol, {std::exchange(actor.holds, ""), "off"}}, at);
        actor.posed = cuts_;  // Relax ends the poses of those who aren't in the new scene
    }
    for (auto& [idol, actor] : actors_)
        if (!actor.wears.empty()) AddToCut({"actor_visible_item", idol, {std::exchange(actor.wears, ""), "off"}}, at);
    for (const std::string& name : scene_.particles) AddToCut({"actor_clear_particle", "", {name}}, at);
}

void Story::ShowPlace(const std::string& place, int at) {
    const bool isOfHome = place == "entrance";  // a 3D set, which exists from the story's beginning; on "layer10" it isn't drawn
    // For job texts: groups of places. A random place of the group is shown.
    static const std::map<std::string, std::string> groups = {{"anywhere", "0"}, {"outdoors", "1"}, {"onstage", "2"}};
    if (const auto group = groups.find(place); group != groups.end()) {
        if (!name_.starts_with("job_text_")) Fail("only the text of a job can use the place \"" + place + "\"");
        AddToCut({"actor_job_2dbg", "", {group->second, "off", "on", "on"}}, at);
    } else if (isOfHome) {
        AddToCut({"actor_3d_bg", "", {"room002"}}, at);
        AddToCut({"actor_visible_2dbg", "", {"off"}}, at);
    } else {
        AddToCut({"actor_2d_bg", "", {"bg2d_" + place, "off", "on", "on"}}, at);
    }
    if (hasSet_) AddToCut({"actor_3dbg_layer", "", {isOfHome ? "Default" : "layer10"}}, at);
}

}  // namespace tools::stories
