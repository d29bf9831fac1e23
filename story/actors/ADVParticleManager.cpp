/*
 * Keeps particle templates by name and puts copies of them under the stage's "Particle" object.
 * Extract has to store a template before Create can clone it. The clone is renamed to that same
 * name, by which Find, Clear and Destroy reach it later; the map knows nothing of the running
 * copies.
 */
#include "story/actors/ADVParticleManager.h"

#include "engine/core/Log.h"
#include "engine/data/Bundle.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Particles.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

SceneObject* ADVParticleManager::Group() { return ADVManager::Instance()->advRoot()->Find("Particle"); }

bool ADVParticleManager::Extract(Bundle* bundle, const std::string& name) {
    const auto paths = bundle ? bundle->AssetPaths() : std::vector<std::string>();
    const Asset<SceneObject> blueprint = paths.empty() ? nullptr : bundle->Get<SceneObject>(paths.front());
    // The result is true even if emplace finds the name taken and keeps the earlier template.
    return blueprint && (dic_.emplace(name, blueprint), true);
}

void ADVParticleManager::Create(const std::string& name, Vector3 localPosition) const {
    const auto blueprint = dic_.find(name);
    if (blueprint == dic_.end()) return Log::Warning("The particles \"" + name + "\" weren't loaded");
    SceneObject* effect = Clone(blueprint->second.Get(), Group());
    effect->SetName(name);
    effect->place.SetLocalPosition(localPosition);
    effect->place.SetLocalRotation({});
    Particles* particles = effect->GetBelow<Particles>();
    Layers::Set(*particles->Host(), "layer1");
    particles->playsOnActivation = false;
    // Runs through one whole duration before Play, so that snow already fills the air at the
    // start.
    particles->Simulate(particles->duration);
    particles->Play();
}

Particles* ADVParticleManager::Find(std::string_view name) const {
    SceneObject* effect = Group()->Find(name);
    return effect ? effect->GetBelow<Particles>() : nullptr;
}

// False calls Play on everything below the group, whether or not an earlier call paused it.
void ADVParticleManager::PauseAll(bool isPaused) const {
    for (Particles* particles : Group()->GetAllBelow<Particles>()) isPaused ? particles->Pause() : particles->Play();
}

void ADVParticleManager::Clear(std::string_view name) const {
    if (Particles* particles = Find(name)) particles->Clear();
}

void ADVParticleManager::Destroy(std::string_view name) const {
    if (SceneObject* effect = Group()->Find(name)) DestroyNow(effect);
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVParticleManager)
