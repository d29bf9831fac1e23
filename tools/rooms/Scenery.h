// A place of which pictures are taken. It is lit only where they show it.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

struct Photo {
    Picture picture;
    std::vector<float> distances;  // of what each pixel shows, along the line of sight
};

class Scenery {
public:
    Scenery(const std::string& path, const std::string& lighting, const Fineness& fineness);
    Scenery(const Scenery&) = delete;

    Photo Take(const Camera& camera, int width, int height);

private:
    const Room room_;
    const Lighting& lighting_;
    const Light light_;
    std::vector<BakedMesh> meshes_;
};

}  // namespace tools::rooms
