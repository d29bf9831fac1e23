/*
 * Keeps an opaque and a transparent list of draw commands for each registered camera and refills
 * them from the drawers. Registration attaches the lists and adds a hook that calls
 * DrawManagerUpdate before the camera draws; one leading camera then fills the lists for all.
 * Drawers refer to their camera by its position in cameras_, so that order is shared state.
 * Quality values are stored as well as applied, so that ApplyQualitySettings can hand them to a
 * character created later.
 */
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

CharacterDrawing::CharacterDrawing() { spotlightColors_.fill({1, 1, 1}); }
CharacterDrawing::~CharacterDrawing() = default;

void CharacterDrawing::PrepareDrawing() {
    outlineOnlyShader_ = Asset<Shader>(CustomShaderUtility::Find("Custom/Chr_OutlineOnly"));
    mergedBodyShader_ = Asset<Shader>(CustomShaderUtility::Find("Custom/Chr_Basic_NoOutline_Merged"));
    mergedEyeShader_ = Asset<Shader>(CustomShaderUtility::Find("Custom/CharEye_Merged"));
}

// ---- cameras ----

void CharacterDrawing::RegisterCameras(const std::vector<Camera*>& list) {
    // Old hooks and lists must go first, because positions start again from 0.
    ReleaseDrawing();
    for (Camera* camera : list) {
        // The position is what drawers hold as camera_index: of two cameras, the second gets 1 and
        // the list "chr.opa(1)". Drawers keep their index when the cameras are replaced.
        const int index = int(cameras_.size());
        TargetCamera& target =
            cameras_.emplace_back(TargetCamera{camera, Commands::Make(Format("chr.opa({0})", index)), Commands::Make(Format("chr.alp({0})", index))});
        camera->Attach(*target.command_buffer_opaque, CameraMoment::BeforeOpaque);
        camera->Attach(*target.command_buffer_transparent, CameraMoment::BeforeTransparent);
        drawManagerComponents_.push_back(camera->Host()->Add<CharacterDrawManager>());
    }
    AttachMirror();
}

void CharacterDrawing::RegisterMirror(Camera* camera) {
    mirror_ = camera;
    camera->Host()->Add<CharacterDrawManager>();
    AttachMirror();
}

void CharacterDrawing::AttachMirror() {
    // The mirror may be registered before any camera; RegisterCameras then calls this again once
    // there are lists to share.
    if (!mirror_ || cameras_.empty() || !cameras_[0].camera) return;
    const auto attach = [this](Commands& commands, CameraMoment moment) {
        mirror_->Detach(commands);  // drops the lists of earlier cameras, too
        mirror_->Attach(commands, moment);
    };
    attach(*cameras_[0].command_buffer_opaque, CameraMoment::BeforeOpaque);
    attach(*cameras_[0].command_buffer_transparent, CameraMoment::BeforeTransparent);
}

void CharacterDrawing::DeRegisterCamera(Camera* camera) {
    // Empties the entry instead of erasing it. Position 0 stays valid for the drawers, and the
    // null camera makes DrawManagerUpdate skip it.
    if (cameras_.size() == 1 && cameras_[0].camera == camera) cameras_[0] = {};  // this also removes the camera's lists of draw commands
}

bool CharacterDrawing::IsRegistered(const Camera* camera) const {
    return std::ranges::any_of(cameras_, [&](const TargetCamera& target) { return target.camera.Get() == camera; });
}

void CharacterDrawing::RegisterDepthCamera(Camera* camera) {
    depthCamera_ = camera;
    // One list takes both the opaque and the transparent parts, unlike the pair that other cameras
    // have.
    depthCommandBuffer_ = Commands::Make();
    camera->Attach(*depthCommandBuffer_, CameraMoment::BeforeOpaque);
    camera->Host()->Add<CharacterDrawManager>();
}

