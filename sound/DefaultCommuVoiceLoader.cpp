/*
 * Loads a story's voices without progress display. The story's name is turned into a bundle name
 * and a save path, both built from the Cuesheetname in its CommuVoiceInfo, and ExtractAssetbundle
 * writes the file.
 */
#include "sound/DefaultCommuVoiceLoader.h"

#include "engine/data/Files.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

Routine DefaultCommuVoiceLoader::LoadVoice() {
    if (CueSheetName.empty()) {
        Error = "cuesheet not set";
        co_return;
    }
    const std::string path = GetSavePath(CueSheetName);
    co_await LoadDirectly(GetBundleName(CueSheetName), [this, path](Bundle* bundle) {
        if (bundle) ExtractAssetbundle(bundle, path);
        else Error = " ab is error";
    });
}

// The path is empty if the story has no voices, and then no folder is created, or if JoinUntrusted
// refuses the name. Extract reports an empty path as a failed write.
std::string DefaultCommuVoiceLoader::GetSavePath(std::string_view name) {
    const CommuVoiceInfo voices = SonexSoundUtility::GetCommuVoiceInfo(name);
    if (voices.CommuVoiceType == CommuVoiceType::None) return {};
    Files::CreateFolder(voices.Folder);
    return Files::JoinUntrusted(voices.Folder, BundleName(voices.Cuesheetname)).value_or("");
}

std::string DefaultCommuVoiceLoader::GetBundleName(std::string_view name) {
    const CommuVoiceInfo voices = SonexSoundUtility::GetCommuVoiceInfo(name);
    // Special voices have a save path but no bundle, so callers must check for an empty bundle
    // name.
    const bool hasBundle = voices.CommuVoiceType != CommuVoiceType::None && voices.CommuVoiceType != CommuVoiceType::Special;
    return hasBundle ? BundleName(voices.Cuesheetname) + std::string(Bundle::Extension) : "";
}

void DefaultCommuVoiceLoader::ExtractAssetbundle(Bundle* ab, const std::string& savePath) { Extract(ab, savePath, {}); }

void DefaultCommuVoiceLoader::DeleteAll() { DeleteInFolders(Files::Join(SonexSoundUtility::RootPath(), "Commu/1_memorial")); }

}  // namespace Sonex

DESCRIBE(Sonex::DefaultCommuVoiceLoader)
