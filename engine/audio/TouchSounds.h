// Tap sounds with the least delay: a play is heard in the very next device block. Categories do not touch them.
#pragma once
#include <string>
#include <string_view>

namespace TouchSounds {

constexpr int Channels = 8;
constexpr int Slots = 3;
constexpr std::string_view BuiltInFolder = "sound/touch";  // below the program's own files

// Nothing sounds before Open and after Close.
void Open(const std::string& storagePath);
void Close();

// Decodes a sound into a slot: one of those that ship with the program, by file name without ending, or a file
// below the storage path.
void Load(int slot, std::string_view name, bool builtIn = true);

void Bind(int channel, int slot);
void SetVolume(int channel, float volume);
void SetMute(int channel, bool mute);
void Play(int channel);  // again from its start when it sounds already
void Stop(int channel);
void Release(int channel);

}  // namespace TouchSounds
