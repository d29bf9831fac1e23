/*
 * Checks drawing into targets and what can be done with them afterwards. Cameras or a painter fill
 * a target, which is then shown on the screen, copied, or read back into a texture, and the pixels
 * are compared with worked out colours or depths. Where one camera shows what another has drawn,
 * their order decides that the target is filled first. The last tests cover temporary targets,
 * which are borrowed by their measures and handed back for reuse.
 */
#include "engine/draw/Target.h"

#include "engine/core/Maths.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Painter.h"
#include "engine/draw/SpriteShape.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class Targets : public Pictured {};

Asset<Texture> OneColor(Color32 color) {
    Asset<Texture> texture = Texture::Blank("color", 8, 8);
    texture->SetPixels(std::vector<Color32>(64, color));
    texture->Apply();
    return texture;
}

// Two half-transparent squares that overlap, and light added to a part of both.
void AddHalfClear(Batch& batch, Vector2 middle) {
    // Made on the first call and used again by the next, so the target and the screen get the same
    // pictures, and a difference between them can come only from the way through the target.
    static const Asset<Material> light = Material::Make("Engine/ParticleAdd");
    static const Asset<Texture> red = OneColor({255, 0, 0, 128}), white = OneColor({255, 255, 255, 64});
    batch.AddQuads(Square(middle, {100, 100}, {255, 255, 255, 255}), red);
    batch.AddQuads(Square(middle + Vector2(50, 0), {100, 100}, {0, 255, 0, 128}), nullptr);
    batch.AddQuads(Square(middle + Vector2(0, 50), {100, 100}, {255, 255, 255, 255}), white, light);
}

}  // namespace

TEST_F(Targets, ClearPicturesShowAsIfDrawnDirectly) {
    Asset<Target> target = Target::Make("layer", {.width = 400, .height = 400});
    Camera* inner = MakeFlatCamera(target);
    inner->order = -1;
    inner->layers = 1;
    inner->background = Color(0.5f, 0.5f, 0.5f, 0);  // fully transparent: the grey doesn't show
    struct InnerGroup : BatchGroup {
        // The outer camera has no target and so doesn't see this group; its content can reach the
        // screen through the target alone.
        bool IsSeenBy(const Camera& camera) const override { return camera.Target() != nullptr; }
    } content;
    content.toWorld = Maths::Translation({0, 0, 50});
    AddHalfClear(content.batch, {0, 0});

    Camera* outer = MakeFlatCamera();
    outer->background = Color(0.2f, 0.4f, 0.8f, 1);
    BatchGroup screen;
    screen.isOverAll = true;
    screen.batch.AddQuads(Square({300, 360}, {400, 400}, {255, 255, 255, 255}), target);
    AddHalfClear(screen.batch, {900, 360});
    // If the target is drawn with alpha 0, nothing of it shows, not even the added light.
    screen.batch.AddQuads(Square({300, 60}, {100, 100}, {255, 255, 255, 0}), target);
    Frames(1);

    EXPECT_TRUE(IsColor(Shown(120, 360), {0.2f, 0.4f, 0.8f}));
    // The six points cover the possible mixtures in turn: red alone, red under green, green alone,
    // red with light, all three, and light alone. The target is shown around x = 300 and the
    // direct drawing around 900, so equal offsets must show equal colours.
    for (const Vector2 at : {Vector2(-25, -25), Vector2(25, -25), Vector2(75, -25), Vector2(-25, 25), Vector2(25, 25), Vector2(-25, 75)}) {
        const Color direct = Maths::ToColor(Shown(900 + at.x, 360 + at.y));
        EXPECT_TRUE(IsColor(Shown(300 + at.x, 360 + at.y), direct, 3)) << at.x << ", " << at.y;
    }
    // Half of red over the background: 0.5 + 0.2 / 2 = 0.6 for red, 0.4 / 2 = 0.2 for green and
    // 0.8 / 2 = 0.4 for blue.
    EXPECT_TRUE(IsColor(Shown(875, 335), {0.6f, 0.2f, 0.4f}));
    EXPECT_TRUE(IsColor(Shown(300, 60), {0.2f, 0.4f, 0.8f}));

    // When the target is read back, the colours are divided by alpha.
    Asset<Texture> read = Texture::Blank("read", 400, 400);
    read->ReadFrom(*target, {0, 0, 400, 400});
    // The point is 25 left of and below the target's middle, in the red square alone. Its red is
    // held as 0.5 at alpha 0.5 and comes back as 1. At alpha 0 there is nothing to divide by, and
    // the result is zero.
    EXPECT_TRUE(IsColor(read->PixelAt(175, 175), {1, 0, 0, 0.5f}));
    EXPECT_TRUE(IsColor(read->PixelAt(5, 5), {0, 0, 0, 0}));
}

