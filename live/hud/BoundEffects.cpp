/*
 * Keeps the sparks in a fixed ring of slots. Create fills the next slot, whatever is in it, and
 * UpdateAndRequestDrawAll draws the slots that have time left and then ages them by the frame's
 * time. It must therefore run once per frame.
 */
#include "live/hud/BoundEffects.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"

namespace Ovra::Live {

namespace {

constexpr float LifeTime = 0.7f, FirstStep = 0.02f;
constexpr float Spread = 30;
constexpr Vector2 Top{0, 100};  // all sparks fly toward this point
constexpr float StraightSpeed = 400, LeastSpeed = 800, MostSpeed = 3200;
constexpr float HalfScreen = 640;

size_t RoomFor(VisualMode mode) {
    switch (mode) {
        case VisualMode::Rich3D:
        case VisualMode::Normal3D: return 256;
        case VisualMode::Simple3D: return 64;
        default: return 16;
    }
}

// The speed of a flick's spark. Sparks that fly outwards are faster if they start farther from the middle.
Vector2 FlickSpeed(Vector2 pos, Vector2 dir) {
    // A flick to the left from x = -320 gives 320 / 640 = 0.5, so a speed of 2000.
    const float outwards = dir.x < 0 ? -pos.x : pos.x;
    return Maths::Normalize(dir) * Maths::Lerp(LeastSpeed, MostSpeed, outwards / HalfScreen);
}

}  // namespace

// isActive is static, so making a new object also ends a pause set by a developer.
BoundEffects::BoundEffects(VisualMode mode) : sparks_(RoomFor(mode)) { isActive = true; }

void BoundEffects::Create(Vector2 pos, BoundCourse course, Vector2 dir, bool hold) {
    using enum NoteDrawMgr::Type;
    Spark& spark = sparks_[next_];
    next_ = (next_ + 1) % sparks_.size();
    // Starts a little late, so the first drawing is already off the note.
    spark.lifeTimer = LifeTime - FirstStep;
    spark.drawType = hold ? BoundEffect0 : NoteDrawMgr::Type(int(BoundEffect1) + Random::Int(0, 4));
    const Vector2 speed = course == BoundCourse::Curve ? FlickSpeed(pos, dir) : Vector2(0, StraightSpeed);
    spark.way = CubicBezier::CreateFromFergusonCoons(pos, Top, speed, {});
}

void BoundEffects::CreateMulti(Vector2 pos, int n) {
    for (int i = 0; i < n; ++i) Create(pos + Random::InCircle() * Spread, BoundCourse::Straight, {}, true);
}

void BoundEffects::UpdateAndRequestDrawAll(NoteDrawMgr& drawing) {
    if (!isActive) return;
    for (Spark& spark : sparks_) {
        if (spark.lifeTimer <= 0) continue;
        const float left = spark.lifeTimer / LifeTime, passed = 1 - left;
        // The spark slows down along its way: at half its time it has passed 0.5 * 1.5 * 0.8 = 0.6
        // of the curve, and it vanishes at 0.8, before reaching Top.
        drawing.Put(spark.drawType, spark.way.Calc(passed * (2 - passed) * 0.8f), left * 2, left * 2, left);
        spark.lifeTimer -= FrameTime::Delta();
    }
}

}  // namespace Ovra::Live
