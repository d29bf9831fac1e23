#include <algorithm>
#include <chrono>
#include <functional>
#include <thread>

#include "assets/AssetBundleManager.h"
#include "catalog/JobUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/SoundUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "engine/device/WebPages.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/How2SlidePopup.h"
#include "frame/popups/SimpleTextAndButtonContent.h"
#include "live/core/PlayLog.h"
#include "net/API.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "session/LiveSceneParameter.h"
#include "sound/DefaultBGMInstLoader.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "standin/Server.h"
#include "tests/scenes/MainScene.h"
#include "title/DataClearContent.h"
#include "title/NaviView.h"
#include "title/RegisterAndLoginView.h"
#include "title/TitleView.h"
#include "ui/controls/OvraButton.h"
#include "wire/Lives.h"

using namespace Ovra;

namespace {

constexpr PlayerPrefsKey::OfPlayer TermsStamp{"NewTimeStamp21"};

// This class has no effect: when SetUp replaces `assets`, the listener that would pass it to ViewManager is removed. So all screens are real.
class LoginViews : public TraceViews {
    OBJECT(LoginViews, TraceViews)
public:
    Asset<SceneObject> GetBlueprint(ViewType type) const override {
        switch (type) {
            case ViewType::Title:
            case ViewType::RegisterAndLogin:
            case ViewType::DownLoad:
            case ViewType::Navi:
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
        server.emplace(StandIn::Server::Options{Files::Join(content, "server"), Files::Join(content, "bundles"),
                                                Files::Join(Files::PersistentFolder(), "players"), 0, false, Files::Join(content, "pictures")});
        Settings::Set("ServerRoot", server->Address());
        Settings::Set("OwnServer", "true");
        Open(ViewType::Title);
    }
    void TearDown() override {
        MainScene::TearDown();
        server.reset();
    }

    static void OpenTitle() {
        if (Current() == ViewType::Title) return;
        ReturnToTitle();
        ASSERT_EQ(Current(), ViewType::Title);
    }
    static void ReturnToTitle() {
        const Ref<ViewBase> before = ViewManager::Instance()->CurrentView();
        GeneralUtility::JumpTitle();
        EXPECT_TRUE(FramesUntil([&] { return !before && IsAtRest(); }));
    }
    // Scenes load, files are compared and the server answers in real time, so the number of frames varies.
    static bool FramesUntil(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        do {
            if (std::chrono::steady_clock::now() > end) return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Frames(1);
        } while (!condition());
        return true;
    }
    static void Settle() {
        EXPECT_TRUE(FramesUntil(IsAtRest));
        Frames(2);
    }

    // Logs in and returns the screen where the player ends. In popups, presses the second button five times at most, then the first.
    ViewType LogIn() {
        ViewManager::Instance()->JumpView(ViewType::RegisterAndLogin);
        return Arrive();
    }
    static ViewType Arrive() {
        int tries = 5;
        EXPECT_TRUE(FramesUntil([&] {
            for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>()) {
                const auto second = popup->GetButton(1);
                if (popup->IsInFront()) popup->OnClickButton(second && second->Host()->IsActiveInTree() && tries-- > 0 ? 1 : 0);
            }
            for (How2SlidePopup* slides : Scenes::FindAll<How2SlidePopup>()) slides->OnClick(1);  // they appear at the first visit
            return IsAtRest() && Current() != ViewType::RegisterAndLogin && Current() != ViewType::DownLoad && Current() != ViewType::RestartCheck;
        }));
        return Current();
    }

    // Presses a button of the popup in front as soon as it can be pressed.
    static void Press(int button) {
        EXPECT_TRUE(FramesUntil([button] {
            for (CommonPopupWindow* popup : Scenes::FindAll<CommonPopupWindow>())
                if (popup->IsInFront() && popup->GetButton(button)->Enable()) return popup->OnClickButton(button), true;
            return false;
        })) << "there is no button "
            << button;
    }

    std::optional<StandIn::Server> server;
};

}  // namespace

DESCRIBE(LoginViews)

