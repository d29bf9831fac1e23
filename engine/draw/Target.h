// A texture to draw into.
#pragma once
#include "engine/draw/Texture.h"

enum class TargetFormat : uint8_t {
    Color,       // RGBA, 8 bits each; holds colours multiplied by alpha
    DepthAlone,  // 24 bits of depth with 8 of stencil; shaders that read it get the depth
};

struct TargetSpec {
    int width = 0, height = 0;
    int depthBits = 24;  // only for format Color. 0: no depth; any other number: 24 bits, with 8 of stencil
    int samples = 1;     // 1 or 4
    TargetFormat format = TargetFormat::Color;
    bool operator==(const TargetSpec&) const = default;
};

class Target : public Texture {
    OBJECT(Target, Texture)
public:
    static Asset<Target> Make(std::string name, const TargetSpec& spec);

    // A pool of temporary targets. Whoever borrows one must return it.
    static Target* Borrow(const TargetSpec& spec);
    static void Return(Target* target);
    static void FreeUnused();  // frees the targets that have been unused for 30 drawn frames

    const TargetSpec& Spec() const { return spec_; }
    bool HasColor() const { return spec_.format == TargetFormat::Color; }
    bool HasDepth() const { return !HasColor() || spec_.depthBits > 0; }

    // Allocates the device memory now instead of at the first use. False on failure.
    bool Create();
    bool IsCreated() const { return buffer_ != 0; }
    void Free();

    // Gives it more or fewer real pixels than Width x Height. Pixels() still returns Width x Height.
    void SetDensity(float pixelsPerUnit);
    void SetDevicePixels(int width, int height);
    int DeviceWidth() const { return deviceWidth_; }
    int DeviceHeight() const { return deviceHeight_; }

    uint32_t DeviceName() override;  // samples are resolved first

    // ---- for Graphics ----
    uint32_t Buffer(Target* depth = nullptr);  // the framebuffer, with depth and stencil of another target if one is given
    void MarkDrawn() { isUnresolved_ = spec_.samples > 1; }

    ~Target() override;

protected:
    std::vector<Color32> ReadBack() override;

private:
    Target() = default;
    void Attach(bool color);
    void Resolve();

    TargetSpec spec_;
    int deviceWidth_ = 0, deviceHeight_ = 0;
    uint32_t buffer_ = 0, resolveBuffer_ = 0, sharedBuffer_ = 0;
    uint32_t colorStore_ = 0, depthStore_ = 0;  // renderbuffers, for what isn't drawn directly into the texture
    uint32_t creation_ = 0;                     // a new number for each Create, since OpenGL reuses the names of deleted buffers
    uint32_t sharedDepth_ = 0;                  // creation_ of the target whose depth the framebuffer sharedBuffer_ uses
    bool isUnresolved_ = false;
};
