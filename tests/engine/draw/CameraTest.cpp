#include "engine/draw/Camera.h"

#include "engine/draw/MeshShape.h"
#include "tests/support/Pictures.h"

namespace {

class CameraPictures : public Pictured {};

MeshShape* MakeQuad(Vector3 at, float size, const Color& color, std::string_view shader = "Engine/Solid") {
    SceneObject* object = SceneObject::Create("quad");
    object->place.SetLocalPosition(at);
    object->place.SetLocalScale({size, size, 1});
    auto* shape = object->Add<MeshShape>();
    shape->SetMesh(Mesh::Quad());
    Asset<Material> material = Material::Make(shader);
    material->SetMainColor(color);
    shape->SetMaterial(material);
    return shape;
}

}  // namespace

TEST_F(CameraPictures, NearThingsCoverFarOnes) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->background = Color(0, 0, 1, 1);
    MakeQuad({0, 0, 5}, 2, {1, 0, 0});
    MakeQuad({0.5f, 0, 4}, 1, {0, 1, 0});
    Frames(1);
    EXPECT_TRUE(IsColor(Shown(20, 20), {0, 0, 1}));
    EXPECT_TRUE(IsColor(Shown(560, 360), {1, 0, 0}));
    EXPECT_TRUE(IsColor(Shown(700, 360), {0, 1, 0}));
}
