// The stamina for the next live, or for the next job. What a start has taken whose answer never came counts, too: the server
// gives it back for the next one.
#pragma once
#include <algorithm>

#include "net/UserData.h"

namespace Ovra {

//   auto& stamina = GameData::Instance()->jobStamina;
//   const int before = stamina.Now();
//   co_await ...;                       the server is asked to begin it
//   stamina.Note(before, hasBegun);
class StartStamina {
public:
    int Now() const { return std::min(UserData::Instance()->Vitality() + taken_, UserData::Instance()->MaxVitality()); }
    void Note(int before, bool hasBegun) { taken_ = hasBegun ? 0 : std::max(before - UserData::Instance()->Vitality(), 0); }

private:
    int taken_ = 0;
};

}  // namespace Ovra
