// The player's birthday. The game asks for it before the first purchase, stores it on this device, and sends it with each purchase.
#pragma once
#include <string>

#include "engine/core/DateTime.h"

namespace Ovra::PersonalUtility {

void RegistBirthDay(int iYear, int iMonth, int iDay);
bool IsRegistBirthDay();
std::string GetBirthDay();       // yyyyMMdd; empty unless a valid date is stored
DateTime GetBirthDayDateTime();  // only valid if IsRegistBirthDay()
bool IsMinor();                  // under 20

}  // namespace Ovra::PersonalUtility
