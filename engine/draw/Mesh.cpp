/*
 * Holds a mesh's vertex lists, triangles and blend shapes, and records in `stale_` which parts
 * have changed. The Edit methods set these bits when called and hand out a reference, so writing
 * later through a kept reference goes unnoticed. MeshDevice::Of takes the bits for vertices and
 * indices, and Skin those for bones and blend shapes, so neither hides a change from the other.
 * Bounds are computed when first asked for.
 */
#include "engine/draw/Mesh.h"

#include "engine/draw/MeshDevice.h"
#include "engine/draw/MeshSkin.h"

DESCRIBE(Mesh)

Mesh::Mesh() = default;
// Defined here because the header only declares MeshDevice and MeshSkin, and unique_ptr needs the
// complete types to delete them.
Mesh::~Mesh() = default;

Asset<Mesh> Mesh::Make(std::string name) {
    Asset<Mesh> mesh(new Mesh);
    mesh->SetName(std::move(name));
    return mesh;
}

Asset<Mesh> Mesh::Quad() {
    Asset<Mesh> mesh = Make("Quad");
    mesh->positions_ = {{-0.5f, -0.5f}, {0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}};
    mesh->normals_.assign(4, {0, 0, -1});
    mesh->coordinates_[0] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    // The order of the corners agrees with the normals: for 0, 3, 1 the cross product of (1, 1, 0)
    // and (1, 0, 0) is (0, 0, -1).
    mesh->subMeshes_ = {{0, 3, 1, 3, 0, 2}};
    return mesh;
}

// A new field must be added here by hand. The device and the skin are left out: the copy starts
// with every part stale and builds its own.
Asset<Mesh> Mesh::Copy() const {
    Asset<Mesh> copy = Make(Name());
    copy->positions_ = positions_;
    copy->normals_ = normals_;
    copy->tangents_ = tangents_;
    copy->colors_ = colors_;
    copy->coordinates_ = coordinates_;
    copy->weights_ = weights_;
    copy->bindPoses_ = bindPoses_;
    copy->subMeshes_ = subMeshes_;
    copy->coarse_ = coarse_;
    copy->blendShapes_ = blendShapes_;
    copy->bounds_ = bounds_;
    copy->areBoundsStale_ = areBoundsStale_;
    copy->areBoundsSet_ = areBoundsSet_;
    return copy;
}

// The number of sub-meshes and the bind poses stay.
void Mesh::Clear() {
    positions_.clear();
    normals_.clear();
    tangents_.clear();
    colors_.clear();
    for (auto& set : coordinates_) set.clear();
    weights_.clear();
    for (auto& triangles : subMeshes_) triangles.clear();  // keeps their memory for the next filling
    coarse_ = {};
    blendShapes_.reset();
    areBoundsSet_ = false;
    areBoundsStale_ = true;
    stale_ = Vertices | Indices | Bones | Blends;
}

std::vector<Vector3>& Mesh::EditPositions() {
    // Skinning has its own positions, normals and tangents, so a change to these three marks Bones
    // as well. Colors and coordinates come from the mesh's own buffer even when it is skinned, and
    // need just Vertices.
    stale_ |= Vertices | Bones;
    areBoundsStale_ = true;
    return positions_;
}
std::vector<Vector3>& Mesh::EditNormals() {
    stale_ |= Vertices | Bones;
    return normals_;
}
std::vector<Vector4>& Mesh::EditTangents() {
    stale_ |= Vertices | Bones;
    return tangents_;
}
std::vector<Color>& Mesh::EditColors() {
    stale_ |= Vertices;
    return colors_;
}
std::vector<Vector2>& Mesh::EditCoordinates(int set) {
    stale_ |= Vertices;
    // Set 5 edits set 2, whereas Coordinates doesn't clamp its index.
    return coordinates_[std::clamp(set, 0, 2)];
}
std::vector<BoneWeights>& Mesh::EditWeights() {
    stale_ |= Bones;
    return weights_;
}
std::vector<Matrix>& Mesh::EditBindPoses() {
    stale_ |= Bones;
    return bindPoses_;
}

void Mesh::SetSubMeshCount(int count) {
    subMeshes_.resize(std::max(count, 0));
    stale_ |= Indices;
}

const std::vector<uint32_t>& Mesh::Triangles(int subMesh) const {
    static const std::vector<uint32_t> none;
    return subMesh >= 0 && subMesh < SubMeshCount() ? subMeshes_[subMesh] : none;
}

std::vector<uint32_t>& Mesh::EditTriangles(int subMesh) {
    // Growing the list may move the inner ones, so references from earlier calls of Triangles or
    // EditTriangles are no longer valid.
    if (subMesh >= SubMeshCount()) subMeshes_.resize(subMesh + 1);
    stale_ |= Indices;
    return subMeshes_[std::max(subMesh, 0)];
}

void Mesh::SetCoarse(CoarseForm form) {
    coarse_ = std::move(form);
    // The coarse triangles share the index buffer with the full ones.
    stale_ |= Indices;
}

const std::vector<BlendShape>& Mesh::BlendShapes() const {
    static const std::vector<BlendShape> none;
    return blendShapes_ ? *blendShapes_ : none;
}

void Mesh::AddBlendFrame(std::string_view shape, BlendFrame frame) {
    if (!blendShapes_) blendShapes_ = std::make_shared<std::vector<BlendShape>>();
    else if (blendShapes_.use_count() > 1) blendShapes_ = std::make_shared<std::vector<BlendShape>>(*blendShapes_);
    int index = FindBlendShape(shape);
    if (index < 0) {
        index = int(blendShapes_->size());
        blendShapes_->push_back({std::string(shape), {}});
    }
    (*blendShapes_)[index].frames.push_back(std::move(frame));
    stale_ |= Blends;
}

void Mesh::ClearBlendShapes() {
    blendShapes_.reset();
    stale_ |= Blends;
}

int Mesh::FindBlendShape(std::string_view name) const {
    // BlendShapes() is empty when the pointer is null, so the loop body never follows a null
    // pointer.
    for (size_t i = 0; i < BlendShapes().size(); ++i)
        if ((*blendShapes_)[i].name == name) return int(i);
    return -1;
}

const Box& Mesh::Bounds() const {
    if (areBoundsStale_ && !areBoundsSet_) {
        areBoundsStale_ = false;
        bounds_ = {};
        if (!positions_.empty()) {
            // Starts at a vertex and not at zero, or the box would always include the origin.
            // Vertices (2, 0, 0) and (4, 6, 0) give centre (3, 3, 0) and extents (1, 3, 0).
            // Without vertices the box stays the default one.
            Vector3 min = positions_[0], max = min;
            for (const Vector3& p : positions_) {
                min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
                max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
            }
            bounds_ = Box::FromMinMax(min, max);
        }
    }
    return bounds_;
}

// These bounds outlast later edits of the positions, until RecomputeBounds or Clear.
void Mesh::SetBounds(const Box& bounds) {
    bounds_ = bounds;
    areBoundsSet_ = true;
}

void Mesh::RecomputeBounds() {
    areBoundsSet_ = false;
    // Needed even if no vertex has moved, since SetBounds has overwritten the computed box.
    areBoundsStale_ = true;
}

MeshDevice& Mesh::Device() {
    if (!device_) device_ = std::make_unique<MeshDevice>();
    return *device_;
}

MeshSkin& Mesh::Skin() {
    if (!skin_) skin_ = std::make_unique<MeshSkin>();
    // All bits are set in a new mesh, so the first call always builds.
    if (TakeStale(Bones | Blends)) skin_->Build(*this);
    return *skin_;
}
