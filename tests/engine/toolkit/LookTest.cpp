#include "engine/toolkit/TextShape.h"
#include "tests/engine/toolkit/Gallery.h"

class Looks : public Pictured {};

TEST_F(Looks, Texts) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, {0.97f, 0.97f, 1});
    MakeText(canvas, {20, 660, 600, 40}, "The quick brown fox, 0123456789 — AVAWA fi", 24);
    MakeText(canvas, {20, 620, 600, 40}, "プロデューサーさん、今日もよろしくお願いします！", 24);
    MakeText(canvas, {20, 590, 600, 30}, "小さな文字も読めますか？ Small print stays legible (16)", 16);
    MakeText(canvas, {20, 565, 600, 20}, "もっと小さい字 12: 1,234,567 pt", 12);
    MakeText(canvas, {20, 500, 600, 60}, "<b>太字</b> <i>斜体 italic</i> <color=red>赤</color><color=#30A050>緑 green</color> <size=40>大</size><size=14>小</size> <u>?</u> ★♪♥①→", 24);
    Text* wrapped = MakeText(canvas, {660, 480, 280, 220},
        "「折り返し」は、行頭に句読点や小さい「っ」が来ないようにします。Long English words are wrapped at spaces, as everybody expects.", 22);
    MakeArea(wrapped->Host()->Parent(), {660, 480, 280, 220}, {1, 0.5f, 0.5f, 0.15f});
    const char* names[] = {"左上", "中上", "右上", "左中", "中央", "右中", "左下", "中下", "右下"};
    for (int i = 0; i < 9; ++i) {
        MakeArea(canvas, {960.0f + i % 3 * 105, 620.0f - i / 3 * 75, 100, 70}, {0.3f, 0.5f, 1, 0.2f});
        MakeText(canvas, {960.0f + i % 3 * 105, 620.0f - i / 3 * 75, 100, 70}, names[i], 20, TextAnchor(i));
    }
    MakeText(canvas, {20, 380, 600, 100}, "見出し Heading", 72)->style = FontStyle::Bold;
    MakeText(canvas, {20, 300, 600, 60}, "Bold ボタンのラベル 28", 28)->style = FontStyle::Bold;
    Text* shrunk = MakeText(canvas, {660, 400, 200, 40}, "枠に収まるまで縮む長い長いラベル", 30, TextAnchor::MiddleCentre);
    shrunk->wraps = false;
    shrunk->shrinks = true;
    MakeArea(canvas, {660, 400, 200, 40}, {0.3f, 0.8f, 0.3f, 0.2f});
    Text* cut = MakeText(canvas, {660, 320, 200, 60}, "一行目\n二行目\n三行目は見えない", 22);
    cut->cutsOff = true;
    MakeArea(canvas, {660, 320, 200, 60}, {0.3f, 0.8f, 0.3f, 0.2f});
    MakeText(canvas, {900, 320, 360, 60}, "表示途中の文字列です", 28)->shownCharacters = 5;
    Text* turned = MakeText(canvas, {660, 200, 200, 40}, "回転 turned 90", 24, TextAnchor::MiddleCentre);
    turned->Host()->place.SetLocalEuler({0, 0, 90});
    Text* slanted = MakeText(canvas, {760, 200, 200, 40}, "回転 turned 20", 24, TextAnchor::MiddleCentre);
    slanted->Host()->place.SetLocalEuler({0, 0, 20});
    Text* scaled = MakeText(canvas, {960, 200, 200, 40}, "拡大 scaled", 24, TextAnchor::MiddleCentre);
    scaled->Host()->place.SetLocalScale({1.7f, 1.7f, 1});
    MakeText(canvas, {20, 40, 1200, 100}, "豆腐: \xF0\x9F\x98\x80 | 全角　空白 | tab\tstop", 24);
    Frames(2);
}

