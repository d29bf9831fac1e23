/*
 * Buys jewels from a store while the server fails in chosen ways, and compares the jewels the
 * server reports before and after. Routines of the purchase manager run frame by frame through
 * Play, which also answers the popups they open. A purchase can outlive a failure: replacing the
 * store and preparing the manager again stands for a restart, and that is where open purchases are
 * settled. Other tests cover a refusing store, a change of player and the drink popup.
 */
#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/PersonalUtility.h"
#include "catalog/purse/PurchaseManager.h"
#include "catalog/purse/RecoverStaminaContents.h"
#include "engine/device/Attribution.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Items.h"

using namespace Ovra;
using Ovra::Purchase::PurchaseManager;
using State = PurchaseManager::PurchaseState;

struct Purchases : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        PersonalUtility::RegistBirthDay(1990, 4, 25);
        Play(ConnectionManager::Instance()->Refresh(Connection::Connection::MakeCacheFlag::Self));
        Play(Manager().Prepare());
        ASSERT_FALSE(Manager().productDataList.empty());
    }
    static PurchaseManager& Manager() { return *PurchaseManager::Instance(); }
    // Runs the routine and answers its popups: retries where that is offered, unless givesUp.
    static void Play(Routine routine, bool givesUp = false) {
        // Takes over the routine and drives it for at most 6000 frames, so one that hangs fails
        // the test instead of blocking it.
        const RoutineHandle run = Manager().StartRoutine(std::move(routine));
        for (int i = 0; i < 6000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups(givesUp);
        }
        Settle();
        ASSERT_TRUE(run.IsDone());
    }
    // Asks the server and not the client's own data, so it counts what has really been credited to
    // the player who is logged in.
    static int Jewels() {
        const auto jewel = Answer<Connection::GetJewelReply>(Server().GetJewel()).jewel;
        return jewel.free_jewel_amount + jewel.paid_jewel_amount;
    }
    // Needs a filled productDataList, as SetUp leaves it. The amount is noted before the purchase,
    // for the caller to compare with Jewels.
    void Buy(bool givesUp = false) {
        const auto& product = Manager().productDataList.front();
        amount = product.shopItem.amount;
        Play(Manager().Purchase(product.productId), givesUp);
    }

    int amount = 0;
};

TEST_F(Purchases, TheAttributionServiceHearsOfThem) {
    // Writes into the test's own list, which must outlive it.
    struct Heard : Attribution {
        explicit Heard(std::vector<Event>& events) : events(events) {}
        void Start(const std::string&, bool, bool) override {}
        void Track(const Event& event) override { events.push_back(event); }
        std::vector<Event>& events;
    };
    std::vector<Attribution::Event> events;
    Attribution::Replace(std::make_unique<Heard>(events));
    Buy();
    // Removes the listener while the list it refers to still exists.
    Attribution::Replace(nullptr);
    ASSERT_EQ(events.size(), 1u);
    EXPECT_GT(events[0].revenue, 0);
}

