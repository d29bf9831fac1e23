/*
 * Draws texts, images, masks, canvases and sprites, and checks the finished picture at chosen
 * points or over small areas. A test builds its scene with the helpers of the gallery, lets a
 * frame or more pass so that changes reach the screen, and then reads colours back through Shown
 * or the whole window through ReadPicture. Many elements are there only to be seen in the picture,
 * while the expectations cover a few telling spots. Positions are in canvas units from the lower
 * left corner, so the points in the checks follow from the rectangles given above them.
 */
#include "engine/core/Utf8.h"
#include "engine/draw/SpriteShape.h"
#include "engine/toolkit/TextShape.h"
#include "tests/engine/toolkit/Gallery.h"
#include "tests/support/Allocations.h"

class Looks : public Pictured {
protected:
    // Text areas are measured against this colour, so a test that uses Ink first covers the canvas
    // with it.
    static constexpr Color Paper{0.97f, 0.97f, 1};

    // The share of a rectangle that isn't paper-coloured.
    static float Ink(Rect at) {
        // One point is sampled per unit, and a small difference from the paper, up to a tolerance
        // of 20, doesn't count as ink. The rectangle must contain at least one point, since their
        // number is the divisor.
        int inked = 0, all = 0;
        for (float y = at.y; y < at.y + at.height; ++y)
            for (float x = at.x; x < at.x + at.width; ++x, ++all) inked += !IsColor(Shown(x, y), Paper, 20);
        return float(inked) / float(all);
    }
};

// Colours the upper corners.
class Crown : public MeshModifier {
    COMPONENT(Crown, MeshModifier)
public:
    // Positions are relative to the element's middle, so y above 0 means the upper corners. The
    // colour blends down to the lower corners, which keep their own.
    void Modify(ElementMesh& mesh) override {
        for (BatchVertex& vertex : mesh.vertices)
            if (vertex.position.y > 0) vertex.color = {255, 0, 0, 255};
    }
};
DESCRIBE(Crown)

TEST_F(Looks, Texts) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, Paper);
    MakeText(canvas, {20, 660, 600, 40}, "The quick brown fox, 0123456789 — AVAWA fi", 24);
    MakeText(canvas, {20, 620, 600, 40}, "プロデューサーさん、今日もよろしくお願いします！", 24);
    MakeText(canvas, {20, 590, 600, 30}, "小さな文字も読めますか？ Small print stays legible (16)", 16);
    MakeText(canvas, {20, 565, 600, 20}, "もっと小さい字 12: 1,234,567 pt", 12);
    MakeText(
        canvas, {20, 500, 600, 60},
        "<b>太字</b> <i>斜体 italic</i> <color=red>赤</color><color=#30A050>緑 green</color> <size=40>大</size><size=14>小</size> <u>?</u> ★♪♥①→",
        24);
    Text* wrapped = MakeText(
        canvas, {660, 480, 280, 220},
        "「折り返し」は、行頭に句読点や小さい「っ」が来ないようにします。Long English words are wrapped at spaces, as everybody expects.", 22);
    // The parent of the text is the canvas, so this faint area is a later sibling and lies over
    // the text to show its box.
    MakeArea(wrapped->Host()->Parent(), {660, 480, 280, 220}, {1, 0.5f, 0.5f, 0.15f});
    const char* names[] = {"左上", "中上", "右上", "左中", "中央", "右中", "左下", "中下", "右下"};
    // The names are in the order of TextAnchor, row by row from the upper left. Number 5, for
    // example, is in column 2 of row 1, at {1170, 545}.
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
    // Three lines of size 22 need more than the 60 units of the box, so cutsOff has something to
    // drop.
    Text* cut = MakeText(canvas, {660, 320, 200, 60}, "一行目\n二行目\n三行目は見えない", 22);
    cut->cutsOff = true;
    MakeArea(canvas, {660, 320, 200, 60}, {0.3f, 0.8f, 0.3f, 0.2f});
    MakeText(canvas, {900, 320, 360, 60}, "表示途中の文字列です", 28)->shownCharacters = 5;
    Text* turned = MakeText(canvas, {660, 200, 200, 40}, "回転 turned 90", 24, TextAnchor::MiddleCentre);
    // The box turns about its middle, {760, 220}, and now stands upright from y 120 to 320.
    turned->Host()->place.SetLocalEuler({0, 0, 90});
    Text* slanted = MakeText(canvas, {760, 200, 200, 40}, "回転 turned 20", 24, TextAnchor::MiddleCentre);
    slanted->Host()->place.SetLocalEuler({0, 0, 20});
    Text* scaled = MakeText(canvas, {960, 200, 200, 40}, "拡大 scaled", 24, TextAnchor::MiddleCentre);
    scaled->Host()->place.SetLocalScale({1.7f, 1.7f, 1});
    MakeText(canvas, {20, 40, 1200, 100}, "豆腐: \xF0\x9F\x98\x80 | 全角　空白 | tab\tstop", 24);
    Frames(2);

    EXPECT_GT(Ink({20, 620, 500, 40}), 0.1f);
    // Five full-width characters of 28 end at 900 + 140 = 1040, so ink is expected up to there and
    // none from 1042 on.
    EXPECT_GT(Ink({900, 340, 140, 40}), 0.1f);  // five characters are revealed
    EXPECT_EQ(Ink({1042, 340, 100, 40}), 0.0f);
    // This strip is just below the box, whose lower edge is at 320.
    EXPECT_EQ(Ink({660, 300, 80, 18}), 0.0f);   // the third line doesn't fit
    EXPECT_GT(Ink({750, 140, 24, 160}), 0.1f);  // the text turned by 90 degrees
}

