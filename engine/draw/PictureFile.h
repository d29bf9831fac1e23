// PNG and JPEG bytes to pixels and back. Rows from the bottom, as everywhere in engine/draw.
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

// None for damaged bytes, for any other kind, and for pictures too large to be meant.
std::optional<PictureData> DecodePicture(std::span<const uint8_t> bytes);
// All but the pixels, from the first bytes.
std::optional<PictureData> MeasurePicture(std::span<const uint8_t> bytes);
std::vector<uint8_t> EncodePng(int width, int height, const uint8_t* rgba);
