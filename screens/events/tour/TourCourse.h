// Stores a course in the live's settings, with its screen mode, lanes and difficulty.
#pragma once
#include "screens/songs/SongSelectView.h"
#include "session/GameData.h"

namespace Ovra {

inline void SetTourCourse(GameData::LastLiveSetting& last, Connection::LiveCourse course) {
    using Connection::LiveCourse;
    last.course = course;
    if (course <= LiveCourse::None || course >= LiveCourse::Num) return;
    const bool isUpright = course == LiveCourse::TwoMixVertical || course == LiveCourse::TwoMixPlusVertical;
    last.screenMode = isUpright ? Live::ScreenMode::Portrait : Live::ScreenMode::Landscape;
    last.lane = Lumeth::SongSelectView::couce2Setting_[size_t(course)].lane;
    last.difficulty = Lumeth::SongSelectView::couce2Setting_[size_t(course)].difficulty;
}

}  // namespace Ovra
