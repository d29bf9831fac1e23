// Actors for particles in the air around the idols. They act at the start of their cut, whatever frames their rows name.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

class Particles;

namespace Ovra {

class OfParticles : public ICutActorInterface {
protected:
    explicit OfParticles(const Sequences& row) : particleName_(row.arg5) {}
    Particles* Found() const;  // null if they were never created, or have been cleared
    const std::string particleName_;
};

class ParticleActor : public OfParticles {  // shows particles as if they had run for a while
public:
    explicit ParticleActor(const Sequences& row) : OfParticles(row), initialLocalPosition_(row.Vector(6)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 initialLocalPosition_;
};

class ParticleClearActor : public OfParticles {
public:
    explicit ParticleClearActor(const Sequences& row) : OfParticles(row) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }
};

class ParticleTestActor : public OfParticles {  // sets how many particles appear per second, and how fast they run
public:
    explicit ParticleTestActor(const Sequences& row) : OfParticles(row), rateOverTime_(row.Float(6)), simulationSpeed_(row.Float(7)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    float rateOverTime_, simulationSpeed_;
};

class ParticleMove : public TweenActor<OfParticles> {
public:
    void onEnter() override;

protected:
    ParticleMove(const Sequences& row, bool turns) : TweenActor(row), turns_(turns), end_(row.Vector(6)), easingType_(row.arg9) {}

private:
    bool turns_;
    Vector3 end_;
    std::string easingType_;
};
struct DoMoveParticleActor : ParticleMove {
    explicit DoMoveParticleActor(const Sequences& row) : ParticleMove(row, false) {}
};
struct DoRotateParticleActor : ParticleMove {
    explicit DoRotateParticleActor(const Sequences& row) : ParticleMove(row, true) {}
};

}  // namespace Ovra
