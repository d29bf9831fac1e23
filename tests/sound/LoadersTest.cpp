/*
 * Runs the sheet loaders against a test server and checks what they request, what they leave on
 * disk and in the sound registry, and which sheets count as outdated afterwards. A test serves
 * sheets first, then calls StartUp, then loads. Serving a changed sheet needs another StartUp
 * before the loaders treat the stored one as old. Asked() returns the requests since its previous
 * call, so an empty answer means that everything came from the local files.
 */
#include "catalog/SoundUtility.h"
#include "engine/data/Json.h"
#include "session/GameData.h"
#include "sound/DefaultAmbiLoader.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/MemorialVoiceLoader.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SoundLoader.h"
#include "tests/sound/SoundTest.h"

namespace {

using Ovra::SonexFileInfoList;
using Ovra::SonexGeneralSoundUtility::GetBundleList;
using Ovra::SonexGeneralSoundUtility::GetCueSheetList;

struct LoadersTest : SoundTest {
    void ServeGeneral() {
        for (const std::string& name : GetCueSheetList()) Serve(name, {"a"});
    }
    // Returns the requests of this one load. The routine is created by calling load() only after
    // the sheet name is set, since it works on the loader's fields.
    std::string Load(Sonex::CueSheetLoader& loader, const std::string& sheet, auto&& load) {
        loader.Clear();
        loader.CueSheetName = sheet;
        // The result is dropped on purpose: this empties the log of earlier requests.
        server.Asked();
        Run(load());
        return server.Asked();
    }
    static bool Needs(const std::vector<std::string>& bundles) { return SonexFileInfoList::Instance().CheckDownloadNecessity(bundles); }
};

TEST_F(LoadersTest, GeneralSoundsAreFetchedWhereTheyAreOutOfDate) {
    ServeGeneral();
    StartUp();
    auto* game = object->Add<Ovra::GameData>();
    game->assetUpdated = true;
    Run(Ovra::SoundUtility::LoadGenelalSound());
    EXPECT_EQ(SoundRegistry::Count(), 15);  // including the built-in sheet
    EXPECT_TRUE(SoundRegistry::FindCue("first_install", "decide"));
    EXPECT_FALSE(game->assetUpdated);

    server.Asked();
    // The files are current and the sheets already registered, so a second load neither asks the
    // server nor changes the count.
    Run(Ovra::SoundUtility::LoadGenelalSound());
    EXPECT_EQ(server.Asked(), "");
    EXPECT_EQ(SoundRegistry::Count(), 15);

    // If a new sheet can't be written, it alone stays outdated.
    Serve("se_titlecall", {"a", "b"});
    StartUp();
    const std::string path = Ovra::SonexGeneralSoundUtility::getFullPathForGeneral("se_titlecall");
    Files::Delete(path);
    // A folder in the place of the file makes writing it fail, while the download itself still
    // succeeds.
    Files::CreateFolder(path);
    Run(sounds->GeneralSoundLoader->LoadAll());
    EXPECT_EQ(sounds->GeneralSoundLoader->Error, "Extract Error :se_titlecall.cue");
    // The other general sheets are current, so the failing one is the only request.
    EXPECT_EQ(server.Asked(), "GET se_titlecall.cue.engine3d");
    Files::Delete(path);
    // One outdated sheet is enough to make the whole list need a download.
    EXPECT_TRUE(Needs(GetBundleList()));
    EXPECT_FALSE(Needs({"se_system.cue", "bgm_event.cue"}));
}

TEST_F(LoadersTest, WhatIsCurrentIsNotFetchedAgain) {
    Serve("song3_x", {"song3_x_bgm"});
    StartUp();
    Sonex::SoundLoader& loader = *sounds->Song3SoundLoader;
    const auto load = [&] { return Load(loader, "song3_x", [&] { return loader.LoadSong3(); }); };
    EXPECT_EQ(load(), "GET song3_x.cue.engine3d");
    EXPECT_EQ(loader.Error, "");
    EXPECT_EQ(load(), "");
    EXPECT_TRUE(sounds->AddCueSheet("song3_x"));
    sounds->playBack(Manager::BGM, "song3_x", "song3_x_bgm", 0, false, true);
    EXPECT_FALSE(Needs({"song3_x.cue"}));
    EXPECT_EQ(Heard(), 1);  // the music still plays after this check of its file

    // If the file of SonexFileInfoList is damaged, each sheet counts as outdated until it is loaded again.
    Files::Replace(SonexFileInfoList::Instance().path, "{\"Keys\": [");
    EXPECT_TRUE(Needs({"song3_x.cue"}));
    load();
    EXPECT_FALSE(Needs({"song3_x.cue"}));

    // Removing the file also makes the sheet count as outdated, so the next load fetches it again.
    Sonex::SoundLoader::RemoveFile("song3_x");
    EXPECT_TRUE(Needs({"song3_x.cue"}));
    load();
    // The same name now has another content. The old file still exists, but being present isn't
    // enough to be current.
    Serve("song3_x", {"song3_x_bgm", "song3_x_bgm_preview"});
    StartUp();
    EXPECT_EQ(load(), "GET song3_x.cue.engine3d");

    // Without a sheet name the loader stops before it asks the server.
    EXPECT_EQ(Load(loader, "", [&] { return loader.LoadSong3(); }), "");
    EXPECT_EQ(loader.Error, "cuesheet not set");
    // This sheet was never served, so its bundle comes back null.
    Load(loader, "song3_missing", [&] { return loader.LoadSong3(); });
    EXPECT_EQ(loader.Error, "asset bundle is null");
}

TEST_F(LoadersTest, AStreamedSheetNeedsItsBank) {
    // The bundle holds the sheet's own file only, without the bank it streams from.
    server.Serve("song3_x.cue", {{"song3_x.cue.bytes", Sheet({"a"}, 1, true)}});
    StartUp();
    Sonex::SoundLoader& loader = *sounds->Song3SoundLoader;
    Load(loader, "song3_x", [&] { return loader.LoadSong3(); });
    // The load leaves the sheet outdated because a streamed sheet is complete only together with
    // its bank.
    EXPECT_TRUE(Needs({"song3_x.cue"}));
    std::string bank = Ovra::SonexSoundUtility::Song3FullPath("song3_x");
    // Turns the ending .cue, four characters, into .wvb. An empty file satisfies the check, so
    // only the bank's presence is tested.
    Files::Replace(bank.replace(bank.rfind('.'), 4, ".wvb"), "");
    EXPECT_FALSE(Needs({"song3_x.cue"}));
}

TEST_F(LoadersTest, TheSheetsOfALiveComeWithItsOtherFiles) {
    Serve("song3_x", {"a"});
    Serve("song3_x_001mir", {"a"});
    StartUp();
    Sonex::SoundLoader& loader = *sounds->Song3SoundLoader;
    Ovra::AssetBundleDownloader downloader(Ovra::Wanted::Needed);
    // Prepare adds the needed downloads to the shared downloader and returns the sheets to
    // extract. That list must be passed on to ExtractByDownloader once the downloader has run.
    const auto list = loader.Prepare(downloader, {"song3_x", "song3_x_001mir"});
    EXPECT_EQ(list.size(), 2u);
    Run(downloader.Run());
    loader.ExtractByDownloader(downloader, list);
    EXPECT_EQ(loader.Error, "");
    // Extracting also registers the sheets, so they can be played without a further call.
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install,song3_x,song3_x_001mir");

    // Takes the sheets out of the registry but leaves their files. Prepare then has nothing to
    // download and registers them itself.
    sounds->RemoveSong3All();
    Ovra::AssetBundleDownloader second(Ovra::Wanted::Needed);
    EXPECT_TRUE(loader.Prepare(second, {"song3_x", "song3_x_001mir"}).empty());
    EXPECT_TRUE(second.GetFileList().empty());
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install,song3_x,song3_x_001mir");

    Store("song3_x_two", {"a"});  // a sheet of another song
    // The song's sheet for 001mir goes with it, from disk and registry. The sheet ending in _two
    // stays, though its name begins the same way.
    Sonex::SoundLoader::RemoveFile("song3_x");
    EXPECT_EQ(Manager::GetCuesheetLog(), "first_install");
    EXPECT_FALSE(Sonex::SoundLoader::FileExists("song3_x_001mir"));
    EXPECT_TRUE(Sonex::SoundLoader::FileExists("song3_x_two"));
}

TEST_F(LoadersTest, DamagedSheetsAreFetchedAnew) {
    const auto damage = [](const std::string& path) {
        std::string bytes = Files::Read(path).value();
        // Flips one bit in the middle. The file keeps its length and its place, so only a look at
        // the content can reveal the damage.
        bytes[bytes.size() / 2] ^= 1;
        Files::Replace(path, bytes);
    };
    ServeGeneral();
    Serve("song3_x", {"a"});
    StartUp();
    Run(sounds->GeneralSoundLoader->LoadAndAddAll());
    // Emptying the registry makes the next call read the files again; sheets that are still
    // registered would hide the damage.
    sounds->RemoveCuesheetAll();
    damage(Ovra::SonexGeneralSoundUtility::getFullPathForGeneral("se_system"));
    Run(sounds->GeneralSoundLoader->LoadAndAddAll());
    EXPECT_EQ(sounds->GeneralSoundLoader->Error, "");
    for (const std::string& name : GetCueSheetList()) EXPECT_TRUE(SoundRegistry::Find(name)) << name;

    Sonex::SoundLoader& loader = *sounds->Song3SoundLoader;
    Load(loader, "song3_x", [&] { return loader.LoadSong3(); });
    damage(Ovra::SonexSoundUtility::Song3FullPath("song3_x"));
    Ovra::AssetBundleDownloader downloader(Ovra::Wanted::Needed);
    const auto list = loader.Prepare(downloader, {"song3_x"});
    // The damaged sheet is listed for extraction although it had been loaded and counted as
    // current.
    EXPECT_EQ(list, std::vector<std::string>{"song3_x.cue"});
    Run(downloader.Run());
    loader.ExtractByDownloader(downloader, list);
    EXPECT_TRUE(SoundRegistry::Find("song3_x"));
}

TEST_F(LoadersTest, VoicesAndAmbienceOfStories) {
    Serve("memory_001mir_1", {"a"});
    Serve("ambi_bg2d_office", {"a"});
    StartUp();
    auto& voices = *sounds->DefaultCommuVoiceLoader;
    Load(voices, "memory_001mir_1", [&] { return voices.LoadVoice(); });
    EXPECT_EQ(voices.Error, "");
    EXPECT_TRUE(sounds->AddCommuVoiceCueSheet("memory_001mir_1"));
    // The bundle is needed only until its content is on disk and must not stay in memory.
    EXPECT_FALSE(AssetBundles::AssetBundleManager::GetLoadedAssetBundle("memory_001mir_1.cue.engine3d"));
    // Three different causes end in the same error: a sheet that isn't served, a story without a
    // bundle, and a name of no known kind.
    for (const char* missing : {"memory_001mir_2", "special_1_x_1", "unknown"}) {
        Load(voices, missing, [&] { return voices.LoadVoice(); });
        EXPECT_EQ(voices.Error, " ab is error") << missing;
    }

    auto& ambience = *sounds->DefaultAmbiLoader;
    const auto load = [&] { return ambience.LoadFromDownloader(); };
    Load(ambience, "ambi_bg2d_office", load);
    EXPECT_TRUE(sounds->AddAmbiCueSheet("ambi_bg2d_office"));
    EXPECT_EQ(Load(ambience, "ambi_bg2d_office", load), "GET ambi_bg2d_office.cue.engine3d");  // its bundle isn't kept in the disk cache

    auto& memorials = *object->Add<Sonex::MemorialVoiceLoader>();
    Load(memorials, "memory_001mir_1", [&] { return memorials.LoadMemorialVoice(); });
    EXPECT_EQ(memorials.Error, "");
    // The memorial loader keeps its files in a folder for each idol, apart from the copy that the
    // story loader stored one level higher.
    const std::string ofIdol = Files::Join(Ovra::SonexSoundUtility::RootPath(), "Commu/1_memorial/001mir/memory_001mir_1.cue");
    EXPECT_TRUE(Files::Exists(ofIdol));
    Sonex::MemorialVoiceLoader::DeleteAll();
    EXPECT_FALSE(Files::Exists(ofIdol));
    // Without the idol's part, as in memory_001mir_1, no folder can be derived from the name.
    Load(memorials, "memory_1", [&] { return memorials.LoadMemorialVoice(); });
    EXPECT_EQ(memorials.Error, "cuesheet name wrong.");

    // Removes the story voices but spares the ambience, although both lie below the Commu folder.
    Manager::DeleteCommuVoice();
    EXPECT_FALSE(Ovra::SonexSoundUtility::IsFileExists("memory_001mir_1"));
    EXPECT_TRUE(Ovra::SonexSoundUtility::IsFileExists("ambi_bg2d_office"));
    // Even the root folder itself is gone afterwards, not just its content.
    Manager::RemoveAllLocalFiles();
    EXPECT_FALSE(Files::FolderExists(Ovra::SonexSoundUtility::RootPath()));
}

}  // namespace
