// Connects PurchaseManager to the store: products, purchases, and the receipts that the game server must still check.
#pragma once
#include <span>

#include "engine/device/Store.h"

namespace Ovra::Purchase {

struct ErrorCode {
    enum : int {
        None = 0,
        // The store doesn't open:
        PurchasingUnavailable = 1,
        NoProductsAvailable = 2,
        AppNotKnown = 3,
        InitializeConnectionOff = 97,
        InitializeTimeout = 98,
        InitializeUnknown = 99,
        // A purchase fails in the store; the first eight are the store's codes + 100:
        PurchasingUnavailable2 = 100,
        ExistingPurchasePending = 101,
        ProductUnavailable = 102,
        SignatureInvalid = 103,
        UserCancelled = 104,
        PaymentDeclined = 105,
        DuplicateTransaction = 106,
        PurchaseUnknown = 107,
        PurchaseInitializeFaild = 198,
        PurchaseUnknownOther = 199,
        // The game server hasn't accepted a receipt. If the server has refused the receipt, the code is 200 + the server's code:
        VerifyReceiptOffset = 200,
        VerifyReceiptDuplicated = 203,
        VerifyReceiptSkip = 298,
        VerifyReceiptUnknown = 299,
        Timeout = 301,
    };
};

// One purchase that the store keeps until it is confirmed.
struct VerifyReceiptData {
    std::string receiptData, dataSignature;
    std::string receiptId;  // from the game server; the store returned it with the purchase
    std::string transactionId, currency, productId;
    double unitPrice = 0;
    StoreProductPtr product;
};

class PurchaseEngineIAP : public StoreListener {
public:
    enum class InitializeState { None, Finish, Failed };
    enum class PurchaseState { None, Processing, Finish, Failed };

    InitializeState initializeState = InitializeState::None;
    PurchaseState purchaseState = PurchaseState::None;
    int errorCode = ErrorCode::None;
    std::vector<VerifyReceiptData> verifyReceiptDataList;  // in order of arrival

    explicit PurchaseEngineIAP(std::vector<std::string> productIds);

    std::vector<StoreProductPtr> GetEnableProductList() const;
    int CanPurchase(const std::string& productId) const;  // an error code, or 0
    void BeginPurchase(const std::string& productId, const std::string& payload);
    void EndPurchase(const VerifyReceiptData& data);    // confirms a settled purchase to the store
    void BreakPurchase(const VerifyReceiptData& data);  // forgets a purchase; unless it was confirmed, the store will deliver it again

    void OnInitialized() override { initializeState = InitializeState::Finish; }
    void OnInitializeFailed(StoreInitializeError reason) override;
    Purchase OnPurchase(const StoreProductPtr& product) override;
    void OnPurchaseFailed(const StoreProductPtr& product, StorePurchaseError reason) override;

private:
    std::string wanted_;  // the product of the purchase under way
};

}  // namespace Ovra::Purchase
