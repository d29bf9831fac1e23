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
    int t = 0;  // frame since the line began, 60 to the second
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
    std::vector<CommuHoutMumbleRecord> Body;  // of all files so far
    std::string Error;       // empty: the last load went well
    std::string ScriptName;  // the story whose voices are loaded next

    void Clear();
    Routine Load();
    void ExtractAssetbundle(Bundle* bundle);  // ignores a broken file
    const CommuHoutMumbleRecord* GetPhoneme(std::string_view textId) const;  // the first of that name; none when there is none

private:
    bool Read(std::string_view json);
};

}  // namespace Ovra