TEST_F(Login, FirstTheDownloadThenTheGreetingThenHome) {
    EXPECT_TRUE(SoundUtility::IsPlaying("first_install", "mainbgm", Sonex::SoundManager::BGM));  // before any download
    EXPECT_EQ(LogIn(), ViewType::Greeting);
    const std::string user = Preferences::GetString("userId");
    EXPECT_TRUE(ConnectionUtility::IsUserRegisted());
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 1);
    EXPECT_NE(Preferences::GetString("AssetVersion"), "0");

    OpenTitle();
    EXPECT_TRUE(SoundUtility::IsPlaying("bgm_system", "mainbgm", Sonex::SoundManager::BGM));
    EXPECT_EQ(LogIn(), ViewType::Home);
    EXPECT_EQ(Preferences::GetString("userId"), user);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 0);
}

// Whatever the server or the network does to a login call, the player ends on a screen that takes touches.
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
        {"UserService.GetSelf", "-40101 always", Title},  // this call is part of the first batch
        {"MakeCacheBatchRequest", "drop always", Title},
        {"MakeCacheBatchRequest", "401", Home},
        {"AssetService.GetAssetVersion", "broken always", Title},
        {"catalogue", "500", Title},
        {"catalogue", "cut always", Home},  // the stored catalogue is still valid
        {"md.mld.engine3d", "drop always", Home},
        {"hitokoma.engine3d", "500 always", Home},  // only has small comics, which the login can do without
        {"GashaService.GetGashaList", "-42303 always", Home},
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
    // A damaged user id in the preferences, and a wrong token and server address, don't lock the player out either.
    server->Order("fail nothing");
    OpenTitle();
    Preferences::SetString("userId", "x" + user);
    ProtectedStore::Set("loginToken", "\n");
    Connection::API::SetGameServerUrl("http://127.0.0.1:1/");
    EXPECT_EQ(LogIn(), Home);
    EXPECT_EQ(ConnectionUtility::UserId(), user);
}

TEST_F(Login, TheTitleWearsTheServersPictureButOpensWithoutIt) {
    ASSERT_TRUE(server->Order("time season+8d"));  // an event with a title picture and title music; its first story downloads the music
    LogIn();
    const auto loader = Sonex::SoundManager::Instance()->DefaultBGMInstLoader;
    loader->CueSheetName = "bgm_inst_festival";
    const RoutineHandle load = loader->StartRoutine(loader->LoadFromDownloader());
    ASSERT_TRUE(FramesUntil([&] { return !load.IsRunning(); }));
    for (const bool stalls : {false, true}) {
        if (stalls) ASSERT_TRUE(server->Order("fail title_fair.jpg silent"));
        ReturnToTitle();
        EXPECT_EQ(Scenes::FindFirst<Lumeth::TitleView>()->irOverwriteTitle->Host()->IsActive(), !stalls);
        EXPECT_EQ(SoundUtility::IsPlaying("bgm_inst_festival", "bgm_inst_festival", Sonex::SoundManager::BGM), !stalls);
    }
}

TEST_F(Login, NewTermsAndNewContentComeFirst) {
    LogIn();
    const std::string version = Preferences::GetString("AssetVersion");
    OpenTitle();
    Preferences::SetString(TermsStamp, "2015/04/01 00:00:00");
    EXPECT_EQ(LogIn(), ViewType::Home);  // the new terms were accepted on the way
    EXPECT_GT(Preferences::GetString(TermsStamp), "2016");

    OpenTitle();
    Preferences::SetString("AssetVersion", "older");
    EXPECT_EQ(LogIn(), ViewType::Title);
    EXPECT_EQ(Preferences::GetString("AssetVersion"), "0");
    EXPECT_EQ(LogIn(), ViewType::Home);
    EXPECT_EQ(Preferences::GetString("AssetVersion"), version);
}

// If an account's secret can't be read for the moment, no new account may replace the old one.
TEST_F(Login, AnUnreadableSecretIsNoNewPlayer) {
    LogIn();
    const std::string user = Preferences::GetString("userId");
    server->TakeLog();
    OpenTitle();
    for (const std::string& file : Files::List(Files::Join(Files::PersistentFolder(), "protected"))) ASSERT_TRUE(Files::Replace(file, "damaged"));
    EXPECT_EQ(LogIn(), ViewType::Title);
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 0);
    EXPECT_EQ(Preferences::GetString("userId"), user);

    // But the title offers another attempt, and a new account.
    Scenes::FindFirst<Lumeth::TitleView>()->OnClickNext();
    Press(1);
    ASSERT_TRUE(FramesUntil([] { return Scenes::FindAll<CommonPopupWindow>().empty(); }));
    Press(0);  // the secret is still unreadable
    Frames(5);
    Settle();
    ASSERT_EQ(Current(), ViewType::Title);
    EXPECT_EQ(Preferences::GetString("userId"), user);
    Scenes::FindFirst<Lumeth::TitleView>()->OnClickNext();
    Press(0);
    Frames(60);
    Preferences::SetInt(PlayerPrefsKey::TutorialStep, 8);  // left by the previous player, who had finished the tutorial
    Scenes::FindFirst<SimpleTextAndButtonContent>()->irButtons.at(0)->OnClick();
    Press(1);
    EXPECT_TRUE(FramesUntil([] { return Current() == ViewType::Greeting; }));
    EXPECT_NE(Preferences::GetString("userId"), user);
    EXPECT_FALSE(Preferences::HasKey(PlayerPrefsKey::TutorialStep));
}

