/*
 * Reads a running tween's start value from its target, field or getter, and writes blended values
 * back. ReadStart must fill start, and for rotations startRotation, before Write can blend from
 * them towards end. A shake differs: Write only moves on to the swing that the time calls for, and
 * ShakenBy then gives the offset between that swing's two ends without touching the target.
 */
#include "engine/motion/TweenRun.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/core/Maths.h"

uint32_t TweenRun::shakeSeed = 1;

static float Random() {  // -1..1
    TweenRun::shakeSeed = TweenRun::shakeSeed * 1664525u + 1013904223u;
    // The upper 24 bits divided by 2^23 give 0 to just under 2, so the result reaches -1 but stays
    // below 1.
    return float(TweenRun::shakeSeed >> 8) / float(1 << 23) - 1;
}

TweenRun::Disputed TweenRun::Value() const {
    switch (kind) {
        case Moved::Position:
        case Moved::LocalPosition:
        // All three move the object, so two tweens of different kinds still compete for one value.
        case Moved::AnchoredPosition: return Disputed::Position;
        case Moved::Rotation:
        case Moved::LocalRotation: return Disputed::Rotation;
        case Moved::Scale: return Disputed::Scale;
        case Moved::Pivot: return Disputed::Pivot;
        case Moved::Size: return Disputed::Size;
        case Moved::Field:
        case Moved::Number: return Disputed::Number;
        case Moved::Sequence:
        case Moved::Shake: return Disputed::None;
    }
    return Disputed::None;
}

void TweenRun::ReadStart() {
    if (kind == Moved::Sequence) return;
    if (kind == Moved::Field) {
        std::memcpy(&start.x, field, sizeof(float));
        return;
    }
    if (kind == Moved::Number) {
        start.x = get ? get() : 0;
        return;
    }
    // From here on the target must be a SceneObject, since Place casts without a check. Sequences,
    // fields and numbers have returned above.
    const Placement& place = Place();
    switch (kind) {
        case Moved::Position: start = place.Position(); return;
        case Moved::LocalPosition: start = place.LocalPosition(); return;
        case Moved::AnchoredPosition: start = place.Rect()->AnchoredPosition(); return;
        case Moved::Scale: start = place.LocalScale(); return;
        case Moved::Pivot: start = place.Rect()->Pivot(); return;
        case Moved::Size: start = place.Rect()->SizeDelta(); return;
        case Moved::Rotation:
            // startRotation serves the turns that multiply rotations, start the one that blends
            // angles.
            startRotation = place.Rotation();
            start = Maths::EulerAngles(startRotation);
            return;
        case Moved::LocalRotation:
            startRotation = place.LocalRotation();
            start = Maths::EulerAngles(startRotation);
            return;
        default: return;
    }
}

Quaternion TweenRun::RotationAt(float t, bool isEnd) const {
    switch (turn) {
        // Blending angles keeps whole turns: from 0 to 360 degrees, t = 0.5 gives 180, where the
        // shortest way would not move.
        case Turn::Full: return Maths::Euler(isEnd ? end : start + (end - start) * t);
        // For ByWorld and ByOwn, end is the turn to add, not the goal. The side of the
        // multiplication decides whose axes it turns about.
        case Turn::ByWorld: return Maths::Euler(end * t) * startRotation;
        case Turn::ByOwn: return startRotation * Maths::Euler(end * t);
        case Turn::Shortest: break;
    }
    const Quaternion goal = Maths::Euler(end);
    if (isEnd) return goal;
    Quaternion way = Maths::Inverse(startRotation) * goal;
    // A quaternion and its negative are the same rotation, but w < 0 stands for more than half a
    // turn. 270 degrees has w = -0.71; negated, it becomes 90 degrees the other way.
    if (way.w < 0) way = {-way.x, -way.y, -way.z, -way.w};
    const Vector3 axis{way.x, way.y, way.z};
    return startRotation * Maths::AngleAxis(2 * std::atan2(Maths::Length(axis), way.w) * Maths::ToDegrees * t, axis);
}

void TweenRun::Write(float t, bool isEnd) {
    if (kind == Moved::Shake) return Swing();
    if (!mask) return;
    // The end is written exactly, since the blend can miss it by a rounding error.
    const Vector3 value = isEnd ? end : start + (end - start) * t;
    if (kind == Moved::Field) {
        std::memcpy(field, &value.x, sizeof(float));
        return;
    }
    if (kind == Moved::Number) {
        if (set) set(value.x);
        return;
    }
    Placement& place = Place();
    // Components outside the mask keep what the target has now. Mask 5 writes x and z and leaves y
    // alone.
    const auto mixed = [&](Vector3 now) { return Vector3(mask & 1 ? value.x : now.x, mask & 2 ? value.y : now.y, mask & 4 ? value.z : now.z); };
    switch (kind) {
        case Moved::Position: return place.SetPosition(mixed(place.Position()));
        case Moved::LocalPosition: return place.SetLocalPosition(mixed(place.LocalPosition()));
        case Moved::AnchoredPosition: return place.Rect()->SetAnchoredPosition(Vector2(mixed(place.Rect()->AnchoredPosition())));
        case Moved::Scale: return place.SetLocalScale(mixed(place.LocalScale()));
        case Moved::Pivot: return place.Rect()->SetPivot(Vector2(value));
        case Moved::Size: return place.Rect()->SetSizeDelta(Vector2(value));
        case Moved::Rotation: return place.SetRotation(RotationAt(t, isEnd));
        case Moved::LocalRotation: return place.SetLocalRotation(RotationAt(t, isEnd));
        default: return;
    }
}

// Each swing goes roughly back across the middle, a little less far than the one before.
void TweenRun::Swing() {
    // The time holds count + 1 swings, the last one heading for the middle. With count 4 and 2
    // seconds each takes 0.4 seconds, so at time 1 wanted is 2.
    const int wanted = seconds > 0 ? int(time / seconds * (swings.count + 1)) : swings.count;
    // swings.now is the next swing to make. After a long step the loop makes the skipped ones too,
    // as each depends on the one before.
    for (; swings.now <= std::min(wanted, swings.count); ++swings.now) {
        swings.from = swings.to;
        if (swings.now == swings.count) {
            swings.to = {};
            continue;
        }
        const Vector3 back = swings.from == Vector3() ? Vector3(Random(), Random(), Random()) : -swings.from;
        const Vector3 turned = Maths::Euler(Random() * 45, Random() * 45, Random() * 45) * back;
        // With strength 10 and count 4 the swings reach 10, 7.5, 5 and 2.5.
        const float reach = swings.strength * float(swings.count - swings.now) / float(swings.count);
        // The largest component is scaled to reach; the lower limit prevents a division by zero.
        const float largest = std::max({std::abs(turned.x), std::abs(turned.y), std::abs(turned.z), 1e-6f});
        swings.to = turned * (reach / largest);
    }
}
Vector3 TweenRun::ShakenBy() const {
    if (seconds <= 0) return {};
    const double place = time / seconds * (swings.count + 1);
    // The fraction is the progress within the present swing: 2.25 is a quarter of the third. Swing
    // must have run for the same time, or from and to belong to another swing.
    const float t = Ease(EaseType::InOutSine)(Maths::Clamp01(float(place - std::floor(place))));
    return swings.from + (swings.to - swings.from) * t;
}
