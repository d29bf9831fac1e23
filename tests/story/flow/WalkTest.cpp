#include <gtest/gtest.h>

#include "engine/core/Application.h"
#include "engine/core/SceneObject.h"
#include "engine/data/AssetStore.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/SettingUtility.h"
#include "frame/popups/CommonPopupWindow.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "sound/TavicInterruptWatcher.h"
#include "story/actors/TextActor.h"
#include "story/engine/Cut.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/engine/ScenarioData.h"
#include "story/flow/ADVBacklogManager.h"
#include "story/flow/ADVManager.h"
#include "tests/support/Failures.h"
#include "tests/support/Recorder.h"
#include "tools/stories/Story.h"

namespace stories = tools::stories;

using namespace Ovra;

// Plays a story, given as text, in its scene. Nothing is drawn.
struct Walk : World0 {
    void Begin(const std::string& text, const std::string& name = "main_intro_001") {
        InputScript::Reset();
        AssetStore::SetBuiltIn(nullptr);
        stories::Story story(name, text, {{"Mirea", "001mir"}});
        for (Sequences& row : story.scenario.datas.CutRecord)  // all lines show the same text, which is part of the program
            if (row.command == "actor_text") row.arg6 = "common_popup_network_error_line1";
        for (Sequences& row : story.scenario.datas.Scenario)  // "jump torn" now leads to a missing label, which tools/stories would refuse
            if (row.arg1 == "*torn") row.arg1 = "*nowhere";
        auto ticket = std::make_shared<LumethADVScenario>();
        ticket->scenarioFileName = name;
        ticket->ProducerNameWithoutP = "Kim";
        ticket->DebugScenarioData = std::make_shared<ScenarioData>(story.scenario);
        ticket->isDebug = true;
        CommuSettings::SetStory(ticket, CommuType::from_lumeth);
        CommuSettings::isVoice = false;
        CommuSettings::DownloadUI = false;
        Scenes::Load("LumethCommu");
        Frames(2);
        fsm = ADVManager::Instance()->scenarioFSM;
        // Nothing is downloaded, and no idols are loaded.
        const Ref<LumethScenarioLoader> loader = fsm->Host()->Get<LumethScenarioLoader>();
        loader->loaded = ticket->DebugScenarioData;
        loader->isLoaded = true;
        for (StateNode& state : fsm->states)
            if (state.name == fsm->State()) state.on["here"] = "Compose";
        fsm->Send("here");
    }
    void TearDown() override {
        CommuSettings::DownloadUI = true;
        CommuSettings::CinemaMode = false;
        World0::TearDown();
    }
    void WaitFor(const std::string& state, int most = 1200) {
        for (int i = 0; i < most && fsm && fsm->State() != state; ++i) Frames(1);
        ASSERT_EQ(fsm->State(), state);
    }
    void Tap() {
        InputScript::Play("tap 640 300");
        Frames(3);
    }
    void TapToNextLine() {
        WaitFor("PlayCut");
        while (!CutManager::CurrentCut()->enableSkip) Frames(1);
        Frames(10);
        const std::string cut = CutManager::currentCutId;
        Tap();
        Tap();
        for (int i = 0; i < 60 && CutManager::currentCutId == cut; ++i) Frames(1);
        EXPECT_NE(CutManager::currentCutId, cut);
    }
    Ref<StateMachine> fsm;
};

TEST_F(Walk, LeadsThroughLinesAndChoicesToTheEnd) {
    Begin(
        "Mirea: One.\nchoose\n  A -> a 5\n  B -> b 20\n  C -> c 0\nlabel a\nMirea: Never.\nlabel b\njump last\nlabel c\nMirea: Neither.\nlabel "
        "last\n- Two.");
    WaitFor("PlayCut");  // the opening cut
    WaitFor("Choice3");  // the line has ended by itself
    EXPECT_FALSE(ADVManager::Instance()->Find("Message")->IsActive());
    Pointer::Click(*ADVManager::Instance()->Find("Select3Menu/SelectButton2"));
    WaitFor("PlayCut");
    WaitFor("EndFade");
    EXPECT_EQ(ADVBacklogManager::Instance()->LogList.size(), 2u);
    EXPECT_EQ(CommuSettings::lumethAdvScenario->EvaluationPoint, 20);
    WaitFor("End");
}

