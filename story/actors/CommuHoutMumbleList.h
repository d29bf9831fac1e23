// Lip movements for voices: for each cue, how far the mouth is open in each frame.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "story/engine/ADVSingletonSceneBehaviour.h"

class Bundle;

namespace Ovra {

struct CommuHoutRecord {
    RECORD(CommuHoutRecord)
    int t = 0;  // frames since the voice began, 60 a second
    float v = 0;
};
struct CommuHoutMumbleRecord {
    RECORD(CommuHoutMumbleRecord)
    std::string TextId;  // the voice's cue
    std::vector<CommuHoutRecord> List;
};
struct SerializedCommuHoutMumbleList {
    RECORD(SerializedCommuHoutMumbleList)
    std::string Header;
    std::vector<CommuHoutMumbleRecord> Body;
};

class CommuHoutMumbleList : public ADVSingletonSceneBehaviour<CommuHoutMumbleList> {
    COMPONENT(CommuHoutMumbleList, SceneBehaviour)
public:
    std::string Header;
    std::vector<CommuHoutMumbleRecord> Body;  // records of all files that were loaded since Clear

    void Clear() { Body.clear(); }
    // Adds a story's lip movements from its bundle, or from the program's own files with CommuSettings::CVaultLoadLocal.
    // Logs an error for a broken file, and skips it.
    void ExtractAssetbundle(Bundle* bundle, const std::string& story);
    const CommuHoutMumbleRecord* GetPhoneme(std::string_view textId) const;  // null if the cue has no lip movements
};

}  // namespace Ovra
