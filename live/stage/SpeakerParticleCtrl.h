// A ring of eight colours on the screen, and particles that take the colour of the direction in which they fly. Both turn. Other
// effects read its centre.
#pragma once
#include <array>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Camera;
class Mesh;

namespace Ovra::Live {

class SpeakerParticleCtrl : public SceneBehaviour {
    COMPONENT(SpeakerParticleCtrl, SceneBehaviour)
public:
    static constexpr float RINGSIZE = 180, RINGHALF = RINGSIZE / 2;

    static inline Vector2 origin;  // from -1 to 1 across the screen, and up it

    Ref<SceneObject> particleObj;  // the first child with particles, if there is one
    Asset<Material> particleMaterial, ringMaterial;
    float RotationSpeed = 30;  // degrees a second
    bool RotateParticle = false, RotateColor = true;
    bool bugYoke = true;  // a canvas may measure from its middle
    // Up, and on counter-clockwise.
    Color ColUU{1, 1, 0.192f}, ColUL{1, 0.522f, 0.271f}, ColLL{1, 0.227f, 0.675f}, ColDL{0.294f, 0.506f, 1}, ColDD{0.153f, 0.827f, 1},
        ColDR{0.302f, 0.522f, 1}, ColRR{0.992f, 0.255f, 0.686f}, ColUR{0.996f, 0.522f, 0.243f};

    static Asset<Mesh> MakeRing(const std::array<Color, 8>& colors);
    void setOrigin();
    void setSinCos(float rad);

    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    std::array<Color, 8> Colors() const { return {ColUU, ColUL, ColLL, ColDL, ColDD, ColDR, ColRR, ColUR}; }

    Ref<SceneObject> ringObj_;
    Asset<Material> rmat_;
    Ref<Material> pmat_;
    float angle_ = 0;
};

}  // namespace Ovra::Live
