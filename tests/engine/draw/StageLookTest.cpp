// A small stage with all kinds of shapes from engine/draw, mainly for people to look at.
#include "engine/core/Maths.h"
#include "engine/draw/Fog.h"
#include "engine/draw/LineShape.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SkinnedShape.h"
#include "engine/draw/SpriteShape.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class StageLooks : public Pictured {};

// A skittle, 1.6 high: a round shape around a chain of four bones.
Asset<Mesh> MakeSkittle() {
    // The profile is swept around the vertical axis as 41 rings of 33 vertices. Both loops run to
    // the end value, so the last vertex of a ring lies where its first one does, and the triangles
    // need no wrapping index.
    constexpr int Rings = 40, Corners = 32;
    Asset<Mesh> mesh = Mesh::Make("skittle");
    // Gives the radius at height t, from 0 at the foot to 1 at the top. The wider of belly and
    // head wins: at 0.28 the belly gives 0.30 + 0.036 = 0.336, at 0.85 the head gives 0.19. The
    // max keeps the root's argument from going negative outside the head.
    const auto radius = [](float t) {
        const float belly = 0.30f * std::exp(-std::pow((t - 0.28f) / 0.22f, 2.0f)),
                    head = 0.19f * std::sqrt(std::max(0.0f, 1 - std::pow((t - 0.85f) / 0.15f, 2.0f)));
        // Both ends shrink to radius 0, which closes the shape. Below the foot the radius turns
        // negative on purpose of the slope: at t = 0 it is (0.1 + 0.1) / 0.032 = 6.25, so the
        // normals there point steeply down.
        return t < 0.02f ? t * 10 : t > 0.995f ? 0.0f : std::max(belly + 0.05f * (1 - t), head);
    };
    for (int ring = 0; ring <= Rings; ++ring)
        for (int corner = 0; corner <= Corners; ++corner) {
            const float t = float(ring) / Rings, turn = float(corner) / Corners * 2 * Maths::Pi,
                        slope = (radius(t + 0.01f) - radius(t - 0.01f)) / (0.02f * 1.6f);
            const Vector3 out(std::cos(turn), 0, std::sin(turn));
            mesh->EditPositions().push_back(out * radius(t) + Vector3(0, t * 1.6f, 0));
            // Where the shape widens upwards the normal tilts down, and where it narrows the
            // normal tilts up. The slope must be measured in units of height, hence the factor 1.6
            // in its divisor.
            mesh->EditNormals().push_back(Maths::Normalize(out - Vector3(0, slope, 0)));
            mesh->EditColors().push_back(t > 0.68f ? Color(1, 0.87f, 0.78f) : t > 0.62f ? Color(1, 1, 1) : Color(0.95f, 0.35f, 0.5f));
            // The whole part picks a bone, the fraction is the share of the next: halfway up, 1.5
            // gives bones 1 and 2 half each. At the top the value is 3, and the min keeps the
            // second index within the four bones.
            const float at = t * 3;
            BoneWeights weights;
            weights.bones = {uint16_t(at), uint16_t(std::min(int(at) + 1, 3)), 0, 0};
            weights.weights = {1 - (at - std::floor(at)), at - std::floor(at), 0, 0};
            mesh->EditWeights().push_back(weights);
        }
    auto& triangles = mesh->EditTriangles();
    for (uint32_t ring = 0; ring < Rings; ++ring)
        for (uint32_t corner = 0; corner < Corners; ++corner) {
            const uint32_t a = ring * (Corners + 1) + corner, b = a + Corners + 1;
            triangles.insert(triangles.end(), {a, b, a + 1, a + 1, b, b + 1});
        }
    // A bind pose takes a vertex from the mesh into the space of its bone. The spacing of 1.6 / 3
    // must match the one in MakeFigure, or even an unbent figure would be distorted.
    for (int bone = 0; bone < 4; ++bone) mesh->EditBindPoses().push_back(Maths::Translation({0, float(bone) * -1.6f / 3, 0}));
    return mesh;
}

// Bones are children of one another, so the bend adds up: with 7 degrees the last bone is turned
// by 21. The first one stays upright on the root. They are pushed in the order that the mesh's
// bone indices expect.
SkinnedShape* MakeFigure(const Asset<Mesh>& mesh, Vector3 at, float bend) {
    SceneObject* root = SceneObject::Create("figure");
    root->place.SetPosition(at);
    auto* shape = root->Add<SkinnedShape>();
    shape->SetMesh(mesh);
    shape->SetMaterial(Colored("Engine/Figure", {1, 1, 1}));
    SceneObject* parent = root;
    for (int bone = 0; bone < 4; ++bone) {
        parent = SceneObject::Create("bone", parent);
        parent->place.SetLocalPosition({0, bone ? 1.6f / 3 : 0, 0});
        parent->place.SetLocalEuler({0, 0, bone ? bend : 0});
        shape->bones.push_back(parent);
    }
    return shape;
}

