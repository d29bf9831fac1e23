// How a 3D live is loaded, and how it ends.
#include "assets/AssetBundleManager.h"
#include "assets/InstanceCacheManager.h"
#include "chara/model/CharacterDrawer.h"
#include "chara/model/CharacterSkeleton.h"
#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/MeshModify.h"
#include "chara/model/PartsAssembler.h"
#include "chara/model/SwayFileIO.h"
#include "chara/runtime/CharacterID.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/ColorVariation.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/data/AssetKinds.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Layers.h"
#include "engine/motion/StateController.h"
#include "frame/data/PerformanceController.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/MainLoop.h"
#include "live/direction/CamLookAt.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/StartPoseMgr.h"
#include "live/direction/VisualManager3d.h"
#include "live/stage/BGBake.h"
#include "live/stage/DofLx.h"
#include "live/stage/StageMgr.h"

namespace Ovra::Live {

namespace {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
using BoneLib::JointBodyHead;
using Labels = AssetBundleLoader;

// Pairs: a shader of downloaded effects, and the one that replaces it here.
// clang-format off
const std::vector<std::string> EffectShaders{
    "Particles/Additive", "Custom/Bg_Eff_PAdditive",
    "Mobile/Particles/Additive", "Custom/Bg_Eff_MPAdditive",
    "Mobile/Particles/Alpha Blended", "Custom/Bg_Eff_MPAlpha",
    "Custom/Bg_Eff_Additive", "Custom/Bg_Eff_MPAdditive",
    "Custom/Bg_Eff_Alpha", "Custom/Bg_Eff_MPAlpha"};
// clang-format on

Asset<Bundle> BundleAt(int label) { return AssetBundleLoader::inst().BundleAt(label); }

// A failed load is only logged, so the routine ends normally. InitializeTwo notices a missing
// live_3d because the stage cameras can't be found, while a failed stage scene leaves err_ as it
// was.
Routine LoadAdditive(std::string name) {
    const SceneOperationHandle load = Scenes::LoadInBackground(name, LoadMode::Additive);
    co_await Until([load] { return load->IsDone(); });
    if (load->HasFailed()) Log::Error("The scene " + name + " is missing");
}

// Does nothing unless the scene has exactly one root, which is then treated with its whole tree.
// Both arguments are taken by value, so the coroutine owns them while it is suspended.
Routine AttachLocalShaders(std::string sceneName, std::vector<std::string> changes) {
    const Scene* scene = Scenes::Find(sceneName);
    if (scene && scene->Roots().size() == 1) co_await CustomShaderUtility::attachLocalShadersAsync(scene->Roots().front(), std::move(changes));
}

template <class T> Asset<T> Load(const Asset<Bundle>& bundle, const std::string& path) { return AssetBundleManager::GetResource<T>(bundle, path); }
// Gives null without a bundle, so callers must be ready to pass on a null text.
Asset<TextAsset> DrawInfo(const Asset<Bundle>& bundle, const std::string& model) {
    return bundle ? bundle->Get<TextAsset>(std::string(AssetBundleManager::GetResourceName(model)) + ".draw_info") : nullptr;
}

std::string Numbered(const char* name, int place) { return name + std::to_string(place); }

}  // namespace

VisualManager3d::~VisualManager3d() = default;

// ---- what is to be downloaded ----

Routine VisualManager3d::InitializeOne(SceneBehaviour& caller, LiveSceneParameterData&, AssetBundleDownloader& downloader) {
    AssetBundleLoader& loader = AssetBundleLoader::inst();
    // The loader is shared and keeps its flags, so this is set before the list is made.
    loader.isLoadJsonOnly = false;
    co_await caller.StartRoutine(loader.MakeLoadList(LiveSettings::inst->live));
    // The cast to void lets the assignment and the return share one statement. Without a list
    // nothing is requested from the downloader.
    if (loader.err) co_return void(err_ = LoadError::ConnectionTimeOut);
    loader.AssetBundleRequest(downloader);
}

// ---- the stage and its dancers ----

Routine VisualManager3d::InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) {
    // Set before anything is awaited, so other code can reach this object during the whole
    // loading. OnDestroy takes back both this pointer and the one given to PerformanceController.
    instance = this;
    if (const auto performance = PerformanceController::Instance()) performance->SetVm3d(this);
    const LiveParams& live = LiveSettings::inst->live;
    screenMode = live.CheckTate() ? ScreenMode::Portrait : ScreenMode::Landscape;
    // Must follow InitializeOne, which made the requests on the same downloader. The steps below
    // get their bundles from this loader through BundleAt.
    AssetBundleLoader::inst().Load(downloader);

    co_await LoadBaseScene();
    // This is where a failed live_3d scene is noticed, since LoadAdditive itself reports nothing
    // to its caller.
    if (!stageCam1 || !stageCam2) co_return void(err_ = LoadError::ConnectionTimeOut);
    co_await LoadStage();
    co_await MakeDancers(caller);
    if (err_ != LoadError::None) co_return;
    BeginCameras();
    // Read after LoadStage, and before BeginDrawing, which hands the stage's objects to the colour
    // control.
    stageMgr_ = StageMgr::stageMgr;
    co_await BeginDrawing(caller);

    if (MainLoop::instance->param().playMode == PlayMode::Rehearsal)
        if (SceneObject* seats = Scenes::FindObject("BGBake/Zaseki/cyabase")) seats->SetActive(false);
    if (stageMgr_) stageMgr_->Init();
    Resources::FreeUnused();
    ResetIdolsPosition();
    TakeEffects();
    for (int place = 0; place < idolNum; ++place)
        if (!Dancer(place).model->body->IsActive()) startPoseMgrs_[size_t(place)]->Stop();  // a hidden dancer would never get ready
    // The start poses may still be running now. IsInitializationComplete waits for them as well as
    // for this flag.
    isInternalInitializationComplete_ = true;
}

