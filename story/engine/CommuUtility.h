// Helper functions for stories. Most parse the names of stories, or keywords in scenarios.
#pragma once
#include <vector>

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "session/CommuTypes.h"
#include "story/engine/Cut.h"

namespace Ovra {

namespace CommuUtility {

struct ScenarioInfo {
    CommuScenarioType ScenarioType = CommuScenarioType::None;
    std::string InputScenarioID;   // the story's name
    std::string CuesheetName;      // the cue sheet with the story's voices
    std::string VoiceRootPath;     // the folder of the voice files
    std::string CVaultBundleName;  // the bundle with the story's lip movements
    std::string CVaultLocalResourcePath;
    std::string idle6id;  // the idol whose story it is
    std::string CardResourceID;
    std::string MainStoryNum;  // three digits, such as "001"
    int MainStoryNumInt = 0;
    Ovra::MainScenarioType MainScenarioType = MainScenarioType::INTRO;
    int MemorialStoryNum = 0;
    int EventId = 0;
    std::string EventStoryNum;
    int EventStoryNumInt = 0;  // 0 for "intro" and "chat"
    int SpecialId = 0, SpecialStoryNumInt = 0;
    std::string ScenarioID, Label;  // ScenarioID: the name of a job text or job story without its number; Label: that number
    std::string ScriptBundleName;   // set only for job texts, whose bundles aren't named after the story
    CommuUtility::TutorialType TutorialType = TutorialType::BEFORE;
};
ScenarioInfo GetScenarioInfoByInput(const std::string& id);
ScenarioInfo GetScenarioInfo();  // describes the current story (CommuSettings::lumethAdvScenario)

bool IsMenubarByScenaryoType();                     // stories of jobs and of the tutorial have no menu
float GetCutTime(const ICutActorInterface& actor);  // the actor's length in seconds; right only if TARGET_FRAME_RATE is 60
CutType GetCutType(std::string_view text);          // "a", "n" or "l"
Turn GetRotateMode(std::string_view text);          // "fast", "fast360", "world" or "local"
inline EaseType GetEase(std::string_view text) { return EaseNamed(text); }
MainScenarioType GetMainStoryType(std::string_view text);
std::string GetDefaultJobStorySituation();  // key of the text that describes the situation when a job's story begins
std::string GetDefaultJobStoryPlace();      // key of the text that names the place

}  // namespace CommuUtility

namespace CommuExtensions {

template <class T>
void Shuffle(std::vector<T>& list) {
    for (size_t n = list.size(); n > 1; --n) {
        uint8_t byte;
        do Random::StrongBytes({&byte, 1});
        while (byte >= 255 - 255 % n);
        std::swap(list[byte % n], list[n - 1]);
    }
}

}  // namespace CommuExtensions

}  // namespace Ovra
