// What the name of a cue sheet says: which kind of sound it holds, and so where its file lies.
//
// A sheet's bundle is named as its file: "se_system.cue" for the sheet "se_system", without the ending of bundles. Names
// come from replies and catalogues too; one that would lead out of its folder has no path.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class Playback;

namespace Ovra {

enum class SoundType { Song3BGM, Song3Vocal, System, General, CommuVoice, Ambient, BGMInst, None };
enum class SystemSoundType { Lesson, Live, Other, Room, Storyidol, Lumeth, Unique, CardList, NaviVelisa, Notfound };
enum class AmbiType { CommuBg2d, Notfound };
enum class CommuVoiceType {
    MemorialStory, JobText, JobStory, CardEpisode, CardBlst, MainStory, Others, Event, Special, DebugStory, None
};

struct SoundInfo {
    Ovra::SoundType SoundType = Ovra::SoundType::None;
    std::string CuesheetName;
    std::string VoiceFullPath;  // of the sheet's file; empty when it has none
    std::string BundleNameWithoutEngine3d;
};

struct SystemSoundInfo {
    Ovra::SystemSoundType SystemSoundType = Ovra::SystemSoundType::Notfound;
    std::string idle6id;  // whose voice it is
    std::string VoiceFullPath;
    std::string Cuesheetname;
};

struct AmbiInfo {
    Ovra::AmbiType AmbiType = Ovra::AmbiType::Notfound;
    std::string VoiceFullPath;
    std::string Cuesheetname;
};

// The voices of one story.
struct CommuVoiceInfo {
    Ovra::CommuVoiceType CommuVoiceType = Ovra::CommuVoiceType::None;
    std::string Folder;        // where their file belongs; empty for None
    std::string Cuesheetname;  // the story's name; all job texts of an idol share one sheet
};

namespace SonexSoundUtility {

constexpr std::string_view RootFolderID = "Sonex";
std::string RootPath();  // of all sound files that have been downloaded

SoundInfo GetSoundInfoByBundlename(std::string_view bundleName);
SoundInfo GetSoundInfoByCuesheetname(std::string_view name);
bool IsFileExists(std::string_view name);  // of that cue sheet

SystemSoundInfo GetSystemSoundInfoByCuesheetName(std::string_view name);  // raises an error for any other name
AmbiInfo GetAmbiInfoByCuesheetName(std::string_view name);
CommuVoiceInfo GetCommuVoiceInfo(std::string_view story);  // of a story or its cue sheet

std::string Song3RootPath();
std::string Song3FullPath(std::string_view name);
std::string BGMInstFullPath(std::string_view name);
std::string getFullPath(std::string_view idle6id, std::string_view name);
std::string getFullPathForAmbi(std::string_view name);

// Folders of story voices that may be emptied; the voices of job texts stay.
std::vector<std::string> GetCommuVoiceDirectoriesForRemove();

float GetTotalMilliSeconds(const Playback& playback);
float GetTotalSeconds(const Playback& playback);

}  // namespace SonexSoundUtility
}  // namespace Ovra
