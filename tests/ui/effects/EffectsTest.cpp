// 2D effects, from their layers to their commands.
#include "assets/FlipstageEffectUtility.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Touches.h"
#include "tests/support/Content.h"
#include "tests/support/Pictures.h"
#include "ui/effects/FlipstageController.h"
#include "ui/effects/SceneChangeEffect.h"

using namespace Ovra;
using namespace Ovra::FlipstageEffectUtility;

namespace {

// An effect that does what a test says.
struct TrialEffect : FlipstageEffectBase {
    // Ends at once unless a test puts its own routine here before it calls Run(). The effect comes
    // in as a parameter, so the routine needs no captures to reach it.
    std::function<Routine(TrialEffect&)> run = [](TrialEffect&) -> Routine { co_return; };
    Routine OnRun() override { return run(*this); }
    void OnTerminate() override { trace.push_back("terminated"); }
    using FlipstageEffectBase::GetChild;
};

struct Host : SceneBehaviour {
    COMPONENT(Host, SceneBehaviour)
};

// Puts a manager and two effect layers on one canvas. The layers' places in TargetLayerList are
// their preset numbers, so 0 and 1 exist and PresetLayer(2) does not.
struct Effects : Pictured {
    void SetUp() override {
        Pictured::SetUp();
        Window::Resize(320, 180);  // small pictures are faster with the software driver
        AssetStore::SetBuiltIn(nullptr);
        Touches::Reset();
        InputScript::Reset();
        canvas = SceneObject::Create("canvas");
        canvas->Add<Canvas>();
        SceneObject* object = SceneObject::Create("effects", canvas);
        host = object->Add<Host>();
        manager = object->Add<FlipstageEffectManager>();
        for (int i = 0; i < 2; ++i) manager->TargetLayerList.emplace_back(Clone(Resources::Get<SceneObject>("UI/Common/EffectLayer").Get(), canvas));
        Frames(1);
    }

