/*
 * Builds canvases in code and checks sizes, touches, layout and drawn pixels against values worked
 * out by hand. Positions count from the lower left corner, and the screen is 1280 by 720. Touch
 * checks turn the elements found at a point into a string of names, frontmost first. Picture
 * checks draw first and then read pixels from the screen or from a texture copied out of a target.
 * The last test keeps a plain copy of every rectangle's inputs and compares the engine's results
 * with it after random changes.
 */
#include "engine/toolkit/Canvas.h"

#include <random>

#include "engine/core/Maths.h"
#include "engine/draw/Graphics.h"
#include "engine/toolkit/AspectFitter.h"
#include "engine/toolkit/Grid.h"
#include "engine/toolkit/TouchArea.h"
#include "tests/engine/toolkit/Gallery.h"

namespace {

class CanvasPictures : public Pictured {
protected:
    // Returns an empty string if nothing is hit. The list is static and used again by the next
    // call, so only the names leave the function.
    static std::string At(float x, float y) {
        static std::vector<Element*> hit;
        Canvases::ElementsAt({x, y}, hit);
        std::string names;
        for (Element* element : hit) names += (names.empty() ? "" : " ") + element->Host()->Name();
        return names;
    }
    // The rectangle is relative to the parent, so a child at {50, 50} in a box at {100, 100}
    // begins at 150 on the screen.
    static SceneObject* Named(SceneObject* parent, Rect at, const char* name) {
        SceneObject* object = MakeBox(parent, at, name);
        object->Add<TouchArea>();
        return object;
    }
};

// Reads its rectangle once, in OnWake.
class Panel : public SceneBehaviour {
    COMPONENT(Panel, SceneBehaviour)
public:
    // Runs while the clone is waking, before any frame, so the size is right only if the canvas
    // above already has its own.
    void OnWake() override { size = Place().Rect()->Size(); }
    Vector2 size;
};

}  // namespace
DESCRIBE(Panel)

TEST_F(CanvasPictures, HasItsSizeInTheWakeOfAClone) {
    Asset<SceneObject> stored = SceneObject::CreateTemplate("screen");
    stored->Add<Canvas>();
    SceneObject* panel = SceneObject::Create("panel", stored.Get());
    // Stretched over the whole canvas and then made smaller by 20 and 40, the panel has to measure
    // 1260 by 680.
    panel->place.MakeRect().SetAnchors({0, 0}, {1, 1});
    panel->place.Rect()->SetSizeDelta({-20, -40});
    panel->Add<Panel>();
    EXPECT_EQ(Clone(stored.Get())->Find("panel")->Get<Panel>()->size, Vector2(1260, 680));

    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    // A canvas in front of a camera takes the size of that camera's target, here 300 by 200, and
    // goes back to the screen's size as soon as its mode changes.
    const Asset<Target> target = Target::Make("target", {.width = 300, .height = 200});
    camera->SetTarget(target.Get());
    Canvas* canvas = MakeCanvas(CanvasMode::Camera, camera);
    EXPECT_EQ(canvas->Place().Rect()->SizeDelta(), Vector2(300, 200));
    canvas->SetMode(CanvasMode::Screen);
    EXPECT_EQ(canvas->Place().Rect()->Size(), Vector2(1280, 720));
    Vector3 corners[4];
    canvas->Place().Rect()->WorldCorners(corners);
    EXPECT_EQ(corners[0], Vector3());
    EXPECT_EQ(corners[2], Vector3(1280, 720));
}

