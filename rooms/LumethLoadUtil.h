// The home's way to bundles: a handle loads one and what lies in it.
//
//   const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, "zoq_act_room01.engine3d");
//   co_await handle->LoadAssetAsync("Lumeth/zoq_act_room01");
//   if (const auto text = handle->Get<TextAsset>()) ...
//   handle->UnloadBundle();   what was taken from it stays
#pragma once
#include <memory>
#include <string>

#include "assets/Wanted.h"
#include "engine/core/Scenes.h"
#include "engine/data/Bundle.h"

namespace Ovra::Lumeth::Home::LumethLoadUtil {

enum class Target { Default, AssetBundle, Resources, Both };  // Both: the bundle first, then the built-in files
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
    Routine LoadSceneAsync(std::string scene_name, LoadMode mode);  // does nothing if it is already loaded
    void UnloadBundle();

    // What was loaded last, or null if it has another class.
    template <class T> Asset<T> Get() const {
        return asset_ && asset_->Class().Is(T::Info()) ? Asset<T>(static_cast<T*>(asset_.Get())) : nullptr;
    }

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

HandlePtr CreateHandle(Wanted wanted, std::string bundle_name, Target load_target = Target::Default, bool progress_bar = false, int error_display_id = 0);

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil
