/*
 * Builds a small stage in code and fills rows of buttons that create idols in the various modes
 * and make them act. A choice of mode goes through Show, which ends the routine in progress,
 * releases the current idol and starts Make. Make waits until the new idol is ready and then lists
 * the actions for her mode. The action buttons look up her actor at each click, so they do nothing
 * if she is gone or has another kind of actor.
 */
#include "debug/ActorTrial.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "chara/actors/CharacterActorCommu.h"
#include "chara/actors/CharacterActorEtc.h"
#include "chara/actors/CharacterActorGasha.h"
#include "chara/actors/CharacterActorLogin.h"
#include "chara/actors/CharacterActorLumeth.h"
#include "chara/actors/CharacterManager_Commu.h"
#include "chara/acts/ActSequence.h"
#include "chara/acts/LumethActPointData.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/LumethPathData.h"
#include "chara/acts/Script.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/FaceCtrl.h"
#include "chara/runtime/ModelMetrics.h"
#include "debug/LiveTrial.h"
#include "debug/TrialRow.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "shell/views/ViewManager.h"
#include "story/actors/CommuCharaManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using namespace CharaLumethActScript;

TrackPtr MakeTrack(std::string clip, std::vector<TrackCommand> commands = {}) {
    return std::make_shared<Track>(Track{clip, clip, std::move(commands)});
}

// A sample script: an act for gashas, an act for the home, and a reaction to a touch.
ScriptPtr MakeScript() {
    auto script = std::make_shared<Script>();
    // Sets whichever face number is passed, not just a smile, at the given time within the loop.
    const auto smile = [](float time, int face) { return TrackCommand::CreateExpressionCommand(TrackFrameSpace::InLoop, time, face); };
    auto shine = std::make_shared<Act>();
    shine->name = "shine";
    shine->type = ActType::Gasha;
    shine->start = MakeTrack("@ca10", {smile(0, 8)});
    shine->loops = {{TrackUsage::BaseLoop, MakeTrack("@cp08", {smile(0, 6)})}};
    script->Add(shine);

    auto stretch = std::make_shared<Act>();
    // Make and the "act" button refer to this act by its name, so the three strings must agree.
    // Its type stays at Act's default.
    stretch->name = "stretch";
    stretch->start = MakeTrack("zoq_standd_stretch_str_ver01");
    stretch->loops = {{TrackUsage::BaseLoop, MakeTrack("zoq_standd_stretch_lop_ver01", {smile(0, 4)})}};
    stretch->end = MakeTrack("zoq_standd_stretch_end_ver01", {smile(0, 1)});
    script->Add(stretch);

    auto touched = std::make_shared<TouchReaction>();
    // The "touch" button asks for the reaction by this name.
    touched->name = "touched";
    touched->purpose = TouchReactionPurpose::General;
    touched->start = MakeTrack("zoq_standd_notice_str_ver01", {smile(0, 14)});
    touched->loop = MakeTrack("zoq_standd_notice_lop_ver01", {smile(0, 5)});
    touched->end = MakeTrack("zoq_standd_notice_end_ver01");
    script->touch_reactions.push_back(touched);
    return script;
}

}  // namespace