TEST_F(Walk, WhoDoesNotAnswerInTimeTakesTheWorstAnswer) {
    Begin("- One.\nchoose timed\n  A -> a 5\n  B -> b -3\n  C -> a 0\nlabel a\n- Never.\nlabel b\nresult auto");
    WaitFor("Choice3");
    Frames(410);  // one second to read, and nearly six to answer
    EXPECT_EQ(fsm->State(), "Choice3");
    WaitFor("EndFade", 30);
    EXPECT_EQ(CommuSettings::lumethAdvScenario->EvaluationPoint, -3);
}

TEST_F(Walk, TapsLeadOnAndTheMenuPauses) {
    Begin("Mirea: One.\nMirea: Two.");
    WaitFor("PlayCut");
    Tap();  // a tap can't skip the opening cut
    EXPECT_EQ(fsm->State(), "PlayCut");
    while (!CutManager::CurrentCut()->enableSkip) Frames(1);
    Frames(10);
    for (const char* press : {"tap 1240 642", "tap 1122 652"}) {  // the menu's handle, then between its buttons
        InputScript::Play(press);
        Frames(30);
        EXPECT_EQ(fsm->State(), "PlayCut") << press;
    }
    Tap();
    EXPECT_EQ(fsm->State(), "LineIsShown");
    InputScript::Play("key Escape");
    Frames(40);
    EXPECT_EQ(fsm->State(), "Skip");
    const int frame = CutManager::CurrentCut()->frameCount;
    Scenes::FindFirst<CommonPopupWindow>()->OnClickButton(0);
    WaitFor("LineIsShown");
    EXPECT_LE(CutManager::CurrentCut()->frameCount, frame + 2);
    const std::string cut = CutManager::currentCutId;
    Tap();
    WaitFor("PlayCut");
    EXPECT_NE(CutManager::currentCutId, cut);
    InputScript::Play("key Escape");
    Frames(40);
    Scenes::FindFirst<CommonPopupWindow>()->OnClickButton(1);
    WaitFor("End");
}

TEST_F(Walk, ALineThatIsReachedAgainIsTypedAnew) {
    Begin("label ask\nMirea: Well?\nchoose\n  Again. -> ask\n  On. -> on\n  Off. -> on\nlabel on\n- Two.");
    WaitFor("Choice3");
    const std::string cut = CutManager::currentCutId;
    Pointer::Click(*ADVManager::Instance()->Find("Select3Menu/SelectButton1"));
    WaitFor("PlayCut");
    Frames(10);
    ASSERT_EQ(CutManager::currentCutId, cut);
    const auto* line = CutManager::CurrentCut()->mADVActorList.First<TextActor>();
    EXPECT_TRUE(line->isEnter && !line->isExit);
    EXPECT_GT(ADVManager::Instance()->messageText->shownCharacters, 0);
}

TEST_F(Walk, CinemaModeBetweenTwoSpeakersLeadsOn) {
    Begin("Mirea: One.\nMirea: Two.");
    WaitFor("PlayCut");
    while (!CutManager::CurrentCut()->enableSkip) Frames(1);
    Frames(10);
    CutManager::CurrentCut()->isMessageWindowShake = true;
    const std::string cut = CutManager::currentCutId;
    Tap();
    Tap();
    WaitFor("CutIsOver");  // the message window moves down
    fsm->Send("cinema");
    WaitFor("PlayCut");
    EXPECT_NE(CutManager::currentCutId, cut);
    EXPECT_TRUE(ADVManager::Instance()->Find("Message")->IsActive());  // its voice isn't loaded
}

TEST_F(Walk, FaultsCostNoMoreThanTheirTurn) {
    const ExpectedFailure camera("PresetId not found"), jump("no label \"*nowhere\"");
    Begin("Mirea: One.\n  actor_camera_set_position_preset nowhere @90\nMirea: Two.\nMirea: Three.");
    TapToNextLine();
    TapToNextLine();
    Begin("- One.\njump torn\nlabel torn\n- Two.");  // refused when it is loaded, not when the jump is reached
    WaitFor("Refused");
}

TEST_F(Walk, WhoTapsOnAnswersNothingUnread) {
    Begin("- One.\nchoose timed\n  A -> a 5\n  B -> a 20\n  C -> a 0\nlabel a\n- Two.");
    WaitFor("Choice3");
    const Vector2 answer = Canvases::ToScreen(ADVManager::Instance()->Find("Select3Menu/SelectButton1")->place.Position(), nullptr);
    const auto tap = [&] {
        TouchSource::Press(1, answer);
        Frames(2);
        TouchSource::Lift(1);
        Frames(6);
    };
    for (int i = 0; i < 6; ++i) tap();
    EXPECT_EQ(fsm->State(), "Choice3");
    Frames(20);
    tap();
    EXPECT_NE(fsm->State(), "Choice3");
    EXPECT_EQ(CommuSettings::lumethAdvScenario->EvaluationPoint, 5);
}

