#include "tools/stories/Story.h"

#include <algorithm>
#include <array>
#include <optional>
#include <set>
#include <stdexcept>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/motion/Ease.h"
#include "tools/shared/ReadText.h"

namespace tools::stories {
namespace {

// What can happen in a cut. The words that follow `word` in the text are its arguments; the row holds them from arg5 on.
struct Direction {
    std::string_view word, command;
    bool isOfSomebody;
    std::string_view before = "", after = "";  // before: a fixed first argument; after: the default of the second argument
};
constexpr Direction directions[] = {
    {"face", "actor_facial", true},
    {"pose", "actor_pose", true, "", "0"},
    {"sit", "actor_sit_pose", true, "", "0"},
    {"blush", "actor_cheek", true},
    {"eyes", "actor_eye_blink", true},
    {"look", "actor_eye_direction", true},
    {"gaze", "actor_eye_direction_ctrl", true},
    {"mouth", "actor_lip", true},
    {"nod", "actor_yes_no", true, "yes"},
    {"refuse", "actor_yes_no", true, "no"},
    {"walk", "actor_in_out", true, "", "0"},
    {"show", "actor_visible_character", true, "on"},
    {"hide", "actor_visible_character", true, "off"},
    {"stand", "actor_character_set_position_preset", true, "", "1"},
    {"camera", "actor_camera_set_position_preset", false},
    {"background", "actor_2d_bg", false},
    {"symbol", "actor_face_symbol", false, "0"},
    {"fade", "actor_fade_screen", false},
    {"particles", "actor_particle", false},
    {"clear", "actor_clear_particle", false},
    {"hold", "actor_visible_item", true},
    {"shake", "actor_doshake_pos", false},
    {"wait", "actor_wait", false},
    {"wears", "actor_change_costume", true},
    {"doors", "actor_door_open", false},
};

// Names of faces and poses: `face smile`, `pose think`. A face's number is its place in the list, from 1 on.
constexpr std::string_view faces[] = {"normal", "bright", "curious", "relieved", "shy", "smile", "moved", "troubled", "serious", "bold",
                                      "scheming", "thinking", "blank", "surprised", "shocked", "dismayed", "displeased", "angry", "anxious", "sad",
                                      "crying", "hurt", "sulking", "disgusted", "bored", "disappointed", "wink", "wink_left"};
constexpr std::pair<std::string_view, std::string_view> poses[] = {
    {"idle", "p01"}, {"relax", "p02"}, {"serious", "p03"}, {"greet", "p04"}, {"think", "p05"}, {"shy", "p06"}, {"sad", "p07"}, {"enjoy", "p08"},
    {"hurry", "p09"}, {"cheer", "a10"}, {"glad", "p11"}, {"scold", "a12"}, {"angry", "p13"}, {"start", "a14"}, {"surprised", "p15"}, {"pout", "a16"},
    {"sulk", "p17"}, {"gesture", "p18_a"}, {"own", "p18_p"}, {"dress", "a19"}, {"rejoice", "a21"}, {"happy", "p22"}};
// Actions that can end in a pose: `pose cheer glad`.
constexpr std::string_view switches[] = {"a10_p11", "a12_p13", "a14_p15", "a16_p17", "a21_p22"};
constexpr std::string_view ways[] = {"IN_LEFT", "IN_RIGHT", "OUT_LEFT", "OUT_RIGHT", "RUN_IN_LEFT", "RUN_IN_RIGHT", "RUN_OUT_LEFT", "RUN_OUT_RIGHT"};
// alsoGesture: idols with both a gesture and a pose of their own; onlyGesture: only a gesture; staff: neither. All others have only a pose.
constexpr std::string_view alsoGesture[] = {"001mir", "005rin", "009hik", "014yuz", "023wyn", "034ire", "043koh", "047dan", "049emb", "052per"};
constexpr std::string_view onlyGesture[] = {"003sel", "012pel", "021isa", "030odi", "039gre", "044lie", "051ama"}, staff[] = {"901kei", "902saw", "908rit"};

std::string_view PoseNamed(std::string_view word) {
    const auto* pose = std::ranges::find(poses, word, &std::pair<std::string_view, std::string_view>::first);
    return pose == std::end(poses) ? std::string_view() : pose->second;
}

// Commands that take the name of an ease, and the name's place among the words after the command, from 0 on.
constexpr std::pair<std::string_view, size_t> eased[] = {
    {"actor_domove_2dbg", 2}, {"actor_domove_p2dbg", 2}, {"actor_domove_vp2dbg", 2}, {"actor_doscale_2dbg", 2}, {"actor_doscale_p2dbg", 2},
    {"actor_doscale_vp2dbg", 2}, {"actor_chara_dorotate", 3}, {"actor_camera_domove", 3}, {"actor_camera_dorotate_v2", 3}, {"actor_domove_particle", 4},
    {"actor_dorotate_particle", 4}};

// What can be in a hand; content/figures/motions/acting.txt tells how each is held.
constexpr std::string_view things[] = {"cup", "phone", "mic", "book", "camera", "can", "lantern"};
constexpr std::string_view facial[] = {"mask", "sunglasses"};  // what can be on a face

// How many frames an idol's movement lasts; the next one must wait so long. walking, running: into the picture or out of it.
constexpr int intoPose = 54, outOfPose = 60, action = 170, nodding = 84, walking = 140, running = 92;

std::vector<std::string> WordsOf(const std::string& text) {
    std::vector<std::string> words;
    for (const std::string& word : Strings::Split(text, " "))
        if (!word.empty()) words.push_back(word);
    return words;
}

std::pair<std::string, std::string> FirstWord(const std::string& text) {
    const size_t space = text.find(' ');
    return {text.substr(0, space), space == text.npos ? "" : Strings::Trim(text.substr(space))};
}

}  // namespace

Idols ReadIdols(const JsonValue& list) {
    Idols idols;
    for (const JsonValue& idol : list["idol_list"]) idols[std::string(idol["name"].Text())] = idol["resource_id"].Text();
    idols["Rita"] = "908rit";  // the navigator, who can stand on the stage as idols do
    return idols;
}

Story::Story(std::string name, std::string_view text, Idols idols, Staging staging)
    : name_(std::move(name)), idols_(std::move(idols)), staging_(std::move(staging)) {
    scenario.header.title = name_;
    hasSet_ = text.find("\nscene entrance") != text.npos || text.find("\nwipe entrance") != text.npos;
    BeginCut("l", "open");
    isStage_ = true;
    for (const std::string& line : Strings::Split(text, "\n")) {
        ++line_;
        const std::string content = Strings::Trim(line);
        if (content.empty() || content[0] == '#') continue;
        const bool isIndented = line[0] == ' ' || line[0] == '\t';
        if (!isIndented) EndChoice();
        if (!isIndented) TakeLine(content);
        else if (!asked_.empty()) TakeOption(content);
        else Direct(content);
    }
    EndChoice();
    CheckNewcomers();
    Add(name_.starts_with("others_tuto_") ? "end_lumeth" : "end");
    LoadCast();
    Check();
}

void Story::Fail(const std::string& what, int line) const { throw std::runtime_error(name_ + ".story:" + std::to_string(line) + ": " + what); }

// ---- lines that begin at the margin ----

void Story::TakeLine(const std::string& text) {
    if (text.starts_with("- ")) return Say("", Strings::Trim(text.substr(2)));
    const auto [word, rest] = FirstWord(text);
    if (TakeOrder(word, rest)) return;
    if (std::ranges::find(directions, word, &Direction::word) != std::end(directions) || word.starts_with("actor_")) {
        speaker_.clear();
        if (!isStage_) BeginCut("a");
        isStage_ = true;
        return Direct(text);
    }
    const size_t colon = text.find(": ");
    if (colon == text.npos) Fail("\"" + word + "\" is neither a command nor a speaker");
    Say(text.substr(0, colon), Strings::Trim(text.substr(colon + 2)));
}

bool Story::TakeOrder(const std::string& word, const std::string& rest) {
    static const std::map<std::string, std::string> results = {{"auto", "1"}, {"perfect", "2"}, {"good", "3"}, {"normal", "4"}, {"bad", "5"}};
    const Words words = WordsOf(rest);
    const auto need = [&](size_t count) {
        if (words.size() != count) Fail("\"" + word + "\" takes " + std::to_string(count) + (count == 1 ? " word" : " words"));
    };
    if (word == "title" || word == "synopsis" || word == "place" || word == "situation") {
        titles.emplace_back(name_ + "_" + word, rest);
    } else if (word == "others") {
        for (const std::string& other : Strings::Split(rest, ",")) {
            const auto parts = Strings::Split(other, "=");  // with a picture: "Odo = odo_001"
            const std::string who = Strings::Trim(parts[0]);
            if (parts.size() == 2) symbols_[who] = Strings::Trim(parts[1]);
            const std::string key = Strings::Replace(Strings::Lower(who), " ", "_");
            others_[who] = key;
            lines.emplace_back("display_character_" + key, who);
        }
    } else if (word == "music" || word == "ambience") {
        const std::string kind = word == "music" ? "bgm" : "ambient";
        if (rest == "off") Add("stop_" + kind + "_sonex");
        else if (words.size() == 2) {
            Bring(words[0], word == "music" ? "bgm_inst" : "ambi_bg2d");
            Add("play_" + kind + "_sonex", words);
        } else if (word == "music") need(1), Add("play_bgm_sonex", {"bgm_commu", words[0]});
        else need(2);
    } else if (word == "sound") {
        need(2);
        Bring(words[0], "bgm_inst");
        Add("play_se_sonex", words);
    } else if (word == "label") {
        need(1);
        Add("*" + words[0]);
        waiting_ = staging_.Refresh();
        nextResets_ = allResets_;  // it isn't known which cut comes before the label
        out_.clear();
        for (const std::string& idol : moved_)
            if (!holding_.contains(idol)) posed_.try_emplace(idol, cuts_);
    } else if (word == "jump") {
        need(1);
        ways_[scenario.datas.Scenario.size()] = {{Label(words[0])}};
        Add("jump", {Label(words[0])});
    } else if (word == "chance") {
        need(2);
        ways_[scenario.datas.Scenario.size()] = {{Label(words[0])}, {Label(words[1])}};
        Add("goto", {Label(words[0]) + "," + Label(words[1])});
    } else if (word == "result") {
        if (!results.contains(rest)) Fail("there is no result \"" + rest + "\"");
        Add("result_type", {results.at(rest)});
    } else if (word == "scene" || word == "wipe") {
        SetScene(rest, word == "wipe");
    } else if (word == "cast") {
        const auto idols = IdolsOf(words);
        std::erase_if(newcomers_, [&](const auto& one) { return std::ranges::find(idols, one.first) == idols.end(); });
        for (const std::string& idol : idols)
            if (std::ranges::find(staging_.Cast(), idol) == staging_.Cast().end()) newcomers_[idol] = line_;
        Arrange(staging_.SetCast(idols));
        castCut_ = cuts_ + 1;
        out_.clear();
    } else if (word == "shot") {
        Shoot(words);
    } else if (word == "wears") {
        need(3);
        wardrobe_[IdolOf(words[0])].emplace_back(words[1], words[2]);
    } else if (word == "row") {
        Words arguments;
        for (const std::string& part : Strings::Split(rest, "|")) arguments.push_back(Strings::Trim(part));
        Add(arguments[0], {arguments.begin() + 1, arguments.end()});
    } else if (word == "popup") {
        need(1);
        Add("tpopup", words);
    } else if (word == "choose" && rest == "type") {
        asked_ = rest;
    } else if (word == "choose") {
        asked_ = "000";
        for (const std::string& how : words) {
            const size_t place = how == "shuffled" ? 0 : how == "shares" ? 1 : how == "timed" ? 2 : 3;
            if (place == 3) Fail("a choice can only be \"shuffled\", \"shares\" or \"timed\"");
            asked_[place] = '1';
        }
    } else {
        return false;
    }
    return true;
}

void Story::Say(const std::string& speaker, const std::string& text) {
    std::string shown = "null";  // who is named as the speaker
    speaker_.clear();
    if (speaker == "P") {
        shown = "p";
    } else if (const auto idol = idols_.find(speaker); idol != idols_.end()) {
        speaker_ = shown = idol->second;
        const std::pair<std::string, std::string> plate("display_character_" + speaker_, speaker);
        if (std::ranges::find(lines, plate) == lines.end()) lines.push_back(plate);
    } else if (!speaker.empty()) {
        if (!others_.contains(speaker)) Fail("\"" + speaker + "\" is not an idol; list other speakers in a line \"others\"");
        shown = others_[speaker];
    }
    Arrange(staging_.LookAt(speaker_));
    BeginCut("n");
    Relax(2);
    const std::string key = AddText(text);
    spoken_ = text.size();
    if (speaker_.empty()) {
        AddToCut("actor_text", 0, 60, speaker_, {shown, key, "se_system", "telop_loop"});
        if (const auto symbol = symbols_.find(speaker); symbol != symbols_.end()) {
            const size_t line = symbol->second.rfind('_');
            AddToCut("actor_face_symbol", 0, 1, "", {"0", symbol->second.substr(0, line), symbol->second.substr(line + 1)});
        }
        return;
    }
    const std::string sheet = name_.starts_with("job_text_") ? name_.substr(0, name_.rfind('_')) : name_;  // an idol's job texts share a cue sheet
    AddToCut("actor_text", 0, 60, speaker_, {shown, key, sheet, key});
    voices.push_back({key, speaker_, Strings::Replace(text, "{P}", "producer")});
}

// ---- the stage ----

std::string Story::IdolOf(const std::string& name) const {
    const auto idol = idols_.find(name);
    if (idol == idols_.end()) Fail("\"" + name + "\" is not an idol");
    return idol->second;
}

std::vector<std::string> Story::IdolsOf(const Words& names) const {
    std::vector<std::string> idols;
    for (const std::string& name : names) idols.push_back(IdolOf(name));
    if (idols.size() > 3) Fail("the stage has room for three idols");
    return idols;
}

// Returns the idols of posed_ to the idle pose when `after` cuts have passed.
void Story::Relax(int after) {
    std::erase_if(posed_, [&](const auto& posed) {
        if (cuts_ - posed.second < after) return false;
        AddToCut("actor_pose", 0, 1, posed.first, {"p01", "0"});
        busy_[posed.first] = outOfPose;
        return true;
    });
}

// A cue sheet that isn't always loaded needs a name that starts with `begin`. One with music or sounds also needs a row that loads it.
void Story::Bring(const std::string& sheet, std::string_view begin) {
    static constexpr std::string_view there[] = {"se_system", "se_rhythm", "se_result", "se_lumeth", "bgm_system", "bgm_commu", "bgm_event", "ambi_lumeth"};
    if (std::ranges::find(there, sheet) != std::end(there)) return;
    if (!sheet.starts_with(begin)) Fail("\"" + sheet + "\" would be silent here: the name of a story's own cue sheet must begin with " + std::string(begin));
    if (begin == "bgm_inst") waiting_.push_back({"actor_load_cuesheet_bgm", "", {sheet}});
}

void Story::Arrange(const StageRows& rows) { waiting_.insert(waiting_.end(), rows.begin(), rows.end()); }

void Story::Shoot(const Words& names) {
    if (names.empty() || names[0] == "all") return Arrange(staging_.ShowAll());
    const auto idols = IdolsOf(names);
    for (const std::string& idol : idols)
        if (std::ranges::find(staging_.Cast(), idol) == staging_.Cast().end()) Fail("the idol to show isn't on the stage");
    Arrange(staging_.Show(idols));
}

// "scene street Mirea Tovane": changes place and cast behind a dark screen or a curtain. At the story's beginning, it needs neither.
void Story::SetScene(const std::string& text, bool isWiped) {
    const auto [place, who] = FirstWord(text);
    if (place.empty()) Fail("a scene needs a place: \"scene street Mirea\"");
    constexpr int curtain = 28;
    int at = 0;
    if (cut_ != "open") {
        StageRows arranged;  // waiting rows, such as a label's, come when it is dark: until then, the old picture must stay visible
        if (!isWiped) arranged.swap(waiting_);
        BeginCut("l");
        if (isWiped) {
            if (!particles_.empty()) Fail("particles can only be removed while the screen is dark: use \"scene\" instead");
            at = curtain;
            AddToCut("actor_exec_scene_change", 0, 90, "", {"1"});
        } else {  // particles come and go as their cut begins: it has to be dark by then
            AddToCut("actor_fade_screen", 14, 58, "", {"black_fadeout_in_ui"});
            waiting_.swap(arranged);
            BeginCut("l");
            AddToCut("actor_fade_screen", 4, 40, "", {"black_fadein_in_ui"});
        }
    }
    if (std::exchange(isPanned_, false)) AddToCut("actor_visible_p2dbg", at, at + 1, "", {"off"});
    for (const auto& [idol, thing] : std::exchange(holding_, {})) {
        AddToCut("actor_visible_item", at, at + 1, idol, {thing, "off"});
        posed_[idol] = cuts_;  // Relax ends the poses of those who aren't in the new scene
    }
    for (const auto& [idol, thing] : std::exchange(wearing_, {})) AddToCut("actor_visible_item", at, at + 1, idol, {thing, "off"});
    for (const std::string& name : std::exchange(particles_, {})) AddToCut("actor_clear_particle", at, at + 1, "", {name});
    const bool isOfHome = place == "entrance";  // a 3D set, which exists from the story's beginning; on "layer10" it isn't drawn
    static const std::map<std::string, std::string> groups = {{"anywhere", "0"}, {"outdoors", "1"}, {"onstage", "2"}};  // for job texts: groups of places. A random place of the group is shown
    if (const auto group = groups.find(place); group != groups.end()) {
        if (!name_.starts_with("job_text_")) Fail("only the text of a job can use the place \"" + place + "\"");
        AddToCut("actor_job_2dbg", at, at + 1, "", {group->second, "off", "on", "on"});
    } else if (isOfHome) {
        AddToCut("actor_3d_bg", at, at + 1, "", {"room002"});
        AddToCut("actor_visible_2dbg", at, at + 1, "", {"off"});
    } else {
        AddToCut("actor_2d_bg", at, at + 1, "", {"bg2d_" + place, "off", "on", "on"});
    }
    if (hasSet_) AddToCut("actor_3dbg_layer", at, at + 1, "", {isOfHome ? "Default" : "layer10"});
    const auto idols = IdolsOf(WordsOf(who));
    AddToCut(staging_.SetCast(idols), at);
    for (const std::string& idol : idols) {  // back to normal
        AddToCut("actor_pose", at, at + 1, idol, {"p01", "1"});
        AddToCut("actor_facial", at, at + 1, idol, {"1"});
        AddToCut("actor_cheek", at, at + 1, idol, {"0"});
        AddToCut("actor_eye_blink", at, at + 1, idol, {"blink"});
        posed_.erase(idol);
        moved_.erase(idol);
    }
    isStage_ = true;
    sceneCut_ = castCut_ = cuts_;
    stageFrom_ = at;
    busy_.clear();
    out_.clear();
    speaker_.clear();
}

// Adds rows for the idols and items that have to be loaded before the story begins.
void Story::LoadCast() {
    std::set<std::string> idols;
    for (const Ovra::Sequences& row : scenario.datas.CutRecord)
        if (row.command == "actor_visible_character") idols.insert(row.arg4);
    std::vector<Ovra::Sequences> rows;
    for (const std::string& idol : idols) {
        auto costumes = wardrobe_[idol];
        if (costumes.empty()) costumes = {{"pr", "1"}};
        for (size_t i = 0; i < costumes.size(); ++i) {
            Ovra::Sequences& row = rows.emplace_back();
            row.command = "actor_load_character";
            row.arg1 = "open", row.arg2 = "0", row.arg3 = "1";
            row.arg4 = row.arg6 = idol;
            row.arg5 = std::to_string(i + 1);
            row.arg7 = costumes[i].first, row.arg8 = costumes[i].second;
        }
    }
    for (const std::string& item : held_) {
        Ovra::Sequences& row = rows.emplace_back();
        row.command = "actor_load_item";
        row.arg1 = "open", row.arg2 = "0", row.arg3 = "1";
        row.arg5 = item;
    }
    auto& cuts = scenario.datas.CutRecord;
    cuts.insert(cuts.begin() + 1, rows.begin(), rows.end());
    for (size_t i = 0; i < cuts.size(); ++i) cuts[i].seq_id = int(i) + 1;
}

// ---- what happens in a cut: "Mirea pose p05 @30-90" ----

// Returns the frames of an action. If the text gives them, as in "@30-90", removes them from the words.
Story::Span Story::TakeSpan(Words& words) const {
    Span span{stageFrom_, stageFrom_ + 1, false};
    if (!words.back().starts_with('@')) return span;
    const Words times = Strings::Split(words.back().substr(1), "-");
    const auto first = Numbers::ParseInt(times[0]), last = times.size() == 2 ? Numbers::ParseInt(times[1]) : first ? std::optional(*first + 1) : first;
    if (!first || !last || *last <= *first) Fail("\"" + words.back() + "\" isn't a range of frames like @30-90");
    words.pop_back();
    return {*first, *last, true};
}

void Story::Direct(const std::string& text) {
    Words words = WordsOf(text);
    Span span = TakeSpan(words);
    std::string who = speaker_;
    if (!words.empty()) {
        if (const auto idol = idols_.find(words[0]); idol != idols_.end()) {
            who = idol->second;
            words.erase(words.begin());
        }
    }
    if (words.empty()) Fail("the action is missing");
    const std::string word = words[0];
    words.erase(words.begin());
    if (word.starts_with("actor_")) return AddToCut(word, span.from, span.to, who, words);
    if (word == "push" || word == "pull") {  // the camera moves for about as long as the latest text takes to appear, at least a second
        if (!staging_.Push(word == "push")) Fail("the camera is already close: add \"shot all\" before this");
        const int frames = std::max(60, int(2.4 * double(spoken_)));
        return AddToCut("actor_camera_domove", 0, frames, "", {"0", "0", word == "push" ? "-0.22" : "0.22", "easeInOutSine", "relative", "camera_with_lookat"});
    }
    if (word == "pan") return Pan(words, span.from);
    if (word == "come" || word == "go") return Climb(who, words, span, word == "come");

    const auto* direction = std::ranges::find(directions, word, &Direction::word);
    if (direction == std::end(directions)) Fail("there is no action \"" + word + "\"");
    if (direction->isOfSomebody && who.empty()) Fail("\"" + word + "\" needs an idol's name before it");
    if (word == "face" && !words.empty()) TakeFace(who, words[0], span.from);
    if (word == "eyes" && words == Words{"open"}) ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    if (word == "particles" && !words.empty()) particles_.push_back(words[0]);
    if (word == "clear" && !words.empty())
        if (const auto found = std::ranges::find(particles_, words[0]); found != particles_.end()) particles_.erase(found);
    const bool wasAway = staging_.IsAway(who);
    if (word == "walk") {
        CheckWay(who, words);
        busy_[who] = span.from + (words[0].starts_with("RUN") ? running : walking);
        posed_.erase(who);
        if (out_.contains(who)) {
            moved_.erase(who);  // a row that ends her pose would bring her back
        } else if (wasAway) {
            AddToCut(staging_.Return(who), span.from);
        }
    }
    const bool changesWhoIsThere = word == "sit" || word == "hide" || (word == "walk" && !wasAway && words[0].find("IN_") != words[0].npos);
    if (changesWhoIsThere && !span.isTold && !isStage_ && cuts_ == sceneCut_ + 1)
        Fail("players would see her standing there first: name her in \"scene\", and put this directly below");
    if (word == "shake" && !span.isTold) span.to = span.from + 30;
    if (word == "pose" || word == "sit") TakePose(who, words, span);
    if (word == "sit") AddToCut(staging_.Seat(who, cuts_ != castCut_), span.from);
    if (word == "stand")
        if (const StageRows rows = staging_.Rise(who); !rows.empty()) {
            AddToCut(rows, span.from);
            span.from += rows.back().to;  // she rises first, then gets her place
            span.to += rows.back().to;
        }
    if (word == "hide" || word == "show") staging_.SetAway(who, word == "hide");
    if (word == "walk" || word == "show") newcomers_.erase(who);
    if (word == "nod" || word == "refuse") Wait(who, nodding, span);
    if (word == "wears") return ChangeDress(who, words, span.from);
    if (word == "hold") return Hold(who, words, span);
    if (word == "background" && words.size() == 1) words = {"bg2d_" + words[0], "off", "off", "on"};  // music and ambience stay, the light changes
    if (!direction->before.empty()) words.insert(words.begin(), std::string(direction->before));
    if (!direction->after.empty() && words.size() < 2) words.emplace_back(direction->after);
    AddToCut(std::string(direction->command), span.from, span.to, direction->isOfSomebody ? who : "", words);
}

// Shows one place, and moves the view slowly to another on its right while the text appears, for at least two seconds.
void Story::Pan(const Words& places, int from) {
    if (places.size() != 2) Fail("a pan needs two places: \"pan harbour roof\"");
    const int frames = std::max(120, int(2.4 * double(spoken_)));
    AddToCut("actor_p2d_bg", from, from + 1, "", {"bg2d_" + places[0], "bg2d_" + places[1], "off", "on", "on"});
    AddToCut("actor_visible_2dbg", from, from + 1, "", {"off"});
    AddToCut("actor_domove_p2dbg", from, from + 1, "", {"640", "0", "linear"});
    AddToCut("actor_domove_p2dbg", from + 2, from + frames, "", {"-640", "0", "easeInOutSine"});
    isPanned_ = true;
}

// The game might ignore a movement that begins during the idol's previous one: delays it, or fails if the text says when it begins.
void Story::Wait(const std::string& who, int frames, Span& span) {
    int& free = busy_[who];
    if (span.from < free) {
        if (span.isTold) Fail("she is still moving then: start at frame " + std::to_string(free) + " or later");
        span.from = free;
        span.to = free + 1;
    }
    free = span.from + frames;
}

// The words are a pose or an action, such as "think", or an action and the pose in which it ends: "cheer glad".
void Story::TakePose(const std::string& who, Words& words, Span& span) {
    if (words.empty()) Fail("the pose is missing: \"pose think\"");
    if (const auto held = holding_.find(who); held != holding_.end()) Fail("her hands are full: add \"hold " + held->second + " off\" before this");
    std::string pose = words[0];
    if (const auto named = PoseNamed(pose); !named.empty()) pose = named;
    if (words.size() > 1 && !PoseNamed(words[1]).empty()) {
        pose = pose == "p18_a" && words[1] == "own" ? "p18_s" : pose + "_" + std::string(PoseNamed(words[1]));
        if (pose != "p18_s" && std::ranges::find(switches, pose) == std::end(switches)) Fail("\"" + words[0] + "\" can't end in the pose \"" + words[1] + "\"");
        words.erase(words.begin() + 1);
    }
    if (pose.starts_with("p18") && std::ranges::find(staff, who) != std::end(staff)) Fail("she has no pose of her own");
    if (pose.starts_with("p18") && std::ranges::find(onlyGesture, who) != std::end(onlyGesture)) pose = "p18_a";
    else if (pose.starts_with("p18") && pose != "p18_p" && std::ranges::find(alsoGesture, who) == std::end(alsoGesture)) Fail("she has no gesture of her own, only a pose: \"pose own\"");
    words[0] = pose;

    bool letsGo = false, isThere = false;
    std::erase_if(scenario.datas.CutRecord, [&](const Ovra::Sequences& row) {  // removes the row that ends her old pose: the new pose ends it, too
        if (row.arg1 != cut_ || row.command != "actor_pose" || row.arg4 != who || row.arg5 != "p01" || row.arg2 != std::to_string(span.from)) return false;
        letsGo = true;
        isThere = row.arg6 == "1";
        return true;
    });
    if (letsGo) busy_.erase(who);
    const bool isAction = pose.starts_with('a') || pose == "p18_a" || pose == "p18_s", isHeld = posed_.contains(who) || letsGo;
    if (isThere && !isAction && words.size() == 1) words.emplace_back("1");  // she has the pose when the scene begins
    Wait(who, (isHeld ? outOfPose : 0) + (isAction ? action : intoPose), span);
    posed_[who] = cuts_;
    moved_.insert(who);
}

// "hold cup on": she lifts the item into the picture, and holds it until "hold cup off" or the next scene.
void Story::Hold(const std::string& who, const Words& words, Span span) {
    if (words.size() != 2 || (words[1] != "on" && words[1] != "off")) Fail("write whether she takes or puts it down, with \"on\" or \"off\": \"hold cup on\"");
    const std::string& thing = words[0];
    if (std::ranges::find(facial, thing) != std::end(facial)) return PutOn(who, words, span);
    if (std::ranges::find(things, thing) == std::end(things)) Fail("nobody can hold \"" + thing + "\"");
    if (words[1] == "off") {
        constexpr int lowering = 32;
        if (const auto held = holding_.find(who); held == holding_.end() || held->second != thing) Fail("there's no " + thing + " in her hands");
        holding_.erase(who);
        Wait(who, outOfPose, span);
        AddToCut("actor_pose", span.from, span.to, who, {"p01", "0"});
        return AddToCut("actor_visible_item", span.from + lowering, span.to + lowering, who, words);
    }
    Words pose{"hold_" + thing};
    TakePose(who, pose, span);
    if (pose.size() < 2) pose.emplace_back("0");
    AddToCut("actor_pose", span.from, span.to, who, pose);
    AddToCut("actor_visible_item", span.from, span.to, who, words);
    posed_.erase(who);
    holding_[who] = thing;
    held_.insert(thing);
}

// An idol who enters or leaves must not walk through others.
void Story::CheckWay(const std::string& who, const Words& words) {
    if (words.empty() || std::ranges::find(ways, words[0]) == std::end(ways)) Fail("a walk needs a known direction: \"walk IN_LEFT\"");
    Words there = staging_.Cast();
    std::erase_if(there, [&](const std::string& other) { return other != who && (out_.contains(other) || staging_.IsAway(other)); });
    if (there.size() > 1 && (words[0].ends_with("LEFT") ? there.front() : there.back()) != who) Fail("she would walk through other idols");
    words[0].find("OUT_") == words[0].npos ? void(out_.erase(who)) : void(out_.insert(who));
}

void Story::Climb(const std::string& who, const Words& words, Span span, bool comes) {
    if (who.empty() || (words != Words{"below"} && words != Words{"above"})) Fail("this needs an idol, and \"below\" or \"above\": \"Mirea come below\"");
    newcomers_.erase(who);
    AddToCut(staging_.Climb(who, words[0] == "above", comes), span.from);
}

// A mask or sunglasses: they leave her hands free, and stay on until the text takes them off or the next scene begins.
void Story::PutOn(const std::string& who, const Words& words, Span span) {
    const auto worn = wearing_.find(who);
    if (words[1] == "on" ? worn != wearing_.end() : worn == wearing_.end() || worn->second != words[0])
        Fail(words[1] == "on" ? "she wears the " + worn->second + " already" : "there's no " + words[0] + " on her face");
    if (words[1] == "on") wearing_[who] = words[0];
    else wearing_.erase(worn);
    AddToCut("actor_visible_item", span.from, span.to, who, words);
    held_.insert(words[0]);
}

// Changes her costume to one that a line `wears` has listed. She keeps her place.
void Story::ChangeDress(const std::string& who, const Words& words, int from) {
    const auto number = words.size() == 1 ? Numbers::ParseInt(words[0]) : std::nullopt;
    if (!number || *number < 1) Fail("this needs the number of a costume: \"wears 2\"");
    if (holding_.contains(who) || wearing_.contains(who)) Fail("she must take off or put down her things before she changes the costume");
    if (size_t(*number) > std::max<size_t>(1, wardrobe_[who].size())) Fail("she has no costume " + words[0] + ": list each one in a line \"wears\" at the story's beginning");
    staging_.SetAway(who, false);
    AddToCut("actor_change_costume", from, from + 1, who, words);
    AddToCut("actor_visible_character", from, from + 1, who, {"on"});
}

void Story::ResetAfterCut(const StageRow& ending) {
    nextResets_.push_back(ending);
    const auto isSame = [&](const StageRow& row) { return row.command == ending.command && row.who == ending.who; };
    if (std::ranges::none_of(allResets_, isSame)) allResets_.push_back(ending);
}

// With some faces, her eyes close, or her mouth opens unless she speaks. This ends when the next cut begins.
void Story::TakeFace(const std::string& who, std::string& face, int from) {
    static constexpr std::string_view openMouths[] = {"bright", "laugh", "surprised", "shocked"};
    if (who != speaker_ && std::ranges::find(openMouths, face) != std::end(openMouths)) {
        AddToCut("actor_lip", from, from + 1, who, {"Open"});
        ResetAfterCut({"actor_lip", who, {"Close"}});
    }
    if (face == "laugh" || face == "crying") {
        AddToCut("actor_eye_blink", from, from + 1, who, {"close"});
        ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    }
    if (face == "laugh") face = "bright";
    if (const auto* known = std::ranges::find(faces, face); known != std::end(faces)) face = std::to_string(known - faces + 1);
    else if (!Numbers::ParseInt(face)) Fail("there is no face \"" + face + "\"");
}

// ---- choices: "Take the umbrella -> red 10 right" ----

void Story::TakeOption(const std::string& text) {
    const size_t arrow = text.rfind("->");
    const Words words = arrow == text.npos ? Words() : WordsOf(text.substr(arrow + 2));
    if (words.empty()) Fail("an answer needs a label to jump to: \"Yes! -> happy\"");
    Option option{Strings::Trim(text.substr(0, arrow)), Label(words[0]), "", "0", line_};
    for (size_t i = 1; i < words.size(); ++i) {
        if (Numbers::ParseInt(words[i])) option.points = words[i];
        else option.effect = words[i];
    }
    options_.push_back(option);
}

void Story::EndChoice() {
    if (asked_.empty()) return;
    const size_t count = options_.size();
    const bool isOfType = asked_ == "type";
    if (count < 1 || count > 3 || (isOfType && count != 3)) Fail(isOfType ? "\"choose type\" needs three answers, one for each type" : "a choice needs one to three answers");
    ++choices_;
    static const std::map<std::string, std::string> ofOne = {{"", "5"}, {"agree", "1"}, {"notice", "0"}}, ofSeveral = {{"", "5"}, {"right", "1"}, {"wrong", "0"}};
    Words texts, labels, effects;
    auto& ways = ways_[scenario.datas.Scenario.size()];
    for (const Option& option : options_) {
        ways.push_back({option.label, int(Numbers::ParseInt(option.points).value_or(0)), option.line});
        const auto& known = count == 1 ? ofOne : ofSeveral;
        if (!known.contains(option.effect)) Fail("an answer can't be \"" + option.effect + "\"");
        if (count == 2 && (!option.effect.empty() || option.points != "0")) Fail("with two answers, none can have an effect or points");
        const std::string key = name_ + "_choice" + std::to_string(choices_) + "_" + std::to_string(texts.size() + 1);  // by this key, the server counts answers in jobs
        texts.push_back(count == 2 ? option.text : AddText(option.text, key));  // a row with two answers holds their texts instead of keys
        labels.push_back(option.label);
        effects.push_back(known.at(option.effect) + (count == 1 ? "" : "," + option.points));
    }
    Words arguments = texts;
    arguments.insert(arguments.end(), labels.begin(), labels.end());
    if (isOfType) {
        Add("tselect3", arguments);
        options_.clear();
        asked_.clear();
        return;
    }
    arguments.push_back(asked_);
    arguments.insert(arguments.end(), effects.begin(), effects.end());
    arguments.emplace_back("0");
    Add("select" + std::to_string(count), arguments);
    options_.clear();
    asked_.clear();
}

// ---- rows ----

void Story::Add(const std::string& command, const Words& arguments) {
    auto& rows = scenario.datas.Scenario;
    Ovra::Sequences& row = rows.emplace_back();
    row.seq_id = int(rows.size());
    row.command = command;
    written_.push_back(line_);
    for (size_t i = 0; i < arguments.size(); ++i) row.Text(int(i) + 1) = arguments[i];
    isStage_ = false;
}

void Story::CheckNewcomers() const {
    if (!newcomers_.empty() && cuts_ >= castCut_) Fail("an idol who joins while the screen is bright must enter by \"walk\", \"come\" or \"show\"", newcomers_.begin()->second);
}

void Story::BeginCut(const char* type, const char* name) {
    CheckNewcomers();
    const std::string id = name ? name : std::to_string(++cuts_);
    Add("play_cut", {id});
    cut_ = id;
    stageFrom_ = 0;
    busy_.clear();
    Ovra::Sequences& row = scenario.datas.CutRecord.emplace_back();
    row.command = "create_cut";
    row.arg1 = id;
    row.arg5 = "60";
    row.arg6 = type;
    AddToCut(std::exchange(waiting_, {}), 0);
    AddToCut(std::exchange(nextResets_, {}), 0);
}

void Story::AddToCut(const StageRows& rows, int from) {
    for (const StageRow& row : rows) AddToCut(row.command, from + row.from, from + row.to, row.who, row.arguments);
}

void Story::AddToCut(const std::string& command, int from, int to, const std::string& who, const Words& arguments) {
    if (arguments.size() > 11) Fail("\"" + command + "\" takes at most 11 words");
    if (const auto* ease = std::ranges::find(eased, command, &std::pair<std::string_view, size_t>::first); ease != std::end(eased) && ease->second < arguments.size())
        if (const std::string& name = arguments[ease->second]; name != "linear" && EaseNamed(name) == EaseType::Linear) Fail("there is no ease \"" + name + "\"");
    Ovra::Sequences& row = scenario.datas.CutRecord.emplace_back();
    row.seq_id = int(scenario.datas.CutRecord.size());
    row.command = command;
    row.arg1 = cut_;
    row.arg2 = std::to_string(from);
    row.arg3 = std::to_string(to);
    row.arg4 = who;
    for (size_t i = 0; i < arguments.size(); ++i) row.Text(int(i) + 5) = arguments[i];
}

std::string Story::AddText(const std::string& text, std::string key) {
    // Idols in the home say the lines of chats, and the home builds a line's key in this way.
    if (key.empty() && name_.find("_chat") != name_.npos && !speaker_.empty())
        key = name_ + "_VOICE_" + std::to_string(1 + std::ranges::count(voices, speaker_, &SpokenLine::idol)) + "_" + speaker_;
    if (key.empty()) key = name_ + "_" + std::to_string(lines.size());
    lines.emplace_back(key, Strings::Replace(text, "{P}", "{$P$}"));
    if (HasOddBraces(lines.back().second)) Fail("braces can only hold {P}, the idol's word for the producer");
    return key;
}

std::string Story::Label(const std::string& name) {
    jumps_.try_emplace("*" + name, line_);
    return "*" + name;
}

void Story::Check() const {
    constexpr size_t most = 299;
    const auto& rows = scenario.datas.Scenario;
    if (rows.size() > most) Fail("a story has at most " + std::to_string(most) + " lines and commands, this one has " + std::to_string(rows.size()));
    std::map<std::string, size_t> labels;
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i].command.starts_with('*') && !labels.emplace(rows[i].command, i).second) Fail("the label \"" + rows[i].command.substr(1) + "\" is there twice");
    for (const auto& [label, line] : jumps_)
        if (!labels.contains(label)) Fail("there is no label \"" + label.substr(1) + "\"", line);
    CheckWays(labels);
    if (name_.starts_with("job_story_")) CheckPoints(labels);
}

