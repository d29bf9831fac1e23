// What a camera sees in a furnished room, and the picture that it takes.
#pragma once
#include "tools/rooms/BakedMesh.h"
#include "tools/shapes/Obstacles.h"

namespace tools::rooms {

// What a camera sees is the same in every light.
struct View {
    struct Hit {
        int mesh = -1, part = 0, corner = 0;  // corner: the triangle's first one; mesh: -1 if nothing is there
        float second = 0, third = 0;          // the shares of the triangle's second and third corner
        float distance = 0;                   // from the camera, along its line of sight; 0 if nothing is there
    };
    Camera camera;
    int width, height, fineness;  // fineness: rays along each side of a pixel
    std::vector<Hit> hits = {};

    // For each ray, the position of what it sees; if that is nothing, one far away.
    std::vector<Vector3> Positions() const;
};
struct Depth {  // the part of a place that a camera sees, along its line of sight
    float from = 0, to = 200;
};
// Those that may be on the picture. width: that of the picture, divided by its height
std::vector<Face> Framed(const std::vector<Face>& faces, const Camera& camera, float width, const Depth& depth);

class Sight {
public:
    explicit Sight(const std::vector<BakedMesh>& room);  // it must stay as long as this
    // hidden: pixels that aren't needed, row by row
    View Look(const Camera& camera, int width, int height, int fineness, const Depth& depth = {}, const std::vector<bool>& hidden = {}) const;

private:
    // What a ray meets. share: how far it gets along the line of sight for each metre
    View::Hit First(Vector3 from, Vector3 direction, float share, const Depth& depth) const;

    const std::vector<BakedMesh>& room_;
    std::vector<shapes::Triangle> triangles_;
    std::vector<View::Hit> hits_;  // for each triangle
    shapes::Obstacles obstacles_;
};

Picture Take(const View& view, const std::vector<DrawnMesh>& room);  // room: the meshes that the view shows, in one light

}  // namespace tools::rooms
