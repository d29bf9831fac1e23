// The light on flat rectangles, such as walls and table tops: a texture that has a place, a "chart", for each of them. So their shadows
// are sharp.
#pragma once
#include <optional>

#include "tools/rooms/Light.h"
#include "tools/shared/Picture.h"

namespace tools::rooms {

struct Chart {
    Plane plane;
    int x = 0, y = 0, width = 0, height = 0;      // on the texture
    std::vector<std::optional<Lit>> texels = {};  // row by row; those that have no light yet are empty
    std::vector<bool> seen = {};                  // for each square of texels, row by row; empty: all are seen
};

struct LightMap {
    static constexpr int Width = 1024;
    static constexpr float Brightest = 1.5f;  // the highest brightness that it can store, in sRGB; the shader Room/Surface has the same number

    std::vector<Chart> charts;
    int height = 4;  // a power of two
};

// place: where the planes' mesh stands in the room.
LightMap MakeLightMap(const std::vector<Plane>& planes, const Matrix& place, const Fineness& fineness);
Vector2 TexelAt(const Chart& chart, float x, float y);  // x, y: metres from the plane's corner
void MarkAsSeen(Chart& chart, Vector2 texel);
void ComputeLight(Chart& chart, const Light& light, const Matrix& place);
Picture DrawLight(const LightMap& map, const Lit& strengths);  // strengths: those of the sources

}  // namespace tools::rooms
