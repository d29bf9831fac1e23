// What opens a main story, and what reading it brings: items, and its song with the courses that come open.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/storyselect/StoryHurdle.h"
#include "wire/Stories.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class MainStoryInfoContent : public ViewPopupContentBase {
    COMPONENT(MainStoryInfoContent, ViewPopupContentBase)
public:
    Ref<Text> irLvThr_, irSongName_;
    Ref<Image> irJacket_, irSongType_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irUnlockSong;

    // Closed with 1, it is to lead on by the story's hurdle.
    static Ref<MainStoryInfoContent> ShowPopup(const Connection::MainStoryStatus& iStory, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    Connection::MainStoryStatus story_;
    Lumeth::Hurdle hurdle_;
    std::vector<int> openCourseList_;  // that any song has from the start
    Asset<SpritePack> idolTypeSpritePack_;
};

}  // namespace Ovra
