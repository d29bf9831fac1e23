// Creates characters: one at a time, over several frames.
#include "assets/AssetBundleManager.h"
#include "chara/actors/CharacterActorCommu.h"
#include "chara/actors/CharacterActorEtc.h"
#include "chara/actors/CharacterActorGasha.h"
#include "chara/actors/CharacterActorLogin.h"
#include "chara/actors/CharacterActorLumeth.h"
#include "chara/actors/CharacterActorTest.h"
#include "chara/actors/CharacterManager_Lumeth.h"
#include "chara/model/CharacterAnimationEvent.h"
#include "chara/model/CharacterDrawInfo.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/PartsAssembler.h"
#include "chara/model/SwayFileIO.h"
#include "chara/runtime/BundleBatch.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/CharacterState.h"
#include "chara/runtime/ColorVariation.h"
#include "engine/motion/StateController.h"

namespace Ovra {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
using CharaInternal::BundleBatch;
using Mode = CharacterDescriptor::Mode;
using Result = CharacterResult::ID;
using UseModelBundle = CharacterDescriptor::UseModelBundle;

namespace {

constexpr const char* ShadowBundle = "chara_shadow";

bool UsesBundles(const CharacterDescriptor& desc) { return desc.use_model_bundle != UseModelBundle::NotUse; }

// Returns the first object below root whose name begins with start, or null. The walk ends as soon
// as the callback returns true. The root itself doesn't count.
SceneObject* FindStartingWith(SceneObject& root, std::string_view start) {
    SceneObject* found = nullptr;
    root.Walk(Search::All, [&](SceneObject& object) {
        if (&object != &root && object.Name().starts_with(start)) found = &object;
        return found != nullptr;
    });
    return found;
}

// Makes a missing node as a child of parent, so the result is never null and callers can use it
// directly.
SceneObject* FindOrMake(SceneObject& parent, const char* name) {
    SceneObject* found = parent.Find(name);
    return found ? found : SceneObject::Create(name, &parent);
}

// Holds the models' bundles during the creation, and unloads them even if it fails.
struct ModelBundles {
    Asset<Bundle> head, body;

    ModelBundles() = default;
    // A copy would hold the same bundles and unload them a second time.
    ModelBundles(const ModelBundles&) = delete;
    ~ModelBundles() { Unload(); }

