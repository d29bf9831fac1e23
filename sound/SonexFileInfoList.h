// The record of sound files that were taken out of bundles: it tells whether the files on the disk are up to date.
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
    std::string BundleName;          // without the ending of bundles
    std::string DownloadedDateTime;  // local
    std::string FileHash, FileSize;  // from the catalogue at that time
};

struct SonexFileInfoCollection {
    RECORD(SonexFileInfoCollection)
    std::vector<std::string> Keys;  // as stored: keys and values of the dictionary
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
    void Prepare();  // reads the file if there is one
    void Add(SonexFileInfo info);
    bool Write();
    void RemoveLog();

    // Whether any of these bundles, named without their ending, is missing or out of date.
    bool CheckDownloadNecessity(const std::vector<std::string>& bundles);

    // Records that the contents of these bundles are on the disk now.
    void Record(const std::vector<std::string>& bundles);

private:
    SonexFileInfoList();
    bool HashCheck(const std::vector<std::string>& bundles);
    static bool FileExistAll(const std::vector<std::string>& bundles);
};

namespace SonexFileLogic {

// Creates the folder. Does nothing if the file has this content already. False if it can't be written. It doesn't wait for the
// disk (fsync), as frames run meanwhile: a file damaged by a power cut is refused later and downloaded again.
bool WriteFile(const std::string& path, std::string_view bytes);

}  // namespace SonexFileLogic
}  // namespace Ovra
