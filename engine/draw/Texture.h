// A picture that shapes and UI elements show. Rows start at the bottom.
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
    Coverage,  // one byte a pixel, drawn as white with that alpha; for glyphs
};
enum class TextureFilter : uint8_t { Point, Bilinear };
enum class TextureWrap : uint8_t { Repeat, Clamp };

class Texture : public Object {
    OBJECT(Texture, void)
public:
    // Decodes PNG or JPEG bytes, on any thread; null if they are damaged or of another kind. With `holdsMultiplied`, colours are
    // stored multiplied by alpha, so that filtering leaves no dark edges. Pixels and SetPixels still use plain colours.
    static Asset<Texture> Decode(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap = TextureWrap::Clamp,
                                 bool holdsMultiplied = false);
    // The same for the main thread: a worker decodes the pixels, and their first use waits for it. `keeper` keeps the bytes in
    // memory. If they are damaged after the header, that is logged, and the picture is transparent or, without alpha, black.
    static Asset<Texture> DecodeLater(std::string name, std::span<const uint8_t> bytes, std::shared_ptr<const void> keeper, TextureWrap wrap,
                                      bool holdsMultiplied);
    // Reads only the size and whether there is alpha: for checks of content.
    static Asset<Texture> Measure(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap, bool holdsMultiplied);
    // A picture whose bytes are all 0, without mipmaps.
    static Asset<Texture> Blank(std::string name, int width, int height, PixelFormat format = PixelFormat::Rgba);
    static Texture& White();                      // one white pixel
    static Texture& Find(std::string_view name);  // "white", "black", "grey", "bump", "clear"; white for any other

    int Width() const { return width_; }  // a target may have another size on the device
    int Height() const { return height_; }
    Vector2 Size() const { return {float(width_), float(height_)}; }
    PixelFormat Format() const { return format_; }
    TextureFilter Filter() const { return filter_; }
    void SetFilter(TextureFilter filter);
    TextureWrap Wrap() const { return wrap_; }
    bool HoldsMultiplied() const { return isTarget_ || isMultiplied_; }  // colours already multiplied by alpha

    // Written pixels show after Apply. Pixels outside the picture read as transparent, and writing them does nothing.
    std::vector<Color32> Pixels() { return Pixels(0, 0, width_, height_); }
    std::vector<Color32> Pixels(int x, int y, int width, int height);
    Color32 PixelAt(int x, int y) { return Pixels(x, y, 1, 1)[0]; }
    void SetPixels(std::span<const Color32> pixels) { SetPixels(0, 0, width_, height_, pixels); }
    void SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels);
    void SetPixel(int x, int y, Color32 pixel) { SetPixels(x, y, 1, 1, {&pixel, 1}); }
    // One byte a pixel, for pictures of format Coverage. The first row given is the lowest.
    void SetCoverage(int x, int y, int width, int height, const uint8_t* rows, int stride);
    void Apply();

    // Copies a region of another picture, usually a target, into this one. A target's colours are divided by their alpha.
    void ReadFrom(Texture& source, Rect region, int toX = 0, int toY = 0);

    std::vector<uint8_t> EncodePng();

    virtual uint32_t DeviceName();  // the device's texture, brought up to date

    ~Texture() override;

protected:
    Texture() = default;
    void ApplySampling();
    virtual std::vector<Color32> ReadBack();  // reads the pixels from the device, with colours as stored there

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

    std::function<std::vector<uint8_t>()> unpacking_;  // waits for the worker and returns the pixels; empty after that
    std::vector<uint8_t> bytes_;                       // the pixels, then any mipmaps. Decoded pictures free these bytes once the device has a copy
    Rows written_, applied_;
};
