/*
 * Draws a figure through command buffers instead of leaving its skinned shapes to the engine.
 * CreateAsync registers the head's shapes, then the body's, and Finish sets up eyes, face,
 * outline, skinning and layer once both are there; this order matters, since Half splits renmats_
 * at the head's count. Later, the two CreateDrawCommands methods read the entries, while
 * OptimizeHead and OptimizeBody add merged sub-meshes that replace single parts until they are
 * undone. Colour setters go to materials_ if it manages the materials itself, otherwise to the
 * scene's GlobalColorCtrl.
 */
#include "chara/model/CharacterDrawer.h"

#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/MeshModify.h"
#include "chara/runtime/CharacterManager.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "chara/runtime/ModelMetrics.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Commands.h"
#include "frame/data/SequenceManager.h"

namespace Ovra::ModelLib {
namespace {

using Live::GlobalColorCtrl;

// The numbers are also the indices of zShiftMinArray_ and zShiftMaxArray_, and VertexClasses is
// their length.
enum VertexClass { Other, Cloth, Face, VertexClasses };  // MeshModify marks vertices with these numbers

// SetSkinQuality compares these counts and casts the smaller one back to BonesPerVertex, so the
// enum's values have to be the counts themselves.
int ToNumber(BonesPerVertex quality) { return quality == BonesPerVertex::One ? 1 : quality == BonesPerVertex::Two ? 2 : 4; }

// How many bones per vertex the mesh needs.
BonesPerVertex NeededQuality(const SkinnedShape& shape) {
    // Entry i counts the vertices that i + 1 bones move. {900, 40, 0, 0} gives Two; a single
    // vertex with three bones already needs Four, as there is no step between.
    const std::array<int, 4> vertices = CreateMeshMetrics(shape).infulence_vertices;
    return vertices[2] + vertices[3] > 0 ? BonesPerVertex::Four : vertices[1] > 0 ? BonesPerVertex::Two : BonesPerVertex::One;
}

// Finds a shader's variant without an outline, since the outlines of all parts are drawn together. Null if there is no such variant.
Shader* FindNoOutlineShader(const std::string& name) {
    // A shader with one of these endings gives null without a search, so its part keeps the shader
    // and gets no outline.
    for (const char* plain : {"_Alpha", "_CutOff", "Eye"})
        if (name.ends_with(plain)) return nullptr;
    return CustomShaderUtility::Find(name + "_NoOutline");
}

// Joins the index lists of the accepted parts. It stops at asset_sub_mesh_count, so the outline
// and merged sub-meshes, which repeat the same triangles, are not collected again.
template <class Accept>
std::vector<uint32_t> TrianglesOf(const CharacterDrawer::RendererAndMaterials& entry, const Mesh& mesh, Accept&& accept) {
    std::vector<uint32_t> all;
    for (int i = 0; i < entry.asset_sub_mesh_count; ++i)
        if (accept(entry.sub_meshes[i])) all.insert(all.end(), mesh.Triangles(i).begin(), mesh.Triangles(i).end());
    return all;
}

// Removes triangles without an outline: their vertices have alpha 0. Alpha scales the outline's width.
void DropUnlined(std::vector<uint32_t>& triangles, const Mesh& mesh) {
    const std::vector<Color>& colors = mesh.Colors();
    // Without a colour for each vertex there is no alpha to judge by, so all triangles stay.
    if (colors.size() < mesh.VertexCount()) return;
    size_t kept = 0;
    // Packs the kept triangles to the front of the same list. This works in place because kept
    // never passes i and the three indices are read before any is written. Alphas 0, 0, 0.5 keep a
    // triangle; 0, 0, 0 drop it.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
        if (colors[a].a + colors[b].a + colors[c].a > 0) triangles[kept++] = a, triangles[kept++] = b, triangles[kept++] = c;
    }
    triangles.resize(kept);
}

}  // namespace

// Returns the indices in ascending order, so element 0 is the first part of the category. Added
// sub-meshes are left out; the list is empty if nothing matches.
std::vector<int> CharacterDrawer::RendererAndMaterials::PartsOf(SubMeshCategory category) const {
    std::vector<int> parts;
    for (int i = 0; i < asset_sub_mesh_count; ++i)
        if (sub_meshes[i].category == category) parts.push_back(i);
    return parts;
}

// ---- creation ----

