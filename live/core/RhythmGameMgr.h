// Runs one rhythm game in a live's scene: owns its rules, its displays and its note field, and leads through play, pause,
// running out of life, measuring the player's delay, to the end of the song.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "live/core/FieldMetrics.h"
#include "live/core/LaneGeometry.h"
#include "live/core/LiveSceneParameter.h"
#include "live/core/MainLoopListener.h"
#include "live/core/RhythmGameResult.h"
#include "live/core/SequenceListener.h"

namespace Ovra::Live {

class RhythmGameMgr : public SceneBehaviour, public MainLoopListener, public SequenceListener {
    COMPONENT(RhythmGameMgr, SceneBehaviour)
public:
    using DialogResult = Live::DialogResult;

    static inline Ref<RhythmGameMgr> instance;

    // Popups report here what the player chose.
    void OnDialogResult(DialogResult result);

    const LaneGeometry& Lanes() const { return lanes_; }
    const FieldMetrics& Metrics() const { return metrics_; }
    LiveSceneParameterData& Param() const { return *param_; }

    // ---- the root of the scene ----

    bool IsReady() override;
    void OnPlayStart() override;
    void OnPause() override;
    void OnExternalPauseOnPause() override;
    void OnResume() override;
    bool IsNeedPreResumeCount() override;
    void OnPreResumeCount(float count) override;
    void OnRetire() override;
    LoadError GetLastError() override { return LoadError::None; }

    // ---- the clock ----

    void OnReset(NoteMgr& noteMgr) override;
    void OnUpdate(double curTime) override;
    void OnNoteEvent(const EventNoteData& ev) override;
    void OnScenarioEvent(const EventScenarioData& ev) override;
    void OnTempoChangeEvent(double, double) override {}
    void OnSeek(double curTime) override;

private:
    Asset<LiveSceneParameterData> param_;
    Asset<RhythmGameResultData> result_;
    LaneGeometry lanes_;
    FieldMetrics metrics_;
};

}  // namespace Ovra::Live
