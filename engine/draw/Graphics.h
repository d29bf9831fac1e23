// A thin layer over OpenGL. It remembers the device's state, to avoid needless calls. It is for engine/draw and components
// that draw; the rest of the program only asks IsSoftware. Main thread only, except Discard.
#pragma once
#include <cstdint>
#include <span>

#include "engine/core/Object.h"
#include "engine/draw/View.h"

class Material;
class Mesh;
class Target;
class Texture;
struct BatchVertex;

class Graphics {
public:
    static void Start();  // needs an OpenGL context
    static void Stop();
    static bool IsReady();
    static bool IsSoftware();  // the driver draws on the CPU

    // ---- targets ----
    struct Surface {
        Ref<Target> color, depth;  // if `depth` is set, depth and stencil are in that target
    };
    static void SetSurface(Target* color, Target* depth = nullptr);  // both null: the screen
    static const Surface& CurrentSurface();
    static void Clear(const Color* color, bool depthAndStencil);
    static void ClearNew(uint32_t buffer, bool color, bool depth);
    static void CopyBuffer(uint32_t from, uint32_t to, int width, int height, bool color);

    // ---- view ----
    static void SetView(const View& view);
    static const View& CurrentView();

    // ---- material ----
    // False if the material has no such pass, or its shader doesn't compile. `mainTexture` replaces "_MainTex".
    static bool Use(Material& material, int pass = 0, Texture* mainTexture = nullptr);
    static void SetTint(const Color& tint);  // the `Tint` of shaders; for example, it fades a shape with its Group (engine/toolkit)

    // ---- draw calls ----
    static void Draw(Mesh& mesh, int subMesh, const Matrix& toWorld);
    static void DrawArray(uint32_t vertexArray, uint32_t firstIndex, uint32_t count, const Matrix& toWorld);
    // Sends vertices and draws them, without keeping them: triangles, or quads of four vertices each, in order around the quad.
    static void DrawNow(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles, const Matrix& toWorld);
    static void DrawQuadsNow(std::span<const BatchVertex> vertices, const Matrix& toWorld);

    static uint32_t MakeBatchArray(uint32_t vertices, uint32_t indices);
    static void FillBuffer(uint32_t& name, const void* data, size_t size);  // creates the buffer if `name` is 0

    // ---- masks of elements: each level has a bit of the stencil, from the highest down ----
    static constexpr int MaxMasks = 4;
    enum class MaskWork : uint8_t { None, Mark, Unmark };
    // What is drawn next shows only inside the first `levels` masks. Mark and Unmark draw nothing visible: they add or remove the next mask.
    static void SetMasks(int levels, MaskWork work = MaskWork::None);
    // A copy of the present picture between `low` and `high` (-1 to 1), at the same place in a target. Give it back with Target::Return.
    // Null for pictures without colour or with several samples a pixel, and while DryRun::IsOn().
    static Target* CopyPart(Vector2 low, Vector2 high);
    static void ForceDepthTest(bool on);  // if on, materials without a depth test get one: other objects can hide a canvas in the 3D world

    // ---- the device's state, for code that calls it directly ----
    static void BindArray(uint32_t name);
    static void BindTexture(int unit, uint32_t name);
    static void EditTexture(uint32_t name);  // binds it for calls that change it
    static void BindBuffer(uint32_t framebuffer);
    static void UseProgram(uint32_t name);
    static void Forget();  // call this after code that has changed OpenGL's state directly

    // Device objects may be discarded on any thread. The main thread deletes them in EmptyBin.
    enum class Kind : uint8_t { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };
    static void Discard(Kind kind, uint32_t name);
    static void EmptyBin();

    struct Counts {
        uint32_t draws = 0, materials = 0, surfaces = 0;
    };
    static Counts counts;  // since Drawing::Frame last began
};
