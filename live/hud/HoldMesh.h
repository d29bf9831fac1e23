// A hold on the lanes: its ribbon, the heads at both ends, and the moving target of a winding VARIABLE_HOLD.
#pragma once
#include <functional>

#include "live/hud/FloatingTarget.h"
#include "live/hud/HoldRibbon.h"
#include "live/hud/NoteMesh.h"
#include "live/hud/Pool.h"

namespace Ovra::Live {

class HoldMesh final : public HoldPiece {
public:
    // What all holds share.
    struct Field {
        const LaneGeometry& lanes;
        HoldRibbon& ribbon;  // built and drawn for one hold after the other
        NoteDrawMgr& drawing;
        Pool<NoteMesh>& heads;
        std::function<FloatingTarget&()> takeTarget;
        AppearMode appearMode = AppearMode::Point;
    };
    HoldMesh() { course_.nodes.reserve(16); }
    void Begin(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp, Field& field);

    double UpdateFromGame(double t) override;
    double GetTargetLane(double t) override { return course_.GetTargetLane(t); }
    Vector2 GetHeadPos(double t) override;
    void Destroy() override;
    double GetEndAbsTime() override { return course_.endAbsTime; }
    NotePiece* GetChildNote(bool end) override { return end ? endNote_ : beginNote_; }
    bool EnableHoldParticle() override;

    bool isActive = false;

private:
    void EndHead(NoteMesh*& head);

    Field* field_ = nullptr;
    HoldCourse course_;
    HoldRibbon::Hold look_{};
    double lastTouch_ = 0;  // -t of the latest update in which the player held it
    NoteMesh *beginNote_ = nullptr, *endNote_ = nullptr;
    FloatingTarget* floatingTarget_ = nullptr;
};

}  // namespace Ovra::Live
