// Registers the game's cue sheets, so that they can be played, and unregisters them, one by one or all of a kind.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"

namespace Sonex {

class CueSheetBook {
public:
    static constexpr int MostCueSheets = 128;
    static constexpr std::string_view FirstInstallCuesheetName = "first_install";  // ships with the program

    std::vector<std::string> WhiteList;  // sheets that UnloadCuesheetAll keeps

    // Each kind has its own folder. False if the sheet can't be read or MostCueSheets are registered; true also if it was registered before.
    bool AddCueSheet(std::string_view name);  // a song
    bool AddAmbiCueSheet(std::string_view name);
    bool AddSystemVoiceCueSheet(std::string_view name);
    bool AddBGMInstCuesheet(std::string_view name);
    bool AddGeneralCueSheet(std::string_view name);
    bool AddCommuVoiceCueSheet(std::string_view story);
    bool AddCueSheet(std::string_view name, const std::string& cuePath, const std::string& bankPath);
    bool AddFirstInstall();
    bool AddGeneralCueSheetAll();  // false if any of them fails
    static Routine AddGeneralCueSheetAllInBackground();
    bool addCueSheetStreaming(const std::string& path);  // path: without extension; false if registered already; throws if unreadable
    static bool checkSonexFilePathFromAssetBundle(const std::string& path);

    void removeCueSheet(std::string_view name);
    void UnloadCuesheetAll();
    void RemoveCuesheetAll();
    void UnloadBGMInstAll();
    void UnloadCommuSound();
    void UnloadSystemvoiceAll();
    bool RemoveSong3All();
    bool RemoveMemorialAll();

    // ---- files ----
    static void RemoveCuesheet(std::string_view name);  // deletes the sheet's file, but leaves the sheet registered
    static void RemoveAllLocalFiles();
    static void DeleteCommuVoice();
};

}  // namespace Sonex
