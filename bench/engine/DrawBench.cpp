// The engine's own work to draw a frame. OpenGL's drawing functions are replaced by empty ones, since here the driver would do the
// graphics card's work on the processor.
#include <benchmark/benchmark.h>

#include <epoxy/gl.h>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Commands.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Painter.h"
#include "engine/draw/SkinnedShape.h"
#include "engine/draw/Window.h"

namespace {

// Times three loads on the drawing code: skinned figures drawn through a command list, many small
// meshes drawn through a Painter, and the rebuilding of a batch of quads. Begin clears the scene
// for each benchmark but opens the off-screen window only once; the empty OpenGL functions are
// installed at that moment and stay for the whole process. Only the figures go through Frame and a
// camera, while the other two issue their draws directly. Geometry is made before the loops, so
// the loops hold the work that a running game repeats.
void Begin() {
    FrameLoop::Shutdown();
    TestClock::Use();
    if (Window::IsOpen()) return;
    Window::Open({.title = "bench", .offScreen = true});
    epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
    epoxy_glDrawArrays = [](GLenum, GLint, GLsizei) {};
    epoxy_glClear = [](GLbitfield) {};
    epoxy_glFlush = [] {};
}

void Frame() {
    Drawing::Prepare();
    Drawing::Frame();
}

// A mesh of twelve sub-meshes, whose vertices are spread over the bones.
Asset<Mesh> MakeBody(int vertices, int bones) {
    Asset<Mesh> mesh = Mesh::Make("body");
    for (int i = 0; i < vertices; ++i) {
        // x runs through ten steps from 0 to 0.45, while y climbs evenly from 0 to just under 1.6.
        mesh->EditPositions().push_back({float(i % 10) * 0.05f, float(i) / float(vertices) * 1.6f, 0});
        mesh->EditNormals().push_back({0, 0, -1});
        BoneWeights weights;
        // Spreads the bones evenly over the vertices: with 30000 vertices and 120 bones, vertices
        // 0 to 249 get bone 0 and vertex 29999 gets bone 119.
        const auto bone = uint16_t(i * bones / vertices);
        // The second bone is the next one, held at the last index so that bone 119 is paired with
        // itself and not with a missing bone 120.
        weights.bones = {bone, uint16_t(std::min(bone + 1, bones - 1)), 0, 0};
        weights.weights = {0.5f, 0.5f, 0, 0};
        mesh->EditWeights().push_back(weights);
    }
    // There must be one bind pose for each bone that the weights name.
    mesh->EditBindPoses().resize(bones);
    // Each part owns an equal run of vertices, 2500 of 30000. Stopping at i + 2 keeps a triangle
    // from reaching into the next part, which leaves 2498 triangles in each.
    for (int part = 0; part < 12; ++part)
        for (int i = part * vertices / 12; i + 2 < (part + 1) * vertices / 12; ++i)
            for (int corner = 0; corner < 3; ++corner) mesh->EditTriangles(part).push_back(uint32_t(i + corner));
    mesh->AddBlendFrame("smile", {100, std::vector<Vector3>(vertices, Vector3(0.01f, 0, 0)), {}, {}});
    return mesh;
}

void TenFiguresByCommands(benchmark::State& state) {
    Begin();
    constexpr int Bones = 120;
    struct Figure {
        SkinnedShape* shape;
        std::vector<SceneObject*> bones;
        std::vector<Asset<Material>> materials;
    };
    std::vector<Figure> figures(10);
    for (size_t i = 0; i < figures.size(); ++i) {
        Figure& figure = figures[i];
        figure.shape = SceneObject::Create("figure")->Add<SkinnedShape>();
        figure.shape->SetMesh(MakeBody(30'000, Bones));
        SceneObject* parent = figure.shape->Host();
        parent->place.SetPosition({float(i) - 5, 0, 10});
        for (int bone = 0; bone < Bones; ++bone) {
            // Starts a new chain at the figure after every six bones: bone 5 hangs from bone 4,
            // but bone 6 hangs from the figure again. That makes 20 chains.
            parent = SceneObject::Create("bone", bone % 6 ? parent : figure.shape->Host());
            figure.bones.push_back(parent);
            // The order matters, since the weights of the mesh refer to bones by their index in
            // this list.
            figure.shape->bones.push_back(parent);
        }
        for (int part = 0; part < 12; ++part) figure.materials.push_back(Material::Make("Engine/Figure"));
    }
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    Asset<Commands> commands = Commands::Make("figures");
    camera->Attach(*commands, CameraMoment::BeforeOpaque);
    float angle = 0;
    const auto draw = [&] {
        angle += 0.1f;
        for (Figure& figure : figures)
            for (SceneObject* bone : figure.bones) bone->place.SetLocalRotation({0, std::sin(angle), 0, std::cos(angle)});
        // Without this the list would grow by another 120 draws in every frame.
        commands->Clear();
        for (Figure& figure : figures)
            for (int part = 0; part < 12; ++part) commands->Draw(figure.shape, figure.materials[part], part);
        Frame();
    };
    draw();  // uploads the meshes
    for (auto _ : state) draw();
    state.counters["draws"] = Graphics::counts.draws;
}
BENCHMARK(TenFiguresByCommands)->Unit(benchmark::kMillisecond);

// 300 notes that share a mesh, and 256 ribbons whose meshes are filled again in each frame.
void NotesAndRefilledMeshes(benchmark::State& state) {
    Begin();
    Asset<Mesh> note = Mesh::Quad();
    Asset<Material> noteMaterial = Material::Make("Engine/UnlitClear"), ribbonMaterial = Material::Make("Engine/UnlitClear");
    std::vector<Asset<Mesh>> ribbons;
    for (int i = 0; i < 256; ++i) ribbons.push_back(Mesh::Make("ribbon"));
    std::vector<Vector3> vertices(80);
    std::vector<Vector2> coordinates(80);
    std::vector<uint32_t> triangles;
    // Each triangle shares two vertices with the one before, so 80 vertices give 78 triangles.
    for (uint32_t i = 0; i + 2 < 80; ++i) triangles.insert(triangles.end(), {i, i + 1, i + 2});
    for (auto _ : state) {
        // Moves the points so that the ribbons get new contents in each iteration.
        for (Vector3& vertex : vertices) vertex.x += 0.1f;
        for (const Asset<Mesh>& ribbon : ribbons) {
            ribbon->Clear();
            ribbon->EditPositions() = vertices;
            ribbon->EditCoordinates() = coordinates;
            ribbon->EditTriangles() = triangles;
        }
        Painter painter(nullptr);
        painter.SetPass(*ribbonMaterial);
        for (const Asset<Mesh>& ribbon : ribbons) painter.DrawMesh(*ribbon, Matrix());
        // Changes the material for the notes; the ribbons before it use the other one.
        painter.SetPass(*noteMaterial);
        for (int i = 0; i < 300; ++i) painter.DrawMesh(*note, Maths::Translation({float(i), 0, 5}));
    }
}
BENCHMARK(NotesAndRefilledMeshes)->Unit(benchmark::kMillisecond);

// Rebuilds the batch of a list, as happens when one text has changed: 100 rows with a panel, an icon, a badge and two texts each.
void BatchOf500Elements(benchmark::State& state) {
    Begin();
    Asset<Texture> panels = Texture::Blank("panels", 64, 64), icons = Texture::Blank("icons", 64, 64);
    Asset<Texture> glyphs = Texture::Blank("glyphs", 64, 64, PixelFormat::Coverage);
    Batch batch;
    // Room for 20 quads, the largest count that is passed to fill.
    BatchVertex quads[20 * 4];
    // Writes a line of quads, each 10 by 10, into the shared buffer and returns a view of it. The
    // next call overwrites that view. Corners 0 to 3 of the first quad are (x, y), (x, y + 10), (x
    // + 10, y + 10) and (x + 10, y).
    const auto fill = [&](int count, float x, float y) {
        for (int i = 0; i < count; ++i)
            for (int corner = 0; corner < 4; ++corner)
                quads[i * 4 + corner].position = {x + float(i + (corner > 1)) * 10, y + (corner % 3 ? 10.0f : 0.0f), 0};
        return std::span<const BatchVertex>(quads, size_t(count) * 4);
    };
    for (auto _ : state) {
        batch.Clear();
        for (int row = 0; row < 100; ++row) {
            const float y = float(row) * 40;
            // The texture changes from panels to icons to glyphs within a row and back again for
            // the next. A row adds 51 quads, so the batch holds 5100.
            batch.AddQuads(fill(9, 0, y), panels);
            batch.AddQuads(fill(1, 5, y), icons);
            batch.AddQuads(fill(1, 20, y), icons);
            batch.AddQuads(fill(20, 40, y), glyphs);
            batch.AddQuads(fill(20, 40, y + 12), glyphs);
        }
        // The batch is drawn without a camera, so the surface and the view are set here.
        Graphics::SetSurface(nullptr);
        Graphics::SetView(View::OfScreen());
        batch.Draw(Matrix());
    }
    state.counters["draws"] = double(batch.DrawCount());
}
BENCHMARK(BatchOf500Elements)->Unit(benchmark::kMillisecond);

}  // namespace
