// Drawing order, stencil, fog and masks in small scenes, in targets of different resolutions and sample counts.
#include "engine/core/Maths.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Fog.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

// The stencil state is set by numbers of the material.
constexpr const char* StencilText = R"(shader "Test/Stencil"
color _Color 1 1 1 1
number _Ref 1
number _Test 8
number _Pass 0
pass
  cull off
  stencil ref _Ref test _Test pass _Pass
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(_Color.rgb, 1.0); }
)";

// Scale is relative to a target of 640 by 360 pixels. The tests place shapes and read colours in
// scene units, so the same expected colours hold for each combination of scale and samples.
struct Sharpness {
    int samples;
    float scale;
};

class DrawingModes : public Pictured, public ::testing::WithParamInterface<Sharpness> {
protected:
    void SetUp() override {
        Pictured::SetUp();
        target_ =
            Target::Make("target", {.width = int(640 * GetParam().scale), .height = int(360 * GetParam().scale), .samples = GetParam().samples});
        camera_ = MakeFlatCamera(target_);
        // Half of 360, so that one scene unit is one pixel at scale 1, which At relies on.
        camera_->halfHeight = 180;
        camera_->background = Color(0, 0, 0, 1);
    }
    // The colour at x and y, measured in units from the middle of the scene, which is 640 by 360.
    Color32 At(float x, float y) {
        // The first call draws the frame and keeps its pixels, and later calls only look them up.
        // A test must therefore finish its scene before its first At, because later changes would
        // not show.
        if (pixels_.empty()) {
            Frames(1);
            CopyPicture(target_, nullptr);  // puts it on the screen, for people who look at the test
            pixels_ = target_->Pixels();
        }
        // Row 0 is the bottom of the scene. At scale 0.5 the target is 320 wide, so At(-300, 0)
        // reads row 90, column 10, which is index 90 * 320 + 10.
        return pixels_[size_t((y + 180) * GetParam().scale) * target_->Width() + size_t((x + 320) * GetParam().scale)];
    }

    Asset<Target> target_;
    Camera* camera_;
    std::vector<Color32> pixels_;
};

}  // namespace

TEST_P(DrawingModes, OpaqueByDepthThenTheRestByOrderQueueAndDistance) {
    MakeSquare({0, 0, 50}, {200, 200}, Colored("Engine/Solid", {0, 0, 1}));
    MakeSquare({60, 0, 40}, {100, 100}, Colored("Engine/Solid", {0, 1, 0}));
    const auto clear = [](Vector3 middle, Color color, int queue, int order) {
        MeshShape* shape = MakeSquare(middle, {60, 60}, Colored("Engine/UnlitClear", color));
        shape->FirstMaterial()->SetQueue(queue);
        shape->sortingOrder = order;
    };
    // Transparent shapes are sorted by sortingOrder, then by queue, then from far to near.
    clear({-60, 60, 20}, {1, 0, 0, 0.5f}, 3000, 0);
    // Order and queue are equal, so the farther white comes first: blue turns to (0.5, 0.5, 1),
    // and half red over that gives (0.75, 0.25, 0.5).
    clear({-60, 60, 30}, {1, 1, 1, 0.5f}, 3000, 0);
    clear({-60, -60, 20}, {1, 0, 0, 0.5f}, 3000, 0);
    // The later queue outweighs distance: red is blended first, giving (0.5, 0, 0.5), then the
    // farther white, giving (0.75, 0.5, 0.75).
    clear({-60, -60, 30}, {1, 1, 1, 0.5f}, 3001, 0);
    clear({60, 70, 20}, {1, 0, 0, 0.5f}, 3600, 0);
    // The higher sortingOrder outweighs the lower queue, so white again comes after red and the
    // result is (0.75, 0.5, 0.75).
    clear({60, 70, 30}, {1, 1, 1, 0.5f}, 2990, 1);
    // Transparent shapes are tested against depth, though they write none.
    clear({0, -70, 60}, {1, 0, 0, 1}, 3000, 2);

    EXPECT_TRUE(IsColor(At(-300, 0), {0, 0, 0}));
    EXPECT_TRUE(IsColor(At(-20, 0), {0, 0, 1}));
    EXPECT_TRUE(IsColor(At(60, 0), {0, 1, 0}));
    EXPECT_TRUE(IsColor(At(-60, 60), {0.75f, 0.25f, 0.5f}));
    EXPECT_TRUE(IsColor(At(-60, -60), {0.75f, 0.5f, 0.75f}));
    EXPECT_TRUE(IsColor(At(60, 80), {0.75f, 0.5f, 0.75f}));
    EXPECT_TRUE(IsColor(At(0, -70), {0, 0, 1}));
}

TEST_P(DrawingModes, StencilByNumbersOfTheMaterial) {
    const Asset<Shader> shader = Shader::Parse(StencilText, "test");
    Asset<Material> mark = Material::Make(shader.Get()), inside = Material::Make(shader.Get());
    mark->SetMainColor({0, 0, 1});
    mark->SetFloat("_Pass", 2);
    // The mark has to be drawn first, as the other square tests the stencil that the mark leaves
    // behind. The queues force this although the mark is farther away.
    mark->SetQueue(2001);
    inside->SetMainColor({1, 0, 0});
    inside->SetInt("_Test", 3);
    inside->SetQueue(2002);
    MakeSquare({-50, 0, 50}, {100, 100}, mark);
    // Covers x from -50 to 50, but the mark ends at 0. So it shows at -25 and is missing at 25,
    // where nothing set the stencil.
    MakeSquare({0, 0, 40}, {100, 50}, inside);
    EXPECT_TRUE(IsColor(At(-80, 0), {0, 0, 1}));
    EXPECT_TRUE(IsColor(At(-25, 0), {1, 0, 0}));
    EXPECT_TRUE(IsColor(At(25, 0), {0, 0, 0}));
}

