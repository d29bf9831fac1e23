/*
 * Keeps the registered settings files by path and, apart from them, one volume for each category.
 * Registering a file adds volumes for new categories; unregistering it drops its bus settings and
 * leaves the volumes alone. Bus settings go from the files to the mixer when one is attached by
 * name. The meters at the end gather their figures from the mixer, the sound system and the
 * registered sheets.
 */
#include "engine/audio/MixSettings.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/audio/MixFile.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/audio/SoundSystem.h"
#include "engine/audio/WaveData.h"
#include "engine/core/Log.h"

namespace {
std::map<std::string, MixFile>& Registered() {
    static std::map<std::string, MixFile> files;
    return files;
}

// Never freed, as sounds read them until the program ends.
std::map<std::string, float, std::less<>>& Volumes() {
    static auto& volumes = *new std::map<std::string, float, std::less<>>;
    return volumes;
}

// An unknown category gets volume 1, so a reference can be handed out before a file names the
// category. Inserting into a map doesn't move its other elements, so earlier references stay
// valid.
float& Volume(std::string_view category) {
    auto found = Volumes().find(category);
    return found != Volumes().end() ? found->second : Volumes().emplace(category, 1.0f).first->second;
}
}  // namespace

namespace MixSettings {

bool Register(const std::string& path) {
    if (IsRegistered(path)) return true;
    std::optional<MixFile> file = MixFile::Read(path);
    if (!file) return false;
    // A category that already has a volume keeps it.
    for (auto& [category, volume] : file->categories) Volumes().emplace(category, volume);
    // Comes last, as the move empties the maps that the loop above reads.
    Registered().emplace(path, std::move(*file));
    return true;
}

void Unregister(const std::string& path) { Registered().erase(path); }

bool IsRegistered(const std::string& path) { return Registered().contains(path); }

bool AttachBuses(std::string_view name) {
    for (auto& [path, file] : Registered()) {
        auto found = file.buses.find(name);
        if (found == file.buses.end()) continue;
        Mixer& mixer = SoundSystem::Get().GetMixer();
        // Sets each bus, so nothing remains of the previous setting: a list of two volumes leaves
        // the later buses at 1, and surplus volumes are ignored.
        for (size_t bus = 0; bus < Mixer::Buses; ++bus)
            mixer.SetBusVolume(static_cast<int>(bus), bus < found->second.size() ? found->second[bus] : 1);
        return true;
    }
    Log::Warning("there is no bus setting \"" + std::string(name) + "\"");
    return false;
}

void SetCategoryVolume(std::string_view category, float volume) { Volume(category) = std::clamp(volume, 0.0f, 1.0f); }
float CategoryVolume(std::string_view category) { return Volume(category); }
const float& VolumeOf(std::string_view category) { return Volume(category); }

float PeakLevel(int bus, int channel) {
    SoundSystem& system = SoundSystem::Get();
    return system.GetMixer().Peak(bus, channel, system.Heard());
}

float Load() { return SoundSystem::Get().GetMixer().Load(); }

int64_t MemoryBytes() {
    SoundSystem& system = SoundSystem::Get();
    int64_t bytes = system.StreamBytes() + system.GetMixer().Touches().MemoryBytes();
    for (const std::string& name : SoundRegistry::Names()) bytes += static_cast<int64_t>(SoundRegistry::Find(name)->sheet->Data().bytes.size());
    return bytes;
}

}  // namespace MixSettings
