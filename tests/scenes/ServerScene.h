// The main scene with a logged-in player and a server of its own.
#pragma once
#include "assets/AssetBundleManager.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "net/API.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "net/UserData.h"
#include "standin/Server.h"
#include "tests/scenes/MainScene.h"
#include "ui/controls/VyxoButton.h"

namespace Ovra {

struct ServerScene : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        Files::Delete(state);
        Preferences::DeleteAll();
        Preferences::SetString("AssetVersion", "");  // with an empty version, the client ignores new versions of the content
        server.emplace(
            StandIn::Server::Options{Files::Join(Files::BuiltInFolder(), "server"), Files::Join(Files::BuiltInFolder(), "bundles"), state});
        ASSERT_TRUE(server->Order("time season+17d1h"));  // so that the same event runs, whatever the date
        Connection::API::SetGameServerUrl(server->Address());
        Open(ViewType::Friend);
        Register();
        server->TakeLog();
    }
    void TearDown() override {
        MainScene::TearDown();
        server.reset();
    }

    static Connection::Connection& Server() { return *Connection::Connection::Instance(); }
    static void Finish(Routine routine) {
        const RoutineHandle run = ConnectionManager::Instance()->StartRoutine(std::move(routine));
        for (int i = 0; i < 6000 && run.IsRunning(); ++i) Frames(1);
        ASSERT_TRUE(run.IsDone());
    }
    template <class T>
    static Routine Into(T& value, RoutineOf<T> routine) {
        value = co_await std::move(routine);
    }
    // Presses the second button of the popup in front, or the first if it has only one. With givesUp, always the first, which cancels.
    static void AnswerPopups(bool givesUp = false) {
        for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>()) {
            const auto second = popup->GetButton(1);
            if (popup->IsInFront()) popup->OnClickButton(!givesUp && second && second->Host()->IsActiveInTree() ? 1 : 0);
        }
    }
    template <class Reply>
    static Reply Answer(Connection::Sent<Reply> request) {
        Finish(Server().StartConnectionCoroutine(request));
        const auto reply = Connection::API::GetResult(request);
        EXPECT_EQ(reply.GetErrorCode(), 0);
        return reply.result;
    }
    // Loads the game's texts and tables from the server.
    static void LoadContent() {
        const auto device = AssetBundles::AssetBundleManager::GetAssetVersionParam();
        const auto reply =
            Answer<Connection::GetAssetVersionReply>(Server().GetAssetVersion({device.osName, device.engineVersion, device.environment}));
        AssetBundles::AssetBundleManager::SetSourceAssetBundleURL(reply.asset_url);
        AssetBundles::AssetBundleManager::SetAssetsInfoName(reply.asset_index_name);
        Finish(AssetBundles::AssetBundleManager::InitDefaultSettings(true));
        Finish(TextManager::Instance()->LoadSystemText());
        Finish(LocalData::Instance()->LoadData());
    }
    static void Register() {
        const auto account = Answer<Connection::RegisterReply>(Server().Register());
        ConnectionUtility::StoreAccount(account.user_id, account.secret);
        ConnectionUtility::StoreLogin(Answer<Connection::LoginReply>(Server().Login()));
    }

    const std::string state = Files::Join(Files::TemporaryFolder(), "players");
    std::optional<StandIn::Server> server;
};

}  // namespace Ovra
