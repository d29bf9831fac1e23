/*
 * Builds a flat quarter ring and feeds its material five colours, their directions and the point
 * they spread from. OnStart makes the mesh and the material first, since the other steps write to
 * that material. The directions are set once, the origin again after each change of the screen,
 * and the colours in each step. While the colours run, autoPtr_ moves through the six entries of
 * cycle_ and wraps around.
 */
#include "live/hud/TargetWaveRainbow.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Screen.h"

DESCRIBE(Ovra::Live::TargetWaveRainbow, FIELDS(divide, width, radius, degHigh, degLow, Col0, Col1, Col2, Col3, Col4),
         FIELDS(hilite, autoMove, autoSpeed, myakudo, showMarker, markerBlueprint))

namespace Ovra::Live {

namespace {
constexpr float FirstAngle = -75;
constexpr const char* Colors[] = {"_Col0", "_Col1", "_Col2", "_Col3", "_Col4"};
constexpr const char* Places[] = {"_P0", "_P1", "_P2", "_P3", "_P4"};
}  // namespace

void TargetWaveRainbow::OnStart() {
    // These are copies, so a later change of Col0 to Col4 shows only while autoMove is off.
    cycle_ = {Col0, Col1, Col2, Col3, Col4, Col4 * 2 + Col3 * -1};  // the sixth colour continues the step from Col3 to Col4
    MakeArc();
    PlaceColors();
    Screen::Changed().Add(this, [this] { PlaceColors(); });
    // The shader gets slopes instead of angles. The default directions are -55, -39.75, -24.5,
    // -9.25 and 6 degrees, inside the range from -90 to 90 where the tangent keeps rising.
    for (int i = 0; i < 5; ++i) material_->SetFloat(Places[i], std::tan(DegreesOf(i) * Maths::ToRadians));
}

void TargetWaveRainbow::PlaceColors() {
    const Vector2 half(Screen::Width() / 2, Screen::Height() / 2), own = Vector2(Place().Position()) - half;
    // Scales pixels to -1..1: on a screen of 1280 by 720, the position (960, 360) becomes (0.5,
    // 0).
    const Vector2 middle = origin.value_or(Vector2(own.x / half.x, own.y / half.y));
    material_->SetFloat("_OriginX", middle.x);
    material_->SetFloat("_OriginY", middle.y);
    material_->SetFloat("_Aspect", half.y / half.x);
    const Vector3 across = Host()->Parent()->place.Right();  // a live in portrait is drawn rotated
    material_->SetFloat("_AcrossX", across.x);
    material_->SetFloat("_AcrossY", across.y);
}

void TargetWaveRainbow::MakeArc() {
    auto mesh = Mesh::Make("arc");
    // With 108 divisions this makes 27 pairs of points, from -75 to about 11.7 degrees, which
    // covers all the default colour directions.
    for (int k = 0; k < divide / 4; ++k) {
        const float angle = 2 * Maths::Pi * float(k) / float(divide) + FirstAngle * Maths::ToRadians;
        const Vector3 out(std::cos(angle), std::sin(angle));
        for (const bool isOuter : {false, true}) {
            // The width goes to both sides of the radius, so the defaults reach from 788 to 812.
            mesh->EditPositions().push_back(out * (isOuter ? radius + width : radius - width));
            mesh->EditCoordinates().push_back({isOuter ? 1.0f : 0.0f, 0.6f});
        }
        // The first pair has no predecessor to join. The second, at index 2, adds the triangles 0,
        // 2, 1 and 1, 2, 3.
        if (const uint32_t at = uint32_t(k) * 2; k > 0)
            mesh->EditTriangles().insert(mesh->EditTriangles().end(), {at - 2, at, at - 1, at - 1, at, at + 1});
    }
    MeshShape& shape = *Host()->GetOrAdd<MeshShape>();
    shape.SetMesh(mesh);
    // A material that the shape already has is kept.
    if (shape.Materials().empty()) shape.SetMaterial(Material::Make("Live/Rainbow"));
    material_ = shape.OwnMaterial();
}

void TargetWaveRainbow::MakeMarkers() {
    markers_ = SceneObject::Create("markers", Host());
    markers_->place.SetLocalPosition({0, 0, 1});
    for (int i = 0; i < 5; ++i) {
        SceneObject* marker = Clone(markerBlueprint.Get(), markers_.Get());
        marker->SetName("marker" + std::to_string(i));
        marker->place.SetLocalEuler({0, 0, DegreesOf(i)});
    }
}

Color TargetWaveRainbow::CycleColor(float at) const {
    // OnStep passes values up to just under 10, hence the remainders. For example, 5.25 mixes
    // three quarters of the sixth colour with a quarter of the first.
    const int step = int(at);
    return Maths::Lerp(cycle_[step % 6], cycle_[(step + 1) % 6], at - float(step));
}

void TargetWaveRainbow::OnStep() {
    const Color own[] = {Col0, Col1, Col2, Col3, Col4};
    if (showMarker && !markers_ && markerBlueprint) MakeMarkers();
    if (!showMarker && markers_) Destroy(markers_.Get());
    // White wins over the running colours. The pointer rests meanwhile, so they go on from where
    // they stopped.
    for (int i = 0; i < 5; ++i) material_->SetColor(Colors[i], hilite ? Color(1, 1, 1) : autoMove ? CycleColor(autoPtr_ + float(i)) : own[i]);
    if (hilite || !autoMove) return;
    // The cosine makes the speed swing: with the defaults, from 2 colours a second at even
    // positions to 6 at odd ones. The clamp keeps the colours from running backwards when
    // autoSpeed is positive.
    autoPtr_ += autoSpeed * (1 - std::cos(autoPtr_ * Maths::Pi) * Maths::Clamp01(myakudo)) * FrameTime::Delta() * 5;
    // Subtracting keeps the overshoot, and the cosine has the same value at 0 and 6, so the wrap
    // causes no jerk.
    if (autoPtr_ >= 6) autoPtr_ -= 6;
}

}  // namespace Ovra::Live
