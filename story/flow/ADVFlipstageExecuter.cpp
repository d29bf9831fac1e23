/*
 * Keeps downloaded effects by name and starts them on demand. CreateBlueprint fills the map from
 * bundles, GetBlueprint looks effects up in it, and the playing methods make an instance and run
 * its routine. The location effect is also held in a field, so that OnStep can advance it in each
 * frame until it ends.
 */
#include "story/flow/ADVFlipstageExecuter.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "engine/data/Bundle.h"
#include "story/flow/AdvEffects.h"

namespace Ovra {

static bool IsKnown(std::string_view name) {
    return std::ranges::find(ADVFlipstageExecuter_def::names, name) != ADVFlipstageExecuter_def::names.end();
}

bool ADVFlipstageExecuter::CreateBlueprint(Bundle* bundle, std::string_view name) {
    const auto paths = bundle ? bundle->AssetPaths() : std::vector<std::string>();
    // The test for an empty list comes first, since front() needs an element. The path is lowered
    // before the search, so "Root_Control" matches too.
    if (paths.empty() || Strings::Lower(paths.front()).find("root_control") == std::string::npos || !IsKnown(name)) return false;
    const auto blueprint = bundle->Get<SceneObject>(paths.front());
    // An effect that can't be read leaves an earlier entry of the same name in place.
    if (blueprint) blueprints_[std::string(name)] = blueprint;
    return blueprint;
}

Asset<SceneObject> ADVFlipstageExecuter::GetBlueprint(std::string_view name) const {
    // A name outside `names` is a caller's mistake and throws, while a known name that isn't in
    // the map gives null.
    if (!IsKnown(name)) throw std::invalid_argument("not found :" + std::string(name));
    const auto found = blueprints_.find(name);
    return found == blueprints_.end() ? nullptr : found->second;
}

std::shared_ptr<SceneChangeEffect> ADVFlipstageExecuter::ExecSceneChangeEffect(SceneChangeEffect::enTYPE type, SceneChangeEffect::TParameter param) {
    // Any type other than CHANGE_2 plays the first effect.
    const bool isSecond = type == SceneChangeEffect::CHANGE_2;
    const auto effect = Make<SceneChangeEffect>(isSecond ? "sse_adv_scene_change2.blueprint" : "sse_adv_scene_change1.blueprint", true);
    if (!effect) return nullptr;
    // Set before Run starts, so that the routine begins with these parameters.
    effect->SetParameter(param);
    StartRoutine(effect->Run());
    return effect;
}

void ADVFlipstageExecuter::ExecEffect(std::string_view type) {
    if (type == "sse_adv_location.blueprint") advLocationEffect_ = Play<Ovra::AdvLocationEffect>(type);
}

void ADVFlipstageExecuter::OnStep() {
    if (!advLocationEffect_) return;
    advLocationEffect_->GoNext();
    if (advLocationEffect_->IsEnd()) advLocationEffect_ = nullptr;
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVFlipstageExecuter)
