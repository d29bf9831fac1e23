// The line between the heads of two notes that are due at the same time.
#pragma once
#include "live/core/NotePiece.h"

namespace Ovra::Live {

class NoteDrawMgr;
class NoteMesh;

class TimingLine final : public TimingLinePiece {
public:
    void Begin(const NoteMesh& noteL, const NoteMesh& noteR);

    void UpdateFromGame(double time, double leadTime) override;  // the line disappears when one of its heads has gone or both meet
    bool IsActive() override { return isActive; }
    void Disappear() override { isActive = false; }

    void RequestDraw(NoteDrawMgr& drawing) const;

    bool isActive = false;

private:
    const NoteMesh *noteL_ = nullptr, *noteR_ = nullptr;
    Vector3 dispPos_;      // the line's middle
    float dispWidth_ = 0;  // half the line's length
};

}  // namespace Ovra::Live
