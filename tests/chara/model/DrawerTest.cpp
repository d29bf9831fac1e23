/*
 * Checks how a figure is drawn: its passes and outlines, merged parts, colours, draw info, shaders
 * and mesh changes. The fixture builds a small figure with a head and a body, whose material and
 * shader names decide how each part is treated. Draw then creates the drawer for it, so shapes
 * that a test adds must be there before. After that the tests count draw commands or read
 * materials and meshes directly. Most colours set on the drawer or the scene reach the materials
 * only when a frame has run.
 */
#include "chara/model/CharacterDrawer.h"

#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/MeshModify.h"
#include "chara/model/SoftNormalGen.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/EyeTracking.h"
#include "engine/data/AssetKinds.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Commands.h"
#include "tests/support/Pictures.h"

using namespace Ovra;
using namespace Ovra::ModelLib;
using Live::GlobalColorCtrl;

namespace {

struct PartSpec {
    const char *material, *shader;
};

// Each part consists of two triangles.
SkinnedShape* AddShape(SceneObject* group, const std::string& name, std::vector<PartSpec> parts) {
    // Part i becomes sub-mesh i with material i and has four vertices of its own. Part 1, for
    // example, owns vertices 4 to 7 and the triangles 4, 5, 6 and 5, 7, 6. That is why tests read
    // index 0 for the first part and index 4 for the second.
    auto* shape = SceneObject::Create(name, group)->Add<SkinnedShape>();
    Asset<Mesh> mesh = Mesh::Make(name);
    std::vector<Asset<Material>> materials;
    for (uint32_t i = 0; i < parts.size(); ++i) {
        for (Vector3 corner : {Vector3(0, 0, 0), {0, 1, 0}, {1, 0, 0}, {1, 1, 0}}) {
            // Parts lie one unit behind each other in z, so no two of them share a place.
            mesh->EditPositions().push_back(corner + Vector3(0, 0, float(i)));
            mesh->EditNormals().push_back({0, 0, -1});
            // Each vertex hangs half on bone 0 and half on bone 1, which is why two bones per
            // vertex are enough for these meshes.
            mesh->EditWeights().push_back({{0, 1}, {0.5f, 0.5f}});
        }
        mesh->SetTriangles({i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 1, i * 4 + 3, i * 4 + 2}, int(i));
        materials.push_back(Material::Make(std::string_view(parts[i].shader), parts[i].material));
    }
    shape->SetMesh(mesh);
    shape->SetMaterials(materials);
    return shape;
}

class FigureDrawers : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        manager_ = SceneObject::Create("manager")->Add<CharacterManager>();
        scene_ = SceneObject::Create("colours")->Add<GlobalColorCtrl>();
        root_ = SceneObject::Create("figure");
        head_ = SceneObject::Create("obj_head_GP", root_);
        body_ = SceneObject::Create("obj_body_GP", root_);
        // In all 8 parts: hair 1, face 2, eyes 2 and body 3. Only the lace is transparent, which
        // leaves 7 for the opaque pass.
        AddShape(head_, "hair", {{"mat_hair", "Custom/Chr_Hair"}});
        AddShape(head_, "face", {{"mat_face_a", "Custom/Chr_Face"}, {"mat_line", "Custom/Chr_Line"}});
        AddShape(head_, "eyes", {{"mat_eye_r", "Custom/CharEye"}, {"mat_eye_l", "Custom/CharEye"}});
        AddShape(body_, "body", {{"mat_skin_a", "Custom/Chr_Basic"}, {"mat_cloth", "Custom/Chr_Basic"}, {"mat_lace_alp", "Custom/Chr_Basic_Alpha"}});
    }
    // Has to run before Count, Outlines or Of, which all use drawer_. The draw info is taken from
    // the head and body as they are at this moment.
    CharacterDrawer& Draw() {
        drawer_ = root_->Add<CharacterDrawer>();
        joint_->EyeTarget = SceneObject::Create("eye target")->Add<EyeTracking>();
        CharacterSoul soul("001mir");
        soul.create_common();
        // The blue of 1 is compared with the usual skin in the colour test below.
        soul.skinColor = Color(0.5f, 231 / 255.0f, 1);
        drawer_
            ->CreateAsync(3, root_, "001mir", soul, head_, body_, joint_, CharacterDrawInfo::CreateFromModel(*head_),
                          CharacterDrawInfo::CreateFromModel(*body_))
            .RunToEnd();
        camera_ = SceneObject::Create("camera")->Add<Camera>();
        camera_->Place().SetPosition({0, 0, -5});
        // Lets the first colours reach the materials before a test reads them.
        Frames(2);
        return *drawer_;
    }
    size_t Count(bool is_transparent) const {
        const auto commands = Commands::Make();
        drawer_->CreateDrawCommands(*commands, is_transparent);
        return commands->Count();
    }
    size_t Outlines() const {
        const auto commands = Commands::Make();
        drawer_->CreateDrawCommands_OutlineOnly(*commands);
        return commands->Count();
    }
    // The shape must be one that the drawer knows, since the result of the search is used without
    // a check.
    Material& Of(const char* shape, int part) const { return *drawer_->FindRendererAndMaterials(shape)->sub_meshes[part].material; }

    CharacterManager* manager_;
    GlobalColorCtrl* scene_;
    SceneObject *root_, *head_, *body_;
    std::shared_ptr<BoneLib::JointBodyHead> joint_ = std::make_shared<BoneLib::JointBodyHead>();
    CharacterDrawer* drawer_;
    Camera* camera_;
};

}  // namespace

