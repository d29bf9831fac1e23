// Animation bundles shared by characters. Each is loaded for the first character that needs it, and unloaded when none needs it any more.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/AnimBundleTypes.h"
#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"

namespace Ovra {

class AnimBundles {
public:
    static constexpr const char* LumethCommon = "chr_anim_zoq_standd_base_ver01.engine3d";
    static constexpr const char* Login = "chr_anim_test_login.engine3d";

    // Loads the bundles for a character. It doesn't wait for bundles that others have requested already: check
    // IsAnimBundleLoading.
    Routine StartLoadAnimBundles(std::vector<std::string> require_bundles, int uid, bool is_disp_progress_bar);
    bool IsAnimBundleLoadDone(std::string_view bundle_name) const;  // also true if loading has failed
    bool IsAnimBundleLoading(std::string_view bundle_name) const;   // false once it is loaded, has failed, or isn't needed any more
    Asset<Bundle> GetAnimBundle(std::string_view bundle_name) const;
    // The bundle's reduced variant if it exists, otherwise the bundle itself.
    Asset<Bundle> GetAnimBundle(AnimBundleCategory category, const std::string& bundle_name) const;

    void AddReferenceToAnimBundle(std::string_view bundle_name, int uid);
    void RemoveReferenceFromAnimBundle(std::string_view bundle_name, int uid);
    void UnloadAllAnimBundles();

    static bool HasAnimBundleVarie(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type);
    static std::string GetAnimBundleVarieName(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type);

private:
    struct BundleInfo {
        std::string name;  // with its extension
        Asset<Bundle> bundle;
        bool isDone = false;
        std::vector<int> referers;  // uids of the characters that need it
    };
    BundleInfo* Find(std::string_view name);
    const BundleInfo* Find(std::string_view name) const { return const_cast<AnimBundles*>(this)->Find(name); }

    std::vector<BundleInfo> bundleInfos_;
};

}  // namespace Ovra