Routine VisualManager3d::MakeDancers(SceneBehaviour& caller) {
    const LiveParams& live = LiveSettings::inst->live;
    idolNum = live.Get_IdolCount();
    drawInfoAssetsHead_.assign(size_t(idolNum), nullptr);
    drawInfoAssetsBody_.assign(size_t(idolNum), nullptr);
    keys_.clear();
    // The keys are made before any dancer, because MakeDancer may change headName and bodyName to
    // those of a coloured model. Finding, registering and releasing in the cache must use the same
    // key, so it is kept in keys_ until OnDestroy.
    for (int place = 0; place < idolNum; ++place) keys_.push_back(KeysOf(place));
    for (int place = 0; place < idolNum; ++place) {
        co_await caller.StartRoutine(MakeDancer(place));
        // MakeDancer reports no error itself. It leaves a model that is null or incomplete, and
        // one such dancer ends the loading of the live.
        if (const auto& model = Dancer(place).model; !model || !model->IsComplete()) {
            Log::Error("A dancer can't be made: " + Dancer(place).headName + ", " + Dancer(place).bodyName);
            co_return void(err_ = LoadError::ConnectionTimeOut);
        }
    }
    // Registered in a loop of its own, after the last dancer is made. If it were done at once, a
    // second dancer with the same key could find the first one's model in the cache and take it
    // over.
    for (int place = 0; place < idolNum; ++place) {
        const auto& info = live.idols[size_t(place)];
        InstanceCacheManager::RegisterDanceIdolInfo(keys_[size_t(place)].body, keys_[size_t(place)].head, info, info->model->body,
                                                    info->model->EyeTarget ? info->model->EyeTarget->Host() : nullptr);
    }

    startPoseMgrs_.clear();
    for (int place = 0; place < idolNum; ++place) GiveDance(place);
    DanceInitialize();
    // Init comes after the dancers have got their controllers and DanceInitialize has run. The
    // index works because GiveDance adds one manager per place, in order.
    for (int place = 0; place < idolNum; ++place) startPoseMgrs_[size_t(place)]->Init(Dancer(place).model.get());
    isStartPoseMgrStarted_ = true;
}

void VisualManager3d::BeginCameras() {
    // The rig is optional: without it LoadBaseScene leaves mayaCameraAnim_ null and there is no
    // camera work.
    if (mayaCameraAnim_) GiveCameraWork();
    camCtrl = CameraCtrl::camCtrl;
    CamLookAt::SetCameraRot();
    if (CyaGen::cyagen) CyaGen::cyagen->Start2();
    // Other modes are finished here. MVExtra starts with camera 0 and the parameter BACK, and
    // needs the camera control for that.
    if (MainLoop::instance->param().gameMode != GameMode::MVExtra || !camCtrl) return;
    EventScenarioData behind;
    behind.param = CameraCtrl::BACK;
    camCtrl->changeCameraByScript(0);
    camCtrl->changeCameraParamByScript(behind);
}

