/*
 * Turns encoded or blank pictures into pixel bytes in memory, lets callers edit them, and copies
 * them to an OpenGL texture at the first use. Stored or Blank sets the measures, and the pixels
 * wait in bytes_ or behind unpacking_. Edits mark rows in written_, Apply moves these to applied_,
 * and the next DeviceName sends them, then updates the sampling. Sending a picture with mipmaps
 * can free bytes_, so methods that need pixels first call NeedBytes, which waits for the worker or
 * reads the device.
 */
#include "engine/draw/Texture.h"

#include <epoxy/gl.h>

#include <bit>

#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/PictureFile.h"

DESCRIBE(Texture)

namespace {

// Transparent pixels of drawn art are stored black. Filtering between them and their neighbours would leave dark rims, so
// each takes the colour of the nearest visible pixel in its row. A row without visible pixels copies the colours of a row next to it.
void ColorClearPixels(PictureData& picture) {
    // Changes colours but keeps every alpha, so the picture looks the same until it is filtered.
    const int width = picture.width, height = picture.height;
    auto* pixels = reinterpret_cast<Color32*>(picture.rgba.data());
    auto tint = [](Color32& to, const Color32& from) { to = {from.r, from.g, from.b, to.a}; };
    std::vector<char> isEmptyRow(height);
    for (int y = 0; y < height; ++y) {
        Color32* row = pixels + size_t(y) * width;
        int last = -1;
        for (int x = 0; x < width; ++x) {
            if (row[x].a) {
                // Pixels after a visible one take its colour at once. When the next visible one
                // turns up, the nearer half of the gap is tinted again: with last = 2 and x = 7,
                // pixels 5 and 6 take the colour of 7, while 3 and 4 keep that of 2. Before the
                // first visible pixel there is just one colour to choose.
                if (last < 0)
                    for (int i = 0; i < x; ++i) tint(row[i], row[x]);
                else
                    for (int i = (last + x) / 2 + 1; i < x; ++i) tint(row[i], row[x]);
                last = x;
            } else if (last >= 0) tint(row[x], row[last]);
        }
        isEmptyRow[y] = last < 0;
    }
    auto copyRow = [&](int to, int from) {
        for (int x = 0; x < width; ++x) tint(pixels[size_t(to) * width + x], pixels[size_t(from) * width + x]);
        // Marking the row as filled lets the next empty row copy from it, so one pass carries a
        // colour across a whole band of empty rows.
        isEmptyRow[to] = false;
    };
    // The upward pass fills empty rows above visible ones. What is left lies below the lowest
    // visible row and is filled by the downward pass. A fully transparent picture stays as it is.
    for (int y = 1; y < height; ++y)
        if (isEmptyRow[y] && !isEmptyRow[y - 1]) copyRow(y, y - 1);
    for (int y = height - 2; y >= 0; --y)
        if (isEmptyRow[y] && !isEmptyRow[y + 1]) copyRow(y, y + 1);
}

// Counts the picture itself and its mipmaps down to 1 x 1. A size of 300 x 200 gives 9: the longer
// side goes 300, 150, 75, 37, 18, 9, 4, 2, 1.
int LevelCount(int width, int height) { return std::bit_width(unsigned(std::max(width, height))); }
// In bytes, at 4 a pixel. The shorter side reaches 1 before the longer one and must stay there, or
// the size would become 0.
size_t LevelSize(int width, int height, int level) { return size_t(std::max(width >> level, 1)) * std::max(height >> level, 1) * 4; }

void Multiply(Color32& p) {
    if (p.a == 255) return;
    // Adding 127 rounds to the nearest value: 200 at alpha 128 becomes 25727 / 255 = 100.
    const auto part = [&p](uint8_t value) { return uint8_t((value * p.a + 127) / 255); };
    p = {part(p.r), part(p.g), part(p.b), p.a};
}
void Divide(Color32& p) {
    // Alpha 0 has no colour to recover and would divide by zero.
    if (p.a == 0 || p.a == 255) return;
    // Undoes Multiply up to rounding: 100 at alpha 128 gives 199, where 200 went in. The limit
    // matters for a colour greater than its alpha: 130 at alpha 128 would give 259, which doesn't
    // fit a byte.
    const auto part = [&p](uint8_t value) { return uint8_t(std::min(255, (value * 255 + p.a / 2) / p.a)); };
    p = {part(p.r), part(p.g), part(p.b), p.a};
}

void MultiplyAll(std::vector<uint8_t>& rgba) {
    auto* pixels = reinterpret_cast<Color32*>(rgba.data());
    std::for_each(pixels, pixels + rgba.size() / 4, Multiply);
}

// For one row of a mipmap: the two rows of the next larger picture that are mixed into it. Also used for columns.
struct Neighbours {
    int first, second;
    uint32_t share;  // weight of `second`, in 256ths
    Neighbours(int at, int from, int to) {
        // Maps the centre of a small pixel to the larger picture. From 5 rows to 2, row 0 lands at
        // 0.75, so it mixes rows 0 and 1 with share 192; row 1 lands at 3.25 and mixes rows 3 and
        // 4 with share 64.
        const float place = (float(at) + 0.5f) * float(from) / float(to) - 0.5f;
        first = int(place);
        // With a single row there is no next one, so both indexes are 0.
        second = std::min(first + 1, from - 1);
        share = uint32_t((place - float(first)) * 256);
    }
};

// Appends the picture's mipmaps, each half as wide and high as the one before. The device would take long to compute them.
void AddSmallerCopies(PictureData& picture) {
    // The whole chain is allocated before any pointer is taken, since a later resize could move
    // the bytes and leave `from` and `to` dangling.
    size_t total = 0;
    for (int level = 0; level < LevelCount(picture.width, picture.height); ++level) total += LevelSize(picture.width, picture.height, level);
    picture.rgba.resize(total);
    const uint8_t* from = picture.rgba.data();
    uint8_t* to = picture.rgba.data() + LevelSize(picture.width, picture.height, 0);
    std::vector<Neighbours> columns;
    // Each round reads the level written in the round before, and `to` runs on through the levels
    // without gaps. A picture of 1 x 1 gets no copies.
    for (int width = picture.width, height = picture.height; width > 1 || height > 1;) {
        const int nextWidth = std::max(width / 2, 1), nextHeight = std::max(height / 2, 1);
        const uint8_t* next = to;
        columns.clear();
        // The columns are the same for all rows of a level, so they are worked out once.
        for (int x = 0; x < nextWidth; ++x) columns.emplace_back(x, width, nextWidth);
        for (int y = 0; y < nextHeight; ++y) {
            const Neighbours rows(y, height, nextHeight);
            const uint8_t* low = from + size_t(rows.first) * width * 4;
            const uint8_t* high = from + size_t(rows.second) * width * 4;
            for (const Neighbours& column : columns)
                for (int part = 0; part < 4; ++part) {
                    const int a = column.first * 4 + part, b = column.second * 4 + part;
                    // The weights of both directions add up to 256 x 256 = 65536, which the shift
                    // by 16 divides out; 32768 rounds. The largest sum, 255 x 65536 + 32768, fits
                    // 32 bits.
                    const uint32_t lower = low[a] * (256 - column.share) + low[b] * column.share;
                    const uint32_t upper = high[a] * (256 - column.share) + high[b] * column.share;
                    *to++ = uint8_t((lower * (256 - rows.share) + upper * rows.share + 32768) >> 16);
                }
        }
        from = next;
        width = nextWidth;
        height = nextHeight;
    }
}

std::optional<PictureData> Unpack(std::span<const uint8_t> bytes, TextureWrap wrap, bool holdsMultiplied) {
    std::optional<PictureData> picture = DecodePicture(bytes);
    if (!picture) return picture;
    // The order matters: tinting needs the plain colours, and multiplying must come before the
    // mipmaps, so that their averages count each pixel by its alpha. DecodeLater runs this on a
    // worker, so it works on its arguments alone.
    if (picture->hasAlpha && wrap == TextureWrap::Clamp) ColorClearPixels(*picture);
    if (picture->hasAlpha && holdsMultiplied) MultiplyAll(picture->rgba);
    AddSmallerCopies(*picture);
    return picture;
}

// The part of a rectangle that lies inside a picture.
struct Inside {
    // `right` and `top` are exclusive. A rectangle at x = -2 with width 5 gives left 0 and right
    // 3. One that lies outside, or has no width or height, comes out empty.
    Inside(int x, int y, int width, int height, int pictureWidth, int pictureHeight)
        : left(std::max(x, 0)), bottom(std::max(y, 0)), right(std::min(x + width, pictureWidth)), top(std::min(y + height, pictureHeight)) {}
    bool IsEmpty() const { return left >= right || bottom >= top; }
    int left, bottom, right, top;
};

}  // namespace

