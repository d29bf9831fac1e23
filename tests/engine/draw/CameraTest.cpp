/*
 * Draws small scenes with one or two cameras and reads pixels back to see what reached the screen
 * or a target. The squares are placed in units of one pixel around the middle of the picture, so a
 * square at x = 200 is looked for at 640 + 200 = 840. Changes to a camera or shape show up with
 * the next frame, which is why the checks follow a call of Frames. Watcher adds its entries to the
 * shared trace, from which the order of the hooks is read.
 */
#include "engine/draw/Camera.h"

#include "engine/core/Maths.h"
#include "engine/draw/Copy.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class Cameras : public Pictured {};

// The three switches let one component play several parts: shown copies the camera's target to the
// screen, takes asks for the finished picture, and writes passes that picture on.
class Watcher : public SceneBehaviour, public CameraHooks, public DrawnHook {
    COMPONENT(Watcher, SceneBehaviour)
public:
    void BeforeCamera(Camera& camera) override {
        trace.push_back("before");
        EXPECT_EQ(Camera::Current(), &camera);
    }
    void AfterCamera(Camera& camera) override {
        trace.push_back("after");
        if (!shown) return;
        // A hook may remove the camera's target and set it again. PictureSize must not change meanwhile.
        Target* target = camera.Target();
        camera.SetTarget(nullptr);
        EXPECT_EQ(camera.PictureSize(), target->Size());
        // A null destination is the screen.
        CopyPicture(target, nullptr);
        camera.SetTarget(target);
    }
    bool TakesPicture() const override { return takes; }
    void OnPicture(Camera&, Target& source, Target* destination) override {
        trace.push_back("picture");
        // If nothing is copied, the destination stays black; the camera's picture isn't passed on
        // by itself.
        if (writes) CopyPicture(&source, destination);
    }
    void BeforeDrawnBy(Camera&) override { trace.push_back("drawn"); }
    bool shown = false, takes = false, writes = false;
};

}  // namespace
DESCRIBE(Watcher)

TEST_F(Cameras, PointsInThePicturesMeasure) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->Host()->place.SetPosition({10, 5, -3});
    camera->Host()->place.SetEuler({10, 30, 0});
    const auto closeTo = [](Vector3 a, Vector3 b) { return Maths::Length(a - b) < 0.01f; };
    // The first round measures in pixels of the window, the second in those of a target with
    // another shape.
    for (int round = 0; round < 2; ++round) {
        const Vector2 size = round ? Vector2(300, 200) : Vector2(1280, 720);
        Asset<Target> target = Target::Make("small", {.width = 300, .height = 200});
        camera->SetTarget(round ? target : nullptr);
        const Vector3 ahead = camera->Place().PointToWorld({0, 0, 7});
        // A point straight ahead falls on the middle of the picture, and z keeps its distance from
        // the camera, 7.
        EXPECT_TRUE(closeTo(camera->WorldToScreen(ahead), {size.x / 2, size.y / 2, 7}));
        EXPECT_TRUE(closeTo(camera->WorldToView(ahead), {0.5f, 0.5f, 7}));
        const Vector3 point(size.x * 0.8f, size.y * 0.1f, 12);
        const Vector3 world = camera->ScreenToWorld(point);
        EXPECT_TRUE(closeTo(camera->WorldToScreen(world), point));
        const Ray ray = camera->RayThrough({point.x, point.y});
        // The cross product vanishes if the point lies on the ray, so both ways from picture to
        // world must agree.
        EXPECT_LT(Maths::Length(Maths::Cross(world - ray.origin, ray.direction)), 0.01f);
        camera->isOrthographic = true;
        EXPECT_TRUE(closeTo(camera->WorldToScreen(camera->ScreenToWorld(point)), point));
        // Set back, as the next round starts with the perspective checks again.
        camera->isOrthographic = false;
    }
}

TEST_F(Cameras, DrawInTheirOrderAndSeeTheirLayers) {
    Camera* second = MakeFlatCamera();
    Camera* first = MakeFlatCamera();
    // The lower order puts this camera first, although it was made last.
    first->order = -1;
    first->background = Color(0, 0, 1, 1);
    // The value is a set of bits: 1 stands for layer 0, and the 2 below for layer 1.
    first->layers = 1;
    // Keeps the colours that the first camera has drawn.
    second->clear = CameraClear::DepthOnly;
    second->layers = 2;
    second->Host()->SetTag("MainCamera");
    MakeSquare({0, 0, 10}, {100, 100}, Colored("Engine/Solid", {1, 0, 0}));
    MakeSquare({30, 0, 50}, {100, 100}, Colored("Engine/Solid", {0, 1, 0}))->Host()->SetLayer(1);
    Frames(1);
    EXPECT_EQ(Camera::All(), (std::vector<Camera*>{first, second}));
    EXPECT_EQ(Camera::Main(), second);
    EXPECT_TRUE(IsColor(Shown(10, 10), {0, 0, 1}));
    EXPECT_TRUE(IsColor(Shown(600, 360), {1, 0, 0}));
    // Both squares cover this point and the red one is nearer. Green wins only because the depth
    // was cleared between the cameras.
    EXPECT_TRUE(IsColor(Shown(660, 360), {0, 1, 0})) << "the second camera's depth is its own";
    Destroy(first->Host());
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(10, 10), {0, 0, 0})) << "the screen starts black, whatever the cameras clear";
    EXPECT_EQ(Camera::All().size(), 1u);
}

