/*
 * Keeps a record, in a JSON file, of the bundles whose sound files are on the disk, with their
 * hashes from the catalogue. CheckDownloadNecessity compares the record with the present
 * catalogue, then looks for the files themselves; after a download, Record adds entries and saves
 * the list. Both go through Prepare first, so they work on the saved state if there is one.
 * WriteFile saves this list and also serves the code that unpacks bundles.
 */
#include "sound/SonexFileInfoList.h"

#include <algorithm>
#include <cstdio>
#include <fstream>

#include "assets/AssetBundleManager.h"
#include "engine/audio/CueSheet.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "sound/SonexSoundUtility.h"

namespace Ovra {

// Fills both lists in the same order, since AfterRead pairs them by index.
void SonexFileInfoCollection::BeforeWrite() {
    Keys.clear();
    Values.clear();
    for (const auto& [name, info] : Dictionary) {
        Keys.push_back(name);
        Values.push_back(info);
    }
}

void SonexFileInfoCollection::AfterRead() {
    Dictionary.clear();
    // If the lists differ in length, the surplus is dropped: 3 keys and 2 values give 2 entries.
    for (size_t i = 0; i < std::min(Keys.size(), Values.size()); ++i) Dictionary[Keys[i]] = Values[i];
}

SonexFileInfoList::SonexFileInfoList() : path(Files::Join(Files::PersistentFolder(), "ab.json")) {}

SonexFileInfoList& SonexFileInfoList::Instance() {
    static auto& list = *new SonexFileInfoList;
    return list;
}

bool SonexFileInfoList::FileExists() const { return Files::Exists(path); }

void SonexFileInfoList::Read() {
    SonexFileInfoCollection = {};
    const auto text = Files::Read(path);
    if (!text) return;
    try {
        // The assignment happens only after the whole text has been read, so a JsonError leaves
        // the collection empty, and HashCheck then asks for a new download.
        SonexFileInfoCollection = Json::Read<Ovra::SonexFileInfoCollection>(*text);
    } catch (const JsonError& error) {
        Log::Warning("the list of downloaded sound files is damaged, so they are downloaded again: " + std::string(error.what()));
    }
}

// If the file exists, entries that were added but not yet written are lost here.
void SonexFileInfoList::Prepare() {
    if (FileExists()) Read();
}

void SonexFileInfoList::Add(SonexFileInfo info) {
    info.DownloadedDateTime = DateTime::Now().Text("yyyy-MM-ddTHHmmsszzz");
    // The key is copied into the map before the assignment moves `info`, so BundleName is still
    // intact when it is used as the key.
    SonexFileInfoCollection.Dictionary[info.BundleName] = std::move(info);
}

bool SonexFileInfoList::Write() { return SonexFileLogic::WriteFile(path, Json::Write(SonexFileInfoCollection, Json::Style::Indented)); }

void SonexFileInfoList::RemoveLog() { Files::Delete(path); }

void SonexFileInfoList::Record(const std::vector<std::string>& bundles) {
    if (bundles.empty()) return;
    Prepare();
    // Bundles that the catalogue doesn't list are left out, as there is no hash to record.
    for (const std::string& name : bundles)
        if (const auto* listed = AssetBundles::AssetBundleManager::GetBundleInfoByBundlenameWithoutEngine3d(name))
            Add({.BundleName = name, .FileHash = listed->Hash, .FileSize = std::to_string(listed->Size)});
    Write();
}

bool SonexFileInfoList::CheckDownloadNecessity(const std::vector<std::string>& bundles) { return !HashCheck(bundles) || !FileExistAll(bundles); }

bool SonexFileInfoList::HashCheck(const std::vector<std::string>& bundles) {
    Prepare();
    const auto& recorded = SonexFileInfoCollection.Dictionary;
    // An empty record fails even for an empty list of bundles, for which all_of alone would be
    // true. A bundle missing from the record or the catalogue counts as out of date.
    return !recorded.empty() && std::ranges::all_of(bundles, [&](const std::string& name) {
        const auto entry = recorded.find(name);
        const auto* listed = AssetBundles::AssetBundleManager::GetBundleInfoByBundlenameWithoutEngine3d(name);
        return entry != recorded.end() && listed && entry->second.FileHash == listed->Hash;
    });
}

bool SonexFileInfoList::FileExistAll(const std::vector<std::string>& bundles) {
    return std::ranges::all_of(bundles, [](const std::string& name) {
        const std::string sheet = SonexSoundUtility::GetSoundInfoByBundlename(name).VoiceFullPath;
        if (!Files::Exists(sheet)) return false;
        // A streaming sheet also needs its bank, which has the same path with another extension.
        return !CueSheet::IsStreaming(sheet) ||
               Files::Exists(sheet.substr(0, sheet.size() - CueSheet::Extension.size()) + std::string(CueSheet::BankExtension));
    });
}

bool SonexFileLogic::WriteFile(const std::string& path, std::string_view bytes) {
    // The sizes are compared first, so that a file of another length needn't be read.
    if (Files::Size(path) == int64_t(bytes.size()) && Files::Read(path) == bytes) return true;
    if (!Files::CreateFolder(path.substr(0, path.rfind('/')))) return false;
    // The content goes to a second file, which replaces the old one only once it is complete; a
    // failed write thus leaves the old content in place.
    const std::string aside = path + ".new";
    std::ofstream file(aside, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing flushes the buffer, so the state of `file` has to be tested after it to notice a
    // full disk.
    file.close();
    if (file && std::rename(aside.c_str(), path.c_str()) == 0) return true;
    Files::Delete(aside);
    return false;
}

}  // namespace Ovra

DESCRIBE(Ovra::SonexFileInfo, FIELDS(BundleName, DownloadedDateTime, FileHash, FileSize))
DESCRIBE(Ovra::SonexFileInfoCollection, FIELDS(Keys, Values))
