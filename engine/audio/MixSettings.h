// The volume categories and buses of the mix, and its meters.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace MixSettings {

constexpr std::string_view Extension = ".mix";

// The file names the categories and bus settings that there are. False when it is missing or damaged.
bool Register(const std::string& path);
void Unregister(const std::string& path);
bool IsRegistered(const std::string& path);

// Chooses one of the file's bus settings by name. False when there is none of that name.
bool AttachBuses(std::string_view name);

// 0 to 1, at once for all that plays. Kept when the file is unregistered, so a muted player stays muted.
void SetCategoryVolume(std::string_view category, float volume);
float CategoryVolume(std::string_view category);
const float& VolumeOf(std::string_view category);  // the volume itself; it stays where it is

float PeakLevel(int bus, int channel = 0);  // of what is heard now
float Load();                               // mean share of real time that mixing takes
int64_t MemoryBytes();                      // held by sheets, streams and touch sounds

}  // namespace MixSettings
