/*
 * Unpacks the voices of a memorial story from its bundle into a folder named after the idol's
 * code, and reads the list of such voices. LoadMemorialVoice works on CueSheetName, which has to
 * be set first, and passes the bundle to WriteAll. LoadSetting and LoadListLocal fill the same
 * list, one from a bundle, the other from the built-in resources. Failures are left as text in
 * Error.
 */
#include "sound/MemorialVoiceLoader.h"

#include "engine/core/Pattern.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {
namespace {

constexpr std::string_view ListName = "sonex_memorialvoice_list";

std::string Folder() { return Files::Join(Ovra::SonexSoundUtility::RootPath(), "Commu/1_memorial"); }

}  // namespace

// Takes the six characters between "memory_" and the number, in upper or lower case:
// "memory_001abc_02" gives "001abc".
std::string MemorialVoiceLoader::GetIdle6ID(std::string_view name) {
    static const auto& pattern = *new Pattern("memory_(?<idle6id>[\\d|\\w]{6})_(\\d+)", Pattern::Case::Ignored);
    const auto match = pattern.Find(name);
    return match ? match->Group("idle6id") : "";
}

Routine MemorialVoiceLoader::LoadMemorialVoice() {
    const std::string idol = GetIdle6ID(CueSheetName);
    if (CueSheetName.empty()) Error = "cuesheet not set";
    else if (idol.empty()) Error = "cuesheet name wrong.";
    else
        co_await LoadDirectly(BundleName(CueSheetName) + std::string(Bundle::Extension),
                              [this, folder = Files::Join(Folder(), idol)](Bundle* bundle) { WriteAll(bundle, folder); });
}

void MemorialVoiceLoader::WriteAll(Bundle* bundle, const std::string& folder) {
    if (!bundle) {
        Error = "assetbundle not found";
        return;
    }
    for (const std::string& asset : bundle->AssetPaths()) {
        const std::string_view name = Files::NameOf(asset);
        // Drops the asset's last extension, so "a.cue.bytes" is written as "a.cue". The path is
        // null if the name would lead out of the folder.
        const auto path = Files::JoinUntrusted(folder, name.substr(0, name.rfind('.')));
        const auto bytes = bundle->GetBytes(asset);
        // A failure doesn't end the loop: the other files are still written, and Error keeps the
        // message of the last failure. An empty asset is skipped without an error.
        if (!path || !bytes) Error = "file not found";
        else if (!bytes->empty() && !Ovra::SonexFileLogic::WriteFile(*path, *bytes)) Error = "File write failed";
    }
}

Routine MemorialVoiceLoader::LoadSetting() {
    const std::string file = std::string(ListName) + ".json";
    co_await LoadDirectly(file + std::string(Bundle::Extension), [this, file](Bundle* bundle) {
        const auto text = bundle ? bundle->GetBytes(file) : std::nullopt;
        if (text) MemorialVoiceAssetBundleList = Json::Read<Sonex::MemorialVoiceAssetBundleList>(*text);
        else Error = bundle ? "Cannot Load Data" : "assetbundle not found";
    });
}

void MemorialVoiceLoader::LoadListLocal() {
    if (const auto text = Resources::GetBytes("Commu/param/" + std::string(ListName)))
        MemorialVoiceAssetBundleList = Json::Read<Sonex::MemorialVoiceAssetBundleList>(*text);
    else Error = "not found local sonex memorial list";
}

void MemorialVoiceLoader::DeleteAll() { DeleteInFolders(Folder()); }

}  // namespace Sonex

DESCRIBE(Sonex::MemorialVoiceLoader)
