// The device's display settings, and the profiles that choose them for each kind of scene.
#include <gtest/gtest.h>

#include "engine/core/Application.h"
#include "frame/data/PerformanceController.h"
#include "frame/data/SequenceManager.h"
#include "tests/support/Content.h"
#include "tests/support/Recorder.h"

using namespace Ovra;
using Mode = SequenceManager::Mode;

namespace {
// Takes the place of a live's visuals. It remembers the last lag mode for the tests to compare and
// ignores the other settings.
struct Visuals : SceneBehaviour, LiveVisuals {
    COMPONENT(Visuals, SceneBehaviour)
public:
    void SetDanceLagMode(DanceLagMode mode) override { lag = mode; }
    bool UsesCharacterDrawers() const override { return true; }
    void SetDetail(int) override {}
    void SetMeshesMerged(bool) override {}
    void SetMotionsCloned(bool) override {}
    DanceLagMode lag = DanceLagMode::None;
};
}  // namespace
DESCRIBE(Visuals)

struct QualityTest : World0 {
    // The settings are static and outlive a test. Starting from None makes the first real mode a
    // change, whatever the test before has set.
    void SetUp() override {
        World0::SetUp();
        SettingUtility::Set3dResolutionAndMSAA(ResolutionMode::None, 1);
    }
    // The handlers hold references to local variables of a test, so they must be gone before a
    // later test raises these events.
    void TearDown() override {
        World0::TearDown();
        PerformanceController::onPostEffectEnable.Clear();
        SettingUtility::onResolutionChanged.Clear();
    }
    // Instance gives nothing while there is no object named DontDestroyObjects, so that object is
    // created first, once per test.
    static Ref<PerformanceController> Controller() {
        if (!Scenes::FindObject("DontDestroyObjects")) SceneObject::Create("DontDestroyObjects");
        return PerformanceController::Instance();
    }
    // Gives mode and MSAA level as one word, such as "low4". The names stand in the order of the
    // mode's values, which serve as the index.
    static std::string Resolution() {
        const char* names[] = {"none", "low", "middle", "high"};
        return names[int(SettingUtility::Get3dResolutionMode())] + std::to_string(SettingUtility::GetMsaaLevel());
    }
};

TEST_F(QualityTest, TheResolutionChangesOnlyWhenItsModeDoes) {
    int changes = 0;
    SettingUtility::onResolutionChanged.Add([&] { ++changes; });
    SettingUtility::Set3dResolutionAndMSAA(ResolutionMode::High, 2);
    // The same mode and level again raise no event, so the count stays at 1.
    SettingUtility::Set3dResolutionAndMSAA(ResolutionMode::High, 2);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Screen::RequestedResolution(), IntVector2(1920, 1080));
    // The scale is measured against 1280 x 720: 1080 / 720 = 1.5.
    EXPECT_EQ(SettingUtility::GetCurrentRenderTargetScale(), 1.5f);
    SettingUtility::Set3dResolutionMode(ResolutionMode::Middle);
    EXPECT_EQ(Screen::RequestedResolution(), IntVector2(1280, 720));
    // Setting the mode alone keeps the MSAA level of 2 from before.
    EXPECT_EQ(Resolution(), "middle2");
}

TEST_F(QualityTest, TheScreenSleepsAgain) {
    SettingUtility::SetSleepTimeoutSecond(90);
    for (int i = 0; i < 2; ++i) {  // as each loading screen does
        SettingUtility::PushSleepTimeoutSecond();
        SettingUtility::SetSleepEnable(false);
    }
    // The timeouts form a stack. The first push keeps 90 and the second keeps the -1 that
    // switching sleep off has set, so they come back as -1, then 90. The third pop finds the stack
    // empty and gives -2.
    for (const int expected : {-1, 90, -2}) {
        SettingUtility::PopSleepTimeoutSecond();
        EXPECT_EQ(SettingUtility::GetSleepTimeoutSecond(), expected);
    }
}

TEST_F(QualityTest, FreeRotationBeginsOnTheLastSide) {
    auto controller = Controller();
    SettingUtility::SetScreenRotation(ScreenRotationMode::LandscapeLeft);
    // The second argument is the side on which free rotation begins, here the opposite of the one
    // just fixed.
    SettingUtility::SetScreenRotation(ScreenRotationMode::Auto, ScreenOrientation::LandscapeRight);
    Frames(11);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeRight);
    EXPECT_EQ(controller->GetLastLandscapeOrientation(), ScreenOrientation::LandscapeRight);
    // Portrait is no landscape side, so the remembered one stays as it is.
    Screen::SetOrientation(ScreenOrientation::Portrait);
    Frames(1);
    EXPECT_EQ(controller->GetLastLandscapeOrientation(), ScreenOrientation::LandscapeRight);
    // The screen is in portrait now, so there is no current landscape side to fix. The result is
    // LandscapeLeft, not the remembered LandscapeRight.
    SettingUtility::SetScreenRotation(ScreenRotationMode::FixCurrentLandscapeDirection);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::LandscapeLeft);
}

TEST_F(QualityTest, ThereIsOneControllerForTheWholeRun) {
    // Nothing has created DontDestroyObjects yet.
    EXPECT_FALSE(PerformanceController::Instance());
    auto controller = Controller();
    ASSERT_TRUE(controller);
    SceneObject* second = SceneObject::Create("second");
    second->Add<PerformanceController>();
    // Within a frame the surplus controller takes its whole object away, and the first stays the
    // instance.
    Frames(1);
    EXPECT_FALSE(Scenes::FindObject("second"));
    EXPECT_EQ(PerformanceController::Instance(), controller);
}

TEST_F(QualityTest, EachKindOfSceneHasItsProfile) {
    auto controller = Controller();
    auto* sequence = SceneObject::Create("sequence")->Add<SequenceManager>();
    using enum LumethQualityLevel;
    // Each row names a scene and a quality level, then the expected frame rate, resolution with
    // MSAA level, and whether post effects are forced off. The order matters: the last row expects
    // what the row for Gasha has left behind.
    const struct {
        Mode mode;
        LumethQualityLevel level;
        int frames;
        const char* resolution;
        bool noEffects;
    } cases[] = {
        {Mode::Home, Normal, 30, "low4", true},          {Mode::Home, High, 60, "middle4", false},
        {Mode::Home, UltraHigh, 60, "high1", false},     {Mode::Greeting, Normal, 30, "low4", true},
        {Mode::Greeting, High, 60, "middle4", true},     {Mode::Commu, Normal, 60, "middle1", true},
        {Mode::Job, UltraHigh, 60, "high1", true},       {Mode::Gasha, High, 60, "middle4", true},
        {Mode::LiveResult, Normal, 60, "middle4", true},  // has no profile: the previous settings stay
    };
    for (const auto& [mode, level, frames, resolution, noEffects] : cases) {
        // View comes between the rows, so that each scene is entered anew with its level already
        // set.
        sequence->OnViewStart(Mode::View);
        controller->SetLumethQualityLevel(level);
        sequence->OnViewStart(mode);
        EXPECT_EQ(Application::TargetFrameRate(), frames) << int(mode);
        EXPECT_EQ(Resolution(), resolution) << int(mode);
        EXPECT_EQ(SettingUtility::IsForceDisablePostEffect(), noEffects) << int(mode);
    }
    // The level is still Normal from the last row, so Home begins at "low4" and the change to High
    // shows.
    sequence->OnViewStart(Mode::Home);
    controller->SetLumethQualityLevel(High);  // takes effect at once
    EXPECT_EQ(Resolution(), "middle4");
}

TEST_F(QualityTest, LivesSwitchTheirStage) {
    auto controller = Controller();
    auto* visuals = SceneObject::Create("visuals")->Add<Visuals>();
    // The controller is handed only the visuals. It finds these three objects by their names, so
    // the spelling must stay as it is.
    SceneObject *near = SceneObject::Create("cyasubNearCya"), *far = SceneObject::Create("cyasubFarCya");
    SceneObject* stage = SceneObject::Create("Ts_Controll");
    controller->SetVm3d(visuals);
    std::string effects;
    // Writes the events down in their order, so that a missing or surplus one shows in the text.
    controller->onPostEffectEnable.Add([&](bool on) { effects += on ? "on " : "off "; });

    controller->SetupLiveMVSpecialLevel();
    EXPECT_TRUE(near->IsActive() && far->IsActive() && stage->IsActive());
    EXPECT_FALSE(SettingUtility::IsForceDisablePostEffect());
    EXPECT_EQ(visuals->lag, DanceLagMode::Seek);
    controller->SetupLiveSpecialLevel();
    controller->SetupLiveUltraLightweightLevel();
    // The lightest level keeps the near object and hides the far one and the stage.
    EXPECT_TRUE(near->IsActive());
    EXPECT_FALSE(far->IsActive() || stage->IsActive());
    EXPECT_EQ(visuals->lag, DanceLagMode::None);
    // Three setups leave two entries, so a setup doesn't always raise the event.
    EXPECT_EQ(effects, "on off ");
    EXPECT_EQ(Resolution(), "low4");
}

TEST_F(QualityTest, TheModeFollowsTheLoadedScenes) {
    Texts scenes;
    // Empty scenes are enough, because the mode is told from the scene's name.
    for (const char* name : {"Live_tate", "Live_yoko", "Reset", "LumethHome"})
        scenes.push_back({std::string("Scenes/") + name + ".scene", R"({"roots": []})"});
    UseContent(scenes);
    SceneObject* object = SceneObject::Create("sequence");
    // Loading a scene removes the objects of the one before. Keep lets this one last through all
    // four loads.
    object->Keep();
    auto* sequence = object->Add<SequenceManager>();
    EXPECT_EQ(sequence->GetCurrentMode(), Mode::Unknown);
    // Reset changes neither the mode nor the portrait flag that Live_tate has set, so it must come
    // right after that row.
    const struct {
        const char* scene;
        Mode mode;
        bool isPortrait;
    } cases[] = {{"Live_tate", Mode::Live, true}, {"Reset", Mode::Live, true}, {"Live_yoko", Mode::Live, false}, {"LumethHome", Mode::Home, false}};
    for (const auto& [scene, mode, isPortrait] : cases) {
        Scenes::Load(scene);
        Frames(2);
        // Stops here if the load isn't done, since the mode would still belong to the scene
        // before.
        ASSERT_TRUE(Scenes::IsLoaded(scene));
        EXPECT_EQ(sequence->GetCurrentMode(), mode) << scene;
        EXPECT_EQ(sequence->IsCurrentLiveScreenPortrait(), isPortrait) << scene;
    }
    // This fixture's TearDown leaves the built-in content alone, so the test clears it itself.
    AssetStore::SetBuiltIn(nullptr);
}
