// A button that reports the player's milestones to the platform's game service, then opens the service's list of achievements.
#pragma once
#include <span>

#include "engine/core/SceneBehaviour.h"
#include "screens/missions/Achievements.h"
#include "wire/Names.h"

namespace Ovra::Lumeth {

class Performance : public SceneBehaviour {
    COMPONENT(Performance, SceneBehaviour)
public:
    void OnStart() override;

    // Returns the milestones that the player has reached, as numbers of Achievements::Item, in ascending order.
    static std::vector<int> Reached(const Connection::GetSelfReply* self, int liveSuccesses, std::span<const Connection::CardStatus> cards);

private:
    Routine _OpenPerformance();
    RoutineOf<bool> SignIn();
    RoutineOf<bool> _CheckPerformance();
    Routine _ShowErrorPopup();

    bool isOpen_ = false;
};

}  // namespace Ovra::Lumeth