Routine CharacterDrawer::CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, std::optional<CharacterSoul> soul,
                                     Ref<SceneObject> head_go, Ref<SceneObject> body_go, std::shared_ptr<BoneLib::JointBodyHead> joint_body_head,
                                     CharacterDrawInfo draw_info_head, CharacterDrawInfo draw_info_body) {
    this->charaIndex_ = chara_index;
    this->rootGo_ = root_go;
    this->drawInfoHead_ = std::move(draw_info_head);
    this->drawInfoBody_ = std::move(draw_info_body);
    // Has to exist before the renderers are registered: RegisterSubMesh asks it for the loaded
    // materials, and RegisterRenderers then empties the shapes' own lists.
    materials_ = root_go->Add<CharacterMaterials>();
    materials_->Create(chara_index, root_go, chara_id, soul, head_go, body_go);
    eyeTracking_ = joint_body_head->EyeTarget;

    RegisterRenderers(head_go, true);
    // Waiting a frame after each half spreads the copying of meshes and materials over several
    // frames.
    co_await NextFrame();
    // Marks the border that Half uses. With three head entries and two body entries it is 3:
    // indices 0 to 2 are the head, 3 and 4 the body.
    headRenmatCount_ = renmats_.size();
    RegisterRenderers(body_go, false);
    co_await NextFrame();
    // Needs both halves: it looks for eyes and face by mesh name and takes the outline's values
    // from the body's skin.
    Finish(joint_body_head.get());
    TakeSpotlight();
    // hasTangents_ has to start as true, or the first RemoveTangents would do nothing.
    isVisibleExternal_ = isDrawOutlineExternal_ = isDrawEntityExternal_ = hasTangents_ = true;
}

// Not a coroutine itself: it looks up the soul at once and returns the other overload's routine.
// GetSoul has to run before chara_id is moved away.
Routine CharacterDrawer::CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, Ref<SceneObject> head_go,
                                     Ref<SceneObject> body_go, std::shared_ptr<BoneLib::JointBodyHead> joint_body_head,
                                     CharacterDrawInfo draw_info_head, CharacterDrawInfo draw_info_body) {
    const CharacterSoul soul = CharacterManager::Instance()->GetSoul(chara_id);
    return CreateAsync(chara_index, root_go, std::move(chara_id), soul, head_go, body_go, std::move(joint_body_head), std::move(draw_info_head),
                       std::move(draw_info_body));
}

// The index also picks the slot in GlobalColorCtrl, so later colour calls go to the new slot; what
// was written to the old one stays there.
void CharacterDrawer::SetCharaIndex(int index) {
    charaIndex_ = index;
    if (materials_) materials_->SetCharaIndex(index);
}

void CharacterDrawer::RegisterRenderers(SceneObject* model_go, bool is_head) {
    const CharacterDrawInfo& info = is_head ? drawInfoHead_ : drawInfoBody_;
    for (SkinnedShape* shape : model_go->GetAllBelow<SkinnedShape>(Search::ActiveOnly)) {
        if (!shape->mesh) continue;
        RendererAndMaterials& entry = renmats_.emplace_back();
        entry.is_head = is_head;
        entry.renderer = shape;
        // The loaded mesh is kept, and the shape gets a copy. Sub-meshes, coordinates and tangents
        // are edited later, which would otherwise change the asset for everything else that uses
        // it.
        entry.in_asset_mesh = shape->mesh;
        shape->mesh = shape->mesh->Copy();
        // A part needs both a sub-mesh and a material: three materials on a mesh with two
        // sub-meshes give two parts.
        entry.asset_sub_mesh_count = std::min(int(shape->Materials().size()), shape->mesh->SubMeshCount());
        // The spare slots are for sub-meshes added behind the loaded ones. With three parts, the
        // outline gets index 3 and a merged part index 4, and sub_meshes is indexed by the same
        // numbers.
        entry.sub_meshes.resize(entry.asset_sub_mesh_count + AddedParts);
        entry.require_skin_quality = NeededQuality(*shape);

        const CharacterDrawInfo::Mesh* parts = info.FindMesh(shape->mesh->Name());
        if (!parts) Log::Warning("The draw info of a figure lacks the mesh " + shape->mesh->Name());
        for (int i = 0; i < entry.asset_sub_mesh_count; ++i) {
            // Parts that the draw info doesn't know keep their initial category but are still
            // registered and drawn.
            if (parts && i < int(parts->sub_meshes.size())) entry.sub_meshes[i].category = parts->sub_meshes[i].category;
            RegisterSubMesh(entry, i);
        }
        // Has to follow the loop above, in which RegisterSubMesh sets has_outline.
        std::vector<uint32_t> outlined = TrianglesOf(entry, *shape->mesh, [](const SubMesh& part) { return part.has_outline; });
        DropUnlined(outlined, *shape->mesh);
        if (!outlined.empty()) {
            // Read before SetTriangles adds the sub-mesh, so the count is the index of the new
            // one. If no triangle has an outline, none is added.
            entry.sub_mesh_index_outline = shape->mesh->SubMeshCount();
            shape->mesh->SetTriangles(std::move(outlined), entry.sub_mesh_index_outline);
        }
        shape->SetMaterials({});  // so the engine doesn't draw it
    }
}

