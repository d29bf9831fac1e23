/*
 * Names the general cue sheets, gives each a type and a path in the folder "General", and unpacks
 * their bundles. GetGeneralSoundInfoByCuesheetName combines type and path into the info that
 * Extract takes its target folder from. The lists are built at the first call and never destroyed,
 * so references to them stay valid.
 */
#include "sound/SonexGeneralSoundUtility.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/CueSheet.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "sound/IdolCodes.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Ovra::SonexGeneralSoundUtility {
namespace {

const std::string& NaviSheet() {
    static const std::string& name = *new std::string("system_navi_" + std::string(NaviIdolCode));
    return name;
}

// Compares whole names, not beginnings. The effects for rhythm and result screens count as
// SystemSE too. A new sheet has to be added both here and in GetCueSheetList: without the first,
// GetGeneralSoundInfoByCuesheetName raises an error; without the second, GetSoundInfoByBundlename
// doesn't find it to be a general one.
GeneralSoundType TypeOf(std::string_view name) {
    using enum GeneralSoundType;
    if (name == "se_system" || name == "se_titlecall" || name == "se_rhythm" || name == "se_result") return SystemSE;
    if (name == "system_loginbonus" || name == NaviSheet() || name == "se_lumeth_alpha" || name == "se_lumeth") return LumethSE;
    if (name == "bgm_system") return SystemBGM;
    if (name == "bgm_commu") return CommuBGM;
    if (name == "bgm_event") return EventBGM;
    if (name == "crowd_l_m_int" || name == "crowd_m_m_int" || name == "crowd_s_m_int") return LiveCrowd;
    return name == "ambi_lumeth" ? LumethAmbi : NONE;
}

}  // namespace

const std::vector<std::string>& GetCueSheetList() {
    static const auto& names = *new std::vector<std::string>{
        "se_system",   "se_rhythm",     "se_result",     "se_lumeth",     "bgm_system", "bgm_commu",    "bgm_event",
        "ambi_lumeth", "crowd_l_m_int", "crowd_s_m_int", "crowd_m_m_int", NaviSheet(),  "se_titlecall", "system_loginbonus",
    };
    return names;
}

const std::vector<std::string>& GetBundleList() {
    static const auto& names = *[] {
        // Works on a copy, so the names in GetCueSheetList stay without an extension.
        auto* names = new std::vector(GetCueSheetList());
        for (std::string& name : *names) name += CueSheet::Extension;
        return names;
    }();
    return names;
}

// Doesn't check that the name is a general one; a name that would lead out of the folder gives an
// empty path.
std::string getFullPathForGeneral(std::string_view name) {
    return Files::JoinUntrusted(Files::Join(SonexSoundUtility::RootPath(), "General"), std::string(name) + std::string(CueSheet::Extension))
        .value_or("");
}

GeneralSoundInfo GetGeneralSoundInfoByCuesheetName(std::string_view name) {
    const GeneralSoundType type = TypeOf(name);
    if (type == GeneralSoundType::NONE) throw std::invalid_argument("define not found name:" + std::string(name));
    return {type, getFullPathForGeneral(name), std::string(name), std::string(name) + std::string(CueSheet::Extension)};
}

// Works in two steps: the calling thread looks up the assets and holds their bytes, then a worker
// writes them. The worker uses neither the bundle nor `info`, only what `files` holds.
Workers::Result<bool> Extract(Bundle* assetBundle, const GeneralSoundInfo& info) {
    struct File {
        std::optional<std::string> path;
        AssetStore::HeldBytes content;  // isn't copied, since copying a large file would delay a frame
    };
    std::vector<File> files;
    // A view into `info`, so it may be used only before this function returns, not in the worker.
    const std::string_view folder = std::string_view(info.VoiceFullPath).substr(0, info.VoiceFullPath.rfind('/'));
    if (assetBundle)
        for (const std::string& asset : assetBundle->AssetPaths()) {
            const std::string_view name = Files::NameOf(asset);
            const AssetStore& store = assetBundle->Store();
            // The last extension is dropped for the file's name, while the lookup needs the
            // asset's whole path.
            files.push_back(
                {Files::JoinUntrusted(folder, name.substr(0, name.rfind('.'))), store.Hold(store.Find(asset, nullptr, AssetStore::By::WholePath))});
        }
    return Workers::Run([files = std::move(files)] {
        // Without this test a null or empty bundle would count as a success, since all_of is true
        // for an empty list. all_of stops at the first failure; files written before it stay on
        // the disk.
        return !files.empty() &&
               std::ranges::all_of(files, [](const File& file) { return file.path && SonexFileLogic::WriteFile(*file.path, file.content.bytes); });
    });
}

}  // namespace Ovra::SonexGeneralSoundUtility
