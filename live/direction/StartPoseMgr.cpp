/*
 * Leads a body from the pose it has on waking into the "Normal" motion. OnWake records the
 * starting rotations and must run before Init, which records the target rotations and puts the
 * body back. OnStep then blends between the two once the start is allowed, and finally gives the
 * bones back to the StateController. Bones are matched by index across bones_, tRot_ and idleRot_.
 */
#include "live/direction/StartPoseMgr.h"

#include <string>
#include <vector>

#include "chara/model/CalcBone.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/Maths.h"
#include "engine/motion/StateController.h"

DESCRIBE(Ovra::Live::StartPoseMgr)

namespace Ovra::Live {

namespace {

// Built once, on the first call. The order fixes the index of each bone, and the list must hold at
// least BoneCount paths.
const std::vector<std::string>& BonePaths() {
    static const std::vector<std::string> paths = [] {
        std::vector<std::string> all{"MODEL_00/BODY_SCALE/BASE"};
        const std::string base = all.front(), chest = base + "/MUNE1/MUNE2";
        // Adds one path for each name, each below the one before, and returns the deepest so that
        // further chains can hang from it. From the chest, "KUBI" and "ATAMA" add chest/KUBI and
        // chest/KUBI/ATAMA.
        const auto chain = [&](std::string path, std::initializer_list<const char*> names, const char* side) {
            for (const char* name : names) all.push_back(path += std::string("/") + name + side);
            return path;
        };
        chain(base, {"MUNE1", "MUNE2"}, "");
        for (const char* side : {"_L", "_R"}) {
            const std::string hand = chain(chest, {"SAKOTSU", "KATA", "UDE", "TE"}, side);
            for (const char* finger : {"OYA", "HITO", "NAKA"}) {
                const std::string name = finger;
                chain(hand, {(name + "3").c_str(), (name + "2").c_str(), (name + "1").c_str()}, side);
            }
            const std::string outer = chain(hand, {"KUKO"}, side);
            chain(outer, {"KUSU3", "KUSU2", "KUSU1"}, side);
            chain(outer, {"KO3", "KO2", "KO1"}, side);
        }
        chain(chest, {"KUBI", "ATAMA"}, "");
        const std::string hips = chain(base, {"KOSHI"}, "");
        for (const char* side : {"_L", "_R"}) chain(hips, {"MOMO", "HIZA", "ASHI", "TSUMASAKI"}, side);
        return all;
    }();
    return paths;
}

}  // namespace

// A bone that the model lacks stays null, which the loops over bones_ check for.
void StartPoseMgr::FindBones() {
    for (size_t i = 0; i < BoneCount; ++i) bones_[i] = Host()->Find(BonePaths()[i]);
}

void StartPoseMgr::OnWake() {
    FindBones();
    for (size_t i = 0; i < BoneCount; ++i)
        if (bones_[i]) tRot_[i] = bones_[i]->place.LocalRotation();
    animator_ = Host()->Get<StateController>();
    SetEnabled(false);
}

// The order matters: the controller has to pose the body before idleRot_ is read, and is disabled
// before the starting pose is restored, so that it doesn't overwrite the blend.
void StartPoseMgr::Init(BoneLib::JointBodyHead* jbh, std::function<bool()> startOK) {
    frames_ = 0;
    SetEnabled(true);
    startOKFunc_ = std::move(startOK);
    animator_->Play("Normal");
    animator_->Evaluate();
    animator_->speed = 0;
    FindBones();
    animator_->SetEnabled(false);
    for (size_t i = 0; i < BoneCount; ++i)
        if (bones_[i]) {
            idleRot_[i] = bones_[i]->place.LocalRotation();
            bones_[i]->place.SetLocalRotation(tRot_[i]);
        }
    // The JointBodyHead is optional; the blend is already prepared here.
    if (!jbh) return;
    BoneLib::JointBodyHead::MovePosition(*jbh, {});
    if (jbh->calcBone) jbh->calcBone->ExplictUpdate();
    BoneLib::JointBodyHead::RePosition(*jbh);
}

void StartPoseMgr::Stop() {
    frames_ = step;
    SetEnabled(false);
}

void StartPoseMgr::OnStep() {
    // While the start isn't allowed, frames_ stands still and the pose stays. Without a function,
    // the blend starts at once.
    if (startOKFunc_ && !startOKFunc_()) return;
    // Includes step itself, so that the blend reaches the target in full. With a step of 10,
    // eleven calls go from 0/10 to 10/10, and the twelfth hands over.
    if (frames_ <= step) {
        for (size_t i = 0; i < BoneCount; ++i)
            if (bones_[i]) bones_[i]->place.SetLocalRotation(Maths::Slerp(tRot_[i], idleRot_[i], float(frames_) / step));
    } else {
        SetEnabled(false);
        animator_->SetEnabled(true);
    }
    ++frames_;
}

}  // namespace Ovra::Live