void CharacterDrawer::RegisterSubMesh(RendererAndMaterials& entry, int index) {
    // FindInAssetMaterial gives the material as it was loaded. Without one, the part keeps no
    // material of its own and adds nothing to the outline.
    const Material* loaded = materials_->FindInAssetMaterial(entry.renderer, index);
    if (!loaded) return;
    SubMesh& part = entry.sub_meshes[index];
    // A copy, because the shader and the stencil value are changed per figure.
    part.material = loaded->Copy();
    Material& material = *part.material;
    // The material's name decides in which pass the part is drawn: "hair_alp" goes to the
    // transparent one.
    part.is_transparent = material.Name().find("alp") != std::string::npos || material.Name().find("cut") != std::string::npos;
    // Such a shader needs no exchange; its part only has to be counted for the common outline.
    if (material.ShaderName().ends_with("_NoOutline")) part.has_outline = true;
    else if (Shader* plain = FindNoOutlineShader(material.ShaderName())) {
        part.has_outline = true;
        // With its former shader, the part would draw an outline of its own in addition to the
        // common one.
        material.SetShader(plain);
        CustomShaderUtility::ModifyKeywords(material);
    }
    if (CharacterMaterials::is_manage_material_self) materials_->register_material(material, false);
}

void CharacterDrawer::Finish(BoneLib::JointBodyHead* joint) {
    for (RendererAndMaterials& entry : renmats_) {
        const auto first = [&](SubMeshCategory category) {
            // -1 tells AddAdditionalUV that the mesh has no part of this category.
            const std::vector<int> parts = entry.PartsOf(category);
            return parts.empty() ? -1 : parts[0];
        };
        // Skips meshes that consist of eyes only, and also those without any part, where both
        // counts are 0.
        if (int(entry.PartsOf(SubMeshCategory::Eye).size()) != entry.asset_sub_mesh_count)
            MeshModify::AddAdditionalUV(*entry.renderer->mesh, first(SubMeshCategory::BodySkin), entry.PartsOf(SubMeshCategory::Cloth),
                                        first(SubMeshCategory::Face), entry.PartsOf(SubMeshCategory::ChrColor));
    }

    // Finds the first entry by the start of its mesh's name, not its object's name. The pointer
    // stays valid here because renmats_ no longer grows.
    const auto named = [&](std::string_view begin) {
        const auto found =
            std::ranges::find_if(renmats_, [&](const RendererAndMaterials& entry) { return entry.renderer->mesh->Name().starts_with(begin); });
        return found == renmats_.end() ? nullptr : &*found;
    };
    if (const RendererAndMaterials* eyes = named("eyes"); eyes && eyes->asset_sub_mesh_count > 1) {
        // Kept so that DeOptimizeHead can give the two separate materials back to the eye tracking
        // after a merge.
        eyeMaterialsOptimizeBefore_ = {eyes->sub_meshes[0].material.Get(), eyes->sub_meshes[1].material.Get()};
        if (eyeTracking_) eyeTracking_->SetMaterials(eyeMaterialsOptimizeBefore_[0], eyeMaterialsOptimizeBefore_[1]);
    }
    // Has to come before SetLayerId, which also writes the stencil value to the outline's
    // material.
    MakeOutlineMaterial();
    if (joint->face) {
        const RendererAndMaterials* face = named("face");
        if (face && face->asset_sub_mesh_count > 0) joint->face->SetFaceMaterial(face->sub_meshes[0].material);
        joint->face->SetCharacterDrawer(this);
    }
    // Asking for the highest quality gives each shape just the number of bones that its mesh
    // needs.
    SetSkinQuality(BonesPerVertex::Four);
    SetLayerId(0);
}

