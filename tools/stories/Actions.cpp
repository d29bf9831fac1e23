// What happens in a cut: "Mirea pose p05 @30-90". Poses and faces are in Poses.cpp.
#include <algorithm>
#include <functional>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "tools/stories/Story.h"

namespace tools::stories {
namespace {

// What can be in a hand; content/figures/motions/acting.txt tells how each is held.
constexpr std::string_view ThingsToHold[] = {"cup", "phone", "mic", "book", "camera", "can", "lantern"};
constexpr std::string_view ThingsToWear[] = {"mask", "sunglasses"};

// How many frames an idol's movement lasts. Walking, Running: into the picture or out of it.
constexpr int Nodding = 84, Walking = 140, Running = 92;

constexpr std::string_view Anything = "*", Groups = "solo duo trio solo_sit";

// Actions after which more than one word can follow. The last ones are numbers, which can't be left out.
struct Length {
    std::string_view action;
    size_t most, numbers = 0;
};
constexpr Length Lengths[] = {{"pose", 2},   {"sit", 2},     {"stand", 2},    {"hold", 2},        {"pan", 2},
                              {"symbol", 2}, {"look", 2, 2}, {"shake", 3, 2}, {"particles", 4, 3}};

// How long the camera moves: about as long as the text takes to appear, but at least `least` frames.
int FramesOf(size_t textLength, int least) { return std::max(least, int(2.4 * double(textLength))); }

}  // namespace

// What an action does: it adds a row with `command`. In a text, the row's arguments from arg5 on follow `word`.
struct Story::ActionKind {
    std::string_view word;
    std::string_view command;  // "": `prepare` adds all rows
    bool isOfSomebody;
    std::string_view first = "";                     // what the first argument can be, or Anything; "": no argument is needed
    std::string_view last = "";                      // added if the text has less than two arguments
    std::function<void(Story&, Action&)> prepare{};  // checks the action, and does what must come before it; may change its arguments and frames
};

const Story::ActionKind* Story::KindOf(std::string_view word) {
    static const ActionKind all[] = {
        {"face", "actor_facial", true, Anything, "", &Story::TakeFace},
        {"pose", "actor_pose", true, Anything, "0", &Story::TakePose},
        {"sit", "actor_sit_pose", true, Anything, "0", &Story::SitDown},
        {"blush", "actor_cheek", true, "0 1 2", "", [](Story& story, Action& action) { story.actors_[action.who].facesSinceBlush = 0; }},
        {"eyes", "actor_eye_blink", true, "close open blink", "",
         [](Story& story, Action& action) {
             if (action.words == Words{"open"}) story.ResetAfterCut({"actor_eye_blink", action.who, {"blink"}});
         }},
        {"look", "actor_eye_direction", true, Anything, "", &Story::LookAside},
        {"gaze", "actor_eye_direction_ctrl", true, "camera oneshot default"},
        {"mouth", "actor_lip", true, "Open Close Mumble Corvault"},
        {"nod", "actor_yes_no", true, "", "yes", [](Story& story, Action& action) { story.Wait(action, Nodding); }},
        {"refuse", "actor_yes_no", true, "", "no", [](Story& story, Action& action) { story.Wait(action, Nodding); }},
        {"walk", "actor_in_out", true, "IN_LEFT IN_RIGHT OUT_LEFT OUT_RIGHT RUN_IN_LEFT RUN_IN_RIGHT RUN_OUT_LEFT RUN_OUT_RIGHT", "0", &Story::Walk},
        {"come", "", true, "below above", "", &Story::Climb},
        {"go", "", true, "below above", "", &Story::Climb},
        {"show", "actor_visible_character", true, "", "on", &Story::Appear},
        {"hide", "actor_visible_character", true, "", "off", &Story::Disappear},
        {"stand", "actor_character_set_position_preset", true, Groups, "1", &Story::StandUp},
        {"hold", "", true, Anything, "", &Story::Hold},
        {"wears", "", true, Anything, "", &Story::ChangeDress},
        {"camera", "actor_camera_set_position_preset", false, Groups},
        {"push", "", false, "", "", &Story::MoveCamera},
        {"pull", "", false, "", "", &Story::MoveCamera},
        {"pan", "", false, Anything, "", &Story::Pan},
        {"background", "actor_2d_bg", false, Anything, "",
         [](Story&, Action& action) {
             // The music stays; ambience and light are those of the place.
             action.words = {"bg2d_" + action.words[0], "off", "on", "on"};
         }},
        {"symbol", "actor_face_symbol", false, Anything, "", [](Story&, Action& action) { action.words.insert(action.words.begin(), "0"); }},
        {"fade", "actor_fade_screen", false,
         "black_fadeout_in_ui black_fadein_in_ui black_fadeout_ex_ui black_fadein_ex_ui "
         "white_fadeout_in_ui white_fadein_in_ui white_fadeout_ex_ui white_fadein_ex_ui"},
        {"particles", "actor_particle", false, Anything, "", [](Story& story, Action& action) { story.scene_.particles.push_back(action.words[0]); }},
        {"clear", "actor_clear_particle", false, Anything, "", &Story::ClearParticles},
        {"shake", "actor_doshake_pos", false, "camera mw bg2d", "",
         [](Story&, Action& action) {
             if (!action.span.isTold) action.span.to = action.span.from + 30;
         }},
        {"wait", "actor_wait", false},
        {"doors", "actor_door_open", false},
    };
    const auto* kind = std::ranges::find(all, word, &ActionKind::word);
    return kind == std::end(all) ? nullptr : kind;
}

bool Story::IsAction(std::string_view word) { return word.starts_with("actor_") || KindOf(word); }

void Story::ReadAction(const std::string& text) {
    Action action{.word = "", .who = cut_.speaker, .words = WordsOf(text)};
    action.span = TakeSpan(action.words);
    const auto takeWord = [&] {
        if (action.words.empty()) Fail("the action is missing");
        const std::string word = action.words[0];
        action.words.erase(action.words.begin());
        return word;
    };
    action.word = takeWord();
    if (const auto idol = idols_.find(action.word); idol != idols_.end()) {
        action.who = idol->second;
        action.word = takeWord();
    }
    if (action.word.starts_with("actor_")) AddToCut({action.word, action.who, action.words, action.span.from, action.span.to});
    else Do(action);
}

void Story::Do(Action& action) {
    const ActionKind* kind = KindOf(action.word);
    if (!kind) Fail("there is no action \"" + action.word + "\"");
    if (!kind->isOfSomebody) action.who.clear();
    else if (action.who.empty()) Fail("\"" + action.word + "\" needs an idol's name before it");
    const std::string first(kind->first);
    if (!first.empty() && (action.words.empty() || (first != Anything && !std::ranges::count(WordsOf(first), action.words[0]))))
        Fail("after \"" + action.word + "\" comes " + (first == Anything ? "another word" : "one of these: " + first));
    CheckLength(action, first.empty() ? 0 : 1);
    if (kind->prepare) kind->prepare(*this, action);
    if (kind->command.empty()) return;
    if (!kind->last.empty() && action.words.size() < 2) action.words.emplace_back(kind->last);
    AddToCut({std::string(kind->command), action.who, action.words, action.span.from, action.span.to});
}

// usual: how many words follow unless Lengths tells it
void Story::CheckLength(const Action& action, size_t usual) const {
    const Words& words = action.words;
    const auto* told = std::ranges::find(Lengths, action.word, &Length::action);
    const auto [name, most, numbers] = told == std::end(Lengths) ? Length{action.word, usual} : *told;
    if (words.size() > most) Fail("after \"" + action.word + "\", \"" + words[most] + "\" is too much");
    const auto isNumber = [](const std::string& word) { return Numbers::ParseFloat(word).has_value(); };
    if (numbers > 0 && (words.size() < most || !std::all_of(words.end() - std::ptrdiff_t(numbers), words.end(), isNumber)))
        Fail("\"" + action.word + "\" ends with " + std::to_string(numbers) + " numbers");
}

// Returns the frames of an action. If the text gives them, as in "@30-90", removes them from the words.
Story::Span Story::TakeSpan(Words& words) const {
    if (!words.back().starts_with('@')) return {cut_.from, cut_.from + 1, false};
    constexpr int longest = 36000;  // ten minutes
    const Words times = Strings::Split(words.back().substr(1), "-");
    const auto first = Numbers::ParseInt(times.front()), last = Numbers::ParseInt(times.back());
    const bool isRange = times.size() == 2;
    if (!first || !last || times.size() > 2 || *last > longest || (isRange && *last <= *first))
        Fail("\"" + words.back() + "\" isn't a range of frames like @30-90");
    words.pop_back();
    return {*first, isRange ? *last : *first + 1, true};
}

// Fails if an idol changes her place in the first cut that players see of a scene.
void Story::CheckUnseen(const Span& span) const {
    if (!span.isTold && !cut_.text.empty() && cuts_ == scene_.cut + 1)
        Fail("players would see her standing there first: name her in \"scene\", and put this directly below");
}

// ---- the camera and the place ----

void Story::MoveCamera(Action& action) {
    const bool isNearer = action.word == "push";
    scene_.isNear = false;
    if (!staging_.Push(isNearer)) Fail("the camera is already close: add \"shot all\" before this");
    AddToCut({"actor_camera_domove",
              "",
              {"0", "0", isNearer ? "-0.22" : "0.22", "easeInOutSine", "relative", "camera_with_lookat"},
              0,
              FramesOf(cut_.text.size(), 60)});
}

// Shows one place, and moves the view slowly to another on its right while the text appears.
void Story::Pan(Action& action) {
    const Words& places = action.words;
    const int from = action.span.from;
    if (places.size() != 2) Fail("a pan needs two places: \"pan harbour roof\"");
    AddToCut({"actor_p2d_bg", "", {"bg2d_" + places[0], "bg2d_" + places[1], "off", "on", "on"}}, from);
    AddToCut({"actor_visible_2dbg", "", {"off"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"640", "0", "linear"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"-640", "0", "easeInOutSine"}, from + 2, from + FramesOf(cut_.text.size(), 120)});
    scene_.isPanned = true;
}

void Story::ClearParticles(Action& action) {
    if (!std::erase(scene_.particles, action.words[0])) Fail("there are no particles \"" + action.words[0] + "\" to remove");
}

// ---- movements of an idol ----

// The game might ignore a movement that begins during the idol's previous one: delays it, or fails if the text says when it begins.
void Story::Wait(Action& action, int frames) {
    Cut::Part& part = PartOf(action.who);
    part.isTold = true;
    int& free = part.busy;
    Span& span = action.span;
    if (span.from < free) {
        if (span.isTold) Fail("she is still moving then: start at frame " + std::to_string(free) + " or later");
        span.from = free;
        span.to = free + 1;
    }
    free = span.from + frames;
}

// Turns her eyes until the next line. Unless the text says when, they don't look at the speaker first.
void Story::LookAside(Action& action) {
    auto& [word, who, words, span] = action;
    if (!span.isTold) {
        std::erase_if(scenario.datas.CutRecord,
                      [&](const Ovra::Sequences& row) { return row.arg1 == cut_.name && row.command == "actor_eye_direction" && row.arg4 == who; });
        span.to = span.from + 10;
    }
    words[1] = Numbers::ToText(0 - *Numbers::ParseFloat(words[1]));  // the game's numbers grow downwards
    staging_.LookElsewhere();
}

// An idol who enters or leaves must not walk through others.
void Story::Walk(Action& action) {
    const auto& [word, who, words, span] = action;
    const std::string& direction = words[0];
    Words there = staging_.Cast();
    std::erase_if(there, [&](const std::string& other) { return other != who && (actors_[other].isOut || staging_.IsAway(other)); });
    if (there.size() > 1 && (direction.ends_with("LEFT") ? there.front() : there.back()) != who) Fail("she would walk through other idols");
    Actor& actor = actors_[who];
    actor.isOut = direction.find("OUT_") != direction.npos;
    PartOf(who).isTold = true;
    PartOf(who).busy = span.from + (direction.starts_with("RUN") ? Running : Walking);
    actor.posed.reset();
    actor.joined = 0;
    if (actor.isOut) actor.mayPose = false;  // a row that ends her pose would bring her back
    else if (staging_.IsAway(who)) AddToCut(staging_.Return(who), span.from);
    else CheckUnseen(span);
}

void Story::Climb(Action& action) {
    if (action.words.size() > 1) Fail("\"" + action.words[1] + "\" is unknown here");
    actors_[action.who].joined = 0;
    AddToCut(staging_.Climb(action.who, action.words[0] == "above", action.word == "come"), action.span.from);
}

void Story::Appear(Action& action) {
    staging_.SetAway(action.who, false);
    actors_[action.who].joined = 0;
}

void Story::Disappear(Action& action) {
    CheckUnseen(action.span);
    staging_.SetAway(action.who, true);
}

void Story::SitDown(Action& action) {
    CheckUnseen(action.span);
    TakePose(action);
    AddToCut(staging_.Seat(action.who, cuts_ != scene_.castCut), action.span.from);
}

// An idol who sits rises first, then gets her place.
void Story::StandUp(Action& action) {
    const StageRows rows = staging_.Rise(action.who);
    if (rows.empty()) return;
    AddToCut(rows, action.span.from);
    action.span.from += rows.back().to;
    action.span.to += rows.back().to;
}

// ---- things and clothes ----

// "hold cup on": she lifts the item into the picture, and holds it until "hold cup off" or the next scene.
void Story::Hold(Action& action) {
    const auto& [word, who, words, span] = action;
    if (words.size() != 2 || (words[1] != "on" && words[1] != "off"))
        Fail("write whether she takes or puts it down, with \"on\" or \"off\": \"hold cup on\"");
    const std::string& thing = words[0];
    if (std::ranges::count(ThingsToWear, thing)) return PutOn(action);
    if (!std::ranges::count(ThingsToHold, thing)) Fail("nobody can hold \"" + thing + "\"");
    Actor& actor = actors_[who];
    if (words[1] == "on") {
        Action pose{"pose", who, {"hold_" + thing}, span};
        Do(pose);
        AddToCut({"actor_visible_item", who, words, pose.span.from, pose.span.to});
        actor.posed.reset();
        actor.holds = thing;
        items_.insert(thing);
    } else {
        constexpr int Lowering = 32;  // frames
        if (actor.holds != thing) Fail("there's no " + thing + " in her hands");
        actor.holds.clear();
        Wait(action, OutOfPose);
        AddToCut({"actor_pose", who, {"p01", "0"}, span.from, span.to});
        AddToCut({"actor_visible_item", who, words, span.from + Lowering, span.to + Lowering});
    }
}

// A mask or sunglasses: they leave her hands free, and stay on until the text takes them off or the next scene begins.
void Story::PutOn(const Action& action) {
    const std::string& thing = action.words[0];
    const bool isOn = action.words[1] == "on";
    std::string& worn = actors_[action.who].wears;
    if (isOn && !worn.empty()) Fail("she wears the " + worn + " already");
    if (!isOn && worn != thing) Fail("there's no " + thing + " on her face");
    worn = isOn ? thing : "";
    AddToCut({"actor_visible_item", action.who, action.words, action.span.from, action.span.to});
    items_.insert(thing);
}

// Changes her costume to one that a line `wears` has listed. She keeps her place.
void Story::ChangeDress(Action& action) {
    const auto& [word, who, words, span] = action;
    const auto number = words.size() == 1 ? Numbers::ParseInt(words[0]) : std::nullopt;
    if (!number || *number < 1) Fail("this needs the number of a costume: \"wears 2\"");
    const Actor& actor = actors_[who];
    if (!actor.holds.empty() || !actor.wears.empty()) Fail("she must take off or put down her things before she changes the costume");
    if (size_t(*number) > std::max<size_t>(1, actor.costumes.size()))
        Fail("she has no costume " + words[0] + ": list each one in a line \"wears\" at the story's beginning");
    staging_.SetAway(who, false);
    AddToCut({"actor_change_costume", who, words}, span.from);
    AddToCut({"actor_visible_character", who, {"on"}}, span.from);
}

}  // namespace tools::stories
