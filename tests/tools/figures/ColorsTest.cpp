/*
 * Compares the colours of the tools' own Raster with those of the game's shaders. Both draw the
 * same ball, from the same eye and with the same field of view, once for each of three stuffs. The
 * colours are then compared at two places of the ball, one well inside and one near its edge. The
 * scene stays the same throughout, so each ball is hidden before the next one is drawn.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/MeshShape.h"
#include "tests/tools/GameShaders.h"
#include "tools/figures/hair/Strands.h"
#include "tools/figures/painting/Raster.h"

using namespace tools;
using namespace tools::figures;

namespace {

struct FigureColors : GameShaders {};

// Makes a ball of radius 0.5 from 33 rings of 65 corners. The last corner of a ring lies on the
// first, so that the grid needs no special case where it closes.
Triangles Ball(Stuff stuff) {
    constexpr int rings = 32, corners = 64;
    Triangles ball;
    ball.surfaces.push_back({{.stuff = stuff}, {}});
    for (int ring = 0; ring <= rings; ++ring)
        for (int corner = 0; corner <= corners; ++corner) {
            // The first angle goes from the top to the bottom, the second once around.
            const float down = Maths::Pi * ring / rings, around = 2 * Maths::Pi * corner / corners;
            const Vector3 outward(std::sin(down) * std::sin(around), std::cos(down), std::sin(down) * std::cos(around));
            ball.at.push_back(outward * 0.5f);
            ball.normals.push_back(outward);
            ball.smooth.push_back(outward);
            ball.colors.push_back({0.9f, 0.6f, 0.5f, 0}), ball.uvs.push_back({0.5f, 0});
            // The last ring and the last corner of each ring only end squares and begin none.
            if (ring == rings || corner == corners) continue;
            // Corner b is right below a in the next ring. For the first square a is 0 and b is 65,
            // which gives the triangles 0, 65, 1 and 1, 65, 66.
            const uint32_t a = uint32_t(ring * (corners + 1) + corner), b = a + corners + 1;
            for (const uint32_t each : {a, b, a + 1, a + 1, b, b + 1}) ball.surfaces[0].indices.push_back(each);
        }
    return ball;
}

// Draws balls of skin, cloth and hair, with the light on their right.
TEST_F(FigureColors, AreThoseOfTheGame) {
    const Vector3 eye(0, 0, 3);
    constexpr float height = 1.2f;
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    // Half the height over the distance is 0.6 / 3 = 0.2, which makes a field of about 22.6
    // degrees. The camera thus sees the same height of 1.2 as the raster does.
    camera->fieldOfView = 2 * std::atan(height / 2 / eye.z) * Maths::ToDegrees;
    camera->Host()->place.SetLocalPosition(eye);
    camera->Host()->place.SetLocalRotation(Maths::LookRotation(-eye));
    for (const auto& [stuff, shader] : {std::pair(Stuff::Face, "Custom/Chr_Face_NoOutline"),
                                        {Stuff::Cloth, "Custom/Chr_Basic_NoOutline"},
                                        {Stuff::Hair, "Custom/Chr_Hair_NoOutline"}}) {
        const Triangles ball = Ball(stuff);
        Raster raster;
        raster.Begin(720, 720, {.eye = eye, .target = {}, .height = height, .light = {-1.3f, 0.78f, 0.2f}, .rim = {}});
        raster.Draw(ball);
        const Picture drawn = raster.Finish();

        const Asset<Mesh> mesh = Mesh::Make("ball");
        mesh->EditPositions() = ball.at, mesh->EditNormals() = ball.normals, mesh->EditCoordinates() = ball.uvs, mesh->EditColors() = ball.colors;
        mesh->SetTriangles(ball.surfaces[0].indices);
        const Asset<Material> material = Material::Make(shader);
        material->SetVector("_Light", {-0.5f, -0.3f, 0.2f, 0});  // the shader moves it aside
        // The raster gets no rim light either.
        material->SetFloat("_RimLightOn", 0);
        if (stuff == Stuff::Hair) material->SetTexture("_MainTex", TextureOf(StrandPicture()));
        auto* shape = SceneObject::Create("ball")->Add<MeshShape>();
        shape->SetMesh(mesh);
        shape->SetMaterial(material);
        // The shown pixels exist only after a frame. With 720 pixels for a height of 1.2, the
        // ball's radius is 300 pixels; the two places lie about 118 and 282 pixels from its
        // middle. Shown counts rows from below and the picture from above, hence 359 - y.
        Frames(1);
        // Cards have a lighter shade than the game.
        for (const auto& [x, y, tolerance] : {std::tuple(70, 95, 8), {-170, -225, 40}})
            EXPECT_TRUE(IsColor(Shown(640.5f + x, 360.5f + y), Maths::ToColor(drawn.At(360 + x, 359 - y)), tolerance)) << shader << ' ' << x;
        // Otherwise this ball would stay in the same place as the next one.
        shape->SetEnabled(false);
    }
}

}  // namespace
