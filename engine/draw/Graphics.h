// The thin layer over the device: it keeps the device's state, so that nothing is set twice. Only shapes and engine/draw
// uses it; main thread, but for Discard.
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
    static void Start();  // once a context is there
    static void Stop();
    static bool IsReady();
    static bool IsSoftware();  // the processor does the device's work

    // ---- where drawing goes ----
    struct Surface {
        Ref<Target> color, depth;  // depth from another target when it is set
    };
    static void SetSurface(Target* color, Target* depth = nullptr);  // none at all is the screen
    static const Surface& CurrentSurface();
    static void Clear(const Color* color, bool depthAndStencil);
    static void ClearNew(uint32_t buffer, bool color, bool depth);
    static void CopyBuffer(uint32_t from, uint32_t to, int width, int height, bool color);

    // ---- from where it is seen ----
    static void SetView(const View& view);
    static const View& CurrentView();

    // ---- with what ----
    // False when the material has no such pass, or the device refuses it. A texture can stand in for "_MainTex".
    static bool Use(Material& material, int pass = 0, Texture* mainTexture = nullptr);
    static void SetTint(const Color& tint);  // multiplied into what shapes in a dimmed group show

    // ---- what ----
    static void Draw(Mesh& mesh, int subMesh, const Matrix& toWorld);
    static void DrawArray(uint32_t vertexArray, uint32_t firstIndex, uint32_t count, const Matrix& toWorld);
    // Flat pictures made for this moment only: triangles, or quads of four vertices in order around.
    static void DrawNow(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles, const Matrix& toWorld);
    static void DrawQuadsNow(std::span<const BatchVertex> vertices, const Matrix& toWorld);

    static uint32_t MakeBatchArray(uint32_t vertices, uint32_t indices);
    static void FillBuffer(uint32_t& name, const void* data, size_t size);  // made at its first use

    // ---- masks of elements: each level has a bit of the stencil, from the highest down ----
    static constexpr int MaxMasks = 4;
    enum class MaskWork : uint8_t { None, Mark, Unmark };
    // What is drawn next shows inside the first so many levels only, or marks or clears the one after them.
    static void SetMasks(int levels, MaskWork work = MaskWork::None);
    // A copy of what stands in a part of the picture, given in clip space, until it is returned to the pool of targets.
    // None of a picture with several samples, or when nothing is drawn.
    static Target* CopyPart(Vector2 low, Vector2 high);
    static void ForceDepthTest(bool on);  // elements that stand in the 3D world

    // ---- the device's state, for code that calls it directly ----
    static void BindArray(uint32_t name);
    static void BindTexture(int unit, uint32_t name);
    static void EditTexture(uint32_t name);  // for calls that change what it holds
    static void BindBuffer(uint32_t framebuffer);
    static void UseProgram(uint32_t name);
    static void Forget();  // after code that has changed the state behind this layer

    // Device objects may be dropped on any thread; they end on the main one.
    enum class Kind : uint8_t { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };
    static void Discard(Kind kind, uint32_t name);
    static void EmptyBin();

    struct Counts {
        uint32_t draws = 0, materials = 0, surfaces = 0;
    };
    static Counts counts;  // since the frame began
};
