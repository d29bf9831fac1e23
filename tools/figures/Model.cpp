/*
 * Turns a finished model into the files of its bundle: one mesh for each part, a blueprint with
 * the bone tree and the skinned parts, the draw info, and whatever sway text and further files the
 * model brings. Each part is first packed into a mesh whose vertices are reordered and whose bones
 * are numbered anew, and the blueprint then lists bones and materials in that same order. Normals
 * are read by vertex index, so FindNormals must have run on each part after its last change of
 * vertices.
 */
#include "tools/figures/Model.h"

#include <cstdio>
#include <numeric>
#include <stdexcept>

#include "engine/draw/Mesh.h"
#include "tools/figures/Coarser.h"

namespace Figures {

namespace {

// Values closer to zero than a millionth become a plain 0, which also keeps "-0" out of the texts.
std::string Number(float value) {
    char text[24];
    std::snprintf(text, sizeof text, "%.6g", double(std::abs(value) < 1e-6f ? 0 : value));
    return text;
}
std::string List(Vector3 v) { return "[" + Number(v.x) + "," + Number(v.y) + "," + Number(v.z) + "]"; }

// What the drawer wants to know of a material goes by its name.
std::string_view Category(std::string_view material) {
    // The first match wins, so the order counts: a name with both "_own" and "_cloth" is ChrColor.
    constexpr std::pair<std::string_view, std::string_view> all[] = {{"_skin_", "BodySkin"}, {"_face_", "Face"}, {"_eye_", "Eye"},
                                                                     {"_hair", "Hair"}, {"_own", "ChrColor"}, {"_cloth", "Cloth"}};
    for (const auto& [part, category] : all)
        if (material.find(part) != material.npos) return category;
    return "Etc";
}

// Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path comes back.
std::string_view Last(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// The vertices of one mesh with the bones that it needs; the first bone is always there.
struct Skinned {
    Asset<Mesh> mesh;
    std::vector<int> bones;
};

Skinned Make(const Model& model, const Part& part) {
    Skinned result;
    result.mesh = Mesh::Make(part.name);
    Mesh& mesh = *result.mesh;
    // Maps a bone of the skeleton to its place in this mesh's own short list; -1 means not used
    // yet. boneAt appends a bone when it is first asked for.
    std::vector<int> places(model.skeleton.bones.size(), -1);
    const auto boneAt = [&](int bone) {
        if (places[bone] < 0) places[bone] = int(result.bones.size()), result.bones.push_back(bone);
        return uint16_t(places[bone]);
    };
    // Claims places 0 and 1 in each head mesh, even if no vertex hangs on these bones.
    if (model.isHead) boneAt(Bones::Kubi), boneAt(Bones::Atama);
    const Solid& solid = part.solid;
    // Those first that are left where the figure is seen small.
    const std::vector<uint32_t> standIns = StandIns(part);
    std::vector<uint32_t> order(standIns.size()), placeOf(standIns.size());
    std::iota(order.begin(), order.end(), 0);
    const auto left = std::ranges::stable_partition(order, [&](uint32_t i) { return standIns[i] == i; });
    for (size_t i = 0; i < order.size(); ++i) placeOf[order[i]] = uint32_t(i);
    CoarseForm coarse{{}, MostMissed};
    for (uint32_t i : left) coarse.standIns.push_back(placeOf[standIns[i]]);
    mesh.SetCoarse(std::move(coarse));
    for (uint32_t i : order) {
        const Vertex& vertex = solid.vertices[i];
        // One sum tests all three coordinates, since an infinity or NaN in one of them can't be
        // added away.
        if (!std::isfinite(vertex.at.x + vertex.at.y + vertex.at.z)) throw std::runtime_error(model.name + ": a vertex of " + part.name + " is nowhere");
        mesh.EditPositions().push_back(vertex.at);
        mesh.EditNormals().push_back(part.normals[i]);
        // The tangent's slot carries the smooth normal, not a tangent.
        mesh.EditTangents().push_back({part.smooth[i].x, part.smooth[i].y, part.smooth[i].z, 0});
        mesh.EditColors().push_back({Maths::Clamp01(vertex.color.r), Maths::Clamp01(vertex.color.g), Maths::Clamp01(vertex.color.b), Maths::Clamp01(vertex.color.a)});
        mesh.EditCoordinates().push_back(vertex.place);
        Weights weights = vertex.weights;
        weights.Trim();
        BoneWeights& stored = mesh.EditWeights().emplace_back();
        // Shares of zero are skipped so that their bones don't enter the list.
        for (int k = 0; k < 4; ++k)
            if (weights.shares[k] > 0) stored.bones[k] = boneAt(weights.bones[k]), stored.weights[k] = weights.shares[k];
    }
    mesh.SetSubMeshCount(int(part.materials.size()));
    for (const Polygon& polygon : solid.polygons) {
        const auto& c = polygon.corners;
        auto& triangles = mesh.EditTriangles(polygon.material);
        // Corners are old vertex numbers and must go through placeOf. A quad 0,1,2,3 becomes 0,1,2
        // and 0,2,3, both wound the same way.
        for (int i : {0, 1, 2}) triangles.push_back(placeOf[c[i]]);
        if (!polygon.IsTriangle())
            for (int i : {0, 2, 3}) triangles.push_back(placeOf[c[i]]);
    }
    const std::vector<Matrix> binds = model.skeleton.Binds();
    // Must follow the vertex loop, which fills the bone list; bind poses share its order.
    for (int bone : result.bones) mesh.EditBindPoses().push_back(binds[bone]);
    for (const BlendMove& blend : part.blends) {
        BlendFrame frame;
        // Moves take the same new order as the vertices, or the shapes would pull the wrong ones.
        for (uint32_t i : order) frame.positions.push_back(blend.moves[i]);
        mesh.AddBlendFrame(blend.name, std::move(frame));
    }
    return result;
}

// Writes a bone and, by calling itself, all below it. A position or rotation of zero is left out.
std::string Node(const Skeleton& skeleton, int bone) {
    const Vector3 at = skeleton.LocalAt(bone), turn = Maths::EulerAngles(skeleton.LocalTurn(bone));
    std::string text = "{\"name\":\"" + skeleton.bones[bone].name + "\"";
    if (at != Vector3()) text += ",\"position\":" + List(at);
    if (turn != Vector3()) text += ",\"rotation\":" + List(turn);
    std::string children;
    for (size_t i = 0; i < skeleton.bones.size(); ++i)
        if (skeleton.bones[i].parent == bone) children += (children.empty() ? "" : ",") + Node(skeleton, int(i));
    if (!children.empty()) text += ",\"children\":[" + children + "]";
    return text + "}";
}

}  // namespace

void WriteModel(const Model& model, const std::string& folder) {
    const std::string bundle = folder + "/" + model.name + ".engine3d", kind = model.isHead ? "head" : "body";
    const std::string own = "Chara/" + kind + "/" + model.name + "/", files = bundle + "/" + own;

    // A head has only what hangs at the neck.
    Skeleton skeleton = model.skeleton;
    // Works on a copy: -1 marks a root, while -2 matches neither a root nor a parent, so such
    // bones drop out of the tree. Make still takes its bind poses from the full skeleton.
    if (model.isHead)
        for (size_t i = 0; i < skeleton.bones.size(); ++i) {
            Bone& bone = skeleton.bones[i];
            if (int(i) == Bones::Kubi) bone.parent = -1;
            else if (int(i) != Bones::Atama && !bone.name.starts_with("HAIR_")) bone.parent = -2;
        }
    std::string group, info;
    for (const Part& part : model.parts) {
        const Skinned skinned = Make(model, part);
        WriteFile(files + part.name + ".mesh", AsText(skinned.mesh->Encode(Mesh::Precision::Small)));
        std::string bones, materials, subMeshes;
        // The order must stay that of the mesh's list, because the vertex weights refer to bones
        // by their place in it.
        for (int bone : skinned.bones) bones += (bones.empty() ? "\"/" : ",\"/") + skeleton.PathOf(bone) + "\"";
        for (const std::string& material : part.materials) {
            // "own/" stands for the model's own folder: in a head named m, "own/x" becomes
            // "Chara/head/m/x".
            materials += (materials.empty() ? "\"" : ",\"") + (material.starts_with("own/") ? own + material.substr(4) : material) + "\"";
            subMeshes += std::string(subMeshes.empty() ? "" : ",") + "{\"material_name\":\"" + std::string(Last(material)) + "\",\"category_str\":\"" + std::string(Category(material)) + "\"}";
        }
        group += (group.empty() ? "" : ",\n") + ("{\"name\":\"" + part.name + "\",\"SkinnedShape\":{\"mesh\":\"" + own + part.name + "\",\"rootBone\":\"/" +
                 (model.isHead ? "KUBI" : "MODEL_00/BASE") + "\",\"bones\":[" + bones + "],\"materials\":[" + materials + "]}}");
        info += (info.empty() ? "" : ",") + ("{\"mesh_name\":\"" + part.name + "\",\"sub_meshes\":[" + subMeshes + "]}");
    }
    std::string roots;
    // Each root ends with a comma because the group of meshes always follows it in the same list.
    for (size_t i = 0; i < skeleton.bones.size(); ++i)
        if (skeleton.bones[i].parent == -1) roots += Node(skeleton, int(i)) + ",\n";
    WriteFile(files + model.name + ".blueprint.json", "{" + std::string(model.isHead ? "" : "\"StateController\":{},\n") + "\"children\":[\n" + roots + "{\"name\":\"obj_" + kind + "_GP\",\"children\":[\n" + group + "]}]}\n");
    WriteFile(files + model.name + ".draw_info.json", "{\"date\":\"\",\"kind\":\"chr.draw-info\",\"model\":{\"meshes\":[" + info + "]}}\n");
    if (!model.sway.empty()) WriteFile(files + model.name + "_sway.txt", model.sway);
    for (const auto& [name, content] : model.files) WriteFile(files + name, content);
}

}  // namespace Figures
