// Formats a text that names a time. Its placeholders {0} to {5} stand for year, month, day, hour, minute and second.
//
//   TextOfTime("gasha_14", end)            "Until 2026/12/31 14:59", or "" if there is no date
#pragma once
#include "engine/core/DateTime.h"
#include "frame/data/TextManager.h"

namespace Ovra {

inline std::string TextOfTime(std::string_view key, DateTime time) {
    if (time.Year() <= 1) return "";
    return TextOf(key, time.Year(), time.Month(), time.Day(), time.Hour(), time.Minute(), time.Second());
}

}  // namespace Ovra