TEST_F(CanvasPictures, TouchesFindTheFrontmostThatTakesThem) {
    Canvas *back = MakeCanvas(), *front = MakeCanvas();
    // Puts this canvas over the other one for the first two checks, whatever the variables are
    // called.
    back->sortingOrder = 1;
    SceneObject* a = Named(back->Host(), {100, 100, 200, 200}, "a");
    SceneObject* b = Named(a, {50, 50, 300, 50}, "b");
    Named(front->Host(), {0, 0, 1280, 720}, "under");
    EXPECT_EQ(At(160, 160), "b a under");
    // b reaches from 150 to 450 and a only from 100 to 300, so a child is also found outside its
    // parent until that parent clips.
    EXPECT_EQ(At(400, 160), "b under");
    front->sortingOrder = 2;
    EXPECT_EQ(At(160, 160), "under b a");
    front->Host()->SetActive(false);

    // An element lets touches through where it is clipped, or if takesTouches is false in it or its group, but not if it is only invisible.
    a->Add<ClipBox>();
    EXPECT_EQ(At(400, 160), "");
    EXPECT_EQ(At(160, 160), "b a");
    Group* group = b->Add<Group>();
    group->alpha = 0;
    EXPECT_EQ(At(160, 160), "b a");
    group->takesTouches = false;
    EXPECT_EQ(At(160, 160), "a");
    a->Get<Element>()->takesTouches = false;
    EXPECT_EQ(At(160, 160), "");
    // Both are switched on again, because the checks below need a and b to be found.
    a->Get<Element>()->takesTouches = group->takesTouches = true;

    // Touches also find elements that are mirrored, turned and have a z scale of 0.
    a->place.SetLocalScale({-1, 1, 0});
    a->place.SetLocalEuler({0, 0, 90});
    // Starts from a point in a's own space, with its middle at 0. There a reaches from -100 to
    // 100, and b covers y from -50 to 0. So y = -20 hits both, 20 hits only a, and 101 lies just
    // outside. With a z scale of 0 the full transform has no inverse, so the search can't rely on
    // one.
    const auto atLocal = [&](Vector3 local) {
        const Vector3 world = a->place.PointToWorld(local);
        return At(world.x, world.y);
    };
    EXPECT_EQ(atLocal({20, -20}), "b a");
    EXPECT_EQ(atLocal({20, 20}), "a");
    EXPECT_EQ(atLocal({20, 101}), "");
    // The object must be out of the search at once, without a frame in between.
    Destroy(b);
    EXPECT_EQ(atLocal({20, -20}), "a");
}

TEST_F(CanvasPictures, TouchesGoThroughTheCameraOfASheet) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    // An odd position and turn for the camera. Touches must come out as if the sheet lay flat on
    // the screen.
    camera->Host()->place.SetPosition({5, 6, 7});
    camera->Host()->place.SetEuler({20, 130, 10});
    Canvas* sheet = MakeCanvas(CanvasMode::Camera, camera);
    SceneObject* button = Named(sheet->Host(), {200, 300, 100, 50}, "button");
    EXPECT_EQ(At(210, 310), "button");
    EXPECT_EQ(At(190, 310), "");
    // Counts from the button's middle, which is at (250, 325): 210 - 250 = -40 and 310 - 325 =
    // -15. The check below goes the other way and has to arrive at that middle again.
    const Vector2 local = *Canvases::ToLocal(*button, {210, 310});
    EXPECT_NEAR(local.x, -40, 0.05f);
    EXPECT_NEAR(local.y, -15, 0.05f);
    const Vector2 point = Canvases::ToScreen(button->place.Position(), camera);
    EXPECT_NEAR(point.x, 250, 0.05f);
    EXPECT_NEAR(point.y, 325, 0.05f);
}

