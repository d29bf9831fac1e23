/*
 * Answers a live's questions about asset names by passing them on: a look becomes a
 * CharacterDescriptor for CharacterManager, and a dance's smaller version is looked up through
 * AnimBundles.
 */
#include "chara/runtime/LiveIdolModels.h"

#include "chara/runtime/CharacterManager.h"

namespace Ovra {
namespace {

// Fills only the three fields that a look has; the descriptor's other fields keep their defaults.
CharacterDescriptor Describe(const Live::IdolLook& look) {
    CharacterDescriptor desc;
    desc.id = look.id;
    desc.costumeName = look.costumeName;
    desc.costumeNumber = look.costumeNumber;
    return desc;
}

}  // namespace

std::string LiveIdolModels::GetHeadAssetName(const Live::IdolLook& look) {
    CharacterDescriptor desc = Describe(look);
    return manager_.GetHeadAssetName(desc);
}
std::string LiveIdolModels::GetBodyAssetName(const Live::IdolLook& look) {
    CharacterDescriptor desc = Describe(look);
    return manager_.GetBodyAssetName(desc);
}
std::string LiveIdolModels::GetReducedDanceName(const std::string& bundle) {
    return AnimBundles::GetAnimBundleVarieName(AnimBundleCategory::Dance, bundle, AnimBundleVarie::Reduction);
}

}  // namespace Ovra
