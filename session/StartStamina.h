// The stamina for the next live, or for the next job. What a start has taken whose answer never came counts, too: the server
// gives it back for the next one.
#pragma once

namespace Ovra {

//   auto& stamina = GameData::Instance()->jobStamina;
//   const int before = stamina.Now();
//   co_await ...;                       the server is asked to begin it
//   stamina.Note(before, hasBegun);
class StartStamina {
public:
    int Now() const;
    void Note(int before, bool hasBegun);
    void CatchUp();  // after a break of the connection, in which nobody could tell what the start has taken

private:
    int taken_ = 0;
    int unsettled_ = 0;  // the stamina before a start of which that isn't known yet
};

}  // namespace Ovra
