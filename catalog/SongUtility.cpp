/*
 * Finds songs and courses in the cached song list, derives names for texts, sounds and jackets
 * from them, and plays song previews. Most lookups go from the master id through GetStatus to the
 * resource id, from which the names of sheets, cues and jackets are built. PlaySongPreview stops
 * the music and starts a background read, which plays its cue only if nothing else was asked for
 * or started in the meantime. Jackets go through JacketOf wherever the song's status is at hand,
 * so that loading, attaching and cache checks agree on the event picture.
 */
#include "catalog/SongUtility.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "catalog/EventCommon.h"
#include "catalog/SoundUtility.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "net/Kept.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundLoader.h"
#include "wire/Lives.h"

namespace Ovra::SongUtility {
namespace {

using Connection::CourseStatus;
using Connection::SongStatus;

constexpr std::string_view songNameKey_ = "ld_song_name_{0}", songNamePhoneticKey_ = "ld_song_name_phonetic_{0}", songDescKey_ = "ld_song_desc_{0}";

// An empty id gives an empty name and not a bare "song3_", so an unknown song can be recognised by
// its empty sheet or cue.
std::string Named(std::string_view format, std::string_view resourceId) { return resourceId.empty() ? "" : Format(format, resourceId); }
std::string JacketName(std::string_view resourceId) { return Format("jacket_{0}", resourceId); }

}  // namespace

const std::vector<SongStatus>& GetStatusList() {
    // The function returns a reference, so the empty case needs a list that lives on after the
    // call.
    static const std::vector<SongStatus> none;
    const auto reply = Connection::Kept(&Connection::Cache::getSongListReply);
    return reply ? reply->song_list : none;
}

// The result points into the cached reply, so don't keep it over a refresh of the song list. It is
// null for an unknown id.
const SongStatus* GetStatus(int iMstSongId) {
    const auto& songs = GetStatusList();
    const auto found = std::ranges::find(songs, iMstSongId, &SongStatus::mst_song_id);
    return found == songs.end() ? nullptr : &*found;
}

const SongStatus* GetStatusByResourceId(std::string_view iResourceId) {
    const auto& songs = GetStatusList();
    const auto found = std::ranges::find(songs, iResourceId, &SongStatus::resource_id);
    return found == songs.end() ? nullptr : &*found;
}

const CourseStatus* GetCourseStatus(const SongStatus* iSong, int iCourseId) {
    // Null is accepted, so that the result of GetStatus can be passed on unchecked, as the
    // overload below does.
    if (!iSong) return nullptr;
    const auto found = std::ranges::find(iSong->course_list, iCourseId, &CourseStatus::course_id);
    return found == iSong->course_list.end() ? nullptr : &*found;
}
const CourseStatus* GetCourseStatus(int iMstSongId, int iCourseId) { return GetCourseStatus(GetStatus(iMstSongId), iCourseId); }

std::string GetResourceId(int iMstSongId) {
    const auto* song = GetStatus(iMstSongId);
    // The empty id of an unknown song carries on into empty sheet and cue names.
    return song ? song->resource_id : "";
}

bool IsOffered(const SongStatus& iSong) {
    // Songs of other types are offered regardless of is_visible. An event's song needs both its
    // flag and an open event.
    return iSong.song_type != Connection::SongType::Event || (iSong.is_visible && Lumeth::EventCommon::IsEventOpen());
}
bool IsNotCleard() {
    // Songs that aren't offered don't count, so a closed event's uncleared song gives no true
    // here. An empty list gives false.
    return std::ranges::any_of(GetStatusList(), [](const SongStatus& song) { return !song.is_cleared && IsOffered(song); });
}

// ---- texts ----

std::string GetName(int iMstSongId) { return TextOf(Format(songNameKey_, iMstSongId)); }
std::string GetStageName(int iMstSongId) {
    const SongStatus* song = GetStatus(iMstSongId);
    // Stage id 7 gives "stage007". A song that isn't in the list falls back to "stage001".
    return Format("stage{0:D3}", song ? song->stage_id : 1);
}
std::string GetNamePhonetic(int iMstSongId) { return TextOf(Format(songNamePhoneticKey_, iMstSongId)); }
std::string GetDesc(int iMstSongId) { return TextOf(Format(songDescKey_, iMstSongId)); }
std::string GetNameKey(std::string_view iResourceId) { return Format(songNameKey_, iResourceId); }
std::string GetNameKey(int iMstSongId) { return GetNameKey(GetResourceId(iMstSongId)); }
std::string GetDescKey(std::string_view iResourceId) { return Format(songDescKey_, iResourceId); }
std::string GetDescKey(int iMstSongId) { return GetDescKey(GetResourceId(iMstSongId)); }

// ---- sounds ----

std::string GetCueSheetName(std::string_view iResourceId) { return Named("song3_{0}", iResourceId); }
std::string GetCueSheetName(int iMstSongId) { return GetCueSheetName(GetResourceId(iMstSongId)); }
std::string GetCueName(std::string_view iResourceId) { return Named("song3_{0}_bgm", iResourceId); }
std::string GetCueName(int iMstSongId) { return GetCueName(GetResourceId(iMstSongId)); }
std::string GetPreviewCueName(std::string_view iResourceId) { return Named("song3_{0}_bgm_preview", iResourceId); }
std::string GetPreviewCueName(int iMstSongId) { return GetPreviewCueName(GetResourceId(iMstSongId)); }

// The empty id is tested first, so the file check never runs with an empty sheet name.
bool IsBGMFileExists(std::string_view iResourceId) { return !iResourceId.empty() && Sonex::SoundLoader::FileExists(GetCueSheetName(iResourceId)); }
bool IsBGMFileExists(int iMstSongId) { return IsBGMFileExists(GetResourceId(iMstSongId)); }

// Reads the cue sheet in the background. On the main thread, this would take longer than a frame, and the moving jackets would stutter.
static Routine StartPreview(std::string sheet, std::string cue) {
    // Shared by all runs of this routine. If B is requested while A is still being read, A finds
    // B's cue here after its wait and stays silent.
    static std::string latest;
    latest = cue;
    const auto sounds = Sonex::SoundManager::Instance();
    // Taken before the wait, to notice music that others start without going through this routine.
    const std::string before = sounds->SoundSourceBGM->CueName();
    co_await SoundRegistry::AddInBackground(sheet, SonexSoundUtility::Song3FullPath(sheet));
    const bool isWanted = latest == cue && sounds->SoundSourceBGM->CueName() == before;      // no other music was started meanwhile
    if (isWanted && sounds->AddCueSheet(sheet)) sounds->playDirectBGM(sheet, cue, 0, true);  // loops, since it goes on in the next screen
}

void PlaySongPreview(int iMstSongId, bool iForce) {
    const auto sounds = Sonex::SoundManager::Instance();
    const std::string song = GetResourceId(iMstSongId);
    // An unknown song leaves the present music playing, since this return comes before stopBGM.
    if (!sounds || song.empty()) return;
    const std::string sheet = GetCueSheetName(song), cue = GetPreviewCueName(song);
    // Without iForce, a preview that already plays goes on and doesn't start over.
    if (!iForce && SoundUtility::IsPlaying(sheet, cue, Sonex::SoundManager::BGM)) return;
    // Stops the old music even if the new song's file is missing, so a song without a file is
    // silent and doesn't keep the previous song's preview.
    sounds->stopBGM();
    // The routine is started on the sound manager and not on the screen that asks for the preview.
    if (IsBGMFileExists(song)) sounds->StartRoutine(StartPreview(sheet, cue));
}

// ---- jackets ----

// An event's song shows its event jacket if there is one.
static std::string JacketOf(const SongStatus& song) {
    const std::string usual = JacketName(song.resource_id), own = usual + "_event";
    // For resource id "abc" the names are "jacket_abc" and "jacket_abc_event". The ending
    // ".engine3d" belongs to the bundle's name alone, so it is added just for the check.
    return song.song_type == Connection::SongType::Event && AssetBundles::AssetBundleManager::HasAssetBundleName(own + ".engine3d") ? own : usual;
}
static std::string JacketOf(int iMstSongId) {
    const auto* song = GetStatus(iMstSongId);
    return song ? JacketOf(*song) : JacketName("");
}

// Takes the names by value, because the routine may still run after the caller's list is gone.
static Routine LoadJackets(std::vector<std::string> names) {
    std::vector<SpriteAssetManager::SharedData> jackets;
    for (const std::string& name : names) jackets.push_back(SpriteAssetManager::Instance()->GetFromCacheOrLoad(name, name));
    co_await SpriteAssetManager::WaitFor(std::move(jackets));
}
Routine LoadJacketSprite(std::vector<std::string> iResourceIds) {
    // Turns the ids into jacket names in place, which is possible because the list is this
    // function's own copy. No event jacket is chosen here, since an id alone doesn't tell the
    // song's type.
    for (std::string& id : iResourceIds) id = JacketName(id);
    return LoadJackets(std::move(iResourceIds));
}
Routine LoadJacketSprite(std::span<const SongStatus> iSongs) {
    std::vector<std::string> names;
    // The span is read completely during the call, before any wait. The routine then holds names
    // of its own, and a refresh of the song list can't hurt it.
    for (const SongStatus& song : iSongs) names.push_back(JacketOf(song));
    return LoadJackets(std::move(names));
}

static void AttachJacket(const std::string& name, Image* image) { SpriteAssetManager::Instance()->AttachSprite(name, name, image); }
// A resource id always gets the usual jacket. The two overloads below can choose the event's
// jacket, so they may show another picture for the same song.
void AttachJacketSprite(std::string_view iResourceId, Image* iImage) { AttachJacket(JacketName(iResourceId), iImage); }
void AttachJacketSprite(int iMstSongId, Image* iImage) { AttachJacket(JacketOf(iMstSongId), iImage); }
void AttachJacketSprite(const SongStatus& iSong, Image* iImage) { AttachJacket(JacketOf(iSong), iImage); }

SpriteAssetManager::SharedData GetJacketSpriteData(int iMstSongId) {
    const std::string name = JacketOf(iMstSongId);
    return SpriteAssetManager::Instance()->GetFromCacheOrLoad(name, name);
}
// Asks the cache and starts no load. The name comes from JacketOf, as in GetJacketSpriteData, so
// both mean the same picture.
bool IsExistJacketSprite(int iMstSongId) { return SpriteAssetManager::Instance()->IsExistCache(JacketOf(iMstSongId)); }

}  // namespace Ovra::SongUtility