// Returns the loaded material, not this figure's copy. The loop doesn't stop at a match, so the
// last matching entry of the half decides. Null if the half has no such part.
Material* CharacterDrawer::InAssetMaterial(bool of_head, SubMeshCategory category) const {
    Material* found = nullptr;
    for (const RendererAndMaterials& entry : renmats_) {
        const std::vector<int> parts = entry.PartsOf(category);
        if (entry.is_head == of_head && !parts.empty()) found = materials_->FindInAssetMaterial(entry.renderer, parts[0]);
    }
    return found;
}

void CharacterDrawer::MakeOutlineMaterial() {
    const auto manager = CharacterManager::Instance();
    // Without a manager, the shader is searched by name and fixed z-shift ranges are used below.
    const Asset<Shader> shader = manager ? manager->GetOutlineOnlyShader() : Asset<Shader>(CustomShaderUtility::Find("Custom/Chr_OutlineOnly"));
    // Without a shader, outlineOnlyMaterial_ stays unset and CreateDrawCommands_OutlineOnly draws
    // nothing.
    if (!shader) return;
    outlineOnlyMaterial_ = Material::Make(shader.Get(), "outline");
    if (const Material* skin = InAssetMaterial(false, SubMeshCategory::BodySkin)) outlineOnlyMaterial_->CopyValues(*skin);
    if (CharacterMaterials::is_manage_material_self) materials_->register_material(*outlineOnlyMaterial_, false);
    // Follows CopyValues, which could otherwise overwrite the outline's own settings with those of
    // the skin.
    materials_->SetOutlineProperty(*outlineOnlyMaterial_);

    const CharacterDrawing::ZShift face = manager ? manager->GetZShiftFace() : CharacterDrawing::ZShift{0.001f, 0.02f};
    const CharacterDrawing::ZShift other = manager ? manager->GetZShiftOther() : CharacterDrawing::ZShift{0.001f, 0.4f};
    // In the order of VertexClass: Other, Cloth, Face. Cloth starts with the general range and is
    // replaced below if the body has a cloth material.
    zShiftMinArray_ = {other.min, other.min, face.min};
    zShiftMaxArray_ = {other.max, other.max, face.max};
    if (const Material* cloth = InAssetMaterial(false, SubMeshCategory::Cloth)) {
        zShiftMinArray_[Cloth] = cloth->Float("_ZShift1000Min");
        zShiftMaxArray_[Cloth] = cloth->Float("_ZShift1000Max");
    }
    // Repeats the values that Other already has; the call is needed because SetZShift sends both
    // arrays to the material.
    SetZShift(Other, {other.min, other.max});
}

// The ending of the shader's name identifies the spotlight. Returns the first active shape with
// such a material, or null.
Shape* CharacterDrawer::FindSpotlightRenderer(SceneObject* root_go) {
    for (Shape* shape : root_go->GetAllBelow<Shape>(Search::ActiveOnly))
        for (const Asset<Material>& material : shape->Materials())
            if (material && material->ShaderName().ends_with("_LightMap")) return shape;
    return nullptr;
}

// Figures share one material for their spotlights on the floor.
void CharacterDrawer::TakeSpotlight() {
    Shape* pool = FindSpotlightRenderer(rootGo_);
    const auto manager = CharacterManager::Instance();
    if (!pool || !manager) return;
    // If the manager has no shared material yet, this figure's own serves as the pattern for it.
    // If there is still none, the shape keeps what it has.
    Asset<Material> shared = manager->GetSpotlightMaterial();
    if (!shared && pool->FirstMaterial()) shared = manager->CreateSpotlightMaterial(pool->FirstMaterial());
    if (shared) pool->SetMaterials({shared});
}

// ---- drawing ----

void CharacterDrawer::CreateDrawCommands(Commands& command_buffer, bool is_transparent) const {
    // Both flags have to be set. Outlines have their own flag, so they can be shown or hidden
    // separately.
    if (!isVisibleExternal_ || !isDrawEntityExternal_) return;
    for (const RendererAndMaterials& entry : renmats_) {
        if (!entry.renderer || !entry.renderer->IsVisible()) continue;
        const bool isMerged = entry.is_head ? isHeadOptimized_ : isBodyOptimized_;
        for (int i = 0; i < entry.asset_sub_mesh_count; ++i) {
            const SubMesh& part = entry.sub_meshes[i];
            // Unmerge leaves merge_type at Merged, so that value alone must not hide a part.
            // Checking isMerged as well brings the single parts back as soon as the half is split
            // again.
            if (part.is_visible && part.is_transparent == is_transparent && !(isMerged && part.merge_type == MergeType::Merged))
                command_buffer.Draw(entry.renderer, part.material, i);
        }
        // The merged sub-mesh is drawn in the opaque pass only, in place of the parts skipped
        // above.
        if (isMerged && !is_transparent && entry.sub_mesh_index_merged >= 0)
            command_buffer.Draw(entry.renderer, entry.sub_meshes[entry.sub_mesh_index_merged].material, entry.sub_mesh_index_merged);
    }
}

