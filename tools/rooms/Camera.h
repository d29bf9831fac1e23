// What a camera sees in a furnished room, and the picture that it takes.
#pragma once
#include "tools/rooms/BakedMesh.h"

namespace tools::rooms {

struct Depth {  // the part of a place that a camera sees, along its line of sight
    float from = 0.02f, to = 200;
};
// Those that may be on the picture. width: that of the picture, divided by its height
std::vector<Face> Framed(const std::vector<Face>& faces, const Camera& camera, float width, const Depth& depth);

// Where each place of a picture looks, measured in pixels from its upper left corner.
struct Sightlines {
    Vector3 eye, ahead;          // ahead: the direction of the middle
    Vector3 first, right, down;  // first: that of the corner; right and down: by how much it changes with each pixel

    Sightlines(const Camera& camera, int width, int height);
    Vector3 At(float x, float y) const { return first + right * x + down * y; }  // as long as it takes to get a metre away from the camera
};

// What a camera sees is the same in every light. Each pixel has several samples, so that edges are smooth.
class View {
public:
    static constexpr int Samples = 4;
    // Where they are in a pixel.
    static constexpr std::array<Vector2, Samples> Places{{{0.375f, 0.125f}, {0.875f, 0.375f}, {0.125f, 0.625f}, {0.625f, 0.875f}}};
    struct Linear {  // a number that changes evenly over the picture
        float first, right, down;
        float At(float x, float y) const { return first + right * x + down * y; }
    };
    // A triangle.
    struct Facet {
        int mesh, part, corner;          // corner: its first one
        Linear nearness, second, third;  // nearness: 1 / distance; the others: the shares of its second and third corner, multiplied by it

        struct Spot {
            float distance, second, third;
            auto Mean(const auto& corners) const { return corners[0] * (1 - second - third) + corners[1] * second + corners[2] * third; }
        };
        Spot At(float x, float y) const {
            const float distance = 1 / nearness.At(x, y);
            return {distance, second.At(x, y) * distance, third.At(x, y) * distance};
        }
    };

    // hidden: pixels that aren't needed, row by row. Nothing is there.
    View(const std::vector<BakedMesh>& room, const Camera& camera, int width, int height, const Depth& depth = {},
         const std::vector<bool>& hidden = {});

    // What each sample of a pixel shows: the number of a facet, or -1 for nothing.
    std::array<int, Samples> At(int x, int y) const {
        const int* const first = &seen_[size_t(y) * Samples * size_t(width) + size_t(x)];
        return {first[0], first[width], first[2 * width], first[3 * width]};
    }

    int width, height;
    Sightlines lines;
    std::vector<Facet> facets;

private:
    struct Shape;
    std::optional<Shape> ShapeOf(Vector3 a, Vector3 b, Vector3 c, bool isTwoSided, const Depth& depth) const;
    void Fill(const Shape& shape, int number, int top, int bottom, std::vector<float>& nearest);

    std::vector<int> seen_;  // a row for each sample of a row of pixels
};

struct Photo {
    Picture picture;               // transparent where nothing is
    std::vector<float> distances;  // of what each pixel shows, along the line of sight; 0: nothing is there
    Sightlines lines;

    Vector3 PlaceOf(int x, int y) const {
        const float distance = distances[size_t(y) * size_t(picture.width) + size_t(x)];
        return lines.eye + lines.At(float(x) + 0.5f, float(y) + 0.5f) * distance;
    }
};
// room: the meshes that the view shows, in one light. isSharp: patterns are as smooth as edges, for pictures that aren't blurred
Photo Take(const View& view, const std::vector<DrawnMesh>& room, bool isSharp = false);

}  // namespace tools::rooms