TEST_F(Looks, TextsAreAsWideAsMeasured) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, Paper);
    std::vector<Text*> texts;
    // The words are full of pairs that are set closer together, and the tags split such pairs or
    // change the weight, so that measuring and drawing have to treat them alike.
    for (const char* words : {"AVATAR", "AV<color=red>AT</color>AR", "To Yoko", "<b>Today’s VAT</b>"})
        texts.push_back(MakeText(canvas, {20, 600 - 100.0f * float(texts.size()), 900, 90}, words, 72));
    Frames(2);
    for (size_t i = 0; i < texts.size(); ++i) {
        // The bottom repeats the formula used to place the texts, so the list must keep its order.
        const float end = std::ceil(20 + texts[i]->PreferredWidth()), bottom = 600 - 100.0f * float(i);
        // Ink in the last ten units shows that the measured width isn't too large, and none in the
        // hundred after it shows that it isn't too small.
        EXPECT_GT(Ink({end - 10, bottom, 10, 90}), 0) << texts[i]->text;
        EXPECT_EQ(Ink({end, bottom, 100, 90}), 0) << texts[i]->text;
    }
}

TEST_F(Looks, ImagesAndMasks) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, Paper);
    const Asset<Sprite> disc = MakeDisc(64, {255, 90, 140, 255});
    const auto image = [&](SceneObject* parent, Rect at, ImageType type) {
        auto* element = MakeBox(parent, at, "image")->Add<Image>();
        element->sprite = disc;
        element->type = type;
        return element;
    };
    image(canvas, {20, 600, 100, 100}, ImageType::Simple);
    image(canvas, {140, 600, 200, 100}, ImageType::Simple);
    // The box is twice as wide as high, but the disc stays round in it.
    image(canvas, {360, 600, 200, 100}, ImageType::Simple)->keepsAspect = true;
    image(canvas, {580, 600, 200, 100}, ImageType::Sliced);
    image(canvas, {800, 600, 200, 40}, ImageType::Sliced);
    // Only the border is drawn, which leaves the paper visible in the middle.
    image(canvas, {1020, 600, 200, 100}, ImageType::Sliced)->fillsCentre = false;

    // Nested masks: a round one contains a turned one, which contains stripes.
    const auto stripes = [&](SceneObject* parent, float width, float height) {
        // Stripes and gaps are 10 high each. A height of 120 gives six stripes, the lowest in the
        // colour that the checks below call stripe.
        for (int i = 0; i * 20 < height; ++i) MakeArea(parent, {0, float(i) * 20, width, 10}, {0.2f, 0.3f + i * 0.03f, 0.9f});
    };
    SceneObject* round = image(canvas, {20, 320, 240, 240}, ImageType::Simple)->Host();
    round->Add<Mask>();
    SceneObject* inner = image(round, {60, 40, 240, 120}, ImageType::Sliced)->Host();
    // The inner shape cuts but isn't drawn itself, so the round mask's pink shows between the
    // stripes.
    inner->Add<Mask>()->showsShape = false;
    inner->place.SetLocalEuler({0, 0, 30});
    stripes(inner, 240, 120);

    // A turned clip box, and a clip box in a mask.
    SceneObject* box = MakeBox(canvas, {320, 360, 240, 160});
    box->place.SetLocalEuler({0, 0, 15});
    box->Add<ClipBox>();
    // The area passes the box on every side, so the visible outline is that of the clip box alone.
    MakeArea(box, {-100, -100, 500, 500}, {1, 0.9f, 0.5f});
    stripes(box, 400, 400);
    // The text starts 20 units left of the box and isn't wrapped, so its beginning is cut off as
    // well.
    MakeText(box, {-20, 40, 300, 80}, "切り取り窓の中 clipped text", 40)->wraps = false;
    SceneObject* hole = image(canvas, {620, 320, 240, 240}, ImageType::Simple)->Host();
    hole->Add<Mask>()->showsShape = false;
    SceneObject* within = MakeBox(hole, {40, -20, 120, 300});
    within->Add<ClipBox>();
    stripes(within, 300, 300);

    // What is masked has the soft edge of the mask's picture.
    SceneObject* soft = image(canvas, {1030, 60, 200, 200}, ImageType::Simple)->Host();
    soft->Add<Mask>()->showsShape = false;
    // Black on near-white paper makes the half-covered pixels of the edge easy to count below.
    MakeArea(soft, {0, 0, 200, 200}, {0, 0, 0});

    // A group dims all elements in it.
    SceneObject* dimmed = MakeBox(canvas, {900, 320, 340, 240});
    // At 0.4 the green gives 0.5 * 0.4 + 0.97 * 0.6 = 0.782 over the paper, as the check below
    // expects.
    dimmed->Add<Group>()->alpha = 0.4f;
    MakeArea(dimmed, {0, 0, 340, 240}, {0, 0.5f, 0.3f});
    MakeText(dimmed, {20, 100, 300, 40}, "半透明のグループ", 30);
    image(dimmed, {200, 20, 64, 64}, ImageType::Simple);

    // An image without a sprite shows nothing unless isPlainArea is set.
    MakeBox(canvas, {20, 40, 200, 200})->Add<Image>();
    auto* mirrored = image(canvas, {300, 60, 300, 160}, ImageType::Sliced);
    mirrored->Host()->place.SetLocalScale({-1, 1, 1});
    MakeText(mirrored->Host(), {40, 50, 240, 50}, "鏡文字 mirrored", 28);
    auto* tilted = image(canvas, {700, 60, 300, 160}, ImageType::Sliced);
    tilted->Host()->place.SetLocalEuler({0, 60, 0});
    MakeText(tilted->Host(), {40, 50, 240, 50}, "奥行き turned y", 28);
    Frames(2);

    // Pink is the disc's {255, 90, 140} in the range 0 to 1: 90 / 255 = 0.353.
    const Color pink{1, 0.353f, 0.549f}, stripe{0.2f, 0.3f, 0.9f};
    // clang-format off
    const std::pair<Vector2, Color> points[] = {
        {{70, 650}, pink},           {{22, 698}, Paper},           // a disc, and outside it
        {{586, 650}, pink},          {{582, 698}, Paper},          // a panel, and outside its round corner
        {{1030, 650}, pink},         {{1120, 650}, Paper},         // a frame, and its empty middle
        {{227, 373}, stripe},        {{222, 381}, pink},           // inside both masks: a stripe, and between stripes
        {{287, 430}, Paper},                                       // inside the inner mask only
        {{348, 338}, stripe},        {{338, 335}, Paper},          // both sides of the turned box's edge
        {{910, 330}, {0.582f, 0.782f, 0.72f}},                     // in a dimmed group
        {{100, 100}, Paper},                                       // an image without sprite
    };
    // clang-format on
    for (const auto& [at, color] : points) EXPECT_TRUE(IsColor(Shown(at.x, at.y), color)) << at.x << ", " << at.y;
    int between = 0;
    // The row runs from the left of the soft disc to its middle and so crosses one edge. The rim
    // of one pixel in 64 is drawn about three units wide, so a hard edge would give no grey points
    // and a blurred one more than six.
    for (float x = 1031; x < 1130; ++x) between += Shown(x, 120).r > 30 && Shown(x, 120).r < 220;
    EXPECT_GE(between, 1);
    EXPECT_LE(between, 6);
}