TEST_F(FigureDrawers, DrawEachPartInItsPassAndOneOutlineAShape) {
    CharacterDrawer& drawer = Draw();
    EXPECT_EQ(Count(false), 7u);
    EXPECT_EQ(Count(true), 1u);
    // One each for hair, face and body, however many parts they have.
    EXPECT_EQ(Outlines(), 3u) << "eyes have none";
    // The part itself is drawn without an outline because the shape has a single one for all its
    // parts.
    EXPECT_EQ(Of("body", 0).ShaderName(), "Custom/Chr_Basic_NoOutline");
    const auto& skin = *drawer.FindRendererAndMaterials("body");
    // Skin and cloth have two triangles each, and 4 * 3 = 12 indices.
    EXPECT_EQ(skin.renderer->mesh->Triangles(skin.sub_mesh_index_outline).size(), 12u) << "lace has no outline";
    // The third set of coordinates marks the kind of part for each vertex, so parts can still be
    // told apart when they are drawn together.
    EXPECT_EQ(skin.renderer->mesh->Coordinates(2)[0], Vector2(1, 0)) << "skin";
    EXPECT_EQ(skin.renderer->mesh->Coordinates(2)[4], Vector2(0, 1)) << "cloth";
    EXPECT_EQ(drawer.FindRendererAndMaterials("face")->renderer->mesh->Coordinates(2)[0], Vector2(0, 2));
    EXPECT_EQ(skin.renderer->quality, BonesPerVertex::Two) << "no vertex has more";
    drawer.SetSkinQuality(BonesPerVertex::One);
    EXPECT_EQ(skin.renderer->quality, BonesPerVertex::One);

    drawer.SetDrawEntity(false);
    // This hides the parts in both passes but keeps the outlines; SetVisible(false) removes those
    // as well.
    EXPECT_EQ(Count(false) + Count(true), 0u);
    EXPECT_EQ(Outlines(), 3u);
    drawer.SetVisible(false);
    EXPECT_EQ(Outlines(), 0u);

    drawer.SetLayerId(3);
    EXPECT_EQ(Of("hair", 0).Float("_Stencil"), 5);
    drawer.SetLayerId(-1);
    EXPECT_EQ(Of("hair", 0).Float("_Stencil"), 0);
    // Level 2 is not taken over, so the level stays at 1.
    drawer.SetLODLevel(1), drawer.SetLODLevel(2);
    EXPECT_EQ(drawer.GetLODLevel(), 1);
}

