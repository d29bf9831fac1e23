/*
 * Imitates an app store with files in the persistent folder. Purchase writes a file, Deliver turns
 * it into a receipt for the listener, and Confirm deletes it. What isn't confirmed is delivered
 * again after the next Initialize, so a purchase outlasts the program's end. Initialize must come
 * first, as it sets the listener that gets the answers.
 */
#include "engine/device/Store.h"

#include <algorithm>
#include <chrono>
#include <optional>

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/data/Files.h"
#include "engine/device/DeviceInfo.h"
#include "engine/link/Codecs.h"

namespace {

// The pairs hold references, so temporaries may be passed only directly in the call, where they
// live until it returns.
std::string JsonOf(std::initializer_list<std::pair<const char*, const std::string&>> members) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    writer.StartObject();
    for (auto& [name, value] : members) {
        writer.Key(name);
        writer.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
    }
    writer.EndObject();
    return {text.GetString(), text.GetSize()};
}

// Each purchase that isn't confirmed yet is a file, named by its transaction, with the product's id in the first line and the
// payload after it. Sorted names are in order of time.
class LocalStore : public Store {
public:
    void Initialize(StoreListener& listener, std::vector<std::string> productIds) override {
        listener_ = &listener;
        products_.clear();
        for (std::string& id : productIds) products_.push_back(std::make_shared<StoreProduct>(Describe(std::move(id))));
        // If Initialize is called twice before the answer, turn_ is 2 and the first call, with
        // turn 1, does nothing: the listener hears only one result.
        Later([this, turn = ++turn_] {
            if (turn != turn_ || !listener_) return;
            // Taking the value also clears it, so a failure that was set affects one attempt only.
            auto failure = std::exchange(initializeFailure_, {});
            if (!failure && products_.empty()) failure = StoreInitializeError::NoProductsAvailable;
            if (failure) return listener_->OnInitializeFailed(*failure);
            listener_->OnInitialized();
            // The turn is compared for each file, since the listener may call Initialize during a
            // delivery; the newer turn then delivers what is left.
            for (const std::string& path : Files::List(Folder()))
                if (turn == turn_) Deliver(path);
        });
    }

    const std::vector<StoreProductPtr>& Products() const override { return products_; }

    void Purchase(const StoreProductPtr& product, const std::string& payload) override {
        Later([this, product, payload] {
            auto failure = std::exchange(purchaseFailure_, {});
            if (!failure && (!product || !product->isAvailable)) failure = StorePurchaseError::ProductUnavailable;
            std::string path;
            if (!failure) {
                path = Files::Join(Folder(), NewTransaction());
                // Written before the delivery, so that the purchase isn't lost if the program ends
                // before it is confirmed. Deliver splits at the first line break: the payload may
                // contain more of them, the id none.
                if (!Files::Replace(path, product->id + "\n" + payload)) failure = StorePurchaseError::Unknown;
            }
            if (!failure) Deliver(path);
            else if (listener_) listener_->OnPurchaseFailed(product, *failure);
        });
    }

    void Confirm(const StoreProductPtr& purchase) override {
        // If no path can be made from the transaction's id, nothing is deleted.
        if (auto path = Files::JoinUntrusted(Folder(), purchase->transactionId)) Files::Delete(*path);
    }

    void Forget(StoreListener& listener) override {
        // Compared, so that the end of an old listener doesn't remove a newer one.
        if (listener_ == &listener) listener_ = nullptr;
    }

    void FailInitialize(StoreInitializeError reason) override { initializeFailure_ = reason; }
    void FailPurchase(StorePurchaseError reason) override { purchaseFailure_ = reason; }

private:
    static std::string Folder() {
        std::string folder = Files::Join(Files::PersistentFolder(), "purchases");
        Files::CreateFolder(folder);
        return folder;
    }

    static StoreProduct Describe(std::string id) { return {.id = std::move(id), .currency = "JPY", .price = 120}; }

    // Returns a number greater than those of all stored purchases, even if the clock was set back.
    static std::string NewTransaction() {
        long long number = std::chrono::system_clock::now().time_since_epoch() / std::chrono::microseconds(1);
        auto files = Files::List(Folder());
        // The last name must be the greatest. If it is 1700000000000005 and the clock gives
        // 1700000000000001, the result is 1700000000000006. The offset skips the folder and the
        // slash, and atoll stops at the first character that isn't a digit, so a name ending in
        // ".new" counts too.
        if (!files.empty()) number = std::max(number, std::atoll(files.back().c_str() + Folder().size() + 1) + 1);
        return std::to_string(number);
    }

    void Deliver(const std::string& path) {
        auto content = Files::Read(path);
        size_t line = content ? content->find('\n') : std::string::npos;
        // Without a listener the file stays, and a later Initialize delivers it.
        if (!listener_ || line == std::string::npos || path.ends_with(".new")) return;  // ".new": a leftover of an interrupted write
        auto purchase = std::make_shared<StoreProduct>(Describe(content->substr(0, line)));
        purchase->transactionId = path.substr(Folder().size() + 1);
        // The receipt is nested: this text becomes a string inside the payload, which becomes a
        // string inside the receipt, so a reader must parse three times. The signature is
        // calculated from exactly this text.
        std::string data = JsonOf({{"orderId", purchase->transactionId},
                                   {"packageName", DeviceInfo::Get().package},
                                   {"productId", purchase->id},
                                   {"developerPayload", content->substr(line + 1)}});
        std::string payload = JsonOf({{"json", data}, {"signature", Codecs::ToBase64(Codecs::Md5(data))}});
        purchase->receipt = JsonOf({{"TransactionID", purchase->transactionId}, {"Payload", payload}});
        // With another answer the file stays until the listener's side calls Confirm.
        if (listener_->OnPurchase(purchase) == StoreListener::Purchase::Complete) Confirm(purchase);
    }

    StoreListener* listener_ = nullptr;
    int turn_ = 0;
    std::vector<StoreProductPtr> products_;
    std::optional<StoreInitializeError> initializeFailure_;
    std::optional<StorePurchaseError> purchaseFailure_;
};

}  // namespace

// This also works at the program's end, because the holder of the service is never destroyed.
StoreListener::~StoreListener() { Store::Instance().Forget(*this); }

// Returns null for an unknown id, which Purchase accepts and reports as ProductUnavailable.
StoreProductPtr Store::FindProduct(const std::string& id) const {
    for (const StoreProductPtr& product : Products())
        if (product->id == id) return product;
    return nullptr;
}

std::unique_ptr<Store> Store::MakeStandIn() { return std::make_unique<LocalStore>(); }
