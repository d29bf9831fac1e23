// Photographs a furnished room. The screens that lie in it show this picture behind their buttons.
#pragma once
#include "engine/draw/Mesh.h"
#include "tools/shapes/Obstacles.h"
#include "tools/shared/Picture.h"

namespace tools::rooms {

struct Camera {
    Vector3 at{0, 1.4f, -5}, look{0, 1, 0};
    float field = 38;  // its vertical field of view, in degrees
    bool operator==(const Camera&) const = default;
};

class Still {
public:
    struct Cover {
        const Picture* picture = nullptr;  // null: a plain colour
        bool isTwoSided = false, isSeen = true;
    };
    // covers: one for each sub-mesh. light: the mesh's light texture
    void Add(const Mesh& mesh, const Matrix& place, const std::vector<Cover>& covers, const Picture& light);

    // What a camera sees: a triangle, in the order in which they were added, and the place on it. It is the same in every light.
    struct Hit {
        int facet = -1;
        float second = 0, third = 0;  // the shares of the second and the third corner
    };
    struct View {
        Camera camera;
        int width, height, fineness;  // fineness: rays along each side of a pixel
        std::vector<Hit> hits = {};
    };
    void Look(View& view) const;
    Picture Take(const View& view) const;

private:
    struct Corner {
        Vector3 at, normal;
        Vector2 place, map;
        Color color;  // alpha: its gloss
    };
    struct Facet {
        std::array<Corner, 3> corners;
        Cover cover;
        const Picture* light;
    };
    Hit First(const shapes::Obstacles& facets, Vector3 from, Vector3 along) const;
    Color Seen(const Hit& hit, Vector3 along) const;

    std::vector<Facet> facets_;
    std::vector<shapes::Triangle> triangles_;
};

}  // namespace tools::rooms
