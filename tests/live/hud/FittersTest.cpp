// Small parts of a live's panels: layout, movement, and pools of pictures and fonts.
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteShape.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "live/hud/RotatedCanvasFitter.h"
#include "live/hud/SizeAdjuster.h"
#include "live/hud/SpritePool.h"
#include "live/hud/Tween.h"
#include "live/hud/UISpriteFitter.h"
#include "tests/support/Recorder.h"

using namespace Ovra::Live;

namespace {

// The examined object is a rect under a canvas, so its size can be compared with that of the whole
// screen.
struct Fitters : World0 {
    void SetUp() override {
        World0::SetUp();
        screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        object = SceneObject::Create("object", screen);
        object->place.MakeRect();
        Frames(1);
    }
    template <class T> T& Add() { return *object->Add<T>(); }
    SceneObject *screen = nullptr, *object = nullptr;
};

TEST_F(Fitters, PoolsGiveWhatStandsInThem) {
    SceneObject* child = SceneObject::Create("Sign", object);
    const Asset<Material> material = Material::Make("UI/Default");
    const Asset<Font> font = Resources::Get<Font>("BuiltIn/Arial");
    child->Add<Image>()->material = material;
    SceneObject::Create("Words", object)->Add<Text>()->font = font;
    const SpritePool pool(*object);
    EXPECT_EQ(pool.GetMaterial("Sign"), material);
    EXPECT_EQ(pool.GetFont("Words"), font);
    // A name must also fit the kind: "Words" has no material to give, "Sign" has no font, and an
    // unknown name gives an empty result instead of an error.
    EXPECT_FALSE(pool.GetMaterial("Words") || pool.GetFont("Sign") || pool.GetFont("none") || pool.Get("none"));
}

TEST_F(Fitters, PanelsAreTurnedAndMirrored) {
    using enum RotatedCanvasFitter::RotateMode;
    // isUpright marks the modes that exchange width and height: a screen of 1280 x 720 gives 720 x
    // 1280 after a quarter turn, but stays as it is after a half turn or plain mirroring.
    const struct {
        RotatedCanvasFitter::RotateMode mode;
        float angle;
        Vector3 scale;
        bool isUpright;
    } cases[] = {{Rotate90, 90, {1, 1, 1}, true}, {Rotate180, 180, {1, 1, 1}, false},        {Rotate270, 270, {1, 1, 1}, true},
                 {FlipH, 0, {-1, 1, 1}, false},   {Rotate90WithFlipV, 90, {1, -1, 1}, true}, {None, 0, {1, 1, 1}, false}};
    auto& fitter = Add<RotatedCanvasFitter>();
    const Vector2 whole{Screen::Width(), Screen::Height()};
    for (const auto& [mode, angle, scale, isUpright] : cases) {
        fitter.rotateMode = mode;
        fitter.UpdateRect();
        EXPECT_EQ(object->place.Rect()->Size(), isUpright ? Vector2(whole.y, whole.x) : whole) << int(mode);
        EXPECT_EQ(fitter.GetCanvasSize(), object->place.Rect()->Size());
        // Compares modulo a full turn, so 270 may be reported as -90: the difference of -360
        // leaves a remainder of 0.
        EXPECT_NEAR(std::remainder(object->place.LocalEuler().z - angle, 360), 0, 0.01f) << int(mode);
        EXPECT_EQ(object->place.LocalScale(), scale) << int(mode);
    }
    // While inactive, the object keeps the rect of the last case, None. Switching it on applies
    // the waiting mode without another UpdateRect.
    object->SetActive(false);
    fitter.rotateMode = Rotate90;
    fitter.UpdateRect();
    EXPECT_EQ(object->place.Rect()->Size(), whole);
    object->SetActive(true);
    EXPECT_EQ(object->place.Rect()->Size(), Vector2(whole.y, whole.x));
}

TEST_F(Fitters, SizesFollowTheCanvas) {
    auto& adjuster = Add<SizeAdjuster>();
    adjuster.type = SizeAdjuster::AdjustType::Height;
    // The screen is twice the base height, so 100 x 50 grows to 200 x 100.
    adjuster.baseSize = Screen::Height() / 2;
    adjuster.width = 100;
    adjuster.height = 50;
    adjuster.UpdateRect();
    EXPECT_EQ(object->place.Rect()->SizeDelta(), Vector2(200, 100));
}

TEST_F(Fitters, SpritesAreLaidOutLikeElements) {
    object->Add<SpriteShape>()->sprite = Sprite::Make("s", Texture::Blank("t", 50, 20));
    auto& fitter = Add<UISpriteFitter>();
    fitter.anchoredPosition = {10, 0, 0};
    fitter.sizeDelta = {100, 50};
    UISpriteFitter::canvasScale = 2;
    fitter.UpdateScale();
    // This field is static and outlives the fitter, so a later test would start with doubled sizes
    // if it stayed at 2.
    UISpriteFitter::canvasScale = 1;
    EXPECT_EQ(object->place.Rect()->Size(), Vector2(200, 100));
    EXPECT_EQ(object->place.Rect()->AnchoredPosition(), Vector2(20, 0));
    // One factor for all axes keeps the picture's proportions: the width 50 needs 4 to fill 200,
    // the height 20 needs 5 to fill 100, and the smaller one decides.
    EXPECT_EQ(object->place.LocalScale(), Vector3(400, 400, 400));
}

TEST_F(Fitters, ElementsMoveInALine) {
    object->place.Rect()->SetSizeDelta({200, 100});
    auto& tween = Add<Tween>();
    tween.MoveTo(Vector2(300, 60), 0.5f);
    // 15 of the 30 frames in half a second bring it halfway. After 35 it must stand exactly on its
    // goal, not beyond it.
    Frames(15);
    EXPECT_NEAR(object->place.Rect()->AnchoredPosition().x, 150, 1);
    Frames(20);
    EXPECT_EQ(object->place.Rect()->AnchoredPosition(), Vector2(300, 60));
    tween.Set(Tween::Side::Left);
    // Half the screen plus half of its own width of 200 puts the element just outside the left
    // edge, at an unchanged height.
    EXPECT_EQ(object->place.Rect()->AnchoredPosition(), Vector2(-Screen::Width() / 2 - 100, 60));
}

}  // namespace
