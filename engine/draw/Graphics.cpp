/*
 * Draws through OpenGL with one Layer, made by Start and dropped by Stop, that holds the
 * remembered device state, surface, view, program, tint and masks. A caller picks a surface, then
 * a view, which takes the picture's size from that surface, then calls Use for a material, and
 * only then draws. SetMasks and ForceDepthTest have to come before Use, which turns them into
 * device state, while the tint is read at the draw itself. With DryRun on, clears, views and draws
 * are noted instead of sent. Names of unwanted device objects collect in the Bin until EmptyBin
 * deletes them.
 */
#include "engine/draw/Graphics.h"

#include <epoxy/gl.h>

#include <mutex>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/draw/Batch.h"
#include "engine/draw/DeviceState.h"
#include "engine/draw/DryRun.h"
#include "engine/draw/Fog.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshDevice.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/StreamBuffer.h"
#include "engine/draw/Target.h"
#include "engine/draw/Window.h"

Graphics::Counts Graphics::counts;

namespace {

constexpr int Views = 32;  // uniform buffers for ViewValues, used in turn

// Laid out as the shaders' uniform block ViewValues.
struct ViewValues {
    Matrix viewProjection, toView, projection;
    Vector4 eye, eyeAhead, pictureSize, time, fogColor, fogRange;
    bool operator==(const ViewValues&) const = default;
};

struct Layer {
    DeviceState state;
    Graphics::Surface surface;
    View view;
    ViewValues viewValues;
    uint32_t viewBuffers[Views] = {};
    // -1 until a view has been sent, so that the first SetView sends its values whatever they are.
    int viewBuffer = -1;
    ShaderProgram* program = nullptr;
    Color tint{1, 1, 1, 1};
    int masks = 0;
    Graphics::MaskWork maskWork = Graphics::MaskWork::None;
    bool forcesDepthTest = false;
    std::unique_ptr<StreamBuffer> vertices, indices;
    uint32_t streamArray = 0, quadArray = 0, quadIndices = 0;
};
std::unique_ptr<Layer> layer;

struct Bin {
    std::mutex mutex;
    // Discard adds to `names` under the lock. `emptied` belongs to EmptyBin alone, which can
    // therefore walk it without the lock.
    std::vector<std::pair<Graphics::Kind, uint32_t>> names, emptied;
    static Bin& Get() {
        static Bin* bin = new Bin;  // outlives static textures and meshes
        return *bin;
    }
};

// The factors are in the order source, target, source alpha, target alpha.
void SetBlend(const Material& material, const ShaderPass& pass) {
    if (!pass.hasBlend) return layer->state.SetBlend(false);
    std::array<int, 4> factors = {int(material.Resolve(pass.blendSource)), int(material.Resolve(pass.blendTarget))};
    if (pass.hasAlphaBlend) {
        factors[2] = int(material.Resolve(pass.alphaSource));
        factors[3] = int(material.Resolve(pass.alphaTarget));
    } else {
        // Alpha is the picture's coverage. Additive drawing keeps it, a target factor of zero replaces it, all other blending adds to it.
        const bool adds = factors[1] == int(BlendFactor::One);
        // For example, ordinary transparency gets One and OneMinusSourceAlpha here: a shape of
        // alpha 0.5 over a picture of alpha 0.5 leaves 0.5 + 0.5 * 0.5 = 0.75.
        factors[2] = int(adds ? BlendFactor::Zero : BlendFactor::One);
        factors[3] = int(adds ? BlendFactor::One : factors[1] == int(BlendFactor::Zero) ? BlendFactor::Zero : BlendFactor::OneMinusSourceAlpha);
    }
    layer->state.SetBlend(true, factors);
}

void SetDepth(const Material& material, const ShaderPass& pass) {
    int test = int(material.Resolve(pass.depthTest));
    // Off and Always both let hidden pixels through, so both are replaced. A material with a real
    // test keeps it, and whether depth is written stays the material's choice.
    if (layer->forcesDepthTest && (test == int(Comparison::Off) || test == int(Comparison::Always))) test = int(Comparison::LessEqual);
    layer->state.SetDepth(test, material.Resolve(pass.depthWrite) > 0.5f);
    layer->state.SetOffset(material.Resolve(pass.offsetFactor), material.Resolve(pass.offsetUnits));
}

void SetStencil(const Material& material, const ShaderPass& pass) {
    using enum Graphics::MaskWork;
    // Masks take the whole stencil: while they are in use, the material's own stencil settings are
    // ignored.
    if (layer->masks > 0 || layer->maskWork != None) {
        // With 2 masks, 0xff00 >> 2 is 0x3fc0, which leaves 0xc0 for `outer`, and `own` is 0x20.
        // With none, `outer` is 0, so the test compares nothing and passes everywhere.
        const int outer = 0xff00 >> layer->masks & 0xff;  // stencil bits of the masks around what is drawn
        const int own = 0x80 >> layer->masks;
        const int keep = int(StencilAction::Keep);
        const int action = int(layer->maskWork == Mark     ? StencilAction::Replace
                               : layer->maskWork == Unmark ? StencilAction::Zero
                                                           : StencilAction::Keep);
        // The test reads only the outer bits and the write mask admits only the own bit. Mark thus
        // sets 0x20 just where 0xc0 is already set, and Unmark clears it there. Pixels that fail
        // the stencil or depth test keep their bits.
        const StencilState stencil{int(Comparison::Equal), outer | own, outer, layer->maskWork == None ? 0 : own, keep, keep, action};
        return layer->state.SetStencil(&stencil);
    }
    if (!pass.hasStencil) return layer->state.SetStencil(nullptr);
    const auto number = [&](const BoundNumber& bound) { return int(material.Resolve(bound)); };
    const StencilState stencil{number(pass.stencilTest), number(pass.stencilRef),       number(pass.stencilRead), number(pass.stencilWrite),
                               number(pass.stencilFail), number(pass.stencilDepthFail), number(pass.stencilPass)};
    layer->state.SetStencil(&stencil);
}

Vector4 TimeValues() {
    const float time = FrameTime::Time();
    return {time, time / 20, FrameTime::Delta(), 0};
}

// The target whose size and framebuffer count for a surface: colour first, then depth alone, then
// the window's picture.
Target& Drawn(Target* color, Target* depth) { return color ? *color : depth ? *depth : Window::Picture(); }

void ClearSurface(const Color* color, bool depthAndStencil) {
    DryRun::Spoil();
    // glClear obeys the device's write masks, which the last material may have closed, so this
    // must come before it.
    layer->state.OpenForClearing(color, depthAndStencil);
    if (color) glClearColor(color->r, color->g, color->b, color->a);
    const GLbitfield what = (color ? GL_COLOR_BUFFER_BIT : 0) | (depthAndStencil ? GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT : 0);
    if (what) glClear(what);
}

void NoteDraw(uint32_t firstIndex, uint32_t count, const Matrix& toWorld) {
    DryRun::Note(layer->state);
    DryRun::Note(layer->tint);
    DryRun::Note(toWorld);
    DryRun::Note(firstIndex);
    DryRun::Note(count);
    // Noted only for programs that read the time. Otherwise two equal draws would differ merely
    // because time has passed.
    if (layer->program->readsTime) DryRun::Note(TimeValues());
}

// Sends what depends on the object, before each draw.
void SendObject(const Matrix& toWorld) {
    ShaderProgram& program = *layer->program;
    // OpenGL keeps uniform values in the program, so what was sent is remembered there too, not in
    // the layer. A negative location means that the program has no such uniform. `isWorldSent`
    // covers the first draw, when `sentToWorld` holds nothing that was sent.
    if (program.toWorld >= 0 && (!program.isWorldSent || std::memcmp(&program.sentToWorld, &toWorld, sizeof toWorld) != 0)) {
        glUniformMatrix4fv(program.toWorld, 1, GL_FALSE, toWorld.m);
        program.sentToWorld = toWorld;
        program.isWorldSent = true;
    }
    if (program.tint >= 0 && !(program.sentTint == layer->tint)) {
        glUniform4fv(program.tint, 1, &layer->tint.r);
        program.sentTint = layer->tint;
    }
    // Triangles whose corners run clockwise face the viewer. In a mirrored object it is the other way round.
    const float* m = toWorld.m;
    // The determinant of the matrix's upper 3 by 3 part. A scale of (-1, 1, 1) gives -1, which is
    // mirrored; (-1, -1, 1) gives 1, because two mirrored axes cancel out.
    const bool isMirrored = m[0] * (m[5] * m[10] - m[6] * m[9]) - m[4] * (m[1] * m[10] - m[2] * m[9]) + m[8] * (m[1] * m[6] - m[2] * m[5]) < 0;
    layer->state.SetMirrored(isMirrored);
    ++Graphics::counts.draws;
}

}  // namespace

