// The loaded cue sheets, in the order in which they were added.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/CueSheet.h"
#include "engine/core/Routine.h"

namespace SoundRegistry {

struct Entry {
    std::string name;
    std::string sheetPath;
    std::string bankPath;  // as given to Add, whether there is such a file or not
    std::shared_ptr<const CueSheet> sheet;
};

// Reads the sheet at once. Returns the existing entry if the name is known, and null if the sheet, or a bank that it needs, is
// missing or damaged. The entry stays valid until it is removed.
const Entry* Add(std::string_view name, const std::string& sheetPath, const std::string& bankPath = {});
// The same in the background: large files take longer than a frame.
Routine AddInBackground(std::string name, std::string sheetPath, std::string bankPath = {});

const Entry* Find(std::string_view name);
std::vector<std::string> Names();
int Count();

// Null for an unknown sheet or cue.
const Cue* FindCue(std::string_view sheet, std::string_view cue);

void Remove(std::string_view name);  // what plays from it fades out

}  // namespace SoundRegistry
