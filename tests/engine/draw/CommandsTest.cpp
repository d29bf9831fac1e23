#include "engine/draw/Commands.h"

#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class CommandLists : public Pictured {};

// Fills a command list before its camera draws, as CharacterDrawManager does.
class Filler : public SceneBehaviour, public CameraHooks {
    COMPONENT(Filler, SceneBehaviour)
public:
    void BeforeCamera(Camera&) override {
        if (fill) fill();
    }
    std::function<void()> fill;
};

}  // namespace
DESCRIBE(Filler)

TEST_F(CommandLists, EachCameraDrawsTheFillItFinds) {
    // Shapes without materials still count as visible, but only the command list draws them.
    MeshShape* left = MakeSquare({-50, 0, 50}, {80, 80}, nullptr);
    MeshShape* right = MakeSquare({50, 0, 50}, {80, 80}, nullptr);
    left->SetMaterials({});
    right->SetMaterials({});

    Asset<Target> pictures[2];
    Camera* cameras[2];
    Asset<Commands> commands = Commands::Make("figures");
    for (int i = 0; i < 2; ++i) {
        pictures[i] = Target::Make("picture", {.width = 200, .height = 100});
        cameras[i] = MakeFlatCamera(pictures[i]);
        cameras[i]->order = float(i);
        cameras[i]->layers = 2;  // layers don't matter to commands
        cameras[i]->background = Color(0, 0, 0, 1);
        cameras[i]->Attach(*commands, CameraMoment::BeforeOpaque);
    }
    // The second camera's hook fills the list, so the first camera draws what was filled in the frame before.
    Asset<Material> material = Colored("Engine/Solid", {1, 0, 0});
    auto* filler = cameras[1]->Host()->Add<Filler>();
    filler->fill = [&] {
        commands->Clear();
        commands->Draw(left->IsVisible() ? left : nullptr, material);
        commands->Draw(right->IsVisible() ? right : nullptr, material);
    };
    const auto at = [&](int picture, int x) { return pictures[picture]->PixelAt(x, 50); };
    const Color red(1, 0, 0), black(0, 0, 0);
    Frames(1);
    EXPECT_TRUE(IsColor(at(0, 50), black));
    EXPECT_TRUE(IsColor(at(1, 50), red));

    // A new colour of the material is visible at the next draw, even if the command list was filled before the change.
    material->SetMainColor({0, 1, 0});
    right->Host()->SetActive(false);
    Frames(1);
    EXPECT_TRUE(IsColor(at(0, 50), {0, 1, 0}));
    EXPECT_TRUE(IsColor(at(0, 150), black)) << "hidden since the list was filled";
    EXPECT_TRUE(IsColor(at(1, 150), black));

    filler->fill = nullptr;  // the list keeps its commands
    Destroy(left->Host());
    Frames(1);
    EXPECT_TRUE(IsColor(at(0, 50), black));
    EXPECT_TRUE(IsColor(at(1, 50), black));

    right->Host()->SetActive(true);
    filler->fill = [&] { commands->Clear(), commands->Draw(right, material); };
    Frames(1);
    EXPECT_TRUE(IsColor(at(1, 150), {0, 1, 0}));
    cameras[1]->Detach(*commands);
    Frames(1);
    EXPECT_TRUE(IsColor(at(0, 150), {0, 1, 0}));
    EXPECT_TRUE(IsColor(at(1, 150), black));
}

TEST_F(CommandLists, OwnMaterialsAreTheListThatEverybodyReads) {
    Asset<Material> shared = Colored("Engine/Solid", {1, 0, 0});
    shared->SetName("skin");
    MeshShape* shape = MakeSquare({0, 0, 50}, {80, 80}, shared);
    Material* own = shape->OwnMaterial();
    ASSERT_TRUE(own);
    EXPECT_EQ(own->Name(), "skin (Instance)");
    EXPECT_EQ(shape->OwnMaterial(), own);
    EXPECT_EQ(shape->FirstMaterial(), own);
    own->SetMainColor({0, 0, 1});
    EXPECT_EQ(shared->MainColor(), Color(1, 0, 0));

    Asset<Commands> commands = Commands::Make();
    commands->Draw(shape, shape->FirstMaterial());
    Camera* camera = MakeFlatCamera();
    camera->layers = 0;
    camera->Attach(*commands, CameraMoment::BeforeTransparent);
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 0, 1}));

    Ref<Material> watched = own;
    DestroyNow(shape->Host());
    EXPECT_FALSE(watched);
    EXPECT_TRUE(shared);
}
