// A texture to draw into.
#pragma once
#include "engine/draw/Texture.h"

enum class TargetFormat : uint8_t {
    Color,       // RGBA, 8 bits each; holds colours multiplied by alpha
    DepthAlone,  // 24 bits of depth with 8 of stencil; read as a texture it gives depth
};

struct TargetSpec {
    int width = 0, height = 0;
    int depthBits = 24;  // 0, 16 or 24; any depth comes with stencil
    int samples = 1;     // 1 or 4
    TargetFormat format = TargetFormat::Color;
    bool operator==(const TargetSpec&) const = default;
};

class Target : public Texture {
    OBJECT(Target, Texture)
public:
    static Asset<Target> Make(std::string name, const TargetSpec& spec);

    // The pool of temporaries. One lent out is the borrower's until it is returned.
    static Target* Borrow(const TargetSpec& spec);
    static void Return(Target* target);
    static void FreeUnused();

    const TargetSpec& Spec() const { return spec_; }
    bool HasDepth() const { return spec_.format == TargetFormat::DepthAlone || spec_.depthBits > 0; }

    // Device memory: taken at the first use or here, given back by Free. False when the device has none.
    bool Create();
    bool IsCreated() const { return buffer_ != 0; }
    void Free();

    // More pixels for each unit of its measures, for targets that a canvas shows. Not for those read back.
    float Density() const { return density_; }
    void SetDensity(float density);
    int DeviceWidth() const;
    int DeviceHeight() const;

    uint32_t DeviceName() override;  // resolves its samples first

    // For Graphics.
    uint32_t Buffer();                      // framebuffer of its own colour and depth
    uint32_t BufferWith(Target& depth);     // its colour with the depth and stencil of another
    void MarkDrawn() { isUnresolved_ = spec_.samples > 1; }

protected:
    Target() = default;
    ~Target() override;

private:
    void Resolve();

    TargetSpec spec_;
    float density_ = 1;
    uint32_t buffer_ = 0, resolveBuffer_ = 0;
    uint32_t colorStore_ = 0, depthStore_ = 0;  // renderbuffers
    uint32_t sharedBuffer_ = 0;                 // with sharedDepth_
    uint64_t sharedDepth_ = 0;
    bool isUnresolved_ = false;
};
