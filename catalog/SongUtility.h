// Look-ups over the player's songs, and the names of what belongs to a song. Screens pass the number of its master record;
// assets and sounds are named by its resource id.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "wire/Common.h"

namespace Ovra::SongUtility {

// Empty or none where the player's list lacks it.
const std::vector<Connection::SongStatus>& GetStatusList();
const Connection::SongStatus* GetStatus(int iMstSongId);
const Connection::SongStatus* GetStatusByResourceId(std::string_view iResourceId);
const Connection::CourseStatus* GetCourseStatus(const Connection::SongStatus* iSong, int iCourseId);
const Connection::CourseStatus* GetCourseStatus(int iMstSongId, int iCourseId);
std::string GetResourceId(int iMstSongId);
bool IsNotCleard();  // some song is still to be cleared

// ---- texts ----

std::string GetName(int iMstSongId);
std::string GetNamePhonetic(int iMstSongId);  // to sort by
std::string GetDesc(int iMstSongId);
std::string GetNameKey(std::string_view iResourceId);
std::string GetNameKey(int iMstSongId);
std::string GetDescKey(std::string_view iResourceId);
std::string GetDescKey(int iMstSongId);

// ---- sounds; empty for an empty id ----

std::string GetCueSheetName(std::string_view iResourceId);
std::string GetCueSheetName(int iMstSongId);
std::string GetCueName(std::string_view iResourceId);
std::string GetCueName(int iMstSongId);
std::string GetPreviewCueName(std::string_view iResourceId);
std::string GetPreviewCueName(int iMstSongId);
bool IsBGMFileExists(std::string_view iResourceId);  // whether the song can be played without a download
bool IsBGMFileExists(int iMstSongId);
// Plays in a loop; silence for a song that hasn't been downloaded. Unless forced, it doesn't restart the preview that plays.
void PlaySongPreview(int iMstSongId, bool iForce);

// ---- jackets ----

Routine LoadJacketSprite(std::vector<std::string> iResourceIds);
Routine LoadJacketSprite(std::span<const Connection::SongStatus> iSongs);
void AttachJacketSprite(std::string_view iResourceId, Image* iImage);
void AttachJacketSprite(int iMstSongId, Image* iImage);
void AttachJacketSprite(const Connection::SongStatus& iSong, Image* iImage);
SpriteAssetManager::SharedData GetJacketSpriteData(int iMstSongId);  // has its sprite once that is loaded
bool IsExistJacketSprite(int iMstSongId);

}  // namespace Ovra::SongUtility
