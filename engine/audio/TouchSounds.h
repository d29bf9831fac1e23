// Sounds of touches, with the least delay: Play adds one to the mixer's very next block. Volume categories don't affect them.
#pragma once
#include <string>
#include <string_view>

namespace TouchSounds {

constexpr int Channels = 8;
constexpr int Slots = 3;
constexpr std::string_view BuiltInFolder = "sound/touch";  // below Files::BuiltInFolder()

// Nothing sounds before Open and after Close.
void Open(const std::string& storagePath);
void Close();

// Decodes a sound file into a slot. If builtIn is true, the file ships with the program; otherwise it is in the folder given to Open.
// The name has no extension.
void Load(int slot, std::string_view name, bool builtIn = true);

void Bind(int channel, int slot);
void SetVolume(int channel, float volume);
void SetMute(int channel, bool mute);
void Play(int channel);  // starts again if it is playing
void Stop(int channel);
void Release(int channel);

}  // namespace TouchSounds
