/*
 * Checks how the manager fetches the catalogue, loads bundles, holds them by tags and keeps their
 * files on the disk. Most tests do something and then compare the error code and the exact list of
 * requests that reached the server, since the requests show whether memory, disk or network was
 * used. The manager is static, so the steps within a test build on each other. Frames must pass
 * for a load to get on, which the helpers of the fixture take care of.
 */
#include "assets/AssetBundleManager.h"

#include <thread>

#include "tests/support/ContentTest.h"

using namespace AssetBundles;
using Code = AssetBundleErrorCode;
using Manager = AssetBundleManager;

namespace {

// The file in the persistent folder where the manager keeps the catalogue between starts.
constexpr const char* CatalogueFile = "e821415207bf0601ed040cb438d526c478a22873";

std::string Persistent(const std::string& name) { return Files::Join(Files::PersistentFolder(), name); }
std::string TextOf(const Asset<Bundle>& bundle) { return bundle ? *bundle->GetBytes("text") : "none"; }

}  // namespace

struct AssetBundleManagerTest : ContentTest {
    // StartUp isn't called here, because the tests of the catalogue have to see the first request
    // for it. The other tests call it themselves.
    void SetUp() override {
        ContentTest::SetUp();
        server.Serve("a", {{"text", "first"}});
        server.Serve("b", {{"text", "other"}});
    }
    static AssetBundleLoad Load(const std::string& name, AssetBundleTag tag = AssetBundleTag::Default, CachePriority priority = CachePriority::Low) {
        AssetBundleLoad load = Manager::LoadAssetBundleAsync(name + ".engine3d", priority, tag);
        // The number of frames is limited, so a load that hangs makes the test fail instead of
        // blocking it.
        for (int i = 0; i < 3000 && !load->IsDone(); ++i) Frames(1);
        EXPECT_TRUE(load->IsDone());
        return load;
    }
    // The name contains the hash from the present catalogue. To find the file of an older version,
    // call this before the new catalogue is loaded. Files of low priority are in Cache00, those of
    // high priority in Cache05.
    static std::string FileOf(const std::string& name, const char* folder = "Cache00") {
        return Persistent(std::string(folder) + "/" + name + ".engine3d." + Manager::GetBundleInfo(name + ".engine3d")->Hash);
    }
    std::string AskedFor(const std::function<void()>& what) {
        // Asked returns the requests since its last call, so this first call throws away what came
        // before.
        server.Asked();
        what();
        return server.Asked();
    }
};

TEST_F(AssetBundleManagerTest, TheCatalogueIsFetchedOnlyWhenItHasChanged) {
    const auto start = [&] { return AskedFor([] { Run(Manager::InitDefaultSettings(true)); }); };
    EXPECT_EQ(start(), "GET catalogue");
    EXPECT_EQ(start(), "HEAD catalogue");
    EXPECT_TRUE(Manager::HasAssetBundleName("a.engine3d"));
    // Without the argument, a manager that is already set up asks the server for nothing.
    EXPECT_EQ(AskedFor([] { Run(Manager::InitDefaultSettings()); }), "");

    server.Serve("c", {{"text", "new"}});
    EXPECT_EQ(start(), "HEAD catalogue, GET catalogue");
    EXPECT_TRUE(Manager::HasAssetBundleName("c.engine3d"));

    std::string wrongLetter = Files::Read(Persistent(CatalogueFile)).value();
    // Changes one letter and keeps the length, so neither the size nor the general form of the
    // file gives the damage away.
    wrongLetter[wrongLetter.find("c.engine3d")] = 'x';
    for (const std::string& damaged : {std::string("damaged"), wrongLetter}) {
        Files::Replace(Persistent(CatalogueFile), damaged);
        EXPECT_EQ(start(), "HEAD catalogue, GET catalogue");
        EXPECT_TRUE(Manager::HasAssetBundleName("c.engine3d"));
    }
    Files::Delete(Persistent(CatalogueFile));
    // With no file on the disk there is nothing to compare, so the HEAD request is left out.
    EXPECT_EQ(start(), "GET catalogue");

    // The server no longer has a catalogue.
    server.Answer("catalogue", 404);
    // The failed HEAD ends the start. The catalogue on the disk isn't used in its place, so
    // afterwards no name is known, and a load fails with RequestError rather than NotFoundError.
    EXPECT_EQ(start(), "HEAD catalogue");
    EXPECT_EQ(Manager::GetInitErrorCode(), Code::HTTPError);
    EXPECT_FALSE(Manager::IsInitCompleted() || Manager::HasAssetBundleName("a.engine3d"));
    EXPECT_EQ(Load("a")->GetErrorCode(), Code::RequestError);
}