Asset<Texture> Texture::Decode(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap, bool holdsMultiplied) {
    std::optional<PictureData> picture = Unpack(bytes, wrap, holdsMultiplied);
    if (!picture) return nullptr;
    Asset<Texture> texture = Stored(std::move(name), *picture, wrap, holdsMultiplied);
    texture->bytes_ = std::move(picture->rgba);
    return texture;
}

Asset<Texture> Texture::DecodeLater(std::string name, std::span<const uint8_t> bytes, std::shared_ptr<const void> keeper, TextureWrap wrap,
                                    bool holdsMultiplied) {
    const std::optional<PictureData> measures = MeasurePicture(bytes);
    // Without a readable header there is no size to promise, so the picture is decoded at once,
    // and a failure gives null here instead of a warning later.
    if (!measures) return Decode(std::move(name), bytes, wrap, holdsMultiplied);
    Asset<Texture> texture = Stored(std::move(name), *measures, wrap, holdsMultiplied);
    // The task holds no pointer to the texture, which may therefore be destroyed while the worker
    // runs.
    const auto work = Workers::Run([bytes, keeper = std::move(keeper), wrap, holdsMultiplied] {
        std::optional<PictureData> picture = Unpack(bytes, wrap, holdsMultiplied);
        // An empty vector tells NeedBytes that decoding failed.
        return picture ? std::move(picture->rgba) : std::vector<uint8_t>();
    });
    // Moves the result out of the finished work, so it may be called just once. NeedBytes ensures
    // that.
    texture->unpacking_ = [work] { return std::move(work.Get()); };
    return texture;
}

