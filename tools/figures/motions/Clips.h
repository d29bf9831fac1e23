// Makes clips, which the program plays, from poses.
#pragma once
#include "engine/motion/Clip.h"
#include "tools/figures/motions/Playing.h"

namespace tools::figures {

Asset<Clip> MakeClip(const std::string& name, const Frames& frames);
void WriteClip(const std::string& folder, const std::string& name, const Frames& frames);

// Writes the clips of one bundle.
class ClipBundle {
public:
    // Idols of a pose set have clips of their own, whose names end with the set's, where the usual ones begin or end at rest.
    ClipBundle(std::string folder, std::string name, const Manner& manner, std::string set = "")
        : folder_(std::move(folder)), name_(std::move(name)), set_(std::move(set)), manner_(manner) {}

    void Add(std::string clip, const Frames& frames) {
        if (!set_.empty()) clip += "_" + set_;
        WriteClip(folder_ + "/" + name_ + ".engine3d", clip, frames);
        clips_ += " " + clip;
    }
    void Add(const std::string& clip, const Motion& motion) { Add(clip, Frames{.poses = Played(motion, manner_), .loops = motion.loops}); }
    void AddForAll(const std::string& clip, const Motion& motion) {
        if (set_.empty()) Add(clip, motion);
    }
    std::string Line() const { return name_ + ".engine3d" + clips_ + "\n"; }  // for the lists that name each bundle's clips

private:
    std::string folder_, name_, set_, clips_;
    Manner manner_;
};

}  // namespace tools::figures
