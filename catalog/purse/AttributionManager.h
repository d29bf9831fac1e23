// Reports the game's start, finished tutorials and purchases to a service that finds out which advertisement led to them.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

struct StoreProduct;

class AttributionManager : public Vyxo::SceneBehaviourSingleton<AttributionManager> {
    COMPONENT(AttributionManager, SceneBehaviour)
public:
    void FinishTutorial();                            // call it after the server has accepted the tutorial's end
    void FinishPayment(const StoreProduct& product);  // called after the server has verified the purchase

    void OnStart() override;
};
