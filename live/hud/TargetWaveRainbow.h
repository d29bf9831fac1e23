// An arc of light whose colours run along it.
#pragma once
#include <array>
#include <optional>

#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

class Material;

namespace Ovra::Live {

class TargetWaveRainbow : public SceneBehaviour {
    COMPONENT(TargetWaveRainbow, SceneBehaviour)
public:
    int divide = 108;  // points on a full circle; the arc has a quarter of them
    float width = 12, radius = 800;
    float degHigh = 96, degLow = 35;  // directions of the last and the first colour: degrees from straight down, counter-clockwise
    Color Col0{96 / 255.f, 253 / 255.f, 244 / 255.f}, Col1{97 / 255.f, 161 / 255.f, 243.5f / 255}, Col2{98 / 255.f, 69 / 255.f, 243 / 255.f},
        Col3{165.5f / 255, 71 / 255.f, 246.5f / 255}, Col4{233 / 255.f, 73 / 255.f, 250 / 255.f};
    bool hilite = false;  // all white
    bool autoMove = true;
    float autoSpeed = 0.8f, myakudo = 0.5f;  // autoSpeed: how fast the colours run; myakudo: how much this speed varies (0..1)
    bool showMarker = false;                 // for developers: shows the colours' directions
    Asset<SceneObject> markerBlueprint;      // a line that points to the right

    // The point of the screen from which the colours spread: x and y are -1..1, (0, 0) is the middle. If not set: the arc's centre.
    static inline std::optional<Vector2> origin;

    void OnStart() override;
    void OnStep() override;

private:
    void MakeArc();
    void PlaceColors();
    void MakeMarkers();
    float DegreesOf(int color) const { return (degHigh - degLow) * 0.25f * float(color) + degLow - 90; }
    Color CycleColor(float at) const;

    Ref<Material> material_;
    Ref<SceneObject> markers_;
    std::array<Color, 6> cycle_;
    float autoPtr_ = 0;  // position in cycle_
};

}  // namespace Ovra::Live