void CharacterDrawer::CreateDrawCommands_OutlineOnly(Commands& command_buffer) const {
    if (!isVisibleExternal_ || !isDrawOutlineExternal_ || !outlineOnlyMaterial_) return;
    // One draw per shape is enough, since the outlines of its parts were joined into one sub-mesh.
    for (const RendererAndMaterials& entry : renmats_)
        if (entry.sub_mesh_index_outline >= 0 && entry.renderer && entry.renderer->IsVisible())
            command_buffer.Draw(entry.renderer, outlineOnlyMaterial_, entry.sub_mesh_index_outline);
}

// ---- switches ----

void CharacterDrawer::SetSubMeshVisibleAll(bool is_visible) {
    for (RendererAndMaterials& entry : renmats_)
        for (SubMesh& part : entry.sub_meshes) part.is_visible = is_visible;
}

void CharacterDrawer::SetLODLevel(int level) {
    // A level outside 0 to MaxLOD is ignored, and the previous one stays.
    if (level >= 0 && level <= MaxLOD) lod_ = level;
}

void CharacterDrawer::SetSkinQuality(BonesPerVertex q) {
    quality_ = q;
    // The request is an upper limit. Four on a mesh that needs Two gives Two, and One on a mesh
    // that needs Four gives One.
    for (RendererAndMaterials& entry : renmats_)
        if (entry.renderer) entry.renderer->quality = BonesPerVertex(std::min(ToNumber(q), ToNumber(entry.require_skin_quality)));
}

void CharacterDrawer::SetLayerId(int id) {
    layerId_ = id;
    // The layer reaches the shaders as a stencil value. It goes either through materials_ or, if
    // that doesn't manage the materials, to each part and the outline directly.
    const int stencil = LayerIdToStencilRef(id);
    if (materials_ && CharacterMaterials::is_manage_material_self) materials_->SetStencilRef(stencil);
    else {
        for (RendererAndMaterials& entry : renmats_)
            for (SubMesh& part : entry.sub_meshes)
                if (part.material) part.material->SetFloat("_Stencil", float(stencil));
        if (outlineOnlyMaterial_) outlineOnlyMaterial_->SetFloat("_Stencil", float(stencil));
    }
    // The manager is asked to sort its drawers again, as this one's layer was set.
    if (const auto manager = CharacterManager::Instance()) manager->RequestSortDrawer();
}

// Gives the materials of another object the same stencil value that a figure on layer id has. A
// null object is ignored.
void CharacterDrawer::SetLayerIdToObject(int id, SceneObject* go) {
    if (!go) return;
    for (Shape* shape : go->GetAllBelow<Shape>(Search::ActiveOnly))
        for (const Asset<Material>& material : shape->Materials())
            if (material) material->SetFloat("_Stencil", float(LayerIdToStencilRef(id)));
}

void CharacterDrawer::SetZShift(int vertexClass, Range range) {
    // The arrays are filled by MakeOutlineMaterial; until then there is nothing to change.
    // vertexClass has to be Other, Cloth or Face.
    if (zShiftMinArray_.size() != VertexClasses) return;
    zShiftMinArray_[vertexClass] = range.min;
    zShiftMaxArray_[vertexClass] = range.max;
    if (!outlineOnlyMaterial_) return;
    // Both arrays are sent whole, even if a single class has changed.
    outlineOnlyMaterial_->SetFloatArray("_ZShift1000MinArray", zShiftMinArray_);
    outlineOnlyMaterial_->SetFloatArray("_ZShift1000MaxArray", zShiftMaxArray_);
}

void CharacterDrawer::RemoveTangents() {
    // A second call has to stop here, or it would replace the saved tangents with the list that
    // the first call emptied.
    if (!std::exchange(hasTangents_, false)) return;
    for (RendererAndMaterials& entry : renmats_) entry.tangents_org = std::exchange(entry.renderer->mesh->EditTangents(), {});
}

