// The 3D model of an idol's head or body. WriteModel() writes it as a bundle, which the program loads.
#pragma once
#include <string>

#include "tools/figures/form/Skeleton.h"
#include "tools/figures/form/Solid.h"
#include "tools/figures/form/Sway.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::figures {

struct BlendMove {
    std::string name;
    std::vector<Vector3> moves;  // one for each vertex
};

// One mesh. The `material` of its polygons is an index in `materials`.
struct Part {
    std::string name;
    Solid solid;
    std::vector<std::string> materials;
    std::vector<BlendMove> blends;
    std::vector<Vector3> normals, smooth;  // smooth: the surface's normals, for outlines; vertices of drawn lines have Vertex::across instead
    void FindNormals() { smooth = solid.SurfaceNormals(), normals = solid.Normals(smooth); }  // call it when the solid is complete
};

// Figures that look small on the screen have a simplified mesh. For each vertex, the one that replaces it there: itself if it remains.
std::vector<uint32_t> StandIns(const Part& part);
constexpr float MostMissed = 0.004f;  // metres by which that mesh may deviate

struct Model {
    std::string name;
    bool isHead = false;
    Skeleton skeleton = Skeleton::Standard();
    std::vector<Part> parts;
    Swaying swaying;
    float hem = 1;                                           // how high the longest skirt ends in front, in metres; 1: there is none
    std::vector<std::pair<std::string, std::string>> files;  // further files of its bundle: names and contents
};

// Writes the bundle "NAME.engine3d" below the folder.
void WriteModel(const Model& model, const std::string& folder);

}  // namespace tools::figures
