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

const std::vector<std::string>& BonePaths() {
    static const std::vector<std::string> paths = [] {
        std::vector<std::string> all{"MODEL_00/BODY_SCALE/BASE"};
        const std::string base = all.front(), chest = base + "/MUNE1/MUNE2";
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

void StartPoseMgr::FindBones() {
    for (size_t i = 0; i < BoneCount; ++i) bones[i] = Host()->Find(BonePaths()[i]);
}

void StartPoseMgr::OnWake() {
    FindBones();
    for (size_t i = 0; i < BoneCount; ++i)
        if (bones[i]) TRot[i] = bones[i]->place.LocalRotation();
    animator = Host()->Get<StateController>();
    SetEnabled(false);
}

void StartPoseMgr::Init(BoneLib::JointBodyHead* jbh, std::function<bool()> startOK) {
    frames = 0;
    SetEnabled(true);
    startOKFunc = std::move(startOK);
    animator->Play("Normal");
    animator->Evaluate();
    animator->speed = 0;
    FindBones();
    animator->SetEnabled(false);
    for (size_t i = 0; i < BoneCount; ++i)
        if (bones[i]) {
            IdelRot[i] = bones[i]->place.LocalRotation();
            bones[i]->place.SetLocalRotation(TRot[i]);
        }
    if (!jbh) return;
    BoneLib::JointBodyHead::MovePosition(*jbh, {});
    if (jbh->calcBone) jbh->calcBone->ExplictUpdate();
    BoneLib::JointBodyHead::RePosition(*jbh);
}

void StartPoseMgr::Stop() {
    frames = step;
    SetEnabled(false);
}

void StartPoseMgr::OnStep() {
    if (startOKFunc && !startOKFunc()) return;
    if (frames <= step) {
        for (size_t i = 0; i < BoneCount; ++i)
            if (bones[i]) bones[i]->place.SetLocalRotation(Maths::Slerp(TRot[i], IdelRot[i], float(frames) / step));
    } else {
        SetEnabled(false);
        animator->SetEnabled(true);
    }
    ++frames;
}

}  // namespace Ovra::Live
