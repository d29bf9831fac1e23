// The list of sound files that were taken out of bundles: it tells whether the files on the disk are up to date.
//
//   if (SonexFileInfoList::Instance().CheckDownloadNecessity({"se_system.cue"})) ...
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

struct SonexFileInfo {
    RECORD(SonexFileInfo)
    std::string BundleName;          // such as "se_system.cue": without ".engine3d"
    std::string DownloadedDateTime;  // local time
    std::string FileHash, FileSize;  // from the catalogue at that time
};

struct SonexFileInfoCollection {
    RECORD(SonexFileInfoCollection)
    std::vector<std::string> Keys;  // Dictionary is stored as two lists: its keys and its values
    std::vector<SonexFileInfo> Values;
    std::map<std::string, SonexFileInfo, std::less<>> Dictionary;

    void BeforeWrite();
    void AfterRead();
};

class SonexFileInfoList {
public:
    static SonexFileInfoList& Instance();

    SonexFileInfoCollection SonexFileInfoCollection;
    const std::string path;

    bool FileExists() const;
    void Read();     // a missing or damaged file reads as empty
    void Prepare();  // like Read, but keeps the data in memory if the file is missing
    void Add(SonexFileInfo info);
    bool Write();
    void RemoveLog();

    // Whether the files of any of these bundles, named without ".engine3d", are missing or out of date.
    bool CheckDownloadNecessity(const std::vector<std::string>& bundles);

    // Records that the contents of these bundles are on the disk now.
    void Record(const std::vector<std::string>& bundles);

private:
    SonexFileInfoList();
    bool HashCheck(const std::vector<std::string>& bundles);
    static bool FileExistAll(const std::vector<std::string>& bundles);
};

namespace SonexFileLogic {

// Creates the folder if needed. Does nothing if the file has this content already. Returns false if the file can't be written. Doesn't
// wait for the disk (fsync), which would delay frames: a file damaged by a power cut is refused later and downloaded again.
bool WriteFile(const std::string& path, std::string_view bytes);

}  // namespace SonexFileLogic
}  // namespace Ovra