TEST_F(FigureDrawers, WhatGlowsOnStageHasNoOutlineOfItsOwn) {
    AddShape(body_, "trim", {{"mat_trim", "Custom/Chr_Glow"}});
    // Exchanging the glow shader must keep the variant without an outline, or the shape would be
    // outlined a second time.
    Draw().GetMaterials()->ReplaceGlowShader(false);
    EXPECT_EQ(Of("trim", 0).ShaderName(), "Custom/Chr_GlowLW_NoOutline");
}

TEST_F(FigureDrawers, MergePartsAndPartThemAgain) {
    CharacterDrawer& drawer = Draw();
    // Counted after Draw, so that sub-meshes added by the drawer itself are included.
    const int parts = drawer.FindRendererAndMaterials("eyes")->renderer->mesh->SubMeshCount();
    for (int round = 0; round < 2; ++round) {
        // The second call must change nothing: the eyes gain one sub-mesh, not two.
        drawer.OptimizeHead(), drawer.OptimizeHead();
        drawer.OptimizeBody();
        EXPECT_TRUE(drawer.IsOptimizedHead() && drawer.IsOptimizedBody());
        // Both eyes become one command, and so do skin and cloth: hair 1, face 2, eyes 1 and body
        // 1 make 5.
        EXPECT_EQ(Count(false), 5u);
        const auto& eyes = *drawer.FindRendererAndMaterials("eyes");
        EXPECT_EQ(eyes.renderer->mesh->SubMeshCount(), parts + 1);
        EXPECT_EQ(eyes.renderer->mesh->Coordinates(2)[0], Vector2(0, 0));
        // Vertex 4 belongs to the second eye, so the merged part still knows which eye a vertex is
        // in.
        EXPECT_EQ(eyes.renderer->mesh->Coordinates(2)[4], Vector2(1, 0));
        drawer.DeOptimizeHead();
        drawer.DeOptimizeBody();
        EXPECT_EQ(Count(false), 7u);
        // Parting them removes the merged sub-mesh again; otherwise the second round would find
        // one too many.
        EXPECT_EQ(eyes.renderer->mesh->SubMeshCount(), parts);
    }
}

TEST_F(FigureDrawers, ColoursReachTheMaterialsAtTheEndOfTheFrame) {
    CharacterDrawer& drawer = Draw();
    const auto color = [&](const char* shape, int part) { return Of(shape, part).Color("_Color"); };
    EXPECT_EQ(color("body", 1), Color(1, 1, 1)) << "grey changes nothing";
    EXPECT_NEAR(color("body", 0).r, 0.5f, 0.01f) << "her skin, beside the usual one";
    // Her skin is divided by the usual one. Her blue is 1 and the usual is 223 / 255, which gives
    // 255 / 223, about 1.14.
    EXPECT_NEAR(color("body", 0).b, 255 / 223.0f, 0.01f);

    drawer.SetIdolColor(true, {1, 0.25f, 0.5f});
    // No frame has run since the colour was set, so the material still has the old one.
    EXPECT_EQ(color("body", 1), Color(1, 1, 1));
    Frames(1);
    // Colours are doubled on their way to the material, so 0.5 is neutral: {1, 0.25, 0.5} becomes
    // {2, 0.5, 1}.
    EXPECT_EQ(color("body", 1), Color(2, 0.5f, 1));
    drawer.OptimizeBody();
    const auto& merged = *drawer.FindRendererAndMaterials("body");
    // The merged material is made after the last frame and has to start with the current colour,
    // without waiting for the next.
    EXPECT_NEAR(merged.sub_meshes[merged.sub_mesh_index_merged].material->Color("_Color").g, 0.5f, 0.01f)
        << "what is new takes the colours there are";

    // With her own colour off, the scene's applies, doubled in the same way: 0.25 becomes 0.5.
    drawer.SetIdolColor(false, {1, 1, 1});
    scene_->SetLumethColor({0.25f, 0.25f, 0.5f});
    scene_->SetIdolLightVector({1, 0, 0}, true);
    Frames(1);
    EXPECT_EQ(color("body", 1), Color(0.5f, 0.5f, 1)) << "the scene's";
    // The material gets the light vector reversed.
    EXPECT_EQ(Of("hair", 0).Vector("_Light"), (Vector4{-1, 0, 0, 0}));

    drawer.SetRimLight(false, {1, 0, 0});
    drawer.SetRimLightColor({0, 1, 0});
    drawer.SetCheekReddenEnable(true);
    drawer.SetCheekReddenIntensity(0.3f);
    Frames(1);
    EXPECT_EQ(Of("hair", 0).Int("_RimLightOn"), 0);
    // The rim colour is passed on even while the rim light is off.
    EXPECT_EQ(Of("hair", 0).Color("_RimColor"), Color(0, 1, 0));
    EXPECT_TRUE(Of("face", 0).IsKeywordOn("_ISREDDISH_ON"));
    EXPECT_EQ(Of("face", 0).Float("_ReddishIntensity"), 0.3f);
}