    // A control like those in templates: the root holds "main", which holds "box".
    SceneObject* Control() {
        // The template is built once for each test, and later effects of the same test share it.
        if (control) return control.Get();
        // The motion "main" nests "box" inside a part called "holder", yet the tests find "box"
        // directly under "main". The labels "ab" at 50 and "in" at 20 are the frames that the
        // command cases expect.
        UseContent(
            {{"e.motion", R"({"materials": ["item_rep_card1_a"], "animations": [{"length": 100, "parts": [{"name": "main", "nested": "main"}]}],
            "motions": {"main": {"materials": ["item_rep_card1_a", "item_rep_card2_a"], "animations": [{"length": 100, "labels": {"start1": 0, "ab": 50, "end": 80},
                                 "parts": [{"name": "holder", "parts": [{"name": "box", "nested": "box"}]}]}]},
                        "box": {"animations": [{"length": 100, "labels": {"in": 20}, "parts": [{"name": "x"}]}]}}})"}});
        control = SceneObject::CreateTemplate("root_Control");
        SceneObject::Create("root", control)->Add<SpriteMotion>()->SetData(Resources::Get<SpriteMotionData>("e"));
        // The built-in content is needed just for loading the motion data, so it is taken away
        // again, as in SetUp().
        AssetStore::SetBuiltIn(nullptr);
        return control.Get();
    }
    std::shared_ptr<TrialEffect> Make(PresetLayer layer = OverView, bool isAutoDestroy = false) {
        // An effect doesn't start on a hidden layer, so the layer is switched on first.
        SetLayerActive(layer, true);
        return CreateEffect<TrialEffect>(Control(), layer, isAutoDestroy);
    }

    SceneObject* canvas = nullptr;
    Host* host = nullptr;
    FlipstageEffectManager* manager = nullptr;
    Asset<SceneObject> control;
};

Asset<Sprite> Plain(Color32 color, int width, int height) {
    Asset<Texture> texture = Texture::Blank("plain", width, height);
    texture->SetPixels(std::vector<Color32>(size_t(width) * height, color));
    texture->Apply();
    return Sprite::Make("plain", texture);
}

}  // namespace
DESCRIBE(Host)

TEST_F(Effects, LayersAreMadeWholeOrNotAtAll) {
    const FlipstageLayer layer = GetPresetLayer(OverView);
    ASSERT_TRUE(layer);
    EXPECT_FALSE(layer->LayerGUI.Active());
    EXPECT_FALSE(GetPresetLayer(PresetLayer(2)));
    EXPECT_FALSE(SetLayerActive(PresetLayer(2), true));
    SceneObject* bare = SceneObject::Create("bare", canvas);
    bare->place.MakeRect();
    // A rectangle alone is not enough: without the objects of a layer, nothing is made.
    EXPECT_FALSE(CreateLayer(bare));

    SceneObject* odd = Clone(Resources::Get<SceneObject>("UI/Common/EffectLayer").Get(), canvas);
    // With both anchors in the same point, the size delta is the size itself. Its fractions are
    // cut off for the texture: 720.8 gives 720, where rounding would give 721.
    odd->place.Rect()->SetAnchors({}, {});
    odd->place.Rect()->SetSizeDelta({720.8f, 1280.4f});
    const FlipstageLayer own = CreateLayer(odd);
    EXPECT_EQ(own->RenderTexture->Size(), Vector2(720, 1280));
    EXPECT_TRUE(SetLayerClearColor(own, {1, 0, 0, 0.3f}));
    // The alpha of 0.3 is not taken over; a colour set in this way is opaque until the layer is
    // switched off.
    EXPECT_EQ(own->Camera->background, Color(1, 0, 0, 1));
    EXPECT_TRUE(SetLayerActive(own, true));
    EXPECT_TRUE(SetLayerActive(own, false));
    EXPECT_EQ(own->Camera->background.a, 0);  // the next effect gets a transparent background again
    EXPECT_TRUE(TerminateLayer(own));
    // A holder may still have the layer after its end, so further calls must fail quietly instead
    // of touching what is gone.
    EXPECT_FALSE(TerminateLayer(own));
    EXPECT_FALSE(SetLayerActive(own, true));
}

TEST_F(Effects, LiveFromTheirMakingToTheEndOfTheirRun) {
    EXPECT_FALSE(CreateEffect<TrialEffect>(nullptr, OverView, false));
    // The two are made from left to right, which fixes their numbers as 0 and 1.
    const auto first = Make(), second = Make(OverView, true);
    EXPECT_EQ(first->EffectID, 0);
    EXPECT_EQ(second->EffectID, 1);
    // The parts don't exist right after the making; they come with the following frames.
    EXPECT_FALSE(second->GetRootInstance(0));
    second->run = [](TrialEffect& effect) -> Routine {
        // Run() waits for the parts before it calls OnRun(), so an effect can use its children
        // from its first line.
        trace.push_back(effect.GetChild("main") ? "ready" : "not ready");
        co_await EndOfFrame();
    };
    // The routine given to Run() comes after OnRun() and before OnTerminate(), while the effect
    // still exists.
    host->StartRoutine(second->Run([]() -> Routine {
        trace.push_back("last");
        co_return;
    }));
    EXPECT_TRUE(second->IsPlaying);
    Frames(6);
    EXPECT_EQ(Traced(), "ready last terminated");
    EXPECT_FALSE(second->IsPlaying);
    // `second` destroys itself at its end and loses its number. `first` was made without that flag
    // and stays until DestroyEffect().
    EXPECT_EQ(second->EffectID, -1);
    EXPECT_TRUE(manager->IsExistEffect(first.get()));
    EXPECT_TRUE(DestroyEffect(first));
    EXPECT_FALSE(DestroyEffect(first));
    // Reading the trace also empties it, so nothing from the first half can reach the checks
    // below.
    Traced();

    // An effect on a hidden layer starts when the layer is shown, and ends with the routine that runs it.
    SetLayerActive(OverView, false);
    const auto late = CreateEffect<TrialEffect>(Control(), OverView, true);
    // Both earlier effects are gone, so their numbers are free again.
    EXPECT_EQ(late->EffectID, 0);
    late->run = [](TrialEffect& effect) -> Routine {
        trace.push_back(effect.GetChild("main") ? "ready" : "not ready");
        // Far longer than the test runs, so the effect can only end by being stopped from outside.
        co_await ::Frames(1000);
    };
    host->StartRoutine(late->Run());
    Frames(20);
    EXPECT_EQ(Traced(), "");
    SetLayerActive(OverView, true);
    Frames(4);
    EXPECT_EQ(Traced(), "ready");
    // Stopping the routine from outside must clean up as a normal end does, otherwise the effect
    // would count as playing for good.
    host->StopAllRoutines();
    EXPECT_FALSE(late->IsPlaying);
    EXPECT_EQ(Traced(), "terminated");
}

TEST_F(Effects, ATapCountsWhenItMay) {
    const auto effect = Make();
    const SceneObject* button = GetPresetLayer(OverView)->Button.GO;
    Frames(2);
    // Taps don't count during the first half second.
    effect->SetDisableTouchTime(0.5f, 0);
    // Two waits run side by side: `tap` needs a real tap, while `skip` may also be ended by the
    // touch skip.
    const RoutineHandle tap = host->StartRoutine(effect->WaitTouch(0, false)), skip = host->StartRoutine(effect->WaitTouch(0, true));
    EXPECT_TRUE(button->IsActive());
    const auto press = [] {
        // The middle of the 1280 x 720 canvas, whatever the size of the window. The frames
        // afterwards let the press and its release arrive.
        InputScript::Play("tap 640 360");
        Frames(4);
    };
    press();
    EXPECT_TRUE(tap.IsRunning());
    effect->SetTouchSkip(true, 0);
    // 40 frames outlast the half second, so the next press is the first that can count. Until then
    // the skip has ended just the wait that allows it.
    Frames(40);
    EXPECT_TRUE(tap.IsRunning());
    EXPECT_FALSE(skip.IsRunning());
    // The button stays on as long as one wait is left, and goes off with the last one.
    EXPECT_TRUE(button->IsActive());
    press();
    EXPECT_FALSE(tap.IsRunning());
    EXPECT_FALSE(button->IsActive());

    EXPECT_FALSE(IsSkipControl());
    press();
    // Until skipping is enabled, a press leaves the skip control off.
    EXPECT_FALSE(IsSkipControl());
    SetSkipEnable(true);
    press();
    EXPECT_TRUE(IsSkipControl());
}

TEST_F(Effects, FramesCarryCommands) {
    const auto effect = Make();
    Frames(2);
    const auto root = effect->GetRootInstance(0), main = root->Item("main"), box = main->Item("box");
    ASSERT_TRUE(box);
    std::vector<std::string> sounds;
    main->PlaySoundEvent = [&](const std::string& name) {
        sounds.push_back(name);
        return false;
    };
    main->ReceiveMessageEvent = [](const std::vector<std::string>& arguments) {
        // The angle brackets keep an empty argument visible, as "<>".
        for (const std::string& argument : arguments) trace.push_back("<" + argument + ">");
    };
    // Starts the three parts from frame 0, so no case depends on the one before, and then gives
    // the text to "main" as if one of its frames carried it. The answer lists the parts that still
    // play, followed by the frames of "main" and "box". Who plays is noted before the next frame
    // runs, the frame numbers after it.
    const auto say = [&](std::string text) {
        for (const auto& instance : {root, main, box}) instance->Play();
        const std::string part;
        main->GetFlipstageRoot()->onText({*main->GetFlipstageRoot(), part, 0, text});
        std::string playing;
        const std::pair<const char*, FlipstageInstance*> all[] = {{"root", root.get()}, {"main", main.get()}, {"box", box.get()}};
        for (const auto& [name, instance] : all)
            if (instance->IsPlay()) playing += std::string(playing.empty() ? "" : " ") + name;
        Frames(1);
        return playing + " " + std::to_string(int(main->GetFlipstageRoot()->Frame())) + " " + std::to_string(int(box->GetFlipstageRoot()->Frame()));
    };
    // A command without a path, or with "this", is for "main", where the text comes from. Other
    // paths start at its children, so "main.stop();" looks for a "main" inside "main" and does
    // nothing, while "_root" starts at the top. A jump to an unknown label still stops the part
    // but leaves its frame alone. Names in the wrong case, unknown commands and unfinished calls
    // are skipped, and the other parts keep playing.
    const std::pair<const char*, const char*> cases[] = {
        {"stop();", "root box 0 0"},
        {"this.stop()", "root box 0 0"},
        {"main.stop();", "root main box 0 0"},
        {"_root.stop();", "main box 0 0"},
        {"_root.main.box.stop();", "root main 0 0"},
        {"_root.nobody.stop();", "root main box 0 0"},
        {"\r\n  gotoAndPlay(\"ab\") \r\nthis.box.gotoAndPlay(\"in\");", "root main box 50 20"},
        {"gotoAndStop(\"ab\");", "root box 50 0"},
        {"gotoAndStop(ab);", "root box 50 0"},  // quotes are only removed from arguments of three characters or more
        {"gotoAndStop(\"nowhere\");", "root box 0 0"},
        {"gotoandstop(\"ab\"); stop", "root main box 0 0"},
        {"start();\nstop(", "root main box 0 0"},
    };
    for (const auto& [text, wanted] : cases) EXPECT_EQ(say(text), wanted) << text;

    say("sendMessage(\"hide\", 2, \"\");");
    EXPECT_EQ(Traced(), "<hide> <2> <>");
    // Both spellings work, and the last command needs no semicolon.
    say("playSE(\"pop\");\nPlaySE(\"ping\")");
    EXPECT_EQ(sounds, (std::vector<std::string>{"pop", "ping"}));

    effect->SetPartActive(0, false);
    // A direct Stop() does nothing while the part is hidden, unlike the command below.
    main->Stop();
    EXPECT_TRUE(main->IsPlay());
    say("stop();");
    EXPECT_FALSE(main->IsPlay());  // commands also reach hidden parts
    DestroyEffect(effect);
    main->Play();  // a routine may still hold `main`
    EXPECT_FALSE(main->IsPlay());
}

TEST_F(Effects, MaterialsTakeTexturesAndGiveThemBack) {
    const auto effect = Make();
    Frames(2);
    const auto main = effect->GetChild("main");
    // A copy of the list, so that the original materials can be compared after the replacement.
    const auto before = main->GetFlipstageRoot()->Materials();
    const Asset<Texture> first = Plain({255, 0, 0, 255}, 4, 4)->TextureAsset(), second = Plain({0, 255, 0, 255}, 4, 4)->TextureAsset();
    EXPECT_FALSE(main->ReplaceMaterialTextures("rep", nullptr));
    // "card" is no match although both material names contain it; "card1" finds item_rep_card1_a.
    EXPECT_FALSE(main->ReplaceMaterialTextures("card", first));
    EXPECT_TRUE(main->ReplaceMaterialTextures("card1", first));
    // A second replacement must not take the first one for the original, or the release below
    // would bring back the red texture.
    EXPECT_TRUE(main->ReplaceMaterialTextures("card1", second));
    EXPECT_EQ(main->GetFlipstageRoot()->Materials()[0]->MainTexture(), second);
    // The other material must stay the same object, not an equal copy.
    EXPECT_EQ(main->GetFlipstageRoot()->Materials()[1], before[1]);
    EXPECT_TRUE(main->ReleaseMaterialTextures("card1"));
    EXPECT_FALSE(main->ReleaseMaterialTextures("card1"));
    EXPECT_EQ(main->GetFlipstageRoot()->Materials(), before);
}

TEST_F(Effects, ACardIsPutTogetherFromItsPieces) {
    const FlipstageCreateTexture* maker = manager->CreateTexture();
    const Vector2 size = GetCardTextureSize();
    EXPECT_EQ(size, Vector2(640, 800));
    std::vector<Asset<Sprite>> pieces;
    // Twelve pieces make two sets of six in different colours. The last piece of each set is half
    // transparent, to show whether alpha survives the drawing.
    for (int i = 0; i < 12; ++i) pieces.push_back(Plain({uint8_t(i * 20), uint8_t(255 - i * 20), 100, uint8_t(i % 6 == 5 ? 128 : 255)}, 32, 16));
    const auto layout = FlipstageCreateTexture::CreateCardLayout(Resources::Get<SceneObject>("UI/Flipstage/Layout/CardTextureLayout"), 6);
    // Counted here and again after the drawing, to show that no helper objects stay in the scene.
    const size_t objects = Scenes::Active()->Roots().size();
    // Number 1 is the second set, pieces 6 to 11, and the scale of 0.5 makes the card 320 x 400.
    const Asset<Texture> card = CreateCardTexture(pieces, 1, 0.5f);
    EXPECT_EQ(card->Size(), size / 2);
    int area = 0;
    for (int i = 0; i < 6; ++i) {
        const auto& part = layout.parts[size_t(i)];
        area += part.w * part.h;
        const Color32 wanted = pieces[size_t(i) + 6]->Texture()->PixelAt(0, 0);
        // Two opposite corners are probed, a little inside the part, so a piece that is shifted or
        // too small shows up without hitting the blended border.
        for (Vector2 at : {Vector2(2, 2), Vector2(float(part.w) - 3, float(part.h) - 3)}) {
            // The layout is in full size and the card in half size, so positions are halved.
            const Color32 drawn = card->PixelAt(int((float(part.x) + at.x) / 2), int((float(part.y) + at.y) / 2));
            EXPECT_TRUE(IsColor(drawn, Color(wanted.r, wanted.g, wanted.b, wanted.a) * (1 / 255.0f))) << i;
        }
    }
    EXPECT_EQ(area, 640 * 800);  // no gaps
    // A third set would need pieces 12 to 17, which don't exist, so the card stays transparent.
    EXPECT_EQ(CreateCardTexture(pieces, 2, 1)->PixelAt(100, 100), Color32());
    EXPECT_EQ(Scenes::Active()->Roots().size(), objects);

    // The second piece of a background is stored turned: its left end is drawn at the bottom.
    const Asset<Texture> lying = Texture::Blank("lying", 72, 26);
    for (int x = 0; x < 72; ++x)
        for (int y = 0; y < 26; ++y) lying->SetPixel(x, y, x < 36 ? Color32{255, 0, 0, 255} : Color32{0, 0, 255, 255});
    lying->Apply();
    const Asset<Sprite> ground[] = {Plain({0, 255, 0, 255}, 16, 16), Sprite::Make("lying", lying)};
    // A quarter of 1280 x 720 gives 320 x 180.
    const Asset<Texture> picture = maker->CreateCardBgTextureFromRenderTexture(ground, 0.25f);
    EXPECT_EQ(picture->Size(), Vector2(320, 180));
    EXPECT_TRUE(IsColor(picture->PixelAt(2, 90), {0, 1, 0, 1}));
    EXPECT_TRUE(IsColor(picture->PixelAt(250, 90), {0, 1, 0, 1}));
    // Rows count from the bottom, so row 4 shows the red left end and row 176 the blue right end.
    // The first piece still shows at x = 250 and the second at x = 260.
    EXPECT_TRUE(IsColor(picture->PixelAt(317, 4), {1, 0, 0, 1}));
    EXPECT_TRUE(IsColor(picture->PixelAt(260, 176), {0, 0, 1, 1}));
}

// During the step HIDE, the screen below may be replaced, so the wipe must cover all of it.
TEST_F(Effects, WipesCoverTheWholeScreenWhileTheySaySo) {
    SceneObject* ground = SceneObject::Create("ground", canvas);
    // Anchors in opposite corners with no extra size make the ground as large as the canvas, and
    // as the first child it lies below the layers.
    ground->place.MakeRect().SetAnchors({0, 0}, {1, 1});
    ground->place.Rect()->SetSizeDelta({});
    ground->SetFirst();
    auto* area = ground->Add<Image>();
    area->isPlainArea = true;
    area->color = {0, 1, 0, 1};
    const auto coveredPlaces = [] {
        int covered = 0;
        // The 9 x 9 places reach from 1 to 1278.6 across and to 718.6 down, so a gap along an edge
        // of the screen is found too.
        for (int x = 0; x < 9; ++x)
            for (int y = 0; y < 9; ++y) covered += Shown(1 + float(x) * 159.7f, 1 + float(y) * 89.7f).r > 20;  // the ground has no red
        return covered;
    };
    SetLayerActive(OverPopup, true);
    for (const auto type : {SceneChangeEffect::CHANGE_1, SceneChangeEffect::CHANGE_2}) {
        for (const bool isReversed : {false, true}) {
            const auto effect = CreateEffect<SceneChangeEffect>(GetRootControl(SceneChangeEffect::GetBlueprintPathName(type)), OverPopup, true);
            ASSERT_TRUE(effect);
            effect->SetParameter({isReversed});
            host->StartRoutine(effect->Run());
            std::string steps;
            // The limit ends the loop if a wipe gets stuck; the check of the steps then fails.
            for (int frame = 0; frame < 200 && !effect->IsEnd(); ++frame) {
                const auto step = effect->GetStep();
                Frames(1);
                // Each change adds a digit, so "1234" means that no step was left out, repeated or
                // taken out of order.
                if (step != effect->GetStep()) steps += std::to_string(effect->GetStep());
                if (effect->GetStep() == SceneChangeEffect::HIDE) EXPECT_EQ(coveredPlaces(), 81) << type << isReversed << " in frame " << frame;
            }
            EXPECT_EQ(steps, "1234");
            // Gives the finished effect time to remove itself before the ground must be free
            // again.
            Frames(2);
            EXPECT_EQ(coveredPlaces(), 0);
        }
    }

    // Without automatic destruction, the effect can still be asked for its state after its end.
    const auto hurried = CreateEffect<SceneChangeEffect>(GetRootControl("scene_change1/root_Control"), OverPopup, false);
    // There is nothing to skip before the run. Later, the first skip jumps to HIDE, the second
    // leaves it, and a third finds nothing left to skip.
    EXPECT_FALSE(hurried->Skip());
    host->StartRoutine(hurried->Run());
    Frames(4);
    EXPECT_TRUE(hurried->Skip());
    EXPECT_EQ(hurried->GetStep(), SceneChangeEffect::HIDE);
    EXPECT_TRUE(hurried->Skip());
    EXPECT_FALSE(hurried->Skip());
    Frames(60);
    EXPECT_TRUE(hurried->IsEnd());
}

TEST_F(Effects, ASmallControllerStopsWhereItIsTold) {
    // The motion is 60 frames long and stops itself at frame 10; the label "b" lies behind that
    // stop.
    UseContent({{"c.motion",
                 R"({"animations": [{"length": 60, "labels": {"b": 30}, "parts": [{"name": "x", "keys": [{"at": 10, "text": "stop();"}]}]}]})"}});
    auto* motion = SceneObject::Create("root")->Add<SpriteMotion>();
    motion->SetData(Resources::Get<SpriteMotionData>("c"));
    FlipstageController controller;
    // Initialize() ties the controller to the motion, so it comes before any playing.
    controller.Initialize(*motion);
    controller.Play();
    const RoutineHandle wait = host->StartRoutine(controller.WaitAnimation());
    Frames(20);
    // 20 frames would lead past frame 10, so the stop has held the motion there. It also ends the
    // wait, although the motion has not reached its last frame.
    EXPECT_EQ(motion->Frame(), 10);
    EXPECT_TRUE(wait.IsDone());
    // Playing starts at frame 30, where the stop at 10 is no longer in the way, and five frames
    // don't reach the end at 60.
    controller.Play("b");
    Frames(5);
    EXPECT_TRUE(controller.IsPlay());
}
