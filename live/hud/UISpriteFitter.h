// Lays out a sprite of the scene like an element of a canvas, in units of the screen.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"

class SpriteShape;

namespace Ovra::Live {

class UISpriteFitter : public SceneBehaviour {
    COMPONENT(UISpriteFitter, SceneBehaviour)
public:
    enum class FitMode { FitToWidth, FitToHeight, FitToBoth };

    FitMode fitMode = FitMode::FitToWidth;
    Vector3 anchoredPosition;  // from the middle of the anchors to its own middle
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, sizeDelta;
    float rotation = 0;    // degrees
    float animeScale = 1;  // for clips

    static inline float canvasScale = 1;  // canvas units per unit of these values
    static void OnResolutionChanged(float scale) { canvasScale = scale; }

    void UpdateScale();

    void OnWake() override { UpdateScale(); }
    void OnLateStep() override { UpdateScale(); }  // after the clips; also follows changes of its parent's size
};
ENUM_NAMES(UISpriteFitter::FitMode)

}  // namespace Ovra::Live
