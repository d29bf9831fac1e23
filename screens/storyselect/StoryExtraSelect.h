// Special stories in the archive: each special, and its stories.
#pragma once
#include <vector>

#include "screens/storyselect/StorySelectPage.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth {

class StoryExtraSelect : public StorySelectPage {
    COMPONENT(StoryExtraSelect, StorySelectPage)
public:
    struct StoryJumpParam {  // opens the archive at the stories of one special
        int specialId = 0;
    };
    struct ExtraStoryParameter {
        int number = 0;
        Connection::SpecialStoryStatus status;
        bool isNew = false;
    };
    struct ExtraParameter {
        int extraId = 0;
        bool isNew = false;
        std::vector<ExtraStoryParameter> story;  // the last one first; so are the specials
        std::vector<int> Idols() const;          // of the first one
    };
    static std::vector<ExtraParameter> BuildParameter(std::span<const Connection::SpecialStoryStatus> stories);  // of released ones

    Ref<SceneObject> irExtraItem_, irExtraStoryItem_;

    Routine Initialize();
    Routine PlayIn(bool isChange);  // the navigator speaks
    Routine PlayOut();
    Routine PlayInStory(int iExtraId);
    Routine PlayOutStory(bool isCharaOut);
    bool IsChangeIdol() const { return !selectedExtraParameter_.Idols().empty(); }  // an idol is shown in the navigator's place

private:
    void _SetExtra();
    void _SetStory();
    void ShowExtra(const ExtraParameter& extra, const Vyxo::VyxoGUI& row);
    void ShowStory(const ExtraStoryParameter& story, const Vyxo::VyxoGUI& row);
    Routine _PlayInStory(ExtraParameter extra, bool isNaviIn);
    Routine _PlayExtra2Story(ExtraParameter extra);
    Routine _PlayStory2Extra();

    std::vector<ExtraParameter> extraParameters_;
    ExtraParameter selectedExtraParameter_;
};

}  // namespace Ovra::Lumeth