Routine ActorTrial::OnInitialize() {
    // An empty status list is taken as a sign that the login is still to be done.
    if (SongUtility::GetStatusList().empty()) co_await LiveTrial::Login();
    MakeStage();
    // Must be set before the first Show, since Make puts the script into each descriptor.
    script_ = MakeScript();
    // The first entry is spelled out as std::pair so that the type of the list can be deduced. The
    // bare braces of the others are then converted to it.
    for (const auto& [name, mode] : {std::pair("Story", Mode::Commu),
                                     {"Home", Mode::Lumeth},
                                     {"Gasha", Mode::Gasha},
                                     {"Title", Mode::Login},
                                     {"Screens", Mode::Etc},
                                     {"Any clip", Mode::Test}})
        AddTrialRow(row, modes, name, [this, mode] { Show(mode); });
    AddTrialRow(row, modes, "Next idol", [this] {
        const auto& ids = CharacterManager::GetCharaIDs();
        // After the last id comes the first again: with three ids, index 2 gives (2 + 1) % 3 = 0.
        idol = ids[(std::ranges::find(ids, idol) - ids.begin() + 1) % ids.size()];
        // The next idol appears in the mode of the current one, or in the story mode if there is
        // none.
        Show(character_ ? character_->GetDescriptor().mode : Mode::Commu);
    });
    AddTrialRow(row, modes, "Sleep", [this] {
        // The cache is switched on before the release, and "Wake" then goes on only if it finds
        // her asleep.
        CharacterManager::Instance()->SetUseCache(true);
        if (character_) character_->Release();
    });
    AddTrialRow(row, modes, "Wake", [this] {
        if (!character_ || !character_->IsSleep()) return;
        // She is requested again with her own old descriptor. The cache is switched off only after
        // that.
        character_ = CharacterManager::Instance()->CreateCharacter(character_->GetDescriptor());
        character_->SetVisible(true);
        CharacterManager::Instance()->SetUseCache(false);
    });
    AddTrialRow(row, modes, "Near", [this] {
        isNear_ = !isNear_;
        camera_->Host()->place.SetPosition(isNear_ ? Vector3(0, 1.44f, 1.3f) : Vector3(0, 1.05f, 4.6f));
    });
    AddTrialRow(row, modes, "Keep her", [this] { Keep(); });
    AddTrialRow(row, modes, "In a screen", [] { ViewManager::Instance()->JumpView(ViewType::CostumeCheck); });
    AddTrialRow(row, modes, "Ten idols", [this] { making_ = StartRoutine(MakeTen()); });
    for (size_t i = 0; i < FaceCtrl::facialMenu.size(); ++i)
        AddTrialRow(row, faces, std::string(FaceCtrl::facialMenu[i]), [this, i] {
            // Expressions count from 1 but the menu from 0, so the first button sets expression 1.
            if (character_ && character_->GetActor()) character_->GetActor()->SetExpression(int(i) + 1);
        });
    Show(Mode::Test);
}

void ActorTrial::MakeStage() {
    stage_ = SceneObject::Create("Stage");
    SceneObject* eye = SceneObject::Create("Camera", stage_);
    eye->place.SetPosition({0, 1.05f, 4.6f});
    // The camera stands at z = 4.6, so the half turn makes it look back at the origin, where a new
    // idol stands.
    eye->place.SetEuler({3, 180, 0});
    camera_ = eye->Add<Camera>();
    camera_->order = -10;
    camera_->fieldOfView = 26;
    camera_->background = {0.84f, 0.9f, 0.96f, 1};
    path_ = MakePath();
}

// A path that ends where it begins.
Ref<Lumeth::LumethPath> ActorTrial::MakePath() {
    SceneObject* end = SceneObject::Create("End", stage_);
    auto* point = end->Add<Lumeth::LumethActPointData>();
    auto* data = SceneObject::Create("Way", stage_)->Add<Lumeth::LumethPathData>();
    data->nodes = {{0, 0, 0}, {0.9f, 0, -0.9f}, {0, 0, -2}, {-0.9f, 0, -1}, {0, 0, 0}};
    // Init looks for the end point under this name, so it must equal the key in the map passed
    // below.
    data->endActPointName = "end";
    auto* made = SceneObject::Create("Path", stage_)->Add<Lumeth::LumethPath>();
    made->Init(*data, {{"end", point}}, false);
    return made;
}

// Moves the idol aside, where she stays to be compared with the next ones.
void ActorTrial::Keep() {
    if (!character_) return;
    // Counts up to the first number that is still free for this idol, so that earlier copies of
    // her stay registered.
    size_t kept = 0;
    while (CommuCharaManager::FindCharacter(idol, kept)) ++kept;
    CommuCharaManager::AddCharacter(idol, kept, character_.Get());
    // Copies go alternately right and left, and further out after each pair: numbers 0 to 3 give x
    // = 0.7, -0.7, 1.4 and -1.4.
    character_->SetPosition({(kept % 2 ? -0.7f : 0.7f) * float(kept / 2 + 1), 0, 0});
    const Mode mode = character_->GetDescriptor().mode;
    // Show releases whatever character_ refers to, so it is cleared to spare the idol just kept.
    // Her mode has to be read before that.
    character_ = nullptr;
    Show(mode);
}