// Half-transparent images in a transparent target, shown and read back, look as if they were drawn directly.
TEST_F(CanvasPictures, TransparencySurvivesATarget) {
    // Red covers 0 to 100 and green 50 to 150, so there is a strip of each alone, a strip where
    // they overlap, and an empty rest.
    const auto draw = [](SceneObject* parent) {
        MakeArea(parent, {0, 0, 100, 100}, {1, 0, 0, 0.5f});
        MakeArea(parent, {50, 0, 100, 100}, {0, 1, 0, 0.5f});
    };
    SceneObject* screen = MakeCanvas()->Host();
    MakeArea(screen, {0, 0, 640, 720}, {0.2f, 0.4f, 0.9f});
    draw(MakeBox(screen, {100, 100, 200, 100}));

    const Asset<Target> target = Target::Make("target", {.width = 200, .height = 100});
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->isOrthographic = true;
    // White but fully transparent. If this colour leaked into the result, the picture would be too
    // light.
    camera->background = {1, 1, 1, 0};
    camera->SetTarget(target.Get());
    draw(MakeCanvas(CanvasMode::Camera, camera)->Host());
    auto* picture = MakeBox(screen, {100, 400, 200, 100})->Add<Picture>();
    picture->texture = Asset<Texture>(target.Get());
    Frames(2);
    // One point each in red alone, the overlap, green alone and the empty part. The same picture
    // is drawn directly at y = 100 and through the target at y = 400.
    for (float x : {120.0f, 175.0f, 230.0f, 280.0f}) {
        const Color32 direct = Shown(x, 150);
        EXPECT_TRUE(IsColor(Shown(x, 450), Maths::ToColor(direct))) << x;
    }
    const Asset<Texture> copy = Texture::Blank("copy", 200, 100);
    copy->ReadFrom(*target, {0, 0, 200, 100});
    // Read back, the red must be full red with half alpha, not red already darkened by its alpha.
    EXPECT_TRUE(IsColor(copy->PixelAt(20, 50), {1, 0, 0, 0.5f}));
    EXPECT_EQ(copy->PixelAt(190, 50).a, 0);
}

// Two pictures are composed one after the other in one step: the second must contain nothing of the first.
TEST_F(CanvasPictures, ComposesPicturesInOneCall) {
    const Asset<Target> target = Target::Make("target", {.width = 60, .height = 40});
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    // Keeps the camera out of ordinary frames, so it draws only when Render is called.
    camera->SetEnabled(false);
    camera->isOrthographic = true;
    camera->SetTarget(target.Get());
    // Draws count stripes, each 10 wide: the first in the given colour, the others in blue that
    // grows by 0.2 from one to the next. The canvas is destroyed at the end without a frame
    // passing, and the next call must not show it any more.
    const auto compose = [&](Color first, int count) {
        Canvas* canvas = MakeCanvas(CanvasMode::Camera, camera);
        for (int i = 0; i < count; ++i) MakeArea(canvas->Host(), {float(i) * 10, 0, 10, 40}, i == 0 ? first : Color(0, 0, float(i) / 5));
        camera->Render();
        const Asset<Texture> copy = Texture::Blank("copy", 60, 40);
        copy->ReadFrom(*target, {0, 0, 60, 40});
        Destroy(canvas->Host());
        return copy;
    };
    const auto one = compose({1, 0, 0}, 6), two = compose({0, 1, 0}, 3);
    EXPECT_TRUE(IsColor(one->PixelAt(5, 20), {1, 0, 0}));
    EXPECT_TRUE(IsColor(one->PixelAt(55, 39), {0, 0, 1}));
    EXPECT_TRUE(IsColor(two->PixelAt(5, 20), {0, 1, 0}));
    EXPECT_TRUE(IsColor(two->PixelAt(25, 0), {0, 0, 0.4f}));
    // The first picture had a blue stripe here. The second has only three stripes, which end at
    // 30, so this point must be empty.
    EXPECT_EQ(two->PixelAt(35, 20).a, 0);
}

// Effect layers inside a canvas: each layer's camera draws its own child objects, and nothing else draws these.
TEST_F(CanvasPictures, EachLayerShowsItsOwnEffectOnce) {
    SceneObject* screen = MakeCanvas()->Host();
    MakeArea(screen, {0, 0, 1280, 720}, {0, 0, 0.5f});
    const Color colors[] = {{1, 0, 0}, {0, 1, 0}};
    std::vector<Asset<Target>> targets;
    for (int i = 0; i < 2; ++i) {
        SceneObject* layer = MakeBox(screen, {float(i) * 640, 0, 640, 720}, "layer");
        targets.push_back(Target::Make("layer", {.width = 640, .height = 720}));
        auto* picture = MakeBox(layer, {0, 0, 640, 720})->Add<Picture>();
        picture->texture = Asset<Texture>(targets.back().Get());
        SceneObject* eye = MakeBox(layer, {0, 0, 640, 720}, "Camera");
        auto* camera = eye->Add<Camera>();
        camera->isOrthographic = true;
        camera->background = {0, 0, 0, 0};
        camera->SetTarget(targets.back().Get());
        SceneObject* view = MakeBox(eye, {0, 0, 640, 720}, "View");
        // Moves the view in front of its camera, which sits at the parent's depth.
        view->place.SetLocalPosition({0, 0, 100});
        MakeArea(view, {100, 100, 200, 200}, colors[i]);
    }
    Frames(2);
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(IsColor(Shown(float(i) * 640 + 200, 200), colors[i]));
        // Beside the coloured box the layer's target is transparent, so the blue behind it must
        // show through.
        EXPECT_TRUE(IsColor(Shown(float(i) * 640 + 400, 200), {0, 0, 0.5f}));
    }
}

