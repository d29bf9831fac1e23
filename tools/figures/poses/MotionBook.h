// Reads poses and motions from texts. A text defines poses, and the times at which a figure takes them.
//
//   pose cheer: both.hand=18,34,8 both.grip=fist chest.lean=-6
//
//   motion com_01z_lop 4 loop from stand
//   0     breathe=1
//   1.2   head.tilt=4 hip.x=1.5
//   2.5   cheer
//   3     cheer mirrored head.nod=6 ease=snap
//
// Dials (see Poser.h) describe a figure. A pose sets those that it names; one whose name begins with "stand" sets all except travel.
//
// Each line below "motion" begins with a time in seconds, or in beats if "motion" has "beats 128" (a minute). Its poses and dials set keys
// at that time. "NAME" sets the dials of that pose, "NAME*0.5" goes half of the way there from the motion's first pose.
// "mirrored" swaps the sides of all that comes before it in the line. A line with the same time as the one above continues it.
// The dials are:
//
//   hip.x hip.y hip.z hip.turn hip.tilt hip.lean  chest.turn chest.tilt chest.lean  head.turn head.tilt head.nod
//   travel.x travel.z travel.turn seat
//   l. r. or both. with hand=OUT,UP,AHEAD  rest  palm=WAY  fingers=WAY  thumb  elbow  shoulder  foot=OUT,AHEAD,UP  toe  heel  knee
//                  grip=open flat loose fist point peace thumb hold heart pinch
//   A WAY is one or more of in, out, up, down, ahead, back, joined by "+", or three numbers; "palm=loose" lets a hand follow its arm again.
//   "rest=1" after a hand lays its palm on the clothes of her trunk, and it stays there until "hand" tells another place.
//   breathe, sway: how strongly she breathes, and shifts her weight, in the whole motion.
//
// Between keys she moves naturally: chest, head and hands overshoot a little like springs, and hands go around the head.
// With "ease=hold" she moves only shortly before the key; with "ease=snap" she moves right after the previous key, and then waits.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/figures/poses/Poser.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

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
    float speed = 1;     // how quickly the body follows the keys; 1 is usual
};

class MotionBook {
public:
    void Read(const std::string& file);  // raises an error with file and line
    const Motion* Find(std::string_view name) const;  // null if there is none
    const Motion& Get(std::string_view name) const;   // raises an error instead
    const std::map<std::string, Motion, std::less<>>& All() const { return motions_; }
    const PoseValues* FindPose(std::string_view name) const;
    const PoseValues& GetPose(std::string_view name) const;
    void StandAs(const std::string& name);  // in files read from now on, "stand" means the pose `name`

    struct NamedPose {
        PoseValues dials;
        std::vector<bool> told;
    };
    const std::map<std::string, NamedPose, std::less<>>& Poses() const { return poses_; }

private:
    const NamedPose& PoseOf(const TextLine& line, const std::string& name) const;
    void ReadPose(const TextLine& line);
    Motion& ReadMotion(const TextLine& line, float& beat);
    void ReadKeys(const TextLine& line, Motion& motion, float beat);

    std::map<std::string, NamedPose, std::less<>> poses_;
    std::map<std::string, Motion, std::less<>> motions_;
};

// Reads a file, or all files of a folder: first poses.txt, then the others. If `stance` is given, "stand" means the pose
// "stand_STANCE" in the files after poses.txt.
void ReadMotions(MotionBook& book, const std::string& place, const std::string& stance = "");

}  // namespace tools::figures