Routine VisualManager3d::BeginDrawing(SceneBehaviour& caller) {
    const auto colors = GlobalColorCtrl::gcol;
    // Puts an object under the global colours. Dancers use their place as index, the stage and the
    // baked background use -1, and the stage's control object -2. Missing objects are skipped.
    const auto follow = [&](SceneObject* object, int index, const std::string& name) {
        if (colors && object) colors->SetupObj(object, index, name, false);
    };
    // The comma keeps both calls under the condition.
    if (stageMgr_) follow(stageMgr_->stageObj(), -1, ""), follow(stageMgr_->ctrlObj(), -2, "");
    // The drawers must exist before SetMayaCameraToActive runs below, because it gives the active
    // camera to the drawers it finds at that moment.
    for (int place = 0; place < idolNum; ++place) co_await caller.StartRoutine(MakeDrawer(place));
    if (stageCam1) camera1_ = stageCam1->Get<Camera>();
    if (stageCam2) camera2_ = stageCam2->Get<Camera>();
    const auto characters = CharacterManager::Instance();
    const bool isPortrait = screenMode == ScreenMode::Portrait;
    // Landscape starts with the second camera alone. If the view is switched later,
    // SetMayaCameraToActive registers both.
    if (isPortrait) characters->RegisterCameras({camera1_, camera2_});
    else characters->RegisterCamera(camera2_);
    isUseCharacterDrawer_ = true;
    SetMayaCameraToActive(!isPortrait);
    DofLx::SetupExtraDepthCamera(camera1_, camera2_, !isPortrait);
    for (int place = 0; place < idolNum; ++place) follow(Dancer(place).model->body, place, Dancer(place).idolID);

    SetVisible(0, true);
    // In portrait this is called with false, for dancers from the second on. InitializeTwo relies
    // on visibility being settled here when it stops the start poses of inactive bodies.
    SetVisibleIdols2toX(!isPortrait);
    for (int place = 0; place < idolNum; ++place) {
        const JointBodyHead& model = *Dancer(place).model;
        if (model.EyeTarget) model.EyeTarget->SetTarget(EyeTracking::eyedirtype::Front);
        if (model.face) model.face->Init2();
    }
    if (BGBake::bgbake) follow(BGBake::bgbake->Host(), -1, "");
    // Comes last, when the stage, dancers and background have been set up for it.
    if (colors) colors->ApplyColor();
}

Routine VisualManager3d::LoadBaseScene() {
    co_await LoadAdditive("live_3d");
    cyMotion_ = std::make_unique<ChemicalLightMotion>();
    if (SceneObject* rig = Scenes::FindObject("Cameras/MayaCamera")) mayaCameraAnim_ = rig->Get<StateController>();
    stageCam1 = Scenes::FindObject("Cameras/PanObj/StageCamera");
    stageCam2 = Scenes::FindObject("Cameras/MayaCamera/CamBase/StageCamera2");
    for (const Ref<SceneObject>& object : {stageCam1, stageCam2})
        if (Camera* camera = object ? object->Get<Camera>() : nullptr) {
            // LoadStage moves the objects below Ts_Controll to the layer TsControl, so it has to
            // be in this mask or the stage cameras would not draw them.
            camera->layers = Layers::Mask("TsControl") | Layers::Mask("Default");
            // Both cameras stay off during loading. SetMayaCameraToActive later enables exactly
            // one of them.
            camera->SetEnabled(false);
        }
}

Routine VisualManager3d::LoadStage() {
    const LiveParams& live = LiveSettings::inst->live;
    // Asked before the scenes are loaded, because the tag of the scene bundles is unloaded at the
    // end of this method.
    const bool isDownloaded = BundleAt(Labels::StageScene) != nullptr;
    for (const std::string& name : {live.Get_stageName1(), live.Get_stageName2()}) {
        co_await LoadAdditive(name);
        // Scenes from a bundle get the shaders of this program. EffectShaders applies to the
        // second scene, while the first gets an empty list of changes.
        if (isDownloaded) co_await AttachLocalShaders(name, name == live.Get_stageName1() ? std::vector<std::string>() : EffectShaders);
    }
    if (SceneObject* control = Scenes::FindObject("/Ts_Controll"))
        control->Walk(Search::All, [&](SceneObject& object) {
            // The control object itself keeps its layer; what is below it changes.
            if (&object != control) Layers::Set(object, "TsControl");
            return false;
        });
    // Given up only when both scenes are loaded and their shaders attached.
    AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag::Live3D_Scene);
}