TEST_F(Walk, TheCountdownWaitsForWhoIsInAnotherWindow) {
    Begin("- One.\nchoose timed\n  A -> a 5\n  B -> a 20\n  C -> a 0\nlabel a\n- Two.");
    WaitFor("Choice3");
    Application::SetFocus(false);
    Frames(600);
    EXPECT_EQ(fsm->State(), "Choice3");
    Application::SetFocus(true);
    Frames(440);
    EXPECT_NE(fsm->State(), "Choice3");
}

TEST_F(Walk, OnlyTheFirstAnswerCounts) {
    Begin("- One.\nchoose\n  A -> a 5\n  B -> a 20\n  C -> a 0\nlabel a\n- Two.");
    WaitFor("Choice3");
    for (const char* button : {"Select3Menu/SelectButton1", "Select3Menu/SelectButton2"}) Pointer::Click(*ADVManager::Instance()->Find(button));
    WaitFor("PlayCut");
    EXPECT_EQ(CommuSettings::lumethAdvScenario->EvaluationPoint, 5);
}

TEST_F(Walk, WaitsWhileNothingCanBeHeard) {
    Begin("- One.\nchoose timed\n  A -> a 5\n  B -> a 20\n  C -> a 0\nlabel a\n- Two.");
    WaitFor("PlayCut");
    EXPECT_EQ(SettingUtility::GetSleepTimeoutSecond(), SettingUtility::NeverSleep);
    const auto watcher = Sonex::SoundManager::Instance()->TavicInterruptWatcher;
    ASSERT_TRUE(watcher && watcher->OnStopped && watcher->OnResumed);
    WaitFor("Choice3");
    Frames(240);  // half of the time for an answer
    watcher->OnStopped();
    Frames(600);
    EXPECT_EQ(fsm->State(), "Interrupted");
    watcher->OnResumed();
    Frames(210);
    EXPECT_EQ(fsm->State(), "Choice3");
    Frames(60);
    EXPECT_NE(fsm->State(), "Choice3");
}

TEST_F(Walk, WhatBeginsBehindTheMenuInterruptsWhatComesAfterIt) {
    Begin("- One.\n- Two.");
    WaitFor("PlayCut");
    while (!CutManager::CurrentCut()->enableSkip) Frames(1);
    fsm->Send("hide");
    WaitFor("Hide");
    const auto watcher = Sonex::SoundManager::Instance()->TavicInterruptWatcher;
    watcher->SetEnabled(false);  // so that the real device isn't checked
    watcher->IsSoundStoppedPrev = true;
    watcher->OnStopped();
    Frames(5);
    EXPECT_EQ(fsm->State(), "Hide");
    Tap();
    EXPECT_EQ(fsm->State(), "Interrupted");
}

TEST_F(Walk, AQuestionWithThreeAnswersKeepsTheMenu) {
    Begin("Mirea: One.\nchoose\n  A -> a 5 right\n  B -> a 20\n  C -> a 0\nlabel a\n- Two.");
    WaitFor("Choice3");
    SceneObject *menu = ADVManager::Instance()->Menu, *answer = ADVManager::Instance()->Find("Select3Menu/SelectButton1");
    for (const char* event : {"backlog", "skip"}) {
        EXPECT_TRUE(menu->IsActive());
        fsm->Send(event);
        Pointer::Click(*answer);  // another finger answers in the same frame: after the popup, the question is asked again
        Frames(40);
        ASSERT_NE(fsm->State(), "Choice3") << event;
        Scenes::FindFirst<CommonPopupWindow>()->OnClickButton(0);
        WaitFor("Choice3");
    }
    Pointer::Click(*answer);
    WaitFor("RightOrWrong");
    EXPECT_FALSE(menu->IsActive());
    WaitFor("PlayCut");
    EXPECT_TRUE(menu->IsActive());
    EXPECT_EQ(CommuSettings::lumethAdvScenario->EvaluationPoint, 5);
}

TEST_F(Walk, StoriesOfJobsCannotBeLeft) {
    Begin("Mirea: One.\nMirea: Two.\nresult bad", "job_story_001mir_1");
    WaitFor("PlayCut");
    InputScript::Play("key Escape");
    Frames(5);
    EXPECT_EQ(fsm->State(), "PlayCut");
}
