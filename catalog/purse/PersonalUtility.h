// The player's birthday, asked for before the first purchase. Stored on this device, and sent with purchases to check their limits.
#pragma once
#include <string>

#include "engine/core/DateTime.h"

namespace Ovra::PersonalUtility {

void RegistBirthDay(int iYear, int iMonth, int iDay);
bool IsRegistBirthDay();
std::string GetBirthDay();        // yyyyMMdd, empty without one
DateTime GetBirthDayDateTime();   // needs one
bool IsMinor();                   // under 20

}  // namespace Ovra::PersonalUtility
