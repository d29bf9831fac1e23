// What happens in a cut: "Mirea pose p05 @30-90".
#include <algorithm>
#include <cctype>
#include <functional>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "tools/stories/Story.h"

namespace tools::stories {
namespace {

// Names of poses: `pose think`.
constexpr std::pair<std::string_view, std::string_view> Poses[] = {
    {"idle", "p01"}, {"relax", "p02"}, {"serious", "p03"}, {"greet", "p04"}, {"think", "p05"}, {"shy", "p06"}, {"sad", "p07"}, {"enjoy", "p08"},
    {"hurry", "p09"}, {"cheer", "a10"}, {"glad", "p11"}, {"scold", "a12"}, {"angry", "p13"}, {"start", "a14"}, {"surprised", "p15"}, {"pout", "a16"},
    {"sulk", "p17"}, {"gesture", "p18_a"}, {"own", "p18_p"}, {"dress", "a19"}, {"rejoice", "a21"}, {"happy", "p22"}};
// Actions that can end in a pose: `pose cheer glad`.
constexpr std::string_view PosesAfterActions[] = {"a10_p11", "a12_p13", "a14_p15", "a16_p17", "a21_p22"};
// Idols with both a gesture and a pose of their own, with only a gesture, and with neither. All others have only a pose.
constexpr std::string_view WithBoth[] = {"001mir", "005rin", "009hik", "014yuz", "023wyn", "034ire", "043koh", "047dan", "049emb", "052per"};
constexpr std::string_view WithGesture[] = {"003sel", "012pel", "021isa", "030odi", "039gre", "044lie", "051ama"}, WithNeither[] = {"901kei", "902saw", "908rit"};

// The code of a pose with this name or code; empty if there is none.
constexpr std::string_view PoseNamed(std::string_view word) {
    const auto* pose = std::ranges::find_if(Poses, [&](const auto& one) { return one.first == word || one.second == word; });
    return pose == std::end(Poses) ? std::string_view() : pose->second;
}

// What texts call a face, and what goes with it. Its number is that of the figures' expression.
enum : unsigned {
    OpenMouth = 1,   // unless she speaks
    ClosedEyes = 2,
    Striking = 4,    // who only listens makes a gesture, too
    Tender = 8,      // she may be seen from near
};
struct Face {
    int number;
    std::string_view name;
    Story::Gestures gestures{};  // of a speaker without another pose: the first that is neither her latest one nor a neighbour's
    unsigned marks = 0;