void Graphics::Start() {
    layer = std::make_unique<Layer>();
    glGenBuffers(Views, layer->viewBuffers);
    // Defaults for vertex data that a mesh lacks: white for colours, zeros for the rest.
    for (uint32_t place = 0; place < uint32_t(VertexPlace::Count); ++place) {
        const float absent = place == uint32_t(VertexPlace::Color) ? 1 : 0;
        // These values belong to the context and not to a vertex array, so setting them once
        // serves all arrays that leave the place disabled.
        glVertexAttrib4f(place, absent, absent, absent, absent);
    }
    layer->vertices = std::make_unique<StreamBuffer>(4 << 20);
    layer->indices = std::make_unique<StreamBuffer>(1 << 20);
    layer->streamArray = MakeBatchArray(layer->vertices->Name(), layer->indices->Name());

    std::vector<uint32_t> quads;
    // Two triangles for each quad: quad 1 gets the indices 4, 5, 6 and 4, 6, 7. The list never
    // changes, so quads need no indices of their own when drawn.
    for (uint32_t i = 0; i < StreamBuffer::MostQuads; ++i)
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) quads.push_back(i * 4 + corner);
    glGenBuffers(1, &layer->quadIndices);
    // The index buffer's binding is part of the bound vertex array. Without this line, the next
    // one would replace the index buffer of streamArray, which MakeBatchArray has left bound.
    BindArray(0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, layer->quadIndices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, quads.size() * 4, quads.data(), GL_STATIC_DRAW);
    layer->quadArray = MakeBatchArray(layer->vertices->Name(), layer->quadIndices);
}

