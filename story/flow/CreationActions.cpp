/*
 * Creates the idols and the 3D room that a loaded story needs before it starts, and single idols
 * while it runs. The actions read the script from LumethScenarioLoader and leave the loaded idols
 * in ADVCharaManager, where the error check looks for failed ones. On a retry that check releases
 * and forgets them all, so that creation can begin afresh. Each action ends its state by finishing
 * it or by sending an event to the state machine.
 */
#include "story/flow/CreationActions.h"

#include <algorithm>

#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/draw/Layers.h"
#include "engine/motion/StateController.h"
#include "engine/motion/StateMachine.h"
#include "frame/data/TimeUtility.h"
#include "rooms/Room.h"
#include "rooms/RoomObjManager.h"
#include "rooms/WaitMonitor.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/RoomActors.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVManager.h"
#include "story/flow/CommuAssetBundle.h"

namespace Flowmark::Actions {

using namespace Ovra;

static SceneObject* CharacterGroup() { return ADVManager::Instance()->advRoot()->Find("Character"); }

// Collects each idol's poses without duplicates, in the order of the rows: "a", "b", "a" gives {a,
// b}. An idol that loads all motions gets nullopt instead, whatever single poses were found.
auto CharacterCreateBeforeScript::PosesOf(const ScenarioData& script) -> Poses {
    Poses poses;
    for (const Sequences& row : script.datas.CutRecord) {
        if (row.command != "actor_pose" && row.command != "actor_sit_pose") continue;
        auto& hers = poses.try_emplace(row.arg4, std::in_place).first->second;
        if (std::ranges::find(*hers, row.arg5) == hers->end()) hers->push_back(row.arg5);
    }
    // This has to be a second pass. If it were merged into the first, a later pose row of the same
    // idol would dereference the empty optional.
    for (const Sequences& row : script.datas.CutRecord)
        if (row.command == "actor_load_motion_all") poses[row.arg4] = std::nullopt;
    return poses;
}

void CharacterCreateBeforeScript::OnEnter(StateEntry entry) {
    characterList_.clear();
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    if (!loader->isLoaded) return entry.Finish();
    const Poses poses = PosesOf(*loader->loaded);
    poseCount = 0;
    // An idol with all poses counts as 0, since her number isn't known here.
    for (const auto& [idol, hers] : poses) poseCount += hers ? hers->size() : 0;
    for (const Sequences& row : loader->loaded->datas.CutRecord) {
        const bool isLoaded = row.command == "actor_load_character" || row.command == "actor_load_character_v2";
        if (!isLoaded && row.command != "actor_create_character") continue;
        CharacterDescriptor wish;
        wish.id = row.arg6;
        wish.mode = CharacterDescriptor::Mode::Commu;
        wish.use_model_bundle = CharacterDescriptor::UseModelBundle::Use;
        wish.costumeName = row.arg7;
        wish.costumeNumber = row.Int(8);
        wish.costumeVariation = row.arg9;
        wish.sceneObjectName = isLoaded ? ADVCharacter::GetSceneObjectName(row.arg6, row.Int(5)) : row.arg5;
        const auto hers = poses.find(row.arg4);
        // Three cases are kept apart: an idol without pose rows gets an empty list, one with pose
        // rows gets just those, and nullopt passes on the wish for all.
        wish.commu.use_poses = hers == poses.end() ? std::vector<std::string>() : hers->second;
        Character* character = CharacterManager::Instance()->CreateCharacter(wish);
        characterList_.push_back(character);
        // Idols from "actor_create_character" aren't registered, so the layer loop in OnStep and
        // the release on a retry don't reach them.
        if (isLoaded) ADVCharaManager::AddCharacter({.Idle6ID = row.arg4, .SetId = row.Int(5), .Character = character});
    }
    // With no idol requested the action is over; otherwise OnStep ends it.
    if (characterList_.empty()) entry.Finish();
}

void CharacterCreateBeforeScript::OnStep() {
    // A reference that is empty counts as done, or it would hold up the story forever. Ready
    // doesn't mean successful; CharacterErrorDetectAction deals with failures.
    if (!std::ranges::all_of(characterList_, [](const Ref<Character>& one) { return !one || one->IsReady(); })) return;
    for (const Ref<Character>& one : characterList_)
        if (one) one->Host()->SetParent(CharacterGroup());
    for (const ADVCharacter& one : ADVCharaManager::GetCharacterAll())
        if (one.Character) one.SetLayer("layer1");
    Finish();
}

void RoomCreateBeforeScript::OnEnter(StateEntry entry) {
    const Ref<LumethScenarioLoader> loader = Owner()->Get<LumethScenarioLoader>();
    // One "actor_3d_bg" row is enough to load the room. Without a script or such a row the graph
    // moves on at once.
    if (loader->isLoaded && !CommuAssetBundleUtility::Named(*loader->loaded, "actor_3d_bg").empty()) StartRoutine(Load());
    else Send("next");
}

Routine RoomCreateBeforeScript::Load() {
    using Lumeth::Home::WaitMonitor;
    // The monitor has to exist before the room is loaded, as Settled is awaited right after it.
    ADVManager::Instance()->Host()->GetOrAdd<WaitMonitor>();
    co_await RoomObjManager::Init();
    co_await RoomManager::Init();
    // The local hour decides the time of day at which the room is shown.
    const int hour = TimeUtility::GetNowTime().ToLocal().Hour();
    try {
        co_await RoomManager::LoadRoomScene(Wanted::OrBack, std::make_shared<RoomManager::CreateParam>(RoomOfStories, RoomManager::CreateMode::ADV,
                                                                                                       RoomManager::Hour2TimeOfDay(hour)));
        co_await WaitMonitor::Settled();
    } catch (...) {  // the story can be read without the room
        LogFailure("the loading of a 3D set", nullptr);
    }
    // There may be no room after a failed load; "next" is sent all the same.
    if (const Room* room = RoomManager::GetRoom(RoomOfStories)) {
        room->GetSceneObject()->place.SetLocalEuler({0, 180, 0});  // the story's camera looks along -z, the home's along +z
        // The doors stay closed until an actor of the story opens them.
        if (const auto doors = room->GetSceneObject()->Get<StateController>()) doors->SetEnabled(false);
    }
    Send("next");
}

void CharacterErrorDetectAction::OnEnter(StateEntry) {
    if (!ADVCharaManager::IsError()) return Send("next");
    // The answer comes later, so the callback holds a reference to the machine and not to this
    // action.
    ADVManager::Instance()->AskToRetry("common_popup_btn_top", [machine = Ref<StateMachine>(&Machine())] {
        for (const ADVCharacter& one : ADVCharaManager::GetCharacterAll())  // the retry creates all idols again
            if (one.Character) one.Character->ReleaseByForce();
        // Clearing comes after the release, because the loop above reads the same list.
        ADVCharaManager::Clear();
        machine->Send("retry");
    });
}

void CreateCharacterAction::OnEnter(StateEntry entry) {
    if (auto row = CommuCommandSequence::Instance()->GetCurrentCommand<CreateCharacterCommand>()) StartRoutine(Make(std::move(row), entry));
    else entry.Finish();
}

// The command and the entry are taken by value, so both stay valid while the coroutine waits.
Routine CreateCharacterAction::Make(std::shared_ptr<CreateCharacterCommand> row, StateEntry entry) {
    CharacterDescriptor wish;
    wish.id = row->cid;
    wish.mode = CharacterDescriptor::Mode::Commu;
    wish.sceneObjectName = row->sceneObjectName;
    const Ref<Character> character = CharacterManager::Instance()->CreateCharacter(wish);
    co_await Until([&] { return !character || character->IsReady(); });
    // If the creation fails, the idol is left out and the state still finishes, so the story goes
    // on.
    if (character && character->GetCreationResult() == CharacterResult::ID::Success) {
        character->Host()->SetParent(CharacterGroup());
        character->SetPosition(row->position);
        Layers::Set(*character->Host(), row->layername);
        character->SetAngle(row->angleY);
        // Made visible last, so that she isn't seen before she is placed and turned.
        character->SetVisible(true);
    }
    entry.Finish();
}

}  // namespace Flowmark::Actions

DESCRIBE(Flowmark::Actions::CharacterCreateBeforeScript)
DESCRIBE(Flowmark::Actions::RoomCreateBeforeScript)
DESCRIBE(Flowmark::Actions::CharacterErrorDetectAction)
DESCRIBE(Flowmark::Actions::CreateCharacterAction)
