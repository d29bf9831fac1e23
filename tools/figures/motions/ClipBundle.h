// Writes the clips of one bundle.
#pragma once
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Playing.h"

namespace tools::figures {

class ClipBundle {
public:
    // Idols of a pose set have clips of their own, whose names end with the set's, where the usual ones begin or end at rest.
    ClipBundle(std::string folder, std::string name, const Manner& manner, std::string set = "")
        : folder_(std::move(folder)), name_(std::move(name)), set_(std::move(set)), manner_(manner) {}

    void Add(std::string clip, const std::vector<PoseValues>& frames, bool loops, float framesPerSecond = FramesPerSecond) {
        if (!set_.empty()) clip += "_" + set_;
        WriteClip(folder_ + "/" + name_ + ".engine3d", clip, frames, framesPerSecond, loops);
        clips.push_back(clip);
    }
    void Add(const std::string& clip, const Motion& motion) { Add(clip, Played(motion, manner_), motion.loops); }
    void AddForAll(const std::string& clip, const Motion& motion) {
        if (set_.empty()) Add(clip, motion);
    }

    // A line for the lists that name each bundle's clips.
    std::string Line() const {
        std::string line = name_ + ".engine3d";
        for (const std::string& clip : clips) line += " " + clip;
        return line + "\n";
    }
    const Manner& Way() const { return manner_; }
    std::vector<std::string> clips;

private:
    std::string folder_, name_, set_;
    Manner manner_;
};

}  // namespace tools::figures