// A canvas of each mode, and a perspective camera.
TEST_F(Looks, CanvasModes) {
    // The camera is turned and stands off centre, so the world canvas and the text in the scene
    // appear in perspective, while the Screen and Camera canvases must still lie straight.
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
    // The canvas of 1280 by 720 units becomes 12.8 by 7.2 in the scene.
    world->Host()->place.SetLocalScale({0.01f, 0.01f, 0.01f});
    world->Host()->place.SetPosition({9, -2, 6});
    fill(world, {440, 260}, {0.6f, 0.7f, 1}, "World\n空間の中");
    auto* shape = SceneObject::Create("shape")->Add<TextShape>();
    shape->text = "3Dの<color=#FFD040>文字</color>\nText in the scene";
    shape->size = 0.5f;
    shape->Host()->place.SetPosition({6, 2, 2});
    shape->Host()->place.SetEuler({0, 20, 0});
    Frames(2);
    // The points are near the corners of the areas, away from the centred text.
    EXPECT_TRUE(IsColor(Shown(60, 500), {1, 0.8f, 0.5f}));
    EXPECT_TRUE(IsColor(Shown(800, 280), {0.6f, 0.9f, 0.6f}));
    // This point is also inside the Camera canvas's area, 440 to 840 by 260 to 460, so the world
    // canvas has to be drawn over it.
    EXPECT_TRUE(IsColor(Shown(580, 310), {0.6f, 0.7f, 1}));
}

