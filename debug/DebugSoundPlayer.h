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
    std::optional<std::vector<std::string>> ops, cuenames;  // none until the sounds are there
    float LiveSEVol = 0, LiveBGMVol = 0, LiveTAPVol = 0;

    void onChanged();  // another cue sheet
    void play();       // after what played as an effect
    void runPlay() { StartRoutine(playCoroutine()); }            // after everything
    void RunPlayNoStop() { StartRoutine(PlayNostopCoroutine()); }  // beside everything
    void TextDumpToTemporaryCachePath();  // all names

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
