#include "engine/audio/SoundRegistry.h"

#include <algorithm>

#include "engine/audio/SoundSystem.h"

namespace {
std::vector<std::unique_ptr<SoundRegistry::Entry>>& Entries() {
    static std::vector<std::unique_ptr<SoundRegistry::Entry>> entries;
    return entries;
}
}  // namespace

namespace SoundRegistry {

const Entry* Add(std::string_view name, const std::string& sheetPath, const std::string& bankPath) {
    if (const Entry* present = Find(name)) return present;
    std::shared_ptr<const CueSheet> sheet = CueSheet::Load(sheetPath, bankPath);
    if (!sheet) return nullptr;
    return Entries()
        .emplace_back(std::make_unique<Entry>(std::string(name), sheetPath, bankPath, std::move(sheet)))
        .get();
}

const Entry* Find(std::string_view name) {
    auto found = std::ranges::find(Entries(), name, [](auto& entry) -> std::string_view { return entry->name; });
    return found == Entries().end() ? nullptr : found->get();
}

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto& entry : Entries()) names.push_back(entry->name);
    return names;
}

int Count() { return static_cast<int>(Entries().size()); }

const Cue* FindCue(std::string_view sheet, std::string_view cue) {
    const Entry* entry = Find(sheet);
    return entry ? entry->sheet->Find(cue) : nullptr;
}

void Remove(std::string_view name) {
    const Entry* entry = Find(name);
    if (!entry) return;
    SoundSystem::Get().EndSheet(*entry->sheet);
    std::erase_if(Entries(), [&](auto& other) { return other.get() == entry; });
}

}  // namespace SoundRegistry
