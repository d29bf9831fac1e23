// Costumes in other colours: loads their extra files and applies them to models. In such a costume's number, the
// hundreds digit stands for the colour.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "assets/AssetBundleTypes.h"
#include "chara/model/PartsAssembleInfo.h"
#include "chara/runtime/CharacterResult.h"
#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"
#include "engine/draw/Material.h"

class SceneObject;

namespace Ovra {

class CharacterDescriptor;

struct ColorVariationAsset {
    enum class Contain { None = -1, Full, Additional, Num };  // Full: a complete model; Additional: only textures
    Contain contain = Contain::Full;
    bool is_require = false;
    std::vector<Asset<Bundle>> bundles;
};

class ColorVariationAssets {
public:
    ColorVariationAssets(const CharaInternal::PartsAssembleInfo& assem_info, bool is_disp_progress_bar, AssetBundles::AssetBundleTag tag)
        : assemInfo_(assem_info), isDispProgressBar_(is_disp_progress_bar), tag_(tag) {}

    Routine LoadAsync();

    ColorVariationAsset head, body;
    CharacterResult::ID creation_result = CharacterResult::ID::None;

private:
    const CharaInternal::PartsAssembleInfo assemInfo_;
    const bool isDispProgressBar_;
    const AssetBundles::AssetBundleTag tag_;
};

namespace ColorVariation {

bool IsColorVariCostume(std::string_view costume_name, int costume_number);
constexpr int ColorVariCostumeNumberToNormalNumber(int costume_number) { return costume_number % 100; }
constexpr int ColorVariCostumeNumberToColorNumber(int costume_number) { return costume_number / 100 + 1; }

// Replaces textures of a model by those of the colour's bundles.
void ReplaceTextures(const CharacterDescriptor& desc, const std::vector<Asset<Bundle>>& additive_bundles, SceneObject& model);
// Idols share the bodies of "sr" costumes. Replaces such a body's common textures by the idol's own, whose names contain her code.
void ReplaceCommonTextures(const CharacterDescriptor& desc, const Asset<Bundle>& bundle, SceneObject& model);
// Returns the texture's name in the first colour: "cb_ss023_a" for "cb_ss123_a". "" unless three digits and "_" follow the costume's name.
std::string GetBaseTextureName(std::string_view costume_name, std::string_view name);

}  // namespace ColorVariation
}  // namespace Ovra
