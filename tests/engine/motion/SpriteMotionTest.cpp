/*
 * Plays effects that are read from short texts, and checks their frames, texts, nested motions and
 * pictures. MakeEffect reads a text with a reader whose pictures are plain squares of 100 by 100,
 * and puts the data on a new object, which rests until Play. From then on, each step moves the
 * frame on by the speed, and the keys passed on the way call onText or start nested motions. The
 * last test draws an effect into a target and looks at single points of the screen.
 */
#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Target.h"
#include "engine/draw/Texture.h"
#include "engine/motion/SpriteMotion.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Picture.h"
#include "tests/engine/motion/Figure.h"
#include "tests/support/Pictures.h"

namespace {

Asset<Texture> Plain(Color32 color, int width, int height) {
    Asset<Texture> texture = Texture::Blank("plain", width, height);
    texture->SetPixels(std::vector<Color32>(size_t(width) * height, color));
    texture->Apply();
    return texture;
}

// Makes a sprite of the colour that the path names.
struct MotionReader : AssetReader {
    explicit MotionReader(std::string_view text) {
        path_ = "effect.motion";
        bytes_ = text;
    }
    Asset<Object> Get(std::string_view path, const ClassInfo&, const JsonValue&) override {
        const Color32 color = path == "red" ? Color32{255, 0, 0, 255} : path == "green" ? Color32{0, 255, 0, 255} : Color32{0, 0, 255, 255};
        return Sprite::Make(std::string(path), Plain(color, 100, 100));
    }
    AssetReader* Open(std::string_view, const ClassInfo&, const JsonValue&) override { return nullptr; }
    void Fault(std::string_view what, const JsonValue& place) override { ADD_FAILURE() << place.Line() << ": " << what; }
    void Publish(const Asset<Object>&) override {}

    static Asset<SpriteMotionData> Read(std::string_view text) {
        MotionReader reader(text);
        // The cast isn't checked: it relies on the kind's read function giving SpriteMotionData.
        // What that returns lives until the end of the statement, so the new Asset takes hold
        // before it lets go.
        return Asset<SpriteMotionData>(static_cast<SpriteMotionData*>(AssetKind::Of("a.motion").read(reader).Held()));
    }
};

SpriteMotion* MakeEffect(std::string_view text, SceneObject* parent = nullptr) {
    auto* motion = SceneObject::Create("root", parent)->Add<SpriteMotion>();
    motion->SetData(MotionReader::Read(text));
    return motion;
}

struct SpriteMotions : World0 {};

TEST_F(SpriteMotions, DamagedNumbersDontHoldItUp) {
    for (const char* rate : {"1e30", "-1e300", "60"}) {
        SpriteMotion* motion = MakeEffect("{\"rate\": " + std::string(rate) + R"(, "animations": [{"length": 9, "parts": [{"name": "x"}]}]})");
        motion->loops = 0;
        motion->Play();
        Frames(3);
        motion->speed = 0;
        Frames(1);
        // A step now covers far more passes of the 9 frames than could be walked one by one. With
        // 0 loops, there is no last pass, so it must still be playing.
        motion->speed = 1e30f;
        Frames(1);
        EXPECT_TRUE(motion->IsPlaying()) << rate;
    }
}

TEST_F(SpriteMotions, TextsSteerItAlikeHoweverLongTheFrame) {
    constexpr std::string_view text = R"({"animations": [{"length": 200, "labels": {"a": 0, "b": 50}, "parts": [
        {"name": "x", "keys": [{"at": 0, "text": "first"}, {"at": 30, "text": "play b"}, {"at": 40, "text": "never"}, {"at": 90, "text": "stop"},
                               {"at": 95, "text": "never"}]},
        {"name": "y", "keys": [{"at": 0, "place": [0, 0]}, {"at": 10, "text": "one"}, {"at": 50, "text": "at b"}, {"at": 70, "text": "two"},
                               {"at": 199, "place": [199, 0]}]}]}]})";
    // At speed 1, a step is one frame. At 100, a single step reaches from frame 0 beyond the last
    // text at 95, so the callback's jump and stop must take effect in the middle of it.
    for (float framesAStep : {1, 7, 100}) {
        SpriteMotion* motion = MakeEffect(text);
        motion->speed = framesAStep;
        motion->onText = [](const SpriteMotion::Text& passed) {
            trace.push_back(passed.text);
            // The jump from 30 to 50 leaves out the text at 40, but the text at 50 itself is still
            // passed.
            if (passed.text == "play b") passed.root.Play(passed.root.Label("b"));
            if (passed.text == "stop") passed.root.Stop();
        };
        Frames(3);
        EXPECT_EQ(Traced(), "") << "a fresh copy plays nothing";
        motion->Play();
        EXPECT_TRUE(motion->IsPlaying());
        Frames(110);
        EXPECT_EQ(Traced(), "first one play b at b two stop") << framesAStep;
        EXPECT_FALSE(motion->IsPlaying());
        // It rests on the frame of the text that stopped it, not where the step would have ended.
        // The place of y grows by 1 a frame, so it shows the same 90.
        EXPECT_EQ(motion->Frame(), 90);
        EXPECT_FLOAT_EQ(motion->Host()->Find("y")->place.LocalPosition().x, 90);

        motion->onText = nullptr;
        motion->Play(motion->Label("b"), 0, motion->Label("b"), 0);  // a range of one frame is shown without playing
        EXPECT_FALSE(motion->IsPlaying());
        Frames(1);
        EXPECT_EQ(motion->Frame(), 50);
        motion->Play(motion->Label("nowhere"));
        // Even at speed 1, 202 steps are enough for all 200 frames, so the end is reached from any
        // start. Frames count from 0, which makes 199 the last.
        Frames(202);
        EXPECT_EQ(motion->Frame(), 199) << "the end holds the last frame";
        EXPECT_FALSE(motion->IsPlaying());
    }
    SpriteMotion* endless = MakeEffect(text);
    // Each text starts the motion again, and frame 0 has a text, so the restart calls back once
    // more. The test passes if the two frames come to an end at all.
    endless->onText = [](const SpriteMotion::Text& passed) { passed.root.Play(); };
    endless->Play();
    Log::SetSilent(true);
    Frames(2);
    Log::SetSilent(false);
}

