// Motions as texts: poses by name, and times at which a figure passes them.
//
//   pose cheer: both.hand=18,34,8 both.grip=fist chest.lean=-6
//
//   motion com_01z_lop 4 loop from stand
//   0     breathe=1
//   1.2   head.tilt=4 hip.x=1.5
//   2.5   cheer
//   3     cheer mirrored head.nod=6 ease=snap
//
// A pose whose name begins with "stand" tells all of her, others only what they name.
//
// A line names its time in seconds (or beats, where the motion says "beats 128"), then poses and dials; each sets keys at
// that time. "NAME" takes all that the pose tells, "NAME*0.5" half of its way from standing, "mirrored" what stands before it
// in the line with the sides changed. Dials are those of Poser.h:
//
//   hip.x hip.y hip.z hip.turn hip.tilt hip.lean  chest.turn chest.tilt chest.lean  head.turn head.tilt head.nod
//   travel.x travel.z travel.turn seat
//   l. r. or both. with hand=OUT,UP,AHEAD  palm=WAY  fingers=WAY  elbow  shoulder  foot=OUT,AHEAD,UP  toe  heel  knee
//                  grip=open flat loose fist point peace thumb hold heart pinch
//   Ways are in out up down ahead back, joined by "+", or three numbers; "palm=loose" lets a hand follow its arm again.
//   breathe, sway: how much she lives by herself.
//
// From key to key she moves as bodies do: in arcs, hands and head a little behind, past the mark and back, hands round the head.
// "ease=hold" keeps still before a key, "ease=snap" arrives early.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/motion/Clip.h"
#include "tools/Lines.h"
#include "tools/figures/Poser.h"

namespace Figures {

struct MotionKey {
    float time;
    int dial;
    float value;
    enum class Ease : uint8_t { Smooth, Hold, Snap } ease = Ease::Smooth;
};

struct Motion {
    std::string name;
    float length = 1;    // seconds
    bool loops = false;
    PoseValues start = Standing();
    std::vector<MotionKey> keys;
    float breathe = 1, sway = 1;
    float speed = 1;     // how quickly hands follow
};

// How a kind of idol moves: sizes and habits put over all that the texts say.
struct Manner {
    std::string name;
    float size = 1;        // of gestures
    float stance = 0;      // feet apart, in centimetres
    float inward = 0;      // knees and toes together, in degrees
    float bounce = 1, tilt = 0, chest = 0;
};
Manner MannerOf(std::string_view name);  // cute, cool, passion

class MotionBook {
public:
    void Read(const std::string& file);  // raises an error with file and line
    const Motion* Find(std::string_view name) const;
    const std::map<std::string, Motion, std::less<>>& All() const { return motions_; }
    const PoseValues* FindPose(std::string_view name) const;
    void StandAs(const std::string& name);  // for what is read from now on, "stand" is that pose

    struct NamedPose {
        PoseValues dials;
        std::vector<bool> told;
    };
    const std::map<std::string, NamedPose, std::less<>>& Poses() const { return poses_; }

private:
    const NamedPose& PoseOf(const tools::TextLine& line, const std::string& name) const;
    void ReadPose(const tools::TextLine& line);
    Motion& ReadMotion(const tools::TextLine& line, float& beat);
    void ReadKeys(const tools::TextLine& line, Motion& motion, float beat);

    std::map<std::string, NamedPose, std::less<>> poses_;
    std::map<std::string, Motion, std::less<>> motions_;
};

constexpr float FramesPerSecond = 30;
// All dials at each frame from 0 to the length: as the text says, then with breath, balance and habits, hands off the head.
std::vector<PoseValues> PlayedPlain(const Motion& motion);
void Enliven(std::vector<PoseValues>& frames, const Motion& motion, const Manner& manner);
std::vector<PoseValues> Played(const Motion& motion, const Manner& manner);
Asset<Clip> MakeClip(const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops);

}  // namespace Figures
