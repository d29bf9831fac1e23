/*
 * Turns the store's callbacks into state that PurchaseManager polls: initializeState,
 * purchaseState, errorCode and the list of receipts. The constructor opens the store, and
 * CanPurchase refuses until OnInitialized has come. A purchase goes from BeginPurchase to
 * OnPurchase, which queues its receipt, or to OnPurchaseFailed. A queued receipt stays until
 * EndPurchase confirms it to the store or BreakPurchase drops it unconfirmed.
 */
#include "catalog/purse/PurchaseEngineIAP.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/JsonValue.h"

namespace Ovra::Purchase {

namespace {

// Reads the store's receipt. Refuses one without a receipt id: the game server couldn't tell which player has paid.
std::optional<VerifyReceiptData> ReadReceipt(const StoreProductPtr& product) {
    // The receipt is JSON inside JSON: the text in Payload holds another text, json, and its
    // signature. The json text is kept exactly as it came, because the signature belongs to that
    // text. Its developerPayload is the receipt id that BeginPurchase gave to the store.
    try {
        const auto payload = JsonValue::Parse(JsonValue::Parse(product->receipt)["Payload"].Text());
        VerifyReceiptData data{.receiptData = std::string(payload["json"].Text()), .dataSignature = std::string(payload["signature"].Text())};
        data.receiptId = JsonValue::Parse(data.receiptData)["developerPayload"].Text();
        if (data.receiptId.empty()) return std::nullopt;
        data.transactionId = product->transactionId;
        data.currency = product->currency;
        data.unitPrice = product->price;
        data.productId = product->id;
        data.product = product;
        return data;
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

}  // namespace

PurchaseEngineIAP::PurchaseEngineIAP(std::vector<std::string> productIds) { Store::Instance().Initialize(*this, std::move(productIds)); }

void PurchaseEngineIAP::OnInitializeFailed(StoreInitializeError reason) {
    initializeState = InitializeState::Failed;
    switch (reason) {
        case StoreInitializeError::PurchasingUnavailable: errorCode = ErrorCode::PurchasingUnavailable; return;
        case StoreInitializeError::NoProductsAvailable: errorCode = ErrorCode::NoProductsAvailable; return;
        case StoreInitializeError::AppNotKnown: errorCode = ErrorCode::AppNotKnown; return;
        default: errorCode = ErrorCode::InitializeUnknown; return;
    }
}

std::vector<StoreProductPtr> PurchaseEngineIAP::GetEnableProductList() const {
    std::vector<StoreProductPtr> products = Store::Instance().Products();
    std::erase_if(products, [](const StoreProductPtr& product) { return !product->isAvailable; });
    return products;
}

int PurchaseEngineIAP::CanPurchase(const std::string& productId) const {
    if (initializeState != InitializeState::Finish) return ErrorCode::PurchaseInitializeFaild;
    const StoreProductPtr product = Store::Instance().FindProduct(productId);
    return product && product->isAvailable ? ErrorCode::None : ErrorCode::ProductUnavailable;
}

// Call only after CanPurchase has returned None, as the product isn't checked again here. State
// and wanted_ are set before the store is called, so that a callback during the call finds them
// and its result isn't overwritten.
void PurchaseEngineIAP::BeginPurchase(const std::string& productId, const std::string& payload) {
    purchaseState = PurchaseState::Processing;
    wanted_ = productId;
    Store::Instance().Purchase(Store::Instance().FindProduct(productId), payload);
}

// On success purchaseState stays at Processing; the manager notices the purchase by the longer
// list. The answer is Pending either way, since only EndPurchase may confirm.
StoreListener::Purchase PurchaseEngineIAP::OnPurchase(const StoreProductPtr& product) {
    if (auto data = ReadReceipt(product)) verifyReceiptDataList.push_back(std::move(*data));
    else {
        Log::Warning("A purchase of " + product->id + " has a receipt that can't be read; it stays with the store");
        // The store can also deliver an old purchase at this moment. Its unreadable receipt must
        // not end the purchase of another product that the player is just making.
        if (purchaseState == PurchaseState::Processing && product->id == wanted_) {
            purchaseState = PurchaseState::Failed;
            errorCode = ErrorCode::VerifyReceiptUnknown;  // its message names the support, as no later visit to the shop can finish this purchase
        }
    }
    return Purchase::Pending;
}

void PurchaseEngineIAP::OnPurchaseFailed(const StoreProductPtr&, StorePurchaseError reason) {
    purchaseState = PurchaseState::Failed;
    const int number = int(reason);
    // A known reason is shifted into the range of ErrorCode: 4 becomes 104, UserCancelled. A
    // number outside the known range becomes PurchaseUnknownOther.
    errorCode =
        number >= 0 && number <= int(StorePurchaseError::Unknown) ? ErrorCode::PurchasingUnavailable2 + number : ErrorCode::PurchaseUnknownOther;
}

void PurchaseEngineIAP::EndPurchase(const VerifyReceiptData& data) {
    // Confirm comes before BreakPurchase, because data may be an element of the list and would be
    // gone afterwards.
    Store::Instance().Confirm(data.product);
    BreakPurchase(data);
    purchaseState = PurchaseState::Finish;
}

void PurchaseEngineIAP::BreakPurchase(const VerifyReceiptData& data) {
    // The lambda copies the product for the same reason: erasing moves the elements, and data may
    // refer to one of them.
    std::erase_if(verifyReceiptDataList, [product = data.product](const VerifyReceiptData& kept) { return kept.product == product; });
}

}  // namespace Ovra::Purchase