TEST_F(Looks, ImagesAndMasks) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, {0.97f, 0.97f, 1});
    const Asset<Sprite> disc = MakeDisc(64, {255, 90, 140, 255});
    const auto image = [&](SceneObject* parent, Rect at, ImageType type) {
        auto* element = MakeBox(parent, at, "image")->Add<Image>();
        element->sprite = disc;
        element->type = type;
        return element;
    };
    image(canvas, {20, 600, 100, 100}, ImageType::Simple);
    image(canvas, {140, 600, 200, 100}, ImageType::Simple);
    image(canvas, {360, 600, 200, 100}, ImageType::Simple)->keepsAspect = true;
    image(canvas, {580, 600, 200, 100}, ImageType::Sliced);
    image(canvas, {800, 600, 200, 40}, ImageType::Sliced);
    image(canvas, {1020, 600, 200, 100}, ImageType::Sliced)->fillsCentre = false;

    // Mask in mask: a round window, in it a turned one, in it stripes.
    const auto stripes = [&](SceneObject* parent, float width, float height) {
        for (int i = 0; i * 20 < height; ++i) MakeArea(parent, {0, float(i) * 20, width, 10}, {0.2f, 0.3f + i * 0.03f, 0.9f});
    };
    SceneObject* round = image(canvas, {20, 320, 240, 240}, ImageType::Simple)->Host();
    round->Add<Mask>();
    SceneObject* inner = image(round, {60, 40, 240, 120}, ImageType::Sliced)->Host();
    inner->Add<Mask>()->showsShape = false;
    inner->place.SetLocalEuler({0, 0, 30});
    stripes(inner, 240, 120);

    // A turned clip box, and one in a mask.
    SceneObject* box = MakeBox(canvas, {320, 360, 240, 160});
    box->place.SetLocalEuler({0, 0, 15});
    box->Add<ClipBox>();
    MakeArea(box, {-100, -100, 500, 500}, {1, 0.9f, 0.5f});
    stripes(box, 400, 400);
    MakeText(box, {-20, 40, 300, 80}, "切り取り窓の中 clipped text", 40)->wraps = false;
    SceneObject* hole = image(canvas, {620, 320, 240, 240}, ImageType::Simple)->Host();
    hole->Add<Mask>()->showsShape = false;
    SceneObject* within = MakeBox(hole, {40, -20, 120, 300});
    within->Add<ClipBox>();
    stripes(within, 300, 300);

    // Groups dim what lies below; an element of alpha 0 still masks.
    SceneObject* dimmed = MakeBox(canvas, {900, 320, 340, 240});
    dimmed->Add<Group>()->alpha = 0.4f;
    MakeArea(dimmed, {0, 0, 340, 240}, {0, 0.5f, 0.3f});
    MakeText(dimmed, {20, 100, 300, 40}, "半透明のグループ", 30);
    image(dimmed, {200, 20, 64, 64}, ImageType::Simple);

    // Without sprite and not marked as an area: nothing.
    MakeBox(canvas, {20, 40, 200, 200})->Add<Image>();
    auto* mirrored = image(canvas, {300, 60, 300, 160}, ImageType::Sliced);
    mirrored->Host()->place.SetLocalScale({-1, 1, 1});
    MakeText(mirrored->Host(), {40, 50, 240, 50}, "鏡文字 mirrored", 28);
    auto* tilted = image(canvas, {700, 60, 300, 160}, ImageType::Sliced);
    tilted->Host()->place.SetLocalEuler({0, 60, 0});
    MakeText(tilted->Host(), {40, 50, 240, 50}, "奥行き turned y", 28);
    Frames(2);
}

// The same sheet in each mode, seen by a perspective camera.
TEST_F(Looks, CanvasModes) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->Host()->place.SetPosition({3, 2, -7});
    camera->Host()->place.SetEuler({10, 35, 0});
    camera->background = {0.2f, 0.25f, 0.35f};
    const auto fill = [](Canvas* canvas, Vector2 at, Color color, std::string text) {
        MakeArea(canvas->Host(), {at.x, at.y, 400, 200}, color);
        MakeText(canvas->Host(), {at.x, at.y, 400, 200}, std::move(text), 32, TextAnchor::MiddleCentre);
    };
    fill(MakeCanvas(), {40, 480}, {1, 0.8f, 0.5f}, "Screen\n画面の上");
    fill(MakeCanvas(CanvasMode::Camera, camera), {440, 260}, {0.6f, 0.9f, 0.6f}, "Camera\nカメラの前");
    Canvas* world = MakeCanvas(CanvasMode::World, camera);
    world->Host()->place.MakeRect().SetSize({1280, 720});
    world->Host()->place.SetLocalScale({0.01f, 0.01f, 0.01f});
    world->Host()->place.SetPosition({9, -2, 6});
    fill(world, {440, 260}, {0.6f, 0.7f, 1}, "World\n空間の中");
    auto* shape = SceneObject::Create("shape")->Add<TextShape>();
    shape->text = "3Dの<color=#FFD040>文字</color>\nText in the scene";
    shape->size = 0.5f;
    shape->Host()->place.SetPosition({6, 2, 2});
    shape->Host()->place.SetEuler({0, 20, 0});
    Frames(2);
}
