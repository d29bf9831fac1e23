// The audience of a 3D live: rows of people who swing glow sticks to the beat. They are one mesh of sticks and one of heads,
// near the stage and far from it; the shader moves them.
#pragma once
#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"

class Mesh;

namespace Ovra::Live {

// What the audience turns to.
struct MeshNR {
    static inline Ref<SceneObject> camTra;
};

struct CLightDebug {
    static inline bool active = false;  // a developer swings the sticks
};

class CyaGen : public SceneBehaviour {
    COMPONENT(CyaGen, SceneBehaviour)
public:
    static constexpr size_t Colors = 5;
    static inline Ref<CyaGen> cyagen;

    Ref<SceneObject> nearSticks, farSticks, nearHeads, farHeads;  // each with a shape to be filled
    int rows = 14, seats = 44;  // of both halves together
    float firstRow = 6.5f, rowDepth = 0.95f, rowRise = 0.2f, seatWidth = 0.62f;  // metres; rows bend around the stage

    float silRatio = 1;  // how many seats are taken
    float uoRatio = 0;   // how many of them hold a bright orange stick

    void Start2();  // fills the seats
    void SetPalette(std::span<const Color> palette);
    void SetHonsuu(std::span<const int> counts) {}  // all hold one
    void Swing(int motion) { motion_ = motion; }
    void update_afterCam(Vector3 forward) {}

    void OnWake() override { cyagen = this; }
    void OnStep() override;
    void OnDestroyed() override;

private:
    void Fill(SceneObject* sticks, SceneObject* heads, int from, int to);
    template <class F> void EachMaterial(F&& change);

    std::vector<Ref<Material>> materials_;
    int motion_ = 0;
};

// Swings the sticks by the motions that the direction names.
class ChemicalLightMotion {
public:
    void setChemicalLightEvent(int param, int) {
        if (CyaGen::cyagen) CyaGen::cyagen->Swing(param);
    }
};

}  // namespace Ovra::Live
