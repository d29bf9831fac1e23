// The music and ambience under a story. What plays already isn't begun anew.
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
    std::string GetCurrentBgmCuesheet() const;  // asked for last, whether or not it plays
    std::string GetCurrentBgmCuename() const;
};

}  // namespace Ovra
