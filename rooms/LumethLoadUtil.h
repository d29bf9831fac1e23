// The home's way to bundles: a handle loads one and what lies in it.
//
//   const auto handle = LumethLoadUtil::CreateHandle(Wanted::Ornament, "zoq_act_room01.engine3d");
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

enum class Target { Default, AssetBundle, Resources, Both };  // both: the bundle first, then what ships with the program
constexpr Target defaultTarget = Target::AssetBundle;

class Handle {
public:
    Handle(Wanted wanted, std::string bundle_name, Target load_target, bool progress_bar, int error_display_id);
    ~Handle() { UnloadBundle(); }
    Handle(const Handle&) = delete;

    bool IsError() const { return !error.empty(); }
    const std::string& Error() const { return error; }
    Target Mode() const { return mode; }

    Routine LoadBundleAsync();
    Routine LoadAssetAsync(std::string resource_path);
    Routine LoadSceneAsync(std::string scene_name, LoadMode mode);  // one that is there already stays as it is
    void UnloadBundle();

    // What was loaded last, if it is of that class.
    template <class T> Asset<T> Get() const {
        return asset && asset->Class().Is(T::Info()) ? Asset<T>(static_cast<T*>(asset.Get())) : nullptr;
    }

private:
    const Wanted wanted;
    const Target mode;
    const std::string bundleName;
    const bool enableProgressBar;
    const int errorDisplayId;
    Asset<Bundle> bundleData;
    Asset<Object> asset;
    std::string error;
};
using HandlePtr = std::shared_ptr<Handle>;

HandlePtr CreateHandle(Wanted wanted, std::string bundle_name, Target load_target = Target::Default, bool progress_bar = false, int error_display_id = 0);

}  // namespace Ovra::Lumeth::Home::LumethLoadUtil
