// Depth of field, how the cameras' pictures reach the screen, and what the stage's own screens show.
#include "chara/model/GlobalColorCtrl.h"
#include "engine/draw/Target.h"
#include "frame/data/SettingUtility.h"
#include "live/direction/CameraEffectParams.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/DofLx.h"
#include "live/stage/LEDScreen.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

using namespace Ovra;
using namespace Ovra::Live;

namespace {

// One camera with a DofLx. Its background is a colour the tests look for on the screen, to see
// that the picture gets there whichever way it takes.
struct CameraEffects : Pictured {
    void SetUp() override {
        Pictured::SetUp();
        SettingUtility::Set3dResolutionAndMSAA(ResolutionMode::Middle, 1);
        SettingUtility::SetForceDisablePostEffect(false);
        camera = SceneObject::Create("camera")->Add<Camera>();
        camera->nearDistance = 0.1f;
        camera->background = Color(0, 0.5f, 1, 1);
        dof = camera->Host()->Add<DofLx>();
        dof->blendMat3 = Material::Make(std::string_view("Custom/DofBlend"), "blend");
    }
    void TearDown() override {
        // These settings are static and outlive the test. They are put back here and not at the
        // end of a test, because this also runs after a fatal failure.
        SettingUtility::SetForceDisablePostEffect(false);
        DofLx::SetFlareOnlyEnable(true);
        Pictured::TearDown();
    }
    Camera* camera;
    DofLx* dof;
};

}  // namespace

TEST_F(CameraEffects, AllCamerasShareOneSetOfPictures) {
    Frames(1);
    Target* screen = DofLx::ScreenRT();
    ASSERT_TRUE(screen);
    auto* behind = SceneObject::Create("behind")->Add<Camera>();
    // Drawn before the fixture's camera, so the screen ends up with the latter's background.
    behind->order = -1;
    auto* other = behind->Host()->Add<DofLx>();
    Frames(3);
    EXPECT_EQ(DofLx::nReady, 2);
    EXPECT_EQ(DofLx::ScreenRT(), screen);
    EXPECT_EQ(screen->DeviceWidth(), 1280);
    // Each smaller picture halves the sides of the one before: 1280 by 720, 640 by 360, 320 by
    // 180.
    EXPECT_EQ(DofLx::SubRT(1)->Size(), Vector2(640, 360));
    EXPECT_EQ(DofLx::SubRT(2)->Size(), Vector2(320, 180));
    EXPECT_EQ(camera->PictureSize(), Vector2(1280, 720)) << "in the screen's units";
    EXPECT_TRUE(IsColor(Shown(600, 300), {0, 0.5f, 1, 1}));
    // The pictures stay as long as one DofLx is left, and go with the last.
    DestroyNow(other->Host());
    EXPECT_TRUE(DofLx::ScreenRT());
    DestroyNow(camera->Host());
    EXPECT_FALSE(DofLx::ScreenRT());
    EXPECT_EQ(DofLx::nReady, 0);
}

TEST_F(CameraEffects, SmallPicturesAreLargerWhereThereIsTimeForIt) {
    SettingUtility::SetForceDisablePostEffect(true);
    SettingUtility::Set3dResolutionAndMSAA(ResolutionMode::Low, 4);
    // The return to 60 shows that the pictures shrink again and don't just grow.
    for (const auto& [frameRate, height] : {std::pair{60, 360}, {30, 480}, {60, 360}}) {
        SettingUtility::SetTargetFrameRate(frameRate);
        Frames(3);
        EXPECT_EQ(DofLx::ScreenRT()->DeviceHeight(), height);
        EXPECT_TRUE(IsColor(Shown(600, 100), {0, 0.5f, 1, 1}));
    }
}

TEST_F(CameraEffects, StepAsideWhenNothingIsToBeDone) {
    Frames(3);
    EXPECT_EQ(camera->Target(), DofLx::ScreenRT());
    SettingUtility::SetForceDisablePostEffect(true);
    Frames(1);
    EXPECT_TRUE(dof->IsEnabled()) << "the flare is left";
    // With the flare gone too there is nothing left to do: the component turns itself off and
    // gives up the camera's target, so the camera draws straight to the screen.
    DofLx::SetFlareOnlyEnable(false);
    Frames(2);
    EXPECT_FALSE(dof->IsEnabled());
    EXPECT_FALSE(camera->Target());
    EXPECT_TRUE(IsColor(Shown(600, 300), {0, 0.5f, 1, 1}));
    SettingUtility::SetForceDisablePostEffect(false);
    // The flare stays off, so it is the post effects alone that bring the component and its target
    // back.
    DofLx::SetEnablePostEff(true);
    Frames(2);
    EXPECT_EQ(camera->Target(), DofLx::ScreenRT());
}

