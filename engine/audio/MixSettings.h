// The volume categories and buses of the mix, and its meters.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace MixSettings {

constexpr std::string_view Extension = ".mix";

// Loads a file of volume categories and bus settings. False when it is missing or damaged.
bool Register(const std::string& path);
void Unregister(const std::string& path);
bool IsRegistered(const std::string& path);

// Applies the bus setting of that name, from any registered file. False when there is none of that name.
bool AttachBuses(std::string_view name);

// From 0 to 1; takes effect at once. The volume is kept when the file is unregistered, so what the player has muted stays muted.
void SetCategoryVolume(std::string_view category, float volume);
float CategoryVolume(std::string_view category);
const float& VolumeOf(std::string_view category);  // the variable itself, which is never freed

float PeakLevel(int bus, int channel = 0);  // the peak of what is heard now
float Load();                               // mean share of real time that mixing takes
int64_t MemoryBytes();                      // held by sheets, streams and touch sounds

}  // namespace MixSettings
