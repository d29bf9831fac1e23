// A scene's colours reach the materials of registered objects, at most once a frame.
#include "chara/model/GlobalColorCtrl.h"

#include "engine/draw/MeshShape.h"
#include "tests/support/Recorder.h"

using namespace Ovra::Live;

namespace {

// Each test gets a fresh world with one GlobalColorCtrl and an empty object, top. Add hangs shapes
// below the current top, so one SetupObj(top, ...) registers them together.
struct SceneColors : World0 {
    void SetUp() override {
        World0::SetUp();
        colors = SceneObject::Create("colors")->Add<GlobalColorCtrl>();
        top = SceneObject::Create("stage");
        // _Irogae is 1 by default here; a test that wants a material left alone sets it to 0 on
        // that material.
        shader = Shader::Parse(
            "shader \"Test/Wall\"\ncolor _Color 1 1 1 1\nnumber _Irogae 1\npass\nvertex\n  void main() {}\nfragment\n  void main() {}\n", "test");
    }
    MeshShape* Add(const char* name, Asset<Material> material) {
        auto* shape = SceneObject::Create(name, top)->Add<MeshShape>();
        shape->SetMaterial(std::move(material));
        return shape;
    }
    Asset<Material> Paint(const char* name, const Color& color = {0.8f, 0.6f, 0.4f, 0.5f}) {
        const Asset<Material> material = Material::Make(shader.Get(), name);
        material->SetMainColor(color);
        return material;
    }
    // Setting the colour and asking for it are two steps. The materials are written by the next
    // frame, so callers follow this with Frames.
    void SetScene(const Color& color) {
        colors->SetLumethColor(color);
        colors->ApplyColor();
    }
    Asset<Shader> shader;
    GlobalColorCtrl* colors;
    SceneObject* top;
};

}  // namespace

TEST_F(SceneColors, MaterialsAreWrittenOnceForAnyNumberOfRequests) {
    const Asset<Material> wall = Paint("wall");
    Add("wall", wall);
    colors->SetupObj(top, GlobalColorCtrl::PlainObject, "", false);
    EXPECT_EQ(wall->MainColor(), Color(0.8f, 0.6f, 0.4f, 0.5f)) << "grey changes nothing";
    // The factor is twice the scene's colour: red becomes 0.8 * 2 * 1 = 1.6, while 0.6 * 2 * 0.5
    // leaves green as it was, and alpha isn't touched. If the second request multiplied again, red
    // would be 3.2.
    SetScene({1, 0.5f, 0.5f});
    SetScene({1, 0.5f, 0.5f});
    Frames(1);
    EXPECT_EQ(wall->MainColor(), Color(1.6f, 0.6f, 0.4f, 0.5f));
    wall->SetMainColor({0, 0, 0});
    Frames(1);
    EXPECT_EQ(wall->MainColor(), Color(0, 0, 0)) << "nobody has asked again";
    EXPECT_EQ(Shader::Global("_LumethColV"), (Vector4{2, 1, 1, 1}));
    // Grey is 0.5, the colour whose double is 1. Half of it gives a fade factor of 0.5, and 0.5
    // times the scene's (2, 1, 1) is (1, 0.5, 0.5).
    colors->fadeColor = GlobalColorCtrl::Grey * 0.5f;
    Frames(1);
    EXPECT_EQ(Shader::Global("_FadeLumethColV"), (Vector4{1, 0.5f, 0.5f, 1})) << "these go out every frame";
    // The material is black at this point and no frame follows, so 1.6 shows that registering
    // writes at once and starts from the remembered 0.8, not from the current colour.
    colors->SetupObj(top, GlobalColorCtrl::PlainObject, "", false);
    EXPECT_FLOAT_EQ(wall->MainColor().r, 1.6f) << "a new entry begins with the material's own colour";
    colors->RemoveObj(top);
    EXPECT_EQ(wall->MainColor(), Color(0.8f, 0.6f, 0.4f, 0.5f));
}

TEST_F(SceneColors, WhatKeepsItsColorAndWhatGetsItsOwnCopy) {
    const Asset<Material> wall = Paint("wall"), lamp = Paint("lamp_Const"), own = Paint("own");
    own->SetInt("_Irogae", 0);
    auto *a = Add("a", wall), *b = Add("b", wall);
    Add("c", lamp), Add("d", own);
    // With true as the last argument the shapes get copies: a and b shared wall before and share
    // one copy after, and SharedMaterial leads from the copy back to wall.
    colors->SetupObj(top, GlobalColorCtrl::PlainObject, "", true);
    EXPECT_EQ(a->FirstMaterial(), b->FirstMaterial());
    EXPECT_EQ(colors->SharedMaterial(top, a->FirstMaterial()), wall.Get());
    SetScene({1, 1, 1});
    Frames(1);
    EXPECT_EQ(a->FirstMaterial()->MainColor().r, 1.6f);
    for (const Asset<Material>& kept : {wall, lamp, own}) EXPECT_EQ(kept->MainColor().r, 0.8f) << kept->Name();
}

TEST_F(SceneColors, ScreensShareOneMaterial) {
    // Paint makes two separate materials here, so equal pointers afterwards mean that SetupObj has
    // put LED_Screen_mat in place of both.
    auto *left = Add("monitor_vj_left", Paint("screen")), *right = Add("monitor_vj_right", Paint("screen"));
    colors->SetupObj(top, GlobalColorCtrl::PlainObject, "", false);
    EXPECT_EQ(left->FirstMaterial(), right->FirstMaterial());
    EXPECT_EQ(left->FirstMaterial(), colors->LED_Screen_mat.Get());
}

TEST_F(SceneColors, CharactersTakeTheSlotsInTurn) {
    colors->useIdolColors = true;
    for (size_t i = 0; i < GlobalColorCtrl::Slots; ++i) colors->idolColors[i] = Color(float(i) / 10, 0, 0);
    std::vector<Asset<Material>> skins;
    for (int i = 0; i < 6; ++i) {
        top = SceneObject::Create("idol");
        Add("skin", skins.emplace_back(Paint("skin", {1, 1, 1})));
        colors->SetupObj(top, 0, "", false);
    }
    colors->ApplyColor();
    Frames(1);
    // Skins start white, so the slot's colour alone counts: slot 3 gives 0.3 * 2 = 0.6, and the
    // sixth character is back at slot 0.
    for (int i = 0; i < 6; ++i) EXPECT_FLOAT_EQ(skins[size_t(i)]->MainColor().r, float(i % 5) / 10 * 2) << i;
}

TEST_F(SceneColors, TheFirstControllerServes) {
    SceneObject::Create("second")->Add<GlobalColorCtrl>();
    Frames(1);
    EXPECT_EQ(GlobalColorCtrl::gcol, colors);
    // gcol is empty right after this although the second controller still exists, and the fade
    // global goes back to ones, which tint nothing.
    DestroyNow(colors->Host());
    EXPECT_FALSE(GlobalColorCtrl::gcol);
    EXPECT_EQ(Shader::Global("_FadeLumethColV"), (Vector4{1, 1, 1, 1}));
}