TEST_F(FigureDrawers, TheSpotlightIsThatOfThePresentPlace) {
    // Added under the root, beside head and body, and before Draw so that the drawer finds it.
    const SkinnedShape* pool = AddShape(root_, "pool", {{"mat_pool", "Custom/Chr_LightMap"}});
    CharacterDrawer& drawn = Draw();
    const auto spotlight = [&] { return pool->mesh->Coordinates(1).at(0).x; };
    EXPECT_EQ(spotlight(), 3);
    // The new place is written into the mesh at once, without a frame in between.
    drawn.SetCharaIndex(1);
    EXPECT_EQ(spotlight(), 1);
}

TEST_F(FigureDrawers, ASceneCanKeepTheColours) {
    // Set before Draw and put back at the end: the flag is static and would otherwise carry over
    // into other tests.
    CharacterMaterials::is_manage_material_self = false;
    CharacterDrawer& drawer = Draw();
    drawer.SetIdolColor(true, {1, 0, 0});
    EXPECT_TRUE(scene_->useIdolColors);
    // Her place is 3, yet the idol colour goes to entry 0, while the spotlight colour below goes
    // to entry 3.
    EXPECT_EQ(scene_->idolColors[0], Color(1, 0, 0)) << "outside a live all share it";
    drawer.SetSpotlightColor({0, 1, 0});
    EXPECT_EQ(scene_->spotLightColors[3], Color(0, 1, 0));
    // The drawer keeps no colour of its own in this mode.
    EXPECT_EQ(drawer.GetIdolColor().color, Color());
    drawer.RegisterMaterialToGlobalColorCtrl();
    CharacterMaterials::is_manage_material_self = true;
}

TEST_F(FigureDrawers, DrawInfoFromTextOrFromNames) {
    const TextAsset text("x", R"({"kind": "chr.draw-info", "model": {"meshes": [{"mesh_name": "body", "sub_meshes": [
        {"material_name": "a", "category_str": "cloth"}, {"material_name": "b", "category_str": "Clothes"}, {"material_name": "c"}]}]}})");
    const auto read = CharacterDrawInfo::ImportFromTextAssetOrCreate("x", *body_, &text);
    // The text calls the mesh "body"; the suffix "(SoftNormal)" doesn't keep it from being found.
    const CharacterDrawInfo::Mesh* mesh = read.FindMesh("body(SoftNormal)");
    ASSERT_TRUE(mesh);
    using enum CharacterDrawInfo::SubMeshCategory;
    EXPECT_EQ(mesh->sub_meshes[0].category, Cloth);
    // "Clothes" is no known category, and the third part gives none; both become Etc.
    EXPECT_EQ(mesh->sub_meshes[1].category, Etc);
    EXPECT_EQ(mesh->sub_meshes[2].category, Etc);
    const auto made = CharacterDrawInfo::ImportFromTextAssetOrCreate("x", *root_, nullptr);
    std::vector<CharacterDrawInfo::SubMeshCategory> kinds;
    for (const auto& each : made.model.meshes)
        for (const auto& part : each.sub_meshes) kinds.push_back(part.category);
    // Without a text the names decide, in the order of the model. The line of the face is Etc, and
    // the lace counts as Cloth.
    EXPECT_THAT(kinds, ::testing::ElementsAre(Hair, Face, Etc, Eye, Eye, BodySkin, Cloth, Cloth));
}