void Graphics::Stop() {
    // Makes a second Stop, or one without Start, do nothing.
    if (!layer) return;
    Shader::DropPrograms();
    layer->vertices.reset();
    layer->indices.reset();
    // After the programs and streams, so that whatever they discard is deleted now, and before the
    // layer goes, because EmptyBin may call Forget, which writes to the layer.
    EmptyBin();
    layer.reset();
}

bool Graphics::IsReady() { return layer != nullptr; }

bool Graphics::IsSoftware() {
    if (!layer) return false;
    // Asked once and then kept. The check above stays outside, so that a call before Start doesn't
    // fix the answer at false.
    static const bool isSoftware = [] {
        const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        return name && (std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe"));
    }();
    return isSoftware;
}

void Graphics::Forget() {
    layer->state = DeviceState();
    // DrawArray draws nothing without a program, so after this a material must go through Use
    // again.
    layer->program = nullptr;
}

// ---- targets ----

void Graphics::SetSurface(Target* color, Target* depth) {
    layer->surface = {color, depth};
    Target* target = &Drawn(color, depth);
    // With a colour target, the depth target is handed over to share its framebuffer. A depth
    // target alone is `target` itself, so there is nothing to add.
    BindBuffer(target->Buffer(color ? depth : nullptr));
    target->MarkDrawn();
    if (depth) depth->MarkDrawn();
    layer->state.SetViewport(target->DeviceWidth(), target->DeviceHeight());
}

const Graphics::Surface& Graphics::CurrentSurface() { return layer->surface; }

void Graphics::Clear(const Color* color, bool depthAndStencil) {
    if (!DryRun::IsOn()) return ClearSurface(color, depthAndStencil);
    DryRun::Note(layer->state);
    DryRun::Note(color ? *color : Color());
    // Tells apart what the colour alone can't: clearing to Color() and not clearing the colour at
    // all. Depth only gives 2, both give 3.
    DryRun::Note(int(depthAndStencil) * 2 + int(color != nullptr));
}

void Graphics::ClearNew(uint32_t buffer, bool color, bool depth) {
    // Acts even while DryRun is on, since new storage has undefined contents. The buffer stays
    // bound afterwards, so a caller that was drawing elsewhere must set its surface again.
    BindBuffer(buffer);
    const Color none;
    ClearSurface(color ? &none : nullptr, depth);
}

void Graphics::CopyBuffer(uint32_t from, uint32_t to, int width, int height, bool color) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    layer->state.OpenForClearing(color, !color);
    // Nearest is the only filter that OpenGL allows for depth. Both rectangles are equal, so
    // nothing is scaled.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, color ? GL_COLOR_BUFFER_BIT : GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    // The two direct binds above went past the remembered state, which still names the earlier
    // framebuffer. It has to be forgotten first, or BindBuffer could take it for bound and leave
    // `to` as the target of later draws.
    const uint32_t before = layer->state.Buffer();
    layer->state.ForgetBuffer();
    if (before != DeviceState::Unknown) BindBuffer(before);
}

