// The motions of the audience's glow sticks, declared in StageFiles.h.
#include "tools/stages/StageFiles.h"

#include <cmath>
#include <map>
#include <set>

#include "engine/motion/ClipFile.h"
#include "live/stage/ChemicalLightMotion.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::stages {

namespace {

// The clips are made for 120 beats a minute. They are longer than that, because the game plays them faster by this factor.
constexpr float BeatSeconds = 0.5f * Ovra::Live::ChemicalLightMotion::motion_adjust[0];
constexpr int KeysInBeat = 6;

// Where a hand is, and how the stick in it leans. Distances fit the template's people, who are a quarter of a metre wide.
struct Hand {
    float outward = 0, up = 0, ahead = 0;  // distance sideways from the middle, up from the floor, and forward from the body
    float lean = 0, nod = 0;               // degrees by which the stick leans outwards, and toward the stage

    Hand operator+(const Hand& o) const { return {outward + o.outward, up + o.up, ahead + o.ahead, lean + o.lean, nod + o.nod}; }
};
Hand Mix(const Hand& a, const Hand& b, float t) {
    return {Maths::Lerp(a.outward, b.outward, t), Maths::Lerp(a.up, b.up, t), Maths::Lerp(a.ahead, b.ahead, t), Maths::Lerp(a.lean, b.lean, t),
            Maths::Lerp(a.nod, b.nod, t)};
}
constexpr Hand Rest{0.065f, 0.205f, 0.02f, -6, 12}, High{0.06f, 0.295f, 0.02f, 4, 4}, Upright{0.06f, 0.295f, 0.02f, 0, 4};
constexpr Hand Ahead{0.05f, 0.25f, 0.10f, 0, 52}, Close{0.012f, 0.235f, 0.06f, -10, 18}, Offered{0.0555f, 0.27475f, 0.056f, 2.2f, 30};

struct Pose {
    Hand hand;
    float shift = 0, hop = 0;  // how far the person moves to the right, and up
};

// In these functions, `beat` is counted from the clip's beginning; `side` is 1 for the right hand, -1 for the left one.

float Swing(float x) { return std::sin(x * 2 * Maths::Pi); }
float Strike(float beat) { return std::exp(-5 * Maths::Wrap(beat, 1)); }  // 1 on each beat, then back to 0

Pose Relax(float beat, float side) {
    return {Rest + Hand{.up = 0.006f * Swing(beat / 2), .lean = 5 * Swing(beat / 4 + side * 0.1f)}, 0.004f * Swing(beat / 4)};
}
Pose Waltz(float beat, float side) {
    const float swing = Swing(beat / 6 + 0.25f);
    const Hand raised = Mix(Ahead, {0.06f, 0.295f, 0.02f, 0, 12}, 0.7f);
    return {raised + Hand{.outward = 0.05f * swing * side, .up = 0.012f * Swing(beat / 3), .lean = 34 * swing * side}, 0.02f * swing};
}
// From side to side, once in so many beats. width: how far the hands go; shift: how far the person goes
Pose Sway(float beat, float side, float beats, float width, float lean, float shift) {
    const float swing = Swing(beat / beats + 0.25f);
    return {Upright + Hand{.outward = width * swing * side, .up = -0.02f * swing * swing, .lean = lean * swing * side}, shift * swing};
}
Pose Jump(float beat, float) {  // if they jumped higher, their sticks would hide the dancers' feet
    const float height = std::abs(Swing(beat / 2));
    return {High + Hand{.nod = 16 - 20 * height}, 0, 0.03f * height};
}
Pose Float(float beat, float side) {
    const float height = 0.5f - 0.5f * std::cos(beat / 4 * 2 * Maths::Pi);
    return {Mix(Ahead, Upright, Smooth(height)) + Hand{.lean = 14 * height * side}};
}
Pose ClapAndRaise(float beat, float) {  // three claps, then the hands go up
    const float inBar = Maths::Wrap(beat, 4);
    if (inBar < 1.5f) return {Mix(Rest, Close, Strike(inBar * 2))};
    const float raised = Smooth((inBar - 2) * 2) * (1 - Smooth((inBar - 3.4f) * 2));
    return {Mix(Rest, High, raised), 0, 0.03f * Swing(Maths::Clamp01(inBar - 2) / 2)};
}
Pose RaiseTwice(float beat, float) {  // in the second half of each bar
    const float inBar = Maths::Wrap(beat, 4), height = inBar >= 2 ? std::abs(Swing(inBar)) : 0;
    return {Mix(Rest, High, height), 0, 0.02f * height};
}

const std::map<std::string_view, Pose (*)(float beat, float side)> Moves{
    {"rest", Relax},
    {"down", [](float beat, float) { return Pose{Mix(High, Ahead, Strike(beat + 0.5f)), 0, -0.006f * Strike(beat)}; }},
    {"up", [](float beat, float) { return Pose{Mix(Ahead, High, Strike(beat + 0.5f)), 0, 0.008f * Strike(beat)}; }},
    {"offer", [](float beat, float) { return Pose{Offered + Hand{.up = 0.01f * Swing(beat / 4), .nod = 6 * Swing(beat / 4 + 0.25f)}}; }},
    {"waltz", Waltz},
    {"side", [](float beat, float side) { return Sway(beat, side, 2, 0.055f, 38, 0.015f); }},
    {"slow", [](float beat, float side) { return Sway(beat, side, 4, 0.06f, 42, 0.02f); }},
    {"high",
     [](float beat, float) { return Pose{High + Hand{.up = 0.02f - 0.05f * Strike(beat), .nod = 26 * Strike(beat)}, 0, 0.006f * Strike(beat)}; }},
    {"jump", Jump},
    {"float", Float},
    {"stretch", [](float beat, float side) { return Pose{{0.085f, 0.28f, 0.05f, 16 + 10 * Swing(beat / 2) * side, 26}}; }},
    {"hold", [](float beat, float) { return Pose{{0.085f, 0.285f + 0.003f * Swing(beat / 2), 0.05f, 16, 22}}; }},
    {"ppph", ClapAndRaise},
    {"wave", [](float beat, float side) { return Pose{Upright + Hand{0.02f * Swing(beat), 0.01f * side * Swing(beat), 0, 30 * Swing(beat)}}; }},
    {"cross", [](float beat, float) { return Pose{Upright + Hand{.outward = 0.05f * Swing(beat / 2), .lean = 34 * Swing(beat / 2)}}; }},
    {"fufu", RaiseTwice},
    {"clap", [](float beat, float) { return Pose{Mix(Rest, Close, Strike(beat))}; }},
};

// Adds an upright rectangle. x: the middle of its lower edge
void AddUpright(LitMesh& mesh, float x, float halfWidth, float height) {
    uint32_t last = 0;
    for (const Vector2 corner : {Vector2(-1, 0), Vector2(1, 0), Vector2(-1, 1), Vector2(1, 1)})
        last = mesh.Add({x + corner.x * halfWidth, corner.y * height, 0}, {1, 1, 1}, {}, {});
    mesh.AddQuad(last - 3, last - 1, last, last - 2);
}

LitMesh Sticks(int count) {  // the sticks in one hand, side by side
    LitMesh mesh;
    for (int i = 0; i < count; ++i) AddUpright(mesh, (float(i) - float(count - 1) / 2) * 0.012f, 0.007f, 0.072f);
    return mesh;
}

Asset<Clip> MakeClip(const TextLine& line) {
    const auto move = FindNamed(Moves, "move", line.Word(2, "the move"));
    const float beats = float(line.Whole(1, "how long it lasts, in beats,", 1, 100));
    const TextLine ends = line.From(3);
    for (const std::string& word : ends.words)
        if (word != "in" && word != "out") line.Fail("\"" + word + "\" is neither in nor out");
    const bool enters = std::ranges::count(ends.words, "in"), leaves = std::ranges::count(ends.words, "out");
    const Asset<Clip> clip = Clip::Make(line.words[0], beats * BeatSeconds);
    Clip::Track body{"Body", Clip::Drive::Position};
    for (const float side : {-1.0f, 1.0f}) {
        const std::string node = side < 0 ? "HandL" : "HandR";
        Clip::Track place{node, Clip::Drive::Position}, turn{node, Clip::Drive::Angles};
        const int keys = int(beats) * KeysInBeat;
        for (int i = 0; i <= keys; ++i) {
            const float beat = float(i) / KeysInBeat, time = beat * BeatSeconds;
            const Pose pose = move(beat, side);
            const float share = (enters ? Smooth(beat / 0.7f) : 1) * (leaves ? Smooth((beats - beat) / 0.9f) : 1);
            const Hand hand = Mix(Rest, pose.hand, share);
            place.keys.insert(place.keys.end(), {time, hand.outward * side + pose.shift, hand.up + pose.hop, hand.ahead});
            turn.keys.insert(turn.keys.end(), {time, hand.nod, 0, -hand.lean * side});
            if (side > 0) body.keys.insert(body.keys.end(), {time, pose.shift * 0.7f, pose.hop, 0});
        }
        clip->AddTrack(std::move(place));
        clip->AddTrack(std::move(turn));
    }
    clip->AddTrack(std::move(body));
    return clip;
}

}  // namespace