void ActorTrial::Show(Mode mode) {
    // The old routine is stopped first, or it could wake up from its wait and go on with an idol
    // who is being replaced.
    making_.Stop();
    if (character_) character_->ReleaseByForce();
    making_ = StartRoutine(Make(mode));
}

Routine ActorTrial::Make(Mode mode) {
    // The old buttons belong to the former mode. New ones come only at the end, so the list stays
    // empty if the creation fails.
    for (SceneObject* old : actions->Children()) Destroy(old);
    CharacterDescriptor desc;
    desc.id = idol;
    desc.mode = mode;
    // The settings for the home and gashas are filled in whatever the mode is, so one descriptor
    // serves them all.
    desc.lumeth->script = desc.gasha->script = script_;
    desc.lumeth->require_acts = {"stretch"};
    desc.gasha->act = "shine";
    if (const auto own = CharacterManager::Instance()->Commu().GetPoseSet(idol); own && mode == Mode::Commu) {
        const auto sets = CharacterManager_Commu::GetDefaultPoseSets(own->category);
        // Wraps the counter that "next set" increases without limit. With four default sets it
        // runs from 0 to 4: 3 picks sets[2], and 5 becomes 0, the idol's own set.
        poseSet %= int(sets.size()) + 1;
        desc.commu.pose_set = poseSet ? std::make_shared<CommuPoseSet>(sets[size_t(poseSet) - 1]) : own;
        Log::Info("Poses: " + desc.commu.pose_set->name);
    }
    CharacterManager::Instance()->RegisterCamera(camera_);
    character_ = CharacterManager::Instance()->CreateCharacter(desc);
    // Also ends if the idol is destroyed while she loads, since the routine would otherwise wait
    // forever.
    co_await Until([this] { return !character_ || character_->IsReady(); });
    if (!character_) co_return;
    character_->SetVisible(character_->GetCreationResult() == CharacterResult::ID::Success);
    Log::Info(Format("{0}: {1}, {2} vertices", idol, DescribeEnum(CharacterResult::ID()).NameOf(int(character_->GetCreationResult())),
                     CalcModelVertexCount(*character_->Host())));
    // She was made visible only on success, so this leaves a failed idol without actions, though
    // her result has been logged.
    if (!character_->IsVisible()) co_return;
    ListActions(mode);
}

