#include "tools/stages/StageFiles.h"

#include <cmath>
#include <functional>
#include <map>
#include <set>

#include "engine/motion/ClipFile.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::stages {

namespace {

constexpr float BeatSeconds = 0.5f;  // clips are made for 120 beats a minute
constexpr int KeysInBeat = 6;

float Swing(float x) { return std::sin(x * 2 * Maths::Pi); }

// Where a hand is, and how the stick in it leans. Distances fit the template's people, who are a quarter of a metre wide.
struct Hand {
    float out = 0.065f, up = 0.205f, ahead = 0.02f;  // distance sideways from the middle, up from the floor, and forward from the body
    float lean = -6, nod = 12;                       // degrees by which the stick leans outwards, and toward the stage
};
Hand Mix(const Hand& a, const Hand& b, float t) {
    return {Maths::Lerp(a.out, b.out, t), Maths::Lerp(a.up, b.up, t), Maths::Lerp(a.ahead, b.ahead, t), Maths::Lerp(a.lean, b.lean, t), Maths::Lerp(a.nod, b.nod, t)};
}

struct Pose {
    Hand hand;
    float shift = 0, hop = 0;  // how far the person moves to the right, and up
};
// beat: counted from the clip's beginning. side: 1 for the right hand, -1 for the left one.
using Move = std::function<Pose(float beat, float side)>;

float Strike(float beat) { return std::exp(-5 * Maths::Wrap(beat, 1)); }  // 1 on each beat, then back to 0

const Hand Rest, High{0.06f, 0.295f, 0.02f, 4, 4}, Ahead{0.05f, 0.25f, 0.10f, 0, 52}, Close{0.012f, 0.235f, 0.06f, -10, 18};

const std::map<std::string, Move> Moves{
    {"rest", [](float beat, float side) { Hand h = Rest; h.up += 0.006f * Swing(beat / 2), h.lean += 5 * Swing(beat / 4 + side * 0.1f); return Pose{h, 0.004f * Swing(beat / 4)}; }},
    {"down", [](float beat, float) { return Pose{Mix(High, Ahead, Strike(beat + 0.5f)), 0, -0.006f * Strike(beat)}; }},
    {"up", [](float beat, float) { return Pose{Mix(Ahead, High, Strike(beat + 0.5f)), 0, 0.008f * Strike(beat)}; }},
    {"offer", [](float beat, float) { Hand h = Mix(Ahead, High, 0.55f); h.up += 0.01f * Swing(beat / 4), h.nod = 30 + 6 * Swing(beat / 4 + 0.25f); return Pose{h}; }},
    {"waltz", [](float beat, float side) { const float s = Swing(beat / 6 + 0.25f); Hand h = Mix(Ahead, High, 0.7f); h.out += 0.05f * s * side, h.up += 0.012f * Swing(beat / 3), h.lean = 34 * s * side, h.nod = 24; return Pose{h, 0.02f * s}; }},
    {"side", [](float beat, float side) { const float s = Swing(beat / 2 + 0.25f); Hand h = High; h.out += 0.055f * s * side, h.up -= 0.02f * s * s, h.lean = 38 * s * side; return Pose{h, 0.015f * s}; }},
    {"slow", [](float beat, float side) { const float s = Swing(beat / 4 + 0.25f); Hand h = High; h.out += 0.06f * s * side, h.up -= 0.02f * s * s, h.lean = 42 * s * side; return Pose{h, 0.02f * s}; }},
    {"high", [](float beat, float) { Hand h = High; h.up += 0.02f - 0.05f * Strike(beat), h.nod = 4 + 26 * Strike(beat); return Pose{h, 0, 0.006f * Strike(beat)}; }},
    {"jump", [](float beat, float) { const float s = std::abs(Swing(beat / 2)); Hand h = High; h.up += 0.03f * s, h.nod = 20 - 20 * s; return Pose{h, 0, 0.045f * s}; }},
    {"float", [](float beat, float side) { const float s = 0.5f - 0.5f * std::cos(beat / 4 * 2 * Maths::Pi); Hand h = Mix(Ahead, High, Smooth(s)); h.lean = 14 * s * side; return Pose{h}; }},
    {"stretch", [](float beat, float side) { Hand h{0.085f, 0.28f, 0.05f, 16, 26}; h.lean += 10 * Swing(beat / 2) * side; return Pose{h}; }},
    {"hold", [](float beat, float) { Hand h{0.085f, 0.285f, 0.05f, 16, 22}; h.up += 0.003f * Swing(beat / 2); return Pose{h}; }},
    {"ppph", [](float beat, float) {  // three claps, then the hands go up
         const float bar = Maths::Wrap(beat, 4);
         return bar < 2 ? Pose{Mix(Rest, Close, Strike(bar * 2) * (bar < 1.5f ? 1.0f : 0.0f))} : Pose{Mix(Rest, High, Smooth((bar - 2) * 2) * (1 - Smooth((bar - 3.4f) * 2))), 0, 0.03f * Swing(Maths::Clamp01(bar - 2) / 2)};
     }},
    {"wave", [](float beat, float side) { const float s = Swing(beat); Hand h = High; h.out += 0.02f * s, h.lean = 30 * s; h.up += 0.01f * side * s; return Pose{h}; }},
    {"cross", [](float beat, float) { const float s = Swing(beat / 2); Hand h = High; h.out += 0.05f * s, h.lean = 34 * s; return Pose{h}; }},
    {"fufu", [](float beat, float) { const float bar = Maths::Wrap(beat, 4), s = bar >= 2 ? std::abs(Swing(bar)) : 0; return Pose{Mix(Rest, High, s), 0, 0.02f * s}; }},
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
    const auto move = Moves.find(line.Word(2, "the move"));
    if (move == Moves.end()) line.Fail("there is no move \"" + line.words[2] + "\"");
    const float beats = float(line.Whole(1, "how long it lasts, in beats,", 1, 100));
    bool enters = false, leaves = false;
    for (size_t i = 3; i < line.words.size(); ++i) {
        if (line.words[i] != "in" && line.words[i] != "out") line.Fail("\"" + line.words[i] + "\" is neither in nor out");
        (line.words[i] == "in" ? enters : leaves) = true;
    }
    const Asset<Clip> clip = Clip::Make(line.words[0], beats * BeatSeconds);
    Clip::Track body{"Body", Clip::Drive::Position};
    for (const float side : {-1.0f, 1.0f}) {
        const std::string node = side < 0 ? "HandL" : "HandR";
        Clip::Track place{node, Clip::Drive::Position}, turn{node, Clip::Drive::Angles};
        const int keys = int(beats) * KeysInBeat;
        for (int i = 0; i <= keys; ++i) {
            const float beat = float(i) / KeysInBeat, time = beat * BeatSeconds;
            Pose pose = move->second(beat, side);
            const float there = (enters ? Smooth(beat / 0.7f) : 1) * (leaves ? Smooth((beats - beat) / 0.9f) : 1);
            pose.hand = Mix(Rest, pose.hand, there);
            const Hand& h = pose.hand;
            place.keys.insert(place.keys.end(), {time, h.out * side + pose.shift, h.up + pose.hop, h.ahead});
            turn.keys.insert(turn.keys.end(), {time, h.nod, 0, -h.lean * side});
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
    for (const TextLine& line : ReadLines(list)) {
        const std::string& name = line.words[0];
        if (!names.insert(name).second) line.Fail("there is another motion \"" + name + "\"");
        WriteFile(bundle + name + ".clip", ClipFile::Pack(*MakeClip(line)));
        clips.Add({{"name", name}, {"clip", name}});
    }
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
    WriteFile(bundle + "ChemicalLight_Motion.blueprint.json", JsonPart{{"ClipPlayer", {{"startsByItself", false}, {"clips", clips}}}, {"children", children}});
    WriteFile(bundle + "ChemicalLight_Motion2.blueprint.json", JsonPart{{"use", "ChemicalLight_Motion"}});
}

}  // namespace tools::stages
