// A mesh with the light that reaches it. The light of each source is kept apart, so that one mesh serves each time of day.
#pragma once
#include "engine/draw/Mesh.h"
#include "tools/rooms/LightMap.h"

namespace tools::rooms {

struct BakedMesh {
    struct Vertex {
        Vector3 at, normal;
        Vector2 uv;  // on the pattern
        const Paint* paint;
        int chart = -1;  // -1: the light is stored here
        Vector2 texel = {};
        Lit lit = {};
        bool isLit = true, isSeen = true;
    };
    struct Part {  // what one material draws
        std::string pattern;
        bool isTwoSided;
        std::vector<uint32_t> corners;  // three for each triangle

        bool IsGlow() const { return pattern == "glow"; }  // a copy of all shining triangles, for the cameras' glow effect
    };
    std::string name;
    Matrix place;  // in the room
    std::vector<Vertex> vertices;
    std::vector<Part> parts;
    LightMap map;
};

// Not lit yet.
BakedMesh MakeMesh(const std::string& name, const Form& form, const Matrix& place, const Light& light);
void BakeLight(BakedMesh& mesh, const Light& light);  // only for vertices and texels that are seen
BakedMesh MakeLitMesh(const std::string& name, const Form& form, const Matrix& place, const Light& light);

struct DrawnMesh {  // in one light
    const BakedMesh& baked;
    Asset<Mesh> mesh;
    Picture light;
    std::vector<const Picture*> patterns;  // that of each part, for pictures of the room; null: plain colours
};
DrawnMesh DrawMesh(const BakedMesh& mesh, const Lit& strengths);  // without patterns

}  // namespace tools::rooms