// Makes the name under which a dancer's model is kept between lives. A colour may differ from the
// usual model by textures alone, with the same head and body names, so its number is added: head
// "h" in colour 2 becomes "h.2". Without it a kept model in another colour could be reused.
VisualManager3d::KeyNames VisualManager3d::KeysOf(int place) const {
    const LiveParams& live = LiveSettings::inst->live;
    KeyNames key{Dancer(place).headName, Dancer(place).bodyName};
    const int number = live.Get_costumeNumber(place);
    if (ColorVariation::IsColorVariCostume(live.Get_costumeName(place), number)) {
        const std::string color = "." + std::to_string(ColorVariation::ColorVariCostumeNumberToColorNumber(number));
        key.head += color;
        key.body += color;
    }
    return key;
}

Routine VisualManager3d::MakeDancer(int place) {
    LiveParams& live = LiveSettings::inst->live;
    DanceIdolInfo& dancer = Dancer(place);
    const std::string name = Numbered("Idol", place);
    // A model kept from an earlier live is reused, with no loading. It still has the state of its
    // last use, so its name and activity are set anew for this place.
    if (const auto kept = InstanceCacheManager::FindDanceIdolInfo(keys_[size_t(place)].body, keys_[size_t(place)].head)) {
        dancer.CopyIdolSpecificDataOnly(*kept);
        dancer.name = name;
        dancer.model->body->SetActive(true);
        dancer.model->body->SetName(name);
        if (const Ref<EyeTracking> eyes = dancer.model->EyeTarget) {
            SceneObject& object = *eyes->Host();
            // Cuts off what follows the first underscore, so "Eye_a" becomes "Eye". A name without
            // one stays whole, because find then gives npos and substr takes everything.
            object.SetName(object.Name().substr(0, object.Name().find('_')));
            object.SetActive(true);
        }
        // The draw infos of this place stay null. MakeDrawer doesn't read them if the kept dancer
        // brings its drawer along.
        co_return;
    }

    dancer.onLive = true;
    // Labels of heads and bodies are consecutive, so the dancer at place 2 uses idolhead0 + 2 and
    // idolbody0 + 2.
    const Asset<Bundle> headBundle = BundleAt(Labels::idolhead0 + place), bodyBundle = BundleAt(Labels::idolbody0 + place);
    drawInfoAssetsHead_[size_t(place)] = DrawInfo(headBundle, dancer.headName);
    drawInfoAssetsBody_[size_t(place)] = DrawInfo(bodyBundle, dancer.bodyName);
    CharacterDescriptor desc;
    desc.costumeName = live.Get_costumeName(place);
    desc.id = ModelCodeFor(live.Get_characterId(place), desc.costumeName);
    // The live's costume number holds both the number of the costume and its colour, which are
    // split here into two fields.
    desc.costumeNumber = ColorVariation::ColorVariCostumeNumberToNormalNumber(live.Get_costumeNumber(place));
    desc.costumeColor = ColorVariation::ColorVariCostumeNumberToColorNumber(live.Get_costumeNumber(place));
    const CharaInternal::PartsAssembleInfo parts = CharacterManager::Instance()->GetPartsAssembler()->GetInfo(desc, true);

    // Other colours of a costume are separate models, or textures for the usual model.
    const bool hasColor = ColorVariation::IsColorVariCostume(live.Get_costumeName(place), live.Get_costumeNumber(place));
    ColorVariationAssets colors(parts, true, AssetBundleTag::Live3D);
    if (hasColor) co_await colors.LoadAsync();
    // If the colour's assets can't be loaded, the dancer appears in the usual colours. This
    // doesn't count as an error.
    const bool hasColors = hasColor && colors.creation_result == CharacterResult::ID::Success;
    Asset<Bundle> head = headBundle, body = bodyBundle;
    // Contain::Full means a separate model: name and bundle are then replaced together, since the
    // steps below look up that name in that bundle. Contain::Additional means textures, which
    // addColor applies once the usual model exists. Head and body are decided separately, so one
    // may be replaced and the other not.
    const auto takeWhole = [&](const ColorVariationAsset& color, const std::vector<std::string>& names, std::string& name, Asset<Bundle>& bundle) {
        if (!hasColors || !color.is_require || color.contain != ColorVariationAsset::Contain::Full) return;
        name = names.front();
        bundle = color.bundles.front();
    };
    takeWhole(colors.head, parts.head_additional_asset_names, dancer.headName, head);
    takeWhole(colors.body, parts.body_additional_asset_names, dancer.bodyName, body);

    const auto model = std::make_shared<JointBodyHead>();
    // Stored before the await, so that MakeDancers can examine the model even if it turns out
    // incomplete.
    dancer.model = model;
    co_await model->InitializeAsync(name, head, body, BundleAt(Labels::CharaShadow), live.idols[size_t(place)], DropShadow::Shadow::STAGE_STAR,
                                    false);
    // The tops of head and body are dereferenced below, so an incomplete model must leave here.
    // MakeDancers then finds it and reports the error.
    if (!model->IsComplete()) co_return;
    // Done before addColor, so the textures of a colour are applied on top of the common ones.
    if (desc.costumeName == "sr" && body) ColorVariation::ReplaceCommonTextures(desc, body, *model->GetBodyModelTop());
    const auto addColor = [&](const ColorVariationAsset& color, SceneObject& top) {
        if (hasColors && color.is_require && color.contain == ColorVariationAsset::Contain::Additional)
            ColorVariation::ReplaceTextures(desc, color.bundles, top);
    };
    addColor(colors.head, *model->GetHeadModelTop());
    addColor(colors.body, *model->GetBodyModelTop());
    // Uses the names and bundles as takeWhole left them, so a separate coloured model gets its own
    // sway data.
    co_await BoneLib::SwayFileIO::ImportAsync(model, head, body, dancer.headName, dancer.bodyName, dancer.idolID, 0);
    model->body->SetName(name);
}

