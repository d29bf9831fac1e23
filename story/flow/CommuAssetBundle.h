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

    bool IsCache() const;    // false for sounds, which are unpacked elsewhere
};
using CommuAssetBundles = std::vector<CommuAssetBundle>;

namespace CommuAssetBundleUtility {

// Bundles that follow from the story's name; no script if the ticket contains one. Raises an error for kinds without bundles.
CommuAssetBundles ListByName(const CommuUtility::ScenarioInfo& story, bool bringsScript);

// The bundles that the script names, and the ambience of its backgrounds. Raises an error for a background without one.
CommuAssetBundles ListByScript(const ScenarioData& script, bool isVoice);

std::vector<std::string> Backgrounds(const ScenarioData& script);  // in the order of their kinds, as often as they are named
std::vector<std::string> Named(const ScenarioData& script, std::string_view command, int argument = 5);

}  // namespace CommuAssetBundleUtility
}  // namespace Ovra
