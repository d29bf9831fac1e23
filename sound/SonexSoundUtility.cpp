/*
 * Sorts the names of cue sheets into kinds, by a fixed list, patterns and beginnings, and builds
 * the paths of their files. GetSoundInfoByBundlename tries one kind after another, and the first
 * that fits decides; the other getters ask for a single kind. Paths of sheets outside "General"
 * are built by SheetPath, which adds the extension and refuses names that lead out of their
 * folder. The tables of rules are built at first use and not changed afterwards, so pointers to
 * their entries stay valid.
 */
#include "sound/SonexSoundUtility.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/CueSheet.h"
#include "engine/audio/Playback.h"
#include "engine/core/Pattern.h"
#include "engine/data/Files.h"
#include "sound/IdolCodes.h"
#include "sound/SonexGeneralSoundUtility.h"

namespace Ovra::SonexSoundUtility {
namespace {

struct SystemVoiceRule {
    Pattern pattern;
    SystemSoundType type;
};
// Each pattern covers the whole name and captures the idol's code, three digits and three small
// letters, which becomes the name of the folder. "system_live_001abc" is Live and
// "card_list_001abc0002" is CardList, both with the code "001abc"; "system_live_001abc_2" fits no
// rule.
const std::vector<SystemVoiceRule>& RegexSystemVoice() {
    using enum SystemSoundType;
    static const auto& rules = *new std::vector<SystemVoiceRule>{
        {Pattern("^system_lesson_(?<idle6id>[0-9]{3}[a-z]{3})$"), Lesson},
        {Pattern("^system_live_(?<idle6id>[0-9]{3}[a-z]{3})$"), Live},
        {Pattern("^system_other_(?<idle6id>[0-9]{3}[a-z]{3})$"), Other},
        {Pattern("^system_room_(?<idle6id>[0-9]{3}[a-z]{3})$"), Room},
        {Pattern("^system_storyidol_(?<idle6id>[0-9]{3}[a-z]{3})$"), Storyidol},
        {Pattern("^system_lumeth_(?<idle6id>[0-9]{3}[a-z]{3})$"), Lumeth},
        {Pattern("^system_unique_(?<idle6id>[0-9]{3}[a-z]{3})$"), Unique},
        {Pattern("^card_list_(?<idle6id>[0-9]{3}[a-z]{3})[0-9]{4}$"), CardList},
    };
    return rules;
}

struct CommuVoiceRule {
    Pattern pattern;
    CommuVoiceType type;
    std::string_view folder;  // below "Commu"
};
// Only the pattern for main stories is closed by "$"; the others accept further text, so
// "job_text_001abc_12" fits as well as "job_text_001abc". The patterns begin differently, so no
// name fits two of them and their order doesn't matter. A folder may serve several types, as
// "3_card" does.
const std::vector<CommuVoiceRule>& RegexCommuVoice() {
    using enum CommuVoiceType;
    static const auto& rules = *new std::vector<CommuVoiceRule>{
        {Pattern("^main_\\w+_[0-9]{3}$"), MainStory, "0_main"},
        {Pattern("^memory_[0-9]{3}[a-z]{3}_[0-9]+"), MemorialStory, "1_memorial"},
        {Pattern("^job_text_[0-9]{3}[a-z]{3}"), JobText, "2_job/text"},
        {Pattern("^job_story_[0-9]{3}[a-z]{3}_[0-9]+"), JobStory, "2_job/story"},
        {Pattern("^card_episode_[0-9]{3}[a-z]{3}\\d+"), CardEpisode, "3_card"},
        {Pattern("^card_blst_[0-9]{3}[a-z]{3}\\d+"), CardBlst, "3_card"},
        {Pattern("^others_tuto_release_.+"), Others, "9_others"},
        {Pattern("^event.+"), Event, "7_event"},
        {Pattern("^special_\\d+"), Special, "10_special"},
    };
    return rules;
}

std::string Folder(std::string_view name) { return Files::Join(RootPath(), name); }
std::string CommuFolder(std::string_view name) { return Files::Join(Folder("Commu"), name); }

// The shared last step of the path functions below. An empty result means that the name would lead
// out of `folder`.
std::string SheetPath(std::string_view folder, std::string_view name) {
    return Files::JoinUntrusted(folder, std::string(name) + std::string(CueSheet::Extension)).value_or("");
}

// Returns null if no rule fits. The pointer leads into the static table, so callers may keep it.
const CommuVoiceRule* FindCommuRule(std::string_view name) {
    const auto found = std::ranges::find_if(RegexCommuVoice(), [&](auto& rule) { return rule.pattern.IsIn(name); });
    return found == RegexCommuVoice().end() ? nullptr : &*found;
}

// Leaves the type at Notfound and the path empty if the name is unknown, where
// GetSystemSoundInfoByCuesheetName raises an error. GetSoundInfoByBundlename relies on this to go
// on to the next kind.
SystemSoundInfo FindSystemSound(std::string_view name) {
    SystemSoundInfo info{.Cuesheetname = std::string(name)};
    // The navigator's sheet fits none of the patterns, so it is compared by name and gets a fixed
    // folder instead of an idol's code.
    if (name == "system_navi_" + std::string(NaviIdolCode)) {
        info.SystemSoundType = SystemSoundType::NaviVelisa;
        info.idle6id = "others";
    } else
        for (const SystemVoiceRule& rule : RegexSystemVoice())
            if (const auto match = rule.pattern.Find(name)) {
                info.SystemSoundType = rule.type;
                info.idle6id = match->Group("idle6id");
                break;
            }
    if (info.SystemSoundType != SystemSoundType::Notfound) info.VoiceFullPath = getFullPath(info.idle6id, name);
    return info;
}

}  // namespace

std::string RootPath() { return Files::Join(Files::PersistentFolder(), RootFolderID); }

SoundInfo GetSoundInfoByBundlename(std::string_view bundleName) {
    // Cuts off the last extension only: "se_system.cue" becomes "se_system". A name without a dot
    // stays whole, but then it can't match the general list, whose entries have the extension.
    const std::string_view name = bundleName.substr(0, bundleName.rfind('.'));
    SoundInfo info{.CuesheetName = std::string(name), .BundleNameWithoutEngine3d = std::string(bundleName)};
    // Fills in what differs between the kinds and returns a copy of `info`; the names have been
    // set above.
    const auto is = [&](SoundType type, std::string path) {
        info.SoundType = type;
        info.VoiceFullPath = std::move(path);
        return info;
    };
    const auto& general = SonexGeneralSoundUtility::GetBundleList();
    // Compares the bundle's name, with its extension, while the later steps use the bare name. As
    // this comes first, the navigator's sheet counts as General here and gets a path in "General",
    // whereas GetSystemSoundInfoByCuesheetName places it in "System/others".
    if (std::ranges::find(general, bundleName) != general.end()) return is(SoundType::General, SonexGeneralSoundUtility::getFullPathForGeneral(name));
    if (const CommuVoiceRule* rule = FindCommuRule(name)) return is(SoundType::CommuVoice, SheetPath(CommuFolder(rule->folder), name));
    if (const SystemSoundInfo system = FindSystemSound(name); system.SystemSoundType != SystemSoundType::Notfound)
        return is(SoundType::System, system.VoiceFullPath);
    if (const AmbiInfo ambience = GetAmbiInfoByCuesheetName(name); ambience.AmbiType != AmbiType::Notfound)
        return is(SoundType::Ambient, ambience.VoiceFullPath);
    if (name.starts_with("song3_")) return is(SoundType::Song3BGM, Song3FullPath(name));
    if (name.starts_with("bgm_inst")) return is(SoundType::BGMInst, BGMInstFullPath(name));
    // For an unknown name the type is still None and the path empty, but both names are filled in.
    return info;
}

// Adds the extension that GetSoundInfoByBundlename cuts off again, because the general sheets are
// looked up by the bundle's name.
SoundInfo GetSoundInfoByCuesheetname(std::string_view name) { return GetSoundInfoByBundlename(std::string(name) + std::string(CueSheet::Extension)); }

bool IsFileExists(std::string_view name) { return Files::Exists(GetSoundInfoByCuesheetname(name).VoiceFullPath); }

SystemSoundInfo GetSystemSoundInfoByCuesheetName(std::string_view name) {
    SystemSoundInfo info = FindSystemSound(name);
    if (info.SystemSoundType == SystemSoundType::Notfound) throw std::invalid_argument("Notdefined:" + std::string(name));
    return info;
}

AmbiInfo GetAmbiInfoByCuesheetName(std::string_view name) {
    AmbiInfo info{.Cuesheetname = std::string(name)};
    // Something has to follow the beginning: "ambi_bg2d_" alone stays Notfound. "ambi_lumeth"
    // isn't covered here either, as it is a general sheet.
    if (constexpr std::string_view start = "ambi_bg2d_"; name.starts_with(start) && name.size() > start.size()) {
        info.AmbiType = AmbiType::CommuBg2d;
        info.VoiceFullPath = getFullPathForAmbi(name);
    }
    return info;
}

// For an unknown story the type is None and both texts are empty. For a job text the name is cut
// after the idol's code, at 9 + 6 = 15 characters: "job_text_001abc_12" gives "job_text_001abc". A
// name that is already that of the sheet stays the same. The pattern guarantees that at least 15
// characters are there.
CommuVoiceInfo GetCommuVoiceInfo(std::string_view story) {
    const CommuVoiceRule* rule = FindCommuRule(story);
    if (!rule) return {};
    constexpr size_t jobTextLength = std::string_view("job_text_").size() + 6;  // 6: the length of an idol's code
    return {rule->type, CommuFolder(rule->folder), std::string(rule->type == CommuVoiceType::JobText ? story.substr(0, jobTextLength) : story)};
}

std::string Song3RootPath() { return Folder("song3"); }
std::string Song3FullPath(std::string_view name) { return SheetPath(Song3RootPath(), name); }
std::string BGMInstFullPath(std::string_view name) { return SheetPath(Folder("BGM"), name); }
// Only `name` is checked by SheetPath. `idle6id` is joined as it is, so it must be a plain folder
// name, such as a code captured by a pattern or "others".
std::string getFullPath(std::string_view idle6id, std::string_view name) { return SheetPath(Files::Join(Folder("System"), idle6id), name); }
std::string getFullPathForAmbi(std::string_view name) { return SheetPath(CommuFolder("ambi"), name); }

// Gives one folder for each remaining rule, so "3_card" appears twice, for CardEpisode and
// CardBlst; callers must cope with a folder that has been emptied already. Job stories have a
// folder beside that of the job texts, so emptying it doesn't touch the texts.
std::vector<std::string> GetCommuVoiceDirectoriesForRemove() {
    std::vector<std::string> folders;
    for (const CommuVoiceRule& rule : RegexCommuVoice())
        if (rule.type != CommuVoiceType::JobText) folders.push_back(CommuFolder(rule.folder));
    return folders;
}

float GetTotalMilliSeconds(const Playback& playback) { return GetTotalSeconds(playback) * 1000; }
// Converts to float before dividing, which keeps fractions of a second: 72000 samples at 48000 per
// second give 1.5, and GetTotalMilliSeconds gives 1500.
float GetTotalSeconds(const Playback& playback) { return float(playback.TotalSamples()) / float(playback.SamplingRate()); }

}  // namespace Ovra::SonexSoundUtility