void VisualManager3d::GiveDance(int place) {
    DanceIdolInfo& dancer = Dancer(place);
    SceneObject& body = *dancer.model->body;
    // Added before the early return below, so that an index in startPoseMgrs_ equals the place
    // even if a controller is missing.
    startPoseMgrs_.emplace_back(body.GetOrAdd<StartPoseMgr>());
    dancer.anim = body.GetOrAdd<StateController>();
    const auto base = Load<Controller>(BundleAt(Labels::DanceAnimBase), "Motion/Dance/Controller/dance_base");
    if (!base) return Log::Error("There is no controller for dances");
    // The overrides are made per dancer, so clips set for one dancer don't reach the others,
    // although the base controller is the same.
    const Asset<Overrides> dance = Overrides::Make(*base);
    dance->SetName("ScriptOverride");
    const auto take = [&](const char* own, const std::string& path) {
        // A missing clip is only a warning: nothing is set under that name, and the live goes on
        // loading.
        if (const auto clip = Load<Clip>(BundleAt(Labels::dances0 + place), path)) dance->Set(own, clip);
        else Log::Warning("There is no dance " + path);
    };
    const std::string name = LiveSettings::inst->live.Get_danceClipName(place);
    take("dance_normal", name + "_dan");
    // Only the first dancer has an appeal dance. With the clip name "x" it takes "x_dan" and
    // "x_apg", the others just "x_dan".
    if (place == 0) take("dance_appeal", name + "_apg");
    dancer.anim->SetController(dance);
    dancer.anim->takesOverTravel = dancer.anim->animatesWhenHidden = true;
}