TEST_F(CanvasPictures, GridsAndFittersPlaceTheirChildren) {
    SceneObject* screen = MakeCanvas()->Host();
    SceneObject* box = MakeBox(screen, {0, 0, 330, 200});
    auto* grid = box->Add<Grid>();
    // Three cells and two gaps take 320 of the 330 units, so a row holds three children. The
    // hidden child takes no cell: child 2 moves up to x = 110, and child 4 starts the second row,
    // with its top at 200 - 45 = 155.
    grid->cellSize = {100, 40};
    grid->spacing = {10, 5};
    for (int i = 0; i < 5; ++i) MakeBox(box, {});
    box->Child(1)->SetActive(false);
    Canvases::Prepare();
    const auto corner = [&](int i) {
        Vector3 corners[4];
        box->Child(i)->place.Rect()->WorldCorners(corners);
        return Vector2(corners[1]);
    };
    EXPECT_EQ(corner(0), Vector2(0, 200));
    EXPECT_EQ(corner(2), Vector2(110, 200));
    EXPECT_EQ(corner(4), Vector2(0, 155));
    grid->alignment = TextAnchor::LowerRight;
    // Filling downwards, four cells of 40 with gaps of 5 take 175 of 200, so the four visible
    // children form one column. At the lower right, the last one has its upper left corner at (330
    // - 100, 40).
    grid->fillsDown = true;
    Layouts::RunNow(*screen);
    EXPECT_EQ(corner(4), Vector2(230, 40));

    SceneObject* picture = MakeBox(screen, {0, 0, 300, 10});
    auto* fitter = picture->Add<AspectFitter>();
    // The width is kept and the height follows from it: 300 / 1.5 = 200. A new width of 600 gives
    // 400 at once, without a layout pass.
    fitter->SetRatio(1.5f);
    EXPECT_EQ(picture->place.Rect()->Size(), Vector2(300, 200));
    picture->place.Rect()->SetWidth(600);
    EXPECT_EQ(picture->place.Rect()->Size(), Vector2(600, 400));
}

TEST_F(CanvasPictures, WhatStandsStillIsNotDrawnAgainWhenSomethingBesideItIsSwitched) {
    SceneObject* screen = MakeCanvas()->Host();
    MakeArea(screen, {0, 0, 100, 100}, {1, 0, 0});
    SceneObject* empty = MakeBox(screen, {});
    Frames(3);
    // Begins with false, so that each round really switches the box. The frames before let the
    // first drawing pass, and after that nothing visible changes.
    for (const bool isOn : {false, true}) {
        empty->SetActive(isOn);
        Frames(1);
        EXPECT_EQ(Graphics::counts.draws, 0u) << isOn;
    }
}

