// Unchanged pictures aren't drawn again, and no change is missed.
#include "engine/draw/DryRun.h"

#include "engine/draw/Copy.h"
#include "engine/draw/Painter.h"
#include "engine/draw/SpriteShape.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

// The colour depends on a global value and a value of the material, and the channels written
// depend on a state of the material, so that a change of each can be tested by itself.
constexpr const char* FadingText = R"(shader "Test/Fading"
texture _MainTex white
global _TestFade
number _Blue 0
number _Mask 15
pass
  cull off
  depthtest off
  colormask _Mask
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(_TestFade.x, 1.0, _Blue, 1.0); }
)";
// The colour changes though nobody sets anything. The factor 7 enlarges the step from frame to
// frame, since red is read back in only 256 levels.
constexpr const char* TimedText = R"(shader "Test/Timed"
texture _MainTex white
pass
  cull off
vertex
  void main() { gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0)); }
fragment
  void main() { Result = vec4(fract(Time.x * 7.0), 0.0, 0.0, 1.0); }
)";

// Rewrites the same texture object, so whatever already refers to it has to notice the new content
// without being given a new texture.
void Paint(Texture& texture, Color32 color) {
    texture.SetPixels(std::vector<Color32>(size_t(texture.Width()) * texture.Height(), color));
    texture.Apply();
}

// A picture without cameras: masks, textures, a target, a material, a mesh and a sprite.
class DryRuns : public Pictured {
protected:
    // The mesh and the sprite are added to the batch, since there is no camera that would draw
    // them. The three frames at the end let the picture settle before a test expects frames
    // without draws.
    void SetUp() override {
        Pictured::SetUp();
        Paint(*texture_, {255, 0, 0, 255});
        mesh_ = MakeSquare({400, 600, 0}, {100, 100}, Colored("Engine/Unlit", {0, 0, 1}));
        mesh_->SetMesh(Mesh::Quad());
        sprite_ = SceneObject::Create("sprite")->Add<SpriteShape>();
        sprite_->Host()->place.SetLocalPosition({600, 600, 0});
        sprite_->Host()->place.SetLocalScale({100, 100, 1});
        sprite_->SetSprite(Sprite::Make("sprite", texture_));

        const uint16_t quad[] = {0, 1, 2, 0, 2, 3};
        group_.isOverAll = true;
        group_.batch.PushMask(Square({200, 200}, {150, 150}, {}), quad, texture_);
        group_.batch.AddQuads(Square({200, 200}, {200, 200}, {255, 255, 255, 255}), texture_);
        group_.batch.PushMask(Square({200, 200}, {80, 80}, {}), quad, texture_);
        group_.batch.AddQuads(Square({200, 200}, {200, 200}, {0, 0, 255, 255}), nullptr);
        group_.batch.PopMask();
        group_.batch.PopMask();
        group_.batch.AddQuads(Square({400, 200}, {100, 100}, {255, 255, 255, 255}), target_);
        group_.batch.AddQuads(Square({600, 200}, {100, 100}, {255, 255, 255, 255}), nullptr, fading_);
        group_.batch.AddShape(*mesh_);
        group_.batch.AddShape(*sprite_);
        Frames(3);
    }

    Asset<Texture> texture_ = Texture::Blank("texture", 4, 4);
    Asset<Target> target_ = Target::Make("target", {.width = 4, .height = 4});
    Asset<Shader> shader_ = Shader::Parse(FadingText, "test");
    // Members are initialised in the order of their declaration, so shader_ must stay above this
    // line.
    Asset<Material> fading_ = Material::Make(shader_.Get());
    MeshShape* mesh_ = nullptr;
    SpriteShape* sprite_ = nullptr;
    // Declared last and therefore destroyed first, while the textures and the material that its
    // batch uses still exist.
    BatchGroup group_;
};

}  // namespace

