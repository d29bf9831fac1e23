// A button that tells the platform's game service what the player has reached, and shows its achievements.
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

    // The milestones that are reached, in their order.
    static std::vector<int> Reached(const Connection::GetSelfReply* self, int liveSuccesses, std::span<const Connection::CardStatus> cards);

private:
    Routine _OpenPerformance();
    RoutineOf<bool> SignIn();
    RoutineOf<bool> _CheckPerformance();
    Routine _ShowErrorPopup();

    bool isOpen_ = false;
};

}  // namespace Ovra::Lumeth