// ---- view ----

void Graphics::SetView(const View& view) {
    layer->view = view;
    ViewValues values;
    // Applied from right to left: world to view, then view to picture.
    values.viewProjection = view.projection * view.toView;
    values.toView = view.toView;
    values.projection = view.projection;
    values.eye = {view.position.x, view.position.y, view.position.z, view.isOrthographic ? 1.0f : 0.0f};
    values.eyeAhead = {view.ahead.x, view.ahead.y, view.ahead.z, 0};
    const Target& target = Drawn(layer->surface.color, layer->surface.depth);
    values.pictureSize = {float(target.DeviceWidth()), float(target.DeviceHeight()), float(target.Spec().samples), 0};
    const Color fog = Fog::FogColor();
    values.fogColor = {fog.r, fog.g, fog.b, Fog::IsOn() ? 1.0f : 0.0f};
    values.fogRange = {Fog::Start(), Fog::End(), view.near, view.far};
    // Noted before the time is filled in, so that a still scene gives the same values each time.
    // NoteDraw adds the time where it matters.
    if (DryRun::IsOn()) return DryRun::Note(values);
    values.time = TimeValues();
    // Equal values are already in the bound buffer. The time is part of the comparison, so a new
    // time means a new upload.
    if (layer->viewBuffer >= 0 && values == layer->viewValues) return;
    layer->viewValues = values;
    // Takes the next of the 32 buffers, and after 31 goes back to 0. Earlier draws may still be
    // reading the previous one, and overwriting that could make the driver wait.
    layer->viewBuffer = (layer->viewBuffer + 1) % Views;
    glBindBuffer(GL_UNIFORM_BUFFER, layer->viewBuffers[layer->viewBuffer]);
    glBufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_DYNAMIC_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, ViewBlock, layer->viewBuffers[layer->viewBuffer]);
}

const View& Graphics::CurrentView() { return layer->view; }

// ---- material and masks ----

