/*
 * Keeps one list of loaded cue sheets and finds them by linear search on the name. Both ways of
 * adding check for the name first and go through the same helper, which stores nothing if loading
 * gave null.
 */
#include "engine/audio/SoundRegistry.h"

#include <algorithm>

#include "engine/audio/SoundSystem.h"
#include "engine/core/Workers.h"

namespace {
// Entries are held by pointer, so their addresses stay the same while the vector grows or closes a
// gap.
std::vector<std::unique_ptr<SoundRegistry::Entry>>& Entries() {
    static std::vector<std::unique_ptr<SoundRegistry::Entry>> entries;
    return entries;
}

const SoundRegistry::Entry* Enter(std::string_view name, const std::string& sheetPath, const std::string& bankPath,
                                  std::shared_ptr<const CueSheet> sheet) {
    if (!sheet) return nullptr;
    return Entries().emplace_back(std::make_unique<SoundRegistry::Entry>(std::string(name), sheetPath, bankPath, std::move(sheet))).get();
}
}  // namespace

namespace SoundRegistry {

const Entry* Add(std::string_view name, const std::string& sheetPath, const std::string& bankPath) {
    if (const Entry* present = Find(name)) return present;
    return Enter(name, sheetPath, bankPath, CueSheet::Load(sheetPath, bankPath));
}

// The strings are taken by value because the caller's may be gone when the routine resumes.
Routine AddInBackground(std::string name, std::string sheetPath, std::string bankPath) {
    if (Find(name)) co_return;
    const auto sheet = Workers::Run([=] { return CueSheet::Load(sheetPath, bankPath); });
    co_await sheet;
    // The name is checked again, as it may have been added during the wait; the sheet just read is
    // then dropped.
    if (!Find(name)) Enter(name, sheetPath, bankPath, sheet.Get());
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
    // Compares addresses, because `name` may refer to the string of the very entry being erased.
    std::erase_if(Entries(), [&](auto& other) { return other.get() == entry; });
}

}  // namespace SoundRegistry
