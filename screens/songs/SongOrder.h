// Which songs SongSelectView lists, and in which order.
#pragma once
#include <vector>

#include "wire/Common.h"

namespace Ovra::Lumeth::SongSelect {

// Both enums are stored in the preferences, and used as toggle ids in SongFilterContent.
enum class Filter {
    AllType,
    Princess,
    Fairy,
    Angel,
    NotClear,
    NotScoreS,
    NotComboS,
    NotClearNumS,
    AllSongs,
    Num,
    Begin = AllType,
    Defalut = AllSongs
};
enum class Sort { Defalut, SongName, SongLv, HiScore, Num, Begin = Defalut };

using Songs = std::vector<Connection::SongStatus>;

// Only filters by result and sorting by level or score use `course`. For None (videos), they keep all songs and sort by sort_id.
bool IsKept(const Connection::SongStatus& song, Filter filter, Connection::LiveCourse course);
Songs SongFilter(const Songs& songs, Filter filter, Connection::LiveCourse course);
void SongSort(Songs& songs, Sort sort, Connection::LiveCourse course);

}  // namespace Ovra::Lumeth::SongSelect