Asset<Texture> MakeGlow() {
    Asset<Texture> glow = Texture::Blank("glow", 64, 64);
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x) {
            const float far = std::hypot(float(x) - 31.5f, float(y) - 31.5f) / 32;
            // Without the max, squaring would make the corners light up again: there far is about
            // 1.39, and (-0.39)² would still give an alpha of 39.
            glow->SetPixel(x, y, {255, 255, 255, uint8_t(255 * std::pow(std::max(0.0f, 1 - far), 2.0f))});
        }
    glow->Apply();
    return glow;
}

}  // namespace

TEST_F(StageLooks, FiguresLightsAndFog) {
    auto* fog = SceneObject::Create("fog")->Add<SceneFog>();
    fog->SetEnabled(false);
    fog->color = Color(0.16f, 0.1f, 0.32f);
    fog->start = 3;
    fog->end = 14;
    fog->SetEnabled(true);
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->background = Color(0.16f, 0.1f, 0.32f, 1);
    camera->fieldOfView = 40;
    camera->Host()->place.SetPosition({0, 1.4f, -4.5f});
    camera->Host()->place.LookAt({0, 0.85f, 0});

    MeshShape* floor = MakeSquare({0, 0, 4}, {30, 20}, Colored("Engine/Unlit", {0.5f, 0.42f, 0.75f}));
    floor->Host()->place.SetEuler({90, 0, 0});
    Asset<Mesh> skittle = MakeSkittle();
    // The figures stand in an arc: the middle one is upright and nearest to the camera, the outer
    // ones are further back and lean by up to 14 degrees per bone.
    for (int i = 0; i < 5; ++i) MakeFigure(skittle, {float(i - 2) * 0.95f, 0, std::abs(float(i - 2)) * 0.9f}, float(i - 2) * 7);

    Asset<Texture> glow = MakeGlow();
    auto* sparks = SceneObject::Create("sparks")->Add<Particles>();
    sparks->Host()->place.SetPosition({0, 0, 1.5f});
    sparks->Host()->place.SetEuler({-90, 0, 0});
    Asset<Material> light = Material::Make("Engine/ParticleAdd");
    light->SetMainTexture(glow);
    sparks->SetMaterial(light);
    sparks->rate = 120;
    sparks->formRadius = 2.2f;
    sparks->lifeMin = 1.5f, sparks->lifeMax = 3;
    sparks->speedMin = 0.4f, sparks->speedMax = 1;
    sparks->sizeMin = 0.05f, sparks->sizeMax = 0.16f;
    sparks->fadeIn = 0.2f, sparks->fadeOut = 0.5f;
    sparks->startColor.steps = {{1, 0.8f, 0.4f}, {1, 0.5f, 0.7f}, {0.5f, 0.8f, 1}};
    // Runs the sparks ahead for longer than their longest life of 3, so that the picture shows a
    // full cloud and not its first few sparks.
    sparks->Simulate(4);

    auto* ring = SceneObject::Create("ring")->Add<LineShape>();
    std::vector<Vector3> points;
    // The 65th point falls on the first again, which closes the ellipse.
    for (int i = 0; i <= 64; ++i)
        points.push_back({std::cos(float(i) / 32 * Maths::Pi) * 2.6f, 0.02f, 0.8f + std::sin(float(i) / 32 * Maths::Pi) * 1.6f});
    ring->SetPoints(points);
    ring->SetWidth(0.05f, 0.05f);
    ring->SetColors({1, 0.9f, 0.5f}, {1, 0.5f, 0.8f});

    auto* moon = SceneObject::Create("moon")->Add<SpriteShape>();
    moon->SetSprite(Sprite::Make("moon", glow, {0, 0, 64, 64}, {0.5f, 0.5f}, 32));
    moon->color = Color(1, 0.95f, 0.8f);
    moon->Host()->place.SetPosition({1.9f, 2.6f, 5});
    Frames(2);

    EXPECT_TRUE(IsColor(Shown(20, 700), {0.16f, 0.1f, 0.32f}));
    // This point lies below the middle of the picture, on the coat, whose red exceeds its green by
    // 0.6, about 153 of 255. The margin of 60 leaves room for shading.
    const Color32 coat = Shown(640, 280);
    EXPECT_GT(coat.r, coat.g + 60) << "the middle figure stands before the lights";
}
