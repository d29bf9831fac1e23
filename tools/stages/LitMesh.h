// A mesh of lit vertices for the stage's shaders.
#pragma once
#include <string>
#include <vector>

#include "engine/draw/Mesh.h"
#include "tools/stages/Paint.h"

namespace tools::stages {

class LitMesh {
public:
    // paint: the surface's colour. light: the light that never changes. shares: how much light it gets from each source. place: texture coordinates.
    uint32_t Add(Vector3 at, Color paint, Vector3 light, const Shares& shares, Vector2 place = {});
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c) { triangles_.insert(triangles_.end(), {a, b, c}); }
    void AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) { AddTriangle(a, b, c), AddTriangle(a, c, d); }
    void Write(const std::string& path, const std::string& name) const;

private:
    std::vector<Vector3> at_;
    std::vector<Color> paint_;
    std::vector<Vector4> light_;
    std::vector<Vector2> place_, first_, second_;
    std::vector<uint32_t> triangles_;
};

}  // namespace tools::stages
