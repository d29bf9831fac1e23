// A drawn stage behind the game: a backdrop with lights that move to the beat, and the song's jacket.
#pragma once
#include "engine/toolkit/Image.h"
#include "live/core/LiveSceneParameter.h"
#include "live/direction/StageLights.h"
#include "live/direction/VisualManagerInterface.h"

namespace Ovra::Live {

class VisualManager2d : public VisualManagerInterface {
public:
    Routine InitializeOne(SceneBehaviour& caller, LiveSceneParameterData& param, AssetBundleDownloader& downloader) override;
    Routine InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) override;
    void Prepare() override {}
    void OnUpdate(double time) override;
    void OnPostUpdate(double) override {}
    void OnScenarioEvent(const EventScenarioData& ev) override;
    void OnTempoChangeEvent(double time, double tempo) override;
    void Pause() override {}
    void Resume() override {}
    void Seek(double sec, ScenarioMgr& scenarioMgr) override;
    void Reset() override {}
    bool RequestSpecialAppeal(SpecialAppealType type) override;
    bool IsOnSpecialAppeal() override { return onAppeal_; }
    void OnDestroy() override {}
    LoadError GetLastError() override { return err_; }

private:
    Asset<LiveSceneParameterData> param_;
    Ref<SceneObject> stage_;
    Ref<StageLights> lights_;
    Ref<Image> fader_;
    float fade_ = 0, fadeSpeed_ = 0;  // to black at 1; a second
    bool onAppeal_ = false;
    float power_ = 1;
    double tempoTime_ = 0, tempoBeat_ = 0, tempo_ = 120;
    LoadError err_ = LoadError::None;
};

}  // namespace Ovra::Live
