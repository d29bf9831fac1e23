/*
 * Passes the game's start, the tutorial's end and payments on to Attribution, with the app's id
 * and the event tokens read from Settings.
 */
#include "catalog/purse/AttributionManager.h"

#include "engine/data/Settings.h"
#include "engine/device/Attribution.h"
#include "engine/device/Store.h"

void AttributionManager::OnStart() {
    static bool hasStarted = false;  // the service outlives scenes, so it's started only once
    // The exchange sets the flag and returns its old value, so later calls skip Start.
    if (!std::exchange(hasStarted, true)) Attribution::Instance().Start(Settings::Text("AttributionApp"), false, false);
}

void AttributionManager::FinishTutorial() { Attribution::Instance().Track({.token = Settings::Text("AttributionTutorial")}); }

void AttributionManager::FinishPayment(const StoreProduct& product) {
    Attribution::Instance().Track({Settings::Text("AttributionPayment"), product.price, product.currency, product.transactionId});
}

DESCRIBE(AttributionManager)
