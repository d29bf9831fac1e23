// Writes lines for developers. Never give it a secret.
#pragma once
#include <string_view>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);
void Once(Level level, std::string_view text);  // writes each text at most once while the program runs

void SetSilent(bool silent, Level gravest = Level::Warning);  // true silences the levels up to `gravest`, false none

}  // namespace Log
