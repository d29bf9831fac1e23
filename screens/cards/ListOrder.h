// Writes the names of a list's two orders on the switch UI/Common/Order: "Highest first" and "Lowest first" or, if the list is sorted by
// date, "Newest first" and "Oldest first".
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class ListOrder : public SceneBehaviour {
    COMPONENT(ListOrder, SceneBehaviour)
public:
    bool areDates = false;     // the list is sorted by date
    bool isAscending = false;  // the order while the switch is on

    void SetDates(bool isByDate);
    void OnWake() override { SetDates(areDates); }
};

}  // namespace Ovra