// The client doesn't register an account that it couldn't store.
TEST_F(Login, WithoutRoomForAnAccountThePlayerHearsWhy) {
    const std::string folder = Files::Join(Files::PersistentFolder(), "protected");
    Files::Delete(folder);
    ASSERT_TRUE(Files::Replace(folder, "nothing can be stored here"));
    ViewManager::Instance()->JumpView(ViewType::RegisterAndLogin);
    ASSERT_TRUE(FramesUntil([] { return !Scenes::FindAll<CommonPopupWindow>().empty(); }));
    EXPECT_EQ(Current(), ViewType::RegisterAndLogin);
    Press(0);
    EXPECT_TRUE(FramesUntil([] { return IsAtRest() && Current() == ViewType::Title; }));
    EXPECT_EQ(std::ranges::count(server->TakeLog(), "AuthService.Register"), 0);
    Files::Delete(folder);
    EXPECT_EQ(LogIn(), ViewType::Greeting);
}

TEST_F(Login, AFirstLoginThatIsCutOffIsMadeUpFor) {
    server->Order("fail AuthService.Login drop always");
    EXPECT_EQ(LogIn(), ViewType::Title);
    EXPECT_GT(Preferences::GetString(TermsStamp), "2016");  // when the terms were accepted
    server->Order("fail nothing");
    EXPECT_EQ(LogIn(), ViewType::Greeting);
    EXPECT_EQ(UserSetting::LoadLiveSetting().liveVisualMode, Live::VisualMode::Normal3D);  // as the server advises
}

TEST_F(Login, ALiveThatWasCutShortIsOfferedOnceMore) {
    LogIn();
    OpenTitle();
    LogIn();
    struct Case {
        int songInRecord;
        std::vector<int> answers;  // the button to press in each popup, in order
    };
    // The game asks in turn whether to continue the live and whether to give it up (0: no, 1: yes). If it can't continue, it only says so.
    for (const Case& item : {Case{1, {0, 0, 0, 1}}, Case{2, {0}}}) {
        SCOPED_TRACE(item.songInRecord);
        Connection::StartSongArgs args{.unit_num = 1, .mst_song_id = 1, .mode = Connection::LiveMode::Horizontal};
        args.course = Connection::LiveCourse(SongUtility::GetStatus(1)->course_list.at(0).course_id);
        bool hasBegun = false;
        const auto manager = ConnectionManager::Instance();
        manager->StartRoutine(manager->Request([=](auto& connection) { return connection.StartSong(args); }, {}, [&](auto&) { hasBegun = true; }));
        ASSERT_TRUE(FramesUntil([&] { return hasBegun; }));
        Live::LiveSceneParameterData record;
        record.songId = item.songInRecord;
        record.rhythmGameData.course = args.course;
        Live::PlayLog::SaveSetting(record);
        if (item.songInRecord == 1) {  // without the song list, the live is kept for a later login; the unknown job is given up
            Lumeth::JobUtility::SetJobSetting({.JobMstId = -1});
            OpenTitle();
            server->Order("fail SongService.GetSongList -43400");
            server->TakeLog();
            EXPECT_EQ(LogIn(), ViewType::Home);
            EXPECT_TRUE(Live::PlayLog::IsExist());
            EXPECT_FALSE(Lumeth::JobUtility::GetJobStartData());
            EXPECT_EQ(std::ranges::count(server->TakeLog(), "JobService.CancelJob"), 1);  // which gives back the job's stamina
        }
        server->TakeLog();

        OpenTitle();
        ViewManager::Instance()->JumpView(ViewType::RegisterAndLogin);
        for (const int answer : item.answers) Press(answer);
        EXPECT_EQ(Arrive(), ViewType::Home);
        EXPECT_EQ(std::ranges::count(server->TakeLog(), "LiveService.BreakSong"), 1);
        EXPECT_FALSE(Live::PlayLog::IsExist());
    }
}

