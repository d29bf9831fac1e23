/*
 * Checks the figures' shaders by building their programs and by drawing small handmade meshes
 * whose pixels are read back. The drawing tests set up a camera, meshes and materials, run
 * `Frames`, then read colours with `Shown`, so a change to the scene shows only after another call
 * of `Frames`. Their limits are loose, because they have to tell colours apart rather than measure
 * them.
 */
#include "chara/model/MeshModify.h"
#include "engine/draw/Commands.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderProgram.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

class FigureShaders : public Pictured {};

TEST_F(FigureShaders, TheDeviceTakesThemWithAnyOfTheirToggles) {
    int shaders = 0;
    for (Shader* shader : Shader::All()) {
        if (shader->Name().find("/Chr_") == std::string::npos && shader->Name().find("CharEye") == std::string::npos) continue;
        ++shaders;
        // Keyword bits are asked of the shader itself. A pass is built with no toggle and with the
        // three together, not with the mixtures between.
        for (int pass = 0; pass < int(shader->Passes().size()); ++pass)
            for (uint32_t keywords : {0u, shader->KeywordBits({"_USEREFLECT_ON", "_SUBADD_ON", "_ISREDDISH_ON"})})
                EXPECT_NE(shader->Program(pass, keywords).name, 0u) << shader->Name() << ", pass " << pass;
    }
    // Guards the name filter above: if it matched nothing, the loop would pass without testing a
    // shader.
    EXPECT_GT(shaders, 20);
}

// Draws in the same order as CharacterDrawing: the highest layer first.
TEST_F(FigureShaders, HigherLayersStandInFrontAndEyesShowThroughHairAlone) {
    Camera* camera = MakeFlatCamera();
    camera->background = Color(0, 0, 0, 1);
    const auto commands = Commands::Make();
    camera->Attach(*commands, CameraMoment::BeforeOpaque);
    const auto draw = [&](const char* shader, Vector3 at, Color color, int stencil) {
        Asset<Material> material = Colored(shader, color);
        material->SetFloat("_Stencil", float(stencil));
        material->SetColor("_ShadeColor", {1, 1, 1});
        MeshShape* shape = MakeSquare(at, {100, 100}, material);
        commands->Draw(shape, material);
        // The draw is already recorded. Without materials the shape has nothing to draw with by
        // itself, so the picture shows the order of the commands.
        shape->SetMaterials({});
        // Keeps the materials alive after the lambda returns, since the shape has just let go of
        // them.
        static std::vector<Asset<Material>> kept;
        kept.push_back(material);
    };
    const auto at = [](float x) { return Shown(640 + x, 360); };

    draw("Custom/Chr_Basic_NoOutline", {0, 0, 50}, {0, 0.5f, 0}, 4);
    draw("Custom/Chr_Basic_NoOutline", {50, 0, 30}, {0.5f, 0, 0}, 3);
    Frames(2);
    // Green spans x from -50 to 50 and red from 0 to 100, so 30 lies in both and 70 in red alone.
    // At 30 the stencil value 4 has to beat 3, although red is nearer (30 against 50).
    EXPECT_GT(at(30).g, 90) << "nearer, but of a lower layer";
    EXPECT_GT(at(70).r, 90);

    draw("Custom/Chr_Hair_NoOutline", {-300, 0, 50}, {0, 0, 0.5f}, 2);
    draw("Custom/Chr_Basic_NoOutline", {-200, 0, 50}, {0, 0, 0.5f}, 2);
    // Spans -300 to -200: one half over the hair, which ends at -250, the other over the cloth.
    // Stencil value and depth are the same for both, so the difference comes from their shaders.
    draw("Custom/Chr_Line", {-250, 0, 50.04f}, {1, 0, 0}, 2);
    Frames(1);
    EXPECT_GT(at(-270).r, 50) << "a little behind hair";
    EXPECT_LT(at(-230).r, 20) << "behind cloth";
}

TEST_F(FigureShaders, AMouthFarAwayIsAWholeLine) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->fieldOfView = 60;
    camera->background = Color(1, 1, 1, 1);
    // Five metres away, a pixel is eight millimetres high, but the line only one millimetre.
    const Asset<Mesh> line = Mesh::Make("line");
    for (float x : {-0.4f, 0.4f})
        for (float y : {-0.0005f, 0.0005f}) {
            // The slope shifts the ends by 0.4 * 0.05 = 0.02, about 2.5 pixels up or down, so the
            // line has to cross several rows of pixels.
            line->EditPositions().push_back({x, y + x * 0.05f, 5});
            line->EditNormals().push_back({0, 0, -1});
            line->EditTangents().push_back({0, y, 0, 0});
            line->EditColors().push_back({0, 0, 0, 0});
        }
    line->SetTriangles({0, 1, 2, 2, 1, 3});
    auto* shape = SceneObject::Create("mouth")->Add<MeshShape>();
    shape->SetMesh(line);
    shape->SetMaterial(Material::Make("Custom/Chr_Line"));
    Frames(2);
    for (int x = -45; x <= 45; ++x) {
        int darkest = 255;
        // Eleven rows are enough to hold the slope. The line ends about 50 pixels from the centre,
        // so each column up to 45 must have a dark pixel; a white column is a gap.
        for (int y = -5; y <= 5; ++y) darkest = std::min(darkest, int(Shown(640.5f + x, 360.5f + y).g));
        EXPECT_LT(darkest, 200) << x;
    }
}

TEST_F(FigureShaders, LinesAroundWhatHasTheIdolsOwnColorHaveIt) {
    SceneObject::Create("camera")->Add<Camera>();
    const Asset<Mesh> mesh = Mesh::Make("ribbon");
    for (float x : {-1.0f, 1.0f})
        for (float y : {-1.0f, 1.0f}) {
            mesh->EditPositions().push_back({x, y, 5});
            mesh->EditNormals().push_back({0, 0, -1});
            mesh->EditColors().push_back({1, 1, 1, 0});
        }
    mesh->SetTriangles({0, 2, 1, 1, 2, 3});  // outlines are the inner side of a hull
    const std::vector<int> own{0};
    Ovra::ModelLib::MeshModify::AddAdditionalUV(*mesh, -1, {}, -1, own);
    auto* shape = SceneObject::Create("ribbon")->Add<MeshShape>();
    shape->SetMesh(mesh);
    const Asset<Material> material = Material::Make("Custom/Chr_OutlineOnly");
    material->SetColor("_ChrColor", {0, 1, 1, 0});  // what red lacks
    shape->SetMaterial(material);
    Frames(2);
    EXPECT_GT(Shown(640, 360).r, Shown(640, 360).g + 50);
}
