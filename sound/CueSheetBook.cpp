/*
 * Looks up where a cue sheet's files lie, and registers the sheet in SoundRegistry under a name.
 * Most of the Add methods go through AddAt to the AddCueSheet with three arguments, which checks
 * the limit and deletes the files of a refused sheet. Unregistering works on the registered names
 * alone: whole kinds are picked by how their names begin. The methods at the end delete files on
 * the disk and leave the registry as it is.
 */
#include "sound/CueSheetBook.h"

#include <algorithm>
#include <initializer_list>
#include <stdexcept>

#include "engine/audio/SoundRegistry.h"
#include "engine/data/Files.h"
#include "sound/SonexFileInfoList.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SonexSoundUtility.h"

namespace Sonex {

using namespace Ovra;

namespace {

// The bank lies beside the sheet under the same name: "a/song3_comets.cue" is cut at its last dot
// to "a/song3_comets", then gets BankExtension.
std::string BankPath(const std::string& sheetPath) { return sheetPath.substr(0, sheetPath.rfind('.')) + std::string(CueSheet::BankExtension); }

// Deletes the files of a damaged sheet, so that it is downloaded again.
void DropRefused(const std::string& cuePath, const std::string& bankPath) {
    // Files outside RootPath, such as the built-in ones, are kept, because a download would not
    // put them back. If the cue file is missing, there is no damaged sheet to drop.
    if (!cuePath.starts_with(SonexSoundUtility::RootPath()) || !Files::Exists(cuePath)) return;
    Files::Delete(cuePath);
    Files::Delete(bankPath);
}

// Calls isMeant with each registered name and unregisters those for which it returns true.
template <class F>
void RemoveWhere(F&& isMeant) {
    for (const std::string& name : SoundRegistry::Names())
        if (isMeant(name)) SoundRegistry::Remove(name);
}
// A name belongs to a family if it starts with one of the given texts, so "memory_" takes in
// "memory_01" but not "main_memory_01".
void RemoveFamilies(std::initializer_list<std::string_view> beginnings) {
    RemoveWhere([&](const std::string& name) {
        return std::ranges::any_of(beginnings, [&](std::string_view beginning) { return name.starts_with(beginning); });
    });
}

// An empty path means that the lookup knows no file for this name. That gives false before the
// registry or the disk is touched.
bool AddAt(CueSheetBook& book, std::string_view name, const std::string& path) {
    return !path.empty() && book.AddCueSheet(name, path, BankPath(path));
}

}  // namespace

// ---- registering ----

// An unreadable sheet isn't registered, so it can be added again after a new download.
bool CueSheetBook::AddCueSheet(std::string_view name, const std::string& cuePath, const std::string& bankPath) {
    // A full registry says nothing about the files, so this returns before DropRefused could
    // delete a good sheet.
    if (SoundRegistry::Count() >= MostCueSheets) return false;
    if (SoundRegistry::Add(name, cuePath, bankPath)) return true;
    DropRefused(cuePath, bankPath);
    return false;
}

// Songs have a path function of their own; the other kinds read VoiceFullPath from the info of
// their lookup.
bool CueSheetBook::AddCueSheet(std::string_view name) { return AddAt(*this, name, SonexSoundUtility::Song3FullPath(name)); }

bool CueSheetBook::AddAmbiCueSheet(std::string_view name) {
    return AddAt(*this, name, SonexSoundUtility::GetAmbiInfoByCuesheetName(name).VoiceFullPath);
}

bool CueSheetBook::AddSystemVoiceCueSheet(std::string_view name) {
    return AddAt(*this, name, SonexSoundUtility::GetSystemSoundInfoByCuesheetName(name).VoiceFullPath);
}

bool CueSheetBook::AddBGMInstCuesheet(std::string_view name) {
    return AddAt(*this, name, SonexSoundUtility::GetSoundInfoByCuesheetname(name).VoiceFullPath);
}

bool CueSheetBook::AddGeneralCueSheet(std::string_view name) {
    return AddAt(*this, name, SonexGeneralSoundUtility::GetGeneralSoundInfoByCuesheetName(name).VoiceFullPath);
}

// The file is found through the story's Cuesheetname, but the sheet is registered under the
// story's own name. Use that name to play or remove it.
bool CueSheetBook::AddCommuVoiceCueSheet(std::string_view story) {
    const CommuVoiceInfo voices = SonexSoundUtility::GetCommuVoiceInfo(story);
    return AddAt(*this, story, SonexSoundUtility::GetSoundInfoByCuesheetname(voices.Cuesheetname).VoiceFullPath);
}

// Takes the sheet from the built-in folder instead of RootPath. The bank path stays empty, as no
// bank file is named for this sheet.
bool CueSheetBook::AddFirstInstall() {
    const std::string folder = Files::Join(Files::BuiltInFolder(), SonexSoundUtility::RootFolderID);
    return AddCueSheet(FirstInstallCuesheetName, Files::Join(folder, std::string(FirstInstallCuesheetName) + std::string(CueSheet::Extension)), {});
}

bool CueSheetBook::AddGeneralCueSheetAll() {
    // Counts the failures instead of stopping at the first one, so a damaged sheet doesn't keep
    // those after it from being registered.
    return std::ranges::count_if(SonexGeneralSoundUtility::GetCueSheetList(), [this](auto& name) { return !AddGeneralCueSheet(name); }) == 0;
}

// Registers the sheets one after the other, waiting for each. It returns no result: call
// AddGeneralCueSheetAll afterwards to learn whether all are there, as
// GeneralSoundLoader::LoadAndAddAll does.
Routine CueSheetBook::AddGeneralCueSheetAllInBackground() {
    for (const std::string& name : SonexGeneralSoundUtility::GetCueSheetList()) {
        const std::string path = SonexGeneralSoundUtility::getFullPathForGeneral(name);
        co_await SoundRegistry::AddInBackground(name, path, BankPath(path));
        // Whether the sheet was accepted shows only in the registry. A sheet missing there counts
        // as damaged, and its files are deleted as in AddCueSheet.
        if (!SoundRegistry::Find(name)) DropRefused(path, BankPath(path));
    }
}

bool CueSheetBook::addCueSheetStreaming(const std::string& path) {
    const std::string name(Files::NameOf(path));
    // Has to come before Add: a sheet that is already registered is a normal case and gives false,
    // whereas a false from Add raises the error.
    if (SoundRegistry::Find(name)) return false;
    if (!SoundRegistry::Add(name, path + std::string(CueSheet::Extension), path + std::string(CueSheet::BankExtension)))
        throw std::runtime_error("cuesheet is null");
    return true;
}

// Takes the path without extension, like addCueSheetStreaming, and needs both files, since that
// method passes both to the registry.
bool CueSheetBook::checkSonexFilePathFromAssetBundle(const std::string& path) {
    return Files::Exists(path + std::string(CueSheet::BankExtension)) && Files::Exists(path + std::string(CueSheet::Extension));
}

// ---- unregistering ----

void CueSheetBook::removeCueSheet(std::string_view name) { SoundRegistry::Remove(name); }

// WhiteList holds full names, not beginnings. If it is empty, all sheets are removed.
void CueSheetBook::UnloadCuesheetAll() {
    RemoveWhere([this](const std::string& name) { return std::ranges::find(WhiteList, name) == WhiteList.end(); });
}
// Every name starts with the empty text, so this removes all sheets, those in WhiteList too.
void CueSheetBook::RemoveCuesheetAll() { RemoveFamilies({""}); }
void CueSheetBook::UnloadBGMInstAll() { RemoveFamilies({"bgm_inst"}); }
// Story sheets have several beginnings. "memory_" is also what RemoveMemorialAll removes, while
// "card_list_" belongs to UnloadSystemvoiceAll.
void CueSheetBook::UnloadCommuSound() { RemoveFamilies({"memory_", "card_episode", "main_", "job_story_", "job_text_", "others_", "ambi_bg2d"}); }
void CueSheetBook::UnloadSystemvoiceAll() { RemoveFamilies({"system_", "card_list_"}); }
// The result is true even if no song was registered.
bool CueSheetBook::RemoveSong3All() {
    RemoveFamilies({"song3_"});
    return true;
}
bool CueSheetBook::RemoveMemorialAll() {
    RemoveFamilies({"memory_"});
    return true;
}

// ---- files ----

void CueSheetBook::RemoveCuesheet(std::string_view name) {
    // An unknown name has an empty path, and then nothing is deleted.
    if (const std::string path = SonexSoundUtility::GetSoundInfoByCuesheetname(name).VoiceFullPath; !path.empty()) Files::Delete(path);
}

void CueSheetBook::RemoveAllLocalFiles() {
    // The list goes together with the files: loaders ask it whether a download is needed, so it
    // mustn't go on listing files that are gone.
    SonexFileInfoList::Instance().RemoveLog();
    Files::Delete(SonexSoundUtility::RootPath());
}

void CueSheetBook::DeleteCommuVoice() {
    for (const std::string& folder : SonexSoundUtility::GetCommuVoiceDirectoriesForRemove())
        for (const std::string& file : Files::List(folder)) Files::Delete(file);
}

}  // namespace Sonex