Asset<Texture> Texture::Measure(std::string name, std::span<const uint8_t> bytes, TextureWrap wrap, bool holdsMultiplied) {
    const std::optional<PictureData> measures = MeasurePicture(bytes);
    return measures ? Stored(std::move(name), *measures, wrap, holdsMultiplied) : nullptr;
}

Asset<Texture> Texture::Stored(std::string name, const PictureData& measures, TextureWrap wrap, bool holdsMultiplied) {
    Asset<Texture> texture(new Texture);
    texture->SetName(std::move(name));
    texture->width_ = measures.width;
    texture->height_ = measures.height;
    texture->format_ = measures.hasAlpha ? PixelFormat::Rgba : PixelFormat::Rgb;
    texture->wrap_ = wrap;
    // Must agree with Unpack, which leaves pictures without alpha unmultiplied. Otherwise Pixels
    // would divide colours that were never multiplied.
    texture->isMultiplied_ = holdsMultiplied && measures.hasAlpha;
    texture->hasMipmaps_ = true;
    texture->applied_ = {0, measures.height};
    return texture;
}

Asset<Texture> Texture::Blank(std::string name, int width, int height, PixelFormat format) {
    Asset<Texture> texture(new Texture);
    texture->SetName(std::move(name));
    // A size of 0 or less becomes 1, so bytes_ is never empty here; NeedBytes takes empty bytes as
    // a sign to fetch the pixels.
    texture->width_ = std::max(width, 1);
    texture->height_ = std::max(height, 1);
    texture->format_ = format;
    texture->bytes_.resize(size_t(texture->width_) * texture->height_ * texture->PixelSize());
    texture->applied_ = {0, texture->height_};
    return texture;
}

Texture& Texture::Find(std::string_view name) {
    static const auto make = [](const char* text, Color32 color) {
        Asset<Texture> texture = Blank(text, 1, 1);
        texture->SetPixel(0, 0, color);
        texture->Apply();
        texture->SetLoaded();
        return texture;
    };
    // Built at the first call and kept until the program ends, so the returned references stay
    // valid.
    static const Asset<Texture> all[] = {
        make("white", {255, 255, 255, 255}), make("black", {0, 0, 0, 255}), make("grey", {128, 128, 128, 255}),
        make("bump", {128, 128, 255, 255}),  make("clear", {0, 0, 0, 0}),
    };
    for (const Asset<Texture>& texture : all)
        if (texture->Name() == name) return *texture;
    return *all[0];
}

Texture& Texture::White() {
    static Texture& white = Find("white");
    return white;
}

Texture::~Texture() { Graphics::Discard(Graphics::Kind::Texture, device_); }

void Texture::SetFilter(TextureFilter filter) {
    // Notes the change without touching OpenGL; ApplySampling passes it on at the next use. The |=
    // keeps an earlier change that is still waiting.
    isSamplingStale_ |= filter_ != filter;
    filter_ = filter;
}

std::vector<Color32> Texture::ReadBack() {
    std::vector<Color32> pixels(size_t(width_) * height_);
    uint32_t buffer;
    // OpenGL ES can't read a texture directly, so it is attached to a temporary framebuffer. This
    // bypasses the swizzles set in Send: a Coverage picture arrives with its values in red.
    glGenFramebuffers(1, &buffer);
    Graphics::BindBuffer(buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, device_, 0);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    Graphics::Discard(Graphics::Kind::Framebuffer, buffer);
    return pixels;
}

