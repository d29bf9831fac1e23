// Shows that the player waits for the server.
#pragma once
#include <functional>

#include "ui/core/NestBlueprint.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

class ConnectionDisplay : public NestBlueprintSceneBehaviour {
    COMPONENT(ConnectionDisplay, NestBlueprintSceneBehaviour)
public:
    static inline std::function<bool()> isPurchasing;  // set by PurchaseManager

    void OnStart() override;
    void OnStep() override;

private:
    bool isConnection_ = false;
    Vyxo::VyxoGUI displayGroup_;
};

}  // namespace Ovra
