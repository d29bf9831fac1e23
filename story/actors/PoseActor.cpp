/*
 * Turns rows for poses, entrances and exits into calls on the idol's current CharacterActorCommu.
 * One class serves both kinds of row, and type_ decides how the arguments are read. The skip logic
 * below uses the same actors to bring the idols to where the cut would have left them.
 */
#include "story/actors/PoseActor.h"

#include <algorithm>

#include "chara/actors/CharacterActorCommu.h"
#include "chara/runtime/Character.h"
#include "story/actors/ADVCharaManager.h"
#include "story/engine/Cut.h"

namespace Ovra {

using Type = PoseActor::PoseActionType;

static const CutRow pose({"actor_pose", "actor_sit_pose"},
                         [](const Sequences& row, Cut& cut) { AddTo(cut, std::make_unique<PoseActor>(row, Type::SetPose)); });
static const CutRow inOut({"actor_in_out"}, [](const Sequences& row, Cut& cut) { AddTo(cut, std::make_unique<PoseActor>(row, Type::InOut)); });

// The sixth argument is a whole number for a pose but seconds for a way in or out. The field that
// isn't used stays 0.
PoseActor::PoseActor(const Sequences& row, PoseActionType type) : ICutActorInterface(row), mSceneObjectName(row.arg4), type_(type), what_(row.arg5) {
    if (type == Type::SetPose) poseType_ = row.Int(6);
    else startSeconds_ = row.Float(6);
}

void PoseActor::Execute(bool isDirect) const {
    CharacterActorCommu* actor = ADVCharaManager::GetCurrentActor(mSceneObjectName);
    if (!actor) return;
    if (type_ == Type::SetPose) {
        actor->SetPose(what_, isDirect || poseType_ == 1);
        return;
    }
    const bool isLeft = what_.ends_with("_LEFT");
    if (!isLeft && !what_.ends_with("_RIGHT")) return;
    const auto direction = isLeft ? CharacterActorCommu::InOutDirection::Left : CharacterActorCommu::InOutDirection::Right;
    // Cuts at the last underscore: "RUN_OUT_RIGHT" gives "RUN_OUT" and the direction Right.
    const std::string way = what_.substr(0, what_.rfind('_'));
    // A direct "RUN_OUT" uses PlayGoOut, because only that call takes isDirect. Ways in are played
    // alike in both cases.
    if (way == "IN") actor->PlayComeIn(direction, startSeconds_);
    else if (way == "RUN_IN") actor->PlayRunComeIn(direction, startSeconds_);
    else if (way == "OUT" || (way == "RUN_OUT" && isDirect)) actor->PlayGoOut(direction, startSeconds_, isDirect);
    else if (way == "RUN_OUT") actor->PlayRunGoOut(direction, startSeconds_);
}

void ADVPoseSkipLogic::SkipAll() {
    for (const ADVCharacter& one : ADVCharaManager::GetCharacterAll())
        if (auto* actor = one.Active && one.Character ? one.Character->GetActor<CharacterActorCommu>() : nullptr) actor->Skip();
}

void ADVPoseSkipLogic::Execute() {
    const Cut* cut = CutManager::CurrentCut();
    if (!cut) return;
    std::vector<PoseActor*> waiting;
    for (const auto& actor : cut->mADVActorList.Actors)
        if (auto* pose = dynamic_cast<PoseActor*>(actor.get()); pose && !pose->isExit) waiting.push_back(pose);
    // Later poses must be applied last, so that they win. The stable sort keeps the list's order
    // among actors with the same first frame.
    std::ranges::stable_sort(waiting, {}, &PoseActor::from_cut);
    for (PoseActor* pose : waiting) {
        // Actors that have already entered aren't applied again, but they are still marked as
        // finished and their idol's sway is reset.
        if (!pose->isEnter) CallActor(*pose, &ICutActorInterface::onSkip);
        pose->isEnter = pose->isExit = true;
        if (Character* character = ADVCharaManager::GetCurrentCharacter(pose->mSceneObjectName)) character->ResetSway();
    }
}

}  // namespace Ovra
