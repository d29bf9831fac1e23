/*
 * Loads sheets through CueSheetFile and finds their cues by a linear search.
 */
#include "engine/audio/CueSheet.h"

#include <algorithm>

#include "engine/audio/CueSheetFile.h"
#include "engine/audio/WaveData.h"

// Defined here because the header only declares WaveData, and unique_ptr needs the whole type to
// delete it.
CueSheet::CueSheet() : data_(std::make_unique<WaveData>()) {}
CueSheet::~CueSheet() = default;

std::shared_ptr<const CueSheet> CueSheet::Load(const std::string& sheetPath, const std::string& bankPath) {
    return CueSheetFile::Read(sheetPath, bankPath);
}

// An unreadable file counts as not streaming.
bool CueSheet::IsStreaming(const std::string& sheetPath) { return CueSheetFile::IsStreaming(sheetPath).value_or(false); }

const Cue* CueSheet::Find(std::string_view name) const {
    // With duplicate names the first cue wins.
    auto found = std::ranges::find(cues_, name, &Cue::name);
    return found == cues_.end() ? nullptr : &*found;
}

const Cue* CueSheet::Find(int id) const {
    auto found = std::ranges::find(cues_, id, &Cue::id);
    return found == cues_.end() ? nullptr : &*found;
}
