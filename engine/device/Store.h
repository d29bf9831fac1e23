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
    // Of a purchase only:
    std::string transactionId;
    std::string receipt;   // JSON; its "Payload" is JSON text with "json" and "signature"
};
using StoreProductPtr = std::shared_ptr<const StoreProduct>;

enum class StoreInitializeError { PurchasingUnavailable, NoProductsAvailable, AppNotKnown, Unknown };
enum class StorePurchaseError {
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
    UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown
};

// A listener that is gone hears nothing more.
class StoreListener {
public:
    enum class Purchase { Complete, Pending };

    StoreListener() = default;
    StoreListener(const StoreListener&) = delete;
    StoreListener& operator=(const StoreListener&) = delete;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(StoreInitializeError reason) = 0;
    // A purchase to deliver, new or left unconfirmed earlier. One answered as pending comes again with the next
    // initialisation, until it is confirmed.
    virtual Purchase OnPurchase(const StoreProductPtr& product) = 0;
    virtual void OnPurchaseFailed(const StoreProductPtr& product, StorePurchaseError reason) = 0;

protected:
    virtual ~StoreListener();
};

// The stand-in sells every product asked for, free of charge and without a dialog, and keeps the purchases that
// wait for confirmation in a file.
class Store : public Service<Store> {
public:
    // Each listener replaces the one before it, and hears of the unconfirmed purchases again, oldest first.
    virtual void Initialize(StoreListener& listener, std::vector<std::string> productIds) = 0;
    virtual const std::vector<StoreProductPtr>& Products() const = 0;  // in the order asked for
    StoreProductPtr FindProduct(const std::string& id) const;          // or none
    virtual void Purchase(const StoreProductPtr& product, const std::string& payload) = 0;
    virtual void Confirm(const StoreProductPtr& purchase) = 0;
    virtual void Forget(StoreListener& listener) = 0;

    // Trials: the next initialisation or purchase fails so.
    virtual void FailInitialize(StoreInitializeError reason) = 0;
    virtual void FailPurchase(StorePurchaseError reason) = 0;

    static std::unique_ptr<Store> MakeStandIn();
};