void Texture::NeedBytes() {
    if (!bytes_.empty()) return;
    if (unpacking_) {
        // Emptied before the call, so the worker's result is taken once and later calls go on to
        // the other sources.
        bytes_ = std::exchange(unpacking_, nullptr)();
        if (!bytes_.empty()) return;
        Log::Warning("The picture " + Name() + " is damaged");
        // Zeros for the picture without mipmaps. As bytes_ is no longer empty, later calls stop at
        // the first line, and Send lets the device make the mipmaps.
        bytes_.resize(size_t(width_) * height_ * PixelSize());
        return;
    }
    // Reached when Send has freed the bytes, or for a target, whose pixels are on the device.
    const std::vector<Color32> pixels = ReadBack();
    bytes_.resize(size_t(width_) * height_ * PixelSize());
    if (format_ == PixelFormat::Coverage)
        for (size_t i = 0; i < pixels.size(); ++i) bytes_[i] = pixels[i].r;
    else std::memcpy(bytes_.data(), pixels.data(), bytes_.size());
}

void Texture::NeedBytesToWrite() {
    NeedBytes();
    // Send tells by this shorter length that the device must compute the mipmaps anew.
    bytes_.resize(size_t(width_) * height_ * PixelSize());  // removes the mipmaps, which are outdated
}

std::vector<Color32> Texture::Pixels(int x, int y, int width, int height) {
    std::vector<Color32> pixels(size_t(std::max(width, 0)) * std::max(height, 0));
    const Inside inside(x, y, width, height, width_, height_);
    if (inside.IsEmpty()) return pixels;
    NeedBytes();
    for (int row = inside.bottom; row < inside.top; ++row) {
        // Skips what lies outside the picture: with x = -2, the first two pixels of the row keep
        // their initial value.
        Color32* to = &pixels[size_t(row - y) * width + (inside.left - x)];
        const uint8_t* from = &bytes_[(size_t(row) * width_ + inside.left) * PixelSize()];
        if (PixelSize() == 4) std::memcpy(to, from, size_t(inside.right - inside.left) * 4);
        else
            for (int i = 0; i < inside.right - inside.left; ++i) to[i] = {255, 255, 255, from[i]};
        if (isMultiplied_) std::for_each(to, to + (inside.right - inside.left), Divide);
    }
    if (isTarget_) bytes_.clear();  // the target may be drawn again before the next reading
    return pixels;
}

void Texture::SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels) {
    const Inside inside(x, y, width, height, width_, height_);
    // The check for emptiness comes first: after it, width and height are positive and their
    // product is a true count. Too few pixels, or a target, make the call do nothing.
    if (inside.IsEmpty() || isTarget_ || pixels.size() < size_t(width) * height) return;
    NeedBytesToWrite();
    for (int row = inside.bottom; row < inside.top; ++row) {
        const Color32* from = &pixels[size_t(row - y) * width + (inside.left - x)];
        uint8_t* to = &bytes_[(size_t(row) * width_ + inside.left) * PixelSize()];
        if (PixelSize() == 4) std::memcpy(to, from, size_t(inside.right - inside.left) * 4);
        else
            for (int i = 0; i < inside.right - inside.left; ++i) to[i] = from[i].a;
        // Multiplies the copy in bytes_, not the caller's pixels.
        if (isMultiplied_) std::for_each(reinterpret_cast<Color32*>(to), reinterpret_cast<Color32*>(to) + (inside.right - inside.left), Multiply);
    }
    // Rows are noted as one span, so writing rows 2 to 4 and later 10 to 12 sends those between as
    // well.
    written_.Add(inside.bottom, inside.top);
}

void Texture::SetCoverage(int x, int y, int width, int height, const uint8_t* rows, int stride) {
    const Inside inside(x, y, width, height, width_, height_);
    if (inside.IsEmpty() || format_ != PixelFormat::Coverage) return;
    NeedBytesToWrite();
    for (int row = inside.bottom; row < inside.top; ++row)
        std::memcpy(&bytes_[size_t(row) * width_ + inside.left], rows + ptrdiff_t(row - y) * stride + (inside.left - x), inside.right - inside.left);
    written_.Add(inside.bottom, inside.top);
}

void Texture::Apply() {
    if (written_.IsEmpty()) return;
    // Adds to rows that an earlier Apply left unsent, so several calls before a drawing lead to
    // one upload.
    applied_.Add(written_.from, written_.to);
    written_ = {};
}

