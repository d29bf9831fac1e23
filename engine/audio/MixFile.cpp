#include "engine/audio/MixFile.h"

#include "engine/audio/SoundIndex.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"

std::optional<MixFile> MixFile::Read(const std::string& path) {
    const std::optional<std::string> text = Files::Read(path);
    const std::optional<SoundIndex> index = text ? SoundIndex::Parse(*text) : std::nullopt;
    if (!index || index->kind != SoundIndex::Kind::Record) {
        Log::Warning("the mix settings " + path + (text ? " are damaged" : " are missing"));
        return {};
    }
    MixFile file;
    for (const SoundIndex& volume : (*index)["categories"].members)
        file.categories[volume.name] = static_cast<float>(volume.number);
    for (const SoundIndex& setting : (*index)["buses"].members)
        for (const SoundIndex& volume : setting.members)
            file.buses[setting.name].push_back(static_cast<float>(volume.number));
    return file;
}
