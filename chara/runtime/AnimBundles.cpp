/*
 * Keeps one entry for each requested bundle, with the uids of the characters that refer to it.
 * StartLoadAnimBundles enters the names that are new, adds the character's references and
 * downloads only the new ones. Removing the last reference drops the entry even while its download
 * is running, so the routine looks its entries up again afterwards.
 */
#include "chara/runtime/AnimBundles.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "chara/runtime/BundleBatch.h"
#include "engine/core/AtEnd.h"

namespace Ovra {

using AssetBundles::AssetBundleManager;
using AssetBundles::AssetBundleTag;
using CharaInternal::BundleBatch;

// The pointer is valid only until an entry is added or erased, so it must not be kept across a
// co_await.
AnimBundles::BundleInfo* AnimBundles::Find(std::string_view name) {
    const auto found = std::ranges::find(bundleInfos_, name, &BundleInfo::name);
    return found == bundleInfos_.end() ? nullptr : &*found;
}

// The list is taken by value because the routine still needs it after it has been suspended.
Routine AnimBundles::StartLoadAnimBundles(std::vector<std::string> require_bundles, int uid, bool is_disp_progress_bar) {
    std::vector<std::string> missing;
    for (const std::string& name : require_bundles)
        if (!name.empty() && !Find(name)) {
            // Entered before the download starts, so that a second character asking meanwhile
            // finds the name and doesn't load it again. This also skips names repeated in the
            // list.
            bundleInfos_.push_back({.name = name});
            missing.push_back(name);
        }
    // Adds the references at once, as the character may be released before the bundles are loaded.
    for (const std::string& name : require_bundles) AddReferenceToAnimBundle(name, uid);
    const AtEnd done([&] {  // also after a failure: other characters may wait for these bundles
        for (const std::string& name : missing)
            if (BundleInfo* info = Find(name)) info->isDone = true;
    });
    if (!missing.empty()) {
        const auto downloader = BundleBatch::Make(missing, AssetBundleTag::Chara_Motion, is_disp_progress_bar);
        co_await downloader->Run();
        for (const std::string& name : missing)
            if (BundleInfo* info = Find(name)) {  // null if no character needs the bundle any more
                info->bundle = BundleBatch::Get(*downloader, name);
            } else if (const Asset<Bundle> bundle = BundleBatch::Get(*downloader, name)) {
                // RemoveReferenceFromAnimBundle had no bundle to unload when it dropped the entry,
                // so it is given back here.
                AssetBundleManager::UnloadAssetBundle(bundle, AssetBundleTag::Chara_Motion);
            }
    }
}

void AnimBundles::AddReferenceToAnimBundle(std::string_view bundle_name, int uid) {
    // Each uid is listed once, however often it is added. Names without an entry, such as "", are
    // ignored.
    if (BundleInfo* info = Find(bundle_name); info && !std::ranges::count(info->referers, uid)) info->referers.push_back(uid);
}

void AnimBundles::RemoveReferenceFromAnimBundle(std::string_view bundle_name, int uid) {
    BundleInfo* info = Find(bundle_name);
    if (!info) return;
    std::erase(info->referers, uid);
    if (!info->referers.empty()) return;
    // There is no bundle yet while it is loading, and none after a failure.
    if (info->bundle) AssetBundleManager::UnloadAssetBundle(info->bundle, AssetBundleTag::Chara_Motion);
    // Turns the pointer into an index for erasing. This must come last, as `info` no longer points
    // to this entry afterwards.
    bundleInfos_.erase(bundleInfos_.begin() + (info - bundleInfos_.data()));
}

void AnimBundles::UnloadAllAnimBundles() {
    // Unloads without regard to the references. A download still running then finds no entry and
    // unloads its own result.
    for (const BundleInfo& info : bundleInfos_)
        if (info.bundle) AssetBundleManager::UnloadAssetBundle(info.bundle, AssetBundleTag::Chara_Motion);
    bundleInfos_.clear();
}

bool AnimBundles::IsAnimBundleLoadDone(std::string_view bundle_name) const {
    const BundleInfo* info = Find(bundle_name);
    return info && info->isDone;
}

bool AnimBundles::IsAnimBundleLoading(std::string_view bundle_name) const {
    const BundleInfo* info = Find(bundle_name);
    return info && !info->isDone;
}

Asset<Bundle> AnimBundles::GetAnimBundle(std::string_view bundle_name) const {
    const BundleInfo* info = Find(bundle_name);
    // Also null while the bundle is loading or if loading has failed.
    return info ? info->bundle : nullptr;
}

Asset<Bundle> AnimBundles::GetAnimBundle(AnimBundleCategory category, const std::string& bundle_name) const {
    // The choice depends on whether the variant's file exists, not on what is loaded, so
    // characters have to request the bundle under the reduced name too.
    const std::string reduced = GetAnimBundleVarieName(category, bundle_name, AnimBundleVarie::Reduction);
    return GetAnimBundle(reduced.empty() ? bundle_name : reduced);
}

// The reduced variant of "dance.engine3d" is "dance.reduc.engine3d". "" if there is none, as in categories other than Dance and Login.
std::string AnimBundles::GetAnimBundleVarieName(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type) {
    if (varie_type != AnimBundleVarie::Reduction) return {};
    if (category_type != AnimBundleCategory::Dance && category_type != AnimBundleCategory::Login) return {};
    const std::string base = BundleBatch::Base(bundle_name) + ".reduc", file = base + std::string(Bundle::Extension);
    if (!AssetBundleManager::HasAssetBundleName(file)) return {};
    // The result has an extension only if the given name has one: "dance" gives "dance.reduc".
    return bundle_name.ends_with(Bundle::Extension) ? file : base;
}

bool AnimBundles::HasAnimBundleVarie(AnimBundleCategory category_type, const std::string& bundle_name, AnimBundleVarie varie_type) {
    return !GetAnimBundleVarieName(category_type, bundle_name, varie_type).empty();
}

}  // namespace Ovra