void VisualManager3d::GiveCameraWork() {
    const LiveParams& live = LiveSettings::inst->live;
    const auto base = Load<Controller>(BundleAt(Labels::CameraAnimBase), "Motion/Camera/Controller/camera_base");
    if (!base) return Log::Error("There is no controller for cameras");
    const Asset<Overrides> work = Overrides::Make(*base);
    work->SetName("ScriptOverride");
    // The same ending forms both the name in the controller and the path of the clip: "_cam" sets
    // "camera_cam". A missing clip leaves the other two in use.
    for (const std::string ending : {"_idl", "_cam", "_apg"})
        if (const auto clip = Load<Clip>(BundleAt(Labels::MayaCamera), live.Get_mayaCameraPath(ending))) work->Set("camera" + ending, clip);
        else Log::Warning("There is no camera work " + live.Get_mayaCameraPath(ending));
    mayaCameraAnim_->SetController(work);
    mayaCameraAnim_->takesOverTravel = mayaCameraAnim_->animatesWhenHidden = true;
    // The camera work stands still from here; nothing in this setup starts it.
    mayaCameraAnim_->speed = 0;
}

Routine VisualManager3d::MakeDrawer(int place) {
    using ModelLib::CharacterDrawInfo;
    DanceIdolInfo& dancer = Dancer(place);
    const auto characters = CharacterManager::Instance();
    const std::shared_ptr<JointBodyHead> model = dancer.model;
    // Without a head or body there is no drawer. Code that uses dancer.drawer must therefore check
    // it.
    if (!model->GetHeadModelTop() || !model->GetBodyModelTop()) co_return;
    if (dancer.drawer) {  // kept from another live
        // OnDestroy of the earlier live took this drawer off the register, so it is registered
        // again, with the index of its new place.
        dancer.drawer->SetCharaIndex(place);
        co_return characters->RegisterDrawer(*dancer.drawer);
    }
    // The text may be null, since DrawInfo gives null without a bundle.
    const auto info = [](const std::string& name, SceneObject* top, const Asset<TextAsset>& text) {
        return CharacterDrawInfo::ImportFromTextAssetOrCreate(name, *top, text);
    };
    dancer.drawer = model->body->Add<ModelLib::CharacterDrawer>();
    // Eye tracking rests while the drawer is made, which may take several frames, and is switched
    // on again afterwards.
    if (model->EyeTarget) model->EyeTarget->SetEnabled(false);
    co_await dancer.drawer->CreateAsync(place, model->body, dancer.idolID, model->GetHeadModelTop(), model->GetBodyModelTop(), model,
                                        info(dancer.headName, model->GetHeadModelTop(), drawInfoAssetsHead_[size_t(place)]),
                                        info(dancer.bodyName, model->GetBodyModelTop(), drawInfoAssetsBody_[size_t(place)]));
    if (model->EyeTarget) model->EyeTarget->SetEnabled(true);
    characters->RegisterDrawer(*dancer.drawer);
}

// The effects are optional. Without EffectCamera the pointers to the loop and end effects aren't
// looked up; otherwise what is found starts hidden.
void VisualManager3d::TakeEffects() {
    effectCameraObj_ = Scenes::FindObject("EffectCamera");
    if (!effectCameraObj_) return;
    effApLoopObj_ = effectCameraObj_->Find("EffectCanvas/eff_AP_loop");
    effApEndObj_ = effectCameraObj_->Find("EffectCanvas/eff_AP_end");
    for (const Ref<SceneObject>& object : {effectCameraObj_, effApLoopObj_, effApEndObj_})
        if (object) object->SetActive(false);
    if (Camera* camera = effectCameraObj_->Get<Camera>()) camera->layers = Layers::Mask("Effect");
}

// A start pose is finished when its manager has disabled itself. The two flags are needed because
// none_of is true for an empty list, so before MakeDancers the dancers would seem ready.
bool VisualManager3d::IsInitializationComplete() const {
    return isInternalInitializationComplete_ && isStartPoseMgrStarted_ &&
           std::ranges::none_of(startPoseMgrs_, [](const Ref<StartPoseMgr>& start) { return start && start->IsEnabled(); });
}

// ---- cameras and quality ----

void VisualManager3d::SetMayaCameraToActive(bool isActiveMayaCamera) {
    // Needs both cameras, as one is switched off while the other goes on. If either is missing,
    // nothing changes.
    if (!camera1_ || !camera2_) return;
    camera1_->SetEnabled(!isActiveMayaCamera);
    camera2_->SetEnabled(isActiveMayaCamera);
    const auto characters = CharacterManager::Instance();
    Camera* active = isActiveMayaCamera ? camera2_ : camera1_;
    // Happens on the first switch to camera1_ in landscape, where BeginDrawing registered camera2_
    // alone.
    if (!characters->IsRegistered(active)) characters->RegisterCameras({camera1_, camera2_});
    // Drawers hold their own camera, so a switch has to be passed on to them. Places without a
    // drawer are skipped.
    for (int place = 0; place < idolNum; ++place)
        if (auto* drawer = Dancer(place).drawer.Get()) characters->SetCameraToDrawer(*drawer, active);
}