TEST_P(DrawingModes, FogFadesWithDistance) {
    // Fog grows evenly from distance 20 to 60. The square at 10 keeps its red, the one at 40 is
    // (40 - 20) / (60 - 20) = half fogged, and the one at 80 is all fog colour.
    Fog::Set({0, 0, 1}, 20, 60);
    Fog::SetOn(true);
    MakeSquare({-100, 0, 10}, {50, 50}, Colored("Engine/Unlit", {1, 0, 0}));
    MakeSquare({0, 0, 40}, {50, 50}, Colored("Engine/Unlit", {1, 0, 0}));
    MakeSquare({100, 0, 80}, {50, 50}, Colored("Engine/Unlit", {1, 0, 0}));
    EXPECT_TRUE(IsColor(At(-100, 0), {1, 0, 0}));
    EXPECT_TRUE(IsColor(At(0, 0), {0.5f, 0, 0.5f}));
    EXPECT_TRUE(IsColor(At(100, 0), {0, 0, 1}));
    // Fog is set for the whole program, not for a scene, so it is turned off again. This has to
    // follow the first At, which draws the frame.
    Fog::SetOn(false);
}

TEST_P(DrawingModes, MasksInMasksAndTurnedClips) {
    // A mask picture shaped like a frame: its middle is transparent.
    Asset<Texture> frame = Texture::Blank("frame", 4, 4);
    // Only pixels 5, 6, 9 and 10, the inner two by two, get alpha 0. Stretched over 160 units,
    // each pixel is 40 wide, so the hole reaches from -40 to 40 around the mask's middle.
    for (int i = 0; i < 16; ++i) frame->SetPixel(i % 4, i / 4, {255, 255, 255, uint8_t(i % 4 == 0 || i % 4 == 3 || i < 4 || i > 11 ? 255 : 0)});
    frame->SetFilter(TextureFilter::Point);
    frame->Apply();

    BatchGroup group;
    group.toWorld = Maths::Translation({0, 0, 20});
    const uint16_t quad[] = {0, 1, 2, 0, 2, 3};
    group.batch.PushMask(Square({-100, 0}, {160, 160}, {}), quad, frame);
    // Without a picture the whole quad lets things through. Only what lies in both masks shows:
    // the outer covers x from -180 to -20 and the inner from -140 to 20, which leaves -140 to -20
    // without the hole.
    group.batch.PushMask(Square({-60, 0}, {160, 160}, {}), quad, nullptr);
    group.batch.AddQuads(Square({-100, 0}, {300, 300}, {255, 0, 0, 255}), nullptr);
    group.batch.PopMask();
    group.batch.AddQuads(Square({-170, 0}, {10, 10}, {0, 255, 0, 255}), nullptr);
    group.batch.PopMask();
    group.batch.AddQuads(Square({-100, 0}, {10, 10}, {0, 0, 255, 255}), nullptr);

    ClipRectangle turned;
    // A square of side 100 turned by 45 degrees reaches 70.7 units along the axes. So (60, 0) from
    // its middle is inside and (45, 45) is outside, the opposite of an unturned square.
    const auto corners = Square({120, 0}, {100, 100}, {}, 45);
    for (int i = 0; i < 4; ++i) turned.corners[i] = corners[i].position;
    group.batch.PushClip(turned);
    group.batch.AddQuads(Square({120, 0}, {200, 200}, {255, 255, 0, 255}), nullptr);
    group.batch.PopClip();

    EXPECT_TRUE(IsColor(At(-165, 40), {0, 0, 0})) << "outside the inner mask";
    EXPECT_TRUE(IsColor(At(-170, 0), {0, 1, 0})) << "inside the outer mask again";
    EXPECT_TRUE(IsColor(At(-100, 30), {0, 0, 0})) << "the outer mask's clear middle";
    EXPECT_TRUE(IsColor(At(-100, 60), {1, 0, 0}));
    EXPECT_TRUE(IsColor(At(-10, 0), {0, 0, 0}));
    EXPECT_TRUE(IsColor(At(-100, 0), {0, 0, 1})) << "after all masks";
    EXPECT_TRUE(IsColor(At(120, 60), {1, 1, 0}));
    EXPECT_TRUE(IsColor(At(120 + 45, 45), {0, 0, 0}));
    EXPECT_TRUE(IsColor(At(120 + 60, 0), {1, 1, 0}));
}

INSTANTIATE_TEST_SUITE_P(Targets, DrawingModes,
                         ::testing::Values(Sharpness{1, 0.5f}, Sharpness{1, 1}, Sharpness{1, 1.5f}, Sharpness{4, 0.5f}, Sharpness{4, 1},
                                           Sharpness{4, 1.5f}),
                         [](const auto& info) {
                             // Test names may hold only letters, digits and underscores, so the
                             // scale is written without its point: 1.5 with 4 samples becomes
                             // 4Samples15.
                             return std::to_string(info.param.samples) + "Samples" + std::to_string(int(info.param.scale * 10));
                         });
