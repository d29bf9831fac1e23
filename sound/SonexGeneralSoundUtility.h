// The general cue sheets, which the whole game shares: effects, music, sounds of the audience in lives and the like.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Workers.h"

class Bundle;

namespace Ovra {

enum class GeneralSoundType { SystemBGM, CommuBGM, EventBGM, SystemSE, RhythmSE, ResultSE, LumethSE, LiveCrowd, LumethAmbi, NONE };

struct GeneralSoundInfo {
    Ovra::GeneralSoundType GeneralSoundType = Ovra::GeneralSoundType::NONE;
    std::string VoiceFullPath;
    std::string Cuesheetname;
    std::string BundleNameWithoutEngine3d;
};

namespace SonexGeneralSoundUtility {

const std::vector<std::string>& GetCueSheetList();
const std::vector<std::string>& GetBundleList();  // the bundles of these cue sheets, in the same order

std::string getFullPathForGeneral(std::string_view name);
GeneralSoundInfo GetGeneralSoundInfoByCuesheetName(std::string_view name);  // raises an error if the cue sheet isn't a general one

// Writes the files of a bundle into the folder of info.VoiceFullPath, on another thread, since large files take long. Returns
// false if the bundle is null or has no files, or if a file can't be written.
Workers::Result<bool> Extract(Bundle* assetBundle, const GeneralSoundInfo& info);

}  // namespace SonexGeneralSoundUtility
}  // namespace Ovra
