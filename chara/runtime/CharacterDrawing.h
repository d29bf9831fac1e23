// Draws the characters that have drawers: these fill lists of draw commands, which are attached to the registered cameras. Also holds
// what drawers share, and the drawing quality.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/draw/Commands.h"
#include "engine/draw/SkinnedShape.h"

class Camera;
class Material;
class Shader;

namespace Ovra {

class Character;
class CharacterDrawManager;
namespace ModelLib {
class CharacterDrawer;
}

class CharacterDrawing {
public:
    struct ZShift {
        float min = 0, max = 0;
    };

    CharacterDrawing();
    virtual ~CharacterDrawing();

    // ---- cameras ----

    void RegisterCamera(Camera* camera) { RegisterCameras({camera}); }
    void RegisterCameras(const std::vector<Camera*>& cameras);  // replaces the cameras registered before
    void DeRegisterCamera(Camera* camera);                      // works only if no other camera is registered
    bool IsRegistered(const Camera* camera) const;
    void RegisterDepthCamera(Camera* camera);  // draws the characters before the other cameras do, without outlines
    void DeRegisterDepthCamera(Camera* camera);
    void RegisterMirror(Camera* camera);                                        // shows the same characters as the first registered camera
    void SetCameraToDrawer(ModelLib::CharacterDrawer& drawer, Camera* camera);  // uses the first camera if `camera` isn't registered

    // ---- drawers ----

    void RegisterDrawer(ModelLib::CharacterDrawer& drawer);
    void DeRegisterDrawer(ModelLib::CharacterDrawer& drawer);
    void RequestSortDrawer() { reqSortDrawer_ = true; }  // call it when a layer id has changed
    // Called before each registered camera draws. One of them fills the lists of all: the mirror's, or else the depth camera, or else that of
    // the first drawer.
    void DrawManagerUpdate(Camera& camera);

    // ---- what drawers share ----

    Asset<Shader> GetOutlineOnlyShader() const;
    Asset<Shader> GetMergedBodyShader() const;
    Asset<Shader> GetMergedEyeShader() const;
    Asset<Material> GetSpotlightMaterial() const;                          // null until a figure with a spotlight exists
    Asset<Material> CreateSpotlightMaterial(Material* in_asset_material);  // a copy of the model's material
    void SetSpotlightColor(int chara_index, const Color& color);
    ZShift GetZShiftFace() const { return zShiftFace_; }
    ZShift GetZShiftOther() const { return zShiftOther_; }
    void SetZShiftFace(ZShift z_shift);
    void SetZShiftOther(ZShift z_shift);

    // ---- drawing quality of all characters ----

    void Quality_SetSkinQuality(BonesPerVertex quality);
    void Quality_SetSwayBoneEnable(bool is_enable);
    void Quality_SetLODLevel(int level);
    void ApplyQualitySettings(Character& chr);
    void SetOutlineWidth(float width);

protected:
    virtual const std::vector<Ref<Character>>& Characters() const = 0;
    void PrepareDrawing();
    void ReleaseDrawing();

private:
    void AttachMirror();
    struct TargetCamera {
        Ref<Camera> camera;
        Asset<Commands> command_buffer_opaque, command_buffer_transparent;
    };
    struct {
        BonesPerVertex skin_quality = BonesPerVertex::Automatic;
        bool is_sway_enable = true;
        int lod_level = 0;
    } quality_;
    std::vector<TargetCamera> cameras_;
    std::vector<Ref<ModelLib::CharacterDrawer>> drawers_;
    std::vector<Ref<CharacterDrawManager>> drawManagerComponents_;  // one on each registered camera
    Ref<Camera> depthCamera_, mirror_;
    Asset<Commands> depthCommandBuffer_;
    Asset<Shader> outlineOnlyShader_, mergedBodyShader_, mergedEyeShader_;
    Asset<Material> spotlightMaterial_;
    std::array<Color, 5> spotlightColors_;
    ZShift zShiftFace_{0.001f, 0.02f}, zShiftOther_{0.001f, 0.4f};
    bool reqSortDrawer_ = false;
};

}  // namespace Ovra