void CharacterDrawing::DeRegisterDepthCamera(Camera* camera) {
    if (depthCamera_ != camera) return;
    depthCamera_ = nullptr;
    depthCommandBuffer_ = nullptr;
}

void CharacterDrawing::SetCameraToDrawer(CharacterDrawer& drawer, Camera* camera) {
    const auto found = std::ranges::find_if(cameras_, [&](const TargetCamera& target) { return target.camera == camera; });
    // Stores a position, not the camera, so register the cameras before calling this.
    drawer.camera_index = found == cameras_.end() ? 0 : int(found - cameras_.begin());
}

// ---- drawers ----

void CharacterDrawing::RegisterDrawer(CharacterDrawer& drawer) {
    drawers_.push_back(&drawer);
    reqSortDrawer_ = true;
}

void CharacterDrawing::DeRegisterDrawer(CharacterDrawer& drawer) { std::erase(drawers_, Ref<CharacterDrawer>(&drawer)); }

void CharacterDrawing::DrawManagerUpdate(Camera& camera) {
    std::erase_if(drawers_, [](const Ref<CharacterDrawer>& drawer) { return !drawer; });
    if (drawers_.empty()) return;
    const auto cameraOf = [this](const CharacterDrawer& drawer) {
        // A negative index becomes huge in the cast, so one comparison rejects it along with those
        // past the end.
        return size_t(drawer.camera_index) < cameras_.size() ? &cameras_[drawer.camera_index] : nullptr;
    };
    const TargetCamera* shown = cameraOf(*drawers_.front());
    const Camera* first = shown ? shown->camera.Get() : nullptr;
    // The last match wins: with both running, the mirror replaces the depth camera as leader. A
    // stopped one is passed over, since the lists would wait for its call.
    for (const Ref<Camera>& earlier : {depthCamera_, mirror_})
        if (earlier && earlier->IsRunning()) first = earlier.Get();
    // The other cameras leave here and draw from the lists that the leader has filled.
    if (first != &camera) return;

    // SetSpotlightColor only changes the array; the colours reach the shared material here, all
    // five at once.
    if (spotlightMaterial_) spotlightMaterial_->SetColorArray("_Colors", spotlightColors_);
    if (Live::GlobalColorCtrl::gcol) Live::GlobalColorCtrl::gcol->ClearDirtyToAllProperties();  // all figures have applied its changes

    // The test also guards the lists, which are null in an entry emptied by DeRegisterCamera.
    for (TargetCamera& target : cameras_)
        if (target.camera) {
            target.command_buffer_opaque->Clear();
            target.command_buffer_transparent->Clear();
        }
    if (depthCommandBuffer_) depthCommandBuffer_->Clear();

    // Reads and resets the request in one step, so sorting happens only after a registration or
    // RequestSortDrawer. Drawers with equal layer ids may end up in any order.
    if (std::exchange(reqSortDrawer_, false))
        std::ranges::sort(drawers_, {}, [](const Ref<CharacterDrawer>& drawer) { return drawer->GetLayerId(); });
    // Runs backwards through the ascending order: layers 1, 2, 3 are recorded as 3, 2, 1.
    for (size_t i = drawers_.size(); i-- > 0;) {
        const CharacterDrawer& drawer = *drawers_[i];
        if (const TargetCamera* target = cameraOf(drawer); target && target->camera) {
            drawer.CreateDrawCommands(*target->command_buffer_opaque, false);
            drawer.CreateDrawCommands(*target->command_buffer_transparent, true);
            // Outlines go into the opaque list, after the drawer's own opaque parts.
            drawer.CreateDrawCommands_OutlineOnly(*target->command_buffer_opaque);
        }
        // Takes every drawer, whichever camera it is assigned to and even if that camera is gone.
        if (depthCommandBuffer_) {
            drawer.CreateDrawCommands(*depthCommandBuffer_, false);
            drawer.CreateDrawCommands(*depthCommandBuffer_, true);
        }
    }
}

