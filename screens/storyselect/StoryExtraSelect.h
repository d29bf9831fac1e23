// The archive's special stories: a list of the specials, then a list of one special's stories.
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
        std::vector<ExtraStoryParameter> story;  // the newest first; BuildParameter sorts the specials likewise
        std::vector<int> Idols() const;          // the idols of its first story
    };
    static std::vector<ExtraParameter> BuildParameter(std::span<const Connection::SpecialStoryStatus> stories);  // skips locked stories

    Ref<SceneObject> irExtraItem_, irExtraStoryItem_;

    Routine Initialize();
    Routine PlayIn(bool isChange);  // isChange: whether the navigator speaks
    Routine PlayOut();
    Routine PlayInStory(int iExtraId);
    Routine PlayOutStory(bool isCharaOut);
    bool IsChangeIdol() const { return !selectedExtraParameter_.Idols().empty(); }  // whether an idol replaces the navigator

private:
    void ShowExtraPage();
    void ShowStoryPage();
    void ShowExtra(const ExtraParameter& extra, const Vyxo::VyxoGUI& row);
    void ShowStory(const ExtraStoryParameter& story, const Vyxo::VyxoGUI& row);
    Routine OpenStories(ExtraParameter extra, bool isNaviIn);
    Routine ChangeToStories(ExtraParameter extra);
    Routine ChangeToExtras();

    std::vector<ExtraParameter> extraParameters_;
    ExtraParameter selectedExtraParameter_;
};

}  // namespace Ovra::Lumeth
