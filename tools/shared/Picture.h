// Pictures in memory. Rows start at the top, colours aren't multiplied by alpha.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"
#include "tools/shared/WriteJson.h"

namespace tools {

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
    // Interpolates between pixels. (0, 0) is the lower left corner.
    Color Sample(Vector2 uv, bool repeats) const;

    void Cover(const Picture& top, int x = 0, int y = 0);  // draws `top` over this picture, with its upper left corner at x, y
    // Removes small pieces that would cover the face, and makes large ones nearly transparent there.
    void Uncover(const FacePlace& face);
    Picture TakeSmallOver(const Picture& figure, int x);  // removes small pieces that would cover the figure, which begins at x, and returns them
    Picture Cropped(int x, int y, int width, int height) const;
    Picture Blurred(int reach) const;             // as if it were out of focus; reach: in pixels. For pictures without transparency
    Picture Scaled(int width, int height) const;  // for smaller sizes: each pixel is the mean of those that it covers

    std::string Png() const;
    std::string SmallPng() const;  // with at most 256 colours
    std::string Jpeg(int quality) const;
};

// A named part of a picture. The .json file beside the picture lists its pieces. `rect`: left, bottom, width and height.
struct Piece {
    RECORD(Piece)
    std::string name;
    std::array<int, 4> rect;
};
JsonPart Pieces(const std::vector<Piece>& pieces);

Picture ReadPicture(const std::string& file);  // raises an error if there is none

Color FromHex(std::string_view text);  // "#RRGGBB"
std::string ToHex(Color color);

}  // namespace tools
