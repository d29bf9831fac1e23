// Emits, moves and draws particles: small pictures that face the camera.
#pragma once
#include "engine/draw/Shape.h"

enum class EmitterForm : uint8_t { Point, Sphere, Cone, Box, Circle };

// Colours of new particles: one, or a random pick from a stepped gradient.
struct ParticleColors {
    RECORD(ParticleColors)
    std::vector<Color> steps{Color(1, 1, 1, 1)};
    std::vector<float> ends;  // upper end of each step, 0..1; equal steps when empty

    ParticleColors() = default;
    ParticleColors(const Color& color) : steps{color} {}
    Color Pick(float at) const;
};

class Particles : public Shape {
    COMPONENT(Particles, Shape)
public:
    // ---- main ----
    float duration = 5;
    bool loops = true;
    bool playsOnActivation = true;
    float simulationSpeed = 1;
    float delay = 0;
    float lifeMin = 5, lifeMax = 5;
    float speedMin = 5, speedMax = 5;
    float sizeMin = 1, sizeMax = 1;
    float angleMin = 0, angleMax = 0;  // degrees
    float spinMin = 0, spinMax = 0;    // degrees a second
    ParticleColors startColor;
    float gravity = 0;  // downward acceleration, in multiples of 9.81 units per second squared
    float drag = 0;     // a step of t seconds reduces the speed by the share drag * t
    int maxCount = 1000;
    bool isInWorld = false;  // true: particles don't move with the object

    // ---- emission ----
    bool emits = true;
    float rate = 10;              // particles a second
    std::vector<Vector2> bursts;  // x: time in each cycle of `duration`, y: number of particles
    EmitterForm form = EmitterForm::Cone;
    float formRadius = 1, formAngle = 25;
    Vector3 formSize{1, 1, 1};

    // ---- over a particle's life ----
    float sizeAtEnd = 1;            // as a multiple of its first size
    Color colorAtEnd{1, 1, 1, 1};   // is multiplied by its first colour
    float fadeIn = 0, fadeOut = 0;  // shares of the life
    Vector2 sheet{1, 1};            // columns and rows of pictures in the texture, shown in order
    float stretch = 0;              // extra length along the movement, for each unit of speed

    void Play();  // starts, or goes on after Pause, Stop or Simulate; an effect that was paused after its end starts again
    void Pause();
    void Stop();  // emits no more; particles that are there live on
    void Clear();
    void Simulate(float seconds, bool restarts = true);  // advances by this time at once, then pauses
    bool IsPlaying() const { return isPlaying_; }
    bool IsAlive() const;  // may still emit, or has particles left
    size_t Count() const { return particles_.size(); }
    float Time() const { return time_; }

    void Advance(float seconds);

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    void WarmUpPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Particle {
        Vector3 position, velocity;
        Color color;
        float age, life, size, angle, spin;
    };
    void Emit(int count, float into);
    void Restart();

    std::vector<Particle> particles_;
    float time_ = 0, owed_ = 0;
    bool isPlaying_ = false, isStopped_ = false;
    uint32_t random_ = 1;
};
