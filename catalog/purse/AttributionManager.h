// Tells the install-attribution service that the game has started, that a player has finished the tutorial, and of
// purchases, so that they can be attributed to campaigns.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

struct StoreProduct;

class AttributionManager : public Vyxo::SceneBehaviourSingleton<AttributionManager> {
    COMPONENT(AttributionManager, SceneBehaviour)
public:
    void FinishTutorial();                            // the server has accepted it
    void FinishPayment(const StoreProduct& product);  // the server has verified it

    void OnStart() override;
};
