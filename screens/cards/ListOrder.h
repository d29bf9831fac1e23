// The switch between a list's two orders, UI/Common/Order. It names them: "Highest first" and "Lowest first" or, for dates, "Newest first"
// and "Oldest first".
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class ListOrder : public SceneBehaviour {
    COMPONENT(ListOrder, SceneBehaviour)
public:
    bool areDates = false;
    bool isAscending = false;  // the order while the switch is on

    void SetDates(bool are);
    void OnWake() override { SetDates(areDates); }
};

}  // namespace Ovra
