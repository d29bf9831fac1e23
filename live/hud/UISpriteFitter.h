// Places and scales a SpriteShape like an Image on a canvas: by anchors in its parent's rectangle.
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
    Vector3 anchoredPosition;  // the sprite's middle, relative to the middle of the anchors
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, sizeDelta;
    float rotation = 0;    // degrees
    float animeScale = 1;  // an additional scale that clips can animate

    static inline float canvasScale = 1;  // canvas units per unit of anchoredPosition and sizeDelta
    static void OnResolutionChanged(float scale) { canvasScale = scale; }

    void UpdateScale();

    void OnWake() override { UpdateScale(); }
    void OnLateStep() override { UpdateScale(); }  // runs after the clips, and also follows changes of the parent's size
};
ENUM_NAMES(UISpriteFitter::FitMode)

}  // namespace Ovra::Live
