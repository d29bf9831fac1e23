// The player's songs: look-ups, texts, sounds and jackets. Screens pass a song's master id;
// its assets and sounds are named by its resource id.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "wire/Common.h"

namespace Ovra::SongUtility {

const std::vector<Connection::SongStatus>& GetStatusList();
// Null or empty if the player's list lacks the song, or the song lacks the course.
const Connection::SongStatus* GetStatus(int iMstSongId);
const Connection::SongStatus* GetStatusByResourceId(std::string_view iResourceId);
const Connection::CourseStatus* GetCourseStatus(const Connection::SongStatus* iSong, int iCourseId);
const Connection::CourseStatus* GetCourseStatus(int iMstSongId, int iCourseId);
std::string GetResourceId(int iMstSongId);
bool IsOffered(const Connection::SongStatus& iSong);  // song select lists an event's song only while the event is held
bool IsNotCleard();                                   // whether song select has a song that the player hasn't cleared

// ---- texts ----

std::string GetName(int iMstSongId);
std::string GetStageName(int iMstSongId);     // such as "stage002"
std::string GetNamePhonetic(int iMstSongId);  // how the name is pronounced; songs are sorted by this text when the player sorts by name
std::string GetDesc(int iMstSongId);
std::string GetNameKey(std::string_view iResourceId);
std::string GetNameKey(int iMstSongId);
std::string GetDescKey(std::string_view iResourceId);
std::string GetDescKey(int iMstSongId);

// ---- names of sounds: empty for an empty resource id or an unknown master id ----

std::string GetCueSheetName(std::string_view iResourceId);
std::string GetCueSheetName(int iMstSongId);
std::string GetCueName(std::string_view iResourceId);
std::string GetCueName(int iMstSongId);
std::string GetPreviewCueName(std::string_view iResourceId);
std::string GetPreviewCueName(int iMstSongId);
bool IsBGMFileExists(std::string_view iResourceId);  // whether the song's sound file has been downloaded
bool IsBGMFileExists(int iMstSongId);
// Plays the song's preview in a loop; if it hasn't been downloaded, there is silence. A preview that already plays restarts only if forced.
void PlaySongPreview(int iMstSongId, bool iForce);

// ---- jackets ----

Routine LoadJacketSprite(std::vector<std::string> iResourceIds);
Routine LoadJacketSprite(std::span<const Connection::SongStatus> iSongs);
void AttachJacketSprite(std::string_view iResourceId, Image* iImage);
void AttachJacketSprite(int iMstSongId, Image* iImage);
void AttachJacketSprite(const Connection::SongStatus& iSong, Image* iImage);
SpriteAssetManager::SharedData GetJacketSpriteData(int iMstSongId);  // the result's sprite is set once it has loaded
bool IsExistJacketSprite(int iMstSongId);                            // whether the sprite cache has an entry for the jacket, loaded or not

}  // namespace Ovra::SongUtility
