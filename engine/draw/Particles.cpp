/*
 * Moves particles on the processor and draws them as quads. A function registered with the frame
 * loop calls Advance for enabled effects that are playing; Simulate calls it directly in short
 * steps. Advance first ages and moves the particles, then finds from `time_` and `owed_` how many
 * are due and has Emit add them. DrawPart builds the vertices from the result at each call.
 * Positions and velocities are in world space if `isInWorld` is set, otherwise in the object's
 * space, and the methods that use them must agree on that.
 */
#include "engine/draw/Particles.h"

#include <array>

#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shapes.h"

DESCRIBE_ENUM(EmitterForm, Point, Sphere, Cone, Box, Circle)
DESCRIBE(ParticleColors, FIELDS(steps, ends))
DESCRIBE(Particles, FIELDS(duration, loops, playsOnActivation, simulationSpeed, delay, lifeMin, lifeMax, speedMin, speedMax, sizeMin, sizeMax),
         FIELDS(angleMin, angleMax, spinMin, spinMax, startColor, gravity, drag, maxCount, isInWorld, emits, rate, bursts, form, formRadius),
         FIELDS(formAngle, formSize, sizeAtEnd, colorAtEnd, fadeIn, fadeOut, sheet, stretch))

namespace {

constexpr float Fall = 9.81f;
constexpr float LongestStep = 1.0f / 30;  // in seconds; Simulate splits longer times into such steps
// Also keeps the numbers of due particles small enough to convert from float to int.
constexpr float MostAtOnce = 100000;

std::vector<Particles*>& RunningParticles() {
    static std::vector<Particles*> running;
    return running;
}

const bool areParticlesRegistered = [] {
    FrameLoop::Add(
        FrameLoop::Phase::Animation,
        [] {
            const float seconds = FrameTime::Delta();
            if (seconds <= 0) return;
            // Nothing that Advance calls may enable or disable particles, as that would change
            // this list during the loop.
            for (Particles* particles : RunningParticles())
                if (particles->IsPlaying()) particles->Advance(seconds);
        },
        100);
    return true;
}();

// A random number from 0 to 1. Random::Value isn't used, so that effects don't change the sequence of the game's random numbers.
float Next(uint32_t& state) {
    // A state of 0 would stay 0 for good, so the seed must not be 0.
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    // The upper 24 bits fit in a float exactly, so the result stays below 1.
    return float(state >> 8) / float(1 << 24);
}

}  // namespace

// Four steps without `ends` end at 0.25, 0.5 and 0.75, so 0.6 picks the third. The last step takes
// all the rest, and its own end is never read.
Color ParticleColors::Pick(float at) const {
    if (steps.empty()) return {1, 1, 1, 1};
    for (size_t i = 0; i + 1 < steps.size(); ++i) {
        const float end = i < ends.size() ? ends[i] : float(i + 1) / float(steps.size());
        if (at < end) return steps[i];
    }
    return steps.back();
}

Material* Particles::PlainMaterial() const {
    static const Asset<Material> plain = Material::Make("Engine/ParticleAlpha");
    return plain.Get();
}

void Particles::OnEnabled() {
    Shape::OnEnabled();
    RunningParticles().push_back(this);
    // The multiplication spreads neighbouring serial numbers far apart, and `| 1` keeps the state
    // from being 0, which Next can't leave.
    random_ = uint32_t(Ref<Particles>(this).Serial()) * 2654435761u | 1;
    if (playsOnActivation) {
        Restart();
        Play();
    }
}

void Particles::OnDisabled() {
    std::erase(RunningParticles(), this);
    Restart();
    isPlaying_ = false;
    Shape::OnDisabled();
}

void Particles::Restart() {
    particles_.clear();
    time_ = owed_ = 0;
    isStopped_ = false;
}

void Particles::Play() {
    if (!isPlaying_ && !loops && time_ >= delay + duration) time_ = owed_ = 0;  // the effect was over: starts it again
    isPlaying_ = true;
    isStopped_ = false;
}
void Particles::Pause() { isPlaying_ = false; }
void Particles::Stop() { isStopped_ = true; }
void Particles::Clear() { particles_.clear(); }

// Small steps keep the movement close to that of normal play: 0.05 seconds become one step of 1/30
// and one of 1/60. Advance multiplies each by `simulationSpeed`.
void Particles::Simulate(float seconds, bool restarts) {
    if (restarts) Restart();
    // The limit is for damaged durations, which would take forever.
    for (float left = std::min(seconds, 1000.0f); left > 0; left -= LongestStep) Advance(std::min(left, LongestStep));
    isPlaying_ = false;
}

bool Particles::IsAlive() const { return !particles_.empty() || (isPlaying_ && !isStopped_ && (loops || time_ < delay + duration)); }

