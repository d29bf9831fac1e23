// A head or a body as the program loads it: a template with skeleton, skinned meshes, swaying parts and the kinds of its parts.
#pragma once
#include <optional>
#include <string>

#include "tools/ReadText.h"
#include "tools/WriteFile.h"
#include "tools/WriteJson.h"
#include "tools/figures/Skeleton.h"
#include "tools/figures/Solid.h"

namespace Figures {

struct BlendMove {
    std::string name;
    std::vector<Vector3> moves;  // one a vertex
};

// Something that stands out from the body; width to each side, in metres.
struct Bump {
    Vector3 at;
    float wide = 0, radius = 0;
};

// One drawn mesh. Polygons name their material by its place in the list.
struct Part {
    std::string name;
    Solid solid;
    std::vector<std::string> materials;
    std::vector<BlendMove> blends;
    std::vector<Vector3> normals, smooth;  // smooth: as the surface lies, where outlines go; in drawn lines from their middle
    void FindNormals() { smooth = solid.SurfaceNormals(), normals = solid.Normals(smooth); }  // once the solid is done
};

struct Model {
    std::string name;
    bool isHead = false;
    Skeleton skeleton = Skeleton::Standard();
    std::vector<Part> parts;
    std::string sway;  // the text of what swings
    std::optional<Bump> bow;  // behind
    std::vector<std::pair<std::string, std::string>> files;  // further ones of its bundle
};

// Writes the bundle "NAME.engine3d" below the folder.
void WriteModel(const Model& model, const std::string& folder);

}  // namespace Figures
