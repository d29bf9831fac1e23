/*
 * Samples memory and frame time on each call; growth is taken per period, the frame rate from a
 * ring of recent frame times.
 */
#include "ui/core/VyxoSystemMeasure.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Application.h"
#include "engine/core/FrameTime.h"

namespace Vyxo {

void VyxoSystemMeasure::Update() {
    AllocMemory = Application::MemoryInUse();
    PeakAllocMemory = std::max(PeakAllocMemory, AllocMemory);

    const float delta = FrameTime::Delta();
    allocRateRemainTime_ -= delta;
    if (allocRateRemainTime_ <= 0) {
        // After a shrink the previous rate stays.
        if (AllocMemory >= lastAllocMemory_) AllocRate = AllocMemory - lastAllocMemory_;
        allocRateRemainTime_ = RateWindow;
        lastAllocMemory_ = AllocMemory;
    }

    deltaTimeList_[deltaTimeCount_++ % deltaTimeList_.size()] = delta;
    // Until the ring is full, only filled entries count: 3 frames of 0.02 s give 3 / 0.06 = 50.
    const int count = std::min<int>(deltaTimeCount_, deltaTimeList_.size());
    const float sum = std::accumulate(deltaTimeList_.begin(), deltaTimeList_.begin() + count, 0.0f);
    FPS = sum > 0 ? std::min(60.0f, float(count) / sum) : 60;
}

}  // namespace Vyxo
