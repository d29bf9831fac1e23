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
    static void FreeUnused();  // those that nobody has borrowed for a while; called in each frame that is drawn

    const TargetSpec& Spec() const { return spec_; }
    bool HasColor() const { return spec_.format == TargetFormat::Color; }
    bool HasDepth() const { return !HasColor() || spec_.depthBits > 0; }

    // Device memory: taken at the first use or here, given back by Free. False when the device has none.
    bool Create();
    bool IsCreated() const { return buffer_ != 0; }
    void Free();

    // More pixels for each unit of its measures, for targets that a canvas shows. Not for those read back.
    void SetDensity(float pixelsPerUnit);
    void SetDevicePixels(int width, int height);
    int DeviceWidth() const { return deviceWidth_; }
    int DeviceHeight() const { return deviceHeight_; }

    uint32_t DeviceName() override;  // samples are resolved first

    // ---- for Graphics ----
    uint32_t Buffer(Target* depth = nullptr);  // what to draw into, perhaps with depth and stencil of another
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
    uint32_t colorStore_ = 0, depthStore_ = 0;  // without a texture to show
    uint32_t creation_ = 0;     // device names are used again, these numbers are not
    uint32_t sharedDepth_ = 0;  // the creation whose depth is in sharedBuffer_
    bool isUnresolved_ = false;
};