bool Graphics::Use(Material& material, int pass, Texture* mainTexture) {
    static const NameId mainTex("_MainTex");
    Shader& shader = material.DrawingShader();
    // On false the previous program and state stay in place, so the caller must skip its draw;
    // otherwise it would appear with the material used before.
    if (pass < 0 || pass >= int(shader.Passes().size())) return false;
    ShaderProgram& program = shader.Program(pass, material.KeywordBits());
    if (!program.name) return false;
    ++counts.materials;

    // Textures first: bringing one up to date may bind it to texture unit 0.
    uint32_t names[DeviceState::Units];
    Vector4 infos[DeviceState::Units];
    // Textures beyond the number of units are left out, which keeps the two arrays above within
    // bounds.
    const size_t count = std::min<size_t>(program.textures.size(), DeviceState::Units);
    for (size_t i = 0; i < count; ++i) {
        const int property = program.textures[i].property;
        Texture& texture = mainTexture && shader.Properties()[property].name == mainTex ? *mainTexture : material.TextureAt(property);
        names[i] = texture.DeviceName();
        // The size of one texel, then a flag. A texture of 256 by 128 gives 1/256 and 1/128.
        infos[i] = {1 / float(texture.Width()), 1 / float(texture.Height()), texture.HoldsMultiplied() ? 1.0f : 0.0f, 0};
    }
    const uint32_t values = program.hasValues ? material.ValuesBuffer() : 0;

    // glUniform4fv writes to the current program, so this must precede the loops below.
    UseProgram(program.name);
    layer->program = &program;
    for (size_t i = 0; i < count; ++i) {
        BindTexture(int(i), names[i]);
        ShaderProgram::TextureSlot& slot = program.textures[i];
        if (slot.info < 0 || slot.sentInfo == infos[i]) continue;
        glUniform4fv(slot.info, 1, &infos[i].x);
        slot.sentInfo = infos[i];
    }
    if (values) layer->state.BindValues(values);
    for (ShaderProgram::GlobalSlot& slot : program.globals) {
        // One version covers all globals: after a change to any of them, each program sends all of
        // its own again at its next use.
        if (slot.sentVersion == ShaderGlobals::Version()) continue;
        const Vector4 value = Shader::Global(slot.name);
        glUniform4fv(slot.location, 1, &value.x);
        slot.sentVersion = ShaderGlobals::Version();
        // NoteDraw doesn't note the values of globals, so a changed one is reported this way.
        DryRun::Spoil();
    }

    const ShaderPass& state = shader.Passes()[pass];
    layer->state.SetCull(int(material.Resolve(state.cull)));
    SetBlend(material, state);
    SetDepth(material, state);
    SetStencil(material, state);
    layer->state.SetColorMask(layer->maskWork != MaskWork::None ? 0 : int(material.Resolve(state.colorMask)));
    return true;
}

// Only stored here; SendObject compares and sends it. It can therefore change between two draws
// without another Use.
void Graphics::SetTint(const Color& tint) { layer->tint = tint; }

void Graphics::SetMasks(int levels, MaskWork work) {
    layer->masks = levels;
    layer->maskWork = work;
}

Target* Graphics::CopyPart(Vector2 low, Vector2 high) {
    Target* color = layer->surface.color.Get();
    Target* depth = layer->surface.depth.Get();
    const Target& source = color ? *color : Window::Picture();
    // Copying from a framebuffer with several samples a pixel is an error in OpenGL, and a surface
    // of depth alone has no picture to copy.
    if (DryRun::IsOn() || (!color && depth) || !source.HasColor() || source.Spec().samples > 1) return nullptr;
    const int width = source.DeviceWidth(), height = source.DeviceHeight();
    Target* copy = Target::Borrow({.width = width, .height = height, .depthBits = 0});
    if (!copy->IsCreated()) {
        copy->Create();
        // Creating the target may have bound another framebuffer, and glCopyTexSubImage2D reads
        // from the bound one.
        SetSurface(color, depth);
    }
    const auto pixel = [](float place, int size) { return std::clamp(int((place + 1) / 2 * float(size)), 0, size); };
    const int left = pixel(low.x, width), bottom = pixel(low.y, height);
    // `pixel` rounds down, so one is added to include a pixel that is partly covered. In a width
    // of 800, -0.5 to 0.5 becomes 200 to 601, and a high of 1 stays at 800. An empty area copies
    // nothing, but the target is still returned.
    const int right = std::min(pixel(high.x, width) + 1, width), top = std::min(pixel(high.y, height) + 1, height);
    EditTexture(copy->DeviceName());
    if (left < right && bottom < top) glCopyTexSubImage2D(GL_TEXTURE_2D, 0, left, bottom, left, bottom, right - left, top - bottom);
    return copy;
}

