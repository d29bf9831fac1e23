/*
 * Checks that a scene in steady motion allocates no memory. It puts squares, a sprite, a line,
 * particles, a skinned shape, a screen batch and two cameras together, while Busy draws more from
 * its camera hooks. A lambda changes the scene, runs one frame and adds up the allocations in
 * between. Thirty frames run first so that buffers can grow to their final size; the next ten must
 * then count zero.
 */
#include "engine/draw/Commands.h"
#include "engine/draw/LineShape.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SkinnedShape.h"
#include "engine/draw/SpriteShape.h"
#include "tests/support/Allocations.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class SteadyFrames : public Pictured {};

// In each frame, its camera hooks fill a command list, then fill and draw a mesh.
class Busy : public SceneBehaviour, public CameraHooks {
    COMPONENT(Busy, SceneBehaviour)
public:
    // The list is attached to the first camera at BeforeOpaque, so it has to be filled before that
    // moment. Clearing comes first, or the 50 draws would pile up from frame to frame.
    void BeforeCamera(Camera&) override {
        commands->Clear();
        for (MeshShape* shape : shapes) commands->Draw(shape, material);
    }
    // Builds a zigzag of 20 vertices. From the third on, a vertex forms a triangle with the two
    // before it: i = 2 adds 0, 1, 2, which makes 18 triangles in the end.
    void AfterCamera(Camera&) override {
        ribbon->Clear();
        for (int i = 0; i < 20; ++i) {
            ribbon->EditPositions().push_back({float(i), float(i % 2) * 10, 5});
            if (i > 1)
                for (int corner = 2; corner >= 0; --corner) ribbon->EditTriangles().push_back(uint32_t(i - corner));
        }
        Painter painter;
        if (painter.SetPass(*material)) painter.DrawMesh(*ribbon, Matrix());
    }
    std::vector<MeshShape*> shapes;
    Asset<Commands> commands = Commands::Make();
    Asset<Material> material = Colored("Engine/Solid", {1, 1, 0});
    Asset<Mesh> ribbon = Mesh::Make();
};

}  // namespace
DESCRIBE(Busy)

TEST_F(SteadyFrames, AllocateNothing) {
    Camera* camera = MakeFlatCamera();
    Camera* second = MakeFlatCamera(Target::Make("small", {.width = 100, .height = 100, .samples = 4}));
    // This camera draws before the other one, yet Camera::Main() must still return the tagged one.
    second->order = -1;
    auto* busy = camera->Host()->Add<Busy>();
    camera->Attach(*busy->commands, CameraMoment::BeforeOpaque);
    camera->Host()->SetTag("MainCamera");
    for (int i = 0; i < 50; ++i)
        busy->shapes.push_back(MakeSquare({float(i * 10), 0, 50}, {20, 20}, Colored(i % 2 ? "Engine/Unlit" : "Engine/UnlitClear", {1, 0, 0})));
    auto* sprite = SceneObject::Create("sprite")->Add<SpriteShape>();
    sprite->SetSprite(Sprite::Make("all", Texture::Blank("picture", 100, 100)));
    sprite->Host()->place.SetLocalPosition({-200, 100, 50});
    sprite->Host()->place.SetLocalScale({100, 100, 1});
    auto* line = SceneObject::Create("line")->Add<LineShape>();
    line->SetPoints({{-300, 200, 50}, {300, 200, 50}, {300, 100, 50}});
    line->SetWidth(4, 12);
    auto* particles = SceneObject::Create("particles")->Add<Particles>();
    // With such short lives about 50 particles exist at a time, and some form and vanish
    // throughout the measured frames.
    particles->lifeMin = particles->lifeMax = 0.1f;
    particles->rate = 500;
    particles->sizeMin = particles->sizeMax = 5;
    particles->formRadius = 50;
    particles->Host()->place.SetLocalPosition({0, -200, 50});

    SceneObject* bone = SceneObject::Create("bone");
    auto* skinned = SceneObject::Create("skinned")->Add<SkinnedShape>();
    Asset<Mesh> mesh = Mesh::Quad();
    mesh->EditWeights().resize(4);
    mesh->AddBlendFrame("wide", {100, std::vector<Vector3>(4, Vector3(10, 0, 0)), {}, {}});
    skinned->SetMesh(mesh);
    skinned->bones = {bone};
    skinned->SetMaterial(Colored("Engine/Figure", {1, 1, 1}));

    BatchGroup canvas;
    canvas.isOverAll = true;
    size_t allocated = 0;
    // Moves, recolours or refills something of several kinds, so a frame can't pass by merely
    // repeating the last one. The count starts before these changes, so they must not allocate
    // either.
    const auto frame = [&](int i) {
        const size_t before = AllocationCount();
        bone->place.SetLocalPosition({float(i), 0, 50});
        skinned->SetBlendWeight(0, float(i));
        busy->shapes[0]->FirstMaterial()->SetMainColor({float(i) / 100, 0, 0});
        busy->shapes[1]->Host()->place.SetLocalPosition({float(i), 0, 20});
        canvas.batch.Clear();
        for (int row = 0; row < 20; ++row) canvas.batch.AddQuads(Square({100, float(row * 20 + i)}, {50, 10}, {255, 255, 255, 255}), nullptr);
        Frames(1);
        EXPECT_EQ(Camera::Main(), camera);
        allocated += AllocationCount() - before;
    };
    for (int i = 0; i < 30; ++i) frame(i);
    // Drops what the warming up has allocated; from here on the same buffers must suffice.
    allocated = 0;
    for (int i = 30; i < 40; ++i) frame(i);
    EXPECT_EQ(allocated, 0u);
}
