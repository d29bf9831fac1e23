// A place of which pictures are taken. It is lit only where they show it.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

class Scenery {
public:
    Scenery(const std::string& path, const std::string& lighting, const Fineness& fineness);
    Scenery(const Scenery&) = delete;

    // The light that reaches a surface there: a linear colour.
    Vector3 LightOn(Vector3 at, Vector3 normal) const;
    Vector3 StrengthOf(Source source) const { return lighting_.strengths[source]; }  // a linear colour
    // hidden: pixels that aren't needed, row by row
    Photo Take(const Camera& camera, int width, int height, const Depth& depth = {}, const std::vector<bool>& hidden = {});

    const Room room;

private:
    const Lighting& lighting_;
    const Light light_;
};

}  // namespace tools::rooms