TEST_F(AssetBundleManagerTest, AnUnusableCatalogueIsAnError) {
    // Only the answer that breaks off after four bytes is requested a second time. A refusal, or a
    // complete answer with useless content, is final after one request.
    const struct {
        const char* what;
        ContentServer::Script script;
        AssetBundleErrorCode code;
        const char* asked;
    } cases[] = {
        {"refused", [](auto& answer) { answer.Send(500); }, Code::HTTPError, "GET catalogue"},
        {"cut", [](auto& answer) { answer.Begin(200, 100), answer.Write("part"), answer.Cut(); }, Code::HTTPError, "GET catalogue, GET catalogue"},
        {"empty", [](auto& answer) { answer.Send(200); }, Code::AssetBundleBroken, "GET catalogue"},
        {"garbage", [](auto& answer) { answer.Send(200, "garbage"); }, Code::AssetBundleBroken, "GET catalogue"},
    };
    for (const auto& [what, script, code, asked] : cases) {
        server.Answer("catalogue", script);
        EXPECT_EQ(AskedFor([] { Run(Manager::InitDefaultSettings(true)); }), asked) << what;
        EXPECT_EQ(Manager::GetInitErrorCode(), code) << what;
        // A bad answer mustn't be stored, or the next start would find it on the disk.
        EXPECT_FALSE(Files::Exists(Persistent(CatalogueFile))) << what;
    }
}

TEST_F(AssetBundleManagerTest, ABundleIsDownloadedOnceAndHeldByTags) {
    StartUp();
    // Both loads, and the one inside Load below, are asked for before the bundle has arrived. They
    // share one transfer and get the same bundle.
    const auto one = Manager::LoadAssetBundleAsync("a.engine3d", AssetBundleTag::Default);
    const auto two = Manager::LoadAssetBundleAsync("a.engine3d", AssetBundleTag::UISprite);
    EXPECT_FALSE(one->IsDone());
    EXPECT_GE(Manager::GetHTTPRequestProgress("a.engine3d"), 0);
    EXPECT_EQ(TextOf(Load("a")->GetAssetBundle()), "first");
    EXPECT_TRUE(two->IsDone() && two->GetAssetBundle() == one->GetAssetBundle());
    EXPECT_EQ(server.Asked(), "GET a.engine3d");
    EXPECT_EQ(Manager::GetHTTPRequestProgress("a.engine3d"), -1);

    // The bundle stays loaded until it has been unloaded for each tag.
    Manager::UnloadAssetBundle("a.engine3d", AssetBundleTag::UISprite);
    EXPECT_TRUE(one->GetAssetBundle());
    Load("a", AssetBundleTag::Live2D);
    // A file can't be removed from the cache while its bundle is loaded.
    EXPECT_FALSE(Manager::RemoveCacheFile("a.engine3d", CachePriority::Low));
    // Two loads have used the tag Default, the first one and the one inside Load, yet one unload
    // is enough. A tag either holds the bundle or doesn't; its loads aren't counted.
    Manager::UnloadAssetBundle("a.engine3d", AssetBundleTag::Default);
    EXPECT_TRUE(one->GetAssetBundle());
    Manager::UnloadAssetBundleTag(AssetBundleTag::Live2D);
    // A finished load doesn't keep its bundle alive: it returns nothing once the last tag is gone.
    EXPECT_FALSE(one->GetAssetBundle() || Manager::GetLoadedAssetBundle("a.engine3d"));

    EXPECT_TRUE(Manager::IsCached("a.engine3d", CachePriority::Low));
    EXPECT_EQ(TextOf(Load("a")->GetAssetBundle()), "first");
    EXPECT_EQ(server.Asked(), "");
    Manager::UnloadAssetBundle(Manager::GetLoadedAssetBundle("a.engine3d"), AssetBundleTag::Default);
    EXPECT_TRUE(Manager::RemoveCacheFile("a.engine3d", CachePriority::Low));
    EXPECT_FALSE(Files::Exists(FileOf("a")));

    // Nobody waits for this load any more when the bundle arrives, so the bundle is only cached on the disk.
    Manager::LoadAssetBundleAsync("a.engine3d", AssetBundleTag::Default);
    // The load was thrown away and can't be asked whether it is done. The progress tells instead,
    // as it falls to -1 when the transfer ends.
    for (int i = 0; i < 3000 && Manager::GetHTTPRequestProgress("a.engine3d") >= 0; ++i) Frames(1);
    EXPECT_FALSE(Manager::GetLoadedAssetBundle("a.engine3d"));
    EXPECT_TRUE(Manager::IsCached("a.engine3d", CachePriority::Low));
}

