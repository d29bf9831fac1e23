// Which songs the song select lists, and in which order.
#pragma once
#include <functional>
#include <vector>

#include "wire/Common.h"

namespace Ovra::Lumeth::SongSelect {

// Both are stored in the preferences, and ids of the toggles in SongFilterContent.
enum class Filter { AllType, Princess, Fairy, Angel, NotClear, NotScoreS, NotComboS, NotClearNumS, AllSongs, Num, Begin = AllType, Defalut = AllSongs };
enum class Sort { Defalut, SongName, SongLv, HiScore, Num, Begin = Defalut };

// The course that filters and orders look at. While videos are chosen there is none, and all courses count as equal.
struct CourseInView {
    int course = 0;  // a LiveCourse, from 1
    bool isMV = false;
    const Connection::CourseStatus* Of(const Connection::SongStatus& song) const;
};

using Songs = std::vector<Connection::SongStatus>;

bool IsKept(const Connection::SongStatus& song, Filter filter, CourseInView view);
Songs SongFilter(const Songs& songs, Filter filter, CourseInView view);
void SongSort(Songs& songs, Sort sort, CourseInView view);

}  // namespace Ovra::Lumeth::SongSelect
