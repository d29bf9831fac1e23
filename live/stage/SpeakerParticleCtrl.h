// A ring of eight colours on the screen, and particles around its centre, each in the colour that the ring has on that side. The
// colours turn. TargetWaveRainbow gets the ring's centre from here.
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

    static inline Vector2 origin;  // the ring's centre: x from -1 at the left edge of the screen to 1, y from -1 at its lower edge to 1

    Ref<SceneObject> particleObj;  // replaced by the first child with particles, if there is one
    Asset<Material> particleMaterial, ringMaterial;
    float RotationSpeed = 30;  // degrees a second
    bool RotateParticle = false, RotateColor = true;
    bool bugYoke = true;  // corrects positions on canvases whose origin is their middle
    // The ring's colours, counter-clockwise from the top.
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
