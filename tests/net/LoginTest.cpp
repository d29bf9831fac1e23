/*
 * Plays the login screen against the test's server and checks which screen the player ends on,
 * first with everything working and then with one request at a time failing. Play() jumps to the
 * login view and steps frames, answering popups, until another screen is at rest. The stored asset
 * version is set before each call of Play(), because it decides whether the login goes to
 * DownLoad.
 */
#include "engine/data/Resources.h"
#include "frame/data/PlayerPrefsKey.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;

// The real way into the game, between screens that write down what happens to them.
struct Login : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        // Must follow the base SetUp(), which makes a new `assets`. With an entry already in the
        // map, GetBlueprint() returns the real login view and doesn't make a TraceView.
        assets->blueprints[ViewType::RegisterAndLogin] = Resources::Get<SceneObject>("Views/RegisterAndLogin");
    }
    ViewType Play() {
        ViewManager::Instance()->JumpView(ViewType::RegisterAndLogin);
        Frames(5);
        // Being at rest isn't enough, since the login screen itself may be so. After 20000 frames
        // the loop gives up, and the expectations on the returned screen fail instead of the test
        // hanging.
        for (int i = 0; i < 20000 && !(IsAtRest() && Current() != ViewType::RegisterAndLogin); ++i) {
            Frames(1);
            AnswerPopups();
        }
        Settle();
        return Current();
    }
};

TEST_F(Login, EndsOnAScreenWhateverFails) {
    Preferences::SetString(PlayerPrefsKey::AssetVersion, "0");
    EXPECT_EQ(Play(), ViewType::DownLoad);
    const std::string version = Answer<Connection::GetAssetVersionReply>(Server().GetAssetVersion({})).asset_version;
    const auto play = [&] {
        Preferences::SetString(PlayerPrefsKey::AssetVersion, version);
        Server().updateAssetFlag = false;
        return Play();
    };
    EXPECT_EQ(play(), ViewType::Greeting);  // the first login of the day
    for (const char* what : {"GameService.GetVersion", "AuthService.Login", "AssetService.GetAssetVersion", "MakeCacheBatchRequest", "catalogue",
                             "LoginBonusService.ExecuteLoginBonus"})
        for (const char* how : {"drop", "drop always", "500 always", "broken always"}) {
            SCOPED_TRACE(std::string(what) + " " + how);
            server->Order("fail nothing");
            ASSERT_TRUE(server->Order("fail " + std::string(what) + " " + how));
            const ViewType end = play();
            if (std::string_view(how) == "drop") EXPECT_EQ(end, ViewType::RestartCheck);
            else EXPECT_TRUE(end == ViewType::Title || end == ViewType::RestartCheck) << int(end);
        }
}
