/*
 * Runs the whole purchase between the game server and the store. Prepare loads the server's items,
 * opens the store with their ids, pairs the two and then settles old purchases. Purchase gets a
 * receipt id from the server, starts the store's dialog, waits for the receipt and passes it to
 * Verify, which asks the server and decides whether the store gets its confirmation. Results
 * aren't returned but left in purchaseState and the two error codes, until ForgetResult or the
 * next run replaces them. Prepare must have succeeded before Purchase can start anything.
 */
#include "catalog/purse/PurchaseManager.h"

#include <algorithm>

#include "catalog/purse/AttributionManager.h"
#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/PersonalUtility.h"
#include "engine/device/System.h"
#include "frame/data/GeneralUtility.h"
#include "net/ConnectionDisplay.h"
#include "net/ConnectionManager.h"

namespace Ovra::Purchase {

using Connection::ReceiptState;

// Exists as long as a preparation or purchase runs.
struct PurchaseManager::Busy {
    // The destructor resets the flag at whichever co_return the routine ends. The flag isn't a
    // counter, so two Busy objects must not overlap: the first to end would clear it for both.
    // Prepare and Purchase hold one each, and neither calls the other.
    Ref<PurchaseManager> manager;
    explicit Busy(PurchaseManager* manager) : manager(manager) { manager->isProcessing_ = true; }
    ~Busy() {
        if (manager) manager->isProcessing_ = false;
    }
};

namespace {

// Sends a call. If it fails, returns null and sets errorCode; the player has already seen the error's message.
template <class F>
RoutineOf<std::shared_ptr<ConnectionManager::Reply<F>>> Call(F send, int& errorCode) {
    // errorCode refers to a variable in the calling routine, so Call must be awaited there and not
    // be left running by itself.
    co_return co_await ConnectionManager::Instance()->Request(std::move(send), [&](int code) {
        errorCode = code;
        // An unknown error leads to the title. The login there must not check the purchase and fail again. BuyJewel::Run still checks it.
        const bool isUnknown = !Connection::IsConnectionError(code) && ConnectionManager::Instance()->GetErrorMessage(code).empty();
        if (isUnknown) BuyJewel::SetUnsettled(false);
        return true;
    });
}

}  // namespace

void PurchaseManager::OnWake() {
    GeneralUtility::onReturnTitle.Add(this, [this] { ForgetResult(); });
    // Looks the manager up at each call instead of capturing this, so the function still answers,
    // with false, when there is no manager.
    ConnectionDisplay::isPurchasing = [] {
        const auto manager = Instance();
        return manager && manager->IsProcessing();
    };
}

// Leaves the products and the queued receipts alone: only the result is forgotten, not a purchase
// that still has to be checked.
void PurchaseManager::ForgetResult() {
    purchaseState = PurchaseState::None;
    dispErrorCode = occurredErrorCode = 0;
    if (purchaseEngine_) {
        purchaseEngine_->errorCode = ErrorCode::None;
        purchaseEngine_->purchaseState = PurchaseEngineIAP::PurchaseState::None;
    }
    isProcessing_ = false;
}

void PurchaseManager::Fail(PurchaseState state, int occurred, int disp) {
    purchaseState = state;
    occurredErrorCode = occurred;
    dispErrorCode = disp;
}

// ---- preparation ----

Routine PurchaseManager::Prepare() {
    const Busy busy(this);
    productDataList.clear();
    purchaseState = PurchaseState::None;
    dispErrorCode = occurredErrorCode = 0;

    co_await GetShopItems();
    if (purchaseState == PurchaseState::PrepareFailed) co_return;
    std::vector<std::string> ids;
    for (const auto& item : shopItems_) ids.push_back(item.product_id);
    // A new engine starts with an empty receipt list. Receipts queued in the old one aren't lost,
    // because they were never confirmed and the store delivers them again.
    purchaseEngine_ = std::make_unique<PurchaseEngineIAP>(std::move(ids));
    co_await WaitInitialize();
    if (purchaseState == PurchaseState::PrepareFailed) co_return;

    for (const StoreProductPtr& product : purchaseEngine_->GetEnableProductList()) {
        // Pairs by product id and keeps the store's order. A product that the server no longer
        // lists is left out.
        const auto item = std::ranges::find(shopItems_, product->id, &Connection::ShopItemStatus::product_id);
        if (item != shopItems_.end()) productDataList.push_back({product->id, *item, product});
    }
    // May leave purchaseState at Finish or at an error from an old purchase, although the products
    // are ready. Only PrepareFailed means that the preparation itself has failed.
    co_await WaitRetryTransaction();
}

Routine PurchaseManager::GetShopItems() {
    int errorCode = 0;
    const auto reply = co_await Call(&Connection::ServerCalls::GetShopItemList, errorCode);
    if (reply) shopItems_ = reply->shop_item_list;
    else Fail(PurchaseState::PrepareFailed, errorCode, 0);
}

Routine PurchaseManager::WaitInitialize() {
    const auto fail = [this](int code) { Fail(PurchaseState::PrepareFailed, code, code); };
    if (!System::IsNetworkReachable()) {
        fail(ErrorCode::InitializeConnectionOff);
        co_return;
    }
    for (int check = 0; check < InitializeChecks; ++check) {
        if (purchaseEngine_->initializeState == PurchaseEngineIAP::InitializeState::Failed) fail(purchaseEngine_->errorCode);
        // Leaves the loop for Finish as well as for Failed, whose code the line above has just
        // recorded.
        if (purchaseEngine_->initializeState != PurchaseEngineIAP::InitializeState::None) co_return;
        co_await RealSeconds(CheckSeconds);
    }
    // Looks once more after the last pause, so a store that opens during it still counts. In all
    // the wait is at most 599 * 0.1 = 59.9 seconds.
    if (purchaseEngine_->initializeState != PurchaseEngineIAP::InitializeState::Finish) fail(ErrorCode::InitializeTimeout);
}

// Waits a moment for unconfirmed purchases, which the store delivers again, and asks the server about them.
Routine PurchaseManager::WaitRetryTransaction() {
    // Without old purchases this costs the full 9 * 0.1 = 0.9 seconds. A receipt that arrives
    // later stays in the list, and the next Purchase checks it first.
    for (int check = 0; check < RetryChecks; ++check) {
        if (!purchaseEngine_->verifyReceiptDataList.empty()) {
            co_await ProcessRetryTransaction();
            co_return;
        }
        co_await RealSeconds(CheckSeconds);
    }
}

// Verify removes what it has checked from the list.
Routine PurchaseManager::ProcessRetryTransaction() {
    while (!purchaseEngine_->verifyReceiptDataList.empty()) co_await Verify(purchaseEngine_->verifyReceiptDataList.front());
}

// ---- one purchase ----

Routine PurchaseManager::Purchase(std::string productId) {
    const Busy busy(this);
    const int refusal = purchaseEngine_ ? purchaseEngine_->CanPurchase(productId) : ErrorCode::PurchaseInitializeFaild;
    if (refusal) {
        Fail(PurchaseState::RetryError, refusal, refusal);
        co_return;
    }
    // Old receipts go first. If that ends in an error, the routine stops before the store's dialog
    // opens, so the player isn't charged for something new.
    if (!purchaseEngine_->verifyReceiptDataList.empty()) {
        co_await ProcessRetryTransaction();
        if (IsErrorPurchaseState()) co_return;
    }
    // An empty id means that PrepareReceipt has already recorded the failure.
    const std::string receiptId = co_await PrepareReceipt(productId);
    if (receiptId.empty()) co_return;

    purchaseState = PurchaseState::Processing;
    // Counted after the server call, so a receipt that came in during it doesn't end the wait:
    // with one in the list, the loop waits for a second.
    const size_t before = purchaseEngine_->verifyReceiptDataList.size();
    BuyJewel::SetUnsettled(true);  // from here on the player may have paid
    purchaseEngine_->BeginPurchase(productId, receiptId);
    while (purchaseEngine_->verifyReceiptDataList.size() <= before) {  // no time limit, since the player may take long in the store's dialog
        // Reached only while no new receipt is there, so a receipt wins over a failure. An
        // unreadable receipt for this product also ends up here, as OnPurchase reports it as
        // Failed.
        if (purchaseEngine_->purchaseState == PurchaseEngineIAP::PurchaseState::Failed) {
            Fail(PurchaseState::DontRetryError, purchaseEngine_->errorCode, purchaseEngine_->errorCode);
            co_return;
        }
        co_await NextFrame();
    }
    co_await Verify(purchaseEngine_->verifyReceiptDataList.back());
}

// Gets the server's id for the purchase. The store returns it with the receipt.
RoutineOf<std::string> PurchaseManager::PrepareReceipt(std::string productId) {
    int errorCode = 0;
    const auto reply = co_await Call(
        [&](auto& connection) { return connection.PrepareReceipt({.product_id = productId, .birthday = PersonalUtility::GetBirthDay()}); },
        errorCode);
    // The displayed code is 0 because Call's error has already been shown. A reply with an empty
    // id has shown nothing yet, so it gets a code to display.
    if (!reply) Fail(PurchaseState::DontRetryError, errorCode, 0);
    else if (reply->receipt_id.empty()) Fail(PurchaseState::DontRetryError, ErrorCode::PurchaseUnknown, ErrorCode::PurchaseUnknown);
    co_return reply ? reply->receipt_id : "";
}

// Takes the receipt by value, because callers pass an element of the list and each outcome removes
// that element. This removal is also what lets ProcessRetryTransaction come to an end.
Routine PurchaseManager::Verify(VerifyReceiptData data) {
    purchaseState = PurchaseState::Processing;
    int errorCode = 0;
    const auto reply = co_await Call(
        [&](auto& connection) {
            return connection.VerifyReceipt({.receipt_id = data.receiptId,
                                             .receipt_data = data.receiptData,
                                             .currency = data.currency,
                                             .unit_price = data.unitPrice,
                                             .data_signature = data.dataSignature,
                                             .transaction_id = data.transactionId,
                                             .product_id = data.productId});
        },
        errorCode);

    // Used only if the server has replied: its code 3, for example, becomes 203,
    // VerifyReceiptDuplicated.
    const int refusal = ErrorCode::VerifyReceiptOffset + (reply ? int(reply->receipt_error_code) : 0);
    const auto leaveToStore = [&](int occurred, int disp) {  // the store will deliver the purchase again
        Fail(PurchaseState::RetryError, occurred, disp);
        purchaseEngine_->BreakPurchase(data);
    };
    if (!reply) leaveToStore(errorCode, 0);
    else switch (reply->receipt_state) {
            case ReceiptState::Succeeded:
                purchaseEngine_->EndPurchase(data);
                purchaseState = PurchaseState::Finish;
                // The product is still there after EndPurchase has emptied the list entry, since
                // data holds its own pointer to it.
                AttributionManager::Instance()->FinishPayment(*data.product);
                break;
            // A final refusal is confirmed to the store too. Otherwise the store would deliver the
            // purchase again and the server would be asked about it each time.
            case ReceiptState::Failed:
                purchaseEngine_->EndPurchase(data);
                Fail(PurchaseState::DontRetryError, refusal, refusal);
                break;
            // Not a refusal: the server hasn't decided yet. The receipt leaves the list
            // unconfirmed, so a later Prepare can ask again.
            case ReceiptState::Processing: leaveToStore(ErrorCode::Timeout, ErrorCode::Timeout); break;
            case ReceiptState::Error: leaveToStore(refusal, refusal); break;
            default: leaveToStore(ErrorCode::VerifyReceiptUnknown, ErrorCode::VerifyReceiptUnknown); break;
        }
    co_await NextFrame();
}

}  // namespace Ovra::Purchase

DESCRIBE(Ovra::Purchase::PurchaseManager)
