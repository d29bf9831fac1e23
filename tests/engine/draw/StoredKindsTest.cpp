// Pictures, materials, shaders, meshes and names of layers, read from stored content.
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/SpriteShape.h"
#include "tests/support/Content.h"
#include "tests/support/Pictures.h"

namespace {

// Fills the picture with the byte 200, alpha included. The file is returned as a string because
// stored contents are passed as strings.
std::string Png(int width, int height) {
    const std::vector<uint8_t> pixels(size_t(width) * height * 4, 200);
    const std::vector<uint8_t> png = EncodePng(width, height, pixels.data());
    return {png.begin(), png.end()};
}

class StoredKinds : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        Shader::Find("");  // loads the program's own shaders before the content is replaced
    }
    // Takes away the content of the test, which would otherwise still be in place for the next
    // one.
    void TearDown() override {
        UseContent({});
        Pictured::TearDown();
    }
};

}  // namespace

TEST_F(StoredKinds, PicturesWithTheirPieces) {
    AssetStore::Index index{"built-in", {}};
    index.entries.resize(2);
    index.entries[0].path = "notes/live_note.png";
    index.entries[0].description = R"({"ppu": 1, "filter": "point", "sprites": [
        {"name": "s", "rect": [0, 0, 8, 8], "pivot": {"x": 0.5, "y": 0.5}, "borders": [1, 2, 3, 4]},
        {"name": "outside", "rect": [10, 0, 8, 8]},
        {"name": "b", "rect": [8, 0, 8, 8], "ppu": 2, "vertices": [[0, 0], [0, 4], [4, 4]], "coordinates": [[0, 0], [0, 1], [1, 1]], "triangles": [0, 1, 2]}]})";
    index.entries[1].path = "plain.png";
    // Contents are matched to the index entries by position: the picture of 16 by 8 belongs to the
    // note, the one of 4 by 4 to plain.png.
    AssetStore::SetBuiltIn(AssetStore::FromBytes(AssetStore::Pack(index, {Png(16, 8), Png(4, 4)})));

    const auto sprites = Resources::GetParts<Sprite>("notes/live_note");
    // Three pieces are described, but "outside" would reach from 10 to 18 in a picture 16 wide, so
    // it is left out and the others keep their order.
    ASSERT_EQ(sprites.size(), 2u);
    // Eight pixels at one pixel per unit, with the pivot in the middle, reach from -4 to 4.
    EXPECT_EQ(sprites[0]->Vertices()[2], Vector2(4, 4));
    EXPECT_EQ(sprites[0]->Borders(), (Borders{1, 2, 3, 4}));
    EXPECT_EQ(sprites[1]->Vertices().size(), 3u);
    EXPECT_EQ(sprites[1]->Texture()->Filter(), TextureFilter::Point);
    // A picture without a description can still be asked for as a sprite: it becomes one piece of
    // full size, named after its path, with 100 pixels per unit.
    Asset<Sprite> whole = Resources::Get<Sprite>("plain");
    ASSERT_TRUE(whole);
    EXPECT_EQ(whole->Name(), "plain");
    EXPECT_EQ(whole->Size(), Vector2(4, 4));
    EXPECT_EQ(whole->PixelsPerUnit(), 100);
}

TEST_F(StoredKinds, MaterialsWithTheirValues) {
    UseContent({{"Shaders/Test/Glow.shader",
                 "shader \"Test/Glow\"\ntexture _MainTex black\ncolor _Color\nnumber _Width\nnumbers _Shift 2\nvectors _Colors 2\npass\n"
                 "vertex\n  void main() { gl_Position = vec4(Position, 1.0); }\nfragment\n  void main() { Result = vec4(1.0); }\n"},
                {"face.png", Png(4, 4)},
                {"glow.material", R"({"shader": "Test/Glow", "values": {"_MainTex": {"texture": "face", "tiling": [2, 1]}, "_Color": [1, 0.5, 0],
                    "_Width": 0.25, "_Shift": [1, 2], "_Colors": [[1, 0, 0, 1], [0, 1, 0, 1]], "_Unknown": 3}, "keywords": ["SOFT"], "queue": 3001})"},
                {"orphan.material", R"({"shader": "Test/Nowhere"})"}});
    Asset<Material> material = Resources::Get<Material>("glow");
    ASSERT_TRUE(material);
    ASSERT_TRUE(material->Shader());
    EXPECT_EQ(material->Name(), "glow");
    EXPECT_EQ(material->MainTexture()->Name(), "face");
    EXPECT_EQ(material->Tiling("_MainTex"), Vector2(2, 1));
    EXPECT_EQ(material->MainColor(), Color(1, 0.5f, 0));
    EXPECT_EQ(material->Float("_Width"), 0.25f);
    // Plain numbers are kept in a vector array as well, one per vector, in x.
    EXPECT_EQ(material->VectorArray("_Shift")[1].x, 2);
    EXPECT_EQ(material->VectorArray("_Colors")[1].y, 1);
    EXPECT_TRUE(material->IsKeywordOn("SOFT"));
    EXPECT_EQ(material->Queue(), 3001);
    // A missing shader doesn't make the material fail to load. The name that was asked for is
    // kept, and Use must still succeed.
    Asset<Material> orphan = Resources::Get<Material>("orphan");
    ASSERT_TRUE(orphan);
    EXPECT_EQ(orphan->ShaderName(), "Test/Nowhere");
    EXPECT_TRUE(Graphics::Use(*orphan)) << "draws plainly";
}