constexpr std::string_view nested = R"({"animations": [{"length": 60, "parts": [
    {"name": "main", "nested": "box", "keys": [{"at": 5, "play": "go"}],
     "parts": [{"name": "below", "picture": "green"}]}]}],
    "motions": {"box": {"animations": [{"length": 100, "labels": {"go": 10}, "parts": [
        {"name": "picture", "picture": "red", "keys": [{"at": 0, "place": [0, 0]}, {"at": 99, "place": [99, 0], "text": "end"}]}]}]}}})";

TEST_F(SpriteMotions, NestedOnesStartWithTheirKeyAndRunByThemselves) {
    SpriteMotion* root = MakeEffect(nested);
    SpriteMotion* box = root->Host()->Find("main/box")->Get<SpriteMotion>();
    ASSERT_TRUE(box);
    root->Play();
    // The first step shows frame 0, so five steps reach frame 4, and the sixth reaches the key at
    // 5. That key starts the box at its label, frame 10.
    Frames(5);
    EXPECT_FALSE(box->IsPlaying());
    Frames(1);
    EXPECT_TRUE(box->IsPlaying());
    EXPECT_EQ(box->Frame(), 10) << "its start, in the same frame";
    // This stops only the root. The box goes on from 10 to 20 in the ten frames below, although
    // its part is hidden.
    root->Stop();
    EXPECT_EQ(root->Part("none"), -1);
    EXPECT_FALSE(root->SetHidden(root->Part("none"), true));
    EXPECT_TRUE(root->SetHidden(root->Part("main"), true));
    Frames(10);
    EXPECT_NEAR(box->Frame(), 20, 1e-3) << "hidden is not inactive";
    root->Host()->Find("main")->SetActive(false);
    Frames(10);
    EXPECT_TRUE(box->IsPlaying());
    EXPECT_NEAR(box->Frame(), 20, 1e-3);

    // Cloning takes along the objects that were made for the parts. The copy must use them and not
    // build a second set: main has box and below, hence 2.
    SceneObject* copy = Clone(root->Host());
    EXPECT_EQ(copy->Children().size(), 1u);
    EXPECT_EQ(copy->Find("main")->Children().size(), 2u) << "its own objects, once";
    EXPECT_FALSE(copy->Find("main/box")->Get<SpriteMotion>()->IsPlaying());
}

struct SpriteMotionPictures : Pictured {};

