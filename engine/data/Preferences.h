// Small values that survive a restart. Setting one takes effect at once, but only saving writes the file. The program also saves
// between two screens, when its window loses the focus and at its end. The file has a backup copy. Main thread only.
#pragma once
#include <string>
#include <string_view>

namespace Preferences {

// The fallback is also returned when the key has a value of another type.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetString(std::string_view key, std::string_view fallback = "");

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);

bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
void DeleteKeysWithEnd(std::string_view end);
void MoveKey(std::string_view from, std::string_view to);  // if `to` already has a value, that one stays, and the value of `from` is lost
void DeleteAll();
void Save();     // on another thread
bool SaveNow();  // false when the file could not be written
void Reload();   // discards what wasn't saved

}  // namespace Preferences