TEST_F(StoredKinds, LayersByTheirNames) {
    UseContent({{"stage.blueprint",
                 R"({"name": "stage", "components": [["Camera", {"layers": ["Default", "Note"]}], ["SpriteShape", {"sortingLayer": "Top"}]]})"}});
    Asset<SceneObject> stage = Resources::Get<SceneObject>("stage");
    ASSERT_TRUE(stage);
    // Names become bits of a mask. Default is the lowest bit; the bit of Note is looked up, so the
    // test doesn't depend on its number.
    EXPECT_EQ(stage->Get<Camera>()->layers, 1 | Layers::Mask("Note"));
    EXPECT_EQ(stage->Get<SpriteShape>()->sortingLayer, Layers::FindSorting("Top"));
}

TEST_F(StoredKinds, MeshesWholeOrNotAtAll) {
    Asset<Mesh> mesh = Mesh::Quad();
    mesh->SetName("body(SoftNormal)");
    mesh->EditTangents().assign(4, {0.5f, 0, 0, 1});
    mesh->EditCoordinates(2).assign(4, {1, 2});
    mesh->EditWeights().resize(4);
    // The index is far beyond the two bind poses and must still come back as it was written.
    mesh->EditWeights()[3].bones[1] = 77;
    mesh->EditBindPoses().resize(2);
    // The quad's own triangles are in part 0, and these go to part 2. Part 1 stays empty but
    // counts, which makes three.
    mesh->SetTriangles({0, 1, 2}, 2);
    mesh->AddBlendFrame("smile", {100, std::vector<Vector3>(4, Vector3(1, 2, 3)), {}, {}});
    const std::vector<uint8_t> bytes = mesh->Encode();
    UseContent({{"models/body.mesh", std::string(bytes.begin(), bytes.end())}});
    Asset<Mesh> read = Resources::Get<Mesh>("models/body");
    ASSERT_TRUE(read);
    // Encoding again compares everything that is written at once. The checks below also catch a
    // value that Encode itself might leave out.
    EXPECT_EQ(read->Encode(), bytes);
    EXPECT_EQ(read->Name(), "body(SoftNormal)");
    EXPECT_EQ(read->SubMeshCount(), 3);
    EXPECT_EQ(read->Weights()[3].bones[1], 77);
    EXPECT_EQ(read->BlendShapes()[0].frames[0].positions[3], Vector3(1, 2, 3));
    // Tries lengths of 0, 37, 74 and so on, short of the full size. A file that ends early must
    // give no mesh at all, not a partly filled one.
    for (size_t length = 0; length < bytes.size(); length += 37) EXPECT_FALSE(Mesh::Decode("cut", std::span(bytes).first(length)));

    mesh->EditWeights()[3].weights = {0.75f, 0.25f, 0, 0};
    mesh->AddBlendFrame("wink", {100, {{}, {}, {0, -0.5f, 0.25f}, {}}, {}, {}});
    mesh->SetCoarse({{1}, 0.5f});
    const std::vector<uint8_t> small = mesh->Encode(Mesh::Precision::Small);
    EXPECT_LT(small.size(), mesh->Encode().size());
    read = Mesh::Decode("small", small);
    ASSERT_TRUE(read);
    EXPECT_NEAR(read->Positions()[1].x, mesh->Positions()[1].x, 1e-4f);
    EXPECT_EQ(read->Triangles(2), mesh->Triangles(2));
    EXPECT_EQ(read->Coarse().standIns, mesh->Coarse().standIns);
    EXPECT_EQ(read->Coarse().missed, 0.5f);
    EXPECT_NEAR(read->Tangents()[1].x, 0.5f, 1e-4f);
    EXPECT_NEAR(read->Weights()[3].weights[1], 0.25f, 0.01f);
    EXPECT_EQ(read->BlendShapes()[1].frames[0].positions[1], Vector3());
    EXPECT_NEAR(read->BlendShapes()[1].frames[0].positions[2].z, 0.25f, 1e-4f);
    mesh->SetCoarse({{3}, 0.5f});
    EXPECT_FALSE(Mesh::Decode("stands for itself", mesh->Encode()));
    mesh->SetCoarse({});
    mesh->SetTriangles({0, 1, 9});
    EXPECT_FALSE(Mesh::Decode("leads out", mesh->Encode()));
}
