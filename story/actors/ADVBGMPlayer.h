// Plays a story's music and ambience. Sounds that are already playing aren't restarted.
#pragma once
#include <string>
#include <string_view>

#include "story/engine/ADVSingletonSceneBehaviour.h"

namespace Ovra {

class ADVBGMPlayer : public ADVSingletonSceneBehaviour<ADVBGMPlayer> {
    COMPONENT(ADVBGMPlayer, SceneBehaviour)
public:
    void PlayBGM(std::string_view cuesheet, std::string_view cuename);
    void PlayAMB(std::string_view cuesheet, std::string_view cuename);
    void StopBGM();
    void StopAmbi();
    std::string GetCurrentBgmCuesheet() const;  // the last one requested, whether or not it plays
    std::string GetCurrentBgmCuename() const;
};

}  // namespace Ovra
