/*
 * Downloads a story's bundle and parses the JSON texts in it into ScenarioData. LoadDefault takes
 * the bundle named after ScriptName and considers each text in it, while LoadDebugScript takes one
 * shared bundle and picks the text named ScriptName; both end in Extract. Failures are left in
 * Error, which callers clear with Init before a load and read after it.
 */
#include "story/engine/ScriptDataLoader.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"
#include "frame/data/StringUtility.h"
#include "story/engine/ScenarioData.h"

namespace Ovra {

Routine ScriptDataLoader::LoadDefault() {
    const Asset<Bundle> bundle =
        co_await AssetBundleDownloader::LoadOne(Wanted::Needed, ScriptName + ".engine3d", AssetBundles::AssetBundleTag::Default);
    Extract(bundle, {});
}

Routine ScriptDataLoader::LoadDebugScript() {
    const Asset<Bundle> bundle =
        co_await AssetBundleDownloader::LoadOne(Wanted::Needed, "commu_debug_scripts.engine3d", AssetBundles::AssetBundleTag::Default);
    Extract(bundle, ScriptName);
}

void ScriptDataLoader::Extract(Bundle* bundle, const std::string& onlyName) {
    if (!bundle) {
        Error = "assetbundle not found";
        return;
    }
    ScenarioData = nullptr;  // an earlier story's scenario must not stay
    for (const std::string& path : bundle->AssetPaths()) {
        // Only the bare file name counts: with onlyName "talk_01", the path "stories/talk_01.json"
        // passes and "stories/talk_02.json" is passed over. An empty onlyName lets each path
        // through.
        if (!onlyName.empty() && StringUtility::RemoveExtension(StringUtility::RemovePath(path)) != onlyName) continue;
        const Asset<TextAsset> text = bundle->Get<TextAsset>(path);
        if (!text) continue;
        try {
            // If several texts can be parsed, the last one stays.
            ScenarioData = std::make_shared<Ovra::ScenarioData>(Json::Read<Ovra::ScenarioData>(text->Bytes()));
        } catch (const JsonError& error) {
            Error = error.what();
        }
    }
    if (!ScenarioData) Error = "Cannot Load Data";
}

}  // namespace Ovra

DESCRIBE(Ovra::ScriptDataLoader)
