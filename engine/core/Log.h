// Writes lines for developers. Never give it a secret.
#pragma once
#include <string>
#include <string_view>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);
void Once(Level level, std::string_view text);  // writes each text at most once while the program runs

void SetSilent(bool silent, Level gravest = Level::Warning);  // true silences the levels up to `gravest`, false none

// Also writes all lines to FOLDER/log.txt. The four files before it are kept as log.1.txt (the last one) to log.4.txt, each with at most 200 kB.
void KeepIn(const std::string& folder);
int File();  // the descriptor of log.txt, or -1

}  // namespace Log
