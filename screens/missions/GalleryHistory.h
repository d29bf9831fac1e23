// The records of a producer's gallery, row by row.
#pragma once
#include <string>

#include "wire/Missions.h"

namespace Ovra::GalleryHistory {

constexpr int RowCount = 19;

std::string GetHistoryTitleText(int iIdx);  // these two are empty for other rows
std::string GetHistoryValueText(int iIdx, const Connection::GalleryStatus& gallery);
// The text of a row's popup; empty for rows without one.
std::string GetHistoryDetailText(int iIdx, const Connection::GalleryStatus& gallery, int albumNum);
std::string LiveCourseToText(int iLiveCourse);

}  // namespace Ovra::GalleryHistory