TEST_F(Targets, ComposeReadAndDestroyWithinOneCall) {
    const Color32 colors[] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 0, 255}, {0, 255, 255, 255}, {255, 0, 255, 255}};
    const auto compose = [&](int first, int count) {
        Asset<Target> target = Target::Make("work", {.width = 60, .height = 20, .depthBits = 0});
        Camera* camera = MakeFlatCamera(target);
        for (int i = 0; i < count; ++i) {
            auto* shape = SceneObject::Create("image", camera->Host())->Add<SpriteShape>();
            // The middles are 10 apart, starting at -25 from the centre of a target 60 wide, so
            // piece i is found at pixel 5 + 10 * i.
            shape->Host()->place.SetLocalPosition({-25 + 10.0f * float(i), 0, 10});
            shape->SetSprite(Sprite::Make("piece", OneColor(colors[(first + i) % 6]), {0, 0, 8, 8}, {0.5f, 0.5f}, 1));
        }
        // A disabled camera takes no part in the frames; Render draws it at once, within this
        // call.
        camera->SetEnabled(false);
        camera->Render();
        Asset<Texture> result = Texture::Blank("result", 60, 20);
        result->ReadFrom(*target, {0, 0, 60, 20});
        result->Apply();
        camera->SetTarget(nullptr);
        // The pieces are children of the camera's object and go with it. If they stayed, the
        // second picture would show the first one's sixth piece at a place that must be empty.
        Destroy(camera->Host());
        Destroy(target);
        return result;
    };
    Asset<Texture> first = compose(0, 6), second = compose(3, 5);
    for (int i = 0; i < 6; ++i) {
        EXPECT_EQ(first->PixelAt(5 + i * 10, 10), colors[i]);
        EXPECT_EQ(second->PixelAt(5 + i * 10, 10), i < 5 ? colors[(i + 3) % 6] : Color32());
    }
    Frames(1);
    EXPECT_EQ(Shown(640, 360), (Color32{0, 0, 0, 255})) << "what has been destroyed shows nowhere";
}

TEST_F(Targets, DepthGrowsFromTheNearPlaneAndCanBeShared) {
    Asset<Target> depth = Target::Make("depth", {.width = 64, .height = 64, .samples = 4, .format = TargetFormat::DepthAlone});
    // This target has no depth of its own and relies on the other one, so both have the same size
    // and number of samples.
    Asset<Target> color = Target::Make("color", {.width = 64, .height = 64, .depthBits = 0, .samples = 4});
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->nearDistance = 1;
    camera->farDistance = 1000;
    camera->SetTargets(color, depth);
    // The near square is made first. Without a depth test the green one, made later, could cover
    // it.
    MakeSquare({0, 0, 4}, {20, 20}, Colored("Engine/Solid", {1, 0, 0}));
    MakeSquare({0, 0, 8}, {40, 40}, Colored("Engine/Solid", {0, 1, 0}));
    Frames(1);
    EXPECT_TRUE(IsColor(color->PixelAt(32, 32), {1, 0, 0, 1})) << "the other's depth counts";

    Asset<Target> shown = Target::Make("shown", {.width = 64, .height = 64, .depthBits = 0});
    CopyPicture(depth, shown);
    // Depth is 0 at the near plane and close to 1 - near / distance beyond it, as the far plane is
    // so distant: at distance 4 that gives 0.75.
    EXPECT_NEAR(shown->PixelAt(32, 32).r / 255.0, 1 - 1.0 / 4, 0.01);

    // A camera whose two targets are the same depth target draws only depth.
    Asset<Target> alone = Target::Make("alone", {.width = 64, .height = 64, .format = TargetFormat::DepthAlone});
    auto* watcher = SceneObject::Create("depth camera")->Add<Camera>();
    watcher->nearDistance = 1;
    watcher->farDistance = 1000;
    watcher->clear = CameraClear::DepthOnly;
    watcher->SetTargets(alone, alone);
    Frames(1);
    CopyPicture(alone, shown);
    EXPECT_NEAR(shown->PixelAt(32, 32).r / 255.0, 1 - 1.0 / 4, 0.01);

    // A painter with the first camera's targets draws only what is nearer than the shapes in them.
    Painter painter(color, depth);
    painter.SetView(camera->MakeView());
    Asset<Material> blue = Colored("Engine/Solid", {0, 0, 1});
    ASSERT_TRUE(painter.SetPass(*blue));
    Asset<Mesh> quad = Mesh::Quad();
    // At distance 6 the quad is behind the red square at 4 and must leave it unchanged; the next
    // one, at 3, is in front of it.
    painter.DrawMesh(*quad, Maths::Translation({0, 0, 6}) * Maths::Scaling({20, 20, 1}));
    EXPECT_TRUE(IsColor(color->PixelAt(32, 32), {1, 0, 0, 1}));
    painter.DrawMesh(*quad, Maths::Translation({0, 0, 3}) * Maths::Scaling({1, 1, 1}));
    EXPECT_TRUE(IsColor(color->PixelAt(32, 32), {0, 0, 1, 1}));
    // The shader has no second pass, and SetPass reports that by returning false.
    EXPECT_FALSE(painter.SetPass(*blue, 1));
}

TEST_F(Targets, TemporariesAreLentByKind) {
    const TargetSpec spec{.width = 32, .height = 16, .depthBits = 0};
    Target* first = Target::Borrow(spec);
    Target* second = Target::Borrow(spec);
    EXPECT_NE(first, second);
    Target::Return(first);
    EXPECT_EQ(Target::Borrow(spec), first);
    Target::Return(first);
    Target::Return(second);
    // The first target is free again at this point, but one row more in height makes it another
    // kind, so it must not be lent.
    EXPECT_NE(Target::Borrow({.width = 32, .height = 17, .depthBits = 0}), first);
}

TEST_F(Targets, TemporariesDontPileUpWhileTheWindowChanges) {
    // These references don't keep the targets alive; they turn empty once a target is destroyed,
    // which the checks below rely on.
    const Ref<Target> returned = Target::Borrow({.width = 64, .height = 48}), lent = Target::Borrow({.width = 64, .height = 48});
    Target::Return(returned);
    Window::Resize(1281, 720);
    Frames(1);
    // The change of size clears away the idle target, while the lent one stays because its
    // borrower may still be using it.
    EXPECT_FALSE(returned);
    ASSERT_TRUE(lent);
    Target::Return(lent);
}