void Texture::ReadFrom(Texture& source, Rect region, int toX, int toY) {
    const int width = int(region.width), height = int(region.height);
    // Fractions of the region are cut off. The pixels are copied out before any is written, so
    // source and destination may be the same picture.
    std::vector<Color32> pixels = source.Pixels(int(region.x), int(region.y), width, height);
    // SetPixels expects plain colours and multiplies them again if this picture holds them
    // multiplied. The result still needs Apply.
    if (source.isTarget_) std::ranges::for_each(pixels, Divide);
    SetPixels(toX, toY, width, height, pixels);
}

std::vector<uint8_t> Texture::EncodePng() {
    const std::vector<Color32> pixels = Pixels();
    // The :: is needed, since the plain name would find this method.
    return ::EncodePng(width_, height_, reinterpret_cast<const uint8_t*>(pixels.data()));
}

void Texture::Send() {
    if (unpacking_) NeedBytes();
    const bool isNew = !device_;
    if (isNew) {
        glGenTextures(1, &device_);
        // A new texture has no content yet, so all rows must go, whatever was applied before.
        applied_ = {0, height_};
    }
    Graphics::EditTexture(device_);
    // By default, OpenGL expects rows to start at multiples of 4 bytes, and would read a Coverage
    // picture of width 5 as if its rows took 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const GLenum layout = format_ == PixelFormat::Coverage ? GL_RED : GL_RGBA;
    if (isNew) {
        const GLenum stored = format_ == PixelFormat::Coverage ? GL_R8 : GL_RGBA8;
        // Fixes the size and the number of levels for good; later changes replace contents through
        // glTexSubImage2D.
        glTexStorage2D(GL_TEXTURE_2D, hasMipmaps_ ? LevelCount(width_, height_) : 1, stored, width_, height_);
        if (format_ == PixelFormat::Coverage) {
            // Shaders then read a Coverage picture as white with the stored byte as alpha, and
            // need no case of their own for glyphs.
            for (GLenum part : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B}) glTexParameteri(GL_TEXTURE_2D, part, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
        } else if (format_ == PixelFormat::Rgb) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE);
        isSamplingStale_ = true;
    }
    // Sends just the applied rows: for rows 2 to 5 of an RGBA picture 100 wide, three rows from
    // byte 800 on.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, applied_.from, width_, applied_.to - applied_.from, layout, GL_UNSIGNED_BYTE,
                    bytes_.data() + size_t(applied_.from) * width_ * PixelSize());
    // Bytes beyond the full picture are the mipmaps from AddSmallerCopies. For 4 x 2 they start at
    // byte 32 (2 x 1) and byte 40 (1 x 1), and end at 44.
    if (size_t at = size_t(width_) * height_ * PixelSize(); at < bytes_.size()) {
        for (int level = 1; at < bytes_.size(); at += LevelSize(width_, height_, level++))
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, std::max(width_ >> level, 1), std::max(height_ >> level, 1), layout, GL_UNSIGNED_BYTE,
                            bytes_.data() + at);
    } else if (hasMipmaps_) glGenerateMipmap(GL_TEXTURE_2D);
    // The bytes must stay while written rows wait for Apply, as the device doesn't have them yet.
    // Swapping with an empty vector releases the memory, which clear() would keep.
    applied_ = {};
    // Decoded pictures are rarely read again, so their bytes are freed. Those made by Blank keep theirs.
    if (hasMipmaps_ && written_.IsEmpty()) std::vector<uint8_t>().swap(bytes_);
}

void Texture::ApplySampling() {
    if (!isSamplingStale_) return;
    Graphics::EditTexture(device_);
    const bool isPoint = filter_ == TextureFilter::Point;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isPoint ? GL_NEAREST : GL_LINEAR);
    // On a software driver, mixing two mipmaps takes as long as all other work for a pixel, so only the nearer one is used.
    const GLint smaller = !hasMipmaps_ ? GL_LINEAR : Graphics::IsSoftware() ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR;
    // Point also ignores mipmaps, so a shrunken picture keeps hard pixels.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isPoint ? GL_NEAREST : smaller);
    const int wrap = wrap_ == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    isSamplingStale_ = false;
}

uint32_t Texture::DeviceName() {
    // Send comes first, as it creates the texture that ApplySampling changes and marks its
    // sampling as stale. When nothing has changed, both are skipped and the call costs little.
    if (!device_ || !applied_.IsEmpty()) Send();
    ApplySampling();
    return device_;
}