// Checks that every row can be reached, and that the end can be reached from each.
void Story::CheckWays(const std::map<std::string, size_t>& labels) const {
    const auto& rows = scenario.datas.Scenario;
    std::vector<char> isRead(rows.size()), ends(rows.size());
    const auto next = [&](size_t row) {
        std::vector<size_t> following;
        if (const auto ways = ways_.find(row); ways == ways_.end()) following.push_back(row + 1);
        else
            for (const Way& way : ways->second) following.push_back(labels.at(way.label));
        return following;
    };
    isRead[0] = ends.back() = true;
    for (const auto& [label, row] : labels) isRead[row] |= label.starts_with("*tuto_skip_");  // a skip in the tutorial's story leads there
    for (bool changes = true; changes;) {
        changes = false;
        for (size_t row = 0; row + 1 < rows.size(); ++row)
            for (const size_t to : next(row)) {
                if (isRead[row] && !isRead[to]) isRead[to] = changes = true;
                if (ends[to] && !ends[row]) ends[row] = changes = true;
            }
    }
    if (const auto unread = std::ranges::find(isRead, false); unread < isRead.end() - 1) Fail("this is never reached: what stands above jumps elsewhere", written_[size_t(unread - isRead.begin())]);
    for (size_t row = rows.size(); row-- > 0;)
        if (!ends[row]) Fail("endless loop: nothing leads from here to the story's end", written_[row]);
}