// `into` is the time since the particle's birth within the current step: it starts with that age
// and has already flown that far. At `maxCount` further particles are dropped, not postponed.
void Particles::Emit(int count, float into) {
    const auto between = [this](float low, float high) { return low + (high - low) * Next(random_); };
    particles_.reserve(std::clamp(maxCount, 0, int(MostAtOnce)));
    for (int i = 0; i < count && int(particles_.size()) < maxCount; ++i) {
        Vector3 place, way(0, 0, 1);
        // The square root spreads particles evenly over a disc: a quarter of them must lie within
        // half the radius, and a random 0.25 gives 0.5.
        const float turn = between(0, 2 * Maths::Pi), part = std::sqrt(Next(random_));
        const Vector3 ring(std::cos(turn), std::sin(turn), 0);
        switch (form) {
            case EmitterForm::Point: break;
            case EmitterForm::Sphere: {
                // An even choice of z gives directions spread evenly over the sphere, without
                // crowding at the poles.
                const float z = between(-1, 1), r = std::sqrt(1 - z * z);
                way = {ring.x * r, ring.y * r, z};
                // The cube root does for the volume what the square root does for a disc: 0.125
                // gives half the radius.
                place = way * (formRadius * std::cbrt(Next(random_)));
                break;
            }
            case EmitterForm::Cone:
                place = ring * (formRadius * part);
                // Particles at the middle fly straight ahead, and those at the rim lean outward by
                // the whole `formAngle`.
                way = ring * (std::sin(formAngle * Maths::ToRadians) * part) + Vector3(0, 0, std::cos(formAngle * Maths::ToRadians * part));
                break;
            case EmitterForm::Box: place = Vector3(between(-0.5f, 0.5f), between(-0.5f, 0.5f), between(-0.5f, 0.5f)) * formSize; break;
            case EmitterForm::Circle:
                place = ring * formRadius;
                way = ring;
                break;
        }
        Particle p;
        p.velocity = Maths::Normalize(way) * between(speedMin, speedMax);
        p.position = place;
        if (isInWorld) {
            p.position = Place().PointToWorld(place);
            p.velocity = Place().DirectionToWorld(p.velocity);
        }
        p.position += p.velocity * into;
        p.color = startColor.Pick(Next(random_));
        p.age = into;
        p.life = between(lifeMin, lifeMax);
        p.size = between(sizeMin, sizeMax);
        p.angle = between(angleMin, angleMax);
        p.spin = between(spinMin, spinMax);
        particles_.push_back(p);
    }
}

void Particles::Advance(float seconds) {
    seconds *= simulationSpeed;
    if (seconds <= 0) return;
    // Gravity pulls down in the world, whichever way the object is turned.
    Vector3 pull(0, -Fall * gravity, 0);
    // Local particles need the pull in the object's space, since their velocities are in it.
    if (!isInWorld && gravity != 0) pull = Place().DirectionToLocal(pull);
    // With a drag of 2, a step of 0.1 seconds keeps 0.8 of the velocity. The limit of 0 stops a
    // large drag from reversing the movement.
    const float kept = std::max(1 - drag * seconds, 0.0f);
    for (size_t i = 0; i < particles_.size();) {
        Particle& p = particles_[i];
        p.age += seconds;
        if (p.age >= p.life) {
            // The last particle fills the gap, so `i` stays where it is to handle that one next.
            // The order of the particles isn't kept.
            p = particles_.back();
            particles_.pop_back();
            continue;
        }
        p.velocity = (p.velocity + pull * seconds) * kept;
        p.position += p.velocity * seconds;
        p.angle += p.spin * seconds;
        ++i;
    }

    // Both times count from the end of the delay and are negative during it.
    const float before = time_ - delay;
    time_ += seconds;
    const float now = time_ - delay;
    if (isStopped_ || now < 0 || (!loops && before >= duration) || duration <= 0) return;
    // Drops the debt, so that switching `emits` on again doesn't release saved particles at once.
    if (!emits) return void(owed_ = 0);
    // In the step where the delay ends, only the time after it counts. The fraction is carried
    // over: at 1.5 due in each step, the first emits 1 and the second 2.
    owed_ = std::min(MostAtOnce, owed_ + rate * std::min(seconds, now));
    const int due = int(owed_);
    owed_ -= float(due);
    // Spreads the births over the step, so that they don't come in clumps: three in 0.03 seconds
    // get ages of 0, 0.01 and 0.02.
    for (int i = 0; i < due; ++i) Emit(1, seconds * float(i) / float(due));
    for (const Vector2& burst : bursts) {
        // A burst on the border between two steps counts only once.
        const float cycle = std::max(std::floor((now - burst.x) / duration), -1.0f);
        // Start of the burst in the latest cycle. With a duration of 5 and a burst at 1, a step
        // from 10.98 to 11.02 gives cycle 2 and 11, so the particles start with an age of 0.02.
        const float at = burst.x + cycle * duration;
        if (cycle >= 0 && (loops || cycle == 0) && at >= before && at < now) Emit(int(std::min(MostAtOnce, burst.y)), now - at);
    }
}

