// The line between two heads that are due at one time.
#pragma once
#include "live/core/NotePiece.h"

namespace Ovra::Live {

class NoteDrawMgr;
class NoteMesh;

class TimingLine final : public TimingLinePiece {
public:
    void Begin(const NoteMesh& noteL, const NoteMesh& noteR);

    void UpdateFromGame(double time, double leadTime) override;  // ends when a head has gone or both meet
    bool IsActive() override { return isActive; }
    void Disappear() override { isActive = false; }

    void RequestDraw(NoteDrawMgr& drawing) const;

    bool isActive = false;

private:
    const NoteMesh *noteL_ = nullptr, *noteR_ = nullptr;
    Vector3 dispPos_;      // its middle
    float dispWidth_ = 0;  // half its length
};

}  // namespace Ovra::Live
