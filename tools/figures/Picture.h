// Pictures in memory. Rows start at the top, colours aren't multiplied by alpha.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"
#include "tools/WriteJson.h"

namespace Figures {

// Where a face is on a picture, in pixels from the top left.
struct FacePlace {
    Vector2 middle;
    float size = 0;
};

class Picture {
public:
    int width = 0, height = 0;
    std::vector<Color32> pixels;

    Picture() = default;
    Picture(int width, int height, Color32 fill = {}) : width(width), height(height), pixels(size_t(width) * height, fill) {}
    Color32& At(int x, int y) { return pixels[size_t(y) * width + x]; }
    const Color32& At(int x, int y) const { return pixels[size_t(y) * width + x]; }
    // Smoothed between pixels; 0, 0 is the lower left corner, as textures have it.
    Color Sample(Vector2 place, bool repeats) const;

    void Cover(const Picture& top, int x = 0, int y = 0);  // with its alpha
    void Uncover(const FacePlace& face);                   // nothing flies before a face
    Picture Cropped(int x, int y, int width, int height) const;
    Picture Scaled(int width, int height) const;  // smaller, each pixel the mean of what it covers

    std::string Png() const;
    std::string SmallPng() const;  // with 256 colours
    std::string Jpeg(int quality) const;
};

// What a picture is cut into, as the file beside it tells. Rectangles have left, bottom, width and height.
struct Piece {
    RECORD(Piece)
    std::string name;
    std::array<int, 4> rect;
};
JsonPart Pieces(const std::vector<Piece>& pieces);

Color FromHex(std::string_view text);  // "#RRGGBB"
std::string ToHex(Color color);

}  // namespace Figures
