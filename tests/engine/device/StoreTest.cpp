/*
 * Drives the one Store of the process with listeners that write down what they are told. The store
 * answers through MainQueue, so the tests run the queue before they look at a listener's list.
 * Purchases outlive listeners and tests until they are confirmed, so a test that leaves one open
 * would disturb the next.
 */
#include "engine/device/Store.h"

#include <gmock/gmock.h>
#include <rapidjson/reader.h>

#include "engine/core/MainQueue.h"

using testing::ElementsAre;

namespace {

// Records its calls. Purchases stay pending until the test confirms them.
struct Listener : StoreListener {
    std::vector<std::string> heard;
    std::vector<StoreProductPtr> purchases;

    void OnInitialized() override { heard.push_back("initialized"); }
    void OnInitializeFailed(StoreInitializeError reason) override { heard.push_back("no store " + Text(reason)); }
    Purchase OnPurchase(const StoreProductPtr& product) override {
        heard.push_back("bought " + product->id);
        purchases.push_back(product);
        // Pending makes the store keep the purchase, until Confirm is called with the stored
        // product.
        return Purchase::Pending;
    }
    void OnPurchaseFailed(const StoreProductPtr& product, StorePurchaseError reason) override {
        // The product is null when the purchase was for an id that the store doesn't know.
        heard.push_back("not bought " + (product ? product->id : "none") + " " + Text(reason));
    }
    template <class T>
    static std::string Text(T reason) {
        return std::to_string(static_cast<int>(reason));
    }
};

Store& store = Store::Instance();

// Reads a text member of a flat JSON object.
std::string Member(const std::string& json, const std::string& name) {
    struct Reader : rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Reader> {
        std::string name, key, found;
        // The handler must return true, or the parser stops; the comma lets the assignment and the
        // result share one expression.
        bool Key(const char* text, rapidjson::SizeType length, bool) { return key.assign(text, length), true; }
        bool String(const char* text, rapidjson::SizeType length, bool) {
            if (key == name) found.assign(text, length);
            return true;
        }
    } reader;
    reader.name = name;
    rapidjson::StringStream stream(json.c_str());
    rapidjson::Reader().Parse(stream, reader);
    // A missing member gives an empty string, so comparing with "" tests whether it is there.
    return reader.found;
}

void Buy(const std::string& id, const std::string& payload) { store.Purchase(store.FindProduct(id), payload); }

}  // namespace

TEST(Store, UnconfirmedPurchasesComeBackWithTheNextInitialisation) {
    auto first = std::make_unique<Listener>();
    store.Initialize(*first, {"jewel.1", "jewel.2"});
    EXPECT_TRUE(first->heard.empty()) << "never inside the call that asked";
    MainQueue::Run();
    Buy("jewel.2", "receipt \"7\"");
    Buy("jewel.1", "receipt 8");
    Buy("jewel.2", "receipt 9");
    MainQueue::Run();
    EXPECT_THAT(first->heard, ElementsAre("initialized", "bought jewel.2", "bought jewel.1", "bought jewel.2"));
    std::string payload = Member(first->purchases[0]->receipt, "Payload");
    // The receipt is JSON that holds JSON as text, which again holds JSON as text. The quotes in
    // the payload show that every level is escaped and read back properly.
    EXPECT_EQ(Member(Member(payload, "json"), "developerPayload"), "receipt \"7\"");
    EXPECT_NE(Member(payload, "signature"), "");
    // Confirms jewel.1 only, so both purchases of jewel.2 stay open. They come back below although
    // the second initialisation doesn't name that product.
    store.Confirm(first->purchases[1]);
    first.reset();

    Listener second;
    store.Initialize(second, {"jewel.1"});
    MainQueue::Run();
    EXPECT_THAT(second.heard, ElementsAre("initialized", "bought jewel.2", "bought jewel.2"));
    for (auto& purchase : second.purchases) store.Confirm(purchase);
    store.Initialize(second, {"jewel.1"});
    MainQueue::Run();
    // Purchases are reported after "initialized", so if this is the last entry, none has come
    // back.
    EXPECT_EQ(second.heard.back(), "initialized");
}

TEST(Store, FailsAsTold) {
    Listener listener;
    // The failure is used up by one initialisation: the next fails for its empty list of products,
    // and the third succeeds.
    store.FailInitialize(StoreInitializeError::AppNotKnown);
    store.Initialize(listener, {"jewel.1"});
    MainQueue::Run();
    store.Initialize(listener, {});
    MainQueue::Run();
    store.Initialize(listener, {"jewel.1"});
    store.FailPurchase(StorePurchaseError::UserCancelled);
    // The queue hasn't run since Initialize, yet "initialized" must still be heard before the
    // outcome of the purchases.
    Buy("jewel.1", "receipt");
    Buy("unknown", "receipt");
    MainQueue::Run();
    EXPECT_THAT(listener.heard, ElementsAre("no store 2", "no store 1", "initialized", "not bought jewel.1 4", "not bought none 2"));
}

TEST(Store, AListenerThatIsGoneHearsNothing) {
    auto listener = std::make_unique<Listener>();
    store.Initialize(*listener, {"jewel.1"});
    Buy("jewel.1", "receipt");
    // The listener goes while its messages are still waiting in the queue; none of them may reach
    // the freed object.
    listener.reset();
    MainQueue::Run();

    Listener next;  // the store has kept the purchase for this listener
    store.Initialize(next, {"jewel.1"});
    MainQueue::Run();
    EXPECT_THAT(next.heard, ElementsAre("initialized", "bought jewel.1"));
    store.Confirm(next.purchases[0]);
}