void CharacterDrawer::RevertTangents() {
    // Runs only after RemoveTangents. Otherwise, the empty tangents_org would take the place of
    // the mesh's tangents.
    if (std::exchange(hasTangents_, true)) return;
    for (RendererAndMaterials& entry : renmats_) entry.renderer->mesh->EditTangents() = std::exchange(entry.tangents_org, {});
}

// ---- merging ----

std::span<CharacterDrawer::RendererAndMaterials> CharacterDrawer::Half(bool is_head) {
    const std::span<RendererAndMaterials> all = renmats_;
    return is_head ? all.first(headRenmatCount_) : all.subspan(headRenmatCount_);
}

// Merges parts into a new one and returns its material: a copy of the first part's, with the given shader. Null if that isn't possible.
Asset<Material> CharacterDrawer::Merge(RendererAndMaterials& entry, std::span<const int> parts, const Asset<Shader>& shader, bool is_skin) {
    // Marked first, because the filter below collects triangles by this mark. parts must not be
    // empty: parts[0] supplies the material's values.
    for (int part : parts) entry.sub_meshes[part].merge_type = MergeType::Merged;
    Mesh& mesh = *entry.renderer->mesh;
    std::vector<uint32_t> merged = TrianglesOf(entry, mesh, [](const SubMesh& part) { return part.merge_type == MergeType::Merged; });
    const Material* loaded = materials_->FindInAssetMaterial(entry.renderer, parts[0]);
    if (merged.empty() || !loaded || !shader) return nullptr;
    // The new sub-mesh goes behind the outline, and its index is read before it is added. The
    // single parts keep their triangles, so undoing the merge needs no rebuilding.
    entry.sub_mesh_index_merged = mesh.SubMeshCount();
    mesh.SetTriangles(std::move(merged), entry.sub_mesh_index_merged);
    Asset<Material> material = Material::Make(shader.Get(), loaded->Name());
    material->CopyValues(*loaded);
    // Follows the exchange of shader and values, as in RegisterSubMesh.
    CustomShaderUtility::ModifyKeywords(*material);
    entry.sub_meshes[entry.sub_mesh_index_merged].material = material;
    if (CharacterMaterials::is_manage_material_self) materials_->register_material(*material, is_skin);
    return material;
}

bool CharacterDrawer::Unmerge(RendererAndMaterials& entry) {
    Mesh& mesh = *entry.renderer->mesh;
    // SetSubMeshCount cuts from the end, so the merged sub-mesh has to be the last. With three
    // parts, an outline at 3 and the merged one at 4, the count goes from 5 to 4.
    if (entry.sub_mesh_index_merged < 0 || entry.sub_mesh_index_merged != mesh.SubMeshCount() - 1) return false;
    mesh.SetSubMeshCount(entry.sub_mesh_index_merged);
    entry.sub_meshes[entry.sub_mesh_index_merged].material = nullptr;
    entry.sub_mesh_index_merged = -1;
    return true;
}

void CharacterDrawer::OptimizeHead() {
    const auto manager = CharacterManager::Instance();
    if (isHeadOptimized_ || !manager) return;
    for (RendererAndMaterials& entry : Half(true)) {
        const std::vector<int> eyes = entry.PartsOf(SubMeshCategory::Eye);
        // Only a pair can be merged, since the coordinate below tells just two eyes apart.
        if (eyes.size() != 2) continue;
        const Asset<Material> material = Merge(entry, eyes, manager->GetMergedEyeShader(), false);
        if (!material) continue;
        Mesh& mesh = *entry.renderer->mesh;
        std::vector<Vector2>& which = mesh.EditCoordinates(2);  // x is 1 on the second eye
        // Sets all vertices to 0, which stands for the first eye; the loop then marks those that
        // the second eye's triangles use.
        which.assign(mesh.VertexCount(), {});
        for (uint32_t vertex : mesh.Triangles(eyes[1])) which[vertex].x = 1;
        // From now on, the eye tracking works on the one merged material instead of the two single
        // ones.
        if (eyeTracking_) eyeTracking_->SetMaterial(material);
        // Set only after a successful merge. If no mesh qualifies, the flag stays false and the
        // eyes are drawn singly.
        isHeadOptimized_ = true;
    }
}