Box Particles::WorldBounds() const {
    if (particles_.empty()) return {Place().Position(), {}};
    Vector3 min = particles_[0].position, max = min;
    float largest = 0;
    for (const Particle& p : particles_) {
        min = {std::min(min.x, p.position.x), std::min(min.y, p.position.y), std::min(min.z, p.position.z)};
        max = {std::max(max.x, p.position.x), std::max(max.y, p.position.y), std::max(max.z, p.position.z)};
        // Size changes evenly over the life, so it is largest at the start or the end.
        largest = std::max(largest, p.size * std::max(1.0f, sizeAtEnd) + stretch * Maths::Length(p.velocity));
    }
    Box box = Box::FromMinMax(min, max);
    box.extents += {largest, largest, largest};
    return isInWorld ? box : Moved(box, Place().ToWorld());
}

void Particles::DrawPart(int, Material& material, int pass) {
    if (particles_.empty() || !Graphics::Use(material, pass)) return;
    // Shared by all effects and refilled at each call, so DrawPart must not run on two threads at
    // once.
    static std::vector<BatchVertex> vertices;
    vertices.clear();
    vertices.reserve(particles_.capacity() * 4);  // room for the greatest possible number of particles: later frames allocate nothing
    // The particles face the camera.
    const Matrix& view = Graphics::CurrentView().toView;
    // The camera's axes in world space, read from the rows of the view matrix.
    const Vector3 right(view.m[0], view.m[4], view.m[8]), up(view.m[1], view.m[5], view.m[9]), ahead(view.m[2], view.m[6], view.m[10]);
    const Matrix& toWorld = Place().ToWorld();
    const Vector3 scale = Place().Scale();
    const float grown = std::max(std::abs(scale.x), std::abs(scale.y));
    const int columns = std::max(int(sheet.x), 1), rows = std::max(int(sheet.y), 1);
    for (const Particle& p : particles_) {
        const float part = p.age / p.life;
        const float size = p.size * (1 + (sizeAtEnd - 1) * part) * grown / 2;
        Color color = p.color * Maths::Lerp(Color(1, 1, 1, 1), colorAtEnd, part);
        // With `fadeIn` at 0.2, a part of 0.1 gives half the alpha. At 0 the branch is never
        // taken, so nothing is divided by zero.
        if (part < fadeIn) color.a *= part / fadeIn;
        if (1 - part < fadeOut) color.a *= (1 - part) / fadeOut;
        const Vector3 middle = isInWorld ? p.position : Maths::Point(toWorld, p.position);
        Vector3 x = right * size, y = up * size;
        if (stretch > 0) {
            const Vector3 along = isInWorld ? p.velocity : Maths::Direction(toWorld, p.velocity);
            const Vector3 flat = along - ahead * Maths::Dot(along, ahead);
            const Vector3 way = Maths::Normalize(flat);
            // A particle that flies straight along the view has no direction on the picture and
            // stays a plain square.
            if (way != Vector3()) {
                y = way * (size + Maths::Length(flat) * stretch / 2);
                x = Maths::Cross(way, ahead) * size;
            }
        } else if (p.angle != 0) {
            const float c = std::cos(p.angle * Maths::ToRadians), s = std::sin(p.angle * Maths::ToRadians);
            // `x` must keep its old value until `y` has been turned too.
            const Vector3 turned = x * c + y * s;
            y = y * c - x * s;
            x = turned;
        }
        // In a sheet of 4 columns and 2 rows, half the life gives picture 4: the first column of
        // the second row, with v = 0. Rows count from the top, while v grows upward.
        const int picture = std::min(int(part * float(columns * rows)), columns * rows - 1);
        const float w = 1 / float(columns), h = 1 / float(rows), u = float(picture % columns) * w, v = 1 - float(picture / columns + 1) * h;
        const Color32 shown = Maths::ToColor32(color);
        vertices.push_back({middle - x - y, shown, {u, v}});
        vertices.push_back({middle - x + y, shown, {u, v + h}});
        vertices.push_back({middle + x + y, shown, {u + w, v + h}});
        vertices.push_back({middle + x - y, shown, {u + w, v}});
    }
    // The corners are already in world space, hence the default matrix.
    Graphics::DrawQuadsNow(vertices, Matrix());
}

// Takes the same path as DrawPart, with a quad whose corners coincide, so it covers no pixels.
void Particles::WarmUpPart(int, Material& material, int pass) {
    if (Graphics::Use(material, pass)) Graphics::DrawQuadsNow(std::array<BatchVertex, 4>{}, Matrix());
}
