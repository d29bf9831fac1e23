// The direction of the running live: hands out each event when it is due.
#pragma once
#include <vector>

#include "live/direction/ScenarioScrObj.h"

namespace Ovra::Live {

class ScenarioMgr {
public:
    const std::vector<EventScenarioData>& Events() const { return events_; }

    void Clear();
    void AppendScenarioObj(const ScenarioScrObj& stored);

    template <class F> void OnUpdate(double now, F&& action) {
        while (next_ < events_.size() && events_[next_].absTime <= now) action(std::as_const(events_[next_++]));
    }
    void Seek(double sec);  // on from the first event that isn't before

    const EventScenarioData* GetEventByType(int type) const;  // the first one, or none

private:
    std::vector<EventScenarioData> events_;  // in order of time
    size_t next_ = 0;
};

}  // namespace Ovra::Live