// Changes a random tree at random. After each change, compares the rectangles with the plain formula.
TEST_F(CanvasPictures, RectanglesFollowTheFormula) {
    // What the formula needs for one rectangle. The parent is an index into the same list, -1 for
    // the root, at is the anchored position and size the size delta.
    struct Plain {
        int parent;
        Vector2 min, max, pivot, at, size;
    };
    std::mt19937 random(3);
    const auto number = [&](float least, float most) { return std::uniform_real_distribution<float>(least, most)(random); };
    const auto pair = [&](float least, float most) { return Vector2(number(least, most), number(least, most)); };
    std::vector<Plain> plain{{-1, {}, {}, {0.5f, 0.5f}, {}, {800, 600}}};
    std::vector<SceneObject*> objects{SceneObject::Create("root")};
    objects[0]->place.MakeRect().SetSizeDelta({800, 600});
    for (int i = 1; i < 40; ++i) {
        // The parent has a smaller index than the child, so it already exists, and the recursion
        // below ends at the root.
        plain.push_back({int(random() % i), {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, {100, 100}});
        objects.push_back(SceneObject::Create("child", objects[plain[i].parent]));
    }
    // The size is the delta plus the part of the parent between the anchors. With a parent 800
    // wide, anchors at 0.25 and 0.75 and a delta of 20, the width is 420. The lambda receives
    // itself as an argument in order to recurse.
    const auto sizeOf = [&](auto&& self, int i) -> Vector2 {
        const Plain& p = plain[i];
        return p.parent < 0 ? p.size : p.size + self(self, p.parent) * (p.max - p.min);
    };
    // Finds the pivot's position: the parent's pivot, plus the way from there to the point between
    // the anchors that the pivot marks, plus the anchored position.
    const auto placeOf = [&](auto&& self, int i) -> Vector2 {
        const Plain& p = plain[i];
        if (p.parent < 0) return p.at;
        const Vector2 outer = sizeOf(sizeOf, p.parent);
        return self(self, p.parent) + outer * (p.min + (p.max - p.min) * p.pivot - plain[p.parent].pivot) + p.at;
    };
    for (int round = 0; round < 2000; ++round) {
        // Leaves out index 0, so the root keeps its 800 by 600.
        const int i = 1 + int(random() % 39);
        Rectangle& rect = *objects[i]->place.Rect();
        Plain& p = plain[i];
        switch (random() % 7) {
            case 0: p.min = pair(0, 0.5f), p.max = pair(0.5f, 1), rect.SetAnchors(p.min, p.max); break;
            case 1: rect.SetPivot(p.pivot = pair(0, 1)); break;
            case 2: rect.SetAnchoredPosition(p.at = pair(-50, 50)); break;
            case 3: rect.SetSizeDelta(p.size = pair(-20, 200)); break;
            case 4: {
                const Vector2 size = pair(1, 300);
                rect.SetSize(size);
                // SetSize gives the full size, so the model takes off what the anchors add. A
                // width of 300 under a parent of 800 with anchors half of it apart is a delta of
                // -100.
                p.size = size - sizeOf(sizeOf, p.parent) * (p.max - p.min);
                break;
            }
            case 5: {
                // The upper corner stays where it is and has to be worked out from the old values.
                // With at = 0, size 100 and pivot 0.5 it lies at 50. An offset of -80 then gives
                // size 130 and at = -80 + 65 = -15, so the size must be set before the position.
                const Vector2 offset = pair(-100, 0), upper = p.at + p.size * (Vector2(1, 1) - p.pivot);
                rect.SetOffsetMin(offset);
                p.size = upper - offset;
                p.at = offset + p.size * p.pivot;
                break;
            }
            // The model doesn't change here, as a hidden object must still report the right
            // rectangle.
            default: objects[i]->SetActive(random() % 2); break;
        }
        // Looks at one object, often not the one just changed, so that a stale value in a child is
        // found. The others stay unread, and several changes can pile up on them before someone
        // asks.
        const int seen = int(random() % 40);
        const Vector2 size = sizeOf(sizeOf, seen), place = placeOf(placeOf, seen);
        ASSERT_NEAR(objects[seen]->place.Rect()->Width(), size.x, 0.05f);
        ASSERT_NEAR(objects[seen]->place.Rect()->Height(), size.y, 0.05f);
        ASSERT_NEAR(objects[seen]->place.Position().x, place.x, 0.05f);
        ASSERT_NEAR(objects[seen]->place.Position().y, place.y, 0.05f);
    }
}