TEST_F(AssetBundleManagerTest, EveryFailureEndsTheLoad) {
    StartUp();
    // The cases share the name a on purpose. Each of them sends its own request, which shows that
    // a failure leaves nothing usable in the cache, and "fine again" shows that it doesn't block
    // later loads. The unlisted name fails without a request.
    const struct {
        const char* what;
        const char* name;
        ContentServer::Script script;
        AssetBundleErrorCode code;
        const char* asked;
    } cases[] = {
        {"refused", "a", [](auto& answer) { answer.Send(404); }, Code::HTTPError, "GET a.engine3d"},
        {"cut", "a", [](auto& answer) { answer.Begin(200, 100), answer.Write("part"), answer.Cut(); }, Code::HTTPError,
         "GET a.engine3d, GET a.engine3d"},
        {"empty", "a", [](auto& answer) { answer.Send(200); }, Code::AssetBundleBroken, "GET a.engine3d"},
        {"broken", "a", [](auto& answer) { answer.Send(200, "no bundle"); }, Code::AssetBundleBroken, "GET a.engine3d"},
        {"fine again", "a", {}, Code::None, "GET a.engine3d"},
        {"unlisted", "c", {}, Code::NotFoundError, ""},
    };
    for (const auto& [what, name, script, code, asked] : cases) {
        server.Answer("a.engine3d", script);
        const AssetBundleLoad load = Load(name);
        EXPECT_EQ(load->GetErrorCode(), code) << what;
        EXPECT_EQ(bool(load->GetAssetBundle()), code == Code::None) << what;
        // The manager keeps request information after a failure, and the next success clears it.
        EXPECT_EQ(Manager::GetRequestInfo().empty(), code == Code::None) << what;
        EXPECT_EQ(server.Asked(), asked) << what;
    }
    EXPECT_EQ(Manager::LoadAssetBundleAsync("", AssetBundleTag::Default)->GetErrorCode(), Code::RequestError);
}

TEST_F(AssetBundleManagerTest, OnlyATransferThatStandsStillIsGivenUp) {
    StartUp();
    // Each step moves the test clock on by six seconds and then runs four frames, so that the
    // manager can notice the time and react.
    const auto wait = [](const AssetBundleLoad& load, int steps) {
        for (int i = 0; i < steps && !load->IsDone(); ++i) {
            TestClock::Advance(6 * Clock::Second);
            Frames(4);
        }
        return load->IsDone();
    };
    // A slow download isn't given up while bytes keep coming.
    server.Answer("a.engine3d", [](HttpServer::Answer& answer) {
        answer.Begin(200);
        // The bytes take about 1.8 real seconds, while the test clock leaps ahead with every step
        // of the waiting loop. The load survives because each byte that arrives starts the waiting
        // time anew.
        for (int i = 0; i < 60; ++i) answer.Write("x"), std::this_thread::sleep_for(std::chrono::milliseconds(30));
    });
    auto load = Manager::LoadAssetBundleAsync("a.engine3d", AssetBundleTag::Default);
    while (!wait(load, 1)) {}
    // The transfer came to its end and was judged by its content. A timeout would have given
    // HTTPError and a second request.
    EXPECT_EQ(load->GetErrorCode(), Code::AssetBundleBroken);
    EXPECT_EQ(server.Asked(), "GET a.engine3d");

    server.Answer("a.engine3d", [](HttpServer::Answer& answer) { answer.Stall(); });
    load = Manager::LoadAssetBundleAsync("a.engine3d", AssetBundleTag::Default);
    // Six steps are 36 seconds, which isn't enough to give up; with three more, 54 seconds, the
    // load has failed. Both requests of the load fit into that time, the first one and its
    // repetition.
    EXPECT_FALSE(wait(load, 6));
    EXPECT_TRUE(wait(load, 3));
    EXPECT_EQ(load->GetErrorCode(), Code::HTTPError);
    EXPECT_EQ(server.Asked(), "GET a.engine3d, GET a.engine3d");
}