void CharacterDrawer::DeOptimizeHead() {
    if (!std::exchange(isHeadOptimized_, false)) return;
    // The eye tracking gets its former materials back before Unmerge lets go of the merged one.
    if (eyeTracking_ && eyeMaterialsOptimizeBefore_[0]) eyeTracking_->SetMaterials(eyeMaterialsOptimizeBefore_[0], eyeMaterialsOptimizeBefore_[1]);
    for (RendererAndMaterials& entry : Half(true))
        if (Unmerge(entry)) entry.renderer->mesh->EditCoordinates(2).clear();
}

void CharacterDrawer::OptimizeBody() {
    const auto manager = CharacterManager::Instance();
    if (isBodyOptimized_ || !manager) return;
    for (RendererAndMaterials& entry : Half(false)) {
        const std::vector<int> skin = entry.PartsOf(SubMeshCategory::BodySkin), cloth = entry.PartsOf(SubMeshCategory::Cloth);
        if (skin.empty() || cloth.empty()) continue;
        // Only the first part of each category is merged. With skin 0 and cloth 1 and 2, parts 0
        // and 1 are joined and 2 is still drawn singly. Skin comes first, so Merge copies its
        // material's values.
        const int parts[] = {skin[0], cloth[0]};
        const Asset<Material> material = Merge(entry, parts, manager->GetMergedBodyShader(), true);
        if (!material) continue;
        material->SetInt("_Cull", 0);  // draws both sides: skirts and sleeves are seen from inside, too
        isBodyOptimized_ = true;
    }
}

void CharacterDrawer::DeOptimizeBody() {
    // Clears the flag first, so that a second call does nothing.
    if (!std::exchange(isBodyOptimized_, false)) return;
    for (RendererAndMaterials& entry : Half(false)) Unmerge(entry);
}

// ---- colours ----

// Sets colours in the scene's colour controller. During a live, only this figure's slot is changed; otherwise, all slots are.
template <class F>
void CharacterDrawer::WithController(F&& write) const {
    GlobalColorCtrl* controller = GlobalColorCtrl::gcol;
    if (!controller) return;
    const auto sequence = SequenceManager::Instance();
    const bool isLive = sequence && sequence->GetCurrentMode() == SequenceManager::Mode::Live;
    // During a live with charaIndex_ 2, only slot 2 is written. An index outside the slots matches
    // none, so no colour changes.
    for (size_t slot = 0; slot < GlobalColorCtrl::Slots; ++slot)
        if (!isLive || int(slot) == charaIndex_) write(*controller, slot);
    // Called once after all slots are written, not for each slot.
    controller->ApplyColor();
}

void CharacterDrawer::SetIdolColor(bool is_enable, const Color& color) {
    if (CharacterMaterials::is_manage_material_self) return materials_->SetIdolColor(is_enable, color);
    // This flag exists once in the controller, so it also counts for the other figures, even
    // during a live; the colour below goes by slot.
    if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->useIdolColors = is_enable;
    SetIdolColor(color);
}
void CharacterDrawer::SetIdolColor(const Color& color) {
    // Passes the present switch along, so that only the colour changes.
    if (CharacterMaterials::is_manage_material_self) return materials_->SetIdolColor(materials_->GetIdolColor().is_enable, color);
    WithController([&](GlobalColorCtrl& controller, size_t slot) { controller.idolColors[slot] = color; });
}
CharacterDrawer::IdolColor CharacterDrawer::GetIdolColor() const {
    // Only materials_ can report the colour; without its management, a default IdolColor comes
    // back.
    return CharacterMaterials::is_manage_material_self ? materials_->GetIdolColor() : IdolColor();
}

void CharacterDrawer::SetRimLight(bool is_enable, const Color& color) {
    if (CharacterMaterials::is_manage_material_self) return materials_->SetRimLight(is_enable, color);
    WithController([&](GlobalColorCtrl& controller, size_t slot) {
        controller.idolRimFlags[slot] = is_enable;
        controller.idolRimColors[slot] = color;
    });
}
void CharacterDrawer::SetRimLightColor(const Color& color) {
    // Keeps the switch as it is; SetRimLightEnable in turn keeps the colour.
    if (CharacterMaterials::is_manage_material_self) return materials_->SetRimLight(materials_->GetRimLight().is_enable, color);
    WithController([&](GlobalColorCtrl& controller, size_t slot) { controller.idolRimColors[slot] = color; });
}
void CharacterDrawer::SetRimLightEnable(bool is_enable) {
    if (CharacterMaterials::is_manage_material_self) return materials_->SetRimLight(is_enable, materials_->GetRimLight().color);
    WithController([&](GlobalColorCtrl& controller, size_t slot) { controller.idolRimFlags[slot] = is_enable; });
}
CharacterDrawer::RimLight CharacterDrawer::GetRimLight() const {
    return CharacterMaterials::is_manage_material_self ? materials_->GetRimLight() : RimLight();
}

