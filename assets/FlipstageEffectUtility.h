// How screens play 2D effects.
//
//   using namespace FlipstageEffectUtility;
//   SetLayerActive(OverView, true);
//   auto effect = CreateEffect<SceneChangeEffect>(GetRootControl(SceneChangeEffect::GetBlueprintPathName(type)), OverView, true);
//   co_await StartRoutine(effect->Run());
//   SetLayerActive(OverView, false);
//
// Functions that need an effect manager or a layer do nothing without it, and return false, null or zero.
#pragma once
#include "ui/effects/FlipstageEffectManager.h"

namespace Ovra::FlipstageEffectUtility {

enum PresetLayer : int { OverPopup, OverView };

FlipstageLayer GetPresetLayer(PresetLayer preset_layer);
inline FlipstageLayer CreateLayer(SceneObject* layer_object) { return FlipstageEffectManager::CreateLayer(layer_object); }
inline bool TerminateLayer(const FlipstageLayer& layer) { return FlipstageEffectManager::TerminateLayer(layer); }
inline bool SetLayerActive(const FlipstageLayer& layer, bool is_active) { return FlipstageEffectManager::SetLayerActive(layer, is_active); }
inline bool SetLayerActive(PresetLayer preset_layer, bool is_active) { return SetLayerActive(GetPresetLayer(preset_layer), is_active); }
inline bool SetLayerClearColor(const FlipstageLayer& layer, Color clear_color) {
    return FlipstageEffectManager::SetLayerClearColor(layer, clear_color);
}
inline bool SetLayerClearColor(PresetLayer preset_layer, Color clear_color) { return SetLayerClearColor(GetPresetLayer(preset_layer), clear_color); }

template <class EffectType>
std::shared_ptr<EffectType> CreateEffect(std::span<const FlipstageEffectAnimation> effect_animation, bool is_auto_destroy) {
    const auto manager = FlipstageEffectManager::Instance();
    return manager ? manager->CreateEffect<EffectType>(effect_animation, is_auto_destroy) : nullptr;
}
template <class EffectType>
std::shared_ptr<EffectType> CreateEffect(SceneObject* effect_control_blueprint, FlipstageLayer layer, bool is_auto_destroy) {
    const FlipstageEffectAnimation one{effect_control_blueprint, std::move(layer)};
    return CreateEffect<EffectType>(std::span(&one, 1), is_auto_destroy);
}
template <class EffectType>
std::shared_ptr<EffectType> CreateEffect(SceneObject* effect_control_blueprint, PresetLayer preset_layer, bool is_auto_destroy) {
    return CreateEffect<EffectType>(effect_control_blueprint, GetPresetLayer(preset_layer), is_auto_destroy);
}
bool DestroyEffect(const std::shared_ptr<FlipstageEffectBase>& iEffect);

// ---- templates ----

inline std::string GetResourceRootPath() { return "FlipstageEffect"; }
inline std::string GetResourceProjectPath() { return GetResourceRootPath() + "/Proj"; }
inline std::string GetResourceReplacePath() { return GetResourceRootPath() + "/Replace"; }
// Takes the path of a built-in effect, such as "scene_change1/root_Control".
Asset<SceneObject> GetRootControl(std::string_view path);
// Loads the template from a bundle, named without extension. The callback is called only if the bundle has exactly one template.
Routine LoadRootControl(std::string iAssetBundleName, std::function<void(const Asset<SceneObject>&)> iLoadEndCB);

// ---- a card's picture, joined from its sprites; see FlipstageCreateTexture ----

Asset<Texture> CreateCardTexture(std::span<const Asset<Sprite>> iCardSprites, int iStartIndex, float iScale);
Asset<Texture> CreateCardBgTexture(std::span<const Asset<Sprite>> iCardSprites, float iScale);
Vector2 GetCardTextureSize();
Vector2 GetCardBgTextureSize();

// ---- skipping by touch ----

void SetSkipEnable(bool isEnable);  // whether a touch sets the flag below
void SetSkipControl(bool isSkip);   // sets or clears the flag
bool IsSkipControl();               // effects can read it

}  // namespace Ovra::FlipstageEffectUtility
