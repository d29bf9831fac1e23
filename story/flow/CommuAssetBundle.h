// Lists most bundles that a story needs, in the order in which they are unpacked.
#pragma once
#include <string>
#include <vector>

#include "story/engine/CommuUtility.h"

namespace Ovra {

struct ScenarioData;

struct CommuAssetBundle {
    enum class BundleType {
        Script,
        DebugScript,
        CommuUI,
        CommuParams,
        CommuVoice,
        LipSync,
        Flipstage,
        JobTextIdleSprite,
        BG2D,
        PanoramaBG2D,
        Ambient,
        Item,
        Character,
        CommuVoiceByCommand,
        BGMInstCommand,
        LipSyncByCommand,
        Particle
    };
    std::string BundleName;  // without ".engine3d"
    BundleType Type = BundleType::Script;
    std::string What;  // the name of the cue sheet, background, story or the like in it

    bool IsCache() const;  // false for sounds: their unpacked files are kept instead
};
using CommuAssetBundles = std::vector<CommuAssetBundle>;

namespace CommuAssetBundleUtility {

// Bundles that follow from the story's name. If bringsScript, the script's bundle is left out. Raises an error for story types without bundles.
CommuAssetBundles ListByName(const CommuUtility::ScenarioInfo& story, bool bringsScript);

// Bundles that the script names, but not those of 3D idols, rooms and items. Raises an error for a background without an ambient cue sheet.
CommuAssetBundles ListByScript(const ScenarioData& script, bool isVoice);

std::vector<std::string> Backgrounds(const ScenarioData& script);  // first single pictures, then those of panoramas; may contain duplicates
std::vector<std::string> Named(const ScenarioData& script, std::string_view command, int argument = 5);

}  // namespace CommuAssetBundleUtility
}  // namespace Ovra