// Nothing is allocated while a list moves, its texts change and one of its elements fades.
TEST_F(Looks, SteadyFramesAllocateNothing) {
    SceneObject* canvas = MakeCanvas()->Host();
    const Asset<Sprite> disc = MakeDisc(32);
    std::vector<Text*> texts;
    SceneObject* box = MakeBox(canvas, {0, 0, 1280, 600});
    box->Add<ClipBox>();
    for (int i = 0; i < 100; ++i) {
        // Four columns and 25 rows: number 5 is at {320, 28}.
        SceneObject* row = MakeBox(box, {float(i % 4) * 320, float(i / 4) * 28, 310, 26});
        auto* image = row->Add<Image>();
        image->sprite = disc;
        image->type = ImageType::Sliced;
        texts.push_back(MakeText(row, {10, 0, 280, 26}, "アイドル <b>" + std::to_string(i) + "</b>", 18));
    }
    // The group is on a single text, so its fading changes only one element of the list.
    Group* group = texts[3]->Host()->Add<Group>();
    size_t before = 0;
    for (int frame = 0; frame < 80; ++frame) {
        // The first 40 frames let buffers and glyphs be made. Each of the cycles below, the
        // longest of 20 frames, has run through by then, so the 40 counted frames bring nothing
        // new.
        if (frame == 40) before = AllocationCount();
        // Both texts are short enough to fit in a string's own storage, so the assignment itself
        // needs no memory.
        texts[7]->text = frame % 2 ? "12" : "あい";
        texts[9]->shownCharacters = frame % 7;
        group->alpha = float(frame % 10) / 10;
        box->place.Rect()->SetAnchoredPosition({640, 300 + float(frame % 20)});
        Frames(1);
    }
    EXPECT_EQ(AllocationCount() - before, 0u);
}