TEST_F(Purchases, WhatWasPaidForIsCreditedOnce) {
    // Each case buys while the server has the given fault, then simulates two restarts of the program by replacing the store.
    struct Case {
        // The rest of a "fail" order to the server: the call, what happens to it and whether that
        // lasts.
        const char* fault;
        State state;
        // Whether the jewels have arrived before any restart.
        bool isCredited;
        bool givesUp = false;
    };
    constexpr Case cases[] = {
        {"nothing", State::Finish, true},
        {"PaymentService.VerifyReceipt lost", State::Finish, true},             // the retry succeeds
        {"PaymentService.VerifyReceipt lost always", State::None, true, true},  // the server credits it, but the client never learns of it
        {"PaymentService.VerifyReceipt drop always", State::None, false, true},
        {"PaymentService.VerifyReceipt -43100", State::None, false},  // the player can only return to the title
        {"PaymentService.PrepareReceipt -43102", State::DontRetryError, false},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(item.fault);
        const int before = Jewels();
        // The flag would otherwise carry over from the case before.
        BuyJewel::SetUnsettled(false);
        ASSERT_TRUE(server->Order(std::string("fail ") + item.fault));
        Buy(item.givesUp);
        EXPECT_EQ(Manager().purchaseState, item.state);
        EXPECT_EQ(BuyJewel::IsUnsettled(), item.isCredited || item.givesUp);  // a login must not send again what was refused
        server->Order("fail nothing");
        // The bool counts as 0 or 1: the full amount or nothing.
        EXPECT_EQ(Jewels(), before + item.isCredited * amount);

        // Where PrepareReceipt is refused, nothing is paid, so a restart brings nothing. In the
        // other cases the amount must be there after the first restart. For "drop always" it goes
        // from 0 to the full amount there, and the second restart must not add it again.
        const bool isPaid = item.state != State::DontRetryError;
        for (int start = 0; start < 2; ++start) {
            Manager().ForgetResult();
            Store::Replace(nullptr);
            Play(Manager().Prepare());
            EXPECT_EQ(Jewels(), before + isPaid * amount);
        }
    }
}

// The store's purchases belong to the device, not to a player.
TEST_F(Purchases, WhatAnotherPlayerHasPaidForIsCreditedToHer) {
    // Kept so that the test can return to this account after registering another.
    const ConnectionUtility::Account buyer = ConnectionUtility::StoredAccount();
    const int before = Jewels();
    // The receipt never arrives, so the purchase is paid for but still open when the player
    // changes.
    ASSERT_TRUE(server->Order("fail PaymentService.VerifyReceipt drop always"));
    Buy(true);
    server->Order("fail nothing");
    Store::Replace(nullptr);
    Register();
    EXPECT_FALSE(PersonalUtility::IsRegistBirthDay());  // the buyer's birthday isn't kept for the new player
    const int own = Jewels();
    Play(Manager().Prepare());
    // Preparing settles the open purchase, but the new player gets nothing from it.
    EXPECT_EQ(Jewels(), own);
    // Jewels asks for the player who is logged in, so the buyer has to be back before her amount
    // can be compared.
    ConnectionUtility::StoreAccount(buyer.userId, buyer.secret);
    ConnectionUtility::StoreLogin(Answer<Connection::LoginReply>(Server().Login()));
    EXPECT_EQ(Jewels(), before + amount);
}

TEST_F(Purchases, TheStoreMayRefuse) {
    const int before = Jewels();
    Store::Instance().FailPurchase(StorePurchaseError::UserCancelled);
    // Has to come before the failing Prepare, which empties the product list that Buy takes its
    // product from.
    Buy();
    EXPECT_EQ(Manager().purchaseState, State::DontRetryError);
    EXPECT_EQ(Manager().dispErrorCode, Purchase::ErrorCode::UserCancelled);
    Store::Instance().FailInitialize(StoreInitializeError::NoProductsAvailable);
    Play(Manager().Prepare());
    EXPECT_EQ(Manager().purchaseState, State::PrepareFailed);
    EXPECT_TRUE(Manager().productDataList.empty());
    EXPECT_EQ(Jewels(), before);
}

// Stamina may have become full since the player chose the drink from a list.
TEST_F(Purchases, FullStaminaTakesNoDrink) {
    // The popup is tested for full stamina, so the test stops here if the player doesn't start
    // with it.
    ASSERT_TRUE(UserData::Instance()->IsMaxVitality());
    const auto question = PopupManager::Instance()->ShowContent<UseStaminaItemPopupContent>("Common/RecoverStamina/UseStaminaItemPopupContent");
    question->ItemStatus.value1 = 10;
    // Waits until the window has come to the front before its button is judged, for 600 frames at
    // most.
    for (int i = 0; i < 600 && !question->Window->IsInFront(); ++i) Frames(1);
    EXPECT_FALSE(question->Window->GetButton(PopupAnswer::Ok)->Enable());
}
