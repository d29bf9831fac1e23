// The main story in the archive: groups of ten stories, the stories of a group, the chapters of a story.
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
        std::vector<Connection::MainStoryStatus> status;  // one a chapter
        bool isEnd = false;  // not a story: the row tells that there is no newer one yet
        bool IsOpen() const { return status.size() > 1 && status[1].is_read; }  // it opens with its live
    };
    struct MainGroupParameter {
        int id = 0, begin = 0, end = 0;  // numbers of its first and last story
        int thumbStoryId = 0;            // the story whose picture represents the group
        std::vector<MainStoryParameter> story;  // the newest first; so are the groups
    };
    // Lists the stories up to one after the last open one, whose number is returned in openStoryNumber.
    static std::vector<MainGroupParameter> BuildParameter(std::span<const Connection::MainStoryStatus> stories, int& openStoryNumber);

    Ref<SceneObject> irMainGroupItem_, irMainStoryItem_, irMainStoryChapterItem_;  // a row of each page

    Routine Initialize();
    Routine PlayIn(bool iCharacter);
    Routine PlayOut(bool iCharacter);
    Routine PlayInChapter(int iNumber);  // shows a story's chapters; the first page if there is no such story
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
    Routine Turn(void (StoryMainSelect::*page)(), bool isBack);  // to another page of the same list

    std::vector<MainGroupParameter> mainGroupList_;
    MainGroupParameter selectedMainGroup_;
    MainStoryParameter selectedMainStory_;
    int openStoryNumber_ = 0;
};

}  // namespace Ovra::Lumeth
