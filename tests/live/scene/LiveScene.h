// A live as it is played: the real scenes, a real song and a server, but nothing is drawn.
#pragma once
#include "debug/AutoPlayer.h"
#include "debug/LiveTrial.h"
#include "engine/audio/SoundSystem.h"
#include "engine/data/Files.h"
#include "engine/data/Resources.h"
#include "engine/draw/Drawing.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"
#include "net/API.h"
#include "net/ConnectionManager.h"
#include "standin/Server.h"
#include "tests/scenes/MainScene.h"

namespace Ovra::Live {

// Gives each test a server with a player who is logged in. A test fills Param, starts a live and
// moves it on with PlayTo or Pass; nothing advances unless frames are run.
struct LiveScene : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        SoundSystem::Reset();  // so that the silent output uses this test's clock
        Drawing::isOnDemand = true;
        // Resume reads this log, and one from an earlier test must not be found there.
        PlayLog::Delete();
        const std::string& content = Files::BuiltInFolder();
        server.emplace(StandIn::Server::Options{Files::Join(content, "server"), Files::Join(content, "bundles"),
                                                Files::Join(Files::TemporaryFolder(), "players")});
        Connection::API::SetGameServerUrl(server->Address());
        Open(ViewType::Friend);
        // The login runs as a routine across frames, so it needs Pass to move on.
        const RoutineHandle login = ConnectionManager::Instance()->StartRoutine(LiveTrial::Login());
        ASSERT_TRUE(Pass(60, [&] { return login.IsDone(); }));
    }
    // The automatic player and the drawing mode are static and would reach into the next test. The
    // server goes last, since scenes may still speak to it while they are closed.
    void TearDown() override {
        AutoPlayer::End();
        Drawing::isOnDemand = false;
        MainScene::TearDown();
        server.reset();
    }

    static LiveSceneParameterData& Param() { return *Resources::Get<LiveSceneParameterData>("Live/LiveSceneParameter"); }
    static RhythmGameResultData& Result() { return *Resources::Get<RhythmGameResultData>("Live/RhythmGameResult"); }
    // Valid only while the game's scene is loaded; conditions that may run earlier check the
    // instance first.
    static RhythmGameMgr& Game() { return *RhythmGameMgr::instance; }
    static MainLoop& Root() { return *MainLoop::instance; }
    // Gives -1 without a player, so that PlayTo keeps waiting while a live is still loading.
    static double Now() { return MainLoop::player ? MainLoop::player->GetCurrentTime() : -1; }

    // Runs 60 frames for each second, so 5 seconds mean at most 300 frames. The condition is asked
    // once before each frame and once after the last; it may therefore also act, such as by
    // pressing a touch.
    static bool Pass(double seconds, const std::function<bool()>& until) {
        for (int i = 0; i < int(seconds * 60); ++i) {
            if (until()) return true;
            Frames(1);
        }
        return until();
    }
    // Loads a live, and waits until it takes touches.
    static void Start(int songId = 1, int lane = 2, int difficulty = 0) {
        LiveTrial::Fill(Param(), songId, lane, difficulty);
        Load();
        ASSERT_TRUE(Pass(60, [] { return RhythmGameMgr::instance && Game().state() == RhythmGameMgr::State::GameNormal; }));
    }
    // Takes Param as it stands, so a test makes its changes before this call.
    static void Load() {
        Scenes::Load("LiveLoader");
        ASSERT_TRUE(Pass(60, [] { return MainLoop::instance && Root().state() == MainLoop::State::Playing; }));
    }
    // Leaves the live without ending it, as a crash does.
    static void CutOff() {
        Scenes::Load("Lumeth");
        Frames(3);
    }
    // Goes on with a live that was cut off. It is paused first.
    static void Resume(std::optional<VisualMode> stage = {}) {
        // Everything is cleared first, so that the live is rebuilt from the log alone. A different
        // stage is set afterwards, or the log would replace it.
        Param().Reset();
        ASSERT_TRUE(PlayLog::GetSetting(Param()));
        Param().rhythmGameData.inputMode = InputMode::Resume;
        if (stage) Param().liveVisualMode = *stage;
        Scenes::Load("LiveLoader");
        ASSERT_TRUE(Pass(60, [] { return RhythmGameMgr::instance && Game().state() == RhythmGameMgr::State::Pause; }));
    }
    static void PlayTo(double time) {
        ASSERT_TRUE(Pass(300, [&] { return Now() >= time; }));
    }
    // Waits until a popup is active, since one that is still opening takes no answer, and closes
    // it. The two frames let the answer take effect before the test goes on.
    static void Answer(PopupAnswer answer) {
        using Vyxo::Dialog::VyxoDialogSystem;
        const auto front = [] {
            const auto dialogs = VyxoDialogSystem::Instance();
            return dialogs ? dialogs->GetForegroundDialog(Vyxo::Dialog::DialogStatus::Active) : nullptr;
        };
        ASSERT_TRUE(Pass(30, [&] { return bool(front()); }));
        Cast<PopupBase>(front())->Hidden(answer);
        Frames(2);
    }

    std::optional<StandIn::Server> server;
};

}  // namespace Ovra::Live
