// Reads PNG and JPEG pictures, and writes PNG. Rows start at the bottom, as in Texture.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/Vector.h"

struct PictureData {
    int width = 0, height = 0;
    bool hasAlpha = true;
    std::vector<uint8_t> rgba;
};

// None for damaged bytes, other formats, and sides longer than 8192 pixels.
std::optional<PictureData> DecodePicture(std::span<const uint8_t> bytes);
// Reads only the size and whether there is alpha, from the file's header.
std::optional<PictureData> MeasurePicture(std::span<const uint8_t> bytes);
std::vector<uint8_t> EncodePng(int width, int height, const uint8_t* rgba);
