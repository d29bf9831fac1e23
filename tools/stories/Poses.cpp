// Poses and faces of idols, and the gestures that go with a face.
#include <algorithm>
#include <cctype>

#include "chara/actors/CommuPoseNames.h"
#include "tools/shared/FaceNames.h"
#include "tools/shared/NoSuch.h"
#include "tools/stories/Story.h"

namespace tools::stories {
namespace {

constexpr bool IsInGame(std::string_view pose) { return std::ranges::count(Ovra::CommuPoseNames, pose, &Ovra::CommuPoseName::name); }

// Names of poses: `pose think`.
constexpr std::pair<std::string_view, std::string_view> Poses[] = {
    {"idle", "p01"},  {"relax", "p02"}, {"serious", "p03"},   {"greet", "p04"}, {"think", "p05"}, {"shy", "p06"},
    {"sad", "p07"},   {"enjoy", "p08"}, {"hurry", "p09"},     {"cheer", "a10"}, {"glad", "p11"},  {"scold", "a12"},
    {"angry", "p13"}, {"start", "a14"}, {"surprised", "p15"}, {"pout", "a16"},  {"sulk", "p17"},  {"gesture", "p18_a"},
    {"own", "p18_p"}, {"dress", "a19"}, {"rejoice", "a21"},   {"happy", "p22"}};
static_assert(std::ranges::all_of(Poses, [](const auto& pose) { return IsInGame(pose.second); }));

// The code of a pose with this name or code; empty if there is none.
constexpr std::string_view PoseNamed(std::string_view word) {
    const auto* pose = std::ranges::find_if(Poses, [&](const auto& one) { return one.first == word || one.second == word; });
    return pose == std::end(Poses) ? std::string_view() : pose->second;
}

constexpr std::string_view Laugh = "laugh";  // a face that only stories have: "bright" with closed eyes

// What goes with a face
enum : unsigned {
    OpenMouth = 1,  // unless she speaks
    ClosedEyes = 2,
    Striking = 4,  // who only listens makes a gesture, too
    Tender = 8,    // she may be seen from near
};
struct Face {
    std::string_view name;       // one of the FaceNames, or Laugh
    Story::Gestures gestures{};  // of a speaker without another pose: the first that is neither her latest one nor a neighbour's
    unsigned marks = 0;

