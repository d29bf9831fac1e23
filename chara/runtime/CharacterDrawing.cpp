#include "chara/runtime/CharacterDrawing.h"

#include <algorithm>

#include "chara/model/CharacterDrawer.h"
#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/MeshModify.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterDrawManager.h"
#include "engine/core/Format.h"

namespace Ovra {

using ModelLib::CharacterDrawer;

namespace {
CharacterDrawer::Range ToRange(CharacterDrawing::ZShift shift) { return {shift.min, shift.max}; }
}  // namespace

CharacterDrawing::CharacterDrawing() { spotlight_colors.fill({1, 1, 1}); }
CharacterDrawing::~CharacterDrawing() = default;

void CharacterDrawing::PrepareDrawing() {
    outline_only_shader = Asset<Shader>(CustomShaderUtility::Find("Custom/Chr_OutlineOnly"));
    merged_body_shader = Asset<Shader>(CustomShaderUtility::Find("Custom/Chr_Basic_NoOutline_Merged"));
    merged_eye_shader = Asset<Shader>(CustomShaderUtility::Find("Custom/CharEye_Merged"));
}

// ---- cameras ----

void CharacterDrawing::RegisterCameras(const std::vector<Camera*>& list) {
    ReleaseDrawing();
    for (Camera* camera : list) {
        const int index = int(cameras.size());
        TargetCamera& target = cameras.emplace_back(TargetCamera{camera, Commands::Make(Format("chr.opa({0})", index)), Commands::Make(Format("chr.alp({0})", index))});
        camera->Attach(*target.command_buffer_opaque, CameraMoment::BeforeOpaque);
        camera->Attach(*target.command_buffer_transparent, CameraMoment::BeforeTransparent);
        draw_manager_components.push_back(camera->Host()->Add<CharacterDrawManager>());
    }
}

void CharacterDrawing::DeRegisterCamera(Camera* camera) {
    if (cameras.size() == 1 && cameras[0].camera == camera) cameras[0] = {};  // the lists end, and leave the camera with that
}

bool CharacterDrawing::IsRegistered(const Camera* camera) const {
    return std::ranges::any_of(cameras, [&](const TargetCamera& target) { return target.camera.Get() == camera; });
}

void CharacterDrawing::RegisterDepthCamera(Camera* camera) {
    m_depthCamera = camera;
    m_depthCommandBuffer = Commands::Make();
    camera->Attach(*m_depthCommandBuffer, CameraMoment::BeforeOpaque);
}

void CharacterDrawing::DeRegisterDepthCamera(Camera* camera) {
    if (m_depthCamera != camera) return;
    m_depthCamera = nullptr;
    m_depthCommandBuffer = nullptr;
}

void CharacterDrawing::SetCameraToDrawer(CharacterDrawer& drawer, Camera* camera) {
    const auto found = std::ranges::find_if(cameras, [&](const TargetCamera& target) { return target.camera == camera; });
    drawer.camera_index = found == cameras.end() ? 0 : int(found - cameras.begin());
}

// ---- drawers ----

void CharacterDrawing::RegisterDrawer(CharacterDrawer& drawer) {
    drawers.push_back(&drawer);
    req_sort_drawer = true;
}

void CharacterDrawing::DeRegisterDrawer(CharacterDrawer& drawer) { std::erase(drawers, Ref<CharacterDrawer>(&drawer)); }

void CharacterDrawing::DrawManagerUpdate(Camera& camera) {
    std::erase_if(drawers, [](const Ref<CharacterDrawer>& drawer) { return !drawer; });
    if (drawers.empty()) return;
    const auto cameraOf = [this](const CharacterDrawer& drawer) { return size_t(drawer.camera_index) < cameras.size() ? &cameras[drawer.camera_index] : nullptr; };
    const TargetCamera* first = cameraOf(*drawers.front());
    if (!first || first->camera != &camera) return;

    if (spotlight_material) spotlight_material->SetColorArray("_Colors", spotlight_colors);
    if (Live::GlobalColorCtrl::gcol) Live::GlobalColorCtrl::gcol->ClearDirtyToAllProperties();  // all figures have taken them

    for (TargetCamera& target : cameras)
        if (target.camera) {
            target.command_buffer_opaque->Clear();
            target.command_buffer_transparent->Clear();
        }
    if (m_depthCommandBuffer) m_depthCommandBuffer->Clear();

    if (std::exchange(req_sort_drawer, false)) std::ranges::sort(drawers, {}, [](const Ref<CharacterDrawer>& drawer) { return drawer->GetLayerId(); });
    for (size_t i = drawers.size(); i-- > 0;) {
        const CharacterDrawer& drawer = *drawers[i];
        if (const TargetCamera* target = cameraOf(drawer); target && target->camera) {
            drawer.CreateDrawCommands(*target->command_buffer_opaque, false);
            drawer.CreateDrawCommands(*target->command_buffer_transparent, true);
            drawer.CreateDrawCommands_OutlineOnly(*target->command_buffer_opaque);
        }
        if (m_depthCommandBuffer) {
            drawer.CreateDrawCommands(*m_depthCommandBuffer, false);
            drawer.CreateDrawCommands(*m_depthCommandBuffer, true);
        }
    }
}

void CharacterDrawing::ReleaseDrawing() {
    for (const Ref<CharacterDrawManager>& hook : draw_manager_components)
        if (hook) Destroy(hook.Get());
    draw_manager_components.clear();
    cameras.clear();
}

// ---- what drawers share ----

Asset<Shader> CharacterDrawing::GetOutlineOnlyShader() const { return outline_only_shader; }
Asset<Shader> CharacterDrawing::GetMergedBodyShader() const { return merged_body_shader; }
Asset<Shader> CharacterDrawing::GetMergedEyeShader() const { return merged_eye_shader; }
Asset<Material> CharacterDrawing::GetSpotlightMaterial() const { return spotlight_material; }

Asset<Material> CharacterDrawing::CreateSpotlightMaterial(Material* in_asset_material) {
    spotlight_material = in_asset_material->Copy();
    spotlight_material->SetName(in_asset_material->Name() + "(cd)");
    return spotlight_material;
}

void CharacterDrawing::SetSpotlightColor(int chara_index, const Color& color) {
    if (size_t(chara_index) < spotlight_colors.size()) spotlight_colors[chara_index] = color;
}

void CharacterDrawing::SetZShiftFace(ZShift z_shift) {
    z_shift_face = z_shift;
    for (const Ref<CharacterDrawer>& drawer : drawers)
        if (drawer) drawer->SetZShiftFace(ToRange(z_shift));
}

void CharacterDrawing::SetZShiftOther(ZShift z_shift) {
    z_shift_other = z_shift;
    for (const Ref<CharacterDrawer>& drawer : drawers)
        if (drawer) drawer->SetZShiftOther(ToRange(z_shift));
}

// ---- quality ----

void CharacterDrawing::Quality_SetSkinQuality(BonesPerVertex value) {
    quality.skin_quality = value;
    for (const Ref<Character>& chr : Characters())
        if (CharacterDrawer* drawer = chr->GetDrawer()) drawer->SetSkinQuality(value);
}

void CharacterDrawing::Quality_SetLODLevel(int level) {
    quality.lod_level = level;
    for (const Ref<Character>& chr : Characters())
        if (CharacterDrawer* drawer = chr->GetDrawer()) drawer->SetLODLevel(level);
}

void CharacterDrawing::Quality_SetSwayBoneEnable(bool is_enable) {
    quality.is_sway_enable = is_enable;
    for (const Ref<Character>& chr : Characters()) chr->SetSwayEnable(is_enable);
}

void CharacterDrawing::ApplyQualitySettings(Character& chr) {
    ModelLib::MeshModify::BakeBlendShape(chr.GetBodyModelNode());
    if (CharacterDrawer* drawer = chr.GetDrawer()) {
        drawer->SetSkinQuality(quality.skin_quality);
        drawer->SetLODLevel(quality.lod_level);
    }
    chr.SetSwayEnable(quality.is_sway_enable);
}

void CharacterDrawing::SetOutlineWidth(float width) {
    for (const Ref<Character>& chr : Characters()) chr->SetOutlineWidth(width);
}

}  // namespace Ovra
