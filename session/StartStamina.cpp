/*
 * Works out what an unsuccessful start has taken, so that Now() can add it to the vitality again.
 */
#include "session/StartStamina.h"

#include <algorithm>
#include <utility>

#include "net/ConnectionManager.h"
#include "net/UserData.h"

namespace Ovra {

int StartStamina::Now() const { return std::min(UserData::Instance()->Vitality() + taken_, UserData::Instance()->MaxVitality()); }

void StartStamina::Note(int before, bool hasBegun) {
    // With 50 before and 40 left, a start that hasn't begun gives 10, and Now() is back at 50 if
    // the maximum allows it.
    taken_ = hasBegun ? 0 : std::max(before - UserData::Instance()->Vitality(), 0);
    unsettled_ = !hasBegun && ConnectionManager::Instance()->IsBehind() ? before : 0;
}

void StartStamina::CatchUp() {
    if (const int before = std::exchange(unsettled_, 0)) Note(before, false);
}

}  // namespace Ovra