TEST_F(FigureDrawers, ShadersAreExchangedByName) {
    auto* shape =
        AddShape(root_, "stage", {{"a", "Custom/Bg_Eff_Additive"}, {"b", "Custom/My_CharEye"}, {"c", "Custom/Chr_Dummy"}, {"d", "Custom/Chr_Hair"}});
    const auto names = [&] {
        std::vector<std::string> all;
        for (const auto& material : shape->Materials()) all.push_back(material->ShaderName());
        return all;
    };
    // A queue set by hand has to outlast the change of shader below.
    shape->Materials()[3]->SetQueue(2222);
    CustomShaderUtility::attachLocalShadersAsync(root_, {"Custom/Bg_Eff_Additive", "Custom/Chr_Glow"}).RunToEnd();
    // The first shader is replaced by the one it is paired with, and the second by the built-in
    // one for its name. The others have no replacement and stay.
    EXPECT_THAT(names(), ::testing::ElementsAre("Custom/Chr_Glow", "Custom/BultIn/Bi_CharEye", "Custom/Chr_Dummy", "Custom/Chr_Hair"));
    EXPECT_TRUE(CustomShaderUtility::attachLocalShader(*shape->Materials()[3], "Custom/Chr_Basic"));
    // Without a name given, a shader that has no replacement is left alone and the result is
    // false.
    EXPECT_FALSE(CustomShaderUtility::attachLocalShader(*shape->Materials()[3]));
    EXPECT_EQ(shape->Materials()[3]->Queue(), 2222);
}

TEST(FigureMeshes, OnePlaceHasOneSmoothNormal) {
    // The first two places are equal, and the last two differ by so little that they count as one.
    // A distance of 0.001 already makes a separate place.
    const Vector3 places[] = {{0, 0, 0}, {0, 0, 0}, {0.001f, 0, 0}, {5, 0, 0}, {5.000001f, 0, 0}};
    const Vector3 normals[] = {{1, 0, 0}, {0, 3, 0}, {0, 0, 1}, {0, 1, 0}, {0, -1, 0}};
    const auto smooth = SoftNormalGen::SmoothNormals(places, normals);
    // Normals are brought to length 1 before they are added. Otherwise the one of length 3 would
    // weigh more, and x would be 1 / sqrt(10), about 0.316.
    EXPECT_NEAR(smooth[0].x, 0.7071f, 1e-3f);
    EXPECT_EQ(smooth[0], smooth[1]);
    EXPECT_EQ(smooth[2], (Vector4{0, 0, 1, 0}));
    EXPECT_EQ(smooth[3], (Vector4{0, 0, 0, 0})) << "they cancel out";
}

TEST_F(FigureDrawers, BlendShapesCanBecomeTheMesh) {
    SkinnedShape* shape = AddShape(body_, "more", {{"a", "Custom/Chr_Basic"}});
    shape->mesh->AddBlendFrame("b_sle", {100, std::vector<Vector3>(4, {2, 0, 0}), {}, {}});
    shape->mesh->AddBlendFrame("b_gla", {100, std::vector<Vector3>(4, {0, 2, 0}), {}, {}});
    MeshModify::SetSlenderGlamour(body_, 0.2525f);
    // Only one of the two shapes is active at a time: this value gives weight to "b_sle" and none
    // to "b_gla".
    EXPECT_EQ(shape->BlendWeight(0), 49);
    EXPECT_EQ(shape->BlendWeight(1), 0);
    MeshModify::BakeBlendShape(*shape);
    // The vertex starts at x = 0, and 49 of 100 parts of the offset 2 are 0.98. The blend shapes
    // go once they are baked, so they can't be applied again.
    EXPECT_NEAR(shape->mesh->Positions()[0].x, 0.98f, 1e-5f);
    EXPECT_TRUE(shape->mesh->BlendShapes().empty());
}
