// Emits and moves small sprites.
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
    float angleMin = 0, angleMax = 0;          // degrees
    float spinMin = 0, spinMax = 0;            // degrees a second
    ParticleColors startColor;
    float gravity = 0;                         // times 9.81 downwards
    float drag = 0;                            // share of speed lost in a second
    int maxCount = 1000;
    bool isInWorld = false;                    // particles stay where they are when the object moves

    // ---- emission ----
    bool emits = true;
    float rate = 10;                           // a second
    std::vector<Vector2> bursts;               // time in the cycle, count
    EmitterForm form = EmitterForm::Cone;
    float formRadius = 1, formAngle = 25;
    Vector3 formSize{1, 1, 1};

    // ---- over a particle's life ----
    float sizeAtEnd = 1;                       // times its first size
    Color colorAtEnd{1, 1, 1, 1};              // times its first colour
    float fadeIn = 0, fadeOut = 0;             // shares of the life
    Vector2 sheet{1, 1};                       // columns and rows of pictures in the texture, shown in order
    float stretch = 0;                         // length along the movement, for each unit of speed

    void Play();         // goes on from where simulating or pausing left it
    void Pause();
    void Stop();         // no new ones; those there live on
    void Clear();
    void Simulate(float seconds, bool restarts = true);  // at once, then paused
    bool IsPlaying() const { return isPlaying_; }
    bool IsAlive() const;  // emitting, or some particles left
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