void ActorTrial::ListActions(Mode mode) {
    // Actor is deduced from the parameter of the function pointer. The callers therefore write +
    // before their lambdas, which turns them into plain pointers; a lambda itself would not match
    // here.
    const auto add = [this]<class Actor>(const std::string& name, void (*act)(Actor&)) {
        AddTrialRow(row, actions, name, [this, act] {
            if (auto* actor = character_ ? character_->GetActor<Actor>() : nullptr) act(*actor);
        });
    };
    using Commu = CharacterActorCommu;
    using Home = CharacterActorLumeth;
    using Title = CharacterActorLogin;
    switch (mode) {
        case Mode::Commu:
            for (const auto& pose : CharacterManager_Commu::GetPoses())
                AddTrialRow(row, actions, std::string(pose.name), [this, name = pose.name] {
                    if (auto* actor = character_ ? character_->GetActor<Commu>() : nullptr) actor->SetPose(name);
                });
            AddTrialRow(row, actions, "next set", [this] {
                // Make brings the number back into range, because only there is the count of sets
                // for this idol known.
                ++poseSet;
                Show(Mode::Commu);
            });
            add("yes", +[](Commu& actor) { actor.PlayYes(); });
            add("no", +[](Commu& actor) { actor.PlayNo(); });
            add("in", +[](Commu& actor) { actor.PlayComeIn(Commu::InOutDirection::Right); });
            add("out", +[](Commu& actor) { actor.PlayGoOut(Commu::InOutDirection::Left); });
            add("run in", +[](Commu& actor) { actor.PlayRunComeIn(Commu::InOutDirection::Left); });
            add("skip", +[](Commu& actor) { actor.Skip(); });
            add(
                "talk", +[](Commu& actor) {
                    actor.SetLipMode(actor.GetLipMode() == CharacterLipMode::Mumble ? CharacterLipMode::Close : CharacterLipMode::Mumble);
                });
            break;
        case Mode::Lumeth:
            // Needs path_ and thus a capture, which the function pointers taken by add can't have.
            AddTrialRow(row, actions, "walk", [this] {
                if (auto* actor = character_ ? character_->GetActor<Home>() : nullptr) actor->StartMove(path_);
            });
            // Turns on from the current angle, so repeated clicks from 0 aim at 120 and then 240,
            // while "face" below aims at the fixed angle 0.
            add("turn", +[](Home& actor) { actor.StartTurn(actor.GetCharacter().GetAngle() + 120); });
            add("face", +[](Home& actor) { actor.StartTurn(0); });
            add("sit", +[](Home& actor) { actor.SitDown(Home::ActDirection::Right); });
            add("stand", +[](Home& actor) { actor.StandUp(Home::ActDirection::Right); });
            add("act", +[](Home& actor) { actor.PlayAct("stretch", std::make_shared<ActSequence>()); });
            add("end act", +[](Home& actor) { actor.PlayIdlePose(); });
            add("touch", +[](Home& actor) { actor.PlayTouchReaction("touched"); });
            break;
        case Mode::Gasha:
            add("play", +[](CharacterActorGasha& actor) { actor.PlayAct(); });
            add("skip", +[](CharacterActorGasha& actor) { actor.SkipToStationaryLoop(); });
            break;
        case Mode::Login:
            add("idle", +[](Title& actor) { actor.PlayIdlePose(); });
            add("walk", +[](Title& actor) { actor.PlayAct(Title::Act::Walk); });
            add("talk", +[](Title& actor) { actor.PlayAct(Title::Act::Talk_r); });
            add("greet", +[](Title& actor) { actor.PlayAct(Title::Act::StandToAisatsu); });
            break;
        case Mode::Etc:
            add("idle", +[](CharacterActorEtc& actor) { actor.PlayIdle(); });
            add("cheer", +[](CharacterActorEtc& actor) { actor.PlayResult(); });
            break;
        // Mode::Test ends up here and gets just the two buttons for the eyes below.
        default: break;
    }
    // These take the base class of the actors, so they are offered in all modes.
    add("look left", +[](CharacterActorBase& actor) { actor.SetEyeDirectionByRate(-1, 0); });
    add("look ahead", +[](CharacterActorBase& actor) { actor.StopEyeDirectionControl(0.3f); });
}

Routine ActorTrial::MakeTen() {
    if (character_) character_->ReleaseByForce();
    camera_->Host()->place.SetPosition({0, 1.2f, 6.4f});
    const auto manager = CharacterManager::Instance();
    std::vector<Ref<Character>> all;
    const auto& ids = CharacterManager::GetCharaIDs();
    for (int i = 0; i < 10; ++i) {
        CharacterDescriptor desc;
        desc.id = ids[i];
        desc.mode = Mode::Commu;
        desc.commu.use_poses = {"p02"};
        all.push_back(manager->CreateCharacter(desc));
        // Two rows of five, centered on x = 0: idol 0 stands at x = -1.24 in front, and idol 7 at
        // x = 0 in the row behind, at z = -0.9.
        all.back()->SetPosition({(i % 5 - 2) * 0.62f, 0, i < 5 ? 0.0f : -0.9f});
    }
    // Waits for all of them so that they appear together. A reference that has become null counts
    // as done, or one lost idol would block the rest.
    co_await Until([&all] { return std::ranges::all_of(all, [](const Ref<Character>& one) { return !one || one->IsReady(); }); });
    for (const Ref<Character>& one : all)
        if (one && one->GetCreationResult() == CharacterResult::ID::Success) one->SetVisible(true);
}

Routine ActorTrial::OnTerminate() {
    // Stopped before the idols are released, so that no routine goes on creating or showing them
    // meanwhile.
    making_.Stop();
    const auto manager = CharacterManager::Instance();
    // Goes through the manager to reach the kept idols and the ten as well, which character_
    // doesn't refer to. Counting down keeps the remaining indices valid if a release shortens the
    // list.
    for (int i = manager->GetCharacterCount(); i-- > 0;) manager->GetCharacter(i)->ReleaseByForce();
    CommuCharaManager::Clear();
    manager->ReleaseResources();
    Destroy(stage_);
    co_return;
}

}  // namespace Ovra

DESCRIBE(Ovra::ActorTrial, FIELDS(row, modes, actions, faces, idol))
