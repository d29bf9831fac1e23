// Base of the library's controls: set up once, when the object starts or when a screen asks for it earlier.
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
