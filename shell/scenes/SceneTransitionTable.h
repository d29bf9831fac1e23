// The ids of the steps between screens, stories and lives, and the places to which they lead.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

class SceneTransitionTable {
public:
    enum class TID {
        None = -1,
        LumethHome,
        MainIntro,
        MainBeforeLive,
        MainRhythmGame,
        MainAfterLive,
        MainBlogAdv,
        EventAdv,
        SsrGetAdv,
        StorySelect,
        MainBeforeLiveForStorySelect,
        MainRhythmGameForStorySelect,
        MainAfterLiveForStorySelect,
        EventView
    };
    enum class TargetScene { Home, ADV, Live, StorySelect, EventView };
};

}  // namespace Ovra