void WriteSticks(const std::string& list, const std::string& folder) {
    const std::string bundle = folder + "/chemicallight_motion.engine3d/";
    JsonList clips;
    std::set<std::string> names;
    EachLine(list, [&](const TextLine& line) {
        const std::string& name = line.words[0];
        if (!names.insert(name).second) line.Fail("there is another motion \"" + name + "\"");
        WriteFile(bundle + name + ".clip", ClipFile::Pack(*MakeClip(line)));
        clips.Add({{"name", name}, {"clip", name}});
    });
    LitMesh person;
    AddUpright(person, 0, 0.12f, 0.36f);
    person.Write(bundle + "grid.mesh", "grid");

    const auto drawn = [](const std::string& name, const std::string& mesh) { return JsonPart{{"name", name}, {"MeshShape", {{"mesh", mesh}}}}; };
    JsonList children{JsonPart{{"name", "Body"}, {"children", JsonList{drawn("grid", "grid")}}}};
    for (const std::string hand : {"L", "R"}) {
        JsonList sticks;
        for (int count = 1; count <= 4; ++count) {
            const std::string name = "sticks" + std::to_string(count);
            Sticks(count).Write(bundle + name + ".mesh", name);
            sticks.Add(drawn("cya_" + hand + std::to_string(count), name));
        }
        children.Add({{"name", "Hand" + hand}, {"children", sticks}});
    }
    WriteFile(bundle + "ChemicalLight_Motion.blueprint.json",
              JsonPart{{"ClipPlayer", {{"startsByItself", false}, {"clips", clips}}}, {"children", children}});
    WriteFile(bundle + "ChemicalLight_Motion2.blueprint.json", JsonPart{{"use", "ChemicalLight_Motion"}});
}

}  // namespace tools::stages
