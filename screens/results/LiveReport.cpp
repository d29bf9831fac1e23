/*
 * Compares a song's status before and after a live to find what has been newly released.
 */
#include "screens/results/LiveReport.h"

#include <algorithm>

namespace Ovra::Lumeth::LiveResult {

Releases FindReleases(const Connection::SongStatus& before, const Connection::SongStatus& after) {
    Releases releases;
    releases.horizontalMV = !before.is_released_horizontal_mv && after.is_released_horizontal_mv;
    // If both videos are released at once, only the horizontal one is reported.
    releases.verticalMV = !releases.horizontalMV && !before.is_released_vertical_mv && after.is_released_vertical_mv;
    std::ranges::copy_if(after.released_course_list, std::back_inserter(releases.courses),
                         [&](int course) { return !std::ranges::count(before.released_course_list, course); });
    return releases;
}

}  // namespace Ovra::Lumeth::LiveResult
