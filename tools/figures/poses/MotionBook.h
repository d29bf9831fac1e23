// Reads poses and motions from texts. A text defines poses, and the times at which a figure takes them.
// content/figures/motions/README.md tells how to write them. Dials (see Poser.h) describe a figure; a pose sets those that it names.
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
    float length = 1;  // seconds
    bool loops = false;
    PoseValues start = Standing();
    std::vector<MotionKey> keys;
    float breathe = 1, sway = 1;
    float speed = 1;    // how quickly the body follows the keys; 1 is usual
    float settles = 1;  // how soon it comes to rest; below 1, it overshoots farther
};

using DialValues = std::map<int, float>;  // of some dials

struct MotionBook {
    struct NamedPose {
        PoseValues dials;
        DialValues own;               // the dials that it sets; in a motion, it leaves the others alone
        std::vector<TextLine> lines;  // those that define this pose and the poses on which it builds
    };
    std::map<std::string, NamedPose, std::less<>> poses;
    std::map<std::string, Motion, std::less<>> motions;

    void Read(const std::vector<TextLine>& lines);  // raises an error with file and line
    void Read(const std::string& file) { Read(ReadLines(file)); }
    const Motion* Find(std::string_view name) const;  // null if there is none
    const Motion& Get(std::string_view name) const;   // raises an error instead
    const PoseValues& GetPose(std::string_view name) const;
};

// Reads all files of a folder, first poses.txt. If `stance` is given, "stand" means the pose "stand_STANCE" in the other files.
MotionBook ReadMotions(const std::string& folder, const std::string& stance = "");

}  // namespace tools::figures
