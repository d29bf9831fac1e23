/*
 * Holds a slot for each character mode and one more for items, each with a bundle and the
 * controller and state list taken from it. LoadController fills a slot, the getters read it, and
 * releasing empties it for another load. Before that, the getters return null.
 */
#include "chara/runtime/AnimControllers.h"

#include "assets/AssetBundleManager.h"
#include "chara/runtime/BundleBatch.h"
#include "engine/data/AssetKinds.h"
#include "engine/motion/Controller.h"

namespace Ovra {

using AssetBundles::AssetBundleTag;
using CharaInternal::BundleBatch;

// Slots are found by the number of the mode, so the rows must keep the order of Mode, with the
// item row last. Rows that name the same bundle still load and unload it separately.
AnimControllers::AnimControllers()
    : animCtrlBundles_{{
          {"", ""},  // Mode::Dance has no controller
          {"chr_anim_ctrl_zoq", "AnimCtrl_Lumeth"},
          {"chr_anim_ctrl_login", "AnimCtrl_Login"},
          {"chr_anim_ctrl_com", "AnimCtrl_Commu"},
          {"chr_anim_ctrl_com", "AnimCtrl_Commu"},
          {"chr_anim_ctrl_test", "AnimCtrl_Test"},
          {"chr_anim_ctrl_test", "AnimCtrl_Test"},
          {"chr_anim_ctrl_item", "AnimCtrl_Item"},
      }} {}

AnimControllers::~AnimControllers() = default;

Routine AnimControllers::LoadController(size_t index, bool showsProgress) {
    // This reference stays valid across the co_await, as the array never moves its slots.
    AnimCtrlBundle& slot = animCtrlBundles_[index];
    if (*slot.name && !slot.is_loaded && !slot.bundle) {
        const auto downloader = BundleBatch::Make({slot.name}, AssetBundleTag::Chara_Resident, showsProgress);
        co_await downloader->Run();
        // After a failure the bundle stays null and the slot isn't marked as loaded, so a later
        // call tries again.
        if (slot.bundle = BundleBatch::Get(*downloader, slot.name); slot.bundle) {
            slot.anim_ctrl = slot.bundle->Get<Controller>(slot.ctrl_name);
            const std::string list = std::string(slot.ctrl_name) + ".state_list";
            slot.state_list = slot.bundle->Get<TextAsset>(list);
            // Without a list in the bundle, one is made from the controller itself.
            if (!slot.state_list && slot.anim_ctrl) slot.state_list = MakeAsset<TextAsset>(list, slot.anim_ctrl->StateList());
        }
    }
    // A mode without a controller counts as loaded once this has run, so code that waits for it
    // can go on.
    slot.is_loaded = !*slot.name || slot.bundle;
}

Asset<Bundle> AnimControllers::GetAnimatorControllerBundle(Mode mode) const { return animCtrlBundles_[size_t(mode)].bundle; }
Asset<Controller> AnimControllers::GetAnimatorController(Mode mode) const { return animCtrlBundles_[size_t(mode)].anim_ctrl; }
Asset<Controller> AnimControllers::GetAnimatorController_Item() const { return animCtrlBundles_[Item].anim_ctrl; }
Asset<TextAsset> AnimControllers::GetAnimatorControllerStateList(Mode mode) const { return animCtrlBundles_[size_t(mode)].state_list; }

void AnimControllers::ReleaseAnimatorControllerBundles() {
    for (AnimCtrlBundle& slot : animCtrlBundles_) {
        if (slot.bundle) AssetBundles::AssetBundleManager::UnloadAssetBundle(slot.bundle, AssetBundleTag::Chara_Resident);
        // Keeps the two names, which the next load needs, and clears everything else.
        slot = {slot.name, slot.ctrl_name};
    }
}

}  // namespace Ovra
