#include "live/direction/ScenarioMgr.h"

#include <algorithm>

#include "engine/core/Sorting.h"

namespace Ovra::Live {

void ScenarioMgr::Clear() {
    events_.clear();
    next_ = 0;
}

void ScenarioMgr::AppendScenarioObj(const ScenarioScrObj& stored) {
    events_.insert(events_.end(), stored.scenario.begin(), stored.scenario.end());
    SortStably(events_, [](auto& a, auto& b) { return a.absTime < b.absTime; });
}

void ScenarioMgr::Seek(double sec) {
    next_ = std::find_if(events_.begin(), events_.end(), [&](auto& event) { return event.absTime >= sec; }) - events_.begin();
}

const EventScenarioData* ScenarioMgr::GetEventByType(int type) const {
    const auto found = std::find_if(events_.begin(), events_.end(), [&](auto& event) { return event.type == type; });
    return found == events_.end() ? nullptr : &*found;
}

}  // namespace Ovra::Live