    bool Is(unsigned mark) const { return marks & mark; }
};
constexpr Face Faces[] = {
    {1, "normal", {"relax", "think", "serious"}},
    {2, "bright", {"enjoy", "glad", "relax"}, OpenMouth},
    {3, "curious", {"think", "relax", "hurry"}},
    {4, "relieved", {"relax", "glad", "shy"}, Tender},
    {5, "shy", {"shy", "relax", "think"}, Striking | Tender},
    {6, "smile", {"relax", "glad", "enjoy"}, Tender},
    {7, "moved", {"glad", "shy", "relax"}, Striking | Tender},
    {8, "troubled", {"think", "sad", "hurry"}},
    {9, "serious", {"serious", "think", "relax"}},
    {10, "bold", {"relax", "serious", "enjoy"}},
    {11, "scheming", {"think", "relax", "enjoy"}},
    {12, "thinking", {"think", "relax", "serious"}, Striking},
    {13, "blank"},
    {14, "surprised", {"surprised", "hurry", "think"}, OpenMouth | Striking},
    {15, "shocked", {"surprised", "hurry", "sad"}, OpenMouth | Striking},
    {16, "dismayed", {"hurry", "think", "sad"}, Striking},
    {17, "displeased", {"serious", "think", "sulk"}},
    {18, "angry"},
    {19, "anxious", {"hurry", "think", "sad"}, Striking},
    {20, "sad", {"sad", "think", "shy"}, Striking | Tender},
    {21, "crying", {"sad", "glad", "shy"}, ClosedEyes | Striking | Tender},
    {22, "hurt"},
    {23, "sulking", {"sulk", "sad", "think"}},
    {24, "disgusted"},
    {25, "bored", {"relax", "think", "serious"}},
    {26, "disappointed", {"sad", "think", "relax"}},
    {27, "wink", {"relax", "enjoy", "glad"}},
    {28, "wink_left"},
    {2, "laugh", {"enjoy", "glad", "relax"}, OpenMouth | ClosedEyes | Striking},
};
static_assert(std::ranges::all_of(Faces, [](const Face& face) {
    return std::ranges::all_of(face.gestures, [](std::string_view pose) { return pose.empty() || !PoseNamed(pose).empty(); });
}), "a gesture is no pose");

// A face by its name or its number; null if there is none.
const Face* FaceOf(std::string_view word) {
    const auto number = Numbers::ParseInt(word);
    const auto* face = std::ranges::find_if(Faces, [&](const Face& one) { return number ? one.number == *number : one.name == word; });
    return face == std::end(Faces) ? nullptr : face;
}

// Beginnings of lines at which a speaker nods or shakes her head
constexpr std::string_view Agreeing[] = {"Yes", "All right", "Exactly", "Of course", "I know"};
constexpr std::string_view Refusing[] = {"No.", "No,", "No!", "Nope", "Never", "Not"};
bool BeginsWith(std::string_view text, std::string_view words) {
    return text.starts_with(words) && (text.size() == words.size() || !std::isalpha((unsigned char)text[words.size()]));
}

// What can be in a hand; content/figures/motions/acting.txt tells how each is held.
constexpr std::string_view ThingsToHold[] = {"cup", "phone", "mic", "book", "camera", "can", "lantern"};
constexpr std::string_view ThingsToWear[] = {"mask", "sunglasses"};

// How many frames an idol's movement lasts; the next one must wait so long. Walking, Running: into the picture or out of it.
constexpr int IntoPose = 54, OutOfPose = 60, PoseAction = 170, Nodding = 84, Walking = 140, Running = 92;
constexpr int Reacting = 14;  // how many frames later than the speaker the others move

constexpr std::string_view Anything = "*", Groups = "solo duo trio solo_sit";

// How long the camera moves: about as long as the latest text takes to appear, but at least `least` frames.
int FramesOf(size_t textLength, int least) { return std::max(least, int(2.4 * double(textLength))); }

}  // namespace

// What an action does: it adds a row with `command`. In a text, the row's arguments from arg5 on follow `word`.
struct Story::ActionKind {
    std::string_view word;
    std::string_view command;  // "": `prepare` adds all rows
    bool isOfSomebody;
    std::string_view first = "";  // what the first argument can be, or Anything; "": no argument is needed
    std::string_view last = "";   // added if the text has less than two arguments
    std::function<void(Story&, Action&)> prepare{};  // checks the action, and does what must come before it; may change its arguments and frames
};

const Story::ActionKind* Story::KindOf(std::string_view word) {
    static const ActionKind all[] = {
        {"face", "actor_facial", true, Anything, "", &Story::TakeFace},
        {"pose", "actor_pose", true, Anything, "0", &Story::TakePose},
        {"sit", "actor_sit_pose", true, Anything, "0", &Story::SitDown},
        {"blush", "actor_cheek", true, "0 1 2"},
        {"eyes", "actor_eye_blink", true, "close open blink", "", [](Story& story, Action& action) {
             if (action.words == Words{"open"}) story.ResetAfterCut({"actor_eye_blink", action.who, {"blink"}});
         }},
        {"look", "actor_eye_direction", true, Anything},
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
        {"background", "actor_2d_bg", false, Anything, "", [](Story&, Action& action) {
             // Music and ambience stay, the light changes.
             if (action.words.size() == 1) action.words = {"bg2d_" + action.words[0], "off", "off", "on"};
         }},
        {"symbol", "actor_face_symbol", false, Anything, "", [](Story&, Action& action) { action.words.insert(action.words.begin(), "0"); }},
        {"fade", "actor_fade_screen", false, "black_fadeout_in_ui black_fadein_in_ui black_fadeout_ex_ui black_fadein_ex_ui "
                                             "white_fadeout_in_ui white_fadein_in_ui white_fadeout_ex_ui white_fadein_ex_ui"},
        {"particles", "actor_particle", false, Anything, "", [](Story& story, Action& action) { story.particles_.push_back(action.words[0]); }},
        {"clear", "actor_clear_particle", false, Anything, "", &Story::ClearParticles},
        {"shake", "actor_doshake_pos", false, "camera mw bg2d", "", [](Story&, Action& action) {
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
    Action action{.word = "", .who = speaker_, .words = WordsOf(text)};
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
    if (kind->prepare) kind->prepare(*this, action);
    if (kind->command.empty()) return;
    if (!kind->last.empty() && action.words.size() < 2) action.words.emplace_back(kind->last);
    AddToCut({std::string(kind->command), action.who, action.words, action.span.from, action.span.to});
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

// Fails if an idol changes her place in the first cut that players see of a scene.
void Story::CheckUnseen(const Span& span) const {
    if (!span.isTold && !isStage_ && cuts_ == sceneCut_ + 1)
        Fail("players would see her standing there first: name her in \"scene\", and put this directly below");
}

// ---- the camera and the place ----

void Story::MoveCamera(Action& action) {
    const bool isNearer = action.word == "push";
    isNear_ = false;
    if (!staging_.Push(isNearer)) Fail("the camera is already close: add \"shot all\" before this");
    AddToCut({"actor_camera_domove", "", {"0", "0", isNearer ? "-0.22" : "0.22", "easeInOutSine", "relative", "camera_with_lookat"}, 0, FramesOf(spoken_.size(), 60)});
}

// Shows one place, and moves the view slowly to another on its right while the text appears.
void Story::Pan(Action& action) {
    const Words& places = action.words;
    const int from = action.span.from;
    if (places.size() != 2) Fail("a pan needs two places: \"pan harbour roof\"");
    AddToCut({"actor_p2d_bg", "", {"bg2d_" + places[0], "bg2d_" + places[1], "off", "on", "on"}}, from);
    AddToCut({"actor_visible_2dbg", "", {"off"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"640", "0", "linear"}}, from);
    AddToCut({"actor_domove_p2dbg", "", {"-640", "0", "easeInOutSine"}, from + 2, from + FramesOf(spoken_.size(), 120)});
    isPanned_ = true;
}

void Story::ClearParticles(Action& action) {
    if (!std::erase(particles_, action.words[0])) Fail("there are no particles \"" + action.words[0] + "\" to remove");
}

// ---- movements of an idol ----

// Returns idols to the idle pose two cuts after they left it.
void Story::Relax() {
    for (auto& [idol, actor] : actors_) {
        if (!actor.posed || cuts_ - *actor.posed < 2) continue;
        AddToCut({"actor_pose", idol, {"p01", "0"}});
        actor.busy = OutOfPose;
        actor.posed.reset();
    }
}

// The game might ignore a movement that begins during the idol's previous one: delays it, or fails if the text says when it begins.
void Story::Wait(Action& action, int frames) {
    Actor& actor = actors_[action.who];
    actor.isTold = true;
    int& free = actor.busy;
    Span& span = action.span;
    if (span.from < free) {
        if (span.isTold) Fail("she is still moving then: start at frame " + std::to_string(free) + " or later");
        span.from = free;
        span.to = free + 1;
    }
    free = span.from + frames;
}

// An idol who enters or leaves must not walk through others.
void Story::Walk(Action& action) {
    const auto& [word, who, words, span] = action;
    const std::string& direction = words[0];
    Words there = staging_.Cast();
    std::erase_if(there, [&](const std::string& other) { return other != who && (actors_[other].isOut || staging_.IsAway(other)); });
    if (there.size() > 1 && (direction.ends_with("LEFT") ? there.front() : there.back()) != who) Fail("she would walk through other idols");
    Actor& actor = actors_[who];
    actor.isTold = true;
    actor.isOut = direction.find("OUT_") != direction.npos;
    actor.busy = span.from + (direction.starts_with("RUN") ? Running : Walking);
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
    AddToCut(staging_.Seat(action.who, cuts_ != castCut_), action.span.from);
}

// An idol who sits rises first, then gets her place.
void Story::StandUp(Action& action) {
    const StageRows rows = staging_.Rise(action.who);
    if (rows.empty()) return;
    AddToCut(rows, action.span.from);
    action.span.from += rows.back().to;
    action.span.to += rows.back().to;
}

// Replaces the name of a pose or an action, such as "think", by its number. An action can end in a pose: "cheer glad".
void Story::ReadPose(const std::string& who, Words& words) const {
    std::string pose(PoseNamed(words[0]));
    if (words[0].starts_with("hold_")) pose = words[0];
    if (pose.empty()) Fail("there is no pose \"" + words[0] + "\"");
    if (words.size() > 1 && !PoseNamed(words[1]).empty()) {
        pose = pose == "p18_a" && words[1] == "own" ? "p18_s" : pose + "_" + std::string(PoseNamed(words[1]));
        if (pose != "p18_s" && !std::ranges::count(PosesAfterActions, pose)) Fail("\"" + words[0] + "\" can't end in the pose \"" + words[1] + "\"");
        words.erase(words.begin() + 1);
    }
    if (pose.starts_with("p18")) {
        if (std::ranges::count(WithNeither, who)) Fail("she has no pose of her own");
        if (std::ranges::count(WithGesture, who)) pose = "p18_a";
        else if (pose != "p18_p" && !std::ranges::count(WithBoth, who)) Fail("she has no gesture of her own, only a pose: \"pose own\"");
    }
    words[0] = pose;
}

void Story::TakePose(Action& action) {
    const std::string& who = action.who;
    Actor& actor = actors_[who];
    if (!actor.holds.empty()) Fail("her hands are full: add \"hold " + actor.holds + " off\" before this");
    ReadPose(who, action.words);
    // A row that ends her old pose isn't needed, as the new pose ends it, too.
    auto& rows = scenario.datas.CutRecord;
    const auto endsPose = [&, from = std::to_string(action.span.from)](const Ovra::Sequences& row) {
        return row.arg1 == cut_ && row.command == "actor_pose" && row.arg4 == who && row.arg5 == "p01" && row.arg2 == from;
    };
    const auto ending = std::ranges::find_if(rows, endsPose);
    const bool isEnding = ending != rows.end(), isThere = isEnding && ending->arg6 == "1", wasHeld = isEnding || actor.posed;
    if (isEnding) actor.busy = 0;
    std::erase_if(rows, endsPose);

    const std::string& pose = action.words[0];
    const bool isAction = pose.starts_with('a') || pose == "p18_a" || pose == "p18_s";
    if (isThere && !isAction && action.words.size() == 1) action.words.emplace_back("1");  // she has the pose when the scene begins
    Wait(action, (wasHeld ? OutOfPose : 0) + (isAction ? PoseAction : IntoPose));
    actor.posed = cuts_;
    actor.pose = pose;
    actor.isFree = false;
    actor.mayPose = true;
    LeavePoseTo(who, pose);
}

// A neighbour who is in the same pose by Accompany returns to the idle pose, so that two don't look alike.
void Story::LeavePoseTo(const std::string& who, const std::string& pose) {
    for (const std::string& idol : staging_.Cast()) {
        Actor& other = actors_[idol];
        if (idol == who || !other.isFree || !other.posed || other.pose != pose) continue;
        AddToCut({"actor_pose", idol, {"p01", "0"}});
        other.busy = OutOfPose;
        other.posed.reset();
    }
}

// ---- faces, things and clothes ----

void Story::ResetAfterCut(const StageRow& ending) {
    nextResets_.push_back(ending);
    const auto isSame = [&](const StageRow& row) { return row.command == ending.command && row.who == ending.who; };
    if (std::ranges::none_of(allResets_, isSame)) allResets_.push_back(ending);
}

// With some faces, her eyes close, or her mouth opens unless she speaks. This ends when the next cut begins.
void Story::TakeFace(Action& action) {
    const std::string& who = action.who;
    std::string& word = action.words[0];
    const Face* face = FaceOf(word);
    if (!face) Fail("there is no face \"" + word + "\"");
    actors_[who].face = face->name;
    if (who != speaker_ && face->Is(OpenMouth)) {
        AddToCut({"actor_lip", who, {"Open"}}, action.span.from);
        ResetAfterCut({"actor_lip", who, {"Close"}});
    }
    if (face->Is(ClosedEyes)) {
        AddToCut({"actor_eye_blink", who, {"close"}}, action.span.from);
        ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    }
    word = std::to_string(face->number);
}

// Whoever gets a face in a line, but no movement, makes a gesture that goes with it: the speaker always, others only if they are struck.
void Story::AccompanyLine() {
    std::vector<std::string> idols = staging_.Cast();
    std::ranges::stable_partition(idols, [&](const std::string& idol) { return idol == speaker_; });
    for (const std::string& idol : idols) {
        const std::string name = std::exchange(actors_[idol].face, {});
        if (isStage_ || name.empty()) continue;
        const Face& face = *FaceOf(name);
        if (idol == speaker_ || face.Is(Striking)) Accompany(idol, face.gestures);
        if (idol == speaker_ && face.Is(Tender)) ShowTenderLine();
    }
}

// Now and then, an idol who is alone with the player is seen from near, while she says something that moves her.
void Story::ShowTenderLine() {
    constexpr int rarely = 5;  // cuts
    constexpr size_t longEnough = 50;  // bytes
    if (spoken_.size() >= longEnough && staging_.Cast().size() == 1 && staging_.ShowsAll() && cuts_ >= std::max(nearCut_, sceneCut_) + rarely) {
        AddToCut(staging_.Show({speaker_}));
        nearCut_ = cuts_;
        isNear_ = true;
    }
}

void Story::Accompany(const std::string& who, const Gestures& gestures) {
    const Actor& actor = actors_[who];
    if (actor.isTold || actor.posed || actor.isOut || !actor.holds.empty() || staging_.IsAway(who)) return;
    const bool speaks = who == speaker_;
    const int from = stageFrom_ + (speaks ? 0 : Reacting);
    Action action{"pose", who, {}, {from, from + 1, false}};
    const auto begins = [&](std::string_view word) { return speaks && BeginsWith(spoken_, word); };
    if (std::ranges::any_of(Agreeing, begins)) action.word = "nod";
    if (std::ranges::any_of(Refusing, begins)) action.word = "refuse";
    if (action.word != "pose") return Do(action);
    constexpr size_t TooShort = 16;  // she would raise her hands, and the line is over
    if (spoken_.size() < TooShort) return;
    const auto isFree = [&](std::string_view name) { return !name.empty() && PoseNamed(name) != actor.pose && !IsPoseOfAnother(who, PoseNamed(name)); };
    const auto* pose = std::ranges::find_if(gestures, isFree);
    if (pose == gestures.end()) return;
    action.words = {std::string(*pose)};
    Do(action);
    actors_[who].isFree = true;
}

bool Story::IsPoseOfAnother(const std::string& who, std::string_view pose) const {
    return std::ranges::any_of(staging_.Cast(), [&](const std::string& idol) {
        const auto actor = actors_.find(idol);
        return idol != who && actor != actors_.end() && actor->second.posed && actor->second.pose == pose;
    });
}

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
