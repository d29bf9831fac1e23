// The cue sheets that every screen counts on.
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
const std::vector<std::string>& GetBundleList();  // in the same order

std::string getFullPathForGeneral(std::string_view name);
GeneralSoundInfo GetGeneralSoundInfoByCuesheetName(std::string_view name);  // raises an error for any other name

// Writes the files of a bundle beside the one that the information names, on another thread: some take long. False when
// there are none or one can't be written.
Workers::Result<bool> Extract(Bundle* assetBundle, const GeneralSoundInfo& info);

}  // namespace SonexGeneralSoundUtility
}  // namespace Ovra
