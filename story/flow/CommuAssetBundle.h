// What a story needs to be downloaded: lists of bundles, in the order in which they are unpacked.
#pragma once
#include <string>
#include <vector>

#include "story/engine/CommuUtility.h"

namespace Ovra {

struct ScenarioData;

struct CommuAssetBundle {
    enum class BundleType {
        Script, DebugScript, CommuUI, CommuParams, CommuVoice, LipSync, Flipstage,
        JobTextIdleSprite, BG2D, PanoramaBG2D, Ambient, Item, Character, CommuVoiceByCommand, BGMInstCommand, LipSyncByCommand, Particle
    };
    std::string BundleName;  // without the ending of bundles
    BundleType Type = BundleType::Script;
    std::string What;        // the cue sheet, background or particles in it

    bool IsCache() const;    // sounds are unpacked elsewhere, and needn't be kept twice
};
using CommuAssetBundles = std::vector<CommuAssetBundle>;

namespace CommuAssetBundleUtility {

// By its name alone. A ticket that brings its own script needs none. Raises an error for kinds without any.
CommuAssetBundles ListByName(const CommuUtility::ScenarioInfo& story, bool bringsScript);

// What the script itself names; backgrounds bring their ambience. Raises an error for a background without one.
CommuAssetBundles ListByScript(const ScenarioData& script, bool isVoice);

std::vector<std::string> Backgrounds(const ScenarioData& script);  // in the order of their kinds, as often as they are named
std::vector<std::string> Named(const ScenarioData& script, std::string_view command, int argument = 5);

}  // namespace CommuAssetBundleUtility
}  // namespace Ovra
