// Small values that survive a restart, under keys of any text. Values hold at once; the file is written on Save,
// which the program also calls between two screens, when the player leaves its window and when it ends. A copy lies beside it, should it get damaged. Main thread only.
#pragma once
#include <string>
#include <string_view>

namespace Preferences {

// The fallback is also the answer when the key holds another kind of value.
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetString(std::string_view key, std::string_view fallback = "");

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);

bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
void DeleteKeysWithEnd(std::string_view end);
void MoveKey(std::string_view from, std::string_view to);  // where there is a value already, that one stays
void DeleteAll();
void Save();     // on another thread
bool SaveNow();  // false when the file could not be written
void Reload();   // forgets what was not saved

}  // namespace Preferences
