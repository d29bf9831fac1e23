// Animation bundles shared by characters: loaded for the first character who needs one, released after the last.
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
    // IsAnimBundleLoadDone.
    Routine StartLoadAnimBundles(std::vector<std::string> require_bundles, int uid, bool is_disp_progress_bar);
    bool IsAnimBundleLoadDone(std::string_view bundle_name) const;  // or failed
    bool IsAnimBundleLoading(std::string_view bundle_name) const;   // false once all who needed it have released it
    Asset<Bundle> GetAnimBundle(std::string_view bundle_name) const;
    // The reduced variant if it exists.
    Asset<Bundle> GetAnimBundle(AnimBundleCategory category, const std::string& bundle_name) const;

    void AddReferenceToAnimBundle(std::string_view bundle_name, int uid);
    void RemoveReferenceFromAnimBundle(std::string_view bundle_name, int uid);
    void UnloadAllAnimBundles();

    static bool HasAnimBundleVarie(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type);
    static std::string GetAnimBundleVarieName(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type);

private:
    struct BundleInfo {
        std::string name;  // with its ending
        Asset<Bundle> bundle;
        bool isDone = false;
        std::vector<int> referers;  // characters by uid
    };
    BundleInfo* Find(std::string_view name);
    const BundleInfo* Find(std::string_view name) const { return const_cast<AnimBundles*>(this)->Find(name); }

    std::vector<BundleInfo> bundleInfos_;
};

}  // namespace Ovra
