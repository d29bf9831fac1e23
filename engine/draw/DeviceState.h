// Remembers OpenGL's state, to avoid needless calls. Tests, factors and actions are values of enums in Shader.h. Only Graphics uses it.
#pragma once
#include <array>
#include <cstdint>

struct StencilState {
    int test, ref, read, write;
    int fail, depthFail, pass;
};

class DeviceState {
public:
    DeviceState() { textures_.fill(Unknown); }

    void SetCull(int cull);
    void SetMirrored(bool mirrored);  // triangles face the viewer if their corners run clockwise; for mirrored objects, counterclockwise
    void SetBlend(bool on, const std::array<int, 4>& factors = {});  // the factors of source and target for colour, then for alpha
    void SetDepth(int test, bool writes);
    void SetOffset(float factor, float units);
    void SetStencil(const StencilState* stencil);  // null switches it off
    void SetColorMask(int mask);
    void OpenForClearing(bool color, bool depthAndStencil);  // allows writing, since clearing obeys the write masks
    void SetViewport(int width, int height);

    void UseProgram(uint32_t name);
    void BindArray(uint32_t name);
    void BindValues(uint32_t name);
    bool BindBuffer(uint32_t framebuffer);  // false when it was bound already
    uint32_t Buffer() const { return buffer_; }
    void ForgetBuffer() { buffer_ = Unknown; }
    void BindTexture(int unit, uint32_t name);
    void EditTexture(uint32_t name);

    static constexpr int Units = 16;
    static constexpr uint32_t Unknown = ~0u;

private:
    uint32_t program_ = Unknown, array_ = Unknown, buffer_ = Unknown, values_ = Unknown;
    std::array<uint32_t, Units> textures_;
    int unit_ = -1;
    std::array<int, 2> viewport_{-1, -1};
    int cull_ = -1, isMirrored_ = -1, depthTest_ = -1, depthWrite_ = -1, colorMask_ = -1;
    int blend_ = -1;
    std::array<int, 4> blendFactors_{-1, -1, -1, -1};
    int stencil_ = -1, stencilWrite_ = -1;
    std::array<int, 3> stencilTest_{-1, -1, -1}, stencilActions_{-1, -1, -1};
    int offset_ = -1;
    std::array<float, 2> offsets_{0, 0};
};