// A text at rest stands on whole pixels: it looks the same wherever it is, at any window size.
TEST_F(Looks, TextsAreSharpEverywhere) {
    for (IntVector2 window : {IntVector2{1280, 720}, IntVector2{1920, 1080}, IntVector2{1366, 768}, IntVector2{1001, 563}}) {
        Window::Resize(window.x, window.y);
        // The screen has to take over the new window size before the canvas is made and measured.
        Screen::TakeShape();
        SceneObject* canvas = MakeCanvas()->Host();
        // The area is wider than 1280 because some of these windows are slightly wider than 16 to
        // 9: 1366 by 768 is about 1280.6 units wide at a height of 720.
        MakeArea(canvas, {0, 0, 1400, 720}, {1, 1, 1});
        // Two of the places are fractions of a unit, which would blur the text if it weren't moved
        // to whole pixels.
        const Vector2 places[] = {{100, 100}, {400.4f, 250.3f}, {700.7f, 401.9f}};
        std::vector<Text*> texts;
        for (Vector2 at : places) texts.push_back(MakeText(canvas, {at.x, at.y, 200, 40}, "Sharp 文字", 22, TextAnchor::MiddleCentre));
        Frames(2);
        IntVector2 size;
        const std::vector<Color32> pixels = Window::ReadPicture(&size);
        const float scale = Screen::PixelsPerUnit();
        const auto block = [&](const Text* text) {
            // The text's middle is turned from units into pixels, separately for width and height.
            const Vector3 middle = text->Place().Position() * Vector3(float(size.x) / Screen::Width(), scale);
            // A block of 180 by 36 units is cut out around the middle, just inside the text's box
            // of 200 by 40. At a scale of 1.5 that is 270 by 54 pixels.
            const int x = int(std::round(middle.x)) - int(90 * scale), y = int(std::round(middle.y)) - int(18 * scale);
            std::vector<Color32> part;
            for (int row = 0; row < int(36 * scale); ++row)
                part.insert(part.end(), pixels.begin() + (y + row) * size.x + x, pixels.begin() + (y + row) * size.x + x + int(180 * scale));
            return part;
        };
        const std::vector<Color32> first = block(texts[0]);
        // Enough dark pixels prove that there is a text in the block. Without this, two empty
        // blocks would also compare as equal.
        EXPECT_GT(std::count_if(first.begin(), first.end(), [](Color32 c) { return c.r < 60; }), 100);
        for (int i : {1, 2}) {
            const std::vector<Color32> other = block(texts[i]);
            int most = 0;
            // The largest difference of a single pixel counts, not the average, so one blurred
            // stroke is enough to fail.
            for (size_t k = 0; k < first.size(); ++k) most = std::max(most, std::abs(int(other[k].r) - int(first[k].r)));
            EXPECT_LE(most, 8) << "text " << i << " in a window " << window.x << " wide";
        }
        // The canvas would otherwise still be drawn in the next window size.
        DestroyNow(canvas);
    }
}