    constexpr int Number() const { return FaceNumber(name == Laugh ? "bright" : name); }
    bool Is(unsigned mark) const { return marks & mark; }
};
constexpr Face Faces[] = {
    {"normal", {"relax", "think", "serious"}},
    {"bright", {"enjoy", "glad", "relax"}, OpenMouth},
    {"curious", {"think", "relax", "hurry"}},
    {"relieved", {"relax", "glad", "shy"}, Tender},
    {"shy", {"shy", "relax", "think"}, Striking | Tender},
    {"smile", {"relax", "glad", "enjoy"}, Tender},
    {"moved", {"glad", "shy", "relax"}, Striking | Tender},
    {"troubled_smile", {"think", "sad", "hurry"}},
    {"serious", {"serious", "think", "relax"}},
    {"bold", {"relax", "serious", "enjoy"}},
    {"scheming", {"think", "relax", "enjoy"}},
    {"thinking", {"think", "relax", "serious"}, Striking},
    {"puzzled"},
    {"surprised", {"surprised", "hurry", "think"}, OpenMouth | Striking},
    {"shocked", {"surprised", "hurry", "sad"}, OpenMouth | Striking},
    {"exasperated", {"hurry", "think", "sad"}, Striking},
    {"displeased", {"serious", "think", "sulk"}},
    {"angry"},
    {"anxious", {"hurry", "think", "sad"}, Striking},
    {"sad", {"sad", "think", "shy"}, Striking | Tender},
    {"crying", {"sad", "shy", "think"}, ClosedEyes | Striking | Tender},
    {"in_pain"},
    {"sulking", {"sulk", "sad", "think"}},
    {"reluctant"},
    {"bored", {"relax", "think", "serious"}},
    {"disappointed", {"sad", "think", "relax"}},
    {"wink_right", {"relax", "enjoy", "glad"}},
    {"wink_left"},
    {Laugh, {"enjoy", "glad", "relax"}, OpenMouth | ClosedEyes | Striking},
};
static_assert(std::size(Faces) == std::size(FaceNames) + 1 && std::ranges::all_of(Faces, &Face::Number), "each face stands here once");
static_assert(std::ranges::all_of(Faces,
                                  [](const Face& face) {
                                      return std::ranges::all_of(face.gestures,
                                                                 [](std::string_view pose) { return pose.empty() || !PoseNamed(pose).empty(); });
                                  }),
              "a gesture is no pose");

// Null if there is none.
const Face* FaceOf(std::string_view name) {
    const auto* face = std::ranges::find(Faces, name, &Face::name);
    return face == std::end(Faces) ? nullptr : face;
}

// Beginnings of lines at which a speaker nods or shakes her head
constexpr std::string_view Agreeing[] = {"Yes", "All right", "Exactly", "Of course", "I know"};
constexpr std::string_view Refusing[] = {"No.", "No,", "No!", "Nope", "Never", "Not"};
bool BeginsWith(std::string_view text, std::string_view words) {
    return text.starts_with(words) && (text.size() == words.size() || !std::isalpha((unsigned char)text[words.size()]));
}

// How many frames it takes to get into a pose, and to do what has no pose at its end.
constexpr int IntoPose = 54, PoseAction = 170;
constexpr int Reacting = 14;  // how many frames later than the speaker the others move

}  // namespace

// ---- poses ----

// Replaces the name of a pose or an action, such as "think", by its number. An action can end in a pose: "cheer glad".
void Story::ReadPose(const std::string& who, Words& words) const {
    std::string pose(PoseNamed(words[0]));
    if (words[0].starts_with("hold_")) pose = words[0];
    if (pose.empty()) Fail(NoSuch("pose", words[0], Poses));
    if (words.size() > 1 && !PoseNamed(words[1]).empty()) {
        pose = pose == "p18_a" && words[1] == "own" ? "p18_s" : pose + "_" + std::string(PoseNamed(words[1]));
        if (!IsInGame(pose)) Fail("\"" + words[0] + "\" can't end in the pose \"" + words[1] + "\"");
        words.erase(words.begin() + 1);
    }
    if (pose.starts_with("p18")) {
        using enum Ovra::OwnMotions;
        const Ovra::OwnMotions own = Ovra::OwnMotionsOf(who);
        if (own == Nothing || own == Scenes) Fail("she has no pose of her own");
        if (own == ActionAndNods) pose = "p18_a";
        else if (pose != "p18_p" && own != All && own != AllAndMore) Fail("she has no gesture of her own, only a pose: \"pose own\"");
    }
    words[0] = pose;
}

void Story::TakePose(Action& action) {
    const std::string& who = action.who;
    Actor& actor = actors_[who];
    if (!actor.holds.empty()) Fail("her hands are full: add \"hold " + actor.holds + " off\" before this");
    ReadPose(who, action.words);
    const std::string& pose = action.words[0];
    const bool isAction = pose.starts_with('a') || pose == "p18_a" || pose == "p18_s";
    const Ending ending = TakeBackEnding(who, action.span.from);
    if (ending != Ending::None) PartOf(who).busy = 0;
    if (ending == Ending::AtOnce && !isAction && action.words.size() == 1) action.words.emplace_back("1");  // she has the pose when the scene begins
    const bool wasHeld = ending != Ending::None || actor.posed;
    Wait(action, (wasHeld ? OutOfPose : 0) + (isAction ? PoseAction : IntoPose));
    actor.posed = cuts_;
    actor.pose = pose;
    actor.isFree = false;
    actor.mayPose = true;
    LeavePoseTo(who, pose);
}

// If an idol returns to the idle pose at this frame, removes that row: the next pose ends the old one, too.
Story::Ending Story::TakeBackEnding(const std::string& who, int frame) {
    auto& rows = scenario.datas.CutRecord;
    const auto endsPose = [&, from = std::to_string(frame)](const Ovra::Sequences& row) {
        return row.arg1 == cut_.name && row.command == "actor_pose" && row.arg4 == who && row.arg5 == "p01" && row.arg2 == from;
    };
    const auto ending = std::ranges::find_if(rows, endsPose);
    if (ending == rows.end()) return Ending::None;
    const bool isAtOnce = ending->arg6 == "1";
    std::erase_if(rows, endsPose);
    return isAtOnce ? Ending::AtOnce : Ending::Slow;
}

// A neighbour who is in the same pose by Accompany returns to the idle pose, so that two don't look alike.
void Story::LeavePoseTo(const std::string& who, const std::string& pose) {
    for (const std::string& idol : staging_.Cast()) {
        Actor& other = actors_[idol];
        if (idol == who || !other.isFree || !other.posed || other.pose != pose) continue;
        AddToCut({"actor_pose", idol, {"p01", "0"}});
        PartOf(idol).busy = OutOfPose;
        other.posed.reset();
    }
}

// Returns idols to the idle pose two cuts after they left it.
void Story::Relax() {
    for (auto& [idol, actor] : actors_) {
        if (!actor.posed || cuts_ - *actor.posed < 2) continue;
        AddToCut({"actor_pose", idol, {"p01", "0"}});
        PartOf(idol).busy = OutOfPose;
        actor.posed.reset();
    }
}

// ---- faces ----

// With some faces, her eyes close, or her mouth opens unless she speaks. This ends when the next cut begins. A blush ends with her second
// new face.
void Story::TakeFace(Action& action) {
    const std::string& who = action.who;
    std::string& word = action.words[0];
    const Face* face = FaceOf(word);
    if (!face) Fail(NoSuch("face", word, Faces, &Face::name));
    PartOf(who).face = face->name;
    std::optional<int>& faces = actors_[who].facesSinceBlush;
    if (faces && ++*faces == 2) AddToCut({"actor_cheek", who, {"0"}}, action.span.from);
    if (who != cut_.speaker && face->Is(OpenMouth)) {
        AddToCut({"actor_lip", who, {"Open"}}, action.span.from);
        ResetAfterCut({"actor_lip", who, {"Close"}});
    }
    if (face->Is(ClosedEyes)) {
        AddToCut({"actor_eye_blink", who, {"close"}}, action.span.from);
        ResetAfterCut({"actor_eye_blink", who, {"blink"}});
    }
    word = std::to_string(face->Number());
}

// Whoever gets a face in a line, but no movement, makes a gesture that goes with it: the speaker always, others only if they are struck.
void Story::AccompanyLine() {
    if (cut_.text.empty()) return;
    std::vector<std::string> idols = staging_.Cast();
    std::ranges::stable_partition(idols, [&](const std::string& idol) { return idol == cut_.speaker; });
    for (const std::string& idol : idols) {
        const std::string name = std::exchange(PartOf(idol).face, {});
        if (name.empty() || actors_[idol].isOut || staging_.IsAway(idol)) continue;
        const Face& face = *FaceOf(name);
        if (idol == cut_.speaker || face.Is(Striking)) Accompany(idol, face.gestures, face.Is(Striking));
        if (idol == cut_.speaker && face.Is(Tender)) ShowTenderLine();
    }
}

// Now and then, an idol who is alone with the player is seen from near, while she says something that moves her.
void Story::ShowTenderLine() {
    constexpr int rarely = 5;          // cuts
    constexpr size_t longEnough = 50;  // bytes
    if (cut_.text.size() < longEnough || staging_.Cast().size() > 1 || !staging_.ShowsAll() || cuts_ < scene_.nearCut + rarely) return;
    AddToCut(staging_.Show({cut_.speaker}));
    scene_.nearCut = cuts_;
    scene_.isNear = true;
}

// Lets an idol nod, shake her head, or take the first pose that is neither her latest one nor a neighbour's. She keeps her pose if the
// text has set it, if it suits her face, or if she isn't struck.
void Story::Accompany(const std::string& who, const Gestures& gestures, bool isStruck) {
    const Actor& actor = actors_[who];
    const bool suits = std::ranges::any_of(gestures, [&](std::string_view name) { return PoseNamed(name) == actor.pose; });
    const bool keepsPose = actor.posed && (suits || !isStruck || !actor.isFree);
    if (PartOf(who).isTold || keepsPose || !actor.holds.empty()) return;
    const bool speaks = who == cut_.speaker;
    const int from = cut_.from + (speaks ? 0 : Reacting);
    Action action{"pose", who, {}, {from, from + 1, false}};
    const auto begins = [&](std::string_view word) { return speaks && BeginsWith(cut_.text, word); };
    if (std::ranges::any_of(Agreeing, begins)) action.word = "nod";
    if (std::ranges::any_of(Refusing, begins)) action.word = "refuse";
    if (action.word != "pose") return Do(action);
    constexpr size_t tooShort = 16;  // bytes: she would raise her hands, and the line is over
    if (cut_.text.size() < tooShort) return;
    const auto isFree = [&](std::string_view name) {
        return !name.empty() && PoseNamed(name) != actor.pose && !IsPoseOfAnother(who, PoseNamed(name));
    };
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

}  // namespace tools::stories
