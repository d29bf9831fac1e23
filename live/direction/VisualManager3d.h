// The stage of a 3D live: loads it with its dancers, keeps them in time, and carries out the direction's events. Three files
// share the work: VisualManager3d.cpp runs the stage, VisualManager3dSetup.cpp loads it, DanceTiming computes the dancers' speed.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/data/AssetKinds.h"
#include "frame/data/LiveModes.h"
#include "frame/data/LiveVisuals.h"
#include "live/direction/DanceTiming.h"
#include "live/direction/ScenarioScrObj.h"
#include "live/direction/VisualManagerInterface.h"
#include "live/stage/CyaGen.h"

class Camera;
class StateController;

namespace Ovra::Live {

class CameraCtrl;
class GlobalColorCtrl;
class StageMgr;
class StartPoseMgr;
struct DanceIdolInfo;

class VisualManager3d : public VisualManagerInterface, public LiveVisuals {
public:
    static inline VisualManager3d* instance = nullptr;  // set from InitializeTwo to OnDestroy

    ~VisualManager3d() override;

    // ---- loading ----

    Routine InitializeOne(SceneBehaviour& caller, LiveSceneParameterData& param, AssetBundleDownloader& downloader) override;
    Routine InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) override;
    bool IsInitializationComplete() const;  // all dancers are ready
    LoadError GetLastError() override { return err_; }
    void PostSetupCharacter();
    void PostSetupCharacterMaterial();
    static void SetupVisualLevel(GameMode gameMode, VisualMode visualMode);
    Routine WarmUp();  // draws the stage's effects and the dancers' blush beforehand, so that their first real use doesn't stall
    void OnDestroy() override;

    // ---- playing ----

    void Prepare() override;
    void OnUpdate(double time) override;
    void OnPostUpdate(double time) override;
    void OnScenarioEvent(const EventScenarioData& ev) override;  // ignores events that wait for an appeal
    void OnTempoChangeEvent(double time, double tempo) override;
    void Pause() override {}
    void Resume() override;
    void Seek(double sec, ScenarioMgr& scenarioMgr) override;
    void Reset() override;
    bool RequestSpecialAppeal(SpecialAppealType type) override;
    bool IsOnSpecialAppeal() override { return onAppeal; }
    bool IsOnSpecialAppealGorgeous() const { return onAppeal && appealType == SpecialAppealType::Gorgeous; }
    void SetColorFilter(float colorFactor, float sec) override;

    void SetFormation(const EventScenarioData& ev);
    void SetMayaCameraToActive(bool isActiveMayaCamera);

    // ---- quality ----

    void SetDanceLagMode(DanceLagMode mode) override { danceLagMode_ = mode; }
    DanceLagMode GetDanceLagMode() const { return danceLagMode_; }
    bool UsesCharacterDrawers() const override { return isUseCharacterDrawer_; }
    void SetDetail(int lod) override;
    void SetMeshesMerged(bool merged) override;
    void SetMotionsCloned(bool cloned) override;

    bool onAppeal = false;
    SpecialAppealType appealType = SpecialAppealType::Gorgeous;
    ScreenMode screenMode = ScreenMode::Landscape;
    int idolNum = 5;
    Ref<CameraCtrl> camCtrl;
    Ref<SceneObject> stageCam1, stageCam2;  // the program's camera, and the animated one

private:
    // Dancers on their way from one formation to another.
    struct Way {
        std::vector<Vector4> places;  // those of the first formation, then those of the second one
        double begin = 0, seconds = 0;
    };
    struct KeyNames {
        std::string head, body;  // names of the models, by which InstanceCacheManager keeps a dancer for the next live
    };

    Routine LoadBaseScene();
    Routine LoadStage();
    Routine MakeDancers(SceneBehaviour& caller);
    Routine MakeDancer(int place);
    void BeginCameras();
    Routine BeginDrawing(SceneBehaviour& caller);
    Routine MakeDrawer(int place);
    void GiveDance(int place);
    void GiveCameraWork();
    void TakeEffects();
    KeyNames KeysOf(int place) const;
    DanceIdolInfo& Dancer(int place) const;

    void Execute(const EventScenarioData& ev);
    void ShowFace(const EventScenarioData& ev);
    void LookBy(const EventScenarioData& ev);
    void Sing(const EventScenarioData& ev);
    void SetPalette(std::span<const Color> palette);
    void SetClightColor(int c);
    void SetClightColor2(std::string_view col);
    void SetClightColors(std::span<const int> c);
    void SetVisible(int place, bool show);
    void SetVisibleIdols2toX(bool show);
    void ResetIdolsPosition();
    void GoOn();
    struct LastEvents;
    void SeekSticks(const LastEvents& last);  // the audience's glow sticks
    void SeekCamera(const LastEvents& last);
    void SeekStage(const LastEvents& last);
    void SetLastRangeAndFormation(const std::vector<CameraCutData>& cuts, double sec);
    void EndAppeal();
    void ShowEffect(SceneObject* effect, bool show);

    void DanceInitialize();
    void DanceUpdate();
    void DanceUpdate(int place);
    void ResetIdolRotation(int place);

    LoadError err_ = LoadError::None;
    bool isAppealRequested_ = false, rePositionReq_ = false;
    bool isInternalInitializationComplete_ = false, isStartPoseMgrStarted_ = false, isUseCharacterDrawer_ = false;
    int lastLag_ = -1;
    DanceLagMode danceLagMode_ = DanceLagMode::Seek;
    float filterColorFactor_ = 1, filterColorFactorTarget_ = 1, filterColorFactorSpeed_ = 0;
    Ref<SceneObject> effectCameraObj_, effApLoopObj_, effApEndObj_;
    Ref<Camera> camera1_, camera2_;
    Ref<StateController> mayaCameraAnim_;
    Ref<StageMgr> stageMgr_;
    std::unique_ptr<ChemicalLightMotion> cyMotion_;
    std::vector<Ref<StartPoseMgr>> startPoseMgrs_;
    std::vector<DanceIdolInfoAppendix> idolAppendices_;
    std::vector<Asset<TextAsset>> drawInfoAssetsHead_, drawInfoAssetsBody_;
    std::vector<KeyNames> keys_;
    Way way_;
};

}  // namespace Ovra::Live
