// Buys jewels: the store takes the money, and the game server credits what it has paid for. A purchase is confirmed to the
// store only with the server's last word on it; until then the store brings it again, and each preparation asks anew.
//
//   co_await PurchaseManager::Instance()->Prepare();
//   co_await PurchaseManager::Instance()->Purchase(product.productId);     then see how it went:
//   PurchaseManager::Instance()->purchaseState ...
//   PurchaseManager::Instance()->PurchaseCompleted();
#pragma once
#include "catalog/purse/PurchaseEngineIAP.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Items.h"

namespace Ovra::Purchase {

// What the server sells and the store offers.
struct PurchaseProductData {
    std::string productId;
    Connection::ShopItemStatus shopItem;
    StoreProductPtr product;
};

class PurchaseManager : public Vyxo::SceneBehaviourSingleton<PurchaseManager> {
    COMPONENT(PurchaseManager, SceneBehaviour)
public:
    static constexpr int InitializeChecks = 599, RetryChecks = 9;
    static constexpr double CheckSeconds = 0.1;

    enum class PurchaseState {
        None, Processing,
        Finish,          // jewels were credited
        RetryError,      // what was paid for, if anything, is still with the store
        DontRetryError,  // and here it no longer is
        PrepareFailed,
    };

    std::vector<PurchaseProductData> productDataList;  // since the last preparation
    PurchaseState purchaseState = PurchaseState::None;
    int dispErrorCode = 0;  // to be told to the player; 0 when she has heard of it already
    int occurredErrorCode = 0;

    Routine Prepare();
    Routine Purchase(std::string productId);
    void PurchaseCompleted();
    bool IsProcessing() const { return isProcessing_; }
    bool IsErrorPurchaseState() const { return purchaseState == PurchaseState::RetryError || purchaseState == PurchaseState::DontRetryError; }

    void OnWake() override;

private:
    struct Busy;

    Routine GetShopItems();
    Routine WaitInitialize();
    Routine WaitRetryTransaction();
    Routine ProcessRetryTransaction();
    RoutineOf<std::string> PrepareReceipt(std::string productId);
    Routine Verify(VerifyReceiptData data);
    void Fail(PurchaseState state, int occurred, int disp);

    std::unique_ptr<PurchaseEngineIAP> purchaseEngine_;  // none before the first preparation
    std::vector<Connection::ShopItemStatus> shopItems_;
    bool isProcessing_ = false;
};

}  // namespace Ovra::Purchase
