// Buys jewels: the store takes the money, and the game server credits the jewels. A purchase is confirmed to the store only after
// the server's final answer. Until then the store delivers it again, and each Prepare asks the server again.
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

// A product that both the server and the store offer.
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
        RetryError,      // if money was paid, the store still has the purchase
        DontRetryError,  // the purchase failed before the server got a receipt, or the server has refused it for good
        PrepareFailed,
    };

    std::vector<PurchaseProductData> productDataList;  // filled by Prepare
    PurchaseState purchaseState = PurchaseState::None;
    int dispErrorCode = 0;  // to be shown to the player; 0 when there is nothing left to show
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
