/*
 * Creates, adjusts, moves and removes particles that ADVParticleManager finds by name. That name
 * is the only link between the rows: one actor creates the particles, and others look them up when
 * they start.
 */
#include "story/actors/ParticleActors.h"

#include "engine/draw/Particles.h"
#include "story/actors/ADVParticleManager.h"
#include "story/engine/CommuUtility.h"

namespace Ovra {

static const CutRow particle({"actor_particle"}, AddActor<ParticleActor>);
static const CutRow clearParticle({"actor_clear_particle"}, AddActor<ParticleClearActor>);
static const CutRow testParticle({"actor_test_particle"}, AddActor<ParticleTestActor>);
static const CutRow domoveParticle({"actor_domove_particle"}, AddActor<DoMoveParticleActor>);
static const CutRow dorotateParticle({"actor_dorotate_particle"}, AddActor<DoRotateParticleActor>);

Particles* OfParticles::Found() const { return ADVParticleManager::Instance()->Find(particleName_); }

void ParticleActor::onEnter() { ADVParticleManager::Instance()->Create(particleName_, initialLocalPosition_); }

void ParticleClearActor::onEnter() {
    ADVParticleManager::Instance()->Clear(particleName_);
    ADVParticleManager::Instance()->Destroy(particleName_);
}

void ParticleTestActor::onEnter() {
    // Without particles of this name the row does nothing.
    Particles* particles = Found();
    if (!particles) return;
    particles->rate = rateOverTime_;
    particles->simulationSpeed = simulationSpeed_;
}

void ParticleMove::onEnter() {
    Particles* particles = Found();
    if (!particles) return;
    // The parent is moved, not the particles' own object, so their local position within it stays
    // as it was.
    SceneObject* holder = particles->Host()->Parent();
    const float seconds = CommuUtility::GetCutTime(*this);
    const EaseType ease = CommuUtility::GetEase(easingType_);
    // Kept in tweener_ so that TweenActor can pause it and, on exit, complete it. A skip starts
    // and completes it at once.
    tweener_ = turns_ ? Tween::Rotation(holder, end_, seconds, ease) : Tween::LocalPosition(holder, end_, seconds, ease);
}

}  // namespace Ovra
