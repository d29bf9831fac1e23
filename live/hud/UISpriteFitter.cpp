/*
 * Works out a rectangle from anchors, offsets and the parent's size, then scales the sprite to
 * fill it. UpdateScale does this afresh on waking and in each late step, from the public fields.
 */
#include "live/hud/UISpriteFitter.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteShape.h"

namespace Ovra::Live {

void UISpriteFitter::UpdateScale() {
    if (!IsRunning()) return;
    const SceneObject* parent = Host()->Parent();
    // Without a parent rectangle the anchors add nothing, and sizeDelta alone sets the size.
    const Vector2 around = parent && parent->place.Rect() ? parent->place.Rect()->Size() : Vector2();
    const Vector2 size = around * (anchorMax - anchorMin) + sizeDelta * canvasScale;

    Vector3 scale{1, 1, 1};
    const SpriteShape* shape = Host()->Get<SpriteShape>();
    if (const Sprite* sprite = shape ? shape->Sprite() : nullptr) {
        // A sprite 200 pixels wide at 100 pixels per unit is 2 units wide, so a width of 300 needs
        // a scale of 150.
        const Vector2 fit{size.x * sprite->PixelsPerUnit() / sprite->Size().x, size.y * sprite->PixelsPerUnit() / sprite->Size().y};
        scale = fitMode == FitMode::FitToBoth ? Vector3(fit, 1) : Vector3(1, 1, 1) * (fitMode == FitMode::FitToWidth ? fit.x : fit.y);
    }

    Placement& place = Place();
    Rectangle& rect = place.MakeRect();
    // The anchors' effect is already in size and position, so the real ones stay in the middle.
    rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition(around * (anchorMin + anchorMax - Vector2(1, 1)) * 0.5f + Vector2(anchoredPosition) * canvasScale);
    place.SetLocalScale(scale * animeScale);
    place.SetLocalEuler({0, 0, rotation});
}

DESCRIBE_ENUM(UISpriteFitter::FitMode, FitToWidth, FitToHeight, FitToBoth)

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::UISpriteFitter, FIELDS(fitMode, anchoredPosition, anchorMin, anchorMax, sizeDelta, rotation, animeScale))
