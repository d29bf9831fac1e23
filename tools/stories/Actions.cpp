// What happens in a cut: "Mirea pose p05 @30-90".
#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "tools/stories/Story.h"

namespace tools::stories {
namespace {

// What can happen in a cut. The words that follow `word` in the text are its arguments; the row holds them from arg5 on.
struct Direction {
    std::string_view word, command;
    bool isOfSomebody;
    std::string_view first = "";               // what the first argument can be, "*" if it can be anything; "": no argument is needed
    std::string_view before = "", after = "";  // before: added before the first argument; after: the default of the second argument
};
constexpr std::string_view anything = "*", groups = "solo duo trio solo_sit";
constexpr Direction directions[] = {
    {"face", "actor_facial", true, anything},
    {"pose", "actor_pose", true, anything, "", "0"},
    {"sit", "actor_sit_pose", true, anything, "", "0"},
    {"blush", "actor_cheek", true, "0 1 2"},
    {"eyes", "actor_eye_blink", true, "close open blink"},
    {"look", "actor_eye_direction", true, anything},
    {"gaze", "actor_eye_direction_ctrl", true, "camera oneshot default"},
    {"mouth", "actor_lip", true, "Open Close Mumble Corvault"},
    {"nod", "actor_yes_no", true, "", "yes"},
    {"refuse", "actor_yes_no", true, "", "no"},
    {"walk", "actor_in_out", true, "IN_LEFT IN_RIGHT OUT_LEFT OUT_RIGHT RUN_IN_LEFT RUN_IN_RIGHT RUN_OUT_LEFT RUN_OUT_RIGHT", "", "0"},
    {"show", "actor_visible_character", true, "", "on"},
    {"hide", "actor_visible_character", true, "", "off"},
    {"stand", "actor_character_set_position_preset", true, groups, "", "1"},
    {"camera", "actor_camera_set_position_preset", false, groups},
    {"background", "actor_2d_bg", false, anything},
    {"symbol", "actor_face_symbol", false, anything, "0"},
    {"fade", "actor_fade_screen", false, "black_fadeout_in_ui black_fadein_in_ui black_fadeout_ex_ui black_fadein_ex_ui "
                                         "white_fadeout_in_ui white_fadein_in_ui white_fadeout_ex_ui white_fadein_ex_ui"},
    {"particles", "actor_particle", false, anything},
    {"clear", "actor_clear_particle", false, anything},
    {"hold", "actor_visible_item", true, anything},
    {"shake", "actor_doshake_pos", false, "camera mw bg2d"},
    {"wait", "actor_wait", false},
    {"wears", "actor_change_costume", true, anything},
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
// alsoGesture: idols with both a gesture and a pose of their own; onlyGesture: only a gesture; staff: neither. All others have only a pose.
constexpr std::string_view alsoGesture[] = {"001mir", "005rin", "009hik", "014yuz", "023wyn", "034ire", "043koh", "047dan", "049emb", "052per"};
constexpr std::string_view onlyGesture[] = {"003sel", "012pel", "021isa", "030odi", "039gre", "044lie", "051ama"}, staff[] = {"901kei", "902saw", "908rit"};

// The code of a pose with this name or code; empty if there is none.
std::string_view PoseNamed(std::string_view word) {
    const auto* pose = std::ranges::find_if(poses, [&](const auto& one) { return one.first == word || one.second == word; });
    return pose == std::end(poses) ? std::string_view() : pose->second;
}

// What can be in a hand; content/figures/motions/acting.txt tells how each is held.
constexpr std::string_view things[] = {"cup", "phone", "mic", "book", "camera", "can", "lantern"};
constexpr std::string_view facial[] = {"mask", "sunglasses"};  // what can be on a face

// How many frames an idol's movement lasts; the next one must wait so long. walking, running: into the picture or out of it.
constexpr int intoPose = 54, outOfPose = 60, action = 170, nodding = 84, walking = 140, running = 92;

}  // namespace

bool Story::IsAction(std::string_view word) { return std::ranges::count(directions, word, &Direction::word) || word.starts_with("actor_"); }

void Story::Direct(const std::string& text) {
    Words words = WordsOf(text);
    Span span = TakeSpan(words);
    std::string who = speaker_;
    if (const auto idol = words.empty() ? idols_.end() : idols_.find(words[0]); idol != idols_.end()) {
        who = idol->second;
        words.erase(words.begin());
    }
    if (words.empty()) Fail("the action is missing");
    const std::string word = words[0];
    words.erase(words.begin());
    if (word.starts_with("actor_")) return AddToCut({word, who, words, span.from, span.to});
    if (word == "push" || word == "pull") return MoveCamera(word == "push");
    if (word == "pan") return Pan(words, span.from);
    if (word == "come" || word == "go") return Climb(who, words, span.from, word == "come");

    const auto* direction = std::ranges::find(directions, word, &Direction::word);
    if (direction == std::end(directions)) Fail("there is no action \"" + word + "\"");
    if (direction->isOfSomebody && who.empty()) Fail("\"" + word + "\" needs an idol's name before it");
    const std::string first(direction->first);
    if (!first.empty() && (words.empty() || (first != anything && !std::ranges::count(WordsOf(first), words[0]))))
        Fail("after \"" + word + "\" comes " + (first == anything ? "another word" : "one of these: " + first));
    if (word == "wears") return ChangeDress(who, words, span.from);
    if (word == "hold") return Hold(who, words, span);
    Prepare(word, who, words, span);
    if (!direction->before.empty()) words.insert(words.begin(), std::string(direction->before));
    if (!direction->after.empty() && words.size() < 2) words.emplace_back(direction->after);
    AddToCut({std::string(direction->command), direction->isOfSomebody ? who : "", words, span.from, span.to});
}

// Returns the frames of an action. If the text gives them, as in "@30-90", removes them from the words.
Story::Span Story::TakeSpan(Words& words) const {
    if (!words.back().starts_with('@')) return {stageFrom_, stageFrom_ + 1, false};
    const Words times = Strings::Split(words.back().substr(1), "-");
    const auto first = Numbers::ParseInt(times[0]), last = times.size() == 2 ? Numbers::ParseInt(times[1]) : first ? std::optional(*first + 1) : first;
    if (!first || !last || *last <= *first) Fail("\"" + words.back() + "\" isn't a range of frames like @30-90");
    words.pop_back();
    return {*first, *last, true};
}

// Checks an action, and does what must come before it. Some actions get other words or frames.
void Story::Prepare(const std::string& word, const std::string& who, Words& words, Span& span) {
    if (word == "face") TakeFace(who, words[0], span.from);
    else if (word == "eyes" && words == Words{"open"}) ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    else if (word == "pose") TakePose(who, words, span);
    else if (word == "nod" || word == "refuse") Wait(who, nodding, span);
    else if (word == "walk") Walk(who, words, span);
    else if (word == "show") staging_.SetAway(who, false), actors_[who].joined = 0;
    else if (word == "hide") CheckUnseen(span), staging_.SetAway(who, true);
    else if (word == "sit") {
        CheckUnseen(span);
        TakePose(who, words, span);
        AddToCut(staging_.Seat(who, cuts_ != castCut_), span.from);
    } else if (word == "stand") {
        if (const StageRows rows = staging_.Rise(who); !rows.empty()) {
            AddToCut(rows, span.from);
            span.from += rows.back().to;  // she rises first, then gets her place
            span.to += rows.back().to;
        }
    } else if (word == "particles") {
        particles_.push_back(words[0]);
    } else if (word == "clear") {
        if (!std::erase(particles_, words[0])) Fail("there are no particles \"" + words[0] + "\" to remove");
    } else if (word == "shake" && !span.isTold) {
        span.to = span.from + 30;
    } else if (word == "background" && words.size() == 1) {
        words = {"bg2d_" + words[0], "off", "off", "on"};  // music and ambience stay, the light changes
    }
}

// Fails if an idol changes her place in the first cut that players see of a scene.
void Story::CheckUnseen(const Span& span) const {
    if (!span.isTold && !isStage_ && cuts_ == sceneCut_ + 1)
        Fail("players would see her standing there first: name her in \"scene\", and put this directly below");
}

// ---- the camera ----

// The camera moves for about as long as the latest text takes to appear, at least a second.
void Story::MoveCamera(bool isNearer) {
    if (!staging_.Push(isNearer)) Fail("the camera is already close: add \"shot all\" before this");
    const int frames = std::max(60, int(2.4 * double(spoken_)));
    AddToCut({"actor_camera_domove", "", {"0", "0", isNearer ? "-0.22" : "0.22", "easeInOutSine", "relative", "camera_with_lookat"}, 0, frames});
}

// Shows one place, and moves the view slowly to another on its right while the text appears, for at least two seconds.
void Story::Pan(const Words& places, int from) {
    if (places.size() != 2) Fail("a pan needs two places: \"pan harbour roof\"");
    const int frames = std::max(120, int(2.4 * double(spoken_)));
    AddToCut({"actor_p2d_bg", "", {"bg2d_" + places[0], "bg2d_" + places[1], "off", "on", "on"}}, from);
    AddToCut({"actor_visible_2dbg", "", {"off"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"640", "0", "linear"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"-640", "0", "easeInOutSine"}, from + 2, from + frames});
    isPanned_ = true;
}

// ---- movements of an idol ----

// Returns idols to the idle pose two cuts after they left it.
void Story::Relax() {
    for (auto& [idol, actor] : actors_) {
        if (!actor.posed || cuts_ - *actor.posed < 2) continue;
        AddToCut({"actor_pose", idol, {"p01", "0"}});
        actor.busy = outOfPose;
        actor.posed.reset();
    }
}

// The game might ignore a movement that begins during the idol's previous one: delays it, or fails if the text says when it begins.
void Story::Wait(const std::string& who, int frames, Span& span) {
    int& free = actors_[who].busy;
    if (span.from < free) {
        if (span.isTold) Fail("she is still moving then: start at frame " + std::to_string(free) + " or later");
        span.from = free;
        span.to = free + 1;
    }
    free = span.from + frames;
}

// An idol who enters or leaves must not walk through others.
void Story::Walk(const std::string& who, const Words& words, const Span& span) {
    const std::string& way = words[0];
    Words there = staging_.Cast();
    std::erase_if(there, [&](const std::string& other) { return other != who && (actors_[other].isOut || staging_.IsAway(other)); });
    if (there.size() > 1 && (way.ends_with("LEFT") ? there.front() : there.back()) != who) Fail("she would walk through other idols");
    Actor& actor = actors_[who];
    actor.isOut = way.find("OUT_") != way.npos;
    actor.busy = span.from + (way.starts_with("RUN") ? running : walking);
    actor.posed.reset();
    actor.joined = 0;
    if (actor.isOut) actor.mayPose = false;  // a row that ends her pose would bring her back
    else if (staging_.IsAway(who)) AddToCut(staging_.Return(who), span.from);
    else CheckUnseen(span);
}

void Story::Climb(const std::string& who, const Words& words, int from, bool comes) {
    if (who.empty() || (words != Words{"below"} && words != Words{"above"})) Fail("this needs an idol, and \"below\" or \"above\": \"Mirea come below\"");
    actors_[who].joined = 0;
    AddToCut(staging_.Climb(who, words[0] == "above", comes), from);
}

// Replaces the name of a pose or an action, such as "think", by its number. An action can end in a pose: "cheer glad".
void Story::ReadPose(const std::string& who, Words& words) const {
    std::string pose(PoseNamed(words[0]));
    if (words[0].starts_with("hold_")) pose = words[0];
    if (pose.empty()) Fail("there is no pose \"" + words[0] + "\"");
    if (words.size() > 1 && !PoseNamed(words[1]).empty()) {
        pose = pose == "p18_a" && words[1] == "own" ? "p18_s" : pose + "_" + std::string(PoseNamed(words[1]));
        if (pose != "p18_s" && !std::ranges::count(switches, pose)) Fail("\"" + words[0] + "\" can't end in the pose \"" + words[1] + "\"");
        words.erase(words.begin() + 1);
    }
    if (pose.starts_with("p18")) {
        if (std::ranges::count(staff, who)) Fail("she has no pose of her own");
        if (std::ranges::count(onlyGesture, who)) pose = "p18_a";
        else if (pose != "p18_p" && !std::ranges::count(alsoGesture, who)) Fail("she has no gesture of her own, only a pose: \"pose own\"");
    }
    words[0] = pose;
}

void Story::TakePose(const std::string& who, Words& words, Span& span) {
    Actor& actor = actors_[who];
    if (!actor.holds.empty()) Fail("her hands are full: add \"hold " + actor.holds + " off\" before this");
    ReadPose(who, words);
    const std::string& pose = words[0];
    bool wasHeld = actor.posed.has_value(), isThere = false;
    std::erase_if(scenario.datas.CutRecord, [&](const Ovra::Sequences& row) {  // removes the row that ends her old pose: the new pose ends it, too
        if (row.arg1 != cut_ || row.command != "actor_pose" || row.arg4 != who || row.arg5 != "p01" || row.arg2 != std::to_string(span.from)) return false;
        wasHeld = true;
        actor.busy = 0;
        isThere = row.arg6 == "1";
        return true;
    });
    const bool isAction = pose.starts_with('a') || pose == "p18_a" || pose == "p18_s";
    if (isThere && !isAction && words.size() == 1) words.emplace_back("1");  // she has the pose when the scene begins
    Wait(who, (wasHeld ? outOfPose : 0) + (isAction ? action : intoPose), span);
    actor.posed = cuts_;
    actor.mayPose = true;
}

// ---- faces, things and clothes ----

void Story::ResetAfterCut(const StageRow& ending) {
    nextResets_.push_back(ending);
    const auto isSame = [&](const StageRow& row) { return row.command == ending.command && row.who == ending.who; };
    if (std::ranges::none_of(allResets_, isSame)) allResets_.push_back(ending);
}

// With some faces, her eyes close, or her mouth opens unless she speaks. This ends when the next cut begins.
void Story::TakeFace(const std::string& who, std::string& face, int from) {
    static constexpr std::string_view openMouths[] = {"bright", "laugh", "surprised", "shocked"};
    if (who != speaker_ && std::ranges::count(openMouths, face)) {
        AddToCut({"actor_lip", who, {"Open"}}, from);
        ResetAfterCut({"actor_lip", who, {"Close"}});
    }
    if (face == "laugh" || face == "crying") {
        AddToCut({"actor_eye_blink", who, {"close"}}, from);
        ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    }
    if (face == "laugh") face = "bright";
    if (const auto* known = std::ranges::find(faces, face); known != std::end(faces)) face = std::to_string(known - faces + 1);
    else if (!Numbers::ParseInt(face)) Fail("there is no face \"" + face + "\"");
}

// "hold cup on": she lifts the item into the picture, and holds it until "hold cup off" or the next scene.
void Story::Hold(const std::string& who, const Words& words, Span span) {
    if (words.size() != 2 || (words[1] != "on" && words[1] != "off")) Fail("write whether she takes or puts it down, with \"on\" or \"off\": \"hold cup on\"");
    const std::string& thing = words[0];
    if (std::ranges::count(facial, thing)) return PutOn(who, words, span);
    if (!std::ranges::count(things, thing)) Fail("nobody can hold \"" + thing + "\"");
    Actor& actor = actors_[who];
    if (words[1] == "off") {
        constexpr int lowering = 32;
        if (actor.holds != thing) Fail("there's no " + thing + " in her hands");
        actor.holds.clear();
        Wait(who, outOfPose, span);
        AddToCut({"actor_pose", who, {"p01", "0"}, span.from, span.to});
        return AddToCut({"actor_visible_item", who, words, span.from + lowering, span.to + lowering});
    }
    Words pose{"hold_" + thing};
    TakePose(who, pose, span);
    if (pose.size() < 2) pose.emplace_back("0");
    AddToCut({"actor_pose", who, pose, span.from, span.to});
    AddToCut({"actor_visible_item", who, words, span.from, span.to});
    actor.posed.reset();
    actor.holds = thing;
    items_.insert(thing);
}

// A mask or sunglasses: they leave her hands free, and stay on until the text takes them off or the next scene begins.
void Story::PutOn(const std::string& who, const Words& words, const Span& span) {
    std::string& worn = actors_[who].wears;
    const bool isOn = words[1] == "on";
    if (isOn && !worn.empty()) Fail("she wears the " + worn + " already");
    if (!isOn && worn != words[0]) Fail("there's no " + words[0] + " on her face");
    worn = isOn ? words[0] : "";
    AddToCut({"actor_visible_item", who, words, span.from, span.to});
    items_.insert(words[0]);
}

// Changes her costume to one that a line `wears` has listed. She keeps her place.
void Story::ChangeDress(const std::string& who, const Words& words, int from) {
    const auto number = words.size() == 1 ? Numbers::ParseInt(words[0]) : std::nullopt;
    if (!number || *number < 1) Fail("this needs the number of a costume: \"wears 2\"");
    const Actor& actor = actors_[who];
    if (!actor.holds.empty() || !actor.wears.empty()) Fail("she must take off or put down her things before she changes the costume");
    if (size_t(*number) > std::max<size_t>(1, actor.costumes.size())) Fail("she has no costume " + words[0] + ": list each one in a line \"wears\" at the story's beginning");
    staging_.SetAway(who, false);
    AddToCut({"actor_change_costume", who, words}, from);
    AddToCut({"actor_visible_character", who, {"on"}}, from);
}

}  // namespace tools::stories
