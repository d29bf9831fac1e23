// Lets one of its toggles be on at a time.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

class Toggle;

class ToggleGroup : public SceneBehaviour {
    COMPONENT(ToggleGroup, SceneBehaviour)
public:
    bool allowsNone = false;  // the one that is on can be clicked off

    Toggle* On() const;  // none when all are off
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }  // active ones

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};
