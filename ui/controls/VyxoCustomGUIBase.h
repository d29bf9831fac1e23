// Base of buttons, toggles, toggle groups, scroll lists and grids. Initialize runs at the start, unless other code has called it before.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Vyxo::CustomGUI {

class VyxoCustomGUIBase : public SceneBehaviour {
    COMPONENT(VyxoCustomGUIBase, SceneBehaviour)
public:
    bool IsInitialized = false;

    void Initialize() {
        OnInitialize();
        IsInitialized = true;
    }
    void OnStart() override {
        if (!IsInitialized) Initialize();
    }

protected:
    virtual void OnInitialize() {}
};

}  // namespace Vyxo::CustomGUI
