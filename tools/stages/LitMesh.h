// A mesh of lit vertices for the stage's shaders.
#pragma once
#include <array>
#include <string>

#include "engine/draw/Mesh.h"

namespace tools::stages {

// Light sources that change during a song. Each vertex stores the share of each source that reaches it.
enum Source { Screen, Back, Sides, Floor, Sources };
using Shares = std::array<float, Sources>;

class LitMesh {
public:
    // paint: the surface's colour. light: the light that never changes. place: texture coordinates.
    uint32_t Add(Vector3 at, Color paint, Vector3 light, const Shares& shares, Vector2 place = {});
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c) { triangles_.insert(triangles_.end(), {a, b, c}); }
    void AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) { AddTriangle(a, b, c), AddTriangle(a, c, d); }
    void Write(const std::string& path, const std::string& name) const;

private:
    Asset<Mesh> mesh_ = Mesh::Make();
    std::vector<uint32_t> triangles_;
};

}  // namespace tools::stages
