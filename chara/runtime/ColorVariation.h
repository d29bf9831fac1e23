// Costumes in other colours: which extra files they need, and how these are applied. The hundreds of such a costume's number are
// its colour.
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

// Replaces the usual textures below a model.
void ReplaceTextures(const CharacterDescriptor& desc, const std::vector<Asset<Bundle>>& additive_bundles, SceneObject& model);
// Bodies of "sr" costumes are shared by idols: only textures with the idol's code in their name are replaced.
void ReplaceCommonTextures(const CharacterDescriptor& desc, const Asset<Bundle>& bundle, SceneObject& model);
// "cb_ss123_a" is a colour of "cb_ss023_a", which this returns; "" if the name has no such number.
std::string GetBaseTextureName(std::string_view costume_name, std::string_view name);

}  // namespace ColorVariation
}  // namespace Ovra
