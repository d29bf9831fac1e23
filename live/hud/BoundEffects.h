// Sparks that fly along a curve from a note that was hit, or from a finger on a hold, while they shrink and fade.
#pragma once
#include <vector>

#include "frame/data/LiveModes.h"
#include "live/core/NoteField.h"
#include "live/hud/Curves.h"
#include "live/hud/NoteDrawMgr.h"

namespace Ovra::Live {

class BoundEffects {
public:
    explicit BoundEffects(VisualMode mode);  // richer stages allow more sparks at once; when all are in use, the oldest is replaced

    void Create(Vector2 pos, BoundCourse course, Vector2 dir, bool hold = false);
    void CreateMulti(Vector2 pos, int n);  // creates n sparks around a finger that is on a hold
    void UpdateAndRequestDrawAll(NoteDrawMgr& drawing);

    static inline bool isActive = true;  // for developers: false pauses and hides all sparks

private:
    struct Spark {
        float lifeTimer = 0;  // seconds left
        CubicBezier way;
        NoteDrawMgr::Type drawType;
    };
    std::vector<Spark> sparks_;
    size_t next_ = 0;
};

}  // namespace Ovra::Live
