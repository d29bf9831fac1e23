/*
 * Turns a finished model into the files of its bundle: a mesh for each part, a blueprint with the
 * tree of bones, draw info, sway settings and the model's own extra files. WriteModel goes through
 * the parts; for each, Make first settles the vertex order, and then positions, triangles and
 * blend moves all have to follow it. While vertices are added, their bones are numbered in the
 * order in which they turn up. Bind poses and the bone paths in the blueprint use this same list,
 * so the three must stay in step.
 */
#include "tools/figures/form/Model.h"

#include <cstdio>
#include <numeric>
#include <stdexcept>

#include "engine/draw/Mesh.h"

namespace tools::figures {

namespace {

JsonList SixDigits(Vector3 v) {
    JsonList list;
    for (const float value : {v.x, v.y, v.z}) {
        char text[24];
        std::snprintf(text, sizeof text, "%.6g", double(value));
        // Printing and parsing back rounds to six significant digits: 0.12345678 becomes 0.123457.
        // Tiny remainders of calculations, and -0, become a plain 0.
        list.Add(std::abs(value) < 1e-6f ? 0 : std::strtof(text, nullptr));
    }
    return list;
}

// Returns the name of a CharacterDrawInfo::SubMeshCategory, which follows from the material's name.
std::string_view Category(std::string_view material) {
    // The first match wins, so the order counts: a name with both "_hair" and "_own" is Hair. The
    // whole path is searched, folders included.
    constexpr std::pair<std::string_view, std::string_view> all[] = {
        {"_skin_", "BodySkin"}, {"_face_", "Face"}, {"_eye_", "Eye"}, {"_hair", "Hair"}, {"_own", "ChrColor"}, {"_cloth", "Cloth"},
    };
    for (const auto& [part, category] : all)
        if (material.find(part) != material.npos) return category;
    return "Etc";
}

// Without a slash, npos + 1 wraps to 0 and the whole path is returned.
std::string_view Last(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// A mesh, and the bones that it needs.
struct Skinned {
    Asset<Mesh> mesh;
    // Indices in the model's skeleton; a bone's place in this list is the number that the vertices
    // store.
    std::vector<int> bones;
};

void AddVertex(Mesh& mesh, const Part& part, uint32_t i, const std::function<uint16_t(int bone)>& indexOf) {
    const Vertex& vertex = part.solid.vertices[i];
    mesh.EditPositions().push_back(vertex.at);
    mesh.EditNormals().push_back(part.normals[i]);
    mesh.EditTangents().push_back({part.smooth[i].x, part.smooth[i].y, part.smooth[i].z, 0});
    mesh.EditColors().push_back(
        {Maths::Clamp01(vertex.color.r), Maths::Clamp01(vertex.color.g), Maths::Clamp01(vertex.color.b), Maths::Clamp01(vertex.color.a)});
    mesh.EditCoordinates().push_back(vertex.uv);
    Weights weights = vertex.weights;
    weights.Trim();
    BoneWeights& stored = mesh.EditWeights().emplace_back();
    // Stops at the first share that isn't above 0. Bones without influence are thus never passed
    // to indexOf, which would add them to the mesh's list.
    for (int k = 0; k < 4 && weights.shares[k] > 0; ++k) {
        stored.bones[k] = indexOf(weights.bones[k]);
        stored.weights[k] = weights.shares[k];
    }
}

// The order of a part's vertices in its mesh, and the index of each in this order.
struct Order {
    // Each undoes the other: vertices[new] is the old index, indices[old] the new one.
    std::vector<uint32_t> vertices, indices;
};
// The coarse form uses only the first vertices of a mesh, so the vertices that it needs are moved to the front.
Order AddCoarseForm(Mesh& mesh, const Part& part) {
    const std::vector<uint32_t> standIns = StandIns(part);
    std::vector<uint32_t> order(standIns.size()), indices(standIns.size());
    std::iota(order.begin(), order.end(), 0);
    const auto replaced = std::ranges::stable_partition(order, [&](uint32_t i) { return standIns[i] == i; });
    for (size_t i = 0; i < order.size(); ++i) indices[order[i]] = uint32_t(i);
    CoarseForm coarse{{}, MostMissed};
    for (uint32_t i : replaced) coarse.standIns.push_back(indices[standIns[i]]);
    mesh.SetCoarse(std::move(coarse));
    return {order, indices};
}

Skinned Make(const Model& model, const Part& part) {
    // One test covers three coordinates, as a NaN or an infinity in any of them makes the sum not
    // finite.
    for (const Vertex& v : part.solid.vertices)
        if (!std::isfinite(v.at.x + v.at.y + v.at.z)) throw std::runtime_error(model.name + ": a vertex of " + part.name + " has no finite position");
    Skinned result;
    result.mesh = Mesh::Make(part.name);
    Mesh& mesh = *result.mesh;
    // From a bone of the skeleton to its number in this mesh; -1 until it is first needed.
    std::vector<int> indices(model.skeleton.bones.size(), -1);
    const auto boneIndex = [&](int bone) {
        if (indices[bone] < 0) {
            indices[bone] = int(result.bones.size());
            result.bones.push_back(bone);
        }
        return uint16_t(indices[bone]);
    };
    // Neck and head get the numbers 0 and 1 in every mesh of a head, even if no vertex uses them.
    if (model.isHead)
        for (const int bone : {Bones::Neck, Bones::Head}) boneIndex(bone);
    const auto [order, indexOf] = AddCoarseForm(mesh, part);
    for (uint32_t i : order) AddVertex(mesh, part, i, boneIndex);
    mesh.SetSubMeshCount(int(part.materials.size()));
    for (const Polygon& polygon : part.solid.polygons) {
        // Corners still have the part's old numbers, hence indexOf. A quad is split between its
        // corners 0 and 2.
        const auto& c = polygon.corners;
        auto& triangles = mesh.EditTriangles(polygon.material);
        for (int i : {0, 1, 2}) triangles.push_back(indexOf[c[i]]);
        if (!polygon.IsTriangle())
            for (int i : {0, 2, 3}) triangles.push_back(indexOf[c[i]]);
    }
    const std::vector<Matrix> binds = model.skeleton.Binds();
    // Only after the vertices are added, since they fill the list of bones.
    for (int bone : result.bones) mesh.EditBindPoses().push_back(binds[bone]);
    for (const BlendMove& blend : part.blends) {
        BlendFrame frame;
        for (uint32_t i : order) frame.positions.push_back(blend.moves[i]);
        mesh.AddBlendFrame(blend.name, std::move(frame));
    }
    return result;
}

JsonPart Node(const Skeleton& skeleton, int bone) {
    const Vector3 at = skeleton.LocalAt(bone), turn = Maths::EulerAngles(skeleton.LocalTurn(bone));
    JsonPart node{{"name", skeleton.bones[bone].name}};
    if (at != Vector3()) node.Add("position", SixDigits(at));
    if (turn != Vector3()) node.Add("rotation", SixDigits(turn));
    JsonList children;
    // Bones name only their parents, so children are found by searching the whole list.
    for (size_t i = 0; i < skeleton.bones.size(); ++i)
        if (skeleton.bones[i].parent == bone) children.Add(Node(skeleton, int(i)));
    if (!children.IsEmpty()) node.Add("children", children);
    return node;
}

// The bones of a model's bundle. A head has only those of neck, head and hair: all others have no root.
Skeleton OwnBones(const Model& model) {
    Skeleton skeleton = model.skeleton;
    // -1 marks a root; -2 is neither a root nor any bone's index, so Node never reaches those
    // bones. The head keeps its parent. For a body, the loop doesn't run.
    for (size_t i = 0; i < Skeleton::Standard().bones.size() && model.isHead; ++i)
        if (i != Bones::Head) skeleton.bones[i].parent = i == Bones::Neck ? -1 : -2;
    return skeleton;
}

}  // namespace

void WriteModel(const Model& model, const std::string& folder) {
    const std::string bundle = folder + "/" + model.name + ".engine3d", kind = model.isHead ? "head" : "body";
    // For a body "x" in "out", `own` is "Chara/body/x/", the path inside the bundle, and `files`
    // is "out/x.engine3d/Chara/body/x/", where it is written.
    const std::string own = "Chara/" + kind + "/" + model.name + "/", files = bundle + "/" + own;

    const Skeleton skeleton = OwnBones(model);
    JsonList roots, group, info;
    for (size_t i = 0; i < skeleton.bones.size(); ++i)
        if (skeleton.bones[i].parent == -1) roots.Add(Node(skeleton, int(i)));
    for (const Part& part : model.parts) {
        const Skinned skinned = Make(model, part);
        WriteFile(files + part.name + ".mesh", AsText(skinned.mesh->Encode(Mesh::Precision::Small)));
        std::vector<std::string> bones, materials;
        JsonList subMeshes;
        for (int bone : skinned.bones) bones.push_back("/" + skeleton.PathOf(bone));
        for (const std::string& material : part.materials) {
            // "own/" stands for the model's own folder: "own/a" becomes "Chara/body/x/a" for a
            // body "x".
            materials.push_back(material.starts_with("own/") ? own + material.substr(4) : material);
            subMeshes.Add({{"material_name", Last(material)}, {"category_str", Category(material)}});
        }
        const char* root = model.isHead ? "/KUBI" : "/MODEL_00/BASE";
        group.Add(
            {{"name", part.name}, {"SkinnedShape", {{"mesh", own + part.name}, {"rootBone", root}, {"bones", bones}, {"materials", materials}}}});
        info.Add({{"mesh_name", part.name}, {"sub_meshes", subMeshes}});
    }
    roots.Add({{"name", "obj_" + kind + "_GP"}, {"children", group}});
    JsonPart blueprint;
    if (!model.isHead) blueprint.Add("StateController", JsonPart());
    WriteFile(files + model.name + ".blueprint.json", blueprint.Add("children", roots));
    WriteFile(files + model.name + ".draw_info.json", JsonPart{{"date", ""}, {"kind", "chr.draw-info"}, {"model", {{"meshes", info}}}});
    // A body gets this file even if nothing is listed to sway, a head only if it has swaying hair.
    if (!model.isHead || !model.swaying.hair.empty())
        WriteFile(files + model.name + "_sway.txt", "Top:" + model.name + "\n" + (model.isHead ? HairSway : BodySway)(model.skeleton, model.swaying));
    for (const auto& [name, content] : model.files) WriteFile(files + name, content);
}

}  // namespace tools::figures
