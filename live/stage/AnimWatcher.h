// Watches the animated template of the audience: where the corners of its person and of a stick in each hand are now, and where
// they were in the last half second. Patterns of people show it with different delays, each with a shake of its own.
#pragma once
#include <array>
#include <vector>

#include "engine/core/SceneObject.h"
#include "live/stage/CyaGen.h"
#include "live/stage/Quiverer.h"

namespace Ovra::Live {

class AnimWatcher : public SceneBehaviour {
    COMPONENT(AnimWatcher, SceneBehaviour)
public:
    using Corners = std::array<Vector3, 8>;  // four of each hand: lower left, lower right, upper left; the last isn't used

    std::array<Vector3, 3> silVerts;

    const Corners& getDelayedVerts(int iPat);  // until the next call
    void late_update2();
    void show_anim();  // the template itself, or no longer
    int DelayOf(int pattern) const { return -1 - cyaIdxs[size_t(pattern)]; }  // in frames

    void OnWake() override;

private:
    static constexpr int Hands = 2, SticksInHand = 4, Measurements = 9;

    void TakeQuads(SceneObject& part);
    void ShowRenderers();
    void MakeMarkers();
    void ShowMarker(size_t index, const Vector3* at);
    void setDelay();
    void Sample();
    void Shake(float dt);
    void Measure(float dt);

    Ref<CyaGen> cyagen;
    Vector3 orgPosition;  // of the person, at rest
    Ref<SceneObject> silTra;
    std::array<Vector3, 4> orgSilVerts;
    // By hand and number of sticks: what holds them, and their corners there.
    std::array<std::array<Ref<SceneObject>, SticksInHand>, Hands> cyaTrass;
    std::array<std::array<std::vector<Vector3>, SticksInHand>, Hands> orgCyaVertsss;

    std::vector<Corners> cyaVertss;  // the last half second, in a ring
    int iDelay = 0;
    std::array<int, CyaGen::nCyaPattern> cyaIdxs{};
    std::array<float, 8> deltas{};
    size_t pDelta = 0;
    float t0 = 0;
    Corners delayedVerts;

    enum Kind { Shift, Turn, Kinds };
    std::array<std::array<std::array<Quiverer, Hands>, Kinds>, CyaGen::nCyaPattern> quis;

    // How far and how fast the hands have moved lately.
    float baraTimer = 0;
    size_t baraPtr = 0;
    bool bara1st = true;
    std::array<Vector3, Measurements> baraPosis;
    std::array<float, Measurements> baraAmps{}, baraVelos{};
    float targAmp = 0, targVelo = 0, aveAmp = 0, aveVelo = 0, velAmp = 0, velVelo = 0;

    bool animVisible = false;
    std::vector<Ref<SceneObject>> Markers;
};

}  // namespace Ovra::Live
