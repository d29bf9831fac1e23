/*
 * Moves a shown number towards its end value frame by frame, in steps that the caller derives from
 * CountUpRatio.
 */
#include "screens/results/CountUp.h"

#include <algorithm>

#include "frame/data/LocalData.h"
#include "sound/RepeatingSound.h"

namespace Ovra::Lumeth::LiveResult {

// The default of 10 gives 0.1, so about ten frames; a setting of 0 or less gives 1, the whole
// difference in one frame.
double CountUpRatio() { return 1.0 / std::max(LocalData::Instance()->GetInt("param_count_up_div", 10), 1); }

Routine Count(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show) {
    // iInterval must be above 0 if iBegin is below iEnd, or the loop ends only by a skip. isSkip
    // is read in each frame and must outlive the routine.
    for (double value = double(iBegin); value < double(iEnd) && !*isSkip; co_await EndOfFrame()) {
        value = std::min(value + iInterval, double(iEnd));
        show(int64_t(value));
    }
    // Also covers a skip and a range with nothing to count up.
    show(iEnd);
}

Routine CountUp(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show) {
    {
        // The inner block stops the sound before the last frame is awaited.
        const Sonex::RepeatingSound counting("se_result", "result_count_up");
        co_await Count(iBegin, iEnd, iInterval, isSkip, std::move(show));
    }
    co_await EndOfFrame();
}

}  // namespace Ovra::Lumeth::LiveResult
