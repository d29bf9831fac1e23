/*
 * Tests two ways to change the materials of a shape: reading properties from JSON text, and
 * swapping shaders to remove outlines. The fixture builds one group with one shape and two
 * materials, and both tests look at them through `Of`. The text is matched by object, then
 * material, then property, and what finds no match is skipped without stopping the rest.
 */
#include "chara/model/CharacterMaterialFileIO.h"

#include "chara/model/OutlineCtrl.h"
#include "engine/data/Json.h"
#include "engine/draw/MeshShape.h"
#include "tests/support/Pictures.h"

using namespace Ovra;

class FigureMaterials : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        group_ = SceneObject::Create("obj_head_GP");
        shape_ = SceneObject::Create("hair", group_)->Add<MeshShape>();
        // The first name is longer than the `hair` in the text, so the import has to match
        // materials by less than their full names.
        shape_->SetMaterials(
            {Material::Make(std::string_view("Custom/Chr_Hair"), "ch_001mir_a_hair"), Material::Make(std::string_view("Custom/Chr_Basic"), "plain")});
    }
    // Asks the shape anew at each call, so it also sees materials that were replaced in the
    // meantime.
    Material& Of(size_t i) { return *shape_->Materials()[i]; }

    SceneObject* group_;
    MeshShape* shape_;
};

TEST_F(FigureMaterials, TakeWhatATextSaysAndPassOverTheRest) {
    // Set beforehand to show that the keywords of the text replace those of the material and
    // aren't added to them.
    Of(0).SetKeyword("_USEREFLECT_ON", true);
    CharacterMaterialFileIO::ImportMaterialFromJSON_Children(*group_, Json::Read<CharacterMaterialFileIO::Properties>(R"({"scene_objects": [
        {"name": "nowhere", "materials": []},
        {"name": "hair", "materials": [
            {"name": "hair", "keywords": ["_SUBADD_ON"], "properties": [
                {"name": "_Color", "type": "Color", "value": "1,,0,0,1"}, {"name": "_ShadeColor", "type": "Color", "value": "1,0,0"},
                {"name": "_Reflection", "type": "Range", "value": "0.25"}, {"name": "_Outline", "type": "float", "value": "9"}]},
            {"name": "plain", "properties": [{"name": "_Nothing", "type": "Float", "value": "1"}]}]}]})"));
    // The empty part in "1,,0,0,1" is dropped, which leaves the four parts 1, 0, 0 and 1.
    EXPECT_EQ(Of(0).Color("_Color"), Color(1, 0, 0));
    EXPECT_NE(Of(0).Color("_ShadeColor").r, 1) << "three parts are no colour";
    EXPECT_EQ(Of(0).Float("_Reflection"), 0.25f);
    EXPECT_NE(Of(0).Float("_Outline"), 9) << "types go by their exact names";
    EXPECT_TRUE(Of(0).IsKeywordOn("_SUBADD_ON") && !Of(0).IsKeywordOn("_USEREFLECT_ON"));

    const auto written = CharacterMaterialFileIO::CreateColor("_Color", {0.1f, 0.25f, 1, 1});
    // Numbers are written in their shortest form, without trailing zeros, and as four parts, as
    // the import needs them.
    EXPECT_EQ(written.type + " " + written.value, "Color 0.1,0.25,1,1");
}

TEST_F(FigureMaterials, OneSwitchTakesAllOutlinesAway) {
    auto* control = SceneObject::Create("outlines")->Add<OutlineCtrl>();
    Shape* shapes[] = {shape_};
    control->Setup(shapes);
    control->SetOutlines(false);
    // Joins both names, so that one comparison covers both materials.
    EXPECT_EQ(Of(0).ShaderName() + Of(1).ShaderName(), "Custom/Chr_Hair_NoOutlineCustom/Chr_Basic_NoOutline");
    control->SetOutlines(true);
    EXPECT_EQ(Of(0).ShaderName(), "Custom/Chr_Hair");
}
