/*
 * Compares the tools' picture of a room with the game's own drawing of it. One room is lit and
 * turned into a mesh, which rooms::Take draws on one side and the shader "Room/Surface" on the
 * other. Both get the same mesh, light and camera, so a difference can only come from how they
 * draw.
 */
#include "tools/rooms/Camera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshShape.h"
#include "tests/tools/GameShaders.h"

using namespace tools;

namespace {

struct RoomPictures : GameShaders {};

TEST_F(RoomPictures, LookAsInTheGame) {
    // A lit wall, and a glossy floor whose light is stored in its corners.
    rooms::Room room{.paints = {{.color = {0.9f, 0.7f, 0.5f}}, {.color = {0.4f, 0.5f, 0.8f}, .gloss = 0.6f}},
                     .bulbs = {{rooms::Lamps, {1, 2, 1}, 0.1f, 1}}};
    room.form.planes.push_back({{-4, 0, 3}, {1, 0, 0}, {0, 1, 0}, 8, 4, 0, {{0, 0, 8, 4}}});
    room.form.Flat(1, {-4, 0, -3}, {4, 0, -3}, {4, 0, 3}, {-4, 0, 3}, {0, 1, 0});
    const std::vector<rooms::BakedMesh> meshes{rooms::MakeLitMesh("room", room.form, Maths::Translation({}), rooms::Light(room, rooms::OfRooms))};
    // Lights that aren't set stay at zero, so only the lamps shine.
    rooms::Lit strengths{};
    strengths[rooms::Lamps] = {1.5f, 1.3f, 1};
    const std::vector<rooms::DrawnMesh> drawn{rooms::DrawMesh(meshes[0], strengths)};
    const rooms::Camera camera{{0, 1.4f, -3}, {0, 1, 3}, 50};
    Picture taken(1280, 720, {0, 0, 0, 255});
    taken.Cover(rooms::Take(rooms::View(meshes, camera, taken.width, taken.height), drawn).picture);

    const Asset<Material> material = Material::Make("Room/Surface");
    material->SetTexture("_LightTex", TextureOf(drawn[0].light));
    auto* shape = SceneObject::Create("room")->Add<MeshShape>();
    shape->SetMesh(drawn[0].mesh);
    shape->SetMaterial(material);
    auto* eye = SceneObject::Create("camera")->Add<::Camera>();
    eye->fieldOfView = camera.field;
    eye->Host()->place.SetLocalPosition(camera.at);
    // The room's camera holds the point it looks at, while the rotation needs a direction.
    eye->Host()->place.SetLocalRotation(Maths::LookRotation(camera.look - camera.at));
    Frames(1);
    // Compares 18 rows of 16 pixels. Rows of the picture count from above and those of the screen
    // from below, so row 20 is found at 699.5; the half meets the middle of the pixel.
    for (int y = 20; y < 720; y += 40)
        for (int x = 20; x < 1280; x += 80)
            EXPECT_TRUE(IsColor(Shown(float(x) + 0.5f, float(719 - y) + 0.5f), Maths::ToColor(taken.At(x, y)))) << x << ", " << y;
}

}  // namespace
