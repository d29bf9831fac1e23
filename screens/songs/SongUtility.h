// Look-ups over the player's songs, and the names of what belongs to a song. Names are made of its resource id.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "net/wire/Lives.h"

namespace Ovra::SongUtility {

// Empty or none where the player's list lacks it.
const std::vector<Connection::SongStatus>& GetStatusList();
const Connection::SongStatus* GetStatus(int iMstSongId);
std::string GetResourceId(int iMstSongId);
bool IsNotCleard();  // some song is still to be cleared

std::string GetName(int iMstSongId);
std::string GetDesc(int iMstSongId);

// Empty for an empty id.
std::string GetCueSheetName(std::string_view iResourceId);
std::string GetCueName(std::string_view iResourceId);
bool IsBGMFileExists(std::string_view iResourceId);  // whether the song can be played without a download

void AttachJacketSprite(std::string_view iResourceId, Image* iImage);
SpriteAssetManager::SharedData GetJacketSpriteData(int iMstSongId);  // fills itself

}  // namespace Ovra::SongUtility