void VisualManager3d::PostSetupCharacter() {
    for (const auto& idol : LiveSettings::inst->live.idols) {
        if (!idol->model || !idol->model->GetBodyModelTop()) continue;
        ModelLib::MeshModify::BakeBlendShape(idol->model->GetBodyModelTop());
        CharacterSkeleton::DeleteUnusedBones(*idol->model->Model00);
        // Materials that manage themselves are not put under the global colour control as well.
        if (!ModelLib::CharacterMaterials::is_manage_material_self && idol->drawer) idol->drawer->RegisterMaterialToGlobalColorCtrl();
    }
}

// The bloom state is read at the time of the call and passed on as a value, so bloom has to be
// decided before.
void VisualManager3d::PostSetupCharacterMaterial() {
    for (const auto& idol : LiveSettings::inst->live.idols)
        if (idol->drawer && idol->drawer->GetMaterials()) idol->drawer->GetMaterials()->ReplaceGlowShader(DofLx::isBloomEnabled());
}

// Needs finished dancers, since their models are used unchecked. The cheeks stay at level 2 for
// three frames, so that this look has been drawn before the song needs it, and then return to 0.
Routine VisualManager3d::WarmUp() {
    const auto blush = [this](int level) {
        for (int place = 0; place < idolNum; ++place)
            if (const auto& face = Dancer(place).model->face) face->SetCheekDirect(level);
    };
    if (stageMgr_ && stageMgr_->ctrlObj()) Drawing::WarmUp(*stageMgr_->ctrlObj());
    blush(2);
    for (int frames = 0; frames < 3; ++frames) co_await NextFrame();
    blush(0);
}

// The viewer and MV modes know two levels, the others four. Simple3D gives the standard level in
// MVMode, but the lightweight one in an ordinary live. Modes without a case leave the level
// unchanged.
void VisualManager3d::SetupVisualLevel(GameMode gameMode, VisualMode visualMode) {
    const auto performance = PerformanceController::Instance();
    if (!performance) return;
    if (gameMode == GameMode::DevelopViewer || gameMode == GameMode::MVMode)
        return visualMode == VisualMode::Rich3D ? performance->SetupLiveMVSpecialLevel() : performance->SetupLiveMVStandardLevel();
    switch (visualMode) {
        case VisualMode::Rich3D: return performance->SetupLiveSpecialLevel();
        case VisualMode::Normal3D: return performance->SetupLiveStandardLevel();
        case VisualMode::Simple3D: return performance->SetupLiveLightweightLevel();
        case VisualMode::UltraSimple3D: return performance->SetupLiveUltraLightweightLevel();
        default: return;
    }
}

// ---- the end ----

void VisualManager3d::OnDestroy() {
    // The controller holds a pointer to this object, which must not outlive it.
    if (const auto performance = PerformanceController::Instance()) performance->SetVm3d(nullptr);
    const auto characters = CharacterManager::Instance();
    for (const Ref<Camera>& camera : {camera1_, camera2_})
        if (characters && camera) characters->DeRegisterCamera(camera);
    DofLx::DestroyExtraDepthCamera();
    // The loop counts keys_, which is still empty if loading ended before MakeDancers. The
    // settings are checked because the dancers belong to them.
    if (LiveSettings::inst)
        for (int place = 0; place < int(keys_.size()); ++place) {
            DanceIdolInfo& dancer = Dancer(place);
            if (characters && dancer.drawer) characters->DeRegisterDrawer(*dancer.drawer);
            // Uses the stored key, since headName and bodyName may have changed meanwhile. The
            // drawer is taken off the register first, while the dancer still surely has it.
            InstanceCacheManager::ReleaseDanceIdolInfo(keys_[size_t(place)].body, keys_[size_t(place)].head);
        }
    // Follows the release of the dancers, whose models came from these bundles.
    AssetBundleLoader::DisposeAll();
    instance = nullptr;
}

}  // namespace Ovra::Live