// More characters than the glyph texture holds: none may be missing, whether they are shown one after the other or at once.
TEST_F(Looks, NoCharacterIsEverDropped) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, Paper);
    const auto kanji = [](int first, int count) {
        std::string text;
        // The characters follow one another from U+4E00, so different ranges share no glyphs.
        for (int i = 0; i < count; ++i) Utf8::Append(text, char32_t(0x4E00 + first + i));
        return text;
    };
    Text* text = MakeText(canvas, {40, 600, 1200, 100}, kanji(0, 18), 60);
    const auto picture = [] {
        // Three frames give the glyphs time to be made before the picture is read.
        Frames(3);
        return Window::ReadPicture();
    };
    const std::vector<Color32> first = picture();
    for (int page = 0; page < 8; ++page) {
        // Eight pages of 300 make 2400 different characters, shown for one frame each.
        text->text = kanji(300 * page, 300);
        Frames(1);
    }
    text->text = kanji(0, 18);
    // The first characters may have lost their place in the texture by now, but they must come
    // back pixel for pixel.
    EXPECT_TRUE(picture() == first);

    // If more characters are shown at once than the texture holds, the texture grows.
    MakeText(canvas, {40, -2000, 1200, 100}, kanji(0, 1600), 60);
    EXPECT_TRUE(picture() == first);
}

// Draws the same canvas into targets of different sizes and sample counts, and shows each target on the whole screen.
TEST_F(Looks, SheetsFitTheirTargets) {
    // The targets are 640 by 360 with one sample and 1920 by 1080 with four.
    for (const auto& [samples, scale] : {std::pair{1, 0.5f}, std::pair{4, 1.5f}}) {
        const Asset<Target> target = Target::Make("scaled", {int(1280 * scale), int(720 * scale), 24, samples});
        auto* camera = SceneObject::Create("camera")->Add<Camera>();
        camera->Host()->place.SetEuler({5, 40, 0});
        camera->SetTarget(target.Get());
        Canvas* sheet = MakeCanvas(CanvasMode::Camera, camera);
        // The canvas takes its size from the camera's target and not from the window.
        EXPECT_EQ(sheet->Place().Rect()->Size(), target->Size());
        SceneObject* content = MakeBox(sheet->Host(), {0, 0, 1280 * scale, 720 * scale});
        // The box was placed at its scaled size to get its middle right. With its full size and
        // the scale below it covers the same area, and what is in it can use 1280 by 720 units in
        // both rounds.
        content->place.Rect()->SetSize({1280, 720});
        // The depth is scaled to 0, so masks and clip boxes have to work in a flattened element
        // too.
        content->place.SetLocalScale({scale, scale, 0});
        MakeArea(content, {0, 0, 1280, 720}, Paper);
        Image* disc = MakeBox(content, {340, 60, 600, 600})->Add<Image>();
        disc->sprite = MakeDisc(128);
        disc->Host()->Add<Mask>()->showsShape = false;
        SceneObject* box = MakeBox(disc->Host(), {100, 100, 400, 400});
        // Turned by 45 degrees, the square of 400 reaches about 283 units from the middle of the
        // disc, {640, 360}, to each corner.
        box->place.SetLocalEuler({0, 0, 45});
        box->Add<ClipBox>();
        MakeArea(box, {-200, 0, 800, 400}, {1, 0, 0});

        SceneObject* screen = MakeCanvas()->Host();
        auto* picture = MakeBox(screen, {0, 0, 1280, 720})->Add<Picture>();
        picture->texture = Asset<Texture>(target.Get());
        Frames(2);
        // {900, 360} is 260 from the middle and inside the corner at 283, while {950, 360} is
        // outside. {820, 560} is 269 away, within the disc's radius of 300, so only the clip box
        // can have cut it off.
        const std::pair<Vector2, Color> points[] = {
            {{640, 360}, {1, 0, 0}}, {{900, 360}, {1, 0, 0}}, {{950, 360}, Paper}, {{820, 560}, Paper}, {{640, 100}, {1, 0, 0}}};
        for (const auto& [at, color] : points)
            EXPECT_TRUE(IsColor(Shown(at.x, at.y), color)) << at.x << ", " << at.y << " at " << scale << " with " << samples;
        // Both canvases and the camera go before the next round, which would otherwise be drawn
        // together with them.
        DestroyNow(screen);
        DestroyNow(sheet->Host());
        DestroyNow(camera->Host());
    }
}

