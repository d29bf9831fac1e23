// The texts for the list of records in a producer's gallery. iIdx is the row.
#pragma once
#include <string>

#include "wire/Missions.h"

namespace Ovra::GalleryHistory {

constexpr int RowCount = 19;

std::string GetHistoryTitleText(int iIdx);  // this text and the next one are empty if iIdx is out of range
std::string GetHistoryValueText(int iIdx, const Connection::GalleryStatus& gallery);
// The text of a row's popup; empty for rows without one.
std::string GetHistoryDetailText(int iIdx, const Connection::GalleryStatus& gallery, int albumNum);
std::string LiveCourseToText(int iLiveCourse);

}  // namespace Ovra::GalleryHistory
