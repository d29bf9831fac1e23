// The options that the program is started with; engine/data/Settings.h reads their values.
#pragma once
#include <span>
#include <string>

namespace Options {

extern const char* const Help;

// Of the arguments, the first that no part of the program knows; empty when there is none. A misspelt option would
// otherwise do nothing, without a word.
std::string FindUnknown(std::span<const char* const> arguments);

}  // namespace Options