void Graphics::ForceDepthTest(bool on) { layer->forcesDepthTest = on; }

// ---- draw calls ----

uint32_t Graphics::MakeBatchArray(uint32_t vertices, uint32_t indices) {
    uint32_t array;
    glGenVertexArrays(1, &array);
    BindArray(array);
    // Must be bound before Describe, because an attribute remembers the vertex buffer that is
    // bound when it is described. The index buffer below is stored in the array itself. The new
    // array stays bound on return.
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    MeshDevice::Describe(uint32_t(VertexPlace::Position), 3, GL_FLOAT, false, sizeof(BatchVertex), offsetof(BatchVertex, position));
    MeshDevice::Describe(uint32_t(VertexPlace::Color), 4, GL_UNSIGNED_BYTE, true, sizeof(BatchVertex), offsetof(BatchVertex, color));
    MeshDevice::Describe(uint32_t(VertexPlace::Coordinate), 2, GL_FLOAT, false, sizeof(BatchVertex), offsetof(BatchVertex, coordinate));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    return array;
}

void Graphics::FillBuffer(uint32_t& name, const void* data, size_t size) {
    if (!name) glGenBuffers(1, &name);
    // This binding point belongs to no vertex array, so filling a buffer can't change the index
    // buffer of the bound one.
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    glBufferData(GL_COPY_WRITE_BUFFER, GLsizeiptr(size), data, GL_DYNAMIC_DRAW);
    DryRun::Spoil();
}

void Graphics::Draw(Mesh& mesh, int subMesh, const Matrix& toWorld) {
    const MeshDevice& device = MeshDevice::Of(mesh);
    // `firsts` has one entry more than there are parts, the end of the last. With {0, 36, 60},
    // part 1 draws 24 indices from 36 on, and part 2 is refused.
    if (subMesh < 0 || subMesh + 1 >= int(device.firsts.size())) return;
    if (device.highest >= mesh.VertexCount()) return;  // changed only in part so far: its triangles refer to missing vertices
    DrawArray(device.vertexArray, device.firsts[subMesh], device.firsts[subMesh + 1] - device.firsts[subMesh], toWorld);
}

void Graphics::DrawArray(uint32_t vertexArray, uint32_t firstIndex, uint32_t count, const Matrix& toWorld) {
    if (!count || !layer->program) return;
    // Bound for a dry run as well, so that the state noted is the one this draw would have.
    BindArray(vertexArray);
    if (DryRun::IsOn()) return NoteDraw(firstIndex, count, toWorld);
    DryRun::Spoil();
    SendObject(toWorld);
    glDrawElements(GL_TRIANGLES, int(count), GL_UNSIGNED_INT, reinterpret_cast<const void*>(size_t(firstIndex) * 4));
}