TEST_F(AssetBundleManagerTest, DamagedFilesOfTheCacheAreFetchedAnew) {
    StartUp();
    Load("a");
    // The first damage changes the size of the file. The second keeps the size that the catalogue
    // gives and fills it with other bytes, so comparing sizes wouldn't find it.
    for (const auto& damage : {std::string("cut"), std::string(size_t(Manager::GetFileSize("a.engine3d")), 'x')}) {
        // While the bundle is in memory, a load wouldn't look at the file at all.
        Manager::UnloadAssetBundleTag(AssetBundleTag::Default);
        Files::Replace(FileOf("a"), damage);
        server.Asked();
        EXPECT_EQ(TextOf(Load("a")->GetAssetBundle()), "first");
        EXPECT_EQ(server.Asked(), "GET a.engine3d");
        EXPECT_EQ(Files::Size(FileOf("a")), Manager::GetFileSize("a.engine3d"));
    }
}

TEST_F(AssetBundleManagerTest, ANewCatalogueKeepsWhatIsStillGood) {
    StartUp();
    const Asset<Bundle> held = Load("a", AssetBundleTag::Default, CachePriority::High)->GetAssetBundle();
    Load("b");
    Manager::UnloadAssetBundle("b.engine3d", AssetBundleTag::Default);
    // These paths are taken now because the hash of b changes with the next catalogue. The stray
    // file belongs to no bundle.
    const std::string kept = FileOf("a", "Cache05"), old = FileOf("b"), stray = Persistent("Cache00/stray");
    Files::Replace(stray, "");
    server.Serve("b", {{"text", "changed"}});
    StartUp();
    EXPECT_TRUE(held);
    EXPECT_FALSE(Manager::RemoveCacheFile("a.engine3d", CachePriority::High));  // still in use
    EXPECT_FALSE(Manager::IsCached("b.engine3d", CachePriority::Low));
    // Old files may still be there when StartUp returns, so the test lets up to 100 frames pass.
    for (int i = 0; i < 100 && Files::Exists(stray); ++i) Frames(1);
    EXPECT_TRUE(Files::Exists(kept) && !Files::Exists(old) && !Files::Exists(stray));
    EXPECT_EQ(TextOf(Load("b")->GetAssetBundle()), "changed");

    server.Serve("a", {{"text", "newer"}});
    StartUp();
    EXPECT_EQ(TextOf(Load("a")->GetAssetBundle()), "newer");
    // The old bundle stays readable for whoever holds it, even though the same name now leads to
    // the new one.
    EXPECT_EQ(TextOf(held), "first");
}

TEST_F(AssetBundleManagerTest, ClearingWaitsForDownloadsAndUnloads) {
    StartUp();
    Load("a", AssetBundleTag::Default, CachePriority::High);
    const auto coming = Manager::LoadAssetBundleAsync("b.engine3d", AssetBundleTag::Default);
    std::vector<RemoveInfo> infos;
    const auto note = [&](const RemoveInfo& info) { infos.push_back(info); };
    Run(Manager::CleanCache(CachePriority::Low, note));
    // Cleaning let the running download finish first and then unloaded the bundle. So the load
    // ends without an error and without a bundle, and b is the one file counted as removed. The
    // bundle a has high priority and isn't touched.
    EXPECT_TRUE(coming->IsDone() && !coming->IsError() && !coming->GetAssetBundle());
    EXPECT_TRUE(Manager::GetLoadedAssetBundle("a.engine3d"));
    EXPECT_TRUE(infos.back().isDone && !infos.back().isError && infos.back().removed_num == 1 && infos.back().remove_total == 1);
    EXPECT_GT(Manager::GetStorageSize().high, 0);

    Run(Manager::CleanAllCacheSystem());
    EXPECT_FALSE(Manager::GetLoadedAssetBundle("a.engine3d"));
    EXPECT_EQ(Manager::GetStorageSize().low + Manager::GetStorageSize().high, 0);
    EXPECT_TRUE(Files::List(Persistent("Cache05")).empty());
    // The catalogue was removed too: the next start fetches it without a HEAD request.
    EXPECT_EQ(AskedFor([] { Run(Manager::InitDefaultSettings(true)); }), "GET catalogue");
}
