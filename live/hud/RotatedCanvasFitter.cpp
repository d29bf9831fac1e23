/*
 * Lays a panel over its whole canvas and then turns or mirrors it by rotateMode. UpdateRect does
 * the work, on waking of the component, on changes of the screen and on request, and writes the
 * angle and scale into the placement. Convert reads them back from there, so a new rotateMode
 * affects it only after UpdateRect.
 */
#include "live/hud/RotatedCanvasFitter.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Canvas.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {

// Poses is indexed by RotateMode, so its entries must keep the order of that enum.
struct Pose {
    float angle;
    Vector3 scale;
} constexpr Poses[] = {
    {0, {1, 1, 1}}, {90, {1, 1, 1}}, {180, {1, 1, 1}}, {270, {1, 1, 1}}, {0, {-1, 1, 1}}, {90, {-1, 1, 1}}, {0, {1, -1, 1}}, {90, {1, -1, 1}},
};

}  // namespace

void RotatedCanvasFitter::OnWake() {
    Screen::Changed().Add(this, [this] { UpdateRect(); });
}

void RotatedCanvasFitter::UpdateRect() {
    if (!IsEnabled() || !Host()->IsActiveInTree()) return;
    Placement& place = Place();
    Rectangle& rect = place.MakeRect();
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetAnchoredPosition({0, 0});
    rect.SetSizeDelta({0, 0});
    if (const auto mode = size_t(rotateMode); mode < std::size(Poses)) {
        place.SetLocalEuler({0, 0, Poses[mode].angle});
        place.SetLocalScale(Poses[mode].scale);
    }
    // A turned panel needs the canvas's sides exchanged: on a canvas of 1920 x 1080, Rotate90
    // makes it 1080 x 1920, which covers the canvas once turned.
    if (Canvas::Of(*Host())) rect.SetSize(GetCanvasSize());
}

Vector2 RotatedCanvasFitter::GetCanvasSize() const {
    const Vector2 size = Canvas::Of(*Host())->Place().Rect()->Size();
    return IsUpright() ? Vector2(size.y, size.x) : size;
}

// Rotates first, then mirrors. With Rotate180, (3, 5) becomes (-3, -5).
Vector2 RotatedCanvasFitter::Convert(Vector2 v) const { return UtilTervel::Rotate(v, Place().LocalEuler().z) * Vector2(Place().LocalScale()); }

Rect RotatedCanvasFitter::Convert(const Rect& r) const {
    const Vector2 place = Convert(Vector2(r.x, r.y)), size = Convert(Vector2(r.width, r.height));
    return {place.x, place.y, size.x, size.y};
}

DESCRIBE_ENUM(RotatedCanvasFitter::RotateMode, None, Rotate90, Rotate180, Rotate270, FlipH, Rotate90WithFlipH, FlipV, Rotate90WithFlipV)

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::RotatedCanvasFitter, FIELDS(rotateMode))
