// Small helpers of stages: smooth normals, clipped skies, a ring of colours.
#include "engine/core/SceneObject.h"
#include "engine/draw/MeshShape.h"
#include "live/stage/SkyGen.h"
#include "live/stage/SoftNormalGenComu.h"
#include "live/stage/SpeakerParticleCtrl.h"
#include "tests/support/Recorder.h"

using namespace Ovra::Live;

// The first two places are equal, so both get the unit vector between x and y, 1 / sqrt(2) =
// 0.7071 each. The third lies 0.00002 away, twice the tolerance, and keeps its own normal.
TEST(SoftNormals, AreTheMeanOfAllAtOnePlace) {
    const Vector3 places[] = {{1, 1, 1}, {1, 1, 1}, {1, 1.00002f, 1}}, normals[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    const std::vector<Vector4> soft = SoftNormalGenComu::SoftNormals(places, normals, 0.00001f);
    for (size_t i = 0; i < 2; ++i) {
        EXPECT_NEAR(soft[i].x, 0.7071f, 1e-4f);
        EXPECT_NEAR(soft[i].y, 0.7071f, 1e-4f);
    }
    EXPECT_EQ(soft[2].z, 1);
}

TEST(SpeakerRing, RunsThroughTheCompass) {
    std::array<Color, 8> colors;
    for (size_t i = 0; i < colors.size(); ++i) colors[i] = Color(float(i), 0, 0);
    // Each colour has two neighbouring vertices and two triangles: 8 * 2 = 16 vertices and 8 * 6 =
    // 48 indices. Vertex 5 therefore belongs to colour 5 / 2 = 2, a quarter of the way round.
    const Asset<Mesh> ring = SpeakerParticleCtrl::MakeRing(colors);
    EXPECT_EQ(ring->VertexCount(), 16u);
    EXPECT_EQ(ring->Triangles().size(), 48u);
    EXPECT_NEAR(ring->Positions()[5].x, -90, 1e-3f) << "the left";
    EXPECT_NEAR(ring->Coordinates()[5].x, 0, 1e-5f);
    EXPECT_EQ(ring->Colors()[5], colors[2]);
}

struct Skies : World0 {};

TEST_F(Skies, EndWhereTheFloorDoes) {
    const auto add = [](const char* name, std::vector<Vector3> corners, std::vector<uint32_t> triangles) {
        auto* shape = SceneObject::Create(name)->Add<MeshShape>();
        const Asset<Mesh> mesh = Mesh::Make(name);
        mesh->EditPositions() = std::move(corners);
        mesh->SetTriangles(std::move(triangles));
        shape->SetMesh(mesh);
        return shape->Host();
    };
    auto* maker = SceneObject::Create("maker")->Add<SkyGen>();
    maker->floor = add("floor", {{0, 0, 0}, {1, 0, 0}, {0, 0, 5}}, {0, 1, 2});
    // The floor reaches z = 5. Corners beyond it are pulled back to 5 with x and y kept, as (1, 1,
    // 9) becomes (1, 1, 5). The first triangle touches 5 and stays; the second has 8, 9 and 7, so
    // its indices collapse to one corner and the index count stays the same.
    maker->sky = add("sky", {{0, 0, 5}, {0, 1, 8}, {1, 1, 9}, {1, 2, 7}}, {0, 1, 2, 1, 2, 3});
    Frames(1);
    const Mesh& clipped = *maker->Host()->Find("sky2")->Get<MeshShape>()->mesh;
    EXPECT_EQ(clipped.Positions()[0].z, 5);
    EXPECT_EQ(clipped.Positions()[2], Vector3(1, 1, 5));
    EXPECT_EQ(clipped.Triangles(), (std::vector<uint32_t>{0, 1, 2, 1, 1, 1})) << "what lies behind altogether draws nothing";
}
