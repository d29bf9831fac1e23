// The animation controllers: those of the character modes, and one for items that idols hold or wear.
#pragma once
#include <array>
#include <string>

#include "chara/runtime/CharacterDescriptor.h"
#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"

class Controller;
class TextAsset;

namespace Ovra {

class AnimControllers {
public:
    using Mode = CharacterDescriptor::Mode;

    AnimControllers();
    ~AnimControllers();

    // Loading does nothing if the controller is loaded already.
    Routine LoadAnimatorControllerBundleAsync(Mode mode, bool showsProgress) { return LoadController(size_t(mode), showsProgress); }
    Routine LoadAnimatorControllerBundleAsync_Item(bool showsProgress) { return LoadController(Item, showsProgress); }
    bool IsAnimatorControllerBundleLoaded(Mode mode) const { return animCtrlBundles_[size_t(mode)].is_loaded; }
    bool IsAnimatorControllerBundleLoaded_Item() const { return animCtrlBundles_[Item].is_loaded; }

    Asset<Bundle> GetAnimatorControllerBundle(Mode mode) const;
    Asset<Controller> GetAnimatorController(Mode mode) const;
    Asset<Controller> GetAnimatorController_Item() const;
    Asset<TextAsset> GetAnimatorControllerStateList(Mode mode) const;  // a line "state clip" for each state that has a clip
    void ReleaseAnimatorControllerBundles();

private:
    static constexpr size_t Item = size_t(Mode::Num);
    struct AnimCtrlBundle {
        const char *name, *ctrl_name;  // names of the bundle and of the controller in it; "" if the mode has no controller
        Asset<Bundle> bundle;
        Asset<Controller> anim_ctrl;
        Asset<TextAsset> state_list;
        bool is_loaded = false;
    };
    Routine LoadController(size_t index, bool showsProgress);

    std::array<AnimCtrlBundle, Item + 1> animCtrlBundles_;
};

}  // namespace Ovra
