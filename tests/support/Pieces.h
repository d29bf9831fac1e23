// Small things to draw in tests.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/MeshShape.h"

// A flat rectangle that faces an unrotated camera.
inline MeshShape* MakeSquare(Vector3 middle, Vector2 size, Asset<Material> material) {
    SceneObject* object = SceneObject::Create("square");
    object->place.SetLocalPosition(middle);
    object->place.SetLocalScale({size.x, size.y, 1});
    auto* shape = object->Add<MeshShape>();
    // The mesh is made at the first call and shared by all later squares; their sizes lie in the
    // objects' scales.
    static const Asset<Mesh> quad = Mesh::Quad();
    shape->SetMesh(quad);
    shape->SetMaterial(std::move(material));
    return shape;
}

inline Asset<Material> Colored(std::string_view shader, const Color& color) {
    Asset<Material> material = Material::Make(shader);
    material->SetMainColor(color);
    return material;
}

// One world unit is one unit of the camera's PictureSize(); (0, 0) lies in the middle.
inline Camera* MakeFlatCamera(Target* target = nullptr) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->isOrthographic = true;
    // Only what lies 1 to 101 units in front of the camera is drawn, so a square at the camera's
    // own depth is cut off.
    camera->nearDistance = 1;
    camera->farDistance = 101;
    camera->SetTarget(target);
    return camera;
}

// Turns the corners around the middle, counterclockwise if y points up. With middle (10, 0), size
// (4, 2) and 90 degrees, the first corner's offset (-2, -1) becomes (1, -2), so it lands at (11,
// -2). The last member of each vertex runs from (0, 0) to (1, 1) and doesn't turn with it.
inline std::array<BatchVertex, 4> Square(Vector2 middle, Vector2 size, Color32 color, float degrees = 0) {
    const float c = std::cos(degrees * 0.0174533f), s = std::sin(degrees * 0.0174533f);
    std::array<BatchVertex, 4> corners;
    const Vector2 signs[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    for (int i = 0; i < 4; ++i) {
        const Vector2 p = size * signs[i] / 2;
        corners[i] = {{middle.x + p.x * c - p.y * s, middle.y + p.x * s + p.y * c}, color, (signs[i] + Vector2(1, 1)) / 2};
    }
    return corners;
}

// Draws a batch like a canvas does.
struct BatchGroup : DrawGroup {
    bool IsOverAll() const override { return isOverAll; }
    int SortingOrder() const override { return order; }
    // The translation is in elements 12 to 14, so this is where the batch's origin lies in the
    // world, not the centre of its vertices.
    Vector3 Middle() const override { return {toWorld.m[12], toWorld.m[13], toWorld.m[14]}; }
    // The camera may be null; the batch is only told whether there is one.
    void Draw(const Camera* camera, const View&) override { batch.Draw(toWorld, camera != nullptr); }

    Batch batch;
    Matrix toWorld;
    bool isOverAll = false;
    int order = 0;
};
