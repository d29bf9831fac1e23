// Costumes in other colours: what is loaded beside the usual model, and how it is put on. Such a costume has its colour in the
// hundreds of its number.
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
    enum class Contain { None = -1, Full, Additional, Num };  // a whole model, or pictures alone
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

// Pictures of the colour take the places of the usual ones below a model.
void ReplaceTextures(const CharacterDescriptor& desc, const std::vector<Asset<Bundle>>& additive_bundles, SceneObject& model);
// The bodies of "sr" costumes are shared: what has the idol's code in its name is hers.
void ReplaceCommonTextures(const CharacterDescriptor& desc, const Asset<Bundle>& bundle, SceneObject& model);
// "cb_ss123_a" has the colour of "cb_ss023_a"; empty when there is no such number in the name.
std::string GetBaseTextureName(std::string_view costume_name, std::string_view name);

}  // namespace ColorVariation
}  // namespace Ovra
