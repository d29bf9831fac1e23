// Samples memory and frame rate for whoever calls Update once a frame. Memory here is freed at once, not collected, so
// there are no figures of collections.
#pragma once
#include <array>
#include <cstdint>

namespace Vyxo {

class VyxoSystemMeasure {
public:
    int64_t AllocMemory = 0;      // bytes in use
    int64_t PeakAllocMemory = 0;
    int64_t AllocRate = 0;        // growth over the last 0.3 seconds in which it grew
    float FPS = 0;                // over the last frames, at most 60

    void Update();

private:
    static constexpr float RateWindow = 0.3f;

    float allocRateRemainTime_ = RateWindow;
    int64_t lastAllocMemory_ = 0;
    std::array<float, 11> deltaTimeList_{};
    int deltaTimeCount_ = 0;
};

}  // namespace Vyxo