TEST_F(CameraEffects, TakeTheirDistancesFromTheDirection) {
    Frames(3);
    CameraEffectParam effect{.label = "near", .dof_on = true, .softDof = true, .depth = {1, 2, 4, 8}};
    // Without a camera the effect goes to this one as well.
    DofLx::SetCameraEffect(effect, nullptr, false);
    effect.dof_on = false;
    effect.depth = {9, 9, 9, 9};
    DofLx::SetCameraEffect(effect, SceneObject::Create("nobody's")->Add<Camera>(), true);
    EXPECT_TRUE(dof->IsDofEnabled()) << "that was for another camera";
    // Now the effect is for this camera. Being off, it ends the depth of field but doesn't bring
    // its distances along, so the nines are not taken over.
    DofLx::SetCameraEffect(effect, camera, false);
    EXPECT_FALSE(dof->IsDofEnabled());
    EXPECT_EQ(dof->depths, (std::array<float, 4>{1, 2, 4, 8})) << "they stay for the next time";
    EXPECT_TRUE(dof->softDof);
}

TEST_F(CameraEffects, FocusOnAnIdol) {
    for (int i = 0; i < 3; ++i) {
        SceneObject* idol = SceneObject::Create("Idol" + std::to_string(i));
        SceneObject::Create("MODEL_00", idol);
        // The idols stand 4, 6 and 8 ahead of the camera.
        idol->place.SetPosition({0, 0, float(4 + 2 * i)});
    }
    camera->Place().SetPosition({0, 1, 0});
    dof->demo = true;
    Frames(4);
    EXPECT_EQ(dof->Selected(), 1) << "the middle one";
    // Made from the 6 to the chosen idol: 0.8, 1.2 and 1.6 times that are 4.8, 7.2 and 9.6. The
    // first is halfway between the near distance and the second: (0.1 + 4.8) / 2 = 2.45.
    constexpr float wanted[] = {2.45f, 4.8f, 7.2f, 9.6f};
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(dof->depths[i], wanted[i], 1e-4f) << i;
    // The material gets depths as 1 - near / distance, which is 0 at the near distance and comes
    // close to 1 far away; 4.8 gives about 0.979.
    EXPECT_NEAR(dof->Composite()->Float("_Depth1"), 1 - 0.1f / 4.8f, 1e-5f);
    // Facing away, the camera has nobody to choose, and the last distances are kept.
    camera->Place().SetEuler({0, 180, 0});
    Frames(1);
    EXPECT_EQ(dof->Selected(), -1);
    EXPECT_NEAR(dof->depths[1], 4.8f, 1e-4f);
}

TEST_F(CameraEffects, ScreensShowTheirCellsInOrder) {
    auto* colors = SceneObject::Create("colors")->Add<GlobalColorCtrl>();
    MeshShape* screen = MakeSquare({0, 0, 5}, {1, 1}, Material::Make(std::string_view("Custom/Bg_Led"), "screen"));
    screen->Host()->SetName("monitor_vj");
    colors->SetupObj(screen->Host(), GlobalColorCtrl::PlainObject, "", false);
    // LED_Screen_mat is filled in by SetupObj, so it can't be read any earlier.
    Material& material = *colors->LED_Screen_mat;
    material.SetMainTexture(Asset<Texture>(&Texture::White()));
    auto* led = SceneObject::Create("led")->Add<LEDScreen>();
    led->start({});
    VjParam cells{.use = true, .col = 3, .row = 2, .begin = 1, .speed = 6};
    led->SetVJParam(cells, nullptr);
    // A single step by hand, so that the screen is still at the cell it begins with.
    led->OnStep();
    // Cells count from 0, from the upper left. Cell 1 of 3 by 2 is the middle one of the upper
    // row: a third from the left and, as offsets start at the bottom, half way up.
    EXPECT_NEAR(material.Offset("_MainTex").x, 1.0f / 3, 1e-5f);
    EXPECT_NEAR(material.Offset("_MainTex").y, 0.5f, 1e-5f);
    EXPECT_EQ(material.Tiling("_MainTex"), Vector2(1.0f / 3, 0.5f));
    cells.renderTex = true;
    // The stage's picture has to exist before the screen can take it.
    Frames(3);
    led->SetVJParam(cells, nullptr);
    EXPECT_EQ(material.MainTexture(), DofLx::SubRT(1)) << "the stage itself";
    cells.renderTex = false;
    led->SetVJParam(cells, nullptr);
    EXPECT_EQ(material.MainTexture(), &Texture::White()) << "its own, where the song's hasn't come";
}
