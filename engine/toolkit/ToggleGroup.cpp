/*
 * Searches the list that the toggles themselves maintain for the first that is on.
 */
#include "engine/toolkit/ToggleGroup.h"

#include "engine/toolkit/Toggle.h"

DESCRIBE(ToggleGroup, FIELDS(allowsNone))

Toggle* ToggleGroup::On() const {
    for (const auto& toggle : toggles_)
        if (toggle && toggle->IsOn()) return toggle.Get();
    return nullptr;
}
