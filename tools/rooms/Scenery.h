// A place of which pictures are taken. It is lit only where they show it.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

struct Photo {
    Picture picture;
    std::vector<Vector3> places;   // what each pixel shows
    std::vector<float> distances;  // of what each pixel shows, along the line of sight; 0: nothing is there
};

class Scenery {
public:
    Scenery(const std::string& path, const std::string& lighting, const Fineness& fineness);
    Scenery(const Scenery&) = delete;

    Photo Take(const Camera& camera, int width, int height, const Depth& depth = {});

private:
    const Room room_;
    const Lighting& lighting_;
    const Light light_;
    std::vector<BakedMesh> meshes_;  // only one
    const Sight sight_;
};

}  // namespace tools::rooms
