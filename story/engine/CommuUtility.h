// Parses the names of stories, and the names that scenarios use.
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
    std::string InputScenarioID;        // the name itself
    std::string CuesheetName;           // of its voices
    std::string VoiceRootPath;          // the folder of their files
    std::string CVaultBundleName;       // of its lip movements
    std::string CVaultLocalResourcePath;
    std::string idle6id;                // whose story it is
    std::string CardResourceID;
    std::string MainStoryNum;           // as text
    int MainStoryNumInt = 0;
    Ovra::MainScenarioType MainScenarioType = MainScenarioType::INTRO;
    int MemorialStoryNum = 0;
    int EventId = 0;
    std::string EventStoryNum;
    int EventStoryNumInt = 0;           // 0 for "intro" and "chat"
    int SpecialId = 0, SpecialStoryNumInt = 0;
    std::string ScenarioID, Label;      // of job texts and job stories: the name without the number at its end, and that number
    std::string ScriptBundleName;       // if a job text's bundle has another name
    CommuUtility::TutorialType TutorialType = TutorialType::BEFORE;
};
ScenarioInfo GetScenarioInfoByInput(const std::string& id);
ScenarioInfo GetScenarioInfo();  // of the present ticket

bool IsMenubarByScenaryoType();  // stories of jobs and of the tutorial have no menu
float GetCutTime(const ICutActorInterface& actor);  // seconds from its first frame to its last
CutType GetCutType(std::string_view text);          // "a", "n" or "l"
Turn GetRotateMode(std::string_view text);          // "fast", "fast360", "world" or "local"
inline EaseType GetEase(std::string_view text) { return EaseNamed(text); }
MainScenarioType GetMainStoryType(std::string_view text);
std::string GetDefaultJobStorySituation();  // keys of the texts that a job's story begins with
std::string GetDefaultJobStoryPlace();

}  // namespace CommuUtility

namespace CommuExtensions {

// In random order.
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
