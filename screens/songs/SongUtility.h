// Look-ups over the player's songs.
#pragma once
#include <algorithm>

#include "net/Connection.h"
#include "net/wire/Lives.h"

namespace Ovra::SongUtility {

// None when the player's list lacks it.
inline const Connection::SongStatus* GetStatus(int iMstSongId) {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetSongListFromCache() : nullptr;
    if (!reply) return nullptr;
    const auto found = std::ranges::find(reply->song_list, iMstSongId, &Connection::SongStatus::mst_song_id);
    return found == reply->song_list.end() ? nullptr : &*found;
}

inline bool IsNotCleard() {  // some song is still to be cleared
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetSongListFromCache() : nullptr;
    return reply && !std::ranges::all_of(reply->song_list, &Connection::SongStatus::is_cleared);
}

}  // namespace Ovra::SongUtility
