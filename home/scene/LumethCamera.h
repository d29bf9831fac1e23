// The camera of a room. It doesn't move but turns: by drags, to follow an idol, or by SetPan. Two fingers zoom.
#pragma once
#include "engine/core/SceneObject.h"

class Camera;
class Slider;

namespace Ovra::Lumeth::Home {

class LumethCamera : public SceneBehaviour {
    COMPONENT(LumethCamera, SceneBehaviour)
public:
    struct Parameter {
        RECORD(Parameter)
        float panRange = 30;           // degrees from one end to the other
        float centeringForce = 0.05f;  // the share of the way back to the middle that the camera turns in a frame
        float fieldOfViewMin = 15;
        float flickCoeff = 3.2f, pinchCoeff = 0.005f;
    };

    Parameter parameter;
    Ref<Camera> engineCamera;
    Ref<Slider> panSlider;
    bool enableControl = false;  // OnStep turns and zooms the camera only if set
    bool enableFlick = true, enableZoom = true;
    bool centering = false;  // returns to the middle when nobody drags
    bool IsFlicking = false, IsPinching = false;

    float PanRate() const { return panRate_; }
    void SetPanRate(float rate);   // -1 to 1
    void SetZoomRate(float rate);  // 0 to 1
    void ResetZoom();

    static void SetEnable(bool val);  // switches the cameras of all loaded rooms on or off
    void EnableDepthCamera(bool enabled);
    bool IsZoomAvailable() const;

    bool IsTracking() const { return bool(trackingTarget_); }
    void SetTracking(SceneObject* target, float time);  // seconds; 0: without end
    void SetTrackingOffset(Vector3 offset);             // in world coordinates; SetTracking resets it
    void SetPan(float pan);                             // also ends tracking
    void LookAt(SceneObject* target);

    void OnWake() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnStep() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void MovePanRateWithDrag();
    void MoveZoomRateWithPinch();
    void CameraTrackingSub(float sensitivity, int iteration);
    float Sideways(Vector3 point) const;  // how far left or right a point is, -1 to 1
    void Apply();

    Ref<SceneObject> orgCamera_, hudOutButton_;
    Vector3 startRotation_;
    float initialFieldOfView_ = 60;
    Ref<SceneObject> trackingTarget_;
    float trackingTime_ = 0;
    bool enableTrackingOffset_ = false;
    Vector3 trackingOffset_;
    float panRate_ = 0, zoomRate_ = 0;
};

}  // namespace Ovra::Lumeth::Home
