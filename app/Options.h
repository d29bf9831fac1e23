// The options that the program is started with; engine/data/Settings.h reads their values.
#pragma once
#include <span>
#include <string>

namespace Options {

extern const char* const Help;

// Returns the first argument that starts a trial or a script, or "". Both can play lives on their own.
std::string FindTrial(std::span<const char* const> arguments);

// Returns the first argument that Help doesn't list, or "". Without this check, a misspelt option would be ignored silently.
std::string FindUnknown(std::span<const char* const> arguments);

}  // namespace Options
