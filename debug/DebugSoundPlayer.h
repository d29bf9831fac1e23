// Lists the registered cue sheets and their cues, and plays them.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

class Dropdown;

namespace Ovra {

class DebugSoundPlayer : public SceneBehaviour {
    COMPONENT(DebugSoundPlayer, SceneBehaviour)
public:
    std::optional<std::vector<std::string>> ops, cuenames;  // ops: cue sheets; cuenames: cues of the chosen one; nullopt until the sounds are loaded
    float LiveSEVol = 0, LiveBGMVol = 0, LiveTAPVol = 0;

    void onChanged();                                              // called when another cue sheet is chosen
    void play();                                                   // stops other sound effects first
    void runPlay() { StartRoutine(playCoroutine()); }              // stops all sounds first
    void RunPlayNoStop() { StartRoutine(PlayNostopCoroutine()); }  // stops nothing
    void TextDumpToTemporaryCachePath();                           // writes the names of all sheets and cues to a file

    void OnStart() override { StartRoutine(Begin()); }
    void OnStep() override;

private:
    struct Choice {
        std::string sheet, cue;
    };
    Routine Begin();
    void WatchOutput();
    Routine playCoroutine();
    Routine PlayNostopCoroutine();
    std::optional<Choice> Chosen() const;

    Ref<Dropdown> sheets_, cues_;
    bool hasSound_ = false;
};

}  // namespace Ovra
