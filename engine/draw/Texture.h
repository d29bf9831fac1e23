// A picture that shapes and elements show. Rows start at the bottom.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Fields.h"

struct PictureData;

enum class PixelFormat : uint8_t {
    Rgba,
    Rgb,
    Coverage,  // one byte a pixel, drawn as white with that alpha: glyphs
};
enum class TextureFilter : uint8_t { Point, Bilinear };
enum class TextureWrap : uint8_t { Repeat, Clamp };  // models repeat, sprites and targets clamp

class Texture : public Object {
    OBJECT(Texture, void)
public:
    // From PNG or JPEG bytes, on any thread; none for bytes that are damaged or of any other kind. Drawn art holds colours
    // multiplied by alpha, so that smoothing leaves no rims. Pixels that are read and written aren't multiplied.
    static Asset<Texture> Decode(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap = TextureWrap::Clamp,
                                 bool holdsMultiplied = false);
    // The same for the main thread: the pixels are unpacked on another one and waited for where they are first needed.
    // The bytes are good as long as their keeper. Damage behind the measures is logged, and the picture is clear.
    static Asset<Texture> DecodeLater(std::string name, std::span<const uint8_t> bytes, std::shared_ptr<const void> keeper,
                                      TextureWrap wrap, bool holdsMultiplied);
    // Its size and pieces alone, without pixels.
    static Asset<Texture> Measure(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap, bool holdsMultiplied);
    // All zeros, without smaller copies.
    static Asset<Texture> Blank(std::string name, int width, int height, PixelFormat format = PixelFormat::Rgba);
    static Texture& White();  // one white pixel
    static Texture& Find(std::string_view name);  // "white", "black", "grey", "bump", "clear"; white for any other

    int Width() const { return width_; }  // in its own measure, whatever it holds on the device
    int Height() const { return height_; }
    Vector2 Size() const { return {float(width_), float(height_)}; }
    PixelFormat Format() const { return format_; }
    TextureFilter Filter() const { return filter_; }
    void SetFilter(TextureFilter filter);
    TextureWrap Wrap() const { return wrap_; }
    bool HoldsMultiplied() const { return isTarget_ || isMultiplied_; }  // colours already multiplied by alpha

    // Pixel blocks. What is written shows after Apply. Parts of a block outside the picture are left out.
    std::vector<Color32> Pixels() { return Pixels(0, 0, width_, height_); }
    std::vector<Color32> Pixels(int x, int y, int width, int height);
    Color32 PixelAt(int x, int y) { return Pixels(x, y, 1, 1)[0]; }
    void SetPixels(std::span<const Color32> pixels) { SetPixels(0, 0, width_, height_, pixels); }
    void SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels);
    void SetPixel(int x, int y, Color32 pixel) { SetPixels(x, y, 1, 1, {&pixel, 1}); }
    // One byte a pixel, for pictures of format Coverage. The first row given is the lowest.
    void SetCoverage(int x, int y, int width, int height, const uint8_t* rows, int stride);
    void Apply();

    // Copies a region of another picture, mostly a target, to a place here; a target's alpha is divided out.
    void ReadFrom(Texture& source, Rect region, int toX = 0, int toY = 0);

    std::vector<uint8_t> EncodePng();

    virtual uint32_t DeviceName();  // the device's texture, brought up to date

    ~Texture() override;

protected:
    Texture() = default;
    void ApplySampling();
    virtual std::vector<Color32> ReadBack();  // from the device, as it is there

    int width_ = 0, height_ = 0;
    PixelFormat format_ = PixelFormat::Rgba;
    TextureFilter filter_ = TextureFilter::Bilinear;
    TextureWrap wrap_ = TextureWrap::Clamp;
    bool isTarget_ = false;
    bool isMultiplied_ = false;
    bool hasMipmaps_ = false;
    bool isSamplingStale_ = true;
    uint32_t device_ = 0;

private:
    struct Rows {
        int from = 0, to = 0;
        bool IsEmpty() const { return from >= to; }
        void Add(int low, int high) { *this = IsEmpty() ? Rows{low, high} : Rows{std::min(from, low), std::max(to, high)}; }
    };
    int PixelSize() const { return format_ == PixelFormat::Coverage ? 1 : 4; }
    static Asset<Texture> Stored(std::string name, const PictureData& measures, TextureWrap wrap, bool holdsMultiplied);
    void NeedBytes();
    void NeedBytesToWrite();
    void Send();

    std::function<std::vector<uint8_t>()> unpacking_;  // until the pixels have been taken from it
    std::vector<uint8_t> bytes_;  // dropped once the device has them, until somebody reads or writes; may end with smaller copies
    Rows written_, applied_;
};