void CharacterDrawer::SetCheekReddenEnable(bool is_enable) {
    // Works only while materials_ manages the materials; otherwise, the call has no effect.
    if (CharacterMaterials::is_manage_material_self) materials_->SetCheekReddenEnable(is_enable);
}
void CharacterDrawer::SetCheekReddenIntensity(float intensity) {
    if (CharacterMaterials::is_manage_material_self) materials_->SetCheekReddenIntensity(intensity);
}

void CharacterDrawer::SetSpotlightColor(const Color& color) {
    if (CharacterMaterials::is_manage_material_self) return materials_->SetSpotlightColor(color);
    // Writes this figure's slot in every mode, not just during a live. The cast turns a negative
    // index into a huge number, so one comparison rejects both ends.
    if (GlobalColorCtrl::gcol && size_t(charaIndex_) < GlobalColorCtrl::Slots) GlobalColorCtrl::gcol->spotLightColors[charaIndex_] = color;
}
Color CharacterDrawer::GetSpotlightColor() const {
    if (CharacterMaterials::is_manage_material_self) return materials_->GetSpotlightColor();
    const bool isKnown = GlobalColorCtrl::gcol && size_t(charaIndex_) < GlobalColorCtrl::Slots;
    // White if there is no controller or the index has no slot.
    return isKnown ? GlobalColorCtrl::gcol->spotLightColors[charaIndex_] : Color(1, 1, 1);
}

void CharacterDrawer::SetOutlineWidth(float width) {
    if (CharacterMaterials::is_manage_material_self) materials_->SetOutlineWidth(width);
    else if (outlineOnlyMaterial_) outlineOnlyMaterial_->SetFloat("_Outline", width);
}
// The default width applies until CreateAsync has added materials_.
float CharacterDrawer::GetOutlineWidth() const { return materials_ ? materials_->GetOutlineWidth() : CharacterMaterials::DefaultOutlineWidth; }

void CharacterDrawer::RegisterMaterialToGlobalColorCtrl() {
    if (!GlobalColorCtrl::gcol) return;
    // Goes through the spare slots as well, so a merged material that exists by now is included.
    // Empty slots are skipped.
    for (const RendererAndMaterials& entry : renmats_)
        for (const SubMesh& part : entry.sub_meshes)
            if (part.material) GlobalColorCtrl::gcol->appendMaterials(rootGo_, {part.material.Get()});
    if (outlineOnlyMaterial_) GlobalColorCtrl::gcol->appendMaterials(rootGo_, {outlineOnlyMaterial_.Get()});
}

// ---- look-ups ----

CharacterDrawer::RendererAndMaterials* CharacterDrawer::FindRendererAndMaterials(std::string_view renderer_name) {
    // Compares the object's full name, not the mesh's. The pointer is valid only while renmats_
    // neither grows nor is cleared.
    for (RendererAndMaterials& entry : renmats_)
        if (entry.renderer && entry.renderer->Host()->Name() == renderer_name) return &entry;
    return nullptr;
}
CharacterDrawer::RendererAndMaterials* CharacterDrawer::GetRendererAndMaterials(int index) {
    // The head's entries come first. An index outside the list gives null.
    return index >= 0 && index < int(renmats_.size()) ? &renmats_[index] : nullptr;
}

// ---- updates and end ----

void CharacterDrawer::OnLateStep() {
    if (materials_) materials_->UpdateProperties();
}

void CharacterDrawer::OnDestroyed() {
    // The drawer leaves the manager's list before its parts are taken apart.
    if (const auto manager = CharacterManager::Instance()) manager->DeRegisterDrawer(*this);
    if (materials_) Destroy(materials_.Get());
    if (GlobalColorCtrl::gcol && outlineOnlyMaterial_) GlobalColorCtrl::gcol->removeMaterials(rootGo_, {outlineOnlyMaterial_.Get()});
    for (RendererAndMaterials& entry : renmats_)
        if (entry.renderer) Destroy(entry.renderer.Get());
    // Ends all pointers and spans into the list; later loops over it find nothing.
    renmats_.clear();
}

}  // namespace Ovra::ModelLib

DESCRIBE(Ovra::ModelLib::CharacterDrawer)
