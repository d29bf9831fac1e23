// The archive's main story, in three lists: groups of ten stories, the stories of a group, the chapters of a story.
#pragma once
#include <vector>

#include "screens/storyselect/StorySelectPage.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth {

class StoryMainSelect : public StorySelectPage {
    COMPONENT(StoryMainSelect, StorySelectPage)
public:
    static constexpr int groupStoryMax_ = 10;

    struct MainStoryParameter {
        int number = 0;
        std::vector<Connection::MainStoryStatus> status;                        // one for each chapter
        bool isEnd = false;                                                     // true: this isn't a story but the note that no newer one exists yet
        bool IsOpen() const { return status.size() > 1 && status[1].is_read; }  // unlocked once its chapter Live has been read
    };
    struct MainGroupParameter {
        int id = 0, begin = 0, end = 0;         // begin, end: the numbers of its first and last story
        int thumbStoryId = 0;                   // the story whose picture represents the group
        std::vector<MainStoryParameter> story;  // the newest first; BuildParameter sorts the groups likewise
    };
    // Lists the unlocked stories and the next one. Sets openStoryNumber to the number of the newest unlocked story.
    static std::vector<MainGroupParameter> BuildParameter(std::span<const Connection::MainStoryStatus> stories, int& openStoryNumber);

    Ref<SceneObject> irMainGroupItem_, irMainStoryItem_, irMainStoryChapterItem_;  // the row templates of the three lists

    Routine Initialize();
    Routine PlayIn(bool iCharacter);
    Routine PlayOut(bool iCharacter);
    Routine PlayInChapter(int iNumber);  // shows that story's chapters, or the first list if the story isn't listed
    Routine PlayInStory(int iNumber);

private:
    bool HasGroups() const { return openStoryNumber_ > groupStoryMax_; }
    std::string TitleOf(const MainGroupParameter& group) const;
    bool Select(int number);

    void _SetGroup();
    void _SetStory();
    void _SetChapter();
    void ShowGroup(const MainGroupParameter& group, const Vyxo::VyxoGUI& row);
    void ShowStory(const MainStoryParameter& story, const Vyxo::VyxoGUI& row);
    void ShowChapter(const Connection::MainStoryStatus& chapter, const Vyxo::VyxoGUI& row);
    Routine Turn(void (StoryMainSelect::*page)(), bool isBack);  // shows another of the three lists; isBack only decides the sound

    std::vector<MainGroupParameter> mainGroupList_;
    MainGroupParameter selectedMainGroup_;
    MainStoryParameter selectedMainStory_;
    int openStoryNumber_ = 0;
};

}  // namespace Ovra::Lumeth
