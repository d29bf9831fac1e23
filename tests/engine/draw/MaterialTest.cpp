/*
 * Checks how a material stores values for the names its shader declares, and what becomes of them
 * when the shader changes. The fixture parses a small shader text and makes one material from it,
 * which the tests then write and read by name or by id. Other tests feed faulty texts to the
 * parser and compile each pass of the registered shaders.
 */
#include "engine/draw/Material.h"

#include "tests/support/Pictures.h"

namespace {

// Declares one of each kind of value with a default that the tests can recognise. The array
// lengths, 3 and 2, are fixed here and not by what is later set.
constexpr const char* Text = R"(shader "Test/Values"
queue 2100
tag RenderType Opaque
texture _MainTex black
color _Color 0.5 0.5 0.5 1
number _Width 0.25
toggle _FlareOn 0
vectors _Colors 3
numbers _Shift 2
pass
  cull _Width
vertex
  void main() { gl_Position = vec4(Position, 1.0); }
fragment
  void main() { Result = vec4(1.0); }
)";

class Materials : public Pictured {
protected:
    Asset<Shader> shader_ = Shader::Parse(Text, "values");
    Asset<Material> material_ = Material::Make(shader_.Get(), "paint");
};

}  // namespace

TEST_F(Materials, ValuesByNameAndId) {
    EXPECT_EQ(material_->Queue(), 2100);
    EXPECT_EQ(material_->Float("_Width"), 0.25f);
    EXPECT_EQ(material_->MainColor(), Color(0.5f, 0.5f, 0.5f));
    material_->SetFloat(NameId("_Width"), 2.75f);
    // The fraction is cut off, not rounded: 2.75 gives 2.
    EXPECT_EQ(material_->Int("_Width"), 2);
    material_->SetColor("_Color", {3, 0, 0, 1});
    EXPECT_EQ(material_->Vector("_Color").x, 3) << "not clamped";
    // Two colours for an array of three: the first two are replaced and the size stays 3.
    material_->SetColorArray("_Colors", std::vector<Color>{{1, 0, 0}, {0, 1, 0}});
    EXPECT_EQ(material_->VectorArray("_Colors").size(), 3u);
    EXPECT_EQ(material_->VectorArray("_Colors")[1].y, 1);
    material_->SetFloatArray("_Shift", std::vector<float>{0.1f, 0.2f});
    // Arrays of numbers are read back as vectors, with each number in x.
    EXPECT_EQ(material_->VectorArray("_Shift")[1].x, 0.2f);
    material_->SetTiling("_MainTex", {2, 3});
    EXPECT_EQ(material_->Tiling("_MainTex"), Vector2(2, 3));

    // Unknown names change nothing.
    material_->SetFloat("_Nothing", 1);
    material_->SetFloat(NameId(0), 1);
    material_->SetFloat(-5, 1);
    EXPECT_EQ(material_->Float("_Nothing"), 0);
    EXPECT_FALSE(material_->Has("_Nothing") || material_->Has(0));
    // The shader's default picture is not reported as a texture of the material.
    EXPECT_FALSE(material_->Texture("_MainTex"));
}

TEST_F(Materials, ShadersChangeUnderTheirValues) {
    material_->SetFloat("_Width", 7);
    material_->SetKeyword("_FLAREON_ON", true);
    material_->SetQueue(3001);
    Shader* other = Shader::Find("Engine/Element");
    ASSERT_TRUE(other);
    material_->SetShader(other);
    // A new shader brings its own queue and drops the 3001 set by hand, whereas the keyword below
    // survives.
    EXPECT_EQ(material_->Queue(), 3000);
    EXPECT_FALSE(material_->Has("_Width")) << "an older shader's values don't count";
    EXPECT_TRUE(material_->IsKeywordOn("_FLAREON_ON"));
    material_->SetShader(shader_);
    // The value was kept while the other shader was in use and counts again with its own shader.
    EXPECT_EQ(material_->Float("_Width"), 7);

    Asset<Material> copy = material_->Copy();
    EXPECT_EQ(copy->Name(), "paint");
    copy->SetFloat("_Width", 8);
    EXPECT_EQ(material_->Float("_Width"), 7);
    // Takes over the 8 from the copy. Until then the two are independent, as the 7 above shows.
    material_->CopyValues(*copy);
    EXPECT_EQ(material_->Float("_Width"), 8);

    Asset<Material> orphan = Material::Make("Custom/NotThere", "orphan");
    EXPECT_EQ(orphan->ShaderName(), "Custom/NotThere");
    EXPECT_FALSE(orphan->Shader());
    orphan->SetFloat("_Width", 9);
    orphan->SetShader(shader_);
    EXPECT_EQ(orphan->Float("_Width"), 9) << "values wait for their shader";
}

TEST(ShaderTexts, FaultsAreRefused) {
    // Among the faults are a missing name, a line before the shader line, a state outside a pass,
    // an unknown word, a bad number, an array of length 0 and a blend with one factor. Each must
    // give an empty asset.
    for (const char* text : {"", "shader", "queue 3000\n", "shader \"A\"\n  cull back\n", "shader \"A\"\npass\n  cull sideways\n",
                             "shader \"A\"\nnumber _X abc\n", "shader \"A\"\nvectors _X 0\n", "shader \"A\"\npass\n  blend one\n"})
        EXPECT_FALSE(Shader::Parse(text, "faulty")) << text;
}

TEST_F(Materials, EveryBuiltInShaderCompiles) {
    // Without this, an empty list would let the loop below pass without testing anything.
    ASSERT_GE(Shader::All().size(), 9u);
    for (Shader* each : Shader::All())
        for (int pass = 0; pass < int(each->Passes().size()); ++pass) EXPECT_TRUE(Graphics::Use(*Material::Make(each), pass)) << each->Name();
}
