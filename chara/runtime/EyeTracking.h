// Turns an idol's eyes to a point by moving the textures on them. The component's own object marks the point.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/core/SceneObject.h"

class Material;
class Shape;

namespace Ovra {

namespace BoneLib {
class JointBodyHead;
}
namespace Live {
struct DanceIdolInfo;
}

struct EyeTrackParam {
    static constexpr float EyeDirScale = 0.004f;  // texture offset for each degree
    static constexpr float EyeDirLimUp = 10, EyeDirLimDown = -10, EyeDirLimLeft = 30, EyeDirLimRight = -30;
};

class EyeTracking : public SceneBehaviour {
    COMPONENT(EyeTracking, SceneBehaviour)
public:
    enum class eyedirtype {
        Front,
        Camera,   // the camera of a 3D live
        RFinger,  // her right index finger
        BustDir,  // where her chest points
        Fixed,    // a point in the world, moved by the offsets; its height depends on that of her eyes
        FaceRel,  // a point in front of her face, moved by the offsets
    };
    static constexpr float frontDepth = 20;  // z of the targets Front and Fixed in the world; distance of FaceRel from the eyes
    // Returns the camera of a running 3D live; set by the live. Without it, the target of type Camera stays where it is.
    static inline SceneObject* (*liveCamera)() = nullptr;

    void Init(const Live::DanceIdolInfo& info0);
    void SetTarget(eyedirtype type0, float offX0 = 0, float offY0 = 0);
    eyedirtype GetType() const { return type_; }
    Vector2 GetOffset() const { return {offX_, offY_}; }
    // Sets the materials of her eyes. Without this call, the component changes those of the eyes' mesh, which others may share.
    void SetMaterials(Material* material_eyeR, Material* material_eyeL);
    void SetMaterial(Material* material_eye);
    void SetVisible(bool sw);

    bool on = true;                // false: the eyes look straight ahead
    float scale = 1;               // tiling of the texture on the eye
    float eye_rx = 0, eye_ry = 0;  // direction of the eyes: sideways and up, in degrees

    void OnStep() override;  // can be called again in the same frame when the camera has moved

private:
    void PlaceTarget();

    eyedirtype type_ = eyedirtype::Front;
    float offX_ = 0, offY_ = 0;
    bool initf_ = false;
    std::weak_ptr<BoneLib::JointBodyHead> model_;
    Ref<SceneObject> eyeBase_;
    Ref<Shape> rendEye_;
    std::vector<Ref<Material>> eyeMats_;
    bool useEyeMats_ = false;
};

}  // namespace Ovra