TEST_F(Login, AnOpenPurchaseIsFinishedBeforeAResultIsTold) {
    LogIn();
    BuyJewel::SetUnsettled(true);
    Lumeth::JobUtility::SetJobSetting({.JobMstId = 1, .report = "{}"});
    OpenTitle();
    EXPECT_EQ(LogIn(), ViewType::Title);  // the job's result leads to the title, as the server doesn't know the job
    EXPECT_FALSE(BuyJewel::IsUnsettled());
}

TEST_F(Login, AnAccountMovesToThisDevice) {
    LogIn();
    const auto [user, secret] = ConnectionUtility::StoredAccount();
    // Waits for a page, and follows the first link of a paragraph.
    const auto follow = [](std::string_view title, size_t paragraph) {
        const auto page = [] { return WebPages::Instance().View().page; };
        ASSERT_TRUE(FramesUntil([&] { return page()->title == title; })) << page()->title;
        WebPages::Instance().Follow(page()->paragraphs.at(paragraph).runs.at(0).link);
        Frames(60);
    };
    OpenTitle();
    Scenes::FindFirst<Lumeth::TitleView>()->OnTakeoverBtn();
    follow("Link your account", 3);
    Press(0);
    Settle();

    Preferences::DeleteKey("userId");
    ProtectedStore::Delete("secret");
    GeneralUtility::JumpTitle();
    Frames(5);
    Settle();

    Scenes::FindFirst<Lumeth::TitleView>()->OnClickNext();
    Frames(60);
    Scenes::FindFirst<SimpleTextAndButtonContent>()->irButtons.at(1)->OnClick();  // the button that takes over an account from another device
    Press(1);  // this press and the next one turn the pages that explain the transfer
    Press(1);
    follow("Choose an account", 1);
    EXPECT_EQ(Preferences::GetString("userId"), user);
    EXPECT_NE(ConnectionUtility::StoredAccount().secret, secret);  // a new secret for this device
    EXPECT_EQ(Preferences::GetString("AssetVersion"), "0");
    Press(0);
    Frames(60);
    EXPECT_TRUE(Scenes::IsLoaded("Boot"));
}

TEST_F(Login, SongsAreClearedOneByOne) {
    LogIn();
    OpenTitle();
    LogIn();
    const auto loader = Sonex::SoundManager::Instance()->Song3SoundLoader;
    constexpr const char* sheets[] = {"song3_comets", "song3_comets_bgm"};  // the music without voices has a sheet of its own
    const auto isCached = [](const std::string& sheet) {
        return AssetBundles::AssetBundleManager::IsCached(sheet + ".cue.engine3d", AssetBundles::CachePriority::Low);
    };
    for (const char* sheet : sheets) {
        loader->CueSheetName = sheet;
        const RoutineHandle load = loader->StartRoutine(loader->LoadSong3());
        ASSERT_TRUE(FramesUntil([&] { return !load.IsRunning(); }));
        ASSERT_TRUE(isCached(sheet));
    }
    ASSERT_TRUE(SongUtility::IsBGMFileExists("comets"));

    ViewManager::Instance()->JumpView(ViewType::Navi);
    Settle();
    Scenes::FindFirst<Lumeth::NaviView>()->OnClick(int(Lumeth::NaviView::Menu::DataClear));
    Frames(60);
    Press(int(DataClearContent::AllSelect));
    Press(int(DataClearContent::Apply));
    Frames(60);
    Press(1);  // yes
    Frames(120);
    Press(0);
    Settle();
    EXPECT_FALSE(SongUtility::IsBGMFileExists("comets"));
    EXPECT_TRUE(std::ranges::none_of(sheets, isCached));
}

TEST(AppVersion, IsComparedPartByPart) {
    using Ovra::Lumeth::RegisterAndLoginView;
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.2.10", "1.2.9"));
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.3.0", "1.2.9"));
    EXPECT_TRUE(RegisterAndLoginView::IsSupported("1.2.9", "1.2.9"));
    EXPECT_FALSE(RegisterAndLoginView::IsSupported("1.2.9", "1.10.0"));
    EXPECT_FALSE(RegisterAndLoginView::IsSupported("1.2", "1.1.0"));
}
