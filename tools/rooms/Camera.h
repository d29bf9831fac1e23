// What a camera sees in a furnished room, and the picture that it takes.
#pragma once
#include <functional>
#include <vector>

#include "tools/rooms/BakedMesh.h"

namespace tools::rooms {

struct Camera {
    Vector3 at{0, 1.4f, -5}, look{0, 1, 0};
    float field = 38;  // its vertical field of view, in degrees
    bool operator==(const Camera&) const = default;
};

// What a camera sees is the same in every light.
struct View {
    struct Hit {
        int mesh = -1, part = 0, corner = 0;  // corner: the triangle's first one; mesh: -1 if nothing is there
        float second = 0, third = 0;          // the shares of the triangle's second and third corner
    };
    Camera camera;
    int width, height, fineness;  // fineness: rays along each side of a pixel
    std::vector<Hit> hits = {};
};
View Look(const Camera& camera, int width, int height, int fineness, const std::vector<BakedMesh>& room);

// room: the meshes that the view shows, in one light. pictureOf: returns the picture of a pattern, or null for plain colours.
Picture Take(const View& view, const std::vector<DrawnMesh>& room, const std::function<const Picture*(const std::string&)>& pictureOf);

}  // namespace tools::rooms
