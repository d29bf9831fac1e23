// Notes of all kinds fall on a row of targets and are hit automatically:
// ./play --FirstScene=Trials/Notes/Notes4, or Notes2, Notes6, Notes2P and NotesWide
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "live/core/LaneGeometry.h"
#include "live/core/NoteFieldParts.h"
#include "live/core/NoteMgr.h"
#include "live/core/TimingLines.h"
#include "live/hud/TargetPanel.h"

namespace Ovra::Live {

class NoteTrial : public SceneBehaviour {
    COMPONENT(NoteTrial, SceneBehaviour)
public:
    int lane = 4;
    bool isPortrait = false;
    NoteDesignType noteDesign = NoteDesignType::Default;
    AppearMode appearMode = AppearMode::Point;
    bool opaqueNotes = false;
    double speed = 1;  // 2 is twice as fast

    void OnStart() override;
    void OnStep() override;

private:
    void Restart();
    void Add(double time, int lane, int type, double length = 0, int endType = 0, std::vector<PolyPoint> poly = {});
    void ListNotes();

    TargetPanel targets_;
    LaneGeometry lanes_;
    std::unique_ptr<NoteField> field_;
    Asset<NoteScrObj> chart_;
    NoteMgr notes_;
    std::vector<LiveNote> shown_;
    std::optional<TimingLines> lines_;
    double time_ = 0;
};

}  // namespace Ovra::Live
