#include "live/direction/VisualManager2d.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "frame/data/PerformanceController.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/SceneTervel.h"
#include "live/direction/ScenarioMgr.h"
#include "live/hud/RotatedCanvasFitter.h"
#include "screens/songs/SongUtility.h"

namespace Ovra::Live {

namespace {

constexpr float FadeInSpeed = -0.5f, FadeOutSpeed = 0.3f;
constexpr float DarkestStage = 0.4f;
constexpr float AppealPower = 2.2f;

}  // namespace

Routine VisualManager2d::InitializeOne(SceneBehaviour&, LiveSceneParameterData& param, AssetBundleDownloader& downloader) {
    param_ = Asset<LiveSceneParameterData>(&param);
    AssetBundleLoader& loader = AssetBundleLoader::inst();
    loader.isLoadJsonOnly = true;
    co_await loader.MakeLoadList(LiveSettings::inst->live);
    loader.AssetBundleRequest(downloader);
    if (loader.err) err_ = LoadError::ConnectionTimeOut;
}

Routine VisualManager2d::InitializeTwo(SceneBehaviour&, AssetBundleDownloader& downloader) {
    AssetBundleLoader& loader = AssetBundleLoader::inst();
    loader.Load(downloader);
    if (loader.err) {
        err_ = LoadError::ConnectionTimeOut;
        co_return;
    }
    const auto stage = Resources::GetInBackground<SceneObject>("Live/Stage2d");
    co_await stage;
    co_await UtilTervel::SendPictures(stage.Get());
    stage_ = Clone(stage.Get().Get());
    lights_ = stage_->GetBelow<StageLights>();
    fader_ = stage_->FindBelow("Fader")->Get<Image>();
    if (param_->screenMode == ScreenMode::Portrait) {
        auto* panel = stage_->GetBelow<RotatedCanvasFitter>();
        panel->rotateMode = RotatedCanvasFitter::RotateMode::Rotate90;
        panel->UpdateRect();
        const float larger = panel->GetCanvasSize().y / Screen::UnitsHigh;  // its middle fills the upright screen
        for (const char* part : {"Art", "Jacket"}) panel->Host()->Find(part)->place.SetLocalScale({larger, larger, 1});
    }

    const bool hasSong = param_->playMode != PlayMode::TutorialExplain && param_->playMode != PlayMode::Calibration;
    SceneObject* jacket = stage_->FindBelow("Jacket");
    jacket->SetActive(hasSong);
    if (hasSong) SongUtility::AttachJacketSprite(LiveSettings::inst->live.songId, jacket->Find("Art")->Get<Image>());

    Image* dim = stage_->FindBelow("Dim")->Get<Image>();
    const Color32 blend = param_->bg2dBlendColor;
    dim->color = {blend.r / 255.0f, blend.g / 255.0f, blend.b / 255.0f, 1 - std::clamp(param_->bg2dBright, DarkestStage, 1.0f)};
    fade_ = hasSong ? 1 : 0;
    fadeSpeed_ = FadeInSpeed;
    if (const auto performance = PerformanceController::Instance()) performance->SetupLive2DLightweightLevel();
}

void VisualManager2d::OnUpdate(double time) {
    fade_ = std::clamp(fade_ + fadeSpeed_ * FrameTime::Delta(), 0.0f, 1.0f);
    fader_->color.a = fade_;
    fader_->Host()->SetActive(fade_ > 0);
    power_ += ((onAppeal_ ? AppealPower : 1) - power_) * std::min(1.0f, FrameTime::Delta() * 4);
    lights_->Show(tempoBeat_ + (time - tempoTime_) * tempo_ / 60, power_);
}

void VisualManager2d::OnTempoChangeEvent(double time, double tempo) {
    tempoBeat_ += (time - tempoTime_) * tempo_ / 60;
    tempoTime_ = time;
    tempo_ = tempo;
}

void VisualManager2d::OnScenarioEvent(const EventScenarioData& ev) {
    const bool staysLit = param_->playMode == PlayMode::TutorialExplain || param_->playMode == PlayMode::Calibration;
    if (ev.type == EventScenarioData::FINE_START && !staysLit) fadeSpeed_ = FadeOutSpeed;
    if (ev.type == EventScenarioData::APPEAL_END) onAppeal_ = false;
}

// Who sings then was decided before.
void VisualManager2d::Seek(double sec, ScenarioMgr& scenarioMgr) {
    const EventScenarioData* last = nullptr;
    for (const ScenarioEvent& ev : scenarioMgr.Events()) {
        if (ev->appeal) continue;
        if (ev->absTime > sec) break;
        if (ev->type == EventScenarioData::SONG_SWITCH) last = ev.get();
    }
    if (last && LiveSoundDirector::instance) LiveSoundDirector::instance->OnScenarioEvent(*last);
}

bool VisualManager2d::RequestSpecialAppeal(SpecialAppealType) {
    onAppeal_ = true;
    return true;
}

}  // namespace Ovra::Live