TEST_F(DryRuns, WhatStandsStillIsNotDrawnAgain) {
    const std::vector<Color32> before = Window::ReadPicture();
    for (int frame = 0; frame < 70; ++frame) {  // if these frames were drawn, unused targets would be freed meanwhile
        Frames(1);
        EXPECT_EQ(Graphics::counts.draws, 0u) << frame;
    }
    EXPECT_TRUE(Window::ReadPicture() == before);

    // The content of the scene is unchanged here, only the screen was painted over. The next frame
    // must notice that and restore the picture instead of skipping its draws.
    CopyPicture(texture_, nullptr);  // draws over the screen outside a frame
    EXPECT_FALSE(Window::ReadPicture() == before);
    Frames(1);
    EXPECT_TRUE(Window::ReadPicture() == before);
}

// Makes one change after another and nothing is undone, so each must be visible on top of those
// before it. The order of the entries matters: the camera is made by one and disabled by the next,
// and the target is painted green before it is cleared to blue.
TEST_F(DryRuns, EachChangeShowsInTheNextFrame) {
    // Lies above group_ because of its order. It is empty at first, so the steps that fill and
    // clear it test a group that begins and stops having content.
    BatchGroup other;
    other.isOverAll = true;
    other.order = 1;
    Camera* camera = nullptr;
    const struct {
        const char* name;
        std::function<void()> make;
    } changes[] = {
        {"pixels written in place", [&] { Paint(*texture_, {0, 255, 0, 255}); }},
        {"a target drawn by hand", [&] { CopyPicture(texture_, target_); }},
        {"a target cleared by hand",
         [&] {
             const Color blue(0, 0, 1, 1);
             Painter(target_).Clear(&blue, true);
         }},
        {"a material's value", [&] { fading_->SetFloat("_Blue", 1); }},
        {"a material's state", [&] { fading_->SetInt("_Mask", 9); }},
        {"a value of all shaders", [&] { Shader::SetGlobal("_TestFade", Vector4{1, 0, 0, 0}); }},
        {"a shape moved", [&] { mesh_->Host()->place.SetLocalPosition({450, 600, 0}); }},
        {"a shape dimmed", [&] { sprite_->color = {1, 1, 1, 0.5f}; }},
        {"a mesh refilled",
         [&] {
             // Moves the corners away from the mesh's origin, so the square grows by half while
             // its object stays where it is.
             for (Vector3& corner : mesh_->OwnMesh()->EditPositions()) corner = corner * 1.5f;
         }},
        {"another thing on top", [&] { other.batch.AddQuads(Square({900, 300}, {50, 50}, {255, 255, 0, 255}), nullptr); }},
        {"that thing gone", [&] { other.batch.Clear(); }},
        {"a camera", [&] { camera = MakeFlatCamera(), camera->background = {0, 0, 1, 1}; }},
        {"the camera gone", [&] { camera->SetEnabled(false); }},
        {"the window's size", [&] { Window::Resize(960, 540); }},
        {"the window's turn", [&] { Screen::SetTurn(90); }},
    };
    std::vector<Color32> before = Window::ReadPicture();
    for (const auto& [name, make] : changes) {
        make();
        Frames(1);
        const std::vector<Color32> seen = Window::ReadPicture();
        // Shows that the change was noticed at all. After a change of the window's size the two
        // pictures also differ in their number of pixels.
        EXPECT_FALSE(seen == before) << name;
        // The frame after Spoil serves as reference: if the frame before it had kept anything
        // stale, the two pictures would differ. It is also what the next change is compared with.
        DryRun::Spoil();
        Frames(1);
        before = Window::ReadPicture();
        EXPECT_TRUE(seen == before) << name;
    }
}

TEST_F(DryRuns, TimeInAShaderGoesOn) {
    const Asset<Shader> clock = Shader::Parse(TimedText, "test");
    const Asset<Material> timed = Material::Make(clock.Get());
    // The vertex colour can stay empty, as the shader computes its colour from the time alone.
    group_.batch.AddQuads(Square({900, 600}, {50, 50}, {}), nullptr, timed);
    for (int frame = 0; frame < 3; ++frame) {
        // Read before the frame is run, so that each round compares two neighbouring frames. A
        // frame skipped as unchanged would leave the red as it was.
        const Color32 before = Shown(900, 600);
        Frames(1);
        EXPECT_NE(Shown(900, 600).r, before.r);
    }
}