void Graphics::DrawNow(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles, const Matrix& toWorld) {
    if (vertices.empty() || triangles.empty()) return;
    if (DryRun::IsOn()) {
        // Nothing is written to the streams here, so the contents are noted in place of a position
        // in them.
        DryRun::Note(vertices.data(), vertices.size_bytes());
        DryRun::Note(triangles.data(), triangles.size_bytes());
        return DrawArray(layer->streamArray, 0, uint32_t(triangles.size()), toWorld);
    }
    BindArray(layer->streamArray);
    const size_t at = layer->vertices->Write(vertices.data(), vertices.size_bytes(), sizeof(BatchVertex));
    // The write is aligned to whole vertices, so this divides evenly. Indices count from the
    // buffer's start: behind 10 earlier vertices, the triangle 0, 1, 2 becomes 10, 11, 12.
    const uint32_t base = uint32_t(at / sizeof(BatchVertex));
    static std::vector<uint32_t> moved;
    moved.assign(triangles.begin(), triangles.end());
    for (uint32_t& index : moved) index += base;
    const size_t first = layer->indices->Write(moved.data(), moved.size() * 4, 4);
    DrawArray(layer->streamArray, uint32_t(first / 4), uint32_t(moved.size()), toWorld);
}

void Graphics::DrawQuadsNow(std::span<const BatchVertex> vertices, const Matrix& toWorld) {
    if (DryRun::IsOn()) {
        DryRun::Note(vertices.data(), vertices.size_bytes());
        return DrawArray(layer->quadArray, 0, uint32_t(vertices.size()), toWorld);
    }
    while (!vertices.empty()) {
        // At most MostQuads / 2 quads at a time; longer lists go out in several draws.
        const auto part = vertices.first(std::min<size_t>(vertices.size(), StreamBuffer::MostQuads * 4 / 2));
        vertices = vertices.subspan(part.size());
        const size_t at = layer->vertices->Write(part.data(), part.size_bytes(), sizeof(BatchVertex) * 4);
        // The write is aligned to whole quads, so its place picks the matching indices: vertex 8
        // is quad 2, whose indices start at 12. Fewer than four vertices left at the end draw
        // nothing.
        DrawArray(layer->quadArray, uint32_t(at / sizeof(BatchVertex) / 4 * 6), uint32_t(part.size() / 4 * 6), toWorld);
    }
}

// ---- the device's state ----

void Graphics::BindArray(uint32_t name) { layer->state.BindArray(name); }
void Graphics::BindTexture(int unit, uint32_t name) { layer->state.BindTexture(unit, name); }
void Graphics::EditTexture(uint32_t name) {
    layer->state.EditTexture(name);
    DryRun::Spoil();
}
void Graphics::BindBuffer(uint32_t framebuffer) { counts.surfaces += layer->state.BindBuffer(framebuffer); }
void Graphics::UseProgram(uint32_t name) { layer->state.UseProgram(name); }

void Graphics::Discard(Kind kind, uint32_t name) {
    if (!name) return;
    Bin& bin = Bin::Get();
    std::lock_guard lock(bin.mutex);
    bin.names.emplace_back(kind, name);
}

void Graphics::EmptyBin() {
    Bin& bin = Bin::Get();
    {
        std::lock_guard lock(bin.mutex);
        // Swapping keeps the lock short: other threads can go on discarding while the device
        // deletes.
        bin.emptied.swap(bin.names);
    }
    // With nothing deleted, the remembered state still holds and need not be thrown away.
    if (bin.emptied.empty()) return;
    for (auto [kind, name] : bin.emptied) switch (kind) {
            case Kind::Texture: glDeleteTextures(1, &name); break;
            case Kind::Buffer: glDeleteBuffers(1, &name); break;
            case Kind::VertexArray: glDeleteVertexArrays(1, &name); break;
            case Kind::Framebuffer: glDeleteFramebuffers(1, &name); break;
            case Kind::Renderbuffer: glDeleteRenderbuffers(1, &name); break;
            case Kind::Program: glDeleteProgram(name); break;
        }
    // Must be empty before the next swap, which would otherwise put these names back in `names`,
    // to be deleted a second time.
    bin.emptied.clear();
    // The device unbinds deleted objects, and may reuse their names.
    Forget();
    DryRun::Spoil();
}
