// Buys jewels: the store takes the money, and the game server credits the jewels. A purchase is confirmed to the store only after
// the server's final answer. Until then the store delivers it again, and each Prepare asks the server again.
//
//   co_await PurchaseManager::Instance()->Prepare();
//   co_await PurchaseManager::Instance()->Purchase(product.productId);     then see how it went:
//   PurchaseManager::Instance()->purchaseState ...
//   PurchaseManager::Instance()->ForgetResult();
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
    static constexpr double CheckSeconds = 0.1;
    static constexpr int InitializeChecks = 599, RetryChecks = 9;  // a minute for the store to open, a second for old purchases

    enum class PurchaseState {
        None,
        Processing,
        Finish,          // jewels were credited
        RetryError,      // if money was paid, the store still has the purchase
        DontRetryError,  // the purchase failed before the server got a receipt, or the server has refused it for good
        PrepareFailed,
    };

    std::vector<PurchaseProductData> productDataList;  // filled by Prepare
    PurchaseState purchaseState = PurchaseState::None;
    int occurredErrorCode = 0;
    int dispErrorCode = 0;  // the same, or 0 if the player has already seen the error's message

    Routine Prepare();
    Routine Purchase(std::string productId);
    void ForgetResult();  // of the last purchase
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
