/*
 * Turns the places of bones into matrices that carry a mesh's vertices to the world, and uses them
 * twice: for the bounds here and for the vertices that Skinning moves on the device. Both go
 * through the poses in skin_, which Pose fills and Skinning::Prepare reads. Drawing first asks
 * Skinning::Ensure for moved vertices and then draws them without a further transform.
 */
#include "engine/draw/SkinnedShape.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/MeshDevice.h"
#include "engine/draw/MeshSkin.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Skinning.h"

DESCRIBE(SkinnedShape, FIELDS(mesh, bones, rootBone, blendWeights, quality))
DESCRIBE_ENUM(BonesPerVertex, Automatic, One, Two, Four)

SkinnedShape::SkinnedShape() : skin_(std::make_unique<Skin>()) {}
SkinnedShape::~SkinnedShape() = default;

void SkinnedShape::SetBlendWeight(int shape, float weight) {
    if (shape < 0 || shape > 4096) return;
    if (shape >= int(blendWeights.size())) blendWeights.resize(shape + 1);
    blendWeights[shape] = weight;
}

void SkinnedShape::OnEnabled() {
    Shape::OnEnabled();
    Skinning::Add(*this);
}

void SkinnedShape::OnDisabled() {
    Skinning::Remove(*this);
    Shape::OnDisabled();
}

void SkinnedShape::Pose() const {
    const std::vector<Matrix>& binds = mesh->BindPoses();
    const SceneObject* root = rootBone.Get();
    for (const Ref<SceneObject>& bone : bones)
        if (!root) root = bone.Get();
    std::vector<Matrix>& poses = skin_->poses;
    // At least one pose exists even without bones, since WorldBounds and Skinning::Prepare read
    // poses[0].
    poses.resize(std::max<size_t>(bones.size(), 1));
    if (bones.empty()) poses[0] = (root ? root->place : Place()).ToWorld();
    for (size_t i = 0; i < bones.size(); ++i) {
        const SceneObject* bone = bones[i].Get();
        const Matrix& toWorld = bone ? bone->place.ToWorld() : root ? root->place.ToWorld() : Place().ToWorld();
        // The bind pose applies first and takes a vertex into the bone's space; the bone's place
        // then takes it to the world.
        poses[i] = i < binds.size() ? toWorld * binds[i] : toWorld;
    }
}

Box SkinnedShape::WorldBounds() const {
    if (!mesh || !mesh->VertexCount()) return {Place().Position(), {}};
    Pose();
    const std::vector<Box>& reaches = mesh->Skin().Reaches();
    Vector3 min, max;
    bool isFirst = true;
    for (size_t i = 0; i < reaches.size() && i < skin_->poses.size(); ++i) {
        if (reaches[i].extents.x < 0) continue;  // this bone moves no vertex
        const Box moved = Moved(reaches[i], skin_->poses[i]);
        const Vector3 low = moved.Min(), high = moved.Max();
        min = isFirst ? low : Vector3(std::min(min.x, low.x), std::min(min.y, low.y), std::min(min.z, low.z));
        max = isFirst ? high : Vector3(std::max(max.x, high.x), std::max(max.y, high.y), std::max(max.z, high.z));
        isFirst = false;
    }
    // If no bone moves a vertex, the shader gives the vertices the first pose, so the bounds use
    // it too.
    return isFirst ? Moved(mesh->Bounds(), skin_->poses[0]) : Box::FromMinMax(min, max);
}

void SkinnedShape::DrawPart(int part, Material& material, int pass) {
    // Ensure comes before Graphics::Use, as it may switch to the skinning program.
    if (!mesh || !mesh->VertexCount() || part < 0 || part >= mesh->SubMeshCount() || !Skinning::Ensure(*this)) return;
    if (!Graphics::Use(material, pass)) return;
    const MeshDevice& device = mesh->Device();
    const std::vector<uint32_t>& firsts = skin_->isCoarse ? device.coarseFirsts : device.firsts;
    // The moved vertices are already in world space, hence the identity matrix. A mesh whose
    // indices go past its last vertex isn't drawn.
    if (device.highest < mesh->VertexCount()) Graphics::DrawArray(skin_->output, firsts[part], firsts[part + 1] - firsts[part], Matrix());
}
