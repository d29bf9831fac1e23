// Measures memory and frame rate. Call Update once a frame.
#pragma once
#include <array>
#include <cstdint>

namespace Vyxo {

class VyxoSystemMeasure {
public:
    int64_t AllocMemory = 0;  // bytes in use
    int64_t PeakAllocMemory = 0;
    int64_t AllocRate = 0;  // growth in the latest period of 0.3 seconds in which memory didn't shrink
    float FPS = 0;          // frames per second, averaged over the latest 11 frames; never above 60

    void Update();

private:
    static constexpr float RateWindow = 0.3f;

    float allocRateRemainTime_ = RateWindow;
    int64_t lastAllocMemory_ = 0;
    std::array<float, 11> deltaTimeList_{};
    int deltaTimeCount_ = 0;
};

}  // namespace Vyxo
