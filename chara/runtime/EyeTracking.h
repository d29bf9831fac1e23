// Turns an idol's eyes to a point, by moving the pictures on them. Its own object stands at that point.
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
    static constexpr float EyeDirScale = 0.004f;  // of the picture, for each degree
    static constexpr float EyeDirLimUp = 10, EyeDirLimDown = -10, EyeDirLimLeft = 30, EyeDirLimRight = -30;
};

class EyeTracking : public SceneBehaviour {
    COMPONENT(EyeTracking, SceneBehaviour)
public:
    enum class eyedirtype {
        Front,
        Camera,   // of a 3D live
        RFinger,  // her right index finger
        BustDir,  // where her chest points
        Fixed,    // a point ahead in the world, moved by the offsets
        FaceRel,  // a point ahead of her face, moved by the offsets
    };
    static constexpr float frontDepth = 20;  // how far ahead the points are
    // What shows a running 3D live; its stage answers. Without, eyes of type Camera stay where they are.
    static inline SceneObject* (*liveCamera)() = nullptr;

    void Init(const Live::DanceIdolInfo& info0);
    void SetTarget(eyedirtype type0, float offX0 = 0, float offY0 = 0);
    eyedirtype GetType() const { return type_; }
    Vector2 GetOffset() const { return {offX_, offY_}; }
    // Her own materials of the eyes; before that, those that she shares with others are moved.
    void SetMaterials(Material* material_eyeR, Material* material_eyeL);
    void SetMaterial(Material* material_eye);
    void SetVisible(bool sw);

    bool on = true;   // else the eyes rest in the middle
    float scale = 1;  // how often the picture fits on the eye
    float eye_rx = 0, eye_ry = 0;  // where the eyes point: to the side and up, in degrees

    void OnStep() override;  // may be run again in a frame, to follow a camera that has moved since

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
