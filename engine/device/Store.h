// The shop that sells for real money.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Service.h"

struct StoreProduct {
    std::string id;
    bool isAvailable = true;
    std::string currency;  // ISO code
    double price = 0;      // in that currency
    // Set only for purchases:
    std::string transactionId;
    std::string receipt;  // JSON; its "Payload" is JSON text with "json" and "signature"
};
using StoreProductPtr = std::shared_ptr<const StoreProduct>;

enum class StoreInitializeError { PurchasingUnavailable, NoProductsAvailable, AppNotKnown, Unknown };
enum class StorePurchaseError {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown
};

// A destroyed listener isn't called any more.
class StoreListener {
public:
    enum class Purchase { Complete, Pending };

    StoreListener() = default;
    StoreListener(const StoreListener&) = delete;
    StoreListener& operator=(const StoreListener&) = delete;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(StoreInitializeError reason) = 0;
    // Delivers a new purchase, or an earlier one that wasn't confirmed. Returning Complete confirms it. After Pending, it is
    // delivered again after each Initialize, until Confirm is called.
    virtual Purchase OnPurchase(const StoreProductPtr& product) = 0;
    virtual void OnPurchaseFailed(const StoreProductPtr& product, StorePurchaseError reason) = 0;

protected:
    virtual ~StoreListener();
};

// The stand-in sells every requested product, free of charge and without a dialog. Purchases that aren't confirmed yet are
// kept in files.
class Store : public Service<Store> {
public:
    // Replaces the previous listener. After OnInitialized, the new one gets all unconfirmed purchases, oldest first.
    virtual void Initialize(StoreListener& listener, std::vector<std::string> productIds) = 0;
    virtual const std::vector<StoreProductPtr>& Products() const = 0;  // in the order of productIds
    StoreProductPtr FindProduct(const std::string& id) const;          // null if there is none
    virtual void Purchase(const StoreProductPtr& product, const std::string& payload) = 0;
    virtual void Confirm(const StoreProductPtr& purchase) = 0;
    virtual void Forget(StoreListener& listener) = 0;

    // For tests: the next initialisation or purchase fails for this reason.
    virtual void FailInitialize(StoreInitializeError reason) = 0;
    virtual void FailPurchase(StorePurchaseError reason) = 0;

    static std::unique_ptr<Store> MakeStandIn();
};
