/*
 * Runs the downloader against a test server and compares the outcome of all files as one short
 * string of letters and codes. The first tests let failures stay in the result, while those of
 * DownloadErrors load a scene and click the popups that failures bring up. The server's answers
 * are changed before or during a run, and what a run has cached or learnt about the connection
 * carries over to later runs of the same test.
 */
#include "assets/AssetBundleDownloader.h"

#include <future>

#include "assets/AssetBundleDownloadProgressBase.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stopwatch.h"
#include "engine/data/AssetStore.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/popups/PopupManager.h"
#include "shell/views/UIManager.h"
#include "tests/support/ContentTest.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoDialogSystem.h"

using Ovra::AssetBundleDownloader;
using Ovra::Wanted;
using Manager = AssetBundles::AssetBundleManager;

struct AssetBundleDownloaderTest : ContentTest {
    void SetUp() override {
        ContentTest::SetUp();
        // Each bundle holds 200,000 copies of its own letter, so one character of the text tells
        // which file it came from. They are served before StartUp because the catalogue loaded
        // there has to list them.
        for (const char* name : names) server.Serve(name, {{"text", std::string(200'000, *name)}});
        StartUp();
    }
    // Writes the first letter of each file, its error code, and a plus if the asset is there. A
    // good a and a failed b give "a0+ b-20001 ". The order is that of DownloadList, so a
    // comparison also checks the order and the number of files.
    static std::string Codes(const AssetBundleDownloader& downloader) {
        std::string codes;
        for (const auto& file : downloader.Result.DownloadList)
            codes += file.FileName.substr(0, 1) + std::to_string(file.ErrorCode) + (file.Asset ? "+ " : " ");
        return codes;
    }
    static constexpr const char* names[] = {"a", "b", "c", "d", "e"};
    const std::vector<std::string> all{names, names + 5};
};

TEST_F(AssetBundleDownloaderTest, ThreeAtATimeWithProgress) {
    AssetStore::SetBuiltIn(nullptr);
    AssetBundleDownloader downloader(Wanted::Needed);
    downloader.UseDefaultProgress(SceneObject::Create("parent"));
    downloader.AddFile(all);
    int results = 0;
    downloader.CompleteCallback = [&](const auto&) { ++results; };
    downloader.ResultCallback = [&](const auto& result) { EXPECT_EQ(result.DownloadList.size(), 5u); };
    EXPECT_FALSE(downloader.IsCacheAll());

    Routine run = downloader.Run();
    int most = 0;
    float shown = 0;
    while (run.Step()) {
        int coming = 0;
        // The progress is negative for a bundle that isn't being transferred, so this counts the
        // transfers under way in this frame.
        for (const char* name : names) coming += Manager::GetHTTPRequestProgress(name + std::string(".engine3d")) >= 0;
        most = std::max(most, coming);
        if (const auto* bar = Scenes::FindFirst<Ovra::AssetBundleDownloadProgressBase>()) {
            // The bar may stand still between two frames but mustn't go back. The last value seen
            // is kept after the bar has gone, for the check below the loop.
            EXPECT_GE(bar->ProgressBarObject->Value(), shown);
            shown = bar->ProgressBarObject->Value();
        }
        Frames(1);
    }
    // Exactly 3, not at most 3: five files are waiting, so a downloader that loaded them one by
    // one would fail here too.
    EXPECT_EQ(most, 3);
    EXPECT_EQ(results, 5);
    EXPECT_GT(shown, 0.5f);
    EXPECT_EQ(Codes(downloader), "a0+ b0+ c0+ d0+ e0+ ");
    EXPECT_EQ(downloader.Result["c"]->Asset->GetBytes("text")->front(), 'c');
    EXPECT_EQ(downloader.Result["x"], nullptr);
    Frames(20);
    EXPECT_FALSE(Scenes::FindFirst<Ovra::AssetBundleDownloadProgressBase>());

    // All are cached now: nothing is requested.
    server.Asked();
    EXPECT_TRUE(downloader.IsCacheAll());
    // Takes one bundle out of memory, so that the second run has to read a from the disk while the
    // others are still loaded.
    downloader.Result["a"]->Unload();
    EXPECT_FALSE(Manager::GetLoadedAssetBundle("a.engine3d"));
    Run(downloader.Run());
    // A request would appear as extra text after the codes. The list still has five entries, so
    // running the same downloader again doesn't add the files twice.
    EXPECT_EQ(Codes(downloader) + server.Asked(), "a0+ b0+ c0+ d0+ e0+ ");
}

TEST_F(AssetBundleDownloaderTest, TheCallerMayTakeCareOfFailures) {
    server.Answer("b.engine3d", 404);
    server.Answer("c.engine3d", 200);
    // The code -20001 stands for a failed transfer and -20102 for an answer that is no bundle;
    // neither keeps d from loading. The name x isn't in the catalogue, which gives -404. Unless
    // NotFoundContinue is set, that ends the run before a is loaded, and x alone is listed.
    const struct {
        bool notFoundContinue;
        std::vector<std::string> files;
        const char* codes;
    } cases[] = {
        {false, {}, ""},
        {false, {"a", "b", "c", "d"}, "a0+ b-20001 c-20102 d0+ "},
        {false, {"a", "x"}, "x-404 "},
        {true, {"x", "a"}, "x-404 a0+ "},
    };
    for (const auto& [notFoundContinue, files, codes] : cases) {
        AssetBundleDownloader downloader(Wanted::Optional);
        downloader.NotFoundContinue = notFoundContinue;
        downloader.AddFile(files);
        Run(downloader.Run());
        EXPECT_EQ(Codes(downloader), codes);
    }
}

// Waiting for an optional file ends after five seconds without data, or after one second if the whole connection has stalled.
TEST_F(AssetBundleDownloaderTest, NobodyWaitsLongForAnOrnament) {
    std::promise<void> end;
    // Three handlers wait for the same signal, so each of them gets its own copy of a shared
    // future.
    const auto ended = end.get_future().share();
    for (const char* silent : {"b.engine3d", "c.engine3d", "d.engine3d"}) server.Answer(silent, [ended](HttpServer::Answer&) { ended.wait(); });
    // The order of the cases matters, as each builds on the stalls before it. In the last one, a
    // is there since the first case, but e must still come over the network: it arrives although
    // the connection counts as lost.
    const struct {
        std::vector<std::string> files;
        double least, most;
        const char* codes;
    } cases[] = {
        {{"a", "b"}, 5, 8, "a0+ b-20001 "},
        {{"c"}, 5, 8, "c-20001 "},  // so far only b has stalled, which may be the fault of that file alone
        {{"d"}, 1, 3, "d-20001 "},  // by now the whole connection counts as lost
        {all, 0, 3, "a0+ b-20001 c-20001 d-20001 e0+ "},
    };
    for (const auto& [files, least, most, codes] : cases) {
        AssetBundleDownloader downloader(Wanted::Optional);
        downloader.AddFile(files);
        Stopwatch time;
        time.Start();
        Run(downloader.Run());
        // The lower bound shows that the file got its chance, the upper one that the wait was cut
        // short.
        EXPECT_GE(time.ElapsedSeconds(), least);
        EXPECT_LT(time.ElapsedSeconds(), most);
        EXPECT_EQ(Codes(downloader), codes);
    }
    // Lets the handlers that are still blocked return, so that their threads can end.
    end.set_value();
}

// These tests run in the main scene, since popups need it.
struct DownloadErrors : AssetBundleDownloaderTest {
    void SetUp() override {
        AssetBundleDownloaderTest::SetUp();
        AssetStore::SetBuiltIn(nullptr);
        Ovra::PopupManager::ResetInstance();
        Scenes::Load("Lumeth");
        Frames(30);
        Ovra::UIManager::Instance()->ResetEnableCollisionUIDisplay();
    }
    // Downloads the files, and calls `answer` with each popup as soon as it takes clicks.
    void Load(AssetBundleDownloader& downloader, const std::vector<std::string>& files, std::function<void(Ovra::CommonPopupWindow&)> answer) {
        downloader.AddFile(files);
        Run(downloader.Run(), [&] {
            // A popup exists before it is active, and a click must wait for that. The search is
            // repeated while the run goes on, because one download may bring up several popups in
            // turn.
            if (const auto window = Scenes::FindFirst<Ovra::CommonPopupWindow>(); window && window->Status == Vyxo::Dialog::DialogStatus::Active)
                answer(*window);
        });
    }
};

TEST_F(DownloadErrors, WhatTheNetworkSpoiltCanBeTriedAgain) {
    server.Answer("b.engine3d", 503);
    AssetBundleDownloader downloader(Wanted::Needed);
    int tries = 0;
    Load(downloader, all, [&](Ovra::CommonPopupWindow& window) {
        EXPECT_TRUE(window.GetButton(1)->Host()->IsActiveInTree());
        // The first two retries meet the 503 again. At the third popup the server is put right
        // before the click, since the click starts the next try; an empty script brings back the
        // normal answer. That makes exactly three popups.
        if (++tries == 3) server.Answer("b.engine3d", ContentServer::Script());
        window.OnClickButton(1);
    });
    EXPECT_EQ(tries, 3);
    EXPECT_EQ(Codes(downloader), "a0+ b0+ c0+ d0+ e0+ ");

    // The same happens if a cached file is damaged and must be downloaded again.
    Manager::UnloadAssetBundleTag(AssetBundles::AssetBundleTag::Downloader);
    // The bundles were unloaded just before, so the next run has to read the files on the disk. A
    // cached file is named after its bundle and the hash in the catalogue. The others are intact,
    // so b alone needs the server.
    Files::Replace(Files::Join(Files::PersistentFolder(), "Cache00/b.engine3d." + Manager::GetBundleInfo("b.engine3d")->Hash), "cut");
    server.Answer("b.engine3d", 503);
    AssetBundleDownloader again(Wanted::Needed);
    tries = 0;
    Load(again, all, [&](Ovra::CommonPopupWindow& window) {
        if (++tries == 2) server.Answer("b.engine3d", ContentServer::Script());
        window.OnClickButton(1);
    });
    EXPECT_EQ(tries, 2);
    EXPECT_EQ(Codes(again), "a0+ b0+ c0+ d0+ e0+ ");
}

TEST_F(DownloadErrors, WhoeverCanStaySaysSo) {
    server.Answer("b.engine3d", 503);
    // The event is static and would keep the listener after this test, so the number is kept to
    // remove it at the end.
    const uint64_t listener = Ovra::GeneralUtility::onReturnTitle.Add([] { trace.push_back("title"); });
    AssetBundleDownloader downloader(Wanted::OrBack);
    Load(downloader, {"b"}, [&](Ovra::CommonPopupWindow& window) { window.OnClickButton(0); });
    // Gives a late return to the title time to show up. The trace is appended to the codes, so
    // "title" would spoil the comparison.
    Frames(60);
    EXPECT_EQ(Codes(downloader) + Traced(), "b-20001 ");
    Ovra::GeneralUtility::onReturnTitle.Remove(listener);
}

TEST_F(DownloadErrors, OthersLeadToTheTitle) {
    server.Answer("b.engine3d", 200, "no bundle");
    const uint64_t listener = Ovra::GeneralUtility::onReturnTitle.Add([] { trace.push_back("title"); });
    // Here b arrives but is no bundle, and x isn't in the catalogue. In both cases the popup has
    // no button for another try, and its text shows the caller's ErrorDisplayID together with the
    // code of the file.
    for (const char* file : {"b", "x"}) {
        AssetBundleDownloader downloader(Wanted::Needed);
        downloader.ErrorDisplayID = -50003;
        std::string shown;
        Load(downloader, {"a", file}, [&](Ovra::CommonPopupWindow& window) {
            EXPECT_FALSE(window.GetButton(1)->Host()->IsActiveInTree());
            for (const Text* text : window.Host()->GetAllBelow<Text>()) shown += text->text + "\n";
            window.OnClickButton(0);
        });
        EXPECT_TRUE(downloader.Result.IsError());
        EXPECT_NE(shown.find("-50003"), shown.npos) << shown;
        EXPECT_NE(shown.find(*file == 'b' ? "-20102" : "-404"), shown.npos) << shown;
        Frames(60);
        // Reading the trace also empties it, which is why the second pass expects a single "title"
        // again.
        EXPECT_EQ(Traced(), "title");
    }
    Ovra::GeneralUtility::onReturnTitle.Remove(listener);
}
