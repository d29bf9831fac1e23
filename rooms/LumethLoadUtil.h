// Loads bundles of the home. Each handle loads one bundle, and assets from it.
//
//   const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, "zoq_act_room01.engine3d");
//   co_await handle->LoadAssetAsync("Lumeth/zoq_act_room01");
//   if (const auto text = handle->Get<TextAsset>()) ...
//   handle->UnloadBundle();   assets that somebody holds stay loaded
#pragma once
#include <memory>
#include <string>

#include "assets/Wanted.h"
#include "engine/core/Scenes.h"
#include "engine/data/Bundle.h"

namespace Ovra::Lumeth::Home::LumethLoadUtil {

enum class Target { Default, AssetBundle, Resources, Both };  // Both: a built-in file is used if the bundle lacks the asset
constexpr Target defaultTarget = Target::AssetBundle;

class Handle {
public:
    Handle(Wanted wanted, std::string bundle_name, Target load_target, bool progress_bar, int error_display_id);
    ~Handle() { UnloadBundle(); }
    Handle(const Handle&) = delete;

    bool IsError() const { return !error_.empty(); }
    const std::string& Error() const { return error_; }
    Target Mode() const { return mode_; }

    Routine LoadBundleAsync();
    Routine LoadAssetAsync(std::string resource_path);
    Routine LoadSceneAsync(std::string scene_name, LoadMode mode);  // a scene that is loaded already stays as it is
    void UnloadBundle();

    // The asset that was loaded last. Null if there is none, or if it isn't a T.
    template <class T> Asset<T> Get() const { return asset_ && asset_->Class().Is(T::Info()) ? Asset<T>(static_cast<T*>(asset_.Get())) : nullptr; }

private:
    const Wanted wanted_;
    const Target mode_;
    const std::string bundleName_;
    const bool enableProgressBar_;
    const int errorDisplayId_;
    Asset<Bundle> bundleData_;
    Asset<Object> asset_;
    std::string error_;
};
using HandlePtr = std::shared_ptr<Handle>;

HandlePtr CreateHandle(Wanted wanted, std::string bundle_name, Target load_target = Target::Default, bool progress_bar = false,
                       int error_display_id = 0);

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil
