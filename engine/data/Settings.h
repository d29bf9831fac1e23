// The program's settings, from the start options and the settings file. Their values may be secrets: never log them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Settings {

// Reads options of the form --Name=value (--Name alone means true) and the settings file that ships with the
// program; options take precedence. Returns the arguments that are no options. Call it once, before any other function here.
std::vector<std::string> Read(int count, char** arguments);

std::string Text(std::string_view name, std::string_view fallback = "");
int Int(std::string_view name, int fallback = 0);
double Number(std::string_view name, double fallback = 0);
bool Flag(std::string_view name, bool fallback = false);

void Set(std::string_view name, std::string_view value);

}  // namespace Settings
