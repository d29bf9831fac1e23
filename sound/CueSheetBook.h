// Registers the game's cue sheets by name, and unregisters them by family.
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

    // Each family has its own folder. True if the sheet is registered (now or before); false if there are too many or it can't be read.
    bool AddCueSheet(std::string_view name);  // a song
    bool AddAmbiCueSheet(std::string_view name);
    bool AddSystemVoiceCueSheet(std::string_view name);
    bool AddBGMInstCuesheet(std::string_view name);
    bool AddGeneralCueSheet(std::string_view name);
    bool AddCommuVoiceCueSheet(std::string_view story);
    bool AddCueSheet(std::string_view name, const std::string& cuePath, const std::string& bankPath);
    bool AddFirstInstall();
    bool AddGeneralCueSheetAll();  // stops at the first that fails
    static Routine AddGeneralCueSheetAllInBackground();
    bool addCueSheetStreaming(const std::string& path);  // both files, without their endings
    static bool checkSonexFilePathFromAssetBundle(const std::string& path);

    void removeCueSheet(std::string_view name);
    void UnloadCuesheetAll();  // except those on the white list
    void RemoveCuesheetAll();
    void UnloadBGMInstAll();
    void UnloadCommuSound();
    void UnloadSystemvoiceAll();
    bool RemoveSong3All();
    bool RemoveMemorialAll();

    // ---- files ----
    static void RemoveCuesheet(std::string_view name);  // stays registered
    static void RemoveAllLocalFiles();
    static void DeleteCommuVoice();
};

}  // namespace Sonex
