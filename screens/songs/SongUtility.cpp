/*
 * Finds songs in the cached song list and forms the names of their texts, sounds and jackets by
 * putting an id into a pattern. GetStatusList is the one source of song data: GetStatus searches
 * it from the front, and GetResourceId reads the entry found. Texts go by the song id, sounds and
 * jackets by the resource id.
 */
#include "screens/songs/SongUtility.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "sound/SoundLoader.h"

namespace Ovra::SongUtility {
namespace {

std::string Text(std::string_view key, int songId) {
    const auto texts = TextManager::Instance();
    return texts ? texts->GetText(Format(key, songId)) : "";
}
std::string JacketName(std::string_view resourceId) { return Format("jacket_{0}", resourceId); }

}  // namespace

// The static empty list gives the returned reference a target when there is no connection or no
// cached reply. Otherwise it leads into the reply itself, not to a copy.
const std::vector<Connection::SongStatus>& GetStatusList() {
    static const std::vector<Connection::SongStatus> none;
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetSongListFromCache() : nullptr;
    return reply ? reply->song_list : none;
}

const Connection::SongStatus* GetStatus(int iMstSongId) {
    const auto& songs = GetStatusList();
    const auto found = std::ranges::find(songs, iMstSongId, &Connection::SongStatus::mst_song_id);
    return found == songs.end() ? nullptr : &*found;
}

std::string GetResourceId(int iMstSongId) {
    const auto* song = GetStatus(iMstSongId);
    return song ? song->resource_id : "";
}

// Gives false while the list is empty, because all_of holds for no elements.
bool IsNotCleard() { return !std::ranges::all_of(GetStatusList(), &Connection::SongStatus::is_cleared); }

std::string GetName(int iMstSongId) { return Text("ld_song_name_{0}", iMstSongId); }
std::string GetDesc(int iMstSongId) { return Text("ld_song_desc_{0}", iMstSongId); }

// An id of abc gives the sheet song3_abc and the cue song3_abc_bgm.
std::string GetCueSheetName(std::string_view iResourceId) { return iResourceId.empty() ? "" : Format("song3_{0}", iResourceId); }
std::string GetCueName(std::string_view iResourceId) { return iResourceId.empty() ? "" : Format("song3_{0}_bgm", iResourceId); }
bool IsBGMFileExists(std::string_view iResourceId) {
    return !iResourceId.empty() && Sonex::SoundLoader::FileExists(GetCueSheetName(iResourceId));
}

void AttachJacketSprite(std::string_view iResourceId, Image* iImage) {
    SpriteAssetManager::Instance()->AttachSprite(JacketName(iResourceId), JacketName(iResourceId), iImage);
}
SpriteAssetManager::SharedData GetJacketSpriteData(int iMstSongId) {
    const std::string name = JacketName(GetResourceId(iMstSongId));
    return SpriteAssetManager::Instance()->GetFromCacheOrLoadoad(name, name);
}

}  // namespace Ovra::SongUtility