// With fewer points than the lowest result needs, the story would end without a result.
void Story::CheckPoints(const std::map<std::string, size_t>& labels) const {
    constexpr int bad = 5, many = 1000000;
    struct End {
        int points = many, line = 0;  // line: the text's line with the last answer before the end
    };
    const auto& rows = scenario.datas.Scenario;
    // The fewest points that the answers from each row to the end bring. Index 1: once a `result good` or the like is set, points don't matter.
    std::vector<std::array<End, 2>> worst(rows.size() + 1);
    worst.back()[0].points = 0;
    for (bool changes = true; changes;) {
        changes = false;
        for (size_t row = rows.size(); row-- > 0;)
            for (const bool wasTold : {false, true}) {
                const bool isTold = rows[row].command == "result_type" ? rows[row].arg1 != "1" : wasTold;
                const auto lead = [&](size_t to, int more, int line) {
                    const End& end = worst[to][isTold];
                    if (end.points + more >= worst[row][wasTold].points) return;
                    worst[row][wasTold] = {end.points + more, end.line ? end.line : line};
                    changes = true;
                };
                if (const auto ways = ways_.find(row); ways == ways_.end()) lead(row + 1, 0, 0);
                else
                    for (const Way& way : ways->second) lead(labels.at(way.label), way.points, way.line);
            }
    }
    const End& end = worst[0][0];
    if (end.points < bad) Fail("the worst answers must bring at least " + std::to_string(bad) + " points, or the story has no result", end.line ? end.line : line_);
}

}  // namespace tools::stories
