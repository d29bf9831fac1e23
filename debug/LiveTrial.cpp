/*
 * Offers rows that start lives or show results directly, without the usual screens before them.
 * All of them work on one shared parameter object: Fill resets it to a plain 2D live, the row then
 * changes what it is about, and Start or ShowResult reports to the server and moves on. Other rows
 * start nothing and only set values for later lives. On the first opening the view also logs in
 * and loads the data that the title would normally have prepared.
 */
#include "debug/LiveTrial.h"

#include "assets/AssetBundleManager.h"
#include "catalog/CardUtility.h"
#include "catalog/SongUtility.h"
#include "debug/AutoPlayer.h"
#include "debug/DebugStartBtn.h"
#include "debug/TrialRow.h"
#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "engine/toolkit/Button.h"
#include "frame/data/LocalData.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveLoader.h"
#include "live/core/LiveParams.h"
#include "live/core/MainLoop.h"
#include "live/core/PlayLog.h"
#include "live/core/RhythmGameResult.h"
#include "net/ConnectionManager.h"
#include "net/ConnectionUtility.h"
#include "screens/results/MissionCheck.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"
#include "wire/Lives.h"

namespace Ovra {
namespace {

using AssetBundles::AssetBundleManager;
using Connection::LiveCourse;
using namespace Live;

// Fill searches this table by lane and difficulty, so each pair may occur only once.
struct Course {
    const char* name;
    LiveCourse course;
    int lane, difficulty;
    // clang-format off
} constexpr Courses[] = {
    {"2 Mix", LiveCourse::TwoMixHorizontal, 2, 0},
    {"2 Mix+", LiveCourse::TwoMixPlusVertical, 2, 1},
    {"4 Mix", LiveCourse::FourMix, 4, 0},
    {"6 Mix", LiveCourse::SixMix, 6, 0},
    {"Vantor Mix", LiveCourse::VantorMix, 6, 1},
};
// clang-format on

// Parts that the next live can load from built-in files instead of a bundle.
struct LocalKind {
    const char* name;
    // A pointer to the flag's member lets a single loop build the rows for all kinds.
    bool AssetBundleLoader::* isLocal;
} constexpr LocalKinds[] = {
    {"heads", &AssetBundleLoader::local_idolhead},
    {"bodies", &AssetBundleLoader::local_idolbody},
    {"dances", &AssetBundleLoader::local_dances},
    {"camera work", &AssetBundleLoader::local_MayaCamera},
    {"cameras", &AssetBundleLoader::local_Live3D},
    {"stage", &AssetBundleLoader::local_StageScene},
    {"stage's effects", &AssetBundleLoader::local_StageSceneST},
    {"stage's pictures", &AssetBundleLoader::local_StageTex},
    {"chart", &AssetBundleLoader::local_Json},
};

// Both choices live outside the view, so they last when the list is closed and opened again. Fill
// applies the dress by itself, but sets the stage to 2D, so rows that want the chosen stage assign
// it after Fill.
VisualMode stage = VisualMode::Simple2D;  // how the next lives show their stage
const char* dress = "ex";

// The code relies on getting the same object each time: what a row writes here is read later by
// TellServer.
Asset<LiveSceneParameterData> Parameter() { return Resources::Get<LiveSceneParameterData>("Live/LiveSceneParameter"); }

// Reports the start of the live to the server. Without this report, the live could not be resumed or continued for jewels, and would
// have no result. If the server refuses the course, reports the 2 Mix instead.
Routine TellServer() {
    const LiveSceneParameterData& param = *Parameter();
    const bool isRehearsal = param.playMode == PlayMode::Rehearsal;
    GameData::Instance()->lastLiveSetting.isRehearsal = isRehearsal;
    // Other modes aren't reported, nor is a resumed live, which is the continuation of an earlier
    // start.
    if ((param.playMode != PlayMode::Normal && !isRehearsal) || param.rhythmGameData.inputMode == InputMode::Resume) co_return;
    // Held until the routine ends, so that no other row can be tapped while the server is asked.
    const TouchLock lock;
    const auto server = ConnectionManager::Instance();
    // If the chosen course already is the 2 Mix, a refusal leads to the same request once more.
    // The parameters keep their course either way, and the callers go on even if both attempts
    // fail.
    for (const LiveCourse course : {param.rhythmGameData.course, LiveCourse::TwoMixHorizontal}) {
        const auto rehearse = [&](auto& call) { return call.StartRehearsal({.unit_num = 1, .mst_song_id = param.songId, .course = course}); };
        const auto play = [&](auto& call) { return call.StartSong({.unit_num = 1, .mst_song_id = param.songId, .course = course}); };
        const bool isTold = isRehearsal ? bool(co_await server->Try(rehearse)) : bool(co_await server->Try(play));
        if (isTold) co_return;
    }
}

// The next lives begin with a button that opens the panels for developers.
void OfferPanels() {
    // Keeps the handler's id, so that further taps on the row don't add the panels twice.
    static uint64_t asked = 0;
    if (!asked)
        asked = Scenes::onLoaded.Add([](const std::string& scene, LoadMode) {
            if (!scene.starts_with("Live_")) return;
            SceneObject* panels = Clone(Resources::Get<SceneObject>("Trials/Tools/LivePanels").Get());
            // The button deactivates itself as it wakes, so it has to be switched on here.
            DebugStartBtn::dsbtn->Host()->SetActive(true);
            MainLoop& live = *MainLoop::instance;
            live.debugUIObj = panels->Find("Position");
            live.debugDispButton = panels->Find("PositionBtn")->Get<Button>();
            live.debugDispButton->onClick.Add(&live, [&live] { live.ShowDebugDisp(true); });
        });
}

Routine BeginAtServer() {
    co_await TellServer();
    Scenes::Load("LiveLoader");
}

// Shows the result screen as after a successful live.
Routine ShowResult(bool hasMission) {
    co_await TellServer();
    PlayLog::SaveSetting(*Parameter());
    const auto result = Resources::Get<RhythmGameResultData>("Live/RhythmGameResult");
    result->Reset();
    result->score = 612'480;
    result->rank = ScoreRank::S;
    // The six counts add up to the 260 notes below.
    result->evaluation = {1, 2, 3, 9, 61, 184};
    result->combo = 203;
    result->totalNotes = 260;
    result->playTime = 84;
    ViewManager::Instance()->JumpView(ViewType::LiveResult);
    if (!hasMission) co_return;
    const auto checks = [] { return Scenes::FindAll<Lumeth::LiveResult::MissionCheck>(); };
    // The new view takes some frames to appear, so the search is repeated until its MissionCheck
    // exists.
    co_await Until([&] { return !checks().empty(); });
    checks().front()->isClearMission_ = true;
}

}  // namespace

void LiveTrial::Fill(LiveSceneParameterData& param, int songId, int lane, int difficulty) {
    // Clears what an earlier row has left, such as portrait or resume. Changes made before calling
    // Fill are therefore lost.
    param.Reset();
    param.gameMode = GameMode::RhythmGame;
    param.screenMode = ScreenMode::Landscape;
    param.liveVisualMode = VisualMode::Simple2D;
    param.playMode = PlayMode::Normal;
    param.costumeName.fill(dress);
    param.songId = songId;
    RhythmGameParameterData& game = param.rhythmGameData;
    game.lane = lane;
    game.difficulty = difficulty;
    // The result is used unchecked: lane and difficulty must be a pair from Courses, such as 2 and
    // 0 or 6 and 1.
    game.course = std::ranges::find_if(Courses, [&](auto& one) { return one.lane == lane && one.difficulty == difficulty; })->course;
    if (game.course == LiveCourse::TwoMixPlusVertical) param.screenMode = ScreenMode::Portrait;
    game.appeal = 20000;
    game.life = 300;
    game.exRetuenView = ViewType::Initialize;  // leads back to the trial, which --View.Initialize shows in place of this view
    game.rankThreshold = {0, 8000, 16000, 24000, 31000, 37000};
    const auto cards = CardUtility::GetStatusList();
    // Stops at the shorter of the two lists, so with few cards the remaining places stay as Reset
    // left them.
    for (size_t i = 0; i < std::min(cards.size(), game.unitCardIds.size()); ++i) {
        game.unitCardIds[i] = cards[i].mst_card_id;
        param.idolIds[i] = cards[i].mst_idol_id;
    }
}

void LiveTrial::Start() {
    // A new live discards the record of an interrupted one, while resuming still needs it.
    if (Parameter()->rhythmGameData.inputMode != InputMode::Resume) PlayLog::Delete();
    // Runs on the connection manager rather than on this view, because loading the next scene may
    // take the view away before the routine is done.
    ConnectionManager::Instance()->StartRoutine(BeginAtServer());
}

Routine LiveTrial::Login() {
    const auto connection = ConnectionManager::Instance();
    // An account is made only once and stored before the login that follows.
    if (!ConnectionUtility::IsUserRegisted()) {
        const auto account = co_await connection->Require(&Connection::ServerCalls::Register);
        ConnectionUtility::StoreAccount(account->user_id, account->secret);
    }
    ConnectionUtility::StoreLogin(*co_await connection->Require(&Connection::ServerCalls::Login));
    const auto device = AssetBundleManager::GetAssetVersionParam();
    const auto assets =
        co_await connection->Require([&](auto& server) { return server.GetAssetVersion({device.osName, device.engineVersion, device.environment}); });
    // Address, index name and asset version are stored first, so that they are in place when the
    // bundle manager is set up below. The texts, local data and sounds come after that.
    AssetBundleManager::SetSourceAssetBundleURL(assets->asset_url);
    AssetBundleManager::SetAssetsInfoName(assets->asset_index_name);
    Preferences::SetString(PlayerPrefsKey::AssetVersion, assets->asset_version);
    co_await AssetBundleManager::InitDefaultSettings(true);
    co_await connection->Refresh(Connection::Connection::MakeCacheFlag::All);
    co_await TextManager::Instance()->LoadSystemText();
    co_await LocalData::Instance()->LoadData();
    co_await Sonex::SoundManager::Instance()->GeneralSoundLoader->LoadAndAddAll();
    Connection::Connection::Instance()->updateAssetFlag = false;

    UserSetting::SystemSetting system = UserSetting::LoadSystemSetting();
    system.lumethDisplayType = LumethQualityLevel::High;  // as the title sets it on most devices
    UserSetting::SaveSystemSetting(system);
    UserSetting::SetSystemSetting();
}

Routine LiveTrial::OnInitialize() {
    // A list that already has songs means that the data is loaded, as when coming back from a
    // live, so the login is skipped.
    if (SongUtility::GetStatusList().empty()) co_await Login();
    // One row for each song and course. The handlers copy the id and the course, since the loop's
    // variables are gone when a row is tapped.
    for (const Connection::SongStatus& song : SongUtility::GetStatusList())
        for (const Course& course : Courses)
            AddTrialRow(row, songs, SongUtility::GetName(song.mst_song_id), course.name, [id = song.mst_song_id, course] {
                Fill(*Parameter(), id, course.lane, course.difficulty);
                Parameter()->liveVisualMode = stage;
                Start();
            });

    // Takes a plain function pointer, so the functions passed can't capture anything. They read
    // `stage` at the time of the tap and thus follow the latest choice. The first song in the list
    // is used, so there must be at least one.
    const auto way = [&](const char* name, const char* detail, void (*change)(LiveSceneParameterData&)) {
        AddTrialRow(row, ways, name, detail, [change] {
            Fill(*Parameter(), SongUtility::GetStatusList().front().mst_song_id, 2, 0);
            change(*Parameter());
            Start();
        });
    };
    // This row and the next two only change the shared choices. Lives started afterwards pick them
    // up.
    AddTrialRow(row, ways, "3D low", "The next lives' stage", [] { stage = VisualMode::UltraSimple3D; });
    AddTrialRow(row, ways, "3D high", "The next lives' stage", [] { stage = VisualMode::Rich3D; });
    AddTrialRow(row, ways, "Great dresses", "The next lives' costumes", [] { dress = "ss"; });
    way("Portrait", "2 Mix in portrait", [](auto& param) { param.screenMode = ScreenMode::Portrait, param.liveVisualMode = stage; });
    way("Front", "The same with the camera in front of her", [](auto& param) {
        param.screenMode = ScreenMode::Portrait;
        param.liveVisualMode = stage;
        param.portraitCameraMode = PortraitCameraMode::Up2;
    });
    // The stage goes into mvVisualMode here, not into liveVisualMode as for a game.
    for (const Connection::SongStatus& song : SongUtility::GetStatusList())
        AddTrialRow(row, ways, "Video of " + SongUtility::GetName(song.mst_song_id), "", [id = song.mst_song_id] {
            Fill(*Parameter(), id, 2, 0);
            Parameter()->gameMode = GameMode::MVMode;
            Parameter()->mvVisualMode = stage;
            Start();
        });
    way("Stage", "A song without a game", [](auto& param) { param.gameMode = GameMode::LiveExperience, param.liveVisualMode = stage; });
    way("Buzzer", "As stories begin their concerts", [](auto& param) { param.specialDirection = SpecialDirection::Buzzer; });
    way("Notes", "Explained in four parts",
        [](auto& param) { LiveLoader::SetParameterToTutorialMode(param, LiveLoader::TutorialParameterSettingMode::NoteExplain); });
    way("Timing", "Measure your delay", [](auto& param) { LiveLoader::SetParameterToCalibrationMode(param); });
    way("Analysis", "Vantor Mix without cards and idols", [](auto& param) {
        // Sets up the mode first, so that the difficulty assigned next isn't overwritten by it.
        LiveLoader::SetParameterToAnalyzeMode(param);
        param.rhythmGameData.difficulty = 1;  // the highest difficulty of charts with six lanes
    });
    way("Untouched", "All notes are missed", [](auto& param) { param.rhythmGameData.inputMode = InputMode::Auto; });
    AddTrialRow(row, ways, "Played for you", "The next lives too", [] { AutoPlayer::Begin(); });
    AddTrialRow(row, ways, "Played badly", "A third of the notes is missed", [] { AutoPlayer::Begin(0.67f); });
    AddTrialRow(row, ways, "With panels", "For developers, offered as the next lives begin", OfferPanels);
    // The handlers may keep a reference to the entry, because the table is static. They only ever
    // set the flag, so a choice lasts for the following lives.
    for (const LocalKind& kind : LocalKinds)
        AddTrialRow(row, ways, std::string("Own ") + kind.name, "In the next 3D live, from content/ instead of a bundle",
                    [&kind] { AssetBundleLoader::inst().*kind.isLocal = true; });
    // Nothing is played here: the 4 Mix is set up, reported according to its mode, and followed at
    // once by the invented result.
    const auto ended = [&](const char* name, const char* detail, PlayMode mode, bool hasMission) {
        AddTrialRow(row, ways, name, detail, [mode, hasMission] {
            Fill(*Parameter(), SongUtility::GetStatusList().front().mst_song_id, 4, 0);
            Parameter()->playMode = mode;
            ConnectionManager::Instance()->StartRoutine(ShowResult(hasMission));
        });
    };
    ended("A result", "Of a live that nobody played", PlayMode::Normal, false);
    ended("A mission", "A word of it after the result", PlayMode::Normal, true);
    ended("A rehearsal", "Reported, and back to the songs", PlayMode::Rehearsal, false);
    // Checked when the list opens, so the row appears only if there is something to resume.
    if (PlayLog::IsExist())
        AddTrialRow(row, ways, "Go on", "The live that was interrupted", [] {
            if (PlayLog::GetSetting(*Parameter())) {
                // Set after the saved settings are read, so that they can't replace it. It makes
                // Start keep the record and TellServer stay silent.
                Parameter()->rhythmGameData.inputMode = InputMode::Resume;
                Start();
            }
        });

    if (const std::string song = Settings::Text("Song"); !song.empty()) {
        Settings::Set("Song", "");  // so that the song doesn't start again when this list opens again
        // Gives the other parameters their usual values first; the song is still 0 and is named
        // through LiveParams below.
        Fill(*Parameter(), 0, 6, 0);
        Parameter()->liveVisualMode = stage;
        LiveParams names;
        names.songId = song;
        // If Setup2 reports failure, no live starts and the list simply stays open.
        if (names.Setup2(Parameter())) Start();
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::LiveTrial, FIELDS(row, songs, ways))
