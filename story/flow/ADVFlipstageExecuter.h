// Holds the 2D effects that stories download, and plays them above the story's screen.
#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "assets/FlipstageEffectUtility.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"
#include "ui/effects/SceneChangeEffect.h"

class Bundle;

namespace Ovra {

struct AdvLocationEffect;

// The effects' names, which are also their bundles' names.
namespace ADVFlipstageExecuter_def {
inline constexpr std::array<std::string_view, 13> names = {
    "sse_adv_choice1.blueprint",  "sse_adv_choice2.blueprint",     "sse_adv_location.blueprint",      "sse_adv_com_bad.blueprint",
    "sse_adv_com_good.blueprint", "sse_adv_com_perfect.blueprint", "sse_adv_com_normal.blueprint",    "sse_adv_right.blueprint",
    "sse_adv_wrong.blueprint",    "sse_adv_title.blueprint",       "sse_adv_scene_change1.blueprint", "sse_adv_scene_change2.blueprint",
    "sse_adv_chance.blueprint"};
}

class ADVFlipstageExecuter : public ADVSingletonSceneBehaviour<ADVFlipstageExecuter> {
    COMPONENT(ADVFlipstageExecuter, SceneBehaviour)
public:
    bool CreateBlueprint(Bundle* bundle, std::string_view name);   // false if the bundle holds no effect, or `names` lacks the name
    Asset<SceneObject> GetBlueprint(std::string_view name) const;  // raises an error for a name that isn't in `names`

    // Returns null if the effect wasn't downloaded.
    template <class Effect>
    std::shared_ptr<Effect> Play(std::string_view name, bool isAutoDestroy = false) {
        auto effect = Make<Effect>(name, isAutoDestroy);
        if (effect) StartRoutine(effect->Run());
        return effect;
    }
    std::shared_ptr<SceneChangeEffect> ExecSceneChangeEffect(SceneChangeEffect::enTYPE type, SceneChangeEffect::TParameter param);
    void ExecEffect(std::string_view type);  // plays only "sse_adv_location.blueprint", and ends it without a tap

    void OnStep() override;

private:
    template <class Effect>
    std::shared_ptr<Effect> Make(std::string_view name, bool isAutoDestroy) const {
        using namespace FlipstageEffectUtility;
        const Asset<SceneObject> blueprint = GetBlueprint(name);
        if (!blueprint) return nullptr;
        SetLayerActive(OverPopup, true);
        return CreateEffect<Effect>(blueprint.Get(), OverPopup, isAutoDestroy);
    }

    std::map<std::string, Asset<SceneObject>, std::less<>> blueprints_;
    std::shared_ptr<Ovra::AdvLocationEffect> advLocationEffect_;
};

}  // namespace Ovra
