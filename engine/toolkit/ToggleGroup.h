// Lets only one of its toggles be on at a time.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

class Toggle;

class ToggleGroup : public SceneBehaviour {
    COMPONENT(ToggleGroup, SceneBehaviour)
public:
    bool allowsNone = false;  // a click can switch off the toggle that is on

    Toggle* On() const;                                                   // none when all are off
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }  // the enabled ones, whether on or off

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};
