// Finds out from a cue sheet's name which kind of sound it holds, and where its file is.
//
// A sheet's bundle has the same name as its file, such as "se_system.cue"; ".engine3d" is left out here. Names can come from the
// server: a name that would lead out of its folder gets an empty path.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class Playback;

namespace Ovra {

enum class SoundType { Song3BGM, Song3Vocal, System, General, CommuVoice, Ambient, BGMInst, None };
enum class SystemSoundType { Lesson, Live, Other, Room, Storyidol, Lumeth, Unique, CardList, NaviVelisa, Notfound };
enum class AmbiType { CommuBg2d, Notfound };
enum class CommuVoiceType { MemorialStory, JobText, JobStory, CardEpisode, CardBlst, MainStory, Others, Event, Special, DebugStory, None };

struct SoundInfo {
    Ovra::SoundType SoundType = Ovra::SoundType::None;
    std::string CuesheetName;
    std::string VoiceFullPath;  // the path of the sheet's file; empty if the name is unknown or unsafe
    std::string BundleNameWithoutEngine3d;
};

struct SystemSoundInfo {
    Ovra::SystemSoundType SystemSoundType = Ovra::SystemSoundType::Notfound;
    std::string idle6id;  // the idol's code, or "others" for the navigator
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
    std::string Folder;        // the folder of their cue sheet; empty if the type is None
    std::string Cuesheetname;  // the story's name; for a job text, the name of the sheet that all job texts of the idol share
};

namespace SonexSoundUtility {

constexpr std::string_view RootFolderID = "Sonex";
std::string RootPath();  // the folder of all downloaded sound files

SoundInfo GetSoundInfoByBundlename(std::string_view bundleName);
SoundInfo GetSoundInfoByCuesheetname(std::string_view name);
bool IsFileExists(std::string_view name);  // whether the cue sheet has been downloaded

SystemSoundInfo GetSystemSoundInfoByCuesheetName(std::string_view name);  // raises an error if its type would be Notfound
AmbiInfo GetAmbiInfoByCuesheetName(std::string_view name);
CommuVoiceInfo GetCommuVoiceInfo(std::string_view story);  // takes the name of a story or of its cue sheet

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