    // Each handle is emptied before its bundle is unloaded, so MakeFigure() can call this early
    // and the destructor then finds nothing left to do.
    void Unload() {
        for (Asset<Bundle>* bundle : {&head, &body})
            if (const Asset<Bundle> loaded = std::exchange(*bundle, nullptr))
                AssetBundleManager::UnloadAssetBundle(loaded, AssetBundleTag::Chara_Model);
    }
};

// Null without a bundle. Otherwise looks for a text named after the asset, with ".draw_info" at
// the end.
Asset<TextAsset> DrawInfoText(const Asset<Bundle>& bundle, std::string_view asset) {
    return bundle ? bundle->Get<TextAsset>(std::string(AssetBundleManager::GetResourceName(asset)) + ".draw_info") : nullptr;
}

}  // namespace

// The results that each step of the creation passes to the following steps.
struct Character::Making {
    // This object lives inside Build(), so whatever it still holds is let go when the creation
    // ends, whether it succeeds or not.
    const Ref<CharacterManager> manager;
    Result result = Result::Success;
    std::vector<Loading<Clip>> clips = {};  // loaded in the background, while the models load
    std::optional<ColorVariationAssets> colors = {};
    ModelBundles models = {};
    Asset<Bundle> shadow = {};
    Asset<TextAsset> headInfo = {}, bodyInfo = {};
};

Routine Character::Create() {
    const Ref<CharacterManager> manager = CharacterManager::Instance();
    // Nothing waits between this check and the mark on the next line, so two characters can't both
    // take the turn.
    co_await While([&] { return manager->IsNowCharacterCreating(); });
    manager->SetNowCharacterCreating(true, uid_);
    Result result = Result::Success;
    try {
        result = co_await Build(manager);
    } catch (...) {  // the creation must end: others wait for it
        LogFailure(("the making of " + state_->chr_id).c_str(), this);
        result = Result::Error;
    }
    // Must be stored before create_async_done is set, because OnStep() reads the result as soon as
    // it sees the flag.
    state_->creation_result = result;
    manager->SetNowCharacterCreating(false, uid_);
    // MakeFigure() switched the eyes off for the time of the creation.
    if (EyeTracking* eyes = GetEyeTracking()) eyes->SetEnabled(true);
    state_->create_async_done = true;
}

// Dance is the one mode without an actor, which is why the other methods check for null. Test
// takes the default branch.
std::unique_ptr<CharacterActorBase> Character::CreateActor() {
    switch (state_->desc->mode) {
        case Mode::Dance: return nullptr;
        case Mode::Lumeth: return std::make_unique<CharacterActorLumeth>(*this);
        case Mode::Login: return std::make_unique<CharacterActorLogin>(*this);
        case Mode::Commu: return std::make_unique<CharacterActorCommu>(*this);
        case Mode::Gasha: return std::make_unique<CharacterActorGasha>(*this);
        case Mode::Etc: return std::make_unique<CharacterActorEtc>(*this);
        default: return std::make_unique<CharacterActorTest>(*this);
    }
}

RoutineOf<CharacterResult::ID> Character::Build(Ref<CharacterManager> manager) {
    // The steps depend on this order: the actor decides which clips to load, the figure needs the
    // model bundles, the animation needs the figure, and drawing needs the nodes found by
    // Animate(). The first step that sets an error ends the creation.
    static constexpr Routine (Character::* steps[])(Making&) = {
        &Character::TakeActor, &Character::LoadModels, &Character::MakeFigure, &Character::Animate, &Character::PrepareDrawing,
    };
    // Waits while already holding the turn, so characters asked for during the manager's setup
    // still come one after another.
    co_await Until([&] { return manager->IsInitialSetupDone(); });
    if (manager->GetInitialSetupResult() != Result::Success) co_return Result::Error_ManagerFault;
    Making making{manager};
    for (const auto step : steps) {
        co_await (this->*step)(making);
        if (making.result != Result::Success) break;
    }
    co_return making.result;
}

// Looks up her physique and the paths of her models, creates her actor and loads its animation bundles.
Routine Character::TakeActor(Making& making) {
    const Ref<CharacterManager> manager = making.manager;
    State& s = *state_;
    CharacterDescriptor& desc = *s.desc;
    s.soul = manager->GetSoul(s.chr_id);
    s.assem_info = manager->GetPartsAssembler()->GetInfo(desc, true);
    s.headAssetName = s.assem_info.head_asset_name;
    s.bodyAssetName = s.assem_info.body_asset_name;
    // Without a scale of her own she gets 1, which is her size unchanged.
    s.heightScale = s.soul.bodyScale.ValueOr(1);
    s.commu_motion_category = manager->GetCommuMotionCategory(s.chr_id);
    s.actor = CreateActor();
    if (desc.mode == Mode::Lumeth) {
        co_await manager->StartRoutine(manager->Lumeth().CreateAnimBundleContentsAsync(desc.dispLoadProgressBar));
        // Without the controller's bundle, the lists of motions are missing, too.
        if (!manager->IsAnimatorControllerBundleLoaded(desc.mode)) co_return void(making.result = Result::Error_MotionBundleNotFound);
    }
    // Whatever the actor has registered with RegisterRequireAnimBundle() by the end of this call
    // is loaded next. Bundles registered later have to wait for StartReloadAnimBundle().
    if (s.actor) s.actor->OnCreate();
    co_await LoadAnimBundles(manager);
    for (const RequiredAnimBundle& required : s.require_anim_bundles) {
        const Asset<Bundle> bundle = manager->GetAnimBundle(required.name);
        // The cast to void lets one statement store the error and leave, as this routine returns
        // no value. The other steps do the same.
        if (!bundle) co_return void(making.result = Result::Error_MotionBundleNotFound);
        // Doesn't wait: Animate() does that once the models are there, so both loads share the
        // time.
        making.clips.push_back(bundle->GetAllInBackground<Clip>());
    }
}

Routine Character::LoadModels(Making& making) {
    State& s = *state_;
    const CharacterDescriptor& desc = *s.desc;
    ColorVariationAssets& colors = making.colors.emplace(s.assem_info, desc.dispLoadProgressBar, AssetBundleTag::Chara_Model);
    // Without bundles, the head, body and shadow stay null and are passed to the joints like that.
    if (!UsesBundles(desc)) co_return;
    if (!AssetBundleManager::IsInitCompleted()) co_await AssetBundleManager::InitDefaultSettings();
    co_await colors.LoadAsync();
    if (colors.creation_result != Result::Success) co_return void(making.result = colors.creation_result);

    const auto downloader = BundleBatch::Make({s.assem_info.head_bundle_name, s.assem_info.body_bundle_name, ShadowBundle},
                                              AssetBundleTag::Chara_Model, desc.dispLoadProgressBar);
    co_await downloader->Run();
    Asset<Bundle>&head = making.models.head, &body = making.models.body;
    head = BundleBatch::Get(*downloader, s.assem_info.head_bundle_name);
    body = BundleBatch::Get(*downloader, s.assem_info.body_bundle_name);
    making.shadow = BundleBatch::Get(*downloader, ShadowBundle);
    // A missing bundle is an error here only if bundles are forced. Otherwise null goes on to
    // MakeFigure(), which checks whether the figure is complete.
    if (desc.use_model_bundle == UseModelBundle::UseByForce) {
        if (!head) co_return void(making.result = Result::Error_HeadModelBundleNotFound);
        if (!body) co_return void(making.result = Result::Error_BodyModelBundleNotFound);
    }
    // A colour variation of kind Full brings a whole model, so its name and bundle take the place
    // of the normal ones. Other kinds leave them alone; MakeFigure() puts their textures on the
    // normal model.
    const auto takeWhole = [](const ColorVariationAsset& color, const std::vector<std::string>& names, std::string& name, Asset<Bundle>& bundle) {
        if (!color.is_require || color.contain != ColorVariationAsset::Contain::Full) return;
        name = names.front();
        bundle = color.bundles.front();
    };
    takeWhole(colors.head, s.assem_info.head_additional_asset_names, s.headAssetName, head);
    takeWhole(colors.body, s.assem_info.body_additional_asset_names, s.bodyAssetName, body);
}

Routine Character::MakeFigure(Making& making) {
    State& s = *state_;
    const CharacterDescriptor& desc = *s.desc;
    const Asset<Bundle>&head = making.models.head, &body = making.models.body;
    const auto info = std::make_shared<Live::DanceIdolInfo>();
    info->idolID = info->facialID = desc.id;
    info->headName = s.headAssetName;
    info->bodyName = s.bodyAssetName;
    info->EyeTracking = true;
    const auto joint = s.joint_body_head = std::make_shared<BoneLib::JointBodyHead>();
    co_await joint->InitializeAsync(CharacterManager::CreateUniqueName(), head, body, making.shadow, info, DropShadow::Shadow::CIRCLE, true);
    // If the body is there but the figure isn't complete, the head must be what is missing.
    if (!joint->IsComplete())
        co_return void(making.result = joint->body ? Result::Error_HeadModelBundleNotFound : Result::Error_BodyModelBundleNotFound);

    if (UsesBundles(desc)) {
        // The common textures come first, so that where a variation has the same texture, the
        // variation's stays.
        if (desc.costumeName == "sr" && body) ColorVariation::ReplaceCommonTextures(desc, body, *joint->GetBodyModelTop());
        ColorVariation::ReplaceTextures(desc, making.colors->head.bundles, *joint->GetHeadModelTop());
        ColorVariation::ReplaceTextures(desc, making.colors->body.bundles, *joint->GetBodyModelTop());
    }

    SceneObject& model = *joint->body;
    for (SkinnedShape* shape : model.GetAllBelow<SkinnedShape>(Search::ActiveOnly)) shape->SetEnabled(true);
    // From now on the root is the loaded model and no longer her own object. Animate() puts it
    // below her.
    s.model_go = &model;
    s.nodes.head_model = joint->GetHeadModelTop();
    s.nodes.body_model = joint->GetBodyModelTop();
    s.shadow_node = FindStartingWith(model, "sd_chara");
    s.light_map_node = FindStartingWith(model, "ltmap_chara");
    // Applies the latest wish to the new parts, since SetVisible() may have been called while
    // there was nothing to show.
    SetVisible(s.is_visible);
    joint->face->Init(making.manager->GetFaceBlendParam());
    // In dances, the automatic blinking stays off.
    joint->face->eyesBlink = desc.mode != Mode::Dance;
    if (EyeTracking* eyes = GetEyeTracking()) {
        eyes->SetTarget(EyeTracking::eyedirtype::FaceRel);
        // Create() switches them on again at the end, even if a later step fails.
        eyes->SetEnabled(false);
    }
    co_await NextFrame();

    // Reads from the head and body bundles, so it has to come before they are unloaded below.
    co_await BoneLib::SwayFileIO::ImportAsync(joint, head, body, s.headAssetName, s.bodyAssetName, s.chr_id);
    co_await NextFrame();
    // The texts are taken now because CreateDrawer() needs them after the bundles have gone. The
    // names are those of the models really used, which may belong to a colour variation.
    making.headInfo = DrawInfoText(head, s.headAssetName);
    making.bodyInfo = DrawInfoText(body, s.bodyAssetName);
    // Unloads the bundles as soon as nothing more is read from them, instead of holding them until
    // the creation ends.
    making.models.Unload();
}

Routine Character::Animate(Making& making) {
    const Ref<CharacterManager> manager = making.manager;
    State& s = *state_;
    const CharacterDescriptor& desc = *s.desc;
    SceneObject& model = *s.model_go;
    // The parent comes first, as the place and rotation set next are relative to it. At zero, the
    // model stands exactly where SetPosition() puts her.
    model.SetParent(Host());
    model.place.SetLocalPosition({});
    model.place.SetLocalRotation({});
    // If the descriptor has a sceneObjectName, OnStep() replaces this name once the creation is
    // done.
    Host()->SetName(model.Name());
    // Below her object, the eyes are destroyed along with it. Until this line, OnDestroyed() has
    // to destroy them itself.
    if (EyeTracking* eyes = GetEyeTracking()) eyes->Host()->SetParent(Host());
    // The controller's bundle is shared by the characters of a mode, so it is loaded for the first
    // of them and found by the others.
    if (!manager->IsAnimatorControllerBundleLoaded(desc.mode))
        co_await manager->StartRoutine(manager->LoadAnimatorControllerBundleAsync(desc.mode, desc.dispLoadProgressBar));
    const Asset<Controller> controller = manager->GetAnimatorController(desc.mode);
    // A dance goes on with a null controller; in other modes she couldn't move without one.
    if (!controller && desc.mode != Mode::Dance) co_return void(making.result = Result::Error_MotionBundleNotFound);
    auto* animator = model.GetOrAdd<StateController>();
    // Newly created characters are hidden, and their animation has to run all the same.
    animator->animatesWhenHidden = animator->takesOverTravel = true;
    animator->SetController(controller);
    s.anim_state_list = manager->GetAnimatorControllerStateList(desc.mode);
    model.Add<CharaInternal::CharacterAnimationEvent>();
    if (desc.mode == Mode::Lumeth && !manager->IsAnimatorControllerBundleLoaded_Item())
        co_await manager->StartRoutine(manager->LoadAnimatorControllerBundleAsync_Item(desc.dispLoadProgressBar));

    // Searches below her own object, so the model must have been attached to it by now.
    FindNodes();
    // The clips began to load in TakeActor(). They must be complete before the actor is told of
    // the animator.
    for (const Loading<Clip>& clip : making.clips) co_await clip;
    if (s.actor) {
        s.actor->OnAnimatorAttached();
        if (desc.mode == Mode::Lumeth) s.actor->SetAnimatorEnable(s.is_visibled_once);  // off until she is first shown
    }
    co_await NextFrame();
    // Saved one frame after the actor got its animator, for ApplyInitialPose() to return to.
    if (desc.createInitialPose) s.initial_pose = CharacterSkeleton::CreatePose(*s.nodes.model_00);
}

Routine Character::PrepareDrawing(Making& making) {
    const State& s = *state_;
    // A drawer looks after her materials, layer and outline. Without one, the code below sets up
    // the shapes directly.
    if (s.desc->createDrawer) {
        co_await CreateDrawer(making);
        making.manager->ApplyQualitySettings(*this);
        co_return;
    }
    const std::array parts{s.nodes.head_model, s.nodes.body_model};
    // Gives the shapes materials of their own, because SetOutlineWidth() writes straight into them
    // when there is no drawer, and other characters mustn't change with her.
    for (const Ref<SceneObject>& part : parts)
        for (SkinnedShape* shape : part->GetAllBelow<SkinnedShape>()) shape->OwnMaterials();
    // OnDestroyed() takes her object out of gcol again.
    if (Live::GlobalColorCtrl::gcol) co_await Live::GlobalColorCtrl::gcol->SetupObjAsync(Host(), 0, s.desc->id, false);
    // Uses the number kept by SetLayerId(), which may have been called before there were any
    // models.
    for (const Ref<SceneObject>& part : parts) ModelLib::CharacterDrawer::SetLayerIdToObject(s.layerId, part);
    co_await NextFrame();
}

void Character::FindNodes() {
    State& s = *state_;
    s.nodes.model_00 = Host()->FindBelow("MODEL_00");
    s.nodes.base_node = Host()->FindBelow("BASE");
    // POSITION has to exist before SCALE_POINT is looked for below it. Both are made if the model
    // lacks them, so neither is null afterwards.
    s.nodes.position = FindOrMake(*s.model_go, "POSITION");
    s.nodes.scale_point = FindOrMake(*s.nodes.position, "SCALE_POINT");
    s.nodes.atama = Host()->FindBelow("ATAMA");
    s.nodes.eye = s.joint_body_head->Eye;
    // Kept so that OnLateStep() can update these bones after a sway reset without searching for
    // them.
    for (BoneLib::CalcBone* bone : Host()->GetAllBelow<BoneLib::CalcBone>()) s.calc_bones.push_back(bone);
    // Keeps the soles a little above the floor.
    if (SceneObject* scale = FindStartingWith(*Host(), "BODY_SCALE")) {
        const Vector3 place = scale->place.LocalPosition();
        // Sets the height instead of adding to it: {0, 0.5, 0.2} becomes {0, 0.01, 0.2}. The other
        // two coordinates stay.
        scale->place.SetLocalPosition({place.x, 0.01f, place.z});
    }
}

Routine Character::CreateDrawer(Making& making) {
    using ModelLib::CharacterDrawInfo;
    State& s = *state_;
    // With bundles, the information comes from the text saved by MakeFigure(); without them, it is
    // looked up by the model's name.
    const auto read = [&](const std::string& name, SceneObject& part, const Asset<TextAsset>& text) {
        return UsesBundles(*s.desc) ? CharacterDrawInfo::ImportFromTextAssetOrCreate(name, part, text)
                                    : CharacterDrawInfo::ImportOrCreate(name, part);
    };
    // The drawer sits on her own object, so it is destroyed with her and state_ merely refers to
    // it.
    s.drawer = Host()->Add<ModelLib::CharacterDrawer>();
    co_await s.drawer->CreateAsync(uid_, Host(), s.chr_id, s.soul, s.nodes.head_model, s.nodes.body_model, s.joint_body_head,
                                   read(s.headAssetName, *s.nodes.head_model, making.headInfo),
                                   read(s.bodyAssetName, *s.nodes.body_model, making.bodyInfo));
    // Hands over the number that SetLayerId() kept while there was no drawer.
    s.drawer->SetLayerId(s.layerId);
    // The drawer starts with the default width for her mode, so a width set earlier in the
    // creation doesn't last.
    s.drawer->SetOutlineWidth(GetDefaultOutlineWidth());
    // Registered once it is complete. Build() is still running, so the manager's quality settings
    // follow before she counts as ready.
    making.manager->RegisterDrawer(*s.drawer);
}

}  // namespace Ovra
