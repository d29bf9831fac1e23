// All people of the audience move like one animated template (CyaGen). This class records the template's corners: the person's present
// ones, and those of a stick in each hand over the last half second. Seats are divided into patterns, each with its own delay and shake.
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
    using Corners = std::array<Vector3, 8>;  // for each hand, the stick's corners: lower left, lower right, upper left, unused

    std::array<Vector3, 3> silVerts;

    const Corners& getDelayedVerts(int iPat);  // valid until the next call
    void late_update2();
    void show_anim();                                                          // shows or hides the template itself
    int DelayOf(int pattern) const { return -1 - cyaIdxs_[size_t(pattern)]; }  // in frames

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

    Ref<CyaGen> cyaGen_;
    Vector3 orgPosition_;  // the person's position at rest
    Ref<SceneObject> silTra_;
    std::array<Vector3, 4> orgSilVerts_;
    // For each hand and number of sticks: the object that holds the sticks, and the sticks' corners in that object's space.
    std::array<std::array<Ref<SceneObject>, SticksInHand>, Hands> cyaTras_;
    std::array<std::array<std::vector<Vector3>, SticksInHand>, Hands> orgCyaVerts_;

    std::vector<Corners> cyaVerts_;  // ring buffer of the last half second
    int iDelay_ = 0;
    std::array<int, CyaGen::nCyaPattern> cyaIdxs_{};
    std::array<float, 8> deltas_{};
    size_t pDelta_ = 0;
    float t0_ = 0;
    Corners delayedVerts_;

    enum Kind { Shift, Turn, Kinds };
    std::array<std::array<std::array<Quiverer, Hands>, Kinds>, CyaGen::nCyaPattern> quiverers_;

    // How far and how fast the hands have moved lately.
    float baraTimer_ = 0;
    size_t baraPtr_ = 0;
    bool bara1st_ = true;
    std::array<Vector3, Measurements> baraPosis_;
    std::array<float, Measurements> baraAmps_{}, baraVelos_{};
    float targAmp_ = 0, targVelo_ = 0, aveAmp_ = 0, aveVelo_ = 0, velAmp_ = 0, velVelo_ = 0;

    bool animVisible_ = false;
    std::vector<Ref<SceneObject>> markers_;
};

}  // namespace Ovra::Live