TEST_F(Cameras, HooksAroundTheDrawing) {
    Asset<Target> target = Target::Make("small", {.width = 64, .height = 64});
    Camera* camera = MakeFlatCamera(target);
    camera->background = Color(0, 1, 0, 1);
    auto* watcher = camera->Host()->Add<Watcher>();
    watcher->shown = true;
    Frames(1);
    EXPECT_EQ(Traced(), "before drawn after");
    // The target has just 64 x 64 pixels, so a point near the corner is filled only if the copy is
    // stretched.
    EXPECT_TRUE(IsColor(Shown(1270, 710), {0, 1, 0})) << "a copied picture fills the screen, whatever its size";

    watcher->shown = false;
    watcher->takes = true;
    camera->SetTarget(nullptr);
    Frames(1);
    EXPECT_EQ(Traced(), "before drawn after picture");
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 0, 0})) << "nothing was written";
    watcher->writes = true;
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 1, 0}));
    // Traced() empties the trace as it reads, but the last frame's entries were never read and
    // would spoil the next check.
    trace.clear();
    watcher->SetEnabled(false);
    Frames(1);
    EXPECT_EQ(Traced(), "");

    // If a camera's target is destroyed, the camera must not draw on the screen instead.
    camera->SetTarget(target);
    Destroy(target);
    Frames(1);
    // The camera's background is green, so black shows that it has drawn nothing here.
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 0, 0}));
}

TEST_F(Cameras, ReplacementsDrawTheirOwnKindWithTheShapesValues) {
    const Asset<Shader> shader = Shader::Parse(R"(shader "Test/Flat"
tag RenderType Opaque
color _Color 1 1 1 1
pass
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(_Color.bgr, 1.0); }
)",
                                               "test");
    Camera* camera = MakeFlatCamera();
    MeshShape* opaque = MakeSquare({0, 0, 10}, {100, 100}, Colored("Engine/Solid", {1, 0, 0}));
    MakeSquare({200, 0, 10}, {100, 100}, Colored("Engine/UnlitClear", {1, 0, 0}));
    camera->SetReplacement(shader, "RenderType");
    Frames(1);
    // The shader swaps red and blue, so blue proves both that the replacement drew the square and
    // that it got the red of the square's own material.
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 0, 1}));
    // The second square's shader has no matching RenderType, so it isn't drawn at all.
    EXPECT_TRUE(IsColor(Shown(840, 360), {0, 0, 0}));
    opaque->FirstMaterial()->SetMainColor({0, 1, 0});
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 1, 0}));
    camera->SetReplacement(nullptr, "");
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(840, 360), {1, 0, 0}));
}

TEST_F(Cameras, ShadersKnowThePixelsOfAPictureWithOtherMeasures) {
    const Asset<Shader> shader = Shader::Parse(R"(shader "Test/Pixels"
tag RenderType Opaque
pass
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(PictureSize.xyz / 255.0, 1.0); }
)",
                                               "test");
    Asset<Target> target = Target::Make("coarse", {.width = 120, .height = 80, .samples = 4}),
                  shown = Target::Make("shown", {.width = 8, .height = 8});
    // The pixels reported to shaders now differ from the target's own 120 x 80.
    target->SetDevicePixels(60, 40);
    MakeFlatCamera(target)->SetReplacement(shader, "RenderType");
    MakeSquare({0, 0, 10}, {120, 80}, Colored("Engine/Solid", {1, 0, 0}));
    Frames(1);
    CopyPicture(target, shown);
    // The shader writes the measures as a colour: width 60, height 40 and 4 samples. The square
    // fills the whole target, so shrinking the picture doesn't change the value.
    EXPECT_EQ(shown->PixelAt(4, 4), (Color32{60, 40, 4, 255}));
}

TEST_F(Cameras, ShapesAreVisibleWhereverACameraLooks) {
    Camera* camera = MakeFlatCamera();
    // The camera draws no layer, and the shape has no material either; being visible depends only
    // on lying within the camera's view.
    camera->layers = 0;
    MeshShape* shape = MakeSquare({0, 0, 10}, {100, 100}, nullptr);
    shape->SetMaterials({});
    EXPECT_FALSE(shape->IsVisible());
    Frames(1);
    EXPECT_TRUE(shape->IsVisible());
    shape->Host()->place.SetPosition({5000, 0, 10});
    Frames(1);
    EXPECT_TRUE(shape->IsVisible()) << "it was in the last frame";
    Frames(1);
    EXPECT_FALSE(shape->IsVisible());
    shape->Host()->place.SetPosition({0, 0, 10});
    Frames(1);
    shape->SetEnabled(false);
    // Disabling takes effect at once, without waiting for a frame.
    EXPECT_FALSE(shape->IsVisible());
}