// A camera inside a canvas draws its child effect into a target. The canvas shows the target's picture, but doesn't draw the effect itself.
TEST_F(SpriteMotionPictures, AnEffectLayerShowsItsEffectOnce) {
    auto* canvas = SceneObject::Create("Canvas")->Add<Canvas>();
    Asset<Target> target = Target::Make("layer", {.width = 640, .height = 360});
    const auto box = [](SceneObject* parent, const char* name, Vector2 at, Vector2 size) {
        SceneObject* object = SceneObject::Create(name, parent);
        object->place.MakeRect().SetAnchoredPosition(at);
        object->place.Rect()->SetSize(size);
        return object;
    };
    box(canvas->Host(), "RawImage", {-320, 0}, {640, 360})->Add<Picture>()->texture = Asset<Texture>(target.Get());
    SceneObject* eye = box(canvas->Host(), "Camera", {0, 0}, {640, 360});
    auto* camera = eye->Add<Camera>();
    camera->isOrthographic = true;
    camera->background = {0, 0, 0, 1};
    camera->SetTarget(target.Get());
    SceneObject* view = box(eye, "View", {0, 0}, {640, 360});
    view->place.SetLocalPosition({0, 0, 100});

    // Around the layer's middle at 320, the card covers x 170 to 270, and under covers 210 to 310.
    // Both are present at 265, where order 2 wins although under comes later in the list.
    SpriteMotion* root = MakeEffect(R"({"materials": ["item_rep_card_a"], "animations": [{"length": 10, "parts": [
        {"name": "card", "picture": "red", "material": 0, "keys": [{"at": 0, "place": [-100, 0], "order": 2}]},
        {"name": "under", "picture": "blue", "keys": [{"at": 0, "place": [-60, 0], "scale": 1, "order": 1}]},
        {"name": "half", "picture": "green", "keys": [{"at": 0, "place": [200, 0], "alpha": 0.5}]},
        {"name": "main", "nested": "box", "keys": [{"at": 0, "place": [80, 0]}]}]}],
        "motions": {"box": {"animations": [{"length": 100, "parts": [{"name": "in", "picture": "green"}]}]}}})",
                                    view);
    Frames(2);
    // The layer's middle lies at 320, 360 of the screen.
    EXPECT_TRUE(IsColor(Shown(220, 360), {1, 0, 0}));
    EXPECT_TRUE(IsColor(Shown(265, 360), {1, 0, 0})) << "a higher order lies above";
    EXPECT_TRUE(IsColor(Shown(300, 360), {0, 0, 1}));
    EXPECT_TRUE(IsColor(Shown(520, 360), {0, 0.5f, 0}));
    EXPECT_TRUE(IsColor(Shown(400, 360), {0, 0, 0})) << "a nested motion is invisible until it is first played";
    EXPECT_TRUE(IsColor(Shown(640 - 100, 500), {0, 0, 0}));
    // If the canvas drew the effect, it would lie around the screen's middle: half would be at 640
    // + 200 = 840 and cover 860.
    for (float x : {700, 860, 960}) EXPECT_TRUE(IsColor(Shown(x, 360), {0, 0, 0})) << "the canvas doesn't draw it again";

    // A new material changes only this effect, not its copy. The texture is scaled to the size of the part, and visible in the same frame.
    SpriteMotion* copy = Clone(root->Host(), view)->Get<SpriteMotion>();
    copy->Host()->place.SetLocalPosition({0, 120, 0});
    // The texture goes onto a copy, because setting it on the old material would change whatever
    // else uses that. The card names its material by index 0, so replacing this entry is enough.
    Asset<Material> own = root->Materials()[0]->Copy();
    own->SetMainTexture(Plain({255, 255, 0, 255}, 8, 30));
    root->Materials()[0] = own;
    root->Host()->Find("main/box")->Get<SpriteMotion>()->Play();
    root->SetHidden(root->Part("under"), true);
    Frames(1);
    // The outer points lie 2 inside the card's edges at 170 and 270. At its own width of 8, the
    // texture would only cover 216 to 224.
    for (float x : {172, 220, 268}) EXPECT_TRUE(IsColor(Shown(x, 360), {1, 1, 0})) << x;
    // The copy's card lies at 360 + 120 = 480 and still has the old material.
    EXPECT_TRUE(IsColor(Shown(220, 480), {1, 0, 0}));
    EXPECT_TRUE(IsColor(Shown(300, 360), {0, 0, 0}));
    EXPECT_TRUE(IsColor(Shown(400, 360), {0, 1, 0}));
    root->Host()->Find("main")->SetActive(false);
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(400, 360), {0, 0, 0}));
}

}  // namespace