// Sprites in a canvas are drawn in element order, unless they have a sorting layer. Groups dim them, and cameras don't draw them again.
TEST_F(Looks, ShapesStandAmongElements) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    // The camera faces the middle of an area of 1280 by 720, so sprites placed in canvas units are
    // also in front of it.
    camera->Host()->place.SetPosition({640, 360, -100});
    camera->isOrthographic = true;
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1000, 720}, {0, 0, 1});
    SceneObject* group = MakeBox(canvas, {0, 0, 1000, 720});
    const auto sprite = [&](SceneObject* parent, Vector3 at) {
        auto* shape = SceneObject::Create("sprite", parent)->Add<SpriteShape>();
        shape->sprite = MakeDisc(64, {255, 0, 0, 255});
        shape->Host()->place.SetLocalScale({400, 400, 1});
        shape->Host()->place.SetPosition(at);
        return shape;
    };
    sprite(group, {300, 360});
    // Its place among the elements is the same as the first sprite's, so only the sorting layer
    // can lift it above the area made next.
    sprite(group, {700, 360})->sortingLayer = 1;
    MakeArea(canvas, {300, 0, 700, 720}, {0, 1, 0});
    Frames(2);
    EXPECT_TRUE(IsColor(Shown(250, 360), {1, 0, 0}));  // the first sprite covers the first area
    EXPECT_TRUE(IsColor(Shown(350, 360), {0, 1, 0}));  // the last area covers the first sprite
    EXPECT_TRUE(IsColor(Shown(700, 360), {1, 0, 0}));  // the second sprite covers all areas, since it has a sorting layer
    group->Add<Group>()->alpha = 0.5f;
    Frames(1);
    // Half of the red sprite over the blue area gives equal parts of both.
    EXPECT_TRUE(IsColor(Shown(250, 360), {0.5f, 0, 0.5f}));
    group->Get<Group>()->alpha = 0;
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(700, 360), {0, 1, 0}));  // the second sprite is hidden with its group
    group->SetParent(nullptr);                         // outside the canvas, the camera draws the sprites
    group->SetFirst();
    canvas->SetActive(false);
    Frames(1);
    // The group's alpha is still 0, yet the sprite is fully red, because groups have no effect on
    // it outside a canvas.
    EXPECT_TRUE(IsColor(Shown(250, 360), {1, 0, 0}));
}

TEST_F(Looks, MeshesCanBeRewrittenAndMaterialsExchanged) {
    Image* area = MakeArea(MakeCanvas()->Host(), {0, 0, 200, 200}, {0, 0, 1});
    auto* crown = area->Host()->Add<Crown>();
    const auto shows = [](float y, Color color) {
        // Changes to the area show only after a frame, so one is drawn before each look.
        Frames(1);
        return IsColor(Shown(100, y), color, 6);
    };
    // In the middle of the area, the red of the upper corners and the blue of the lower ones are
    // mixed half and half.
    EXPECT_TRUE(shows(100, {0.5f, 0, 0.5f}));
    crown->SetEnabled(false);
    // Disabling the modifier brings back the unchanged mesh.
    EXPECT_TRUE(shows(100, {0, 0, 1}));
    area->material = Material::Make("Engine/Element");
    area->material->SetMainColor({1, 1, 0.5f});
    // The material's colour is multiplied with the element's: {1, 1, 0.5} times {0, 0, 1} is {0,
    // 0, 0.5}.
    EXPECT_TRUE(shows(100, {0, 0, 0.5f}));
    // Without a material of its own the area is drawn as it was at first.
    area->material = nullptr;
    EXPECT_TRUE(shows(100, {0, 0, 1}));
}
