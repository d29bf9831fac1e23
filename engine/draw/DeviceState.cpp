/*
 * Passes a setting on to OpenGL only if it differs from the one kept here. The kept values start
 * at -1 or Unknown, so that the first ordinary setting gets through. This works only while all
 * changes to these states go through this class; ForgetBuffer is the way to drop the kept
 * framebuffer.
 */
#include "engine/draw/DeviceState.h"

#include <epoxy/gl.h>

#include <utility>

#include "engine/draw/Shader.h"
#include "engine/draw/ShaderProgram.h"

namespace {

// An enum's value is the index into these tables, so entries must stay in the order of the enums
// in Shader.h. In Factors, 5 gives GL_SRC_ALPHA, and 11 is outside and gives GL_ZERO.
constexpr GLenum Comparisons[] = {GL_ALWAYS, GL_NEVER, GL_LESS, GL_EQUAL, GL_LEQUAL, GL_GREATER, GL_NOTEQUAL, GL_GEQUAL, GL_ALWAYS};
constexpr GLenum Actions[] = {GL_KEEP, GL_ZERO, GL_REPLACE, GL_INCR, GL_DECR, GL_INVERT, GL_INCR_WRAP, GL_DECR_WRAP};
constexpr GLenum Factors[] = {GL_ZERO,
                              GL_ONE,
                              GL_DST_COLOR,
                              GL_SRC_COLOR,
                              GL_ONE_MINUS_DST_COLOR,
                              GL_SRC_ALPHA,
                              GL_ONE_MINUS_SRC_COLOR,
                              GL_DST_ALPHA,
                              GL_ONE_MINUS_DST_ALPHA,
                              GL_SRC_ALPHA_SATURATE,
                              GL_ONE_MINUS_SRC_ALPHA};

// Materials can set any number: those outside the table give its first entry.
template <size_t N>
GLenum Pick(const GLenum (&table)[N], int number) {
    return table[number >= 0 && number < int(N) ? number : 0];
}

// Stores the value at once and returns whether it is new. After true, the caller must make the
// OpenGL call, or the kept value is wrong from then on.
template <class T>
bool Set(T& kept, const T& value) {
    return std::exchange(kept, value) != value;
}

void Switch(GLenum what, bool on) { (on ? glEnable : glDisable)(what); }

}  // namespace

void DeviceState::SetCull(int cull) {
    if (!Set(cull_, cull)) return;
    Switch(GL_CULL_FACE, cull != int(Cull::Off));
    // Any number other than Off and Front culls back faces.
    if (cull != int(Cull::Off)) glCullFace(cull == int(Cull::Front) ? GL_FRONT : GL_BACK);
}

void DeviceState::SetMirrored(bool mirrored) {
    if (Set(isMirrored_, int(mirrored))) glFrontFace(mirrored ? GL_CCW : GL_CW);
}

void DeviceState::SetBlend(bool on, const std::array<int, 4>& factors) {
    if (Set(blend_, int(on))) Switch(GL_BLEND, on);
    // While blending is off, the factors are neither sent nor stored, so the kept ones still match
    // OpenGL's when it is switched on again.
    if (on && Set(blendFactors_, factors))
        glBlendFuncSeparate(Pick(Factors, factors[0]), Pick(Factors, factors[1]), Pick(Factors, factors[2]), Pick(Factors, factors[3]));
}

void DeviceState::SetDepth(int test, bool writes) {
    if (test == int(Comparison::Off) && writes) test = int(Comparison::Always);  // OpenGL writes depth only while the depth test is on
    if (Set(depthTest_, test)) {
        Switch(GL_DEPTH_TEST, test != int(Comparison::Off));
        if (test != int(Comparison::Off)) glDepthFunc(Pick(Comparisons, test));
    }
    if (Set(depthWrite_, int(writes))) glDepthMask(writes);
}

void DeviceState::SetOffset(float factor, float units) {
    const bool on = factor != 0 || units != 0;
    if (Set(offset_, int(on))) Switch(GL_POLYGON_OFFSET_FILL, on);
    if (on && Set(offsets_, {factor, units})) glPolygonOffset(factor, units);
}

void DeviceState::SetStencil(const StencilState* stencil) {
    if (Set(stencil_, int(stencil != nullptr))) Switch(GL_STENCIL_TEST, stencil);
    if (!stencil) return;
    // The names bind by position and must follow the field order of StencilState.
    const auto& [test, ref, read, write, fail, depthFail, pass] = *stencil;
    if (Set(stencilTest_, {test, ref, read})) glStencilFunc(Pick(Comparisons, test), ref, read);
    if (Set(stencilActions_, {fail, depthFail, pass})) glStencilOp(Pick(Actions, fail), Pick(Actions, depthFail), Pick(Actions, pass));
    if (Set(stencilWrite_, write)) glStencilMask(write);
}

void DeviceState::SetColorMask(int mask) {
    // Bits from high to low are red, green, blue and alpha: 14 writes colour but leaves alpha.
    if (Set(colorMask_, mask)) glColorMask(mask >> 3 & 1, mask >> 2 & 1, mask >> 1 & 1, mask & 1);
}

// The opened masks are kept like any other setting, so a later SetDepth, SetStencil or
// SetColorMask that wants another mask sends it again.
void DeviceState::OpenForClearing(bool color, bool depthAndStencil) {
    if (color) SetColorMask(15);
    if (!depthAndStencil) return;
    if (Set(depthWrite_, 1)) glDepthMask(GL_TRUE);
    if (Set(stencilWrite_, 255)) glStencilMask(255);
}

void DeviceState::SetViewport(int width, int height) {
    if (Set(viewport_, {width, height})) glViewport(0, 0, width, height);
}

void DeviceState::UseProgram(uint32_t name) {
    if (Set(program_, name)) glUseProgram(name);
}

void DeviceState::BindArray(uint32_t name) {
    if (Set(array_, name)) glBindVertexArray(name);
}

void DeviceState::BindValues(uint32_t name) {
    if (Set(values_, name)) glBindBufferBase(GL_UNIFORM_BUFFER, ValuesBlock, name);
}

bool DeviceState::BindBuffer(uint32_t framebuffer) {
    if (!Set(buffer_, framebuffer)) return false;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    return true;
}

// glBindTexture acts on the active unit, so the unit must be switched first. `unit` must be below
// Units, as it indexes the array unchecked.
void DeviceState::BindTexture(int unit, uint32_t name) {
    if (textures_[unit] == name) return;
    if (Set(unit_, unit)) glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, name);
    textures_[unit] = name;
}

// The unit is switched even if the texture is already bound to unit 0: BindTexture would then
// return early, and edits would hit the texture of whichever unit was active.
void DeviceState::EditTexture(uint32_t name) {
    if (Set(unit_, 0)) glActiveTexture(GL_TEXTURE0);
    BindTexture(0, name);
}
