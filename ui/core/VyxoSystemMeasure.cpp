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
    mAllocRateRemainTime -= delta;
    if (mAllocRateRemainTime <= 0) {
        if (AllocMemory >= mLastAllocMemory) AllocRate = AllocMemory - mLastAllocMemory;
        mAllocRateRemainTime = RateWindow;
        mLastAllocMemory = AllocMemory;
    }

    mDeltaTimeList[mDeltaTimeCount++ % mDeltaTimeList.size()] = delta;
    const int count = std::min<int>(mDeltaTimeCount, mDeltaTimeList.size());
    const float sum = std::accumulate(mDeltaTimeList.begin(), mDeltaTimeList.begin() + count, 0.0f);
    FPS = sum > 0 ? std::min(60.0f, float(count) / sum) : 60;
}

}  // namespace Vyxo
