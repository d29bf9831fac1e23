// Depth of field, bloom and flares on the stage's cameras. So far they are only asked for.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra::Live {

struct CameraEffectParam;

class DofLx : public SceneBehaviour {
    COMPONENT(DofLx, SceneBehaviour)
public:
    static inline int nReady = 0;  // how many have started

    static void initStatic() { nReady = 0; }
    static void SetCameraEffect(const CameraEffectParam& param, Camera* cam0, bool force) {}
    static void SetupExtraDepthCamera(Camera* progCamera, Camera* mayaCamera, bool useMayaCamera) {}
    static void DestroyExtraDepthCamera() {}
    static void SetUseMayaCameraForExtraDepthCamera(bool use) {}
    static bool isBloomEnabled() { return false; }
};

class BloomStencilWithDof : public SceneBehaviour {
    COMPONENT(BloomStencilWithDof, SceneBehaviour)
};

}  // namespace Ovra::Live