void CharacterDrawing::ReleaseDrawing() {
    // A hook may already have been destroyed along with its camera. Drawers, mirror and depth
    // camera stay registered.
    for (const Ref<CharacterDrawManager>& hook : drawManagerComponents_)
        if (hook) Destroy(hook.Get());
    drawManagerComponents_.clear();
    cameras_.clear();
}

// ---- what drawers share ----

Asset<Shader> CharacterDrawing::GetOutlineOnlyShader() const { return outlineOnlyShader_; }
Asset<Shader> CharacterDrawing::GetMergedBodyShader() const { return mergedBodyShader_; }
Asset<Shader> CharacterDrawing::GetMergedEyeShader() const { return mergedEyeShader_; }
Asset<Material> CharacterDrawing::GetSpotlightMaterial() const { return spotlightMaterial_; }

Asset<Material> CharacterDrawing::CreateSpotlightMaterial(Material* in_asset_material) {
    // DrawManagerUpdate writes colours into this material, so it works on a copy and leaves the
    // model's own unchanged. Another call replaces the copy, and only the newest receives colours.
    spotlightMaterial_ = in_asset_material->Copy();
    spotlightMaterial_->SetName(in_asset_material->Name() + "(cd)");
    return spotlightMaterial_;
}

void CharacterDrawing::SetSpotlightColor(int chara_index, const Color& color) {
    // Indices outside 0 to 4 are ignored; the cast makes -1 a huge number, so it fails the same
    // test.
    if (size_t(chara_index) < spotlightColors_.size()) spotlightColors_[chara_index] = color;
}

void CharacterDrawing::SetZShiftFace(ZShift z_shift) {
    // Stored too, because RegisterDrawer passes nothing on: a later drawer's range has to be
    // fetched through GetZShiftFace.
    zShiftFace_ = z_shift;
    for (const Ref<CharacterDrawer>& drawer : drawers_)
        if (drawer) drawer->SetZShiftFace(ToRange(z_shift));
}

void CharacterDrawing::SetZShiftOther(ZShift z_shift) {
    zShiftOther_ = z_shift;
    for (const Ref<CharacterDrawer>& drawer : drawers_)
        if (drawer) drawer->SetZShiftOther(ToRange(z_shift));
}

// ---- quality ----

void CharacterDrawing::Quality_SetSkinQuality(BonesPerVertex value) {
    // Stored for characters still to come, then applied to the present ones. Characters() must
    // hold only live characters here, while a character without a drawer is skipped.
    quality_.skin_quality = value;
    for (const Ref<Character>& chr : Characters())
        if (CharacterDrawer* drawer = chr->GetDrawer()) drawer->SetSkinQuality(value);
}

void CharacterDrawing::Quality_SetLODLevel(int level) {
    quality_.lod_level = level;
    for (const Ref<Character>& chr : Characters())
        if (CharacterDrawer* drawer = chr->GetDrawer()) drawer->SetLODLevel(level);
}

void CharacterDrawing::Quality_SetSwayBoneEnable(bool is_enable) {
    quality_.is_sway_enable = is_enable;
    for (const Ref<Character>& chr : Characters()) chr->SetSwayEnable(is_enable);
}

void CharacterDrawing::ApplyQualitySettings(Character& chr) {
    ModelLib::MeshModify::BakeBlendShape(chr.GetBodyModelNode());
    if (CharacterDrawer* drawer = chr.GetDrawer()) {
        drawer->SetSkinQuality(quality_.skin_quality);
        drawer->SetLODLevel(quality_.lod_level);
    }
    // Outside the drawer test, since sway belongs to the character and applies without a drawer
    // too.
    chr.SetSwayEnable(quality_.is_sway_enable);
}

// The width isn't stored, so it affects only the characters present now; ApplyQualitySettings
// doesn't pass it to later ones.
void CharacterDrawing::SetOutlineWidth(float width) {
    for (const Ref<Character>& chr : Characters()) chr->SetOutlineWidth(width);
}

}  // namespace Ovra
