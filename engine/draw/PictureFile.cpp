/*
 * Turns PNG and JPEG bytes into RGBA pixels with the bottom row first, and such pixels into PNG
 * bytes. The first bytes choose the library: libpng's simplified interface, or libjpeg with its
 * errors turned into jumps. Measuring takes the same path as decoding but stops after the header,
 * so `rgba` stays empty. Both check the sides before memory for the pixels is taken.
 */
#include "engine/draw/PictureFile.h"

#include <csetjmp>
#include <cstdio>
#include <cstring>

#include <jpeglib.h>
#include <png.h>

namespace {

constexpr uint32_t LargestSide = 8192;

bool IsPng(std::span<const uint8_t> bytes) { return bytes.size() > 8 && std::memcmp(bytes.data(), "\x89PNG\r\n\x1a\n", 8) == 0; }
bool IsJpeg(std::span<const uint8_t> bytes) { return bytes.size() > 3 && bytes[0] == 0xff && bytes[1] == 0xd8 && bytes[2] == 0xff; }

// Reads the size. Then the pixels can be read from `image`, which the caller must free.
std::optional<PictureData> BeginPng(png_image& image, std::span<const uint8_t> bytes) {
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return std::nullopt;
    // This stands before the resize in DecodePng, so a small file that claims a huge size can't
    // ask for more than 8192 * 8192 * 4 bytes.
    if (image.width > LargestSide || image.height > LargestSide) return std::nullopt;
    PictureData picture;
    picture.width = int(image.width);
    picture.height = int(image.height);
    // At this point the format is still that of the file. DecodePng overwrites it with RGBA, so
    // the alpha flag must be read first.
    picture.hasAlpha = image.format & PNG_FORMAT_FLAG_ALPHA;
    return picture;
}

std::optional<PictureData> DecodePng(std::span<const uint8_t> bytes) {
    png_image image{};
    std::optional<PictureData> picture = BeginPng(image, bytes);
    if (picture) {
        // PNGs with 16 bits a channel count as sRGB, too, unless they name another gamma.
        image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
        image.format = PNG_FORMAT_RGBA;
        picture->rgba.resize(size_t(image.width) * image.height * 4);
        // The negative stride makes libpng store the bottom row first.
        if (!png_image_finish_read(&image, nullptr, picture->rgba.data(), -int(image.width) * 4, nullptr)) picture.reset();
    }
    png_image_free(&image);
    return picture;
}

// Deriving from the library's struct lets error_exit cast `info->err` back and reach the jump
// buffer.
struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf back;
};

// At an error, the library jumps back past the ends of blocks, so nothing here may own memory: the picture is the caller's.
bool ReadJpeg(std::span<const uint8_t> bytes, bool isOnlyMeasured, PictureData& picture) {
    jpeg_decompress_struct reader;
    JpegErrors errors;
    reader.err = jpeg_std_error(&errors);
    // The library's own handler would end the whole program. This one must not return either, so
    // it jumps.
    errors.error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegErrors*>(info->err)->back, 1); };
    // Keeps warnings off the error output. The library still counts them in num_warnings, which is
    // checked at the end.
    errors.output_message = [](j_common_ptr) {};
    jpeg_create_decompress(&reader);
    if (setjmp(errors.back)) {
        jpeg_destroy_decompress(&reader);
        return false;
    }
    jpeg_mem_src(&reader, bytes.data(), bytes.size());
    jpeg_read_header(&reader, TRUE);
    // Must follow jpeg_read_header, which sets its own default colour space. This one gives four
    // bytes per pixel, with 255 as alpha.
    reader.out_color_space = JCS_EXT_RGBA;
    // Each scan takes time for all pixels, however short it is. Real pictures have about ten.
    jpeg_progress_mgr progress{};
    progress.progress_monitor = [](j_common_ptr info) {
        constexpr int MostScans = 100;
        // Scan 101 ends the reading through error_exit, and so through the jump to the cleanup
        // above.
        if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number > MostScans) info->err->error_exit(info);
    };
    reader.progress = &progress;
    // Jumps by hand to share the cleanup of the library's errors.
    if (reader.image_width > LargestSide || reader.image_height > LargestSide) std::longjmp(errors.back, 1);
    picture.width = int(reader.image_width);
    picture.height = int(reader.image_height);
    picture.hasAlpha = false;
    if (isOnlyMeasured) {
        jpeg_destroy_decompress(&reader);
        return true;
    }
    jpeg_start_decompress(&reader);
    picture.rgba.resize(size_t(picture.width) * picture.height * 4);
    while (reader.output_scanline < reader.output_height) {
        // The library delivers the top row first, so rows are filled from the end: with height 4,
        // scanline 0 goes to row 3 and scanline 3 to row 0.
        uint8_t* row = picture.rgba.data() + size_t(picture.height - 1 - reader.output_scanline) * picture.width * 4;
        jpeg_read_scanlines(&reader, &row, 1);
    }
    // A truncated file counts as damaged, although the library fills the missing part with grey.
    const bool isWhole = errors.num_warnings == 0;
    // The warnings are counted before this call, so one raised here no longer matters, while an
    // error here still jumps back and fails.
    jpeg_finish_decompress(&reader);
    jpeg_destroy_decompress(&reader);
    return isWhole;
}

std::optional<PictureData> DecodeJpeg(std::span<const uint8_t> bytes, bool isOnlyMeasured = false) {
    // Lives outside ReadJpeg, so the jump doesn't skip its destructor, and a half-filled picture
    // is dropped on failure.
    PictureData picture;
    if (!ReadJpeg(bytes, isOnlyMeasured, picture)) return std::nullopt;
    return picture;
}

}  // namespace

// Success here doesn't promise that DecodePicture succeeds, since damage behind the header goes
// unseen.
std::optional<PictureData> MeasurePicture(std::span<const uint8_t> bytes) {
    if (IsJpeg(bytes)) return DecodeJpeg(bytes, true);
    if (!IsPng(bytes)) return std::nullopt;
    png_image image{};
    std::optional<PictureData> picture = BeginPng(image, bytes);
    png_image_free(&image);
    return picture;
}

std::optional<PictureData> DecodePicture(std::span<const uint8_t> bytes) {
    if (IsPng(bytes)) return DecodePng(bytes);
    if (IsJpeg(bytes)) return DecodeJpeg(bytes);
    return std::nullopt;
}

// `rgba` must hold width * height * 4 bytes with the bottom row first. The result is empty if
// libpng fails.
std::vector<uint8_t> EncodePng(int width, int height, const uint8_t* rgba) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = uint32_t(width);
    image.height = uint32_t(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // Pictures without any transparency are written without alpha.
    const size_t pixels = size_t(width) * size_t(height);
    // Counts the opaque pixels from the start and stops at the first other one, so the count
    // reaches `pixels` only if the whole picture is opaque.
    size_t opaque = 0;
    while (opaque < pixels && rgba[opaque * 4 + 3] == 255) ++opaque;
    std::vector<uint8_t> rgb;
    const uint8_t* written = rgba;
    int channels = 4;
    if (opaque == pixels) {
        rgb.reserve(pixels * 3);
        for (size_t i = 0; i < pixels; ++i) rgb.insert(rgb.end(), rgba + i * 4, rgba + i * 4 + 3);
        image.format = PNG_FORMAT_RGB;
        written = rgb.data();
        channels = 3;
    }
    // An upper bound that depends on the format, so it must come after the choice between RGB and
    // RGBA. The write below replaces it with the true length, to which the bytes are then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> bytes(size);
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, written, -width * channels, nullptr)) return {};
    bytes.resize(size);
    return bytes;
}
