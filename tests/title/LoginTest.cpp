#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "engine/data/Resources.h"
#include "frame/scenes/GeneralUtility.h"
#include "net/API.h"
#include "net/ConnectionUtility.h"
#include "standin/Server.h"
#include "tests/scenes/MainScene.h"
#include "title/RegisterAndLoginView.h"
#include "ui/controls/VyxoButton.h"

using namespace Ovra;

namespace {

// The screens of the login as they ship, between screens that only write down that they are there.
class LoginViews : public TraceViews {
    OBJECT(LoginViews, TraceViews)
public:
    Asset<SceneObject> GetBlueprint(ViewType type) const override {
        switch (type) {
            case ViewType::Title:
            case ViewType::RegisterAndLogin:
            case ViewType::DownLoad:
            case ViewType::RestartCheck: return Resources::Get<SceneObject>(Format("Views/{0}", TraceView::NameOf(type)));
            default: return TraceViews::GetBlueprint(type);
        }
    }
};

struct Login : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        assets = MakeAsset<LoginViews>();
        for (const char* path : {"players", "Cache00", "Cache05", "Sonex", "ab.json"}) Files::Delete(Files::Join(Files::PersistentFolder(), path));
        Preferences::DeleteAll();
        ProtectedStore::Delete("secret");
        const std::string& content = Files::BuiltInFolder();
        server.emplace(StandIn::Server::Options{Files::Join(content, "server"), Files::Join(content, "bundles"), Files::Join(Files::PersistentFolder(), "players")});
        Connection::API::SetGameServerUrl(server->Address());
        Open(ViewType::Title);
    }
    void TearDown() override {
        MainScene::TearDown();
        server.reset();
    }

    static void OpenTitle() {
        if (Current() == ViewType::Title) return;
        GeneralUtility::JumpTitle();
        Frames(5);
        Settle();
        ASSERT_EQ(Current(), ViewType::Title);
    }

    // From the title to wherever the player ends: trying again a few times where that is offered, else taking the other way.
    ViewType LogIn() {
        ViewManager::Instance()->JumpView(ViewType::RegisterAndLogin);
        int tries = 5;
        for (int i = 0; i < 20000; ++i) {
            Frames(1);
            for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>()) {
                const auto second = popup->GetButton(1);
                if (popup->IsInFront()) popup->OnClickButton(second && second->Host()->IsActiveInTree() && tries-- > 0 ? 1 : 0);
            }
            if (IsAtRest() && Current() != ViewType::RegisterAndLogin && Current() != ViewType::DownLoad) break;
        }
        EXPECT_TRUE(IsAtRest());
        return Current();
    }

    std::optional<StandIn::Server> server;
};

}  // namespace

DESCRIBE(LoginViews)

TEST_F(Login, FirstTheDownloadThenTheGreetingThenHome) {
    EXPECT_EQ(LogIn(), ViewType::Greeting);
    const std::string user = Preferences::GetString("userId");
    EXPECT_TRUE(ConnectionUtility::IsUserRegisted());
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 1);
    EXPECT_NE(Preferences::GetString("AssetVersion"), "0");

    OpenTitle();
    EXPECT_EQ(LogIn(), ViewType::Home);
    EXPECT_EQ(Preferences::GetString("userId"), user);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 0);
}

// Whatever the server or the network does to a call of the login, the player ends on a screen that takes touches.
TEST_F(Login, NoFailureLeavesThePlayerStuck) {
    struct Case {
        const char *call, *how;
        ViewType end;
    };
    using enum ViewType;
    constexpr Case cases[] = {
        {"GameService.GetVersion", "drop always", Title},
        {"GameService.GetVersion", "lost", Home},
        {"AuthService.Login", "-40101 always", Title},
        {"AuthService.Login", "maintenance always", Title},
        {"UserService.GetSelf", "-40101 always", Title},  // in the first batch
        {"MakeCacheBatchRequest", "drop always", Title},
        {"MakeCacheBatchRequest", "401", Home},
        {"AssetService.GetAssetVersion", "broken always", Title},
        {"catalogue", "500", Title},
        {"catalogue", "cut always", Home},  // the stored one still holds
        {"md.mld.engine3d", "drop always", Home},
        {"hitokoma.engine3d", "500 always", Title},
        {"LoginBonusService.ExecuteLoginBonus", "401 always", Title},
        {"UserService.GetPendingData", "drop always", Home},
    };
    LogIn();
    const std::string user = Preferences::GetString("userId");
    for (const Case& item : cases) {
        SCOPED_TRACE(Format("{0} {1}", item.call, item.how));
        server->Order("fail nothing");
        ASSERT_TRUE(server->Order(Format("fail {0} {1}", item.call, item.how)));
        Files::Delete(Files::Join(Files::PersistentFolder(), "Cache00"));
        OpenTitle();
        EXPECT_EQ(TraceView::NameOf(LogIn()), TraceView::NameOf(item.end));
        EXPECT_EQ(UIManager::Instance()->TouchLockCount(), 0);
    }
    server->Order("fail nothing");
    OpenTitle();
    EXPECT_EQ(LogIn(), Home);
    EXPECT_EQ(Preferences::GetString("userId"), user);
}

TEST_F(Login, NewTermsAndNewContentComeFirst) {
    LogIn();
    const std::string version = Preferences::GetString("AssetVersion");
    OpenTitle();
    Preferences::SetString("NewTimeStamp21", "2015/04/01 00:00:00");
    EXPECT_EQ(LogIn(), ViewType::Home);  // accepted on the way
    EXPECT_GT(Preferences::GetString("NewTimeStamp21"), "2016");

    OpenTitle();
    Preferences::SetString("AssetVersion", "older");
    EXPECT_EQ(LogIn(), ViewType::Title);
    EXPECT_EQ(Preferences::GetString("AssetVersion"), "0");
    EXPECT_EQ(LogIn(), ViewType::Home);
    EXPECT_EQ(Preferences::GetString("AssetVersion"), version);
}

// An account whose secret can't be read just now must not be replaced by a new one.
TEST_F(Login, AnUnreadableSecretIsNoNewPlayer) {
    LogIn();
    const std::string user = Preferences::GetString("userId");
    server->TakeLog();
    OpenTitle();
    for (const std::string& file : Files::List(Files::Join(Files::PersistentFolder(), "protected"))) ASSERT_TRUE(Files::Replace(file, "damaged"));
    EXPECT_EQ(LogIn(), ViewType::Title);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 0);
    EXPECT_EQ(Preferences::GetString("userId"), user);
}

TEST(AppVersion, IsComparedPartByPart) {
    using Ovra::Lumeth::RegisterAndLoginView;
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.2.10", "1.2.9"));
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.3.0", "1.2.9"));
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.2.9", "1.2.9"));
    EXPECT_FALSE(RegisterAndLoginView::IsSupported("1.2.9", "1.10.0"));
    EXPECT_FALSE(RegisterAndLoginView::IsSupported("1.2", "1.1.0"));
}
